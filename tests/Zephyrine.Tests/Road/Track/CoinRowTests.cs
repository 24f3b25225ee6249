/*
 * Checks where coins, totems and pickups land on a road laid from a few known pieces. The road
 * tests build a kit, set up managers and settings, and then create the initial track, because its
 * pieces are filled from them. Walking along the track makes the creator lay more pieces. Results
 * come from the callback for new pieces, from counters behind ITotems, or from the coins that On
 * reads back. The last test needs no road and feeds a lane history by hand.
 */
using static Zephyrine.TrackPieceDefinition;

namespace Zephyrine.Tests;

public sealed class CoinRowTests
{
    /// <summary>
    /// Makes coin set 0 the primary one before the CoinManager is added, so there are coins to lay
    /// when the track is created. The caller owns the kit and has to dispose it.
    /// </summary>
    static TrackKit Kit(int seed = 1, params TrackPieceDefinition[] pieces)
    {
        var kit = new TrackKit(seed, pieces);
        kit.System.Object.Add<CoinSetManager>().MakeLoadedCoinSetNewPrimaryPooled(RunKit.CoinSet(0));
        kit.System.Object.Add<CoinManager>();
        return kit;
    }

    /// <summary>Where the coins lie on a piece: metres along it, to the right and up.</summary>
    static Vector3[] On(TrackPiece piece) =>
        [
            .. piece
                .Items.BonusItems.Select(c => piece.Object.ToLocal(c.Object.Position))
                .Select(p => new Vector3(-p.Z, -p.X, p.Y))
                .OrderBy(p => p.X),
        ];

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void Rows_of_coins_keep_their_lane_or_change_to_the_next_one_and_leave_gaps(int seed)
    {
        using var kit = Kit(
            seed,
            TrackKit.Straight(0),
            TrackKit.Straight(1),
            TrackKit.Straight(2),
            TrackKit.Straight(3),
            TrackKit.Straight(4),
            TrackKit.Left(5),
            TrackKit.JumpOver(6)
        );
        var pieces = new List<(TrackPiece Piece, Vector3[] Coins, bool CanTake)>();
        // Coins are read at the moment a piece is reported, because walking on may change what
        // lies there before the checks below run.
        kit.Creator.SetDelegates(onNewRoot: root =>
            pieces.Add((root, On(root), !root.Definition.IsTurn && !root.Definition.IsJumpOver && !root.Definition.IsStumble))
        );
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        kit.Walk(ref point, 3000);

        // A row can run over several pieces: row counts its coins so far, and gap the metres
        // without coins since the last row ended. Starting gap at 1000 lets the first row begin
        // anywhere.
        int row = 0,
            rows = 0;
        float gap = 1000,
            lane = 0;
        foreach (var (piece, coins, canTake) in pieces)
        {
            // An empty piece ends the current row and counts as 12 m. Further empty pieces add to
            // that, as row is 0 by then: 12, 24, 36, 48, so a new row needs at least four of them
            // in between.
            if (coins.Length == 0)
            {
                (row, gap) = (0, row > 0 ? 12 : gap + 12);
                continue;
            }
            Assert.True(canTake);
            if (row == 0)
            {
                Assert.True(gap >= 48, $"a row began {gap} m after the last");
                rows++;
            }
            else
                Assert.True(MathF.Abs(coins[^1].Y - lane) < 0.9f, "a row jumped over a lane");
            // The last coin tells in which lane the piece ends; the next piece of the same row
            // must end less than 0.9 m to the side of it.
            lane = coins[^1].Y;
            row += coins.Length;
            Assert.InRange(row, 1, 25);
            for (int i = 1; i < coins.Length; i++)
                Assert.Equal(1, coins[i].X - coins[i - 1].X, 0.01);
        }
        Assert.InRange(rows, 10, 60);
        Assert.Empty(kit.Complaints);
    }

    [Fact]
    public void Coins_that_come_and_go_on_the_road_leave_no_garbage()
    {
        using var kit = Kit(1, TrackKit.Straight(0), TrackKit.Straight(1), TrackKit.JumpOver(2));
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        // This long walk comes before the measurement, so that what is allocated while the road
        // first gets going is not counted.
        kit.Walk(ref point, 12000);
        Assert.InRange(Garbage.Of(() => kit.Walk(ref point, 3000), 2000), 0, 2000);
    }

    [Theory]
    [InlineData(10, 10)]
    [InlineData(9.4f, 9)]
    [InlineData(0.4f, 0)]
    public void A_track_piece_full_of_coins_has_one_for_each_metre(float length, int coins)
    {
        using var kit = Kit(1, TrackKit.Straight(0, 60), TrackKit.Straight(1, length));
        // With no distance demanded between runs, coins can fill the whole piece.
        BonusItemProtoData.SharedInstance.MinDistanceBetweenCoinRuns = 0;
        var root = kit.Creator.CreateInitialTrack(TrackKit.Section(0, 1, 0, 0))!;
        for (int i = 0; i < 60; i++)
            kit.World.Tick();
        var piece = root.GetNextPieceOnMain()!;
        // Coins lie in the middle of each full metre: 9.4 m gives nine, from 0.5 to 8.5, and 0.4 m
        // has no full metre and gives none.
        Assert.Equal(Enumerable.Range(0, coins).Select(i => i + 0.5f), On(piece).Select(p => MathF.Round(p.X, 2)));
        Assert.All(On(piece), p => Assert.Equal(0.5f, p.Z, 0.01));
    }

    sealed class Totems(SceneObject model) : ITotems
    {
        public int Placed,
            Asked;
        public bool AreLeft => Placed < 2;
        public SceneObject? Model => model;

        /// <summary>
        /// Says yes to every third question, which shows that a refused place is followed by
        /// another question.
        /// </summary>
        public bool IsOverdue() => ++Asked % 3 == 0;

        public void OnPlaced() => Placed++;
    }

    [Fact]
    public void Totems_lie_on_the_road_after_a_long_way_until_the_day_has_no_more()
    {
        using var kit = Kit(1, TrackKit.Straight(0), TrackKit.Straight(1));
        var totems = new Totems(new SceneObject("totem"));
        totems.Model!.Add(new BonusItem());
        PlayerServices.Current.Totems = totems;
        kit.System.Object.Add(new PickupPrefabManager());
        kit.System.Object.Add(new PickupManager());
        (BonusItemProtoData.SharedInstance.ProbabilityBonusItem, BonusItemProtoData.SharedInstance.AllowCoins) = (1, false);
        // Totems need the consent of the piece variation too, so it is given before any road is
        // laid.
        foreach (var kind in kit.Zone.Definitions)
            kind.Variations[0].CanSpawnTotem = true;
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        kit.Walk(ref point, 1300);
        Assert.Equal(0, totems.Asked);
        kit.Walk(ref point, 4000);
        // The third and the sixth question are answered with yes, which places two totems. After
        // that AreLeft is false and the count must stay at 6, however far the walk goes on.
        Assert.Equal((2, 6), (totems.Placed, totems.Asked));
        Assert.Empty(kit.Complaints);
    }

    /// <summary>Counts the places at which a totem could lie.</summary>
    sealed class Passing : ITotems
    {
        public int Asked;
        public bool AreLeft => true;

        /// <summary>
        /// Counts the question and refuses, as the count does not fall below zero here. Model and
        /// OnPlaced are left to the defaults of the interface.
        /// </summary>
        public bool IsOverdue() => ++Asked < 0;
    }

    [Fact]
    public void A_player_who_takes_no_totem_meets_the_next_one_after_another_long_way()
    {
        using var kit = Kit(1, TrackKit.Straight(0), TrackKit.Straight(1));
        Passing totems = new();
        PlayerServices.Current.Totems = totems;
        kit.System.Object.Add(new PickupPrefabManager());
        kit.System.Object.Add(new PickupManager());
        (BonusItemProtoData.SharedInstance.ProbabilityBonusItem, BonusItemProtoData.SharedInstance.AllowCoins) = (1, false);
        foreach (var kind in kit.Zone.Definitions)
        foreach (var variation in kind.Variations)
            (variation.CanSpawnTotem, variation.TotemFrequency) = (true, 0);
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        List<int> asked = [];
        // The walk stops at 1300, 2200, 3200 and 4000 m. Questions must start between the first
        // two stops, pause up to the third and return by the fourth, though no totem was ever
        // placed.
        foreach (int metres in (int[])[1300, 900, 1000, 800])
        {
            kit.Walk(ref point, metres);
            asked.Add(totems.Asked);
        }
        Assert.Equal((0, true, true, true), (asked[0], asked[1] > 0, asked[2] == asked[1], asked[3] > asked[2]));
    }

    /// <summary>Leads into a zone with lessons, again and again.</summary>
    sealed class Leading(ZP2TutorialTrackPacing lessons) : TrackPacing
    {
        int _laid;

        /// <summary>
        /// Lays the same definition again and again and hands over to the lessons with every tenth
        /// piece it selects; the other pieces get no pacing.
        /// </summary>
        public override void SelectPiece(TrackCreator creator, TrackPiece piece, NewTrackPieceInfo info) =>
            (info.Definition, info.Pacing) = (creator.AvailableZones[0].Definitions[0], ++_laid % 10 == 0 ? lessons : null);
    }

    /// <summary>Lessons are laid long before they begin: a dash that lies there would carry new players through them.</summary>
    [Fact]
    public void Neither_lessons_nor_the_road_right_before_them_hold_powers()
    {
        using var kit = Kit(1, TrackKit.Straight(0), TrackKit.Straight(1));
        kit.System.Object.Add(new PickupPrefabManager());
        // A certain boost on each piece and no minimum distance mean that a piece without a pickup
        // was refused one on purpose.
        kit.System.Object.Add(new PickupManager()).PrepareForRun(new(), [new() { ItemType = BonusItemType.Boost, ItemProbability = 1 }]);
        var settings = BonusItemProtoData.SharedInstance;
        (settings.ProbabilityBonusItem, settings.AllowCoins, settings.MinDistanceBetweenBonusItems) = (1, false, 0);
        var lessons = kit.Zone.Object.Add(
            new ZP2TutorialTrackPacing { TutorialMilestones = [new() { TutorialTrackQueue = TrackKit.Section(1, 1, 1) }] }
        );
        kit.Creator.PushPacing(SceneObject.Create("pacing").Add(new Leading(lessons)));
        string road = "";
        // Writes one letter a piece. The pickup is tested first, so one that lay on a lesson would
        // show as a star and break the LLL expected below.
        kit.Creator.SetDelegates(onNewRoot: root =>
            road +=
                root.Items.PlacedBonusItemCategory == PieceItems.BonusItemCategory.Pickups ? "*"
                : root.EnterPiece is null ? "-"
                : "L"
        );
        kit.Creator.CreateInitialTrack();
        var point = kit.Start();
        kit.Walk(ref point, 400);
        Assert.Contains("**--LLL**", road);
    }

    [Fact]
    public void A_row_of_coins_may_return_to_a_lane_that_was_left_long_ago()
    {
        var history = new CoinHistory();
        Assert.True(history.CanPlaceCoinBasedOnHistory(CoinPlacement.Left));
        void Add(CoinPlacement lane, int count)
        {
            for (int i = 0; i < count; i++)
                history.Add(lane);
        }

        // Left is refused after 5 empty places and stays refused after 10 more in the centre. The
        // eleventh centre coin, 16 entries after the last left one, frees the lane again.
        Add(CoinPlacement.Left, 25);
        Add(CoinPlacement.None, 5);
        Assert.False(history.CanPlaceCoinBasedOnHistory(CoinPlacement.Left));
        Assert.True(history.CanPlaceCoinBasedOnHistory(CoinPlacement.Right));
        Add(CoinPlacement.Center, 10);
        Assert.False(history.CanPlaceCoinBasedOnHistory(CoinPlacement.Left));
        Add(CoinPlacement.Center, 1);
        Assert.True(history.CanPlaceCoinBasedOnHistory(CoinPlacement.Left));
    }
}
