/*
 * Checks the daily sign-in calendar end to end: which day pays, when the next one opens, how
 * progress merges, and how the dialog and title screen follow along. xUnit builds a new instance
 * for every test case, so the constructor installs a fake clock and a three-day calendar, requests
 * it and lets it become active before the test body runs. Tests then move time by assigning _now,
 * tick the world so that requests and open pages can react, and read the outcome from the calendar
 * manager, the player's coins or the page itself.
 */
namespace Zephyrine.Tests;

public sealed class SignInCalendarTests : IDisposable
{
    readonly World _world = new();
    /// <summary>
    /// This is 23:59:59 in China (UTC+8), so adding a single second starts the next calendar day.
    /// </summary>
    DateTime _now = new(2031, 5, 6, 15, 59, 59, DateTimeKind.Utc);

    /// <summary>
    /// Calendar and Player are looked up at each use instead of being kept in fields, so a test
    /// reads the instance that is current at that moment.
    /// </summary>
    static SevenSignManager Calendar => SevenSignManager.GetInstance();
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public SignInCalendarTests()
    {
        // The lambda reads the field anew on each call, so assigning _now is enough to move the
        // game's time.
        _world.Clock.Calendar = () => _now;
        // The configuration has to be filled before the request below. Days count from 0 and pay
        // 100, 200 and 300 coins, so the amount alone tells which day was paid.
        ConfigData.Latest<PublisherConfigData>().Calendar = new()
        {
            SortId = "a",
            EndTime = long.MaxValue,
            Repeats = true,
            Awards =
            [
                .. Enumerable
                    .Range(0, 3)
                    .Select(day => new SevenSignAward
                    {
                        Day = day,
                        CostType = "Coin",
                        Num = 100 * (day + 1),
                    }),
            ],
        };
        Calendar.RequestDataFromServer();
        // The request is given a tick to complete before CheckActivity looks at its result.
        _world.Tick();
        Calendar.CheckActivity();
    }

    public void Dispose() => _world.Dispose();

    [Fact]
    public void The_sign_in_calendar_pays_each_day_once_however_the_clock_is_turned()
    {
        int paid = 0;
        // Seconds that the clock moves, and what signing then pays: midnight is that of China, missed days cost nothing, and after the last day the first follows.
        foreach (
            var (moved, pays) in ((int, int)[])
                [
                    (0, 100),
                    (0, 0),
                    (1, 200),
                    (86399, 0),
                    (1, 300),
                    (60, 0),
                    (500 * 86400, 100),
                    (-500 * 86400, 0),
                    (86400, 200),
                    (86400, 300),
                    (-86400, 0),
                    (86400, 0),
                ]
        )
        {
            // The moves add up. After the jump 500 days back nothing is paid, yet one day forward
            // from there pays 200. Going one day back and forth again at the end pays nothing, as
            // that day was already signed.
            _now = _now.AddSeconds(moved);
            Assert.Equal(pays > 0, Calendar.HasSign());
            // SignedDayCount doubles as the index of the next day to sign, because days count from
            // 0: with one day signed, the next is day 1.
            Assert.Equal(pays > 0, Calendar.Sign(Calendar.SignedDayCount));
            // The running total is compared, so a step that should pay nothing also fails if coins
            // appear or vanish.
            Assert.Equal(paid += pays, Player.CoinCount);
        }
    }

    /// <param name="start">Seconds since 1970; a calendar without a day on which it began names none.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(86400)]
    public void The_open_sign_in_calendar_can_be_signed_again_at_midnight(long start)
    {
        // A calendar that does not repeat says from when to when it runs, and this one has no end.
        (Calendar.Activity!.Repeats, Calendar.Activity.StartTime) = (false, start);
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<SevenSignUIDialog>(static calendar => calendar.ShowDialog());
        var page = ui.Find<SevenSignUIDialog>().Object;
        // A start of 86400 is 2 January 1970, so the label must show that year; a start of 0 must
        // not show it.
        Assert.Equal(start > 0, page.Find("Text")!.Get<Label>()!.Text.Contains("1970"));
        Sign().Press();
        Assert.False(Sign().IsInteractable);
        _now = _now.AddSeconds(1);
        // The page stays open and nothing calls it, so it has to notice the new day by itself
        // during these ticks.
        for (int i = 0; i < 70; i++)
            _world.Tick();
        Assert.True(Sign().IsInteractable);

        // Finds the button again on each call, so the assertions see the one the page holds now.
        Button Sign() => page.Find("Sign")!.Get<Button>()!;
    }

    [Fact]
    public void The_open_sign_in_page_turns_to_the_calendar_that_begins_at_midnight()
    {
        // The running calendar ends at the present second, so the one-second step below leaves it
        // behind and makes room for "b".
        Calendar.Activity!.EndTime = ServerTimeManager.CurrentTimeStamp;
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<SevenSignUIDialog>(static calendar => calendar.ShowDialog());
        _now = _now.AddSeconds(1);
        var next = ConfigData.Latest<PublisherConfigData>().Calendar;
        (next.SortId, next.Awards[0].Num) = ("b", 7);
        Calendar.RequestDataFromServer();
        for (int i = 0; i < 70; i++)
            _world.Tick();
        var page = ui.Find<SevenSignUIDialog>().Object;
        // Children are named from Day1, while the award's own Day is 0.
        Assert.Equal("x7", page.Find("Day1")!.Find("Count")!.Get<Label>()!.Text);
        page.Find("Sign")!.Get<Button>()!.Press();
        Assert.Equal(7, Player.CoinCount);
    }

    [Theory, InlineData(7), InlineData(13), InlineData(30)]
    public void A_sign_in_calendar_with_any_number_of_days_fits_on_the_screen(int days)
    {
        Calendar.Activity!.Awards =
        [
            .. Enumerable
                .Range(0, days)
                .Select(day => new SevenSignAward
                {
                    Day = day,
                    CostType = "Coin",
                    Num = 5,
                }),
        ];
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<SevenSignUIDialog>(static calendar => calendar.ShowDialog());
        _world.Tick();
        var card = ui.Find<SevenSignUIDialog>().Object.Find("Card")!;
        Assert.InRange(card.Area!.Size.Y, 0, 1280);
        // Day{days} is the last day, as names start at 1. Its lowest Y lies beyond the button's
        // highest, so the two cannot overlap.
        Assert.True(card.Find($"Day{days}")!.Area!.WorldBox.Min.Y > card.Find("Sign")!.Area!.WorldBox.Max.Y);
    }

    [Fact]
    public void The_sign_in_calendar_invites_for_tomorrow_only_if_it_goes_on()
    {
        Calendar.Activity!.Repeats = false;
        // The clock also moves after the last pass, so the check below the loop runs on the fourth
        // day.
        for (int day = 0; day < 3; day++, _now = _now.AddDays(1))
        {
            Assert.True(Calendar.Sign(day));
            // Without repeats, signing days 0 and 1 leaves something for tomorrow, but signing day
            // 2 finishes the calendar.
            Assert.Equal(day < 2, Calendar.GoesOnTomorrow);
        }
        // This calendar ends today.
        (Calendar.Activity.Repeats, Calendar.Activity.EndTime) = (true, ServerTimeManager.CurrentTimeStamp);
        Assert.False(Calendar.GoesOnTomorrow);
    }

    /// <summary>The server's copy of yesterday still has all days of the round before. Of two devices in one round the one that is ahead counts.</summary>
    [Fact]
    public void Merging_saves_does_not_bring_a_finished_round_of_the_sign_in_calendar_back()
    {
        for (int day = 0; day < 3; day++, _now = _now.AddDays(1))
            Assert.True(Calendar.Sign(day));
        // Going through the dictionary form gives a separate progress object that stays at the
        // finished round while the player signs on.
        SevenSignProgress copy = new();
        copy.FromDict(Player.SevenSign.ToDict());
        foreach (int signed in (int[])[1, 2])
        {
            Assert.True(Calendar.HasSign() && Calendar.Sign(Calendar.SignedDayCount));
            Player.SevenSign.MergeWith(copy);
            // The new round's count of 1, then 2, must survive although the copy has more signed
            // days.
            Assert.Equal(signed, Calendar.SignedDayCount);
            _now = _now.AddDays(1);
        }
        // The other direction must agree: the copy gives up its finished round for the two days of
        // the newer one.
        copy.MergeWith(Player.SevenSign);
        Assert.Equal(2, copy.SignedDayCount);
    }

    [Fact]
    public void A_day_of_the_sign_in_calendar_with_an_unknown_gift_still_counts_as_signed()
    {
        Calendar.Activity!.Awards[0].CostType = "ZP2_Totem";
        Assert.True(Calendar.Sign(0));
        Assert.Equal((0, 1), (Player.CoinCount, Calendar.SignedDayCount));

        // Progress of another calendar, with more days but a much earlier TickSignedTS. The larger
        // count must not win in either direction of the merge.
        SevenSignProgress old = new()
        {
            ActId = "old",
            SignedDayCount = 6,
            TickSignedTS = 5,
        };
        Player.SevenSign.MergeWith(old);
        Assert.Equal(1, Calendar.SignedDayCount);
        old.MergeWith(Player.SevenSign);
        Assert.Equal(("a", 1), (old.ActId, old.SignedDayCount));
    }

    /// <summary>Nor is anything lost when the server counts its days from 1.</summary>
    [Fact]
    public void A_sign_in_calendar_may_be_named_by_a_number_and_hold_chests()
    {
        RewardData coins = new() { Type = RewardType.Coins, Value = 70 };
        // With one possible content the draw has no choice, so the two chests of day one pay
        // exactly 2 × 70 = 140 coins.
        ChestConfigData chest = new()
        {
            ID = "gold",
            ContainerType = ContainerType.ChestGold,
            PossibleContents = [new() { Weight = 1, Rewards = [coins] }],
        };
        Assert.True(new PromoFile().ProcessPromo(chest.Serialize()));
        using ServerFolder server = new();
        // The end time is in seconds and falls in the year 2100, well after the test's clock.
        // dayNo 1 has to become day 0, which is signed first below.
        server.Serve(
            "/game/getNewHolidayConf",
            """{"sortId":55,"endTime":4102444800,"holidayLoginAwardsInfo":[{"dayNo":1,"rewardtype":"ZP2_DCGoldChest","rewardNum":2},{"dayNo":2,"rewardtype":"Coin","rewardNum":5}]}"""
        );
        // An end of 0 puts the calendar from the constructor in the past, so the served one can
        // replace it.
        Calendar.Activity!.EndTime = 0;
        Calendar.RequestDataFromServer();
        for (int i = 0; i < 5; i++)
            _world.Tick();
        Assert.True(Calendar.Sign(0));
        Assert.Equal(140, Player.CoinCount);
        _now = _now.AddDays(1);
        Assert.True(Calendar.Sign(1));
        Assert.Equal(145, Player.CoinCount);
    }

    [Fact]
    public void A_new_sign_in_calendar_begins_with_its_first_day_at_once()
    {
        Assert.True(Calendar.Sign(0));
        // The clock stands still here, so only the changed SortId can make a second signing
        // possible on the same day.
        Calendar.Activity!.SortId = "b";
        Assert.True(Calendar.HasSign());
        Assert.True(Calendar.Sign(0));
        Assert.False(Calendar.HasSign());
    }

    [Fact]
    public void The_title_screen_asks_for_the_next_sign_in_calendar_as_soon_as_one_ends()
    {
        // Three hours earlier it is 20:59:59 in China, so the step of one second crosses the
        // calendar's end but no midnight.
        _now = _now.AddHours(-3);
        var column = Canvas.Create("title").Object;
        NewsButtons.Create(column, ExpandableButton.Create(column, Frame.Fill(), "List", ""), Frame.Fill());
        Calendar.Activity!.EndTime = ServerTimeManager.CurrentTimeStamp;
        _now = _now.AddSeconds(1);
        // The test sends no request itself; the news buttons created above have to do so while the
        // world ticks.
        for (int i = 0; i < 70; i++)
            _world.Tick();
        Assert.True(Calendar.IsInActivity);
    }

    [Fact]
    public void The_next_sign_in_calendar_comes_to_a_game_that_stays_open()
    {
        Calendar.Activity!.EndTime = ServerTimeManager.CurrentTimeStamp;
        _now = _now.AddSeconds(1);
        Assert.False(Calendar.IsInActivity);
        var next = ConfigData.Latest<PublisherConfigData>().Calendar;
        // A calendar without days counts as none.
        foreach (
            var days in (List<SevenSignAward>[])
                [
                    [],
                    [.. next.Awards.AsEnumerable().Reverse()],
                ]
        )
        {
            next.Awards = days;
            Calendar.RequestDataFromServer();
            _world.Tick();
            Assert.Equal(days.Count > 0, Calendar.IsInActivity);
        }
        // The second list was handed over in the order 2, 1, 0, so this also proves that awards
        // are sorted by Day.
        Assert.Equal([0, 1, 2], Calendar.Activity.Awards.Select(static award => award.Day));
    }
}
