/*
 * Exercises the message queue end to end: promo text is parsed into news, the alert manager orders
 * and shows them, and their state travels through profile saves. xUnit builds a new instance for
 * each test case, so each starts with its own World and the same clock time. Most tests follow one
 * path: configure or add messages, ask for the notice board or show one, then move the state with
 * GiveBackState and TakeState. A second ZPAlertManager that takes the saved state stands for the
 * next start of the game.
 */
namespace Zephyrine.Tests;

public sealed class AlertTests : IDisposable
{
    readonly World _world = new();
    /// <summary>
    /// Moving this field moves the game clock, because the constructor hands out a lambda that
    /// reads it on each call. Tests advance it instead of waiting.
    /// </summary>
    DateTime _now = new(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Read anew on each use, so a manager that is replaced during a test, as a second World may
    /// do, is not missed.
    /// </summary>
    static ZPAlertManager Alerts => ZPAlertManager.Current;

    public AlertTests() => _world.Clock.Calendar = () => _now;

    public void Dispose() => _world.Dispose();

    sealed class Note : AlertMessage
    {
        /// <summary>
        /// Tests that need the order of display share one list between their notes. When it is
        /// null, Show records nothing.
        /// </summary>
        public List<int>? Shown;
        public bool IsHidden;

        public override bool IsActiveAndViewable() => !IsHidden;

        public override void Show() => Shown?.Add(ID);
    }

    /// <summary>
    /// Each line of the text has the form number;kind;JSON, and several lines are joined by a line
    /// feed. A new PromoFile is used per call, so whatever carries over between two calls lives
    /// outside it. The assertion stops a test early if the text is not accepted.
    /// </summary>
    static void Configure(string text) => Assert.True(new PromoFile().ProcessPromo(text));

    [Fact]
    public void The_most_urgent_message_comes_first_and_others_wait_for_their_cooldown()
    {
        // Two cooldowns in seconds: 60 for all messages and 90 for the High level. The times below
        // are chosen to fall between and beyond them.
        Configure("""30;PromoConfig;{"AC":{"Global":{"T":"Time","L":60},"High":{"T":"Time","L":90}}}""");
        List<int> shown = [];
        foreach (
            var (id, priority, isHidden) in ((int, AlertMessagePriority, bool)[])
                [
                    (1, AlertMessagePriority.Medium, false),
                    (2, AlertMessagePriority.High, false),
                    (3, AlertMessagePriority.High, true),
                    (4, AlertMessagePriority.Normal, false),
                    (5, AlertMessagePriority.Normal, false),
                    (6, AlertMessagePriority.Normal, false),
                    (7, AlertMessagePriority.Critical, false),
                    (1, AlertMessagePriority.Low, false),
                ]
        )
            Alerts.AddAlert(
                new Note
                {
                    ID = id,
                    Priority = priority,
                    IsHidden = isHidden,
                    Shown = shown,
                }
            );
        // Message 3 is hidden and therefore missing. ID 1 was added twice but is listed once, at
        // the end. Messages 4, 5 and 6 share a priority and keep the order in which they were
        // added.
        Assert.Equal([7, 2, 4, 5, 6, 1], Alerts.AlertsToShowOnNoticeBoard().Select(a => a.ID));

        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        // Showing 7 started the cooldown, so nothing else may follow at the same instant. The
        // critical message 8 added next still gets through.
        Assert.False(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        Alerts.AddAlert(
            new Note
            {
                ID = 8,
                Priority = AlertMessagePriority.Critical,
                Shown = shown,
            }
        );
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: true));
        // The cooldown of all is over, that of the urgent ones is not.
        _now = _now.AddSeconds(61);
        // At 61 seconds the general 60 are over but the 90 for High are not, so message 2 is
        // passed over and a Normal one appears. The final list shows that it is 6, the last added
        // of the three equals.
        Assert.True(Alerts.ShowAlertMessageOnTitleScreen());
        _now = _now.AddSeconds(100);
        // Now 161 seconds have passed since 7 and 8, and 100 since 6, so both cooldowns are over
        // and 2 can appear.
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        Assert.Equal([7, 8, 6, 2], shown);
    }

    [Fact]
    public void A_clock_that_was_ahead_does_not_keep_messages_back_for_long()
    {
        Configure("""30;PromoConfig;{"AC":{"Global":{"T":"Time","L":60}}}""");
        Alerts.AddAlert(new Note { ID = 1 });
        Alerts.AddAlert(new Note { ID = 2 });
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        GameProfileData saved = new();
        Alerts.GiveBackState(saved);
        // The save now holds a display time one year in the future. Taken literally, it would
        // block messages for a year and 60 seconds.
        _now = _now.AddYears(-1);
        Alerts.TakeState(saved);
        Assert.False(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        // Exactly 60 seconds on the corrected clock are enough, so the wait is at most one full
        // cooldown and its end is inclusive.
        _now = _now.AddSeconds(60);
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
    }

    [Fact]
    public void Configured_news_are_shown_once_pay_once_and_wait_in_the_save()
    {
        const string news = """1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}""";
        Configure(news);
        // The same number arrives twice and must still give a single message.
        Configure(news);
        var alert = Assert.Single(Alerts.AlertsToShowOnNoticeBoard());
        alert.OnPositiveButton();
        // A second press must not pay again: the balance stays at 100, not 200.
        alert.OnPositiveButton();
        Assert.Equal(100, GameProfile.GetActiveUserData().CoinCount);

        GameProfileData saved = new();
        Alerts.GiveBackState(saved);
        // The state was saved before this removal, so the save still contains the message, while
        // the running manager must refuse it when the configuration is read again.
        Alerts.RemoveAlert(alert);
        Configure(news);
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());

        ZPAlertManager next = new();
        next.TakeState(saved);
        Assert.True(next.HasSeenAlertOnNoticeBoard(Assert.Single(next.AlertsToShowOnNoticeBoard())));
    }

    /// <summary>Content may be on its way for minutes, and the save is written before it takes over the messages.</summary>
    [Fact]
    public void News_that_wait_in_the_save_survive_a_start_that_was_broken_off()
    {
        const string news = """1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}""";
        Configure(news);
        var saved = GameProfile.SharedInstance.ProfileData.ToDict();
        using World next = new() { Clock = { Calendar = () => _now } };
        var profile = GameProfile.SharedInstance;
        profile.ProfileData.FromDict(saved);
        Configure(news);
        profile.Share(Alerts.TakeState, Alerts.GiveBackState);
        Assert.Single(Alerts.AlertsToShowOnNoticeBoard());
    }

    /// <summary>All lines of a message have one number, and come in any order, at each start.</summary>
    [Theory]
    [InlineData("""LR":{"L":[{"La":"zh"}]}""", """LR":{"L":[{"La":"en"}]}""")]
    [InlineData("""TV":"1.100","TT":3""", """TV":"1.101","TT":4""")]
    public void Of_several_configuration_lines_for_one_message_the_one_for_this_player_is_shown(string mine, string others)
    {
        const string news = """1500;PROMO2;{"ID":1500,"E":true,"LD":"B","AT":"C","SD":""";
        // The test data leave out the opening quote of their first key, since a raw string cannot
        // begin with one; it is added here. The first case gives "SD":"Mine","LR":{...} and a
        // closing brace.
        string line = $"{news}\"Mine\",\"{mine} }}",
            other = $"{news}\"Others\",\"{others} }}";
        // Both orders are tried, so neither the first nor the last line may win merely by its
        // place. The second round also runs over the message left by the first.
        foreach (string text in (string[])[$"{other}\n{line}", $"{line}\n{other}"])
        {
            Configure(text);
            Assert.Equal("Mine", Assert.Single(Alerts.AlertsToShowOnNoticeBoard()).Title);
        }
        // Removal counts for the message number, so neither of the two lines may bring it back.
        Alerts.RemoveAlert(Alerts.Queue[0]);
        Configure($"{other}\n{line}");
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());
    }

    /// <summary>A new configuration comes between two runs.</summary>
    [Fact]
    public void News_that_the_configuration_takes_back_leave_the_notice_board()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}""");
        Configure("""1500;PROMO2;{"ID":1500,"E":false,"SD":"A","LD":"B","AT":"C","CR":100}""");
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());
    }

    /// <summary>The save of another device may be joined while the player reads.</summary>
    [Fact]
    public void News_that_are_open_while_saves_are_merged_do_not_come_twice()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C"}""");
        // The message is now open and no longer listed on the board. The save still includes an
        // open, unanswered message, so TakeState has to recognise it as the active one instead of
        // queuing it again.
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        GameProfileData saved = new();
        Alerts.GiveBackState(saved);
        Alerts.TakeState(saved);
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());
    }

    /// <summary>
    /// An open message goes into the save until it is answered: unanswered leaves 1 waiting at the
    /// next start, answered leaves 0.
    /// </summary>
    [Theory]
    [InlineData(false, 1)]
    [InlineData(true, 0)]
    public void News_that_were_not_answered_come_again_at_the_next_start(bool isAnswered, int waiting)
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","CR":100}""");
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        if (isAnswered)
            Alerts.ActiveAlert!.OnPositiveButton();
        GameProfileData saved = new();
        Alerts.GiveBackState(saved);
        ZPAlertManager next = new();
        next.TakeState(saved);
        Assert.Equal(waiting, next.AlertsToShowOnNoticeBoard().Count);
    }

    /// <summary>
    /// The test clock is 1935835200 in Unix seconds, so an end (ED) of 1900000000 is past and a
    /// start (STD) of 2000000000 is still to come. The player owns character 12 only. A reward list
    /// with just that character hides the news, but adding coins, which are not an owned item,
    /// keeps it visible.
    /// </summary>
    [Theory]
    [InlineData("""{"E":true}""", true)]
    [InlineData("""{"E":false}""", false)]
    [InlineData("""{"E":true,"ED":1900000000}""", false)]
    [InlineData("""{"E":true,"STD":2000000000}""", false)]
    [InlineData("""{"E":true,"TT":3,"TV":"99.0"}""", true)]
    [InlineData("""{"E":true,"TT":4,"TV":"99.0"}""", false)]
    [InlineData("""{"E":true,"CA":true,"ACT":"HideIfPurchased","ITD":{"CharacterId":12}}""", false)]
    [InlineData("""{"E":true,"CA":true,"ACT":"HideIfPurchased","ITD":{"CharacterId":13}}""", true)]
    [InlineData("""{"E":true,"CA":true,"ACT":"HideIfPurchased","RL":[{"T":"Character","V":12}]}""", false)]
    [InlineData("""{"E":true,"CA":true,"ACT":"HideIfPurchased","RL":[{"T":"Character","V":12},{"T":"Coins","V":5}]}""", true)]
    public void News_are_shown_only_to_players_who_meet_their_conditions(string form, bool isShown)
    {
        GameProfile.GetActiveUserData().Characters.Add(new() { CharacterId = 12 });
        Alert_ZPCrossPromo promo = new();
        promo.FromDict((Dict)Json.Read(form)!);
        (promo.Title, promo.Desc, promo.ActionButtonText) = ("A", "B", "C");
        Assert.Equal(isShown, new PromoAlert(promo).IsActiveAndViewable());
    }

    /// <summary>A player who changes his character for a day still reads what is meant for the other one.</summary>
    [Fact]
    public void News_for_owners_of_another_character_wait_in_the_save()
    {
        var player = GameProfile.GetActiveUserData();
        player.activePlayerCharacter = 12;
        Configure("""1600;PROMO2;{"ID":1600,"E":true,"SD":"A","LD":"B","AT":"C","ITD":{"CT":"Character","CPT":"E","IDS":[12]}}""");
        // The message does not fit character 13 at the time of saving, yet it must be written. The
        // condition is judged whenever the board is asked for, so switching back to 12 reveals it
        // without loading again.
        player.activePlayerCharacter = 13;
        GameProfileData saved = new();
        Alerts.GiveBackState(saved);
        ZPAlertManager next = new();
        next.TakeState(saved);
        Assert.Empty(next.AlertsToShowOnNoticeBoard());
        player.activePlayerCharacter = 12;
        Assert.Single(next.AlertsToShowOnNoticeBoard());
    }

    /// <summary>At each start the configuration is read before the save has told whose the regions are.</summary>
    [Theory]
    [InlineData("""{"RegionId":7}""", true)]
    [InlineData("""{"RegionId":8}""", false)]
    [InlineData("""{"CT":"Region","CPT":"E","IDS":[7]}""", true)]
    [InlineData("""{"CT":"Region","CPT":"NE","IDS":[0]}""", true)]
    public void News_for_owners_of_a_region_reach_them_at_each_start(string condition, bool isTold)
    {
        var player = GameProfile.GetActiveUserData();
        RegionManager saved = new();
        saved.AddRegion(new() { RegionID = 7, Purchased = true });
        (player.Regions, player.LastPlayedRegion) = (saved.ToDict(), 7);
        // Read before Connect on purpose: the regions are so far only data in the player's
        // profile. News must not be dropped for good because ownership is still unknown at this
        // point.
        Configure(
            """1700;PROMO2;{"ID":1700,"E":true,"SD":"A","LD":"B","AT":"C","CA":true,"ACT":"ShowIfPurchased","ITD":""" + condition + "}"
        );
        RegionCustomer.Connect(GameProfile.SharedInstance);
        Assert.Equal(isTold ? 1 : 0, Alerts.AlertsToShowOnNoticeBoard().Count);
    }

    /// <summary>
    /// The news point to region 7. Without a display line for it, or with UE false, they are left
    /// out; UE true lets them in, and so does a gift of 50 coins even when UE is false.
    /// </summary>
    [Theory]
    [InlineData("", "", false)]
    [InlineData(",\"UE\":false", "", false)]
    [InlineData(",\"UE\":true", "", true)]
    [InlineData(",\"UE\":false", ",\"CR\":50", true)]
    public void News_about_a_region_that_the_map_does_not_show_are_left_out(string terms, string gift, bool isTold)
    {
        Configure(
            (terms == "" ? "" : $$"""1;RegDisplayInfo;{"ID":7{{terms}}}""" + "\n")
                + $$"""1700;PROMO2;{"ID":1700,"E":true,"SD":"A","LD":"B","AT":"C","SN":"FE_RegionSelect","SCD":{"RegionId":7}{{gift}}}"""
        );
        Assert.Equal(isTold ? 1 : 0, Alerts.AlertsToShowOnNoticeBoard().Count);
    }

    /// <summary>
    /// Names are filled in the order asked for, and an unknown one is skipped without leaving an
    /// empty parameter. Both artifacts belong to one progression and were bought in reverse order,
    /// yet they give a single entry, CoinMagnet_2, with the space removed from the title.
    /// </summary>
    [Fact]
    public void A_link_in_the_news_is_filled_with_the_player_data_that_it_names()
    {
        ArtifactStore.Artifacts.AddRange([
            new()
            {
                id = 1,
                title = "Coin Magnet",
                progressionID = 0,
            },
            new()
            {
                id = 2,
                title = "Coin Magnet",
                progressionID = 0,
            },
        ]);
        ArtifactStore.Progressions[0] = [1, 2];
        GameProfile.GetActiveUserData().artifactsPurchased = [2, 1];
        Assert.Equal(
            "https://example.org/?ccn=0&mu=NONE&au=CoinMagnet_2",
            Uri.UnescapeDataString(ZPUrlHelper.Fill("https://example.org/", ["ccn", "unknown", "mu", "au"]))
        );
        // With no names asked for, the address comes back unchanged, without a trailing question
        // mark.
        Assert.Equal("https://example.org/", ZPUrlHelper.Fill("https://example.org/", []));
    }
}
