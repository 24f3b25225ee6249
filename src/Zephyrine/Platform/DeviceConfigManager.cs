namespace Zephyrine;

/// <summary>
/// Keeps the interface from the edges of screens that cannot show them well. The configuration names a layout for each model of
/// device, "DeviceMap", and the margins of each layout, "DeviceConfig"; both do nothing until the feature is on.
/// </summary>
public static class DeviceConfigManager
{
    const string FeatureName = "DeviceConfig", LogChannel = "DeviceConfig", ModelFile = "/sys/devices/virtual/dmi/id/product_name";

    static readonly PerGame<List<DeviceConfigData>> _layouts = new(() => []);

    /// <summary>How the maker calls this device, or an empty text.</summary>
    public static string DeviceModel { get; } = KorvexFileSystem.ReadIfThere(ModelFile)?.Trim() ?? "";

    /// <summary>A configuration text is about to be read.</summary>
    public static void InitializeConfig(PromoFile file)
    {
        _layouts.Value.Clear();
        file.AddPromoLineHandler<DeviceConfigData>(static layout =>
        {
            _layouts.Value.Add(layout);
            return true;
        });
    }

    /// <summary>The configuration is complete. A model that it does not name is the name of its own layout.</summary>
    public static void DefineSafeArea()
    {
        string name = ConfigData.Latest<DeviceMapConfigData>().DeviceMap.GetValueOrDefault(DeviceModel) ?? DeviceModel;
        var layout = FeatureManager.IsFeatureEnabled(FeatureName) ? _layouts.Value.Find(layout => layout.ConfigurationName == name) : null;
        if (layout is not null) KorvexLog.Log(LogChannel, "{0} has the layout {1}", DeviceModel, name);
        var margins = layout?.SafeArea ?? new();
        Screen.Current.KeepClear(margins.LeftMargin, margins.BottomMargin, margins.RightMargin, margins.TopMargin);
    }
}
