namespace Content;

/// <summary>
/// What harms is red and white, in every region and in the classic game: painted, dyed or lacquered. What helps or may be
/// taken is gold, green or blue.
/// </summary>
static class Danger
{
    /// <summary>They shine a little by themselves, so that neither shade nor coloured light hides them.</summary>
    public static readonly Color Red = Color.Hex("E0301E").Fade(0.75f),
        White = Color.Hex("FFF4E4").Fade(0.6f);

    /// <summary>Red and white in turn, for things in a row.</summary>
    public static Color Of(int number) => (number & 1) == 0 ? Red : White;

    /// <summary>A trunk, beam or mast in bands, both ends of it red where their number is odd.</summary>
    public static Shape Pole(Carver carver, Vector3 from, Vector3 to, float startRadius, float endRadius, int bands, int sides = 7) =>
        Pole(
            carver,
            [.. Enumerable.Range(0, bands + 1).Select(i => Vector3.Lerp(from, to, (float)i / bands))],
            t => float.Lerp(startRadius, endRadius, t),
            sides
        );

    /// <summary>The same for what is bent: each stretch of its line is a band.</summary>
    public static Shape Pole(Carver carver, Vector3[] line, Func<float, float> radius, int sides)
    {
        int StretchAt(Vector3 place) =>
            Enumerable.Range(0, line.Length - 1).MinBy(i => Vector3.DistanceSquared(place, (line[i] + line[i + 1]) / 2));
        return carver.Tube(line, radius, sides).Paint((middle, _, _) => carver.Tint(Of(StretchAt(middle)), 0.05f));
    }

    /// <summary>Stones that lie across the way where the road ends.</summary>
    public static Shape Row(Carver carver, float width, float depth)
    {
        int stones = (int)MathF.Round(width / depth * 0.7f);
        float step = width / stones;
        return Shape.Join(
            Enumerable
                .Range(0, stones)
                .Select(i =>
                    carver
                        .Slab(step - 0.05f, 0.3f, depth, 0.06f)
                        .Paint(carver.Tint(Of(i), 0.05f))
                        .Move((i + 0.5f) * step - width / 2, -0.22f, 0)
                )
        );
    }

    /// <summary>A flag on a pole beside the road, seen from far away.</summary>
    public static void Flag(PieceMaker piece, int side, float z)
    {
        piece.Add(piece.Carver.Prism(6, 0.09f, 2.4f).Paint(White), side * Masonry.RimMiddle, 0.4f, z);
        Vector3 a = new(0, 2.75f, 0),
            b = new(0, 1.9f, 0),
            tip = new(side * 1.15f, 2.3f, 0);
        piece.Add(
            Shape
                .Of([
                    [a, b, tip],
                    [b, a, tip],
                ])
                .Paint(Red)
                .Sway(p => p == tip ? 0.2f : 0),
            side * Masonry.RimMiddle,
            0,
            z
        );
    }
}
