/*
 * Gives the general road builder the look of this region. Most overrides only pass their arguments
 * on to the shared masonry, rims, roadsides and ruins. What is modelled here is the torn masonry
 * at a gap, the rubble along a ledge and the rocks beyond the road's end. The kit holds no state
 * of a piece, so TerraceBase shares one instance among all its looks.
 */
namespace Content;

/// <summary>The old stone road of the mountain.</summary>
sealed class StoneRoad : RoadKit
{
    static readonly Color _depth = Color.Hex("5C4236");

    public override void Floor(PieceMaker piece, float left, float right, float from, float to)
    {
        Masonry.Pave(piece, left, right, from, to);
        // This calls the override below, which widens the masonry by 0.6 on each side. Callers
        // pass the bare edges of the road: -3 to 3 is carried from -3.6 to 3.6.
        Carry(piece, left, right, from, to);
    }

    public override void Carry(PieceMaker piece, float left, float right, float from, float to) =>
        Masonry.Carry(piece, left - 0.6f, right + 0.6f, from, to);

    public override void Rim(PieceMaker piece, int side, float from, float to) => Rims.Wall(piece, side, from, to);

    /// <summary>
    /// Even numbers take the first paving colour, odd ones the third. The number must not be
    /// negative, as it would lead to a negative index.
    /// </summary>
    public override Shape Step(PieceMaker piece, int number, float depth) =>
        Stones(piece.Carver, number, depth, Masonry.Paving[number % 2 * 2]);

    public override void Dress(PieceMaker piece, float from, float to, float share = 0.35f) => Masonry.Overgrow(piece, from, to, share);

    /// <summary>Courses of broken masonry, darker with the depth, so that the brink stands out.</summary>
    public override void Break(PieceMaker piece, float z, bool comes)
    {
        var carver = piece.Carver;
        // One flat rectangle, 0.3 deep, at the height y. Four of them, slightly different in
        // width, are joined into a wall 3 high.
        Vector3[] Course(float y, float half) => [new(-half, y, -0.15f), new(-half, y, 0.15f), new(half, y, 0.15f), new(half, y, -0.15f)];
        var masonry = carver.Uneven(Carver.Rings([Course(0, 2.7f), Course(1.1f, 2.9f), Course(2.1f, 2.85f), Course(3, 3)]));
        var stone = carver.Tint("A87A56");
        // The wall stands from -3.5 to -0.5. Its colour is mixed by height before it is placed, so
        // dividing by 3 gives 0 at the foot, the dark tone, and 1 at the top. The shift of 0.02
        // goes forward or back depending on the brink.
        piece.Add(masonry.Paint((middle, _, _) => Color.Lerp(_depth, stone, middle.Y / 3)), 0, -3.5f, comes ? z + 0.02f : z - 0.02f);
        // Rubble lies only where comes is true, since the condition is tested before the first
        // stone. Steps of 0.6 to 1.1 give five to eight stones.
        for (float x = -2.3f; comes && x < 2.4f; x += carver.Between(0.6f, 1.1f))
            piece.Add(
                carver.Rock(carver.Between(0.5f, 1f), 0.7f, carver.Between(0.4f, 0.9f), 7).Paint(carver.Tint("8A6546")),
                x,
                -1.05f,
                z
            );
    }

    public override void Tear(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        // The first stone lies 0.4 into the stretch, so one of 0.4 or less gets none.
        for (float z = from + 0.4f; z < to; z += carver.Between(0.7f, 1.3f))
            piece.Add(
                carver.Rock(carver.Between(0.3f, 0.75f), 0.7f, carver.Between(0.5f, 0.9f), 7).Paint(carver.Tint("6E5B49")),
                side * 0.15f,
                -0.75f,
                z
            );
        Masonry.Posts(piece, side, 3, 9, 6, -1.2f);
    }

    public override void Lamp(PieceMaker piece, float x, float ground, float z) => Ruins.Lantern(piece, x, ground, z);

    public override void Open(PieceMaker piece, int side, float from, float to) => Roadsides.Valley(piece, side, from, to);

    public override void Crook(PieceMaker piece, int side, float from, float to, float reach) =>
        Roadsides.Garden(piece, side, from, to, reach);

    public override void Beyond(PieceMaker piece, float way)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 2; i++)
            {
                // The rocks stand at 6.5 and 10 to each side, between 4 before way and 1 after it,
                // with their tops below the road.
                float x = side * (6.5f + 3.5f * i),
                    top = carver.Between(-2.6f, -1f),
                    z = way - 2 + carver.Between(-2f, 3);
                Masonry.Deep(piece, carver.Rock(5.5f, Depth + 2, 5.5f, 10), Color.Hex("8A755C"), x, top, z);
                // The tree starts 0.5 inside the rock, so that its foot does not hover over the
                // uneven top. Only the inner one is kept at every level of detail.
                Greenery.Tree(piece, x, top - 0.5f, z, 0.8f, i == 0 ? Detail.Always : Detail.Medium);
            }
    }
}
