/*
 * Builds the views that show the reward dialog, the missions menu and the return of an absent
 * player, each at a chosen moment. The reward views go through Open, which prepares a profile,
 * brings up the title menu, opens the dialog with a list of rewards and then plays timed steps of
 * waiting and pressing. The missions and win-back views call MenuViews.Show directly, with profile
 * changes of their own. A view holds only a name and a lambda, so building the list prepares
 * nothing. The reward lists are static and shared between views, and the larger ones are built
 * from the smaller.
 */
using Zephyrine;

namespace Studio;

/// <summary>Chests and what comes out of them, moment by moment.</summary>
static class RewardViews
{
    /// <summary>
    /// Seven rewards, spread into _many, which is spread into _most. With one mission key, three
    /// coin rewards and three global ones, _many holds 14, and 20 more make 34 in _most, so an
    /// entry added here lengthens all three. Static initializers run from top to bottom: this field
    /// has to stay above _many, and _many above _most, or the spread would meet a null list and
    /// throw.
    /// </summary>
    static readonly List<RewardData> _finds =
    [
        new()
        {
            Type = RewardType.Coins,
            Value = 1500,
            AwardedFor = RewardData.Reason.Objective,
            Note = "已完成 初次上路",
        },
        new()
        {
            Type = RewardType.Gems,
            Value = 3,
            AwardedFor = RewardData.Reason.Level,
            Note = "已达到等级 3!",
        },
        new()
        {
            Type = RewardType.Artifact,
            Value = 1,
            AwardedFor = RewardData.Reason.Pickup,
            Note = "已收集 1/6 茶具 项!",
        },
        new()
        {
            Type = RewardType.Artifact,
            Value = 1,
            AwardedFor = RewardData.Reason.Pickup,
        },
        new()
        {
            Type = RewardType.TokenCharacter,
            SubValue = 6,
            Value = 2,
            AwardedFor = RewardData.Reason.Pickup,
        },
        new()
        {
            Type = RewardType.ChallengeStar,
            Value = 1,
            SubValue = 0,
            AwardedFor = RewardData.Reason.NewChallenge,
        },
        new()
        {
            Type = RewardType.Coins,
            Value = 150,
            AwardedFor = RewardData.Reason.NewChallenge,
            Note = "放低身段 滑动30次",
        },
    ];

    /// <summary>
    /// The order matters: two views take _chest[2..], which leaves out the first two entries and
    /// keeps the two duplicates, coins for an attachment and gems for a pet. Put new ordinary
    /// rewards before those two only if the index in the slices moves along.
    /// </summary>
    static readonly List<RewardData> _chest =
    [
        new()
        {
            Type = RewardType.Coins,
            Value = 2000,
            Title = "金币!",
        },
        new()
        {
            Type = RewardType.Potion,
            SubValue = (int)EPotiontype.PhoenixWings,
            Value = 2,
        },
        new()
        {
            Type = RewardType.Coins,
            Value = 400,
            AwardedFor = RewardData.Reason.DuplicateItem,
            ExtraDataType = RewardType.Attachment,
            ExtraData = 7,
        },
        new()
        {
            Type = RewardType.Gems,
            Value = 8,
            AwardedFor = RewardData.Reason.DuplicateItem,
            ExtraDataType = RewardType.Pet,
            ExtraData = 2,
        },
    ];

    /// <summary>A good run in the middle of a region challenge.</summary>
    static readonly List<RewardData> _many =
    [
        .. _finds,
        new()
        {
            Type = RewardType.MissionKey,
            Value = 1,
            AwardedFor = RewardData.Reason.Mission,
        },
        .. new[] { 100, 150, 800 }.Select(static coins => new RewardData
        {
            Type = RewardType.Coins,
            Value = coins,
            AwardedFor = RewardData.Reason.NewChallenge,
        }),
        .. new[] { RewardType.Coins, RewardType.Scroll, RewardType.Gems }.Select(static type => new RewardData
        {
            Type = type,
            Value = 9,
            AwardedFor = RewardData.Reason.GlobalChallenge,
        }),
    ];

    /// <summary>After days in which nobody has looked what there is to win, a run completes all of it.</summary>
    static readonly List<RewardData> _most =
    [
        .. _many,
        .. Enumerable
            .Range(0, 20)
            .Select(static i => new RewardData
            {
                Type = RewardType.Coins,
                Value = 100 + 10 * i,
                AwardedFor = i < 10 ? RewardData.Reason.NewChallenge : RewardData.Reason.Challenge,
            }),
    ];

    /// <summary>
    /// Each read builds a new list, but the lambdas run only when a view is played. The pairs at
    /// the end of a call read as "wait, then press": (1.2f, "Anywhere"), (0.42f, null) waits 1.2
    /// seconds, presses Anywhere, waits 0.42 seconds more and presses nothing. Views that share
    /// their rewards and first press therefore differ only in how long after it they stop, and a
    /// null press in the last pair leaves the dialog as it is then.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("reward-falls", content => Open(content, _finds, ContainerType.Chest, (0.25f, null))),
            new("reward-waits", content => Open(content, _finds, ContainerType.ChestSilver, (1.2f, null))),
            new("reward-bursts", content => Open(content, _finds, ContainerType.ChestGold, (1.2f, "Anywhere"), (0.42f, null))),
            new("reward-flies", content => Open(content, _finds, ContainerType.ChestBronze, (1.2f, "Anywhere"), (1.2f, null))),
            new("reward-grid", content => Open(content, _finds, ContainerType.Chest, (1.2f, "Anywhere"), (5, null))),
            new("reward-many", content =>
                Open(content, _many, ContainerType.ChestGold, (1.2f, "Anywhere"), (8, "Equip"), (1, "Equip"), (3, null))
            ),
            // More than fits at the least size.
            new("reward-most", content =>
                Open(content, _most, ContainerType.ChestGold, (1.2f, "Anywhere"), (10, "Equip"), (1, "Equip"), (4, null))
            ),
            new("reward-details", content => Open(content, _finds, ContainerType.Chest, (1.2f, "Anywhere"), (5, "Toggle"), (0.3f, null))),
            new("reward-duplicates", content => Open(content, _chest, ContainerType.Chest, (1.2f, "Anywhere"), (3.4f, null))),
            new("reward-converted", content => Open(
                    content,
                    [
                        .. _chest[2..],
                        new()
                        {
                            Type = RewardType.ScoreMultiplier,
                            Value = 3,
                            AwardedFor = RewardData.Reason.Objective,
                        },
                    ],
                    ContainerType.Chest,
                    (1.2f, "Anywhere"),
                    (3, "Convert"),
                    (4, null)
                )),
            new("reward-single", content =>
                Open(content, [new() { Type = RewardType.Gems, Value = 8 }], ContainerType.ChestGold, (1.2f, "Anywhere"), (3, null))
            ),
            new("reward-pair", content => Open(content, _chest[2..], ContainerType.Chest, (1.2f, "Anywhere"), (3, "Convert"), (4, null))),
            new("reward-character", content =>
                Open(content, [new() { Type = RewardType.Character, Value = 3 }], ContainerType.Chest, (1.2f, "Anywhere"), (4, null))
            ),
            new("reward-tokens", content => Open(
                    content,
                    [
                        new()
                        {
                            // The 21 is the same number for which Open gives the profile 12 tokens
                            // beforehand, so this view starts from a player who already has some.
                            // Change the two together.
                            Type = RewardType.TokenCharacter,
                            SubValue = 21,
                            Value = 2,
                            AwardedFor = RewardData.Reason.Pickup,
                        },
                    ],
                    ContainerType.Chest,
                    (1.2f, "Anywhere"),
                    (4, null)
                )),
            new("reward-hat", content =>
                Open(content, [new() { Type = RewardType.Attachment, Value = 7 }], ContainerType.Chest, (1.2f, "Anywhere"), (4, null))
            ),
            new("reward-pet", content =>
                Open(content, [new() { Type = RewardType.Pet, Value = 2 }], ContainerType.Chest, (1.2f, "Anywhere"), (4, null))
            ),
            new("reward-power", content =>
                Open(content, [new() { Type = RewardType.Power, Value = 2 }], ContainerType.Chest, (1.2f, "Anywhere"), (4, null))
            ),
            new("missions", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Missions"),
                    static () => { },
                    () =>
                    {
                        MenuViews.Progress();
                        MenuViews.Collect();
                        var player = GameProfile.GetActiveUserData();
                        // The refill comes before the edits below, so that they land on the
                        // missions that are active after it. Entries 0 and 1 must exist by then:
                        // the first is set to a third of its StatValue, the second to the whole of
                        // it and marked as awarded, which gives one mission under way and one
                        // done.
                        MissionsManager.RefillAwardedActiveMissions(player);
                        (player.MissionKeyCount, player.MissionsActive[0].EarnedStatValue) = (2, player.MissionsActive[0].StatValue / 3);
                        (player.MissionsActive[1].EarnedStatValue, player.MissionsActive[1].Awarded) = (
                            player.MissionsActive[1].StatValue,
                            true
                        );
                    }
                )),
            new("missions-chest", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.PushMenu("FE_Missions"),
                    static () => { },
                    () =>
                    {
                        // The key count is set last, so nothing these two calls do to the profile
                        // can replace the 7.
                        MenuViews.Progress();
                        MenuViews.Collect();
                        GameProfile.GetActiveUserData().MissionKeyCount = 7;
                    }
                )),
            new("winback", content =>
                MenuViews.Show(content, () => MenuViews.Ui.ResetToStartingMenu("FE_Title"), static () => { }, ComeBack)
            ),
            new("winback-title", content => MenuViews.Show(
                    content,
                    () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    static () => { },
                    static () =>
                    {
                        // The order counts: the absence has to be in the profile before the
                        // rewards are given, and the flag is cleared after that, so that it ends
                        // up false whatever the award does to it.
                        ComeBack();
                        WinBackManager.AwardWinBackRewards();
                        GameProfile.GetActiveUserData().ShowWBRewardsOnLaunch = false;
                    }
                )),
        ];

    /// <summary>A player who was away for a week and a half.</summary>
    static void ComeBack()
    {
        // The launch time is moved back only after both calls, so they cannot overwrite it. It is
        // reckoned from the game's own local clock, so the absence is ten days whenever the view
        // is played.
        MenuViews.Progress();
        MenuViews.Collect();
        GameProfile.GetActiveUserData().LastLaunchTime = Time.LocalNow.AddDays(-10);
    }

    /// <param name="steps">Seconds to wait, and what is pressed then.</param>
    static IEnumerator<Wait> Open(
        string content,
        List<RewardData> rewards,
        ContainerType look,
        params (float Seconds, string? Press)[] steps
    )
    {
        // An iterator cannot hand over to another in one statement, so this loop passes on each
        // Wait of Show until it has no more. The loop has no third part because MoveNext in the
        // condition does the advancing.
        for (
            var ready = MenuViews.Show(
                content,
                () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                before: () =>
                {
                    MenuViews.Progress();
                    MenuViews.Collect();
                    // Added after the two general calls, for the view that shows tokens of the
                    // same number 21. The other reward views get these tokens too, since they
                    // share this preparation.
                    GameProfile.GetActiveUserData().GiveTokens(RewardType.TokenCharacter, 21, 12, "picture");
                }
            );
            ready.MoveNext();

        )
            yield return ready.Current;
        // Opened only once Show has run out, so the title menu is there to carry the dialog.
        UGUIRewardDialogWidget.Open("任务奖励!", rewards, container: look);
        // After the last step, 60 more frames pass if there was more than one step and the last
        // wait was above 2 seconds. A view ending in (4, null) gets them, while one ending in
        // (0.42f, null) stops at once, since further frames would carry it past its moment.
        foreach (var (seconds, press) in steps)
        {
            yield return Wait.Seconds(seconds);
            // The dialog is looked up anew at each press, so a later step acts on whichever dialog
            // is active by then. A name that is not found there, or has no button, throws here
            // instead of being passed over.
            if (press is not null)
                World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find(press)!.Get<Button>()!.Press();
        }
        // Menus wait for content, which opens in real time: ticks without pictures would be over before.
        if (steps.Length > 1 && steps[^1].Seconds > 2)
            for (int i = 0; i < 60; i++)
                yield return Wait.Frame;
    }
}
