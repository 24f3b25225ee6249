namespace Zephyrine;

/// <summary>
/// Keeps the interface from the edges of screens that cannot show them well. The game ships a map from models of devices to layouts,
/// and the margins of each layout; the configuration may change both, with its lines "DeviceMap" and "DeviceConfig". All of it does
/// nothing until the feature is on.
/// </summary>
public static class DeviceConfigManager
{
    public const string DeviceMapResourceFilePath = "Config/DeviceMap",
        EditorDeviceConfigFileName = "Editor";
    const string FeatureName = "DeviceConfig",
        LogChannel = "DeviceConfig",
        ConfigResourceFolder = "Config/Devices/";

    static readonly PerGame<List<DeviceConfigData>> _lines = new(() => []);
    static readonly PerGame<DeviceConfigData?> _layout = new();

    public static string DeviceModel => KorvexSystemUtilities.DeviceModel;

    /// <summary>Call it before a configuration text is read: it registers what handles the lines.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        _lines.Value.Clear();
        file.AddPromoLineHandler<DeviceConfigData>(static layout => _lines.Value.Add(layout));
    }

    /// <summary>
    /// Chooses the layout once the configuration is complete. Its margins apply only when the loading picture goes, so that nothing moves
    /// under the player's finger.
    /// </summary>
    public static void LoadConfigFile() => _layout.Value = FeatureManager.IsFeatureEnabled(FeatureName) ? Find() : null;

    /// <summary>
    /// The layout of this model. One that no map lists uses its own name; a configured layout that does not exist is ignored.
    /// </summary>
    static DeviceConfigData? Find()
    {
        var shipped = Resources.Load<TextAsset>(DeviceMapResourceFilePath) is { } map ? Json.Read(map.Text) as Dict : null;
        string own = shipped?.GetValueOrDefault(DeviceModel) as string ?? DeviceModel;
        return ConfigData.Latest<DeviceMapConfigData>().DeviceMap.GetValueOrDefault(DeviceModel) is { } configured
            ? Read(configured) ?? Read(own)
            : Read(own);
    }

    static DeviceConfigData? Read(string name)
    {
        KorvexLog.Log(LogChannel, "DeviceConfig.LoadConfigFile: Found configuration name {0}", name);
        if (_lines.Value.Find(layout => layout.ConfigurationName == name) is { } line)
            return line;
        if (name == EditorDeviceConfigFileName)
            return new();
        if (Resources.Load<TextAsset>(ConfigResourceFolder + name) is not { } file || Json.Read(file.Text) is not Dict dict)
            return null;
        DeviceConfigData layout = new();
        layout.FromDict(dict);
        return layout;
    }

    /// <summary>Forgets the layout: the interface takes the whole screen until the next configuration.</summary>
    public static void ClearSafeArea()
    {
        _layout.Value = null;
        DefineSafeArea();
    }

    public static void DefineSafeArea()
    {
        var margins = _layout.Value?.SafeArea ?? new();
        Screen.Current.KeepClear(margins.LeftMargin, margins.BottomMargin, margins.RightMargin, margins.TopMargin);
    }
}
