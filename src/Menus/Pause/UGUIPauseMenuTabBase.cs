namespace Zephyrine;

/// <summary>One of the pages that a player leafs through while his run stands still. Most of them draw themselves from what they tell.</summary>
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
    public virtual void UpdatePauseItem() { }

    /// <summary>What is seen of goals that a run can bring closer.</summary>
    protected static (ObjectiveProtoData Goal, int Run, int Earned)[] Tell(IEnumerable<ObjectiveProtoData> goals) =>
        [.. goals.Select(static goal => (goal, goal.InGameStatValue, goal.EarnedStatValue))];
}
