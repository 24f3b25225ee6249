namespace Zephyrine;

/// <summary>The music that a region brings along; it is in memory only while the region is.</summary>
public sealed class RegionMusic : Component
{
    public Sound? MenuMusic, GameMusic;
}
