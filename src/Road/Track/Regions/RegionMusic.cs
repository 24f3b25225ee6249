namespace Zephyrine;

/// <summary>The music that a region brings along; it is in memory only while the region is.</summary>
public sealed class RegionMusic : Component
{
    /// <summary>The music of menus and runs; in runs two pieces take turns. The usual music replaces missing ones.</summary>
    public Sound? MenuMusic,
        GameMusic,
        SecondGameMusic;
}
