namespace Zephyrine;

/// <summary>Lets particles that stream from a character fall behind as fast as it runs.</summary>
public sealed class SetParticleZVelo : Component
{
    /// <summary>0 leaves the particles their own speed.</summary>
    public float SpeedMultiplier;

    ParticleSystem? _particles;

    protected override void Created() => _particles = Object.Get<ParticleSystem>();

    protected override void Update()
    {
        if (SpeedMultiplier > 0 && _particles is not null && ZPWorldInfo.RunnerGame?.Stage.TheRunner is { } runner)
            _particles.StartSpeed = -SpeedMultiplier * runner.CurrentSpeed;
    }
}
