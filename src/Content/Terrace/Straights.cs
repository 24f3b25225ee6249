namespace Content;

/// <summary>Stretches on which nothing stands in the way.</summary>
static class Straights
{
    const float Length = Stretches.Length;

    /// <summary>A farmers' way of earth between fences.</summary>
    public static Action<PieceMaker> Country(Roadside left, Roadside right) => piece =>
    {
        piece.Straight(Length);
        Masonry.Track(piece, 0, Length);
        foreach (int side in (int[])[-1, 1]) Rims.Fence(piece, side, 0, Length);
        left(piece, -1, 0, Length);
        right(piece, 1, 0, Length);
    };

    /// <summary>Where a run begins: the court of a temple, the relic in its middle, and the door through which the beasts come.</summary>
    public static void Start(PieceMaker piece)
    {
        const float length = Length * 2, back = -16;
        var carver = piece.Carver;
        piece.Straight(length);
        Masonry.Road(piece, 0, length);
        Masonry.Overgrow(piece, 0, length);
        Ruins.Gate(piece, length - 3);
        const float half = 5.6f;
        Masonry.Pave(piece, -half, half, back, 0);
        Masonry.Carry(piece, -half - 0.5f, half + 0.5f, back - 1.5f, 0);
        Masonry.Mosaic(piece, -3.5f);
        piece.Ambience("forest");
        piece.Mark("RelicMarker", new(0.86f, 0.03f, 0.95f), 200);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Posts(piece, side, 4, length, 5, 2.6f);
            Roadsides.Fields(piece, side, 0, length / 2);
            Roadsides.Fields(piece, side, length / 2, length);
            Roadsides.Foothill(piece, side, back, -0.5f);
            for (float z = back + 1; z < 0; z += 3.5f) Ruins.Column(piece, side * (half - 0.2f), 4.6f, z, radius: 0.55f);
            piece.Add(carver.Block(1.2f, 0.8f, -back, 0.1f).Paint(carver.Tint("A08D70")), side * (half - 0.2f), 4.95f, back / 2);
            piece.Add(carver.Slab(1.5f, 0.35f, -back + 0.4f, 0.1f).Paint(carver.Tint(Palette.OldStone)), side * (half - 0.2f), 5.74f, back / 2);
            piece.Add(carver.Slab(2.9f, 0.9f, 0.7f, 0.1f).Paint(carver.Tint("96724F")), side * 4.3f, 0, -0.3f);
            Ruins.Lantern(piece, side * 3.4f, 0, -1.6f);
            piece.Add(carver.Slab(3.6f, 6.5f, 1.6f, 0.16f).Paint(carver.Tint("8A765E")), side * 4.4f, -0.2f, back);
        }
        piece.Add(carver.Block(12.6f, 2.2f, 1.8f, 0.16f).Paint(carver.Tint("A08D70")), 0, 5.2f, back);
        piece.Add(carver.Slab(5.4f, 5.6f, 0.3f, 0.05f).Paint("17131A"), 0, -0.2f, back - 0.6f);
    }
}
