namespace Zephyrine;

/// <summary>How far the run has brought the player in the region challenge that it counted for.</summary>
public sealed class UGUIPostGameRegionChallengeView : UGUIPostGameView
{
    UGUIRegionChallengeConstruct _map = null!;
    bool _wasShown;

    /// <summary>The button that leads on stands below it.</summary>
    protected override void Created() => _map = UGUIRegionChallengeConstruct.Create(Object, Frame.Fill(0, 96, 0, 0));

    public override void Appear(Direction from)
    {
        base.Appear(from);
        if (Challenge is { Played: { } challenge } run)
            _map.Show(challenge, _wasShown ? run.After : run.Before, best: run.Record, passed: run.TierBefore);
    }

    protected override void OnFlyinFinished()
    {
        base.OnFlyinFinished();
        if (!_wasShown && Challenge is { Played: { } challenge } run)
            _map.Show(challenge, run.After, run.Before, run.Record, run.TierBefore);
        _wasShown = true;
    }
}
