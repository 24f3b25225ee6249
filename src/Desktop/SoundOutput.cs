using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Plays what the game's mixer makes. Without a sound device the game goes on, silent.</summary>
public sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>The settings start at half music and three quarters of sound: that should already fill a room.</summary>
    const float Drive = 2;

    // The sound library calls a plain function from a thread of its own, so the mixer has to stand here.
    static volatile Mixer? _mixer;
    readonly AudioStream _stream;

    public SoundOutput(Mixer mixer)
    {
        if (
            OperatingSystem.IsLinux()
            && NativeLibrary.TryLoad("libasound.so.2", out nint alsa)
            && NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint hush)
        )
            ((delegate* unmanaged<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)hush)(&Ignore);
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Warn("there is no sound device: the game stays silent");
            return;
        }
        mixer.Drive = Drive;
        _mixer = mixer;
        _stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(_stream, &Fill);
        Raylib.PlayAudioStream(_stream);
    }

    /// <summary>Holds the sound while nobody sees the game.</summary>
    public bool IsSilent
    {
        set
        {
            if (!Raylib.IsAudioDeviceReady() || Raylib.IsAudioStreamPlaying(_stream) != value)
                return;
            if (value)
                Raylib.PauseAudioStream(_stream);
            else
                Raylib.ResumeAudioStream(_stream);
        }
    }

    public void Dispose()
    {
        if (!Raylib.IsAudioDeviceReady())
            return;
        Raylib.UnloadAudioStream(_stream);
        Raylib.CloseAudioDevice();
        _mixer = null;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames)
    {
        var stereo = new Span<float>(samples, (int)frames * 2);
        if (_mixer is { } mixer)
            mixer.Fill(stereo);
        else
            stereo.Clear();
    }

    // Linux's sound library writes a page of complaints where there is no device; one line of ours is enough.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* text) { }
}
