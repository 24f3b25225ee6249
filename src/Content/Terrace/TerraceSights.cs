namespace Content;

/// <summary>All that one remembers of the mountain road.</summary>
static class TerraceSights
{
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("Ox", SiteKind.Ground, Countryside.Ox, turn: 24)
            .Sight("TeaHouse", SiteKind.Ground, Countryside.TeaHouse, turn: 80)
            .Sight("Kite", SiteKind.Ground, Countryside.Kite)
            .Sight("Mill", SiteKind.Ground, Living.Mill, turn: 60)
            .Sight("Hut", SiteKind.Ground, Hut, turn: 68);
        zone.Sight("Umbrellas", SiteKind.Ground, Villagers.Umbrellas, turn: 20)
            .Sight("Washing", SiteKind.Ground, Villagers.Washing, turn: 15)
            .Sight("Market", SiteKind.Ground, Villagers.Market, turn: 65)
            .Sight("Kiln", SiteKind.Ground, Villagers.Kiln, turn: 45)
            .Sight("Drum", SiteKind.Ground, Villagers.Drum, turn: 40)
            .Sight("TreeSwing", SiteKind.Ground, Villagers.TreeSwing, turn: 30)
            .Sight("Spring", SiteKind.Ground, Villagers.Spring)
            .Sight("Goats", SiteKind.Ground, Villagers.Goats)
            .Sight("Panda", SiteKind.Ground, Villagers.Panda)
            .Sight("Scarecrow", SiteKind.Ground, Villagers.Scarecrow, turn: 10)
            .Sight("Dragon", SiteKind.Ground, Villagers.Dragon)
            .Sight("BeastAtTea", SiteKind.Ground, Villagers.BeastAtTea, turn: 35, rare: true);
        zone.Sight("Bell", SiteKind.Ground, OldStones.Bell, turn: 50)
            .Sight("Head", SiteKind.Ground, OldStones.Head, turn: 35)
            .Sight("Hand", SiteKind.Ground, OldStones.Hand, turn: 30)
            .Sight("Turtle", SiteKind.Ground, OldStones.Turtle, turn: 30)
            .Sight("ShrinePath", SiteKind.Ground, OldStones.ShrinePath, turn: 50)
            .Sight("Cairns", SiteKind.Ground, OldStones.Cairns);
        zone.Sight("Balloon", SiteKind.Air, OverTheValley.Balloon)
            .Sight("Pagoda", SiteKind.Air, OverTheValley.Pagoda)
            .Sight("Giant", SiteKind.Air, OverTheValley.Giant, turn: 30)
            .Sight("Cranes", SiteKind.Air, OverTheValley.Cranes)
            .Sight("Hermit", SiteKind.Air, OverTheValley.Hermit, turn: 20)
            .Sight("DragonKite", SiteKind.Air, OverTheValley.DragonKite)
            .Sight("BambooGrove", SiteKind.Air, OverTheValley.BambooGrove)
            .Sight("TreeHouse", SiteKind.Air, OverTheValley.TreeHouse)
            .Sight("Aqueduct", SiteKind.Air, OverTheValley.Aqueduct)
            .Sight("Watchtower", SiteKind.Air, OverTheValley.Watchtower, turn: 20)
            .Sight("SkyLanterns", SiteKind.Air, OverTheValley.SkyLanterns)
            .Sight("CloudShip", SiteKind.Air, OverTheValley.CloudShip, rare: true)
            .Sight("Phoenix", SiteKind.Air, OverTheValley.Phoenix, turn: 20, rare: true);
        zone.Sight("Gate", SiteKind.Across, static piece => Ruins.Gate(piece, 6))
            .Sight("Flags", SiteKind.Across, static piece => Ruins.Flags(piece, 6, 6.1f))
            .Sight("Birds", SiteKind.Across, Living.Birds)
            .Sight("Guardians", SiteKind.Across, Guardians)
            .Sight("Colonnade", SiteKind.Across, Colonnade)
            .Sight("Lions", SiteKind.Across, OldStones.Lions)
            .Sight("RedGates", SiteKind.Across, OldStones.RedGates)
            .Sight("Lanterns", SiteKind.Across, Lanterns)
            .Sight("BlossomArch", SiteKind.Across, BlossomArch)
            .Sight("Ring", SiteKind.Across, OldStones.Ring, rare: true);
    }

    /// <summary>Paper lanterns of a feast on lines across the road.</summary>
    static void Lanterns(PieceMaker piece)
    {
        var carver = piece.Carver;
        string[] papers = ["FFC23A", "FF7A3E", "F27BA8", "5AD8C8"];
        for (int row = 0; row < 3; row++)
        {
            float z = 2.5f + row * 3.5f;
            foreach (int side in (int[])[-1, 1])
                piece.Add(carver.Prism(5, 0.1f, 9.7f, 0.07f).Paint(Palette.Wood), side * 3.5f, -3, z);
            var on = Ruins.Line(piece, 3.5f, 6.6f, 0.7f, z, "4A3524");
            for (int i = 0; i < 5; i++)
            {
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
        piece.Add(carver.Leaves(4.6f, 2.2f, 4, 6, low, high), 0, 6, 6);
        piece.Flurry(new(0, 6, 6), Greenery.Leaves, chance: 1);
    }

    static void Hut(PieceMaker piece)
    {
        Ruins.Hut(piece, 0, 0, 0, 0);
        Ruins.Lantern(piece, -2.3f, 0, -1.8f);
        Ruins.Lantern(piece, 2.3f, 0, -1.8f);
    }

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
        var carver = piece.Carver;
        Masonry.Mosaic(piece, 6);
        foreach (int side in (int[])[-1, 1])
        {
            for (float z = 1.5f; z < 11; z += 3)
                Ruins.Column(piece, side * 4.3f, z < 8 ? 4.4f : carver.Between(1.8f, 3), z, broken: z > 8);
            piece.Add(carver.Block(1.2f, 0.7f, 7.6f, 0.1f).Paint(carver.Tint("A08D70")), side * 4.3f, 4.76f, 4.5f);
            piece.Add(carver.Block(1.5f, 0.35f, 8f, 0.08f).Paint(carver.Tint(Palette.OldStone)), side * 4.3f, 5.4f, 4.5f);
            for (int i = 0; i < 3; i++)
                Greenery.Vine(piece, side * 3.7f, 4.8f, 2.6f + i * 2.4f, carver.Between(0.8f, 1.7f));
        }
    }
}
