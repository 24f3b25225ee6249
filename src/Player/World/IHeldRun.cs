namespace Zephyrine;

/// <summary>What is played just now, in the main game or the classic one, for whoever has to speak to its player.</summary>
public interface IHeldRun
{
    /// <summary>Somebody runs.</summary>
    bool IsInRun { get; }

    /// <summary>The player may be told of things that do not belong to his run.</summary>
    bool IsBetweenRuns { get; }

    /// <summary>Holds a run because its player has to read something; false when nobody runs, or not just now.</summary>
    bool Hold();

    /// <summary>Ends a run that is held; its player keeps what it brought.</summary>
    void EndHeld();
}
