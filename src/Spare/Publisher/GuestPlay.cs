namespace Zephyrine;

/// <summary>What a player gets who has his name verified.</summary>
public readonly record struct RealNameVerificationRewardConfig(NVX_CostType CostType, int Id, int Count);

/// <summary>
/// Rules for players whom nobody knows: so many seconds in each period of so many days. Without numbers there is no limit. The game's own
/// server counts for itself, see <see cref="RealNameVerificationManager"/>.
/// </summary>
public static class GuestPlay
{
    const string RecordKey = "RNVM",
        StartKey = "CGLD",
        PlayedKey = "CGLDPT";

    sealed class State
    {
        public int Days = -1,
            Seconds = -1;
        public DateTime Start = Time.LocalNow;
        public int Played;
        public List<RealNameVerificationRewardConfig> Rewards = [];
    }

    static readonly PerGame<State> _state = new(static () => new());

    extension(RealNameVerificationManager)
    {
        /// <summary>Days of a period.</summary>
        public static int configChannelGusetLoignDay
        {
            get => _state.Value.Days;
            set => _state.Value.Days = value;
        }

        /// <summary>Seconds that a guest may play in it.</summary>
        public static int configChannelGusetLoignDayPlayTime
        {
            get => _state.Value.Seconds;
            set => _state.Value.Seconds = value;
        }

        /// <summary>Seconds that he has played in the present one.</summary>
        public static int ChannelGusetLoignDayPlayTime
        {
            get => _state.Value.Played;
            set => _state.Value.Played = value;
        }

        /// <summary>Asked after the last day of a period, it begins the next one.</summary>
        public static bool isGusetPlayTimeOut
        {
            get
            {
                var (state, now) = (_state.Value, IUpdateMgr.ServerTime);
                if (state.Days > (now - state.Start).Days)
                    return state.Seconds < state.Played;
                (state.Start, state.Played) = (now, 0);
                return false;
            }
        }

        /// <summary>Puts the present period among other data that is kept. Whether a name is verified is not kept: that is for the server to say.</summary>
        public static void AddDataToJson(Dict data) =>
            data[RecordKey] = new Dict
            {
                [StartKey] = Stored.TextOf((long)Epoch.Seconds(_state.Value.Start)),
                [PlayedKey] = _state.Value.Played,
            };

        /// <summary>Goes on with a period that was kept; false when there is none.</summary>
        public static bool ReadDataFromDict(Dict? data)
        {
            if (data?.GetValueOrDefault(RecordKey) is not Dict kept)
                return false;
            if (kept.TryGetValue(StartKey, out object? start))
                _state.Value.Start = Epoch.LocalDate(long.TryParse(Stored.TextOf(start), out long seconds) ? seconds : 0);
            if (kept.TryGetValue(PlayedKey, out object? played))
                _state.Value.Played = Stored.Int(played);
            return true;
        }

        public static IReadOnlyList<RealNameVerificationRewardConfig> rewardConfigs => _state.Value.Rewards;

        /// <param name="text">A line for each reward: "kind#id#count". Others are passed over.</param>
        public static void SetRewardConfig(string text)
        {
            if (text.Length == 0)
                return;
            _state.Value.Rewards.Clear();
            foreach (string line in text.Split('\n', StringSplitOptions.TrimEntries))
                if (line.Split('#') is [var kind, var id, var count, ..])
                    _state.Value.Rewards.Add(new(Goods.KindOf(kind), Stored.Int(id), Stored.Int(count)));
        }
    }
}

/// <summary>A listener that is told the server's time each second.</summary>
public interface IUpdateTime
{
    void UpdateTime(DateTime time);
}

/// <summary>Tells its listeners the server's time once a second, and counts how long a guest plays.</summary>
public sealed class IUpdateMgr : Component
{
    const int SecondsBetweenCounts = 5;

    static readonly PerGame<IUpdateMgr> _instance = new(SceneObject.CreateKept<IUpdateMgr>);

    public static IUpdateMgr Instance => _instance.Value;

    internal static DateTime ServerTime => Epoch.LocalDate(ServerTimeManager.CurrentTimeStamp);

    /// <summary>Whether the time of guests is counted.</summary>
    public bool isNeedUpdateGameTime;

    readonly List<IUpdateTime> _listeners = [];
    double _counted = Time.RealNow;
    int _ticks;

    protected override void Started() => Repeat(1, 1, UpdateTime);

    /// <param name="isUpdate">The listener hears the time at once, too.</param>
    public void RegionEvent(IUpdateTime listener, bool isUpdate)
    {
        if (!_listeners.Contains(listener))
            _listeners.Add(listener);
        if (isUpdate)
            listener.UpdateTime(ServerTime);
    }

    public void UnRegionEvent(IUpdateTime listener) => _listeners.Remove(listener);

    public void UpdateTime()
    {
        var now = ServerTime;
        // A listener may leave the list while it is told.
        foreach (var listener in _listeners.ToArray())
            listener.UpdateTime(now);
        if (!isNeedUpdateGameTime || _ticks++ % SecondsBetweenCounts != 0)
            return;
        RealNameVerificationManager.ChannelGusetLoignDayPlayTime += (int)(Time.RealNow - _counted);
        _counted = Time.RealNow;
    }
}
