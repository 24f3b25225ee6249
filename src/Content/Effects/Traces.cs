namespace Content;

/// <summary>Strips that runners draw behind them.</summary>
static class Traces
{
    /// <summary>Cross-sections of each strip.</summary>
    const int Sections = 20;

    /// <summary>A line in a strip's cross-section, from left to right: metres aside, metres above the ground.</summary>
    readonly record struct Line(float From, float To, float Low, float High, string Color, float Glow = 0.35f);

    /// <summary>What a board carves into snow: a blue groove between two white walls.</summary>
    public static SceneObject Carved() =>
        Of(
            "groove",
            9,
            1.15f,
            0.02f,
            new(-0.26f, -0.19f, 0, 0.07f, "F4F8FF", 0.2f),
            new(-0.19f, -0.13f, 0.07f, 0.012f, "C4D8F0"),
            new(-0.13f, 0.13f, 0.012f, 0.012f, "A9C4E6"),
            new(0.13f, 0.19f, 0.012f, 0.07f, "D4E4F6"),
            new(0.19f, 0.26f, 0.07f, 0, "F4F8FF", 0.2f)
        );

    /// <summary>What the runners of a sled scratch into ice.</summary>
    public static SceneObject Scratched() =>
        Of("scratch", 9, 1, 0.01f, new(-0.21f, -0.15f, 0.012f, 0.012f, "F4FCFF", 0.5f), new(0.15f, 0.21f, 0.012f, 0.012f, "F4FCFF", 0.5f));

    /// <summary>Two waves of foam that part behind a swimmer.</summary>
    public static SceneObject Foam()
    {
        var waves = Of(
            "foam",
            7,
            3,
            0.05f,
            new(-0.36f, -0.26f, 0.02f, 0.12f, "C4FFF6", 0.5f),
            new(-0.26f, -0.17f, 0.12f, 0.02f, "FFFFFF", 0.6f),
            new(0.17f, 0.26f, 0.02f, 0.12f, "FFFFFF", 0.6f),
            new(0.26f, 0.36f, 0.12f, 0.02f, "C4FFF6", 0.5f)
        );
        var trace = waves.Get<Trace>()!;
        trace.Strip!.Below<SkinnedRenderer>()!.SharedMaterial = Materials.Foam;
        (trace.Height, trace.HeightAtEnd) = (Flume.Film, Flume.Film + Flume.Height(0.9f));
        return waves;
    }

    /// <summary>Prints of shoes, each on a bone of its own: out of sight until somebody treads there.</summary>
    /// <param name="color">Of their shade: the ground shows through.</param>
    public static SceneObject Prints(string color)
    {
        const int count = 12;
        const float apart = 1;
        // Flat, without sides: whatever has sides lies on the ground instead of being pressed into it.
        const float above = 0.03f;
        var print = Shape.Of([
            [
                new(-0.055f, above, -0.025f),
                new(-0.088f, above, 0.1f),
                new(-0.056f, above, 0.225f),
                new(0.056f, above, 0.225f),
                new(0.088f, above, 0.1f),
                new(0.055f, above, -0.025f),
            ],
            [new(-0.06f, above, -0.15f), new(-0.06f, above, -0.055f), new(0.06f, above, -0.055f), new(0.06f, above, -0.15f)],
        ]);
        var all = Shape.Join(Enumerable.Range(0, count).Select(i => print.Move(0, 0, -i * apart).Hang(i))).Paint(color);
        var prints = Skin("prints", all, count, apart);
        var skin = prints.Below<SkinnedRenderer>()!;
        skin.SharedMaterial = Materials.Print;
        foreach (var bone in skin.Bones)
            bone.LocalPosition = new(0, -1000, 0);
        return prints;
    }

    /// <summary>A skin of its own node, and its bones beside it: each can go its own way.</summary>
    /// <param name="apart">Metres from bone to bone, backwards, in the shape.</param>
    static SceneObject Skin(string name, Shape shape, int count, float apart)
    {
        var strip = new SceneObject(name);
        var skin = new SkinnedRenderer { SharedMaterial = Materials.Solid, CastsShadow = false };
        var toBones = new Matrix4x4[count];
        for (int i = 0; i < count; i++)
        {
            var bone = new SceneObject("bone " + i);
            bone.SetParent(strip, keepWorld: false);
            skin.Bones.Add(bone);
            toBones[i] = Matrix4x4.CreateTranslation(0, 0, i * apart);
        }
        skin.Mesh = Baker.Bake(shape, name, 0.01f, toBones);
        var body = new SceneObject("skin");
        body.SetParent(strip, keepWorld: false);
        body.Add(skin);
        return strip;
    }

    /// <param name="ragged">Metres by which the rims stray.</param>
    static SceneObject Of(string name, float length, float spread, float ragged, params ReadOnlySpan<Line> lines)
    {
        var carver = new Carver(name.Length);
        float apart = length / (Sections - 1);
        var faces = new List<Vector3[]>();
        var colors = new List<Color>();
        var strays = new float[Sections];
        for (int i = 0; i < Sections; i++)
            strays[i] = carver.Between(-ragged, ragged);
        foreach (var line in lines)
            for (int i = 1; i < Sections; i++)
            {
                faces.Add([
                    At(line.From, line.Low, i),
                    At(line.From, line.Low, i - 1),
                    At(line.To, line.High, i - 1),
                    At(line.To, line.High, i),
                ]);
                colors.Add(carver.Tint(line.Color, 0.02f).Fade(1 - line.Glow));
            }
        int next = 0;
        var shape = Shape.Of(faces).Paint((_, _, _) => colors[next++]).Hang(p => (int)MathF.Round(-p.Z / apart));
        var trace = new SceneObject("trace");
        trace.Add(
            new Trace
            {
                Strip = Skin(name, shape, Sections, apart),
                Length = length,
                Spread = spread,
            }
        );
        return trace;

        // The strip begins in a point and sinks into the ground at its end.
        Vector3 At(float x, float y, int section)
        {
            float share = section / (Sections - 1f),
                high = MathF.Min(1, MathF.Min(share * 6, (1 - share) * 4));
            return new(x + MathF.Sign(x) * strays[section], y * high + 0.015f, -section * apart);
        }
    }
}
