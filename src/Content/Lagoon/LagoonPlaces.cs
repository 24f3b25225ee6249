/*
 * Dresses the stretches of road that differ from the ordinary lagoon: the opening court, a stretch
 * of puddles and two backdrops for signs. The methods keep no state; they take a piece, build
 * shapes with its carver and add them at fixed places. The road runs towards larger z, so whatever
 * has the smaller z stands nearer to the coming runner. Start also lays a road and borrows its
 * side scenery from LagoonSides, one landscape for each half of its length.
 */
namespace Content;

/// <summary>Stretches of the causeway that are like no other.</summary>
static class LagoonPlaces
{
    /// <summary>Where a run begins: the court of a temple by the sea, and the dark grotto out of which the beasts come.</summary>
    public static void Start(PieceMaker piece)
    {
        // Two stretches long, because each side gets a Lagoon for the first half and a Garden for
        // the second. The court lies behind zero, from back to 0, and has a floor of its own since
        // the road begins at 0.
        const float length = Stretches.Length * 2,
            back = -16,
            half = 5.6f;
        var (carver, road) = (piece.Carver, LagoonBase.Road);
        piece.Straight(length);
        road.Road(piece, 0, length);
        road.Dress(piece, 0, length);
        LagoonObstacles.Gate(piece, length - 3);
        road.Floor(piece, -half, half, back, 0);
        piece.Ambience("waterLoopC");
        piece.Mark("RelicMarker", new(0.86f, 0.03f, 0.95f), 200);
        // The smaller a disc, the thicker it is: 0.05, 0.07, 0.09, 0.11. Each therefore shows 0.02
        // above the wider one around it, and equal heights would make their tops flicker.
        piece.Add(
            carver.Prism(14, 2.3f, 0.05f).Paint(Reef.Blue)
                + carver.Prism(14, 2f, 0.07f).Paint(Reef.White)
                + carver.Prism(14, 1.4f, 0.09f).Paint(Reef.Teal)
                + carver.Prism(8, 0.7f, 0.11f).Paint(Palette.Gold),
            0,
            0,
            -4.5f,
            0,
            Detail.Medium
        );
        // The side landscapes start at z 0, so the court needs its own water, drawn four metres
        // further back than its floor.
        piece.Water(-17, 17, Reef.Sea, back - 4, 0);
        foreach (int side in (int[])[-1, 1])
        {
            LagoonSides.Lagoon(piece, side, 0, length / 2);
            LagoonSides.Garden(piece, side, length / 2, length);
            // Gives four columns a side, at z -13.5, -9.3, -5.1 and -0.9.
            for (float z = back + 2.5f; z < 0; z += 4.2f)
            {
                piece.Add(
                    carver.Prism(9, 0.42f, 4.6f, 0.36f, 0.04f).Paint(carver.Tint(Reef.White))
                        + carver.Slab(1.1f, 0.35f, 1.1f, 0.07f).Move(0, 4.5f, 0).Paint(Reef.Blue),
                    side * (half + 0.3f),
                    -0.1f,
                    z
                );
                Reef.Blossom(piece, side * (half + 0.2f), 0.3f, z + 2, 0.8f);
            }
            piece.Add(carver.Slab(0.9f, 0.5f, -back, 0.08f).Paint(Reef.White), side * (half + 0.3f), -0.2f, back / 2);
            // The capitals start at 4.5 and are 0.35 thick; with the columns sunk by 0.1 they end
            // at 4.75, which is where this beam rests. Change one height and the others must
            // follow.
            piece.Add(carver.Block(1, 0.6f, -back - 1, 0.08f).Paint(carver.Tint(Reef.White)), side * (half + 0.3f), 4.75f, back / 2);
            piece.Add(
                carver.Slab(2.9f, 0.9f, 0.7f, 0.1f).Paint(Reef.Shade)
                    + carver.Slab(2.96f, 0.2f, 0.76f, 0.02f).Move(0, 0.42f, 0).Paint(Reef.Teal)
                    + carver.Slab(3.1f, 0.16f, 0.9f, 0.05f).Move(0, 0.86f, 0).Paint(Reef.Blue),
                side * 4.3f,
                0,
                -0.3f
            );
            road.Lamp(piece, side * 3.6f, 0, -1.8f);
            for (int i = 0; i < 3; i++)
                Reef.Rock(piece, side * (5.6f + i * 3), 5 + i * 0.8f, back - 1 + i, 6);
            Reef.Palm(piece, side * 8.8f, 0.2f, -4, 0.9f);
            Reef.Rock(piece, side * 8.8f, 0.4f, -4, 4);
        }
        Reef.Rock(piece, 0, 8.6f, back - 2.4f, 9);
        // A dark disc turned upright in front of the great rock serves as the mouth of the grotto,
        // so no hollow has to be cut.
        piece.Add(carver.Prism(9, 3.1f, 0.6f, 3.1f, 0).Turn(0, 90).Paint("0E2230"), 0, 1.6f, back + 1.7f);
        foreach (int side in (int[])[-1, 1])
            Reef.Branches(piece, side * 3.4f, -0.1f, back + 2.2f, 1.7f);
    }

    /// <summary>The tide was here: puddles stand on the stones, not deeper than a sole.</summary>
    public static void Tide(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Wet(0.07f);
        for (int i = 0; i < 6; i++)
        {
            // The remainder of i picks the column, -1.5, 0 or 1.5, while z grows by 1.7 each time,
            // so the six puddles run in slanting rows from z 1.6 to 10.1.
            var puddle = Waters
                .Ring(carver, carver.Between(0.5f, 0.8f))
                .Scale(1, 1, 1.4f)
                .Turn(carver.Between(0f, 360f))
                .Move((i % 3 - 1) * 1.5f + carver.Between(-0.25f, 0.25f), 0, 1.6f + i * 1.7f);
            // Scaling works from the origin, so the rim is moved there, widened and moved back.
            // The random shift is not part of this middle and grows too, from at most 0.25 to
            // 0.34, which sets the rim less than 0.09 off its puddle.
            var middle = new Vector3((i % 3 - 1) * 1.5f, 0, 1.6f + i * 1.7f);
            // Wet stone around it: without a rim it is a hole, through which the sea shines.
            piece.Foam(puddle.Move(-middle).Scale(1.35f, 1, 1.35f).Move(middle).Paint("B59A70"));
            // Lifted by 0.012 so that the water lies over the wider wet stone instead of in the
            // same plane.
            piece.Foam(puddle.Paint("A9D6CF").Move(0, 0.012f, 0));
        }
    }

    /// <summary>A sign in the open shell of a giant.</summary>
    public static void ShellSign(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        // Layered by depth: the rock at z + 1, the shell before it at z + 0.6 and the board in
        // front of both at z - 0.9.
        Reef.Rock(piece, 0, 0.4f, z + 1, 8.5f);
        piece.Add(Reef.Shell(carver, 6.2f, "FF5A44").Glow(0.45f), 0, 0, z + 0.6f);
        piece.Add(Signposts.Board(carver, sides).Scale(1.15f), 0, 3.2f, z - 0.9f);
        foreach (int side in (int[])[-1, 1])
            Reef.Branches(piece, side * 3.6f, 0.2f, z - 0.6f, 1.8f);
    }

    /// <summary>A sign on the front of a little temple.</summary>
    public static void TempleSign(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        // Six high and sunk by 5.4, the base ends at 0.6, where the columns and the inner wall
        // stand. The colour changes at 4 in the shape's own measure, which is -1.4 once placed.
        piece.Add(
            carver.Slab(8.4f, 6, 4.4f, 0.15f).Paint((middle, _, _) => carver.Tint(middle.Y < 4 ? Color.Hex("7FA6A8") : Reef.White, 0.03f)),
            0,
            -5.4f,
            z + 1.6f
        );
        // The columns stand at x -3.3, -1.1, 1.1 and 3.3. From 0.6 they rise 4.5 to 5.1, the
        // height at which the roof is added.
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Prism(9, 0.42f, 4.5f, 0.36f, 0.04f).Paint(Reef.White), (i - 1.5f) * 2.2f, 0.6f, z);
        piece.Add(carver.Slab(6.6f, 4.4f, 2, 0.05f).Paint(carver.Tint(Reef.Blue)), 0, 0.6f, z + 2);
        piece.Add(
            carver.Block(8.2f, 0.6f, 4, 0.08f).Paint(Reef.White)
                + carver.Extrude(3.6f, 0.1f, new(-4.2f, 0), new(0, 2), new(4.2f, 0)).Move(0, 0.6f, 0).Paint(carver.Tint(Reef.Coral)),
            0,
            5.1f,
            z + 1.6f
        );
        piece.Add(Signposts.Board(carver, sides), 0, 2.85f, z - 0.7f);
    }
}
