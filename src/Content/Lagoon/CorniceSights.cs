/*
 * Registers the sights of the cliff path with a zone and builds most of them. Add hands the
 * builder methods over with a name and a kind of room; a builder then gets a PieceMaker and fills
 * it. Still parts go straight into the piece, while moving ones go through Moving, and everything
 * joined into one moving shape moves together. In the water sights, height 0 is the water and Path
 * is the height of the runner's way, so whatever should be seen at eye level is placed relative to
 * Path. Gull and Penguin are shared helpers that return a new shape at each call.
 */
using static Content.SeaCreatures;

namespace Content;

/// <summary>All that one remembers of the path along the cliffs. It stands in the lagoon far below, and the tallest reaches up to the runner.</summary>
static class CorniceSights
{
    /// <summary>Metres from the water up to the path.</summary>
    const float Path = -Cornice.Sea;

    /// <summary>
    /// The builders are passed on here, not called. Balloon and DragonKite are borrowed from
    /// OverTheValley and stand in rooms of air; the others need water.
    /// </summary>
    public static void Add(ZoneMaker zone) =>
        zone.Sight("Junk", RoomKind.Water, Junk, turn: 30)
            .Sight("Regatta", RoomKind.Water, Regatta)
            .Sight("Gulls", RoomKind.Water, Gulls, turn: 30)
            .Sight("Shrine", RoomKind.Water, Shrine, turn: 40)
            .Sight("StiltFishers", RoomKind.Water, StiltFishers, turn: 20)
            .Sight("Stranded", RoomKind.Water, Stranded, turn: 15)
            .Sight("Rays", RoomKind.Water, Rays)
            .Sight("Arch", RoomKind.Water, Arch, turn: 60)
            .Sight("Parasols", RoomKind.Water, Parasols, turn: 15)
            .Sight("Puffer", RoomKind.Water, Puffer, turn: 15)
            .Sight("Balloon", RoomKind.Air, OverTheValley.Balloon)
            .Sight("DragonKite", RoomKind.Air, OverTheValley.DragonKite)
            .Sight("Longneck", RoomKind.Water, Longneck, turn: 35, rare: true)
            .Sight("Whirl", RoomKind.Water, Whirl, turn: 20, rare: true);

    /// <summary>A junk with ribbed sails lies at anchor.</summary>
    static void Junk(PieceMaker piece)
    {
        // Hull, cabin, masts and sails are joined into one shape, so that they rock as one.
        var carver = piece.Carver;
        var ship =
            LagoonSides.Hull(Color.Hex("8A4A34"), Palette.Gold).Scale(2.6f, 2.8f, 2.3f)
            + carver.Slab(2.6f, 1.3f, 1.6f, 0.08f).Move(0, 1.2f, -2.7f).Paint("2FA8A0")
            + carver.Roof(3, 0.8f, 2, 0.15f).Move(0, 2.4f, -2.7f).Paint("2E5F96");
        // Height serves twice: as the length of the mast, which starts at 0.8, and as the level
        // where the sail ends. The mast therefore shows 0.8 above its sail.
        ReadOnlySpan<(float Z, float Height, float Wide, string Silk)> masts = [(-1, 8.2f, 4, "FFB84A"), (2, 6.6f, 3.2f, "FF9A5E")];
        foreach (var (z, height, wide, silk) in masts)
        {
            ship += carver.Prism(6, 0.16f, height, 0.1f).Move(0, 0.8f, z).Paint("7A4E34");
            int fields = 5;
            // The sail starts at 2.6 and fills the rest in equal panels: 1.12 each on the tall
            // mast, 0.8 on the short one.
            float step = (height - 2.6f) / fields;
            for (int i = 0; i < fields; i++)
            {
                // The upper width of a panel equals the lower width of the next, so the panels
                // join without a step. For a width of 4 they go 4, 3.8, 3.6, 3.4, 3.2, and the
                // last narrows to 1.8 at the top.
                float low = wide * (1 - i * 0.05f),
                    high = wide * (i == fields - 1 ? 0.45f : 0.95f - i * 0.05f),
                    y = 2.6f + i * step;
                // The mast divides the sail unevenly, 0.42 to 0.58, as on a real junk. The two
                // shares must add up to 1 to keep the full width.
                Vector3[] field =
                [
                    new(-low * 0.42f, y, z - 0.2f),
                    new(-high * 0.42f, y + step, z - 0.2f),
                    new(high * 0.58f, y + step, z - 0.2f),
                    new(low * 0.58f, y, z - 0.2f),
                ];
                // The same panel is added again in reverse order, which gives it a face on the
                // back; otherwise it would show from one side only.
                ship += Shape.Of([field, [.. field.Reverse()]]).Paint(carver.Tint(silk, 0.06f)).Glow(0.42f);
                // The batten is a little longer than the panel. Its shift of 0.08 is half the
                // difference between 0.58 and 0.42, which centres it on the sail.
                ship += carver.Block(low * 1.05f, 0.09f, 0.09f, 0).Move(low * 0.08f, y, z - 0.25f).Paint("8A5230");
            }
        }
        // The foam goes into the piece and not into the moving ship, so it stays on the water
        // while the junk rocks.
        piece.Foam(Waters.Ring(carver, 3));
        piece.Moving("Junk", 5).Afloat("Junk", ship, default, 0.12f, 3);
    }

    /// <summary>Three boats race, and nobody knows where to.</summary>
    static void Regatta(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] silks = ["FFC733", "22A7A8", "F27BA8"];
        var race = piece.Moving("Regatta", 3.4f);
        for (int i = 0; i < 3; i++)
        {
            // The remainder shuffles the boats: z becomes -2.6, 2.6 and 0 for i = 0, 1 and 2,
            // while x runs evenly from -2.1 to 2.1. They sail staggered instead of in one line.
            Vector3 place = new((i - 1) * 2.1f, 0, (i * 2 % 3 - 1) * 2.6f);
            Vector3[] sail = [new(0, 0.9f, 0.1f), new(0, 4.4f, 0.1f), new(1.6f, 1.1f, -0.7f)];
            // Each boat needs its own name within the shared movement. The sailor wears the colour
            // of the next boat, and (i + 1) % 3 leads the last one back to the first.
            race.Afloat(
                "Boat" + i,
                LagoonSides.Hull(Color.Hex(silks[i]), Color.White).Scale(1.25f)
                    + carver.Prism(5, 0.07f, 4.6f, 0.04f, 0).Paint("B98A54")
                    + Shape.Of([sail, [.. sail.Reverse()]]).Paint(Color.Lerp(Color.Hex(silks[i]), Color.White, 0.3f)).Glow(0.25f)
                    + Folk.Person(carver, silks[(i + 1) % 3], "F2D08A", 0.42f).Move(-0.35f, 0.4f, -1.1f),
                place,
                0.1f,
                7,
                i * 0.3f
            );
            piece.Foam(Waters.Ring(carver, 1.3f).Move(place));
        }
    }

    /// <summary>Sea birds live on every ledge of a stack; one of them always comes home.</summary>
    static void Gulls(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The tops of the three stacks lie 0.4, 2.4 and 3.4 below the path. The nests below repeat
        // these heights, so both lists must change together.
        Reef.Rock(piece, 0, Path - 0.4f, 1, 3, sea: 0);
        Reef.Rock(piece, -1.9f, Path - 2.4f, 0, 2.2f, grows: false, sea: 0);
        Reef.Rock(piece, 1.9f, Path - 3.4f, -0.4f, 2.3f, grows: false, sea: 0);
        // Each y is 0.05 lower than the top of its rock, which beds the nest in the stone.
        foreach (
            var (x, y, z, turn) in ((float, float, float, float)[])
                [(-0.6f, -0.45f, 0.2f, 20), (0.7f, -0.45f, 1, -60), (-1.9f, -2.45f, -0.2f, 0), (1.9f, -3.45f, -0.6f, 40)]
        )
            piece.Add(
                carver.Revolve(8, (0.3f, 0), (0.62f, 0.2f), (0.5f, 0.3f), (0.1f, 0.14f)).Paint(carver.Tint("A87A48", 0.1f))
                    + Gull(carver).Move(0, 0.18f, 0),
                x,
                Path + y,
                z,
                turn
            );
        // One wing only; Twice adds its counterpart on the other side. That is why the colour goes
        // by the distance from the middle, which darkens both tips.
        var wing = carver.Extrude(0.06f, 0.01f, new(0, -0.35f), new(0, 0.35f), new(1.9f, 0.1f)).Turn(0, 90);
        // The bird flies an oval, 2.2 by 2.8 from its middle, and rises and sinks twice in each
        // round, between 1.3 and 2.3 above the path. At t = 1 it has the place and heading of t =
        // 0 again, so the round closes without a jump. The constant 18 keeps it leaning into the
        // curve.
        piece
            .Moving("Gull", 5)
            .Add(
                "Gull",
                carver.Ball(0.5f, 0.45f, 1.4f, 0, 0.04f).Centre().Paint("FFFFFF")
                    + wing.Twice().Paint((middle, _, _) => Color.Hex(MathF.Abs(middle.X) > 1 ? "4A5A70" : "FFFFFF")).Glow(0.2f),
                new(0, Path + 1.8f, 0),
                t =>
                    new(
                        t,
                        new(MathF.Cos(t * MathF.Tau) * 2.2f, 0.5f * MathF.Sin(t * MathF.Tau * 2), MathF.Sin(t * MathF.Tau) * 2.8f),
                        new(0, -t * 360, 18)
                    )
            );
    }

    /// <summary>
    /// The beak points to -Z, so the turn given to each nest decides where its bird looks. The
    /// flying gull has a shape of its own and doesn't use this.
    /// </summary>
    static Shape Gull(Carver carver) =>
        (carver.Ball(0.6f, 0.6f, 1, 0, 0.03f) + carver.Ball(0.42f, 0.42f, 0.42f, 0, 0.03f).Move(0, 0.5f, -0.4f)).Paint("FFFFFF")
        + carver.Revolve(4, (0.09f, 0), (0.01f, 0.32f)).Turn(0, -90).Move(0, 0.7f, -0.55f).Paint("FF9A2A")
        + carver.Ball(0.2f, 0.42f, 0.95f, 0, 0.03f).Move(0.28f, 0.12f, 0.1f).Twice().Paint("8CA0B4");

    /// <summary>A little house of gods on a needle that no boat can reach.</summary>
    static void Shrine(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The top of this rock is at Path - 2.2, and the platform below starts 0.1 deeper, so no
        // gap shows under it.
        Reef.Rock(piece, 0, Path - 2.2f, 0.8f, 3.8f, sea: 0);
        // The parts are stacked by their heights: the platform ends at 0.5, the walls at 2.1,
        // where the roof begins, and the spire starts at 3.3 inside its tip. A roof of four sides
        // has to be turned by 45 degrees to run parallel to the walls.
        piece.Add(
            carver.Slab(2.6f, 0.5f, 2.4f, 0.08f).Paint(carver.Tint(Reef.White))
                + carver.Slab(1.5f, 1.6f, 1.3f, 0.05f).Move(0, 0.5f, 0.2f).Paint("22A7A8")
                + carver.Block(0.7f, 1.1f, 0.1f, 0).Move(0, 0.6f, -0.48f).Paint("FFC86A").Glow(0.9f)
                + carver.Prism(5, 0.12f, 1.7f, cut: 0).Move(1, 0.5f, -0.8f).Twice().Paint(Palette.Gold)
                + carver
                    .Revolve(4, (2.4f, 0), (1.3f, 0.5f), (0.2f, 1.3f))
                    .Turn(45)
                    .Move(0, 2.1f, 0)
                    .Paint(Color.Hex("1F5FA8"), Color.Hex("4FA0E0"))
                + carver.Revolve(5, (0.2f, 0), (0.02f, 0.9f)).Move(0, 3.3f, 0).Paint(Palette.Gold),
            0,
            Path - 2.3f,
            0.7f
        );
        // The glow hangs in front of the lit door, whose middle is at Path - 1.15.
        piece.Halo(new(0, Path - 1.1f, -0.2f), 1.5f, "FFC85A");
        Reef.Blossom(piece, -1.4f, Path - 2.3f, -0.7f, 0.8f);
        Reef.Palm(piece, 1.4f, Path - 2.4f, 1.9f, 0.45f);
        // The bell is drawn from 0 downwards, so it swings around its top.
        piece
            .Moving("Bell", 2.6f)
            .Swing(
                "Bell",
                carver.Revolve(7, (0.34f, -0.8f), (0.22f, -0.3f), (0.05f, 0)).Paint(Palette.Gold),
                new(0, Path - 0.15f, -1.1f),
                new(4, 0, 18)
            );
    }

    /// <summary>Fishermen sit on poles above the waves, and don't let anybody hurry them.</summary>
    static void StiltFishers(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The seats get higher with the distance, so that the men behind can be seen over those in
        // front.
        ReadOnlySpan<(float X, float Z, float High, string Coat)> men =
        [
            (-1.5f, -2.6f, 3.4f, "FFB23A"),
            (1.2f, 0, 4.6f, "2E7FC0"),
            (-1, 2.9f, 5.4f, "E8609A"),
        ];
        var rods = piece.Moving("Rods", 3);
        for (int i = 0; i < men.Length; i++)
        {
            var (x, z, high, coat) = men[i];
            // The pole starts 0.8 below the water, so that its foot never shows. It leans slightly
            // and ends at the height of the seat.
            piece.AddInWater(carver.Limb(new(-0.1f, -0.8f, 0.1f), new(0.1f, high, 0), 0.16f, 0.12f, 5).Paint("9A6A44"), 0, x, 0, z);
            piece.Add(
                carver.Block(1.5f, 0.14f, 0.16f, 0).Paint("9A6A44")
                    + Folk.Person(carver, coat, "F2D08A", 0.55f).Scale(1.35f).Move(0.1f, 0.1f, -0.25f)
                    + (
                        carver.Limb(new(0.2f, 0.22f, -0.3f), new(0.26f, 0.26f, -1), 0.13f, 0.12f, 5)
                        + carver.Limb(new(0.26f, 0.26f, -1), new(0.28f, -0.5f, -1.05f), 0.12f, 0.1f, 5)
                    )
                        .Twice()
                        .Paint("E8B088"),
                x,
                high,
                z
            );
            // The line is as long as the seat is high. For 3.4 the rod is placed at 4.3 and the
            // line hangs 4.2 below that, which ends it 0.1 above the water; other heights give the
            // same gap.
            rods.Afloat(
                "Rod" + i,
                carver.Limb(default, new(0.4f, 1.5f, -2), 0.05f, 0.025f, 4).Paint("6A4A2E")
                    + carver.Limb(new(0.4f, 1.5f, -2), new(0.4f, -high - 0.8f, -2), 0.018f, 0.018f, 3).Paint("FFFFFF"),
                new(x + 0.35f, high + 0.9f, z - 0.4f),
                0.05f,
                4,
                i * 0.3f
            );
        }
    }

    /// <summary>A flood has left this ship on top of two rocks. Its crew has made the best of it.</summary>
    static void Stranded(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The two rocks carry the ship near its ends. Their tops, at 3.2 and 3.8, stay below its
        // place at height 4.
        Reef.Rock(piece, -0.4f, 3.2f, -2.2f, 2.3f, grows: false, sea: 0);
        Reef.Rock(piece, 0.6f, 3.8f, 2.2f, 2.5f, grows: false, sea: 0);
        // Cabin, mast and greenery belong to the ship and turn with it. Washing, ladder and sailor
        // are added separately below, so they have to be moved by hand if the ship moves.
        piece.Add(
            LagoonSides.Hull(Color.Hex("A85A34"), Color.Hex("FFE0A0")).Scale(2.3f, 2.4f, 2.3f)
                + carver.Prism(6, 0.16f, 3.6f, 0.1f).Move(0, 1, 0.4f).Paint("8A5C38")
                + carver.Slab(1.7f, 1.3f, 1.6f, 0.06f).Move(0, 1.2f, -1.9f).Paint("22A7A8")
                + carver.Roof(2.1f, 0.8f, 2, 0.14f).Move(0, 2.4f, -1.9f).Paint("FFB02E")
                + carver.Block(0.5f, 0.6f, 0.1f, 0).Move(0, 1.5f, -2.72f).Paint("FFE08A").Glow(0.8f)
                + carver.Leaves(1.7f, 1, 1.5f, 3, Color.Hex("2A7A36"), Color.Hex("8FCB4A")).Move(0, 1.2f, 1.9f),
            0,
            4,
            0,
            8
        );
        string[] cloths = ["FFC733", "F27BA8", "FFF4DC", "22A7A8"];
        // The sway shrinks with height: 0.1 at the lower hem and almost nothing at 0.95, so the
        // cloth looks pinned at its top.
        for (int i = 0; i < 4; i++)
            piece.Add(
                carver.Block(0.62f, 0.95f, 0.04f, 0).Paint(cloths[i]).Sway(p => 0.1f * (1 - p.Y)),
                -1.4f + i * 0.05f,
                6.6f - i * 0.1f,
                0.2f - i * 0.05f + (i - 1.5f) * 0.02f,
                90
            );
        // Nine rungs, 0.5 apart, from 0.3 above the water to 4.3, which is about the height of the
        // ship.
        piece.Add(
            Shape.Join(Enumerable.Range(0, 9).Select(i => carver.Block(0.7f, 0.08f, 0.08f, 0).Move(0, i * 0.5f, 0))).Paint("C79A63"),
            -1.6f,
            0.3f,
            -0.4f,
            90
        );
        piece.Add(Folk.Person(carver, "2E7FC0", "F2D08A", 0.5f).Scale(1.25f), 0.3f, 5.2f, 0.9f);
    }

    /// <summary>Rays as wide as houses glide just below the surface.</summary>
    static void Rays(PieceMaker piece)
    {
        var carver = piece.Carver;
        for (int i = 0; i < 2; i++)
        {
            // Each ray has its own movement, and the second gets a longer time than the first, so
            // the two don't keep step.
            var ray = piece.Moving("Ray" + i, 4 + i);
            float size = i == 0 ? 1.25f : 0.9f;
            Vector3 place = new(i == 0 ? -0.6f : 1.3f, 0.25f, i == 0 ? -1.6f : 1.5f);
            Color back = Color.Hex(i == 0 ? "2E4E96" : "6A4AA8");
            // Both halves travel the same way and differ only in the sign of the roll, so the
            // wings beat against each other around the middle while their seam stays together.
            // Sine and cosine return to their start at t = 1, which closes the loop.
            Func<float, Mover.Key> Glide(int side) =>
                t =>
                    new(
                        t,
                        new(0, 0.14f * MathF.Sin(t * MathF.Tau), -0.8f * MathF.Cos(t * MathF.Tau)),
                        new(0, 0, side * 13 * MathF.Sin(t * MathF.Tau))
                    );
            foreach (int side in (int[])[-1, 1])
            {
                // For the left side the outline is mirrored, which also turns its winding round.
                // Adding it in both orders below makes the wing visible either way.
                Vector3[] wing = [new(0, 0.1f, -1.7f), new(side * 2.6f, 0, 0.1f), new(side * 0.9f, 0.05f, 0.7f), new(0, 0.1f, 1.5f)];
                var half =
                    Shape.Of([wing, [.. wing.Reverse()]]).Paint(back)
                    + carver.Ball(0.34f, 0.1f, 0.34f, 0, 0).Move(side * 1.1f, 0.06f, -0.1f).Paint("BFE8FF")
                    + carver.Ball(0.26f, 0.1f, 0.26f, 0, 0).Move(side * 0.6f, 0.09f, 0.5f).Paint("BFE8FF");
                // Body, tail and eyes exist once, so they go with the right half and roll with it.
                if (side > 0)
                    half +=
                        carver.Ball(1, 0.6f, 2.8f, 0, 0.03f).Centre().Paint(back * 1.25f)
                        + carver
                            .Tube([new(0, 0.1f, 1.3f), new(0.2f, 0.1f, 2.1f), new(-0.2f, 0.05f, 2.9f)], t => 0.13f - 0.1f * t, 4)
                            .Paint(back)
                        + carver.Ball(0.2f, 0.2f, 0.2f, 0, 0).Move(0.36f, 0.12f, -1.1f).Twice().Paint("FFFFFF");
                ray.Add("Wing" + side, half.Scale(size), place, Glide(side));
            }
            // The ring takes the place of the ray but lies at the height of the water. The copy
            // leaves place itself unchanged.
            piece.Foam(Waters.Ring(carver, 1.7f * size).Move(place with { Y = 0 }));
        }
    }

    /// <summary>The sea has cut a gate into a rock, and somebody has hung a swing into it.</summary>
    static void Arch(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Faces that look up are green like grass; the rest goes from dark at the water to light
        // at a height of 7.
        Color Stone(Vector3 middle, Vector3 normal, Color _) =>
            carver.Tint(normal.Y > 0.6f ? Color.Hex("63B548") : Color.Lerp(Color.Hex("9A5058"), Color.Hex("F5B490"), middle.Y / 7), 0.05f);
        // The feet end 0.6 below the water. The tube is 1.15 thick in radius there and thins to
        // 0.85 at the crown, so the crown reaches from about 5.75 to 7.45.
        piece.AddInWater(
            carver
                .Tube(
                    [
                        new(-3.1f, -0.6f, 0),
                        new(-3, 3, 0),
                        new(-2, 5.6f, 0),
                        new(0, 6.6f, 0),
                        new(2, 5.7f, 0),
                        new(3, 3, 0),
                        new(3.2f, -0.6f, 0),
                    ],
                    t => 1.15f - 0.3f * MathF.Sin(t * MathF.PI),
                    8
                )
                .Paint(Stone),
            0,
            0,
            0,
            0
        );
        // At height 7 both plants are rooted inside the crown, not on its surface.
        Reef.Blossom(piece, -1.5f, 7, 0, 0.9f);
        Reef.Palm(piece, 0.8f, 7, 0.2f, 0.42f);
        // The ropes are drawn from 0 downwards, so the swing turns around their upper ends. At 5.8
        // these are just inside the stone of the crown; a thinner or higher arch would leave them
        // hanging in the air.
        piece
            .Moving("Swing", 3)
            .Swing(
                "Swing",
                carver.Limb(new(0.5f, 0, 0), new(0.5f, -3.4f, 0), 0.035f, 0.035f, 3).Twice().Paint("FFF0CC")
                    + carver.Block(1.3f, 0.12f, 0.5f, 0).Move(0, -3.45f, 0).Paint("FFB02E")
                    + Folk.Person(carver, "E8609A", "F2D08A", 0.45f).Scale(1.2f).Move(0, -3.4f, 0),
                new(0, 5.8f, 0),
                new(24, 0, 0)
            );
    }

    /// <summary>A raft for bathers, seen from above: parasols, towels and somebody who never gets out of the water.</summary>
    static void Parasols(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The raft is 0.6 thick and starts at -0.1, so its deck lies at 0.5, the height used for
        // the things on it.
        piece.AddInWater(carver.Slab(4.7f, 0.6f, 7, 0.08f).Paint(carver.Tint("D8AC74")), 0, 0, -0.1f, 0);
        ReadOnlySpan<(float X, float Z, string Silk, float Size)> all =
        [
            (-1.5f, -2, "FFC733", 1.6f),
            (1.4f, 0.1f, "F27BA8", 1.9f),
            (-1.2f, 2.3f, "22A7A8", 1.7f),
        ];
        foreach (var (x, z, silk, size) in all)
        {
            var color = Color.Hex(silk);
            // The angle around the pole picks the stripe: one tenth of a turn each. A face at 18
            // degrees gives (0.05 + 1) * 10 = 10.5, so 10, which is even and takes the silk; the
            // next at 54 degrees gives 11 and is cream.
            piece.Add(
                carver
                    .Revolve(10, (size, 2.3f), (size * 0.55f, 2.75f), (0.04f, 3))
                    .Paint(
                        (middle, _, _) =>
                            (int)MathF.Floor((MathF.Atan2(middle.X, middle.Z) / MathF.Tau + 1) * 10) % 2 == 0 ? color : Color.Hex("FFF6DC")
                    ) + carver.Prism(5, 0.06f, 2.5f, cut: 0).Paint("FFF0CC"),
                x,
                0.5f,
                z
            );
            // The towel and the bather lie at -x, across the raft from their parasol.
            piece.Add(carver.Slab(1, 0.08f, 2, 0).Paint(color), -x, 0.5f, z);
            piece.Add(
                carver.Limb(new(0, 0.2f, -0.3f), new(0, 0.2f, 0.6f), 0.26f, 0.2f, 6).Paint(carver.Tint("2E7FC0"))
                    + carver.Ball(0.5f, 0.5f, 0.5f, 0, 0.03f).Move(0, 0, -0.8f).Paint("E8B088"),
                -x,
                0.55f,
                z
            );
        }
        Vector3 ring = new(2.3f, 0, -3.6f);
        // Eleven points for ten steps: the last falls on the first and closes the swimming ring.
        // Ring and bather are one shape, so they bob together.
        piece
            .Moving("Bather", 3)
            .Afloat(
                "Bather",
                carver
                    .Tube(
                        [
                            .. Enumerable
                                .Range(0, 11)
                                .Select(i => i / 10f * MathF.Tau)
                                .Select(a => new Vector3(0.75f * MathF.Sin(a), 0.1f, 0.75f * MathF.Cos(a))),
                        ],
                        _ => 0.27f,
                        6
                    )
                    .Paint("FFB02E") + Folk.Person(carver, "7A4AA0", "3A2A24", 0).Move(0, -0.3f, 0),
                ring,
                0.12f,
                8
            );
    }

    /// <summary>A balloon like a blown-up fish hangs as high as the path.</summary>
    static void Puffer(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color back = Color.Hex("FFA83A"),
            belly = Color.Hex("FFF4D2");
        // The whole fish, with basket and passenger, is drawn around the middle of the ball, so
        // heights below 0 are under its centre. The spines are spread evenly: High falls in equal
        // steps from 0.93 to -0.93, and each is turned 137.5 degrees further than the last. The
        // arcsine gives the elevation, and 57.3 turns radians into degrees, so the first spine
        // leans 21.8 degrees from upright. They start at 1.95, inside the skin.
        var fish =
            carver.Ball(4.6f, 4.2f, 4.8f, 1, 0.02f).Centre().Paint((middle, _, _) => carver.Tint(middle.Y < -0.4f ? belly : back, 0.04f))
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 14)
                        .Select(i => (High: 1 - 2 * (i + 0.5f) / 14, Turn: i * 137.5f))
                        .Select(p =>
                            carver.Revolve(4, (0.26f, 1.95f), (0.02f, 2.75f)).Turn(0, 90 - MathF.Asin(p.High) * 57.3f).Turn(p.Turn)
                        )
                )
                .Paint("E87A2E")
            + Eyes(carver, 1.15f, 1, 0.6f, -2)
            + carver
                .Tube(
                    [
                        .. Enumerable
                            .Range(0, 9)
                            .Select(i => i / 8f * MathF.Tau)
                            .Select(a => new Vector3(0.62f * MathF.Sin(a), -0.35f + 0.2f * MathF.Cos(a), -2.3f)),
                    ],
                    _ => 0.15f,
                    5
                )
                .Paint("E8608A")
            + carver.Ball(1.3f, 0.3f, 1.2f, 0, 0.03f).Turn(0, 0, 20).Move(2.4f, -0.2f, 0.2f).Twice().Paint("22A7A8")
            + carver
                .Extrude(0.2f, 0.03f, new(0, -0.4f), new(1.3f, -1.1f), new(1, 0), new(1.3f, 1.1f), new(0, 0.4f))
                .Turn(90)
                .Move(0, 0, 2.2f)
                .Paint("22A7A8")
            + (
                carver.Limb(new(0.5f, -3.6f, 0.4f), new(1, -1.7f, 0.8f), 0.03f, 0.03f, 3)
                + carver.Limb(new(0.5f, -3.6f, -0.4f), new(1, -1.7f, -0.8f), 0.03f, 0.03f, 3)
            )
                .Twice()
                .Paint("5A4630")
            + carver.Revolve(8, (0.6f, -4.5f), (0.75f, -3.7f)).Paint("A9743E")
            + Folk.Person(carver, "2E7FC0", "FFC733", 0.4f).Move(0, -4.1f, 0);
        // The basket hangs down to 4.5 below the centre, which puts its floor at Path - 3.3.
        piece.Moving("Puffer", 7).Afloat("Puffer", fish, new(0, Path + 1.2f, 0), 0.6f, 4);
        // The rope ends at Path - 3.2, just inside the basket. If the balloon is placed higher or
        // lower, this length has to follow.
        piece.Rope(carver.Limb(new(0, 0, 0), new(0, Path - 3.2f, 0), 0.03f, 0.03f, 3).Paint("FFF0CC"));
    }

    /// <summary>The last of the longnecks reaches up to the path for flowers.</summary>
    static void Longneck(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color skin = Color.Hex("5FA0C8"),
            belly = Color.Hex("F4ECC8");
        // Faces that look towards -Z, where the head points, get the pale colour of the belly.
        Shape Hide(Shape part) => part.Paint((_, normal, _) => carver.Tint(normal.Z < -0.5f ? belly : skin, 0.05f));
        // Body and tail are still and stand in the water; only the neck with the head moves.
        piece.AddInWater(carver.Ball(4.2f, 3.2f, 5.4f, 1, 0.03f).Centre().Paint(carver.Tint(skin)), 0, 0, 0.2f, 1.6f);
        piece.AddInWater(
            carver.Tube([new(0.4f, -0.6f, 4), new(0.8f, 1, 4.4f), new(0.3f, 2, 4.8f)], t => 0.5f - 0.38f * t, 6).Paint(skin),
            0,
            0,
            0,
            -0.2f
        );
        // Everything here is measured from the joint at the foot of the neck. The tube starts 0.6
        // below it, so that the lower end stays under water while the neck swings. Head, eyes,
        // horns and the flower in its mouth are joined to it and follow. The spines climb from 1.6
        // to 6.4, and their sine shifts them from 0.76 to -0.70 sideways, along the bend of the
        // neck.
        var neck =
            Hide(
                carver.Tube(
                    [new(0, -0.6f, 0.6f), new(0.7f, 2, -0.3f), new(0.4f, 4.4f, -0.5f), new(-0.4f, 6.3f, -0.2f), new(0, 7.4f, -0.7f)],
                    t => 1.05f - 0.55f * t,
                    8
                )
            )
            + carver.Ball(1.4f, 1.15f, 2, 1, 0.03f).Centre().Move(0, 7.7f, -1.1f).Paint(carver.Tint(skin))
            + carver.Ball(1.15f, 0.8f, 1.1f, 0, 0.03f).Centre().Move(0, 7.45f, -1.9f).Paint(belly)
            + Eyes(carver, 0.52f, 0.46f, 8.1f, -1.5f)
            + carver.Ball(0.34f, 0.5f, 0.34f, 0, 0).Move(0.4f, 8.2f, -0.8f).Twice().Paint("FFB84A")
            + carver.Tube([new(-0.8f, 7.25f, -2.1f), new(0, 7.2f, -2.4f), new(1.1f, 7.5f, -2.1f)], _ => 0.07f, 4).Paint("3E8A3A")
            + carver.Leaves(0.9f, 0.7f, 0.8f, 2, Color.Hex("C82A86"), Color.Hex("FF7AB4")).Move(1.2f, 7.3f, -2.1f)
            + Shape
                .Join(
                    Enumerable
                        .Range(0, 5)
                        .Select(i =>
                            carver
                                .Revolve(4, (0.26f, 0), (0.02f, 0.7f))
                                .Turn(0, 70)
                                .Move(0.85f * MathF.Sin(1.1f + i * 0.75f), 1.6f + i * 1.2f, 0.65f - i * 0.06f)
                        )
                )
                .Paint("FFB84A");
        // The foam lies around the joint, so its place must match the one given to Swing.
        piece.Foam(Waters.Ring(carver, 1.7f).Move(0, 0, -0.8f));
        piece.Moving("Longneck", 5).Swing("Neck", neck, new(0, 0, -0.8f), new(3, 8, 5));
    }

    /// <summary>Penguins slide down a spiral around a rock of ice that has drifted far too far south.</summary>
    static void Whirl(PieceMaker piece)
    {
        var carver = piece.Carver;
        Color low = Color.Hex("7FC8F0"),
            high = Color.Hex("FFFFFF");
        piece.AddInWater(
            carver.Revolve(8, (3.2f, -0.8f), (2.9f, 0.6f), (1.7f, 2.4f), (1.3f, 4.6f), (0.3f, 6.8f)).Paint(low, high),
            0,
            0,
            0,
            0.3f
        );
        // The slide as a function of t: it winds 9 radians, almost one and a half turns, while it
        // drops from 5.2 to 0.3 and widens from 1.9 to 3.2. The 0.3 in z is the middle of the ice.
        // Track and penguins both use it, so they can't drift apart.
        Vector3 On(float t) => new((1.9f + 1.3f * t) * MathF.Sin(t * 9), 5.2f - 4.9f * t, 0.3f + (1.9f + 1.3f * t) * MathF.Cos(t * 9));
        // The tube has a radius of 0.5 and runs 0.5 below the curve, so its upper side lies on the
        // curve itself.
        piece.Add(
            carver
                .Tube([.. Enumerable.Range(0, 17).Select(i => On(i / 16f) - new Vector3(0, 0.5f, 0))], _ => 0.5f, 5)
                .Paint(Color.Hex("A8E0FA"), high)
        );
        // The penguins keep 0.1 above the track. Their heading is the angle of the curve in
        // degrees, less 90, which points them along the slide instead of away from the ice. The
        // run ends at the bottom and not where it began, so each new one starts again at the top.
        for (int i = 0; i < 2; i++)
            piece
                .Moving("Penguin" + i, 3.2f - i * 0.7f)
                .Add("Penguin", Penguin(carver), default, t => new(t, On(t) + new Vector3(0, 0.1f, 0), new(0, t * 9 * 57.3f - 90, 0)));
        // A larger one sits still on the tip, slightly sunk into the ice, which ends at 6.8.
        piece.Add(Penguin(carver).Scale(1.3f), 0, 6.5f, 0.3f, 10);
    }

    /// <summary>
    /// It looks towards -Z, which the heading in Whirl relies on. White covers the front up to 0.9;
    /// above that the head stays dark, so that the beak and the eyes stand out.
    /// </summary>
    static Shape Penguin(Carver carver) =>
        carver
            .Ball(0.95f, 1.3f, 0.9f, 1, 0.02f)
            .Paint((middle, normal, _) => Color.Hex(normal.Z < -0.35f && middle.Y < 0.9f ? "FFFFFF" : "2A3450"))
        + carver.Revolve(4, (0.13f, 0), (0.01f, 0.32f)).Turn(0, -90).Move(0, 0.98f, -0.36f).Paint("FFA02E")
        + carver.Ball(0.14f, 0.16f, 0.1f, 0, 0).Centre().Move(0.2f, 1.06f, -0.36f).Twice().Paint("FFFFFF")
        + carver.Ball(0.16f, 0.75f, 0.4f, 0, 0).Turn(0, 0, 30).Move(0.5f, 0.4f, 0).Twice().Paint("2A3450")
        + carver.Ball(0.34f, 0.1f, 0.45f, 0, 0).Move(0.22f, -0.03f, -0.25f).Twice().Paint("FFA02E");
}
