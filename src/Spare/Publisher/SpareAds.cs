namespace Zephyrine;

/// <summary>More ways to places of advertisements and to the boxes behind videos.</summary>
public static class SpareAds
{
    const string LogChannel = "AdPlacement";

    sealed class Round
    {
        public int SaveMes,
            Boxes;
    }

    static readonly PerGame<Round> _round = new(static () => new());

    static AdPlacementsConfigData Config => ConfigData.Latest<AdPlacementsConfigData>();

    static Dictionary<string, AdPlacementCondition>? ConditionsOf(string place)
    {
        if (Config.Placements.TryGetValue(place, out var placement))
            return placement.Conditions;
        KorvexAssert.Code($"Placement {place} not found", KorvexAssert.Type.Always);
        return null;
    }

    static AdPlacementCondition? Find(Dictionary<string, AdPlacementCondition> conditions, string name, string where)
    {
        var condition = conditions.GetValueOrDefault(name);
        KorvexAssert.Code(condition is not null, $"{where} condition {name} not found", KorvexAssert.Type.Always);
        return condition;
    }

    /// <summary>The handler of the active service, if that may show such advertisements.</summary>
    static KorvexAdServiceHandler? ServerOf(AdType type) =>
        AdManager.Refuse(type, isForced: false) == "" ? AdManager.ActiveServiceHandler : null;

    extension(AdManager)
    {
        /// <summary>Loads the next advertisement of a kind ahead.</summary>
        public static void FetchAd(AdType type) => ServerOf(type)?.FetchAd(type);

        /// <summary>Frees an advertisement that was loaded ahead.</summary>
        public static void RemoveAd(AdType type) => ServerOf(type)?.RemoveAd(type);

        /// <summary>Closes the advertisement that is shown.</summary>
        public static void HideAd(AdType type) => ServerOf(type)?.HideAd(type);

        /// <summary>Ends a service if it is the active one. No other takes its place until the configuration names one.</summary>
        public static void DestroyAdService(AdService service, string reason = "")
        {
            var active = ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService;
            if (service != active)
            {
                KorvexAssert.Code(
                    $"DestroyAdService: inRemoveService: {service} not equal to ActiveService: {active}",
                    KorvexAssert.Type.Always
                );
                return;
            }
            KorvexLog.Log("Ad", "{0} ends: {1}", service, reason.Length > 0 ? reason : "No reason given");
            AdManager.Use(null);
        }
    }

    extension(AdPlacementManager)
    {
        /// <summary>The condition of that name that holds for all places.</summary>
        public static AdPlacementCondition? GetCondition(string name) => Find(Config.GlobalConditions, name, "Global");

        public static AdPlacementCondition? GetCondition(string place, string name) =>
            ConditionsOf(place) is { } conditions ? Find(conditions, name, $"Placement {place}") : null;

        public static void AddCondition(string name, AdPlacementCondition condition) => Config.GlobalConditions[name] = condition;

        public static void AddCondition(string place, string name, AdPlacementCondition condition)
        {
            if (ConditionsOf(place) is { } conditions)
                conditions[name] = condition;
        }

        public static void RemoveCondition(string name) => Config.GlobalConditions.Remove(name);

        public static void RemoveCondition(string place, string name) => ConditionsOf(place)?.Remove(name);

        /// <summary>Other values for a condition of all places, as <see cref="AdPlacementsConfigData"/> takes them from the settings.</summary>
        public static void OverrideGlobalCondition(string name, string json) =>
            AdPlacementManager.GetCondition(name)?.Override(Json.Read(json) as Dict);

        public static void OverridePlacementCondition(string place, string name, string json) =>
            AdPlacementManager.GetCondition(place, name)?.Override(Json.Read(json) as Dict);

        public static void OverridePlacement(string place, string json)
        {
            if (ConditionsOf(place) is not null)
                Config.Placements[place].Override(Json.Read(json) as Dict);
        }

        /// <summary>Whether the service has something to show, whatever the place's conditions say.</summary>
        public static bool IsAdAvailable(string place)
        {
            if (Config.Placements.TryGetValue(place, out var placement))
                return AdManager.IsAdAvailable(placement.PlacementAdType);
            KorvexLog.Error(LogChannel, "Trying to check ad availability of unknown AdPlacement {0}", place);
            return false;
        }

        /// <summary>Shows what belongs to a place, if its conditions allow it and nothing else is shown.</summary>
        public static bool ShowPlacement(string place)
        {
            if (AdPlacementManager.Active is { } shown)
            {
                KorvexLog.Error(LogChannel, "Attempting to show AdPlacement {0} while {1} is already shown", place, shown.Place);
                return false;
            }
            if (!Config.Placements.TryGetValue(place, out var placement))
            {
                KorvexLog.Error(LogChannel, "Trying to show unknown AdPlacement {0}", place);
                return false;
            }
            if (!AdPlacementManager.TryTake(place))
                return false;
            if (!AdManager.IsAdAvailable(placement.PlacementAdType))
            {
                KorvexLog.Error(LogChannel, "AdPlacement {0} not shown because no ad available. Fetching new ad.", place);
                AdManager.FetchAd(placement.PlacementAdType);
                return false;
            }
            AdManager.DisplayAd(placement.PlacementAdType, place, place, result =>
            {
                if (result != VideoResult.Failed)
                    AdPlacementManager.OnDismissed(place, isWhole: result == VideoResult.Succeeded);
            });
            return true;
        }

        /// <summary>Ends what is shown at a place.</summary>
        public static bool HidePlacement(string place)
        {
            if (AdPlacementManager.Active is not { } shown || shown.Place != place)
            {
                KorvexLog.Error(
                    LogChannel,
                    "Trying to hide AdPlacement {0} that is not active - Active: {1}",
                    place,
                    AdPlacementManager.Active?.Place
                );
                return false;
            }
            AdManager.HideAd(shown.Type);
            return true;
        }
    }

    extension(VideoADAwardManager)
    {
        // Draws that open no box of the day

        public static RewardData? getRandomVideoBox() => VideoADAwardManager.Draw(VideoADAwardManager.BoxDatas);

        public static RewardData? getRandomPropModeVideoBox() => VideoADAwardManager.Draw(VideoADAwardManager.PropModeBoxDatas);

        /// <summary>Draws from the table for the second box of a day.</summary>
        public static RewardData? getRandomPostVideoBoxSecond() => VideoADAwardManager.Draw(VideoADAwardManager.TableOf(1));

        public static RewardData? getRandomSecondGemData() => VideoADAwardManager.Draw(VideoADAwardManager.TableOf(2));

        /// <summary>All that the second box of a day may hold.</summary>
        public static List<ConfigPostBoxVideo> getAllPostVideoBoxData() => [.. VideoADAwardManager.TableOf(1)];

        public static float calculatePostVideoBoxWeight() => VideoADAwardManager.TableOf(0).Sum(static row => row.Weight);

        public static float calculatePostVideoBoxSecondWeight() => VideoADAwardManager.TableOf(1).Sum(static row => row.Weight);

        /// <summary>Always true: the game's own table is never empty.</summary>
        public static bool hasVideoBox() => VideoADAwardManager.BoxDatas.Length > 0;

        // What videos brought in the present run

        public static int getGameSaveMeCount() => _round.Value.SaveMes;

        public static int getGameVideoBoxCount() => _round.Value.Boxes;

        public static void addSaveMeCount() => _round.Value.SaveMes++;

        public static void addPreRoundVideoBoxCount(int count) => _round.Value.Boxes += count;

        public static void clearPreRoundCount() => (_round.Value.SaveMes, _round.Value.Boxes) = (0, 0);
    }

    extension(AdServiceInitializationInfo)
    {
        /// <summary>What a file for a service begins with; null for none of them.</summary>
        public static AdServiceInitializationInfo? GetDefaultInitializationInfoForService(AdService service) =>
            service switch
            {
                AdService.AppLovin => new()
                {
                    Service = service,
                    InitializationInfo = new() { ["SDKKey"] = "", ["AdMob_AppID"] = "" },
                },
                AdService.DMAds or AdService.Sigmob => new() { Service = service },
                _ => null,
            };
    }

    extension(Interstitials)
    {
        /// <summary>Whether the end of a run offers the removal of advertisements among its deals.</summary>
        public static bool IsNoAdAvailable() =>
            !GameProfile.GetActiveUserData().IsAdRemovalPurchased()
            && ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID(StorePurchases.AdRemovalProduct)?.GetActiveDeal() is { } deal
            && (deal.DisplayLocationMask & (int)DealLocation.PostGame) != 0;
    }
}
