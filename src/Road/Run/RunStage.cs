namespace Zephyrine;

/// <summary>
/// Sets up and clears away everything that a run needs: the region with its track, the runner, its chasers, the camera and
/// the relic.
/// </summary>
public sealed class RunStage(ZPGameRunner game)
{
    const string RunnerPrefab = "Prefabs/Pawn/ZPRunnerPawn",
        DefaultChaserPrefabName = "Prefabs/Pawn/VevizIzododChaser";

    /// <summary>Where the relic and the chasers stand when the first piece does not say.</summary>
    static readonly Vector3 _relicPlace = new(0, -0.26f, 3.5f),
        _chaserPlace = new(0, 0, 7);
    const float ChaserBehindRunner = 7;

    /// <summary>What a waiting runner's colours are multiplied by when the sun stands behind him, and when it shines into his face.</summary>
    static readonly Color _hostInShade = new(1.8f, 1.6f, 1.4f),
        _hostInSun = new(1.15f, 1.1f, 1.08f);

    static readonly GameRunnerSettings _defaultSettings = new();

    readonly List<TrackPacing> _pacings = [];
    bool _isPreview;
    SceneObject? _relic,
        _host;
    Vector3 _skyPlace;
    GameType? _pendingType;
    RegionLoadType _presentation;
    int _regionToLoad = -1;

    public GameType CurrentGameType { get; private set; } = new();
    public GameRunnerSettings Settings { get; private set; } = _defaultSettings;

    /// <summary>The region whose track is loaded, or -1.</summary>
    public int GameRegionID { get; private set; } = -1;

    /// <summary>Another region is being loaded. The track of the last one may still stand, but no run begins there any more.</summary>
    public bool IsChangingRegion { get; private set; }

    public TrackCreator TrackMgr => TrackSystem.TrackMgr;
    public ZPCameraController? TheCamera => game.CamController.Live() as ZPCameraController;
    public ZPPlayerController? ThePlayerController => game.GetPlayerController(0).Live() as ZPPlayerController;

    ZPRunnerPawn? _runner;
    ZPChaserPawn? _chaser;
    ZPChaserAIController? _chaserController;
    public ZPRunnerPawn? TheRunner => _runner.Live();
    public ZPChaserPawn? TheChaser => _chaser.Live();
    public ZPChaserAIController? TheChaserController => _chaserController.Live();

    public void InitializingGame()
    {
        MakeRelic();
        TrackSystem.Instance!.OnLoadStarted += OnRegionChangeStart;
        TrackSystem.Instance.OnLoadCompleted += OnRegionLoaded;
        ZPQualitySettingsManager.EventAppliedNewQualitySettings += OnVisualQualityUpdate;
        game.GameStarted += TrackMgr.OnStartGame;
    }

    public void DestroyingGame()
    {
        Cleanup();
        ZPQualitySettingsManager.EventAppliedNewQualitySettings -= OnVisualQualityUpdate;
        if (TrackSystem.Instance is not { } track)
            return;
        track.OnLoadStarted -= OnRegionChangeStart;
        track.OnLoadCompleted -= OnRegionLoaded;
        game.GameStarted -= track.Creator.OnStartGame;
    }

    // Regions

    /// <summary>Loads a region and sets a run up there. When that fails, the first region is loaded.</summary>
    public void LoadRegion(int regionID, RegionLoadType regionLoad)
    {
        if (ZPWorldInfo.RegionMgr.GetRegionSaveDataByID(regionID) is not { } region)
        {
            KorvexLog.Error(GameController.LogChannel, "region {0} is unknown: region {1} stays", regionID, GameRegionID);
            return;
        }
        (_regionToLoad, _presentation) = (regionID, regionLoad);
        IsChangingRegion = true;
        if (game.HUDController is { } display)
            display.Dress(region, LoadTrack);
        else
            LoadTrack();

        void LoadTrack() => TrackSystem.Instance!.LoadRegion(_regionToLoad);
    }

    public void UnloadRegion()
    {
        (_regionToLoad, _presentation) = (-1, RegionLoadType.None);
        Cleanup();
        AudioManager.Instance?.ClearMusic();
        TrackSystem.Instance!.UnloadRegions();
        GameRegionID = -1;
    }

    /// <summary>The region of the next run: the loaded one, or the one that is being loaded.</summary>
    public int NextRegion => IsChangingRegion ? _regionToLoad : CurrentGameType.Region;

    /// <summary>Changes to another kind of run: at once where its region is loaded, else when it is.</summary>
    public void SetGameType(GameType inGameType)
    {
        if (inGameType == CurrentGameType)
            return;
        _pendingType = inGameType;
        if (inGameType.Region == NextRegion && !TrackSystem.Instance!.IsOutdated)
            game.ResetGame();
        else
            LoadRegion(inGameType.Region, inGameType.LoadType);
    }

    void OnRegionChangeStart(bool inDownload)
    {
        Cleanup();
        // There is nothing to see until the next region is loaded.
        TheCamera?.BlackScreen();
    }

    void OnRegionLoaded(bool success, BundleLoadErrorType error)
    {
        if (!success)
        {
            // The first region is loaded instead: with its usual rules, not with those of the run that was asked for.
            _pendingType = new() { Region = RegionManager.DefaultRegionID };
            bool wasDefault = _regionToLoad <= RegionManager.DefaultRegionID;
            if (wasDefault && Promotion.SharedInstance.StartAnew())
                return;
            ShowError(error, wasDefault);
            if (wasDefault)
            {
                // The configuration may ask for a special version of the first region that cannot be loaded: use the usual one.
                Promotion.SharedInstance.FallBack();
                return;
            }
            KorvexLog.Error(GameController.LogChannel, "Failed to load a region. Loading default region: {0}", 0);
            LoadDefaultRegion();
            return;
        }
        // The player has chosen another region while this one was loading: that one comes next.
        if (TrackMgr.Info?.ID != _regionToLoad)
            return;
        var regions = ZPWorldInfo.RegionMgr;
        if (regions.IsAvailableToPlay(_regionToLoad))
            GameProfile.GetActiveUserData().LastPlayedRegion = _regionToLoad;
        if (regions.GetRegionSaveDataByID(_regionToLoad) is { DidLoadAtStartup: false } region)
        {
            region.DidLoadAtStartup = true;
            ZPPersistentData.Instance.SetPendingSerialize();
        }
        (GameRegionID, IsChangingRegion) = (_regionToLoad, false);
        Initialize();
        TheCamera?.SetRegionAnimations(TrackMgr.Info);
        TheCamera?.FadeIn();
        if (AudioManager.Instance is { } audio)
        {
            if (TrackMgr.Info?.Object.Get<RegionMusic>() is { } own)
                audio.SetMusic(own.MenuMusic, own.GameMusic, own.SecondGameMusic);
            else
                audio.SetMusic(TrackMgr.Info?.Name ?? "");
            audio.StartMainMenuMusic();
        }
        if (TrackMgr.Info?.RelicMaterial is { } material && _relic?.Below<MeshRenderer>(inactive: true) is { } shown)
            shown.SharedMaterial = material;
        game.RegionLoaded(isNew: _presentation == RegionLoadType.FullIntro);
        GameProfile.SharedInstance.Installation.SaveBuildAndAppVersion();
    }

    void LoadDefaultRegion() => LoadRegion(RegionManager.DefaultRegionID, _presentation);

    /// <param name="wasDefault">The first region itself failed, so there is nothing else to load: closing the message tries again.</param>
    void ShowError(BundleLoadErrorType error, bool wasDefault)
    {
        Action? closed = wasDefault ? LoadDefaultRegion : null;
        // NoServerConnection has a number that tells players that their device is too weak for the region.
        if (error == BundleLoadErrorType.NoServerConnection)
            error = BundleLoadErrorType.HostNotFound;
        // A bundle that is not available was never asked for, so no message about it has been shown yet.
        if (error == BundleLoadErrorType.BundleNotAvailable)
            error = BundleLoadErrorType.Generic;
        if (error == BundleLoadErrorType.NetworkUnavailable)
            ErrorHandler.ContinueError(
                ErrorHandler.BundleRegionDownloadNetworkUnavailableError,
                ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(_regionToLoad, "") ?? "",
                closed
            );
        else if (error is < BundleLoadErrorType.BundleNotAvailable or > BundleLoadErrorType.DownloadCorrupt)
            ErrorHandler.ContinueError(ErrorHandler.BundleRegionDownloadGenericError + (error - BundleLoadErrorType.Generic), closed);
        // Other errors concern a single bundle, and its own message has been shown already.
        else if (wasDefault)
            ErrorHandler.ContinueError(ErrorHandler.BundleRegionDownloadGenericError, closed);
    }

    /// <summary>How the region shall be presented; reading it resets it.</summary>
    public RegionLoadType TakePresentation()
    {
        var presentation = _presentation;
        _presentation = RegionLoadType.None;
        return presentation;
    }

    // Setting up

    public void Initialize()
    {
        game.PrepareRun();
        TheCamera?.Reset();
        if (TrackSystem.Instance!.SkyBox.Live() is { } sky)
            _skyPlace = sky.Position;
        InitializeTrack();
        if (TrackMgr is { Root: null, Info: not null })
        {
            KorvexLog.Warn(GameController.LogChannel, "Track does not have a root.  Attempting to create a new track.");
            TrackSystem.Instance.InitializeTrack();
            TrackMgr.CreateInitialTrack(new());
        }
        if (TrackMgr.Root is not { } root)
            return;
        PlaceRelic(root);
        CreateRunner(root);
        CreateChaser(TrackMgr.Info?.ChaserPrefab ?? Resources.Load<SceneObject>(DefaultChaserPrefabName), root);
        game.HUDController?.HideHUD();
        EnableAllObjects(false);
    }

    void InitializeTrack()
    {
        int place = Math.Max(_regionToLoad, 0);
        CurrentGameType = _pendingType ?? CurrentGameType;
        _pendingType = null;
        // The player has travelled to another region: the rules and the track of the challenge stay behind.
        if (CurrentGameType.Region != place)
            CurrentGameType = new() { Region = place };
        TrackSystem.Instance!.InitializeTrack();
        if (TrackMgr.Info is not { } region)
            return;
        KorvexAssert.Code(
            ZPWorldInfo.RegionMgr.GetRegionSaveDataByID(region.ID) is not null,
            "InitializeTrack - Missing RegionSaveData",
            KorvexAssert.Type.Always
        );
        region.Object.Get<RegionCameraSettings>()?.ApplyCameraOverrides(TheCamera);

        if (region.DefaultPacing is { } usual)
            Push(SceneObject.Instantiate(usual.Object).Get<TrackPacing>());
        else if (Resources.Load<SceneObject>($"Track/{region.Name}/FallbackPacing") is { } fallback)
            Push(SceneObject.Instantiate(fallback).Get<TrackPacing>());
        else
            KorvexLog.Error(GameController.LogChannel, "Missing Pacing prefab in {0}", region.Name);

        _isPreview = IsPreview;
        if (_isPreview)
            Push(SceneObject.Instantiate(region.FreePreviewPacing!.Object).Get<TrackPacing>());

        var type = CurrentGameType;
        if (type.PacingPrefabName.Length > 0)
        {
            if (Resources.Load<SceneObject>("Track/" + type.PacingPrefabName) is { } template)
            {
                if (SceneObject.Instantiate(template) is var made && made.Get<TrackPacing>() is { } pacing)
                    Push(pacing);
                else
                    KorvexLog.Error(GameController.LogChannel, "Missing Pacing component in {0}", made.Name);
            }
        }
        else if (type.PacingData.Length > 0)
            PushOwn(ZPTrackPacing.CreatePacing(type.PacingData));
        else if (type.RawPacingData is { } raw)
            PushOwn(ZPTrackPacing.CreatePacing(raw));
        Settings = type.Settings ?? _defaultSettings;

        game.Tutorials.Prepare();
        var top = TrackMgr.Pacing;
        TrackMgr.CreateInitialTrack(top?.HasStartingSection() == true ? top.GetStartingSection() : null);

        void Push(TrackPacing? pacing)
        {
            if (pacing is null)
                return;
            _pacings.Add(pacing);
            TrackMgr.PushPacing(pacing);
        }
        // A pacing with incomplete settings is dropped: the region's own stays in force.
        void PushOwn(ZPTrackPacing pacing)
        {
            if (pacing.Settings.IsComplete)
                Push(type.Pacing = pacing);
            else
                pacing.Object.Destroy();
        }
    }

    /// <summary>
    /// The player does not own the region and may only have a first look at it. During a challenge there, everybody sees all of it.
    /// </summary>
    bool IsPreview =>
        TrackMgr.Info is { FreePreviewPacing: not null } region
        && ZPWorldInfo.RegionMgr.IsPreview(region.ID)
        && ZPWorldInfo.RegionChallengeMgr.ActiveChallenge?.Region != region.ID;

    /// <summary>
    /// Builds the region's track anew when the player has bought it since, or when his free days there have begun or ended.
    /// </summary>
    public void CheckPreview()
    {
        ZPKorvexStoreManager.Instance.ProcessRegionDealData();
        if (_isPreview != IsPreview)
            game.ResetGame();
    }

    SpawnPoint? FindSpawnPoint(TrackPiece root, bool player) => root.Object.AllBelow<SpawnPoint>().Find(p => p.IsPlayerStart == player);

    /// <summary>Lets another character run, or the same one in other clothes. Not during a run.</summary>
    public void ChangeRunner(CharacterData? character)
    {
        if (game.IsGameActive)
        {
            KorvexLog.Error(GameController.LogChannel, "Cannot change Runner while the game is active!");
            return;
        }
        if (TheRunner is not { } runner)
            return;
        runner.Body.SetModel(character);
        LearnZones(runner);
        if (_host.IsAlive())
            ShowHost(true);
    }

    void CreateRunner(TrackPiece root)
    {
        var place = FindSpawnPoint(root, player: true)?.Object;
        ThePlayerController?.Initialize();
        _runner = game.SpawnPawn(RunnerPrefab, place?.Position ?? Vector3.Zero, place?.Rotation ?? Quaternion.Identity) as ZPRunnerPawn;
        if (TheRunner is not { } runner)
        {
            KorvexLog.Error(GameController.LogChannel, "ZPGameRunner - Could not create the pawn prefab: {0}", RunnerPrefab);
            return;
        }
        if (CharacterManager.RunningCharacterData is null)
            ErrorHandler.FatalError(ErrorHandler.PromoDataNoCharacterDataError);
        ThePlayerController?.AttachToPawn(runner);
        runner.InitializePawn();
        runner.Body.SetModel(CharacterManager.RunningCharacterData);
        if (TrackMgr.Info is { } region)
        {
            runner.Body.SetLightData(region.GlobalLightColor, region.GlobalLightIntensity, region.GlobalLightBounceIntensity);
            runner.VFX.Prepare(region.Object.Get<RunnerEffectsMapping>());
        }
        LearnZones(runner);
        runner.PlaceOnTrack(root, 0);
        TrackMgr.SetDelegates(
            () => runner.CurrentPosition,
            () => runner.CurrentTrackPiece,
            runner.Powers.ShouldDrawInvincibleFill,
            () => runner.DeltaDistance,
            OnNewRootEntered
        );
        TheCamera?.SetTarget(runner);
        if (root.GetCollisionInfo(TrackTrigger.Shadow) is not null)
            runner.Body.SetInShadow(true, inImmediate: true);
        UpdateVisibility();
    }

    /// <summary>Gives a new body the clips and vehicles of each zone.</summary>
    void LearnZones(ZPRunnerPawn runner)
    {
        foreach (var zone in TrackMgr.AvailableZones)
        {
            runner.VFX.Prepare(zone.Object.Get<RunnerEffectsMapping>());
            if (zone.Object.Get<RunnerAnimations>() is not { } clips)
                continue;
            runner.AddZPAnimationClips(clips.ZPAnimationClips);
            runner.Body.AddZoneAnimationsToRegionList(zone.ID, clips);
        }
    }

    void OnNewRootEntered(TrackPiece piece)
    {
        game.Tutorials.OnNewRootEntered(piece);
        game.Goals.OnNewRootEntered(piece);
        // Pieces are built visible: hide those that cannot be seen from here before a frame draws them.
        piece.RecursiveVisibility();
    }

    internal void CreateChaser(SceneObject? template, TrackPiece root)
    {
        var place = FindSpawnPoint(root, player: false)?.Object;
        var position = place?.Position
            ?? (TheRunner is { } runner ? runner.Object.Position - runner.Object.Forward * ChaserBehindRunner : _chaserPlace);
        if (TheChaserController is null)
        {
            _chaserController = SceneObject.Create(nameof(ZPChaserAIController)).Add<ZPChaserAIController>();
            game.AIPlayers.Add(_chaserController);
            _chaserController.Initialize();
        }
        _chaser = game.SpawnPawn(template, position, place?.Rotation ?? TheRunner?.Object.Rotation ?? Quaternion.Identity) as ZPChaserPawn;
        if (TheChaser is not { } chaser)
        {
            KorvexLog.Error(GameController.LogChannel, "Failed to create chaser pawn!!");
            return;
        }
        chaser.InitializePawn();
        TheChaserController!.AttachToPawn(chaser);
        if (root.GetCollisionInfo(TrackTrigger.Shadow) is not null)
            chaser.SetInShadow(true, immediate: true);
    }

    /// <summary>A run begins: what the player has chosen and bought while the runner stood there counts in it.</summary>
    public void EquipRunner()
    {
        TheRunner?.InitializeSpeed(GameProfile.GetMinSpeed(), GameProfile.GetMaxSpeed());
        ChangeRunnerPower(CharacterManager.ActivePowerId);
    }

    public void ChangeRunnerPower(int inPowerId) => TheRunner?.Meter.SetupPower(inPowerId, Settings.PowerMeterMultiplier);

    void OnVisualQualityUpdate(ZPQualitySettings before, ZPQualitySettings now)
    {
        TheRunner?.OnVisualQualityUpdate();
        TheChaser?.OnVisualQualityUpdate();
    }

    // The relic

    void MakeRelic()
    {
        _relic?.Destroy();
        _relic = game.RelicPrefab.IsAlive() ? SceneObject.Instantiate(game.RelicPrefab, game.Object) : null;
        ShowRelic(false);
    }

    void PlaceRelic(TrackPiece root)
    {
        if (_relic.Live() is not { } relic)
            return;
        if (root.Object.Find("RelicMarker") is { } marker)
            relic.Place(marker.Position, marker.Rotation);
        else
            relic.Place(_relicPlace, Space.FromAngles(0, 180, 0));
    }

    public void ShowRelic(bool show)
    {
        if (_relic.IsAlive())
            _relic.Active = show;
        ShowHost(show);
    }

    /// <summary>Until the run begins, a copy of the runner stands in his place, faces the player and waits.</summary>
    void ShowHost(bool show)
    {
        _host?.Destroy();
        _host = null;
        if (!show || TheRunner is not { } runner || CharacterManager.RunningCharacterData is not { MenuDataPrefab: { } template } character)
            return;
        _host = SceneObject.Instantiate(template, runner.Object.Position, runner.Object.Rotation * Space.FromAngles(0, 180, 0));
        // The title's column of buttons ends beside the figure: its pet stands closer.
        Mannequin.Dress(_host, character.CharacterId, petCloser: 0.16f);
        _host.SetLayerBelow(FigureStand.TitleGround);
        _host.Add<Pastime>();
        // The player wants to see the figure's face: it stands in a pool of sunlight, without shade from a brim.
        var scene = Surroundings.Current;
        // Under a very blue sky skin would turn violet.
        var inShade = _hostInShade with { B = MathF.Min(_hostInShade.B, 1.25f / MathF.Sqrt(scene.SkyLight.B)) };
        var light = Color.Lerp(inShade, _hostInSun, Vector3.Dot(_host.Forward, scene.SunDirection) * 2);
        if (Resources.Load<SceneObject>("Effects/SunPool") is { } pool)
            SceneObject.Instantiate(pool, _host);
        foreach (var part in _host.AllBelow<MeshRenderer>())
        {
            if (part is not SkinnedRenderer && part.Object.Name == "pool" || part.Material is not { } material)
                continue;
            material.Color = light;
            material["_Sunlit"] = 1;
            if (part.Object.Name == Hat.OwnHat || part.Object.Above<Hat>() is not null)
                part.CastsShadow = false;
        }
    }

    // During a run

    public void EnableAllObjects(bool enable)
    {
        TheRunner?.Enable(enable);
        TheChaser?.Enable(enable);
        TheCamera?.Enable(enable);
    }

    public void EnableIntroObjects()
    {
        TheCamera?.Enable(true);
        ShowRelic(true);
    }

    public void ClearAllInput()
    {
        ThePlayerController?.RemoveInputs(reset: !game.InProgress);
        if (game.InputMgr.Live() is not { } input)
            return;
        input.RemoveBackButton(game.OnBackPressed);
        input.ClearInput();
        input.ClearRegisteredInputs();
    }

    public void UpdateVisibility()
    {
        if (TheRunner?.CurrentTrackPiece is { } piece)
            TrackSystem.Instance!.UpdateVisibility(piece);
    }

    /// <summary>Keeps the sky around the camera.</summary>
    public void UpdateBackground()
    {
        if (TrackSystem.Instance!.SkyBox.Live() is { } sky && TheCamera is { } camera)
            sky.Position = camera.Object.Position + new Vector3(0, _skyPlace.Y, 0);
    }

    public void ResetSky()
    {
        if (TrackSystem.Instance!.SkyBox.Live() is { } sky)
            sky.Position = _skyPlace;
    }

    // Clearing away

    public void Cleanup()
    {
        PotionsManager.Instance.OnPotionDeactivated();
        ResetSky();
        Time.Scale = 1;
        Screen.Current.StaysOn = false;
        ClearAllInput();
        // The runner still belongs to the track, and may hang in the hand of the pack.
        TheRunner?.Object.SetParent(null);
        game.DespawnPawn(TheRunner, destroyController: false);
        game.DespawnPawn(TheChaser, destroyController: true);
        TrackMgr.Info?.Object.Get<RegionCameraSettings>()?.CleanupCameraOverrides(TheCamera);
        TrackMgr.Shutdown();
        CoinManager.Instance?.Shutdown();
        foreach (var pacing in _pacings)
            pacing.Object.Destroy();
        _pacings.Clear();
        CurrentGameType.Pacing = null;
        WorldInfo.UISystemController?.CloseMenus(UIMenuSet.InGame);
        game.HUDController?.HideHUD();
        game.HUDController?.CleanupAfterRun();
        game.Rest();
        AudioManager.Instance?.StopAll();
    }
}
