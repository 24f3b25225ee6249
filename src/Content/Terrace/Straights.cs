namespace Content;

/// <summary>Stretches on which nothing stands in the way.</summary>
static class Straights
{
    public const float Length = 12;

    /// <summary>Fields climb on the left, the valley opens on the right.</summary>
    public static void Fields(PieceMaker piece) => Open(piece, 1);
    public static void FieldsRight(PieceMaker piece) => Open(piece, -1);

    static void Open(PieceMaker piece, int valley)
    {
        piece.Straight(Length);
        Masonry.Road(piece, 0, Length);
        Greenery.RimBushes(piece, -1, 0, Length);
        Greenery.RimBushes(piece, 1, 0, Length);
        Greenery.Terraces(piece, -valley, 0, Length, 1.5f);
        Greenery.Terraces(piece, valley, 0, Length, -2.4f, 2, 0.4f);
    }

    public static void Posts(PieceMaker piece)
    {
        piece.Straight(Length);
        Masonry.Road(piece, 0, Length);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Posts(piece, side, 1.5f, Length);
            Greenery.RimBushes(piece, side, 0, Length, 0.3f);
            for (int i = 0; i < 2; i++) Greenery.Tree(piece, side * piece.Carver.Between(7f, 12), -3, piece.Carver.Between(1f, 5) + i * 6, 1.3f);
        }
    }

    /// <summary>Where a run begins, before the altar of the relic.</summary>
    public static void Start(PieceMaker piece)
    {
        piece.Straight(Length * 2);
        Masonry.Road(piece, 0, Length * 2);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Posts(piece, side, 1.5f, Length * 2, 4.5f, 3);
            Greenery.Terraces(piece, side, 0, Length * 2, side * 1.6f);
        }
    }
}
