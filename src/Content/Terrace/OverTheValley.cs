/*
 * Builds the sights beside the road where there is no ground at its level, so supports, ropes and
 * trunks run far below zero to hide their ends. Each public method carves shapes with the Carver
 * of its PieceMaker and adds them at once, or hands them to a mover that has a name and a period
 * in seconds. Movement is given as Swing, as a function of t that yields a key, or as a list of
 * keys. The functions use whole sine and cosine cycles, so that they end where they began. Crane
 * is the one private helper and serves Cranes alone.
 */
namespace Content;

/// <summary>What flies or rises beside the road where the land falls away. The origin is as high as the road.</summary>
static class OverTheValley
{
    /// <summary>A balloon of patched silk goes up and down on its rope.</summary>
    public static void Balloon(PieceMaker piece)
    {
        var carver = piece.Carver;
        const int stripes = 10;
        // Five silks on ten stripes: the row of colours fits exactly twice, so it also continues
        // where the stripes meet. Another number of silks should divide the number of stripes.
        string[] silks = ["FFC733", "2FA8A0", "F4EAD0", "E8703A", "2E6FA8"];
        // The stripe comes from the angle about the upright axis. Atan2 divided by a full turn
        // lies between -0.5 and 0.5, and the added 1 keeps the index from being negative: at -90
        // degrees, (-0.25 + 1) * 10 = 7.5 gives stripe 7 and, modulo 5, silk 2.
        var balloon =
            carver
                .Revolve(stripes, (0.5f, 2.2f), (1.5f, 3.4f), (1.85f, 4.7f), (1.5f, 5.8f), (0.5f, 6.5f))
                .Paint(
                    (middle, _, _) => Color.Hex(silks[(int)((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * stripes) % silks.Length])
                )
            + carver.Revolve(6, (0.5f, 0), (0.62f, 0.65f)).Paint("A9743E")
            + carver.Limb(new(0.45f, 0.6f, 0), new(0.5f, 2.4f, 0), 0.025f, 0.025f, 3).Paint("5A4630").Twice()
            + Folk.Person(carver, "E8452E", "F2D08A", 0.34f).Scale(0.9f).Move(0, 0.25f, 0);
        // The rope belongs to the moving shape and travels with it; its lower end, 9 below, is far
        // enough down for that. Sideways and upward motion share one sine, so the path is a
        // slanting line. The tilt follows the cosine: 4 degrees in the middle of the path, none at
        // its ends.
        piece
            .Moving("Balloon", 9)
            .Add("Balloon", balloon + carver.Limb(default, new(0, -9, 0), 0.03f, 0.03f, 3).Paint("E8D4A0"), new(0, 0.5f, 0), t =>
                new(t, new(0.3f * MathF.Sin(t * MathF.Tau), 1.1f * MathF.Sin(t * MathF.Tau), 0), new(0, 0, 4 * MathF.Cos(t * MathF.Tau)))
            );
    }

    /// <summary>A slender tower that grows out of the haze, storey upon storey.</summary>
    public static void Pagoda(PieceMaker piece)
    {
        var carver = piece.Carver;
        Masonry.Deep(piece, carver.Prism(6, 1.9f, Masonry.Depth, 1.6f), carver.Tint(Palette.OldStone), 0, -2, 0);
        for (int i = 0; i < 6; i++)
        {
            // Six storeys from -2 up to 6.75, their width falling from 1.5 to 0.85.
            float y = -2 + i * 1.75f,
                width = 1.5f - i * 0.13f;
            piece.Add(carver.Prism(6, width, 1.3f, cut: 0).Paint(carver.Tint("E8D0A0")), 0, y, 0);
            // The roof sizes are multiples of the width, so each roof fits its storey. It starts
            // at 1.2 and is 0.62 high, which ends at 1.82 and thus reaches 0.07 into the next
            // storey, 1.75 further up.
            piece.Add(
                carver
                    .Revolve(6, (width * 1.65f, 0), (width * 1.15f, 0.3f), (width * 0.8f, 0.62f))
                    .Paint(Color.Hex("1F6A74"), Color.Hex("3FB8A4")),
                0,
                y + 1.2f,
                0
            );
            // The flat side of a hexagon is 0.866 of its corner radius from the middle, so 0.88
            // lets the window stand out a little from the wall at every width.
            piece.Add(carver.Block(0.4f, 0.6f, 0.1f, 0).Paint("FFB84A").Glow(0.7f), 0, y + 0.35f, -width * 0.88f);
        }
        // This height is written out, not derived: the top roof ends at 6.75 + 1.2 + 0.62 = 8.57.
        // Change it along with the number or height of the storeys.
        piece.Add(carver.Revolve(6, (0.5f, 0), (0.12f, 0.5f), (0.25f, 0.8f), (0.02f, 1.7f)).Paint(Palette.Gold), 0, 8.6f, 0);
    }

    /// <summary>A giant of stone who has stood in the valley up to his chest for a thousand years.</summary>
    public static void Giant(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color stone = Color.Hex("A0937C");
        // The shoulders lie at 2.2, the height at which the nest is placed below, and the head
        // starts just above them at 2.3. The three belong together.
        Masonry.Deep(piece, carver.Slab(4, Masonry.Depth + 2, 2.6f, 0.6f), stone, 0, 2.2f, 0.6f);
        foreach (int side in (int[])[-1, 1])
            Masonry.Deep(piece, carver.Slab(1.2f, Masonry.Depth, 1.5f, 0.3f), stone * 0.92f, side * 2.6f, 1.7f, 0.6f);
        piece.Add(
            carver.Block(2.4f, 2.7f, 2.3f, 0.4f).Paint((_, normal, _) => carver.Tint(normal.Y > 0.8f ? Palette.Moss : stone, 0.05f))
                + carver.Block(0.55f, 1.1f, 0.5f, 0.1f).Move(0, 0.75f, -1.25f).Paint(stone * 0.95f)
                + carver.Block(0.6f, 0.26f, 0.14f, 0.03f).Move(0.6f, 1.5f, -1.16f).Paint(Palette.Magic).Glow().Twice()
                + carver.Slab(2.8f, 0.5f, 2.7f, 0.12f).Move(0, 2.6f, 0).Paint(Palette.Gold),
            0,
            2.3f,
            0.5f
        );
        // Birds nest on his shoulder.
        piece.Add(
            carver.Revolve(8, (0.3f, 0), (0.55f, 0.3f)).Paint("8A6A3A")
                + carver.Ball(0.36f, 0.4f, 0.5f, 0, 0.05f).Move(0, 0.2f, 0).Paint("F4F0E0"),
            1.5f,
            2.2f,
            -0.2f
        );
    }

    /// <summary>Cranes have their nests on a dead tree that reaches up to the road.</summary>
    public static void Cranes(PieceMaker piece)
    {
        var carver = piece.Carver;
        var bark = Color.Hex("8A7A6A");
        piece.Add(carver.Limb(new(0, -11, 0), new(0.3f, 2.4f, 0), 0.55f, 0.3f, 6).Paint(bark));
        // The ends of the three branches. The same points carry the nests and the cranes, so
        // moving a point here moves all that rests on it.
        ReadOnlySpan<Vector3> ends = [new(-1.9f, 4.2f, 0.4f), new(1.8f, 3.6f, -0.5f), new(0.2f, 5.6f, 0.3f)];
        foreach (var end in ends)
        {
            piece.Add(carver.Limb(new(0.3f, 2, 0), end, 0.2f, 0.1f, 5).Paint(bark));
            piece.Add(carver.Revolve(8, (0.3f, -0.05f), (0.7f, 0.28f)).Paint("9A7A42"), end.X, end.Y, end.Z);
        }
        // Only the first two cranes stand still; the third gets a motion below. Adding 0.2 puts
        // their feet inside the nest, whose edge is at 0.28. The turn depends on the side of the
        // tree, so the two look different ways.
        foreach (var end in ends[..2])
            piece.Add(Crane(carver), end.X, end.Y + 0.2f, end.Z, end.X > 0 ? 40 : -40);
        // The feet of the crane are at its origin, so it sways about the place where it stands and
        // does not slide out of the nest.
        piece.Moving("Crane", 3).Swing("Crane", Crane(carver), ends[2] + new Vector3(0, 0.2f, 0), new(6, 22, 0));
    }

    /// <summary>
    /// Makes a new crane, feet at height 0 and beak towards negative z. The turn of -90 degrees
    /// lays the upright beak flat, and must come before the move to the head. Twice belongs to the
    /// last prism alone, the leg.
    /// </summary>
    static Shape Crane(Carver carver) =>
        carver.Limb(new(0, 0.75f, -0.25f), new(0, 0.85f, 0.55f), 0.28f, 0.12f, 6).Paint("F8F6EE")
        + carver.Block(0.3f, 0.2f, 0.4f, 0.04f).Move(0, 0.75f, 0.6f).Paint("2A2A32")
        + carver.Tube([new(0, 0.9f, -0.35f), new(0, 1.35f, -0.6f), new(0, 1.75f, -0.45f)], t => 0.1f - 0.03f * t, 5).Paint("F8F6EE")
        + carver.Ball(0.24f, 0.24f, 0.3f, 0, 0).Move(0, 1.68f, -0.5f).Paint("E8452E")
        + carver.Prism(4, 0.05f, 0.4f, 0.01f, 0).Turn(0, -90).Move(0, 1.78f, -0.6f).Paint("3A3A3A")
        + carver.Prism(4, 0.03f, 0.7f, cut: 0).Move(0.1f, 0, 0).Paint("3A3A3A").Twice();

    /// <summary>A hermit's hut on a needle of rock, with a ladder that nobody would climb.</summary>
    public static void Hermit(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Upward faces are green; the others blend from dark to light as they rise. The share (Y +
        // 13) / 14 is 0 at the foot of the rock at -13 and 1 at height 1, so both numbers depend
        // on the lowest point of the profile.
        piece.Add(
            carver
                .Revolve(7, (2.6f, -13), (1.7f, -6), (1.9f, -1), (1.5f, 1.6f))
                .Paint(
                    (middle, normal, _) =>
                        carver.Tint(
                            normal.Y > 0.7f
                                ? Color.Hex("8C9646")
                                : Color.Lerp(Color.Hex("705D4A"), Color.Hex("B8986A"), (middle.Y + 13) / 14),
                            0.06f
                        )
                )
        );
        // A prism of four sides has its corners on the axes, and Turn(45) brings its edges
        // parallel to the walls. The hut stands at 1.55, slightly sunk into the top of the rock at
        // 1.6.
        piece.Add(
            carver.Slab(1.8f, 1.5f, 1.6f, 0.06f).Paint("D9C39A")
                + carver.Prism(4, 1.75f, 1.2f, 0.2f, 0).Turn(45).Move(0, 1.4f, 0).Paint(Color.Hex("8A4A26"), Color.Hex("D98A3C"))
                + carver.Block(0.5f, 0.9f, 0.1f, 0).Move(0.2f, 0.1f, -0.8f).Paint("FFB84A").Glow(0.7f),
            0.2f,
            1.55f,
            0.2f
        );
        // Nine rungs from -3.2 to 1.2. Their z grows by 0.03 a step to follow the lean of the two
        // rails, which go from -1.95 to -1.6. At 0.7 wide they reach across both rails, 0.33 to
        // each side of x -0.5.
        for (int i = 0; i < 9; i++)
            piece.Add(carver.Block(0.7f, 0.07f, 0.07f, 0).Paint(Palette.Wood), -0.5f, -3.2f + i * 0.55f, -1.85f + i * 0.03f);
        foreach (int side in (int[])[-1, 1])
            piece.Add(
                carver
                    .Limb(new(-0.5f + side * 0.33f, -3.6f, -1.95f), new(-0.5f + side * 0.33f, 1.9f, -1.6f), 0.05f, 0.05f, 4)
                    .Paint(Palette.Wood)
            );
        piece.Add(carver.Leaves(2, 1.1f, 1.4f, 4, Color.Hex("1F5230"), Color.Hex("6FA83A")), -1.1f, 3.4f, 0.7f);
        piece.Add(carver.Limb(new(-0.9f, 1.4f, 0.8f), new(-1.1f, 3.7f, 0.7f), 0.12f, 0.08f, 5).Paint(Palette.Wood));
        piece.Add(Folk.Person(carver, "E8A02C", "F4F0E0", 0), -0.8f, 1.6f, -0.8f);
    }

    /// <summary>A long kite like a dragon winds in the air; its line leads down to somebody in the valley.</summary>
    public static void DragonKite(PieceMaker piece)
    {
        var carver = piece.Carver;
        const int parts = 6;
        const float seconds = 4;
        string[] silks = ["FFC733", "E8603A"];
        var kite = piece.Moving("Kite", seconds);
        for (int i = 0; i < parts; i++)
        {
            // The discs shrink from 1.1 at the head to 0.5 at the tail. More than nine further
            // parts would bring the size below zero.
            float size = 1.1f - i * 0.12f;
            var disc =
                carver.Prism(9, size * 0.75f, 0.1f, cut: 0).Turn(0, 90).Paint(silks[i % 2])
                + carver.Block(size * 2.2f, 0.06f, 0.06f, 0).Paint("FFF3D6")
                + carver.Ball(0.2f, 0.2f, 0.1f, 0, 0).Move(size * 1.1f, -0.1f, 0).Paint("2FA8A0").Twice();
            // Only the first disc becomes a head, with eyes and horns; the pupils are set further
            // forward than the whites so that they are not covered.
            if (i == 0)
                disc +=
                    carver.Ball(0.36f, 0.36f, 0.2f, 0, 0).Move(0.3f, 0.05f, -0.14f).Paint("FFF4E4").Twice()
                    + carver.Ball(0.16f, 0.16f, 0.1f, 0, 0).Move(0.3f, 0.14f, -0.26f).Paint("1A1A22").Twice()
                    + carver.Revolve(4, (0.14f, 0.6f), (0.02f, 1.3f)).Turn(0, 0, -18).Paint("2FA86A").Twice();
            // Each part repeats the motion of the head 0.16 of a cycle later, 0.8 for the last,
            // which makes the wave run along the body. The variable is declared inside the loop so
            // that every function keeps its own value; a function that used i would see the one
            // counter that the loop goes on changing.
            float late = i * 0.16f;
            // Sine sideways and cosine upwards lead each part round an ellipse, 0.9 wide and 0.6
            // high to each side. The names have to differ, as all the parts belong to one mover.
            kite.Add("Part" + i, disc, new(0, 3.4f + i * 0.12f, -2.2f + i * 0.85f), t =>
                new(
                    t,
                    new(0.9f * MathF.Sin((t - late) * MathF.Tau), 0.6f * MathF.Cos((t - late) * MathF.Tau), 0),
                    new(0, 0, 16 * MathF.Cos((t - late) * MathF.Tau))
                )
            );
        }
        // The line starts near the resting place of the head, at 3.4 and z -2.2, and ends deep in
        // the valley.
        piece.Rope(carver.Limb(new(0, 3.2f, -2.1f), new(0.8f, -9, 2), 0.025f, 0.025f, 3).Paint("FFF3D6"));
    }

    /// <summary>Tall bamboo reaches up from below, and sways.</summary>
    public static void BambooGrove(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The feet are at -9, far below the road, and the stalks are scattered over an area 5.2
        // wide and 7.2 long.
        for (int i = 0; i < 16; i++)
            Villagers.Bamboo(piece, carver.Between(-2.6f, 2.6f), -9, carver.Between(-3.6f, 3.6f), carver.Between(12.5f, 16));
    }

    /// <summary>A house in the crown of a giant tree.</summary>
    public static void TreeHouse(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The trunk thins from 1.1 at its foot to 0.6 at the top, at height 2, above which the
        // branches and the platform take over.
        piece.Add(
            carver.Tube([new(0, -12, 0.5f), new(0.3f, -4, 0.4f), new(0, 2, 0)], t => 1.1f - 0.5f * t, 7).Paint(carver.Tint("7A5A40"))
        );
        // Each branch ends in the middle of its crown because the same point serves both.
        foreach (var end in (Vector3[])[new(-1.9f, 3.6f, 0.8f), new(1.9f, 3.4f, 1), new(0, 4.4f, 2)])
        {
            piece.Add(carver.Limb(new(0, 1.2f, 0.2f), end, 0.34f, 0.16f, 5).Paint(carver.Tint("7A5A40")));
            piece.Add(carver.Leaves(3, 1.8f, 2.8f, 4, Color.Hex("2E6B28"), Color.Hex("A4C83A")), end.X, end.Y, end.Z);
        }
        // The front edge lies at z -0.4 - 1.4 = -1.8, just where the rope ladder below hangs. The
        // upper side is at 1.88, and the house at 1.85 is sunk into it slightly.
        piece.Add(carver.Slab(3.2f, 0.18f, 2.8f, 0.03f).Paint(carver.Tint("A97C4C")), 0, 1.7f, -0.4f);
        piece.Add(
            carver.Slab(1.9f, 1.5f, 1.5f, 0.05f).Paint("D9B98A")
                + carver.Roof(2.6f, 1, 2.3f, 0.14f).Move(0, 1.4f, 0).Paint(Color.Hex("1F7A74"), Color.Hex("4AC0A8"))
                + carver.Prism(8, 0.34f, 0.08f, cut: 0).Turn(0, 90).Move(0.4f, 0.85f, -0.8f).Paint("FFC15A").Glow(0.8f)
                + carver.Slab(0.5f, 1, 0.08f, 0).Move(-0.4f, 0, -0.76f).Paint("6A3A20"),
            0,
            1.85f,
            -0.1f
        );
        foreach (int side in (int[])[-1, 1])
            piece.Add(carver.Limb(new(side * 0.25f - 1, 1.8f, -1.8f), new(side * 0.25f - 1, -6, -1.8f), 0.03f, 0.03f, 3).Paint("E8D4A0"));
        // The ropes hang at x -1.25 and -0.75, and rungs of 0.55 reach just past both. The last
        // rung is at -4, while the ropes go on to -6.
        for (int i = 0; i < 10; i++)
            piece.Add(carver.Block(0.55f, 0.07f, 0.07f, 0).Paint(Palette.Wood), -1, 1.4f - i * 0.6f, -1.8f);
    }

    /// <summary>Arches that carry water from one mountain to the next; some of it is lost on the way.</summary>
    public static void Aqueduct(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Pillars stand at z -4, 0 and 4, and the arches below fill the two spaces between them.
        for (int i = 0; i < 3; i++)
            Masonry.Deep(piece, carver.Slab(1.5f, Masonry.Depth + 3, 1.1f, 0.1f), Color.Hex("B9A27D"), 0, 3, (i - 1) * 4);
        // Seven stones make each arch: they are moved out by 1.55 and then turned about the cross
        // axis from -75 to 75 degrees in steps of 25. The outer ones lie about 1.5 from the middle
        // of the arch, where the sides of the pillars begin: 2 - 0.55 = 1.45. Spacing, radius and
        // pillar depth have to agree.
        for (int i = 0; i < 2; i++)
        for (int k = 0; k < 7; k++)
            piece.Add(
                carver.Block(1.4f, 0.6f, 0.8f, 0.05f).Move(0, 1.55f, 0).Turn(0, -75 + k * 25).Paint(carver.Tint("C8B48E", 0.08f)),
                0,
                2.2f,
                i * 4 - 2
            );
        piece.Add(carver.Slab(1.9f, 0.7f, 10.4f, 0.06f).Paint(carver.Tint("B09A76")), 0, 4.1f, 0);
        // Twice comes before Paint here, so one call colours both side walls. Their inner faces
        // are at about 0.6 from the middle, which leaves just room for the water, 1.2 wide.
        piece.Add(carver.Slab(0.35f, 0.5f, 10.4f, 0.04f).Move(0.78f, 0, 0).Twice().Paint(carver.Tint("A08D70")), 0, 4.75f, 0);
        piece.Add(carver.Block(1.2f, 0.1f, 10.3f, 0).Paint(Color.Hex("7AE8DC")).Glow(0.3f), 0, 4.95f, 0);
        // The fall starts at the edge of the water, x -0.6 and height 5, bends outwards and
        // spreads from 0.16 to 0.36 on its way down to -8.
        piece.Add(
            carver
                .Tube([new(-0.6f, 5, 2), new(-1.3f, 4.6f, 2), new(-1.6f, 2, 2), new(-1.7f, -8, 2)], t => 0.16f + 0.2f * t, 5)
                .Paint(Color.Hex("D8FFFA"))
                .Glow(0.4f)
        );
        piece.Add(carver.Leaves(1.8f, 1, 2.2f, 4, Color.Hex("3F7A24"), Color.Hex("8FC22F")), 0.4f, 5, -3.4f);
    }

    /// <summary>A watchman on his tower greets everybody who runs by.</summary>
    public static void Watchtower(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The feet stand twice as far apart as the tops, so the four legs lean inwards on their
        // way up from -12.
        foreach (var (x, z) in ((float, float)[])[(-1, -1), (1, -1), (-1, 1), (1, 1)])
            piece.Add(carver.Limb(new(x * 2, -12, z * 2), new(x, 5.2f, z), 0.18f, 0.13f, 5).Paint(Palette.Wood));
        // Each brace rises by 1.6 from left to right and the next starts 2 higher, which leaves
        // 0.4 between the end of one and the start of the other.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver.Limb(new(-1.3f, -4 + i * 2, -1.25f), new(1.3f, -2.4f + i * 2, -1.25f), 0.07f, 0.07f, 4).Paint(Palette.Wood * 0.8f)
            );
        piece.Add(carver.Slab(2.9f, 0.2f, 2.9f, 0.03f).Paint("A97C4C"), 0, 2.9f, 0);
        piece.Add(carver.Prism(4, 2.6f, 1.4f, 0.15f, 0).Turn(45).Paint(Color.Hex("A8502E"), Color.Hex("F0A04A")), 0, 5.1f, 0);
        piece.Add(carver.Prism(9, 0.5f, 0.1f, cut: 0).Turn(0, 90).Paint(Palette.Gold), 0.75f, 4.2f, -1.1f);
        piece.Add(Folk.Person(carver, "2E6FA8", "F2D08A", 0.42f).Scale(1.2f), -0.25f, 3.1f, -0.5f);
        // The cloth hangs on the side of negative x, so -0.15 * X grows from almost nothing at the
        // pole to about 0.12 at the free end. Sway must follow Move, since it goes by the distance
        // from the pole. The pole itself does not sway.
        var flag =
            carver.Limb(default, new(0, 1.25f, 0), 0.04f, 0.03f, 4).Paint(Palette.Wood)
            + carver.Block(0.75f, 0.45f, 0.04f, 0).Move(-0.4f, 0.75f, 0).Paint("FFC733").Sway(p => -0.15f * p.X);
        // The foot of the pole is the origin, so the watchman's flag swings from there, as if held
        // in a hand.
        piece.Moving("Flag", 1.4f).Swing("Flag", flag, new(-1.05f, 3.7f, -0.5f), new(0, 0, 20));
    }

    /// <summary>Paper lanterns with a wish in each rise from the valley.</summary>
    public static void SkyLanterns(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] papers = ["F2902A", "E8653A", "F0B43A"];
        for (int group = 0; group < 3; group++)
        {
            // Five lanterns are joined into one shape, 1.3 apart in height and scattered at random
            // sideways. Scale stands before Move, or it would stretch the places as well. Adding
            // group to the index gives each group another order of colours.
            var lanterns = Shape.Join(
                Enumerable
                    .Range(0, 5)
                    .Select(i =>
                        (
                            carver
                                .Revolve(6, (0.22f, 0), (0.36f, 0.5f), (0.3f, 0.75f))
                                .PaintLantern(Color.Hex(papers[(i + group) % papers.Length]))
                            + carver.Prism(6, 0.25f, 0.07f, cut: 0).Paint("8A4A26")
                        )
                            .Scale(carver.Between(0.8f, 1.4f))
                            .Move(carver.Between(-2.6f, 2.6f), i * 1.3f, carver.Between(-3.5f, 3.5f))
                    )
            );
            // The groups drift by -0.4, 0 and 0.4 while they rise, so they part from each other.
            float drift = group * 0.4f - 0.4f;
            // The time of the last key equals the period, 9, 11 or 13 seconds, and the two must be
            // changed together. A group starts at -7, its top lantern at -1.8, still below the
            // road, and its lowest lantern ends at 6, 7 or 8. The longer periods make the later
            // groups slower and keep the three from rising in step.
            piece
                .Moving("Lanterns" + group, 9 + group * 2)
                .Add("Rise", lanterns, new(0, -7, 0), null, new(0), new(9 + group * 2, new(drift, 13 + group, 0)));
        }
    }

    /// <summary>A ship that has lost its sea: it hangs from a cloud of silk, its lanterns lit.</summary>
    public static void CloudShip(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Five ribs from bow to stern, each with five points from left to right in the same order,
        // which keeps the joined surface from twisting. Low sets the keel at 0.4 of it and the rim
        // at 1.5 + 0.3 of it, so both ends of the ship rise: the rim is 1.65 amidships and 1.89 at
        // the bow. Upward faces are tested first when painting, because the deck also lies above
        // 1.2 and would otherwise become yellow.
        var hull = Carver
            .Rings([
                .. (
                    ((float Z, float Half, float Low)[])
                        [(-3.2f, 0.1f, 1.3f), (-2.2f, 0.75f, 0.7f), (0, 1.05f, 0.5f), (2.2f, 0.9f, 0.7f), (3, 0.6f, 1.2f)]
                ).Select(rib =>
                    (Vector3[])
                        [
                            new(-rib.Half, 1.5f + rib.Low * 0.3f, rib.Z),
                            new(-rib.Half * 0.7f, rib.Low * 0.7f, rib.Z),
                            new(0, rib.Low * 0.4f, rib.Z),
                            new(rib.Half * 0.7f, rib.Low * 0.7f, rib.Z),
                            new(rib.Half, 1.5f + rib.Low * 0.3f, rib.Z),
                        ]
                ),
            ])
            .Paint(
                (middle, normal, _) =>
                    carver.Tint(
                        normal.Y > 0.7f ? "D8A86A"
                            : middle.Y > 1.2f ? "FFC733"
                            : "2E6A8A",
                        0.05f
                    )
            );
        // The stripes of the silk are one unit long. Adding 20 keeps the numbers positive over its
        // length of 7.4: z -3.5 gives 16, even and cream, and z -2.5 gives 17 and pink. One pair
        // of ropes is modelled on the right and Twice makes it four. The second person is turned
        // by 180 degrees before being moved, so he looks the other way and keeps his place.
        var ship =
            hull
            + carver
                .Ball(3.6f, 2.5f, 7.4f, 1, 0.02f)
                .Move(0, 4, 0)
                .Paint((middle, _, _) => Color.Hex((int)MathF.Floor(middle.Z + 20) % 2 == 0 ? "F4EAD0" : "F0B8C8"))
            + (
                carver.Limb(new(0.9f, 1.8f, -1.8f), new(1.3f, 4.6f, -1.8f), 0.03f, 0.03f, 3)
                + carver.Limb(new(0.9f, 1.8f, 1.8f), new(1.3f, 4.6f, 1.8f), 0.03f, 0.03f, 3)
            )
                .Twice()
                .Paint("5A4630")
            + carver.Ball(0.4f, 0.5f, 0.4f, 0, 0).Move(0.95f, 1.2f, -1).Paint("FFC15A").Glow().Twice()
            + carver.Ball(0.4f, 0.5f, 0.4f, 0, 0).Move(0.95f, 1.2f, 1).Paint("FFC15A").Glow().Twice()
            + Folk.Person(carver, "E8452E", "2A2A4A", 0.4f).Move(0, 1.6f, -1.6f)
            + Folk.Person(carver, "2FA8A0", "F2D08A", 0.4f).Turn(180).Move(0.2f, 1.6f, 1.4f);
        // Pitch follows the cosine and roll the sine, both up to 3 degrees, so the tilt goes round
        // in a circle and the ship is never quite level. It is highest, by 0.5, when the roll is
        // greatest.
        piece
            .Moving("Ship", 8)
            .Add("Ship", ship, new(0, 0.6f, 0), t =>
                new(t, new(0, 0.5f * MathF.Sin(t * MathF.Tau), 0), new(3 * MathF.Cos(t * MathF.Tau), 0, 3 * MathF.Sin(t * MathF.Tau)))
            );
    }

    /// <summary>A phoenix rests on a broken column. Its feathers shine.</summary>
    public static void Phoenix(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The column and the bird share x 0, height 1.2 and z 0.6; move them together.
        Ruins.Column(piece, 0, 1.2f, 0.6f, radius: 0.8f);
        Color fire = Color.Hex("FF8A2E"),
            gold = Color.Hex("FFD85A");
        // The brackets let body and tail share one blend of colours and one glow, while head, beak
        // and crest get their own. The five tail feathers start in one point and spread by (i - 2)
        // * 0.9, up to 1.8 to each side, falling below the top of the column.
        piece.Add(
            (
                carver.Limb(new(0, 0.9f, 0.5f), new(0, 1.9f, -0.4f), 0.62f, 0.42f, 7)
                + Shape.Join(
                    Enumerable
                        .Range(0, 5)
                        .Select(i =>
                            carver.Tube(
                                [new(0, 0.9f, 0.6f), new((i - 2) * 0.5f, 0.4f, 1.5f), new((i - 2) * 0.9f, -2.2f, 1.9f)],
                                t => 0.16f - 0.1f * t,
                                4
                            )
                        )
                )
            )
                .Paint(fire, gold)
                .Glow(0.6f)
                + carver.Ball(0.7f, 0.7f, 0.7f, 0, 0.04f).Move(0, 2.1f, -0.7f).Paint(gold).Glow(0.6f)
                + carver.Prism(4, 0.12f, 0.4f, 0.01f, 0).Turn(0, -100).Move(0, 2.45f, -1).Paint("C8501E")
                + Shape
                    .Join(
                        Enumerable
                            .Range(0, 3)
                            .Select(i =>
                                carver.Revolve(4, (0.07f, 0), (0.12f, 0.6f), (0.01f, 0.9f)).Turn(0, 0, (i - 1) * 28).Move(0, 2.7f, -0.6f)
                            )
                    )
                    .Paint("FF5A8A")
                    .Glow(0.7f),
            0,
            1.2f,
            0.6f
        );
        foreach (int side in (int[])[-1, 1])
        {
            // Five feathers fan out from the shoulder, turned from -20 to -96 degrees and
            // shortening from 2.2 to 1.24. Each lies 0.05 behind the one before, so that their
            // faces do not fall into one plane and flicker.
            var wing = Shape
                .Join(
                    Enumerable
                        .Range(0, 5)
                        .Select(i => carver.Block(0.42f, 2.2f - i * 0.24f, 0.08f, 0).Turn(0, 0, -20 - i * 19).Move(0.1f, 0, i * 0.05f))
                )
                .Paint(fire, gold)
                .Glow(0.6f);
            // The wing is modelled for the right side and mirrored for the left. The angle changes
            // sign with side as well, so both wings rise together, by 16 degrees at 1.5 seconds.
            // The last key at 3 equals the first and matches the period, which lets the beat
            // repeat without a jump.
            piece
                .Moving("Wing" + side, 3)
                .Add(
                    "Wing",
                    side > 0 ? wing : wing.Mirror(),
                    new(side * 0.4f, 2.7f, 0.5f),
                    null,
                    new(0),
                    new(1.5f, default, new(0, 0, side * 16)),
                    new(3)
                );
        }
        piece.Halo(new(0, 3, -0.4f), 2.2f, "FFB04A");
    }
}
