namespace Engine;

/// <summary>What a clip does at its end: hold the last pose, begin again, or run back and forth.</summary>
public enum Wrap
{
    Once,
    Loop,
    PingPong,
}

/// <summary>The part of a bone's place that a track moves.</summary>
public enum Channel
{
    Position,
    Rotation,
    Scale,
}

/// <summary>The keys of one bone's position, rotation or scale; between them the value runs straight.</summary>
public sealed class Track
{
    /// <summary>Name or path of the bone below the player's object; empty is that object itself.</summary>
    public string Bone = "";
    public Channel Channel;

    /// <summary>In seconds, rising.</summary>
    public float[] Times = [];

    /// <summary>One value for each time: x, y, z, and w for rotations.</summary>
    public Vector4[] Values = [];

    internal Vector4 At(float time)
    {
        int low = 0,
            high = Times.Length - 1;
        if (time <= Times[0])
            return Values[0];
        if (time >= Times[high])
            return Values[high];
        while (high - low > 1)
        {
            int middle = (low + high) / 2;
            if (Times[middle] <= time)
                low = middle;
            else
                high = middle;
        }
        Vector4 from = Values[low],
            to = Values[high];
        if (Channel == Channel.Rotation && Vector4.Dot(from, to) < 0)
            to = -to;
        return Vector4.Lerp(from, to, (time - Times[low]) / (Times[high] - Times[low]));
    }
}

/// <summary>A moment of a clip at which <see cref="Component.ClipEvent"/> is called on the player's object.</summary>
public readonly record struct ClipMark(float Time, string Name, int Value);

/// <summary>A movement of named bones over some seconds.</summary>
public sealed class Clip : Asset
{
    public float Length;
    public Wrap Wrap;
    public List<Track> Tracks = [];
    public List<ClipMark> Marks = [];

    internal override string? FindFault() =>
        Tracks.TrueForAll(static track => track.Times.Length > 0 && track.Times.Length == track.Values.Length)
            ? null
            : "has a track without a value for each time";

    /// <summary>Adds an event, unless one of that name already stands at that time.</summary>
    public void Mark(float time, string name, int value = 0)
    {
        if (!Marks.Exists(m => m.Time == time && m.Name == name))
            Marks.Add(new(time, name, value));
    }
}
