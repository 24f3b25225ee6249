using SkiaSharp;

namespace Content;

/// <summary>Draws a model from near, in the light of the game and with the outline of an icon.</summary>
static class Portrait
{
    const int Size = 256,
        Fineness = 3;
    const float Outline = 4,
        Margin = 7;
    static readonly Vector3 _sunWay = Vector3.Normalize(new(-0.5f, 0.65f, 0.75f)),
        _sun = new Vector3(1.45f, 1.08f, 0.78f) * 1.7f,
        _sky = new(0.55f, 0.62f, 0.74f),
        _ground = new(0.38f, 0.33f, 0.33f);

    /// <summary>A remote image of a model, in a bundle of its own.</summary>
    /// <param name="folder">Goes before the name when screens ask for it.</param>
    /// <param name="from">Lowest height that is shown; below 0 shows all.</param>
    public static Recipe Of(string folder, string name, Func<SceneObject> make, float turn = 20, float from = -1)
    {
        WebTextureBundleInfo info = new()
        {
            BundleName = name,
            TextureName = $"{folder}/{name}.png",
            TextureWidth = Size,
            TextureHeight = Size,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
        };
        return new(info, () => [(name, Draw(name, make(), turn, from))]);
    }

    public static Texture Draw(string name, SceneObject model, float turn, float from = -1)
    {
        using var bitmap = Paint(model, Space.FromAngles(7, turn, 0), Size, from);
        using var file = bitmap.Encode(SKEncodedImageFormat.Png, 100);
        return new()
        {
            Name = name,
            Width = Size,
            Height = Size,
            File = file.ToArray(),
        };
    }

    /// <summary>The model as it stands, in the middle of a square.</summary>
    public static SKBitmap Paint(SceneObject model, Quaternion view, int size, float from = -1)
    {
        List<Corner> corners = [];
        foreach (var renderer in model.AllBelow<MeshRenderer>())
            if (renderer.Mesh is { } mesh && renderer.SharedMaterial == Materials.Solid)
                Gather(mesh, renderer, view, corners);

        Vector2 min = new(float.MaxValue),
            max = new(float.MinValue);
        foreach (var (p, _) in corners)
            if (p.Y >= from)
                (min, max) = (Vector2.Min(min, new(p.X, p.Y)), Vector2.Max(max, new(p.X, p.Y)));
        min.Y = MathF.Max(min.Y, from);
        int wide = size * Fineness;
        float scale = (size - 2 * Margin) * Fineness / MathF.Max(max.X - min.X, max.Y - min.Y);
        var middle = (min + max) / 2;
        return Finish(Fill(corners.ConvertAll(c => c with { At = Place(c.At) }), wide, (int)Place(new(0, min.Y, 0)).Y), size);

        // Seen from the front, right and left change places.
        Vector3 Place(Vector3 p) => new(wide / 2f - (p.X - middle.X) * scale, wide / 2f - (p.Y - middle.Y) * scale, p.Z);
    }

    readonly record struct Corner(Vector3 At, Vector3 Color);

    static void Gather(Mesh mesh, MeshRenderer renderer, Quaternion view, List<Corner> corners)
    {
        for (int i = 0; i < mesh.Positions.Length; i += 3)
        {
            Vector3 a = At(i),
                b = At(i + 1),
                c = At(i + 2),
                normal = Space.Unit(Vector3.Cross(b - a, c - a));
            if (Vector3.Dot(normal, Way(i)) < 0)
                normal = -normal;
            if (normal.Z <= 0)
                continue;
            corners.AddRange([
                new(a, Shade(mesh.Colors[i], normal)),
                new(b, Shade(mesh.Colors[i + 1], normal)),
                new(c, Shade(mesh.Colors[i + 2], normal)),
            ]);
        }

        Matrix4x4 Carrier(int corner) => renderer is SkinnedRenderer skin ? skin.Bones[mesh.Bones![corner]].Matrix : renderer.Object.Matrix;
        Vector3 At(int corner) => Vector3.Transform(Vector3.Transform(mesh.Positions[corner], Carrier(corner)), view);
        Vector3 Way(int corner) => Vector3.Transform(Vector3.TransformNormal(mesh.Normals[corner], Carrier(corner)), view);
    }

    static Vector3 Shade(uint packed, Vector3 normal)
    {
        Vector3 paint = new((packed & 255) / 255f, (packed >> 8 & 255) / 255f, (packed >> 16 & 255) / 255f);
        // What glows by itself has no lit share.
        float lit = (packed >> 24) / 255f;
        var light = Vector3.Lerp(_ground, _sky, normal.Y * 0.5f + 0.5f) + _sun * (MathF.Max(0, Vector3.Dot(normal, _sunWay)) + 0.06f);
        light =
            Vector3.Lerp(new(1.9f), light, lit) * new Vector3(MathF.Pow(paint.X, 2.2f), MathF.Pow(paint.Y, 2.2f), MathF.Pow(paint.Z, 2.2f));
        return new(Tone(light.X), Tone(light.Y), Tone(light.Z));

        static float Tone(float l) => MathF.Pow(l * (1 + l * 0.12f) / (1 + l * 0.62f), 1 / 2.2f);
    }

    static SKBitmap Fill(List<Corner> corners, int wide, int lowest)
    {
        var bitmap = new SKBitmap(new SKImageInfo(wide, wide, SKColorType.Rgba8888, SKAlphaType.Premul));
        var pixels = new uint[wide * wide];
        var depth = new float[wide * wide];
        Array.Fill(depth, float.MinValue);
        for (int i = 0; i < corners.Count; i += 3)
        {
            Vector3 a = corners[i].At,
                b = corners[i + 1].At,
                c = corners[i + 2].At;
            float area = Side(a, b, c.X, c.Y);
            if (MathF.Abs(area) < 1e-4f)
                continue;
            int left = Math.Max(0, (int)MathF.Min(a.X, MathF.Min(b.X, c.X))),
                right = Math.Min(wide - 1, (int)MathF.Max(a.X, MathF.Max(b.X, c.X)) + 1);
            int top = Math.Max(0, (int)MathF.Min(a.Y, MathF.Min(b.Y, c.Y))),
                bottom = Math.Min(lowest, (int)MathF.Max(a.Y, MathF.Max(b.Y, c.Y)) + 1);
            for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
            {
                float u = Side(b, c, x + 0.5f, y + 0.5f) / area,
                    v = Side(c, a, x + 0.5f, y + 0.5f) / area,
                    w = 1 - u - v;
                if (u < 0 || v < 0 || w < 0)
                    continue;
                float z = u * a.Z + v * b.Z + w * c.Z;
                if (z <= depth[y * wide + x])
                    continue;
                var color = u * corners[i].Color + v * corners[i + 1].Color + w * corners[i + 2].Color;
                (depth[y * wide + x], pixels[y * wide + x]) = (z, new Color(color.X, color.Y, color.Z).Packed);
            }
        }
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(bitmap.GetPixelSpan());
        return bitmap;

        static float Side(Vector3 from, Vector3 to, float x, float y) => (to.X - from.X) * (y - from.Y) - (to.Y - from.Y) * (x - from.X);
    }

    /// <summary>The outline grows at the full size, so that scaling down makes it as smooth as all else.</summary>
    static SKBitmap Finish(SKBitmap drawn, int size)
    {
        using var rim = new SKPaint
        {
            ImageFilter = SKImageFilter.CreateDilate((int)(Outline * Fineness), (int)(Outline * Fineness)),
            ColorFilter = SKColorFilter.CreateBlendMode(Brush.Of(Brush.Ink), SKBlendMode.SrcIn),
        };
        using var outlined = new SKBitmap(drawn.Info);
        using (var image = SKImage.FromBitmap(drawn))
        using (var canvas = new SKCanvas(outlined))
        {
            canvas.Clear(SKColors.Transparent);
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default, rim);
            canvas.DrawImage(image, 0, 0, SKSamplingOptions.Default);
        }
        drawn.Dispose();
        return outlined.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }
}
