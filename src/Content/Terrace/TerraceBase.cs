namespace Content;

/// <summary>The pieces of the first region: an old stone road high in green mountains.</summary>
public static class TerraceBase
{
    public static readonly ZoneBundleInfo Info = new()
    {
        Region = TerraceRegion.Name, ZoneID = 1, PrefabName = "ZoneTerraceBase", BundleName = "ZoneTerraceBase", BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1, ParentVersion = 1,
    };

    public static readonly Recipe Recipe = new(Info, ["Zephyrine/Track", "Content/Modelling", "Content/Tracks", "Content/Terrace"], () => [("Zones/Terrace/Base", Make())]);

    public static SceneObject Make(bool bakes = true)
    {
        var zone = new ZoneMaker(0, 1, "Terrace");
        zone.Kind(0, "Start", k => (k.SpecialType, k.SelectionOdds) = (TrackPieceDefinition.Special.Start, 0));
        zone.Add("Start", Straights.Start);

        var plain = zone.Kind(1, "Straight");
        zone.Add("Fields", Straights.Between(Roadsides.Fields, Roadsides.Valley)).Add("FieldsRight", Straights.Between(Roadsides.Valley, Roadsides.Fields, rim: Rims.Hedge))
            .Add("Posts", Straights.Between(Roadsides.Posts, Roadsides.Posts)).Add("Avenue", Straights.Between(Roadsides.Guardians, Roadsides.Guardians, piece => Masonry.Mosaic(piece, 6)))
            .Add("Temple", Straights.Between(Roadsides.Columns, Roadsides.Valley, rim: Rims.Balustrade)).Add("Colonnade", Straights.Between(Roadsides.Columns, Roadsides.Columns, piece => Masonry.Mosaic(piece, 6), Rims.Balustrade))
            .Add("Cliff", Straights.Between(Roadsides.Cliff, Roadsides.Valley)).Add("CliffRight", Straights.Between(Roadsides.Valley, Roadsides.Cliff, rim: Rims.Balustrade))
            .Add("Village", Straights.Between(Roadsides.Village, Roadsides.Valley, piece => Ruins.Flags(piece, 3, 5), Rims.Hedge)).Add("Farm", Straights.Country(Roadsides.Fields, Roadsides.Village))
            .Add("Gate", Straights.Between(Roadsides.Woods, Roadsides.Woods, piece => Ruins.Gate(piece, 6))).Add("Birds", Straights.Between(Roadsides.Valley, Roadsides.Valley, Living.Birds))
            .Add("Mill", Straights.Country(Living.Mill, Roadsides.Valley)).Add("Bridge", Gaps.Bridge(whole: true));

        // After a turn the runner always has a free stretch to look around.
        void Calm(TrackPieceDefinition kind) => kind.PostPieces = [ZoneMaker.Along(plain)];
        zone.Kind(2, "Turn left", k => { k.IsTurnLeft = true; Calm(k); });
        zone.Add("Left", Corners.Turn(-1));
        zone.Kind(3, "Turn right", k => { k.IsTurnRight = true; Calm(k); });
        zone.Add("Right", Corners.Turn(1));
        zone.Kind(4, "Junction", k => { k.IsJunction = k.IsTurnLeft = k.IsTurnRight = true; Calm(k); });
        zone.Add("Junction", Corners.Turn(-1, 1));
        zone.Kind(5, "Fork left", k => { k.IsJunction = k.IsOptionalJunction = k.IsTurnLeft = true; Calm(k); });
        zone.Add("ForkLeft", Corners.Fork(-1));
        zone.Kind(6, "Fork right", k => { k.IsJunction = k.IsOptionalJunction = k.IsTurnRight = true; Calm(k); });
        zone.Add("ForkRight", Corners.Fork(1));

        // What leads up leads down again, so that the road keeps its height among the hills.
        void Hill(int first, int second, string name, float climb)
        {
            var top = new TrackID(0, 1, first + 20);
            zone.Kind(first, name, k =>
            {
                (k.IsStairs, k.SelectionOdds, k.CategoryType) = (true, 0.3f, TrackPieceDefinition.Category.CompoundPieceStart);
                (k.CompoundPieceMiddleType, k.CompoundPieceEndType, k.CompoundPieceMaxMiddleCount) = (top, new(0, 1, second), 2);
            });
            zone.Add(name, Slopes.Stairs(climb, Roadsides.Fields, Roadsides.Valley));
            zone.Kind(first + 20, name + " on", k => k.CategoryType = TrackPieceDefinition.Category.CompoundPieceMiddle);
            zone.Add(name + "On", climb > 0 ? Straights.Between(Roadsides.Valley, Roadsides.Valley, piece => Ruins.Flags(piece, 8, 5), Rims.Balustrade) : Gaps.Bridge(whole: true));
            zone.Kind(second, name + " back", k => (k.IsStairs, k.CategoryType) = (true, TrackPieceDefinition.Category.CompoundPieceEnd));
            zone.Add(name + "Back", Slopes.Stairs(-climb, Roadsides.Valley, Roadsides.Fields));
        }
        Hill(7, 20, "Ridge", 3);
        Hill(8, 21, "Dale", -3);
        zone.Kind(9, "Bend left", k => (k.IsCurveLeft, k.SelectionOdds) = (true, 0.3f));
        zone.Add("BendLeft", Slopes.Bend(-30, Roadsides.Fields, Roadsides.Valley));
        zone.Kind(10, "Bend right", k => (k.IsCurveRight, k.SelectionOdds) = (true, 0.3f));
        zone.Add("BendRight", Slopes.Bend(30, Roadsides.Valley, Roadsides.Fields));

        // A jump at full speed carries the runner past the next piece: nothing may stand there.
        zone.Kind(11, "Jump", k => (k.IsJumpOver, k.AllowDoubleObstacle, k.DifficultyLevel) = (true, false, 1));
        zone.Add("Trunk", Straights.Between(Roadsides.Woods, Roadsides.Fields, Obstacles.Trunk)).Add("Wall", Straights.Between(Roadsides.Valley, Roadsides.Fields, Obstacles.Wall))
            .Add("Stakes", Straights.Between(Roadsides.Cliff, Roadsides.Valley, Obstacles.Stakes)).Add("Embers", Straights.Between(Roadsides.Columns, Roadsides.Valley, Obstacles.Embers));
        zone.Kind(12, "Slide", k => (k.IsSlideUnder, k.AllowDoubleObstacle, k.DifficultyLevel) = (true, false, 1));
        zone.Add("Barrier", Straights.Between(Roadsides.Valley, Roadsides.Fields, Obstacles.Barrier)).Add("Mouth", Straights.Between(Roadsides.Woods, Roadsides.Woods, Obstacles.Mouth))
            .Add("Bough", Straights.Between(Roadsides.Fields, Roadsides.Valley, Obstacles.Bough))
            .Add("Log", Straights.Between(Roadsides.Woods, Roadsides.Woods, Living.Log));
        zone.Kind(13, "Stumble", k => (k.IsStumble, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, false, 1, 0.5f));
        zone.Add("Roots", Straights.Between(Roadsides.Woods, Roadsides.Valley, Obstacles.Roots)).Add("Jars", Straights.Between(Roadsides.Fields, Roadsides.Village, Living.Jars));

        zone.Kind(14, "Gap", k => (k.IsJumpOver, k.AllowDoubleObstacle, k.DifficultyLevel) = (true, false, 1));
        zone.Add("Broken", Gaps.Broken(Roadsides.Woods, Roadsides.Valley)).Add("Brook", Gaps.Brook(Roadsides.Fields, Roadsides.Valley)).Add("HoleInBridge", Gaps.Bridge(whole: false));
        zone.Kind(15, "Ledge left", k => (k.IsLedgeLeft, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, false, 2, 0.4f));
        zone.Add("LedgeLeft", Gaps.Ledge(-1, Roadsides.Cliff), v => v.CoinPlacement = TrackPieceDefinition.CoinPlacement.Left);
        zone.Kind(16, "Ledge right", k => (k.IsLedgeRight, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, false, 2, 0.4f));
        zone.Add("LedgeRight", Gaps.Ledge(1, Roadsides.Cliff), v => v.CoinPlacement = TrackPieceDefinition.CoinPlacement.Right);
        zone.Kind(17, "Jump or slide", k => (k.IsJumpOver, k.IsSlideUnder, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, true, false, 1, 0.5f));
        zone.Add("Bar", Straights.Between(Roadsides.Fields, Roadsides.Valley, Obstacles.Bar));
        zone.Kind(18, "Falling column", k => (k.IsJumpOver, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, false, 2, 0.7f));
        zone.Add("FallingColumn", Living.Falling(Roadsides.Woods, Roadsides.Woods, Living.Column));
        zone.Kind(19, "Falling door", k => (k.IsSlideUnder, k.AllowDoubleObstacle, k.DifficultyLevel, k.SelectionOdds) = (true, false, 2, 0.7f));
        zone.Add("FallingDoor", Living.Falling(Roadsides.Fields, Roadsides.Valley, Living.Door));

        return zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run }, bakes);
    }
}
