/*
 * Builds single places of the frost region that the common landscapes do not cover: the yard where
 * a run starts, a fall of snowballs across the road, and two signs for turns. Each method draws
 * into the PieceMaker it is given and keeps nothing between calls. Start and Snowball fill a place
 * of their own, while the signs put all their parts relative to the z they receive. FrostPiste
 * hands the signs to its road kit, BeaconSign for the left turn and IceSign for the right.
 */
namespace Content;

/// <summary>Stretches of the great wall that are like no other.</summary>
static class FrostPlaces
{
    /// <summary>Where a run begins: the yard of the first fort, fires in its corners, and the gate behind which the beasts were kept.</summary>
    public static void Start(PieceMaker piece)
    {
        // The yard lies at negative z, behind the start of the course, which runs only from 0 to
        // length. Whatever belongs to the yard is therefore placed from back, and whatever belongs
        // to the road from 0 or length.
        const float length = Stretches.Length * 2,
            back = -16,
            half = 5.6f;
        var (carver, road) = (piece.Carver, FrostBase.Road);
        piece.Straight(length);
        road.Road(piece, 0, length);
        road.Dress(piece, 0, length);
        FrostObstacles.Arch(piece, length - 3);
        road.Floor(piece, -half, half, back, 0);
        piece.Ambience("wind");
        piece.Mark("RelicMarker", new(0.86f, 0.03f, 0.95f), 200);
        // All three plates stand on the ground, and each narrower one is 0.02 higher than the one
        // around it. So every top shows, and no two tops lie in the same plane, where they would
        // flicker.
        piece.Add(
            carver.Prism(10, 1.8f, 0.06f).Paint("D8B04A")
                + carver.Prism(10, 1.5f, 0.08f).Paint("3F66B8")
                + carver.Prism(6, 0.9f, 0.1f).Paint("E8C25A"),
            0,
            0,
            -3.5f,
            0,
            Detail.Medium
        );
        foreach (int side in (int[])[-1, 1])
        {
            FrostSides.Firs(piece, side, 0, length / 2);
            FrostSides.Slope(piece, side, length / 2, length);
            // The wall is 16 long and centred at z = -8, so it closes the side of the yard from
            // the gate to the road. It begins at -0.4 and ends at 2.2.
            piece.Add(carver.Slab(0.9f, 2.6f, -back, 0.08f).Paint(carver.Tint("6C7694")), side * (half + 0.3f), -0.4f, back / 2);
            // The battlements are 1 long and 1.9 apart, which leaves gaps of 0.9 and makes eight
            // on a side, from z = -15 to -1.7. They begin at 2.15, sunk 0.05 into the top of the
            // wall.
            for (float z = back + 1; z < 0; z += 1.9f)
                piece.Add(
                    carver.Block(0.85f, 0.8f, 1, 0.06f).Paint(carver.Tint("8490AC"))
                        + carver.Slab(0.95f, 0.18f, 1.1f, 0.07f).Move(0, 0.76f, 0).Paint(Snow.White),
                    side * (half + 0.3f),
                    2.15f,
                    z
                );
            // A low wall between yard and road. Each half reaches from 2.85 to 5.75, so the way
            // out in the middle stays 5.7 wide.
            piece.Add(carver.Slab(2.9f, 0.9f, 0.7f, 0.1f).Paint(carver.Tint("7C88A6")), side * 4.3f, 0, -0.3f);
            road.Lamp(piece, side * 3.6f, 0, -1.8f);
            road.Lamp(piece, side * 4.6f, 0, back + 3);
            piece.Add(carver.Slab(3.6f, 7, 2, 0.16f).Paint(carver.Tint("5F6A88")), side * 4.4f, -0.2f, back);
            for (int i = 0; i < 3; i++)
                Snow.Crag(piece, side * (9f + i * 0.8f), 1 + i, back + 2 + i * 5, 5.5f);
        }
        // The lintel is 12.6 wide and so covers both gate towers, whose outer edges lie at 6.2.
        // The dark slab below is 5.4 wide for an opening of 5.2, so its edges vanish in the towers
        // and no daylight shows beside it.
        piece.Add(Snow.On(carver.Block(12.6f, 2.4f, 2.2f, 0.16f).Paint(carver.Tint("74809E")), carver), 0, 5.4f, back);
        piece.Add(carver.Slab(5.4f, 5.8f, 0.3f, 0.05f).Paint("141426"), 0, -0.2f, back - 0.6f);
        Snow.Icicles(piece, -2.6f, 2.6f, 5.5f, back + 1, 0.9f);
    }

    /// <summary>A ball of snow rolls off the mountain and comes to lie across the wall.</summary>
    public static void Snowball(PieceMaker piece)
    {
        const float at = Stretches.FallsAt,
            size = 1;
        var carver = piece.Carver;
        var ball =
            carver
                .Ball(size, size, size, 1, 0.08f)
                .Centre()
                .Paint((_, normal, _) => Color.Lerp(Snow.Shade, Snow.White, 0.5f + normal.Y / 2))
            // A belt, which is seen from behind however the ball has rolled.
            + carver.Prism(10, size * 0.56f, 0.24f).Move(0, -0.12f, 0).Paint(Danger.Red);
        // The last key of the slowest ball comes at 0.9 + 0.24 = 1.14, just within the 1.15 given
        // here. Longer delays or more balls need more time.
        var balls = piece.MovingBefore(8, "Balls", 1.15f);
        for (int i = 0; i < 4; i++)
        {
            // The balls come to rest at -1.8, -0.6, 0.6 and 1.8. The one that goes farthest has no
            // delay and the nearest has 0.24, so none has to roll through another that already
            // lies there.
            float rest = -1.8f + i * 1.2f,
                late = 0.08f * (3 - i);
            // The keys are offsets from the resting place, which is why rest is taken off: every
            // ball starts at x = -9 and ends with no offset. The third key sets it on the ground
            // and the fourth lifts it by 0.45 for a bounce. From key to key it rolls 160 degrees
            // at most; at more than 180, a blend by the shorter way would roll it backwards.
            balls.Add(
                $"Ball{i}",
                ball,
                new(rest, size * 0.42f, at + (i % 2 - 0.5f) * 0.15f),
                null,
                new(0, new(-9 - rest, 5.5f, 0)),
                new(0.3f + late, new(-3.9f - rest, 2.6f, 0), new(0, 0, -160)),
                new(0.55f + late, new(-2.6f - rest + i * 0.4f, 0, 0), new(0, 0, -260)),
                new(0.62f + late, new(-2 - rest + i * 0.5f, 0.45f, 0), new(0, 0, -300)),
                new(0.9f + late, default, new(0, 0, -420))
            );
        }
        balls.Crash(0.6f, new(-1.8f, 0.1f, at), 1.4f, "snowFall");
        // The trigger stands where the balls come to rest and does not move with them. It is 6
        // wide, so there is no way past at the sides, though the balls fill only the middle.
        piece.Trigger(TrackTrigger.Obstacle, new(0, 0, at), new(6, 0.85f, 0.9f), DeathTypes.SceneryRock, shakes: true);
    }

    /// <summary>A sign on the side of a burning tower.</summary>
    public static void BeaconSign(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        Masonry.Deep(piece, carver.Slab(5.6f, RoadKit.Depth + 4, 3, 0.16f), Color.Hex("6C7694"), 0, 5, z + 1);
        // The cap reaches from 4.9 to 5.6, and the fire below is set at 5.5, a little inside it,
        // so that the flames do not float.
        piece.Add(Snow.On(carver.Slab(6.4f, 0.7f, 3.8f, 0.12f).Paint(carver.Tint("8E9AB6")), carver), 0, 4.9f, z + 1);
        piece.Add(
            carver.Slab(5, 3.7f, 0.14f, 0.03f).Paint(Signposts.Blue) + carver.Slab(5.1f, 0.3f, 0.18f, 0.03f).Paint(Palette.Gold),
            0,
            1,
            z - 0.6f
        );
        // Smaller z is nearer to the runner, so the arrow at z - 0.8 stands in front of the board
        // at z - 0.6. At a height of 2.9 it is about in the middle of the board, which reaches
        // from 1 to 4.7.
        piece.Add(Signposts.Arrow(carver, sides), 0, 2.9f, z - 0.8f);
        piece.Add(Flames.Fire(carver, 3, 1.2f, 3.2f, 7), 0, 5.5f, z + 1);
    }

    /// <summary>A sign of ice that shines by itself.</summary>
    public static void IceSign(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        Snow.Crag(piece, 0, 0.6f, z + 1, 8);
        // Outwards the crystals shrink from 3 to 2.3 and 1.6 and step back by 0.4 each, so that
        // they frame the sign without hiding it.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 3; i++)
                Snow.Crystals(piece, side * (3.4f + i * 0.9f), 0.4f, z + 0.4f + i * 0.4f, 3 - i * 0.7f);
        // The glow belongs to the ice alone, as the calls bind before the plus and the gold strip
        // is joined afterwards. The sides of the block are dark, so that the arrow in front stands
        // out.
        piece.Add(
            carver
                .Block(4.9f, 3.2f, 0.9f, 0.3f)
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.5f ? "E6FAFF" : "0F3A86", 0.08f))
                .Glow(0.2f) + carver.Slab(5.1f, 0.26f, 1, 0.03f).Paint(Palette.Gold),
            0,
            1.3f,
            z
        );
        piece.Add(Signposts.Arrow(carver, sides), 0, 2.9f, z - 0.6f);
    }
}
