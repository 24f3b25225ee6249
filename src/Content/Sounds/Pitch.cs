namespace Content;

/// <summary>
/// Notes of the one mode that everything here is tuned to: the white keys, around D. A key is counted from the lowest C;
/// seven keys are an octave.
/// </summary>
public static class Pitch
{
    static readonly int[] _halfTones = [0, 2, 4, 5, 7, 9, 11];

    /// <summary>The key of a letter and its octave, as in A4, which is 440 hertz.</summary>
    public static int Key(string note) => "CDEFGAB".IndexOf(note[0]) + 7 * (note[1] - '0');

    public static float Of(int key) => 440 * MathF.Pow(2, (_halfTones[key % 7] - 9) / 12f + key / 7 - 4);

    public static float Of(string note) => Of(Key(note));
}
