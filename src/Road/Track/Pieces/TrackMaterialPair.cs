namespace Zephyrine;

/// <summary>A track material and its twin that fades in with the distance.</summary>
public sealed class TrackMaterialPair
{
    public Material? Opaque;
    public Material? Alpha;
}
