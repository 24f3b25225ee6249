using SkiaSharp;

namespace Content;

/// <summary>Draws a model from near, in the light of the game and with the outline of an icon.</summary>
static class Portrait
{
    const int Size = 256,
        Fineness = 3;
    const float Outline = 4,
        Margin = 7;
    static readonly Vector3 _sunWay = Vector3.Normalize(new(0.4f, 0.65f, 0.75f)),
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

        Vector3 At(int corner) => Vector3.Transform(Vector3.Transform(mesh.Positions[corner], Carrier(renderer, corner)), view);
        Vector3 Way(int corner) => Vector3.Transform(Vector3.TransformNormal(mesh.Normals[corner], Carrier(renderer, corner)), view);
    }

    /// <summary>What a corner hangs on: a bone of a figure, or the thing itself.</summary>
    internal static Matrix4x4 Carrier(MeshRenderer renderer, int corner) =>
        renderer is SkinnedRenderer skin ? skin.Bones[skin.Mesh!.Bones![corner]].Matrix : renderer.Object.Matrix;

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
            var (first, second, third) = (corners[i], corners[i + 1], corners[i + 2]);
            var (a, b, c) = (first.At, second.At, third.At);
            Triangles.Fill(a, b, c, wide, lowest + 1, (x, y, shares) =>
            {
                float z = Vector3.Dot(shares, new(a.Z, b.Z, c.Z));
                if (z <= depth[y * wide + x])
                    return;
                var color = shares.X * first.Color + shares.Y * second.Color + shares.Z * third.Color;
                (depth[y * wide + x], pixels[y * wide + x]) = (z, new Color(color.X, color.Y, color.Z).Packed);
            });
        }
        System.Runtime.InteropServices.MemoryMarshal.AsBytes(pixels.AsSpan()).CopyTo(bitmap.GetPixelSpan());
        return bitmap;
    }

    /// <summary>The outline grows at the full size, so that scaling down makes it as smooth as all else.</summary>
    static SKBitmap Finish(SKBitmap drawn, int size)
    {
        var pixels = System.Runtime.InteropServices.MemoryMarshal.Cast<byte, uint>(drawn.GetPixelSpan());
        int wide = drawn.Width;
        var shape = new bool[pixels.Length];
        for (int i = 0; i < shape.Length; i++)
            shape[i] = pixels[i] != 0;
        shape = Grow(Grow(shape, wide, 1, wide), wide, wide, 1);
        uint ink = Color.Hex(Brush.Ink).Packed;
        for (int i = 0; i < shape.Length; i++)
            if (shape[i] && pixels[i] == 0)
                pixels[i] = ink;
        using (drawn)
            return drawn.Resize(new SKSizeI(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    /// <summary>Widens a shape in a square picture by its outline, along its rows or its columns.</summary>
    /// <param name="next">From a point to the next of its line, and from line to line.</param>
    static bool[] Grow(bool[] shape, int wide, int next, int nextLine)
    {
        const int reach = (int)(Outline * Fineness);
        var grown = new bool[shape.Length];
        for (int line = 0; line < wide; line++)
            foreach (bool isBack in (bool[])[false, true])
            {
                int since = reach + 1;
                for (int i = 0; i < wide; i++)
                {
                    int at = line * nextLine + (isBack ? wide - 1 - i : i) * next;
                    since = shape[at] ? 0 : since + 1;
                    grown[at] |= since <= reach;
                }
            }
        return grown;
    }
}
