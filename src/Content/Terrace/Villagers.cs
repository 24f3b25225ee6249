/*
 * Builds the sights in which people and animals live beside the road. Each sight method takes a
 * PieceMaker, shapes things with its Carver and adds them around the origin, mostly facing
 * negative z. What moves is kept out of the still shapes and added through Moving, with either a
 * swing or a list of timed keys whose last pose leads back to the first. Umbrella, Goat, GoatHead
 * and Bamboo are parts that the sights put together.
 */
namespace Content;

/// <summary>What the people of the mountain do on the level fields beside the road.</summary>
static class Villagers
{
    /// <summary>Silks and cloths; red and white together would warn of something.</summary>
    static readonly string[] _dyes = ["2FA8A0", "FFC733", "7A4AA0", "F27BA8", "5A8F2E", "2E6FA8"];

    /// <summary>Paper umbrellas that dry in the sun, and the old man who made them.</summary>
    public static void Umbrellas(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Each umbrella takes the dye with its own index, so there may be no more umbrellas here
        // than entries in _dyes; both have six now.
        ReadOnlySpan<(float X, float Z, float Size, float Lean)> all =
        [
            (-2, -2.4f, 1.1f, -50),
            (0.4f, -3.2f, 1.25f, -65),
            (2.2f, -1.4f, 1.35f, -40),
            (-1.1f, 0.4f, 1.5f, -30),
            (1.4f, 1.6f, 1.2f, -55),
            (-1.6f, 2.8f, 1.4f, -20),
        ];
        for (int i = 0; i < all.Length; i++)
            piece.Add(Umbrella(carver, _dyes[i], all[i].Size).Turn(i * 40 - 90, all[i].Lean), all[i].X, 0.5f * all[i].Size, all[i].Z);
        piece.Add(Folk.Person(carver, "6A5A4A", "E8DCC0", 0.42f).Scale(1.25f), 0.3f, 0, -1.2f);
    }

    /// <summary>Open, with its middle at the origin and its top up.</summary>
    static Shape Umbrella(Carver carver, string silk, float size)
    {
        // Must stay even: the stripes alternate by rib, and with an odd number two equal stripes
        // would meet at the back.
        const int ribs = 10;
        var color = Color.Hex(silk);
        // The angle of a face, as a share of a turn, gets 1 added to stay positive and is then
        // multiplied by the ribs. An angle of 0.3 gives 0.048, then 10.48 and rib 10, which is
        // even and keeps the full colour; odd ribs are a quarter lighter.
        return carver
                .Revolve(ribs, (size, 0), (size * 0.6f, size * 0.3f), (0.03f, size * 0.5f))
                .Paint(
                    (middle, _, _) =>
                        (int)MathF.Floor((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * ribs) % 2 == 0
                            ? color
                            : Color.Lerp(color, Color.White, 0.25f)
                ) + carver.Prism(4, 0.04f, size * 1.3f, cut: 0).Move(0, -size * 0.75f, 0).Paint(Palette.Wood);
    }

    /// <summary>Washing day: long cloths on lines between bamboo poles.</summary>
    public static void Washing(PieceMaker piece)
    {
        // Each row stands 2.2 behind the last and 0.35 higher, so that the cloths at the back show
        // above those in front. The poles rise 0.2 above the line.
        var carver = piece.Carver;
        for (int row = 0; row < 3; row++)
        {
            float z = (row - 1) * 2.2f,
                height = 2.9f + row * 0.35f;
            foreach (int side in (int[])[-1, 1])
                piece.Add(carver.Prism(5, 0.07f, height + 0.2f, 0.05f, 0).Paint("B8A04A"), side * 2.7f, 0, z);
            piece.Add(carver.Limb(new(-2.7f, height, z), new(2.7f, height, z), 0.025f, 0.025f, 3).Paint("5A4630"));
            for (int i = 0; i < 3; i++)
            {
                float width = carver.Between(1f, 1.4f),
                    length = carver.Between(1.3f, 2.1f);
                // A block stands on its origin, so height - length brings its upper edge to the
                // line. Sway gets 0 there and 0.16 at the hem, which keeps the cloth pinned while
                // it blows. At 1.65 apart and at most 1.4 wide, the cloths do not touch.
                piece.Add(
                    carver.Block(width, length, 0.04f, 0).Paint(_dyes[(row * 2 + i) % _dyes.Length]).Sway(p => 0.16f * (1 - p.Y / length)),
                    (i - 1) * 1.65f,
                    height - length,
                    z
                );
            }
        }
        piece.Add(
            (Folk.Person(carver, "E8902C", "3A2A24", 0) + Folk.Arm(carver, new(0.2f, 1.3f, 0.3f), "E8902C")).Scale(1.15f),
            -0.6f,
            0,
            -3,
            200
        );
        piece.Add(carver.Revolve(8, (0.4f, 0), (0.55f, 0.45f)).Paint("C4935C"), 0.5f, 0, -3.1f);
    }

    /// <summary>A market stall below a striped awning, heaped with fruit.</summary>
    public static void Market(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The back posts are 3 high and the front ones 2.3, which gives the slope that the awning
        // follows with its tilt of 16 degrees.
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(carver.Prism(4, 0.09f, 3, cut: 0).Paint(Palette.Wood), side * 2.1f, 0, 1);
            piece.Add(carver.Prism(4, 0.09f, 2.3f, cut: 0).Paint(Palette.Wood), side * 2.1f, 0, -1.2f);
        }
        // The strips are exactly as wide as their spacing, so they form one awning 4.68 wide with
        // colours in turn.
        for (int i = 0; i < 6; i++)
            piece.Add(
                carver.Block(0.78f, 0.09f, 2.9f, 0).Turn(0, -16).Paint(i % 2 == 0 ? "2FA8A0" : "FFE2A0"),
                (i - 2.5f) * 0.78f,
                2.62f,
                -0.2f
            );
        string[] fruits = ["F08A24", "E85A7A", "9CC22C", "FFC733"];
        for (int i = 0; i < 4; i++)
        {
            float x = (i - 1.5f) * 1.05f;
            piece.Add(carver.Slab(0.98f, 0.75f, 1, 0.05f).Turn(0, -14).Paint(carver.Tint("A9743E")), x, 0, -0.9f);
            // Three fruits in each of two rows. The whole-number division k / 3 gives the row: the
            // second lies 0.12 higher and 0.32 further back, to follow the tilt of the crate. One
            // crate holds one kind of fruit.
            for (int k = 0; k < 6; k++)
                piece.Add(
                    carver.Ball(0.32f, 0.3f, 0.32f, 0, 0.05f).Paint(carver.Tint(fruits[i])),
                    x + (k % 3 - 1) * 0.28f,
                    0.72f + k / 3 * 0.12f,
                    -1.1f + k / 3 * 0.32f
                );
        }
        piece.Add(Folk.Person(carver, "7A4AA0", "F2D08A", 0.46f).Scale(1.3f), 0.3f, 0.15f, 0.5f);
        // Turned by 180 degrees to face the stall and its keeper from the front.
        piece.Add(Folk.Person(carver, "5A8F2E", "3A2A24", 0).Scale(1.15f), -1.1f, 0, -2.6f, 180);
    }

    /// <summary>A potter's kiln glows among his jars.</summary>
    public static void Kiln(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(
            carver
                .Revolve(9, (1.9f, 0), (1.85f, 0.9f), (1.3f, 2), (0.45f, 2.6f), (0.42f, 3.4f))
                .Paint(Color.Hex("9A5A3A"), Color.Hex("D08A5A")),
            0,
            0,
            0.8f
        );
        // The kiln's wall reaches z = -1.1 at the foot, and the glowing mouth ends at -1.17, so it
        // stays visible in front of the clay.
        piece.Add(carver.Block(0.95f, 1.1f, 0.3f, 0.08f).Paint("FF9A2E").Glow(0.9f), 0, 0.15f, -1.02f);
        piece.Add(carver.Block(1.4f, 0.25f, 0.5f, 0.05f).Paint("6A4030"), 0, 1.2f, -1.05f);
        piece.Halo(new(0, 0.8f, -1.4f), 0.9f, "FF9A3A");
        for (int i = 0; i < 9; i++)
        {
            float size = carver.Between(0.8f, 1.5f);
            // Even jars go to the left and odd ones to the right. i / 2 is a whole-number division
            // that gives both jars of a pair the same step outward and back: i = 4 and 5 both
            // stand 2.26 from the middle at z = -1.1. The ninth jar has no partner.
            piece.Add(
                carver
                    .Revolve(7, (0.16f, 0), (0.34f, 0.36f), (0.13f, 0.62f), (0.2f, 0.76f))
                    .Scale(size)
                    .Paint(carver.Tint(carver.Pick("3F7FA8", "2FA8A0", "C88A4A", "8A5A3A"))),
                (i % 2 * 2 - 1) * (1.7f + i / 2 * 0.28f),
                0,
                -2.6f + i / 2 * 0.75f
            );
        }
        piece.Add(
            (Folk.Person(carver, "4A6A8A", "3A2A24", 0) + Folk.Arm(carver, new(0.1f, 0.8f, -0.5f), "4A6A8A")).Scale(1.2f),
            0.9f,
            0,
            -2.1f,
            150
        );
    }

    /// <summary>The great drum, and somebody who beats it.</summary>
    public static void Drum(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Each cylinder is lowered by half its length before it is turned, so that it lies centred
        // on the drum's middle. The skin is narrower but longer than the barrel and shows 0.07
        // beyond it at both ends; the yellow disc shows another 0.03.
        piece.Add(
            carver.Prism(10, 1.35f, 1.7f, cut: 0.1f).Move(0, -0.85f, 0).Turn(0, 90).Paint("B8432C")
                + carver.Prism(10, 1.2f, 1.84f, cut: 0).Move(0, -0.92f, 0).Turn(0, 90).Paint("F4E2BC")
                + carver.Prism(8, 0.5f, 1.9f, cut: 0).Move(0, -0.95f, 0).Turn(0, 90).Paint("FFC733"),
            0,
            2.3f,
            0.6f
        );
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Limb(new(side * 1.7f, 0, 0.6f), new(side * 0.9f, 2.4f, 0.6f), 0.16f, 0.13f, 5).Paint(Palette.Wood));
        piece.Add(carver.Slab(4, 0.3f, 2.4f, 0.06f).Paint(carver.Tint("8A5A34")), 0, 0, 0.5f);
        piece.Add(Folk.Person(carver, "2E6FA8", "FFC733", 0).Scale(1.35f), 0, 0.2f, -1.6f, 180);
        piece.Heard("knocking", new(0, 2, 0), 0.35f);
        // The two sticks are separate moving parts with their own names, set 0.35 to each side of
        // the drummer.
        for (int i = 0; i < 2; i++)
        {
            // Modelled from the shoulder at the origin forward, so that the turns in the keys
            // swing the whole arm about the shoulder.
            var stick =
                carver.Limb(default, new(0, 0.25f, 1.05f), 0.09f, 0.05f, 4).Paint("2E6FA8")
                + carver.Ball(0.24f, 0.24f, 0.24f, 0, 0.05f).Move(0, 0.15f, 1.05f).Paint("FFF3D6");
            float late = i * 0.4f;
            // The sticks run between 10 and -60 degrees in opposite phase: when one is at the
            // start of its stroke, the other is at the end. The key at 0.8 repeats the first, so
            // the beat goes round without a jump.
            piece
                .Moving("Stick" + i, 0.8f)
                .Add(
                    "Arm",
                    stick,
                    new(i * 0.7f - 0.35f, 1.35f, -1.5f),
                    null,
                    new(0, default, new(i == 0 ? 10 : -60, 0, 0)),
                    new(0.4f, default, new(i == 0 ? -60 : 10, 0, 0)),
                    new(0.8f, default, new(i == 0 ? 10 : -60, 0, 0))
                );
        }
    }

    /// <summary>A child on a swing under an old tree in bloom.</summary>
    public static void TreeSwing(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Add(carver.Limb(new(1.9f, -0.2f, 0.4f), new(1.4f, 4.2f, 0.4f), 0.42f, 0.26f, 6).Paint(carver.Tint(Palette.Wood)));
        // The branch that carries the swing; the swing's pivot at x = -1.2 and height 3.75 lies on
        // it, so both must be moved together.
        piece.Add(carver.Limb(new(1.5f, 3.5f, 0.4f), new(-2.1f, 3.9f, 0), 0.2f, 0.1f, 5).Paint(carver.Tint(Palette.Wood)));
        piece.Add(carver.Leaves(5.4f, 2.8f, 4.6f, 7, Color.Hex("C8587E"), Color.Hex("FFC4D2")), 0.3f, 3.9f, 0.4f);
        for (int i = 0; i < 8; i++)
            piece.Add(carver.Prism(5, 0.12f, 0.03f, cut: 0).Paint("FFB4C4"), carver.Between(-2.5f, 2.5f), 0.02f, carver.Between(-2.5f, 2f));
        // Modelled hanging below the origin, because the origin becomes the pivot. Twice applies
        // to the rope alone, before seat and child are added. The seat hangs 2.85 down, which
        // leaves it 0.9 above the ground.
        var seat =
            carver.Limb(new(0.35f, 0, 0), new(0.35f, -2.8f, 0), 0.02f, 0.02f, 3).Paint("E8D4A0").Twice()
            + carver.Block(0.9f, 0.07f, 0.35f, 0).Move(0, -2.85f, 0).Paint(Palette.Wood)
            + Folk.Person(carver, "FFC733", "3A2A24", 0).Move(0, -2.8f, 0);
        piece.Moving("Swing", 2.6f).Swing("Child", seat, new(-1.2f, 3.75f, 0), new(34, 0, 0));
        piece.Flurry(new(0, 4, 0), Greenery.Leaves);
    }

    /// <summary>Villagers bathe in a warm spring between rocks.</summary>
    public static void Spring(PieceMaker piece)
    {
        var carver = piece.Carver;
        Roadsides.Paddy(piece, 0, 0.35f, 0, 4.8f, 5);
        // Eleven rocks at equal angles close the rim of the pool, a little longer in z than in x.
        // Random sizes and the small sink of 0.15 hide the regular spacing.
        for (int i = 0; i < 11; i++)
        {
            float size = carver.Between(0.9f, 1.5f),
                turn = i * MathF.Tau / 11;
            piece.Add(
                carver.Rock(size, size * 0.8f, size, 7).Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "B8B09A" : "7C7468", 0.05f)),
                MathF.Sin(turn) * 2.7f,
                -0.15f,
                MathF.Cos(turn) * 2.9f
            );
        }
        // Bathers are only a trunk, a head and a folded cloth, set low so that the water hides the
        // missing rest.
        foreach (
            var (x, z, skin, cloth) in ((float, float, string, string)[])
                [(-0.9f, 0.5f, "E8B088", "FFF4E4"), (0.8f, 1, "D8A078", "FFE08A"), (0.3f, -0.8f, "F0C09A", "9AD8E8")]
        )
            piece.Add(
                carver.Ball(0.7f, 0.6f, 0.5f, 0, 0.04f).Paint(skin)
                    + carver.Ball(0.46f, 0.46f, 0.44f, 0, 0.04f).Move(0, 0.5f, 0).Paint(skin)
                    + carver.Slab(0.4f, 0.12f, 0.3f, 0.03f).Move(0, 0.95f, 0).Paint(cloth),
                x,
                0.15f,
                z
            );
        var steam = carver.Ball(0.9f, 0.7f, 0.9f).Paint(Color.Hex("F6FFFC")).Glow(0.5f);
        // The puff starts almost flat, has its full height after one second, then rises to 3.4 and
        // flattens again by the fourth. Being so thin at both ends hides the jump back to the
        // start.
        piece
            .Moving("Steam", 4)
            .Add(
                "Puff",
                steam.Scale(0.8f),
                new(-1.3f, 0.6f, 1.6f),
                null,
                new(0, Height: 0.05f),
                new(1, new(0.1f, 0.6f, 0)),
                new(4, new(0.6f, 3.4f, 0), Height: 0.05f)
            );
        piece.Add(
            carver.Prism(5, 0.08f, 2.4f, cut: 0).Paint("B8A04A") + carver.Block(1.1f, 0.8f, 0.06f, 0).Move(0, 1.5f, -0.1f).Paint("2E6FA8"),
            -2.6f,
            0,
            -2.9f
        );
    }

    /// <summary>Goats have climbed everything that can be climbed; one looks up.</summary>
    public static void Goats(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Sunk by 0.1 so that no gap shows below an uneven rock. Upward faces turn to grass, the
        // others to stone.
        void Rock(float x, float z, float size, float height) =>
            piece.Add(
                carver.Rock(size, height, size, 8).Paint((_, normal, _) => carver.Tint(normal.Y > 0.6f ? "A8B06A" : "8A7A66", 0.05f)),
                x,
                -0.1f,
                z
            );
        Rock(0.4f, 0.8f, 2.8f, 2.4f);
        Rock(-1.6f, -0.8f, 1.9f, 1.2f);
        Rock(1.9f, -1.5f, 1.5f, 0.8f);
        // Goats on rocks stand 0.15 to 0.2 below the rock's given height: this one at 0.95 on a
        // rock that ends at 1.1. The rough surface would otherwise leave its feet in the air.
        piece.Add(Goat(carver, "F4EAD6") + GoatHead(carver, "F4EAD6").Move(0, 0.95f, -0.55f), -1.6f, 0.95f, -0.8f, -30);
        piece.Add(Goat(carver, "8A6A50") + GoatHead(carver, "8A6A50").Move(0, 0.95f, -0.55f), 2, 0.55f, -1.5f, 40);
        // This one stands on the ground and grazes: its head sits at 0.6 instead of 0.95 and is
        // tilted.
        piece.Add(Goat(carver, "E8D8BC") + GoatHead(carver, "E8D8BC").Turn(0, 50).Move(0, 0.6f, -0.6f), -0.3f, 0, -3, 70);
        // Has no head here, since its head moves and is added below.
        piece.Add(Goat(carver, "F4EAD6").Scale(1.3f), 0.4f, 2.1f, 0.8f);
        // The neck has to match the body, which is scaled by 1.3: 2.1 + 0.95 * 1.3 gives about
        // 3.35, and 0.8 - 0.55 * 1.3 about 0.1. Pairs of equal keys hold a pose, so the goat looks
        // aside until 1.4, lifts its head by 1.9, and returns between 3.4 and 4.
        piece
            .Moving("Goat", 4)
            .Add(
                "Head",
                GoatHead(carver, "F4EAD6").Scale(1.3f),
                new(0.4f, 3.35f, 0.1f),
                null,
                new(0, default, new(0, -40, 0)),
                new(1.4f, default, new(0, -40, 0)),
                new(1.9f, default, new(-12, 25, 0)),
                new(3.4f, default, new(-12, 25, 0)),
                new(4, default, new(0, -40, 0))
            );
    }

    /// <summary>
    /// Body, legs and tail without a head, so that each goat can hold its head in its own way. The
    /// legs of one side are mirrored by Twice and painted three quarters as bright as the hide.
    /// </summary>
    static Shape Goat(Carver carver, string hide) =>
        carver.Limb(new(0, 0.72f, -0.4f), new(0, 0.7f, 0.5f), 0.3f, 0.28f, 6).Paint(carver.Tint(hide))
        + (carver.Block(0.11f, 0.6f, 0.12f, 0).Move(0.16f, 0, -0.35f) + carver.Block(0.11f, 0.6f, 0.12f, 0).Move(0.16f, 0, 0.4f))
            .Twice()
            .Paint(Color.Hex(hide) * 0.75f)
        + carver.Block(0.12f, 0.2f, 0.16f, 0).Move(0, 0.85f, 0.6f).Paint(hide);

    /// <summary>Turns about its neck.</summary>
    static Shape GoatHead(Carver carver, string hide) =>
        carver.Block(0.26f, 0.3f, 0.48f, 0.05f).Move(0, -0.05f, -0.2f).Paint(carver.Tint(hide))
        + carver.Prism(4, 0.05f, 0.22f, 0.01f, 0).Move(0, -0.28f, -0.34f).Paint("FFF8E8")
        + carver
            .Tube([new(0.08f, 0.22f, -0.1f), new(0.14f, 0.46f, 0), new(0.17f, 0.5f, 0.22f)], t => 0.055f - 0.045f * t, 4)
            .Paint("5A4A3A")
            .Twice();

    /// <summary>A panda sits in its bamboo and chews.</summary>
    public static void Panda(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The stems stay behind z = 0.9, while the panda sits at -0.7, so none of them hides it.
        for (int i = 0; i < 15; i++)
        {
            float x = carver.Between(-2.8f, 2.8f),
                z = carver.Between(0.9f, 3.4f),
                height = carver.Between(4f, 6.5f);
            Bamboo(piece, x, 0, z, height);
        }
        Color white = Color.Hex("F6F2E8"),
            black = Color.Hex("2A2A32");
        piece.Add(
            carver.Ball(1.7f, 1.7f, 1.5f, 1, 0.03f).Paint(white)
                + (
                    carver.Limb(new(0.5f, 0.3f, -0.4f), new(0.75f, 0.25f, -1.15f), 0.3f, 0.28f, 6)
                    + carver.Limb(new(0.55f, 1.25f, -0.2f), new(0.3f, 0.95f, -0.95f), 0.24f, 0.2f, 6)
                )
                    .Twice()
                    .Paint(black),
            0,
            -0.05f,
            -0.7f
        );
        // Built around the neck, so that the nodding below turns it there. Ears and eye patches
        // are made on one side, doubled and then painted together.
        var head =
            carver.Ball(1.2f, 1.05f, 1, 1, 0.03f).Move(0, -0.1f, 0).Paint(white)
            + (
                carver.Ball(0.36f, 0.36f, 0.2f, 0, 0.04f).Move(0.45f, 0.78f, 0)
                + carver.Ball(0.3f, 0.36f, 0.2f, 0, 0.04f).Move(0.26f, 0.3f, -0.42f)
            )
                .Twice()
                .Paint(black)
            + carver.Ball(0.18f, 0.12f, 0.14f, 0, 0).Move(0, 0.18f, -0.56f).Paint(black);
        // Nods and tilts from one side to the other and back in 1.6 seconds; the last key equals
        // the first.
        piece
            .Moving("Panda", 1.6f)
            .Add(
                "Head",
                head,
                new(0, 1.5f, -0.85f),
                null,
                new(0, default, new(6, 0, -5)),
                new(0.8f, default, new(-4, 0, 5)),
                new(1.6f, default, new(6, 0, -5))
            );
        // The stem it chews passes just in front of the paws, which end near z = -1.65.
        piece.Add(carver.Limb(new(-0.5f, 0.7f, -1.75f), new(0.5f, 1.5f, -1.6f), 0.05f, 0.05f, 5).Paint("7CB03A"));
    }

    /// <summary>A stem with its joints, and leaves on its upper half.</summary>
    public static void Bamboo(PieceMaker piece, float x, float ground, float z, float height)
    {
        var carver = piece.Carver;
        float lean = carver.Between(-0.4f, 0.4f);
        // Sway grows from 0 at the ground to 0.12 at the tip, so the foot stays in place. It
        // divides by height, which must therefore be above zero.
        piece.Add(
            carver.Limb(default, new(lean, height, 0), 0.09f, 0.04f, 5).Paint(carver.Tint("8AB83E", 0.12f)).Sway(p => 0.12f * p.Y / height),
            x,
            ground,
            z
        );
        // The tufts sit at 0.55, 0.72 and 0.89 of the height and move sideways by a similar share
        // of lean, so they follow the slanting stem. They sway as far as its tip.
        for (int i = 0; i < 3; i++)
            piece.Add(
                carver
                    .Ball(carver.Between(0.9f, 1.5f), 0.55f, carver.Between(0.8f, 1.2f))
                    .Paint(Color.Hex("4E8A2C"), Color.Hex("A8CC4A"))
                    .Sway(0.12f),
                x + lean * (0.6f + i * 0.15f) + carver.Between(-0.3f, 0.3f),
                ground + height * (0.55f + i * 0.17f),
                z
            );
    }

    /// <summary>A scarecrow that frightens nobody.</summary>
    public static void Scarecrow(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Five strips of grain, 1.25 apart and centred on the figure. The sway grows with height,
        // so the roots hold still.
        for (int row = 0; row < 5; row++)
            piece.Add(
                carver.Slab(0.5f, 0.75f, 6.4f, 0.16f).Paint(carver.Tint("D8B23A", 0.1f)).Sway(p => p.Y * 0.08f),
                (row - 2) * 1.25f,
                -0.05f,
                0.4f
            );
        // All parts share the pole's foot as origin. Coat and hat carry their real heights in
        // their profiles, from 1 and 2.85 upwards, and so need no move.
        piece.Add(
            carver.Prism(4, 0.09f, 2.6f, cut: 0).Paint(Palette.Wood)
                + carver.Limb(new(-1.5f, 2.1f, 0), new(1.5f, 2.1f, 0), 0.07f, 0.07f, 4).Paint(Palette.Wood)
                + carver.Revolve(6, (0.75f, 1), (0.5f, 1.9f), (0.25f, 2.3f)).Paint("2E6FA8")
                + carver.Block(0.8f, 0.5f, 0.3f, 0.05f).Move(0.95f, 1.75f, 0).Paint("2E6FA8").Twice()
                + carver.Ball(0.8f, 0.75f, 0.75f, 0, 0.05f).Move(0, 2.3f, 0).Paint("E8CC8A")
                + carver.Revolve(8, (0.95f, 2.85f), (0.4f, 3), (0.1f, 3.55f)).Paint("C88A2E")
                + carver.Block(0.1f, 0.12f, 0.06f, 0).Move(0.16f, 2.65f, -0.38f).Paint("2A2018").Twice(),
            0,
            0,
            -0.8f
        );
        // Three crows sit on the arms, whose middle is at 2.1, and one on the tip of the hat at
        // 3.55. The beak is an upright prism turned to point forward.
        foreach (var (x, y) in ((float, float)[])[(-1.35f, 2.2f), (1.1f, 2.2f), (1.45f, 2.2f), (0.1f, 3.5f)])
            piece.Add(
                carver.Ball(0.26f, 0.26f, 0.42f, 0, 0.05f).Paint("3A3A4A")
                    + carver.Prism(4, 0.05f, 0.14f, 0.01f, 0).Turn(0, -90).Move(0, 0.15f, -0.2f).Paint("FFB02E"),
                x,
                y,
                -0.8f,
                carver.Between(-40f, 40)
            );
    }

    /// <summary>A dragon of cloth on sticks; who carries it learns the steps.</summary>
    public static void Dragon(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The line of the dragon for t from 0 to 1: it winds 1.9 to each side, bobs by 0.35 around
        // a height of 2 and runs from z = -2.6 to 4.4. Body, spines, bearers and head all ask it
        // for their places, so a change here moves them together.
        Vector3 At(float t) => new(1.9f * MathF.Sin(t * 7), 2 + 0.35f * MathF.Sin(t * 12), -2.6f + t * 7);
        // Fifteen points, as i / 14 runs from 0 to 1, and a radius that shrinks from 0.5 to 0.18.
        // The belly is tested first; the back is banded along z, with bands about 0.45 long, and
        // adding 20 keeps the number positive.
        piece.Add(
            carver
                .Tube([.. Enumerable.Range(0, 15).Select(i => At(i / 14f))], t => 0.5f - 0.32f * t, 6)
                .Paint(
                    (middle, normal, _) =>
                        normal.Y < -0.3f ? Color.Hex("FFE08A")
                        : (int)MathF.Floor(middle.Z * 2.2f + 20) % 2 == 0 ? Color.Hex("2FA86A")
                        : Color.Hex("1E8A7A")
                )
        );
        // The spines' offset drops by 0.02 each, as the body thins: 0.42 against a radius of 0.5
        // at the neck, 0.16 against 0.2 at the tail. Their feet thus stay just inside the cloth.
        for (int i = 0; i < 14; i++)
            piece.Add(
                carver.Revolve(4, (0.16f, 0), (0.01f, 0.4f)).Paint("FFC733"),
                At(i / 14f).X,
                At(i / 14f).Y + 0.42f - i * 0.02f,
                At(i / 14f).Z
            );
        string[] coats = ["FFC733", "E8603A", "2E6FA8", "FFC733"];
        for (int i = 0; i < 4; i++)
        {
            // Bearers stand at 0.12, 0.38, 0.64 and 0.9 of the length. Only x and z come from the
            // line, since their feet stay on the ground; the stick then joins the hand to the
            // point above.
            var at = At(0.12f + i * 0.26f);
            piece.Add(Folk.Person(carver, coats[i], "3A2A24", 0).Scale(1.15f), at.X, 0, at.Z);
            piece.Add(carver.Limb(new(at.X + 0.2f, 0.7f, at.Z - 0.2f), at, 0.04f, 0.04f, 4).Paint(Palette.Wood));
        }
        var head =
            carver.Block(1.1f, 0.75f, 1.2f, 0.18f).Move(0, -0.2f, -0.4f).Paint("2FA86A")
            + carver.Block(0.9f, 0.2f, 0.9f, 0.06f).Move(0, -0.38f, -0.6f).Paint("C23A22")
            + carver.Ball(0.34f, 0.34f, 0.3f, 0, 0).Move(0.33f, 0.35f, -0.8f).Paint("FFF4E4").Twice()
            + carver.Ball(0.16f, 0.16f, 0.16f, 0, 0).Move(0.33f, 0.44f, -0.95f).Paint("1A1A22").Twice()
            + carver
                .Tube([new(0.3f, 0.5f, -0.2f), new(0.55f, 0.95f, 0.1f), new(0.5f, 1.2f, 0.5f)], t => 0.12f - 0.1f * t, 5)
                .Paint("FFC733")
                .Twice();
        // The pivot lies 0.2 in front of the first point of the body, so the neck stays covered
        // while the head swings.
        piece.Moving("Dragon", 2).Swing("Head", head, At(0) - Vector3.UnitZ * 0.2f, new(14, 24, 8));
    }

    /// <summary>Even a beast needs a day off: it sits under an umbrella and has tea.</summary>
    public static void BeastAtTea(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color fur = Color.Hex("6A4A8A"),
            light = Color.Hex("9A74B8");
        // The upper cloth is 0.02 thicker and 0.25 smaller on each side, which leaves the yellow
        // one visible as a border.
        piece.Add(carver.Slab(4.2f, 0.06f, 3.6f, 0.02f).Paint("FFC733") + carver.Slab(3.7f, 0.08f, 3.1f, 0.02f).Paint("2FA8A0"));
        piece.Add(Umbrella(carver, "F27BA8", 2.3f).Turn(0, 0, -8), 0.9f, 3.4f, 0.8f);
        // The umbrella's own stick reaches only 0.75 * 2.3, about 1.7, below its middle, so this
        // pole carries it down to the ground.
        piece.Add(carver.Prism(5, 0.06f, 3.4f, cut: 0).Paint(Palette.Wood), 1.1f, 0, 0.8f);
        var body =
            carver.Leaves(2.5f, 2.4f, 2.1f, 7, fur, light, 0, 0.03f)
            + (
                carver.Limb(new(0.8f, 0.4f, -0.5f), new(1, 0.3f, -1.35f), 0.4f, 0.36f, 6)
                + carver.Limb(new(1, 1.6f, -0.3f), new(0.6f, 1.1f, -1.25f), 0.3f, 0.24f, 6)
            )
                .Twice()
                .Paint(carver.Tint(fur));
        piece.Add(body, -0.5f, 0.02f, 0.3f);
        // The cup stays still between the paws; it is the head that comes down to it.
        piece.Add(carver.Revolve(8, (0.2f, 0), (0.36f, 0.3f)).Paint("F4F0E0"), -0.4f, 1.15f, -1.15f);
        var head =
            carver.Leaves(1.6f, 1.3f, 1.3f, 5, fur, light, 0, 0.02f).Move(0, -0.2f, 0)
            + carver.Block(0.9f, 0.45f, 0.5f, 0.1f).Move(0, -0.05f, -0.75f).Paint("C8A0C8")
            + carver.Block(0.24f, 0.12f, 0.1f, 0.02f).Move(0.32f, 0.55f, -0.72f).Paint(Palette.Magic).Glow().Twice()
            + carver
                .Tube([new(0.55f, 0.7f, 0), new(1.15f, 0.85f, 0), new(1.3f, 1.4f, -0.1f)], t => 0.2f - 0.17f * t, 5)
                .Paint("EAD9AE")
                .Twice();
        // The head dips to the cup by 1.2 and stays there until 2, then rises and looks aside from
        // 2.6 to 4. The first and last keys are both the rest pose, so the round of five seconds
        // closes.
        piece
            .Moving("Beast", 5)
            .Add(
                "Head",
                head,
                new(-0.5f, 2.2f, -0.25f),
                null,
                new(0),
                new(1.2f, default, new(12, 0, 0)),
                new(2, default, new(12, 0, 0)),
                new(2.6f, default, new(-6, 14, 0)),
                new(4, default, new(-6, 14, 0)),
                new(5)
            );
        // The pot is lifted by 0.5, the height of the little table it stands on.
        piece.Add(carver.Slab(1, 0.5f, 0.8f, 0.05f).Paint(Palette.Wood) + TeaThings.Pot(carver).Scale(1.6f).Move(0, 0.5f, 0), 1, 0, -1);
    }
}
