namespace Content;

/// <summary>
/// What happens when something solid is hit: every material rings at its own set of frequencies, and each of them dies
/// away at its own speed.
/// </summary>
/// <param name="Ratios">The frequencies at which it rings, as multiples of the lowest.</param>
/// <param name="Ring">Seconds until the lowest one is 60 decibels down, at 440 hertz.</param>
/// <param name="Damping">How much faster higher frequencies die: 0 all alike, 1 twice as high is half as long.</param>
/// <param name="Knock">Loudness of the contact itself, a short noise.</param>
public sealed record Struck(float[] Ratios, float Ring, float Damping, float Knock)
{
    public static readonly Struck Wood = new([1, 2.57f, 4.65f, 7.1f, 9.8f], 0.30f, 0.9f, 0.35f),
        Bar = new([1, 3.95f, 9.2f, 16.2f], 1.1f, 1.0f, 0.12f),
        Stone = new([1, 1.48f, 2.09f, 2.71f, 3.42f, 4.36f, 5.9f], 0.14f, 0.7f, 0.7f),
        Metal = new([1, 1.006f, 2.76f, 2.78f, 5.40f, 8.93f, 13.3f], 2.4f, 0.55f, 0.1f),
        Chime = new([1, 2.0f, 3.01f, 4.17f, 5.43f], 2.6f, 0.8f, 0.03f),
        Glass = new([1, 2.32f, 4.25f, 6.63f, 9.38f], 0.9f, 0.6f, 0.1f),
        Skin = new([1, 1.59f, 2.14f, 2.30f, 2.65f, 2.92f, 3.16f, 3.50f], 0.55f, 0.8f, 0.3f);

    /// <param name="hardness">How hard the hammer is, as the highest frequency that it still wakes well.</param>
    /// <param name="fall">Share by which the pitch is raised at the first moment, as on a loose drum.</param>
    public Take Hit(float hertz, Random dice, float hardness = 4000, float fall = 0)
    {
        float seconds = Math.Min(RingOf(hertz) * 1.1f, 4);
        var take = Take.Silence(seconds);
        foreach (float ratio in Ratios)
        {
            float pitch = hertz * ratio * (ratio == 1 ? 1 : 1 + 0.012f * (dice.NextSingle() - 0.5f));
            if (pitch > Take.Rate * 0.45f)
                continue;
            float level = (0.8f + 0.4f * dice.NextSingle()) * MathF.Exp(-pitch / hardness) / MathF.Sqrt(ratio);
            Sine(take.Samples, pitch, level, RingOf(pitch), fall);
        }
        if (Knock > 0)
        {
            var knock = Take.Noise(0.03f, dice).Decay(0.02f).Low(Math.Min(hardness * 1.5f, 12000));
            take.Add(knock, 0, Knock);
        }
        return take;
    }

    float RingOf(float hertz) => Ring * MathF.Pow(440 / hertz, Damping);

    static void Sine(float[] into, float hertz, float level, float ring, float fall)
    {
        float phase = 0,
            loss = MathF.Pow(0.001f, 1 / (ring * Take.Rate)),
            bend = fall;
        int count = Math.Min(into.Length, (int)(ring * 1.2f * Take.Rate));
        // The first moments rise quickly instead of at once: a blow has a width.
        int rise = Math.Max(2, (int)(Take.Rate * 0.25f / hertz));
        for (int i = 0; i < count; i++)
        {
            into[i] += level * MathF.Sin(phase) * Math.Min(1, (float)i / rise);
            phase += MathF.Tau * hertz * (1 + bend) / Take.Rate;
            bend *= 0.9988f;
            level *= loss;
        }
    }
}
