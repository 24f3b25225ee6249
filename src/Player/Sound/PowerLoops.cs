namespace Zephyrine;

/// <summary>The sounds that last as long as the powers that were found on the track.</summary>
sealed class PowerLoops(Func<AudioSource> make)
{
    /// <summary>A dash gets quieter towards its end, down to this volume.</summary>
    const float Faintest = 0.1f;

    /// <summary>The pitch of magnet and shield falls by a third in their last seconds.</summary>
    const float LastSeconds = 2,
        LowestPitch = 0.79f;

    /// <param name="Volume">The volume at the power's full strength; <c>Fading</c> is the one with which its last stretch begins.</param>
    readonly record struct PowerLoop(BonusItemType Power, AudioSource Source, float Volume = 1, float Fading = 0);

    readonly PowerLoop[] _loops =
    [
        new(BonusItemType.Vacuum, make()),
        new(BonusItemType.Shield, make()),
        new(BonusItemType.Boost, make(), 0.4f, 0.3f),
        new(BonusItemType.Bolt, make(), 0.6f, 0.5f),
    ];

    public void SetSounds(Sound? magnet, Sound? shield, Sound? boost, Sound? bolt) =>
        (_loops[0].Source.Clip, _loops[1].Source.Clip, _loops[2].Source.Clip, _loops[3].Source.Clip) = (magnet, shield, boost, bolt);

    /// <summary>Updates the sounds; true in the frame in which one of them ends.</summary>
    public bool Update(IRunnerPowers? powers)
    {
        bool hasEnded = false;
        foreach (var (power, source, volume, fading) in _loops)
        {
            bool isOn = powers?.IsPowerActive(power) == true;
            if (isOn)
            {
                source.Volume = powers!.IsPowerSlowingDown(power, out float left) ? fading * left + Faintest : volume;
                source.Pitch = fading > 0 ? 1 : float.Lerp(LowestPitch, 1, MathF.Min(1, powers.GetPowerLeft(power) / LastSeconds));
            }
            hasEnded |= !isOn && source.IsPlaying;
            AudioManager.Switch(source, isOn);
        }
        return hasEnded;
    }
}
