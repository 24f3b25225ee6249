namespace Content;

/// <summary>How a run grows harder and faster, in every region alike.</summary>
static class RegionPacing
{
    const int Base = 1;
    /// <summary>Plain pieces behind the start.</summary>
    const int Lead = 3;
    /// <summary>Metres of track that the runner at least spends on the road before it leads elsewhere.</summary>
    const float RoadLength = 350;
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

    /// <param name="others">Zones into which the road leads now and then, with the metres that they at least take.</param>
    public static ZPTrackPacing Make(int region, params (int Zone, float Length)[] others)
    {
        var pacing = new ZPTrackPacing();
        pacing.Settings = new()
        {
            RegionID = region,
            StartingSection = StartingSection(region),
            MinDistanceBetweenBaseZoneChange = RoadLength,
            Milestones = [.. _milestones],
            ZonePacing = [new() { RegionID = region, ZoneID = Base, MinLength = RoadLength }, .. others.Select(o => new ZonePacingData { RegionID = region, ZoneID = o.Zone, MinLength = o.Length })],
            RunnerSpeed = [.. _speeds.Select(s => new RunnerSpeedData { PercentageOfMaxSpeed = s.Share, ForceToAdd = s.Force })],
            RunnerSpeedAfterResurrect = [new() { PercentageOfMaxSpeed = 1, ForceToAdd = 10 }],
        };
        foreach (var milestone in pacing.Settings.Milestones) milestone.MinDistanceBetweenCoinRuns = CoinGap;
        new SceneObject("RegionPacing").Add(pacing);
        return pacing;
    }

    public static TrackSection StartingSection(int region)
    {
        var section = new TrackSection();
        section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Start) });
        for (int i = 0; i < Lead; i++) section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Plain) });
        return section;
    }
}
