namespace Content;

/// <summary>A plucked string: a burst of noise runs round and round a loop as long as one wave, and softens each time.</summary>
/// <param name="Ring">Seconds until an A at 220 hertz has died away.</param>
/// <param name="Softness">How fast the high partials die, 0 to 0.5.</param>
/// <param name="Place">Where the string is plucked, as a share of its length.</param>
/// <param name="Release">Seconds that a note rings on after its time.</param>
/// <param name="Body">The wooden body's strongest tone in hertz.</param>
public sealed record Plucked(float Ring, float Softness, float Place, float Release, float Body)
{
    public static readonly Plucked Lute = new(2.2f, 0.35f, 0.18f, 0.16f, 240),
        Harp = new(3.6f, 0.42f, 0.33f, 1.1f, 320),
        Bass = new(2.6f, 0.48f, 0.24f, 0.1f, 110);

    /// <param name="force">0 to 1; a harder pluck is louder and brighter.</param>
    public Take Note(float hertz, float seconds, float force, Random dice)
    {
        float ring = Ring * MathF.Pow(220 / hertz, 0.5f);
        var take = Take.Silence(Math.Min(seconds + Release, ring * 1.2f));
        float period = Take.Rate / hertz - Softness;
        int length = (int)(period - 0.3f);
        float rest = period - length,
            fraction = (1 - rest) / (1 + rest);

        // Softened on a second way round, the burst ends as it begins: a step between them would click.
        var noise = Take.Noise((length + 0.5f) / Take.Rate, dice).Samples;
        var burst = new Take([.. noise, .. noise]).Low(700 + 7000 * force * force, 0.6f).Samples[noise.Length..];
        var loop = new float[length];
        int back = Math.Max(1, (int)(length * Place));
        for (int i = 0; i < length; i++)
            loop[i] = burst[i] - burst[(i + length - back) % length];
        for (int partial = 1; partial <= 2; partial++)
            Firm(loop, partial);

        float keep = MathF.Pow(0.001f, 1 / (ring * hertz)),
            last = loop[^1],
            input = last,
            tuned = last;
        var samples = take.Samples;
        for (int i = 0, at = 0; i < samples.Length; i++)
        {
            float now = loop[at],
                soft = keep * ((1 - Softness) * now + Softness * last);
            last = now;
            // An all-pass filter lends the loop the missing part of a sample, so that the note is in tune.
            tuned = fraction * (soft - tuned) + input;
            input = soft;
            loop[at] = tuned;
            samples[i] = now;
            if (++at == length)
                at = 0;
        }
        take.Even().Colour(Body, 2.5f, 1.8f).Colour(Body * 2.3f, 3, 1.4f).High(60);
        return take.Level(new(0, 0, 0.0015f, force, take.Seconds - Release, force, take.Seconds, 0));
    }

    /// <summary>Gives a partial its usual strength: by chance, a burst of noise may lack the one that makes the note.</summary>
    static void Firm(float[] wave, int partial)
    {
        float along = 0,
            across = 0,
            power = 0,
            step = MathF.Tau * partial / wave.Length;
        for (int i = 0; i < wave.Length; i++)
        {
            along += wave[i] * MathF.Cos(i * step);
            across += wave[i] * MathF.Sin(i * step);
            power += wave[i] * wave[i];
        }
        // Four times what each partial of plain noise has.
        float has = 2 * MathF.Sqrt(along * along + across * across) / wave.Length,
            due = 8 * MathF.Sqrt(power) / wave.Length,
            missing = has > 0 ? (due - has) / has : 0;
        for (int i = 0; i < wave.Length; i++)
            wave[i] += missing * 2 / wave.Length * (along * MathF.Cos(i * step) + across * MathF.Sin(i * step));
    }
}
