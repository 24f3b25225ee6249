/*
 * Plays through menus, dialogs, purses, countdowns and lists in a World that moves only when a
 * test ticks it. The constructor builds the world with a ZPUIManager and registers three menus;
 * tests then give orders through the UI system controller and look at the manager's active menu or
 * dialog. Pages write what happens to them into the static list _told, and Tick empties that list,
 * runs the world and returns what was written meanwhile. Whether a test ticks between an order and
 * its check matters: pushing and popping menus waits for the tick, while several dialog and purse
 * changes must be visible at once.
 */
namespace Zephyrine.Tests;

public sealed class MenuTests : IDisposable
{
    /// <summary>
    /// Static because the manager is given only the type of a page, so a page has no way to reach
    /// the running test. It outlives a single test, and the constructor has to empty it.
    /// </summary>
    static readonly List<string> _told = [];

    readonly World _world = new();
    readonly ZPUIManager _ui;
    readonly IUISystemController _system;

    class Page : ZPMenu
    {
        /// <summary>
        /// Tick results are compared as whole strings, so a page built during such a tick would add
        /// its entry here and fail the comparison.
        /// </summary>
        protected override void Build(SceneObject page) => _told.Add($"build {Object.Name}");

        public override void OnActive()
        {
            base.OnActive();
            _told.Add($"on {Object.Name}");
        }

        public override void OnInactive()
        {
            base.OnInactive();
            _told.Add($"off {Object.Name}");
        }
    }

    sealed class Question : Dialog
    {
        protected override void Build(SceneObject page) { }
    }

    public MenuTests()
    {
        _told.Clear();
        var node = SceneObject.Create("world");
        node.Add<InputManager>();
        _ui = node.Add<ZPUIManager>();
        _system = WorldInfo.UISystemController!;
        // The three menus share one class and differ only by the name of their object, which is
        // why Page tells Object.Name.
        foreach (string name in (string[])["A", "B", "C"])
            _ui.Menus[name] = (UIMenuSet.FrontEnd, typeof(Page));
        _world.Tick();
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// The list is emptied before the ticks, not after them. What pages told between two calls, for
    /// example while a menu was being pushed, is left out of the result.
    /// </summary>
    string Tick(int count = 1)
    {
        _told.Clear();
        for (int i = 0; i < count; i++)
            _world.Tick();
        return string.Join(", ", _told);
    }

    /// <summary>In a pause as on the page of missions. Keys for a reward are added to the usual ones.</summary>
    [Theory]
    [InlineData(RewardType.Coins, false, "Reward Amount Keys")]
    [InlineData(RewardType.Coins, false, "Reward Amount Keys", true)]
    [InlineData(RewardType.MissionKey, false, "Keys")]
    [InlineData(RewardType.Coins, true, "Mark")]
    public void A_mission_shows_what_it_will_pay_and_once_it_has_paid_nothing_but_its_mark(
        RewardType reward,
        bool isPaid,
        string parts,
        bool isReached = false
    )
    {
        // A mission that is reached but not yet paid has 1 of 1 earned and Awarded false. It must
        // look the same as one that is not reached; only Awarded turns the card to its mark.
        MissionData mission = new()
        {
            StatValue = 1,
            EarnedStatValue = isPaid || isReached ? 1 : 0,
            Awarded = isPaid,
            ObjectiveRewardData = new() { Type = reward, Value = 2 },
        };
        var card = GoalCard.Create(Canvas.Create("page").Object, 600);
        card.Show(GoalLook.Of(mission, inPlay: true));
        string[] all = ["Reward", "Amount", "Keys", "Mark", "Skip"];
        // A part counts when it exists, is active and has no empty label; a part without any label
        // counts too, since null differs from "". The names come out in the order of the array,
        // not in that of the card.
        Assert.Equal(
            parts,
            string.Join(' ', all.Where(name => card.Object.Find(name) is { Active: true } part && part.Get<Label>()?.Text != ""))
        );
        // The reward of 2 keys and the 1 usual key are shown as one sum, +3.
        if (reward == RewardType.MissionKey)
            Assert.Equal("+3", card.Object.Find("Keys")!.Children[0].Get<Label>()!.Text);
    }

    [Fact]
    public void Menus_open_and_close_at_the_end_of_a_tick()
    {
        _system.PushMenu("A");
        _system.PushMenu("B");
        Assert.Null(_ui.ActiveMenu);
        Assert.Equal("on A, off A, on B", Tick());

        // Orders are carried out one by one and do not cancel each other out. C is pushed and
        // popped within the same tick, yet it still comes and goes before B gives way to A.
        _system.PushMenu("C");
        _system.PopMenu();
        _system.PopMenu();
        Assert.Equal("off B, on C, off C, on B, off B, on A", Tick());
        Assert.Equal("A", _ui.ActiveMenu!.Object.Name);

        // What begins to go while it comes does not stay behind.
        Tick(60);
        Assert.Equal(["A"], _ui.ActiveMenu.Object.Parent!.Children.Where(m => m.Active).Select(m => m.Name));

        // A button and a key may both lead back in one tick, and the lowest menu stays.
        _system.PushMenu("B");
        Tick();
        Assert.True(_system.CanGoBack);
        _system.PopMenu();
        // CanGoBack already takes the waiting pop into account, although B has not closed yet.
        // PopMenu does not ask it: the further call below takes A as well and leaves no menu, so
        // callers have to look at CanGoBack first.
        Assert.False(_system.CanGoBack);

        _system.PopMenu();
        Tick();
        Assert.Null(_ui.ActiveMenu);
    }

    [Fact]
    public void Closing_a_set_of_menus_closes_all_menus_in_it()
    {
        _system.OpenMenu(UIMenuSet.FrontEnd, "A");
        Tick();
        _system.OpenMenu(UIMenuSet.InGame, "B");
        // C is pushed without naming a set and was registered for FrontEnd, but it goes with
        // InGame, the set opened last. Closing that set therefore leads back to A.
        _system.PushMenu("C");
        Tick();
        var gone = _ui.ActiveMenu!;
        _system.CloseMenus(UIMenuSet.InGame);
        // Unlike a pop, closing a set changes the active menu without a tick. The closed menu's
        // object lives on for a while and is gone only after the ticks below.
        Assert.Equal("A", _ui.ActiveMenu!.Object.Name);
        Tick(30);
        Assert.False(gone.IsAlive());
        Assert.True(_ui.ActiveMenu.IsShown);

        // A menu that was asked for and closed within a tick never comes.
        _system.PushMenu("B");
        _system.CloseMenus(UIMenuSet.InGame);
        Tick(30);
        Assert.Equal("A", _ui.ActiveMenu.Object.Name);
    }

    [Fact]
    public void Dialogs_open_one_after_the_other()
    {
        List<string> answers = [];
        _system.ShowDialog(Ask("1"));
        _system.ShowDialog(Ask("2"));
        // This callback runs when the dialog's turn comes, not when it is asked for. "asked" must
        // therefore come after both answers.
        _system.Show<Question>(d =>
        {
            d.Show();
            answers.Add("asked");
        });
        Tick(3);
        Assert.Empty(answers);
        Press("RightButton");
        Assert.Equal(["1"], answers);
        Tick(3);
        Press("RightButton");
        Tick(3);
        Assert.Equal(["1", "2", "asked"], answers);
        Assert.IsType<Question>(_ui.ActiveDialog);

        // An answer may open the same dialog again, at once.
        _ui.ActiveDialog.Hide();
        var again = Ask("3");
        // This replaces the callback that would add "3", so only "4" can become the last answer.
        // No tick passes from here on: dialog 4 has to be open as soon as the button of dialog 3
        // has been pressed.
        again.RightCallbackFunc = () => _system.ShowDialog(Ask("4"));
        _system.ShowDialog(again);
        Press("RightButton");
        Assert.True(_ui.ActiveDialog!.IsShown);
        Press("RightButton");
        Assert.Equal("4", answers[^1]);

        UIDialogWidget.UIDialogConfiguration Ask(string name) =>
            new()
            {
                TitleText = name,
                LeftButtonText = "no",
                RightButtonText = "yes",
                RightCallbackFunc = () => answers.Add(name),
            };
    }

    [Theory]
    [InlineData(500, "500", 10)]
    [InlineData(3, "3", 3)]
    [InlineData(-40, "60", 10)]
    public void A_purse_counts_flying_coins_up_to_the_true_balance(int change, string balance, int flying)
    {
        // At most ten coins fly, however large the change: 500 and -40 give 10, and 3 gives 3. For
        // a payment, the 100 coins are awarded before the purse exists, so that only the loss of
        // 40 sets coins flying and the purse ends at 60.
        var player = GameProfile.GetActiveUserData();
        if (change < 0)
            player.AwardCurrency(RewardType.Coins, 100, "test");
        var purse = UICurrencyWidget.Create(SceneObject.Create("page"), MoneyType.Coins, Frame.Fill()).Object;
        if (change < 0)
            player.RemoveCurrency(CostType.Coin, -change, "test");
        else
            player.AwardCurrency(RewardType.Coins, change, "test");
        Tick(2);
        Assert.Equal(flying, _ui.Find<UICurrencyTweenWidget>().Page.Children.Count(c => c.Name == "Flying"));
        Assert.NotEqual(balance, purse.Below<Label>()!.Text);
        // More comes and goes before the first coins have landed.
        player.AwardCurrency(RewardType.Coins, 7, "test");
        player.RemoveCurrency(CostType.Coin, 7, "test");
        Tick(150);
        Assert.Equal(balance, purse.Below<Label>()!.Text);
        Assert.Null(_ui.ActiveDialog);

        // A run begins while more of them are on their way.
        player.AwardCurrency(RewardType.Coins, 5, "test");
        Tick(40);
        Assert.NotNull(_ui.ActiveDialog);
        // The flight is itself a dialog. If it outlived the purse it flies to, it would stay the
        // active dialog and keep the keys from the menus.
        purse.Destroy();
        Tick(2);
        Assert.Null(_ui.ActiveDialog);
    }

    sealed class Purses : Dialog
    {
        protected override void Build(SceneObject page) => UICurrencyWidget.Create(page, MoneyType.Coins, Frame.Fill());
    }

    /// <summary>
    /// Coins cannot fly while a dialog is open, and a player who shops in it, or in another one over it, has to know what he has.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_purse_in_a_dialog_shows_the_true_balance_at_once(bool isCovered)
    {
        var player = GameProfile.GetActiveUserData();
        player.AwardCurrency(RewardType.Coins, 100, "test");
        _system.Show<Purses>(dialog => dialog.Show(), DialogTurn.Now);
        // DialogTurn.Now opens the dialog within the call, so it can be read here without a tick.
        // The label is fetched before another dialog covers this one, because ActiveDialog would
        // then be the Question.
        var count = _ui.ActiveDialog!.Object.Below<UICurrencyWidget>()!.Object.Below<Label>()!;
        if (isCovered)
            _system.Show<Question>(dialog => dialog.Show(), DialogTurn.Now);
        player.RemoveCurrency(CostType.Coin, 40, "test");
        Assert.Equal("60", count.Text);
        player.AwardCurrency(RewardType.Coins, 25, "test");
        Assert.Equal("85", count.Text);
    }

    /// <summary>
    /// A chest opens before the coins that it cost can fly away. Those that lay in it do when it closes. Some dialogs sell one thing after
    /// another.
    /// </summary>
    [Theory]
    [InlineData(0, 0)]
    [InlineData(25, 0)]
    [InlineData(0, 20)]
    public void A_purse_behind_a_dialog_shows_what_is_left_after_paying(int found, int paidNext)
    {
        var player = GameProfile.GetActiveUserData();
        player.AwardCurrency(RewardType.Coins, 100, "test");
        var count = UICurrencyWidget.Create(SceneObject.Create("page"), MoneyType.Coins, Frame.Fill()).Object.Below<Label>()!;
        player.RemoveCurrency(CostType.Coin, 40, "test");
        player.AwardCurrency(RewardType.Coins, found, "test");
        // Payments show at once behind the dialog, while found coins are held back. With 25 found,
        // the purse stays at 60 through all 60 ticks, even after the dialog is hidden at tick 30,
        // and reaches 85 once the coins have landed.
        _system.Show<Question>(dialog => dialog.Show(), DialogTurn.Now);
        Tick();
        player.RemoveCurrency(CostType.Coin, paidNext, "test");
        for (int i = 0; i < 60; i++)
        {
            if (i == 30)
                _ui.ActiveDialog!.Hide();
            Tick();
            Assert.Equal($"{60 - paidNext}", count.Text);
        }
        // Only found coins start a flight when the dialog closes. Payments alone, or an award of
        // 0, must not open one.
        Assert.Equal(found > 0, _ui.ActiveDialog is UICurrencyTweenWidget);
        Tick(90);
        Assert.Equal($"{60 - paidNext + found}", count.Text);
    }

    /// <summary>Gems that were bought for coins fly first, and a player who buys on meanwhile has to know what he has left.</summary>
    [Fact]
    public void The_coin_purse_shows_what_is_left_while_gems_fly_to_theirs()
    {
        var player = GameProfile.GetActiveUserData();
        player.AwardCurrency(RewardType.Coins, 100, "test");
        var page = SceneObject.Create("page");
        UICurrencyWidget.Create(page, MoneyType.Gems, Frame.Fill());
        var count = UICurrencyWidget.Create(page, MoneyType.Coins, Frame.Fill()).Object.Below<Label>()!;
        player.RemoveCurrency(CostType.Coin, 40, "test");
        player.AwardCurrency(RewardType.Gems, 5, "test");
        Tick(20);
        Assert.IsType<UICurrencyTweenWidget>(_ui.ActiveDialog);
        // The purse goes from 60 to 40 while the gems are still in the air. The first check of the
        // loop comes before its first tick, so the new number has to be there at once.
        player.RemoveCurrency(CostType.Coin, 20, "test");
        for (int i = 0; i < 100; i++)
        {
            Assert.Equal("40", count.Text);
            Tick();
        }
        Assert.Null(_ui.ActiveDialog);
    }

    /// <summary>A player who goes on by keys sees what Enter will press, and never presses what leads him elsewhere.</summary>
    [Theory]
    [InlineData("news", "CenterButton")]
    [InlineData("question", "LeftButton")]
    [InlineData("board", "Close")]
    [InlineData("deals", "Close")]
    public void Enter_presses_the_marked_button_of_each_dialog(string dialog, string marked)
    {
        // Enter is pressed and let go before any dialog exists, so this press cannot answer one.
        // The later press is a new one and has to close the dialog through the marked button.
        Input.Current.Press(Key.Enter);
        Tick();
        Input.Current.Release(Key.Enter);
        if (dialog == "news")
            _system.Tell("news", "text");
        else if (dialog == "question")
            _system.Ask("question", "text", "no", "yes", static () => { });
        else if (dialog == "board")
            _system.Show<UINoticeBoardWidget>(static board => board.ShowDialog());
        else
            UIPromotionsDialogWidget.Open();
        Tick(60);
        var open = _ui.ActiveDialog!;
        Assert.Equal(marked, _ui.Chooser.Chosen?.Object.Name);
        Input.Current.Press(Key.Enter);
        Tick(2);
        Assert.False(open.IsShown);
    }

    [Fact]
    public void A_countdown_label_reports_its_end_once()
    {
        var now = new DateTime(2030, 1, 1, 0, 0, 0, DateTimeKind.Utc);
        // The clock reads the variable each time it is asked. Setting now later on moves the
        // calendar by hours, with only a few ticks needed for the labels to follow.
        _world.Clock.Calendar = () => now;
        var label = SceneObject.Create("label").Add<Label>();
        var timer = label.Object.Add<UGUIDigitalCountdownTimer>();
        Tick(90);
        Assert.Equal("", label.Text);

        // Pages are filled in before they are shown.
        var hidden = SceneObject.Create("hidden").Add<Label>();
        hidden.Object.Active = false;
        hidden.Object.Add<UGUIDigitalCountdownTimer>().StartCountdownTimer(now.AddHours(29));
        hidden.Object.Active = true;

        int ended = 0;
        // Hours are not split into days, so 29 hours stay 29. After 28.5 hours, 30 minutes are
        // left and the label changes to minutes and seconds. One hour more puts the end 30 minutes
        // in the past, and 200 ticks must still report it only once.
        timer.StartCountdownTimer(now.AddHours(29), onCountdownHasEnded: () => ended++);
        Assert.Equal("29时0分", label.Text);
        now = now.AddHours(28.5);
        Tick(70);
        Assert.Equal(("30分0秒", "30分0秒"), (label.Text, hidden.Text));
        now = now.AddHours(1);
        Tick(200);
        Assert.Equal((1, "0 Min"), (ended, label.Text));
    }

    [Fact]
    public void A_block_of_all_touches_is_ended_only_by_its_owner()
    {
        Block(true, "store");
        Block(true, "consent");
        Block(false, "consent");
        // The screen is otherwise empty, so whatever is found at this point is the blocker. It has
        // to remain after "consent" lets go, because "store" still holds it.
        Assert.NotNull(Screen.Current.At(default));
        Block(false, "store");
        Assert.Null(Screen.Current.At(default));

        void Block(bool show, string owner) => _system.EnableDisableInputByShowingBlockerScreen(show, owner, InputBlockType.BlockAllInput);
    }

    [Fact]
    public void Keys_reach_only_the_foremost_menu_or_dialog()
    {
        // The entry is replaced before A is pushed, so that the manager makes a Listener instead
        // of a Page.
        _ui.Menus["A"] = (UIMenuSet.FrontEnd, typeof(Listener));
        _system.PushMenu("A");
        Tick(2);
        Assert.Equal("heard", Tick());
        _system.ShowInputDialog(new());
        Tick(2);
        Assert.Equal("", Tick());
        UIChangeSceneFade.Show("wait");
        // While the fade covers the screen, the back button must do nothing. The same call closes
        // the dialog at once when the fade is gone.
        _ui.OnBackButtonPressed();
        Assert.NotNull(_ui.ActiveDialog);
        UIChangeSceneFade.Close();
        _ui.OnBackButtonPressed();
        Assert.Null(_ui.ActiveDialog);
        Assert.Equal("heard", Tick());
        // B is a plain Page and tells nothing in its updates. An empty result thus means that A,
        // which lies beneath it, no longer counts as foremost.
        _system.PushMenu("B");
        Tick(2);
        Assert.Equal("", Tick());
    }

    sealed class Listener : Page
    {
        protected override void Update()
        {
            if (IsForemost)
                _told.Add("heard");
        }
    }

    /// <summary>
    /// Needs an open dialog with a button of that name, and throws otherwise. The button's callback
    /// runs within the call, so answers can be checked without a tick.
    /// </summary>
    void Press(string button) => _ui.ActiveDialog!.Object.Find(button)!.Get<Button>()!.Press();

    /// <summary>The player is seen, too, in any place and on any page.</summary>
    [Fact]
    public void The_leaderboard_shows_only_whole_rows_and_always_the_players()
    {
        foreach (float height in (float[])[700, 839, 900])
            for (int own = 1; own <= 12; own++)
            {
                var place = Kit.Node(Canvas.Create("page").Object, "List", Frame.Sized(656, height));
                LeaderboardList.Draw(
                    place,
                    [
                        .. Enumerable
                            .Range(1, 12)
                            .Select(i => new LeaderBoardItem
                            {
                                Rank = i,
                                Name = "",
                                IsPlayer = i == own,
                            }),
                    ]
                );
                var view = place.Find("Others")!.Get<ScrollView>()!;
                Box seen = view.View.WorldBox;
                var rows = view.Content!.Object.Children.Select(static row => row.Area!.WorldBox).ToList();
                // A row lies wholly inside the view or wholly beyond one of its edges; none may be
                // cut. The 0.1 allows for rounding.
                Assert.All(rows, row => Assert.True(IsWithin(row) || row.Max.Y <= seen.Min.Y + 0.1f || row.Min.Y >= seen.Max.Y - 0.1f));
                // The first three ranks are not in this list, so rank 4 is row 0: a player of rank
                // 7 is looked for in rows[3]. Ranks 1 to 3 need no scrolling and pass.
                Assert.True(own <= 3 || IsWithin(rows[own - 4]));

                bool IsWithin(Box row) => row.Min.Y >= seen.Min.Y - 0.1f && row.Max.Y <= seen.Max.Y + 0.1f;
            }
    }

    /// <summary>He looks at other pages in between, which are all made anew when they come into view.</summary>
    [Fact]
    public void A_switch_in_the_developers_menu_stays_as_it_was_left()
    {
        SceneObject.Create("track").Add<TrackSystem>();
        var page = Canvas.Create("page").Object;
        page.Add(new UIInGameDebugMenu());
        Find().Value = true;
        page.Active = false;
        page.Active = true;
        // The switch is looked up anew, since the page has made new parts on coming back. A toggle
        // kept from before would still hold its own value and prove nothing.
        Assert.True(Find().Value);

        Toggle Find() => page.Find("Trigger volumes")!.Below<Toggle>()!;
    }
}
