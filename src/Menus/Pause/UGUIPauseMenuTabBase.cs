namespace Zephyrine;

/// <summary>One of the pages that a player leafs through while his run stands still.</summary>
public abstract class UGUIPauseMenuTabBase : Component
{
    protected const float Width = 640;

    protected static PlayerStats Player => GameProfile.GetActiveUserData();
    protected static GameStats Stats => ZPWorldInfo.RunnerGame!.Tally.Stats;

    public abstract string TitleString { get; }

    /// <summary>Whether the player has met what it shows.</summary>
    public virtual bool IsOpen => true;

    /// <summary>Puts the page together, once.</summary>
    public abstract void InitializePauseTab();

    /// <summary>Called at each pause.</summary>
    public abstract void UpdatePauseItem();
}
