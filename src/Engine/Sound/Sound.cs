namespace Engine;

/// <summary>A recording: 16-bit samples, left and right in turn when it has two channels.</summary>
public sealed class Sound : Asset
{
    public ReadOnlyMemory<short> Samples;
    const int HighestRate = 192_000;
    public int Rate = Mixer.Rate;
    public int Channels = 1;

    /// <summary>The frame at which a loop goes on after the last one.</summary>
    public int LoopStart;

    /// <summary>Of music: what each phrase is like, one after the other, and how long each of them is.</summary>
    public string[] Phrases = [];
    public float PhraseSeconds;

    /// <summary>The same sound made again, a little different: they take turns, so that steps and shouts stay alive.</summary>
    public Sound[] OtherTakes = [];
    int _turn;

    internal override string? FindFault() =>
        Rate is <= 0 or > HighestRate || Channels is not (1 or 2) ? $"has {Channels} channels at {Rate} frames a second" : null;

    public int Frames => Samples.Length / Channels;
    public float Seconds => (float)Frames / Rate;

    /// <summary>The take whose turn it is.</summary>
    internal Sound NextTake()
    {
        int turn = _turn++ % (OtherTakes.Length + 1);
        return turn == 0 ? this : OtherTakes[turn - 1];
    }
}
