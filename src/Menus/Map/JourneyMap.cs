namespace Zephyrine;

/// <summary>The painted map of the journey, and where its places are.</summary>
public static class JourneyMap
{
    /// <summary>The remote image.</summary>
    public const string Picture = "journey.png";
    public const int Width = 720,
        Height = 800;

    /// <summary>In the order of the journey, as shares of the picture from its upper left corner.</summary>
    public static readonly Vector2[] Places = [new(0.27f, 0.77f), new(0.72f, 0.6f), new(0.28f, 0.42f), new(0.71f, 0.25f), new(0.3f, 0.13f)];

    /// <summary>The road through all places.</summary>
    /// <param name="along">0 is the first place, 1 the second, and so on.</param>
    public static Vector2 Road(float along)
    {
        int from = Math.Clamp((int)MathF.Floor(along), 0, Places.Length - 2);
        float t = along - from;
        Vector2 a = Stop(from - 1),
            b = Stop(from),
            c = Stop(from + 1),
            d = Stop(from + 2);
        return 0.5f * (2 * b + (c - a) * t + (2 * a - 5 * b + 4 * c - d) * t * t + (3 * b - a - 3 * c + d) * t * t * t);
    }

    static Vector2 Stop(int i) =>
        i < 0 ? Places[0] + new Vector2(0.25f, 0.3f)
        : i < Places.Length ? Places[i]
        : Places[^1] + new Vector2(0.3f, -0.2f);
}
