namespace Zephyrine;

/// <summary>The run of the game that is played now, the main one or the classic one, for code that has to interrupt it.</summary>
public interface IHeldRun
{
    /// <summary>Whether a run goes on.</summary>
    bool IsInRun { get; }

    /// <summary>Whether the player is between two runs, and can be told of other things.</summary>
    bool IsBetweenRuns { get; }

    /// <summary>Pauses the run because the player has to read something; false when there is no run to pause.</summary>
    bool Hold();

    /// <summary>Ends a paused run; the player keeps what it brought.</summary>
    void EndHeld();
}
