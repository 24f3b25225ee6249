namespace Content;

/// <summary>Stretches on which nothing stands in the way.</summary>
static class Straights
{
    public const float Length = 12;

    /// <summary>Whole road between two landscapes, and what else there is to see.</summary>
    public static Action<PieceMaker> Between(Roadside left, Roadside right, Action<PieceMaker>? more = null, Roadside? rim = null) => piece =>
    {
        piece.Straight(Length);
        Masonry.Road(piece, 0, Length, rim);
        Masonry.Overgrow(piece, 0, Length, rim is null ? 0.35f : 0);
        left(piece, -1, 0, Length);
        right(piece, 1, 0, Length);
        more?.Invoke(piece);
    };

    /// <summary>A farmers' way of earth between fences.</summary>
    public static Action<PieceMaker> Country(Roadside left, Roadside right) => piece =>
    {
        piece.Straight(Length);
        Masonry.Track(piece, 0, Length);
        foreach (int side in (int[])[-1, 1]) Rims.Fence(piece, side, 0, Length);
        left(piece, -1, 0, Length);
        right(piece, 1, 0, Length);
    };

    /// <summary>Where a run begins, before the altar of the relic.</summary>
    public static void Start(PieceMaker piece)
    {
        const float length = Length * 2;
        piece.Straight(length);
        Masonry.Road(piece, 0, length);
        Masonry.Overgrow(piece, 0, length);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Posts(piece, side, 1.5f, length, 4.5f, 3);
            Roadsides.Fields(piece, side, 0, length);
        }
        Ruins.Gate(piece, length - 3);
    }
}
