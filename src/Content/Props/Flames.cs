namespace Content;

/// <summary>Fire: red tongues of uneven height, before each gap a bright heart, and sparks that rise from it.</summary>
static class Flames
{
    /// <summary>The colours of its tongues and of their hearts, each from below upwards.</summary>
    readonly record struct Heat(Color Low, Color High, Color Heart, Color Tip);

    static readonly Heat _warms = new(Color.Hex("E8280C"), Color.Hex("FF9A24"), Color.Hex("FFFBD8"), Color.Hex("FFD23E")),
        _harms = new(Color.Hex("C4140A"), Color.Hex("FF3A20"), Color.Hex("FFFFFF"), Color.Hex("FFE4DC"));

    /// <summary>A fire that burns on the ground at the origin, its hearts towards the coming runner.</summary>
    /// <param name="height">Of its highest tongue.</param>
    public static Shape Fire(Carver carver, float width, float depth, float height, int tongues) =>
        Fire(carver, width, depth, height, tongues, _warms);

    static Shape Fire(Carver carver, float width, float depth, float height, int tongues, Heat heat)
    {
        var parts = new List<Shape>();
        for (int i = 0; i < tongues; i++)
        {
            bool heart = i % 2 == 1;
            float high =
                    height
                    * (
                        heart ? carver.Between(0.53f, 0.7f)
                        : i % 4 == 0 ? carver.Between(0.6f, 0.75f)
                        : carver.Between(0.82f, 1f)
                    ),
                wide = height * 0.25f;
            var tongue = heart
                ? carver.Revolve(4, (wide * 0.5f, 0), (wide * 0.87f, high * 0.4f), (0.01f, high)).Paint(heat.Heart, heat.Tip)
                : carver.Revolve(5, (wide * 0.6f, 0), (wide, high * 0.28f), (0.01f, high)).Paint(heat.Low, heat.High);
            parts.Add(
                tongue.Move(
                    ((i + 0.5f) / tongues - 0.5f) * width,
                    0,
                    depth * (heart ? carver.Between(-0.5f, -0.3f) : carver.Between(-0.1f, 0.5f))
                )
            );
        }
        return Shape.Join(parts).Glow(0.95f).Sway(p => 0.22f * p.Y);
    }

    /// <summary>A trench of fire across the way, between painted kerbs.</summary>
    public static void Trench(PieceMaker piece, float z)
    {
        var carver = piece.Carver;
        foreach (int edge in (int[])[-1, 1])
            piece.Add(
                Danger.Pole(carver, new(-2.6f, 0.08f, 0), new(2.6f, 0.08f, 0), 0.2f, 0.2f, bands: 9, sides: 6),
                0,
                0,
                z + edge * 0.75f
            );
        piece.Add(carver.Sheet(5, 1.3f, 5, 1, static (_, _) => 0.1f).Paint("FF3A20").Glow(0.8f), 0, 0, z);
        piece.Add(Fire(carver, 4.8f, 0.8f, 0.9f, 17, _harms), 0, 0.08f, z);
        piece.Flurry(new(0, 0.4f, z), Sparks, chance: 1, ahead: 16);
    }

    static ParticleSystem Sparks() =>
        new()
        {
            Loops = false,
            PlaysOnStart = false,
            Rate = 16,
            Most = 24,
            Duration = 3.5f,
            Shines = true,
            Life = new(0.6f, 1.3f),
            StartSpeed = 0.4f,
            StartSize = new(0.02f, 0.045f),
            Emitter = Emitter.Box,
            EmitterSize = new(2.2f, 0.1f, 0.5f),
            Colors = [Color.Hex("FFE9A0"), Color.Hex("FF9A32"), Color.Hex("F0401A00")],
            Drag = 0.6f,
            Wind = new(0.4f, 2.2f, 0.2f),
        };
}
