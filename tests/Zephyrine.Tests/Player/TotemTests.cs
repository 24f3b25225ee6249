/*
 * Checks the daily totems: which group a day brings, how finds are counted over several runs,
 * which buffs, scrolls and characters they earn, and how the scroll shop spends what was earned. A
 * run goes through PrepareForRun, one OnPicked per find and UpdateTotemsForTheDay, which the Run
 * helper puts together. The test clock reads the _now field, so moving that field moves the game's
 * day and the time left on a buff. The constructor switches totems on and sets up three small
 * groups, and single tests then change the latest configuration.
 */
namespace Zephyrine.Tests;

public sealed class TotemTests : IDisposable
{
    /// <summary>
    /// The fixed seed makes the draws of groups, totems and extra counts repeat from one execution
    /// to the next.
    /// </summary>
    readonly World _world = new() { Random = new(3) };
    DateTime _now = new(2031, 5, 6, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>
    /// Looked up at each use, like the player below, and not kept in a field, so a test gets
    /// whatever instance is current at that moment.
    /// </summary>
    static DailyCollectablesManager Totems => DailyCollectablesManager.Instance;
    static PlayerStats Player => GameProfile.GetActiveUserData();

    public TotemTests()
    {
        // The lambda captures the field and not its value, so a test that changes _now is seen by
        // the game at once.
        _world.Clock.Calendar = () => _now;
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        config.IsEnabled = true;
        // A totem can be chosen only if its prefab exists. Registering A and B makes these two
        // titles known; any other title stands for one from a newer game.
        foreach (string title in (string[])["A", "B"])
            Resources.Put("Prefabs/DCTotem/" + title, SceneObject.Create(title));
        // Groups 1 to 3 hold totems 10 and 11, 20 and 21, 30 and 31. The duration of 30.9 is there
        // to show that minutes are cut to 30.
        config.DCGroupList =
        [
            .. Enumerable
                .Range(1, 3)
                .Select(id => new DCGroupConfigData
                {
                    id = id,
                    buffDuration = 30.9,
                    DCTotemList = [new() { totemId = id * 10, totemTitle = "A" }, new() { totemId = id * 10 + 1, totemTitle = "B" }],
                }),
        ];
    }

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Plays one run. PrepareForRun has to come first, since it fixes whether there are totems on
    /// the road, and the last call books the finds on the day's count.
    /// </summary>
    static void Run(int finds)
    {
        Totems.PrepareForRun();
        for (int i = 0; i < finds; i++)
            Totems.OnPicked();
        Totems.UpdateTotemsForTheDay();
    }

    [Fact]
    public void The_last_totem_of_a_day_has_a_sound_of_its_own()
    {
        Totems.PrepareForRun();
        // ToList makes the five picks happen here and in order. Left lazy, they would be repeated
        // with each reading of the sequence.
        var heard = Enumerable.Range(0, 5).Select(static _ => Totems.OnPicked()).ToList();
        Assert.All(heard[..4], static effect => Assert.Equal(AudioManager.Effects.angelWings, effect));
        Assert.Equal(AudioManager.Effects.scoreBlast, heard[4]);
    }

    [Fact]
    public void Each_day_has_another_group_of_totems_and_begins_at_none()
    {
        // 0 is none of the configured group ids, so the first day passes the comparison without a
        // special case.
        int before = 0;
        // A clock that is turned back begins a new day, too.
        foreach (int days in (int[])[0, 1, 1, 5, -1, -3, 1, 1, 1, 1])
        {
            _now = _now.AddDays(days);
            // The first run of a day must change the group and start the count again at 0; the
            // second keeps the group and raises the 2 finds to 3.
            Run(2);
            Assert.NotEqual(before, Player.DCPickedGroupData.id);
            before = Player.DCPickedGroupData.id;
            Run(1);
            Assert.Equal((before, 3), (Player.DCPickedGroupData.id, Player.TotalTotemsCollectedInaDay));
        }
    }

    /// <summary>The configuration may name totems that only newer games have.</summary>
    [Fact]
    public void Totems_that_only_newer_games_know_are_never_asked_for()
    {
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        (config.DCGroupList[0].DCTotemList[0].totemTitle, config.DCGroupList[1].DCTotemList) = ("New", [new() { totemTitle = "New" }]);
        for (int day = 0; day < 20; day++, _now = _now.AddDays(1))
        {
            Totems.PrepareForRun();
            Assert.NotNull(Totems.Model);
        }
        // The save comes from another device, where a newer game has chosen.
        Run(2);
        // The saved choice has no prefab here, so another totem must take its place, while the 2
        // finds of the day stay.
        Player.DCPickedTotemData = new() { totemTitle = "New" };
        Totems.PrepareForRun();
        Assert.Equal((true, 2), (Totems.Model is not null, Totems.FoundToday));
        config.DCGroupList = [];
        // With no groups at all there is nothing to look for, and the question must be answered
        // without an exception.
        Assert.False(Totems.AreLeft);
    }

    [Fact]
    public void Totems_switched_on_during_a_run_lie_on_the_road_from_the_next_run_on()
    {
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        config.IsEnabled = false;
        Totems.PrepareForRun();
        config.IsEnabled = true;
        // The switch is already on, but the run still goes by what PrepareForRun saw when it was
        // off.
        Assert.False(Totems.AreLeft);
        Totems.PrepareForRun();
        Assert.True(Totems.AreLeft);
    }

    /// <summary>The offer of a dash waits for the end of a pause, but the buff that makes it free runs on.</summary>
    [Fact]
    public void A_starting_dash_that_was_free_by_totems_shows_its_price_before_it_is_paid()
    {
        // The group of the day is drawn, so each of them gets the buff; the same is done in the
        // test of the buffs below.
        foreach (var group in ConfigData.Latest<DailyCollectablesConfigData>().DCGroupList)
            group.buffType = DCBuffType.Headstart;
        Run(5);
        // The player can pay exactly one dash. If it is missing after the press, that is not for
        // want of coins.
        Player.AwardCurrency(RewardType.Coins, HeadStarts.HeadStartCost, "test");
        var dashes = HeadStartButtons.Create(Canvas.Create("view").Object);
        dashes.Show(Player.CoinCount);
        var row = dashes.Object.Find("Row")!;
        Assert.Equal("免费", Price());
        // An hour is longer than the buff of 30 minutes, so the free price on the button is out of
        // date when it is pressed.
        _now = _now.AddHours(1);
        row.Find("headstart")!.Get<Button>()!.Press();
        // The row stays open and now shows the real cost: this press only corrects the price, and
        // buying takes another one.
        Assert.Equal((true, UGUIScreenHelper.GetDefaultFormattedStatString(HeadStarts.HeadStartCost)), (row.Active, Price()));

        string Price() => row.Find("headstart")!.Find("Price")!.Get<Label>()!.Text;
    }

    /// <summary>
    /// A value of 2.7 turns a multiplier of 5 into 7, the fraction being cut, and 50 lengthens a
    /// power-up of 10 by half to 15. Stumble leaves both numbers alone.
    /// </summary>
    [Theory]
    [InlineData(DCBuffType.ScoreMultiplier, 2.7, 7, 10)]
    [InlineData(DCBuffType.PowerUp, 50, 5, 15)]
    [InlineData(DCBuffType.Stumble, 1, 5, 10)]
    public void Five_totems_bring_their_buff_for_its_whole_time(DCBuffType buff, double value, int multiplier, double length)
    {
        foreach (var group in ConfigData.Latest<DailyCollectablesConfigData>().DCGroupList)
            (group.buffType, group.buffValue) = (buff, value);
        Run(4);
        // Four of five finds bring nothing yet: 5 and 10 come back as they went in.
        Assert.Equal((false, 5, 10, false), State());
        Run(1);
        Assert.False(Totems.AreLeft);
        // At exactly 30 minutes the buff still works, and one second later it is over. That pins
        // both the included end and the cut from 30.9 to 30.
        _now = _now.AddMinutes(30);
        Assert.Equal((true, multiplier, length, buff == DCBuffType.Stumble), State());
        _now = _now.AddSeconds(1);
        Assert.Equal((false, 5, 10, false), State());
        // A clock that goes back brings it no second time.
        _now = _now.AddHours(-1);
        Assert.Equal((false, 5, 10, false), State());

        static (bool, int, double, bool) State() =>
            (
                Totems.CheckIfTotemBuffActivated(),
                Totems.GetScoreMultiplierBuffValue(5),
                Totems.GetPowerUpIncrementedBuffValue(10),
                Totems.ForgivesStumbles
            );
    }

    [Fact]
    public void A_complete_day_of_totems_pays_scrolls_once_and_extra_totems_pay_more()
    {
        // Lower and upper limits are equal, so nothing is left to chance: 5 totems pay 10 scrolls,
        // and 2 extra ones pay 3 more.
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        (
            config.ScrollReward,
            config.MinExtraTotemCount,
            config.MaxExtraTotemCount,
            config.MinExtraScrollReward,
            config.MaxExtraScrollReward
        ) = (10, 2, 2, 3, 3);
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = true;
        List<(int Scrolls, bool WereLeft, bool AreAllFound, string Told)> days = [];
        // The fifth comes together with a sixth, and the run that brings it looks for no more.
        foreach (int finds in (int[])[4, 2, 1, 1, 0, 0])
        {
            Totems.PrepareForRun();
            // Has to be read before the finds, because it tells whether the run starts with totems
            // on the road.
            bool wereLeft = Totems.AreLeft;
            for (int i = 0; i < finds; i++)
                Totems.OnPicked();
            Totems.UpdateTotemsForTheDay();
            // Built after the finds are booked, so the row shows the count as the results would,
            // or the words for a complete set.
            var row = RewardRow.Create(Canvas.Create("view").Object, new() { Type = RewardType.Totem, Value = finds }, 600);
            string told = row.AllBelow<Label>().Single(static label => label.Object.Name == "Count").Text;
            days.Add((Player.ScrollCount, wereLeft, Totems.FoundToday == Totems.WantedToday, told));
        }
        const string all = "收集完成";
        // The second run stops at the fifth find, pays 10 and leaves two extra ones to look for,
        // so the next run reads 6/7. The fourth reaches 7 and brings the scrolls to 13; the two
        // empty runs pay nothing again.
        Assert.Equal(
            [
                (0, true, false, "4/5"),
                (10, true, false, all),
                (10, true, false, "6/7"),
                (13, true, true, all),
                (13, false, true, all),
                (13, false, true, all),
            ],
            days
        );
    }

    [Fact]
    public void The_number_of_extra_totems_is_drawn_once_a_day()
    {
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        (config.MaxExtraTotemCount, config.MinExtraScrollReward, config.MaxExtraScrollReward) = (2, 3, 9);
        HashSet<int> wanted = [];
        for (int day = 0; day < 20; day++, _now = _now.AddDays(1))
        {
            Totems.RefreshDailyCollectables();
            // Count and reward are kept with the player. The second refresh on the same day must
            // find them there and not draw anew.
            var drawn = (Player.ExtraTotemToCollect, Player.ExtraScrollReward);
            Totems.RefreshDailyCollectables();
            Assert.Equal(drawn, (Player.ExtraTotemToCollect, Player.ExtraScrollReward));
            wanted.Add(drawn.ExtraTotemToCollect);
        }
        // Two different counts in twenty days show that the number really is drawn, and that it
        // does not run past the configured limit.
        Assert.Equal(2, wanted.Count);
    }

    /// <summary>The hint waits for results that are read to their end, and meanwhile the player may have found some.</summary>
    [Theory]
    [InlineData(0, "来获得 2 更多")]
    [InlineData(1, "来获得 1 更多")]
    [InlineData(2, null)]
    // A new configuration has come since.
    [InlineData(0, null, false)]
    public void The_hint_about_missing_totems_comes_only_while_some_are_left(int found, string? told, bool areThere = true)
    {
        var config = ConfigData.Latest<DailyCollectablesConfigData>();
        (config.MinExtraTotemCount, config.MaxExtraTotemCount) = (2, 2);
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = true;
        RunScreens screens = new();
        // The prompt opens its dialog through this controller, so the test can read the message
        // from screens.Dialog.
        WorldInfo.UISystemController = screens;
        // The five of the day must be complete first. The second run then takes its finds from the
        // 2 extra ones, and the hint names the rest: 2, 1 or none.
        Run(5);
        Run(found);
        // Switched off only after both runs, so the count still says that some are missing, and
        // the hint has to look at the configuration as well.
        config.IsEnabled = areThere;
        Assert.Equal(told is not null, PostGamePrompts.Offer(new()));
        Assert.Contains(told ?? "", screens.Dialog?.Messages[0] ?? "");
    }

    /// <summary>The words speak of today, and the new day has no totems yet.</summary>
    [Fact]
    public void No_hint_says_after_midnight_that_the_totems_of_today_are_complete()
    {
        ConfigData.Latest<DailyCollectablesConfigData>().MaxExtraTotemCount = 2;
        ConfigData.Latest<DailyCollectablesConfigData>().MinExtraTotemCount = 2;
        ConfigData.Latest<ScrollsConfigdata>().IsEnabled = true;
        Run(5);
        // On the same day this state, with five found and two extra ones open, would bring the
        // hint; the change of date alone takes it away.
        _now = _now.AddDays(1);
        Assert.False(PostGamePrompts.Offer(new()));
    }

    [Fact]
    public void Where_scrolls_are_switched_off_collected_totems_earn_a_character()
    {
        foreach (int id in (int[])[3, 4])
            CharacterManager.SharedInstance.Put(
                new()
                {
                    BundleInfo =
                    {
                        CharacterID = id,
                        PurchaseCostType = CostType.Totem,
                        Price = 6,
                    },
                }
            );
        ConfigData.Latest<DCCharacterRewardOrderConfigData>().isEnabled = true;
        // Character 99 is not registered and is passed over, so 3 comes first and 4 after it.
        ConfigData.Latest<DCCharacterRewardOrderConfigData>().CharacterPriorityOrder = [99, 3, 4];
        Run(5);
        // Five totems are one short of the price of 6, so the character is neither given nor
        // affordable yet.
        Assert.False(Player.IsCharacterPurchased(3) || Player.CanAffordCharacter(CharacterManager.GetCharacterDataByCharacterId(3)));
        // This run reaches the price. The character is given without a purchase by the player, the
        // count returns to 0, and 4 is the next one offered.
        Run(3);
        Assert.Equal(
            (true, false, 0, 4),
            (
                Player.IsCharacterPurchased(3),
                Player.IsCharacterPurchased(4),
                Player.TotalTotemsCollectedForCharReward,
                TotemCharacter.GetOffered(Player)?.CharacterId
            )
        );
    }

    [Fact]
    public void The_scroll_shop_sells_only_things_that_the_player_lacks_and_can_pay()
    {
        AttachmentManager.SharedInstance.AddOrReplaceBundleInfo(new() { AttachmentId = 2, DisplayName = "x" });
        AttachmentManager.SharedInstance.Rebuild();
        ScrollItemConfigData hat =
                new()
                {
                    ItemType = ScrollItemType.Hat,
                    ItemId = 2,
                    Cost = 40,
                },
            coins =
                new()
                {
                    ItemType = ScrollItemType.Coin,
                    Quantity = 500,
                    Cost = 10,
                },
            // Neither this hat nor a price for these gems is known.
            gone =
                new()
                {
                    ItemType = ScrollItemType.Hat,
                    ItemId = 9,
                    Cost = 1,
                },
            gems = new() { ItemType = ScrollItemType.Gem };
        var config = ConfigData.Latest<ScrollsConfigdata>();
        (config.IsEnabled, config.ScrollsGiveAway, config.ScrollItemsList) = (true, 95, [hat, coins, gone, gems]);
        // The two calls are evaluated from left to right: the first gives the 95 scrolls, and the
        // second finds that this has been done and gives 0.
        Assert.Equal((95, 0), (Player.GiveAwayScrollsOnFirstLaunch(), Player.GiveAwayScrollsOnFirstLaunch()));
        Assert.Equal([hat, coins], ScrollsManager.GetWares(Player).Select(static ware => ware.Item));
        // The hat takes 40 of 95 scrolls and is refused afterwards as already owned. Of six tries
        // for coins at 10 each, five can be paid from the remaining 55, which leaves 5 scrolls and
        // 2500 coins; the unknown hat costs nothing.
        foreach (var item in (ScrollItemConfigData[])[gone, hat, hat, coins, hat, coins, coins, coins, coins, coins])
            ScrollsManager.Purchase(Player, item);
        Assert.Equal((5, 2500, true), (Player.ScrollCount, Player.CoinCount, Player.IsAttachmentAvailable(2)));
    }

    /// <summary>A player who has spent his scrolls would look in vain for those that he is told to collect.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void The_message_about_the_first_scrolls_comes_once(bool beginsInShop)
    {
        var config = ConfigData.Latest<ScrollsConfigdata>();
        (config.IsEnabled, config.ScrollsGiveAway) = (true, 95);
        var ui = SceneObject.Create("interface").Add<ZPUIManager>();
        List<bool> told = [];
        // Both screens can bring the message, so the two cases try them in either order; whichever
        // opens first must tell it, and the other must stay silent.
        foreach (bool isInShop in (bool[])[beginsInShop, !beginsInShop])
        {
            if (isInShop)
                ui.PushMenu("UGUIScrollStoreScreen");
            else
                ui.Show<UIDailyCollectablesDialogWidget>(static totems => totems.ShowDialog());
            // The interface works from frame to frame, so it gets a few ticks before the dialog is
            // looked at.
            for (int i = 0; i < 5; i++)
                _world.Tick();
            told.Add(ui.Find<UIDialogWidget>().IsShown);
            // Without hiding it, the dialog of the first round would still be open and be counted
            // in the second.
            ui.Find<UIDialogWidget>().Hide();
        }
        Assert.Equal([true, false], told);
        Assert.Equal(95, Player.ScrollCount);
    }

    /// <summary>The configuration may have a name of its own for a ware, and tell there how much it is.</summary>
    [Theory]
    [InlineData(ScrollItemType.Potion, 3, "", "分身 x3")]
    [InlineData(ScrollItemType.Potion, 3, "分身", "分身 x3")]
    [InlineData(ScrollItemType.Potion, 1, "分身", "分身")]
    [InlineData(ScrollItemType.Coin, 2500, "", "2,500 金币")]
    [InlineData(ScrollItemType.Gem, 5, "五颗钻石", "五颗钻石")]
    public void The_scroll_shop_says_how_much_of_a_ware_one_purchase_brings(ScrollItemType type, int amount, string title, string told)
    {
        // The names of potions are asked for below, so potions have to be switched on before the
        // page is built.
        ConfigData.Latest<PotionsConfigData>().IsEnabled = true;
        var config = ConfigData.Latest<ScrollsConfigdata>();
        (config.IsEnabled, config.ScrollItemsList) = (
            true,
            [
                new()
                {
                    // A potion gets x3 behind its name, its own title included, but a single one
                    // gets no number. Coins have the amount in front with a thousands separator,
                    // and a title given for gems is shown unchanged.
                    ItemType = type,
                    ItemId = (int)EPotiontype.Mirage,
                    Quantity = amount,
                    Title = title,
                    Cost = 20,
                },
            ]
        );
        var page = Canvas.Create("view").Object.Add(new ScrollPage());
        page.Build(0);
        page.Refresh();
        Assert.Equal(told, page.Object.Find("Title")!.Get<Label>()!.Text);
    }

    [Fact]
    public void Every_third_possible_place_on_the_road_certainly_gets_a_totem()
    {
        // Each call counts one possible place. The third returns true and starts the count again,
        // so the fourth is false.
        Assert.Equal([false, false, true, false], Enumerable.Range(0, 4).Select(_ => Totems.IsOverdue()));
        // Placing a totem also clears the count. Without that, the fourth place above would still
        // count and the next true would come after two calls and not after three.
        Totems.OnPlaced();
        Assert.Equal([false, false, true], Enumerable.Range(0, 3).Select(_ => Totems.IsOverdue()));
    }
}
