namespace Zephyrine;

/// <summary>Offers a fallen runner's return, for gems or for a video. It waits until the player has chosen.</summary>
[Menu("IG_SaveMe", UIMenuSet.InGame)]
public sealed class UGUISaveMeScreen : ZPMenu
{
    const string Location = "SaveMeScreen";
    const int Rivals = 3;
    const float Width = 620,
        Height = 860,
        WatchRoom = 94,
        PayHeight = 222,
        PayRoom = 132,
        NoteRoom = 40;
    const float PulseScale = 0.95f,
        PulseSeconds = 1,
        GlowTurnSeconds = 3,
        PurseDropSeconds = 0.25f;
    static readonly Vector2 _purseHidden = new(-24, 100),
        _purseShown = new(-24, -24);

    RivalRows _rivals = null!;
    Button _pay = null!,
        _watch = null!,
        _skip = null!;
    Label _price = null!,
        _score = null!,
        _best = null!,
        _watchText = null!,
        _note = null!;
    Picture _power = null!,
        _powerGlow = null!,
        _heartGlow = null!;
    Area _purse = null!,
        _card = null!;
    SceneObject _heart = null!;
    int _cost;
    bool _offersPower,
        _hasLeftVideo,
        _isDecided;

    /// <summary>The configuration dresses and names the buttons.</summary>
    static bool IsDressed => FeatureManager.IsFeatureEnabled(GameplayDesignManager.FeatureName_SaveMe_UIChanges);

    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;

    public override bool IsQuestion => true;

    /// <summary>Enter takes what is free, and never what the player cannot pay. After a closed video it leads on.</summary>
    public override Control? Main =>
        _hasLeftVideo ? _skip
        : _watch.Object.Active ? _watch
        : GameProfile.GetActiveUserData().CanPay(CostType.Special, _cost) ? _pay
        : _skip;

    static IRewardedVideos Videos => PlayerServices.Current.Videos;

    protected override void Build(SceneObject page)
    {
        _purse = UICurrencyWidget
            .Create(page, MoneyType.Gems, Frame.At(Frame.TopRight, _purseHidden.X, _purseHidden.Y, 190, 60))
            .Object.Area!;
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, -30, Width, Height), "Card").Object;
        _card = card.Area!;
        _heartGlow = Quiet(Kit.Picture(card, "Rays", About(Frame.Top, 0, 15, 380), "Glow"));
        _heart = Quiet(Kit.Picture(card, "Heart", About(Frame.Top, 0, 15, 170))).Object;
        Kit.Text(card, "继续?", Frame.Above(100, -74, 40), 84, Kit.Gold, name: "Title");
        _score = Kit.Text(card, "", Frame.At(Frame.Top, -140, -180, 270, 44), 34, Kit.Quiet, name: "Score");
        _best = Kit.Text(card, "", Frame.At(Frame.Top, 140, -180, 270, 44), 34, Kit.Quiet, name: "Best");
        _rivals = RivalRows.Create(card, Width - 72, -236, Rivals);
        _pay = Kit.Button(
            card,
            IsDressed ? "Button_Orange" : "Button_Green",
            Frame.At(Frame.Bottom, 0, PayHeight, 500, 124),
            IsDressed ? GameplayDesignManager.ContinueText : "Save Me",
            58,
            Pay,
            "PayGems"
        );
        _pay.Object.Below<Label>()?.Object.Area?.Frame = Frame.Fill(24, 8, 220, 6);
        Kit.Picture(_pay.Object, "Icon_Gem", Frame.At(Frame.Right, -134, 2, 84, 84));
        _price = Kit.Text(_pay.Object, "", Frame.At(Frame.Right, -24, 2, 108, 90), 62, Kit.Light, Frame.Left, "Price");
        _note = Kit.Text(
            card,
            "继续后能量槽从零开始",
            Frame.At(Frame.Bottom, 0, PayHeight + PayRoom, 500, NoteRoom),
            30,
            Kit.Quiet,
            name: "Note"
        );
        _watch = Kit.Button(card, "Button_Blue", Frame.At(Frame.Bottom, 0, 122, 500, 88), "观看广告", "Video", 42, Watch, "WatchAd");
        _watchText = _watch.Object.Below<Label>()!;
        _powerGlow = Quiet(Kit.Picture(_watch.Object, "Rays", About(Frame.Right, 6, 0, 160), "PowerGlow"));
        _power = Quiet(Kit.Picture(_watch.Object, "Bolt", About(Frame.Right, 6, 0, 92), "Power"));
        _skip = Kit.Button(
            card,
            "Button_Wood",
            Frame.At(Frame.Bottom, 0, 32, 300, 76),
            IsDressed ? GameplayDesignManager.RunAgainText : "Skip",
            38,
            Skip,
            "Skip"
        );
    }

    /// <summary>A square that turns and grows about its middle.</summary>
    static Frame About(Vector2 anchor, float x, float y, float side) => new(anchor, anchor, Frame.Middle, new(x, y), new(side));

    static Picture Quiet(Picture picture)
    {
        picture.CatchesTouches = false;
        return picture;
    }

    public override void OnActive()
    {
        GameServer.GetInstance().ProcessLeaderBoardRequest();
        base.OnActive();
        Game.HUDController?.HideHUD();
        _purse.Object.Active = true;
        _isDecided = _hasLeftVideo = false;
        var stats = Game.Tally.Stats;
        _offersPower = DooberometerManager.Instance.CanUseDooberometerThisRun(stats.ResurrectsThisRun);
        if (_offersPower)
        {
            DooberometerManager.Instance.SelectPowerForCurrentResurrection();
            string icon = DooberometerManager.Instance.GetIconNameForSelectedPower();
            // A power that this version doesn't know is not promised.
            _offersPower = icon != "";
            _power.Sprite = Kit.Sprite(icon);
        }
        _power.Object.Active = _powerGlow.Object.Active = _offersPower;
        _watchText.Text = AdManager_Reward.Invite(free: "免费继续");
        _note.Object.Active = Game.Stage.TheRunner is { Meter.CoinCountForPowerup: > 0 };
        _cost = Game.GetResurrectionCost();
        _price.Write(_cost, "#,0");
        _score.Text = $"得分 {stats.Score:#,##0}";
        int best = stats.Score + Math.Max(0, GameProfile.GetCurrentScoreToBestScoreDifference());
        _best.Text = $"最高分 {best:#,##0}";
        _rivals.Show(stats.Score);
        OfferVideo();
        Animate();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.wooosh);
        AudioManager.Instance?.PlayHeartbeat(true);
    }

    void Animate()
    {
        World.Current.Tweens.Kill(_heart);
        Tween.To(_heart, _purseHidden.Y, _purseShown.Y, PurseDropSeconds, y => _purse.Position = new(_purseShown.X, y)).With(Ease.OutBack);
        Tween
            .To(_heart, 1, PulseScale, PulseSeconds / 2, scale => _heart.LocalScale = new(scale * 2 - 1))
            .With(Ease.InOutSine)
            .Repeat(0, Loop.BackAndForth);
        Tween
            .To(_heart, 1, PulseScale, PulseSeconds, scale => _pay.Object.LocalScale = _watch.Object.LocalScale = new(scale))
            .With(Ease.Linear)
            .Repeat(0, Loop.BackAndForth);
        Tween
            .To(_heart, 0, 359, GlowTurnSeconds * 3, turn => _heartGlow.Object.LocalRotation = Space.FromAngles(0, 0, turn))
            .With(Ease.Linear)
            .Repeat(0);
        Tween
            .To(_heart, 0, 359, GlowTurnSeconds, turn => _powerGlow.Object.LocalRotation = Space.FromAngles(0, 0, turn))
            .With(Ease.Linear)
            .Repeat(0);
    }

    public override void OnInactive()
    {
        World.Current.Tweens.Kill(_heart);
        AudioManager.Instance?.PlayHeartbeat(false);
        base.OnInactive();
    }

    protected override void Update()
    {
        // The run may have ended while the card still fades. A page over the card, such as the store or a video, has its time.
        if (_isDecided || !IsForemost)
            return;
        // Nobody pays for a run that would be over in a moment.
        if (RealNameVerificationManager.Instance.IsTimeUp)
            Skip();
        else
            OfferVideo();
    }

    void OfferVideo()
    {
        bool offers =
            Game.Tally.Stats.ResurrectsThisRun < GameplayDesignManager.VideoSaveMesPresentedPerRun && Videos.IsAvailable(Location);
        _watch.Object.Active = offers;
        // The card closes up around what it holds.
        float saved = offers ? 0 : WatchRoom;
        _pay.Object.Area!.Position = new(0, PayHeight - saved);
        _note.Object.Area!.Position = new(0, PayHeight + PayRoom - saved);
        _card.Size = new(
            Width,
            Height + (_note.Object.Active ? NoteRoom : 0) - saved - (_rivals.Object.Active ? 0 : RivalRows.HeightOf(Rivals))
        );
    }

    void Pay()
    {
        if (_isDecided)
            return;
        if (!Game.CanAffordResurrect())
        {
            UICurrencyWidget.OfferMore(CostType.Special);
            return;
        }
        // No gems fly about while the runner is already on his feet.
        _purse.Object.Active = false;
        Game.SpendGems(_cost, "SaveMe");
        Game.SetSaveMePaid();
        Game.Tally.Stats.ResurrectsUseGemsThisRun++;
        Report("Gems", _cost);
        Continue();
    }

    void Watch()
    {
        if (_isDecided)
            return;
        Report("VideoAd_SaveMe", 0);
        Videos.Watch(Location, Finished);
    }

    void Finished(VideoResult result)
    {
        if (_isDecided)
            return;
        _hasLeftVideo = result == VideoResult.Dismissed;
        if (result == VideoResult.Failed)
            PlayerServices.Current.Videos.TellFailure();
        if (result != VideoResult.Succeeded)
            return;
        if (_offersPower)
            DooberometerManager.Instance.SuccessfullyWatchedAdForDooberometer();
        Game.Tally.Stats.ResurrectsVideoAdThisRun++;
        Continue();
    }

    void Continue()
    {
        _isDecided = true;
        WorldInfo.UISystemController?.PopMenu();
        Game.HUDController?.ShowHUD();
        Game.ContinueGame();
    }

    void Skip()
    {
        if (_isDecided)
            return;
        _isDecided = true;
        Report("Skip", -2);
        WorldInfo.UISystemController?.PopMenu();
        Game.QuitGame(Game.IsGameOver);
    }

    public override void OnBackButtonPressed() => Skip();

    static void Report(string type, int cost)
    {
        var (stats, regions, challenge) = (Game.Tally.Stats, ZPWorldInfo.RegionMgr, ZPWorldInfo.RegionChallengeMgr.ActiveChallenge);
        Reports.Send(
            "SaveMe",
            ("Map", challenge is null ? regions.GetActiveRegionName() : regions.GetRegionNameByID(challenge.Region, "None")),
            ("PlayerLevel", GameProfile.GetActiveUserData().GetCurrentRank()),
            ("DSI", Currencies.DaysSinceInstall),
            ("Dist", (int)stats.DistanceTraveled),
            ("Type", type),
            ("Cost", cost),
            ("ResurrectCount", stats.ResurrectsThisRun),
            ("GCID", challenge?.ID ?? 0)
        );
    }
}
