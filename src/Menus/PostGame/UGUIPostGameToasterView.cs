namespace Zephyrine;

/// <summary>Where the player stands among his rivals. The first time it moves on by itself.</summary>
public sealed class UGUIPostGameToasterView : UGUIPostGameView
{
    const float DelayDuration = 3.5f;

    RankToaster _toaster = null!;
    bool _hasMovedOn;

    protected override void Created()
    {
        _toaster = RankToaster.Create(Object);
        var place = Frame.At(Frame.Top, 0, -RankToaster.Height - 6, 290, 62);
        Kit.Button(Object, "Button_Wood", place, "完整榜单", "Trophy", 34, ZPGameServicesHelper.OpenLeaderboard, "Leaderboard");
    }

    public override void Appear(Direction from)
    {
        base.Appear(from);
        var rows = LocalLeaderboard.ReorderItems();
        var player = rows.Find(row => row.IsPlayer);
        var run = LastRun;
        // A better record may have come from another copy of the save meanwhile: then this run was no climb.
        bool hasClimbed = !_hasMovedOn && run.Score == player.Score && run.BestHighScore < run.Score;
        _toaster.Show(rows, hasClimbed ? 1 + rows.Count(row => !row.IsPlayer && row.Score > run.BestHighScore) : player.Rank);
    }

    /// <summary>Called as the panel comes, and when the player is back from the whole list.</summary>
    protected override void Enabled()
    {
        if (!_hasMovedOn)
            Run(MoveOn());
    }

    IEnumerator<Wait> MoveOn()
    {
        yield return Wait.Until(() => !IsFlying && !_toaster.IsClimbing);
        yield return Wait.RealSeconds(DelayDuration);
        Disappear(Direction.Left);
    }

    public override bool Hurry()
    {
        if (base.Hurry())
            return true;
        bool isClimbing = _toaster.IsClimbing;
        _toaster.Finish();
        return isClimbing;
    }

    public override void Disappear(Direction to)
    {
        StopSteps();
        _hasMovedOn = true;
        base.Disappear(to);
    }
}
