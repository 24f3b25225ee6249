/*
 * Stages one entry of All in steps that the caller advances. Show sets up the Terrace, plays the
 * entry's clip on the figure and starts the effect half a second later; Find looks for its prefab,
 * and Flourish shows by name what has none. For clips that run, Runs moves the figure meanwhile.
 */
namespace Studio;

/// <summary>Each effect around a running figure, some moments after its start.</summary>
static class EffectShow
{
    const float Speed = 12;

    /// <summary>Effects of the ground, of powers, and those that stay where they happened; with the clip that goes along.</summary>
    public static readonly (string Name, string Clip, float Wait)[] All =
    [
        ("Steps", "Run", 1),
        ("Land", "Run", 0.2f),
        ("SlideDuck", "SlideDuckIdle", 0.6f),
        ("DeathByFire", "Idle", 0.45f),
        ("Enter", "Run", 0.3f),
        ("Constant", "SlideDuckIdle", 0.5f),
        ("ObjectGrab", "Run", 0.2f),
        ("Activate", "Run", 1),
        ("CoinMagnet", "Run", 1),
        ("Boost", "Run", 0.7f),
        ("Shield", "Run", 1),
        ("Bolt", "Run", 0.7f),
        ("Revival", "Idle", 0.5f),
        ("Stumble", "Stumble", 0.25f),
        ("Poof", "Idle", 0.2f),
        ("Crash", "DeathSplat", 0.8f),
    ];

    public static IEnumerator<Wait> Show(string content, int index)
    {
        var (name, clip, wait) = All[index];
        // Runs the steps through without heeding the waits they yield, so the scene stands before
        // the figure is looked up.
        for (var steps = Vistas.Show(content, "Terrace", 0); steps.MoveNext(); ) { }
        Workbench.Mount(content, "Effects", "Prefabs");
        var rook = World.Current.Find<Zephyrine.Footsteps>()!.Object.Get<AnimationPlayer>()!;
        rook.Play(clip);
        // Slides and stumbles count as running, too; their figure moves and takes the camera
        // along.
        bool runs = clip is not ("Idle" or "DeathSplat");
        if (runs)
            rook.Object.Parent!.Find("camera")!.SetParent(rook.Object);
        if (runs)
            rook.Object.Add<Runs>();
        yield return Wait.Seconds(0.5f);
        // A prefab hangs on the figure and goes along with it; Flourish gets the place and turn of
        // this moment.
        if (Find(name) is { } effect)
            SceneObject.Instantiate(effect, rook.Object);
        else
            Zephyrine.Flourish.Show(name, rook.Object.Position, rook.Object.Rotation);
        yield return Wait.Seconds(wait);
    }

    static SceneObject? Find(string name) =>
        Resources
            .Load<SceneObject>("Regions/Terrace")!
            .Get<Zephyrine.RunnerEffectsMapping>()!
            .RunnerEffectsMap.Find(m => m.EffectPrefab!.Name == name)
            ?.EffectPrefab
        ?? Resources.Load<SceneObject>("Prefabs/Pawn/ZPRunnerPawn")!.Get<Zephyrine.RunnerEffects>()!.PowerEffects.Find(e => e.Name == name);

    sealed class Runs : Component
    {
        /// <summary>
        /// Moves by time, not by ticks: the 1.5 seconds of "Steps" cover about 18 units.
        /// </summary>
        protected override void Update() => Object.Position += Object.Forward * (Speed * Time.Delta);
    }
}
