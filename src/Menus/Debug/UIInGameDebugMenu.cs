namespace Zephyrine;

/// <summary>What the run is doing, and what can be changed in it: the zone to come, and whether anything harms the runner.</summary>
public sealed class UIInGameDebugMenu : DebugPage
{
    const int Zones = 8;

    /// <summary>Metres a second, as in the middle of a long run.</summary>
    const float UsualSpeed = 18;

    (float Min, float Max)? _speeds;

    public override string Title => "Run";

    static RunStage? Stage => ZPWorldInfo.RunnerGame?.Stage;
    static ZPRunnerPawn? Runner => Stage?.TheRunner;

    protected override void Build()
    {
        Fact("Distance", static () => ZPWorldInfo.RunnerGame?.Tally.Stats.DistanceTraveled.ToString("F2"));
        Fact("Speed", static () => Runner?.CurrentSpeed.ToString("F2"));
        Fact("Piece", static () => Runner?.CurrentTrackPiece?.Variation.PieceName);
        Fact("Zone", static () => Stage?.TrackMgr.GetActiveZoneInfo()?.Name);
        Fact("Runner's shadow and light", static () =>
            $"{ZPQualitySettingsManager.RunnerAndChaserShadow}, {ZPQualitySettingsManager.RunnerAndChaserLighting}"
        );
        Buttons("Next zone", 54, [.. Enumerable.Range(0, Zones).Select(AskForZone)]);
        NamedSliderWidget("Time", Time.Scale, 0.1f, 3, static scale => Time.Scale = scale);
        EnableNumberWidget("One speed for all", false, UsualSpeed, SetSpeed);
        Switch("Nothing harms", false, static on => SetPowers(powers => powers.GodMode = on));
        Switch("Its road stays plain", false, static on => SetPowers(powers => powers.ShouldDrawGodMode = !on));
        Switch("Runner's path", false, static on => Show<PathRecorder>(Runner?.Object, on));
        Switch("Trigger volumes", false, static on => Show<CollisionVisualizer>(TrackSystem.Instance?.Object, on));
        Buttons("", 220, ("Path anew", static () => Runner?.Object.Get<PathRecorder>()?.reset = true));
        Buttons(
            "Reports",
            220,
            ("Meshes", static () => Tell(MeshMemoryUsageCsvGenerator.WriteMeshUsageDump())),
            ("Picture", static () => SaveTexture.TakeScreenShotNow(Tell))
        );
    }

    static (string, Action) AskForZone(int zone) => ($"{zone}", () => Stage?.TrackMgr.ForceZone(zone));

    static void Tell(string path) => UISimpleMessageMgr.ShowMessage(path);

    /// <summary>Holds the runner's speed until it is switched off, or the run ends.</summary>
    void SetSpeed(bool isOn, float speed)
    {
        if (Runner is not { } runner)
            return;
        var usual = _speeds ??= (runner.MinSpeed, runner.MaxSpeed);
        if (isOn && speed > 0)
            runner.InitializeSpeed(speed, speed);
        else
        {
            runner.InitializeSpeed(usual.Min, usual.Max);
            _speeds = null;
        }
    }

    static void SetPowers(Action<RunnerPowers> set)
    {
        if (Runner is { } runner)
            set(runner.Powers);
    }

    static void Show<T>(SceneObject? on, bool isShown)
        where T : Component, new()
    {
        if (isShown)
            on?.GetOrAdd<T>();
        else
            on?.Get<T>()?.Destroy();
    }
}
