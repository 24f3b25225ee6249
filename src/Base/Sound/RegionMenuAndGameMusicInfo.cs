namespace Zephyrine;

/// <summary>The resource paths of one region's music; an empty one stands for the usual music.</summary>
public sealed class RegionMenuAndGameMusicInfo
{
    public string RegionName = "",
        MenuMusicAssetPath = "",
        GameMusicAssetPath = "";
}
