/*
 * Feeds the game reports about real names, age and play time, and checks which dialog comes up and
 * whether a run, a purchase or the whole game is stopped. Report puts an answer into the
 * ServerFolder, lets RealNameVerificationManager ask for it, and returns the dialog if a new one
 * came. Tests of the parents' limit work through PlayTime instead, mostly with a calendar that
 * they move over the border of a day. Sixty ticks count as one second. Where dialogs cover one
 * another, a ZPUIManager holds real widgets in place of the recorded ones.
 */
using Choice = Zephyrine.UIDialogWidget.DialogChoice;

namespace Zephyrine.Tests;

/// <summary>What the publisher's server may ask of minors and of unverified players, and what it switches on and off.</summary>
public sealed class RealNameTests : IDisposable
{
    const string Url = "/game/realName",
        Switches = "/game/readCconf";

    /// <summary>
    /// The order matters, as the last test compares the states by position.
    /// </summary>
    static readonly SwitchStateContralData.SwitchState[] _watched =
    [
        SwitchStateContralData.SwitchState.RedeemCode,
        SwitchStateContralData.SwitchState.VideoAd,
        SwitchStateContralData.SwitchState.ParentMode,
    ];

    readonly RunKit _kit = new();
    readonly ServerFolder _server = new();

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>There is no table of texts, so each text is shown as its key.</summary>
    public RealNameTests()
    {
        Resources.Put(Strings.StringsFile, new TextAsset());
        Strings.LoadFile();
    }

    public void Dispose()
    {
        _kit.Dispose();
        _server.Dispose();
    }

    /// <summary>Shows the dialog that a report brings, if any.</summary>
    UIDialogWidget.UIDialogConfiguration? Report(string report, bool isSigned = true)
    {
        // The last dialog stays recorded after its button was used, so it is compared with the one
        // from before. Null means that nothing new came, though an older one may still be there.
        var before = _kit.Screens.Dialog;
        _server.Serve(Url, report, isSigned);
        RealNameVerificationManager.Instance.Ask();
        _kit.Tick(3);
        return _kit.Screens.Dialog != before ? _kit.Screens.Dialog : null;
    }

    /// <summary>
    /// For a payment limit the age picks the text: 7 gets the one ending in 8, 8 the one ending in
    /// 16, 16 the one ending in 18, and 18 the one without a number. So each number is the first
    /// age that its text no longer covers. A description from the server replaces the game's text
    /// and is trimmed. Limit 11 closes the game only when the remaining time is given as 0.
    /// </summary>
    [Theory]
    [InlineData("""{"limit":4,"remainingPlayTime":600}""", "UI_SHIMING_POLICY_MINORS_PLAYTIMELIMIT", true)]
    [InlineData("""{"limit":17,"desc":" 妈妈说够了 "}""", "妈妈说够了", true)]
    [InlineData("""{"limit":11,"remainingPlayTime":0}""", "UI_SHIMING_MINORS_CURFEWLIMIT", true)]
    [InlineData("""{"limit":11}""", "UI_SHIMING_MINORS_CURFEWLIMIT", false)]
    [InlineData("""{"limit":6,"age":7}""", "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_8", false)]
    [InlineData("""{"limit":6,"age":8}""", "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_16", false)]
    [InlineData("""{"limit":6,"age":16}""", "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_18", false)]
    [InlineData("""{"limit":6,"age":18}""", "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT", false)]
    public void A_minor_whose_play_time_is_over_reads_why_and_the_game_closes(string report, string text, bool quits)
    {
        var dialog = Report(report)!;
        Assert.Equal(text, dialog.Messages[0]);
        Assert.Equal(Choice.CenterButton, dialog.AndroidBackButtonDialogChoice);
        dialog.CenterCallbackFunc!();
        Assert.Equal(quits, _kit.World.IsQuitting);
    }

    /// <summary>One server writes all numbers as texts, another one no texts for what are numbers.</summary>
    [Theory]
    [InlineData("""{"limit":"6","age":"7"}""", "UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_8")]
    [InlineData("""{"limitStatus":1}""", "完成实名认证，就能接着跑，还有4,000枚金币。")]
    [InlineData("""{"channelStatus":"4","parentMode":1}""", "在家长守护页面,您可以了解孩子的游戏时间,并设定每天的上限。")]
    public void Reports_about_real_names_are_read_with_numbers_written_as_text_too(string report, string text) =>
        Assert.Equal(text, Report(report)?.Messages[0]);

    /// <summary>
    /// Limit 4 does bring a dialog when the report is signed, so the third case is silent only for
    /// want of a signature.
    /// </summary>
    [Theory]
    [InlineData("""{"status":1}""", true)]
    [InlineData("""{"limit":12,"limitStatus":"0"}""", true)]
    [InlineData("""{"limit":4}""", false)]
    public void A_real_name_report_without_a_new_limit_shows_no_message(string report, bool isSigned) =>
        Assert.Null(Report(report, isSigned));

    [Fact]
    public void The_message_about_a_play_time_limit_waits_while_a_region_loads()
    {
        _server.Serve(Url, """{"limit":4}""");
        // The question is asked while the region still loads. Until stops at the first tick that
        // has a dialog, so the state compared afterwards is the one in which the message came up.
        _kit.Game.Stage.LoadRegion(0, RegionLoadType.TitleScreen);
        RealNameVerificationManager.Instance.Ask();
        _kit.Until(() => _kit.Screens.Dialog is not null);
        Assert.Equal(_kit.Game.ReadyState, _kit.Game.ActiveGameState);
    }

    [Fact]
    public void Verifying_the_real_name_pays_its_reward_once()
    {
        Uri? page = null;
        _kit.World.Browse = address => page = address;
        var prompt = Report("""{"limitStatus":"1","verifyUrl":"https://example.invalid/name"}""")!;
        Assert.Equal(("UI_Banding_LevelUp_Tip_Text_Title", "UI_SHIMING_YESBTN_SHIMINGANDGET"), (prompt.TitleText, prompt.CenterButtonText));
        prompt.CenterCallbackFunc!();
        Assert.Equal("https://example.invalid/name", page?.ToString());
        // The new status has to be in place before the button is pressed, because the press makes
        // the game ask again. Status 2 then pays the 4,000 coins.
        _server.Serve(Url, """{"status":2}""");
        _kit.Screens.Dialog!.CenterCallbackFunc!();
        _kit.Tick(3);
        Assert.Equal(4000, Player.CoinCount);
        // The server may take it back, and say it again.
        foreach (int status in (int[])[2, 1, 2])
            Report($$"""{"status":{{status}}}""");
        Assert.Equal(4000, Player.CoinCount);
    }

    [Theory]
    [InlineData("""{"limit":4}""", true)]
    [InlineData("""{"limit":11}""", false)]
    public void A_run_ended_by_a_play_time_limit_keeps_its_coins(string report, bool quits)
    {
        _kit.Start().RunTo(20);
        _kit.Game.Tally.AddCoinsToScore(7, ignoreMultiplier: true);
        // A payment limit must neither show a dialog nor pause a run. The play time limits that
        // follow do both.
        Assert.Null(Report("""{"limit":6}"""));
        Assert.False(_kit.Game.IsPaused);

        var dialog = Report(report)!;
        Assert.True(_kit.Game.IsPaused);
        dialog.CenterCallbackFunc!();
        Assert.Equal(quits, _kit.World.IsQuitting);
        if (!quits)
            _kit.Until(() => _kit.Game.ActiveGameState == _kit.Game.ReadyState);
        // When the game quits, nothing has ticked since the button was pressed. This tick gives
        // the end of the run the chance to take effect before the coins are read.
        _kit.World.Tick();
        Assert.Equal(7, Player.CoinCount);
    }

    /// <summary>A guest has little time, and learns how to get more: before it ends, and when it has.</summary>
    [Fact]
    public void A_guest_whose_play_time_ends_is_asked_to_verify_his_name()
    {
        Report("""{"status":1,"limitStatus":"1","remainingPlayTime":8}""");
        Assert.Equal("UI_SHIMING_YESBTN_SHIMINGANDGET", _kit.Screens.Dialog?.CenterButtonText);
        // Nine seconds pass, one more than the guest had left. Unlike a minor under limit 4, he
        // may confirm the message without the game closing.
        _kit.Tick(9 * 60);
        Assert.True(RealNameVerificationManager.Instance.StopsRun());
        Assert.Equal("UI_SHIMING_POLICY_NO_AUTH_PLAYTIMELIMIT", _kit.Screens.Dialog!.Messages[0]);
        _kit.Screens.Dialog.CenterCallbackFunc!();
        Assert.False(_kit.World.IsQuitting);
    }

    [Theory]
    [InlineData("""{"limit":4}""", 0)]
    [InlineData("""{"limit":11}""", 0)]
    [InlineData("""{"remainingPlayTime":3}""", 4)]
    public void A_minor_without_play_time_cannot_start_a_run_also_while_the_server_is_silent(string report, int seconds)
    {
        Report(report);
        // From here on the answer cannot be read as a report, so what was known last has to hold.
        // With 3 seconds left, the time runs out during the 4 that pass.
        _server.Put(Url, "silence");
        _kit.Tick(seconds * 60);
        _kit.Game.StartGame();
        _kit.Tick(60);
        Assert.Equal(_kit.Game.ReadyState, _kit.Game.ActiveGameState);
        Assert.NotNull(_kit.Screens.Dialog);
        Report("{}");
        _kit.Start();
    }

    [Fact]
    public void The_parents_daily_time_limit_cannot_be_avoided_by_turning_the_clock_back()
    {
        var now = new DateTime(2031, 5, 6, 3, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        // The first word is refused with its three characters, while four are enough. The second
        // call sets both limit and word, and after it a change with another word fails.
        Assert.False(PlayTime.Instance.SetLimit(60, "123"));
        Assert.True(PlayTime.Instance.SetLimit(60, "1234"));
        Assert.False(PlayTime.Instance.SetLimit(-1, "4321"));
        Assert.False(RealNameVerificationManager.Instance.IsTimeUp);
        _kit.Tick(61 * 60 + 5 * 60);
        Assert.True(RealNameVerificationManager.Instance.StopsRun());
        // One day back, then forward to the same day: the time stays used up, as an earlier date
        // gives no new time.
        foreach (int days in (int[])[-1, 1])
        {
            now = now.AddDays(days);
            Assert.True(RealNameVerificationManager.Instance.IsTimeUp);
        }
        now = now.AddDays(1);
        Assert.False(RealNameVerificationManager.Instance.IsTimeUp);
        PlayTime.Instance.Add(60);
        Assert.True(RealNameVerificationManager.Instance.IsTimeUp);
        // The clock is years ahead for an hour, by mistake: that hour counts for today, and tomorrow comes as usual.
        now = now.AddYears(6);
        PlayTime.Instance.Add(60);
        now = now.AddYears(-6);
        Assert.True(RealNameVerificationManager.Instance.IsTimeUp);
        now = now.AddDays(1);
        Assert.False(RealNameVerificationManager.Instance.IsTimeUp);
        PlayTime.Instance.Add(60);
        Assert.True(PlayTime.Instance.SetLimit(-1, "1234"));
        Assert.False(RealNameVerificationManager.Instance.IsTimeUp);
    }

    /// <summary>The time ends in a run. Parents who want to give more have as long for it as they need.</summary>
    [Fact]
    public void The_parents_page_stays_open_when_the_play_time_ends()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        // The first call sets the word that the later ones need. 0 leaves no time at all and -1
        // lifts the limit, so the run can start before the time is taken away again.
        PlayTime.Instance.SetLimit(0, "word");
        _kit.World.Clock.Calendar = static () => new(2031, 5, 6, 3, 0, 0, DateTimeKind.Utc);
        PlayTime.Instance.SetLimit(-1, "word");
        _kit.Start().RunTo(20);
        PlayTime.Instance.SetLimit(0, "word");
        _kit.Tick(6 * 60);
        Assert.IsType<UIDialogWidget>(ui.ActiveDialog).ProcessButtonClick(Choice.LeftButton);
        _kit.Tick(12 * 60);
        Assert.IsType<ParentsDialog>(ui.ActiveDialog).OnBackButtonPressed();
        _kit.Tick(6 * 60);
        Assert.IsType<UIDialogWidget>(ui.ActiveDialog);
    }

    /// <summary>No pause menu stands behind that question: if it went away, nothing would lead back into the run or out of it.</summary>
    [Fact]
    public void A_play_time_limit_leaves_the_question_about_skipping_lessons_open()
    {
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        _kit.Start().RunTo(20);
        // The press puts up the question, which IsOfRun marks. The message about the limit has to
        // wait until it is answered, and then comes as a dialog without this mark.
        TutorialSkipButton.Create(Canvas.Create("sheet").Object).Object.Find("Skip")!.Get<Button>()!.Press();
        PlayTime.Instance.SetLimit(0, "word");
        _kit.Tick(6 * 60);
        var question = Assert.IsType<UIDialogWidget>(ui.ActiveDialog);
        Assert.True(question.IsOfRun);
        question.ProcessButtonClick(Choice.LeftButton);
        _kit.Tick(12 * 60);
        Assert.False(Assert.IsType<UIDialogWidget>(ui.ActiveDialog).IsOfRun);
    }

    /// <summary>The words are no longer true then, above all when parents have just given two hours.</summary>
    [Fact]
    public void A_warning_of_the_time_limit_that_was_left_open_does_not_come_again_after_the_time_was_up()
    {
        var now = new DateTime(2031, 5, 6, 3, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        PlayTime.Instance.SetLimit(1700, "word");
        _kit.Tick(6 * 60);
        Assert.Contains("分钟", Read());
        // Now the time is up, and a second message takes the place of the warning. After the limit
        // is raised to 7,200, one press must leave no dialog at all; a warning that was only
        // covered would be back.
        PlayTime.Instance.Add(1700);
        _kit.Tick(6 * 60);
        PlayTime.Instance.SetLimit(7200, "word");
        ((UIDialogWidget)ui.ActiveDialog!).ProcessButtonClick(Choice.CenterButton);
        _kit.Tick(6 * 60);
        Assert.Null(ui.ActiveDialog);

        string Read() => string.Concat(ui.ActiveDialog!.Object.AllBelow<Label>().Select(static label => label.Text));
    }

    /// <summary>The game is left open for days.</summary>
    [Fact]
    public void A_game_that_is_left_open_for_days_shows_one_reminder_for_parents()
    {
        var now = new DateTime(2031, 5, 6, 3, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        ui.PushMenu("FE_Title");
        for (int day = 0; day < 4; day++, now = now.AddDays(1))
        {
            _server.Serve(Url, """{"status":2,"parentMode":true}""");
            RealNameVerificationManager.Instance.Ask();
            _kit.Tick(6 * 60);
        }
        // Nobody has answered on any of the four days. If the reminders had piled up, this press
        // would uncover the next one, and the last check would find it.
        Assert.IsType<UIDialogWidget>(ui.ActiveDialog).ProcessButtonClick(Choice.LeftButton);
        _kit.Tick(10);
        Assert.IsNotType<UIDialogWidget>(ui.ActiveDialog);
    }

    [Fact]
    public void A_play_time_limit_confirmed_after_midnight_lets_the_run_go_on()
    {
        // The game's day changes at 16:00 UTC, which is midnight at UTC+8. One minute later the
        // used-up time thus belongs to yesterday, and the press must leave the run alive, though
        // still paused.
        var now = new DateTime(2031, 5, 6, 15, 59, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        PlayTime.Instance.SetLimit(60, "word");
        _kit.Start().RunTo(20);
        PlayTime.Instance.Add(60);
        _kit.Tick(6 * 60);
        now = now.AddMinutes(1);
        _kit.Screens.Dialog!.CenterCallbackFunc!();
        Assert.False(_kit.World.IsQuitting);
        Assert.True(_kit.Game is { InProgress: true, IsPaused: true });
    }

    [Fact]
    public void A_play_time_limit_of_yesterday_is_void_when_the_machine_wakes_today()
    {
        var now = new DateTime(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        // Noon UTC is the evening of 6 May at UTC+8, and twelve hours later it is the morning of
        // the 7th there. The test does not call Ask after the jump, so the game has to drop the
        // old limit by itself, even if the old dialog is confirmed late.
        var evening = Report("""{"limit":4,"remainingPlayTime":0}""")!;
        _server.Serve(Url, """{"remainingPlayTime":3600}""");
        now = now.AddHours(12);
        _kit.Tick(6 * 60);
        evening.CenterCallbackFunc!();
        Assert.False(_kit.World.IsQuitting);
        Assert.False(RealNameVerificationManager.Instance.StopsRun());
    }

    [Fact]
    public void The_end_of_the_daily_play_time_is_announced_once_a_day_in_both_games()
    {
        var now = new DateTime(2031, 5, 6, 3, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        PlayTime.Instance.SetLimit(1700, "word");
        RealNameVerificationManager.Instance.CheckShiMing();
        // 1,700 seconds are 28.3 minutes, and the message rounds them up to 29.
        var told = _kit.Screens.Dialog!;
        Assert.Contains("29分钟", told.Messages[0]);
        // Each scene has a manager of its own.
        var next = SceneObject.CreateKept<RealNameVerificationManager>();
        next.CheckShiMing();
        Assert.Same(told, _kit.Screens.Dialog);
        now = now.AddDays(1);
        next.CheckShiMing();
        Assert.NotSame(told, _kit.Screens.Dialog);
    }

    /// <summary>Before, the server has said that there is no limit.</summary>
    [Theory]
    [InlineData("showParentalControlPanel", "1|0", true)]
    [InlineData("showParentalControlPanel", "1", true)]
    [InlineData("showParentalControlPanel", "1|", false)]
    [InlineData("showParentalControlPanel", "1|soon", false)]
    [InlineData("OfficialGetRemianTimeCallBack", "5000#1", true)]
    [InlineData("OfficialGetRemianTimeCallBack", "5000", false)]
    public void Half_a_message_of_the_publishers_shell_changes_nothing_else(string message, string text, bool isTold)
    {
        // The report sets a state in which a complete message does bring a dialog. The panel's
        // message may lack its second part, but a bar must be followed by a number. The message
        // about the time needs its # and what follows.
        Report(message == "showParentalControlPanel" ? """{"status":2}""" : """{"status":1,"limitStatus":"0"}""");
        var before = _kit.Screens.Dialog;
        HalvekSDKController.Receive(message, text);
        Assert.Equal(isTold, _kit.Screens.Dialog != before);
    }

    [Fact]
    public void The_hint_for_parents_comes_again_after_the_configured_days()
    {
        var now = new DateTime(2024, 1, 30, 12, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        // The steps add up: the hint comes on day 0, not on day 3, again on day 4 and not on day
        // 6. So with an interval of 3, more than three days must have passed. The end of January
        // lies between, so days of the month cannot simply be compared.
        foreach (var (days, isShown) in ((int, bool)[])[(0, true), (3, false), (1, true), (2, false)])
        {
            now = now.AddDays(days);
            Assert.Equal(isShown, Report("""{"status":2,"parentMode":true,"parentInterval":3}""")?.TitleText == "给家长的温馨提示");
        }
    }

    [Fact]
    public void A_payment_limit_for_minors_is_explained_at_every_purchase()
    {
        const string limit = """{"limit":6,"limitStatus":"1"}""";
        Assert.NotNull(Report(limit));
        _kit.Screens.Dialog!.CenterCallbackFunc!();
        // The same report is silent the second time, but StopsPayment explains the limit anew
        // whenever it says no. A report without the limit makes payment possible again.
        Assert.Null(Report(limit));
        var before = _kit.Screens.Dialog;
        Assert.True(RealNameVerificationManager.Instance.StopsPayment());
        Assert.NotEqual(before, _kit.Screens.Dialog);
        Report("""{"limitStatus":"1"}""");
        Assert.False(RealNameVerificationManager.Instance.StopsPayment());
    }

    [Theory]
    [InlineData(ShiMingListenerType.POLICY_MINORS_PAYMENTLIMIT, true)]
    [InlineData(ShiMingListenerType.POLICY_NO_AUTH_PAYMENTLIMIT, true)]
    [InlineData(ShiMingListenerType.POLICY_CHILD_MANAGE_ADULT_PAYMENT_LIMIT, true)]
    [InlineData(ShiMingListenerType.POLICY_CHILD_MANAGE_CHILD_PAYMENT_LIMIT, true)]
    [InlineData(ShiMingListenerType.POLICY_MINORS_CURFEWLIMIT, false)]
    public void Every_payment_limit_for_minors_stops_purchases_with_real_money(ShiMingListenerType limit, bool stops)
    {
        // Payment is simulated and the shop switched on, so a purchase that nothing stops ends in
        // the dialog 模拟付款. Its title is the sign that the limit let the purchase through, as the
        // curfew must.
        ZPKeldaStoreManager.Instance.Payment = new SandboxPayment();
        FeatureManager.SetFeatureEnabledState("ZPIapStore", true);
        Report($$"""{"limit":{{(int)limit}}}""")!.CenterCallbackFunc!();
        ZPKeldaStoreManager.Instance.PurchaseProduct(
            ZPKorvexStoreManager.Instance.GetStoreItemInforFromProductID("Zephyrine_Coins_1000")!,
            "test"
        );
        Assert.Equal(!stops, _kit.Screens.Dialog!.TitleText == "模拟付款");
    }

    [Fact]
    public void The_night_limit_for_minors_is_explained_once_and_again_at_the_start_of_a_run()
    {
        // Once confirmed, the limit is not told again by CheckShiMing, although it still holds.
        // StartGame must bring a new dialog, or the player would not learn why no run begins.
        var told = Report("""{"limit":11}""");
        told!.CenterCallbackFunc!();
        RealNameVerificationManager.Instance.CheckShiMing();
        Assert.Same(told, _kit.Screens.Dialog);
        _kit.Game.StartGame();
        Assert.NotSame(told, _kit.Screens.Dialog);
    }

    [Fact]
    public void Guests_may_play_for_the_configured_time_in_each_period()
    {
        var now = new DateTime(2030, 1, 1, 12, 0, 0, DateTimeKind.Utc);
        _kit.World.Clock.Calendar = () => now;
        (RealNameVerificationManager.configChannelGusetLoignDay, RealNameVerificationManager.configChannelGusetLoignDayPlayTime) = (2, 60);
        // A count of 60 is not over yet, 61 is. After 47 hours the period of two days still runs;
        // one hour later it is 48, and the count starts anew until another 61 have been played.
        foreach (
            var (hours, played, isOver) in ((int, int, bool)[])[(0, 60, false), (0, 1, true), (47, 0, true), (1, 0, false), (0, 61, true)]
        )
        {
            now = now.AddHours(hours);
            RealNameVerificationManager.ChannelGusetLoignDayPlayTime += played;
            // A new start goes on with what was kept.
            Dict kept = [];
            RealNameVerificationManager.AddDataToJson(kept);
            // Cleared between writing and reading, so the result rests on the kept data and not on
            // what the static field still held.
            RealNameVerificationManager.ChannelGusetLoignDayPlayTime = 0;
            Assert.True(RealNameVerificationManager.ReadDataFromDict(kept));
            Assert.Equal(isOver, RealNameVerificationManager.isGusetPlayTimeOut);
        }
    }

    [Fact]
    public void A_second_window_has_no_time_of_its_own_beyond_the_parents_limit()
    {
        using World second = new() { IsGuest = true };
        // An hour is allowed and nothing has been played, yet the time counts as up, because this
        // world is opened as a guest.
        PlayTime.Instance.SetLimit(3600, "word");
        Assert.True(RealNameVerificationManager.Instance.IsTimeUp);
    }

    [Fact]
    public void Only_time_in_front_of_the_game_counts_for_the_parents_limit()
    {
        // The manager has to exist before the ticks, or the 0 would prove nothing. The 10,800
        // ticks are three minutes without focus.
        _ = RealNameVerificationManager.Instance;
        _kit.World.SetFocus(false);
        _kit.Tick(3 * 60 * 60);
        Assert.Equal(0, PlayTime.Instance.SecondsPlayed);
    }

    [Fact]
    public void The_publishers_switches_keep_their_state_while_the_server_is_silent()
    {
        static bool[] Read() => [.. _watched.Select(SwitchStateContralData.GetSwitchByType)];
        void Ask()
        {
            SwitchStateContralData.Instance.GoodsControl();
            _kit.Tick(3);
        }

        // RedeemCode ends up off although the entry of kind 25 gives it 0, VideoAd ends up on with
        // a 0 written as text, and ParentMode is on in spite of a value that is no number. The
        // bare 7 must not stop the reading.
        _server.Serve(
            Switches,
            """{"list":[{"kind":25,"conf":[{"RedeemCode":0}]},7,{"kind":24,"conf":[{"VideoAd":"0","RedeemCode":2,"ParentMode":"yes","New":0,"1000":0}]}]}"""
        );
        Ask();
        Assert.Equal([false, true, true], Read());
        // This answer would change VideoAd, but it comes without a signature, so the states must
        // stay as they were.
        _server.Serve(Switches, """{"list":[{"kind":24,"conf":[{"VideoAd":1}]}]}""", isSigned: false);
        Ask();
        Assert.Equal([false, true, true], Read());
        Assert.DoesNotContain("New", _kit.World.Settings.Text("goodsControl"));
    }
}
