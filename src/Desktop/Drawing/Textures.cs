using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Desktop;

/// <summary>The game's pictures on the graphics card. All stand with their first row at v = 0.</summary>
public sealed class Textures : IDisposable
{
    readonly CardStore<Texture, CardTexture> _textures = new(static t => Load(t, SKAlphaType.Unpremul)), _flat = new(static t => Load(t, SKAlphaType.Premul));
    readonly CardStore<RenderTarget, CardTarget> _targets = new(static t => new(t.Width, t.Height));

    public int Count => _textures.Count + _flat.Count + _targets.Count;

    /// <summary>The card's number of a picture.</summary>
    public uint Of(Texture texture) => _textures.Of(texture).Id;
    /// <summary>As <see cref="Of(Texture)"/>, with colours weakened by their opacity, so that soft edges show no dark rim.</summary>
    public uint ForInterface(Texture texture) => _flat.Of(texture).Id;
    public uint Of(RenderTarget target) => _targets.Of(target).Texture;

    /// <summary>Where a camera draws that has a target.</summary>
    public CardTarget Open(RenderTarget target) => _targets.Of(target);

    public void Sweep()
    {
        _textures.Sweep();
        _flat.Sweep();
        _targets.Sweep();
    }

    public void Dispose()
    {
        _textures.Dispose();
        _flat.Dispose();
        _targets.Dispose();
    }

    static unsafe CardTexture Load(Texture texture, SKAlphaType alpha)
    {
        if (texture.Pixels is { } pixels && pixels.Length == texture.Width * texture.Height)
        {
            if (alpha == SKAlphaType.Unpremul) return new(MemoryMarshal.AsBytes(pixels.AsSpan()), texture.Width, texture.Height);
            using var mixed = new SKBitmap(new SKImageInfo(texture.Width, texture.Height, SKColorType.Rgba8888, alpha));
            fixed (uint* first = pixels)
            using (var given = new SKPixmap(mixed.Info.WithAlphaType(SKAlphaType.Unpremul), (nint)first, mixed.RowBytes)) given.ReadPixels(mixed.Info, mixed.GetPixels(), mixed.RowBytes);
            return new(mixed.GetPixelSpan(), mixed.Width, mixed.Height);
        }
        using var read = texture.File is null ? null : SKBitmap.Decode(texture.File);
        if (read is null)
        {
            Log.Error($"picture '{texture}' cannot be read: it stays white");
            return new([255, 255, 255, 255], 1, 1);
        }
        using var plain = new SKBitmap(new SKImageInfo(read.Width, read.Height, SKColorType.Rgba8888, alpha));
        using (var from = read.PeekPixels()) from.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        return new(plain.GetPixelSpan(), plain.Width, plain.Height);
    }
}

/// <summary>One picture on the graphics card, smooth at every size.</summary>
public sealed unsafe class CardTexture : IDisposable
{
    public CardTexture(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var sizes = Halve(MemoryMarshal.Cast<byte, uint>(pixels), width, height, out int steps);
        fixed (uint* data = sizes) Id = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, steps);
        // Mixing two sizes of a picture costs a processor too much.
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, Gl.IsSoftware ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public uint Id { get; }
    public void Dispose() => Rlgl.UnloadTexture(Id);

    /// <summary>A picture followed by its half, its quarter and so on. Without a graphics card the driver needs ten times as long for them.</summary>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    static uint[] Halve(ReadOnlySpan<uint> pixels, int width, int height, out int steps)
    {
        var all = new uint[2 * pixels.Length + 32];
        pixels.CopyTo(all);
        steps = 1;
        for (int from = 0, to = pixels.Length; width > 1 || height > 1; steps++)
        {
            int right = width > 1 ? 1 : 0, below = height > 1 ? width : 0, nextWidth = Math.Max(1, width / 2), nextHeight = Math.Max(1, height / 2);
            for (int y = 0; y < nextHeight; y++)
            {
                int at = from + y * 2 * width;
                for (int x = 0; x < nextWidth; x++, at += 2) all[to + y * nextWidth + x] = Mean(all[at], all[at + right], all[at + below], all[at + below + right]);
            }
            (from, to, width, height) = (to, to + nextWidth * nextHeight, nextWidth, nextHeight);
        }
        return all;
    }

    /// <summary>Of each of the four parts of a colour; two of them are summed up at once.</summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    static uint Mean(uint a, uint b, uint c, uint d)
    {
        const uint even = 0x00FF00FF, half = 0x00020002;
        uint low = (a & even) + (b & even) + (c & even) + (d & even) + half;
        uint high = (a >> 8 & even) + (b >> 8 & even) + (c >> 8 & even) + (d >> 8 & even) + half;
        return low >> 2 & even | (high >> 2 & even) << 8;
    }
}
