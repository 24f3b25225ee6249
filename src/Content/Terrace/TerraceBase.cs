namespace Content;

/// <summary>The pieces of the first region: an old stone road high in green mountains.</summary>
static class TerraceBase
{
    public static readonly Recipe Recipe = new("TerraceBase", ["Zephyrine/Track", "Content/Modelling", "Content/Tracks", "Content/Terrace"], () => [("TerraceBase", Make())]);

    static SceneObject Make()
    {
        var zone = new ZoneMaker(0, 1, "Terrace");
        zone.Kind(0, "Start", k => (k.SpecialType, k.SelectionOdds) = (TrackPieceDefinition.Special.Start, 0));
        zone.Add("Start", Straights.Start);

        var plain = zone.Kind(1, "Straight");
        zone.Add("Fields", Straights.Fields).Add("FieldsRight", Straights.FieldsRight).Add("Posts", Straights.Posts);

        zone.Kind(2, "Turn left", k => (k.IsTurnLeft, k.PostPieces) = (true, [ZoneMaker.Along(plain)]));
        zone.Add("Left", Corners.Left);
        zone.Kind(3, "Turn right", k => (k.IsTurnRight, k.PostPieces) = (true, [ZoneMaker.Along(plain)]));
        zone.Add("Right", Corners.Right);

        return zone.Build(new RegionZoneInfo { TransitionToZoneSupported = true, Gameplay = ZPGameRunnerGameplay.Run });
    }
}
