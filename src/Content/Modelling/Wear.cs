namespace Content;

/// <summary>What years and masons have left on paving stones. Each stone has its number, so that nothing else around changes with it.</summary>
static class Wear
{
    const float Crack = 0.065f,
        Groove = 0.045f;

    /// <summary>A wind that curls up, as it stands on the emblem.</summary>
    public static readonly Vector2[][] Gust =
    [
        Spiral(new(0.02f, 0.08f), 0.42f, 2.1f),
        [new(-0.42f, -0.3f), new(0.1f, -0.42f), new(0.44f, -0.34f)],
    ];

    public static readonly Vector2[][] Star =
    [
        .. from arm in Enumerable.Range(0, 6)
        let way = Way(arm / 6f)
        from line in (Vector2[][])
            [
                [way * 0.08f, way * 0.5f],
                [way * 0.42f + Way(arm / 6f + 0.2f) * 0.13f, way * 0.26f, way * 0.42f + Way(arm / 6f - 0.2f) * 0.13f],
            ]
        select line,
    ];

    /// <summary>A square path that leads inwards.</summary>
    public static readonly Vector2[][] Maze =
    [
        [
            new(-0.4f, -0.4f),
            new(-0.4f, 0.4f),
            new(0.4f, 0.4f),
            new(0.4f, -0.36f),
            new(-0.16f, -0.36f),
            new(-0.16f, 0.16f),
            new(0.16f, 0.16f),
            new(0.16f, -0.1f),
        ],
    ];

    static Vector2 Way(float turn) => new(MathF.Sin(turn * MathF.Tau), MathF.Cos(turn * MathF.Tau));

    static Vector2[] Spiral(Vector2 middle, float radius, float turns) =>
        [.. Enumerable.Range(0, 15).Select(i => i / 14f).Select(t => middle + Way(-t * turns) * radius * (1 - 0.85f * t))];

    /// <summary>Some stones have cracked across, others have lost a corner, and into a few a sign is carved.</summary>
    /// <param name="stone">Its bottom's middle is the origin.</param>
    public static Shape Age(Shape stone, float width, float length, int number, Vector2[][]? sign = null)
    {
        var carver = new Carver(number * 7919 + 17);
        float kind = carver.Between(0f, 1);
        var color = stone.Faces[^1].Color;
        if (kind < 0.13f)
        {
            var way = Vector3.Normalize(new(carver.Between(-0.5f, 0.5f), 0, 1));
            var at = new Vector3(0, 0, carver.Between(-0.22f, 0.22f) * length);
            var (near, far) = (stone.Cut(at - way * Crack / 2, way), stone.Cut(at + way * Crack / 2, -way));
            return near + far.Turn(carver.Between(-1.2f, 1.2f)).Move(0, -0.025f, 0);
        }
        if (kind < 0.27f)
        {
            Vector3 corner = new(carver.Pick(-1, 1) * width / 2, 0, carver.Pick(-1, 1) * length / 2),
                way = Vector3.Normalize(corner with { X = corner.X * carver.Between(0.7f, 1.6f) }),
                at = corner - way * carver.Between(0.22f, 0.42f) * width;
            return stone.Cut(at, way) + stone.Cut(at + way * Crack, -way).Move(0, -0.06f, 0).Paint(color * 0.88f);
        }
        if (sign is null || kind < 0.93f)
            return stone;
        float size = MathF.Min(width, length) * 0.92f,
            top = stone.Bounds.Max.Y + 0.004f;
        return stone + Shape.Join(sign.Select(line => Line([.. line.Select(p => p * size)], Groove, top))).Paint((color * 0.74f).Fade(1));
    }

    /// <summary>A flat line along the road.</summary>
    /// <param name="aside">Where it runs at the start of each step, and at the end of the last.</param>
    public static Shape Along(float from, float to, int steps, Func<int, float> aside, float width, float height) =>
        Line([.. Enumerable.Range(0, steps + 1).Select(i => new Vector2(aside(i), float.Lerp(from, to, (float)i / steps)))], width, height);

    /// <summary>A flat line along some points.</summary>
    static Shape Line(Vector2[] line, float width, float height)
    {
        var sides = line.Select(
                (at, i) =>
                {
                    var way = Vector2.Normalize(line[Math.Min(i + 1, line.Length - 1)] - line[Math.Max(i - 1, 0)]);
                    var side = new Vector2(-way.Y, way.X) * width / 2;
                    return (
                        Left: new Vector3(at.X + side.X, height, at.Y + side.Y),
                        Right: new Vector3(at.X - side.X, height, at.Y - side.Y)
                    );
                }
            )
            .ToArray();
        return Shape.Of(
            Enumerable
                .Range(1, line.Length - 1)
                .Select(i => (Vector3[])[sides[i - 1].Left, sides[i].Left, sides[i].Right, sides[i - 1].Right])
        );
    }
}
