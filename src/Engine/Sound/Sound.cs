namespace Engine;

/// <summary>A recording: 16-bit samples, left and right in turn when it has two channels.</summary>
public sealed class Sound : Asset
{
    public short[] Samples = [];
    public int Rate = Mixer.Rate;
    public int Channels = 1;
    /// <summary>The frame at which a loop goes on after the last one.</summary>
    public int LoopStart;

    public int Frames => Samples.Length / Channels;
    public float Seconds => (float)Frames / Rate;
}
