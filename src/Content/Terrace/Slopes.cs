/*
 * Returns builders for stretches that climb or turn. Nothing is built until the returned action
 * gets a piece. Each action sets the course first and then adds road, growth and both roadsides in
 * plain coordinates, as on level ground.
 */
namespace Content;

/// <summary>Stairs and bends: the road is the same, its course is not.</summary>
static class Slopes
{
    const float BendLength = 18;

    public static Action<PieceMaker> Stairs(float climb, Roadside left, Roadside right) => piece =>
    {
        piece.Straight(Straights.Length, climb);
        var slope = piece.Course;
        // The steps compute their own height, so the course is set aside while they are added;
        // otherwise the climb would count twice. It must be back before the masonry and roadsides
        // follow, which rely on it.
        piece.Course = static place => place;
        const int steps = 12;
        const float depth = Straights.Length / steps;
        for (int i = 0; i < steps; i++)
        {
            var step = piece.Carver.Slab(Masonry.HalfRoad * 2, 0.6f, depth + 0.1f, 0.06f);
            // Each top lies at the climb of the step's middle: with a climb of 3 the first is at
            // 0.125, the last at 2.875. The slabs are 0.1 longer than their spacing, so they
            // overlap.
            piece.Add(step.Paint(piece.Carver.Tint(Masonry.Paving[i % 2 * 2], 0.04f)), 0, climb * (i + 0.5f) / steps - 0.6f, (i + 0.5f) * depth);
        }
        piece.Course = slope;
        Masonry.Carry(piece, -Masonry.HalfRoad - 0.6f, Masonry.HalfRoad + 0.6f, 0, Straights.Length);
        foreach (int side in (int[])[-1, 1]) Rims.Wall(piece, side, 0, Straights.Length);
        Masonry.Overgrow(piece, 0, Straights.Length, 0.2f);
        left(piece, -1, 0, Straights.Length);
        right(piece, 1, 0, Straights.Length);
    };

    public static Action<PieceMaker> Bend(float degrees, Roadside left, Roadside right) => piece =>
    {
        piece.Curve(BendLength, degrees);
        Masonry.Road(piece, 0, BendLength);
        Masonry.Overgrow(piece, 0, BendLength);
        left(piece, -1, 0, BendLength);
        right(piece, 1, 0, BendLength);
    };
}
