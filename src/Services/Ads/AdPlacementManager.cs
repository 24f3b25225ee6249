namespace Zephyrine;

/// <summary>
/// Decides whether enough time, or enough occasions, have passed since the last advertisement, as the configuration asks. Times begin anew
/// with the program; counts of occasions are saved.
/// </summary>
public static class AdPlacementManager
{
    const string LogChannel = "AdPlacement",
        SavedState = "AdPlacementState",
        Everywhere = "";

    /// <summary>Refers to conditions by place and name, because reading the configuration anew replaces their objects.</summary>
    sealed class State
    {
        public readonly Dictionary<(string Place, string Condition), DateTime> Begun = [];
        public readonly Dictionary<(string Place, string Condition), int> Skips = [];

        public (string Place, AdType Type)? Active;
        public Action<string, bool, bool>? Finished;
    }

    static readonly PerGame<State> _state = new(DeserializeSaveData);

    static AdPlacementsConfigData Config => ConfigData.Latest<AdPlacementsConfigData>();

    /// <summary>The place where an advertisement is shown now, and its kind; null while there is none.</summary>
    public static (string Place, AdType Type)? Active => _state.Value.Active;

    /// <summary>An advertisement is over: its place, whether it failed, and whether it was seen to its end.</summary>
    public static event Action<string, bool, bool>? OnAdPlacementFinishedEvent
    {
        add => _state.Value.Finished += value;
        remove => _state.Value.Finished -= value;
    }

    internal static void OnOpened(string place, AdType type) => _state.Value.Active = (place, type);

    internal static void OnFinished(string place, VideoResult result)
    {
        _state.Value.Active = null;
        _state.Value.Finished?.Invoke(place, result == VideoResult.Failed, result == VideoResult.Succeeded);
    }

    /// <summary>Starts the time of a condition, for one place or for all.</summary>
    public static void Trigger(string name, string place = Everywhere) => _state.Value.Begun[(place, name)] = Time.UtcNow;

    /// <summary>
    /// Whether the time of a condition is over. Sleep of the machine counts; after a clock was set back nobody has to wait.
    /// </summary>
    static bool HasPassed((string, string) key, AdPlacementCondition condition)
    {
        double passed = (Time.UtcNow - _state.Value.Begun.GetValueOrDefault(key)).TotalSeconds;
        return passed < 0 || passed >= condition.SecondsTillReady;
    }

    /// <summary>The conditions for all places, then those of this one. Videos that players ask for have only their own.</summary>
    static IEnumerable<((string Place, string Name) Key, AdPlacementCondition Is)> ConditionsOf(string place, AdPlacement placement) =>
        [
            .. placement.PlacementAdType == AdType.Video ? [] : Config.GlobalConditions.Select(static c => ((Everywhere, c.Key), c.Value)),
            .. placement.Conditions.Select(c => ((place, c.Key), c.Value)),
        ];

    /// <summary>The name under which the service knows a place.</summary>
    public static string GetAdSpaceName(string place) =>
        Config.Placements.GetValueOrDefault(place) is { AdSpaceName: { Length: > 0 } own } ? own : place;

    public static BannerPosition? GetBannerPosition(string place) => Config.Placements.GetValueOrDefault(place)?.BannerPosition;

    /// <summary>Whether a video can be asked for here, as far as times go. Asking changes nothing.</summary>
    public static bool IsReady(string place)
    {
        if (!Config.Placements.TryGetValue(place, out var placement))
            return true;
        if (!placement.Enabled)
            return false;
        foreach (var (name, condition) in placement.Conditions)
            if (!HasPassed((place, name), condition))
                return false;
        return true;
    }

    /// <summary>
    /// Whether an advertisement may come now. This counts as an occasion for each condition up to the first that is not met.
    /// </summary>
    /// <param name="type">The kind for a place that the configuration does not name.</param>
    public static bool TryTake(string place, AdType type = AdType.Card)
    {
        var placement = Config.Placements.GetValueOrDefault(place) ?? new() { PlacementAdType = type };
        if (!placement.Enabled)
        {
            KorvexLog.Log(LogChannel, "AdPlacement {0} ({1}) not shown because it is disabled", place, placement.Name);
            return false;
        }
        foreach (var (key, condition) in ConditionsOf(place, placement))
        {
            if (IsMet(key, condition))
                continue;
            KorvexLog.Log(
                LogChannel,
                "AdPlacement {0} not shown because {1}condition {2} ({3}) invalid",
                place,
                key.Place == Everywhere ? "global " : "",
                key.Name,
                condition.Name
            );
            return false;
        }
        return true;
    }

    static bool IsMet((string, string) key, AdPlacementCondition condition)
    {
        if (condition.ConditionType != AdPlacementConditionType.Counter)
            return HasPassed(key, condition);
        int left = _state.Value.Skips.GetValueOrDefault(key);
        _state.Value.Skips[key] = left == 0 ? condition.ResetValue : left - 1;
        World.Current.Settings.Set(SavedState, Json.Write(SerializeSaveData()));
        return left == 0;
    }

    /// <summary>An advertisement has ended at a place: starts the times of all conditions that depend on it.</summary>
    /// <param name="isWhole">The player has seen it to its end. Otherwise he may ask for another one at once.</param>
    public static void OnDismissed(string place, bool isWhole = true)
    {
        foreach (var (name, condition) in Config.GlobalConditions)
            Start((Everywhere, name), condition, isHere: false);
        foreach (var (other, placement) in Config.Placements)
        foreach (var (name, condition) in placement.Conditions)
            Start((other, name), condition, isWhole && other == place);

        static void Start((string Place, string Name) key, AdPlacementCondition condition, bool isHere)
        {
            if (
                condition.ConditionType == AdPlacementConditionType.TimeSinceLastAd
                || isHere && condition.ConditionType == AdPlacementConditionType.TimeSince
            )
                Trigger(key.Name, key.Place);
        }
    }

    // {"GC":{condition:{"LT":2}},"P":{place:{"C":{condition:{"LT":1}}}}}

    static Dict SerializeSaveData()
    {
        Dict everywhere = [],
            places = [];
        foreach (var ((place, name), left) in _state.Value.Skips)
        {
            if (left == 0)
                continue;
            if (place != Everywhere && !places.ContainsKey(place))
                places[place] = new Dict { ["C"] = new Dict() };
            var conditions = place == Everywhere ? everywhere : (Dict)((Dict)places[place]!)["C"]!;
            conditions[name] = new Dict { ["LT"] = left };
        }
        return new() { ["GC"] = everywhere, ["P"] = places };
    }

    static State DeserializeSaveData()
    {
        State state = new();
        if (Json.Read(World.Current.Settings.Text(SavedState)) is not Dict saved)
            return state;
        Take(Everywhere, saved.GetValueOrDefault("GC"));
        if (saved.GetValueOrDefault("P") is Dict places)
            foreach (var (place, conditions) in places)
                Take(place, (conditions as Dict)?.GetValueOrDefault("C"));
        return state;

        void Take(string place, object? conditions)
        {
            if (conditions is not Dict known)
                return;
            foreach (var (name, condition) in known)
                if (condition is Dict counter)
                    state.Skips[(place, name)] = Stored.Int(counter.GetValueOrDefault("LT"));
        }
    }
}
