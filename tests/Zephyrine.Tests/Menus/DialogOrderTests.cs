/*
 * Plays through the meeting of dialogs, news, menus and runs in a simulated world, and checks
 * which of them is on the screen at which moment. The constructor puts the UI manager into a fresh
 * world; a test then opens dialogs, feeds configuration lines or adds alerts, lets ticks pass,
 * presses buttons or keys, and looks at the active dialog and menu. Nothing moves on between
 * ticks, so the number of ticks before a check is part of the test. Alerts, player profile and
 * configuration are reached through statics that belong to the running world. Tests about runs
 * build a RunKit with a UI manager of their own and leave the fixture's one alone.
 */
namespace Zephyrine.Tests;

/// <summary>What happens where dialogs, messages and menus meet.</summary>
public sealed class DialogOrderTests : IDisposable
{
    /// <summary>
    /// Field initializers run before the constructor's body, so the world stands before the first
    /// scene object is created in it.
    /// </summary>
    readonly World _world = new();
    readonly ZPUIManager _ui;
    readonly IUISystemController _system;

    /// <summary>
    /// Asked for anew at each use and not kept in a field, because one test starts a second world
    /// halfway and must then reach the manager that is current there.
    /// </summary>
    static ZPAlertManager Alerts => ZPAlertManager.Current;

    public DialogOrderTests()
    {
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        _ui = node.Add<ZPUIManager>();
        // Read after the UI manager was added to the node; the tests use this controller to open
        // dialogs and menus, and the manager itself to see what became active.
        _system = WorldInfo.UISystemController!;
        _world.Tick();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Three ticks by default, which the tests take as enough for a closed dialog to make room for
    /// the next one. Tests that wait for a chest or for a board to refresh pass 60 or more.
    /// </summary>
    void Tick(int count = 3)
    {
        for (int i = 0; i < count; i++)
            _world.Tick();
    }

    /// <summary>
    /// Finds the button by its object name, not by its label, and presses it without going through
    /// the input. When no dialog is open or the name is missing, this throws, so it also checks
    /// that a dialog is there.
    /// </summary>
    void Press(string button) => _ui.ActiveDialog!.Object.Find(button)!.Get<Button>()!.Press();

    /// <summary>
    /// Each line holds three parts separated by semicolons: a number, a kind such as PROMO2 or
    /// ForceUpdate, and JSON. The result is asserted, so a refused line fails here and not at some
    /// later check.
    /// </summary>
    static void Configure(string text) => Assert.True(new PromoFile().ProcessPromo(text));

    /// <summary>Plays the chest that is open to its end.</summary>
    void Collect()
    {
        // Ends as soon as the active dialog is no reward dialog, and so does nothing when no chest
        // is open, on which the title screen test relies. Back is pressed at every 20th tick,
        // beginning with the first. After 2000 ticks the loop stops without failing, so callers
        // have to check what is open afterwards.
        for (int i = 0; i < 2000 && _ui.ActiveDialog is UGUIRewardDialogWidget chest; i++)
        {
            _world.Tick();
            if (i % 20 == 0)
                chest.OnBackButtonPressed();
        }
    }

    sealed class Countdown() : AlertMessage(5, title: "Challenge", yes: "Go")
    {
        /// <summary>
        /// The message is put together at every read, so changing this number changes the text
        /// without telling anyone. An open board shows it only if it reads the message again.
        /// </summary>
        public int Hours = 5;

        public override string Message => $"{Hours} hours left";
    }

    [Fact]
    public void A_text_is_taken_once_though_its_player_presses_Enter_twice()
    {
        int taken = 0;
        _system.Show<UIInputDialogWidget>(
            dialog => dialog.Show(new() { RightButtonText = "OK", RightButtonCallbackFunc = _ => taken++ }),
            DialogTurn.Now
        );
        Tick(30);
        // The second press comes four ticks after the first: one while the key is down and three
        // after its release. The callback counts instead of setting a flag, so that a second call
        // would show as 2.
        for (int i = 0; i < 2; i++)
        {
            Input.Current.Press(Key.Enter);
            Tick(1);
            Input.Current.Release(Key.Enter);
            Tick(3);
        }
        Assert.Equal(1, taken);
    }

    [Fact]
    public void The_notice_board_tells_the_time_that_is_left_now()
    {
        Countdown news = new();
        Alerts.AddAlert(news);
        _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
        Assert.NotNull(Find("5 hours left"));
        // The board is not opened again after this change. The new text can only come from the
        // open board reading its messages anew within the 90 ticks that follow.
        news.Hours = 2;
        Tick(90);
        Assert.NotNull(Find("2 hours left"));

        Label? Find(string text) => _ui.ActiveDialog!.Object.AllBelow<Label>().Find(label => label.Text == text);
    }

    [Fact]
    public void The_button_of_a_long_dialog_stays_on_the_screen()
    {
        // Twenty rewards with values from 1 to 20 make the dialog long enough to push its button
        // towards the edge.
        GainDialog.Tell([.. Enumerable.Range(1, 20).Select(static count => new RewardData { Type = RewardType.Coins, Value = count })]);
        Tick(60);
        var (screen, button) = (Screen.Current, _ui.ActiveDialog!.Object.Find("CenterButton")!.Area!.WorldBox);
        // The middle of the button lies in world units and is converted to pixels before it is
        // compared with the window, which spans from zero to its size.
        Assert.True(new Box(Vector2.Zero, screen.Window).Holds(screen.ToPixels(button.Middle)));
    }

    /// <summary>Nothing would tell of rewards beyond an edge.</summary>
    [Theory]
    [InlineData(540, 960)]
    [InlineData(1600, 900)]
    public void All_rewards_of_a_good_run_fit_on_one_page(int width, int height)
    {
        Screen.Current.Fit(width, height);
        RewardData.Reason[] reasons =
        [
            RewardData.Reason.Objective,
            RewardData.Reason.Pickup,
            RewardData.Reason.Mission,
            RewardData.Reason.NewChallenge,
            RewardData.Reason.GlobalChallenge,
        ];
        // Ten of the fourteen rewards share the first reason and the last four have one each: for
        // i = 0 to 9, Math.Max(0, i - 9) is 0, and for i = 10, 11, 12 and 13 it is 1, 2, 3 and 4.
        // So one big group and four small ones must fit together.
        UGUIRewardDialogWidget.Open(
            "chest",
            [
                .. Enumerable
                    .Range(0, 14)
                    .Select(i => new RewardData
                    {
                        Type = RewardType.Scroll,
                        Value = i + 1,
                        AwardedFor = reasons[Math.Max(0, i - 9)],
                    }),
            ]
        );
        Tick(3);
        var chest = _ui.ActiveDialog!;
        // Pressing at every tick hurries through the opening until the button that ends it is
        // active. By then all the cells have been laid out, and measuring them earlier would prove
        // nothing.
        for (int i = 0; i < 2000 && !chest.Object.Find("Accept")!.Active; i++)
        {
            chest.Object.Find("Anywhere")!.Get<Button>()!.Press();
            Tick(1);
        }
        var (list, cells) = (chest.Object.Find("Rewards")!.Area!.WorldBox, chest.Object.AllBelow<RewardCell>());
        Assert.Equal(14, cells.Count);
        // Shrinking by -1 widens the list by one unit on each side, so that a cell exactly on the
        // edge or off by rounding still counts as inside. The lowest and the highest corner
        // together stand for the whole cell.
        Assert.All(cells, cell => Assert.True(list.Shrink(-1, -1, -1, -1).Holds(cell.Object.Area!.WorldBox.Min)));
        Assert.All(cells, cell => Assert.True(list.Shrink(-1, -1, -1, -1).Holds(cell.Object.Area!.WorldBox.Max)));
    }

    /// <summary>A letter may hold a pet that a chest held before, or one that is gone from the game; and what comes instead, he may have, too.</summary>
    [Theory]
    [InlineData(2, "You already own")]
    [InlineData(4, "You already own")]
    [InlineData(3, "原来那份没有了")]
    public void A_gift_that_was_replaced_by_coins_says_why(int pet, string why)
    {
        // Pet 4 is to be replaced by pet 2, and the player owns both. That case therefore passes
        // through two replacements and must still give the first reason. Pet 2 is owned and gets
        // no entry here; pet 3 is not owned, so its note has to name another reason.
        ConfigData
            .Latest<DuplicateItemsRewardConfigData>()
            .DuplicateItemsList.Add(
                new()
                {
                    ItemType = RewardType.Pet,
                    ItemValue = 4,
                    DuplicateItemRewardList = [new() { Type = RewardType.Pet, Value = 2 }],
                }
            );
        GameProfile.GetActiveUserData().CharacterPets.AddRange([new() { PetId = 2 }, new() { PetId = 4 }]);
        Goods.Give([new() { Type = RewardType.Pet, Value = pet }], "test");
        Tick(60);
        // The expected text goes through the same translation as the label. Only its beginning is
        // compared, as the note may go on, and a missing note gives null, which fails the check.
        Assert.StartsWith(Strings.Say(why), _ui.ActiveDialog!.Object.Find("Note")?.Get<Label>()?.Text);
    }

    /// <summary>The message promises the pet to everybody.</summary>
    [Fact]
    public void The_replacement_of_a_gift_in_the_news_that_the_player_had_says_why()
    {
        GameProfile.GetActiveUserData().CharacterPets.Add(new() { PetId = 2 });
        Configure(
            """1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","RL":[{"T":"Pet","V":2}],"ALRD":[{"T":"Potion","V":3,"SV":1}]}"""
        );
        // Assert.Single returns the one element it found, so this line checks that exactly one
        // message waits and then accepts it.
        Assert.Single(Alerts.AlertsToShowOnNoticeBoard()).OnPositiveButton();
        Label? note = null;
        // The note may stand on the first page or on a later one, so each round waits 60 ticks,
        // goes one step on in a reward dialog and looks again. After 20 rounds without a note it
        // stays null and the last check fails.
        for (int i = 0; i < 20 && note is null; i++)
        {
            Tick(60);
            (_ui.ActiveDialog as UGUIRewardDialogWidget)?.OnBackButtonPressed();
            note = _ui.ActiveDialog?.Object.Find("Note")?.Get<Label>();
        }
        Assert.StartsWith(Strings.Say("You already own"), note?.Text);
    }

    [Fact]
    public void News_open_their_page_only_after_their_gifts_were_shown()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","SN":"FE_Store","RL":[{"T":"Coins","V":70}]}""");
        Assert.Single(Alerts.AlertsToShowOnNoticeBoard()).OnPositiveButton();
        Tick(60);
        Assert.IsType<UGUIRewardDialogWidget>(_ui.ActiveDialog);
        // Without this check the test would also pass if the store opened beneath the chest at
        // once.
        Assert.Null(_ui.ActiveMenu);
        Collect();
        Tick();
        Assert.IsType<UGUIStoreScreen>(_ui.ActiveMenu);
    }

    /// <summary>What the title offers after the last message stays there.</summary>
    [Fact]
    public void The_page_that_news_lead_to_is_open_before_the_next_dialog_comes()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","SN":"FE_Store"}""");
        Menu? page = null;
        // The page is noted inside the event, so the check below sees the menu as it was at that
        // moment and not one that opened later. If the event never comes, the page stays null and
        // the check fails.
        Alerts.OnAlertsFinishedEvent += () => page = _ui.ActiveMenu;
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        Press("CenterButton");
        Tick();
        Assert.IsType<UGUIStoreScreen>(page);
    }

    [Theory]
    [InlineData(Key.Escape)]
    [InlineData(Key.Enter)]
    public void News_closed_by_a_key_still_give_their_gift(Key key)
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"A","LD":"B","AT":"C","DT":"D","CR":70}""");
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        // Two rounds, because the gift may open a dialog of its own after the news, which the key
        // has to close as well. The wait of 60 ticks comes before the press, so that the dialog is
        // ready for it.
        for (int i = 0; i < 2; i++)
        {
            Tick(60);
            Input.Current.Press(key);
            Tick(1);
            Input.Current.Release(key);
        }
        // The exact amount matters: a lost gift would leave 0, and one given on both presses would
        // make 140.
        Assert.Equal(70, GameProfile.GetActiveUserData().CoinCount);
    }

    [Fact]
    public void A_second_urgent_message_waits_until_the_gifts_of_the_first_were_shown()
    {
        for (int id = 1; id <= 2; id++)
            Configure(
                $$"""{{id}};PROMO2;{"ID":{{id}},"E":true,"SD":"News {{id}}","LD":"B","AT":"C","ALP":"Critical","RL":[{"T":"Coins","V":70}]}"""
            );
        int finished = 0;
        Alerts.OnAlertsFinishedEvent += () => finished++;
        Assert.True(Alerts.ShowAlertMessage(inShowCriticalOnly: true));
        Press("CenterButton");
        Tick(60);
        Assert.IsType<UGUIRewardDialogWidget>(_ui.ActiveDialog);
        Collect();
        Tick();
        Assert.Equal("News 2", _ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
        Press("CenterButton");
        Tick(60);
        // The second message is answered by now, but its gift is still on the screen. The end may
        // be announced only after that chest, and once for both messages together.
        Assert.Equal(0, finished);
        Collect();
        Tick();
        Assert.Equal(1, finished);
    }

    /// <summary>The gift may hold the same, and then tells of a thing that the player has already.</summary>
    [Fact]
    public void The_first_purchase_shows_its_goods_before_the_extra_gift()
    {
        PromoReaders.Finish();
        Assert.True(ZPKeldaStoreManager.Instance.HandlePurchaseSuccess("Zephyrine2_SuperAward"));
        Tick(60);
        // The two dialogs are of different types, so their order can be told by type alone: the
        // goods first, and the extra gift after the button was pressed.
        Assert.IsType<GainDialog>(_ui.ActiveDialog);
        Press("CenterButton");
        Tick(60);
        Assert.IsType<UGUIRewardDialogWidget>(_ui.ActiveDialog);
    }

    /// <summary>The new potion has a page of its own, which covers the multiplier.</summary>
    [Fact]
    public void A_won_score_multiplier_is_counted_up_before_the_next_reward_is_shown()
    {
        UGUIRewardDialogWidget.Open(
            "run",
            [new() { Type = RewardType.ScoreMultiplier, Value = 3 }, new() { Type = RewardType.Potion, SubValue = (int)EPotiontype.Mirage }]
        );
        // Taken before the chest is played, because afterwards the chest is no longer the active
        // dialog and could not be found from there. Its labels keep their last text.
        var rewards = _ui.ActiveDialog!.Object.Find("Rewards")!;
        Collect();
        // The multiplier is read after the reward was given, so the label must have reached the
        // final number. A count broken off by the potion's page would have stopped at a smaller
        // one.
        Assert.Contains(rewards.AllBelow<Label>(), static label => label.Text == $"x{GameProfile.GetScoreMultiplier()}");
    }

    [Fact]
    public void A_newly_won_character_cheers_with_her_own_voice()
    {
        using var kit = new RunKit();
        var audio = kit.Listen(AudioManager.Effects.woohooFemale);
        // The reward below leaves its value unset, so it stands for character 0, which is prepared
        // here as female and with a figure to show.
        var runner = CharacterManager.GetCharacterDataByCharacterId(0)!;
        (runner.IsFemale, runner.MenuDataPrefab) = (true, new("figure"));
        RewardInterstitial.Show(
            Canvas.Create("page").Object,
            new(new() { Type = RewardType.Character }, EndsChallenge: false),
            static () => { }
        );
        kit.Until(() => audio.VoiceSource.IsPlaying, 2);
    }

    /// <summary>A first run often reaches two tiers of a challenge, and potions come from several sides.</summary>
    [Fact]
    public void Rewards_of_the_same_kind_are_shown_as_one_sum()
    {
        static RewardData Tier(int coins) =>
            new()
            {
                Type = RewardType.Coins,
                Value = coins,
                AwardedFor = RewardData.Reason.GlobalChallenge,
            };
        static RewardData Potion(EPotiontype kind, int count) =>
            new()
            {
                Type = RewardType.Potion,
                SubValue = (int)kind,
                Value = count,
            };
        var pages = RewardInterstitial.Choose([
            Tier(100),
            Potion(EPotiontype.Mirage, 1),
            Tier(300),
            Potion(EPotiontype.TimeWarp, 1),
            Potion(EPotiontype.Mirage, 2),
        ]);
        // The coins add up to 100 + 300 = 400 and the Mirage potions to 1 + 2 = 3, while the one
        // TimeWarp stays apart because its SubValue differs. The pages keep the order in which
        // each kind first appeared.
        Assert.Equal([400, 3, 1], pages.Select(static page => page.Reward.Value));
    }

    /// <summary>The challenge's goals may have been lowered since the last run: several tiers are then paid at its end.</summary>
    [Fact]
    public void Several_tiers_paid_at_the_end_of_a_challenge_are_shown_as_the_highest_one()
    {
        static RewardData Tier(int coins, string praise) =>
            new()
            {
                Type = RewardType.Coins,
                Value = coins,
                AwardedFor = RewardData.Reason.GlobalChallenge,
                SubNote = praise,
            };
        // These tiers differ from those of the test above by their SubNote. Here the amounts are
        // not added: of 300 and 800 the page shows 800 and not 1100, with the praise that belongs
        // to it, and is marked as ending the challenge.
        var page = Assert.Single(RewardInterstitial.Choose([Tier(300, "bronze"), Tier(800, "silver")]));
        Assert.Equal((800, "silver", true), (page.Reward.Value, page.Reward.SubNote, page.EndsChallenge));
    }

    /// <summary>The news may lead to another page, over which the rest would open.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void On_the_title_screen_news_come_after_the_daily_chest_and_a_new_rank(bool hasChest)
    {
        if (hasChest)
            RewardDataManager.AwardAndShow("yesterday", [new() { Value = 70 }], "test");
        GameProfile.GetActiveUserData().RankNews = 2;
        Alerts.AddAlert(
            new()
            {
                ID = 1,
                Title = "news",
                PositiveButtonText = "C",
            }
        );
        Homecoming.ToTitle();
        Tick(60);
        Assert.Equal(hasChest, _ui.ActiveDialog is UGUIRewardDialogWidget);
        // Does nothing in the case without a chest, where the message about the rank is already
        // open.
        Collect();
        // The cast gives the list in brackets a type, which foreach alone cannot infer. The order
        // of the titles is what is tested: first the new rank, then the news.
        foreach (string title in (string[])["恭喜您!", "news"])
        {
            Tick();
            Assert.Equal(title, _ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
            Press("CenterButton");
        }
    }

    /// <summary>Whether or not the player has looked at the results to their end.</summary>
    [Fact]
    public void After_each_run_the_title_screen_shows_at_most_one_message()
    {
        for (int id = 1; id <= 2; id++)
            Alerts.AddAlert(
                new()
                {
                    ID = id,
                    Title = "news",
                    PositiveButtonText = "C",
                }
            );
        List<bool> told = [];
        for (int i = 0; i < 3; i++)
        {
            // Only the third round follows a settled run. The first shows one message, the second
            // none although another still waits, and the third shows that one.
            if (i == 2)
                PostGameInfo.Settle(GameProfile.GetActiveUserData(), 1);
            Homecoming.ToTitle();
            Tick(60);
            told.Add(_ui.ActiveDialog is not null);
            // Closes what the round has shown, so that a dialog left open is not counted as a new
            // one in the next round.
            _ui.ActiveDialog?.OnBackButtonPressed();
            Tick(60);
        }
        Assert.Equal([true, false, true], told);
    }

    [Fact]
    public void An_urgent_message_replaces_messages_but_keeps_open_questions()
    {
        List<string> answers = [];
        _system.Tell("open", "");
        _system.Tell("waits", "");
        _system.Ask("waits for an answer", "", "no", "yes", () => answers.Add("yes"));
        // Closes the open message and drops the waiting one, but the question must outlast it. It
        // comes back after "now" was read, which the press on its right button proves.
        _system.HideAllDialog();
        _system.Tell("now", "");
        Assert.Equal("now", _ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
        Press("CenterButton");
        Tick();
        Press("RightButton");
        Tick();
        Assert.Equal(["yes"], answers);
        // Nothing is left after the answer, so "open" and "waits" did not come back.
        Assert.Null(_ui.ActiveDialog);
    }

    /// <summary>Whatever closes the question: only one about the run itself is over with the run.</summary>
    [Theory]
    [InlineData(false, "yes")]
    [InlineData(true, "")]
    public void A_question_closed_by_something_else_comes_back_until_it_is_answered(bool isOfRun, string answers)
    {
        string answered = "";
        _system.Ask("question", "", "no", "yes", () => answered += "yes", isOfRun: isOfRun);
        _system.CloseMenus(UIMenuSet.FrontEnd);
        // Checked before any tick, since the question returns within the next ones. It is then
        // closed a second time, in another way, and has to come back after that message too.
        Assert.Null(_ui.ActiveDialog);
        Tick();
        _system.HideAllDialog();
        _system.Tell("now", "");
        Press("CenterButton");
        Tick();
        // A question about the run itself is gone by now, so there may be no dialog to press in.
        _ui.ActiveDialog?.Object.Find("RightButton")!.Get<Button>()!.Press();
        Tick();
        // The answers are joined in one string, so a question that came back after its answer and
        // was answered twice would give "yesyes".
        Assert.Equal((answers, null), (answered, _ui.ActiveDialog));
    }

    [Fact]
    public void An_error_that_repeats_is_shown_once_until_it_is_read()
    {
        // Runs twice because reading the error must end its silence: the same error, reported
        // again later, has to be shown again.
        for (int read = 0; read < 2; read++)
        {
            for (int i = 0; i < 6; i++)
            {
                ErrorHandler.ContinueError(ErrorHandler.BundleGenericDownloadCorruptError);
                // The pauses grow from 0 to 5 ticks, so the repeats meet the dialog in different
                // states: just asked for, opening, and open for a while.
                Tick(i);
                // Also when a run begins before the player has read it.
                if (i == 3)
                    _system.CloseMenus(UIMenuSet.FrontEnd);
            }
            Tick();
            // A different error is put behind the repeated one. If a single press leads straight
            // to it, no copy of the first was waiting in between.
            ErrorHandler.ContinueError(ErrorHandler.StoreGenericUnhandledError);
            Press("CenterButton");
            Tick();
            Assert.Contains(_ui.ActiveDialog!.Object.AllBelow<Label>(), static label =>
                label.Text.Contains($"错误码: {ErrorHandler.StoreGenericUnhandledError}")
            );
            Press("CenterButton");
            Tick();
            Assert.Null(_ui.ActiveDialog);
        }
    }

    [Fact]
    public void A_screenshot_taken_behind_a_menu_is_not_blurred()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        SceneObject.Create("interface").Add<ZPUIManager>();
        WorldInfo.UISystemController!.PushMenu("FE_Settings");
        kit.Tick(3);
        var camera = ZPWorldInfo.RunnerGame!.Stage.TheCamera!.Object.Get<Camera>()!;
        Assert.True(camera.IsBlurred);
        Action<bool>? taken = null;
        // Keeps the callback instead of taking a picture, so that the test decides when the
        // picture is done. The blur must be off from the request until then, and on again one tick
        // later.
        kit.World.Photograph = (_, _, done) => taken = done;
        SaveTexture.TakeScreenShotNow();
        kit.Tick(1);
        Assert.False(camera.IsBlurred);
        taken!(true);
        kit.Tick(1);
        Assert.True(camera.IsBlurred);
    }

    [Fact]
    public void No_dialog_or_key_closes_the_message_about_a_forced_update()
    {
        Alerts.AddAlert(
            new()
            {
                ID = 5,
                Title = "News",
                PositiveButtonText = "C",
            }
        );
        // A message is open already when the update is demanded, so the forced dialog must also
        // win against what was there before it.
        _system.Tell("before", "");
        Configure("""0;ForceUpdate;{"E":true}""");
        Tick();
        Assert.IsType<UIForceUpdateWidget>(_ui.ActiveDialog);

        // From here on each way to something else is tried in turn: news, notice board, message,
        // chest, store and the back button. The news added above would be shown if the forced
        // update did not hold it back.
        Assert.False(Alerts.ShowAlertMessage(inShowCriticalOnly: false));
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());
        _system.Tell("after", "");
        UGUIRewardDialogWidget.Open("chest", [new() { Type = RewardType.Coins, Value = 1 }]);
        UGUIStoreScreen.GoTo(UGUITabType.Deals);
        _ui.OnBackButtonPressed();
        Tick(60);
        Assert.IsType<UIForceUpdateWidget>(_ui.ActiveDialog);
        Assert.Null(_ui.ActiveMenu);
    }

    /// <summary>The configuration is read before the save, whose copy of the message is older.</summary>
    [Fact]
    public void News_waiting_in_the_save_are_shown_with_their_newest_text()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"old","LD":"B","AT":"C"}""");
        GameProfileData saved = new();
        // Here the manager writes its waiting news into the save, and TakeState further down reads
        // them from it. The names are seen from the manager's side.
        Alerts.GiveBackState(saved);

        using World next = new();
        // With the last number already at 1500, the line below does not bring the news to the
        // board by itself, as the empty board shows. It appears only when the save says that it
        // still waits, and then with the text read last.
        GameProfile.SharedInstance.ProfileData.LastPromoNumber = 1500;
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"new","LD":"B","AT":"C"}""");
        Assert.Empty(Alerts.AlertsToShowOnNoticeBoard());
        Alerts.TakeState(saved);
        Assert.Equal("new", Assert.Single(Alerts.AlertsToShowOnNoticeBoard()).Title);
    }

    [Fact]
    public void A_run_begins_only_when_an_open_chest_was_emptied()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        UGUIRewardDialogWidget.Open("chest", [new() { Type = RewardType.Coins, Value = 5 }]);
        kit.Game.StartGame();
        kit.Tick(90);
        Assert.False(kit.Game.InProgress);
        // The counter goes up by as many ticks as each round waits, so 600 is a limit in ticks and
        // allows at most 30 presses. The chest needs several, as one press may only hurry its
        // opening.
        for (int i = 0; i < 600 && ui.ActiveDialog is { } chest; i += 20)
        {
            chest.OnBackButtonPressed();
            kit.Tick(20);
        }
        kit.Tick(90);
        Assert.True(kit.Game.InProgress);
    }

    [Fact]
    public void A_dialog_that_comes_as_a_run_begins_waits_for_the_end_of_the_run()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        var system = WorldInfo.UISystemController!;
        kit.Game.StartGame();
        // Both messages come after the start of the run. They have to wait through the pause and
        // the second run, and the one shown first at the end is the one that was to come at once.
        system.Tell("at once", "");
        system.Tell("in its turn", "", rightNow: false);
        Run(90);
        Assert.True(kit.Game.InProgress);
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        Run(10);

        // What the pause menu itself has to say comes over it.
        Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu);
        system.Tell("help", "", rightNow: false);
        kit.Tick(3);
        Assert.Equal("help", Title());
        ui.OnBackButtonPressed();
        // Closing the help must not let the two waiting messages out over the pause menu.
        Run(10);
        // Between two runs that follow each other there is no time for it.
        system.CloseMenus(UIMenuSet.InGame);
        kit.Game.RestartGame();
        Run(90);
        Assert.True(kit.Game.InProgress);
        kit.Game.QuitGame(inSave: false);
        kit.Tick(3);
        Assert.Equal("at once", Title());

        string Title() => ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text;

        // Looks after every single tick and not just at the end, so a dialog that flashes up for
        // one tick fails as well.
        void Run(int ticks)
        {
            for (int i = 0; i < ticks; i++)
            {
                kit.World.Tick();
                Assert.Null(ui.ActiveDialog);
            }
        }
    }

    /// <summary>The way to a region may fail, and the menus close by themselves as soon as another one stands.</summary>
    [Fact]
    public void Messages_open_when_a_run_begins_by_itself_come_again_after_it()
    {
        using var kit = new RunKit(TrackKit.JumpOver(1));
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        var system = WorldInfo.UISystemController!;
        system.PushMenu("FE_Settings");
        kit.Tick(3);
        kit.Game.RestartGame();
        system.Tell("open", "");
        system.Ask("waits", "", "no", "yes", static () => { });
        // Waits for the end of the intro too, because the test then pauses the run and expects the
        // pause menu to open.
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState && !kit.Game.IsIntroActive);
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        kit.Tick(10);
        Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu);
        Assert.Null(ui.ActiveDialog);
        kit.Game.QuitGame(inSave: false);
        // Both come back in the order in which they were asked for, although the first was open
        // and the second still waiting when the run began.
        foreach (string title in (string[])["open", "waits"])
        {
            kit.Tick(3);
            Assert.Equal(title, ui.ActiveDialog!.Object.Find("Title")!.Get<Label>()!.Text);
            ui.OnBackButtonPressed();
        }
    }

    [Fact]
    public void The_pause_menu_makes_its_sounds_also_when_Escape_opens_and_closes_it()
    {
        using var kit = new RunKit();
        var audio = kit.Listen(AudioManager.Effects.cardSlide);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        kit.Game.RestartGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState && !kit.Game.IsIntroActive);
        kit.Press(Key.Escape);
        kit.Tick(5);
        Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu);
        // Opening and closing are heard from different sources: the slide from the sound effects,
        // and the later one from the clicks. Closing leads into the countdown and not straight
        // back to the run.
        Assert.True(audio.SoundEffects.IsPlaying);
        kit.Press(Key.Escape);
        kit.Tick(5);
        Assert.IsType<CountdownState>(kit.Game.ActiveGameState);
        Assert.True(audio.Clicks.IsPlaying);
    }

    [Theory, InlineData(Key.P), InlineData(Key.Start)]
    public void The_pause_key_pauses_a_run_and_lets_it_go_on_and_does_nothing_in_menus(Key key)
    {
        using var kit = new RunKit();
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        WorldInfo.UISystemController!.PushMenu("FE_Settings");
        kit.Tick(3);
        Press();
        Assert.IsType<UGUISettingsScreen>(ui.ActiveMenu);
        kit.Game.RestartGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState && !kit.Game.IsIntroActive);
        Press();
        Assert.IsType<UGUIPauseScreen>(ui.ActiveMenu);
        Press();
        Assert.Null(ui.ActiveMenu);
        // The menu is gone at once but the run is still paused for a while, so this waits instead
        // of checking directly.
        kit.Until(() => !kit.Game.IsPaused);

        // Hides the method of the same name that presses a dialog's button. The key goes down and
        // up before the next tick, so a press shorter than a tick must count too.
        void Press()
        {
            Input.Current.Press(key);
            Input.Current.Release(key);
            kit.Tick(5);
        }
    }

    [Fact]
    public void No_message_opens_over_a_run_while_its_menu_closes()
    {
        // Makes the manager believe that a run is going on, which saves building one. The menu is
        // then closed and the message asked for without a tick in between, the moment in which it
        // could slip through.
        _ui.IsOtherRun = static () => true;
        _system.PushMenu("FE_Settings");
        Tick();
        _system.PopMenu();
        _system.Tell("now", "");
        Tick();
        Assert.Null(_ui.ActiveDialog);
    }

    [Fact]
    public void An_offer_of_a_video_stays_on_the_notice_board_after_a_click()
    {
        // The lengths of the titles serve as different numbers, 4 for the news and 5 for the
        // video. Only the video is told not to close at once.
        foreach (string title in (string[])["news", "video"])
            Alerts.AddAlert(
                new()
                {
                    ID = title.Length,
                    Title = title,
                    PositiveButtonText = "C",
                    DoNotCloseImmediately = title == "video",
                }
            );
        foreach (string title in (string[])["news", "video"])
        {
            _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
            _ui.ActiveDialog!.Object.Find(title)!.Find("Yes")!.Get<Button>()!.Press();
            Tick();
        }
        Assert.Equal("video", Assert.Single(Alerts.AlertsToShowOnNoticeBoard()).Title);
    }

    [Fact]
    public void The_notice_board_offers_a_gift_once()
    {
        Configure("""1500;PROMO2;{"ID":1500,"E":true,"SD":"thanks","LD":"B","AT":"C","CR":100}""");
        // The same news is opened twice. At first its one button is "Yes", which pays the 100
        // coins; afterwards its one button is "No", which takes it off the board.
        foreach (string button in (string[])["Yes", "No"])
        {
            _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
            var sheet = _ui.ActiveDialog!.Object.Find("thanks")!;
            Assert.Equal(button, Assert.Single(sheet.AllBelow<Button>()).Object.Name);
            sheet.Find(button)!.Get<Button>()!.Press();
            Tick();
        }
        Assert.Equal((100, 0), (GameProfile.GetActiveUserData().CoinCount, Alerts.AlertsToShowOnNoticeBoard().Count));
    }

    [Fact]
    public void The_notice_board_stays_open_as_long_as_it_shows_a_discounted_region()
    {
        OfferRegion();
        Alerts.AddAlert(
            new()
            {
                ID = 1,
                Title = "news",
                NegativeButtonText = "no",
            }
        );
        _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
        var board = _ui.ActiveDialog!;
        board.Object.Find("news")!.Find("No")!.Get<Button>()!.Press();
        // The last ordinary news has just been closed, and the region's offer alone has to keep
        // the board open.
        Assert.True(board.IsShown);

        // A player who goes there by keys begins where nothing is paid.
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 9, "test");
        // The nine coins given before this are the region's price, so its sheet leads to a
        // purchase that could be made. The first choice by keys must then be "Close" and not the
        // button that pays.
        Input.Current.WalksByKeys = true;
        board.Object.Find("region")!.Find("Yes")!.Get<Button>()!.Press();
        Tick(60);
        Assert.Equal("Close", _ui.Chooser.Chosen?.Object.Name);
    }

    /// <summary>The player may have to save for the region, and be of another rank by then.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_region_discount_seen_on_the_notice_board_can_still_be_used_later(bool onMap)
    {
        OfferRegion();
        SceneObject.Create("track").Add<TrackSystem>();
        // The offer may be seen in either of two places, and both must make it last.
        if (onMap)
            UGUIRegionSelectionScreen.Open(4);
        else
            _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
        Tick(5);
        _ui.ActiveDialog?.OnBackButtonPressed();
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, 9, "test");
        // The player now has nine more gems, while the offer is made for at most nine. It has to
        // stay open because it was seen before.
        Assert.NotNull(ZPWorldInfo.RegionMgr.GetAvailableRegionOffer());
    }

    /// <summary>One is cheaper for players with few gems.</summary>
    static void OfferRegion()
    {
        var regions = ZPWorldInfo.RegionMgr;
        // The manager needs a player to judge by gems and rank. The entry for region 4 gives the
        // offer its name, by which a test finds its sheet, and a price of nine coins.
        regions.Player = new RegionCustomer(GameProfile.SharedInstance);
        regions.DisplayData[4] = new()
        {
            RegionID = 4,
            DisplayName = "region",
            PurchaseCostType = CostType.Coin,
            Price = 9,
        };
        LowerPrice(regions);
    }

    /// <summary>For players with few gems.</summary>
    internal static void LowerPrice(RegionManager regions, int percent = 0) =>
        regions.ProcessRegionLTO(
            new()
            {
                isLTOEnabled = true,
                MapOffersList =
                [
                    new()
                    {
                        // Has to be the number of a region that the caller has described, such as
                        // the one in OfferRegion.
                        RegionId = 4,
                        RequiredLevel = 1,
                        MaxRequiredGems = 9,
                        discountPercent = percent,
                    },
                ],
            }
        );

    [Fact]
    public void The_open_notice_board_removes_notices_that_are_over()
    {
        bool isDue = true;
        // The reminder asks this variable through a function, so setting it to false later ends
        // the notice without touching the board.
        Alerts.AddAlert(new Reminder(1, "today", static () => "", "", () => isDue, static () => { }));
        _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog(), DialogTurn.Now);
        Tick(70);
        // The notice must survive a refresh while it is due; otherwise its absence further down
        // would prove nothing.
        Assert.NotNull(_ui.ActiveDialog!.Object.Find("today"));
        isDue = false;
        Tick(70);
        Assert.Null(_ui.ActiveDialog.Object.Find("today"));
    }

    [Fact]
    public void A_promoted_product_whose_offer_ends_stays_on_the_open_page_as_ended()
    {
        DateTime now = new(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);
        // The clock reads the local variable at each call, so assigning to it moves the time. It
        // is set before the end date is reckoned from the same clock: one minute ahead, and passed
        // when the time moves on by two.
        _world.Clock.Calendar = () => now;
        var config = ConfigData.Latest<PromotionsConfigData>();
        (config.isPromotionsEnabled, config.PromotionsbundleList) = (
            true,
            [new() { productId = "short", endDate = Time.LocalNow.AddMinutes(1) }, new() { productId = "long" }]
        );
        UIPromotionsDialogWidget.Open();
        Tick();
        var card = _ui.ActiveDialog!.Object.Find("short")!;
        now = now.AddMinutes(2);
        Tick(70);
        Assert.Equal((true, "Timed Out"), (card.Active, card.Get<WareCard>()!.Deed.Object.Find("Label")!.Get<Label>()!.Text));
        _ui.OnBackButtonPressed();
        Tick(60);
        UIPromotionsDialogWidget.Open();
        Tick();
        // The same card is looked at again. It stays in its place as ended while the page is open,
        // and is hidden once the page is opened anew.
        Assert.False(card.Active);
    }

    [Theory]
    [InlineData(4, "region")]
    [InlineData(99, "home")]
    public void News_about_a_region_open_the_map_at_that_region(int id, string shown)
    {
        SceneObject.Create("track").Add<TrackSystem>();
        var regions = ZPWorldInfo.RegionMgr;
        // The region where the player is gets the name "home". Number 99 belongs to no region
        // here, so the map falls back to that one.
        regions.DisplayData[regions.GetActiveRegionId()] = new() { RegionID = regions.GetActiveRegionId(), DisplayName = "home" };
        regions.DisplayData[4] = new() { RegionID = 4, DisplayName = "region" };
        MenuWays.Open("FE_RegionSelect", new() { ["RegionId"] = id });
        Tick();
        Assert.Equal(shown, _ui.ActiveMenu!.Object.Find("Name")!.Get<Label>()!.Text);
    }

    [Theory]
    [InlineData(4, "Tea")]
    [InlineData(99, "Silk")]
    [InlineData(null, "Silk")]
    public void News_about_finds_open_their_page_of_the_collection(int? id, string shown)
    {
        // The inactive category stands first on purpose: for an unknown number or none at all, the
        // page must be the first active one, "Silk", and not simply the first.
        CollectablesManager.Categories.AddRange([
            new()
            {
                Id = 2,
                DisplayName = "Old",
                IsActiveCategory = false,
            },
            new()
            {
                Id = 3,
                DisplayName = "Silk",
                IsActiveCategory = true,
            },
            new()
            {
                Id = 4,
                DisplayName = "Tea",
                IsActiveCategory = true,
            },
        ]);
        MenuWays.Open("FE_ArtifactCategory", id is null ? [] : new() { ["CollectableCategory"] = id });
        Tick();
        Assert.StartsWith(shown, _ui.ActiveMenu!.Object.Find("Progress")!.Below<Label>()!.Text);
    }

    /// <summary>A player who lacks gems may stand in the store already, and gems lie below the coins.</summary>
    [Fact]
    public void A_player_who_lacks_gems_is_led_to_the_gems_in_the_store()
    {
        ZPKorvexStoreManager.Instance.TakeProgress(GameProfile.SharedInstance.ProfileData);
        // Packs 0 to 14 give coins and 15 to 19 gems, so the gems lie far down a long list. The
        // space between the last two braces is needed, because with two dollar signs a double
        // brace would end an inserted value.
        var packs = Enumerable
            .Range(0, 20)
            .Select(static i =>
                "1;ProductData;"
                + $$"""{"PID":"{{i}}","PT":"Product","IE":true,"CT":"Coin","P":"1","Q":{"{{(i < 15 ? "Coin" : "Special")}}":5} }"""
            );
        Configure(string.Join('\n', packs));
        PromoReaders.Finish();
        // The first round opens the store on another page, and the second asks for the gems while
        // the store is already open.
        foreach (var tab in (UGUITabType[])[UGUITabType.Deals, UGUITabType.Currency])
        {
            UGUIStoreScreen.GoTo(tab, CostType.Special);
            Tick();
        }
        var list = _ui.ActiveMenu!.Object.AllBelow<MoneyPage>().Single().Object.Below<ScrollView>()!;
        // A share of 0 is the lower end of the list, where the gems are; the small tolerance
        // allows for rounding.
        Assert.Equal(0, list.Share.Y, 0.01f);
    }

    /// <summary>
    /// A page may be named by its word or by its number, and some names lead out of the store to a
    /// screen of their own. "Perks" ends at the deals because its shelf is switched off by then.
    /// </summary>
    [Theory]
    [InlineData("FE_Store", "", null, typeof(DealPage))]
    [InlineData("FE_Store", "StoreTabType", "Currency", typeof(MoneyPage))]
    [InlineData("FE_Store", "StoreTabType", 3, typeof(AbilityPage))]
    [InlineData("FE_Store", "StoreTabType", "Perks", typeof(DealPage))]
    [InlineData("FE_Store", "StoreTabType", "Characters", typeof(UGUICharacterScreen))]
    [InlineData("FE_Store", "StoreTabType", 5, typeof(UGUIRegionSelectionScreen))]
    [InlineData("UGUIPowerScreen", "InventoryType", 0, typeof(AbilityPage))]
    [InlineData("UGUIPowerScreen", "InventoryType", "Powerups", typeof(PowerPage))]
    public void News_open_the_store_page_that_they_name_wherever_the_player_left_the_store(
        string name,
        string key,
        object? value,
        Type page
    )
    {
        SceneObject.Create("track").Add<TrackSystem>();
        var potions = ConfigData.Latest<PotionsConfigData>();
        potions.IsEnabled = true;
        // Leaves the store on the shelf that is about to vanish, so that a remembered page would
        // show up as a wrong result.
        UGUIStoreScreen.GoTo(UGUITabType.Perks);
        Tick();
        // The shelf where he left it is gone when he comes back.
        potions.IsEnabled = false;
        _system.ResetToStartingMenu("FE_Settings");
        Tick();
        MenuWays.Open(name, new() { [key] = value });
        Tick();
        var menu = _ui.ActiveMenu!;
        // In the store the active page is compared, and Single also fails if two pages were active
        // at once. Elsewhere the type of the menu itself is compared.
        Assert.Equal(
            page,
            menu is UGUIStoreScreen ? menu.Object.AllBelow<StorePage>().Single(static p => p.Object.Active).GetType() : menu.GetType()
        );
    }

    /// <summary>
    /// Several names share a screen: three lead to the store, and the name of a login opens the
    /// settings. A name in the configuration is therefore no type name, and a new one needs a row
    /// of its own here.
    /// </summary>
    [Theory]
    [InlineData("InGameStore", typeof(UGUIStoreScreen))]
    [InlineData("UGUIPowerScreen", typeof(UGUIStoreScreen))]
    [InlineData("FE_CharacterInventory", typeof(UGUIStoreScreen))]
    [InlineData("FE_GraphicsSettings", typeof(UGUIGraphicsSettingsScreen))]
    [InlineData("FE_FacebookLogin", typeof(UGUISettingsScreen))]
    [InlineData("FE_RunnerSelect", typeof(UGUICharacterScreen))]
    public void Every_menu_name_in_a_configuration_opens_a_page(string name, Type screen)
    {
        MenuWays.Open(name, []);
        Tick();
        Assert.IsType(screen, _ui.ActiveMenu);

        // An unknown menu leaves the player where he is.
        _system.ResetToStartingMenu("FE_Nowhere");
        Tick();
        Assert.IsType(screen, _ui.ActiveMenu);

        // So do menus that the player could not leave, or that belong to a run.
        foreach (string shut in (string[])["FE_PrivacyDialogs", "IG_SaveMe", "PauseMenu"])
        {
            MenuWays.Open(shut, []);
            Tick();
            Assert.IsType(screen, _ui.ActiveMenu);
        }
    }
}
