namespace Zephyrine;

/// <summary>The classic game inside the game: it takes the whole stage, and the main game starts anew after it.</summary>
public static class ClassicScene
{
    /// <summary>The bundle with all that only this game needs.</summary>
    public const string Folder = "Classic",
        WaterPath = "Classic/Water",
        SkyPath = "Classic/Sky";
    public const float WaterHeight = -3.4f;

    const string ReturnKey = "ZP Back From Classic";

    /// <summary>Opens the classic game behind a loading picture, because that takes a moment.</summary>
    public static void Enter()
    {
        ZPLoadingSplashScreenManager.CoverRegionLoad();
        WorldInfo.UISystemController?.CloseMenus(UIMenuSet.FrontEnd);
        if (ZPLoadingSplashScreenManager.Instance is { } cover)
            cover.Run(Later());
        else
            ChangeOver();

        static IEnumerator<Wait> Later()
        {
            // Wait until the menus have faded away.
            yield return Wait.RealSeconds(0.2f);
            ChangeOver();
        }
    }

    /// <summary>Services, such as the save, the account, a minor's play time and downloads, go on in both games.</summary>
    static bool IsService(SceneObject root) =>
        root.IsKept && root.Get<Canvas>() is null && root.Get<WorldInfo>() is null && root.Get<ZPLoadingSplashScreenManager>() is null;

    /// <summary>Ends the main game, all but its services, and opens the classic one.</summary>
    static void ChangeOver()
    {
        ContentFolder.MountFolder(Folder);
        ZPPersistentData.Instance.ProcessDelayedSerialize();
        GameProfile.SharedInstance.Serialize();
        ZPWorldInfo.RunnerGame?.Stage.UnloadRegion();
        foreach (var root in World.Current.Roots.ToArray())
            if (!IsService(root))
                root.Destroy();
        DebugVisualizer.DestroySelf();
        World.Current.Tweens.Kill();
        Time.Scale = 1;
        Open();
        RecordManager.Instance.AskAgain();
        // The objects of the main game are gone after this tick: free their memory then.
        World.Current.Post(static () => World.Current.TidyUp?.Invoke());
    }

    /// <summary>Builds the scene.</summary>
    public static ZP1_GameController Open()
    {
        var scene = SceneObject.Create("GamePlay");
        scene.Add<ClassicPools>();
        scene.Add<AudioListener>();
        scene.Add<ZP1_AudioManager>();
        scene.Add<ZP1_TouchInput>();
        scene.Add<ZPUIManager>();
        ClassicLight.Apply();

        var runner = SceneObject.Create("Runner", scene).Add<ZP1_CharacterPlayer>();
        if (ClassicPools.Template("Shadow") is { } shadow)
            runner.ShadowSpot = SceneObject.Instantiate(shadow, scene);

        var eye = SceneObject.Create("Camera", scene);
        eye.Add(
            new Camera
            {
                FieldOfView = 60,
                Background = Color.Black,
                Far = 120,
            }
        );
        var camera = eye.Add<ZP1_GameCamera>();
        camera.MainCameraFocusPoint = SceneObject.Create("Focus", scene).Add<ZP1_MovingObject>();
        if (Resources.Load<SceneObject>(WaterPath) is { } water)
            (camera.Water = SceneObject.Instantiate(water, scene)).LocalPosition = new(0, WaterHeight, 0);
        if (Resources.Load<SceneObject>(SkyPath) is { } sky)
            (camera.Sky = SceneObject.Instantiate(sky, scene)).LocalAngles = new(0, 180, 0);

        SceneObject.Create("Guide", scene).Add<ZP1_PsuedoRunner>();
        SceneObject.Create("Scenery", scene).Add<ZP1_SceneryManager>();
        var run = scene.Add<ZP1_GameController>();
        ClassicPowerShow.Create(run);
        ClassicInterface.Create(run);
        return run;
    }

    /// <summary>Back to the main game, which starts from its beginning.</summary>
    public static void Leave()
    {
        GameProfile.SharedInstance.Serialize();
        World.Current.Settings.Set(ReturnKey, 1);
        World.Current.Settings.Save();
        World.Current.Quit(restarts: true);
    }

    /// <summary>Whether the player comes back from the classic game: the title's introduction is left out then.</summary>
    public static bool TakeReturn()
    {
        bool returns = World.Current.Settings.Int(ReturnKey) != 0;
        if (returns)
            World.Current.Settings.Set(ReturnKey, 0);
        return returns;
    }
}
