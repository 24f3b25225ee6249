namespace Zephyrine;

/// <summary>Whether what the player gets now will last.</summary>
public enum Prospect
{
    /// <summary>The next save contains it.</summary>
    Kept,

    /// <summary>The disk is full or fails at the moment. Each save tries again.</summary>
    Delayed,

    /// <summary>Not decided: the player is choosing between two saves, or his account is being deleted.</summary>
    Open,

    /// <summary>It is lost when the game ends, because another window has the save, or it cannot be read today.</summary>
    Lost,
}
