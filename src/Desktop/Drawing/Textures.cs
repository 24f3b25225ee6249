using System.Runtime.InteropServices;
using SkiaSharp;

namespace Desktop;

/// <summary>The game's pictures on the graphics card. All stand with their first row at v = 0.</summary>
public sealed class Textures : IDisposable
{
    readonly CardStore<Texture, CardTexture> _textures = new(Load);
    readonly CardStore<RenderTarget, CardTarget> _targets = new(static t => new(t.Width, t.Height));

    public int Count => _textures.Count + _targets.Count;

    /// <summary>The card's number of a picture.</summary>
    public uint Of(Texture texture) => _textures.Of(texture).Id;
    public uint Of(RenderTarget target) => _targets.Of(target).Texture;

    /// <summary>Where a camera draws that has a target.</summary>
    public CardTarget Open(RenderTarget target) => _targets.Of(target);

    public void Sweep()
    {
        _textures.Sweep();
        _targets.Sweep();
    }

    public void Dispose()
    {
        _textures.Dispose();
        _targets.Dispose();
    }

    static CardTexture Load(Texture texture)
    {
        if (texture.Pixels is { } pixels && pixels.Length == texture.Width * texture.Height)
            return new(MemoryMarshal.AsBytes(pixels.AsSpan()), texture.Width, texture.Height);
        using var read = texture.File is null ? null : SKBitmap.Decode(texture.File);
        if (read is null)
        {
            Log.Error($"picture '{texture}' cannot be read: it stays white");
            return new([255, 255, 255, 255], 1, 1);
        }
        using var plain = new SKBitmap(new SKImageInfo(read.Width, read.Height, SKColorType.Rgba8888, SKAlphaType.Unpremul));
        using (var from = read.PeekPixels()) from.ReadPixels(plain.Info, plain.GetPixels(), plain.RowBytes);
        return new(plain.GetPixelSpan(), plain.Width, plain.Height);
    }
}

/// <summary>One picture on the graphics card, smooth at every size.</summary>
public sealed unsafe class CardTexture : IDisposable
{
    public CardTexture(ReadOnlySpan<byte> pixels, int width, int height)
    {
        int steps = 1;
        fixed (byte* data = pixels) Id = Rlgl.LoadTexture(data, width, height, PixelFormat.UncompressedR8G8B8A8, 1);
        Rlgl.GenTextureMipmaps(Id, width, height, PixelFormat.UncompressedR8G8B8A8, &steps);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        Rlgl.TextureParameters(Id, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_LINEAR);
    }

    public uint Id { get; }
    public void Dispose() => Rlgl.UnloadTexture(Id);
}
