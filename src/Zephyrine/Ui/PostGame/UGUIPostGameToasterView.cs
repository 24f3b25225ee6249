/*
 * Shows the player's place among his rivals and, on the first visit, lets him climb to it and then
 * leaves by itself. Appear sets up the rows, OnFlyinFinished starts the wait and Disappear ends
 * it; _hasMovedOn tells the first visit from later ones.
 */
namespace Zephyrine;

/// <summary>Where the player stands among his rivals. The first time it moves on by itself.</summary>
public sealed class UGUIPostGameToasterView : UGUIPostGameView
{
    const float DelayDuration = 3.5f;

    RankToaster _toaster = null!;
    bool _hasMovedOn;

    public override void Build() => _toaster = RankToaster.Create(Object);

    public override void Appear(Direction from)
    {
        base.Appear(from);
        var rows = LocalLeaderboard.ReorderItems();
        var player = rows.Find(row => row.IsPlayer);
        // Three rivals with more than BestHighScore put the start at 4; a rival with an equal
        // score does not count.
        int best = ZPWorldInfo.RunnerGame?.Tally.LastGameStats.BestHighScore ?? 0, before = 1 + rows.Count(row => !row.IsPlayer && row.Score > best);
        // Later visits start at the present rank, so nothing is left to climb. Max keeps the first
        // start from lying above the end.
        _toaster.Show(rows, _hasMovedOn ? player.Rank : Math.Max(before, player.Rank));
    }

    protected override void OnFlyinFinished()
    {
        base.OnFlyinFinished();
        if (!_hasMovedOn) Run(MoveOn());

        IEnumerator<Wait> MoveOn()
        {
            yield return Wait.Until(() => !_toaster.IsClimbing);
            yield return Wait.RealSeconds(DelayDuration);
            Disappear(Direction.Left);
        }
    }

    public override bool Hurry()
    {
        if (base.Hurry()) return true;
        // False tells the caller that there was nothing to hurry.
        if (!_toaster.IsClimbing) return false;
        _toaster.Finish();
        return true;
    }

    public override void Disappear(Direction to)
    {
        // Without this a waiting MoveOn could call Disappear again after the player has left by
        // himself.
        StopSteps();
        _hasMovedOn = true;
        base.Disappear(to);
    }
}
