namespace Zephyrine;

/// <summary>The notes of coins and of all that counts up: they rise in tune with the music.</summary>
public static class CoinScale
{
    /// <summary>Half tones above the lowest note, octave by octave, and then in the last octave again.</summary>
    static readonly int[] _halfTones = [0, 3, 5, 7, 10];
    const int Octaves = 3;

    /// <summary>A row of coins rises for so many and then glitters among the highest notes.</summary>
    const int Rising = 13;

    /// <summary>Shares of the volume with which each coin of a row sounds as loud as the one before: high notes need more.</summary>
    const float First = 0.48f,
        Gain = 0.024f,
        Glitter = 0.7f;

    /// <summary>The pitch at which the coin's sound is played for a step; from the fifth on it is higher than recorded.</summary>
    public static float PitchOf(int step)
    {
        int octave = Math.Min(step / _halfTones.Length, Octaves - 1);
        return 0.5f * MathF.Pow(2, octave + _halfTones[step % _halfTones.Length] / 12f);
    }

    /// <summary>Lets a coin ring, the one with that number in its row.</summary>
    public static void Ring(AudioSource coins, int number)
    {
        if (number < Rising)
            coins.PlayOnce(coins.Clip, First + Gain * number, PitchOf(number));
        else
            coins.PlayOnce(coins.Clip, Glitter, PitchOf((Octaves - 1) * _halfTones.Length + Random.Shared.Next(_halfTones.Length)));
    }
}
