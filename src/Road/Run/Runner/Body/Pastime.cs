namespace Zephyrine;

/// <summary>Keeps a waiting figure busy: every now and then it greets its pet, tips its hat, or hears steps behind it.</summary>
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
