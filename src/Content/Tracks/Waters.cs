namespace Content;

/// <summary>
/// What makes water live, wherever it is: foam around all that stands in it, ribbons where it runs, and falls. Foam and
/// ribbons belong to the water's own mesh, so that they ride on its waves and throw no shadows.
/// </summary>
static class Waters
{
    /// <summary>Metres to which foam reaches out from a shore.</summary>
    const float Reach = 0.42f;

    /// <summary>Falling water grows by this share while a ribbon comes to the place of the next, in some seconds.</summary>
    const float Growth = 2,
        Time = 0.7f;

    /// <summary>Metres below its lip where the highest ribbon of a fall begins, hidden by green.</summary>
    const float Hidden = 0.3f;

    public static readonly Color Foam = Color.Hex("D9F8F2").Fade(0.7f),
        Ribbon = Color.Hex("86F7E8").Fade(0.55f);
    static readonly Color _sheet = Color.Hex("7CC8D6"),
        _mist = Color.Hex("EFFBF9");

    /// <summary>From the ribbons behind to those in front.</summary>
    static readonly Color[] _falling = [Color.Hex("A9DDE4"), Color.Hex("D2F2F1"), Color.Hex("FAFFFE")];

    /// <summary>A band of foam that follows a solid's outline where it comes out of the water; null where it does not.</summary>
    public static Shape? Around(Carver carver, Shape solid, float level)
    {
        var cuts = new List<Vector3>();
        foreach (var face in solid.Faces)
            for (int i = 0; i < face.Count; i++)
            {
                Vector3 a = solid.Corners[face.First + i].At,
                    b = solid.Corners[face.First + (i + 1) % face.Count].At;
                // Neighbours share their edges: each is met once on its way up.
                if (a.Y < level && b.Y >= level)
                    cuts.Add(Vector3.Lerp(a, b, (level - a.Y) / (b.Y - a.Y)));
            }
        if (cuts.Count < 3)
            return null;
        var middle = cuts.Aggregate((a, b) => a + b) / cuts.Count;
        var shore = new List<Vector3>();
        foreach (var cut in cuts.OrderBy(c => MathF.Atan2(c.X - middle.X, c.Z - middle.Z)))
            if (shore.Count == 0 || Vector3.Distance(shore[^1], cut) > Reach)
                shore.Add(cut);
        return shore.Count < 3
            ? null
            : Shape
                .Of([
                    [.. shore.Select(c => c + Space.Unit(c - middle) * Reach * carver.Between(0.5f, 1.3f))],
                ])
                .Paint(Foam);
    }

    /// <summary>Foam where waves break on a wall: it lies before the origin, along the x axis.</summary>
    public static Shape Surf(Carver carver, float width)
    {
        int steps = (int)(width / 0.6f);
        Vector3[] edge =
        [
            .. Enumerable
                .Range(0, steps + 1)
                .Select(i => new Vector3(width * ((float)i / steps - 0.5f), 0, i % steps == 0 ? 0.05f : carver.Between(0.25f, 0.8f))),
        ];
        return Shape
            .Of(
                Enumerable
                    .Range(0, steps)
                    .Select(i => (Vector3[])[edge[i] with { Z = 0 }, edge[i], edge[i + 1], edge[i + 1] with { Z = 0 }])
            )
            .Paint(Foam);
    }

    /// <summary>Foam on open water, where something thin stands in it or water comes down.</summary>
    public static Shape Ring(Carver carver, float radius) =>
        Shape
            .Of([
                [
                    .. Enumerable
                        .Range(0, 7)
                        .Select(i => (Turn: i * MathF.Tau / 7, Far: radius * carver.Between(0.8f, 1.2f)))
                        .Select(p => new Vector3(MathF.Sin(p.Turn) * p.Far, 0, MathF.Cos(p.Turn) * p.Far)),
                ],
            ])
            .Paint(Foam);

    /// <summary>A wave that stands where running water meets something: green at its foot, white at its ragged crest.</summary>
    public static Shape Breaker(Carver carver, float width, float height)
    {
        int steps = Math.Max(3, (int)(width / 0.4f));
        var lines = new Vector3[steps + 1][];
        for (int i = 0; i <= steps; i++)
        {
            float x = width * ((float)i / steps - 0.5f),
                high = height * (i == 0 || i == steps ? 0.2f : carver.Between(0.6f, 1)),
                stray = carver.Between(-0.1f, 0.1f);
            lines[i] =
            [
                new(x, 0, stray - 2.2f * height),
                new(x, high * 0.6f, stray - 0.8f * height),
                new(x, high, stray),
                new(x, 0, 0.7f * height),
            ];
        }
        var faces = new List<Vector3[]>();
        for (int i = 0; i < steps; i++)
        for (int k = 0; k < 3; k++)
            faces.Add([lines[i][k], lines[i][k + 1], lines[i + 1][k + 1], lines[i + 1][k]]);
        return Shape.Of(faces).Paint(Color.Hex("5FE6DA"), Color.Hex("FAFFFE")).Glow(0.35f);
    }

    /// <summary>A bright band along the four rims of a basin.</summary>
    public static Shape Rim(float width, float length, float band)
    {
        Vector3[] Corners(float inset) =>
            [
                new(inset - width / 2, 0, inset - length / 2),
                new(inset - width / 2, 0, length / 2 - inset),
                new(width / 2 - inset, 0, length / 2 - inset),
                new(width / 2 - inset, 0, inset - length / 2),
            ];
        Vector3[] outer = Corners(0),
            inner = Corners(band);
        return Shape
            .Of(Enumerable.Range(0, 4).Select(i => (Vector3[])[outer[i], outer[(i + 1) % 4], inner[(i + 1) % 4], inner[i]]))
            .Paint(Ribbon);
    }

    /// <summary>
    /// Foam that rushes along with the current: a round head, a winding tail, and flecks beside it. It begins at the origin and lies on
    /// the height at its place aside.
    /// </summary>
    public static Shape Streak(Carver carver, float aside, float length, float width, Func<float, float> height)
    {
        float phase = carver.Between(0f, MathF.Tau),
            bend = carver.Between(0.4f, 0.9f) * width;
        Vector3 On(float x, float z) => new(x, height(x), z);
        float Middle(float share) => aside + bend * MathF.Sin(share * 5 + phase);
        (float Share, float Wide)[] profile = [(0.3f, 0.16f), (0.58f, 0.4f), (0.8f, 0.8f), (0.93f, 1), (1, 0.55f)];
        Vector3[] Pair(int at) =>
            [
                On(Middle(profile[at].Share) - profile[at].Wide * width / 2, profile[at].Share * length),
                On(Middle(profile[at].Share) + profile[at].Wide * width / 2, profile[at].Share * length),
            ];
        List<Vector3[]> faces =
        [
            [On(Middle(0), 0), .. Pair(0)],
        ];
        for (int i = 1; i < profile.Length; i++)
        {
            Vector3[] before = Pair(i - 1),
                now = Pair(i);
            faces.Add([before[0], now[0], now[1], before[1]]);
        }
        for (int i = 0; i < 2; i++)
        {
            float z = length * carver.Between(0.45f, 1.1f),
                size = width * carver.Between(0.14f, 0.26f),
                x = Middle(1) + (i * 2 - 1) * width * carver.Between(0.75f, 1.1f);
            faces.Add([
                .. Enumerable
                    .Range(0, 5)
                    .Select(k => k * MathF.Tau / 5)
                    .Select(turn => On(x + size * MathF.Sin(turn), z + 1.6f * size * MathF.Cos(turn))),
            ]);
        }
        return Shape.Of(faces).Paint(Ribbon);
    }

    /// <summary>Water that falls for ever, faster and faster.</summary>
    /// <param name="lip">Where it leaves the rock.</param>
    /// <param name="turn">0 shows the water to whoever comes along the road, 90 to whoever passes on its left.</param>
    public static void Fall(PieceMaker piece, Vector3 lip, float turn, float width, float river)
    {
        var carver = piece.Carver;
        float length = lip.Y - river,
            half = width / 2;
        piece.Rushing(lip with { Y = 0 });
        Shape Placed(Shape part) => part.Turn(turn).Move(lip);
        piece.Add(
            Placed(
                Shape
                    .Of([
                        [new(-half, 0, 0), new(half, 0, 0), new(half * 1.12f, -length, 0), new(-half * 1.12f, -length, 0)],
                    ])
                    .Paint(_sheet)
                    .Glow(0.3f)
            )
        );

        // Each ribbon is as much longer than the one above as the whole grows in one round: so it never starts anew.
        var strands = new List<Shape>();
        int columns = Math.Max(5, (int)(width / 0.4f));
        for (int i = 0; i < columns; i++)
        {
            float x = ((i + 0.5f) / columns - 0.5f) * width * 0.94f,
                wide = width / columns * carver.Between(0.45f, 0.8f);
            for (float top = Hidden * MathF.Pow(Growth, carver.Between(0f, 1)); top < length; top *= Growth)
            {
                float front = -0.05f * (i % 3 + 1),
                    widest = -top * (1 + Growth * 0.3f);
                strands.Add(
                    Shape
                        .Of([
                            [
                                new(x, -top, front),
                                new(x + wide, widest, front),
                                new(x, -top * (1 + Growth), front),
                                new(x - wide, widest, front),
                            ],
                        ])
                        .Paint(_falling[i % 3])
                );
            }
        }
        piece
            .Moving($"Fall {lip.X:0} {lip.Z:0}", Time)
            .Add("Strands", Shape.Join(strands).Glow(0.5f).Turn(turn), piece.Course(lip), t => new(t, Height: MathF.Pow(Growth, t)));

        // Green hides where the ribbons begin, mist where they end.
        piece.Add(
            Placed(carver.Leaves(width * 1.35f, 1.3f, 1.3f, 3, Color.Hex("3F7434"), Color.Hex("8DB33A"), 0, 0.02f).Move(0, -0.75f, -0.1f))
        );
        for (int i = 0; i < 3; i++)
        {
            float size = width * carver.Between(0.5f, 0.66f);
            piece.Add(
                Placed(
                        carver
                            .Ball(size, size * 0.62f, size * 0.8f, 0, 0.05f)
                            .Move((i - 1) * width * 0.42f, -length - 0.3f, -0.35f - 0.2f * (i % 2))
                    )
                    .Paint(_mist)
                    .Glow(0.55f)
                    .Sway(p => 0.1f * MathF.Max(0, p.Y - river))
            );
        }
    }
}
