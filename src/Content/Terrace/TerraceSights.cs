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
        zone.Sight("Gate", SiteKind.Across, static piece => Ruins.Gate(piece, 6))
            .Sight("Flags", SiteKind.Across, static piece => Ruins.Flags(piece, 6, 6.1f))
            .Sight("Birds", SiteKind.Across, Living.Birds)
            .Sight("Guardians", SiteKind.Across, Guardians)
            .Sight("Colonnade", SiteKind.Across, Colonnade);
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
