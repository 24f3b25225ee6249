namespace Zephyrine;

/// <summary>A page for nothing but the player's climb among other runners.</summary>
[Menu("UGUIToasterScreen")]
public sealed class UGUIToasterScreen : ZPMenu
{
    /// <param name="LeaderboardList">In their order; one of them is the player.</param>
    /// <param name="OldIndex">His place in the list before, and now.</param>
    /// <param name="OnComplete">Called when he has been seen up there for a moment.</param>
    public sealed record UGUIToasterScreenConfiguration(
        List<LeaderBoardItem> LeaderboardList,
        int OldIndex,
        int NewIndex,
        Action? OnComplete = null
    );

    const float RestSeconds = 2;

    static readonly PerGame<UGUIToasterScreenConfiguration?> _configuration = new();
    RankToaster _toaster = null!;

    protected override string Title => "排行榜";

    /// <summary>What the page shows when it next opens; it is forgotten when the page closes.</summary>
    public static UGUIToasterScreenConfiguration? ToasterScreenConfiguration
    {
        get => _configuration.Value;
        set => _configuration.Value = value;
    }

    protected override void Build(SceneObject page) =>
        _toaster = RankToaster.Create(Kit.Node(page, "Place", Frame.Sized(0, RankToaster.Height)));

    public override void OnActive()
    {
        base.OnActive();
        var wanted = ToasterScreenConfiguration;
        _toaster.Object.Active = wanted?.LeaderboardList.Exists(static runner => runner.IsPlayer) == true;
        if (!_toaster.Object.Active)
            return;
        _toaster.Show(
            [.. wanted!.LeaderboardList.Select(runner => runner.IsPlayer ? runner with { Rank = wanted.NewIndex + 1 } : runner)],
            wanted.OldIndex + 1
        );
        Run(End(wanted.OnComplete));
    }

    IEnumerator<Wait> End(Action? complete)
    {
        yield return Wait.Until(() => !_toaster.IsClimbing);
        yield return Wait.RealSeconds(RestSeconds);
        complete?.Invoke();
    }

    public override void OnInactive()
    {
        StopSteps();
        ToasterScreenConfiguration = null;
        base.OnInactive();
    }
}
