namespace Content;

/// <summary>Whole road between two landscapes.</summary>
static class Stretches
{
    public const float Length = 12;

    /// <param name="more">What else there is to see, or to get past.</param>
    /// <param name="rim">Keeps the runner on the road in place of the usual.</param>
    public static Action<PieceMaker> Between(this RoadKit road, Roadside left, Roadside right, Action<PieceMaker>? more = null, Roadside? rim = null) => piece =>
    {
        piece.Straight(Length);
        road.Road(piece, 0, Length, rim);
        road.Dress(piece, 0, Length, rim is null ? 0.35f : 0);
        left(piece, -1, 0, Length);
        right(piece, 1, 0, Length);
        more?.Invoke(piece);
    };
}
