namespace Zephyrine;

/// <summary>Somebody who waits does something every now and then: he greets his pet, tips his hat, or hears steps behind him.</summary>
public sealed class Pastime : Component
{
    const float First = 4,
        Interval = 10,
        Blend = 0.2f;
    const string Stand = "Idle";

    static readonly string[] _clips = ["LookAtPet", "TipHat", "HearSteps"];

    int _next;

    protected override void Started() => Repeat(First, Interval, DoNext);

    void DoNext()
    {
        string clip = _clips[_next++ % _clips.Length];
        if (Object.Get<AnimationPlayer>() is { } player && player.CrossFade(clip, Blend))
            player.CrossFadeQueued(Stand, Blend);
    }
}
