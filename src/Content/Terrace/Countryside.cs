/*
 * Builds three small roadside scenes, each from a PieceMaker that it fills: an ox at the plough, a
 * tea house and a child with a kite. A scene first adds its still parts, then opens one named
 * movement with Moving and puts the moving part into it. That part is modelled around the point
 * about which it turns and placed there separately, so it doesn't follow when the still parts are
 * moved. The scenes share no state and can be called in any order.
 */
namespace Content;

/// <summary>Who lives beside the mountain road: one thing in each scene moves.</summary>
static class Countryside
{
    /// <summary>A farmer ploughs his field under water; the ox looks up now and then.</summary>
    public static void Ox(PieceMaker piece)
    {
        var carver = piece.Carver;
        Roadsides.Paddy(piece, 0, 0.27f, 0, 6.4f, 9);
        Color hide = Color.Hex("6B5648"),
            horn = Color.Hex("E8DCC0");
        var leg = carver.Block(0.24f, 0.9f, 0.26f, 0).Paint(hide * 0.8f);
        // Faces whose normal rises above 0.7, within about 45 degrees of straight up, get a
        // lighter hide, as if lit from above.
        var body =
            carver
                .Limb(new(0, 1.06f, -0.7f), new(0, 1, 0.85f), 0.56f, 0.52f, 7)
                .Paint((_, normal, _) => carver.Tint(normal.Y > 0.7f ? hide * 1.25f : hide))
            + (leg.Move(0.32f, 0, -0.65f) + leg.Move(0.32f, 0, 0.75f)).Twice();
        // The beam runs back and down from the crossbar on the ox's neck to the farmer's hands.
        var yoke =
            carver.Limb(new(0, 1.5f, -0.75f), new(0, 0.95f, 2.3f), 0.05f, 0.05f, 3).Paint(Palette.Wood)
            + carver.Slab(1, 0.16f, 0.16f, 0).Move(0, 1.5f, -0.8f).Paint("C23A22");
        // The hand at (0.1, 0.75, -0.6), scaled by 1.35 and moved back by 2.9, comes to a height
        // of 1.01 at z 2.09, where the beam is 0.99 high. Change scale, place or beam alone and he
        // lets go of the plough.
        var farmer = (Folk.Person(carver, "2E6FA8", "F2D08A", 0.5f) + Folk.Arm(carver, new(0.1f, 0.75f, -0.6f), "2E6FA8")).Scale(1.35f);
        piece.Add(body + yoke + farmer.Move(0, 0, 2.9f), 0, 0.05f, -0.6f);
        // Modelled with the neck at the origin, so that the turns below nod the head instead of
        // swinging it around its own middle.
        var head =
            carver.Block(0.52f, 0.56f, 0.7f, 0.1f).Move(0, -0.28f, -0.4f).Paint(carver.Tint(hide))
            + carver.Block(0.44f, 0.34f, 0.3f, 0).Move(0, -0.28f, -0.85f).Paint("C8A88E")
            + carver
                .Tube([new(0.2f, 0.2f, -0.25f), new(0.62f, 0.26f, -0.1f), new(0.85f, 0.62f, 0)], t => 0.1f - 0.08f * t, 4)
                .Paint(horn)
                .Twice();
        // Given in the body's own space. The body is added at (0, 0.05, -0.6), and the head
        // repeats that offset below; both must change together or the head comes off.
        var neck = new Vector3(0, 1.25f, -1.15f);
        // The last key stands at 5, the length of the movement, and repeats the first pose, so the
        // head doesn't jump when it starts again. In between it dips once and turns from side to
        // side by 10, -14 and 8 degrees.
        piece
            .Moving("Ox", 5)
            .Add(
                "Head",
                head,
                neck + new Vector3(0, 0.05f, -0.6f),
                null,
                new(0, default, new(-16, 0, 0)),
                new(1.2f, default, new(-20, 0, 0)),
                new(1.9f, default, new(6, 10, 0)),
                new(2.8f, default, new(8, -14, 0)),
                new(3.6f, default, new(4, 8, 0)),
                new(5, default, new(-16, 0, 0))
            );
    }

    /// <summary>An open house where travellers rest, with lanterns that swing under its eaves.</summary>
    public static void TeaHouse(PieceMaker piece)
    {
        // Slightly below the top of the slab, which is 0.4 thick, so that what stands on it sinks
        // in by 0.05 and shows no gap.
        const float floor = 0.35f;
        var carver = piece.Carver;
        piece.Add(carver.Slab(5, 0.4f, 4.4f, 0.06f).Paint(carver.Tint("C4935C")));
        foreach (var (x, z) in ((float, float)[])[(-2.1f, -1.9f), (2.1f, -1.9f), (-2.1f, 1.9f), (2.1f, 1.9f)])
            piece.Add(carver.Prism(4, 0.13f, 2.6f, cut: 0).Paint("B8432C"), x, floor, z);
        // The roof starts at floor + 2.5 while the posts reach floor + 2.6, so they end inside it.
        // Turn comes before Scale, and the order counts because the stretch differs along x and z.
        piece.Add(
            carver
                .Revolve(4, (3.7f, 0), (2, 0.7f), (0.5f, 1.7f))
                .Turn(45)
                .Scale(1.1f, 1, 0.95f)
                .Paint(Color.Hex("1F7A74"), Color.Hex("3FB8A4"))
                + carver.Prism(4, 0.3f, 0.5f, 0.05f, 0).Move(0, 1.65f, 0).Paint(Palette.Gold),
            0,
            floor + 2.5f,
            0
        );
        // The pot is set at 0.67, the top of the table: 0.55 for the leg and 0.12 for the board.
        piece.Add(
            carver.Prism(7, 0.75f, 0.12f, cut: 0).Move(0, 0.55f, 0).Paint("8A4A26")
                + carver.Prism(5, 0.16f, 0.55f, cut: 0).Paint("6A3A20")
                + carver.Ball(0.34f, 0.3f, 0.34f).Move(0, 0.67f, 0).Paint("F4F0E0"),
            0,
            floor,
            0
        );
        // Both guests start 0.15 below the floor level, so their lower ends are hidden in the
        // slab.
        piece.Add(Folk.Person(carver, "D8902C", "3A2A24", 0).Scale(1.2f), 0.2f, floor - 0.15f, 1.2f);
        piece.Add(
            (Folk.Person(carver, "7A4AA0", "F2D08A", 0.46f) + Folk.Arm(carver, new(0.1f, 0.85f, -0.45f), "7A4AA0")).Scale(1.2f),
            1.3f,
            floor - 0.15f,
            0,
            70
        );
        // The lanterns hang on one line, at the side of the road.
        var lanterns = Shape.Join(
            Enumerable
                .Range(0, 3)
                .Select(i =>
                    (
                        carver
                            .Revolve(6, (0.12f, -0.85f), (0.3f, -0.68f), (0.3f, -0.42f), (0.12f, -0.25f))
                            .PaintLantern(Color.Hex(i == 1 ? "FFC23A" : "FF5A2E"))
                        + carver.Block(0.04f, 0.3f, 0.04f, 0).Move(0, -0.28f, 0).Paint("4A2F1E")
                    ).Move((i - 1) * 1.5f, 0, 0)
                )
        );
        // The lanterns hang downwards from height 0, so the swing of 13 degrees turns them about
        // their upper ends, just under the roof. Joined into one shape, the three move as one.
        piece.Moving("Lanterns", 2.8f).Swing("Line", lanterns, new(0, floor + 2.65f, -2.3f), new(13, 0, 0));
    }

    /// <summary>A child lets a kite fly over the hay.</summary>
    public static void Kite(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The child's place, from which the hay and the line are measured, too; moving it moves
        // the whole scene.
        const float x = -1,
            z = -2.4f;
        // All measures grow with size. The red band has a radius of 0.76 of it, where the hay has
        // narrowed to about 0.72, so it shows outside the hay.
        foreach (var (dx, dz, size) in ((float, float, float)[])[(1.2f, 3.4f, 1.5f), (2.7f, 1.2f, 1.25f), (-0.6f, 5.6f, 1.2f)])
            piece.Add(
                carver
                    .Revolve(7, (size * 0.75f, 0), (size * 0.7f, size * 0.7f), (0.06f, size * 1.5f))
                    .Paint(Color.Hex("C8902C"), Color.Hex("F6D468"))
                    + carver.Prism(7, size * 0.76f, 0.16f, cut: 0).Move(0, size * 0.4f, 0).Paint("B8432C"),
                x + dx,
                0,
                z + dz
            );
        piece.Add(
            (Folk.Person(carver, "E8452E", "3A2A24", 0) + Folk.Arm(carver, new(0, 1.15f, 0.35f), "E8452E")).Scale(1.1f),
            x,
            0,
            z,
            180
        );

        // The kite hangs on its line, and both turn about the hand.
        var up = new Vector3(0.8f, 5, 6);
        // The heart lies behind the other corners, which folds the kite into four slanted faces
        // instead of a flat one.
        Vector3 nose = new(0, 1.1f, 0.2f),
            left = new(-0.95f, 0.2f, 0),
            right = new(0.95f, 0.2f, 0),
            foot = new(0, -1.1f, 0),
            heart = new(0, 0.2f, -0.22f);
        // The corners of the four faces run around the heart in the same direction, so they all
        // look the same way; swapping two corners would turn a face over.
        var kite =
            Shape
                .Of([
                    [nose, right, heart],
                    [right, foot, heart],
                ])
                .Paint("FFC733")
            + Shape
                .Of([
                    [foot, left, heart],
                    [left, nose, heart],
                ])
                .Paint("E8342A");
        for (int i = 0; i < 4; i++)
        {
            // The first knot hangs 0.25 below the foot of the kite and each next one 0.42 lower,
            // down to -2.61; the sine moves them a little to the sides.
            var knot = new Vector3(0.16f * MathF.Sin(i * 1.9f), -1.35f - i * 0.42f, 0.1f * i);
            // The sway grows from 0.08 to 0.23 down the tail, so its end flutters most.
            kite += Shape
                .Of([
                    [
                        knot + new Vector3(-0.2f, 0.12f, 0),
                        knot + new Vector3(0.2f, 0.12f, 0),
                        knot + new Vector3(0.2f, -0.12f, 0),
                        knot + new Vector3(-0.2f, -0.12f, 0),
                    ],
                ])
                .Paint(i % 2 == 0 ? "2FA8A0" : "FFC733")
                .Sway(0.08f + 0.05f * i);
        }
        // One nod takes half as long as one turn to the side, so the kite draws a lying eight: at
        // t = 0.125 it stands at 5 and about 7.8 degrees, and at whole values of t it is back at
        // rest. The middle of the line sags by 0.35.
        piece
            .Moving("Kite", 4.2f)
            .Add(
                "Line",
                kite.Glow(0.2f).Move(up) + carver.Tube([default, up * 0.5f - new Vector3(0, 0.35f, 0), up], _ => 0.014f, 3).Paint("F4EAD0"),
                new(x, 1.25f, z + 0.4f),
                t => new(t, default, new(5 * MathF.Sin(t * 2 * MathF.Tau), 11 * MathF.Sin(t * MathF.Tau), 0))
            );
    }
}
