namespace Zephyrine;

/// <summary>Sparks, smoke or light that belong to a character and appear when its clips call for them.</summary>
public sealed class AnimEffect : Component
{
    public List<SceneObject> EffectGos = [];

    protected override void ClipEvent(string name, int value)
    {
        if (name is not (nameof(ShowEffect) or nameof(StopEffect)))
            return;
        if (name == nameof(ShowEffect))
            ShowEffect();
        else
            StopEffect();
    }

    /// <summary>From its beginning, also when it is still to be seen.</summary>
    public void ShowEffect()
    {
        StopEffect();
        foreach (var effect in EffectGos)
        {
            effect.Active = true;
            effect.Below<ParticleSystem>()?.Play();
        }
    }

    public void StopEffect()
    {
        foreach (var effect in EffectGos)
        {
            effect.Below<ParticleSystem>()?.Stop();
            effect.Active = false;
        }
    }
}
