/*
 * Exercises the mailbox, gift codes and the server's clock inside a simulated world. Most tests
 * first configure letters or serve an answer, then pass a request to Ask, which ticks the world
 * until the reply is in, and finally compare the list, the player's balance or the open dialog.
 * Answers come from the configuration or from the server folder, so they must be in place before
 * the request that needs them. The managers and the profile are reached through static accessors
 * and belong to the current World, which is why each test has its own and disposes of it.
 */
namespace Zephyrine.Tests;

/// <summary>Letters and gift codes, answered by the game itself or by a folder that plays the server.</summary>
public sealed class MailTests : IDisposable
{
    /// <summary>
    /// Field initializers run in this order and before the constructor's body, so a world exists by
    /// the time the server folder is made and the texts are loaded.
    /// </summary>
    readonly World _world = new();
    readonly ServerFolder _server = new();

    static MailManager Mails => MailManager.Instance;
    /// <summary>
    /// Looked up again at each use, so it follows a change of the current world, as in the gift
    /// code test that opens several worlds in a row.
    /// </summary>
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>There is no table of texts, so each text is shown as its key.</summary>
    public MailTests()
    {
        // The empty asset must be in place before LoadFile reads it. Assertions further down then
        // compare with keys such as RedeemSucess.
        Resources.Put(Strings.StringsFile, new TextAsset());
        Strings.LoadFile();
    }

    public void Dispose()
    {
        _world.Dispose();
        _server.Dispose();
    }

    /// <summary>
    /// Zero coins give an empty award list, that is a letter without a gift. The text in pay
    /// becomes the range of TotalPay, such as "1-100".
    /// </summary>
    static MailMessage Letter(int id, int coins = 0, string pay = "") =>
        new()
        {
            MailId = id,
            Title = $"{id}",
            AwardList = coins > 0 ? [new() { CostType = "coins", Count = coins }] : [],
            Extras = new() { TotalPay = pay },
        };

    /// <summary>
    /// A question only starts a request; its answer arrives during the five ticks that follow.
    /// Whatever one question does happens before the first of them, and several tests use this to
    /// start a second action while an answer is still on its way.
    /// </summary>
    void Ask(Action question)
    {
        question();
        for (int i = 0; i < 5; i++)
            _world.Tick();
    }

    /// <summary>The box with the only letter that there is, unfolded.</summary>
    SceneObject Open(MailMessage letter)
    {
        // Served and requested before the box is shown, so the row named after the letter is there
        // at once and can be pressed without waiting for a refresh.
        _server.Serve("/mail/getMailList", new Dict { ["mailList"] = new List<object?> { letter.ToDict() } });
        Ask(Mails.RequestGetMailList);
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<UIMailDialog>(static box => box.ShowDialog());
        var box = ui.ActiveDialog!.Object;
        box.Find($"Mail{letter.MailId}")!.Get<Button>()!.Press();
        return box;
    }

    /// <summary>A machine that wakes on a new day has no network for a while, or a bad one that loses a single answer.</summary>
    [Theory, InlineData(false), InlineData(true)]
    public void Letters_and_the_calendar_come_later_when_the_server_was_out_of_reach_at_midnight(bool hasLetters)
    {
        _server.Begin();
        // With true, the first list arrives but is empty, and only the calendar is missing. With
        // false, neither of the two has an answer yet.
        if (hasLetters)
            _server.Serve("/mail/getMailList", """{"mailList":[]}""");
        var column = Canvas.Create("title").Object;
        NewsButtons.Create(column, ExpandableButton.Create(column, Frame.Fill(), "List", ""), Frame.Fill());
        // An empty question only lets five ticks pass, so the first attempts are over before the
        // real answers are served below.
        Ask(static () => { });
        _server.Serve("/mail/getMailList", """{"mailList":[{"mailId":1}]}""");
        _server.Serve(
            "/game/getNewHolidayConf",
            """{"sortId":"a","endTime":9000000000,"holidayLoginAwardsInfo":[{"rewardtype":"Coin","rewardNum":5}]}"""
        );
        // Sixty ticks make a second, so this is 62 seconds, a little over a minute. The test sends
        // no request of its own here: the running game has to ask again by itself.
        for (int i = 0; i < 62 * 60; i++)
            _world.Tick();
        Assert.Equal((1, true), (Mails.GetAllEmailMessage().Count, SevenSignManager.GetInstance().IsInActivity));
    }

    [Fact]
    public void Whoever_runs_a_server_reads_once_what_keeps_players_from_the_gifts_of_his_letters()
    {
        _server.Begin();
        // Letter 1 names its reward with "type" and "awardNum", which must raise no complaint. The
        // others each carry one mistake: a misspelled key, a number used twice, and an end (8)
        // before the start (9).
        _server.Serve(
            "/mail/getMailList",
            """{"mailList":[{"mailId":1,"award":[{"type":"Coin","awardNum":5}]},{"mailId":2,"awards":[]},{"mailId":1},{"mailId":3,"startTime":9,"endTime":8}]}"""
        );
        List<string> told = [];
        _world.Journal.Written += (severity, text) =>
        {
            if (severity > Severity.Info)
                told.Add(text);
        };
        Ask(Mails.RequestGetMailList);
        // The same list is read a second time. Assert.Collection demands exactly three messages in
        // this order, so a repeated warning would fail the test.
        Ask(Mails.RequestGetMailList);
        Assert.Collection(
            told,
            static mistake => Assert.Contains("letter 2: \"awards\"", mistake),
            static mistake => Assert.Contains("letter 1: another one has this number", mistake),
            static mistake => Assert.Contains("letter 3: it ends before it begins", mistake)
        );
    }

    [Fact]
    public void Two_letters_with_one_number_can_both_be_read()
    {
        ConfigData.Latest<PublisherConfigData>().Mails = [new() { MailId = 7, Title = "first" }, new() { MailId = 7, Title = "second" }];
        Ask(Mails.RequestGetMailList);
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        // The box is shown anew for each letter. Opening the first must not make the second
        // unreachable, though both share the number 7.
        foreach (int place in (int[])[0, 1])
        {
            ui.Show<UIMailDialog>(static box => box.ShowDialog());
            var box = ui.ActiveDialog!.Object;
            // Both rows are called Mail7, so a search by name cannot tell them apart. They are
            // gathered and picked by position instead.
            box.AllBelow<Button>().Where(static row => row.Object.Name == "Mail7").ElementAt(place).Press();
            Assert.Equal(place == 0 ? "first" : "second", box.Find("Title")!.Get<Label>()!.Text);
        }
    }

    [Fact]
    public void Letters_are_sorted_and_pay_their_gift_once()
    {
        // Letter 4 asks for a payment range of 1 to 100 and stays out of the list below. The range
        // of letter 5 is upside down, 50 to 10, and does not hide it.
        ConfigData.Latest<PublisherConfigData>().Mails =
        [
            Letter(1),
            Letter(2, 50),
            Letter(3, 70),
            Letter(4, 10, "1-100"),
            Letter(5, 10, "50-10"),
        ];
        Ask(Mails.RequestGetMailList);
        MailManager.MarkOpen(1);
        // Letters 2, 3 and 5 are unread and keep their order. Letter 1 has been opened and moves
        // behind them, which leaves three unread ones.
        Assert.Equal([2, 3, 5, 1], Mails.GetAllEmailMessage().Select(m => m.MailId));
        Assert.Equal(3, Mails.GetUnreadMailCount());

        var letter = Mails.GetAllEmailMessage()[0];
        List<bool> answers = [];
        // Both claims start before any tick, so the second meets the first still waiting. Only one
        // callback and one payment of 50 may come of it.
        Ask(() =>
        {
            Mails.Claim(letter, answers.Add);
            Mails.Claim(letter, answers.Add);
        });
        Assert.Equal((50, 1), (Player.CoinCount, answers.Count));
        // A fresh list does not bring the letter back, nor does an old copy of it.
        Ask(Mails.RequestGetMailList);
        // Setting Status back imitates a stale copy of the letter. The claim must go by the
        // player's own record of claimed letters, so the balance stays at 50 and the letter still
        // counts as claimed.
        letter.Status = 0;
        Ask(() => Mails.Claim(letter, answers.Add));
        Assert.Equal([3, 5, 1], Mails.GetAllEmailMessage().Select(m => m.MailId));
        Assert.Equal((50, true), (Player.CoinCount, letter.IsClaimed));
        // Another copy of the save has had the gift of the next one.
        Player.ClaimedMails.Add(3);
        // No new request was made in between, so the list has to be checked against ClaimedMails
        // whenever it is read.
        Assert.Equal([5, 1], Mails.GetAllEmailMessage().Select(m => m.MailId));
        // It has that of the last one, too, while the server answers this game.
        Ask(() =>
        {
            // Letter 5 is first by now. Its number enters ClaimedMails after the claim has started
            // but before the answer arrives, so the record must be checked again before paying, or
            // 10 coins would be added to the 50.
            Mails.Claim(Mails.GetAllEmailMessage()[0], answers.Add);
            Player.ClaimedMails.Add(5);
        });
        Assert.Equal(50, Player.CoinCount);
    }

    [Fact]
    public void A_letter_that_comes_while_the_mailbox_is_open_appears_in_it()
    {
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        // The box opens while there are no letters at all. It is not shown again afterwards, so
        // the new row can come only from a refresh within the 75 ticks that follow.
        ui.Show<UIMailDialog>(static box => box.ShowDialog());
        ConfigData.Latest<PublisherConfigData>().Mails = [Letter(1)];
        Ask(Mails.RequestGetMailList);
        for (int i = 0; i < 70; i++)
            _world.Tick();
        Assert.NotNull(ui.ActiveDialog!.Object.Find("Mail1"));
    }

    [Fact]
    public void A_letters_gift_that_failed_to_come_needs_no_second_video()
    {
        Videos videos = new();
        PlayerServices.Current.Videos = videos;
        var letter = Letter(7, 300);
        // IsView ties the gift to watching a video first.
        letter.Extras.IsView = 1;
        var box = Open(letter);
        // The first press plays the video, but its unsigned answer pays nothing. The second press
        // gets a signed one and must pay the 300 without another video, so the earned right has to
        // outlive the failure.
        foreach (bool isSigned in (bool[])[false, true])
        {
            _server.Serve("/mail/recieveMailAttachment", new Dict { ["mailId"] = 7 }, isSigned);
            Ask(box.Find("Deed")!.Get<Button>()!.Press);
        }
        Assert.Equal((300, 1), (Player.CoinCount, videos.Watched));
    }

    /// <summary>Counted from the player's first day, or the same for everybody.</summary>
    [Theory]
    [InlineData(2 * 86400)]
    [InlineData(1893628800)]
    public void Letters_appear_on_their_configured_day(long start)
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        // The lambda captures the variable and not its value, so each later change of now moves
        // the game's calendar as well.
        _world.Clock.Calendar = () => now;
        // Must follow the change of calendar, because Time.Today is read from it. A start of 2 *
        // 86400 counts two days from this one.
        GameProfile.SharedInstance.ProfileData.InstallDate = Time.Today;
        var later = Letter(2);
        // Both starts mean the same day here: two days after the first of January 2030, and
        // 1893628800, which is midnight UTC on the third. The letter is therefore missing on the
        // first two days and present on the next two.
        later.StartTime = start;
        ConfigData.Latest<PublisherConfigData>().Mails = [Letter(1), later];
        List<int> seen = [];
        for (int day = 0; day < 4; day++, now = now.AddDays(1))
        {
            Ask(Mails.RequestGetMailList);
            seen.Add(Mails.GetAllEmailMessage().Count);
        }
        Assert.Equal([1, 1, 2, 2], seen);
    }

    [Fact]
    public void Shipped_letters_are_sorted_by_their_days()
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        GameProfile.SharedInstance.ProfileData.InstallDate = Time.Today;
        // Nine days after the install day both configured starts, day 1 and day 5, have passed, so
        // all four letters are visible.
        now = now.AddDays(9);
        var (last, second) = (Letter(-3), Letter(-4));
        (last.StartTime, second.StartTime) = (5 * 86400, 86400);
        ConfigData.Latest<PublisherConfigData>().Mails = [Letter(-1), Letter(-2), last, second];
        Ask(Mails.RequestGetMailList);
        // The latest start leads: day 5, then day 1. The two letters without a start follow, with
        // -2, the later entry, ahead of -1.
        Assert.Equal([-3, -4, -2, -1], Mails.GetAllEmailMessage().Select(m => m.MailId));
    }

    [Theory]
    [InlineData(true, 7, 300)]
    [InlineData(false, 7, 0)]
    [InlineData(true, 8, 0)]
    public void A_letter_pays_its_gift_only_on_a_signed_answer_to_its_own_claim(bool isSigned, int answered, int paid)
    {
        // The second entry is a plain string. It must be skipped without spoiling the letter
        // beside it, which the call to Single below confirms.
        _server.Serve(
            "/mail/getMailList",
            new Dict
            {
                ["mailList"] = new List<object?> { Letter(7, 300).ToDict(), "no letter" },
            }
        );
        // In the last case the answer is signed but names letter 8, while letter 7 was claimed, so
        // the signature alone is not enough to be paid.
        _server.Serve("/mail/recieveMailAttachment", new Dict { ["mailId"] = answered }, isSigned);
        Ask(Mails.RequestGetMailList);
        bool? isGiven = null;
        Ask(() => Mails.Claim(Mails.GetAllEmailMessage().Single(), given => isGiven = given));
        // GetingPrize must be false after a failure too, since a claim left pending could stand in
        // the way of the next one.
        Assert.Equal((paid > 0, paid, false), (isGiven, Player.CoinCount, Mails.GetingPrize));
    }

    /// <summary>From now on the server marks the letter as claimed, whatever came of it here.</summary>
    [Theory]
    [InlineData("saved", 300)]
    [InlineData("not saved", 300)]
    [InlineData("not heard", 300)]
    [InlineData("not heard", 300, NetCode.AlreadyGetAward)]
    [InlineData("not understood", 300, NetCode.AlreadyGetAward)]
    [InlineData("refused", 0)]
    [InlineData("not asked", 0)]
    public void A_letters_gift_that_was_lost_on_its_way_can_be_claimed_again(string first, int owned, NetCode then = NetCode.Success)
    {
        // The word in first says how the first attempt went, and then is the code of the second
        // answer. A gift is owed if the first claim was sent and not refused by a signed answer;
        // "not asked" and "refused" therefore end with 0 coins.
        var letter = Letter(7, 300);
        Answer(first != "not heard", first == "refused" ? NetCode.AlreadyGetAward : NetCode.Success);
        // Replaces the signed answer just served with a page that is no JSON, so the game cannot
        // tell whether its claim was accepted.
        if (first == "not understood")
            _server.Put("/mail/recieveMailAttachment", "<html>");
        if (first != "not asked")
            Ask(() => Mails.Claim(letter, static _ => { }));
        // Takes back both halves of the payment, the record of the claim and the 300 coins, as if
        // the game had ended before saving them.
        if (first == "not saved")
        {
            Player.ClaimedMails.Clear();
            Player.RemoveCurrency(CostType.Coin, 300, "test");
        }
        // The letter now looks claimed, as the server would mark it. Only what the game remembers
        // of its first attempt can still justify a payment.
        letter.Status = 1;
        Answer(true, then);
        // Claimed twice, so that a gift paid again would show up as 600 coins. Where
        // AlreadyGetAward answers an attempt that is still open, it confirms that the earlier
        // claim reached the server, and the 300 are paid.
        for (int i = 0; i < 2; i++)
            Ask(() => Mails.Claim(letter, static _ => { }));
        Assert.Equal(owned, Player.CoinCount);

        void Answer(bool isSigned, NetCode code) =>
            _server.Serve("/mail/recieveMailAttachment", new Dict { ["mailId"] = 7 }, isSigned, code);
    }

    [Fact]
    public void A_letter_vanishes_when_its_time_is_over()
    {
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        long sent = ServerTimeManager.CurrentTimeStamp;
        List<object?> letters = [];
        // Each entry gives an end, a lifetime in seconds counted from sending, and a status.
        // Letter 5 differs from letter 1 only in its status of 2 and is absent from the list
        // below.
        foreach (var (end, life, status) in ((long, int, int)[])[(0, 0, 0), (sent + 60, 0, 0), (0, 60, 0), (0, 120, 0), (0, 0, 2)])
            letters.Add(
                new MailMessage
                {
                    MailId = letters.Count + 1,
                    CTime = sent,
                    EndTime = end,
                    DeleteTime = life,
                    Status = status,
                    AwardList = Letter(0, 5).AwardList,
                }.ToDict()
            );
        _server.Serve("/mail/getMailList", new Dict { ["mailList"] = letters });
        Ask(Mails.RequestGetMailList);
        // Taken before the clock moves, because the list no longer offers this letter a minute
        // later.
        var late = Mails.GetAllEmailMessage()[1];
        // Sixty seconds is exactly the end of letter 2 and the lifetime of letter 3. The limit
        // itself already counts as over, while letter 4, with 120 seconds, remains.
        now = now.AddSeconds(60);
        Assert.Equal([1, 4], Mails.GetAllEmailMessage().Select(m => m.MailId));
        bool? isGiven = null;
        Ask(() => Mails.Claim(late, given => isGiven = given));
        Assert.Equal((false, 0), (isGiven, Player.CoinCount));
        // Whoever has watched its video meanwhile still gets the gift.
        _server.Serve("/mail/recieveMailAttachment", new Dict { ["mailId"] = late.MailId });
        // isEarned lets the claim pass although the letter has run out. It still needs an answer
        // that names the letter, which has just been served.
        Ask(() => Mails.Claim(late, given => isGiven = given, isEarned: true));
        Assert.Equal((true, 5), (isGiven, Player.CoinCount));
    }

    /// <summary>Anybody can sign without a key.</summary>
    [Fact]
    public void An_answer_that_is_signed_without_a_key_pays_no_gift()
    {
        const string claim = "/mail/recieveMailAttachment";
        _server.Begin();
        _world.Settings.Set("PublisherKey", "");
        Dict reply = new()
        {
            ["code"] = 0,
            ["data"] = new Dict { ["mailId"] = 7 },
        };
        // The signature covers the reply as it was before the sign entry was added, so it must be
        // computed first and put in afterwards.
        reply["sign"] = NetRequest.Sign(claim, "", Json.Write(reply));
        _server.Put(claim, Json.Write(reply));
        bool? isGiven = null;
        Ask(() => Mails.Claim(Letter(7, 300), given => isGiven = given));
        Assert.Equal((false, 0), (isGiven, Player.CoinCount));
    }

    [Fact]
    public void A_letter_with_a_daily_offer_vanishes_when_the_offer_was_bought_or_is_over()
    {
        var now = new DateTime(2030, 1, 1, 3, 0, 0, DateTimeKind.Utc);
        _world.Clock.Calendar = () => now;
        ConfigData.Latest<PotionsConfigData>().IsEnabled = true;
        PromoReaders.Finish();
        // The letter offers a product, so a payment service and the store feature are set up
        // before the list is requested.
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        // DeleteTime gives the offer 600 seconds. EndTime is the largest long, so any sum with it
        // would overflow.
        MailMessage offer = new()
        {
            MailId = 4,
            UserArea = 5,
            DeleteTime = 600,
            EndTime = long.MaxValue,
            AwardList = [new() { CostType = "Giftbox", ProductId = "Zephyrine2_SuperAward" }],
        };
        _server.Serve("/mail/getMailList", new Dict { ["mailList"] = new List<object?> { offer.ToDict() } });
        Ask(Mails.RequestGetMailList);
        // Hours that pass, whether it was bought before, and whether it is there then.
        foreach (
            var (hours, isBought, isThere) in ((int, bool, bool)[])
                [(0, false, true), (1, false, false), (24, false, true), (0, true, false), (24, false, true)]
        )
        {
            // Traced from 3:00: the offer is there; at 4:00 its ten minutes are over; at 4:00 the
            // next day it is back; a purchase removes it at once; a day later it is back again.
            // Its end is thus no fixed hour, and a purchase counts only for its day.
            now = now.AddHours(hours);
            if (isBought)
                ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine2_SuperAward");
            Assert.Equal(isThere, Mails.GetAllEmailMessage().Count == 1);
        }
    }

    [Fact]
    public void A_letters_gift_that_comes_late_does_not_close_the_letter_open_by_then()
    {
        ConfigData.Latest<PublisherConfigData>().Mails = [Letter(1, 50), Letter(2)];
        Ask(Mails.RequestGetMailList);
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<UIMailDialog>(static box => box.ShowDialog());
        var box = ui.ActiveDialog!;
        // All four steps happen before the first tick, so the answer for letter 1 arrives when
        // letter 2 is already open. It must still pay the 50 coins but leave the open letter
        // alone.
        Ask(() =>
        {
            Press("Mail1");
            Press("Deed");
            box.OnBackButtonPressed();
            Press("Mail2");
        });
        Assert.Equal((50, true), (Player.CoinCount, box.Object.Find("Letter")!.Active));

        void Press(string name) => box.Object.Find(name)!.Get<Button>()!.Press();
    }

    [Theory, InlineData(1), InlineData(6), InlineData(10)]
    public void Each_gift_in_a_letter_is_large_enough_to_be_recognised(int count)
    {
        var letter = Letter(1);
        // Amounts run from 1 to count, so no two gifts are alike.
        letter.AwardList = [.. Enumerable.Range(1, count).Select(static i => new MailAttachment { CostType = "coins", Count = i })];
        ConfigData.Latest<PublisherConfigData>().Mails = [letter];
        Ask(Mails.RequestGetMailList);
        var ui = SceneObject.Create("world").Add<ZPUIManager>();
        ui.Show<UIMailDialog>(static box => box.ShowDialog());
        var box = ui.ActiveDialog!.Object;
        Ask(() => box.Find("Mail1")!.Get<Button>()!.Press());
        var well = box.Find("Gifts")!;
        // Boxes are compared in world coordinates, because the well and the gifts have different
        // parents. They are measured after Ask, when the layout has had five ticks to settle.
        var (room, gifts) = (well.Area!.WorldBox, well.Find("Row")!.Children.Select(static gift => gift.Area!.WorldBox).ToList());
        Assert.Equal(count, gifts.Count);
        // Ten gifts must fit into the same well as one, without any of them shrinking to 80 or
        // less or sticking out.
        Assert.All(gifts, gift => Assert.True(gift.Width > 80 && room.Holds(gift), $"{gift} in {room}"));
        Assert.True(box.Find("Paper")!.Area!.WorldBox.Min.Y > room.Max.Y);
    }

    [Fact]
    public void A_letter_that_only_links_to_a_pack_shows_no_gifts()
    {
        ConfigData.Latest<PotionsConfigData>().IsEnabled = true;
        PromoReaders.Finish();
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        var letter = Letter(7);
        (letter.UserArea, letter.Extras.JumpType) = (2, 2);
        // The only award is a product from the store, which the letter links to and does not hand
        // over. The button therefore shows the text for a link, and no Gifts object exists.
        letter.AwardList = [new() { CostType = "Giftbox", ProductId = "Zephyrine2_SuperAward" }];
        var box = Open(letter);
        Assert.Equal(("UI_MailJumpUrl", null), (box.Find("Deed")!.Below<Label>()!.Text, box.Find("Gifts")));
    }

    [Fact]
    public void A_letter_with_a_random_box_pays_something_from_the_configured_table()
    {
        // Only the second entry is given a weight. The assertions expect it to be drawn, 4 of the
        // special currency and no coins, although the weights do not add up to 1.
        ConfigData.Latest<PublisherConfigData>().VideoBoxes =
        [
            new() { CostType = "Coin", Count = 9 },
            new()
            {
                CostType = "Special",
                Count = 4,
                Weight = 0.1f,
            },
        ];
        MailMessage box = new()
        {
            MailId = 1,
            Extras = new() { IsView = 1 },
        };
        // The letter has no award list. Asking for its kind and rewards must already find the one
        // drawn from the table, before anything is claimed.
        Assert.Equal((MailMessage.MailMessageType.AnnexeMessage, 1), (box.Kind, box.Rewards.Count));
        // Assert.True serves as the callback and fails on a refusal. Should it not be called at
        // all, the balance below would show it.
        Ask(() => Mails.Claim(box, Assert.True));
        Assert.Equal((0, 4), (Player.CoinCount, Player.SpecialCurrencyCount));
    }

    [Fact]
    public void The_servers_time_does_not_follow_changes_of_the_devices_clock()
    {
        // Lies beyond the range of a 32-bit number and far from the year 2040 set below, so a
        // mix-up of the two clocks could not go unnoticed.
        const long time = 5_000_000_000;
        _server.Serve("/game/getsystemtime", new Dict { ["curtime"] = time });
        Ask(ServerTimeManager.ReadServerTime);
        _world.Clock.Calendar = static () => new(2040, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // 120 ticks are two seconds. The server's time must grow by just these, whatever the
        // device's calendar jumps to.
        for (int i = 0; i < 120; i++)
            _world.Tick();
        Assert.Equal(time + 2, ServerTimeManager.CurrentTimeStamp);
    }

    /// <summary>
    /// Each case gives the answer's data, whether it is signed, the coins expected and the text
    /// shown. A missing result counts as success and a missing goodsId as coins. A result of 1 pays
    /// nothing and passes on the server's own message, and a negative count or unknown goods pay
    /// nothing either.
    /// </summary>
    [Theory]
    [InlineData(
        """{"result":0,"gifts":[{"goodsId":0,"count":500,"typeId":0},{"goodsId":121,"count":2,"typeId":1001}]}""",
        true,
        500,
        "RedeemSucess"
    )]
    [InlineData("""{"result":0,"gifts":[{"goodsId":0,"count":500,"typeId":0}]}""", false, 0, "RedeemErrorUnkonwError")]
    [InlineData("""{"result":0,"gifts":[{"goodsId":"WeekVIP","count":1},{"goodsId":80,"count":2}]}""", true, 5000, "RedeemSucess")]
    [InlineData("""{"gifts":[{"count":500}]}""", true, 500, "RedeemSucess")]
    [InlineData("""{"result":1,"message":"过期","gifts":[{"goodsId":0,"count":500}]}""", true, 0, "过期")]
    [InlineData("""{"result":0,"gifts":[{"goodsId":0,"count":-500},{"goodsId":"nothing","count":1}]}""", true, 0, "RedeemErrorStatus3")]
    public void A_gift_code_pays_what_the_servers_signed_answer_says(string data, bool isSigned, int coins, string told)
    {
        _server.Serve("/giftCode/redeem/openSync", data, isSigned);
        // Starts as "none" so that a callback that never came differs from one that brought no
        // text.
        string? answer = "none";
        Ask(() => RedeemManager.Redeem("ABC", (_, text) => answer = text));
        Assert.Equal((coins, told), (Player.CoinCount, answer));
    }

    [Fact]
    public void A_gift_code_shipped_with_the_game_works_once()
    {
        var folder = Directory.CreateTempSubdirectory();
        _world.DataFolder = folder.FullName;
        ConfigData.Latest<PublisherConfigData>().Codes = [new() { Code = "WORD", Gifts = [new() { CostType = "Coin", Count = 30 }] }];
        List<string?> answers = [];
        // An unknown word is refused. " word" is accepted despite its space and small letters, and
        // "WORD" is then the same code, already used, and refused like an unknown one.
        foreach (string word in (string[])["other", " word", "WORD"])
            Ask(() => RedeemManager.Redeem(word, (_, text) => answers.Add(text)));
        Assert.Equal(["RedeemErrorStatus2", "RedeemSucess", "RedeemErrorStatus2"], answers);
        Assert.Equal(30, Player.CoinCount);
        // The profile uses the folder, so it has to go before the folder is deleted.
        GameProfile.SharedInstance.Object.Destroy();
        folder.Delete(recursive: true);
    }

    /// <summary>
    /// Code and gift come into the same save: if the game is killed between the answer and the save, the code can still be used.
    /// </summary>
    [Fact]
    public void A_gift_code_is_used_up_only_together_with_the_save_of_its_gift()
    {
        var folder = Directory.CreateTempSubdirectory();
        List<int> coins = [];
        // The first round redeems the code without saving, so the second can redeem it again and
        // saves. The third finds the code used up but loads the saved 30 coins. Each round
        // therefore ends with 30, never 60.
        foreach (bool isSaved in (bool[])[false, true, true])
        {
            using World game = new() { DataFolder = folder.FullName };
            ConfigData.Latest<PublisherConfigData>().Codes = [new() { Code = "WORD", Gifts = [new() { CostType = "Coin", Count = 30 }] }];
            RedeemManager.Redeem("WORD", static (_, _) => { });
            game.Tick();
            if (isSaved)
                GameProfile.SharedInstance.Serialize();
            coins.Add(Player.CoinCount);
            // No save of a second window holds the gift, nor what was paid for there.
            using World second = new() { DataFolder = folder.FullName };
            bool? isGiven = null;
            // No tick follows, so the refusal must come at once. The first world is still open on
            // the same folder here, as using disposes of both only at the end of the round.
            RedeemManager.Redeem("OTHER", (given, _) => isGiven = given);
            ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
            FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
            Assert.Equal((false, false), (isGiven, ZPKeldaStoreManager.Instance.TakesMoney));
            // A purchase made before waits for the first window.
            int before = Player.CoinCount;
            // The purchase is accepted, yet even handing over late pays nothing in this window,
            // since its coins would be missing from the save that counts.
            Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine_Coins_1000"));
            ZPKeldaStoreManager.Instance.HandOverLate();
            Assert.Equal(before, Player.CoinCount);
        }
        Assert.Equal([30, 30, 30], coins);
        // The worlds of the loop are gone, so the test's own one becomes current again before
        // Dispose ends it.
        _world.Enter();
        folder.Delete(recursive: true);
    }
}
