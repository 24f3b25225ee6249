namespace Zephyrine;

/// <summary>What becomes of what the player gets now.</summary>
public enum Prospect
{
    /// <summary>The next save holds it.</summary>
    Kept,

    /// <summary>The disk takes nothing at the moment. Each save tries again.</summary>
    Delayed,

    /// <summary>Nobody knows: he chooses between two saves, or his account is being deleted.</summary>
    Open,

    /// <summary>It ends with this game: another window has his save, or that cannot be read today.</summary>
    Lost,
}
