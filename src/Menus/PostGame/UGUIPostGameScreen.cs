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
        SkyHeight = 122,
        Gap = 12,
        NextHeight = 88;

    /// <summary>Units at the lower edge that the way into the next run takes, and what is left above it in a window of the usual height.</summary>
    const float WayUp = 44,
        WayHeight = 132,
        Below = WayUp + WayHeight + Gap,
        BarRoom = BarHeight - 14,
        SceneHeight = Screen.LeastHeight - BarRoom - Below;
    const float CountSeconds = 1.2f,
        TickGap = 0.08f,
        StampSeconds = 0.3f,
        StampStay = 0.7f,
        StampSize = 2.4f;

    SceneObject _scene = null!,
        _views = null!,
        _next = null!;
    Label _score = null!,
        _coins = null!;
    Button _play = null!;
    UGUIPostGameView? _current;

    /// <summary>The side from which the current panel has yet to come.</summary>
    UGUIPostGameView.Direction? _awaited;
    UGUIPostGameStatsView _stats = null!;
    Tween? _count;
    bool _hasReachedEnd,
        _isConcluded;

    protected override string Title => "得分";
    public override Control? Main => _play;

    /// <summary>Waits for the player where he would go on: all that his goals have earned flies into it.</summary>
    internal SceneObject Chest { get; private set; } = null!;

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
        var room = Kit.Node(page, "Room", Frame.Fill(0, Below, 0, BarRoom));
        _scene = Kit.Node(room, "Scene", Frame.Sized(Width, SceneHeight));
        BuildHead(LastRun);
        _views = Kit.Node(_scene, "Views", Frame.At(Frame.Bottom, 0, 0, Width, SceneHeight - HeadHeight - Gap));
        _next = Kit.IconButton(_scene, "Button_Wood", Frame.At(Frame.Bottom, 0, 4, 190, NextHeight - 12), "Next", LeadOn).Object;
        BuildChest();
        ShowWayOn();
        var way = Kit.Row(page, "Way", Frame.At(Frame.Bottom, 0, WayUp, Screen.Width, WayHeight), 18);
        var side = Frame.Sized(126);
        MenuButton.Create(way, side, "FE_Store", "Shop", "商店");
        _play = Kit.Button(way, "Button_Green", Frame.Sized(400, WayHeight), "再跑一次", "Play", 58, RunAgain, "Play");
        AddRightButton(way, side);
    }

    void BuildHead(GameStats run)
    {
        var head = Kit.Picture(_scene, "Plate_Parchment", Frame.Above(HeadHeight), "Head", isSolid: false).Object;
        var sky = Kit.Picture(head, "Plate_Sky", Frame.Above(SkyHeight, -16, 16), "Sky", isSolid: false).Object;
        sky.Add(new Mask());
        Halo.Create(sky, default, 2 * SkyHeight);
        var endings = run.DeathType == DeathTypes.None ? null : CharacterManager.RunningCharacterData?.Object.Get<CharacterDeathData>();
        var portrait = Kit.Picture(sky, "General_Relic", Frame.Sized(150, SkyHeight - 10), "Portrait");
        if (endings?.GetCharacterSpriteFromSpriteAtlas(run.DeathType) is { } ending)
            portrait.Sprite = ending;
        _coins = Beside(-206, "Icon_Coin", 0);
        Beside(206, "running_man", (int)run.DistanceTraveled);
        Kit.Text(head, IsRecord ? "最高分" : "得分", Frame.Above(34, -SkyHeight - 24, 40), 30, Kit.Quiet, name: "ScoreTitle");
        _score = Kit.Text(head, "", Frame.Above(78, -SkyHeight - 62, 40), 68, Kit.Gold, name: "Score");
        _score.EvenDigits = true;
        Kit.Text(head, endings?.GetRandomMessage(run.DeathType) ?? "", Frame.Below(32, 10, 30), 27, Kit.Quiet, name: "Ending");

        Label Beside(float x, string icon, int value)
        {
            Kit.Picture(sky, icon, Frame.At(Frame.Middle, x, 22, 58, 58));
            return Kit.Text(sky, $"{value:#,##0}", Frame.At(Frame.Middle, x, -32, 170, 48), 40, Kit.Light);
        }
    }

    void BuildChest()
    {
        Chest = Kit.Node(_scene, "Prize", Frame.At(Frame.Bottom, 0, -12, 160, NextHeight + 28));
        Kit.Picture(Chest, "Glow", Frame.Sized(300, 220), tint: Color.Hex("FFD070C0")).KeepsAspect = false;
        var kind = ChestManager.GetChestContainerType(ChestManager.GetInGameChestBasedOnLevel());
        var chest = Kit.Picture(Chest, RewardLook.IconOfChest(kind), Frame.Fill(), "Chest", isSolid: true);
        chest.Object.Add(new Button { Face = chest, Clicked = LeadOn });
        chest.Object.Add<Impatient>();
    }

    /// <summary>Leads to the potions, or to the feature that the run has opened: a badge and a word tell of it, and nobody has to wait.</summary>
    static void AddRightButton(SceneObject way, Frame place)
    {
        if (FeatureNews.Opened(PostGameFTUETriggerType.Tooltip) is not { } opened || FeatureNews.Of(opened.ModuleName) is not { } feature)
        {
            if (PotionsManager.IsPotionsEnabled)
                MenuButton.Create(way, place, "Potions", "Mirage", "药水", () => UGUIPotionsDialogWidget.Open());
            return;
        }
        MenuButton button = null!;
        button = MenuButton.Create(way, place, "Feature", feature.Icon, opened.ButtonName ?? feature.Title, () =>
        {
            button.News = 0;
            button.Object.Find("Tooltip")?.Destroy();
            feature.Go();
        });
        button.News = 1;
        if (opened.TooltipMessage is not { Length: > 0 } message)
            return;
        var note = Kit.Picture(button.Object, "Plate_Parchment", Frame.At(Frame.TopRight, 0, 84, 236, 70), "Tooltip").Object;
        Kit.Text(note, message, Frame.Fill(14, 4, 14, 4), 25, Kit.Quiet, wraps: true);
        Tween.To(note, 1, 1.05f, 0.6f, scale => note.LocalScale = new(scale)).With(Ease.InOutSine).Repeat(0, Loop.BackAndForth);
    }

    public override void OnActive()
    {
        base.OnActive();
        RealNameVerificationManager.Instance.CheckShiMing();
        if (_current is not null)
            return;
        CountUp(LastRun);
        SetupViews();
    }

    void CountUp(GameStats run)
    {
        var (coins, gems) = (QuickAccessBar!.Coins, QuickAccessBar.Gems);
        (coins.Unseen, gems.Unseen) = (Info.CoinsInChest, Info.GemsInChest);
        // The coins of the run fly into the purse when they are counted: until then it leaves them out.
        coins.Write(coins.Seen - run.CoinCountTotal);
        gems.Write(gems.Seen);
        double heard = 0;
        int ticks = 0;
        _count = Tween
            .To(_score, 0, 1, CountSeconds, share =>
            {
                _score.Write((int)(run.Score * (double)share), "#,##0");
                _coins.Write((int)(run.CoinCountTotal * share), "#,##0");
                if (share >= 1 || Time.RealNow < heard + TickGap)
                    return;
                heard = Time.RealNow;
                AudioManager.Instance?.PlayFX(AudioManager.Effects.coin, 0.35f, CoinScale.PitchOf(ticks++));
            })
            .With(Ease.OutQuad)
            .OnDone(() =>
            {
                Tween.To(_score, 1.15f, 1, StampSeconds, scale => _score.Object.LocalScale = new(scale)).With(Ease.OutBack);
                CoinFlight.Fly(Page, _coins.Object, coins, run.CoinCountTotal);
                if (IsRecord)
                    Celebrate();
            });
    }

    /// <summary>A word springs up over the runner, where it covers no other, and then stamps itself above the score.</summary>
    void Celebrate()
    {
        var stamp = Kit.Text(_scene, "新纪录!", new(Frame.Top, Frame.Top, Frame.Middle, default, new(200, 46)), 34, Kit.Gold).Object;
        Tween
            .To(stamp, 0, 1, StampSeconds, size => Show(1, size))
            .With(Ease.OutBack)
            .OnDone(() => Tween.To(stamp, 1, 0, StampSeconds, way => Show(way, 1)).With(Ease.InQuad).After(StampStay).OnDone(Hit));
        Show(1, 0);
        Confetti.Burst(Page);
        AudioManager.Instance?.Play(Noise.record);

        // From the place of the word above the score to where it springs up.
        void Show(float way, float size)
        {
            stamp.Area!.Position = new(0, float.Lerp(-SkyHeight - 41, -SkyHeight / 2 - 16, way));
            stamp.LocalScale = new(size * float.Lerp(1, StampSize, way));
        }

        void Hit()
        {
            var head = _scene.Find("Head")!;
            head.Find("ScoreTitle")!.Active = false;
            Tween.To(head, 1.05f, 1, StampSeconds, scale => head.LocalScale = new(scale)).With(Ease.OutBack);
            AudioManager.Instance?.PlayFX(AudioManager.Effects.cardFlip);
        }
    }

    /// <summary>Goals that came closer, what they paid, the place among the rivals, and the numbers of the run.</summary>
    void SetupViews()
    {
        UGUIPostGameView? last = null;
        foreach (var dare in Info.CompletedChallenges)
            if (dare.ChallengeType == ChallengeType.GameCenter && KorvexGameServicesManager.IsGameServiceAvailable)
                Add<UGUIPostGameSocialChallengeView>().SetData(dare);
        if (ZPWorldInfo.RunnerGame?.Challenge.Played is not null)
            Add<UGUIPostGameRegionChallengeView>();
        bool hasRewards = UGUIPostGameArtifactView.GetRewards(Info).Count > 0,
            hasProgress =
                Info.CompletedObjectives.Count + Info.CompletedNewChallenges.Count + Info.CompletedChallenges.Count > 0
                || GameProfile.GetActiveUserData().MadeProgressTowardsObjectivesThisRun();
        Add<UGUIPostGameObjectivesView>(hasRewards || hasProgress);
        if (hasRewards)
            Add<UGUIPostGameArtifactView>();
        Add<UGUIPostGameToasterView>(LocalLeaderboard.IsEnabled);
        _stats = Add<UGUIPostGameStatsView>();
        Turn(_current!, UGUIPostGameView.Direction.Right);

        // Those that do not follow by themselves can still be visited from the last one.
        T Add<T>(bool follows = true)
            where T : UGUIPostGameView, new()
        {
            var node = Kit.Node(_views, typeof(T).Name, Frame.Fill());
            node.Active = false;
            var view = node.Add(new T { Page = this });
            if (!follows)
                return view;
            last?.NextView = view;
            _current ??= view;
            last = view;
            return view;
        }
    }

    internal void Turn(UGUIPostGameView view, UGUIPostGameView.Direction from)
    {
        (_current, _awaited) = (view, from);
        BringCurrent();
    }

    /// <summary>A panel, or the chest, only comes while the player is looking.</summary>
    void BringCurrent()
    {
        if (_awaited is not { } side || !IsForemost)
            return;
        _awaited = null;
        _current!.Appear(side);
    }

    /// <summary>An arrow, or the chest, leads on from a panel that has arrived. From the last one there is no way on.</summary>
    internal void ShowWayOn(UGUIPostGameView? from = null)
    {
        _hasReachedEnd |= from is UGUIPostGameStatsView;
        Chest.Active = from is { NextView: UGUIPostGameArtifactView };
        _next.Active = from is not (null or UGUIPostGameStatsView) && !Chest.Active;
    }

    /// <summary>What comes next waits for a player who looks at another page or a dialog meanwhile, and so does what there is to say in the end.</summary>
    protected override void Update()
    {
        BringCurrent();
        if (!_hasReachedEnd || _isConcluded || !IsForemost)
            return;
        _isConcluded = true;
        Homecoming.AfterRun();
    }

    void LeadOn()
    {
        _count?.Finish();
        if (_awaited is not null || _current.Live() is not { } view || view.Hurry() || view == _stats)
            return;
        ShowWayOn();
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
