namespace Content;

/// <summary>How a run through the terraces grows harder and faster.</summary>
static class TerracePacing
{
    const int Region = 0, Base = 1, Gorge = 2, Start = 0, Plain = 1;
    /// <summary>Plain pieces behind the start.</summary>
    const int Lead = 3;
    /// <summary>Metres of track that the runner at least spends on the road and in the gorge.</summary>
    const float RoadLength = 350, GorgeLength = 160;
    /// <summary>Metres without coins between two rows, throughout the run.</summary>
    const float CoinGap = 30;

    /// <summary>Where the rules of the track change, in metres of the run.</summary>
    static readonly MilestoneData[] _milestones =
    [
        new() { Distance = 0, AllowObstacles = false, AllowOptionalTurns = false },
        new() { Distance = 250, AllowObstacles = true, MaxTrackPieceDifficulty = 1, MinDistanceBetweenObstacles = 30, MaxDistanceBetweenObstacles = 55 },
        new() { Distance = 1000, AllowObstacles = true, MaxTrackPieceDifficulty = 2, MinDistanceBetweenObstacles = 24, MaxDistanceBetweenObstacles = 42 },
        new() { Distance = 3000, AllowObstacles = true, MaxTrackPieceDifficulty = 3, MinDistanceBetweenObstacles = 20, MaxDistanceBetweenObstacles = 34, DoubleObstaclePercent = 0.15f, MaxBackToBackObstacles = 2 },
    ];

    /// <summary>The push at shares of the greatest speed: brisk first, then ever gentler.</summary>
    static readonly (float Share, float Force)[] _speeds = [(0.6f, 3), (0.75f, 1.5f), (0.9f, 0.8f), (1, 0.4f)];

    public static ZPTrackPacing Make()
    {
        var pacing = new ZPTrackPacing();
        pacing.Settings = new()
        {
            RegionID = Region,
            StartingSection = StartingSection(),
            MinDistanceBetweenBaseZoneChange = RoadLength,
            Milestones = [.. _milestones],
            ZonePacing = [new() { RegionID = Region, ZoneID = Base, MinLength = RoadLength }, new() { RegionID = Region, ZoneID = Gorge, MinLength = GorgeLength }],
            RunnerSpeed = [.. _speeds.Select(s => new RunnerSpeedData { PercentageOfMaxSpeed = s.Share, ForceToAdd = s.Force })],
            RunnerSpeedAfterResurrect = [new() { PercentageOfMaxSpeed = 1, ForceToAdd = 10 }],
        };
        foreach (var milestone in pacing.Settings.Milestones) milestone.MinDistanceBetweenCoinRuns = CoinGap;
        new SceneObject("TerracePacing").Add(pacing);
        return pacing;
    }

    public static TrackSection StartingSection()
    {
        var section = new TrackSection();
        section.Pieces.Add(new() { ID = new(Region, Base, Start) });
        for (int i = 0; i < Lead; i++) section.Pieces.Add(new() { ID = new(Region, Base, Plain) });
        return section;
    }
}
