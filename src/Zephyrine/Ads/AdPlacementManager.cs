namespace Zephyrine;

/// <summary>Keeps advertisements apart as the configuration asks for it, by time and by occasions. It begins anew with the program.</summary>
public static class AdPlacementManager
{
    /// <summary>Conditions are known by their place and their name: the configuration may be read again meanwhile.</summary>
    sealed class State
    {
        public readonly Dictionary<(string Place, string Condition), double> Ready = [];
        public readonly Dictionary<(string Place, string Condition), int> Skips = [];
    }

    const string Everywhere = "";

    static readonly PerGame<State> _state = new(static () => new());

    static AdPlacementsConfigData Config => ConfigData.Latest<AdPlacementsConfigData>();

    /// <summary>Those of all places come first. What players ask for knows only its own.</summary>
    static IEnumerable<((string, string) Key, AdPlacementCondition Is)> ConditionsOf(string place, AdPlacement placement) =>
    [
        .. placement.PlacementAdType == AdType.Video ? [] : Config.GlobalConditions.Select(static c => ((Everywhere, c.Key), c.Value)),
        .. placement.Conditions.Select(c => ((place, c.Key), c.Value)),
    ];

    static AdPlacement Find(string place) => Config.Placements.GetValueOrDefault(place) ?? new();

    /// <summary>No time has to pass before a video can be asked for here. The question changes nothing.</summary>
    public static bool IsReady(string place)
    {
        if (!Config.Placements.TryGetValue(place, out var placement)) return true;
        if (!placement.Enabled) return false;
        foreach (var (name, _) in placement.Conditions)
            if (_state.Value.Ready.GetValueOrDefault((place, name)) > Time.RealNow) return false;
        return true;
    }

    /// <summary>There is an occasion for a card. The first condition that is not met refuses it, and those behind it do not hear of it.</summary>
    public static bool TryTake(string place)
    {
        var placement = Find(place);
        if (!placement.Enabled) return false;
        foreach (var (key, condition) in ConditionsOf(place, placement))
        {
            if (condition.ConditionType != AdPlacementConditionType.Counter)
            {
                if (_state.Value.Ready.GetValueOrDefault(key) > Time.RealNow) return false;
                continue;
            }
            int left = _state.Value.Skips.GetValueOrDefault(key);
            _state.Value.Skips[key] = left == 0 ? condition.ResetValue : left - 1;
            if (left > 0) return false;
        }
        return true;
    }

    /// <summary>An advertisement has ended at a place: from now on time counts, there and wherever any of them matters.</summary>
    public static void OnDismissed(string place)
    {
        foreach (var (name, condition) in Config.GlobalConditions) Start((Everywhere, name), condition, isHere: false);
        foreach (var (other, placement) in Config.Placements)
            foreach (var (name, condition) in placement.Conditions) Start((other, name), condition, other == place);

        static void Start((string, string) key, AdPlacementCondition condition, bool isHere)
        {
            if (condition.ConditionType == AdPlacementConditionType.TimeSinceLastAd || isHere && condition.ConditionType == AdPlacementConditionType.TimeSince)
                _state.Value.Ready[key] = Time.RealNow + condition.SecondsTillReady;
        }
    }
}
