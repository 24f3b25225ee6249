namespace Content;

/// <summary>Tells a build of the game which one it is.</summary>
public static class BuildStamp
{
#if DEBUG
    const string Tag = "dev";
#else
    const string Tag = "";
#endif

    public static TextAsset Make()
    {
        var version = ApplicationVersionInfo.FromString(GameProfile.BuildVersion);
        return new()
        {
            Text = new BuildInfo
            {
                Version = version,
                AppVersion = version,
                BuildVersion = version,
                BuildTag = Tag,
            }.ToJSONString(),
        };
    }
}
