namespace Zephyrine;

/// <summary>A region was loaded or a run ended: everything stands at its beginning.</summary>
public sealed class InitState(ZPGameRunner game) : GameState(game)
{
    public override void Enter()
    {
        Stage.ClearAllInput();
        Game.ResetTimers();
        Stage.ResetSky();
    }

    public override void Update() => Game.MoveToState(Game.TakeIsNewRegion() ? Game.FlyInState : Game.ReadyState);
}

/// <summary>The camera flies over a new region to the start of its track. A tap or key goes there at once.</summary>
public sealed class FlyInState(ZPGameRunner game) : GameState(game)
{
    public override void Enter()
    {
        Stage.EnableIntroObjects();
        if (Stage.TheCamera is not { } camera)
        {
            Game.MoveToState(Game.ReadyState);
            return;
        }
        Game.InputMgr?.RegisterTap(OnTap);
        camera.StartFlyToSanctor(Finish);
    }

    void OnTap(Vector2 point) => Finish();

    public override void Update()
    {
        if (Input.IsAnyPressed)
            Finish();
    }

    void Finish()
    {
        Stage.ClearAllInput();
        WorldInfo.UISystemController?.Uncover();
        Game.MoveToState(Game.ReadyState);
    }

    public override void Exit() => Stage.TheCamera?.ClearAnimCallback();
}

/// <summary>The track waits with its relic, below the title or the menus.</summary>
public sealed class ReadyState(ZPGameRunner game) : GameState(game)
{
    public override void Enter()
    {
        if (Stage.TakePresentation() is RegionLoadType.FullIntro or RegionLoadType.TitleScreen)
            PrivacyManager.Instance.OnGameReady(static () => WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title"));
        Stage.EnableIntroObjects();
        Stage.TheCamera?.SkipFlyToSanctor();
        Stage.ClearAllInput();
        if (Game.TakeRestart())
        {
            Game.StartGame();
            // StartGame refuses when the player may not run yet. After a restart no menu is open: show the title.
            if (Game is { IsUnderWay: false } && Game.ActiveGameState == this && WorldInfo.UISystemController is { ActiveMenu: null } ui)
                ui.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
        }
        else
            Stage.TrackMgr.Root?.Object.Get<TrackTriggerAmbientPersistent>()?.PlayFromAfar();
    }
}

/// <summary>A run has ended: the player gets what it brought, and everything is built anew.</summary>
public sealed class PostGameState(ZPGameRunner game) : GameState(game)
{
    public override void Enter()
    {
        Game.EndRun();
        if (Game.DoRewards)
            WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_PostGame");
        Game.ResetGame();
        WorldInfo.GarbageCollect();
        Promotion.SharedInstance.LoadPromo(inForce: false);
    }
}
