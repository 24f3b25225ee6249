namespace Zephyrine;

/// <summary>Sparks, smoke or light that belong to a character and appear when its clips call for them.</summary>
public sealed class AnimEffect : Component
{
    /// <summary>The effects on the title, and everywhere else.</summary>
    public List<SceneObject> EffectGos = [],
        EffectGosMenu = [];

    /// <summary>Objects that are seen all the time: on the title, and everywhere else.</summary>
    public List<SceneObject> ShowObj = [],
        ShowObjMenu = [];
    public List<MeshRenderer> MatsChangeToRes = [];

    protected override void Started()
    {
        foreach (var shown in this.IsOnTitle ? ShowObj : ShowObjMenu)
            shown.Active = true;
        MatsChangeToRes.ForEach(FigureStand.UseResourceMaterial);
    }

    protected override void ClipEvent(string name, int value)
    {
        if (name is not (nameof(ShowEffect) or nameof(StopEffect)))
            return;
        if (name == nameof(ShowEffect))
            ShowEffect();
        else
            StopEffect();
    }

    /// <summary>Shows the effect from its beginning, also when it is still running.</summary>
    public void ShowEffect()
    {
        StopEffect();
        foreach (var effect in this.IsOnTitle ? EffectGos : EffectGosMenu)
        {
            effect.Active = true;
            effect.Below<ParticleSystem>()?.Play();
        }
    }

    public void StopEffect()
    {
        foreach (var effect in EffectGos.Concat(EffectGosMenu))
        {
            effect.Below<ParticleSystem>()?.Stop();
            effect.Active = false;
        }
    }
}
