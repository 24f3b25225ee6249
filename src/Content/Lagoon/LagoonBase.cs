using static Content.LagoonSides;
using static Content.UsualKinds;

namespace Content;

/// <summary>The pieces of the causeway through the lagoon.</summary>
public static class LagoonBase
{
    internal static readonly RoadKit Road = new Causeway();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(LagoonRegion.Name, 1, "Base");

    public static readonly Recipe Recipe = new(Info, () => [("Zones/Lagoon/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(LagoonRegion.ID, 1, "Lagoon");
        zone.Kind(UsualKinds.Start, "Court", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", LagoonPlaces.Start);
        zone.Kind(Plain, "Causeway", new());
        zone.Look("Open", Road.Between(Lagoon, Lagoon))
            .Look("Cliff", Road.Between(Cliff, Lagoon))
            .Look("CliffRight", Road.Between(Lagoon, Cliff))
            .Look("Garden", Road.Between(Garden, Lagoon))
            .Look("GardenRight", Road.Between(Cliff, Garden));
        zone.Look("Columns", Road.Between(Columns, Columns))
            .Look("Village", Road.Between(Village, Lagoon))
            .Look("VillageRight", Road.Between(Garden, Village))
            .Look("Harbour", Road.Between(Cliff, Harbour))
            .Look("Falls", Road.Between(Falls, Lagoon));
        zone.Look("Fountains", Road.Between(Fountains, Fountains))
            .Look("Dolphins", Road.Between(Lagoon, Cliff, LagoonPlaces.Dolphins))
            .Look("Gate", Road.Between(Garden, Garden, LagoonPlaces.Gate))
            .Look("Lamps", Road.Between(Lagoon, Village, LagoonPlaces.Lamps))
            .Look("Tide", Road.Between(Lagoon, Lagoon, LagoonPlaces.Tide));
        zone.Look("Wreck", Road.Between(Lagoon, Waterside.Wreck))
            .Look("DivingBell", Road.Between(Waterside.DivingBell, Lagoon))
            .Look("Whale", Road.Between(Lagoon, Waterside.Whale));
        zone.Bends(Road, Cliff, Lagoon);
        zone.Turns(Road, Lagoon, ("", LagoonPlaces.ShellSign), ("Temple", LagoonPlaces.TempleSign));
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
        zone.Kind(15, "Half left", Half(-1));
        zone.Look("HalfLeft", Road.Ledge(-1, Cliff, Lagoon));
        zone.Kind(16, "Half right", Half(1));
        zone.Look("HalfRight", Road.Ledge(1, Cliff, Lagoon));
        return zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run }, bakes);
    }
}
