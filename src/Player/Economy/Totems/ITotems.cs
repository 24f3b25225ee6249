namespace Zephyrine;

/// <summary>The totems of the day, for the track and the run. The answers given here mean that there are none.</summary>
public interface ITotems
{
    /// <summary>Whether there are totems to find today.</summary>
    bool AreLeft => false;

    /// <summary>The model of today's totem.</summary>
    SceneObject? Model => null;

    /// <summary>Metres of track before the first totem, and after each that was taken.</summary>
    int MinDistance => 1500;

    /// <summary>Metres after which the stretch with totems ends.</summary>
    int MaxDistance => 2000;

    /// <summary>Asked when a place has drawn no totem: true after some misses, so that the wait is never long.</summary>
    bool IsOverdue() => false;
    void OnPlaced() { }

    /// <summary>Whether the buff of the day makes dashes at the start of a run free.</summary>
    bool MakeHeadStartsFree => false;
    int GetScoreMultiplierBuffValue(int multiplier) => multiplier;

    /// <summary>Metres or seconds of a power, with the buff.</summary>
    double GetPowerUpIncrementedBuffValue(double value) => value;

    /// <summary>Whether the buff of the day protects from the second stumble.</summary>
    bool ForgivesStumbles => false;

    /// <summary>The runner has taken a totem. Returns the sound for it.</summary>
    AudioManager.Effects OnPicked() => AudioManager.Effects.angelWings;
}
