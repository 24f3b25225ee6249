namespace Zephyrine;

/// <summary>A region challenge whose definition can be downloaded, and the bundles that it needs.</summary>
public sealed class RegionChallengeDownloadData : Record
{
    [Key("CG", Always = true, Warning = "RegionChallengeDownloadData does NOT contain a guid!!!")]
    public long ChallengeGuid = -1;

    // True moments in UTC, as those of the definition.
    [Key("CSD", Date = DateForm.LocalSeconds)]
    public DateTime ChallengeStartDate;

    [Key("CED", Always = true, Date = DateForm.LocalSeconds, Warning = "RegionChallengeDownloadData does NOT contain an end date!!!")]
    public DateTime ChallengeEndDate;

    [Key("CEDK", IsIdle = true)]
    public DateTimeKind ChallengeDateKind = DateTimeKind.Utc;

    /// <summary>-1 for any.</summary>
    [Key("CV")]
    public int ChallengeVersion;

    [Key("CCR")]
    public List<int> ChallengeContentRequirements = [];

    [Key("CJD", IsIdle = true)]
    public bool ChallengeJSONDownloaded;
}
