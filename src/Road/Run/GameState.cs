namespace Zephyrine;

/// <summary>One state of the game around and within a run.</summary>
public abstract class GameState(ZPGameRunner game)
{
    protected ZPGameRunner Game => game;
    protected RunStage Stage => game.Stage;
    protected RunTally Tally => game.Tally;
    protected IUIHUDController? HUD => game.HUDController;

    public virtual void Enter() { }

    public virtual void Update() { }

    public virtual void Exit() { }
}
