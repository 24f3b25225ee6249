namespace Content;

/// <summary>
/// Something on a piece that moves: always, or from the moment when the runner comes to a place. It is made of parts that
/// turn about their own middles and may hang on each other.
/// </summary>
/// <param name="length">Seconds.</param>
/// <param name="start">What the runner has to enter, or None for what never rests.</param>
public sealed class Mover(string name, float length, Wrap wrap, TrackTrigger start = TrackTrigger.None)
{
    readonly List<Part> _parts = [];
    readonly List<(float Time, Vector3 Place, float Size)> _dust = [];
    readonly List<(float Time, string Name)> _sounds = [];

    /// <summary>Where a part is at a time, apart from its rest; the turn is pitch, yaw and roll in degrees.</summary>
    /// <param name="Height">Times its own.</param>
    public readonly record struct Key(float Time, Vector3 Move = default, Vector3 Turn = default, float Height = 1);

    sealed record Part(string Name, Shape Solid, Vector3 Middle, string? On, Key[] Keys)
    {
        public Mesh? Mesh { get; set; }

        /// <summary>Whether the part comes between the runner and the camera.</summary>
        public bool Hides { get; set; }
    }

    public string Name => name;

    /// <summary>The box that starts it, in the piece's frame.</summary>
    public (Vector3 Middle, Vector3 Size) Box { get; init; }

    /// <summary>Metres before the piece at which the runner starts it, in place of the box.</summary>
    public float? Ahead { get; init; }

    /// <param name="solid">Stands about the part's own middle.</param>
    /// <param name="on">The part that carries it; its middle is then counted from there.</param>
    public Mover Add(string part, Shape solid, Vector3 middle, string? on, params Key[] keys)
    {
        _parts.Add(new(part, solid, middle, on, keys));
        return this;
    }

    /// <summary>Adds a part that moves for as long as the whole does.</summary>
    /// <param name="at">Where it is at a share of that time, from 0 to 1; the key's time is that share.</param>
    public Mover Add(string part, Shape solid, Vector3 middle, Func<float, Key> at) =>
        Add(
            part,
            solid,
            middle,
            null,
            [.. Enumerable.Range(0, 17).Select(i => at(i / 16f)).Select(k => k with { Time = k.Time * length })]
        );

    /// <summary>Adds a part that goes to and fro about the place where it hangs.</summary>
    /// <param name="turn">The farthest, in degrees.</param>
    public Mover Swing(string part, Shape solid, Vector3 middle, Vector3 turn) =>
        Add(part, solid, middle, t => new(t, default, turn * MathF.Sin(t * MathF.Tau)));

    /// <summary>Adds a part that turns round and round.</summary>
    /// <param name="turn">Of the whole time, in degrees.</param>
    public Mover Spin(string part, Shape solid, Vector3 middle, Vector3 turn) => Add(part, solid, middle, t => new(t, default, turn * t));

    /// <summary>Adds a part that goes up and down on the waves, rolling a little.</summary>
    /// <param name="heave">Metres.</param>
    /// <param name="roll">Degrees.</param>
    /// <param name="late">Share of the time by which it lags behind others.</param>
    public Mover Afloat(string part, Shape solid, Vector3 middle, float heave, float roll, float late = 0) =>
        Add(part, solid, middle, t =>
            new(
                t,
                new(0, heave * MathF.Sin((t + late) * MathF.Tau), 0),
                new(roll * 0.6f * MathF.Cos((t + late) * MathF.Tau), 0, roll * MathF.Sin((t + late) * MathF.Tau))
            )
        );

    /// <summary>Something heavy lands at a moment: the ground shakes, it rumbles, and dust flies.</summary>
    /// <param name="sound">One of the sounds of places.</param>
    public Mover Crash(float time, Vector3 place, float size, string sound = "rockFall")
    {
        _dust.Add((time, place, size));
        return Sound(time, sound);
    }

    /// <param name="name">One of the sounds of places.</param>
    public Mover Sound(float time, string name)
    {
        _sounds.Add((time, name));
        return this;
    }

    internal int TriangleCount => _parts.Sum(p => p.Mesh!.TriangleCount);

    internal void Bake(List<TrackPieceInfo.PathInfo> paths)
    {
        foreach (var part in _parts)
        {
            var mesh = part.Mesh = part.Solid.ToMesh($"{name} {part.Name}");
            part.Hides = Poses(part).Any(pose => Sightline.Covers(mesh.Positions, pose, paths));
            if (part.Hides)
                Sightline.HoldTogether(mesh, paths);
        }
    }

    /// <summary>All corners in the piece's frame, wherever they swing; of what the runner starts, as it waits for him.</summary>
    internal IEnumerable<Vector3> Corners() =>
        _parts.SelectMany(part =>
            Poses(part, start == TrackTrigger.None ? .. : ..1)
                .SelectMany(pose => part.Mesh!.Positions.Select(at => Vector3.Transform(at, pose)))
        );

    /// <summary>In the piece's frame, how the runner may pass a part. What he starts has come to its end by then, unless he has to hit it.</summary>
    IEnumerable<Matrix4x4> Poses(Part part) =>
        start switch
        {
            TrackTrigger.None => Poses(part, ..),
            TrackTrigger.Stumble => Poses(part, ..1),
            _ => Poses(part, ^1..),
        };

    IEnumerable<Matrix4x4> Poses(Part part, System.Range moments)
    {
        var keys = part.Keys.Length == 0 ? [new(0)] : part.Keys[moments];
        var carriers = part.On is null ? [Matrix4x4.Identity] : Poses(_parts.Find(p => p.Name == part.On)!, moments);
        return keys.Select(k =>
                Matrix4x4.CreateScale(1, k.Height, 1)
                * Matrix4x4.CreateFromQuaternion(Space.FromAngles(k.Turn))
                * Matrix4x4.CreateTranslation(part.Middle + k.Move)
            )
            .SelectMany(pose => carriers.Select(carrier => pose * carrier));
    }

    internal void Assemble(SceneObject node, TrackPieceInfo info)
    {
        var clip = new Clip
        {
            Name = name,
            Length = length,
            Wrap = wrap,
        };
        var made = new Dictionary<string, SceneObject>();
        foreach (var part in _parts)
        {
            var bone = made[part.Name] = PieceMaker.Child(part.On is null ? node : made[part.On], part.Name);
            bone.LocalPosition = part.Middle;
            info.Renderers.Add(
                bone.Add(new MeshRenderer { Mesh = part.Mesh, SharedMaterial = part.Hides ? Materials.Melting : Materials.Solid })
            );
            if (part.Keys.Length == 0)
                continue;
            float[] times = [.. part.Keys.Select(k => k.Time)];
            if (part.Keys.Any(k => k.Move != default))
                clip.Tracks.Add(
                    new()
                    {
                        Bone = part.Name,
                        Channel = Channel.Position,
                        Times = times,
                        Values = [.. part.Keys.Select(k => new Vector4(part.Middle + k.Move, 0))],
                    }
                );
            if (part.Keys.Any(k => k.Height != 1))
                clip.Tracks.Add(
                    new()
                    {
                        Bone = part.Name,
                        Channel = Channel.Scale,
                        Times = times,
                        Values = [.. part.Keys.Select(k => new Vector4(1, k.Height, 1, 0))],
                    }
                );
            if (part.Keys.Any(k => k.Turn != default))
                clip.Tracks.Add(
                    new()
                    {
                        Bone = part.Name,
                        Channel = Channel.Rotation,
                        Times = times,
                        Values = [.. part.Keys.Select(k => Space.FromAngles(k.Turn)).Select(q => new Vector4(q.X, q.Y, q.Z, q.W))],
                    }
                );
        }
        node.Add(new AnimationPlayer { Clips = [clip] });
        var animation = node.Add(new TrackPieceAnimation());
        foreach (var (time, place, size) in _dust)
        {
            var cloud = PieceMaker.Child(node, "Dust");
            (cloud.LocalPosition, cloud.LocalAngles) = (place, new(-90, 0, 0));
            var dust = cloud.Add(
                new ParticleSystem
                {
                    Loops = false,
                    PlaysOnStart = false,
                    Rate = 0,
                    Bursts = [new(0, 14)],
                    Most = 14,
                    Duration = 1,
                    Life = new(0.4f, 0.9f),
                    StartSpeed = new(1, 3.5f),
                    StartSize = new(0.25f, 0.6f),
                    Spread = 75,
                    Emitter = Emitter.Box,
                    EmitterSize = new(size, 0.2f, 0.2f),
                    Drag = 0.8f,
                    Spin = new(-90, 90),
                    SizeOverLife = [0.3f, 1, 0.8f, 0],
                    Mesh = Crashes.Puff,
                }
            );
            animation.AnimParticleEvents.Add(new() { Time = time, ParticleSystems = [dust] });
            animation.AnimCameraShakeEvents.Add(
                new()
                {
                    Time = time,
                    ShakeParams = new() { Magnitude = 0.12f, Duration = 0.4f },
                }
            );
        }
        foreach (var (time, sound) in _sounds)
            animation.AnimSoundEvents.Add(
                new()
                {
                    Time = time,
                    SoundAudioClip = PieceMaker.SoundOf(sound),
                    AudioMinDistance = 6,
                }
            );
        if (Ahead is { } metres)
            info.Triggers.Add(
                node.Add(
                    new TrackTriggerAnimation
                    {
                        AnimationPlayback = TrackTriggerAnimation.PlaybackType.ScaleLegacy,
                        Animations = [animation],
                        TriggerDistance = metres,
                    }
                )
            );
        if (start == TrackTrigger.None || Ahead is not null)
            return;
        node.Add(new BoxCollider { Center = Box.Middle, Size = Box.Size });
        node.Add(new TrackPieceCollisionInfo { Trigger = start });
    }
}

/// <summary>What flies up where something heavy lands.</summary>
static class Crashes
{
    static readonly PerGame<Mesh> _puff = new(() => new Carver(5).Ball(1, 1, 1).Centre().Paint("D9C6A4").ToMesh("puff"));

    public static Mesh Puff => _puff.Value;
}
