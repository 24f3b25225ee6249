namespace Engine;

/// <summary>The ear of the game: sounds with a place in the scene are heard from here. The last one switched on counts.</summary>
public sealed class AudioListener : Component
{
    static readonly PerGame<AudioListener?> _active = new();

    public static AudioListener? Active => _active.Value;

    protected internal override void Enabled() => _active.Value = this;

    protected internal override void Disabled()
    {
        if (Active == this)
            _active.Value = null;
    }
}
