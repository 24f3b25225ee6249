namespace Zephyrine;

/// <summary>Random numbers with a seed of their own: the same seed gives the same numbers, on every machine.</summary>
public sealed class RandomStream
{
    readonly Random _random;

    /// <summary>Takes the seed from the clock.</summary>
    public RandomStream()
        : this((int)(Time.LocalNow.Ticks % 100_000_000)) { }

    // A seeded Random keeps its sequence through all versions of .NET.
    public RandomStream(int seed) => _random = new(SeedValue = seed);

    public int SeedValue { get; }

    /// <summary>From 0 to 1.</summary>
    public float Value => (float)_random.NextDouble();

    /// <summary>A whole number from min up to, but not including, max.</summary>
    public int Range(int min, int max) => min + _random.Next(max - min);

    public float Range(float min, float max) => (max - min) * Value + min;
}
