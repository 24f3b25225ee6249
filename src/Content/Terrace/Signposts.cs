/*
 * Builds three kinds of signpost around z, each with its face towards smaller z, from where the
 * runner comes. All share one signature, so that TerraceBase can hand them to the zone's turns as
 * interchangeable builders. The sides they receive go unchanged to Arrow, which alone decides what
 * the sign says. Slab and Banner bring their own blue ground for the arrow, while Giant uses
 * Board.
 */
namespace Content;

/// <summary>The great signs that stand in the abyss beyond a corner and tell from afar where the road goes.</summary>
static class Signposts
{
    /// <summary>Behind every golden arrow: red would warn of the way.</summary>
    public static readonly Color Blue = Color.Hex("16508E");

    /// <summary>A slab of dark stone.</summary>
    public static void Slab(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        const int courses = 7;
        const float course = 1.6f,
            top = 4.6f;
        // Each course hangs from the top: the first starts at 3, the seventh at -6.6. Odd ones are
        // 0.16 wider than even ones, which makes the joints visible.
        for (int i = 1; i <= courses; i++)
            piece.Add(carver.Slab(5 + i % 2 * 0.16f, course, 1.5f, 0.12f).Paint(carver.Tint("8C7C68", 0.07f)), 0, top - i * course, z);
        // The plain foot takes over exactly where the last course ends, at 4.6 - 7 * 1.6 = -6.6.
        Masonry.Deep(piece, carver.Slab(5, Masonry.Depth, 1.4f), carver.Tint("8C7C68"), 0, top - courses * course, z);
        piece.Add(
            carver
                .Slab(5.6f, 0.6f, 1.9f, 0.14f)
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.3f ? Palette.Moss : Palette.OldStone, 0.06f)),
            0,
            4.6f,
            z
        );
        // The layers lie one before the other: the blue board reaches 1.02 to the front of z, its
        // golden bars 1.05, and the arrow is added at 1.1. Bringing the board forward alone would
        // bury the arrow.
        piece.Add(
            carver.Block(4.5f, 2.7f, 0.2f, 0.04f).Paint(Blue)
                + carver.Block(4.6f, 0.24f, 0.26f, 0.04f).Move(0, -0.02f, 0).Paint(Palette.Gold)
                + carver.Block(4.6f, 0.24f, 0.26f, 0.04f).Move(0, 2.5f, 0).Paint(Palette.Gold)
                + carver.Block(0.62f, 0.3f, 0.24f, 0.05f).Move(1.05f, 3.05f, -0.02f).Paint(Palette.Magic).Glow().Twice(),
            0,
            1.25f,
            z - 0.92f
        );
        foreach (int side in (int[])[-1, 1])
            Greenery.Vine(piece, side * carver.Between(2.2f, 2.45f), 4.8f, z - 1.08f, carver.Between(1.2f, 2.4f));
        // Arrow is drawn around its own middle, so 2.6 is the middle of the board: 1.25 + 2.7 / 2.
        piece.Add(Arrow(carver, sides), 0, 2.6f, z - 1.1f);
    }

    /// <summary>A giant who carries the sign on his breast.</summary>
    public static void Giant(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        var stone = Color.Hex("8C7C68");
        // The body ends at 4.2 and the head starts at 4.1, so they overlap. The added 3 makes up
        // for most of what stands above the road.
        Masonry.Deep(piece, carver.Slab(6.4f, Masonry.Depth + 3, 2.6f, 0.5f), stone, 0, 4.2f, z);
        foreach (int side in (int[])[-1, 1])
        {
            Masonry.Deep(piece, carver.Slab(1.7f, Masonry.Depth + 2, 2.2f, 0.35f), stone * 0.92f, side * 4, 3.6f, z);
            piece.Add(carver.Block(0.62f, 0.34f, 0.3f, 0.05f).Paint(Palette.Magic).Glow(), side * 0.8f, 5.7f, z - 1.5f);
            piece.Add(carver.Slab(0.7f, 1.9f, 1.3f, 0.2f).Paint(stone * 0.92f), side * 2.1f, 4.7f, z);
        }
        // The head's front lies at 1.4. The eyes and the nose are centred at 1.5, so they stick
        // out of it.
        piece.Add(carver.Block(3.6f, 3.1f, 2.8f, 0.45f).Paint((_, normal, _) => normal.Y > 0.8f ? Palette.Moss : stone), 0, 4.1f, z);
        piece.Add(carver.Block(0.8f, 1f, 0.7f, 0.14f).Paint(stone * 0.9f), 0, 4.8f, z - 1.5f);
        piece.Add(carver.Slab(4, 0.55f, 3.1f, 0.14f).Paint(Palette.Gold), 0, 7f, z);
        // The chest ends at 1.3 before z. The board lies 0.3 behind the arrow and is 0.2 thick, so
        // its back just meets the chest: 1.7 - 0.3 - 0.1 = 1.3.
        piece.Add(Board(carver, sides), 0, 2.5f, z - 1.7f);
    }

    /// <summary>A cloth between two masts.</summary>
    public static void Banner(PieceMaker piece, float z, int[] sides)
    {
        var carver = piece.Carver;
        Masonry.Deep(piece, carver.Rock(9, Masonry.Depth + 1, 6, 10), Color.Hex("8A755C"), 0, 0.2f, z);
        foreach (int side in (int[])[-1, 1])
        {
            // The masts start at -1, inside the rock that ends at 0.2, and reach 6.6, into their
            // golden knobs.
            piece.Add(carver.Prism(6, 0.2f, 7.6f, 0.15f).Paint(Palette.Wood), side * 2.9f, -1, z);
            piece.Add(carver.Block(0.5f, 0.5f, 0.5f, 0.12f).Paint(Palette.Gold), side * 2.9f, 6.5f, z);
        }
        piece.Add(carver.Limb(new(-3.2f, 5.9f, 0), new(3.2f, 5.9f, 0), 0.12f, 0.12f, 6).Paint(Palette.Wood), 0, 0, z);
        // The cloth ends at 5.8, where it meets the lower side of the crossbar at 5.9 with its
        // radius of 0.12.
        piece.Add(
            carver.Block(5.2f, 3.9f, 0.12f, 0.03f).Paint(Blue)
                + carver.Block(5.25f, 0.35f, 0.16f, 0.03f).Move(0, 0.2f, 0).Paint(Palette.Gold),
            0,
            1.9f,
            z
        );
        piece.Add(Arrow(carver, sides), 0, 4, z - 0.22f);
    }

    /// <summary>An arrow on a dark blue board, for places whose own colours would swallow it.</summary>
    public static Shape Board(Carver carver, int[] sides) =>
        carver.Block(4.7f, 2.7f, 0.2f, 0).Move(0, -1.35f, 0.3f).Paint(Blue) + Arrow(carver, sides);

    /// <summary>
    /// One entry gives an arrow with one head, any other number gives one with two heads. Both are
    /// at most 2.3 high, which fits the boards of 2.7. The array must not be null.
    /// </summary>
    public static Shape Arrow(Carver carver, int[] sides)
    {
        // The points go once around the edge. The single arrow is drawn towards positive x.
        Vector2[] outline =
            sides.Length == 1
                ?
                [
                    new(2f, 0),
                    new(0.75f, 1.15f),
                    new(0.75f, 0.45f),
                    new(-1.5f, 0.45f),
                    new(-1.5f, -0.45f),
                    new(0.75f, -0.45f),
                    new(0.75f, -1.15f),
                ]
                :
                [
                    new(2f, 0),
                    new(1f, 1.05f),
                    new(1f, 0.4f),
                    new(-1f, 0.4f),
                    new(-1f, 1.05f),
                    new(-2f, 0),
                    new(-1f, -1.05f),
                    new(-1f, -0.4f),
                    new(1f, -0.4f),
                    new(1f, -1.05f),
                ];
        var arrow = carver.Extrude(0.3f, 0.06f, outline).Paint(Palette.Gold).Glow(0.5f);
        // The pattern matches only an array with the single entry -1. A single 1 and the arrow
        // with two heads stay as drawn.
        return sides is [-1] ? arrow.Mirror() : arrow;
    }
}
