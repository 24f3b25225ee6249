/*
 * Draws a new card at each activation and waits for a payment, a watched video or a skip. OnActive
 * fixes the price and the power first, since DrawRun and DrawOffers build the card from them. Pay,
 * and Finished after a successful video, end in Continue, which closes the menu and resumes the
 * run; Skip closes it and quits the run. These paths share _isDecided: the first to decide sets
 * it, and later clicks, video results and updates do nothing. Until then Update keeps the video
 * button in step with what is available.
 */
namespace Zephyrine;

/// <summary>Offers a fallen runner's return, for gems or for a video. It waits until the player has chosen.</summary>
[Menu("IG_SaveMe", UIMenuSet.InGame)]
public sealed class UGUISaveMeScreen : ZPMenu
{
    const string Location = "SaveMeScreen";
    const float Width = 620,
        Gap = 12;

    SceneObject _card = null!,
        _purse = null!;
    Button _pay = null!,
        _watch = null!,
        _skip = null!;
    /// <summary>
    /// Read once per activation, so the price on the button is also the one that is charged and
    /// reported.
    /// </summary>
    int _cost;
    bool _offersPower,
        _isDecided;

    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;
    static IRewardedVideos Videos => PlayerServices.Current.Videos;

    public override bool IsQuestion => true;

    /// <summary>Enter takes what is free, and never what the player cannot pay.</summary>
    public override Control? Main =>
        _watch.Object.Active ? _watch
        : GameProfile.GetActiveUserData().CanPay(CostType.Special, _cost) ? _pay
        : _skip;

    /// <summary>Each fall has a card of its own.</summary>
    protected override void Build(SceneObject page) { }

    public override void OnActive()
    {
        GameServer.GetInstance().ProcessLeaderBoardRequest();
        base.OnActive();
        Game.HUDController?.HideHUD();
        _isDecided = false;
        _cost = Game.GetResurrectionCost();
        string power = "";
        // The power has to be selected before its icon name is read. If none can be used, the name
        // stays empty and the video is offered without one.
        if (DooberometerManager.Instance.CanUseDooberometerThisRun(Game.Tally.Stats.ResurrectsThisRun))
        {
            DooberometerManager.Instance.SelectPowerForCurrentResurrection();
            power = DooberometerManager.Instance.GetIconNameForSelectedPower();
        }
        // A power that this version doesn't know is not promised.
        _offersPower = power != "";
        // Build leaves the page empty, so the last fall's card and purse are removed here before
        // new ones are drawn.
        Page.DestroyChildrenNow();
        _purse = UICurrencyWidget.Create(Page, MoneyType.Gems, Frame.At(Frame.TopRight, -24, 100, 190, 60)).Object;
        // The card closes up around what it holds.
        _card = Kit.Picture(Page, "Plate_Parchment", Frame.At(Frame.Middle, 0, -30, Width, 0), "Card").Object;
        _card.Add(Layout.Column(Gap, top: 80, bottom: 32, fits: true));
        DrawRun(Game.Tally.Stats.Score);
        DrawOffers(power);
        // The tween moves the purse but belongs to _card, so the Kill in OnInactive ends it
        // together with the beats.
        Tween.To(_card, 100, -24, 0.25f, y => _purse.Area!.Position = new(-24, y)).With(Ease.OutBack);
        AudioManager.Instance?.PlayFX(AudioManager.Effects.wooosh);
        AudioManager.Instance?.PlayHeartbeat(true);
    }

    void DrawRun(int score)
    {
        var head = Kit.Node(_card, "Head", Frame.At(Frame.Top, 0, 0, Width, 88));
        // They stand over the edge of the card.
        Rays.Create(head, Frame.At(Frame.Middle, 0, 139, 380, 380)).Add(new Turning(40));
        var heart = Kit.Picture(head, "Heart", Frame.At(Frame.Middle, 0, 139, 170, 170)).Object;
        // Beat runs from 1 to 0.95, and doubling less one widens that to 1 down to 0.9, so the
        // heart beats twice as deep as the buttons.
        Beat(0.5f, Ease.InOutSine, scale => heart.LocalScale = new(scale * 2 - 1));
        Kit.Text(head, "继续?", Frame.Fill(40, 0, 40), 84, Kit.Gold, name: "Title");
        var scores = Kit.Row(_card, "Scores", Frame.At(Frame.Top, 0, 0, Width, 44), 10);
        // The best score shown is never below the current one: 800 points with 200 missing give
        // 1,000, while a negative difference counts as 0 and gives 800.
        int best = score + Math.Max(0, GameProfile.GetCurrentScoreToBestScoreDifference());
        Kit.Text(scores, $"得分 {score:#,##0}", Frame.Sized(270, 44), 34, Kit.Quiet, name: "Score");
        Kit.Text(scores, $"最高分 {best:#,##0}", Frame.Sized(270, 44), 34, Kit.Quiet, name: "Best");
        RivalRows.Create(_card, Width - 72, 3, score);
        // The note is drawn only when there is a runner whose meter holds coins; a missing runner
        // or a count of 0 leaves it out.
        if (Game.Stage.TheRunner is { Meter.CoinCountForPowerup: > 0 })
            Kit.Text(_card, "继续后能量槽从零开始", Frame.At(Frame.Top, 0, 0, 500, 30), 30, Kit.Quiet, name: "Note");
    }

    void DrawOffers(string power)
    {
        // The configuration dresses and names the buttons.
        var (plate, pay, skip) = FeatureManager.IsFeatureEnabled(GameplayDesignManager.FeatureName_SaveMe_UIChanges)
            ? ("Button_Orange", GameplayDesignManager.ContinueText, GameplayDesignManager.RunAgainText)
            : ("Button_Green", "Save Me", "Skip");
        _pay = Kit.Button(_card, plate, Frame.At(Frame.Bottom, 0, 0, 500, 124), pay, 58, Pay, "PayGems");
        // The label leaves 220 units free on the right: the price takes 108 after a margin of 24,
        // and the gem's far edge lies at 134 + 84 = 218.
        _pay.Object.Below<Label>()?.Object.Area?.Frame = Frame.Fill(24, 8, 220, 6);
        Kit.Picture(_pay.Object, "Icon_Gem", Frame.At(Frame.Right, -134, 2, 84, 84));
        Kit.Text(_pay.Object, $"{_cost:#,0}", Frame.At(Frame.Right, -24, 2, 108, 90), 62, Kit.Light, Frame.Left, "Price");
        string video = AdManager_Reward.Invite(free: "免费继续");
        _watch = Kit.Button(_card, "Button_Blue", Frame.At(Frame.Bottom, 0, 0, 500, 88), video, "Video", 42, Watch, "WatchAd");
        if (_offersPower)
        {
            Rays.Create(_watch.Object, Frame.At(Frame.Middle, 256, 0, 160, 160)).Add(new Turning(120));
            Kit.Picture(_watch.Object, power, Frame.At(Frame.Middle, 256, 0, 92, 92), "Power");
        }
        // Sets the button's visibility at once, so the card doesn't open with a video that cannot
        // be watched.
        OfferVideo();
        _skip = Kit.Button(_card, "Button_Wood", Frame.At(Frame.Bottom, 0, 0, 300, 76), skip, 38, Skip, "Skip");
        // A click that was meant for the run must not spend gems.
        foreach (var button in (Button[])[_pay, _watch, _skip])
            button.Renew();
        Beat(1, Ease.Linear, scale => _pay.Object.LocalScale = _watch.Object.LocalScale = new(scale));
    }

    /// <summary>
    /// Each beat is tied to _card whatever it scales, so that one Kill on the card stops them all.
    /// </summary>
    void Beat(float seconds, Ease ease, Action<float> show) =>
        Tween.To(_card, 1, 0.95f, seconds, show).With(ease).Repeat(0, Loop.BackAndForth);

    public override void OnInactive()
    {
        World.Current.Tweens.Kill(_card);
        AudioManager.Instance?.PlayHeartbeat(false);
        base.OnInactive();
    }

    /// <summary>
    /// Checked again on each update, because a video can become available or run out while the
    /// player is still thinking.
    /// </summary>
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

    /// <summary>
    /// Both conditions must hold. With a limit of 2, a run with 1 resurrection can still show the
    /// button, and one with 2 cannot, even if a video is ready.
    /// </summary>
    void OfferVideo() =>
        _watch.Object.Active =
            Game.Tally.Stats.ResurrectsThisRun < GameplayDesignManager.VideoSaveMesPresentedPerRun && Videos.IsAvailable(Location);

    void Pay()
    {
        if (_isDecided)
            return;
        // Too few gems leads to the offer of more and decides nothing, so the card stays and the
        // player can pay afterwards.
        if (!Game.CanAffordResurrect())
        {
            UICurrencyWidget.OfferMore(CostType.Special);
            return;
        }
        // No gems fly about while the runner is already on his feet.
        _purse.Active = false;
        Game.SpendGems(_cost, "SaveMe");
        Game.SetSaveMePaid();
        Game.Tally.Stats.ResurrectsUseGemsThisRun++;
        Report("Gems", _cost);
        Continue();
    }

    /// <summary>
    /// Starting a video doesn't decide anything yet; the result comes back through Finished.
    /// </summary>
    void Watch()
    {
        if (_isDecided)
            return;
        Report("VideoAd_SaveMe", 0);
        Videos.Watch(Location, Finished);
    }

    /// <summary>
    /// The result can arrive after the card was decided in another way, and is then dropped. A
    /// video that failed or was not completed leaves the card open for another choice; only a
    /// failure is told to the player.
    /// </summary>
    void Finished(VideoResult result)
    {
        if (_isDecided)
            return;
        if (result == VideoResult.Failed)
            Videos.TellFailure();
        if (result != VideoResult.Succeeded)
            return;
        // The power is granted only after a successful video, and before Continue sets the run
        // going; paying with gems doesn't bring it.
        if (_offersPower)
            DooberometerManager.Instance.SuccessfullyWatchedAdForDooberometer();
        Game.Tally.Stats.ResurrectsVideoAdThisRun++;
        Continue();
    }

    void Continue()
    {
        // Set before the menu is popped, so an Update during the fade can't skip a run that has
        // just been continued.
        _isDecided = true;
        WorldInfo.UISystemController?.PopMenu();
        Game.HUDController?.ShowHUD();
        Game.ContinueGame();
    }

    /// <summary>
    /// The skip button, the back button and the time limit in Update all come here, and the guard
    /// lets only the first of them report and quit.
    /// </summary>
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
        // An active challenge names the map by its own region, otherwise the active region does;
        // without a challenge GCID is 0.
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
