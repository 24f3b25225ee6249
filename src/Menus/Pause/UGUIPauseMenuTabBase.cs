namespace Zephyrine;

/// <summary>One of the pages that a player leafs through while his run stands still. Most of them draw themselves from what they tell.</summary>
public abstract class UGUIPauseMenuTabBase(string title) : Component
{
    protected const float Width = 640;

    protected static PlayerStats Player => GameProfile.GetActiveUserData();
    protected static RunTally Tally => ZPWorldInfo.RunnerGame!.Tally;
    protected static GameStats Stats => Tally.Stats;

    public string TitleString => title;

    /// <summary>Whether the player has met what it shows.</summary>
    public virtual bool IsOpen => true;

    /// <summary>Puts the page together, once: what multiplies the score, with room for cards below it.</summary>
    public virtual void InitializePauseTab()
    {
        Object.Add(Layout.Column(12, top: 4));
        Kit.Node(Object, "Multiplier", Frame.At(Frame.Top, 0, 0, Width, 42))
            .Draw(
                static () => Stats.ScoreMultiplier,
                static (place, multiplier) => Kit.Text(place, $"跑分倍数: {multiplier}x", Frame.Fill(), 36, Kit.Light)
            );
    }

    /// <summary>Called at each pause.</summary>
    public virtual void UpdatePauseItem() { }

    /// <summary>What is seen of goals that a run can bring closer.</summary>
    protected static GoalLook[] Tell(IEnumerable<ObjectiveProtoData> goals) =>
        [.. goals.Select(static goal => GoalLook.Of(goal, inPlay: true))];
}
