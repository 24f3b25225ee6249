/*
 * Builds the configuration lines for features, runners, hats, pets, introductions, notices, season
 * offers and support codes, which callers read through one property. Feature names and the recipes
 * of Runners, Hats and Pets are projected into a line apiece, while the remaining lines are
 * written out in place. Small helpers shape the entries that repeat: Opens and Explain for
 * introductions, Rival for the leaderboard and Notice for popups. OffersRegion takes a finished
 * notice and adds its condition and region to that same object. The two season dates are shared by
 * the coin gift and the welcome screen.
 */
namespace Content;

/// <summary>Who runs, what new players are shown, and how the game speaks to all of them.</summary>
static class PlayerLines
{
    /// <summary>
    /// Both count seconds: 10 × 60 = 600 and 24 × 60 × 60 = 86400.
    /// </summary>
    const int TenMinutes = 600,
        Day = 86400;

    /// <summary>Features that this edition has, and those that it lacks.</summary>
    static readonly string[] _on = ["ObjectiveHUD", "SMUI", "RewardedAd", "ZPIapStore", "CF", "ZPGameServices", "ZPSharing"],
        _off = ["DeviceConfig", "PostGameCleanUp"];

    /// <summary>
    /// The gift of coins and the welcome screen read this same pair, so a change here moves both
    /// together. Both values are midnight and carry no time zone (DateTimeKind.Unspecified). The
    /// span is 31 + 31 + 28 = 90 days, and the end is the first moment of its day, not the last.
    /// </summary>
    static readonly DateTime _seasonStart = new(2026, 12, 1),
        _seasonEnd = new(2027, 3, 1);

    /// <summary>
    /// Evaluated anew on each read, so the list is built again every time. Every recipe must have
    /// its Info by then, since the "!" only silences the compiler. A name in _off gets a
    /// DisabledRequirements with a minimum app version of 0.1, which any version from 0.1 up
    /// reaches; a name in _on gets no requirements, and a name in both arrays would yield two
    /// lines. Runners with a parent still get a bundle line but are left out of DisplayOrder, which
    /// otherwise follows the order of Runners.Recipes. The modules open after 2, 3, 4, 6 and 8
    /// runs, all below the RunThreshold of 10.
    /// </summary>
    public static IEnumerable<ConfigData> All =>
        [
            .. _on.Select(name => new FeatureStateConfigData { FeatureName = name }),
            .. _off.Select(name => new FeatureStateConfigData
            {
                FeatureName = name,
                DisabledRequirements = new() { SystemRequirements = new() { MinAppVersion = new(0, 1) } },
            }),
            .. Runners.Recipes.Select(runner => WorldLines.Line<CharacterBundleConfigData>(runner.Info!)),
            .. Hats.Recipes.Select(hat => WorldLines.Line<CharacterAttachmentBundleConfigData>(hat.Info!)),
            .. Pets.Recipes.Select(pet => WorldLines.Line<CharacterPetBundleConfigData>(pet.Info!)),
            new CharacterDisplayOrderConfigData
            {
                DisplayOrder =
                [
                    .. Runners
                        .Recipes.Select(runner => (CharacterDataBundleInfo)runner.Info!)
                        .Where(info => info.ParentID == CharacterData.NO_PARENT_ID)
                        .Select(info => info.CharacterID),
                ],
            },
            new FTUEConfigData { IsEnabled = true },
            new FTUECohortConfigData { RunsCountForFTUE_Cohort = 5 },
            new ModuleBasedFTUEConfigData
            {
                IsEnabled = true,
                RunThreshold = 10,
                SecTextRunCap = 2,
                Modules =
                [
                    Opens(FTUEModule.Objectives, 2, "等级任务", "等级任务已开启！"),
                    Opens(FTUEModule.Perks, 3, "药水", "送你一瓶药水，下次路上试试。"),
                    Opens(FTUEModule.DailyChallenges, 4, "挑战", "每日挑战已开启！"),
                    Opens(FTUEModule.DCM, 6, "图腾", "今日图腾已开启！"),
                    Opens(FTUEModule.GlobalChallenges, 8, "全球挑战", "全球挑战已开启！", "再跑{0}局，就能参加全球挑战。"),
                ],
            },
            new ScreenBasedFTUEConfigData
            {
                IsEnabled = true,
                Screens =
                [
                    Explain(FTUEScreen.DailyChallenges, "每日挑战", "每天有三个新挑战，每完成一个得一颗星。星越多，第二天的宝箱越好。"),
                    Explain(FTUEScreen.WeeklyChallenges, "每周挑战", "更费力气，奖励也更多。每周日换一批。"),
                    Explain(FTUEScreen.GlobalChallenges, "全球挑战", "限时限地，谁都能跑。登得越高，奖励越好。"),
                    Explain(FTUEScreen.Objectives, "等级任务", "完成等级任务就能升级，等级越高，得分倍数越大。"),
                    Explain(FTUEScreen.Upgrades, "能力", "用金币学会的能力永远有效，每个角色都能用。"),
                    Explain(FTUEScreen.PowerUps, "技能", "能量槽满了就能放技能。挑一种顺手的。"),
                    Explain(FTUEScreen.Perks, "药水", "一次能带两种药水。有的救你一命，有的帮你捡金币。"),
                    Explain(FTUEScreen.Runner, "角色", "点一下就能换人。帽子和宠物不只好看，各有各的本领。"),
                    Explain(FTUEScreen.Maps, "地图", "旅途才刚开始。用金币打通前方的路，每个地方都有自己的风景和机关。"),
                    Explain(FTUEScreen.Artifacts, "收集册", "宝箱里找到的东西都在这里。多出来的可以换金币，集齐一组送一顶帽子。"),
                    Explain(FTUEScreen.DailyTotems, "今日图腾", $"每天在路上找齐五个图腾，\n就有{RewardLines.TotemMinutes}分钟的加成。"),
                ],
            },
            new PrivacyConfigData
            {
                PrivacyConfigInfo =
                {
                    MainConsentFlowGroups = [KorvexConsentGroup.Age, KorvexConsentGroup.GameServices, KorvexConsentGroup.Ads],
                },
            },
            new CrashlyticsCaptureConfigData
            {
                ActiveEvents =
                [
                    "StartOfRun",
                    "RunnerDeath",
                    "EndOfRun",
                    "QuitRun",
                    "DialogOpen",
                    "RewardOpen",
                    "ButtonClicked",
                    "BundleLoadFailed",
                    "ApplicationPause",
                    "ApplicationResume",
                ],
            },
            new PrivacyFlowConfigData { InformReconsentEnabled = true, ShowUnderAgeInfo = true },
            new PromoConfigData
            {
                NoticeBoardSystemEnabled = true,
                CooldownOnInstallDuration = Day,
                AlertQueueCooldowns = { [PromoConfigData.GlobalCooldown] = new(TenMinutes) },
            },
            new SocialLeaderboardConfigData
            {
                IsEnabled = true,
                RivalsPractise = true,
                DefaultLeaderboardList =
                [
                    Rival("风行者", 20_418_300),
                    Rival("阿月", 11_187_460),
                    Rival("石头", 6_031_200),
                    Rival("小燕", 3_196_750),
                    Rival("老周", 1_601_940),
                    Rival("青竹", 798_630),
                    Rival("豆豆", 349_280),
                    Rival("阿福", 141_370),
                    Rival("米拉", 44_860),
                    Rival("小虎", 8_240),
                ],
            },
            // Numbers of notices rise with each new one, and lie above those of all other lines.
            OffersRegion(
                RegionHuds.Frost,
                Notice(1001, "霜岭长垣", "风雪停了，北方露出一道城墙。\n攒够金币，就能去看看。", "看地图", "FE_RegionSelect")
            ),
            Notice(
                1002,
                "帽子和宠物",
                "不只是好看。每顶帽子、每只宠物，都有自己的本领。打开宝箱，就可能遇见。",
                "去看看",
                "FE_CharacterSelect"
            ),
            // The season's gift of coins comes without a message; the season's welcome leads to what is new.
            new CrossPromoConfigData
            {
                featureIndex = 1,
                IsEnabled = true,
                crossPromoGiveAwayList = [new() { Type = RewardType.Coins, Value = 300 }],
                StartDate = _seasonStart,
                EndDate = _seasonEnd,
            },
            new WelcomeScreenConfigData
            {
                ButtonSize = WelcomeScreenButtonSize.Medium,
                StartDate = _seasonStart,
                ExpirationDate = _seasonEnd,
                ButtonInfos =
                [
                    new()
                    {
                        // Leads to the same screen, with the same "RegionId" key and region, as
                        // notice 1001, so a renamed screen or key must change in both places.
                        // Unlike that notice, this button is given no condition about owning the
                        // region.
                        ScreenName = "FE_RegionSelect",
                        ScreenData = new() { ["RegionId"] = RegionHuds.Frost },
                        TextureName = "frost.png",
                        FallbackText = "去霜岭长垣过冬",
                    },
                    new()
                    {
                        ScreenName = "FE_Challenges",
                        ScreenData = new() { ["ChallengesTabType"] = "Daily" },
                        TextureName = "terrace.png",
                        FallbackText = "看看今日挑战",
                    },
                ],
            },
            new SupportConfigData
            {
                IsSupportEnabled = true,
                CurrentSupportCodes = new()
                {
                    [ZPSupportManager.GetEncodedValue("CACHE")] = ZPSupportCodeType.ClearCache,
                    [ZPSupportManager.GetEncodedValue("PROMO")] = ZPSupportCodeType.ForcePromo,
                    [ZPSupportManager.GetEncodedValue("REFUND")] = ZPSupportCodeType.RequestReimbursements,
                },
            },
            new PostGameNoAdsPopupConfigData
            {
                initialAdAmountForPopup = 5,
                cooldownAdAmountForPopup = 10,
                popupsPerUpdate = 3,
            },
        ];

    /// <summary>
    /// Makes an unconditional popup line; OffersRegion can wrap the result to add a condition. The
    /// id is stored without any check, so keeping it unique is up to the caller.
    /// </summary>
    static PromoPopupConfigData Notice(int id, string title, string text, string action, string screen, bool isEnabled = true)
    {
        PromoPopupConfigData line = new();
        // The line must come with its AlertData already made, because nothing here assigns one and
        // null would throw at the next statement. The values are set through this reference and
        // only the line is returned, so AlertData has to be a shared object and not a copy.
        var promo = line.AlertData;
        promo.ID = id;
        promo.IsEnabled = isEnabled;
        promo.Title = title;
        promo.Desc = text;
        promo.ActionButtonText = action;
        promo.DismissButtonText = "知道了";
        // The screen is a plain string that the compiler can't check, such as "FE_RegionSelect" or
        // "FE_CharacterSelect".
        promo.SceneName = screen;
        return line;
    }

    /// <summary>Offers a region, but not to players who own it.</summary>
    static PromoPopupConfigData OffersRegion(int region, PromoPopupConfigData line)
    {
        // Expects a line that Notice has already filled: its ID, texts and screen stay as they
        // were, and only the condition and the region are added.
        var promo = line.AlertData;
        (promo.ConditionalAlert, promo.AlertConditionType) = (true, Alert_ZPCrossPromo.ConditionalAlertType.HideIfPurchased);
        // One chained assignment puts the same number under "RegionId" in both places, so the item
        // that the condition concerns and the screen that opens can't name different regions. Both
        // must exist already, as they are only indexed here.
        promo.ItemData["RegionId"] = promo.SceneData["RegionId"] = region;
        // The same object that came in, changed, so the call can stand directly in the list around
        // Notice.
        return line;
    }

    /// <summary>
    /// Gives a screen exactly one page, so a longer explanation needs either a line break in its
    /// text, as the totems have, or a second entry in Pages. The totem text takes its minutes from
    /// RewardLines.TotemMinutes and so follows that value when it changes.
    /// </summary>
    static FTUEScreenData Explain(FTUEScreen screen, string title, string text) =>
        new()
        {
            ScreenName = screen,
            Title = title,
            Pages = [new() { Message = text }],
        };

    /// <param name="runs">After this many, the feature is introduced.</param>
    /// <param name="locked">Stands in its place before, with {0} for the runs that are left; null for what the game says.</param>
    static FTUEModuleData Opens(FTUEModule module, int runs, string button, string text, string? locked = null) =>
        new()
        {
            ModuleName = module,
            IsModuleEnabled = true,
            RunsRequirement = runs,
            TriggerType = PostGameFTUETriggerType.Tooltip,
            ButtonName = button,
            TooltipMessage = text,
            PrimaryText = locked,
        };

    /// <summary>
    /// Nothing here sorts the rivals: they stand in the order in which the list names them, now
    /// from 20,418,300 down to 8,240. A new one belongs at the place its score gives it if that
    /// order is to hold.
    /// </summary>
    static DefaultLeaderboardData Rival(string name, long score) => new() { Name = name, Score = score };
}
