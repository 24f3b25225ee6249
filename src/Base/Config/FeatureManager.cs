namespace Zephyrine;

/// <summary>The features that the configuration switches on and off by name. One that it never named is off.</summary>
public static class FeatureManager
{
    const string LogChannel = "FeatureManager";

    sealed class State
    {
        public readonly Dictionary<string, bool> Features = [];

        /// <summary>The log was told of them. Some are asked for in each tick.</summary>
        public readonly HashSet<string> Missing = [];
        public bool IsLoaded;
    }

    static readonly PerGame<State> _state = new(() => new());

    /// <summary>A configuration text has been read to its end.</summary>
    public static bool FeatureStatesFullyLoaded
    {
        get => _state.Value.IsLoaded;
        set => _state.Value.IsLoaded = value;
    }

    /// <summary>Those that the configuration has named.</summary>
    public static string[] Names => [.. _state.Value.Features.Keys.Order()];

    public static bool IsFeatureEnabled(string inFeatureName)
    {
        KorvexAssert.Code(
            FeatureStatesFullyLoaded,
            $"Calling IsFeatureEnabled({inFeatureName}) before promo loading is complete. Results will be inconsistent",
            KorvexAssert.Type.Always
        );
        if (_state.Value.Features.TryGetValue(inFeatureName, out bool isOn))
            return isOn;
        KorvexLog.WarnIf(
            _state.Value.Missing.Add(inFeatureName),
            LogChannel,
            "Feature not found in FeatureManager map: {0}. DISABLING.",
            inFeatureName
        );
        return false;
    }

    public static void SetFeatureEnabledState(string inFeatureName, bool inEnabled)
    {
        KorvexLog.Log(LogChannel, "SettingFeatureEnabledState: {0} for '{1}'", inEnabled, inFeatureName);
        _state.Value.Features[inFeatureName] = inEnabled;
    }

    public static void InitializeConfig(PromoFile inPromoFile) =>
        inPromoFile.AddPromoLineHandler<FeatureStateConfigData>(feature =>
            SetFeatureEnabledState(feature.FeatureName, feature.IsEnabled())
        );
}
