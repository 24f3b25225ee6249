namespace Content;

/// <summary>Small noises that many effects are put together from.</summary>
static class Foley
{
    /// <summary>Air that rushes by.</summary>
    public static Take Gust(Random dice, float seconds, Contour hertz, float q, Contour level) =>
        Take.Noise(seconds, dice).Band(hertz, q).Level(level);

    /// <summary>Something heavy comes to rest on the ground.</summary>
    public static Take Thud(Random dice, float hertz, float hardness = 500) =>
        Struck
            .Skin.Hit(hertz, dice, hardness, 0.6f)
            .Decay(0.5f)
            .Even()
            .Add(Take.Noise(0.12f, dice).Low(hardness * 1.5f).Decay(0.1f).Even(), 0, 0.35f);

    /// <summary>A bubble or drop: a short tone that rises as the hollow in the water closes.</summary>
    public static Take Bubble(Random dice, float hertz)
    {
        var take = Take.Silence(40 / hertz + 0.015f);
        float phase = 0,
            pitch = hertz,
            level = 1;
        for (int i = 0; i < take.Samples.Length; i++)
        {
            take.Samples[i] = MathF.Sin(phase) * level * Math.Min(1, i / 40f);
            phase += MathF.Tau * pitch / Take.Rate;
            pitch += hertz * (8 + 20 * dice.NextSingle()) / Take.Rate;
            level *= 1 - hertz / 6 / Take.Rate;
        }
        return take.Level(new(0, 1, take.Seconds * 0.7f, 1, take.Seconds, 0));
    }

    /// <summary>Lays many small sounds over a stretch, each at a moment and loudness of its own.</summary>
    /// <param name="crowd">Where they gather: 1 is even, higher is earlier.</param>
    public static Take Scatter(Random dice, float seconds, int count, Func<Take> make, float crowd = 1, float quietest = 0.2f)
    {
        var take = Take.Silence(seconds);
        for (int i = 0; i < count; i++)
            take.Add(make(), seconds * MathF.Pow(dice.NextSingle(), crowd), float.Lerp(quietest, 1, dice.NextSingle()));
        return take;
    }

    /// <summary>Dry wood or metal under strain: it sticks and slips, many times a second.</summary>
    public static Take Creak(Random dice, float seconds, Contour slipsPerSecond, float hertz)
    {
        var take = Take.Silence(seconds);
        for (float time = 0; time < seconds; time += (0.75f + 0.5f * dice.NextSingle()) / slipsPerSecond.At(time))
            take.Samples[(int)(time * Take.Rate)] = 0.5f + 0.5f * dice.NextSingle();
        var low = new Take([.. take.Samples]).Band(hertz, 7);
        var high = new Take([.. take.Samples]).Band(hertz * 3.9f, 8);
        // The wood still rings when it has come to rest.
        return take.Band(hertz * 2.1f, 6).Add(low, 0, 1.2f).Add(high, 0, 0.6f).Even().Level(new(seconds - 0.03f, 1, seconds, 0));
    }

    /// <summary>A steady tone of several partials that waver against each other.</summary>
    public static Take Hum(float seconds, params (float Hertz, float Level, float Beats)[] partials)
    {
        var take = Take.Silence(seconds);
        foreach (var (hertz, level, beats) in partials)
            for (int i = 0; i < take.Samples.Length; i++)
            {
                float time = (float)i / Take.Rate;
                take.Samples[i] += level * MathF.Sin(MathF.Tau * hertz * time) * (0.65f + 0.35f * MathF.Sin(MathF.Tau * beats * time));
            }
        return take;
    }

    /// <summary>One after the other, evenly spaced.</summary>
    public static Take Row(float every, params ReadOnlySpan<Take> takes)
    {
        var all = Take.Silence(0);
        for (int i = 0; i < takes.Length; i++)
            all.Add(takes[i], i * every);
        return all;
    }
}
