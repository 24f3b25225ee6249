namespace Zephyrine;

/// <summary>The totems that can be found each day, as the track sees them. Without this feature there are none.</summary>
public interface ITotems
{
    /// <summary>Some are left for today.</summary>
    bool AreLeft => false;

    /// <summary>Today's totem, ready to lie on the track.</summary>
    SceneObject? Model => null;

    /// <summary>Metres of track before the first one, and after each that was taken.</summary>
    int MinDistance => 1500;

    /// <summary>Where the stretch ends that they lie on.</summary>
    int MaxDistance => 2000;

    /// <summary>Asked when a place has lost its draw. True now and then, so that nobody waits for ever.</summary>
    bool IsOverdue() => false;
    void OnPlaced() { }

    /// <summary>Today's totems have brought free dashes for the start of a run.</summary>
    bool MakeHeadStartsFree => false;
    int GetScoreMultiplierBuffValue(int multiplier) => multiplier;

    /// <summary>Makes metres and seconds of a power more.</summary>
    double GetPowerUpIncrementedBuffValue(double value) => value;

    /// <summary>They have tamed the pack: a second stumble is no end.</summary>
    bool ForgivesStumbles => false;

    /// <summary>The runner took one. Returns the sound of that.</summary>
    AudioManager.Effects OnPicked() => AudioManager.Effects.angelWings;
}
