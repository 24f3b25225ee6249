namespace Content;

/// <summary>A stretch of mono sound in the making. Each step changes it and hands it on.</summary>
public sealed class Take(float[] samples)
{
    public const int Rate = Mixer.Rate;

    /// <summary>Seconds without grains at the end of a take, in which the last one dies away.</summary>
    const float Rest = 0.005f;

    public float[] Samples { get; private set; } = samples;
    public float Seconds => (float)Samples.Length / Rate;

    public static Take Silence(float seconds) => new(new float[(int)(seconds * Rate)]);

    public static Take Noise(float seconds, Random dice)
    {
        var take = Silence(seconds);
        foreach (ref float sample in take.Samples.AsSpan())
            sample = dice.NextSingle() * 2 - 1;
        return take;
    }

    /// <summary>Grains of one sample's length, so many a second: crackle, drops, gravel.</summary>
    public static Take Grains(float seconds, Contour perSecond, Random dice)
    {
        var take = Silence(seconds);
        for (int i = 0; i < take.Samples.Length; i++)
            if (dice.NextSingle() < perSecond.At((float)i / Rate) / Rate)
                take.Samples[i] = (dice.NextSingle() + 0.2f) * (dice.Next(2) * 2 - 1);
        take.Samples.AsSpan(Math.Max(0, take.Samples.Length - (int)(Rest * Rate))).Clear();
        return take;
    }

    /// <summary>Lays another take over this one, which grows when it must.</summary>
    public Take Add(Take other, float at = 0, float level = 1)
    {
        int start = (int)(at * Rate);
        if (Samples.Length < start + other.Samples.Length)
        {
            var longer = new float[start + other.Samples.Length];
            Samples.CopyTo(longer, 0);
            Samples = longer;
        }
        for (int i = 0; i < other.Samples.Length; i++)
            Samples[start + i] += other.Samples[i] * level;
        return this;
    }

    public Take Level(Contour level)
    {
        for (int i = 0; i < Samples.Length; i++)
            Samples[i] *= level.At((float)i / Rate);
        return this;
    }

    /// <summary>Dies away by 60 decibels in so many seconds.</summary>
    public Take Decay(float seconds)
    {
        float level = 1,
            step = MathF.Pow(0.001f, 1 / (seconds * Rate));
        foreach (ref float sample in Samples.AsSpan())
            sample *= level *= step;
        return this;
    }

    /// <summary>Loudness that wavers at random around 1, so many times a second.</summary>
    public Take Waver(float hertz, float depth, Random dice)
    {
        float from = 1,
            to = 1,
            share = 1,
            step = hertz / Rate;
        foreach (ref float sample in Samples.AsSpan())
        {
            if ((share += step) >= 1)
                (from, to, share) = (to, 1 + depth * (dice.NextSingle() * 2 - 1), 0);
            sample *= from + (to - from) * share * share * (3 - 2 * share);
        }
        return this;
    }

    /// <summary>Pushes it into soft saturation: 0 leaves it, 1 warms, 5 roars.</summary>
    public Take Drive(float amount)
    {
        if (amount <= 0)
            return this;
        float peak = Peak();
        if (peak > 0)
            foreach (ref float sample in Samples.AsSpan())
                sample = MathF.Tanh(sample / peak * amount) / MathF.Tanh(amount);
        return this;
    }

    public Take Low(Contour hertz, float q = 0.7f) => Filter(hertz, q, static (low, _, _) => low);

    public Take High(Contour hertz, float q = 0.7f) => Filter(hertz, q, static (_, _, high) => high);

    /// <summary>Keeps a band and cuts the rest steeply enough that no hiss is left beside it.</summary>
    public Take Band(Contour hertz, float q = 1) =>
        Filter(hertz, q, static (_, band, _) => band).Filter(hertz, q, static (_, band, _) => band);

    /// <summary>Lets a band stand out, or sink, by a factor.</summary>
    public Take Colour(float hertz, float q, float factor)
    {
        var band = new Take([.. Samples]).Band(hertz, q);
        return Add(band, 0, factor - 1);
    }

    public Take In(Hall room) => room.Mono(this);

    public Take Reverse()
    {
        Array.Reverse(Samples);
        return this;
    }

    public float Peak()
    {
        float peak = 0;
        foreach (float sample in Samples)
            peak = Math.Max(peak, Math.Abs(sample));
        return peak;
    }

    /// <summary>Scales the highest peak to 1, so that takes can be weighed against each other.</summary>
    public Take Even()
    {
        float peak = Peak();
        return peak > 0 ? Level(1 / peak) : this;
    }

    /// <summary>A state-variable filter: it stays stable while its frequency moves.</summary>
    Take Filter(Contour hertz, float q, Func<float, float, float, float> pick)
    {
        const int step = 16;
        float first = 0,
            second = 0,
            damp = 1 / q;
        for (int start = 0; start < Samples.Length; start += step)
        {
            float g = MathF.Tan(MathF.PI * Math.Clamp(hertz.At((float)start / Rate), 10, Rate * 0.45f) / Rate);
            float a = 1 / (1 + g * (g + damp));
            for (int i = start; i < Math.Min(start + step, Samples.Length); i++)
            {
                float rest = Samples[i] - second;
                float band = a * first + g * a * rest,
                    low = second + g * band;
                (first, second) = (2 * band - first, 2 * low - second);
                Samples[i] = pick(low, band * damp, Samples[i] - damp * band - low);
            }
        }
        return this;
    }
}
