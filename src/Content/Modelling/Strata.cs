namespace Content;

/// <summary>
/// Rock as a land has it: layers that step back one above the other, with chipped corners and a dark foot, and what
/// grows or lies on top hanging over the rim. Cliffs, pillars and whatever carries fields are all carved here.
/// </summary>
/// <param name="Foot">Where it rises out of haze or water.</param>
/// <param name="Ledge">What has settled on the steps.</param>
/// <param name="Lip">Grass, moss or snow on top; bare rock where there is none.</param>
sealed record Strata(Color Foot, Color Low, Color High, Color Ledge, Color? Lip = null)
{
    const float Thickest = 2.7f,
        Overhang = 0.16f;

    /// <summary>Metres by which a wall begins inside the one before it: no two ends may lie in one plane.</summary>
    const float Inwards = 0.5f;

    /// <summary>Metres by which each layer stands behind the one below.</summary>
    public float StepBack { get; init; } = 0.42f;

    /// <summary>Metres from the bottom to where the foot's colour ends.</summary>
    public float FootHeight { get; init; } = 4;

    /// <summary>Whether walls have backs, which are only seen from flights over the land.</summary>
    public bool HasBack { get; init; } = true;

    /// <summary>A corner of the outline seen from above, and the way on which its layers step back.</summary>
    readonly record struct Edge(Vector2 At, Vector2 Back);

    /// <summary>A single rock; it stands on the origin.</summary>
    public Shape Pillar(Carver carver, float width, float height, float depth)
    {
        const int sides = 7;
        float turn = carver.Between(0f, MathF.Tau);
        var plan = new Edge[sides];
        for (int i = 0; i < sides; i++)
        {
            var (sin, cos) = MathF.SinCos((i + carver.Between(-0.22f, 0.22f)) / sides * MathF.Tau + turn);
            var way = new Vector2(cos, sin);
            plan[i] = new(way * new Vector2(width, depth) * carver.Between(0.47f, 0.56f), -way);
        }
        return Carve(carver, plan, height, MathF.Min(StepBack, 0.11f * MathF.Min(width, depth)));
    }

    /// <summary>
    /// A face of rock along the way: it looks towards -x from about the origin on, in blocks that stand before and behind one
    /// another, and reaches from z = 0 to its length. Its near end, which runners see, is carved as well.
    /// </summary>
    public Shape Wall(Carver carver, float width, float height, float length)
    {
        int blocks = Math.Max(1, (int)MathF.Round(length / 2.9f));
        var plan = new List<Edge>();
        float before = 0;
        for (int i = 0; i < blocks; i++)
        {
            float x = i % 2 == 0 ? -carver.Between(0.25f, 0.5f) : carver.Between(0.35f, 0.85f),
                to = i == blocks - 1 ? length : (i + 1 + carver.Between(-0.2f, 0.2f)) * length / blocks;
            plan.Add(i == 0 ? new(new(x + 0.3f, -Inwards), new(0.8f, 0.6f)) : new(new(x, before), Vector2.UnitX));
            plan.Add(new(new(x + carver.Between(-0.15f, 0.2f), to), Vector2.UnitX));
            // Slanting sides: square ones would make crates of the blocks.
            before = to + carver.Between(0.3f, 0.8f);
        }
        var forwards = HasBack ? -Vector2.UnitX : default;
        plan.Add(new(new(width, length), forwards));
        if (HasBack)
        {
            plan.Add(new(new(width + carver.Between(0.3f, 0.6f), length * 0.52f), forwards));
            plan.Add(new(new(width, length * 0.48f), forwards));
        }
        plan.Add(new(new(width, -Inwards), forwards * 0.6f + Vector2.UnitY * 0.8f));
        float middle = width * carver.Between(0.4f, 0.6f),
            nose = carver.Between(0.2f, 0.5f);
        plan.Add(new(new(middle + 0.15f, -Inwards), Vector2.UnitY));
        plan.Add(new(new(middle, -Inwards - nose), Vector2.UnitY));
        plan.Reverse();
        var wall = Carve(carver, [.. plan], height, StepBack);
        return HasBack ? wall : wall.Without(Vector3.UnitX);
    }

    /// <summary>A cliff beside the road, in stretches of different height; answers how high it is at each place along the way.</summary>
    /// <param name="near">Metres from the middle of the road to its foot.</param>
    /// <param name="water">The height of the water in which it stands.</param>
    public Func<float, float> Line(
        PieceMaker piece,
        int side,
        float from,
        float to,
        float near,
        float lowest,
        float highest,
        float bottom,
        float? water = null
    )
    {
        const float width = 4.6f;
        int stretches = Math.Max(1, (int)MathF.Round((to - from) / 6));
        float length = (to - from) / stretches;
        var tops = new float[stretches];
        for (int i = 0; i < stretches; i++)
        {
            // High and low stretches take turns.
            float share = (piece.Carver.Between(0f, 1f) + (i + (side > 0 ? 1 : 0)) % 2) / 2;
            tops[i] = Space.Lerp(lowest, highest, share);
            var wall = Wall(piece.Carver, width, tops[i] - bottom, length).Move(near, bottom, from + i * length);
            if (side < 0)
                wall = wall.Mirror();
            if (water is { } level)
                piece.AddInWater(wall, level, 0, 0, 0);
            else
                piece.Add(wall);
        }
        return z => tops[Math.Clamp((int)((z - from) / length), 0, stretches - 1)];
    }

    /// <summary>A sod as large as a field, its hem hanging over the rock that carries it.</summary>
    public static Shape Turf(Carver carver, float width, float length, Color color)
    {
        Vector2 half = new(width / 2, length / 2);
        Vector2[] plan =
        [
            new(-half.X, -half.Y),
            new(0, -half.Y),
            new(half.X, -half.Y),
            new(half.X, 0),
            new(half.X, half.Y),
            new(0, half.Y),
            new(-half.X, half.Y),
            new(-half.X, 0),
        ];
        return Sod(carver, Array.ConvertAll(plan, p => new Edge(p, -Vector2.Normalize(p))), 0, color);
    }

    Shape Carve(Carver carver, Edge[] plan, float height, float step)
    {
        int layers = Math.Clamp((int)MathF.Round(height / 1.5f), 1, 3);
        float thick = MathF.Min(height / layers, Thickest),
            back = 0;
        var rings = new List<Vector3[]> { Ring(0, -0.1f, 0.05f) };
        for (int layer = 1; layer <= layers; layer++)
        {
            float top = height - (layers - layer) * thick * carver.Between(0.85f, 1.1f);
            // Each layer leans out a little under the next and has lost some of its corners.
            rings.Add(Ring(top, back - 0.08f, layer < layers ? 0.22f : 0));
            if (layer == layers)
                break;
            back += step * carver.Between(0.7f, 1.4f);
            rings.Add(Ring(top + 0.14f, back, 0.22f));
        }
        var rock = Skin(rings);
        float[] tones = [.. Enumerable.Range(0, layers).Select(i => (i % 2 == 0 ? 0.94f : 1.06f) * carver.Between(0.96f, 1.04f))];
        rock = rock.Paint(
            (middle, normal, _) =>
            {
                if (normal.Y > 0.5f)
                    return carver.Tint(Ledge, 0.05f);
                int layer = Math.Clamp(layers - 1 - (int)((height - middle.Y) / thick), 0, layers - 1);
                var stone = Color.Lerp(Low, High, middle.Y / height) * tones[layer];
                return carver.Tint(Color.Lerp(Foot, stone, MathF.Min(1, middle.Y / MathF.Min(FootHeight, height * 0.7f))), 0.05f);
            }
        );
        return Lip is { } lip ? rock + Sod(carver, plan, back - Overhang, lip).Move(0, height, 0) : rock;

        Vector3[] Ring(float y, float inward, float stray)
        {
            var ring = new Vector3[plan.Length];
            for (int i = 0; i < ring.Length; i++)
            {
                float chip = stray > 0 && carver.Chance(0.25f) ? step * 0.8f : 0;
                var at = plan[i].At + plan[i].Back * (inward + chip + carver.Between(-stray, stray) * 0.5f);
                ring[i] = new(at.X, y + carver.Between(-stray, stray), at.Y);
            }
            return ring;
        }
    }

    /// <summary>What covers a top at the height 0: its ragged hem, its rim and a slightly raised middle.</summary>
    static Shape Sod(Carver carver, Edge[] plan, float inward, Color color)
    {
        Vector3[] Ring(float more, Func<int, float> height) =>
            [
                .. plan.Select((p, i) => (At: p.At + p.Back * (inward + more), Height: height(i)))
                    .Select(p => new Vector3(p.At.X, p.Height, p.At.Y)),
            ];
        var hem = Ring(0.03f, i => -(i % 2 == 0 ? carver.Between(0.16f, 0.3f) : carver.Between(0.38f, 0.62f)));
        Vector3[] rim = Ring(0, _ => 0),
            top = Ring(0.3f, _ => 0.12f);
        // With its lower side it is a solid of its own: else it would count as the ground that buries the rock below its rim.
        return (Skin([hem, rim, top]) + Lid(hem, looksUp: false)).Paint(
            (_, normal, _) => carver.Tint(normal.Y > 0.35f ? color : color * 0.74f, 0.05f)
        );
    }

    /// <summary>A skin over rings from bottom to top, open below; each goes from x towards z.</summary>
    static Shape Skin(List<Vector3[]> rings)
    {
        var faces = new List<Vector3[]>();
        for (int i = 1; i < rings.Count; i++)
        for (int k = 0; k < rings[i].Length; k++)
        {
            int next = (k + 1) % rings[i].Length;
            faces.Add([rings[i - 1][k], rings[i][k], rings[i][next], rings[i - 1][next]]);
        }
        return Shape.Of(faces) + Lid(rings[^1], looksUp: true);
    }

    static Shape Lid(Vector3[] ring, bool looksUp) =>
        Shape.Of(
            Outline
                .Triangles(Array.ConvertAll(ring, p => new Vector2(p.X, p.Z)))
                .Select(t => (Vector3[])(looksUp ? [ring[t.A], ring[t.C], ring[t.B]] : [ring[t.A], ring[t.B], ring[t.C]]))
        );
}
