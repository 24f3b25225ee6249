using static Content.Roadsides;
using static Content.Straights;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>The pieces of the first region: an old stone road high in green mountains.</summary>
public static class TerraceBase
{
    const int Plain = 1;
    internal static readonly RoadKit Road = new StoneRoad();

    public static readonly ZoneBundleInfo Info = new()
    {
        Region = TerraceRegion.Name, ZoneID = 1, PrefabName = "ZoneTerraceBase", BundleName = "ZoneTerraceBase", BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1, ParentVersion = 1,
    };

    public static readonly Recipe Recipe = new(Info, ["Zephyrine/Track", "Content/Modelling", "Content/Tracks", "Content/Terrace", "Content/Sounds"], () => [("Zones/Terrace/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(0, 1, "Terrace");
        Free(zone);
        Turns(zone);
        Hill(zone, "Ridge", 3, up: 7, on: 27, down: 20, Road.Between(Valley, Valley, piece => Ruins.Flags(piece, 8, 5), Rims.Balustrade));
        Hill(zone, "Dale", -3, up: 8, on: 28, down: 21, Gaps.Bridge(whole: true));
        Obstructions(zone);
        Abysses(zone);
        var made = zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run }, bakes);
        made.Add(TerraceLessons.Make());
        return made;
    }

    static void Free(ZoneMaker zone)
    {
        zone.Kind(0, "Start", new() { SpecialType = TrackPieceDefinition.Special.Start, SelectionOdds = 0 });
        zone.Look("Start", Start);

        zone.Kind(Plain, "Straight", new());
        zone.Look("Fields", Road.Between(Fields, Valley)).Look("FieldsRight", Road.Between(Valley, Fields, rim: Rims.Hedge));
        zone.Look("Cliff", Road.Between(Cliff, Valley)).Look("CliffRight", Road.Between(Valley, Cliff, rim: Rims.Balustrade));
        zone.Look("Posts", Road.Between(Posts, Posts)).Look("Avenue", Road.Between(Guardians, Guardians, piece => Masonry.Mosaic(piece, 6)));
        zone.Look("Temple", Road.Between(Columns, Valley, rim: Rims.Balustrade)).Look("Colonnade", Road.Between(Columns, Columns, piece => Masonry.Mosaic(piece, 6), Rims.Balustrade));
        zone.Look("Village", Road.Between(Village, Valley, piece => Ruins.Flags(piece, 3, 5), Rims.Hedge)).Look("Farm", Country(Fields, Village));
        zone.Look("Gate", Road.Between(Woods, Woods, piece => Ruins.Gate(piece, 6))).Look("Bridge", Gaps.Bridge(whole: true));
        zone.Look("Birds", Road.Between(Valley, Valley, Living.Birds)).Look("Mill", Country(Living.Mill, Valley));

        zone.Kind(9, "Bend left", new() { IsCurveLeft = true, SelectionOdds = 0.3f });
        zone.Look("BendLeft", Road.Bend(-30, Fields, Valley));
        zone.Kind(10, "Bend right", new() { IsCurveRight = true, SelectionOdds = 0.3f });
        zone.Look("BendRight", Road.Bend(30, Valley, Fields));
    }

    static void Turns(ZoneMaker zone)
    {
        // After a turn the runner always has a free stretch to look around.
        List<TrackPieceDefinition.ExtraPieceDefinition> calm = [new() { ID = new(0, 1, Plain) }];
        zone.Kind(2, "Turn left", new() { IsTurnLeft = true, PostPieces = calm });
        zone.Look("Left", Road.Turn(Signposts.Slab, -1)).Look("LeftGiant", Road.Turn(Signposts.Giant, -1)).Look("LeftBanner", Road.Turn(Signposts.Banner, -1));
        zone.Kind(3, "Turn right", new() { IsTurnRight = true, PostPieces = calm });
        zone.Look("Right", Road.Turn(Signposts.Slab, 1)).Look("RightGiant", Road.Turn(Signposts.Giant, 1)).Look("RightBanner", Road.Turn(Signposts.Banner, 1));
        zone.Kind(4, "Junction", new() { IsJunction = true, IsTurnLeft = true, IsTurnRight = true, PostPieces = calm });
        zone.Look("Junction", Road.Turn(Signposts.Slab, -1, 1)).Look("JunctionGiant", Road.Turn(Signposts.Giant, -1, 1));
        zone.Kind(5, "Fork left", new() { IsJunction = true, IsOptionalJunction = true, IsTurnLeft = true, PostPieces = calm });
        zone.Look("ForkLeft", Road.Fork(-1, Fields));
        zone.Kind(6, "Fork right", new() { IsJunction = true, IsOptionalJunction = true, IsTurnRight = true, PostPieces = calm });
        zone.Look("ForkRight", Road.Fork(1, Fields));
    }

    /// <summary>What leads up leads down again, so that the road keeps its height among the mountains.</summary>
    static void Hill(ZoneMaker zone, string name, float climb, int up, int on, int down, Action<PieceMaker> top)
    {
        zone.Kind(up, name, new()
        {
            IsStairs = true, SelectionOdds = 0.3f, CategoryType = Category.CompoundPieceStart, CompoundPieceMaxMiddleCount = 2,
            CompoundPieceMiddleType = new(0, 1, on), CompoundPieceEndType = new(0, 1, down),
        });
        zone.Look(name, Road.Stairs(climb, Fields, Valley));
        zone.Kind(on, name + " top", new() { CategoryType = Category.CompoundPieceMiddle });
        zone.Look(name + "Top", top);
        zone.Kind(down, name + " end", new() { IsStairs = true, CategoryType = Category.CompoundPieceEnd });
        zone.Look(name + "End", Road.Stairs(-climb, Valley, Fields));
    }

    // A jump or slide at full speed carries the runner past the next piece: no second obstacle may stand there.

    static void Obstructions(ZoneMaker zone)
    {
        zone.Kind(11, "Jump", new() { IsJumpOver = true, AllowDoubleObstacle = false, DifficultyLevel = 1 });
        zone.Look("Trunk", Road.Between(Woods, Fields, Obstacles.Trunk)).Look("Wall", Road.Between(Valley, Fields, Obstacles.Wall));
        zone.Look("Stakes", Road.Between(Cliff, Valley, Obstacles.Stakes)).Look("Embers", Road.Between(Columns, Valley, Obstacles.Embers));
        zone.Kind(18, "Falling column", new() { IsJumpOver = true, AllowDoubleObstacle = false, DifficultyLevel = 2, SelectionOdds = 0.7f });
        zone.Look("FallingColumn", Living.Falling(Woods, Woods, Living.Column));

        zone.Kind(12, "Slide", new() { IsSlideUnder = true, AllowDoubleObstacle = false, DifficultyLevel = 1 });
        zone.Look("Barrier", Road.Between(Valley, Fields, Obstacles.Barrier)).Look("Mouth", Road.Between(Woods, Woods, Obstacles.Mouth));
        zone.Look("Bough", Road.Between(Fields, Valley, Obstacles.Bough)).Look("Log", Road.Between(Woods, Woods, Living.Log));
        zone.Kind(19, "Falling door", new() { IsSlideUnder = true, AllowDoubleObstacle = false, DifficultyLevel = 2, SelectionOdds = 0.7f });
        zone.Look("FallingDoor", Living.Falling(Fields, Valley, Living.Door));

        zone.Kind(17, "Jump or slide", new() { IsJumpOver = true, IsSlideUnder = true, AllowDoubleObstacle = false, DifficultyLevel = 1, SelectionOdds = 0.5f });
        zone.Look("Bar", Road.Between(Fields, Valley, Obstacles.Bar));
        zone.Kind(13, "Stumble", new() { IsStumble = true, AllowDoubleObstacle = false, DifficultyLevel = 1, SelectionOdds = 0.5f });
        zone.Look("Roots", Road.Between(Woods, Valley, Obstacles.Roots)).Look("Jars", Road.Between(Fields, Village, Living.Jars));
    }

    static void Abysses(ZoneMaker zone)
    {
        zone.Kind(14, "Gap", new() { IsJumpOver = true, AllowDoubleObstacle = false, DifficultyLevel = 1 });
        zone.Look("Broken", Road.Broken(Woods, Valley)).Look("Brook", Gaps.Brook(Fields, Valley)).Look("HoleInBridge", Gaps.Bridge(whole: false));
        zone.Kind(15, "Ledge left", new() { IsLedgeLeft = true, AllowDoubleObstacle = false, DifficultyLevel = 2, SelectionOdds = 0.4f });
        zone.Look("LedgeLeft", Road.Ledge(-1, Cliff, Woods));
        zone.Kind(16, "Ledge right", new() { IsLedgeRight = true, AllowDoubleObstacle = false, DifficultyLevel = 2, SelectionOdds = 0.4f });
        zone.Look("LedgeRight", Road.Ledge(1, Cliff, Woods));
    }
}
