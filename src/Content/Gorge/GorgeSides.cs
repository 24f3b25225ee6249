/*
 * Makes the scenery beside the gorge road, in the same road coordinates as Boardwalk and with
 * Boardwalk.River as the water level. Wall, River, Reach and Falls each dress one side of a
 * stretch: they lay the water first through Water and then set rock, stones and plants on it. Face
 * instead closes the view across the way. Rock and Boulder are the shared parts that work out how
 * deep a stone must sit, and all rock walls take their colours from one Strata.
 */
namespace Content;

/// <summary>The landscapes of the gorge: the river with its rocks, and the walls out of which water falls.</summary>
static class GorgeSides
{
    /// <summary>
    /// How far the water reaches from the middle of the way in River, Reach and Falls. The bank
    /// rocks of River are placed around this edge, so they have to move with it.
    /// </summary>
    const float Width = 13;
    static readonly Strata _rock = new(
        Foot: Color.Hex("2E4052"),
        Low: Color.Hex("46586C"),
        High: Color.Hex("9FA9A4"),
        Ledge: Color.Hex("74934E"),
        Lip: Color.Hex("7FA545")
    )
    {
        HasBack = false,
    };

    /// <summary>A wall close to the way, overhung with green.</summary>
    public static void Wall(PieceMaker piece, int side, float from, float to)
    {
        // Three rows of rock rise in steps away from the road, at 3.5, 5.9 and 9. The first two
        // return a function that gives the height of the rock at a z, which is how the plants find
        // their footing.
        var carver = piece.Carver;
        Water(piece, side, from, to, 5);
        var near = _rock.Line(piece, side, from, to, 3.5f, 1.6f, 3.4f, Boardwalk.River - 1.5f, water: Boardwalk.River);
        var middle = _rock.Line(piece, side, from, to, 5.9f, 5.5f, 8.5f, Boardwalk.River - 1.5f);
        _rock.Line(piece, side, from, to, 9, 10, 14, Boardwalk.River - 1.5f);
        // A stretch of 10 has three places for plants, at 1.8, 5.4 and 9. Each kind is drawn for
        // separately, so a place may get all three or none.
        for (float z = from + 1.8f; z < to; z += 3.6f)
        {
            if (carver.Chance(0.6f))
                Greenery.Vine(piece, side * 6.3f, middle(z) - 0.2f, z, carver.Between(1.2f, 2.6f));
            if (carver.Chance(0.5f))
                Greenery.Bush(piece, side * 5.2f, near(z), z, 0.6f, Detail.Always);
            if (carver.Chance(0.35f))
                Greenery.Tree(piece, side * 8.6f, middle(z), z, 0.62f, Detail.Medium);
        }
    }

    /// <summary>A wall across the way, with trees on it.</summary>
    public static void Face(PieceMaker piece, float left, float right, float top, float z)
    {
        var carver = piece.Carver;
        // The wall starts 1.5 below the water. A top of 5.2 thus needs a height of 10.1, and the
        // wall still ends at the top that was asked for, where the trees stand.
        float bottom = Boardwalk.River - 1.5f;
        piece.AddInWater(_rock.Wall(carver, 3, top - bottom, right - left).Turn(-90), Boardwalk.River, right, bottom, z);
        for (float x = left + 1.5f; x < right - 1; x += carver.Between(2.8f, 4))
            Greenery.Tree(piece, x, top, z + 2, carver.Between(0.5f, 0.75f));
    }

    /// <summary>The open river, and its far bank.</summary>
    public static void River(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Water(piece, side, from, to, Width);
        // Stones lie at uneven distances, but the bank below keeps a fixed step of 4, so that its
        // rocks, of size 5, leave no regular gaps.
        for (float z = from + 1.2f; z < to; z += carver.Between(2.2f, 3.6f))
            Boulder(piece, side * carver.Between(4.2f, 9.5f), z, carver.Between(0.8f, 2f));
        for (float z = from + 2; z < to; z += 4)
        {
            Rock(piece, side * carver.Between(12.6f, 13.6f), carver.Between(-1.6f, 0.2f), z, 5);
            if (carver.Chance(0.7f))
                Greenery.Tree(piece, side * 13.2f, -1, z, 0.85f, blooms: carver.Chance(0.3f));
        }
    }

    /// <summary>A quiet reach of the river, with room for something to see.</summary>
    public static void Reach(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Water(piece, side, from, to, Width);
        // The room spans 3.4 to 10.8 from the middle of the way and keeps 0.3 free at both ends.
        // Its height is the water level, which the sights for RoomKind.Water take as their zero.
        // No boulders are set here, and the bank stands farther out than in River.
        piece.Room(RoomKind.Water, side * 7.1f, Boardwalk.River, (from + to) / 2, 7.4f, to - from - 0.6f);
        for (float z = from + 2; z < to; z += 4)
        {
            Rock(piece, side * carver.Between(13.6f, 14.4f), carver.Between(-1.8f, 0.6f), z, 5);
            if (carver.Chance(0.7f))
                Greenery.Tree(piece, side * 14.2f, -1, z, 0.85f, blooms: carver.Chance(0.3f));
        }
    }

    /// <summary>A bay in the wall, into which the water falls from above.</summary>
    public static void Falls(PieceMaker piece, int side, float from, float to)
    {
        var carver = piece.Carver;
        Water(piece, side, from, to, Width);
        // The fall faces the coming runner, between a low and a high part of the wall.
        float middle = (from + to) / 2 + 1;
        // Most places hang on the middle, the end pieces on the stretch's own ends. Distances are
        // fixed and don't shrink with a short stretch.
        Rock(piece, side * 8.6f, 8.3f, middle + 2.6f, 6.6f);
        Rock(piece, side * 6.4f, 3.4f, to - 1, 4);
        Rock(piece, side * 12, 11.5f, middle + 1, 6.5f);
        Rock(piece, side * 11, 7, middle - 3.5f, 5.5f);
        Rock(piece, side * 10.5f, 2.5f, from + 1.2f, 4.5f);
        // Both trees stand a little lower than the top of their rock, 7.6 against 8.3 and 6.4
        // against 7, so the roots don't float.
        Greenery.Tree(piece, side * 9.2f, 7.6f, middle + 2.8f, 0.7f);
        Greenery.Tree(piece, side * 11.5f, 6.4f, middle - 3.5f, 0.7f, Detail.Medium);
        Waters.Fall(piece, new(side * 7.2f, 7.2f, middle - 0.9f), side * 32, 2.9f, Boardwalk.River);
        // The stones gather before the foot of the fall: in a stretch from 0 to 10 the middle is
        // 6, the fall is at 5.1 and the stones lie between 2.6 and 4.
        for (int i = 0; i < 4; i++)
            Boulder(piece, side * carver.Between(5f, 8.6f), middle - 2.6f + carver.Between(-0.8f, 0.6f), carver.Between(0.7f, 1.2f));
    }

    /// <summary>Moving water beside and half below the way.</summary>
    public static void Water(PieceMaker piece, int side, float from, float to, float reach)
    {
        // The sheet starts at x 0, so each side brings its own half of the water below the road.
        // The smaller bound has to come first, hence the choice by side.
        piece.Water(side < 0 ? -reach : 0, side < 0 ? 0 : reach, Boardwalk.River, from, to);
        // Streaks stop 4 before the end to stay within the stretch: a length of 10 gets two, and
        // one of 4.5 or less gets none.
        for (float z = from + 0.5f; z < to - 4; z += 3.4f)
            piece.Foam(
                Waters
                    .Streak(
                        piece.Carver,
                        side * piece.Carver.Between(2.4f, MathF.Min(reach, 7)),
                        piece.Carver.Between(1.6f, 3),
                        piece.Carver.Between(0.25f, 0.5f),
                        _ => Boardwalk.River
                    )
                    .Move(0, 0, z)
            );
    }

    /// <summary>A column of the wall with its foot in the water.</summary>
    public static void Rock(PieceMaker piece, float x, float top, float z, float size)
    {
        var carver = piece.Carver;
        // The foot always comes to rest 0.5 below the water: a top of 8.3 gives a height of 12.2
        // and a base at -3.9. The top must therefore be above -3.9.
        float height = top - Boardwalk.River + 0.5f;
        piece.AddInWater(_rock.Pillar(carver, size, height, size * carver.Between(0.85f, 1.1f)), Boardwalk.River, x, top - height, z);
    }

    /// <summary>A wet stone in the river.</summary>
    public static void Boulder(PieceMaker piece, float x, float z, float size)
    {
        var carver = piece.Carver;
        // The base sinks by 0.35 of the size, so larger stones sit deeper. Faces within about 53
        // degrees of straight up (normal above 0.6) get the paler colour.
        piece.AddInWater(
            carver.Rock(size, size * 0.9f, size, 7).Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "9AA39A" : "66727A", 0.05f)),
            Boardwalk.River,
            x,
            Boardwalk.River - size * 0.35f,
            z
        );
    }
}
