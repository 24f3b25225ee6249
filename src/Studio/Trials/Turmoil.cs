/*
 * Stirs up a run at random and tests after each tick what must hold in it. Play is the entry: it
 * checks a classic run if one is going, then turns to the other game, where it may accept a
 * revival or, while a living runner runs, calls Check and now and then Happen. Both checks
 * remember figures from the tick before, so Play has to be called once a tick. Events go to tell,
 * broken rules to blame.
 */
using Zephyrine;

namespace Studio;

/// <summary>
/// Lets potions, powers, deaths and revivals meet at any moment of a run, wherever the runner is, and tells what should not be so then.
/// </summary>
sealed class Turmoil(Random random, Action<string> tell, Action<string> blame)
{
    /// <summary>Ticks between two events, and before an answer to the offer of a revival, on average.</summary>
    const int TicksToEvent = 300,
        TicksToRevival = 4;

    /// <summary>Metres beside the path that no lane reaches.</summary>
    const float Beside = 1.8f;

    /// <summary>Ticks for which a clip that is over may hold its last pose.</summary>
    const int LongestPose = 18;
    static readonly EPotiontype[] _potions = [.. PotionsManager.Kinds];
    static readonly BonusItemType[] _powers = [BonusItemType.Vacuum, BonusItemType.Boost, BonusItemType.Shield, BonusItemType.Bolt];

    /// <summary>
    /// Score and coins are compared only while the game hands out the same statistics; a new run
    /// replaces them without blame.
    /// </summary>
    GameStats? _run;
    int _score,
        _coins,
        _stiff;

    /// <summary>Called after each tick.</summary>
    public void Play()
    {
        if (ZP1_GameController.SharedInstance is { IsGameStarted: true, IsGameOver: false, IsPaused: false } classic)
            Check(classic);
        if (ZPWorldInfo.RunnerGame is not { IsGameActive: true, Tutorials.IsActive: false } game || game.Stage.TheRunner is not { } runner)
        {
            return;
        }
        if (game.ActiveGameState == game.EndState)
            Revive(game);
        // A dead runner is not checked, but the remembered figures stay, so a loss during death
        // and revival is found at the next check.
        if (game.IsPaused || game.ActiveGameState != game.RunningState || game.IsIntroActive || runner.IsDead)
            return;
        // Checking comes first, so that an event has a tick to take effect before it is judged.
        Check(game, runner);
        if (random.Next(TicksToEvent) == 0)
            Happen(game, runner);
    }

    /// <summary>Often accepts the offer of a revival.</summary>
    void Revive(ZPGameRunner game)
    {
        // The number is drawn before the menu is looked at, so each tick in the end state uses one
        // up; swapping the tests would change what a seeded random yields afterwards.
        if (random.Next(TicksToRevival) != 0 || WorldInfo.UISystemController is not { ActiveMenu: UGUISaveMeScreen } menus)
            return;
        tell("revival");
        menus.PopMenu();
        game.SetSaveMePaid();
        game.HUDController?.ShowHUD();
        game.ContinueGame();
    }

    void Check(ZPGameRunner game, ZPRunnerPawn runner)
    {
        var run = game.Tally.Stats;
        if (run == _run && (run.Score < _score || run.CoinCountTotal < _coins))
            blame("a run lost score or coins");
        _run = run;
        _score = run.Score;
        _coins = run.CoinCountTotal;
        string state = $"while {runner.CurrentState}";
        if (game.Stage.TrackMgr.Root != runner.CurrentTrackPiece)
            blame($"the track has gone on without the runner {state}");
        // Height is left out, so leaps do not count: 1.5 m aside and 3 m up gives 1.5, within the
        // limit of 1.8.
        var beside = (runner.Object.Position - runner.CurrentPosition) with { Y = 0 };
        if (!runner.IsLost && beside.Length() > Beside)
            blame($"the runner is beside his path {state}");
        var potion = PotionsManager.Instance.ActivePotionType;
        if (Time.Scale != 1 && potion != EPotiontype.TimeWarp)
            blame($"time stays slow {state}");
        // This holds both ways: the mode without the potion is blamed, and so is the potion
        // without the mode.
        if (runner.Powers.GodMode != (potion == EPotiontype.VevizIzodod))
            blame($"the beast does not leave with its potion {state}");
        if (runner.Object.Parent is not null)
            blame($"the runner is still held {state}");
        // A figure that has no clips at all is blamed too, since Any finds nothing in an empty
        // list.
        foreach (var figure in runner.Outfit.Players.Prepend(runner.ModelAnimComp))
            if (figure.Live() is { } moved && !moved.States.Any(static clip => clip.Enabled))
                blame($"no clip moves {moved.Object.Name} {state}");
    }

    void Check(ZP1_GameController run)
    {
        var runner = run.GamePlayer;
        // While the countdown holds him, he may stand at the end of a leap.
        bool isStiff =
            !run.IsInCountdown
            && runner is { IsDead: false, IsFalling: false, HasBoost: false, AnimateObject: { } figure }
            && !figure.IsPlaying();
        _stiff = isStiff ? _stiff + 1 : 0;
        // Equality blames a stretch only once: 30 stiff ticks are told at the 18th, and one moving
        // tick starts the count anew.
        if (_stiff == LongestPose)
            blame("the classic runner is stiff");
        if (run.Enemies.Exists(static beast => beast.IsFalling))
            blame("the classic beasts have fallen off the road");
        if (run.Revival.Count == 0 && ClassicInterface.Instance?.Hud.Object.Find("Countdown") is { Children.Count: > 0 })
            blame("the classic countdown is over, and its number stays");
    }

    void Happen(ZPGameRunner game, ZPRunnerPawn runner)
    {
        // A death drawn while its guard fails falls to the default, so a zone is then forced two
        // times in five instead of one.
        switch (random.Next(5))
        {
            case 0:
                var potion = _potions[random.Next(_potions.Length)];
                var player = GameProfile.GetActiveUserData();
                player.UpdatePotionsCountOfType(potion, 1);
                player.SetPotionEquipType(potion, PotionEquipType.Primary);
                // Use names only the slot, so the potion has to be given and equipped before.
                if (PotionsManager.Instance.Use(PotionEquipType.Primary))
                    tell($"{potion}");
                break;
            case 1:
                var power = _powers[random.Next(_powers.Length)];
                tell($"{power}");
                runner.Powers.ActivatePower(power);
                break;
            case 2:
                tell("full meter");
                runner.Meter.SetPowerPointsToMax();
                runner.Meter.UsePower();
                break;
            case 3 when !runner.Powers.IsInvincible() && runner.CurrentState != ZPRunnerPawn.StateType.ZipLine:
                tell("death");
                runner.Dangers.Kill(DeathTypes.SceneryRock);
                break;
            default:
                var zones = game.Stage.TrackMgr.AvailableZones;
                game.Stage.TrackMgr.ForceZone(zones[random.Next(zones.Count)].ID);
                break;
        }
    }
}
