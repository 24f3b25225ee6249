namespace Zephyrine;

/// <summary>The sounds that last as long as the powers of the track.</summary>
sealed class PowerLoops(Func<AudioSource> make)
{
    /// <summary>A dash fades with its last stretch, down to this volume.</summary>
    const float Faintest = 0.1f;

    /// <param name="Volume">That of the power at its full strength, and what the last stretch begins with.</param>
    readonly record struct PowerLoop(BonusItemType Power, AudioSource Source, float Volume = 1, float Fading = 0);

    readonly PowerLoop[] _loops =
    [
        new(BonusItemType.Vacuum, make()), new(BonusItemType.Shield, make()),
        new(BonusItemType.Boost, make(), 0.4f, 0.3f), new(BonusItemType.Bolt, make(), 0.6f, 0.5f),
    ];

    public void SetSounds(Sound? magnet, Sound? shield, Sound? boost, Sound? bolt) =>
        (_loops[0].Source.Clip, _loops[1].Source.Clip, _loops[2].Source.Clip, _loops[3].Source.Clip) = (magnet, shield, boost, bolt);

    public void Update(RunnerPowers? powers, float level)
    {
        foreach (var (power, source, volume, fading) in _loops)
        {
            bool isOn = powers?.IsPowerActive(power) == true;
            if (isOn) source.Volume = level * (powers!.IsPowerSlowingDown(power, out float left) ? fading * left + Faintest : volume);
            AudioManager.Switch(source, isOn);
        }
    }
}
