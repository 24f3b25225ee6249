using System.Diagnostics.CodeAnalysis;

namespace Zephyrine;

/// <summary>Random numbers with a seed of their own: the same seed gives the same numbers, on every machine.</summary>
public sealed class RandomStream
{
    static readonly PerGame<RandomStream?> _ofTrack = new();
    readonly Random _random;

    /// <summary>
    /// All decisions of a track draw from this stream, in the order in which they happen, and gifts as well. Those are drawn in the classic
    /// game, too, which has no track: there each has a stream of its own.
    /// </summary>
    [AllowNull]
    public static RandomStream OfTrack
    {
        get => _ofTrack.Value ?? new(World.Current.Random.Next());
        set => _ofTrack.Value = value;
    }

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
