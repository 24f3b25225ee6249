/*
 * Turns the causeway into a cliff path by overriding its surface, its support and its edges;
 * steps, lamps and other parts that are not overridden stay as Causeway builds them. Floor again
 * ends by calling Carry, so the flags and the rock below come together. Rim secures a side with
 * posts and rope, while Tear marks an open one with stones, flowers and a veil. Dress and Gap are
 * emptied on purpose. The path stays at about height 0, and the water is lowered to Sea instead.
 */
namespace Content;

/// <summary>A path that was cut into the cliffs above the lagoon: rock on one side, nothing on the other.</summary>
sealed class Cornice : Causeway
{
    /// <summary>The lagoon, seen from up here.</summary>
    public const float Sea = Reef.Sea - LagoonSides.Climb;
    /// <summary>
    /// Carry blends these two by height, from the first at the bottom to the second at the top.
    /// </summary>
    static readonly Color _haze = Color.Hex("5A7C92"),
        _cliff = Color.Hex("D9806A");
    /// <summary>
    /// Floor draws a stone for each flag, but Tear draws a flower once for a whole stretch.
    /// </summary>
    static readonly string[] _stones = ["EBC9A4", "E2BC96", "F1D6B4", "D9AE8A"],
        // Another kind on each stretch of the edge.
        _flowers = ["FFF4E0", "FF8A3A", "8A6AE8", "F0509E", "5AA8F0"];

    /// <summary>Worn flags, no two alike.</summary>
    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        // A piece 8 long and 5 wide gets 6 rows of 1.33 and 4 columns of 1.25. There is no tile
        // border, so the flags run from left to right in full.
        int rows = Math.Max(1, (int)MathF.Round((to - from) / 1.3f)),
            columns = Math.Max(1, (int)MathF.Round((right - left) / 1.25f));
        float depth = (to - from) / rows,
            width = (right - left) / columns;
        for (int row = 0; row < rows; row++)
        for (int column = 0; column < columns; column++)
        {
            // A flag may come out up to 0.02 wider than its column and is turned by up to 2
            // degrees, so neighbours can overlap a little. The differing heights keep most of
            // their tops from lying in one plane.
            var flag = carver.Slab(width + carver.Between(-0.1f, 0.02f), 0.45f, depth - carver.Between(0.03f, 0.1f), 0.07f);
            piece.Add(
                flag.Paint(carver.Tint(carver.Pick<string>(_stones), 0.05f)),
                left + (column + 0.5f) * width,
                -0.45f - carver.Between(0f, 0.03f),
                from + (row + 0.5f) * depth,
                carver.Between(-2f, 2)
            );
        }
        Carry(piece, left, right, from, to);
    }

    /// <summary>The cliff itself, blue where the haze begins.</summary>
    public override void Carry(PieceMaker piece, float left, float right, float from, float to)
    {
        var carver = piece.Carver;
        int blocks = Math.Max(1, (int)MathF.Round((to - from) / 3));
        float length = (to - from) / blocks;
        for (int i = 0; i < blocks; i++)
        {
            // Blocks are 0.1 longer than their share, so that neighbours overlap and the roughened
            // ends are less likely to leave a gap.
            var rock = carver.Uneven(carver.Slab(right - left + 0.5f, 9, length + 0.1f, 0.2f), 0.1f);
            // Heights are the block's own: up to 3 it is all haze, from 8 all cliff, and 5.5 gives
            // an even mix. In the piece, that blend runs from -6.36 to -1.36.
            rock = rock.Paint((middle, _, _) => carver.Tint(Color.Lerp(_haze, _cliff, Math.Clamp((middle.Y - 3) / 5, 0, 1)), 0.05f));
            piece.Add(rock, (left + right) / 2, -9.36f, from + (i + 0.5f) * length);
        }
    }

    /// <summary>A rope along the rock, to hold on to.</summary>
    public override void Rim(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        int fields = Math.Max(1, (int)MathF.Round((to - from) / 3));
        float step = (to - from) / fields;
        // A post stands at the start of each field and none at the end. The last rope runs 0.2
        // past to, where the first post of a section that follows would stand.
        for (int i = 0; i < fields; i++)
        {
            float z = from + i * step;
            piece.Add(
                carver.Prism(6, 0.11f, 1.2f, 0.08f).Paint(carver.Tint("8A5C38"))
                    + carver.Prism(6, 0.15f, 0.16f).Move(0, 1.16f, 0).Paint(Reef.Coral),
                side * 2.5f,
                -0.1f,
                z + 0.2f
            );
            // Five points along half a sine wave let the rope sag: it is 0.95 high at both posts
            // and 0.73 in the middle.
            piece.Add(
                carver
                    .Tube(
                        [.. Enumerable.Range(0, 5).Select(k => new Vector3(0, 0.95f - 0.22f * MathF.Sin(k * MathF.PI / 4), k * step / 4))],
                        _ => 0.045f,
                        4
                    )
                    .Paint("F0DCA8"),
                side * 2.5f,
                0,
                z + 0.2f
            );
        }
    }

    /// <summary>
    /// Empty, so that nothing is strewn on the path. A default value is taken from the type at the
    /// call, so share should keep the same one as in Causeway.
    /// </summary>
    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f) { }

    /// <summary>The open edge: white stones and flowers that hang over it tell how far the path reaches.</summary>
    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // Here x = 0 is the edge of the path: the stones lie on it and the flowers hang 0.24
        // outside.
        for (float z = from + 0.45f; z < to; z += 0.92f)
            piece.Add(
                carver.Rock(0.34f, 0.3f, 0.46f, 7).Paint(carver.Tint("FFFBF0", 0.03f)),
                side * -0.02f,
                -0.06f,
                z,
                carver.Between(0f, 90)
            );
        string flower = carver.Pick<string>(_flowers);
        for (float z = from + 1.2f; z < to; z += 2.9f)
            Reef.Blossom(piece, side * 0.24f, -0.75f, z, carver.Between(0.4f, 0.6f), Detail.Medium, flower);
        // Min and Max put the smaller x first on either side: from -Rail to 0 on the left, from 0
        // to Rail on the right.
        piece.Veil(MathF.Min(0, side * RoadOfLight.Rail), MathF.Max(0, side * RoadOfLight.Rail), from, to);
    }

    /// <summary>No warning before a gap: one side of this path is open everywhere.</summary>
    public override void Gap(PieceMaker piece, int side) { }

    public override Color[] Round => [Palette.Gold, Reef.Teal, Color.Hex("F1D6B4"), Color.Hex("E2BC96")];

    public override void Open(PieceMaker piece, int side, float from, float to) => LagoonSides.Lookout(piece, side, from, to);

    /// <summary>
    /// The same call as in Causeway, but with the lower Sea of this class.
    /// </summary>
    public override void Under(PieceMaker piece, float left, float right, float from, float to) => piece.Water(left, right, Sea, from, to);
}
