namespace Zephyrine;

/// <summary>The music that a region brings along; it is in memory only while the region is.</summary>
public sealed class RegionMusic : Component
{
    /// <summary>The two of the runs take turns. What is missing is replaced by the usual music.</summary>
    public Sound? MenuMusic,
        GameMusic,
        SecondGameMusic;
}
