/*
 * Builds a playable game in memory and drives it tick by tick for the run tests. The constructor
 * first stores prefabs, a region, a zone and a HUD theme under the paths and ids by which the game
 * finds them. It then adds the track and world components and ticks until the runner game stands
 * in its ReadyState. From there a test calls Start and lets time pass through Tick, on which
 * Press, RunTo, Until and Listen rest. Game and Runner look up the present instance at each
 * access, so they may change between calls. Dispose ends the World that all of this lives in.
 */
namespace Zephyrine.Tests;

/// <summary>A whole game without a window: the real run loop on a track of plain pieces, played by key presses.</summary>
public sealed class RunKit : IDisposable
{
    /// <summary>
    /// Parsed in the constructor into a Dict, from which the ZPTrackPacing of the test region takes
    /// its settings.
    /// </summary>
    const string Pacing = """
        {"MDBBZC":1000000,"MD":[{"D":0,"AO":false,"AT":false}],"ZP":[{"RID":0,"ZID":1}],
        "RS":[{"POMS":0.6,"FTA":3},{"POMS":1,"FTA":0.4}],"RSAR":[{"POMS":1,"FTA":10}]}
        """;

    /// <summary>
    /// The initializer runs before the constructor's body, so the journal can be listened to from
    /// the first step there. The fixed seed makes the draws from this Random repeat from one test
    /// run to the next.
    /// </summary>
    public World World { get; } = new() { Random = new(1) };
    /// <summary>
    /// Takes in only journal entries of severity Error. Tests that tolerate none assert that it is
    /// empty, and Until prints it when it gives up.
    /// </summary>
    public List<string> Complaints { get; } = [];
    public RunScreens Screens { get; } = new();
    /// <summary>
    /// Null until the world has created a runner game, in spite of the type; the wait that ends the
    /// constructor makes it usable for tests.
    /// </summary>
    public ZPGameRunner Game => ZPWorldInfo.RunnerGame!;
    public ZPRunnerPawn Runner => Game.Stage.TheRunner!;

    /// <param name="start">The pieces that the track begins with; plain ones follow.</param>
    public RunKit(params TrackPieceDefinition[] start)
        : this(coins: false, start) { }

    /// <summary>
    /// With coins false, as the other constructor passes it, the first variation of each piece
    /// loses its coins, so that they cannot add to what a test counts.
    /// </summary>
    public RunKit(bool coins, params TrackPieceDefinition[] start)
    {
        // Attached before anything is set up, so that errors during the setup are collected as
        // well.
        World.Journal.Written += (severity, text) =>
        {
            if (severity == Severity.Error)
                Complaints.Add(text);
        };
        // Development builds would stop the game for failed checks.
        KorvexAssert.IsDrawn = false;
        // CameraPrefabName has to equal the path under which the next statement stores the camera.
        Resources.Put(
            "Prefabs/Base/ZPGameRunner",
            With(new SceneObject("game"), new ZPGameRunner { CameraPrefabName = "Prefabs/Base/ZPCamera" })
        );
        Resources.Put("Prefabs/Base/ZPCamera", With(new SceneObject("camera"), new ZPCameraController()));
        // Gives each CoreAnims value a clip of length 1, so no core animation is without one.
        var clips = Enum.GetValues<CoreAnims>()
            .Select(a => new ZPAnimationClip
            {
                CoreAnim = a,
                AnimClip = new Clip { Name = a.ToString(), Length = 1 },
            });
        Resources.Put(
            "Prefabs/Pawn/ZPRunnerPawn",
            With(
                With(With(new SceneObject("runner"), new ZPRunnerPawn()), new RunnerAnimations { ZPAnimationClips = [.. clips] }),
                new RunnerEffects
                {
                    PowerEffects = [.. Enumerable.Range(0, (int)PowerEffectType.Total).Select(i => new SceneObject("glow"))],
                }
            )
        );
        CharacterManager.SharedInstance.Put(
            new()
            {
                BundleInfo = { CharacterID = 0 },
                GameDataPrefab = With(new SceneObject("Rook"), new AnimationPlayer { Clips = [new Clip { Name = "Default", Length = 1 }] }),
            }
        );

        ConfigData.Latest<GameplayDesignConfigData>().OnlyTurnSwiping = true;
        PowerStore.Powers.Add(
            new()
            {
                Type = "InstaShieldPower",
                Duration = 4,
                Unlock = UnlockType.Default,
                PowerID = 2,
            }
        );

        var region = With(new SceneObject("Test"), new RegionInfo { Name = "Test", DistanceTriggers = true });
        var pacing = new SceneObject("pacing");
        var settings = new ZPTrackPacing();
        // The settings are filled before the component is attached and becomes the region's
        // DefaultPacing.
        settings.Settings.FromDict((Dict)Engine.Json.Read(Pacing)!);
        region.Get<RegionInfo>()!.DefaultPacing = pacing.Add(settings);
        region.Add<TrackPacing>();
        With(
            region,
            new RunnerEffectsMapping
            {
                RunnerEffectsMap =
                [
                    .. Enum.GetValues<PawnEnvironmentEffectType>()
                        .Select(e => new RunnerEffectsMaps { EnvEffectType = e, EffectPrefab = new("dust") }),
                ],
            }
        );
        region.Get<RegionInfo>()!.ChaserPrefab = With(new SceneObject("pack"), new ZPChaserPawn());
        // The track begins with piece 0, then the given ones, then 0 again: Gap(1) gives 0, 1, 0.
        // The numbers refer to the Definitions of the zone below, so a test's own pieces need ids
        // other than 0, which belongs to the plain straight.
        region.Get<RegionInfo>()!.StartingSection = TrackKit.Section([0, .. start.Select(p => p.ID.PieceID), 0]);
        Resources.Put("Regions/Test", region);
        Resources.Put(
            "Zones/Test/Base",
            With(
                new SceneObject("Base"),
                new RegionZoneInfo
                {
                    Name = "Base",
                    ID = 1,
                    TransitionToZoneSupported = true,
                    Definitions = [TrackKit.Straight(0), .. start],
                }
            )
        );
        // Changes the definitions of the stored zone in place, hence after Resources.Put. Each
        // piece must have at least one variation.
        if (!coins)
            foreach (var piece in Resources.Load<SceneObject>("Zones/Test/Base")!.Get<RegionZoneInfo>()!.Definitions)
                piece.Variations[0].CoinPlacement = TrackPieceDefinition.CoinPlacement.None;

        var theme = new HUDBundleInfo { HUDId = UGUIHUDTheme.DefaultID, BundleName = "HUD" };
        HudThemeManager.ProcessHUDBundles(theme);
        HudThemeManager.UnloadLoadingHUDBundleAndLoadNewOne(theme.HUDId, true);
        HudThemeManager.ProcessLoadedHUDDataMainAsset(theme, With(new SceneObject("theme"), new UGUIHUDTheme()));

        // From here on, menus and HUD calls end up in Screens, where tests can read them.
        WorldInfo.UISystemController = Screens;
        var track = SceneObject.Create("track");
        track.Add<TrackSystem>().Seed = 1;
        TrackSystem.Instance!.RefreshRegions();
        // One prefab for each item type above CoinTriple; the coin types get theirs from the
        // CoinSet added further down.
        track.Add(
            new PickupPrefabManager
            {
                Pickups =
                [
                    .. Enum.GetValues<BonusItemType>()
                        .Where(t => t > BonusItemType.CoinTriple)
                        .Select(t => new PickupPrefabManager.PickupPoolItem
                        {
                            BonusItem = t,
                            Prefab = With(new SceneObject(t.ToString()), new BonusItem()),
                        }),
                ],
            }
        );
        track.Add<PickupManager>();
        track.Add<CoinSetManager>().MakeLoadedCoinSetNewPrimaryPooled(CoinSet(0));
        track.Add<CoinManager>();
        var world = SceneObject.Create("world");
        world.Add<InputManager>();
        world.Add<ZPWorldInfo>();
        World.Post(GameStart.Greet);
        // Returns at the first tick in which the game is ready, or fails after 20 s of game time.
        Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState });
    }

    /// <summary>
    /// Returns the object and not the component, as SceneObject.Add does, so that calls can be
    /// nested to attach several components.
    /// </summary>
    static SceneObject With(SceneObject thing, Component component)
    {
        thing.Add(component);
        return thing;
    }

    /// <summary>
    /// Single, double and triple coins share one prefab. Add returns the component, so the caller
    /// gets the CoinSet itself.
    /// </summary>
    public static CoinSet CoinSet(int id)
    {
        var coin = With(new SceneObject("coin"), new BonusItem());
        return new SceneObject("coins").Add(
            new CoinSet
            {
                CoinSetId = id,
                SingleCoinPrefab = coin,
                DoubleCoinPrefab = coin,
                TripleCoinPrefab = coin,
            }
        );
    }

    public void Dispose() => World.Dispose();

    /// <summary>Starts a run and waits until the player has control.</summary>
    public RunKit Start()
    {
        Game.StartGame();
        // Both conditions are needed, since the state can already be RunningState while the intro
        // still plays.
        Until(() => Game.ActiveGameState == Game.RunningState && !Game.IsIntroActive);
        return this;
    }

    /// <summary>Takes the player to a second region, number 4.</summary>
    public RegionManager Travel(Action<RegionDisplayConfigData> open)
    {
        SceneObject region = new("Second");
        region.Add(new RegionInfo { Name = "Second", ID = 4 }).FreePreviewPacing = new SceneObject("pacing").Add(new ZPTrackPacing());
        region.Add<TrackPacing>();
        Resources.Put("Regions/Second", region);
        SceneObject zone = new("Base");
        zone.Add(
            new RegionZoneInfo
            {
                Name = "Base",
                ID = 1,
                TransitionToZoneSupported = true,
                Definitions = [TrackKit.Straight(0)],
            }
        );
        Resources.Put("Zones/Second/Base", zone);
        var regions = ZPWorldInfo.RegionMgr;
        regions.UseBuiltIn(MountedTrackBundles.List());
        // The caller changes the display data, for instance the free dates, before the refresh and
        // the load that follow.
        open(regions.DisplayData[4]);
        TrackSystem.Instance!.RefreshRegions();
        Game.Stage.LoadRegion(4, RegionLoadType.None);
        // Waits for the ready state as well as the region, so that a caller may go straight on to
        // Start.
        Until(() => Game.Stage.GameRegionID == 4 && Game.ActiveGameState == Game.ReadyState);
        return regions;
    }

    /// <summary>Gives the game a single effect: whatever is heard is that one.</summary>
    public AudioManager Listen(AudioManager.Effects effect)
    {
        // One second of silence, as the samples are all zero. It is stored before the AudioManager
        // is created.
        Resources.Put("ZP1Sound/" + effect, new Sound { Samples = new short[Mixer.Rate] });
        var audio = SceneObject.Create("audio").Add<AudioManager>();
        Tick();
        return audio;
    }

    /// <summary>
    /// 60 ticks make one second, by the same measure as in Until: Tick(180) lets three seconds
    /// pass.
    /// </summary>
    public void Tick(int count = 1)
    {
        for (int i = 0; i < count; i++)
            World.Tick();
    }

    /// <summary>Runs on until the runner is some metres along the straight start of the track.</summary>
    public void RunTo(float metres) => Until(() => -Runner.CurrentPosition.Z >= metres || Runner.IsDead);

    /// <summary>
    /// Holds the key for exactly one tick; releasing it before the tick would leave the game
    /// nothing to see.
    /// </summary>
    public void Press(Key key)
    {
        Input.Current.Press(key);
        Tick();
        Input.Current.Release(key);
    }

    /// <summary>
    /// Tests the condition before each tick, so nothing moves if it already holds. With the default
    /// of 20 s the check fails once 1200 ticks have passed in vain. The condition is called once
    /// for each round, so it may also measure or assert something on the way.
    /// </summary>
    public void Until(Func<bool> condition, float seconds = 20)
    {
        for (int i = 0; !condition(); i++)
        {
            // The message is put together on every round, also while the constructor still waits
            // for a game, hence the null-conditional access throughout.
            Assert.True(
                i < seconds * 60,
                $"nothing came in {seconds} s; state {ZPWorldInfo.RunnerGame?.ActiveGameState?.GetType().Name}, runner {ZPWorldInfo.RunnerGame?.Stage.TheRunner?.CurrentState} at {ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Object.Position}; {string.Join(" | ", Complaints)}"
            );
            Tick();
        }
    }
}
