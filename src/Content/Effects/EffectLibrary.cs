namespace Content;

/// <summary>The effects that the game shows by name at some place.</summary>
public static class EffectLibrary
{
    public static readonly Recipe Recipe = new("Effects", ["Engine/Particles", "Engine/Animation", "Zephyrine/Runner/Powers", "Content/Modelling", "Content/Effects"],
        () => Passing.Select(e => ("Effects/" + e.Name, (Thing)e)));

    static IEnumerable<SceneObject> Passing => [PowerEffects.Coin(), PowerEffects.Revival(), GroundEffects.Stumble(), GroundEffects.Poof(), GroundEffects.Crash()];

    /// <summary>What the runner stirs up in a region of stone and dust.</summary>
    public static RunnerEffectsMapping Stony => new()
    {
        RunnerEffectsMap =
        [
            new() { EnvEffectType = PawnEnvironmentEffectType.Land, EffectPrefab = GroundEffects.Land() },
            new() { EnvEffectType = PawnEnvironmentEffectType.SlideDuck, EffectPrefab = GroundEffects.Slide() },
            new() { EnvEffectType = PawnEnvironmentEffectType.DeathByFire, EffectPrefab = GroundEffects.Fire() },
            new() { EnvEffectType = PawnEnvironmentEffectType.Enter, EffectPrefab = GroundEffects.Splash("Enter") },
            new() { EnvEffectType = PawnEnvironmentEffectType.Constant, EffectPrefab = GroundEffects.Spray() },
        ],
    };
}
