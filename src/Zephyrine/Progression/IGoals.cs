namespace Zephyrine;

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
