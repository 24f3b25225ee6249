namespace Content;

/// <summary>
/// Something special on the horizon. Roads only ever lead towards 0, 90, 180 and 270 degrees to the right of the start: what stands
/// elsewhere is hardly seen.
/// </summary>
readonly record struct Landmark(float To, Action<Vista, Carver, float> Stand);

/// <summary>
/// One ring of a far landscape in the making. It is only seen from the middle, so faces that look away are left out, and the
/// rest is stored from far to near: such rings are painted over each other without depth.
/// </summary>
/// <param name="haze">Share of the air before the heights of the ring; its foot is lost in the air whole.</param>
/// <param name="foot">Degrees above the eye at which the air still hides all, and from which on it is down to its share.</param>
/// <param name="shader">What draws it.</param>
sealed class Vista(string name, float haze, (float Lost, float Clear) foot, string shader = "Sky")
{
    /// <summary>Keeps faces that look a little aside: the camera leaves the middle during its flights.</summary>
    const float LookingAway = -0.12f;
    const float ShadeReach = 45;

    /// <summary>Share of air behind which nothing shows.</summary>
    const float Lost = 0.99f;

    /// <summary>Parts of the circle that are drawn apart, so that most of it can be left out.</summary>
    const int Sectors = 6;

    /// <summary>Places in the order of drawing for each ring: its bodies, its falling water, and what hides where that begins.</summary>
    const int OrdersPerRing = 3;

    readonly record struct Body(float To, float Far, int Layer, Mesh Mesh);

    /// <summary>All rings of a region, and what is in its air.</summary>
    /// <param name="place">As the tool names it that builds the content.</param>
    public static SceneObject Sky(string name, string place, params SceneObject[] parts)
    {
        var sky = new SceneObject(name);
        foreach (var part in parts)
            part.SetParent(sky, keepWorld: false);
        Console.WriteLine(
            $"content: horizon of {place}, {sky.AllBelow<MeshRenderer>(inactive: true).Sum(r => r.Mesh!.TriangleCount)} triangles"
        );
        return sky;
    }

    /// <summary>Carves what stands in one direction. Each has dice of its own, so that a new landmark changes nothing else.</summary>
    public static Carver CarverTowards(float to, float unevenness) => new((int)to) { Unevenness = unevenness };

    readonly List<Body> _bodies = [];
    float _fallStep;

    /// <summary>Stands a body that looks towards -z, in metres, into the landscape.</summary>
    /// <param name="to">Degrees to the right of the direction in which runs start.</param>
    /// <param name="rise">Degrees of its foot above the eye.</param>
    public Vista Put(Shape body, float to, float far, float rise) => Put(body, to, far, rise, 0);

    /// <summary>Water that falls from a lip into the haze. All falls of a ring are equally fast.</summary>
    /// <param name="top">Metres above the foot.</param>
    public Vista Fall(Carver carver, float to, float far, float rise, float width, float top, float length, float step)
    {
        _fallStep = step;
        var back = Shape.Of([
            [new(-width / 2, top, 0), new(width / 2, top, 0), new(width * 0.6f, top - length, 0), new(-width * 0.6f, top - length, 0)],
        ]);
        // Each streak runs into the next of its column: three ribbons that overlap.
        var ribbons = Shape.Join(
            (((float Aside, float Half, string Tone)[])[(0.1f, 0.3f, "BDE9EA"), (-0.24f, 0.2f, "F6FFFC"), (0.3f, 0.13f, "E4FAF7")]).Select(
                (ribbon, i) =>
                {
                    var streaks = new List<Vector3[]>();
                    float x = ribbon.Aside * width,
                        half = ribbon.Half * width,
                        front = -1 - i;
                    for (float from = top + step * (1 - i * 0.37f); from > top - length; from -= step)
                        streaks.Add([
                            new(x, from, front),
                            new(x + half, from - step * 0.6f, front),
                            new(x, from - step * 2.2f, front),
                            new(x - half, from - step * 0.6f, front),
                        ]);
                    return Shape.Of(streaks).Paint(ribbon.Tone);
                }
            )
        );
        var lip = carver
            .Leaves(width * 1.5f, step * 1.7f, width, 3, Color.Hex("3F7434"), Color.Hex("7FA63A"), 0, 0)
            .Move(0, top - step * 0.35f, -2);
        return Put(back.Paint("9FD4DA").Glow(0.4f), to, far, rise, 0).Put(ribbons.Glow(0.6f), to, far, rise, 1).Put(lip, to, far, rise, 2);
    }

    Vista Put(Shape body, float to, float far, float rise, int layer)
    {
        var placed = body.Move(0, far * MathF.Tan(float.DegreesToRadians(rise)), far).Turn(to + 180);
        _bodies.Add(new(Space.Repeat(to, 360), far, layer, Paint(placed.ToMesh(name, ShadeReach))));
        return this;
    }

    /// <summary>Leaves out what looks away or is lost in the air, orders the rest, and writes down how much air is before each corner.</summary>
    Mesh Paint(Mesh mesh)
    {
        var seen = Enumerable
            .Range(0, mesh.TriangleCount)
            .Select(i => (First: i * 3, Middle: (mesh.Positions[i * 3] + mesh.Positions[i * 3 + 1] + mesh.Positions[i * 3 + 2]) / 3))
            .Where(t =>
                Vector3.Dot(mesh.Normals[t.First], Vector3.Normalize(-t.Middle)) > LookingAway
                && Enumerable.Range(t.First, 3).Any(i => AirBefore(mesh.Positions[i]) < Lost)
            )
            .OrderByDescending(t => new Vector2(t.Middle.X, t.Middle.Z).LengthSquared())
            .SelectMany(t => (int[])[t.First, t.First + 1, t.First + 2])
            .ToArray();
        T[] Pick<T>(T[] from) => [.. seen.Select(i => from[i])];
        var positions = Pick(mesh.Positions);
        return new()
        {
            Name = name,
            Positions = positions,
            Normals = Pick(mesh.Normals),
            Colors = Pick(mesh.Colors),
            Uvs = [.. positions.Select(p => new Vector2(0, AirBefore(p)))],
        };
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
        var ring = new SceneObject(name);
        ring.Add(new SkyLayer { TurnPerMetre = turnPerMetre, TurnPerSecond = turnPerSecond });
        foreach (var layer in _bodies.GroupBy(b => b.Layer).OrderBy(l => l.Key))
        {
            var material = new Material
            {
                Name = "Sky",
                Shader = shader,
                RenderQueue = 3000 + order * OrdersPerRing + layer.Key,
            };
            var holder = new SceneObject(name + layer.Key);
            holder.SetParent(ring, keepWorld: false);
            if (layer.Key == 1)
                holder.Add(new AnimationPlayer { Clips = [Flow()], PlayAutomatically = true });
            foreach (var sector in layer.GroupBy(b => (int)(b.To * Sectors / 360)))
            {
                var mesh = new Mesh { Name = name };
                foreach (var body in sector.OrderByDescending(b => b.Far))
                    mesh.Add(body.Mesh);
                var shown = new SceneObject($"{name}{layer.Key}.{sector.Key}");
                shown.SetParent(holder, keepWorld: false);
                shown.Add(
                    new MeshRenderer
                    {
                        Mesh = mesh,
                        CastsShadow = false,
                        SharedMaterial = material,
                    }
                );
            }
        }
        return ring;
    }

    /// <summary>One step down, where each streak has come to the place of the next.</summary>
    Clip Flow() =>
        new()
        {
            Name = "Flow",
            Length = 0.9f,
            Wrap = Wrap.Loop,
            Tracks =
            [
                new()
                {
                    Channel = Channel.Position,
                    Times = [0, 0.9f],
                    Values = [Vector4.Zero, new(0, -_fallStep, 0, 0)],
                },
            ],
        };
}
