namespace Zephyrine;

/// <summary>Parts of the game that a player's record speaks to. They are made when somebody first asks.</summary>
public sealed class PlayerServices
{
    static readonly PerGame<PlayerServices> _current = new(() => new());

    public static PlayerServices Current => _current.Value;

    /// <summary>Set by whoever shows news to players.</summary>
    public static Func<IAlerts> MakeAlerts { private get; set; } = null!;

    public ITotems Totems = DailyCollectablesManager.Instance;
    public IAlerts Alerts { get; } = MakeAlerts();
    public IRewardedVideos Videos = new AdManager_Reward();
}
