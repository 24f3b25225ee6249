namespace Zephyrine;

/// <summary>Keeps the groups of sounds apart: the music steps back for what matters more, and near danger the world comes forward.</summary>
sealed class MixingDesk
{
    /// <summary>Three decibels less, and as many more.</summary>
    const float SteppedBack = 0.71f,
        ComeForward = 1.41f;
    const float SecondsBack = 0.06f,
        SecondsForward = 0.4f,
        LongestLead = 1.2f,
        DangerSeconds = 1.5f;

    float _lead,
        _music = 1,
        _world = 1;

    /// <summary>Lets something be heard before the music.</summary>
    public void Lead(float seconds) => _lead = MathF.Max(_lead, MathF.Min(seconds, LongestLead));

    /// <param name="toDanger">Seconds until the runner meets a deadly thing.</param>
    public void Update(float toDanger, float dt)
    {
        _lead = MathF.Max(0, _lead - dt);
        _music = Move(_music, _lead > 0 ? SteppedBack : 1, dt);
        _world = Move(_world, toDanger < DangerSeconds ? ComeForward : 1, dt);
        (Mixer.Current[SoundGroup.Music], Mixer.Current[SoundGroup.World]) = (_music, _world);
    }

    static float Move(float level, float to, float dt)
    {
        float step = dt * (1 - SteppedBack) / (to < level ? SecondsBack : SecondsForward);
        return Math.Clamp(to, level - step, level + step);
    }
}
