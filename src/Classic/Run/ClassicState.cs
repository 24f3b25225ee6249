namespace Zephyrine;

/// <summary>How far a classic run has come. Each may be held by a pause.</summary>
public enum ClassicState
{
    /// <summary>Nobody runs yet: the menu is open, or the road is being laid.</summary>
    Waiting,
    Running,

    /// <summary>The runner is dead, and his player decides whether he runs on.</summary>
    Asking,

    /// <summary>He is carried back onto the road.</summary>
    Resurrecting,
    Countdown,

    /// <summary>He died in a lesson, which begins anew in a moment.</summary>
    Repeating,

    /// <summary>The run has ended, and its end is still to be seen.</summary>
    Over,
    Finished,
}
