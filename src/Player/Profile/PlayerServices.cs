namespace Zephyrine;

/// <summary>Parts of the game that a player's record speaks to. They are made when somebody first asks.</summary>
public sealed class PlayerServices
{
    static readonly PerGame<PlayerServices> _current = new(() => new());

    public static PlayerServices Current => _current.Value;

    public ITotems Totems = DailyCollectablesManager.Instance;
    public ZPAlertManager Alerts { get; } = new();
    public IRewardedVideos Videos = new AdManager_Reward();
}
