namespace Zephyrine;

/// <summary>How the run in the main game is, for all who neither build nor steer it.</summary>
public interface IRun : IHeldRun
{
    /// <summary>A run is under way; it may still be continued after a death.</summary>
    bool IsGameActive { get; }

    /// <summary>A run goes on, and its runner lives.</summary>
    bool InProgress { get; }
    bool IsPaused { get; }

    /// <summary>A region loads, or the camera flies over it: the title has yet to open.</summary>
    bool IsArriving { get; }

    /// <summary>The region of the next run.</summary>
    int NextRegion { get; }

    /// <summary>A power that every runner gets; negative leaves him his own.</summary>
    int PowerOverride { get; }
    GameStats Stats { get; }
    IRunner? Runner { get; }

    /// <summary>Lets another character run, or the same one in other clothes. Not during a run.</summary>
    void ChangeRunner(CharacterData? character);
}

/// <summary>Who runs, and what is about him.</summary>
public interface IRunner
{
    bool IsDead { get; }
    IRunnerPowers Powers { get; }

    /// <summary>How far he leans: -1 is fully left, 1 fully right.</summary>
    float PlayerXOffset { get; }

    /// <summary>Until he meets the next deadly thing; infinite without one.</summary>
    float SecondsToObstacle { get; }

    /// <summary>0 while the pack is out of sight, 1 when it is at his heels.</summary>
    float ChaserNearness { get; }
}

/// <summary>The powers that work for a runner.</summary>
public interface IRunnerPowers
{
    bool HasBoost { get; }
    bool HasBolt { get; }
    bool IsPowerActive(BonusItemType power);

    /// <summary>Whether a dash is in its last stretch, and the share of that which is left.</summary>
    bool IsPowerSlowingDown(BonusItemType power, out float left);

    /// <summary>Seconds or metres.</summary>
    float GetPowerLeft(BonusItemType power);

    /// <summary>Starts the power of a full meter, with what pet and hat add to it.</summary>
    void Fire(BonusItemType power, double length);
}
