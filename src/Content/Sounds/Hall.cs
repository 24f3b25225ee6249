namespace Content;

/// <summary>
/// The walls around a sound: eight echoes that feed each other and lose their highs on the way.
/// </summary>
/// <param name="size">1 is a small chamber of some six metres.</param>
/// <param name="decay">Seconds until the echo is 60 decibels down.</param>
/// <param name="level">Loudness of the echo beside the sound itself.</param>
public sealed class Hall(float size, float decay, float level, float brightness = 5000)
{
    static readonly float[] _milliseconds = [11.3f, 13.9f, 17.1f, 19.7f, 23.3f, 27.1f, 30.7f, 35.9f];

    /// <summary>The sound with its echo.</summary>
    public Take Mono(Take take)
    {
        var sent = new float[take.Samples.Length + (int)(decay * 0.8f * Take.Rate)];
        take.Samples.CopyTo(sent, 0);
        float[] left = new float[sent.Length],
            right = new float[sent.Length];
        Echo(sent, left, right);
        for (int i = 0; i < sent.Length; i++)
            sent[i] += (left[i] + right[i]) * 0.7f;
        return new(sent);
    }

    /// <summary>Adds the echo of what is sent to both sides.</summary>
    public void Echo(float[] sent, float[] left, float[] right)
    {
        int count = _milliseconds.Length;
        var lines = new float[count][];
        var (at, dull, keep) = (new int[count], new float[count], new float[count]);
        for (int i = 0; i < count; i++)
        {
            lines[i] = new float[(int)(_milliseconds[i] * size * Take.Rate / 1000)];
            keep[i] = MathF.Pow(0.001f, lines[i].Length / (decay * Take.Rate));
        }
        float soften = 1 - MathF.Exp(-MathF.Tau * brightness / Take.Rate);
        var heard = new float[count];
        for (int n = 0; n < sent.Length; n++)
        {
            float sum = 0;
            for (int i = 0; i < count; i++)
            {
                dull[i] += soften * (lines[i][at[i]] - dull[i]);
                sum += heard[i] = dull[i] * keep[i];
            }
            left[n] += (heard[0] - heard[2] + heard[4] - heard[6]) * level;
            right[n] += (heard[1] - heard[3] + heard[5] - heard[7]) * level;
            sum *= 2f / count;
            for (int i = 0; i < count; i++)
            {
                lines[i][at[i]] = heard[i] - sum + sent[n];
                if (++at[i] == lines[i].Length)
                    at[i] = 0;
            }
        }
    }
}
