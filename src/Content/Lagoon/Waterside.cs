/*
 * Builds four scenes on the water beside the causeway. Each public method takes a PieceMaker,
 * fetches its Carver, adds the still shapes and then hands the moving part to piece.Moving with
 * the length of its cycle in seconds. That part follows either a function of the phase or a list
 * of keys, each with a time, an offset and angles. Nothing is kept between calls. Still and moving
 * shapes fit together only through local positions such as bed, top and root, so both must go on
 * using the same one.
 */
namespace Content;

/// <summary>What the sea has brought beside the causeway: one thing in each scene moves. The origin lies on the water.</summary>
static class Waterside
{
    /// <summary>A wreck on a bank of sand, where a turtle sleeps.</summary>
    public static void Wreck(PieceMaker piece)
    {
        var carver = piece.Carver;
        const float z = 1.5f;
        piece.AddInWater(carver.Ball(7.6f, 1.9f, 9.6f, 0, 0.08f).Centre().Paint(Reef.Sand), 0, 0, -0.1f, 0);
        // Hull and mast are joined upright and at their own scale, and the sail is added below, so
        // that a single Scale and Turn lays the whole wreck over.
        var ship =
            LagoonSides.Hull(Color.Hex("7A4A34"), Color.Hex("C79A63"))
            + carver.Limb(new(0, 0.3f, 0.1f), new(0.1f, 1.9f, 0), 0.07f, 0.06f, 5).Paint("8A6240");
        Vector3 peak = new(0.1f, 1.8f, 0),
            low = new(0.15f, 0.75f, -1.1f),
            torn = new(0.1f, 0.8f, -0.2f);
        // The same triangle is listed twice with its corners in opposite order, which gives the
        // sail a face on either side. Sway finds the loose corner by exact comparison with low, so
        // it has to come before the ship is scaled and turned; after that no point would match.
        ship += Shape
            .Of([
                [peak, low, torn],
                [torn, low, peak],
            ])
            .Paint("F4E6CC")
            .Sway(p => p == low ? 0.05f : 0);
        piece.Add(ship.Scale(2.2f).Turn(212, -9, 17), 0.3f, 0.9f, z);
        piece.Add(
            carver.Block(0.8f, 0.7f, 0.8f, 0.06f).Turn(0, 0, 14).Paint("B07840")
                + carver.Block(0.86f, 0.14f, 0.86f, 0).Turn(0, 0, 14).Move(-0.08f, 0.3f, 0).Paint(Palette.Gold),
            -2.2f,
            0.65f,
            z + 0.6f,
            24
        );
        // Of the sleeping turtle only the back rises and sinks.
        Vector3 bed = new(-1.7f, 0.72f, -2.5f);
        var skin = Color.Hex("3E9A6A");
        // The head lies on the middle line and is added once. The flippers are shaped for positive
        // x only, and Twice supplies the other side.
        var limbs =
            carver.Ball(0.5f, 0.4f, 0.6f, 0, 0.04f).Move(0, 0.06f, -1.35f)
            + (
                carver.Ball(0.4f, 0.14f, 1, 0, 0.06f).Turn(50).Move(0.95f, 0, -0.75f)
                + carver.Ball(0.36f, 0.14f, 0.7f, 0, 0.06f).Turn(-45).Move(0.8f, 0, 0.85f)
            ).Twice();
        piece.Add(limbs.Paint(carver.Tint(skin)), bed.X, bed.Y, bed.Z, 40);
        // The back has the same turn of 40 and the same bed as the limbs, or shell and flippers
        // would part. Its height factor is 1 at t = 0, 1.14 at t = 0.5 and 1 again at t = 1, so
        // the breath closes without a jump.
        piece
            .Moving("Turtle", 3.4f)
            .Add(
                "Back",
                carver
                    .Revolve(8, (1.05f, 0), (1.14f, 0.14f), (0.8f, 0.52f), (0.26f, 0.72f))
                    .Turn(40)
                    .Paint(
                        (middle, normal, _) =>
                            middle.Y < 0.14f ? Color.Hex("F4D9A0") : carver.Tint(normal.Y > 0.9f ? "FFB03A" : "D8702A", 0.12f)
                    ),
                bed,
                t => new(t, Height: 1.07f - 0.07f * MathF.Cos(t * MathF.Tau))
            );
    }

    /// <summary>Divers on a raft let their bell down and pull it up again.</summary>
    public static void DivingBell(PieceMaker piece)
    {
        var carver = piece.Carver;
        const float z = 1.8f;
        // The planks lie at x = -1.47, -0.49, 0.49 and 1.47; a step of 0.98 for a width of 0.95
        // leaves gaps of 0.03.
        for (int i = 0; i < 4; i++)
            piece.Add(carver.Slab(0.95f, 0.3f, 4.2f, 0.05f).Paint(carver.Tint("C79A63", 0.08f)), (i - 1.5f) * 0.98f, 0.05f, z);
        piece.Foam(Waters.Ring(carver, 3).Move(0, 0, z));
        // The crane leans out over the water, towards the coming runner.
        Vector3 foot = new(0, 0.3f, z - 0.9f),
            top = new(0, 4.4f, z - 3.3f);
        foreach (int leg in (int[])[-1, 1])
            piece.Add(carver.Tube([foot + new Vector3(leg * 1.3f, 0, 0), top], _ => 0.11f, 4).Paint("2E7FC0"));
        // A stay runs from the back of the raft to the crane's top. The drum is tipped on its side
        // and then moved by 0.45, half its length of 0.9, to centre it on the stay.
        piece.Add(
            carver.Tube([new(0, 0.3f, z + 1.7f), top], _ => 0.04f, 3).Paint("E6CF9A")
                + carver.Prism(7, 0.45f, 0.9f, cut: 0).Turn(0, 0, 90).Move(0.45f, 0.75f, z + 1.5f).Paint("22A7A8")
        );
        piece.Add(
            (Folk.Person(carver, "FFB23A", "E8452E", 0) + Folk.Arm(carver, new(0.2f, 0.6f, -0.5f), "FFB23A")).Scale(1.3f),
            -1.3f,
            0.3f,
            z + 1.2f,
            70
        );
        piece.Foam(Waters.Ring(carver, 1.3f).Move(top.X, 0, top.Z));
        // The bell hangs down from y = 0, so its origin is the point where the rope holds it. Only
        // the lowest band, with its middle at -1.3, falls under the -1.2 limit and gets the bright
        // colour.
        var bell =
            carver
                .Revolve(8, (0.95f, -1.7f), (0.84f, -0.9f), (0.5f, -0.25f), (0.12f, 0))
                .Paint((middle, _, _) => carver.Tint(middle.Y < -1.2f ? "FFD25A" : "D8902C"))
            + carver.Block(0.5f, 0.5f, 0.2f, 0).Move(0, -1.35f, -0.78f).Paint("9CF6FF").Glow(0.8f);
        piece.Add(carver.Tube([top, top with { Y = -0.5f }], _ => 0.04f, 3).Paint("E6CF9A"));
        // Offsets count from y = 1.9: the crown hangs at 2.4, with the rim at 0.7 above the water,
        // and sinks to 0, which puts the whole bell under. The rope stays still and reaches -0.5,
        // so the bell never slides off its end. First and last key agree, which closes the loop.
        piece
            .Moving("Bell", 7)
            .Add(
                "Bell",
                bell,
                top with
                {
                    Y = 1.9f,
                },
                null,
                new(0, new(0, 0.5f, 0)),
                new(0.8f, new(0, 0.5f, 0), new(0, 0, 4)),
                new(1.6f, new(0, 0.4f, 0), new(0, 0, -3)),
                new(3.4f, new(0, -1.9f, 0)),
                new(4.6f, new(0, -1.9f, 0)),
                new(6.2f, new(0, 0.5f, 0)),
                new(7, new(0, 0.5f, 0))
            );
    }

    /// <summary>A whale rests in the lagoon and beats the water with its tail.</summary>
    public static void Whale(PieceMaker piece)
    {
        var carver = piece.Carver;
        const float z = -1.5f;
        piece.Rushing(new(0, 2, z), 0.4f);
        Color back = Color.Hex("2E5F96"),
            belly = Color.Hex("DCE8F0");
        // Centred, the body reaches 1.7 above its middle, so middle.Y / 1.7 runs up to 1 at the
        // top of the back, where the blue is 1.35 times as bright.
        piece.AddInWater(
            carver
                .Ball(4.2f, 3.4f, 7.2f, 1, 0.03f)
                .Centre()
                .Paint((middle, _, _) => carver.Tint(middle.Y < -0.1f ? belly : Color.Lerp(back, back * 1.35f, middle.Y / 1.7f), 0.04f)),
            0,
            0,
            0.35f,
            z,
            14
        );
        // The eyes repeat the body's z and its turn of 14; move or turn the whale and they must
        // follow.
        piece.Add(
            (carver.Ball(0.3f, 0.34f, 0.2f).Paint("F6FAFF") + carver.Ball(0.16f, 0.2f, 0.16f).Move(0, 0.04f, -0.09f).Paint("14202E"))
                .Move(1.3f, 1, -2.55f)
                .Twice(),
            0,
            0,
            z,
            14
        );
        // The whale's breath
        piece.Add(
            Shape
                .Join(
                    ((Vector2[])[new(-0.9f, 2.3f), new(0.05f, 3), new(0.95f, 2.2f)]).Select(jet =>
                        carver.Tube(
                            [default, new(jet.X * 0.35f, jet.Y * 0.75f, 0), new(jet, 0), new(jet.X * 1.5f, jet.Y * 0.7f, 0)],
                            t => 0.05f + 0.15f * MathF.Sin(t * MathF.PI),
                            4
                        )
                    )
                )
                .Paint(Color.Hex("9FEAF0"), Color.Hex("FAFFFF"))
                .Glow(0.45f)
                .Sway(p => 0.05f * p.Y),
            -0.4f,
            1.9f,
            z - 1.4f
        );
        // The outline goes once round the fluke, point by point, and mirrors itself about x = 0.
        // It sits at 1.65, below the stem's end at 1.9, so the two overlap.
        var tail =
            carver.Tube([new(0, -0.8f, 0), new(0, 0.7f, 0.1f), new(0, 1.9f, -0.1f)], t => 0.75f - 0.5f * t, 6)
            + carver
                .Extrude(
                    0.2f,
                    0.05f,
                    new(0, 0),
                    new(0.8f, 0.2f),
                    new(1.9f, 1),
                    new(0.9f, 0.85f),
                    new(0, 0.5f),
                    new(-0.9f, 0.85f),
                    new(-1.9f, 1),
                    new(-0.8f, 0.2f)
                )
                .Move(0, 1.65f, -0.1f);
        Vector3 root = new(1.5f, 0, 3.7f);
        piece.Foam(Waters.Ring(carver, 1.5f).Move(root));
        // The tail lifts and leans back to -20, strikes through to 26, sinks at 34 and then takes
        // 1.4 seconds to return to its first pose. The stem starts at -0.8, so even the highest
        // lift of 0.35 keeps its foot under water.
        piece
            .Moving("Tail", 3.6f)
            .Add(
                "Fluke",
                tail.Paint((_, normal, _) => carver.Tint(normal.Z < -0.6f ? back * 1.4f : back)),
                root,
                null,
                new(0, default, new(-6, 0, 0)),
                new(0.9f, new(0, 0.35f, 0), new(-20, 8, 0)),
                new(1.5f, new(0, 0.2f, 0), new(26, 4, 0)),
                new(2.2f, new(0, -0.3f, 0), new(34, 0, 0)),
                new(3.6f, default, new(-6, 0, 0))
            );
    }

    /// <summary>Dolphins leap for as long as anybody looks.</summary>
    public static void Dolphins(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Heard("dolphins", new(0, 2, 0), 0.5f);
        for (int i = 0; i < 3; i++)
        {
            const float seconds = 3,
                flight = 1.3f;
            float x = (i - 1) * 1.5f,
                late = i * 0.35f;
            // The head points to positive z, the way the leap goes. Min holds the sine at zero
            // from t = 0.87 on, which leaves a snout of radius 0.08; without it the radius would
            // be negative at the tip.
            var body =
                carver
                    .Tube(
                        [new(0, 0, -1.15f), new(0, 0.06f, -0.5f), new(0, 0.04f, 0.3f), new(0, -0.06f, 0.8f), new(0, 0, 1.25f)],
                        t => 0.08f + 0.32f * MathF.Sin(MathF.Min(1, t * 1.15f) * MathF.PI),
                        7
                    )
                    .Paint((_, normal, _) => carver.Tint(normal.Y < -0.3f ? "F2F6F4" : "3E7FB0", 0.05f))
                + carver.Extrude(0.06f, 0.01f, new(0, 0), new(0.34f, 0.5f), new(0.45f, 0)).Turn(90).Move(0, 0.3f, 0.2f).Paint("2E6A9A")
                + carver
                    .Extrude(0.08f, 0.01f, new(0, 0), new(0.5f, -0.28f), new(0, -0.12f), new(-0.5f, -0.28f))
                    .Turn(0, -90)
                    .Move(0, 0, -1.1f)
                    .Paint("2E6A9A");
            // Nine keys trace a parabola from -0.9 up to 1.62 and back, while the pitch goes from
            // -58 to 58 and is level at the top. The last dolphin leaps from 0.75 to 2.05; late
            // and flight must leave that end before the 3 seconds are over. The return from z = 8
            // to 0 happens at y = -1.4, out of sight.
            piece
                .Moving("Dolphin" + i, seconds)
                .Add(
                    "Body",
                    body,
                    new(x, 0, -4),
                    null,
                    [
                        new(0, new(0, -1.4f, 0), new(-50, 0, 0)),
                        .. Enumerable
                            .Range(0, 9)
                            .Select(k => k / 8f)
                            .Select(t => new Mover.Key(
                                0.05f + late + t * flight,
                                new(0, -0.9f + 3.5f * 4 * t * (1 - t) * 0.72f, t * 8),
                                new(-58 + 116 * t, 0, 0)
                            )),
                        new(seconds, new(0, -1.4f, 8), new(58, 0, 0)),
                    ]
                );
        }
    }
}
