using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>The page of the region challenge: the one that is over and pays now, the one that runs, or the one that comes next.</summary>
public sealed class UGUIRegionChallengePage : Component
{
    const float HeadHeight = 178;

    UGUIRegionChallengeConstruct _map = null!;
    SceneObject _head = null!,
        _none = null!,
        _play = null!,
        _goalRow = null!,
        _overlay = null!;
    UGUILoadingBarController _loading = null!;
    HintCard _lock = null!;
    DateTime _due = DateTime.MaxValue;
    object? _told;

    /// <summary>The challenge that has had its first look.</summary>
    long? _revealed;

    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;
    static PlayerStats Player => GameProfile.GetActiveUserData();
    static IUISystemController? Ui => WorldInfo.UISystemController;

    /// <summary>The page is locked, and only tells what will open it.</summary>
    public bool IsLocked => _lock.Object.Active;

    /// <param name="top">Where the page begins below the upper edge.</param>
    public static UGUIRegionChallengePage Create(SceneObject body, float top, float width)
    {
        var page = body.Add<UGUIRegionChallengePage>();
        page._head = Kit.Picture(body, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, HeadHeight), "Head").Object;
        page._map = UGUIRegionChallengeConstruct.Create(body, Frame.Column(width, 214, HeadHeight + 12 - top));
        page._goalRow = Kit.Node(body, "NextGoal", Frame.At(Frame.Bottom, 0, 150, width, 60));
        var place = Frame.At(Frame.Bottom, 0, 30, 400, 112);
        page._play = Kit.Button(body, "Button_Green", place, "START", "Play", 58, page.PlayButtonClicked, "Play").Object;
        page._none = Kit.Text(body, "即将到来", Frame.At(Frame.Top, 0, top - 300, width - 60, 160), 40, Kit.Light, name: "None").Object;
        page._lock = HintCard.Create(body, width, top, 600);
        page._overlay = Kit.Picture(body, "Plate_Wood", Frame.At(Frame.Middle, 0, -40, 480, 170), "Travel").Object;
        Kit.Text(page._overlay, "正在前往……", Frame.Above(70, -22, 20), 44, Kit.Gold);
        page._loading = UGUILoadingBarController.Create(page._overlay, Frame.At(Frame.Bottom, 0, 36, 400, 34));
        page._overlay.Active = false;
        body.Add(new EachSecond(page.Look));
        return page;
    }

    /// <summary>Called when the player has turned to the page.</summary>
    public void OnBecameActive()
    {
        Challenges.Refresh();
        RegionChallengeDownloadManager.Instance.DownloadRegionChallenges();
        UpdatePage();
    }

    /// <summary>This device can run it, and has all that its runs need. That may still be on its way.</summary>
    static bool IsPlayable(RegionChallengeData? challenge) =>
        challenge is { FullRequirementsMet: true } && RegionChallengeDownloadManager.Instance.HasChallengeContentDownloaded(challenge.ID);

    /// <summary>All that the page depends on.</summary>
    static object State =>
        (
            Challenges.GetUnRewardedChallenge(),
            Challenges.GetFeatureChallenge(),
            (Challenges.GetFeatureChallenge() ?? Challenges.GetNextFeatureChallenge()) is { } shown
                ? (
                    shown,
                    IsPlayable(shown),
                    ZPWorldInfo.RegionMgr.GetRegionDisplayInfoByID(shown.Region),
                    Player.RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(shown.ID),
                    string.Join(' ', Enumerable.Range(0, shown.TierRewards.Count).Select(tier => shown.GetShownReward(tier)?.Value))
                )
                : default,
            FTUEManager.HasCompletedFTUEModule(FTUEModule.GlobalChallenges),
            FTUEManager.Runs
        );

    /// <summary>A challenge begins or ends, or its goals have grown, while somebody looks on.</summary>
    void Look()
    {
        if (Time.UtcNow > _due || !Equals(_told, State))
            OnBecameActive();
    }

    void UpdatePage()
    {
        // The page may have closed while its player still looked at his prizes.
        if (IsDestroyed)
            return;
        _told = State;
        _due = DateTime.MaxValue;
        StopSteps(nameof(Finish));
        var (over, running) = (Challenges.GetUnRewardedChallenge(), Challenges.GetFeatureChallenge());
        var shown = over ?? running ?? Challenges.GetNextFeatureChallenge();
        _lock.ShowLock(FTUEModule.GlobalChallenges, "Trophy");
        // A new configuration may shut the page, but keeps nothing back that was won before.
        _lock.Object.Active &= over is null;
        bool isPlayable = !IsLocked && IsPlayable(shown),
            isRunning = over is null && running is not null;
        _head.Active = _map.Object.Active = over is not null || isPlayable;
        _play.Active = _goalRow.Active = isRunning && isPlayable;
        _none.Active = !IsLocked && !_head.Active;
        if (IsLocked)
            return;
        if (_head.Active)
            ShowHead(shown!, isOver: over is not null, isRunning);
        if (over is not null)
            Run(Finish(over), nameof(Finish));
        else if (isRunning && !isPlayable)
            Refuse(running!);
        else if (isRunning)
            ShowRunning(running!);
        else if (_head.Active)
        {
            shown!.RefreshTiers();
            _map.Show(shown, 0);
        }
    }

    /// <param name="fall">Tells when the tier that the player has reached will be his no more.</param>
    void ShowHead(RegionChallengeData challenge, bool isOver, bool isRunning, string? fall = null)
    {
        string region = ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(challenge.Region, "缺少显示名")!;
        int earned = Player.RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(challenge.ID);
        string progress =
            isOver || isRunning ? (challenge.IsPerRun ? "最佳 " : "") + GoalTexts.Describe(challenge.ObjectiveData, earned) : "";
        var look = Kit.Gold with { Upper = Color.White, Lower = challenge.UIColors.TitleInside, Outline = challenge.UIColors.TitleOutline };
        (string, DateTime)? due =
            isRunning ? ("还剩 ", challenge.EndDate)
            : isOver ? null
            : ("即将到来 ", challenge.StartDate);
        _head.Show((challenge.Title, look, fall ?? $"{region} · {challenge.Subtitle}", progress, due), DrawHead);
    }

    static void DrawHead(
        SceneObject head,
        (string Title, Lettering Look, string Subtitle, string Progress, (string Text, DateTime Time)? Due) told
    )
    {
        Kit.Text(head, told.Title, Frame.Above(64, -14, 26), 54, told.Look, name: "Title");
        Kit.Text(head, told.Subtitle, Frame.Above(36, -80, 26), 28, Kit.Quiet, name: "Subtitle");
        Kit.Picture(head, "Clock", Frame.At(Frame.BottomLeft, 24, 14, 44, 44), "Clock");
        var time = Kit.Text(head, "已结束!", Frame.At(Frame.BottomLeft, 76, 16, 250, 40), 30, Kit.Quiet, Frame.Left, "Timer");
        if (told.Due is { } due)
            time.CountTo(due.Time, due.Text, kind: DateTimeKind.Utc);
        Kit.Text(head, told.Progress, Frame.At(Frame.BottomRight, -26, 16, 280, 40), 30, Kit.Quiet, Frame.Right, "Progress");
    }

    static void DrawGoal(SceneObject row, string text, RewardData? reward)
    {
        const float Widest = 380,
            Arrow = 44;
        // The goal swells away from the arrow.
        Frame place = new(Frame.Middle, Frame.Middle, Frame.Right, default, new(Widest, 46));
        var goal = Kit.Text(row, text, place, 34, Kit.Light, Frame.Right, "Goal");
        var prize = reward is not null
            ? UGUIRegionChallengeReward.Create(row, place with { Pivot = Frame.Left, Growth = new(60) }, reward, isFlat: true).Area
            : null;
        // It stands in the middle together with what it pays.
        float end = (MathF.Min(Widest, goal.NaturalWidth) - Arrow - (prize?.Size.X ?? 0)) / 2;
        goal.Object.Area!.Position = new(end, 0);
        Kit.Picture(row, "Next", Frame.At(Frame.Middle, end + Arrow / 2, 0, 36, 36), "Arrow");
        prize?.Position = new(end + Arrow, 0);
    }

    void ShowRunning(RegionChallengeData challenge)
    {
        _due = Time.UtcNow + challenge.RefreshTiers();
        var progress = Player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        progress.Set(Flags.Viewed, true);
        // A player who has not taken part looks at the first tier with a goal.
        int reached = RegionChallengeRewards.GetTierReached(challenge, progress),
            next = Math.Max(1, Math.Min(reached + 1, challenge.TopTier));
        _map.Show(challenge, progress.EarnedStatValue, passed: reached);
        int goal = challenge.CurrentTiers[next].TierGoalStatValue;
        _goalRow.Active = reached < challenge.TopTier;
        string text = GoalTexts.Describe(challenge.ObjectiveData, challenge.IsPerRun ? goal : goal - progress.EarnedStatValue);
        var reward = challenge.GetShownReward(next);
        _goalRow.Show((text, reward is null ? "" : RewardLook.TextOf(reward)), (row, _) => DrawGoal(row, text, reward));
        if (
            !challenge.InstantRewards
            && RegionChallengeScaleUpdater.GetTimeWhenPlayerTierProgressFalls(challenge, progress.EarnedStatValue) is { } fall
        )
            ShowHead(
                challenge,
                isOver: false,
                isRunning: true,
                $"目标还在涨，你的{challenge.CurrentTiers[reached].TierTitle}"
                    + (fall < challenge.EndDate ? $"守得到{fall.ToLocalTime():M月d日H时}" : "守不到最后")
            );
        RegionChallengeAlerts.ShowTierFall(challenge);
        bool isNew = !progress.Has(Flags.IntroSeen) && progress.EarnedStatValue == 0 && _revealed != challenge.ID;
        ShowTutorial(() =>
        {
            if (!isNew || !Object.ActiveInHierarchy)
                return;
            _revealed = challenge.ID;
            _map.Reveal(() =>
            {
                // Whoever leaves before its end sees it again at the next start.
                if (!Object.ActiveInHierarchy)
                    return;
                progress.Set(Flags.IntroSeen, true);
                ZPPersistentData.Instance.SetPendingSerialize();
                PointOut();
            });
        });
    }

    /// <summary>After the first look at all there is to win: what comes next, what it pays, and how long there is time.</summary>
    void PointOut()
    {
        Swell(_goalRow, "Goal", 1.3f, 0.5f);
        Swell(_goalRow, "Reward", 1.5f, 1.3f);
        Swell(_head, "Timer", 1.3f, 2.1f);

        static void Swell(SceneObject part, string name, float peak, float after)
        {
            if (part.Find(name) is { } thing)
                Kit.Swell(thing, peak, 0.8f).After(after);
        }
    }

    /// <param name="read">Called when nothing stands over the page any more.</param>
    static void ShowTutorial(Action read)
    {
        var profile = GameProfile.SharedInstance.ProfileData;
        // The page can explain itself: nobody has to read it before he looks.
        if (profile.HasSeenGCTutorial || FTUEManager.CanExplain(FTUEScreen.GlobalChallenges))
        {
            read();
            return;
        }
        profile.HasSeenGCTutorial = true;
        ZPPersistentData.Instance.SetPendingSerialize();
        Ui?.Tell("全球挑战!", "争夺赢得独家奖品的机会！", read: read, rightNow: false);
    }

    /// <summary>
    /// Tells why the player cannot run for the challenge: this device cannot run it, or not with this version of the game, or not yet.
    /// </summary>
    static void Refuse(RegionChallengeData challenge)
    {
        if (challenge.FullRequirementsMet)
        {
            RegionChallengeDownloadManager.Instance.DownloadContent(challenge.ID);
            return;
        }
        // The player knows of the challenge now, and need not be called again.
        Player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge).Set(Flags.Viewed, true);
        if (!challenge.RegionRequirementsMet)
            ErrorHandler.ContinueError(ErrorHandler.RegionChallengeGenericRegionNotSupportedError);
        else
            Ui?.Ask("Update Now", "You need to update the app to play this challenge.", "不 谢谢", "更新!", static () =>
                Links.Open(PlatformGameSettings.AppStoreURL)
            );
    }

    /// <summary>The runner climbs to where all his runs have brought him, and gets what waits there.</summary>
    IEnumerator<Wait> Finish(RegionChallengeData challenge)
    {
        challenge.RefreshTiers();
        var progress = Player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(challenge.ID)!;
        int reached = RegionChallengeRewards.GetTierReached(challenge, progress);
        _map.Show(challenge, 0);
        // A dialog would hide the climbing runner, so the climb waits for its end.
        do yield return Wait.RealSeconds(0.4f);
        while (Ui?.ActiveDialog is not null);
        Ui?.ShowFullScreenBlocker(true);
        try
        {
            Confetti.Burst(Object);
            // A tier that was paid stays the player's, even if its goal has grown past him since.
            _map.Show(challenge, Math.Max(progress.EarnedStatValue, challenge.CurrentTiers[reached].TierGoalStatValue), from: 0);
            yield return Wait.RealSeconds(UGUIRegionChallengeConstruct.ClimbSeconds);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.coinConfetti);
            Confetti.Burst(Object);
            _map.Cheer();
            yield return Wait.RealSeconds(UGUIRegionChallengeConstruct.CheerSeconds);
        }
        finally
        {
            Ui?.ShowFullScreenBlocker(false);
        }
        string title =
            reached > 0 ? Strings.Say("You Finished In The {0}", challenge.CurrentTiers[reached].TierTitle) : "Thanks For Playing";
        var rewards = RegionChallengeRewards.AwardChallenge(Player, challenge);
        // The next challenge waits until the player has looked at his prizes.
        _told = State;
        if (rewards.Count > 0)
            UGUIRewardDialogWidget.Open(title, rewards, UpdatePage);
        else
            Ui?.Tell(challenge.Title, title, read: UpdatePage);
    }

    // Starting

    /// <summary>Does nothing where there is nothing to play, or no longer.</summary>
    public void PlayButtonClicked()
    {
        Look();
        if (!_play.Active)
            return;
        if (!Player.IsNewPlayer())
            Start();
        else
            Ui?.Ask("新手引导?", "在开启全球挑战之前,请先完成新手引导", "否", "是", agreed: ZPMenu.StartUsualGame, declined: Start);

        void Start() => Run(Travel());
    }

    /// <summary>Begins a run for the challenge, in its region. On the way there nothing else can be begun; dialogs still tell what is wrong.</summary>
    IEnumerator<Wait> Travel()
    {
        var (track, challenge) = (TrackSystem.Instance!, Challenges.GetFeatureChallenge());
        var status = RegionChallengePlayStatus.Success;
        Cover(true);
        track.OnLoadProgress += _loading.OnLoadingProgress;
        try
        {
            yield return Wait.Seconds(0.1f);
            status = RegionChallengeHelper.PlayChallenge(challenge);
            Reports.Send(
                "GlobalChallengeStarted",
                [("Origin", "StartButton"), ("Status", status.ToString()), .. challenge is null ? [] : challenge.Describe()]
            );
            yield return Wait.Until(static () => !ZPWorldInfo.RunnerGame!.Stage.IsChangingRegion);
        }
        finally
        {
            track.OnLoadProgress -= _loading.OnLoadingProgress;
            Cover(false);
        }
        // The run has begun, or the game has said why it may not.
        if (status == RegionChallengePlayStatus.Success)
            yield break;
        if (status == RegionChallengePlayStatus.Locked)
            Ui?.Tell("已锁", $"您需要解锁 {ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(challenge!.Region, "缺少显示名")} 才能继续游玩.");
        else
            ErrorHandler.ContinueError(
                status switch
                {
                    RegionChallengePlayStatus.NoNetwork => ErrorHandler.NetworkGenericNetworkUnavailableError,
                    RegionChallengePlayStatus.MissingChallenge => ErrorHandler.RegionChallengeGenericMissingChallengeError,
                    _ => ErrorHandler.RegionChallengeGenericActivateFailedError,
                }
            );
        UpdatePage();
    }

    void Cover(bool isCovered)
    {
        _overlay.Active = isCovered;
        _loading.Initialize();
        Ui?.EnableDisableInputByShowingBlockerScreen(isCovered, nameof(UGUIRegionChallengePage), InputBlockType.BlockBackgroundInput);
    }
}
