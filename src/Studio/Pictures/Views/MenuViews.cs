/*
 * Builds the views of menus and dialogs, and holds the steps that the board and consent views use
 * as well. A view runs through Show: it starts the game, waits until it is ready, lets one action
 * prepare the player, a second open a menu and an optional third act on it. FromTitle fits Show to
 * the buttons of the title, while BuyRegion and Travel play it to the end and go on from there.
 * Progress, Collect, Hoard and Discover write to the shared profile, so they have to run before
 * the menu that shows it opens. Press works on whichever menu is active at that moment.
 */
using Zephyrine;

namespace Studio;

/// <summary>Every menu of the game as it opens over the waiting track, and the dialogs.</summary>
static class MenuViews
{
    /// <summary>
    /// Handed to GameStart, so that the games behind these views begin from the same seed.
    /// </summary>
    const int Seed = 5;

    /// <summary>
    /// Exists only once a game has started, hence the lookup at each use. The lists below name it
    /// inside lambdas alone, which run later.
    /// </summary>
    internal static IUISystemController Ui => WorldInfo.UISystemController!;

    /// <summary>
    /// The plain menu views come from the keys of MenuAttribute, so a newly registered menu gets
    /// one by itself. The five names left out do not open that way here; FE_Missions, for one, has
    /// a view with a prepared player instead.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            .. MenuAttribute
                .All.Keys.Where(static name =>
                    name is not ("FE_Login" or "FE_PrivacyDialogs" or "FE_ArtifactCategory" or "FE_Missions" or "FE_RewardedAd")
                )
                .Select(name => new View("menu-" + name, content => Show(content, () => Ui.ResetToStartingMenu(name)))),
            new("menu-missions", content => Show(content, () => Ui.PushMenu("FE_Missions"), before: Progress)),
            .. from name in (string[])
                ["FE_Title", "FE_Store", "FE_Leaderboard", "FE_CharacterSelect", "IG_SaveMe", "UGUIPlayerProfileScreen"]
            select new View("rich-" + name, content => Show(content, () => Ui.ResetToStartingMenu(name), before: Hoard)),
            .. from page in (string[])["Run", "Daily", "Global", "Goals", "Features", "Log", "Server", "Pictures"]
            select new View("menu-FE_Debug-" + page, content =>
                Show(content, static () => Ui.PushMenu("FE_Debug"), () => Press(page), Progress)
            ),
            new("title-progress", content => Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    static () => { },
                    () =>
                    {
                        // Progress brings the challenges and Collect the wares and money.
                        // KeepTitleFree comes last, after the changes that might call up an offer.
                        Progress();
                        Collect();
                        KeepTitleFree();
                    }
                )),
            .. from pet in Enumerable.Range(1, 6)
            select new View("title-pet-" + pet, content =>
                Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    static () => { },
                    () => GameProfile.GetActiveUserData().EquipPet(pet)
                )
            ),
            new("title-more", content => FromTitle(content, "Main", () =>
                {
                    Progress();
                    Collect();
                    KeepTitleFree();
                })),
            new("title-margins", content =>
                Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    static () => { },
                    static () => Screen.Current.KeepClear(20, 30, 20, 90)
                )
            ),
            new("goals-daily", content => Show(content, () => Ui.PushMenu("FE_Challenges"), before: Progress)),
            new("goals-prize", content => Show(content, () => Ui.PushMenu("FE_Challenges"), () => Press("Prize"), Progress)),
            new("goals-introduction", content => Show(content, FeatureNews.IntroduceObjectives, before: Progress)),
            new("goals-weekly", content => Show(content, () => Ui.PushMenu("FE_Challenges"), () => Press("WeeklyTab"), Progress)),
            new("goals-objectives", content => Show(content, () => Ui.PushMenu("FE_Challenges"), () => Press("ObjectivesTab"), Progress)),
            .. AfterRunViews.All,
            .. ConsentViews.All,
            .. AccountViews.All,
            .. RegionChallengeViews.All,
            new("save-me", content => Show(
                    content,
                    () => Ui.PushMenu("IG_SaveMe"),
                    before: () =>
                    {
                        // Prepared before the menu opens. The score and the price of 2 are written
                        // straight into the run's figures, so nobody has to run and die for them.
                        Collect();
                        var run = ZPWorldInfo.RunnerGame!.Tally.Stats;
                        (run.Score, run.ResurrectionCost) = (43_210, 2);
                    }
                )),
            new("dialog-question", content => Show(content, () => Ui.ShowDialog(
                        new()
                        {
                            TitleText = "跳过教程?",
                            Messages = ["你可以随时在设置中重新开始教程。"],
                            LeftButtonText = "继续学习",
                            RightButtonText = "跳过",
                        }
                    ))),
            new("dialog-notice", content => Show(content, () => ErrorHandler.ContinueError(3001))),
            new("dialog-three", content => Show(content, () => Ui.ShowDialog(
                        new()
                        {
                            TitleText = "每日奖励",
                            Messages = ["第三天的奖励已准备好!", "观看一段广告,奖励翻倍。"],
                            LeftButtonText = "以后",
                            CenterButtonText = "领取",
                            RightButtonText = "200",
                            RightButtonSprite = Kit.Sprite("Icon_Coin"),
                        }
                    ))),
            new("dialog-image", content => Show(content, () => Ui.ShowImageDialog(
                        new()
                        {
                            TitleText = "新区域",
                            Messages = ["探索新的道路!"],
                            CenterButtonText = "出发",
                            UseSourceImageSize = true,
                            ImageUrl = "unknown",
                        }
                    ))),
            new("dialog-scroll", content => Show(content, () => Ui.ShowScrollableMessageDialog(
                        new()
                        {
                            TitleText = "说明",
                            CenterButtonText = "好的",
                            DynamicMessagesList =
                            [
                                .. Enumerable
                                    .Range(1, 12)
                                    .Select(i => $"{i}. 跑得越远,能量槽越快充满。收集金币,躲开障碍,在路口及时转弯,别让它们追上你。"),
                            ],
                        }
                    ))),
            new("dialog-input", content => Show(content, () => Ui.ShowInputDialog(
                        new()
                        {
                            TitleText = "名字",
                            Messages = ["其他玩家会看到这个名字。"],
                            LeftButtonText = "取消",
                            RightButtonText = "确定",
                        }
                    ))),
            new("dialog-explanation", content => Show(content, () => Ui.ShowFtueDialog(
                        new()
                        {
                            FTUEScreenData = new()
                            {
                                Title = "每日挑战",
                                Pages = [new() { Message = "每天都有新的挑战,完成它们就能打开宝箱。" }, new()],
                            },
                        }
                    ))),
            new("wardrobe-price", content => Show(content, () => Ui.PushMenu("FE_CharacterSelect"), () => Press("布朗"), Collect)),
            new("wardrobe-tokens", content => Show(
                    content,
                    () => Ui.PushMenu("FE_CharacterSelect"),
                    static () => Press(CharacterManager.GetCharacterDataByCharacterId(21)!.Label),
                    () =>
                    {
                        // The 7 tokens are for character 21, the one whose label is pressed once
                        // the wardrobe is open. The two numbers must stay the same.
                        Collect();
                        GameProfile.GetActiveUserData().GiveTokens(RewardType.TokenCharacter, 21, 7, "picture");
                    }
                )),
            new("map-price", content => Show(content, () => Ui.PushMenu("FE_RegionSelect"), () => Press("Region 1"), Collect)),
            new("map-price-far", content => Show(content, () => Ui.PushMenu("FE_RegionSelect"), () => Press("Region 2"), Collect)),
            new("map-trial", content => Show(
                    content,
                    () => Ui.PushMenu("FE_RegionSelect"),
                    () => Press("Region 1"),
                    () =>
                    {
                        Collect();
                        // Has to run before the map opens, so that a trial by advertisement can be
                        // offered when the region is pressed.
                        RewardedAdManager.Begin();
                    }
                )),
            new("profile-records", content => Show(content, () => Ui.PushMenu("UGUIPlayerProfileScreen"), before: Discover)),
            new("profile-finds", content => Show(content, () => Ui.PushMenu("UGUIPlayerProfileScreen"), () => Press("收集册"), Discover)),
            new("profile-category", content =>
                Show(content, () => UGUIArtifactCategoryScreen.Open(CollectablesManager.Categories[0]), static () => { }, Discover)
            ),
            new("scroll-shop", content => Show(
                    content,
                    () => Ui.PushMenu("UGUIScrollStoreScreen"),
                    before: () =>
                    {
                        // Collect gives no scrolls, so the 38 are added here.
                        Collect();
                        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Scroll, 38, "picture");
                    }
                )),
            new("totem-complete", content => FromTitle(content, "Totem", () =>
                {
                    Progress();
                    Collect();
                    // The refresh comes before the counts are written, so that it cannot reset
                    // them.
                    DailyCollectablesManager.Instance.RefreshDailyCollectables();
                    var player = GameProfile.GetActiveUserData();
                    player.TotalTotemsCollectedInaDay = 6;
                    player.ExtraTotemsCollected = 1;
                    player.DCTotemBuffActivatedTime = Time.LocalNow;
                })),
            new("totem-character", content => FromTitle(content, "Totem", () =>
                {
                    Progress();
                    Collect();
                    // Scrolls are switched off and the order of characters is switched on with 23
                    // as its only entry. Both have to be done before the refresh below, which may
                    // read them.
                    ConfigData.Latest<ScrollsConfigdata>().IsEnabled = false;
                    (
                        ConfigData.Latest<DCCharacterRewardOrderConfigData>().isEnabled,
                        ConfigData.Latest<DCCharacterRewardOrderConfigData>().CharacterPriorityOrder
                    ) = (true, [23]);
                    DailyCollectablesManager.Instance.RefreshDailyCollectables();
                    (
                        GameProfile.GetActiveUserData().TotalTotemsCollectedInaDay,
                        GameProfile.GetActiveUserData().TotalTotemsCollectedForCharReward
                    ) = (5, 63);
                })),
            new("totem-dialog", content => FromTitle(content, "Totem", () =>
                {
                    Progress();
                    Collect();
                    // Refreshed first, then set to 3, so that the count of this view stands.
                    DailyCollectablesManager.Instance.RefreshDailyCollectables();
                    GameProfile.GetActiveUserData().TotalTotemsCollectedInaDay = 3;
                })),
            new("totem-locked", content =>
                FromTitle(content, "Totem", static () =>
                    GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1)
                )
            ),
            new("title-beginner", content =>
                Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    static () => World.Current.Find<ZPUIManager>()!.ActiveDialog?.OnBackButtonPressed(),
                    static () => GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1)
                )
            ),
            new("map-bought", BuyRegion),
            new("map-travel", content => Travel(content, 1)),
            new("map-travel-far", content => Travel(content, 2)),
            new("wardrobe-hats", content => Show(content, () => Ui.PushMenu("FE_CharacterSelect"), () => Press("帽子"), Collect)),
            new("wardrobe-pets", content => Show(content, () => Ui.PushMenu("FE_CharacterSelect"), () => Press("宠物"), Collect)),
            new("menu-signin", content => FromTitle(content, "SignIn", () =>
                {
                    Collect();
                    // Act and day are written together, so that the two signed days belong to the
                    // act "seven".
                    var progress = GameProfile.GetActiveUserData().SevenSign;
                    (progress.ActId, progress.SignedDayCount) = ("seven", 2);
                })),
            new("menu-mail", content => FromTitle(content, "Mail", Collect)),
            new("menu-letter", content => Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    () =>
                    {
                        // The mail dialog must be open when this press returns, because the next
                        // line looks for its first letter in the same step.
                        Press("Mail");
                        World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find("Mail-1")!.Get<Button>()!.Clicked!();
                    },
                    Collect
                )),
            new("menu-notices", content => FromTitle(content, "NoticeBoard", Progress)),
            new("welcome", content => Show(
                    content,
                    () => Ui.ResetToStartingMenu("FE_Title"),
                    static () => { },
                    static () =>
                    {
                        // KeepTitleFree is not called here, unlike in the other prepared views of
                        // the title, as it would skip the very welcome that is wanted.
                        GameProfile.GetActiveUserData().LastSilentGiveAwayIndex = 1;
                        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
                    }
                )),
            new("menu-award", content =>
                Show(
                    content,
                    () => Ui.PushMenu("FE_PostGame"),
                    () => GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 500, "picture")
                )
            ),
        ];

    /// <summary>A player who has played for some days.</summary>
    internal static void Progress()
    {
        // The refills have to come first, because the lines at the end write into the lists they
        // fill. Fewer than two active challenges or objectives would make those lines throw.
        var player = GameProfile.GetActiveUserData();
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
        NewDailyChallengeManager.RefillAwardedActiveChallenges(player);
        MissionsManager.RefillAwardedActiveMissions(player);
        ChallengeManager.UpdateExpiredChallenges(player);
        // Adds the challenge only to an empty list, so that a second call does not give the player
        // another one.
        if (player.FriendChallengesActive.Count == 0)
            ChallengeManager.AddFriendChallenge(player, "石头", 803_120, 1);
        player.ChallengeStarCount = 1;
        player.CurrentDailyStreak = 3;
        // Goes with the streak of 3: the last completion is dated now, so the streak has not
        // lapsed.
        player.LastDailyChallengeCompletionDateLocal = Time.LocalNow;
        // The first challenge is met in full, and the next one to a third, so that both states are
        // seen side by side. The values are taken from the targets and stay right when these
        // change.
        player.NewChallengeActive[0].EarnedStatValue = player.NewChallengeActive[0].StatValue;
        player.NewChallengeActive[1].EarnedStatValue = player.NewChallengeActive[1].StatValue / 3;
        player.objectivesEarned = [1, 2, 3, 4];
        // Half the target, for an objective that is under way. The four ids above count as earned.
        player.objectivesActive[1].EarnedStatValue = player.objectivesActive[1].StatValue / 2;
    }

    /// <summary>A player who has won hats and pets, and wears some of them.</summary>
    internal static void Collect()
    {
        // Adds to what the profile holds, so a second call gives the money twice. Discover and the
        // board views build on it.
        var player = GameProfile.GetActiveUserData();
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEProgress = FTUEProgress.Completed;
        player.AwardCurrency(RewardType.Coins, 12_380, "picture");
        player.AwardCurrency(RewardType.Gems, 74, "picture");
        // Only some numbers are unlocked, so that owned and locked wares appear together. The
        // lists must go on containing hat 10 and pet 3, which are put on below.
        foreach (int hat in (int[])[1, 4, 7, 9, 10, 12])
            player.UnlockAttachment(hat);
        foreach (int pet in (int[])[2, 3, 5, 6, 7, 8])
            player.UnlockPet(pet);
        // Put on after the unlocking, so that the player wears only what he owns.
        player.EquipAttachment(10);
        player.EquipPet(3);
        player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.HighScore, 128_450);
    }

    /// <summary>A player whose numbers are as long as they get.</summary>
    static void Hoard()
    {
        // The amounts have eight digits, to show whether the longest numbers still fit their
        // places.
        var player = GameProfile.GetActiveUserData();
        player.AwardCurrency(RewardType.Coins, 98_765_432, "picture");
        player.AwardCurrency(RewardType.Gems, 12_345_678, "picture");
        // Score, coins and distance go in as one finished session, so the records grow long as
        // well as the purse.
        GameProfile.SharedInstance.UpdateStatsForSession(88_888_888, 2_345_678, 45_678, 0, 3_456_789, false, 0);
        KeepTitleFree();
    }

    /// <summary>Neither a welcome nor an offer opens over the title.</summary>
    internal static void KeepTitleFree()
    {
        // Skips the welcome, then marks each deal in the store as seen. It has to run before the
        // title opens, and after changes to the player that could bring up a new deal.
        UIWelcomeScreen.Skip();
        foreach (var item in ZPKorvexStoreManager.Instance.GetDealStoreItems())
            item.ProcessHasSeenDeal();
    }

    /// <summary>A player who has found some things, and all of one kind.</summary>
    static void Discover()
    {
        // Collect goes first, so that the profile has money and a high score besides its finds.
        Collect();
        var player = GameProfile.GetActiveUserData();
        // The first four things are found 1, 2, 3 and 1 times. After them i % 3 % 2 is 1 only
        // where i % 3 is 1, so 4 and 7 are found once and 5 and 6 not at all: one in three. This
        // way the pages show single, repeated and missing finds.
        foreach (var (i, thing) in CollectablesManager.Collectables.Index())
            for (int n = 0; n < (i < 4 ? 1 + i % 3 : i % 3 % 2); n++)
                player.FoundCollectable(thing.Id);
    }

    /// <summary>
    /// Finds a button by the name of its object in the active menu and calls its handler without a
    /// touch. A missing menu or button throws, but a button without a handler does nothing. Some
    /// names are visible labels, so a changed text can break a view.
    /// </summary>
    internal static void Press(string button) =>
        World.Current.Find<ZPUIManager>()!.ActiveMenu!.Object.Find(button)!.Get<Button>()!.Clicked?.Invoke();

    static IEnumerator<Wait> BuyRegion(string content)
    {
        // Collect supplies the money before the map opens, and the region is selected as the last
        // act of Show.
        for (
            var steps = Show(content, static () => Ui.PushMenu("FE_RegionSelect"), static () => Press("Region 1"), Collect);
            steps.MoveNext();

        )
            yield return steps.Current;
        Press("Deed");
        // Short on purpose of the 0.5 seconds that Travel waits at the same point, so the purchase
        // is seen while it is fresh.
        yield return Wait.Seconds(0.35f);
    }

    /// <summary>Buys the way to a region, and goes there.</summary>
    static IEnumerator<Wait> Travel(string content, int region)
    {
        // The region's number does two jobs: it names the button, as in "Region 2", and is
        // compared with the stage's region at the end. The 50,000 coins are there before the map
        // opens, so that the purchase can go through.
        for (
            var steps = Show(
                content,
                () => Ui.PushMenu("FE_RegionSelect"),
                () => Press("Region " + region),
                () => GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 50_000, "picture")
            );
            steps.MoveNext();

        )
            yield return steps.Current;
        // The same button is used twice: this press buys the way, the second one sets out.
        Press("Deed");
        yield return Wait.Seconds(0.5f);
        // Must wait for the purchase to settle, as the button changes its meaning with it.
        Press("Deed");
        // RunnerGame is read anew at each test and may be null on the way. Both conditions are
        // needed: the old stage can be ready too, but in another region.
        yield return Wait.Until(() =>
            ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState, Stage.GameRegionID: var here } && here == region
        );
        // Gives the picture time to settle after the arrival.
        yield return Wait.Seconds(2);
    }

    /// <summary>What a button of the title opens.</summary>
    static IEnumerator<Wait> FromTitle(string content, string button, Action before) =>
        Show(
            content,
            static () => Ui.ResetToStartingMenu("FE_Title"),
            () => Press(button),
            () =>
            {
                // Runs the caller's changes first and clears the title last, so that an offer they
                // bring about is marked as seen too.
                before();
                KeepTitleFree();
            }
        );

    /// <summary>
    /// Note the order: the optional steps are listed as then and before, but before runs first. As
    /// an iterator it does nothing until its first step is drawn, and its actions run between the
    /// waits.
    /// </summary>
    internal static IEnumerator<Wait> Show(string content, Action open, Action? then = null, Action? before = null)
    {
        // Must come first, since the profile, the menus and the runner's game are used only after
        // the wait that follows.
        GameStart.Begin(content, Seed);
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState });
        yield return Wait.Seconds(0.2f);
        // The notice board has its own view, and must not open here.
        ZPAlertManager.Current.NoticeBoardAutoOpenedOnceOnLaunch = true;
        // The explanations of the screens have their own views, too.
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEProgress = FTUEProgress.Completed;
        // Runs after the two settings above, so a view can overrule them, and before the menu
        // opens, so that the menu is built from the prepared player.
        before?.Invoke();
        open();
        yield return Wait.Seconds(0.8f);
        // Without a third action the view ends here. An empty one is not null and still earns the
        // further 0.8 seconds and the 100 frames, which is why some views of the title pass it.
        if (then is null)
            yield break;
        // Comes after the pause, so that the menu has opened and its buttons can be found.
        then();
        yield return Wait.Seconds(0.8f);
        // Menus wait for content, which opens in real time: ticks without pictures would be over before.
        for (int i = 0; i < 100; i++)
            yield return Wait.Frame;
    }
}
