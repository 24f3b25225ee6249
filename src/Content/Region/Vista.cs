namespace Content;

/// <summary>
/// One ring of a far landscape in the making. It is only seen from the middle, so faces that look away are left out, and the
/// rest is stored from far to near: such rings are painted over each other without depth.
/// </summary>
/// <param name="haze">Share of the air before the heights of the ring; its foot is lost in the air whole.</param>
/// <param name="foot">Degrees below the eye at which the air hides all, and where it is down to its share.</param>
sealed class Vista(string name, float haze, (float Lost, float Clear) foot)
{
    /// <summary>Keeps faces that look a little aside: the camera leaves the middle during its flights.</summary>
    const float LookingAway = -0.12f;
    const float ShadeReach = 45;

    readonly List<(float Far, Mesh Mesh)> _bodies = [];

    /// <summary>Stands a body that looks towards -z, in metres, into the landscape.</summary>
    /// <param name="to">Degrees to the right of the direction in which runs start.</param>
    /// <param name="rise">Degrees of its foot above the eye.</param>
    public Vista Put(Shape body, float to, float far, float rise)
    {
        var placed = body.Move(0, far * MathF.Tan(float.DegreesToRadians(rise)), far).Turn(to + 180);
        _bodies.Add((far, Paint(placed.ToMesh(name, ShadeReach))));
        return this;
    }

    /// <summary>Leaves out what looks away, orders the rest, and writes down how much air is before each corner.</summary>
    Mesh Paint(Mesh mesh)
    {
        var seen = Enumerable.Range(0, mesh.TriangleCount).Select(i => (First: i * 3, Middle: (mesh.Positions[i * 3] + mesh.Positions[i * 3 + 1] + mesh.Positions[i * 3 + 2]) / 3))
            .Where(t => Vector3.Dot(mesh.Normals[t.First], Vector3.Normalize(-t.Middle)) > LookingAway)
            .OrderByDescending(t => new Vector2(t.Middle.X, t.Middle.Z).LengthSquared())
            .SelectMany(t => (int[])[t.First, t.First + 1, t.First + 2]).ToArray();
        T[] Pick<T>(T[] from) => [.. seen.Select(i => from[i])];
        var positions = Pick(mesh.Positions);
        return new() { Name = name, Positions = positions, Normals = Pick(mesh.Normals), Colors = Pick(mesh.Colors), Uvs = [.. positions.Select(p => new Vector2(0, AirBefore(p)))] };
    }

    float AirBefore(Vector3 place)
    {
        float height = float.RadiansToDegrees(MathF.Atan2(place.Y, new Vector2(place.X, place.Z).Length()));
        float clear = Math.Clamp((height - foot.Lost) / (foot.Clear - foot.Lost), 0, 1);
        return float.Lerp(1, haze, clear * clear * (3 - 2 * clear));
    }

    /// <summary>The ring as a node of the sky.</summary>
    /// <param name="order">Rings with a higher one are painted over the others.</param>
    public SceneObject Make(int order, float turnPerMetre, float turnPerSecond = 0)
    {
        var whole = new Mesh { Name = name };
        foreach (var (_, mesh) in _bodies.OrderByDescending(b => b.Far)) whole.Add(mesh);
        var ring = new SceneObject(name);
        ring.Add(new MeshRenderer { Mesh = whole, CastsShadow = false, SharedMaterial = new() { Name = "Sky", Shader = "Sky", RenderQueue = 3000 + order } });
        ring.Add(new SkyLayer { TurnPerMetre = turnPerMetre, TurnPerSecond = turnPerSecond });
        return ring;
    }
}
