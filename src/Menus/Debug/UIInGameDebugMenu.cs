/*
 * Builds a debug page whose facts and controls reach into the running game. Stage and Runner look
 * the run up anew at each use, so the lambdas meet the run of that moment, and the null checks
 * turn a missing one into null or no action. The only state kept here is _speeds: SetSpeed stores
 * the runner's own range in it, and gives that back and forgets it when switched off.
 */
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
        // Zones of 8 gives the buttons "0" to "7"; each label is the number that ForceZone gets.
        Buttons("Next zone", 54, [.. Enumerable.Range(0, Zones).Select(AskForZone)]);
        NamedSliderWidget("Time", Time.Scale, 0.1f, 3, static scale => Time.Scale = scale);
        // No flag tells whether the speed is held: a range of one value does. It is true only with
        // a runner, which is why the next line may use Runner without a check.
        bool isHeld = Runner is { } runner && runner.MinSpeed == runner.MaxSpeed;
        EnableNumberWidget("One speed for all", isHeld, isHeld ? Runner!.MaxSpeed : UsualSpeed, SetSpeed);
        var powers = Runner?.Powers;
        Switch("Nothing harms", powers is { GodMode: true }, static on => Runner?.Powers.GodMode = on);
        Switch("Its road stays plain", powers is { ShouldDrawGodMode: false }, static on => Runner?.Powers.ShouldDrawGodMode = !on);
        // The object is looked up while the page is built, and the switch keeps working on that
        // one.
        SwitchOn<PathRecorder>("Runner's path", Runner?.Object);
        SwitchOn<CollisionVisualizer>("Trigger volumes", TrackSystem.Instance?.Object);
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
        // Only the first call stores the range. With 10 to 30 held at 18 and then at 25, it stays
        // 10 to 30 and is not overwritten by 18 to 18.
        var usual = _speeds ??= (runner.MinSpeed, runner.MaxSpeed);
        // A speed of zero or less counts as switching off.
        if (isOn && speed > 0)
            runner.InitializeSpeed(speed, speed);
        else
        {
            runner.InitializeSpeed(usual.Min, usual.Max);
            _speeds = null;
        }
    }

    /// <summary>Shows something of an object.</summary>
    void SwitchOn<T>(string text, SceneObject? thing)
        where T : Component, new() => Switch(text, thing?.Get<T>() is not null, on =>
        {
            if (on)
                thing?.GetOrAdd<T>();
            else
                thing?.Get<T>()?.Destroy();
        });
}
