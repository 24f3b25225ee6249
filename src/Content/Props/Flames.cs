namespace Content;

/// <summary>Fire: red tongues of uneven height, before each gap a bright heart, and sparks that rise from it.</summary>
static class Flames
{
    static readonly Color _low = Color.Hex("E8280C"),
        _high = Color.Hex("FF9A24"),
        _heart = Color.Hex("FFFBD8"),
        _glow = Color.Hex("FFD23E");

    /// <summary>A fire that burns on the ground at the origin, its hearts towards the coming runner.</summary>
    /// <param name="height">Of its highest tongue.</param>
    public static Shape Fire(Carver carver, float width, float depth, float height, int tongues)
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
                ? carver.Revolve(4, (wide * 0.5f, 0), (wide * 0.87f, high * 0.4f), (0.01f, high)).Paint(_heart, _glow)
                : carver.Revolve(5, (wide * 0.6f, 0), (wide, high * 0.28f), (0.01f, high)).Paint(_low, _high);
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

    /// <summary>A trench of fire across the way.</summary>
    public static void Trench(PieceMaker piece, float z)
    {
        piece.Add(Fire(piece.Carver, 4.8f, 0.8f, 0.9f, 17), 0, 0.08f, z);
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
