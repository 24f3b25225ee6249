/*
 * Assembles the gorge zone: which kinds of track piece it has, how each can look, and the settings
 * they are built with. Recipe calls Make, which registers kinds and looks on a ZoneMaker, lets
 * OnTheRiver add its own, and then builds the scene object. A Look names no kind, so it belongs to
 * the Kind call before it, and their order matters. Shapes come from Passages, RiverObstacles and
 * the shared Road.
 */
using static Content.GorgeSides;
using static Content.UsualKinds;
using Category = Zephyrine.TrackPieceDefinition.Category;

namespace Content;

/// <summary>A gorge below the terraces, where planks lead over the river between falling water.</summary>
public static class TerraceGorge
{
    /// <summary>
    /// Goes into both Info and the ZoneMaker, so that bundle and zone carry the same number.
    /// </summary>
    const int Zone = 2;
    internal static readonly RoadKit Road = new Boardwalk();

    /// <summary>
    /// Must stay above Recipe: static fields are set in the order they are written, and Recipe
    /// reads this one at once.
    /// </summary>
    public static readonly ZoneBundleInfo Info = ZoneMaker.Bundle(TerraceRegion.Name, Zone, "Gorge");

    /// <summary>
    /// Make sits inside the lambda, so the zone is built when the recipe is run, not when this
    /// class is first touched.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Zones/Terrace/Gorge", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(0, Zone, "Gorge");
        // One value serves as what follows both entrances and both turns; changing it changes the
        // track after all four.
        var calm = zone.Calm();

        // A plain piece comes first: a runner must not fly from a jump straight to the edge.
        zone.Kind(
            0,
            "Zip line",
            new()
            {
                CategoryType = Category.ZoneEntranceTransition,
                IsZipLine = true,
                PrePieces =
                [
                    new()
                    {
                        ID = new(0, 1, 1),
                        Hint = Lessons.Say(ZP2TutorialTrackPacing.DisplayType.SwipeUpInstruction, "跳起来,抓住缆绳!"),
                    },
                ],
                PostPieces = calm,
            }
        );
        zone.Look("ZipLine", Passages.ZipLineDown, TrackPieceDefinition.CoinPlacement.LeftOrRight);
        // The category has to match the trigger in the look: StairsDown sets ZoneStart and is an
        // entrance, StairsUp sets ZoneStop and is an exit.
        zone.Kind(
            2,
            "Stairs to the river",
            new()
            {
                CategoryType = Category.ZoneEntranceTransition,
                IsStairs = true,
                PostPieces = calm,
            }
        );
        zone.Look("StairsDown", Passages.StairsDown);
        zone.Kind(3, "Stairs to the road", new() { CategoryType = Category.ZoneExitTransition, IsStairs = true });
        zone.Look("StairsUp", Passages.StairsUp);

        zone.Kind(Plain, "Planks", new());
        // Between takes the left side first, then the right, so each pair here is one look and its
        // mirror image.
        zone.Look("WallLeft", Road.Between(Wall, Reach))
            .Look("WallRight", Road.Between(Reach, Wall))
            .Look("FallsLeft", Road.Between(Falls, Reach))
            .Look("FallsRight", Road.Between(Reach, Falls));
        zone.Look("Bank", Road.Between(Reach, River))
            .Look("BankRight", Road.Between(River, Reach))
            .Look("Open", Road.Between(Reach, Reach, piece => piece.Room(RoomKind.Across, 0, 0, Stretches.Length / 2, 11, 10)));
        // A negative angle bends left. The sides swap with it, so that the wall stands on the
        // outside of either bend and the river on the inside.
        zone.Kind(4, "River bend left", new() { IsCurveLeft = true, SelectionOdds = 0.4f });
        zone.Look("BendLeft", Road.Bend(-30, River, Wall));
        zone.Kind(5, "River bend right", new() { IsCurveRight = true, SelectionOdds = 0.4f });
        zone.Look("BendRight", Road.Bend(30, Wall, River));

        zone.Kind(6, "River turn left", new() { IsTurnLeft = true, PostPieces = calm });
        zone.Look("Left", Road.Turn(Signposts.Banner, -1)).Look("LeftSlab", Road.Turn(Signposts.Slab, -1));
        zone.Kind(7, "River turn right", new() { IsTurnRight = true, PostPieces = calm });
        zone.Look("Right", Road.Turn(Signposts.Banner, 1)).Look("RightSlab", Road.Turn(Signposts.Slab, 1));

        zone.Kind(8, "Planks gone", ToJump());
        zone.Look("Hole", Road.Broken(River, Wall)).Look("HoleByFalls", Road.Broken(Falls, River));
        // The kind tells the game which move is asked for, the callback builds what demands it.
        // Obstacles that call Stop belong under ToJump, those that call Hang under ToSlide, and
        // the one that calls Stumble under ToStumble.
        zone.Kind(9, "River jump", ToJump());
        zone.Look("Barrels", Road.Between(Wall, River, RiverObstacles.Barrels))
            .Look("Driftwood", Road.Between(River, Falls, RiverObstacles.Driftwood));
        zone.Kind(10, "River slide", ToSlide());
        zone.Look("Flume", Road.Between(River, Wall, RiverObstacles.Flume))
            .Look("Lanterns", Road.Between(Wall, River, RiverObstacles.Lanterns));
        zone.Kind(11, "Loose planks", ToStumble());
        zone.Look("LoosePlanks", Road.Between(River, River, RiverObstacles.LoosePlanks));
        // Half and Ledge must get the same sign, or the kind would speak of one side and the
        // planks show the other. Wall and River are not swapped for the right half.
        zone.Kind(12, "Half planks left", Half(-1));
        zone.Look("HalfLeft", Road.Ledge(-1, Wall, River));
        zone.Kind(13, "Half planks right", Half(1));
        zone.Look("HalfRight", Road.Ledge(1, Wall, River));
        // Has to come before Build, which turns what is registered by then into the scene object.
        OnTheRiver.Add(zone);
        // Coins keep to where their piece wants them: on the cable they ask for a swing to one side.
        CoinPlacementSettings coins = new() { SmartPlacement = true };
        var made = zone.Build(
            new RegionZoneInfo
            {
                AllowObstacleDuringFastTurn = true,
                Gameplay = ZPGameRunnerGameplay.Run,
                Sunlight = 0.88f,
                CoinSettings = coins,
            },
            bakes
        );
        // Added to the finished object, since there is nothing to hang it on before Build returns;
        // it gives the runner's steps the sound of planks.
        made.Add(new RunnerEffectsMapping { Step = Noise.stepPlank });
        return made;
    }
}
