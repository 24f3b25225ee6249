namespace Content;

/// <summary>The last step of every sound: even loudness, peaks below full scale, and clean beginnings, ends and loops.</summary>
public static class Master
{
    /// <summary>Seconds over which the end of a loop turns into its beginning.</summary>
    public const float Blend = 0.25f;

    const float HighestPeak = 0.89f;

    public static Sound Finish(SoundRecipe effect, Take take)
    {
        int loopStart = 0;
        take.High(25);
        if (effect.Loop > 0)
            (take, loopStart) = Close(take, effect.Loop);
        else
            take = Trim(take);
        float gain = MathF.Pow(10, ((float)effect.Presence - Loudness(take.Samples)) / 20);
        // Very short sounds would need peaks that do not fit: those stay a little quieter.
        gain = Math.Min(gain, 1.5f / take.Peak());
        return Record(effect.Name, [.. take.Samples.Select(s => Round(s * gain))], 1, loopStart);
    }

    public static Sound Record(string name, float[] samples, int channels, int loopStart) =>
        new()
        {
            Name = name,
            Samples = samples.Select(s => (short)MathF.Round(s * 32767)).ToArray(),
            Channels = channels,
            LoopStart = loopStart,
        };

    /// <summary>Bends what would come near full scale, and leaves all below half of it alone.</summary>
    public static float Round(float sample)
    {
        const float knee = 0.5f,
            rest = HighestPeak - knee;
        float size = Math.Abs(sample);
        return size <= knee ? sample : MathF.CopySign(knee + rest * MathF.Tanh((size - knee) / rest), sample);
    }

    /// <summary>Decibels of the loudest fifth of a second, with lows and highs weighed roughly as the ear does.</summary>
    public static float Loudness(float[] samples)
    {
        var heard = new Take([.. samples]).High(60, 0.5f);
        heard.Add(new Take([.. heard.Samples]).High(1700), 0, 0.58f);
        int window = Take.Rate / 5;
        double sum = 0,
            most = 1e-10;
        for (int i = 0; i < heard.Samples.Length; i++)
        {
            sum += heard.Samples[i] * heard.Samples[i];
            if (i >= window)
                sum -= heard.Samples[i - window] * heard.Samples[i - window];
            most = Math.Max(most, sum);
        }
        return (float)(10 * Math.Log10(most / window));
    }

    /// <summary>Cuts silence away and rounds both edges.</summary>
    static Take Trim(Take take)
    {
        float quiet = take.Peak() * 0.001f;
        int first = Array.FindIndex(take.Samples, s => Math.Abs(s) > quiet),
            last = Array.FindLastIndex(take.Samples, s => Math.Abs(s) > quiet);
        first = Math.Max(0, first - Take.Rate / 2000);
        var cut = new Take(take.Samples[first..(last + 1)]);
        return cut.Level(new(0, 0, 0.001f, 1, cut.Seconds - Math.Min(0.03f, cut.Seconds / 3), 1, cut.Seconds, 0));
    }

    /// <summary>
    /// Blends the last moments into those before the loop point, so that the end runs on there. The very beginning fades
    /// in and is heard only once.
    /// </summary>
    static (Take Take, int LoopStart) Close(Take take, float seconds)
    {
        int blend = (int)(Blend * Take.Rate),
            length = (int)(seconds * Take.Rate);
        var samples = take.Samples[..(length + blend)];
        double likeness = 0,
            early = 1e-9,
            late = 1e-9;
        for (int i = 0; i < blend; i++)
        {
            likeness += samples[i] * samples[length + i];
            early += samples[i] * samples[i];
            late += samples[length + i] * samples[length + i];
        }
        likeness = Math.Max(0, likeness / Math.Sqrt(early * late));
        for (int i = 0; i < blend; i++)
        {
            float share = (float)i / blend,
                rest = 1 - share;
            // Unlike waves add up to less than like ones: keep the loudness through the blend.
            float even = 1 / MathF.Sqrt(share * share + rest * rest + 2 * share * rest * (float)likeness);
            samples[length + i] = (samples[length + i] * rest + samples[i] * share) * even;
        }
        for (int i = 0; i < blend; i++)
            samples[i] *= (float)i / blend;
        return (new(samples), blend);
    }
}
