namespace Zephyrine;

/// <summary>
/// What the last run brought, and the way into the next one, which is open from the first moment. The score stays above while
/// panels follow each other below; a tap shows what moves at once, the next one leads on.
/// </summary>
[Menu("FE_PostGame")]
public sealed class UGUIPostGameScreen : ZPMenu
{
    const float Width = 656,
        HeadTop = -120,
        HeadHeight = 220,
        ViewTop = HeadTop - HeadHeight - 12,
        ViewHeight = 720;
    const float Beside = 78;
    const float CountSeconds = 1.2f,
        TickGap = 0.08f,
        StampSeconds = 0.3f,
        StampStay = 0.7f,
        StampSize = 2.8f,
        StampTilt = 8;

    /// <summary>From the upper edge: on the corner of the score, and where it springs up.</summary>
    static readonly Vector2 _stampedAt = new(98 - Width / 2, HeadTop - 12),
        _stampRises = new(0, HeadTop - HeadHeight - 130);

    Label _score = null!,
        _coins = null!,
        _ending = null!,
        _scoreTitle = null!,
        _stamp = null!;
    Picture _portrait = null!;
    SceneObject _head = null!,
        _views = null!,
        _next = null!;
    Button _play = null!;
    SceneObject? _freeMap;
    UGUIPostGameView? _current;
    UGUIPostGameStatsView _stats = null!;
    Tween? _count;
    double _lastTick;
    int _ticks;
    bool _isSetUp,
        _hasReachedEnd,
        _isConcluded;

    protected override string Title => "得分";
    public override Control? Main => _play;

    static PostGameInfo Info => PostGameInfo.Last;

    protected override void Build(SceneObject page)
    {
        var anywhere = Kit.Node(page, "Anywhere", Frame.Fill());
        anywhere.Add(new Shade { Tint = Color.Clear });
        anywhere.Add(new Button { Clicked = LeadOn, Shrinks = false });
        anywhere.SiblingIndex = 0;
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head");
        card.CatchesTouches = false;
        var head = _head = card.Object;
        _portrait = Kit.Picture(head, "General_Relic", Frame.At(Frame.Left, 22, -12, 144, 148), "Portrait");
        _scoreTitle = Kit.Text(head, "得分", Frame.At(Frame.Top, Beside, -16, 300, 40), 32, Kit.Quiet, name: "ScoreTitle");
        _score = Kit.Text(head, "", Frame.At(Frame.Top, Beside, -54, 450, 96), 90, Kit.Gold, name: "Score");
        _score.EvenDigits = true;
        Kit.Picture(head, "Icon_Coin", Frame.At(Frame.BottomRight, -126, 12, 44, 44), "Coins");
        _coins = Kit.Text(head, "", Frame.At(Frame.BottomRight, -18, 12, 104, 44), 36, Kit.Light, Frame.Left, "CoinCount");
        _ending = Kit.Text(head, "", Frame.At(Frame.BottomLeft, 160, 12, 316, 36), 27, Kit.Quiet, name: "Ending");
        _views = Kit.Node(page, "Views", Frame.At(Frame.Top, 0, ViewTop, Width, ViewHeight));
        _next = Kit.Button(
            page,
            "Button_Blue",
            Frame.At(Frame.Bottom, 246, 190, 190, 78),
            icon: "Next",
            clicked: LeadOn,
            name: "Next"
        ).Object;
        _play = Kit.Button(page, "Button_Green", Frame.At(Frame.Bottom, 0, 44, 400, 132), "再跑一次", "Play", 58, RunAgain, "Play");
        MenuButton.Create(page, Frame.At(Frame.Bottom, -274, 47, 126, 126), "FE_Store", "Shop", "商店");
        AddRightButton(page);
        // Over all that stands on the page.
        _stamp = Kit.Text(page, "新纪录!", new(Frame.Top, Frame.Top, Frame.Middle, default, new(200, 70)), 48, Kit.Gold, name: "Stamp");
        _stamp.Object.Active = false;
    }

    /// <summary>Leads to the potions, or to the feature that the run has opened: a badge and a word tell of it, and nobody has to wait.</summary>
    void AddRightButton(SceneObject page)
    {
        var place = Frame.At(Frame.Bottom, 274, 47, 126, 126);
        if (FeatureNews.Opened(PostGameFTUETriggerType.Tooltip) is not { } opened || FeatureNews.Of(opened.ModuleName) is not { } feature)
        {
            if (PotionsManager.IsPotionsEnabled)
                MenuButton.Create(page, place, "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
            return;
        }
        SceneObject? note = null;
        MenuButton button = null!;
        button = MenuButton.Create(page, place, "Feature", feature.Icon, opened.ButtonName ?? feature.Title, () =>
        {
            button.News = 0;
            note?.Destroy();
            feature.Go();
        });
        button.News = 1;
        if (opened.TooltipMessage is not { Length: > 0 } message)
            return;
        note = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Bottom, 226, 179, 246, 70), "Tooltip").Object;
        // Beside it, the way on stays free.
        _next.Area!.Position = new(-8, _next.Area.Position.Y);
        var text = Kit.Text(note, message, Frame.Fill(14, 4, 14, 4), 25, Kit.Quiet, name: "Text");
        text.Wraps = true;
        Tween.To(text, 1, 1.05f, 0.6f, scale => note.LocalScale = new(scale)).With(Ease.InOutSine).Repeat(0, Loop.BackAndForth);
    }

    public override void OnActive()
    {
        base.OnActive();
        RealNameVerificationManager.Instance.CheckShiMing();
        if (_isSetUp)
            return;
        _isSetUp = true;
        ShowScore(ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new());
        SetupViews();
    }

    void ShowScore(GameStats run)
    {
        bool isBest = GameProfile.SharedInstance.IsBestScoreRecord;
        _scoreTitle.Text = isBest ? "最高分" : "得分";
        if (CharacterManager.RunningCharacterData?.Object.Get<CharacterDeathData>() is { } endings && run.DeathType != DeathTypes.None)
        {
            _ending.Text = endings.GetRandomMessage(run.DeathType) ?? "";
            _portrait.Sprite = endings.GetCharacterSpriteFromSpriteAtlas(run.DeathType);
        }
        (QuickAccessBar!.Coins.Unseen, QuickAccessBar.Gems.Unseen) = (Info.CoinsInChest, Info.GemsInChest);
        // They fly into it when they are counted.
        QuickAccessBar.Coins.Write(QuickAccessBar.Coins.Seen - run.CoinCountTotal);
        QuickAccessBar.Gems.Write(QuickAccessBar.Gems.Seen);
        _count = Tween
            .To(_score, 0, 1, CountSeconds, share =>
            {
                _score.Write((int)(run.Score * (double)share), "#,##0");
                _coins.Write((int)(run.CoinCountTotal * share), "#,##0");
                if (share >= 1 || Time.RealNow < _lastTick + TickGap)
                    return;
                _lastTick = Time.RealNow;
                AudioManager.Instance?.PlayFX(AudioManager.Effects.coin, 0.35f, CoinScale.PitchOf(_ticks++));
            })
            .With(Ease.OutQuad)
            .OnDone(() =>
            {
                Tween.To(_score, 1.15f, 1, StampSeconds, scale => _score.Object.LocalScale = new(scale)).With(Ease.OutBack);
                CoinFlight.Fly(Page, _coins.Object, QuickAccessBar.Coins, run.CoinCountTotal);
                if (isBest)
                    Celebrate();
            });
    }

    /// <summary>The word springs up in the middle, and then stamps itself onto the corner of the score.</summary>
    void Celebrate()
    {
        _stamp.Object.Active = true;
        Show(1, 0);
        Tween
            .To(_stamp, 0, 1, StampSeconds, size => Show(1, size))
            .With(Ease.OutBack)
            .OnDone(() => Tween.To(_stamp, 1, 0, StampSeconds, way => Show(way, 1)).With(Ease.InQuad).After(StampStay).OnDone(Hit));
        Confetti.Burst(Page);
        AudioManager.Instance?.Play(Noise.record, 1, 1);

        void Show(float way, float size)
        {
            _stamp.Object.Area!.Position = Vector2.Lerp(_stampedAt, _stampRises, way);
            _stamp.Object.LocalScale = new(size * float.Lerp(1, StampSize, way));
            _stamp.Object.LocalRotation = Space.FromAngles(0, 0, StampTilt * (1 - way));
        }

        void Hit()
        {
            Tween.To(_head, 1.05f, 1, StampSeconds, scale => _head.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cardFlip);
        }
    }

    /// <summary>Goals that came closer, what they paid, the place among the rivals, and the numbers of the run.</summary>
    void SetupViews()
    {
        var player = GameProfile.GetActiveUserData();
        bool hasRewards = UGUIPostGameArtifactView.GetRewards(Info).Count > 0;
        bool hasProgress =
            hasRewards
            || Info.CompletedObjectives.Count + Info.CompletedNewChallenges.Count + Info.CompletedChallenges.Count > 0
            || player.MadeProgressTowardsObjectivesThisRun();
        var objectives = Make<UGUIPostGameObjectivesView>();
        var toaster = Make<UGUIPostGameToasterView>();
        _stats = Make<UGUIPostGameStatsView>();
        (_stats.Objectives, _stats.Toaster) = (objectives, toaster);
        List<UGUIPostGameView> chain = LocalLeaderboard.IsEnabled ? [toaster, _stats] : [_stats];
        if (hasRewards)
            chain.Insert(0, Make<UGUIPostGameArtifactView>());
        if (hasProgress)
            chain.Insert(0, objectives);
        if (ZPWorldInfo.RunnerGame?.Challenge.Played is not null)
            chain.Insert(0, _stats.RegionChallenge = Make<UGUIPostGameRegionChallengeView>());
        foreach (var challenge in Info.CompletedChallenges)
        {
            if (challenge.ChallengeType != ChallengeType.GameCenter || !KorvexGameServicesManager.IsGameServiceAvailable)
                continue;
            var view = Make<UGUIPostGameSocialChallengeView>();
            view.SetData(challenge);
            chain.Insert(0, view);
        }
        for (int i = 1; i < chain.Count; i++)
            chain[i - 1].NextView = chain[i];
        _current = chain[0];
        _current.Appear(UGUIPostGameView.Direction.Right);
    }

    T Make<T>()
        where T : UGUIPostGameView, new()
    {
        var node = Kit.Node(_views, typeof(T).Name, Frame.Fill());
        node.Active = false;
        var view = node.Add<T>();
        view.Build();
        view.LedOn = next =>
        {
            _current = next;
            if (view is not UGUIPostGameArtifactView)
                return;
            // The player has seen what was in the chest. The last purse to ask comes first.
            QuickAccessBar!.Gems.Reveal();
            QuickAccessBar.Coins.Reveal();
        };
        view.FlyinFinished = Arrived;
        return view;
    }

    void Arrived(UGUIPostGameView view)
    {
        _next.Active = view != _stats;
        if (_freeMap is not null)
            _freeMap.Active = view == _stats;
        if (view != _stats || _hasReachedEnd)
            return;
        _hasReachedEnd = true;
        SetupFinalViewRegionChallengeCountdown();
    }

    /// <summary>What there is to say in the end waits for a player who looks at another page or a dialog meanwhile.</summary>
    protected override void Update()
    {
        if (!_hasReachedEnd || _isConcluded || !IsForemost)
            return;
        _isConcluded = true;
        Homecoming.AfterRun();
        OfferMap();
    }

    /// <summary>How long the next runs can still count for the challenge.</summary>
    void SetupFinalViewRegionChallengeCountdown()
    {
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not { } challenge || !challenge.IsActive(Time.UtcNow))
            return;
        Kit.Picture(Page, "Clock", Frame.At(Frame.Bottom, -304, 194, 40, 40), "Clock");
        Kit.Text(Page, "", Frame.At(Frame.Bottom, -96, 190, 360, 48), 32, Kit.Light, Frame.Left, "ChallengeCountdown")
            .Object.Add(new UGUIDigitalCountdownTimer { TimerLeadInText = "全球挑战还剩 ", ExpiredText = "已结束!" })
            .StartCountdownTimer(challenge.EndDate);
    }

    /// <summary>Points to the region that a video opens: not where the arrow stood, for whoever leafs on quickly.</summary>
    void OfferMap()
    {
        int region = RewardedAdManager.OfferedAfterRun;
        // A new feature has the stage for itself, and a challenge is not left for it.
        if (
            region < 0
            || region == Info.RegionID
            || FTUEManager.ActiveFTUEModuleTrigger != FTUEModule.Undefined
            || ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not null
        )
            return;
        _freeMap = Kit.Button(
            Page,
            "Button_Blue",
            Frame.At(Frame.Bottom, -100, 181, 440, 64),
            $"试跑{ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(region, "")}",
            "Video",
            36,
            static () => RewardedAdManager.OnRewardedMapButtonTapped("PostGame"),
            "FreeMap"
        ).Object;
    }

    void LeadOn()
    {
        if (_count is { IsLive: true } count)
            count.Finish();
        if (_current.Live() is not { } view || view.Hurry() || view == _stats)
            return;
        _next.Active = false;
        view.Disappear(UGUIPostGameView.Direction.Left);
    }

    static void RunAgain()
    {
        Reports.Send("ButtonClicked", ("Source", "PostGameStats_RunAgain"));
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is { } challenge)
            Reports.Send("GlobalChallengeRunAgain", challenge.Describe());
        // A new feature has the stage for itself.
        if (FTUEManager.ActiveFTUEModuleTrigger != FTUEModule.Undefined)
            ZPWorldInfo.RunnerGame?.StartGame();
        else if (!RewardedMapDialog.Offer())
            StartGame();
    }

    /// <summary>Asks the player's other devices for their save when the page closes, once.</summary>
    public bool ResolveWithCloudOnDisappear { get; set; }

    public override void OnInactive()
    {
        if (ResolveWithCloudOnDisappear)
            ZPPersistentData.Instance.SetPendingCloudResolve(inSaveToCloud: true);
        ResolveWithCloudOnDisappear = false;
        base.OnInactive();
    }

    public override void OnBackButtonPressed()
    {
        // From a panel that was opened once more back to the last one.
        if (_hasReachedEnd && (_current != _stats || _stats.Hurry()))
        {
            LeadOn();
            return;
        }
        // One that is over cannot be resumed, and on the title its prize waits.
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is not { } challenge || !challenge.IsActive(Time.UtcNow))
            Leave();
        else
            WorldInfo.UISystemController?.ShowDialog(
                new()
                {
                    TitleText = $"退出 {(challenge.Title.Length > 0 ? challenge.Title : "全球挑战")}?",
                    Messages = ["随时从“全球挑战”菜单恢复"],
                    LeftButtonText = "否",
                    RightButtonText = "是",
                    RightCallbackFunc = Leave,
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.RightButton,
                }
            );
    }

    static void Leave()
    {
        if (ZPWorldInfo.RegionChallengeMgr.ActiveChallenge is { } challenge)
            Reports.Send("GlobalChallengeExited", [("FromLocation", "PostGame"), .. challenge.Describe()]);
        WorldInfo.UISystemController?.ResetToStartingMenu("FE_Title");
    }
}
