using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Desktop;

/// <summary>
/// A picture as the graphics card takes it: all its sizes, one behind the other. It is large and lives for a moment, so its memory goes
/// back to the system at once, not with the next collection of garbage.
/// </summary>
public sealed unsafe class CardPicture : IDisposable
{
    readonly int _length;
    uint* _first;

    public CardPicture(ReadOnlySpan<byte> pixels, int width, int height)
    {
        (Width, Height) = (width, height);
        // All smaller sizes together are a third of the first.
        _length = width * height * 4 / 3 + width + height + 32;
        _first = (uint*)NativeMemory.Alloc((nuint)_length, sizeof(uint));
        MemoryMarshal.Cast<byte, uint>(pixels).CopyTo(Pixels);
        Sizes = Halve(Pixels, width, height);
    }

    ~CardPicture() => NativeMemory.Free(_first);

    /// <summary>Empty after <see cref="Dispose"/>.</summary>
    public Span<uint> Pixels => new(_first, _first is null ? 0 : _length);

    public int Width { get; }
    public int Height { get; }
    public int Sizes { get; }

    public void Dispose()
    {
        NativeMemory.Free(_first);
        _first = null;
        GC.SuppressFinalize(this);
    }

    /// <summary>Null when the picture cannot be read.</summary>
    public static CardPicture? Of(Texture texture, SKAlphaType alpha)
    {
        if (texture.Pixels is { } pixels && pixels.Length == texture.Width * texture.Height)
        {
            if (alpha == SKAlphaType.Unpremul)
                return new(MemoryMarshal.AsBytes(pixels.AsSpan()), texture.Width, texture.Height);
            using var mixed = new SKBitmap(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, alpha));
            fixed (uint* first = pixels)
                using (var given = new SKPixmap(mixed.Info.WithAlphaType(SKAlphaType.Unpremul), (nint)first, mixed.RowBytes))
                    given.ReadPixels(mixed.Info, mixed.GetPixels(), mixed.RowBytes);
            return new(mixed.GetPixelSpan(), mixed.Width, mixed.Height);
        }
        using var file = texture.File is null ? null : SKData.CreateCopy(texture.File);
        using var codec = file is null ? null : SKCodec.Create(file);
        // A few bytes may claim to be a picture that no machine has the memory for, or one that is larger than its bundle tells.
        if (
            codec is null
            || Math.Max(codec.Info.Width, codec.Info.Height) > Texture.Longest
            || texture.Width > 0 && (codec.Info.Width, codec.Info.Height) != (texture.Width, texture.Height)
        )
            return null;
        using var read = SKBitmap.Decode(codec);
        if (read is null)
            return null;
        using var plain = new SKBitmap(new SKImageInfo(read.Width, read.Height, SKColorType.Rgba8888, alpha));
        using (var from = read.PeekPixels())
            from.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        return new(plain.GetPixelSpan(), plain.Width, plain.Height);
    }

    /// <summary>A copy with its points to read; null when the picture cannot be read.</summary>
    public static Texture? Decompress(Texture texture)
    {
        using var read = Of(texture, SKAlphaType.Unpremul);
        if (read is null)
            return null;
        return new()
        {
            Name = texture.Name,
            Width = read.Width,
            Height = read.Height,
            Pixels = read.Pixels[..(read.Width * read.Height)].ToArray(),
        };
    }

    /// <summary>Puts the half, the quarter and so on behind a picture, and returns how many sizes there are. Without a graphics card the driver needs ten times as long for them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static int Halve(Span<uint> all, int width, int height)
    {
        int steps = 1;
        for (int from = 0, to = width * height; width > 1 || height > 1; steps++)
        {
            int right = width > 1 ? 1 : 0,
                below = height > 1 ? width : 0,
                nextWidth = Math.Max(1, width / 2),
                nextHeight = Math.Max(1, height / 2);
            for (int y = 0; y < nextHeight; y++)
            {
                int at = from + y * 2 * width;
                for (int x = 0; x < nextWidth; x++, at += 2)
                    all[to + y * nextWidth + x] = Mean(all[at], all[at + right], all[at + below], all[at + below + right]);
            }
            from = to;
            to = to + nextWidth * nextHeight;
            width = nextWidth;
            height = nextHeight;
        }
        return steps;
    }

    /// <summary>Of each of the four parts of a colour; two of them are summed up at once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00FF00FF,
            half = 0x00020002;
        uint low = (a & even) + (b & even) + (c & even) + (d & even) + half;
        uint high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half;
        return low >> 2 & even | (high >> 2 & even) << 8;
    }
}
