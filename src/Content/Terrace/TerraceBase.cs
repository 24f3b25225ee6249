/*
 * Declares the content of the first region and builds it into one scene object. Make creates a
 * ZoneMaker and fills it step by step with kinds of track and the looks each may have. A kind
 * carries the rules for the runner, while its looks are builders for the scenery. Look names no
 * kind, so it belongs to the Kind call before it, and the order of these calls matters. Build then
 * turns everything into the object to which the lessons are added.
 */
using static Content.Roadsides;
using static Content.Straights;
using static Content.UsualKinds;

namespace Content;

/// <summary>The pieces of the first region: an old stone road high in green mountains.</summary>
public static class TerraceBase
{
    /// <summary>
    /// The one kit from which every look here takes its road, so that neighbouring pieces match. It
    /// is also handed to the turns, hills, bends and stones.
    /// </summary>
    internal static readonly RoadKit Road = new StoneRoad();

    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(TerraceRegion.Name, 1, "Base");

    /// <summary>
    /// Static fields are set in the order they are written, so Info has to stay above this one.
    /// Make sits in a lambda and runs only when the recipe asks for its assets.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Terrace/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(0, 1, "Terrace");
        Free(zone);
        zone.Turns(Road, Meadows, ("", Signposts.Slab), ("Giant", Signposts.Giant), ("Banner", Signposts.Banner));
        // The hill rises by 3, and the dale below uses -3 with the same kind of call. The rule for
        // the level part must suit its obstacle: the bar here goes with ToEither, the holed bridge
        // there with ToJump.
        zone.Hill(
            Road,
            "Ridge",
            3,
            up: 7,
            on: 27,
            down: 20,
            Fields,
            Valley,
            ToEither(),
            Road.Between(Valley, Valley, Obstacles.Bar, Rims.Balustrade)
        );
        zone.Hill(Road, "Dale", -3, up: 8, on: 28, down: 21, Fields, Valley, ToJump(), Gaps.Bridge(whole: false));
        Obstructions(zone);
        Abysses(zone);
        TerraceSights.Add(zone);
        // Everything has to be declared on the zone before this call. The lessons come after it
        // because they are added to the finished object, not to the zone.
        var made = zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run }, bakes);
        made.Add(TerraceLessons.Make());
        return made;
    }

    static void Free(ZoneMaker zone)
    {
        // The start is marked as special and has odds of 0, unlike the plain straight, which keeps
        // the defaults.
        zone.Kind(UsualKinds.Start, "Start", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", Straights.Start);

        zone.Kind(Plain, "Straight", new());
        // The arguments of Between are left, right, what stands on the road, and the rim. Naming
        // the rim skips the third, which leaves the road free.
        zone.Look("Fields", Road.Between(Fields, Valley)).Look("FieldsRight", Road.Between(Valley, Fields, rim: Rims.Hedge));
        zone.Look("Cliff", Road.Between(Cliff, Valley)).Look("CliffRight", Road.Between(Valley, Cliff, rim: Rims.Balustrade));
        // Court takes the place of an obstacle here but only reserves room, so these looks still
        // fit the plain kind.
        zone.Look("Posts", Road.Between(Posts, Posts)).Look("Open", Road.Between(Valley, Valley, Court));
        zone.Look("OpenRailed", Road.Between(Valley, Valley, Court, Rims.Balustrade))
            .Look("Railed", Road.Between(Plot, Valley, rim: Rims.Balustrade));
        zone.Look("Hedges", Road.Between(Plot, Valley, rim: Rims.Hedge)).Look("Farm", Country(Fields, Plot));
        // The same bridge serves twice: whole it is a plain straight, with a hole it belongs to
        // the gap, where the runner has to jump.
        zone.Look("Woods", Road.Between(Woods, Plot)).Look("Bridge", Gaps.Bridge(whole: true));
        zone.Look("Pass", Road.Between(Valley, Valley, Court)).Look("FarmLeft", Country(Plot, Valley));
        zone.Look("PlotRight", Road.Between(Valley, Plot)).Look("Plot", Road.Between(Plot, Fields)).Look("Plots", Road.Between(Plot, Plot));

        zone.Bends(Road, Fields, Valley);
    }

    /// <summary>Room for what stands on both sides of the road, and over it.</summary>
    static void Court(PieceMaker piece) => piece.Room(RoomKind.Across, 0, 0, Stretches.Length / 2, 11, 10);

    static void Obstructions(ZoneMaker zone)
    {
        // All looks up to the next Kind share this rule, so each needs an obstacle that can be
        // jumped over. A look that asks for something else belongs under another kind.
        zone.Kind(11, "Jump", ToJump(odds: 0.5f));
        zone.Look("Trunk", Road.Between(Woods, Fields, Obstacles.Trunk)).Look("Wall", Road.Between(Valley, Fields, Obstacles.Wall));
        zone.Look("Stakes", Road.Between(Cliff, Valley, Obstacles.Stakes))
            .Look("Embers", Road.Between(Columns, Valley, Obstacles.Embers))
            .Look("Wheels", Road.Between(Fields, Valley, Obstacles.Wheels));
        zone.Kind(18, "Falling column", ToJump(2, 0.7f));
        zone.Look("FallingColumn", Road.Falling(Woods, Woods, Living.Column), finds: false);

        zone.Kind(12, "Slide", ToSlide(odds: 0.5f));
        zone.Look("Barrier", Road.Between(Valley, Fields, Obstacles.Barrier)).Look("Mouth", Road.Between(Woods, Woods, Obstacles.Mouth));
        zone.Look("Bough", Road.Between(Fields, Valley, Obstacles.Bough)).Look("Log", Road.Between(Woods, Woods, Living.Log));
        zone.Kind(19, "Falling door", ToSlide(2, 0.7f));
        // Of several looks, none comes twice in a row.
        zone.Look("GoldenDoor", Road.Falling(Fields, Valley, Living.GoldenDoor))
            .Look("TiledDoor", Road.Falling(Fields, Valley, Living.TiledDoor))
            .Look("OvergrownDoor", Road.Falling(Fields, Valley, Living.OvergrownDoor));

        // The bar stands under its own kind because it leaves the choice between jumping and
        // sliding.
        zone.Kind(17, "Jump or slide", ToEither());
        zone.Look("Bar", Road.Between(Fields, Valley, Obstacles.Bar));
        zone.Stones(Road, Cliff, Valley);
        zone.Kind(13, "Stumble", ToStumble());
        zone.Look("Roots", Road.Between(Woods, Valley, Obstacles.Roots)).Look("Jars", Road.Between(Fields, Plot, Living.Jars));
    }

    static void Abysses(ZoneMaker zone)
    {
        zone.Kind(14, "Gap", ToJump(odds: 0.5f));
        zone.Look("Broken", Road.Broken(Woods, Valley))
            .Look("Brook", Gaps.Brook(Fields, Valley))
            .Look("HoleInBridge", Gaps.Bridge(whole: false));
        // The side given to Half and the side given to Ledge must be the same, or the rule would
        // not match the half of the road that is seen. The roadsides are not swapped: both ledges
        // have the cliff on the left and the woods on the right.
        zone.Kind(15, "Ledge left", Half(-1));
        zone.Look("LedgeLeft", Road.Ledge(-1, Cliff, Woods));
        zone.Kind(16, "Ledge right", Half(1));
        zone.Look("LedgeRight", Road.Ledge(1, Cliff, Woods));
    }
}
