namespace Zephyrine;

/// <summary>The map of the journey: where the player runs, where he could run, and what the way there costs.</summary>
[Menu("FE_RegionSelect")]
public sealed class UGUIRegionSelectionScreen : ZPMenu
{
    const float MapTop = -ZPMenu.BarHeight + 32,
        CardHeight = 410,
        PictureWidth = 376,
        Side = 22;
    const float FeastSeconds = 0.7f;
    static readonly Frame _deedPlace = Frame.At(Frame.Bottom, 0, 20, 636, 94);

    static readonly PerGame<int?> _asked = new();
    static readonly PerGame<bool> _isForChoice = new();

    readonly Dictionary<int, UGUIRegionSelectionCell> _places = [];
    SceneObject _map = null!,
        _future = null!,
        _note = null!;
    RemotePicture _picture = null!;
    Label _name = null!,
        _text = null!;
    DeedButton _deed = null!,
        _watch = null!;
    OfferButton _offer = null!;
    int _shown;
    bool _isTravelling,
        _leadsHome;

    /// <summary>Whether the way leads to the region that a video has just opened.</summary>
    bool _isAwaited;

    /// <summary>Share of the way that lies behind him: a region that has to be fetched may take minutes.</summary>
    float _way;

    protected override string Title => "地图";
    protected override bool FillsHeight => false;
    protected override FTUEScreen Explains => FTUEScreen.Maps;

    /// <summary>Enter does not buy a region: the player may press it once too often on his way here.</summary>
    public override Control? Main => Regions.IsRegionPurchased(_shown) ? null : _places.GetValueOrDefault(_shown)?.Object.Get<Button>();

    static RegionManager Regions => ZPWorldInfo.RegionMgr;
    static RunStage? Stage => ZPWorldInfo.RunnerGame?.Stage;

    protected override void Build(SceneObject page)
    {
        // Beside the map a wide window shows its frame.
        var frame = Frame.At(Frame.Top, 0, MapTop + Side, JourneyMap.Width + 2 * Side, JourneyMap.Height + 2 * Side);
        Kit.Picture(page, "Plate_Wood", frame, "Frame");
        _map = Kit.Node(page, "Map", Frame.At(Frame.Top, 0, MapTop, JourneyMap.Width, JourneyMap.Height));
        RemotePicture.Create(_map, Frame.Fill(), "Painting").Show(JourneyMap.Picture);
        var future = UGUIRegionSelectionCell.Create(_map, default, null, "Future");
        future.Show(new(null, "敬请期待", IsShown: false, IsOpen: true));
        _future = future.Object;
        var offer = Frame.At(Frame.Top, -JourneyMap.Width / 2 + 76, MapTop - 20, 104, 104);
        _offer = OfferButton.Create(page, offer, GiftSystem.GiftType.MapPage);
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Bottom, 0, 18, 688, CardHeight), "Card").Object;
        _picture = RemotePicture.Create(card, Frame.At(Frame.TopLeft, Side, -Side, PictureWidth, PictureWidth * 0.7f), "Picture");
        var words = Kit.Node(card, "Words", Frame.Fill(Side + PictureWidth + 18, 0, Side, 0));
        _name = Kit.Text(words, "", Frame.Above(66, -26), 52, Kit.Gold, name: "Name");
        _text = Kit.Text(words, "", Frame.Above(144, -98), 36, Kit.Quiet, name: "Text", wraps: true);
        _note = Kit.Node(words, "Timer", Frame.Above(36, -246));
        _deed = DeedButton.Create(card, _deedPlace, 50);
        _watch = DeedButton.Create(card, _deedPlace, 44, "Watch");
        page.Add(new EachSecond(() => Show(_shown)));
    }

    /// <summary>Opens with a certain region in view. News may name one that only a newer game has.</summary>
    public static void Open(int region)
    {
        _asked.Value = Regions.GetRegionDisplayInfoByID(region) is null ? null : region;
        WorldInfo.UISystemController?.PushMenu("FE_RegionSelect");
    }

    /// <summary>Opens for a player who may not run on where he is: if he leaves the map without another choice, he goes home.</summary>
    public static void OpenForChoice()
    {
        _isForChoice.Value = true;
        WorldInfo.UISystemController?.PushMenu("FE_RegionSelect");
    }

    public override void OnBackButtonPressed()
    {
        if (_leadsHome && RewardedAdManager.IsUsedUp)
            Travel(RegionManager.DefaultRegionID);
        else
            base.OnBackButtonPressed();
    }

    public override void OnActive()
    {
        if (IsShown)
            (_leadsHome, _isForChoice.Value) = (_isForChoice.Value, false);
        // A player who comes back with the money that he lacked finds the region that he wanted.
        int? wanted = IsShown || Regions.IsRegionPurchased(_shown) ? null : _shown;
        base.OnActive();
        GameProfile.SharedInstance.ProfileData.HasSeenMapScreen = true;
        _offer.Begin();
        Leave();
        TrackSystem.Instance!.OnLoadProgress += OnProgress;
        TrackSystem.Instance.OnLoadCompleted += OnArrived;
        Show(_asked.Value ?? wanted ?? (Stage is { GameRegionID: >= 0 and var here } ? here : Regions.GetActiveRegionId()));
        _asked.Value = null;
    }

    public override void OnInactive()
    {
        // The menus answer again at the end of the way, whatever has come over the map meanwhile.
        if (!_isTravelling)
            Leave();
        base.OnInactive();
    }

    protected override void Destroyed() => Leave();

    void Leave()
    {
        if (TrackSystem.Instance.Live() is not { } track)
            return;
        track.OnLoadProgress -= OnProgress;
        track.OnLoadCompleted -= OnArrived;
    }

    /// <summary>After the last region one place shows that the journey goes on.</summary>
    void AddPlaces()
    {
        foreach (int id in Regions.RegionSelectDisplayOrder)
            if (!_places.ContainsKey(id) && _places.Count < JourneyMap.Places.Length && Regions.IsOnMap(id))
                _places[id] = UGUIRegionSelectionCell.Create(_map, PlaceOf(_places.Count), () => Show(id), $"Region {id}");
        _future.Active = _places.Count < JourneyMap.Places.Length;
        if (_future.Active)
            _future.Area!.Position = PlaceOf(_places.Count);
    }

    static Vector2 PlaceOf(int index) => JourneyMap.Places[index] * new Vector2(JourneyMap.Width, -JourneyMap.Height);

    void Show(int id)
    {
        if (Regions.GetRegionDisplayInfoByID(id) is not { } region)
            return;
        _shown = id;
        _offer.Refresh();
        AddPlaces();
        var running =
            RegionChallengeHelper.DetermineQuickAccessState(out var challenge, out bool isRunning, out bool pulses) && isRunning
                ? challenge
                : null;
        foreach (var (other, place) in _places)
            place.Show(
                new(
                    Regions.GetRegionTokenWebTextureURLSectionFromId(other),
                    Regions.GetNameOnMap(other),
                    IsShown: other == id,
                    IsOpen: Regions.IsAvailableToPlay(other) && !Regions.IsPreview(other),
                    other == Stage?.GameRegionID ? CharacterManager.ActiveCharacterData?.BuildPortraitURL() : null,
                    other == running?.Region ? running.EndDate : null,
                    Pulses: pulses && other == running?.Region
                )
            );
        _picture.Show(region.RegionSelectImage);
        _name.Text = Regions.GetNameOnMap(id);
        _text.Text = $"{region.StorePurchaseDescription}\n{region.StorePurchaseSubDescription}".Trim();
        if (!Regions.IsRegionPurchased(id) && Regions.GetUsualRegionPrice(id) is { Length: > 0 } usual)
            _text.Text += $"\n原价 {usual}";
        if (Regions.GetAvailableRegionOffer()?.RegionId == id)
            Regions.KeepOffer();
        _note.Show(TellNote(region), DrawNote);
        // Beside a video the deed has less room for its words.
        ShowFreeRun(id);
        ShowDeed(region);
    }

    /// <summary>What the region is open for, and until when, or how long and what for a video opens it.</summary>
    (string Text, DateTime? End) TellNote(RegionDisplayConfigData region)
    {
        int id = region.RegionID;
        return Regions.IsInLimitedTimeFreeTimer(id) ? ("限时免费 ", region.FreeEndDate)
            : Regions.IsLimitedTimeAvailableTimer(id) ? ("限时开放 ", region.LimitedEndDate)
            : Regions.IsRegionInComingSoonTimer(id) && !Regions.IsAvailableToPlay(id) ? ("即将到来 ", region.ComingSoonDate)
            : !_isTravelling && Regions.IsPreview(id) ? (Regions.IsSoldAfterLook(id) ? "试跑走主路，买下走全境" : "", null)
            : !RewardedAdManager.IsRewardedRegion(id) ? ("", null)
            : RewardedAdManager.CanPlayerContinueRewardedGameplay ? (RewardedAdManager.TimeLeft, null)
            : CanWatch(id) ? (RewardedAdManager.Offer, null)
            : (RewardedAdManager.TimeToNextVideo, null);
    }

    static void DrawNote(SceneObject place, (string Text, DateTime? End) told)
    {
        var note = Kit.Text(place, told.Text, Frame.Fill(), 27, Kit.Quiet);
        if (told.End is { } end)
            note.CountTo(end, told.Text);
    }

    void ShowDeed(RegionDisplayConfigData region)
    {
        int id = region.RegionID;
        if (_isTravelling)
            _deed.Offer("Button_Dark", _way > 0 ? $"正在前往……{_way:0%}" : "正在前往……", null);
        else if (Regions.IsPreview(id) && !Regions.IsSoldAfterLook(id))
            OfferLook(_deed, id);
        else if (Regions.IsAvailableToPlay(id) && !IsOnTrial(id))
        {
            if (id == Stage?.GameRegionID)
                _deed.Offer("Button_Green", "开始奔跑", StartGame);
            else
                _deed.Offer("Button_Blue", "前往", () => Travel(id));
        }
        else if (Regions.IsRegionComingSoon(id))
            _deed.Offer("Button_Dark", "敬请期待", null);
        // The free days of a region may end while the player looks at it.
        else if (!Regions.IsAvailable(id))
            _deed.Offer("Button_Dark", "已到期!", null);
        else
        {
            var (type, price) = Regions.GetRegionTerms(id);
            if (type == CostType.Token && !Regions.CanAffordRegion(id))
                _deed.Count(GameProfile.GetActiveUserData().GetTokensForRegion(id), price, "Token");
            else if (RegionSales.Takes(type))
                _deed.OfferPrice(type, price, () => Buy(id), region.StorePurchaseButtonLabel is { Length: > 0 } label ? label + " " : "");
            else if (ZPKorvexStoreManager.Instance.FindForMoney(RewardType.Region, id) is { } product)
                StorePage.Offer(_deed, product, nameof(UGUIRegionSelectionScreen));
            else
                _deed.Offer("Button_Dark", "敬请期待", null);
        }
    }

    /// <summary>Whether the player may run in a region before he buys it: then its price stands beside the run.</summary>
    bool IsOnTrial(int id) =>
        !_isTravelling
        && Regions.IsSoldAfterLook(id)
        && (Regions.IsPreview(id) || RewardedAdManager.IsOpen(id) && !Regions.IsLimitedTimeFree(id));

    void OfferLook(DeedButton button, int id) =>
        button.Offer("Button_Blue", "试跑", id == Stage?.GameRegionID ? StartGame : () => Travel(id));

    bool CanWatch(int id) => !_isTravelling && !Regions.IsPreview(id) && RewardedAdManager.CanWatchForMap(id);

    /// <summary>A first look costs nothing; a video opens one region for a while.</summary>
    void ShowFreeRun(int id)
    {
        bool isOnTrial = IsOnTrial(id);
        _watch.Object.Active = isOnTrial || CanWatch(id);
        DeedButton.Share(_deedPlace, gap: 16, _deed, _watch);
        if (isOnTrial)
            OfferLook(_watch, id);
        else if (_watch.Object.Active)
            _watch.Offer("Button_Blue", AdManager_Reward.Invite(free: "试跑"), () => Watch(id), "Video");
    }

    void Watch(int id) => PlayerServices.Current.Videos.WatchForReward(RewardedAdManager.MapLocation, () =>
        {
            RewardedAdManager.Begin();
            if (id == Stage?.GameRegionID)
                StartGame();
            else
            {
                _isAwaited = true;
                Travel(id);
            }
        });

    void Buy(int id)
    {
        Reports.Send("RegionPurchaseAttemptFromMap", ("Region", Regions.GetRegionDisplayNameByID(id, "")));
        if (IsTooMuchForDevice(id))
            return;
        if (!Regions.CanAffordRegion(id))
        {
            UICurrencyWidget.OfferMore(Regions.GetRegionCostType(id));
            return;
        }
        if (!Regions.Purchase(id))
            return;
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Show(id);
        Celebrate(_places[id].Object);
    }

    /// <summary>A new part of the world has opened.</summary>
    void Celebrate(SceneObject place)
    {
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cymbalCrash);
        Confetti.Burst(Page);
        Tween.To(place, 1.7f, 1, FeastSeconds, scale => place.LocalScale = new(scale)).With(Ease.OutBounce);
    }

    /// <summary>Whether this device cannot run the region; the player is told so.</summary>
    internal static bool IsTooMuchForDevice(int id)
    {
        if (Regions.MeetsDeviceRequirements(id))
            return false;
        ErrorHandler.ContinueError(ErrorHandler.BundleRegionDownloadNotSupportedError, Regions.GetRegionDisplayNameByID(id, "")!, null);
        return true;
    }

    /// <summary>A new region is seen from above before it is run in.</summary>
    void Travel(int id)
    {
        if (IsTooMuchForDevice(id))
            return;
        SetTravelling(true);
        Reports.Send("map", ("usemap", $"{id},{Regions.GetRegionDisplayNameByID(id, "")}"));
        bool isNew = Regions.GetRegionSaveDataByID(id) is { DidLoadAtStartup: false };
        Stage?.LoadRegion(id, isNew ? RegionLoadType.FullIntro : RegionLoadType.TitleScreen);
        Show(id);
    }

    /// <summary>On the way nothing else can be begun; dialogs still tell what is wrong.</summary>
    void SetTravelling(bool on)
    {
        (_isTravelling, _way) = (on, 0);
        WorldInfo.UISystemController?.EnableDisableInputByShowingBlockerScreen(
            on,
            nameof(UGUIRegionSelectionScreen),
            InputBlockType.BlockBackgroundInput
        );
    }

    void OnProgress(float progress) => _way = progress;

    /// <summary>The title opens there by itself.</summary>
    void OnArrived(bool success, BundleLoadErrorType error)
    {
        // After a failure the first region follows.
        if (!success || !_isTravelling)
            return;
        SetTravelling(false);
        if (_isAwaited)
            RewardedAdManager.StartTime();
        _isAwaited = false;
        ZPPersistentData.Instance.SetPendingSerialize();
        WorldInfo.UISystemController?.CloseMenus(UIMenuSet.FrontEnd);
    }
}
