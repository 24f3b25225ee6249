namespace Zephyrine;

/// <summary>While this hat is on, it takes the place of what its wearer has on his head by himself.</summary>
public sealed class Hat : Component
{
    /// <summary>The part of a model that makes room.</summary>
    public const string OwnHat = "Own hat";

    SceneObject? _hidden;

    protected override void Enabled() => TakePlace();

    // It may have got its wearer only after it was made.
    protected override void Started() => TakePlace();

    void TakePlace()
    {
        _hidden ??= Object.Above<AnimationPlayer>()?.Object.Find(OwnHat);
        if (_hidden.IsAlive())
            _hidden.Active = false;
    }

    protected override void Disabled()
    {
        if (_hidden.IsAlive())
            _hidden.Active = true;
        _hidden = null;
    }
}
