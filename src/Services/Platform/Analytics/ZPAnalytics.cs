namespace Zephyrine;

/// <summary>
/// Passes on what the game reports: to a file for developers, and to a server. Both are off until a setting turns them on, and neither gets
/// anything about a player who has not agreed. While both are off, reports cost nothing.
/// <para>
/// An event is <c>{"t":1798000000,"e":"StartOfRun","p":{"CharacterId":0}}</c>, a lasting fact about the player
/// <c>{"t":1798000000,"u":"Rank","v":"3"}</c>; the time is in seconds since 1970.
/// </para>
/// </summary>
public sealed class ZPAnalytics : Component
{
    /// <summary>The setting that turns all reports off when it is 0.</summary>
    const string Switch = "AnalyticsEnabled";

    readonly List<Action<Dict>> _sinks = [];
    bool _canTrack;

    public static void Initialize()
    {
        if (EventLog.IsWanted || PlatformGameSettings.AnalyticsURL.Length > 0)
            SceneObject.CreateKept<ZPAnalytics>();
    }

    /// <summary>The listener stays for as long as the program runs.</summary>
    protected override void Created()
    {
        if (EventLog.IsWanted)
            _sinks.Add(Object.Add<EventLog>().Write);
        if (PlatformGameSettings.AnalyticsURL.Length > 0)
            _sinks.Add(Object.Add<AnalyticsServer>().Send);
        Reports.Current.Event += LogEvent;
        Reports.Current.Property += SetUserProperty;
        Reports.Current.Money += LogMoney;
        Promotion.OnPromoLoadCompletedEvent += CheckConsent;
        KorvexPrivacyManager.GetInstance().Changed += CheckConsent;
        CheckConsent();
    }

    void CheckConsent()
    {
        var privacy = KorvexPrivacyManager.GetInstance();
        bool couldTrack = _canTrack;
        _canTrack = World.Current.Settings.Int(Switch, 1) != 0 && privacy.MayTellOfPlayer;
        if (_canTrack && !couldTrack)
        {
            World.Current.Settings.Set(Switch, 1);
            SetUserProperty("country_iso3", privacy.Locale.Country_iso3 is { Length: > 0 } country ? country : "missing");
        }
        if (couldTrack && !_canTrack)
            Object.Get<AnalyticsServer>()?.Forget();
        SetUserProperty("AgeRestrictedUser", (!privacy.IsOfAgeToConsent).ToString());
        SetUserProperty("PrivacyRestrictedUser", (!privacy.HasConsent(KorvexConsentGroup.Ads)).ToString());
    }

    void LogEvent(string name, Dict facts)
    {
        if (!_canTrack || !ZPEventNames.EventEnabled(name))
            return;
        Pass(
            new()
            {
                ["t"] = KorvexDateTimeHelper.GetUnixTime(),
                ["e"] = name,
                ["p"] = facts,
            }
        );
        var capture = ConfigData.Latest<AnalyticsManifestCaptureConfigData>();
        // The profile comes last, because the first events are reported before the save is read.
        if (
            name == ZPEventNames.Manifest
            || !capture.Enabled
            || !capture.ActiveEvents.Contains(name)
            || GameProfile.SharedInstance.ProfileData is not { TrackManifestData: true } profile
        )
            return;

        var player = GameProfile.GetActiveUserData();
        Dict manifest = new() { ["Event"] = name };
        foreach (var (fact, value) in facts)
            manifest[fact] = value;
        (manifest["CurrentCoins"], manifest["CurrentGems"]) = (player.CoinCount, player.SpecialCurrencyCount);
        manifest["LifetimeRuns"] = player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns);
        (manifest["LifetimeCoins"], manifest["LifetimeGems"]) = (player.LifetimeCoins, player.LifetimeGems);
        (manifest["DaysSinceInstall"], manifest["DaysPlayed"]) = (profile.DaysSinceInstall, profile.DaysPlayed);
        Pass(
            new()
            {
                ["t"] = KorvexDateTimeHelper.GetUnixTime(),
                ["e"] = ZPEventNames.Manifest,
                ["p"] = manifest,
            }
        );
    }

    void LogMoney(MoneyFlow flow) =>
        LogEvent(
            ZPEventNames.Money,
            new()
            {
                ["Type"] = flow.Type.ToString(),
                ["Amount"] = flow.Amount,
                ["Balance"] = flow.Balance,
                ["IsLess"] = flow.IsLess,
                ["Reason"] = flow.Reason.ToString(),
                ["Detail"] = flow.Detail,
            }
        );

    void SetUserProperty(string name, string value)
    {
        if (_canTrack)
            Pass(
                new()
                {
                    ["t"] = KorvexDateTimeHelper.GetUnixTime(),
                    ["u"] = name,
                    ["v"] = value,
                }
            );
    }

    void Pass(Dict entry)
    {
        foreach (var sink in _sinks)
            sink(entry);
    }
}
