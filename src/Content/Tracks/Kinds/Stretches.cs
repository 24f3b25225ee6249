namespace Content;

/// <summary>Whole road between two landscapes.</summary>
static class Stretches
{
    public const float Length = 12;

    /// <param name="more">What else there is to see, or to get past.</param>
    /// <param name="rim">Keeps the runner on the road in place of the usual.</param>
    public static Action<PieceMaker> Between(
        this RoadKit road,
        Roadside left,
        Roadside right,
        Action<PieceMaker>? more = null,
        Roadside? rim = null
    ) =>
        piece =>
        {
            piece.Straight(Length, -road.Fall);
            road.Road(piece, 0, Length, rim);
            road.Dress(piece, 0, Length, rim is null ? 0.35f : 0);
            left(piece, -1, 0, Length);
            right(piece, 1, 0, Length);
            more?.Invoke(piece);
        };

    /// <summary>Where something comes down on a long piece: far enough to see it fall and still act at full speed.</summary>
    public const float FallsAt = 17;

    /// <summary>Whole road on which something comes down.</summary>
    public static Action<PieceMaker> Falling(this RoadKit road, Roadside left, Roadside right, Action<PieceMaker> what) =>
        piece =>
        {
            const float length = Length * 2;
            piece.Straight(length);
            road.Floor(piece, -RoadKit.Half, RoadKit.Half, 0, length);
            foreach (int side in (int[])[-1, 1])
            {
                road.Rim(piece, side, 0, FallsAt - 0.7f);
                road.Rim(piece, side, FallsAt + 0.7f, length);
            }
            road.Dress(piece, 0, FallsAt - 1);
            foreach (var (side, scene) in ((int, Roadside)[])[(-1, left), (1, right)])
            {
                scene(piece, side, 0, Length);
                scene(piece, side, Length, length);
            }
            what(piece);
        };
}
