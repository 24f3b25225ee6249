namespace Zephyrine;

/// <summary>
/// Hands on what the game reports: to a file, for those who work on the game, and to a server. Each of the two is off until a
/// setting asks for it, and neither learns anything of a player who has not agreed. While both are off nobody listens, and
/// reports cost nothing.
/// <para>
/// An event is <c>{"t":1798000000,"e":"StartOfRun","p":{"CharacterId":0}}</c>, what is true of the player from now on
/// <c>{"t":1798000000,"u":"Rank","v":"3"}</c>; the time is in seconds since 1970.
/// </para>
/// </summary>
public sealed class ZPAnalytics : Component
{
    /// <summary>At 0 in the settings nothing is told.</summary>
    const string Switch = "AnalyticsEnabled";

    readonly List<Action<Dict>> _sinks = [];
    bool _canTrack;

    public static void Initialize()
    {
        if (EventLog.IsWanted || PlatformGameSettings.AnalyticsURL.Length > 0)
            SceneObject.CreateKept<ZPAnalytics>();
    }

    /// <summary>It listens for as long as the game runs.</summary>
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
        // Asked last: the first events come before the save is read.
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
