namespace Zephyrine;

/// <summary>Parts of the game that a player's record calls. They are made when they are first needed.</summary>
public sealed class PlayerServices
{
    static readonly PerGame<PlayerServices> _current = new(() => new());

    public static PlayerServices Current => _current.Value;

    /// <summary>Makes the messages and the videos; set by the start of the game.</summary>
    public static Func<IAlerts> MakeAlerts { private get; set; } = null!;
    public static Func<IRewardedVideos> MakeVideos { private get; set; } = null!;

    public ITotems Totems = DailyCollectablesManager.Instance;
    public IAlerts Alerts { get; } = MakeAlerts();
    public IRewardedVideos Videos = MakeVideos();
}
