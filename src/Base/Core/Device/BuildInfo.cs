namespace Zephyrine;

/// <summary>The versions and the tag that the build process wrote into the content.</summary>
public sealed class BuildInfo : Record
{
    /// <summary>The resource that holds the record as JSON.</summary>
    public const string ResourcePath = "BuildInfo/BuildInfo";

    [Key("V")]
    public ApplicationVersionInfo? Version;

    [Key("AV")]
    public ApplicationVersionInfo? AppVersion;

    [Key("BV")]
    public ApplicationVersionInfo? BuildVersion;

    [Key("BT")]
    public string BuildTag = "";

    static readonly PerGame<BuildInfo> _instance = new(static () =>
    {
        var info = new BuildInfo();
        info.FromJSONString(Resources.Load<TextAsset>(ResourcePath)?.Text);
        return info;
    });

    /// <summary>Read at the first use; empty in a build that knows nothing of itself.</summary>
    public static BuildInfo Instance => _instance.Value;

    /// <summary>The version and the tag for reports of faults, as "1.100.0 (dev)".</summary>
    public override string ToString() =>
        string.Join(' ', new[] { AppVersion?.ToMajorMinorPatchString(), BuildTag.Length > 0 ? $"({BuildTag})" : null }.OfType<string>());
}
