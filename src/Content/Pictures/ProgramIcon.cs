using System.Runtime.InteropServices;
using SkiaSharp;

namespace Content;

/// <summary>The leader of the pack in front of the evening sun: the game among the other programs of a desktop.</summary>
static class ProgramIcon
{
    const int Large = 256,
        Usual = 64,
        HeaderLength = 6,
        EntryLength = 16;

    /// <summary>Sides in points: from the corner of a window to the large view of a folder.</summary>
    static readonly int[] _sizes = [16, 20, 24, 32, 40, 48, 64, Large];

    /// <summary>For the window itself.</summary>
    public static Texture MakePicture()
    {
        using var picture = Paint();
        using var small = Shrink(picture, Usual, SKColorType.Rgba8888);
        return new()
        {
            Name = "icon",
            Width = Usual,
            Height = Usual,
            Pixels = MemoryMarshal.Cast<byte, uint>(small.GetPixelSpan()).ToArray(),
        };
    }

    static SKBitmap Shrink(SKBitmap picture, int size, SKColorType order) =>
        picture.Resize(
            new SKImageInfo(size, size, order, SKAlphaType.Unpremul),
            new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear)
        );

    /// <summary>An icon file as Windows reads it.</summary>
    public static byte[] Make()
    {
        using var world = new World();
        using var picture = Paint();
        byte[][] images = [.. _sizes.Select(size => Store(picture, size))];
        using MemoryStream file = new();
        using BinaryWriter writer = new(file);
        writer.Write((short)0);
        writer.Write((short)1);
        writer.Write((short)images.Length);
        int at = HeaderLength + EntryLength * images.Length;
        for (int i = 0; i < images.Length; i++)
        {
            // The largest size counts as 0.
            writer.Write((byte)_sizes[i]);
            writer.Write((byte)_sizes[i]);
            writer.Write((short)0);
            writer.Write((short)1);
            writer.Write((short)32);
            writer.Write(images[i].Length);
            writer.Write(at);
            at += images[i].Length;
        }
        foreach (byte[] image in images)
            writer.Write(image);
        return file.ToArray();
    }

    static SKBitmap Paint()
    {
        const int side = 4 * Large;
        var bitmap = new SKBitmap(new SKImageInfo(side, side, SKColorType.Rgba8888, SKAlphaType.Premul));
        using var canvas = new SKCanvas(bitmap);
        using SKPaint sky = new()
        {
            IsAntialias = true,
            Shader = SKShader.CreateRadialGradient(
                new(side * 0.5f, side * 0.42f),
                side * 0.75f,
                [Brush.Of("FFF6C8"), Brush.Of("FFC257"), Brush.Of("D9541E")],
                [0.2f, 0.5f, 1],
                SKShaderTileMode.Clamp
            ),
        };
        canvas.ClipRoundRect(new(new(0, 0, side, side), side * 0.2f), antialias: true);
        canvas.DrawPaint(sky);
        var leader = Cast.Pose(Izodod.MakePack(), "Run01", 0.72f).Find("Leader")!;
        new Cast(canvas, side, side).Put(new(0.5f, 1.5f, 1.5f), leader, -4, 6, hovers: true);
        canvas.Flush();
        return bitmap;
    }

    /// <summary>Only the largest size may be a file of its own. The others are rows of points from below, and a mask that nobody needs any more.</summary>
    static byte[] Store(SKBitmap picture, int size)
    {
        using var small = Shrink(picture, size, SKColorType.Bgra8888);
        if (size == Large)
            return small.Encode(SKEncodedImageFormat.Png, 100).ToArray();
        using MemoryStream image = new();
        using BinaryWriter writer = new(image);
        int[] head = [40, size, size * 2, 1 | 32 << 16, 0, 0, 0, 0, 0, 0];
        foreach (int number in head)
            writer.Write(number);
        for (int row = size - 1; row >= 0; row--)
            writer.Write(small.GetPixelSpan().Slice(row * size * 4, size * 4));
        writer.Write(new byte[size * ((size + 31) / 32 * 4)]);
        return image.ToArray();
    }
}
