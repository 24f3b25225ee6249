namespace Zephyrine;

/// <summary>The state of the run in the main game, for parts of the game that neither build nor steer it.</summary>
public interface IRun : IHeldRun
{
    /// <summary>Whether a run is under way; after a death it may still go on.</summary>
    bool IsGameActive { get; }

    /// <summary>Whether a run goes on, and the runner is alive.</summary>
    bool InProgress { get; }
    bool IsPaused { get; }

    /// <summary>Whether a region is loading, or the camera flies over it: the title has yet to open.</summary>
    bool IsArriving { get; }

    int NextRegion { get; }

    /// <summary>A power that replaces the character's own; a negative number leaves that.</summary>
    int PowerOverride { get; }
    GameStats Stats { get; }
    IRunner? Runner { get; }

    /// <summary>Changes the character that runs, or its clothes. Not during a run.</summary>
    void ChangeRunner(CharacterData? character);
}

/// <summary>The runner, and what is near him.</summary>
public interface IRunner
{
    bool IsDead { get; }
    IRunnerPowers Powers { get; }

    /// <summary>How far the runner leans: -1 is fully left, 1 fully right.</summary>
    float PlayerXOffset { get; }

    /// <summary>Seconds until the runner meets the next deadly thing; infinite without one.</summary>
    float SecondsToObstacle { get; }

    /// <summary>0 while the pack is out of sight, 1 when it is at the runner's heels.</summary>
    float ChaserNearness { get; }
}

/// <summary>The powers that work for the runner.</summary>
public interface IRunnerPowers
{
    bool HasBoost { get; }
    bool HasBolt { get; }
    bool IsPowerActive(BonusItemType power);

    /// <summary>Whether a dash is in its last stretch, and the share of that which is left.</summary>
    bool IsPowerSlowingDown(BonusItemType power, out float left);

    /// <summary>What is left of a power, in seconds or metres.</summary>
    float GetPowerLeft(BonusItemType power);

    /// <summary>Starts the power of a full meter, with the bonus of pet and hat.</summary>
    void Fire(BonusItemType power, double length);
}
