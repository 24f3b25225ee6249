namespace Zephyrine;

/// <summary>What the player has done in the region challenges that he has met.</summary>
public sealed class RegionChallengePlayerDataManager : Record
{
    [Key("RCPPD", Always = true)] public List<RegionChallengePlayerProgress> PlayerProgressData = [];
    /// <summary>The last ones met, kept a while longer.</summary>
    [Key("MYPGD", Always = true)] public List<RegionChallengePlayerProgress> PlayerGCData = [];

    public RegionChallengePlayerProgress? GetRegionChallengePlayerProgress(long id) => PlayerProgressData.Find(p => p.RegionChallengeId == id);

    public override void MergeWith(Record other)
    {
        foreach (var theirs in ((RegionChallengePlayerDataManager)other).PlayerProgressData)
        {
            if (GetRegionChallengePlayerProgress(theirs.RegionChallengeId) is { } mine) mine.MergeWith(theirs);
            // One that was rewarded there and is gone here would be rewarded again.
            else if (!theirs.Has(RegionChallengePlayerProgress.Flags.Rewarded)) PlayerProgressData.Add(theirs);
        }
    }
}
