using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// A stream to the sound server that most desktops of Linux have. Unlike the drawing library's own, it can be given up at any moment: that one
/// waits for ever for a server that has gone.
/// </summary>
sealed unsafe partial class SoundServer : IDisposable
{
    const string Library = "libpulse-simple.so.0";
    const int Playback = 1,
        Floats = 5;

    /// <summary>Bytes that wait in the server: so much later than the picture a sound is heard.</summary>
    const uint Waiting = Mixer.Rate / 25 * 2 * sizeof(float),
        AsUsual = uint.MaxValue;

    readonly nint _stream;

    SoundServer(nint stream) => _stream = stream;

    /// <summary>Null where no server answers.</summary>
    public static SoundServer? Find()
    {
        if (!OperatingSystem.IsLinux())
            return null;
        try
        {
            Form form = new(Floats, Mixer.Rate, 2);
            Room room = new(AsUsual, Waiting, AsUsual, AsUsual, AsUsual);
            return Open(null, "Zephyrine 2", Playback, null, "Zephyrine 2", form, 0, room, out _) is not 0 and var stream
                ? new(stream)
                : null;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            return null;
        }
    }

    /// <summary>Waits until there is room for the samples. False when the server has gone.</summary>
    public bool Write(ReadOnlySpan<float> stereo) => Write(_stream, stereo, (nuint)(stereo.Length * sizeof(float)), out _) >= 0;

    public void Dispose() => Free(_stream);

    readonly record struct Form(int Kind, int Rate, byte Channels);

    readonly record struct Room(uint Most, uint Waiting, uint Before, uint Least, uint Recorded);

    [LibraryImport(Library, EntryPoint = "pa_simple_new", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint Open(
        string? server,
        string program,
        int direction,
        string? device,
        string stream,
        in Form form,
        nint channels,
        in Room room,
        out int fault
    );

    [LibraryImport(Library, EntryPoint = "pa_simple_write")]
    private static partial int Write(nint stream, ReadOnlySpan<float> samples, nuint bytes, out int fault);

    [LibraryImport(Library, EntryPoint = "pa_simple_free")]
    private static partial void Free(nint stream);
}
