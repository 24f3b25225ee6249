namespace Content;

/// <summary>A note held by breath: a row of partials that grow brighter with force, and the sound of the breath itself.</summary>
/// <param name="Attack">Seconds until the note speaks in full.</param>
/// <param name="Brightness">Frequency at which its partials begin to fade, when blown softly and when blown hard.</param>
/// <param name="Vibrato">Depth as a share of the pitch.</param>
public sealed record Blown(float Attack, float Release, (float Soft, float Hard) Brightness, float Vibrato, float Breath, int Players)
{
    const int MostPartials = 40;

    public static readonly Blown Flute = new(0.05f, 0.09f, (450, 1100), 0.006f, 0.18f, 1),
        Horns = new(0.07f, 0.12f, (350, 2100), 0.0015f, 0.02f, 3),
        // Two reeds a little apart.
        Reeds = new(0.025f, 0.05f, (1100, 3000), 0, 0, 2);

    public Take Note(float hertz, float seconds, float force, Random dice)
    {
        var take = Take.Silence(seconds + Release);
        float held = Math.Max(seconds, Attack);
        // Blown notes swell a little, and give way before they end.
        var loudness = new Contour(0, 0, Attack, 0.9f, Attack + 0.5f * held, 1, held, 0.8f, held + Release, 0);
        for (int player = 0; player < Players; player++)
            Sing(take.Samples, hertz * (1 + 0.002f * (player - (Players - 1) / 2f)), force, loudness, dice);
        take.Even();
        if (Breath > 0)
        {
            take.Add(Take.Noise(take.Seconds, dice).Band(hertz * 1.5f, 1.5f).Level(loudness), 0, Breath * 1.5f);
            take.Add(Take.Noise(take.Seconds, dice).Band(3800, 0.8f).Level(loudness), 0, Breath * 0.5f);
            take.Add(Take.Noise(Attack * 2, dice).Band(hertz * 2, 1).Decay(Attack * 2), 0, Breath * 3);
        }
        return take.Level(force);
    }

    void Sing(float[] into, float hertz, float force, Contour loudness, Random dice)
    {
        const int stretch = 32;
        float phase = dice.NextSingle() * MathF.Tau,
            late = dice.NextSingle() * 0.02f,
            sway = dice.NextSingle() * MathF.Tau;
        float speed = 4.9f + 0.6f * dice.NextSingle();
        Span<float> levels = stackalloc float[MostPartials],
            steps = stackalloc float[MostPartials];
        levels.Clear();
        for (int start = 0; start < into.Length; start += stretch)
        {
            float time = (float)start / Take.Rate,
                loud = loudness.At(time - late);
            float fade = Brightness.Soft + (Brightness.Hard - Brightness.Soft) * force * loud;
            float deep = Vibrato * Math.Clamp((time - 0.2f) / 0.4f, 0, 1);
            // The pitch slides up to its place in the first moments.
            float pitch = hertz * (1 + deep * MathF.Sin(MathF.Tau * speed * time + sway) - 0.02f * MathF.Exp(-time * 60));
            int partials = Math.Min(MostPartials, (int)(12000 / hertz));
            int count = Math.Min(stretch, into.Length - start);
            for (int k = 0; k < partials; k++)
                steps[k] = (loud * MathF.Exp(-k * hertz / fade) * (k == 1 ? 0.8f : 1) - levels[k]) / stretch;
            for (int i = 0; i < count; i++)
            {
                // Each partial follows from the two before: sin(k+1)p = 2 cos p sin kp - sin (k-1)p.
                float sin = MathF.Sin(phase),
                    twice = 2 * MathF.Cos(phase),
                    before = 0,
                    sum = 0;
                for (int k = 0; k < partials; k++)
                {
                    levels[k] += steps[k];
                    sum += sin * levels[k];
                    (before, sin) = (sin, twice * sin - before);
                }
                into[start + i] += sum;
                phase += MathF.Tau * pitch / Take.Rate;
                if (phase > MathF.Tau)
                    phase -= MathF.Tau;
            }
        }
    }
}
