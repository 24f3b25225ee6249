namespace Zephyrine;

/// <summary>Whether players are split into test groups.</summary>
[Line("ABTestsConfig", 0, 1244)]
public sealed class ABTestSystemConfigData : ConfigData
{
    [Key("E")]
    public bool IsEnabled;

    [Key("FU", IsIdle = true)]
    public int ForceUserId = -1;
}

/// <summary>One test and its groups of players.</summary>
[Line("ABTest", 0, 1245)]
public sealed class ABTestConfigData : ConfigData
{
    [Key("ID", Always = true)]
    public int TestID = -1;

    [Key("E", Always = true, IsIdle = true)]
    public bool Enabled;

    [Key("D", Always = true)]
    public string? Description = "";

    [Key("G")]
    public List<ABTestGroupConfigData> GroupDefinitions = [];

    [Key("CE", IsIdle = true)]
    public List<string> ConversionEvents = [];

    /// <summary>The group of a player: the first that holds the number.</summary>
    public ABTestGroupConfigData? GetTestGroupDefinitionForUserID(int userId) => GroupDefinitions.Find(g => g.IsIDInTestGroup(userId));

    public int GetTestGroupIDForUserID(int userId) => GetTestGroupDefinitionForUserID(userId)?.GroupID ?? -1;

    public ABTestGroupConfigData? GetTestGroupDefinition(int groupId) => GroupDefinitions.Find(g => g.GroupID == groupId);

    public bool IsIDInTest(int userId) => GetTestGroupDefinitionForUserID(userId) is not null;
}

/// <summary>A group of players, given by ranges of their test numbers.</summary>
public sealed class ABTestGroupConfigData : Record
{
    const int LastID = 999;

    [Key("ID", Always = true)]
    public int GroupID = -1;

    [Key("D", Always = true)]
    public string? Description = "";

    /// <summary>"7" or "0-499".</summary>
    [Key("U", Always = true)]
    public List<string> UserTestIDRanges = [];

    public List<int> UserTestIDs { get; private set; } = [];

    public bool IsIDInTestGroup(int userId) => UserTestIDs.Contains(userId);

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        SetUserTestIDRanges(UserTestIDRanges);
        return true;
    }

    /// <summary>Other ranges, and the numbers that follow from them.</summary>
    public void SetUserTestIDRanges(List<string> ranges)
    {
        (UserTestIDRanges, UserTestIDs) = (ranges, []);
        foreach (string range in ranges)
            ParseUserTestIDs(range);
    }

    void ParseUserTestIDs(string range)
    {
        var ends = range.Split('-');
        if (ends.Length > 2)
        {
            Log.Error($"Invalid AB Range Definition. {range}");
            return;
        }
        bool valid = int.TryParse(ends[0], out int low) & int.TryParse(ends[^1], out int high);
        // A range needs two different ends: a single number is written alone.
        int wide = ends.Length - 1;
        if (!valid)
            Log.Error($"Failed to Parse to ID range. Min={low}, Max={high}");
        else if (low < 0 || low > LastID - wide || high < wide || high > LastID)
            Log.Error($"IDs not in the valid range. MinValue=0, MaxValue={LastID}, MinID={low}, MaxID={high}");
        else
            for (int id = low; id <= high; id++)
                UserTestIDs.Add(id);
    }
}

/// <summary>Switches analytics events on and off by name.</summary>
[Line("AnalyticEvents", 4, 1205)]
public sealed class AnalyticsEventsConfigData : ConfigData
{
    [Key("E")]
    public List<string> EnabledList = [];

    [Key("D")]
    public List<string> DisabledList = [];
}

/// <summary>Events that also record which content is installed.</summary>
[Line("ManifestCapture", 4, 1205)]
public sealed class AnalyticsManifestCaptureConfigData : ConfigData
{
    [Key("E")]
    public bool Enabled;

    [Key("NO")]
    public bool NewInstallsOnly = true;

    [Key("AE")]
    public List<string> ActiveEvents = [];
}

/// <summary>Events that go into the crash report.</summary>
[Line("CrashlyticEvent", 4, 1205)]
public sealed class CrashlyticsCaptureConfigData : ConfigData
{
    [Key("E", IsIdle = true)]
    public bool Enabled;

    [Key("AE")]
    public List<string> ActiveEvents = [];
}
