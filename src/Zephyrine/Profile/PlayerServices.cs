namespace Zephyrine;

/// <summary>Parts of the game that a player's record speaks to. Until one of them stands, a quiet one takes its place.</summary>
public sealed class PlayerServices
{
    static readonly PerGame<PlayerServices> _current = new(() => new());

    public static PlayerServices Current => _current.Value;

    public IGoals Goals = new NoGoals();
    public IScrollShop Scrolls = new NoScrollShop();
    public IPlayerAlerts Alerts = new NoAlerts();
    /// <summary>Whether the configuration switches a feature on.</summary>
    public Predicate<string> IsFeatureEnabled = static _ => false;

    sealed class NoGoals : IGoals;
    sealed class NoScrollShop : IScrollShop;
    sealed class NoAlerts : IPlayerAlerts;
}

/// <summary>All that the player works towards.</summary>
public interface IGoals
{
    /// <summary>The player did something outside a run that goals count.</summary>
    void Advance(ObjectiveType type, int amount = 1) { }
    /// <summary>Fills the free places among the player's objectives.</summary>
    void Refill(PlayerStats player) { }
    /// <summary>What counts in a row begins anew.</summary>
    void ResetStat(PlayerStats player, ObjectiveType type, bool objectivesToo) { }
    /// <summary>The progress of an objective that counts a lifetime.</summary>
    int GetLifetimeValue(ObjectiveProtoData objective) => objective.EarnedStatValue;
    /// <summary>10 and what the completed objectives add.</summary>
    int GetScoreMultiplier(PlayerStats player) => 10;
    /// <summary>Of all objectives there are.</summary>
    int Count => 0;
}

/// <summary>What scrolls and the totems of the day can buy.</summary>
public interface IScrollShop
{
    bool IsOpen => false;
    bool TakesScrolls => false;
    int GetScrollCostForCharacter(int characterId) => 0;
    /// <summary>The character can be earned with totems.</summary>
    bool IsOffered(int characterId) => false;
    void RemoveScrolls(int count) { }
}

/// <summary>Messages that wait for the player in the menus.</summary>
public interface IPlayerAlerts
{
    /// <summary>New powers; the first button leads to them.</summary>
    void GivePower(string title, string message, string yes, string no) { }
}
