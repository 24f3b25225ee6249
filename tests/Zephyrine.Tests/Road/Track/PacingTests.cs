/*
 * Checks what a track pacing does to a road: distances between turns and obstacles, zone changes,
 * milestones, piece odds, and the reading and writing of its settings. Tests that need a walked
 * track go through Run, which parses the JSON, pushes the pacing onto the kit's creator, walks
 * metre by metre and returns the pieces that became the root on the way. The others push a pacing
 * or read the settings directly. Effects show up in shared objects such as
 * BonusItemProtoData.SharedInstance and the piece definitions, so the tests read them there.
 */
namespace Zephyrine.Tests;

public class PacingTests
{
    /// <summary>
    /// The milestone at 0 m turns obstacles off with AO; the one at 250 m leaves AO out, which
    /// reads as true. The zone test edits this text with Replace, so "1000000" and "ML":200} must
    /// stay in it literally.
    /// </summary>
    const string Json = """
        {"MDBBZC":1000000,"MD":[{"D":0,"AO":false},{"D":250,"MTPD":2}],"ZP":[{"RID":0,"ZID":1,"ML":200}],
        "RS":[{"POMS":0.6,"FTA":3},{"POMS":1,"FTA":0.4}],"RSAR":[{"POMS":1,"FTA":10}]}
        """;

    [Fact]
    public void The_track_keeps_the_configured_distances_between_turns_and_obstacles()
    {
        for (int seed = 1; seed <= 20; seed++)
        {
            using var kit = new TrackKit(seed);
            var pieces = Run(kit, Json, 3000);
            Assert.Empty(kit.Complaints);
            float run = 0,
                sinceTurn = 0,
                sinceObstacle = 0;
            int obstacles = 0,
                turns = 0;
            foreach (var kind in pieces)
            {
                // Each piece counts as 12 m, so the sums are multiples of 12: the lower bound of
                // 24 for turns means at least one other piece between two of them.
                run += 12;
                sinceTurn += 12;
                sinceObstacle += 12;
                if (kind.IsTurn)
                {
                    // Fast-turn sections bring turns as close as 13.5 m.
                    Assert.InRange(sinceTurn, 24, 100);
                    (sinceTurn, turns) = (0, turns + 1);
                }
                // This comes after the turn check, which has just zeroed sinceTurn, so a piece
                // that is both turn and obstacle fails. The earliest piece allowed to be an
                // obstacle is the 21st, at 252 m.
                if (kind.IsObstacle)
                {
                    Assert.True(
                        run > 250 && sinceObstacle > 20 && sinceTurn > 0,
                        $"seed {seed}: {kind.DisplayName} after {sinceObstacle} m at {run} m"
                    );
                    (sinceObstacle, obstacles) = (0, obstacles + 1);
                }
            }
            // At 12 m a piece, 3000 m hold about 250 pieces, so 125 would be every second one.
            Assert.InRange(turns, 30, 125);
            Assert.InRange(obstacles, 20, 125);
        }
    }

    [Fact]
    public void Bought_abilities_bring_powers_on_the_road_closer_and_double_coins_earlier()
    {
        using var kit = new TrackKit(1);
        BonusItemProtoData.SharedInstance.DefaultDistanceBetweenBonusItems = 300;
        ArtifactStore.Artifacts.AddRange([
            new()
            {
                id = 1,
                statType = StatType.DistanceBetweenBonusItems,
                statValue = -0.1,
            },
            new()
            {
                id = 2,
                statType = StatType.DoubleCoinStartDistance,
                statValueType = StatValueType.Absolute,
                statValue = 900,
            },
        ]);
        // The abilities exist but nobody has bought them, so the default of 300 stands. One metre
        // is enough, as only the values set up by Run matter.
        Run(kit, Json, 1);
        Assert.Equal(300, BonusItemProtoData.SharedInstance.MinDistanceBetweenBonusItems);
        GameProfile.GetActiveUserData().artifactsPurchased = [1, 2];
        Run(kit, Json, 1);
        // The relative -0.1 takes a tenth off 300 and gives 270, while the absolute 900 is used as
        // it is.
        Assert.Equal(
            (270, 900),
            (BonusItemProtoData.SharedInstance.MinDistanceBetweenBonusItems, BonusItemProtoData.SharedInstance.DistanceToChangeDoubleCoins)
        );
    }

    [Fact]
    public void A_seed_always_gives_the_same_track()
    {
        Assert.Equal(Names(7), Names(7));
        Assert.NotEqual(Names(7), Names(8));

        // A new kit for each call keeps random state of one track out of the next.
        static List<string> Names(int seed)
        {
            using var kit = new TrackKit(seed);
            return [.. Run(kit, Json, 1000).Select(d => d.DisplayName)];
        }
    }

    /// <summary>
    /// In the patterns s is a piece of the first zone, and "(", "m" and ")" are the mine's
    /// entrance, inside and exit. With 150 m between zones at least 12 pieces of 12 m (144 m) come
    /// before each visit, and the mine's length of 60 m makes at least 5 pieces. The walk may end
    /// inside the mine, hence the optional tail.
    /// </summary>
    [Theory]
    [InlineData("150", false, @"^(s{12,}\(m{5,}\)){5,}s*(\(m*)?$")]
    [InlineData("1000000", false, "^s+$")]
    // A tool asks for the zone: the way there begins at once, and then the pacing goes on as ever.
    [InlineData("1000000", true, @"^s{1,3}\(m{5,}\)s+$")]
    public void The_track_enters_another_zone_by_its_door_and_comes_back(string metresBetween, bool isForced, string pattern)
    {
        using var kit = new TrackKit(3, TrackKit.Straight(0), TrackKit.Straight(1));
        var mine = SceneObject.Create("Mine").Add(new RegionZoneInfo { Name = "Mine", ID = 2 });
        mine.Definitions =
        [
            Piece(0, TrackPieceDefinition.Category.ZoneEntranceTransition),
            Piece(1, TrackPieceDefinition.Category.Normal),
            Piece(2, TrackPieceDefinition.Category.ZoneExitTransition),
        ];
        // The mine has to be in the list before the pools are made and the track is initialised,
        // so that both take its pieces in.
        kit.System.RegionZoneInfos.Add(mine);
        kit.System.CreatePools();
        kit.System.InitializeTrack();

        // The zone is asked for before Run pushes its pacing, so the request has to outlast that
        // push.
        if (isForced)
            kit.Creator.ForceZone(2);
        // The piece ID of a mine piece, 0 to 2, is used as the index into "(m)".
        var run = string.Join(
            "",
            Run(kit, Json.Replace("1000000", metresBetween).Replace("\"ML\":200}", "\"ML\":200},{\"RID\":0,\"ZID\":2,\"ML\":60}"), 4000)
                .Select(d => d.ID.ZoneID == 1 ? 's' : "(m)"[d.ID.PieceID])
        );
        Assert.Matches(pattern, run);

        static TrackPieceDefinition Piece(int id, TrackPieceDefinition.Category category)
        {
            var piece = TrackKit.Piece(id, "Mine" + category, TrackKit.Ahead(12));
            (piece.ID, piece.CategoryType) = (new(0, 2, id), category);
            return piece;
        }
    }

    [Fact]
    public void Milestones_of_the_track_pacing_take_effect_one_after_the_other()
    {
        using var kit = new TrackKit();
        var pacing = ZPTrackPacing.CreatePacing(
            """{"MD":[{"MCPR":7,"DTFTS":99999},{"D":500,"MCPR":0,"DTFTS":99999,"AC":false},{"D":1500,"MCPR":9,"DTFTS":99999}],"ZP":[{}],"RS":[{}],"RSAR":[{}]}"""
        );
        kit.Creator.PushPacing(pacing);
        var live = BonusItemProtoData.SharedInstance;
        List<(int, bool)> seen = [];
        // UpdatePacing takes the metres since the last call, so the totals are 499.9, 500, 1600
        // and 1600. A milestone counts as soon as its distance is reached. At 500 m the MCPR of 0
        // keeps the 7 from before, whereas AC, left out at 1500 m, goes back to true.
        foreach (float metres in new[] { 499.9f, 0.1f, 1100, 0 })
        {
            pacing.UpdatePacing(metres);
            seen.Add((live.MaxCoinsPerRun, live.AllowCoins));
        }
        Assert.Equal([(7, true), (7, false), (9, true), (9, true)], seen);
    }

    /// <summary>A challenge brings its own odds, and usual runs follow in the same region.</summary>
    [Fact]
    public void The_odds_of_track_pieces_in_a_challenge_end_with_it()
    {
        using var kit = new TrackKit();
        var kind = kit.Creator.AvailableZones[0].Definitions[^1];
        float usual = kind.SelectionOdds;
        Dict piece = new() { ["ID"] = kind.ID.ToDict(), ["SC"] = 0.25 };
        // The odds are written into the zone's own definition, which later runs use too. That is
        // why Shutdown has to put the old value back.
        kit.Creator.PushPacing(
            ZPTrackPacing.CreatePacing(
                $$"""{"MD":[{}],"ZP":[{"RID":0,"ZID":1,"P":[{{Engine.Json.Write(piece)}}]}],"RS":[{}],"RSAR":[{}]}"""
            )
        );
        Assert.Equal(0.25f, kind.SelectionOdds);
        kit.Creator.Shutdown();
        Assert.Equal(usual, kind.SelectionOdds);
    }

    [Fact]
    public void The_settings_of_a_track_pacing_are_read_back_as_they_were_written()
    {
        var settings = new PacingSettings();
        Assert.True(settings.FromDict((Dict)Engine.Json.Read(Json)!));
        // Both values are missing from the JSON, so these two lines pin the defaults.
        Assert.True(settings.Milestones[1].AllowObstacles);
        Assert.Equal(100, settings.Milestones[0].DistanceToFastTurnSection);
        string written = Engine.Json.Write(settings.ToDict());
        var again = new PacingSettings();
        Assert.True(again.FromDict((Dict)Engine.Json.Read(written)!));
        // Comparing the text of two rounds covers each setting that ToDict writes, without naming
        // them one by one.
        Assert.Equal(written, Engine.Json.Write(again.ToDict()));
        Assert.False(again.FromDict([]));
        // An empty list of milestones is refused even though the other three lists are filled.
        Assert.False(again.FromDict((Dict)Engine.Json.Read("""{"MD":[],"ZP":[{}],"RS":[{}],"RSAR":[{}]}""")!));
    }

    /// <summary>Walks a track under a pacing and lists its pieces.</summary>
    static List<TrackPieceDefinition> Run(TrackKit kit, string json, float metres)
    {
        var pacing = ZPTrackPacing.CreatePacing(json);
        kit.Creator.PushPacing(pacing);
        var pieces = new List<TrackPieceDefinition>();
        // The delegate is in place before the first track is created. It also passes each new root
        // on to the pacing, which is how the pacing learns what the runner has entered.
        kit.Creator.SetDelegates(onNewRoot: piece =>
        {
            pieces.Add(piece.Definition);
            pacing.OnEnterPiece(piece, null);
        });
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        for (int i = 0; i < metres; i++)
        {
            // Walking does not move the pacing on by itself here, so each metre walked is also
            // reported to it.
            kit.Walk(ref point, 1, speed: 60);
            pacing.UpdatePacing(1);
        }
        return pieces;
    }
}
