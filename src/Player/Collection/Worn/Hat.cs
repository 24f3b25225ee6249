namespace Zephyrine;

/// <summary>Hides the hat or hair that is part of a character's model while this hat is worn.</summary>
public sealed class Hat : Component
{
    /// <summary>The name of that part of the model.</summary>
    public const string OwnHat = "Own hat";

    SceneObject? _hidden;

    protected override void Enabled() => TakePlace();

    // The hat may be hung on a character only after it was made.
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
