/*
 * Builds the first zone of the lagoon region, the causeway, as one scene object. Make numbers the
 * kinds of track piece with Kind, and after a kind come the Look calls with the delegates that
 * model it; Look takes no number, so its place below its kind matters. Sides come from LagoonSides
 * and obstacles from LagoonObstacles, while the shared Road kit puts them together. Sights go in
 * after the looks and before Build, which closes the zone. The cornice and the flume borrow Road
 * where they join the causeway.
 */
using static Content.LagoonSides;
using static Content.UsualKinds;

namespace Content;

/// <summary>The pieces of the causeway through the lagoon.</summary>
public static class LagoonBase
{
    internal static readonly RoadKit Road = new Causeway();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(LagoonRegion.Name, 1, "Base");

    /// <summary>
    /// Static fields are set in the order of the text, so Info has to stand above this one, which
    /// reads it. The lambda puts Make off until the recipe calls it.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Lagoon/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(LagoonRegion.ID, 1, "Lagoon");
        zone.Kind(UsualKinds.Start, "Court", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", LagoonPlaces.Start);
        zone.Kind(Plain, "Causeway", new());
        // A look here whose name ends in Right swaps the two sides of its namesake: Cliff is
        // Between(Cliff, Bay), CliffRight is Between(Bay, Cliff).
        zone.Look("Open", Road.Between(Bay, Bay))
            .Look("Cliff", Road.Between(Cliff, Bay))
            .Look("CliffRight", Road.Between(Bay, Cliff))
            .Look("Garden", Road.Between(Garden, Bay))
            .Look("GardenRight", Road.Between(Bay, Garden));
        zone.Look("Reef", Road.Between(Lagoon, Lagoon, Court))
            .Look("Shoal", Road.Between(Shoal, Bay))
            .Look("ShoalRight", Road.Between(Bay, Shoal))
            .Look("Inlet", Road.Between(Cliff, Shoal))
            .Look("Needles", Road.Between(Needles, Bay));
        zone.Look("NeedlesRight", Road.Between(Bay, Needles))
            .Look("Mangroves", Road.Between(Mangroves, Bay))
            .Look("MangrovesRight", Road.Between(Bay, Mangroves))
            .Look("Wide", Road.Between(Bay, Bay, Court))
            .Look("Tide", Road.Between(Lagoon, Bay, LagoonPlaces.Tide));
        zone.Look("Strand", Road.Between(Lagoon, Shoal, Court))
            .Look("Pools", Road.Between(Bay, Lagoon))
            .Look("Grove", Road.Between(Mangroves, Needles));
        zone.Bends(Road, Cliff, Cove);
        zone.Turns(Road, Lagoon, ("", LagoonPlaces.ShellSign), ("Temple", LagoonPlaces.TempleSign));
        // What the kind allows and what stands on the road have to agree: the rope goes with
        // ToEither, as in kind 17, and the hedge of the second hill with ToJump, as in kind 11.
        // The second hill takes its own three numbers, so that the two stay apart.
        zone.Hill(
            Road,
            "Climb",
            Climb,
            up: 7,
            on: 27,
            down: 20,
            Ledges,
            Ledges,
            ToEither(),
            Road.Between(Ledges, Lookout, LagoonObstacles.Rope)
        );
        zone.Hill(
            Road,
            "Steps",
            Climb,
            up: 8,
            on: 28,
            down: 21,
            Ledges,
            Ledges,
            ToJump(),
            Road.Between(Lookout, Lookout, LagoonObstacles.CoralHedge)
        );

        zone.Kind(11, "Causeway jump", ToJump(odds: 0.5f));
        zone.Look("CoralHedge", Road.Between(Lagoon, Cliff, LagoonObstacles.CoralHedge))
            .Look("Cargo", Road.Between(Village, Harbour, LagoonObstacles.Cargo))
            .Look("Anchor", Road.Between(Harbour, Lagoon, LagoonObstacles.Anchor))
            .Look("Turtle", Road.Between(Lagoon, Garden, LagoonObstacles.Turtle));
        zone.Kind(18, "Falling idol", ToJump(2, 0.7f));
        zone.Look("Idol", Road.Falling(Garden, Lagoon, LagoonObstacles.Idol), finds: false);
        zone.Kind(12, "Causeway slide", ToSlide(odds: 0.5f));
        zone.Look("Kraken", Road.Between(Lagoon, Lagoon, LagoonObstacles.Kraken))
            .Look("Mast", Road.Between(Cliff, Lagoon, LagoonObstacles.Mast))
            .Look("Nets", Road.Between(Harbour, Village, LagoonObstacles.Nets));
        zone.Kind(19, "Falling trident", ToSlide(2, 0.7f));
        zone.Look("Trident", Road.Falling(Columns, Lagoon, LagoonObstacles.Trident));
        zone.Kind(17, "Rope", ToEither());
        zone.Look("Rope", Road.Between(Lagoon, Garden, LagoonObstacles.Rope));
        zone.Stones(Road, Cliff, Lagoon);
        zone.Kind(13, "Underfoot", ToStumble());
        zone.Look("Crabs", Road.Between(Lagoon, Lagoon, LagoonObstacles.Crabs))
            .Look("Coconuts", Road.Between(Cliff, Garden, LagoonObstacles.Coconuts));
        zone.Kind(14, "Washed away", ToJump(odds: 0.5f));
        zone.Look("Washed", Road.Broken(Lagoon, Cliff)).Look("WashedByFalls", Road.Broken(Falls, Lagoon));
        // The side is given twice, to Half for the definition and to Ledge for the model, with -1
        // for left and 1 for right; both must match.
        zone.Kind(15, "Half left", Half(-1));
        zone.Look("HalfLeft", Road.Ledge(-1, Cliff, Lagoon));
        zone.Kind(16, "Half right", Half(1));
        zone.Look("HalfRight", Road.Ledge(1, Cliff, Lagoon));
        LagoonSights.Add(zone);
        return zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run }, bakes);
    }

    /// <summary>Room for what stands on both sides of the road, and over it.</summary>
    static void Court(PieceMaker piece) => piece.Room(RoomKind.Across, 0, 0, Stretches.Length / 2, 11, 10);
}
