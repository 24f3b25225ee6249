namespace Zephyrine;

/// <summary>How far a classic run has come. A pause can hold each state.</summary>
public enum ClassicState
{
    /// <summary>No run yet: the menu is open, or the road is being laid.</summary>
    Waiting,
    Running,

    /// <summary>The runner is dead, and the player is asked whether to revive him.</summary>
    Asking,

    /// <summary>The runner is carried back onto the road.</summary>
    Resurrecting,
    Countdown,

    /// <summary>The runner has died in a lesson, which begins anew in a moment.</summary>
    Repeating,

    /// <summary>The run has ended, and its end is still to be seen.</summary>
    Over,
    Finished,
}
