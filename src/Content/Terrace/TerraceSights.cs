/*
 * Registers the sights of the terrace zone and builds those that belong to it alone. Add hands
 * each builder to the ZoneMaker with a name and a RoomKind: on the ground beside the road, in the
 * air, or across the road. A builder receives a PieceMaker and adds its shapes to it, with
 * randomness from the piece's own Carver. Many builders live in other classes; the private ones
 * here are the hut and four that span the road.
 */
namespace Content;

/// <summary>All that one remembers of the mountain road.</summary>
static class TerraceSights
{
    /// <summary>
    /// Builders are passed as method groups, not called here, so a new sight needs a method that
    /// takes one PieceMaker. Turn is set only where a sight has a side to show, and the few marked
    /// rare are the strange ones, such as the beast, the phoenix and the ship in the clouds.
    /// </summary>
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("Ox", RoomKind.Ground, Countryside.Ox, turn: 24)
            .Sight("TeaHouse", RoomKind.Ground, Countryside.TeaHouse, turn: 80)
            .Sight("Kite", RoomKind.Ground, Countryside.Kite)
            .Sight("Mill", RoomKind.Ground, Living.Mill, turn: 60)
            .Sight("Hut", RoomKind.Ground, Hut, turn: 68);
        zone.Sight("Umbrellas", RoomKind.Ground, Villagers.Umbrellas, turn: 20)
            .Sight("Washing", RoomKind.Ground, Villagers.Washing, turn: 15)
            .Sight("Market", RoomKind.Ground, Villagers.Market, turn: 65)
            .Sight("Kiln", RoomKind.Ground, Villagers.Kiln, turn: 45)
            .Sight("Drum", RoomKind.Ground, Villagers.Drum, turn: 40)
            .Sight("TreeSwing", RoomKind.Ground, Villagers.TreeSwing, turn: 30)
            .Sight("Spring", RoomKind.Ground, Villagers.Spring)
            .Sight("Goats", RoomKind.Ground, Villagers.Goats)
            .Sight("Panda", RoomKind.Ground, Villagers.Panda)
            .Sight("Scarecrow", RoomKind.Ground, Villagers.Scarecrow, turn: 10)
            .Sight("Dragon", RoomKind.Ground, Villagers.Dragon)
            .Sight("BeastAtTea", RoomKind.Ground, Villagers.BeastAtTea, turn: 35, rare: true);
        zone.Sight("Bell", RoomKind.Ground, OldStones.Bell, turn: 50)
            .Sight("Head", RoomKind.Ground, OldStones.Head, turn: 35)
            .Sight("Hand", RoomKind.Ground, OldStones.Hand, turn: 30)
            .Sight("Turtle", RoomKind.Ground, OldStones.Turtle, turn: 30)
            .Sight("MoonGate", RoomKind.Ground, OldStones.MoonGate, turn: 50)
            .Sight("Cairns", RoomKind.Ground, OldStones.Cairns);
        zone.Sight("Balloon", RoomKind.Air, OverTheValley.Balloon)
            .Sight("Pagoda", RoomKind.Air, OverTheValley.Pagoda)
            .Sight("Giant", RoomKind.Air, OverTheValley.Giant, turn: 30)
            .Sight("Cranes", RoomKind.Air, OverTheValley.Cranes)
            .Sight("Hermit", RoomKind.Air, OverTheValley.Hermit, turn: 20)
            .Sight("DragonKite", RoomKind.Air, OverTheValley.DragonKite)
            .Sight("BambooGrove", RoomKind.Air, OverTheValley.BambooGrove)
            .Sight("TreeHouse", RoomKind.Air, OverTheValley.TreeHouse)
            .Sight("Aqueduct", RoomKind.Air, OverTheValley.Aqueduct)
            .Sight("Watchtower", RoomKind.Air, OverTheValley.Watchtower, turn: 20)
            .Sight("SkyLanterns", RoomKind.Air, OverTheValley.SkyLanterns)
            .Sight("CloudShip", RoomKind.Air, OverTheValley.CloudShip, rare: true)
            .Sight("Phoenix", RoomKind.Air, OverTheValley.Phoenix, turn: 20, rare: true);
        // Flags takes further arguments, so a lambda fixes them to fit the one-argument form of a
        // builder.
        zone.Sight("Flags", RoomKind.Across, static piece => Ruins.Flags(piece, 6, 6.1f))
            .Sight("Birds", RoomKind.Across, Living.Birds)
            .Sight("Guardians", RoomKind.Across, Guardians)
            .Sight("Colonnade", RoomKind.Across, Colonnade)
            .Sight("Lions", RoomKind.Across, OldStones.Lions)
            .Sight("MemorialArches", RoomKind.Across, OldStones.MemorialArches)
            .Sight("Lanterns", RoomKind.Across, Lanterns)
            .Sight("BlossomArch", RoomKind.Across, BlossomArch)
            .Sight("Ring", RoomKind.Across, OldStones.Ring, rare: true);
    }

    /// <summary>Paper lanterns of a feast on lines across the road.</summary>
    static void Lanterns(PieceMaker piece)
    {
        // Three rows at z = 2.5, 6 and 9.5. The poles start at -3, below the road, and end at 6.7,
        // just above the line at 6.6.
        var carver = piece.Carver;
        string[] papers = ["FFC23A", "FF7A3E", "F27BA8", "5AD8C8"];
        for (int row = 0; row < 3; row++)
        {
            float z = 2.5f + row * 3.5f;
            foreach (int side in (int[])[-1, 1])
                piece.Add(carver.Prism(5, 0.1f, 9.7f, 0.07f).Paint(Palette.Wood), side * 3.5f, -3, z);
            // Line returns a function from a share of the line's length to a point on it, so the
            // lanterns follow its sag.
            var on = Ruins.Line(piece, 3.5f, 6.6f, 0.7f, z, "4A3524");
            for (int i = 0; i < 5; i++)
            {
                // The middle row is shifted by 0.3 of a place so that lanterns do not hang behind
                // one another. Dividing by 5.4 keeps the shares inside the line: the furthest is
                // 4.8 / 5.4, or 0.89.
                var at = on((i + 0.5f + row % 2 * 0.3f) / 5.4f);
                piece.Add(
                    carver
                        .Revolve(7, (0.14f, -0.9f), (0.36f, -0.7f), (0.36f, -0.4f), (0.14f, -0.2f))
                        .PaintLantern(Color.Hex(papers[(i + row) % papers.Length])),
                    at.X,
                    at.Y,
                    at.Z
                );
            }
        }
    }

    /// <summary>Two old cherry trees have grown together over the road.</summary>
    static void BlossomArch(PieceMaker piece)
    {
        // The trunks start at -9, far below the road, and bend inward to x = 1.6 on each side,
        // thinning from 0.62 to 0.26. The middle crown closes the gap between them.
        var carver = piece.Carver;
        Color low = Color.Hex("C8587E"),
            high = Color.Hex("FFC4D2");
        piece.Shade(4, 8);
        foreach (int side in (int[])[-1, 1])
        {
            piece.Add(
                carver
                    .Tube(
                        [new(side * 4.6f, -9, 6), new(side * 4.1f, 1, 6), new(side * 3.6f, 4.3f, 6), new(side * 1.6f, 6.6f, 6)],
                        t => 0.62f - 0.36f * t,
                        6
                    )
                    .Paint(carver.Tint(Palette.Wood))
            );
            piece.Add(carver.Leaves(4.6f, 2.6f, 4.4f, 6, low, high), side * 3.6f, 5.2f, 6);
        }
        // Reaches 2.3 to each side, while the side crowns begin at 1.3, so the three overlap into
        // one roof.
        piece.Add(carver.Leaves(4.6f, 2.2f, 4, 6, low, high), 0, 6, 6);
        piece.Flurry(new(0, 6, 6), Greenery.Leaves, chance: 1);
    }

    static void Hut(PieceMaker piece)
    {
        Ruins.Hut(piece, 0, 0, 0, 0);
        Ruins.Lantern(piece, -2.3f, 0, -1.8f);
        Ruins.Lantern(piece, 2.3f, 0, -1.8f);
    }

    /// <summary>
    /// Two guardians stand on each side, at z = 3 and 9; the next step, 15, is past the end.
    /// </summary>
    static void Guardians(PieceMaker piece)
    {
        Masonry.Mosaic(piece, 6);
        foreach (int side in (int[])[-1, 1])
            for (float z = 3; z < 10; z += 6)
                Ruins.Guardian(piece, side, z);
    }

    /// <summary>The front of a fallen temple on each side of the road.</summary>
    static void Colonnade(PieceMaker piece)
    {
        // Columns stand at z = 1.5, 4.5, 7.5 and 10.5. The first three are whole and 4.4 high; the
        // last is a stump of random height.
        var carver = piece.Carver;
        Masonry.Mosaic(piece, 6);
        foreach (int side in (int[])[-1, 1])
        {
            for (float z = 1.5f; z < 11; z += 3)
                Ruins.Column(piece, side * 4.3f, z < 8 ? 4.4f : carver.Between(1.8f, 3), z, broken: z > 8);
            // Runs from z = 0.7 to 8.3, so the beam rests on the three whole columns and leaves
            // the stump bare. The slab above it sinks slightly into it.
            piece.Add(carver.Block(1.2f, 0.7f, 7.6f, 0.1f).Paint(carver.Tint("A08D70")), side * 4.3f, 4.76f, 4.5f);
            piece.Add(carver.Block(1.5f, 0.35f, 8f, 0.08f).Paint(carver.Tint(Palette.OldStone)), side * 4.3f, 5.4f, 4.5f);
            // The vines hang at 3.7, the beam's face towards the road, and their random lengths
            // keep the row from looking regular.
            for (int i = 0; i < 3; i++)
                Greenery.Vine(piece, side * 3.7f, 4.8f, 2.6f + i * 2.4f, carver.Between(0.8f, 1.7f));
        }
    }
}
