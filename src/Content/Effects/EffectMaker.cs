namespace Content;

/// <summary>Puts effects together from particle systems. Each looks along its own forward axis.</summary>
static class EffectMaker
{
    public static readonly Vector3 Up = new(-90, 0, 0),
        Back = new(0, 180, 0);

    static readonly PerGame<Mesh> _puff = new(() => Cloud(2).Paint("F0DDBC").Glow(0.68f).ToMesh("puff")),
        _powder = new(() => Cloud(5).Paint("F2F7FF").Glow(0.75f).ToMesh("powder")),
        _drop = new(() => new Carver(4).Ball(1.5f, 2, 1.5f, 0, 0.02f).Centre().Paint("E6FFFC").Glow(0.6f).ToMesh("drop")),
        _pebble = new(() => new Carver(3).Rock(2, 1.6f, 1.8f, 6).Centre().Paint("A08A6A").ToMesh("pebble")),
        _leaf =
            new(() =>
                Shape
                    .Of([
                        [new(-0.5f, 0, 0), new(0, 0.12f, 1), new(0, 0, -1)],
                        [new(0.5f, 0, 0), new(0, 0, -1), new(0, 0.12f, 1)],
                    ])
                    .Paint("FFFFFF")
                    .ToMesh("leaf")
            );

    /// <summary>Four balls of different size that grew together.</summary>
    static Shape Cloud(int seed)
    {
        var carver = new Carver(seed);
        return (
            carver.Ball(1.7f, 1.5f, 1.6f, 1, 0.02f)
            + carver.Ball(1.3f, 1.1f, 1.3f, 0, 0.02f).Move(0.62f, 0.06f, 0.25f)
            + carver.Ball(1.15f, 1, 1.2f, 0, 0.02f).Move(-0.62f, 0.1f, -0.25f)
            + carver.Ball(1, 0.9f, 1, 0, 0.02f).Move(-0.15f, 0.72f, 0.3f)
        ).Centre();
    }

    /// <summary>A faceted cloudlet of dust or smoke, 1 metre in radius; the system tints it.</summary>
    public static Mesh Puff => _puff.Value;

    /// <summary>The same of snow.</summary>
    public static Mesh Powder => _powder.Value;

    /// <summary>A drop of water: clouds of it look like stones.</summary>
    public static Mesh Drop => _drop.Value;
    public static Mesh Pebble => _pebble.Value;
    public static Mesh Leaf => _leaf.Value;

    public static SceneObject Effect(string name, params ReadOnlySpan<SceneObject> parts)
    {
        var effect = new SceneObject(name);
        foreach (var part in parts)
            part.SetParent(effect, keepWorld: false);
        return effect;
    }

    public static SceneObject Part(ParticleSystem system, Vector3 place = default, Vector3 angles = default, float scale = 1)
    {
        var part = new SceneObject("particles")
        {
            LocalPosition = place,
            LocalAngles = angles,
            LocalScale = new(scale),
        };
        part.Add(system);
        return part;
    }

    /// <summary>A system that sends out all it has at once.</summary>
    public static ParticleSystem Once(int count, ParticleSystem system)
    {
        system.Loops = false;
        system.Rate = 0;
        system.Duration = 0.1f;
        system.Most = count;
        system.Bursts = [new(0, count)];
        return system;
    }

    /// <summary>Turns a part round and round about the upright axis.</summary>
    public static SceneObject Turning(SceneObject part, float seconds)
    {
        var wheel = new SceneObject("wheel");
        part.SetParent(wheel, keepWorld: false);
        var turn = new Track
        {
            Channel = Channel.Rotation,
            Times = [0, seconds / 3, seconds * 2 / 3, seconds],
            Values = [.. Enumerable.Range(0, 4).Select(i => Space.FromAngles(0, i * 120, 0).AsVector4())],
        };
        wheel.Add(
            new AnimationPlayer
            {
                PlayAutomatically = true,
                Clips =
                [
                    new()
                    {
                        Name = "Turn",
                        Length = seconds,
                        Wrap = Wrap.Loop,
                        Tracks = [turn],
                    },
                ],
            }
        );
        return wheel;
    }

    /// <summary>Makes an effect go back to its pool when it is over.</summary>
    public static SceneObject Passing(this SceneObject effect)
    {
        effect.Add(new Flourish());
        return effect;
    }
}
