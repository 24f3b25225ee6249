namespace Content;

/// <summary>How a run grows harder and faster, in every region alike.</summary>
static class RegionPacing
{
    const int Base = 1;

    /// <summary>Plain pieces behind the start.</summary>
    const int Lead = 3;

    /// <summary>Metres of track that the runner at least spends on the road before it leads elsewhere.</summary>
    const float RoadLength = 350;

    /// <summary>Zones into which the road of each region leads now and then, with the metres that they at least take.</summary>
    static readonly (int Zone, float Length)[][] _zones =
    [
        [(2, 160), (3, 160)],
        [(2, 220), (3, 220)],
        [(2, 220), (3, 220)],
    ];

    /// <summary>Metres without coins between two rows, throughout the run.</summary>
    const float CoinGap = 30;

    /// <summary>Where the rules of the track change, in metres of the run.</summary>
    static List<MilestoneData> Milestones =>
        [
            new()
            {
                Distance = 0,
                AllowObstacles = true,
                AllowOptionalTurns = false,
                MinDistanceBetweenObstacles = 30,
                MaxDistanceBetweenObstacles = 55,
            },
            new()
            {
                Distance = 110,
                AllowObstacles = true,
                MaxTrackPieceDifficulty = 1,
                MinDistanceBetweenObstacles = 30,
                MaxDistanceBetweenObstacles = 55,
            },
            new()
            {
                Distance = 1000,
                AllowObstacles = true,
                MaxTrackPieceDifficulty = 2,
                MinDistanceBetweenObstacles = 24,
                MaxDistanceBetweenObstacles = 42,
            },
            new()
            {
                Distance = 3000,
                AllowObstacles = true,
                MaxTrackPieceDifficulty = 3,
                MinDistanceBetweenObstacles = 20,
                MaxDistanceBetweenObstacles = 34,
                DoubleObstaclePercent = 0.15f,
                MaxBackToBackObstacles = 2,
            },
        ];

    /// <summary>The push at shares of the greatest speed: brisk first, then ever gentler.</summary>
    static readonly (float Share, float Force)[] _speeds = [(0.6f, 3), (0.75f, 1.5f), (0.9f, 0.8f), (1, 0.4f)];

    public static ZPTrackPacing Make(int region) => Make("RegionPacing", Settings(region));

    /// <summary>For a first look at a region that is not the player's yet: its road alone, which leads nowhere else and stays gentle.</summary>
    public static ZPTrackPacing MakePreview(int region)
    {
        var settings = Settings(region);
        settings.ZonePacing.RemoveAll(zone => zone.ZoneID != Base);
        settings.Milestones.RemoveAll(milestone => milestone.MaxTrackPieceDifficulty > 1);
        return Make("PreviewPacing", settings);
    }

    static ZPTrackPacing Make(string name, PacingSettings settings)
    {
        var pacing = new ZPTrackPacing { Settings = settings };
        new SceneObject(name).Add(pacing);
        return pacing;
    }

    /// <param name="coinGap">Metres without coins between two rows.</param>
    public static PacingSettings Settings(int region, float coinGap = CoinGap)
    {
        PacingSettings settings = new()
        {
            RegionID = region,
            StartingSection = StartingSection(region),
            MinDistanceBetweenBaseZoneChange = RoadLength,
            Milestones = Milestones,
            ZonePacing =
            [
                new()
                {
                    RegionID = region,
                    ZoneID = Base,
                    MinLength = RoadLength,
                },
                .. _zones[region]
                    .Select(o => new ZonePacingData
                    {
                        RegionID = region,
                        ZoneID = o.Zone,
                        MinLength = o.Length,
                    }),
            ],
            RunnerSpeed = [.. _speeds.Select(s => new RunnerSpeedData { PercentageOfMaxSpeed = s.Share, ForceToAdd = s.Force })],
            RunnerSpeedAfterResurrect = [new() { PercentageOfMaxSpeed = 1, ForceToAdd = 10 }],
        };
        foreach (var milestone in settings.Milestones)
            milestone.MinDistanceBetweenCoinRuns = coinGap;
        return settings;
    }

    public static TrackSection StartingSection(int region)
    {
        var section = new TrackSection();
        section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Start) });
        for (int i = 0; i < Lead; i++)
            section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Plain) });
        return section;
    }
}
