/*
 * Builds the region challenge map once and refills it at each update from the running game's
 * RunChallenge.
 */
namespace Zephyrine;

/// <summary>Where this run stands in the region challenge that it counts for.</summary>
public sealed class UGUIPauseMenuTabRegionChallenge : UGUIPauseMenuTabBase
{
    UGUIRegionChallengeConstruct _map = null!;

    static RunChallenge? Challenge => ZPWorldInfo.RunnerGame?.Challenge;

    public override string TitleString => "全球挑战";
    public override bool IsOpen => Challenge?.Played is not null;

    public override void InitializePauseTab() => _map = UGUIRegionChallengeConstruct.Create(Object, Frame.Column(Width));

    public override void UpdatePauseItem()
    {
        // Without a game or a played challenge nothing matches, and the map keeps what it showed
        // last.
        if (Challenge is { Played: { } challenge } run)
            _map.Show(challenge, run.Value, best: run.Record, passed: run.TierBefore);
    }
}
