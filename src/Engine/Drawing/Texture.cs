using System.Buffers.Binary;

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

    /// <summary>Points along the longest side that graphics cards take.</summary>
    public const int Longest = 4096;

    static ReadOnlySpan<byte> PngMark => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    internal override string? FindFault() =>
        Width is <= 0 or > Longest || Height is <= 0 or > Longest ? $"is {Width} points wide and {Height} high"
        : Pixels is not null ? (Pixels.Length == Width * Height ? null : $"has {Pixels.Length} points in place of {Width * Height}")
        : File is null ? "has no points"
        : SidesOf(File) is { } sides && sides != (Width, Height) ? $"is {sides.Width} points wide and {sides.Height} high in its own file"
        : null;

    /// <summary>What the head of a PNG file says. Whoever decodes the file takes memory for so much.</summary>
    static (int Width, int Height)? SidesOf(ReadOnlySpan<byte> file) =>
        file.Length >= 24 && file.StartsWith(PngMark)
            ? (BinaryPrimitives.ReadInt32BigEndian(file[16..]), BinaryPrimitives.ReadInt32BigEndian(file[20..]))
            : null;
}
