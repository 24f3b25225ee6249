namespace Zephyrine;

/// <summary>Switches one feature of the game on or off for those who meet its requirements.</summary>
[Line("FeatureState", 0, 1246)]
public sealed class FeatureStateConfigData : ConfigData
{
    const string LogChannel = "FeatureManager";

    [Key("FN", Required = true)]
    public string FeatureName = "";

    [Key("ER")]
    public GameRequirements EnabledRequirements = new();

    /// <summary>Where there are any, they alone decide.</summary>
    [Key("DR")]
    public GameRequirements DisabledRequirements = new();

    public override bool FromDict(Dict dict) => base.FromDict(dict) && FeatureName.Length > 0;

    public bool IsEnabled() =>
        DisabledRequirements.HasRequirements
            ? !AreMet(DisabledRequirements, "disabled")
            : !EnabledRequirements.HasRequirements || AreMet(EnabledRequirements, "enabled");

    bool AreMet(GameRequirements requirements, string kind)
    {
        bool met = Audience.Includes(requirements);
        KorvexLog.Log(LogChannel, "Feature {0} {1} requirements {2}met.", FeatureName, kind, met ? "" : "NOT ");
        return met;
    }
}

/// <summary>Asks players to get a newer version before they go on.</summary>
[Line("ForceUpdate", 0, 1226)]
public sealed class ForceUpdateConfigData : ConfigData
{
    [Key("T")]
    public string Title = "Update Required";

    [Key("D")]
    public string Description = "An update is required to continue to play Zephyrine 2.";

    /// <summary>Stands over the picture in place of a dialog of the game.</summary>
    [Key("SA")]
    public bool UseSystemAlert;

    [Key("E")]
    public bool isEnabled;
}

/// <summary>What customer support can do, and the codes that it gives to players.</summary>
[Line("ZPSupport", 42, 1243)]
public sealed class SupportConfigData : ConfigData
{
    static readonly string[] _codeKeys = ["SIC", "SDC", "CCC", "FPC", "RRB"];

    /// <summary>What each code is good for. No two kinds may share a code.</summary>
    public Dictionary<string, ZPSupportCodeType> CurrentSupportCodes = [];

    [Key("MR")]
    public int MaxReimbursements = 3;

    [Key("CSEK")]
    public bool IsSupportEnabled;

    public static string GetSupportCodeTypeKey(ZPSupportCodeType type) => _codeKeys.ElementAtOrDefault((int)type) ?? type.ToString();

    public override bool FromDict(Dict dict)
    {
        CurrentSupportCodes = [];
        foreach (var type in Enum.GetValues<ZPSupportCodeType>())
            AddSupportCode(dict, type);
        return base.FromDict(dict);
    }

    /// <summary>False when the line has no code for this.</summary>
    public bool AddSupportCode(Dict dict, ZPSupportCodeType type)
    {
        if (dict.GetValueOrDefault(GetSupportCodeTypeKey(type)) is not string { Length: > 0 } code)
            return false;
        CurrentSupportCodes.Add(code, type);
        return true;
    }

    public override Dict ToDict()
    {
        var dict = base.ToDict();
        foreach (var (code, type) in CurrentSupportCodes)
            dict[GetSupportCodeTypeKey(type)] = code;
        return dict;
    }
}

/// <summary>What a code from customer support does.</summary>
public enum ZPSupportCodeType
{
    SupportID,
    SaveData,
    ClearCache,
    ForcePromo,
    RequestReimbursements,
}
