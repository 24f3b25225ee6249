namespace Content;

/// <summary>How a run grows harder and faster.</summary>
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

    /// <summary>Metres from one corner to the next. A missed corner is a fall: more of them would end most runs.</summary>
    const float LeastToCorner = 80,
        MostToCorner = 150;

    /// <summary>Metres of a run that are the same in all regions.</summary>
    const float Opening = 110;

    /// <summary>Each region is a little harder than the one before: its obstacles stand nearer, and it grows harder sooner. Shares of the first one's metres.</summary>
    static readonly (float Gap, float Patience)[] _hardness = [(1, 1), (0.93f, 0.75f), (0.83f, 0.6f)];

    /// <summary>
    /// Where the rules of the track change, in metres of the run. Side roads ask for nothing and take the place of an obstacle, so they
    /// grow rare.
    /// </summary>
    /// <param name="Difficulty">Of the hardest pieces.</param>
    /// <param name="Least">Metres between two obstacles.</param>
    /// <param name="Doubles">The chance that a second one stands nearer all the same.</param>
    /// <param name="SideRoads">Metres between two of them; 0 for none.</param>
    readonly record struct Milestone(float From, int Difficulty, float Least, float Most, float Doubles, float SideRoads);

    static readonly Milestone[] _milestones =
    [
        // Obstacles in the first seconds trip the runner up, but do not end the run.
        new(0, 0, 24, 42, 0, 0),
        new(Opening, 1, 24, 42, 0, 80),
        new(1000, 2, 20, 36, 0, 120),
        new(3000, 2, 17, 30, 0.15f, 200),
        new(4000, 2, 16, 28, 0.2f, 250),
        new(4800, 2, 12, 18, 0.6f, 400),
        new(7000, 2, 10, 14, 0.7f, 500),
        new(16_000, 2, 10, 10, 1, 1000),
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
    public static PacingSettings Settings(int region, float coinGap = CoinGap) =>
        new()
        {
            RegionID = region,
            StartingSection = StartingSection(region),
            MinDistanceBetweenBaseZoneChange = RoadLength,
            Milestones =
            [
                .. _milestones.Select(m => new MilestoneData
                {
                    Distance = m.From > Opening ? m.From * _hardness[region].Patience : m.From,
                    MaxTrackPieceDifficulty = m.Difficulty,
                    AllowObstacles = true,
                    MinDistanceBetweenObstacles = m.Least * _hardness[region].Gap,
                    MaxDistanceBetweenObstacles = m.Most * _hardness[region].Gap,
                    DoubleObstaclePercent = m.Doubles,
                    MaxBackToBackObstacles = m.Doubles > 0 ? 2 : 1,
                    AllowOptionalTurns = m.SideRoads > 0,
                    MinDistanceBetweenOptionalTurns = m.SideRoads,
                    MinDistanceBetweenTurns = LeastToCorner,
                    MaxDistanceBetweenTurns = MostToCorner,
                    MinDistanceBetweenCoinRuns = coinGap,
                }),
            ],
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

    public static TrackSection StartingSection(int region)
    {
        var section = new TrackSection();
        section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Start) });
        for (int i = 0; i < Lead; i++)
            section.Pieces.Add(new() { ID = new(region, Base, UsualKinds.Plain) });
        return section;
    }
}
