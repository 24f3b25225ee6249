/*
 * Gathers finished effects for two uses. Recipe files single effects under a path made from their
 * names, for lookup by name. The mappings tie what happens to the runner on one kind of ground to
 * the effect for it: Stony, Sandy and Snowy go through Ground, which adds the entries they share,
 * while Icy and Watery write shorter maps of their own. The effects themselves are built in the
 * classes called here, anew at each read.
 */
namespace Content;

/// <summary>The effects that the game shows by name at some place.</summary>
public static class EffectLibrary
{
    /// <summary>
    /// The path comes from the name of the root object, not from the method: GroundEffects.Plunge()
    /// names its root "Splash" and so lands at "Effects/Splash". Two effects of one name would
    /// claim the same path.
    /// </summary>
    public static readonly Recipe Recipe = new("Effects", () => Passing.Select(e => ("Effects/" + e.Name, (Thing)e)));

    /// <summary>
    /// Not the extension method of the same name, which adds a Flourish. Being listed here adds
    /// none: Shade, for one, goes in without it.
    /// </summary>
    static IEnumerable<SceneObject> Passing =>
        [
            PowerEffects.Coin(),
            PowerEffects.Farewell("ShieldEnds", "6AD0FF"),
            PowerEffects.Farewell("MagnetEnds", "FF9A6A"),
            PowerEffects.Revival(),
            PowerEffects.CloseCall(),
            GroundEffects.Stumble(),
            GroundEffects.Poof(),
            GroundEffects.Crash(),
            GroundEffects.Plunge(),
            LastProps.Smoke(),
            LastProps.Cloud(),
            LastProps.Leaves(),
            LastProps.Twinkle(),
            LastProps.Eyes(),
            LastProps.Stars(),
            LastProps.Birds(),
            PowerEffects.SunPool(),
            GroundEffects.Shade(),
            PowerEffects.Slipstream(),
            GroundEffects.Shed(),
            GroundEffects.Drip(),
            LastProps.Trolley(),
            Flocks.Crossers(),
            Sailor.Make(),
        ];

    /// <summary>What the runner stirs up in a region of stone and dust.</summary>
    public static RunnerEffectsMapping Stony =>
        Ground(Noise.stepStone, GroundEffects.Land(), GroundEffects.Slide(), GroundEffects.Spray(), GroundEffects.Skid());

    /// <summary>The same where sand lies on the stones.</summary>
    public static RunnerEffectsMapping Sandy =>
        Ground(
            Noise.stepSand,
            GroundEffects.Land(),
            GroundEffects.Slide(),
            GroundEffects.Spray(),
            GroundEffects.Skid(),
            Traces.Prints("6A3A1E")
        );

    /// <summary>The same in deep snow.</summary>
    public static RunnerEffectsMapping Snowy =>
        Ground(
            Noise.stepSnow,
            GroundEffects.Land(EffectMaker.Powder),
            GroundEffects.Slide(EffectMaker.Powder),
            GroundEffects.Plume(),
            GroundEffects.Skid(EffectMaker.Powder),
            Traces.Prints("2E3E82"),
            EffectMaker.Powder
        );

    /// <summary>In a channel of ice.</summary>
    public static RunnerEffectsMapping Icy =>
        new() { RunnerEffectsMap = [new() { EnvEffectType = PawnEnvironmentEffectType.Constant, EffectPrefab = GroundEffects.Scratch() }] };

    /// <summary>On a channel of running water: a gliding runner throws up two wings of it, and leaves a trail when he dives.</summary>
    public static RunnerEffectsMapping Watery =>
        new()
        {
            RunnerEffectsMap =
            [
                new() { EnvEffectType = PawnEnvironmentEffectType.Constant, EffectPrefab = GroundEffects.Wake() },
                new() { EnvEffectType = PawnEnvironmentEffectType.SlideDuck, EffectPrefab = GroundEffects.Dive() },
                new() { EnvEffectType = PawnEnvironmentEffectType.Enter, EffectPrefab = GroundEffects.Splash("Enter") },
            ],
        };

    /// <summary>
    /// The four effects have one type, so swapping two of them still compiles; the order is land,
    /// slide, constant, turn. The cloud given here only fills Cloud and does not change those
    /// effects, which is why Snowy hands Powder to each of them as well. Fire and the entry splash
    /// are the same for all callers.
    /// </summary>
    static RunnerEffectsMapping Ground(
        Noise step,
        SceneObject land,
        SceneObject slide,
        SceneObject constant,
        SceneObject turn,
        SceneObject? prints = null,
        Mesh? cloud = null
    ) =>
        new()
        {
            Step = step,
            Prints = prints,
            Cloud = cloud,
            RunnerEffectsMap =
            [
                new() { EnvEffectType = PawnEnvironmentEffectType.Land, EffectPrefab = land },
                new() { EnvEffectType = PawnEnvironmentEffectType.SlideDuck, EffectPrefab = slide },
                new() { EnvEffectType = PawnEnvironmentEffectType.DeathByFire, EffectPrefab = GroundEffects.Fire() },
                new() { EnvEffectType = PawnEnvironmentEffectType.Enter, EffectPrefab = GroundEffects.Splash("Enter") },
                new() { EnvEffectType = PawnEnvironmentEffectType.Constant, EffectPrefab = constant },
                new() { EnvEffectType = PawnEnvironmentEffectType.Turn, EffectPrefab = turn },
            ],
        };
}
