/*
 * Collect goes through the living particle systems and fills three batches with triangles that
 * stand in the world already. Solids and Clouds are open to whoever draws them, while the sparks
 * wait in a private batch for DrawSparks. Culling, order, dwindling and the turn of sparks all
 * depend on the eye, so the vision must be set for the picture before Collect, and Collect has to
 * come before the drawing. Rehearse empties the spark batch, so it must not come between Collect
 * and DrawSparks.
 */
namespace Desktop;

/// <summary>Turns all flying particles into batches of triangles: lit solids, clouds that are seen through, and sparks that face the camera.</summary>
public sealed class ParticleArtist : IDisposable
{
    /// <summary>Metres from the eye at which solids begin to dwindle: a leaf before the lens would hide the road.</summary>
    const float Near = 3;

    readonly Vision _vision;
    readonly Motion _motion;
    readonly CardProgram _program = new("Spark");
    readonly CardBatch _sparks = new();
    readonly List<ParticleSystem> _systems = [];
    readonly Comparison<ParticleSystem> _fromFar;

    public ParticleArtist(Vision vision, Motion motion)
    {
        (_vision, _motion) = (vision, motion);
        _fromFar = (a, b) => Far(b).CompareTo(Far(a));
    }

    public CardBatch Solids { get; } = new();
    public CardBatch Clouds { get; } = new();

    public void Collect(int layers)
    {
        // Distance is measured to the system's object, not to its particles: beyond full fog a
        // system is left out whole.
        float farthest = _vision.Light.FogStrength >= 1 ? _vision.Light.FogEnd : float.MaxValue;
        _systems.Clear();
        Solids.Clear();
        Clouds.Clear();
        _sparks.Clear();
        foreach (var system in ParticleSystem.All)
            if (system.Count > 0 && (layers & 1 << system.Object.Layer) != 0 && Far(system) < farthest)
                _systems.Add(system);
        // Only systems are sorted; particles of one system keep the order of Flying.
        _systems.Sort(_fromFar);
        foreach (var system in _systems)
        {
            // Particles that stay behind hold places in the world; the others hold places relative
            // to their object and follow its smoothed motion. Only X of the scale counts, so it is
            // taken as equal on all axes.
            var matrix = system.StaysBehind ? Matrix4x4.Identity : _motion.Of(system.Object);
            float scale = system.StaysBehind ? 1 : system.Object.Scale.X;
            foreach (ref readonly var one in system.Flying)
            {
                float age = one.Age / one.Life,
                    size = one.Size * scale * Along(system.SizeOverLife, age);
                var place = Vector3.Transform(one.Position, matrix);
                if (!_vision.Eye.Sees(place, size))
                    continue;
                var color = Along(system.Colors, age);
                if (system.Mesh.Live() is { } mesh)
                    AddSolid(mesh, one, place, size * MathF.Min(1, (place - _vision.Eye.Place).Length() / Near), color);
                else
                    AddSpark(system, one, place, size, color);
            }
        }
    }

    public void DrawSparks()
    {
        if (_sparks.Count == 0)
            return;
        _vision.Blend(covers: true, isMixed: true);
        _vision.Use(_program);
        Rlgl.DisableBackfaceCulling();
        _sparks.Draw();
        Rlgl.EnableBackfaceCulling();
    }

    /// <summary>Draws a particle that cannot be seen, as the card takes long over the first one.</summary>
    public void Rehearse()
    {
        _sparks.Clear();
        // Three zeroed corners make a triangle without area, but the batch is no longer empty, so
        // DrawSparks does not return early.
        _sparks.Add(3).Clear();
        DrawSparks();
    }

    float Far(ParticleSystem system) => (system.Object.Position - _vision.Eye.Place).Length();

    void AddSolid(Mesh mesh, in ParticleSystem.Particle one, Vector3 place, float size, Color tint)
    {
        // Kept apart from the whole matrix, because normals must turn without being scaled.
        var turn = Matrix4x4.CreateFromAxisAngle(one.Axis, float.DegreesToRadians(one.Angle));
        var stand = Matrix4x4.CreateScale(size) * turn * Matrix4x4.CreateTranslation(place);
        var corners = (tint.A < 1 ? Clouds : Solids).Add(mesh.Positions.Length);
        var (positions, normals, colors) = (mesh.Positions, mesh.Normals, mesh.Colors);
        // Held to 1 at most, so that no product exceeds 255 and spills into the next colour's
        // byte. Alpha stays out of it and travels in the last argument of the corner: 0.25 arrives
        // there as 0.75.
        var paint = Vector4.Min(tint with { A = 1 }, Vector4.One);
        uint normal = 0;
        for (int i = 0; i < corners.Length; i++)
        {
            // All corners of a triangle look the same way.
            if (i % 3 == 0)
                normal = Vertex.Pack(Vector3.TransformNormal(normals[i], turn));
            uint color = colors[i];
            if (paint != Vector4.One)
            {
                var mixed = new Vector4(color & 255, color >> 8 & 255, color >> 16 & 255, color >> 24) * paint;
                color = (uint)mixed.X | (uint)mixed.Y << 8 | (uint)mixed.Z << 16 | (uint)mixed.W << 24;
            }
            corners[i] = new(Vector3.Transform(positions[i], stand), normal, color, new(0, 1 - tint.A));
        }
    }

    void AddSpark(ParticleSystem system, in ParticleSystem.Particle one, Vector3 place, float size, Color color)
    {
        // A spark is drawn before its place, as far as it is large, and that much smaller: so the ground does not cut through a glow.
        var way = _vision.Eye.Place - place;
        // Place and size shrink by the same share, so the spark looks equally large: size 1 at 10
        // metres becomes 0.9 at 9. It comes at most halfway to the eye, and the lower bound avoids
        // dividing by zero.
        float far = way.Length(),
            nearer = MathF.Min(size, far / 2) / MathF.Max(far, 1e-3f);
        place += way * nearer;
        size *= 1 - nearer;
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(one.Angle));
        Vector3 right = Space.Unit(_vision.Eye.Right) * size,
            up = Space.Unit(_vision.Eye.Up) * size;
        (right, up) = (right * cos + up * sin, up * cos - right * sin);
        if (system.Stretch > 0)
        {
            var flight = system.StaysBehind
                ? one.Velocity + system.Wind
                : Vector3.TransformNormal(one.Velocity + system.Wind, system.Object.Matrix);
            // Replaces the turned axes, so Angle has no effect on a stretched spark.
            right = Space.Unit(Vector3.Cross(place - _vision.Eye.Place, flight)) * size;
            up = Space.Unit(flight) * size + flight * (system.Stretch / 2);
        }
        // The corner's bone number carries the kind of spark; the kind must stay below 4 to leave
        // that bit to Shines.
        uint look = (uint)system.Spark | (system.Shines ? 4u : 0);
        uint packed = color.Packed;
        var corners = _sparks.Add(6);
        Vertex Corner(float x, float y) => new(place + right * x + up * y, 0, packed, new(x, y)) { Bone = look };
        corners[0] = corners[3] = Corner(-1, -1);
        corners[1] = Corner(1, -1);
        corners[2] = corners[4] = Corner(1, 1);
        corners[5] = Corner(-1, 1);
    }

    static float Along(float[] values, float share)
    {
        // With three values, a share of 0.75 gives 1.5: halfway between the second and third. At 1
        // the step is held back, so the last value is reached without reading past it. A single
        // value gives step -1 and is returned as it is; an empty array throws.
        float at = share * (values.Length - 1);
        int step = Math.Min((int)at, values.Length - 2);
        return step < 0 ? values[0] : float.Lerp(values[step], values[step + 1], at - step);
    }

    static Color Along(Color[] values, float share)
    {
        float at = share * (values.Length - 1);
        int step = Math.Min((int)at, values.Length - 2);
        return step < 0 ? values[0] : Color.Lerp(values[step], values[step + 1], at - step);
    }

    public void Dispose()
    {
        Solids.Dispose();
        Clouds.Dispose();
        _sparks.Dispose();
        _program.Dispose();
    }
}
