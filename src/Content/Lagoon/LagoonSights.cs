/*
 * Registers the lagoon's scenery with a zone: Add hands over a name, a RoomKind and a builder for
 * each sight, and a builder fills the PieceMaker it is given. Some builders are the private
 * methods below, the rest come from classes such as Waterside, SeaCreatures and SeaFolk. Heights
 * are measured in two ways. Village, Harbour, Falls and Fountain take the water as height 0, while
 * Hall takes the road as 0 and finds the water at Reef.Sea, so parts moved from one kind to the
 * other need their heights shifted.
 */
namespace Content;

/// <summary>All that one remembers of the causeway.</summary>
static class LagoonSights
{
    public static void Add(ZoneMaker zone)
    {
        zone.Sight("Wreck", RoomKind.Water, Waterside.Wreck)
            .Sight("DivingBell", RoomKind.Water, Waterside.DivingBell)
            .Sight("Whale", RoomKind.Water, Waterside.Whale)
            .Sight("Dolphins", RoomKind.Water, Waterside.Dolphins)
            .Sight("Village", RoomKind.Water, Village, turn: 75)
            .Sight("Harbour", RoomKind.Water, Harbour, turn: 60)
            .Sight("Falls", RoomKind.Water, Falls, turn: 40)
            .Sight("Fountain", RoomKind.Water, Fountain, turn: 50);
        zone.Sight("Crab", RoomKind.Water, SeaCreatures.Crab, turn: 10)
            .Sight("Clam", RoomKind.Water, SeaCreatures.Clam, turn: 20)
            .Sight("Serpent", RoomKind.Water, SeaCreatures.Serpent, turn: 8)
            .Sight("Elephant", RoomKind.Water, SeaCreatures.Elephant, turn: 15)
            .Sight("Flamingos", RoomKind.Water, SeaCreatures.Flamingos)
            .Sight("Seals", RoomKind.Water, SeaCreatures.Seals, turn: 20)
            .Sight("Cat", RoomKind.Water, SeaCreatures.Cat, turn: 15);
        zone.Sight("TurtleVillage", RoomKind.Water, SeaCreatures.TurtleVillage, rare: true)
            .Sight("Drummer", RoomKind.Water, SeaCreatures.Drummer, turn: 20, rare: true)
            .Sight("Ducks", RoomKind.Water, SeaCreatures.Ducks, turn: 12, rare: true)
            .Sight("BeastOnHoliday", RoomKind.Water, SeaCreatures.BeastOnHoliday, turn: 20, rare: true);
        zone.Sight("Colossus", RoomKind.Water, SeaFolk.Colossus, turn: 20)
            .Sight("Market", RoomKind.Water, SeaFolk.Market)
            .Sight("Bottle", RoomKind.Water, SeaFolk.Bottle)
            .Sight("StiltHut", RoomKind.Water, SeaFolk.StiltHut, turn: 25)
            .Sight("Lighthouse", RoomKind.Water, SeaFolk.Lighthouse, turn: 20)
            .Sight("PaperBoats", RoomKind.Water, SeaFolk.PaperBoats)
            .Sight("SaltMill", RoomKind.Water, SeaFolk.SaltMill, turn: 10)
            .Sight("SandCastle", RoomKind.Water, SeaFolk.SandCastle, turn: 10)
            .Sight("Hammock", RoomKind.Water, SeaFolk.Hammock, turn: 50)
            .Sight("SleepingFace", RoomKind.Water, SeaFolk.SleepingFace, turn: 20);
        // Gate takes a second argument, so a lambda fixes it at 6 and leaves a builder that needs
        // the piece alone.
        zone.Sight("Gate", RoomKind.Across, static piece => LagoonObstacles.Gate(piece, 6))
            .Sight("Lamps", RoomKind.Across, Lamps)
            .Sight("Hall", RoomKind.Across, Hall)
            .Sight("Ribs", RoomKind.Across, SeaFolk.Ribs)
            .Sight("Awnings", RoomKind.Across, SeaFolk.Awnings)
            .Sight("FlyingFish", RoomKind.Across, SeaFolk.FlyingFish)
            .Sight("Pelicans", RoomKind.Across, SeaFolk.Pelicans);
    }

    /// <summary>White houses under blue domes, on an island of their own.</summary>
    static void Village(PieceMaker piece)
    {
        var carver = piece.Carver;
        // The term i % 2 singles out the middle rock: the tops come to 1.5, 2 and 1.5, the z
        // values to 0.4, -0.1 and 0.4. The houses below repeat those tops as their ground, so both
        // must change together. Passing sea: 0 replaces the default of Reef.Sea.
        for (int i = 0; i < 3; i++)
            Reef.Rock(piece, (i - 1) * 2.7f, 1.5f + i % 2 * 0.5f, 0.4f - i % 2 * 0.5f, 3.9f, grows: false, sea: 0);
        piece.Add(LagoonSides.House(carver, 2.6f, dome: true).Scale(0.85f), -2.8f, 1.5f, 0.1f);
        piece.Add(LagoonSides.House(carver, 4, dome: false).Scale(0.85f), 0, 2, 0.5f);
        piece.Add(LagoonSides.House(carver, 2.2f, dome: true).Scale(0.85f), 2.8f, 1.5f, 0.2f);
        Reef.Blossom(piece, -1.3f, 1.6f, -1.4f, 0.8f);
        Reef.Blossom(piece, 1.5f, 1.7f, -1.4f, 0.7f);
    }

    /// <summary>A jetty where boats rock at their ropes.</summary>
    static void Harbour(PieceMaker piece)
    {
        var carver = piece.Carver;
        // Planks 0.85 deep at steps of 0.9 leave gaps of 0.05.
        for (int i = 0; i < 7; i++)
            piece.Add(carver.Slab(1.5f, 0.14f, 0.85f, 0.03f).Paint(carver.Tint("C79A63", 0.08f)), 0, 1.1f, (i - 3) * 0.9f);
        // A post is 3 high and starts at -0.9, so it stands in the water and ends at 2.1, a metre
        // above the planks. Its teal cap starts at 2.95 of those 3 metres, so the two overlap and
        // no gap shows.
        for (int i = 0; i < 3; i++)
            foreach (int edge in (int[])[-1, 1])
                piece.AddInWater(
                    carver.Prism(6, 0.14f, 3).Paint(carver.Tint("8A6240"))
                        + carver.Prism(6, 0.17f, 0.2f).Move(0, 2.95f, 0).Paint(Reef.Teal),
                    0,
                    edge * 0.8f,
                    -0.9f,
                    (i - 1) * 2.6f
                );
        piece.Add(Folk.Person(carver, "2E6FA8", "F2D08A", 0.46f).Scale(1.25f), 0.2f, 1.2f, -1.8f, 20);
        for (int i = 0; i < 2; i++)
        {
            // For i = 0 the boat lies at x -2.4, z -0.6, turned by -15; for i = 1 at x 2.4, z 1,
            // turned by 15. They end up on opposite sides and staggered along the jetty.
            int side = i == 0 ? -1 : 1;
            LagoonSides.Moored(piece, i, new(side * 2.4f, 0, i * 1.6f - 0.6f), side * 15);
        }
    }

    /// <summary>Water that falls from a high garden into the lagoon.</summary>
    static void Falls(PieceMaker piece)
    {
        // The palm, the flowers and the fall below all start somewhat under this rock's top of
        // 7.4, so a change of its height has to be carried over to them.
        Reef.Rock(piece, 0, 7.4f, 1.6f, 4.6f, sea: 0);
        Reef.Rock(piece, -2.6f, 3.4f, 1, 2.8f, sea: 0);
        Reef.Rock(piece, 2.7f, 4.8f, 1.2f, 2.8f, sea: 0);
        Reef.Palm(piece, 0.5f, 7, 2, 0.6f);
        Waters.Fall(piece, new(0, 6.4f, -0.7f), 0, 2.2f, 0);
        Reef.Blossom(piece, -1.6f, 6.6f, -0.2f, 0.8f);
        Reef.Blossom(piece, 1.5f, 6.7f, 0, 0.9f);
    }

    /// <summary>An old fish of stone that spouts into the sea.</summary>
    static void Fountain(PieceMaker piece)
    {
        var carver = piece.Carver;
        piece.Rushing(new(0, 2, 0), 0.5f);
        // The tiers stack: this one reaches from -0.6 to 0.7, where the next begins and goes on to
        // 1.7, and the fish starts at 1.6 to overlap it. This is the tier that crosses the water
        // at 0, hence AddInWater.
        piece.AddInWater(carver.Prism(8, 2.3f, 1.3f, 2.1f, 0.1f).Paint(carver.Tint(Reef.White)), 0, 0, -0.6f, 0.6f);
        piece.Add(carver.Prism(8, 1.3f, 1, 1.15f, 0.08f).Paint(carver.Tint(Reef.Blue)), 0, 0.7f, 0.6f);
        piece.Add(LagoonSides.Fish(carver).Scale(1.9f), 0, 1.6f, 0.6f);
        // A parabola for t from 0 to 1. It leaves at height 2.5, peaks near 2.65 at t = 0.19 and
        // ends at 2.5 + 1.6 - 4.3 = -0.2, just under the water, so that the open end of the tube
        // is hidden.
        Vector3 Jet(float t) => new(0, 2.5f + 1.6f * t - 4.3f * t * t, -1.9f - 2.4f * t);
        piece.Add(
            carver
                .Tube([.. Enumerable.Range(0, 7).Select(k => Jet(k / 6f))], t => 0.13f + 0.14f * t, 5)
                .Paint(Color.Hex("F4FFFF"), Color.Hex("7FDCE4"))
                .Glow(0.3f)
                .Sway(0.02f)
        );
        // The jet meets height 0 at about t = 0.97, where z is about -4.2. The ring of foam has to
        // follow if the curve changes.
        piece.Foam(Waters.Ring(carver, 1).Move(0, 0, -4.1f));
    }

    /// <summary>
    /// Three lamps stand on either side, at z 1.8, 5.8 and 9.8.
    /// </summary>
    static void Lamps(PieceMaker piece)
    {
        // Not higher: what reaches three metres over the road melts before the camera, and lamps would lose their heads.
        foreach (int side in (int[])[-1, 1])
            for (int i = 0; i < 3; i++)
                LagoonBase.Road.Lamp(piece, side * 2.75f, 0.28f, 1.8f + i * 4);
    }

    /// <summary>Columns of a drowned hall on both sides of the road.</summary>
    static void Hall(PieceMaker piece)
    {
        var carver = piece.Carver;
        foreach (int side in (int[])[-1, 1])
        {
            for (int i = 0; i < 3; i++)
            {
                // The middle column on the positive side is the broken one. Height counts from
                // half a metre under the water: 4.2 + 2.2 + 0.5 = 6.9 for a whole column, 3.9 for
                // the broken one.
                float top = i == 1 && side > 0 ? 1.2f : 4.2f,
                    height = top - Reef.Sea + 0.5f;
                var shaft = carver.Prism(9, 0.5f, height, 0.42f, 0.04f);
                // The slanted plane takes off the head of the short shaft, so that it looks
                // snapped and not merely low.
                if (top < 3)
                    shaft = shaft.Cut(new(0, height - 0.5f, 0), new(0.4f, 1, -0.3f));
                // The paint sees the shaft before it is placed, so 1.1 counts from its foot at
                // -2.7. The stained part therefore ends at -1.6, which is 0.6 above the water.
                piece.AddInWater(
                    shaft.Paint((middle, _, _) => carver.Tint(middle.Y < 1.1f ? Color.Hex("7FB0A8") : Reef.White, 0.04f)),
                    Reef.Sea,
                    side * 4.5f,
                    Reef.Sea - 0.5f,
                    2 + i * 4
                );
                // The broken column gets no capital, and the beam passes above it.
                if (top > 3)
                    piece.Add(carver.Slab(1.25f, 0.35f, 1.25f, 0.08f).Paint(Reef.Blue), side * 4.5f, top - 0.02f, 2 + i * 4);
            }
            // The beam starts at 4.5, a little inside the capitals, which end at 4.18 + 0.35 =
            // 4.53. Its middle at z 6 is that of the columns at 2, 6 and 10.
            piece.Add(
                carver.Block(1.1f, 0.7f, 9.4f, 0.1f).Paint(carver.Tint(Reef.White))
                    + carver.Block(1.4f, 0.25f, 9.8f, 0.06f).Move(0, 0.7f, 0).Paint(Reef.Coral),
                side * 4.5f,
                4.5f,
                6
            );
            Reef.Blossom(piece, side * 4.4f, 5.3f, 4 + side, 0.9f);
        }
    }
}
