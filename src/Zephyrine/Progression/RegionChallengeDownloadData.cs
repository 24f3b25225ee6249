namespace Zephyrine;

/// <summary>A region challenge whose definition can be downloaded, and the bundles that it needs.</summary>
public sealed class RegionChallengeDownloadData : Record
{
    [Key("CG", Always = true, Warning = "RegionChallengeDownloadData does NOT contain a guid!!!")]
    public long ChallengeGuid = -1;
    [Key("CSD")] public DateTime ChallengeStartDate;
    [Key("CED", Always = true, Warning = "RegionChallengeDownloadData does NOT contain an end date!!!")]
    public DateTime ChallengeEndDate;
    /// <summary>The clock that the dates are compared with.</summary>
    [Key("CEDK")] public DateTimeKind ChallengeDateKind = DateTimeKind.Utc;
    [Key("CV")] public int ChallengeVersion;
    [Key("CCR")] public List<int> ChallengeContentRequirements = [];
    [Key("CJD")] public bool ChallengeJSONDownloaded;
}
