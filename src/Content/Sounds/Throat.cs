namespace Content;

/// <summary>
/// A voice without words: pulses of breath from the throat, shaped by the resonances of a mouth that moves.
/// </summary>
/// <param name="Size">Length of throat and mouth: 1 is a man, 0.85 a woman, 1.7 a great beast.</param>
/// <param name="Breath">Share of hissing air in the voice.</param>
/// <param name="Rough">0 is clear; towards 1 every other pulse fails, as in a growl or a scream.</param>
public sealed record Throat(float Size, float Breath, float Rough)
{
    // The upper ones never move, but without them a voice sounds as if behind a door.
    const int Formants = 10;

    /// <summary>The first three resonances of each vowel, in hertz, for a throat of size 1.</summary>
    static readonly Dictionary<char, float[]> _vowels = new()
    {
        ['a'] = [760, 1180, 2550],
        ['u'] = [330, 800, 2250],
        ['o'] = [540, 880, 2450],
        ['i'] = [290, 2250, 2950],
        ['e'] = [520, 1850, 2500],
        ['h'] = [560, 1400, 2450],
        ['m'] = [240, 950, 2200],
    };

    /// <param name="pitch">In hertz.</param>
    /// <param name="mouth">Vowels in the order in which the mouth forms them, spread evenly over the sound.</param>
    /// <param name="press">0 is a relaxed voice, 1 a pressed, shouting one.</param>
    public Take Call(float seconds, Contour pitch, string mouth, Contour loudness, Random dice, float press = 0.5f)
    {
        var take = Take.Silence(seconds);
        Breathe(take.Samples, pitch, press, dice);
        take.High(80 / Size);
        for (int formant = 0; formant < Formants; formant++)
            Resonate(take.Samples, formant, mouth);
        // A pressed voice is above all a sharper one.
        take.Add(new Take([.. take.Samples]).High(1300 / Size), 0, 4 * press);
        // Air hisses at the teeth, whatever the throat does.
        take.Even().Add(Take.Noise(seconds, dice).Band(6000, 0.8f).Even(), 0, 0.03f + 0.05f * press);
        return take.Even().Level(loudness);
    }

    void Breathe(float[] into, Contour pitch, float press, Random dice)
    {
        float open = 0.7f - 0.3f * press,
            phase = 0,
            strength = 1,
            unsteady = 1;
        bool odd = false;
        for (int i = 0; i < into.Length; i++)
        {
            float time = (float)i / Take.Rate,
                sway = 1 + 0.012f * MathF.Sin(MathF.Tau * 5.7f * time) * Math.Min(1, time * 2);
            float step = pitch.At(time) * sway * unsteady / Take.Rate,
                x = phase / open;
            // Air flows while the throat is open and is cut off at once when it closes.
            float pulse = phase < open ? 2 * x - 3 * x * x : 0;
            // Rounds that cut over two samples; a bare corner would ring at false pitches.
            float past = (phase - open) / step;
            if (past is >= 0 and < 1)
                pulse -= (1 - past) * (1 - past) / 2;
            else if (past is > -1 and < 0)
                pulse += (1 + past) * (1 + past) / 2;
            float air = (dice.NextSingle() * 2 - 1) * Breath * (phase < open ? 1 : 0.35f);
            into[i] = (pulse + air) * strength;
            phase += step;
            if (phase < 1)
                continue;
            phase -= 1;
            odd = !odd;
            unsteady = 1 + (0.012f + 0.12f * Rough) * (dice.NextSingle() - 0.5f) + (odd ? 0.06f * Rough : 0);
            strength = (1 - 0.15f * dice.NextSingle()) * (odd ? 1 - 0.7f * Rough : 1);
        }
    }

    void Resonate(float[] samples, int formant, string mouth)
    {
        float one = 0,
            two = 0,
            a = 0,
            b = 0,
            c = 0;
        for (int i = 0; i < samples.Length; i++)
        {
            if (i % 32 == 0)
            {
                float hertz = Formant(formant, mouth, (float)i / samples.Length) / Size;
                float width = (60 + 0.055f * hertz) / MathF.Sqrt(Size);
                c = -MathF.Exp(-MathF.Tau * width / Take.Rate);
                b = 2 * MathF.Exp(-MathF.PI * width / Take.Rate) * MathF.Cos(MathF.Tau * Math.Min(hertz, 16000) / Take.Rate);
                a = 1 - b - c;
            }
            float now = a * samples[i] + b * one + c * two;
            (two, one) = (one, now);
            samples[i] = now;
        }
    }

    static float Formant(int formant, string mouth, float share)
    {
        if (formant > 2)
            return 3500 + 1050 * (formant - 3);
        float place = share * (mouth.Length - 1);
        int from = Math.Min((int)place, mouth.Length - 1),
            to = Math.Min(from + 1, mouth.Length - 1);
        return float.Lerp(_vowels[mouth[from]][formant], _vowels[mouth[to]][formant], place - from);
    }
}
