/*
 * Makes builders for road pieces that climb or turn; nothing is laid until the returned action is
 * given a PieceMaker, and then the course is set first, because the road and both roadsides follow
 * it.
 */
namespace Content;

/// <summary>Stairs and bends: the road is the same, its course is not.</summary>
static class Slopes
{
    const float BendLength = 18;

    public static Action<PieceMaker> Stairs(this RoadKit road, float climb, Roadside left, Roadside right) =>
        piece =>
        {
            const float length = Stretches.Length;
            piece.Straight(length, climb);
            var slope = piece.Course;
            // The loop gives each step its own height, so the sloping course is set aside
            // meanwhile; otherwise the climb would count twice. With a climb of 3, the first of 12
            // steps is placed at 0.125.
            piece.Course = static place => place;
            int steps = (int)length;
            float depth = length / steps;
            for (int i = 0; i < steps; i++)
                piece.Add(road.Step(piece, i, depth), 0, climb * (i + 0.5f) / steps, (i + 0.5f) * depth);
            piece.Course = slope;
            road.Carry(piece, -RoadKit.Half, RoadKit.Half, 0, length);
            foreach (int side in (int[])[-1, 1])
                road.Rim(piece, side, 0, length);
            road.Dress(piece, 0, length, 0.2f);
            left(piece, -1, 0, length);
            right(piece, 1, 0, length);
        };

    public static Action<PieceMaker> Bend(this RoadKit road, float degrees, Roadside left, Roadside right) =>
        piece =>
        {
            piece.Curve(BendLength, degrees);
            road.Road(piece, 0, BendLength);
            road.Dress(piece, 0, BendLength);
            left(piece, -1, 0, BendLength);
            right(piece, 1, 0, BendLength);
        };
}
