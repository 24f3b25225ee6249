namespace Engine;

/// <summary>A picture: encoded bytes (PNG or JPEG), or raw pixels that the game made.</summary>
public sealed class Texture : Asset
{
    public int Width,
        Height;

    /// <summary>A PNG or JPEG file; decoded by whoever draws it.</summary>
    public byte[]? File;

    /// <summary>As <see cref="Color.Packed"/>, from the top left.</summary>
    public uint[]? Pixels;
}
