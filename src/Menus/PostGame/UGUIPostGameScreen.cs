namespace Zephyrine;

/// <summary>
/// What the last run brought, and the way into the next one, which is open from the first moment. The score stays above while
/// panels follow each other below; a tap shows what moves at once, the next one leads on.
/// </summary>
[Menu("FE_PostGame")]
public sealed class UGUIPostGameScreen : ZPMenu
{
    const float Width = 656,
        HeadHeight = 318,
        SkyHeight = 134,
        Gap = 12,
        NextHeight = 88;

    /// <summary>Units at the lower edge that the way into the next run takes, and what is left above it in a window of the usual height.</summary>
    const float WayUp = 44,
        WayHeight = 132,
        Below = WayUp + WayHeight + Gap,
        SceneHeight = Screen.LeastHeight - BarRoom - Below;
    const float BarRoom = BarHeight - 14;
    const float CountSeconds = 1.2f,
        TickGap = 0.08f,
        StampSeconds = 0.3f,
        StampStay = 0.7f,
        StampSize = 3;

    /// <summary>From the upper edge of the page's scene: in the place of the word above the score, and where it springs up.</summary>
    static readonly Vector2 _stampedAt = new(0, -SkyHeight - 38),
        _stampRises = new(0, -HeadHeight - 130);

    Label _score = null!,
        _scoreTitle = null!,
        _coins = null!,
        _stamp = null!;
    SceneObject _head = null!,
        _views = null!,
        _next = null!,
        _chest = null!;
    Button _play = null!;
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
    static GameStats LastRun => ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new();
    static bool IsRecord => GameProfile.SharedInstance.IsBestScoreRecord;

    /// <summary>Who ran, what he scored, what that has brought, and the way on: always in this order, one below the other.</summary>
    protected override void Build(SceneObject page)
    {
        var anywhere = Kit.Node(page, "Anywhere", Frame.Fill());
        anywhere.Add(new Shade { Tint = Color.Clear });
        anywhere.Add(new Button { Clicked = LeadOn, Shrinks = false });
        // In a window that is higher than usual it stands in the middle between the bar and the way on.
        var scene = Kit.Node(Kit.Node(page, "Room", Frame.Fill(0, Below, 0, BarRoom)), "Scene", Frame.Sized(Width, SceneHeight));
        BuildHead(scene, LastRun);
        _views = Kit.Node(scene, "Views", Frame.At(Frame.Bottom, 0, 0, Width, SceneHeight - HeadHeight - Gap));
        _next = Kit.IconButton(scene, "Button_Wood", Frame.At(Frame.Bottom, 0, 4, 190, NextHeight - 12), "Next", LeadOn).Object;
        _chest = AddChest(scene);
        // Over all that stands on the page.
        _stamp = Kit.Text(scene, "新纪录!", new(Frame.Top, Frame.Top, Frame.Middle, default, new(200, 56)), 42, Kit.Gold, name: "Stamp");
        _next.Active = _chest.Active = _stamp.Object.Active = false;
        var way = Kit.Row(page, "Way", Frame.At(Frame.Bottom, 0, WayUp, Screen.Width, WayHeight), 18);
        var side = Frame.Sized(126);
        MenuButton.Create(way, side, "FE_Store", "Shop", "商店");
        _play = Kit.Button(way, "Button_Green", Frame.Sized(400, WayHeight), "再跑一次", "Play", 58, RunAgain, "Play");
        AddRightButton(way, side);
    }

    void BuildHead(SceneObject scene, GameStats run)
    {
        var card = Kit.Picture(scene, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, Width, HeadHeight), "Head");
        card.CatchesTouches = false;
        _head = card.Object;
        var sky = Kit.Picture(_head, "Plate_Sky", Frame.Above(SkyHeight, -16, 16), "Sky");
        sky.CatchesTouches = false;
        sky.Object.Add(new Mask());
        Halo.Create(sky.Object, default, 2 * SkyHeight);
        var endings = run.DeathType == DeathTypes.None ? null : CharacterManager.RunningCharacterData?.Object.Get<CharacterDeathData>();
        var portrait = Kit.Picture(sky.Object, "General_Relic", Frame.Sized(150, SkyHeight - 10), "Portrait");
        if (endings?.GetCharacterSpriteFromSpriteAtlas(run.DeathType) is { } ending)
            portrait.Sprite = ending;
        _coins = Beside(-1, "Icon_Coin", 0);
        Beside(1, "running_man", (int)run.DistanceTraveled);
        _scoreTitle = Kit.Text(
            _head,
            IsRecord ? "最高分" : "得分",
            Frame.Above(34, -SkyHeight - 22, 40),
            30,
            Kit.Quiet,
            name: "ScoreTitle"
        );
        _score = Kit.Text(_head, "", Frame.Above(78, -SkyHeight - 56, 40), 74, Kit.Gold, name: "Score");
        _score.EvenDigits = true;
        Kit.Text(_head, endings?.GetRandomMessage(run.DeathType) ?? "", Frame.Below(32, 12, 30), 27, Kit.Quiet, name: "Ending");

        Label Beside(int side, string icon, int value)
        {
            const float away = 206;
            Kit.Picture(sky.Object, icon, Frame.At(Frame.Middle, side * away, 22, 58, 58));
            return Kit.Text(sky.Object, $"{value:#,##0}", Frame.At(Frame.Middle, side * away, -32, 170, 48), 40, Kit.Light);
        }
    }

    /// <summary>Waits for the player where he would go on: all that his goals have earned flies into it.</summary>
    SceneObject AddChest(SceneObject scene)
    {
        var place = Kit.Node(scene, "Prize", Frame.At(Frame.Bottom, 0, -12, 160, NextHeight + 28));
        var glow = Kit.Picture(place, "Glow", Frame.Sized(300, 220));
        (glow.Tint, glow.KeepsAspect, glow.CatchesTouches) = (Color.Hex("FFD070C0"), false, false);
        var kind = ChestManager.GetChestContainerType(ChestManager.GetInGameChestBasedOnLevel());
        var chest = Kit.Picture(place, RewardLook.IconOfChest(kind), Frame.Fill(), "Chest");
        chest.CatchesTouches = true;
        chest.Object.Add(new Button { Face = chest, Clicked = LeadOn });
        chest.Object.Add<Impatient>();
        return place;
    }

    /// <summary>Leads to the potions, or to the feature that the run has opened: a badge and a word tell of it, and nobody has to wait.</summary>
    void AddRightButton(SceneObject way, Frame place)
    {
        if (FeatureNews.Opened(PostGameFTUETriggerType.Tooltip) is not { } opened || FeatureNews.Of(opened.ModuleName) is not { } feature)
        {
            if (PotionsManager.IsPotionsEnabled)
                MenuButton.Create(way, place, "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
            return;
        }
        SceneObject? note = null;
        MenuButton button = null!;
        button = MenuButton.Create(way, place, "Feature", feature.Icon, opened.ButtonName ?? feature.Title, () =>
        {
            button.News = 0;
            note?.Destroy();
            feature.Go();
        });
        button.News = 1;
        if (opened.TooltipMessage is not { Length: > 0 } message)
            return;
        note = Kit.Picture(button.Object, "Plate_Parchment", Frame.At(Frame.TopRight, 0, 84, 236, 70), "Tooltip").Object;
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
        CountUp(LastRun);
        SetupViews();
    }

    void CountUp(GameStats run)
    {
        (QuickAccessBar!.Coins.Unseen, QuickAccessBar.Gems.Unseen) = (Info.CoinsInChest, Info.GemsInChest);
        // The coins of the run fly into the purse when they are counted: until then it leaves them out.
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
                if (IsRecord)
                    Celebrate();
            });
    }

    /// <summary>The word springs up in the middle, and then stamps itself above the score.</summary>
    void Celebrate()
    {
        _stamp.Object.Active = true;
        Show(1, 0);
        Tween
            .To(_stamp, 0, 1, StampSeconds, size => Show(1, size))
            .With(Ease.OutBack)
            .OnDone(() => Tween.To(_stamp, 1, 0, StampSeconds, way => Show(way, 1)).With(Ease.InQuad).After(StampStay).OnDone(Hit));
        Confetti.Burst(Page);
        AudioManager.Instance?.Play(Noise.record);

        void Show(float way, float size)
        {
            _stamp.Object.Area!.Position = Vector2.Lerp(_stampedAt, _stampRises, way);
            _stamp.Object.LocalScale = new(size * float.Lerp(1, StampSize, way));
        }

        void Hit()
        {
            _scoreTitle.Object.Active = false;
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
        if (hasRewards)
            objectives.Chest = _chest;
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
        ShowWayOn(false);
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
        ShowWayOn(view != _stats);
        _hasReachedEnd |= view == _stats;
    }

    /// <summary>A chest stands where else an arrow leads on.</summary>
    void ShowWayOn(bool show)
    {
        bool isChest = _current is { NextView: UGUIPostGameArtifactView };
        (_next.Active, _chest.Active) = (show && !isChest, show && isChest);
    }

    /// <summary>What there is to say in the end waits for a player who looks at another page or a dialog meanwhile.</summary>
    protected override void Update()
    {
        if (!_hasReachedEnd || _isConcluded || !IsForemost)
            return;
        _isConcluded = true;
        Homecoming.AfterRun();
    }

    void LeadOn()
    {
        if (_count is { IsLive: true } count)
            count.Finish();
        if (_current.Live() is not { } view || view.Hurry() || view == _stats)
            return;
        ShowWayOn(false);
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
        // A challenge that is over cannot be resumed, and on the title its prize waits.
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
