namespace Zephyrine;

// Small helpers that some figures bring along. Their clips call them by name.

/// <summary>One effect of a figure.</summary>
public sealed class FigureEffect
{
    /// <summary>"Gold" is begun by the call "playGoldEffect" and ended by "stopGoldEffect".</summary>
    public string Name = "";

    /// <summary>The effects for the title and for all other menus.</summary>
    public SceneObject? Title,
        Menu;
}

/// <summary>Shows and hides effects as the clips of a figure call for them.</summary>
public abstract class FigureEffects : Component
{
    const string Play = "play",
        Stop = "stop",
        Ending = "Effect";

    public List<FigureEffect> Effects = [];

    protected override void ClipEvent(string name, int value)
    {
        foreach (var effect in Effects)
            if (name == Play + effect.Name + Ending)
                Show(effect);
            else if (name == Stop + effect.Name + Ending)
                Hide(effect);
    }

    /// <summary>Effects that have no form for the present menu change nothing.</summary>
    protected virtual void Show(FigureEffect effect)
    {
        if ((this.IsOnTitle ? effect.Title : effect.Menu) is not { } shown)
            return;
        shown.Active = true;
        effect.Title?.Below<ParticleSystem>(inactive: true)?.Play();
        effect.Menu?.Below<ParticleSystem>(inactive: true)?.Play();
    }

    protected virtual void Hide(FigureEffect effect)
    {
        foreach (var part in (SceneObject?[])[effect.Title, effect.Menu])
        {
            part?.Below<ParticleSystem>(inactive: true)?.Stop();
            if (part is not null)
                part.Active = false;
        }
    }
}

/// <summary>The wind of a run, gold, and three weapons.</summary>
public sealed class MammonEffect : FigureEffects
{
    public MammonEffect() =>
        Effects = [.. ((string[])["Run", "Gold", "Weapon", "Weapon2", "Weapon3"]).Select(static n => new FigureEffect { Name = n })];
}

/// <summary>A single effect, with particles that are the same everywhere.</summary>
public sealed class PoetHeroEffect : FigureEffects
{
    public ParticleSystem? particleSystem;
    public MeshRenderer? MatChangeToRes;

    public PoetHeroEffect() => Effects = [new()];

    protected override void Started() => FigureStand.UseResourceMaterial(MatChangeToRes);

    protected override void Show(FigureEffect effect)
    {
        Hide(effect);
        base.Show(effect);
        if ((this.IsOnTitle ? effect.Title : effect.Menu) is not null)
            particleSystem?.Play();
    }

    protected override void Hide(FigureEffect effect)
    {
        base.Hide(effect);
        particleSystem?.Stop();
    }
}

/// <summary>The effects of a figure with two blades, and her stage, which is not shown in dialogs.</summary>
public sealed class WarriorMaidenAnimEffect : Component
{
    public SceneObject? dao,
        dao1,
        wutai;

    protected override void ClipEvent(string name, int value)
    {
        if (name is "PlayDao" or "StopAll" && dao is not null)
            dao.Active = name == "PlayDao";
        if (name is "PlayDao1" or "StopAll" && dao1 is not null)
            dao1.Active = name == "PlayDao1";
    }

    protected override void Update()
    {
        if (Object.Layer == FigureStand.Menus && wutai is not null)
            wutai.Active = false;
    }
}

/// <summary>Plays an opening clip once, then repeats a second one.</summary>
public abstract class IntroAnim : Component
{
    public Clip? introAnimation,
        loopAnimation;

    protected override void Started()
    {
        if (introAnimation is null || loopAnimation is null)
        {
            KorvexLog.Error(GetType().Name, "Please assign animation clips in the inspector.");
            return;
        }
        AnimForce.Play(Object, introAnimation);
        Delay(introAnimation.Length, PlayLoopAnimation);
    }

    public void PlayLoopAnimation()
    {
        if (AnimForce.Play(Object, loopAnimation!) is { } loop)
            loop.Wrap = Wrap.Loop;
    }
}

public sealed class NezhaAnim : IntroAnim;

public sealed class XiXueGuiAnim : IntroAnim;

/// <summary>Plays a clip as soon as the figure is created.</summary>
public sealed class AnimForce : Component
{
    public Clip? animationClip;

    protected override void Started()
    {
        if (animationClip is null)
            KorvexLog.Error(nameof(AnimForce), "Please assign an animation clip in the inspector.");
        else
            Play(Object, animationClip);
    }

    internal static ClipState? Play(SceneObject figure, Clip clip)
    {
        if (figure.Get<AnimationPlayer>() is not { } player)
            return null;
        if (player[clip.Name] is null)
            player.Add(clip);
        player.Play(clip.Name);
        return player[clip.Name];
    }
}
