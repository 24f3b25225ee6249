using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Plays what the running game's mixer makes, on a thread of its own for the whole program: a sound server may hang, end or start anew, and
/// neither the game nor its end wait for it. Without a sound device the game goes on, silent.
/// </summary>
public sealed unsafe class SoundOutput : IDisposable
{
    /// <summary>The settings start at half music and three quarters of sound: that should already fill a room.</summary>
    const float Drive = 2;

    /// <summary>Frames that are made at once.</summary>
    const int Piece = Mixer.Rate / 100;

    /// <summary>Seconds that a server may let the next piece wait, and those after which all that sounds only once has ended.</summary>
    const double Patience = 0.2,
        LongestSound = 30;

    static readonly TimeSpan _untilNextTry = TimeSpan.FromSeconds(2),
        _untilNextLook = TimeSpan.FromSeconds(5),
        _longestEnd = TimeSpan.FromSeconds(1);

    /// <summary>Until all has faded away, also what already waits in a server.</summary>
    static readonly TimeSpan _fading = TimeSpan.FromMilliseconds(90);

    // The drawing library's sound device asks a plain function, so these have to stand here.
    static volatile Mixer? _mixer;

    /// <summary>The device has asked for sound since the last look.</summary>
    static volatile bool _isAsked;

    readonly ManualResetEventSlim _ends = new();
    readonly Thread _thread;

    public SoundOutput()
    {
        // The thread outlives this game.
        WeakReference<World> game = new(World.Current);
        _thread = new(() => Run(game)) { IsBackground = true };
        _thread.Start();
    }

    /// <summary>The mixer of the running game; that of the game before fades away meanwhile.</summary>
    public Mixer Source
    {
        set
        {
            value.Drive = Drive;
            _mixer = value;
        }
    }

    /// <summary>Holds the sound while nobody sees the game.</summary>
    public bool IsSilent
    {
        set => _mixer?.IsHeld = value;
    }

    void Run(WeakReference<World> game)
    {
        var server = SoundServer.Find();
        // Somebody may turn the sound on later: a server that starts, or a device that is plugged in.
        for (bool isTold = false; server is null; server = SoundServer.Find())
        {
            // Whenever the drawing library looks in vain, it leaves a file open.
            if ((!isTold || HasDevice) && PlayOnDevice())
                return;
            if (!isTold)
                Complain(game);
            isTold = true;
            if (_ends.Wait(_untilNextLook))
                return;
        }
        PlayOnServers(server);
    }

    /// <summary>Plays on one sound server after another: when one goes, the next is looked for. Returns when the program ends.</summary>
    void PlayOnServers(SoundServer? server)
    {
        while (true)
        {
            using (server)
                Feed(server);
            if (_ends.Wait(_untilNextTry))
                return;
            Skip(_untilNextTry);
            server = SoundServer.Find();
        }
    }

    static void Complain(WeakReference<World> game)
    {
        if (game.TryGetTarget(out var running))
            running.Post(static () => Log.Warn("there is no sound device: the game stays silent until one comes"));
    }

    /// <summary>Feeds one server. Returns when it has gone, or the program ends.</summary>
    void Feed(SoundServer? server)
    {
        var piece = new float[2 * Piece];
        while (server is not null && !_ends.IsSet)
        {
            Fill(piece);
            long began = Stopwatch.GetTimestamp();
            if (!server.Write(piece))
                return;
            Skip(Stopwatch.GetElapsedTime(began));
        }
    }

    /// <summary>
    /// Lets the mixer go on for the time in which nobody heard it: afterwards all sounds of that time would be heard at once.
    /// </summary>
    static void Skip(TimeSpan unheard)
    {
        if (unheard.TotalSeconds < Patience)
            return;
        var piece = new float[2 * Piece];
        for (double frames = Math.Min(unheard.TotalSeconds, LongestSound) * Mixer.Rate; frames > 0; frames -= Piece)
            Fill(piece);
    }

    static void Fill(Span<float> stereo)
    {
        if (_mixer is { } mixer)
            mixer.Fill(stereo);
        else
            stereo.Clear();
    }

    static bool HasDevice =>
        !OperatingSystem.IsLinux() || Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();

    /// <summary>
    /// Where no sound server answers, the drawing library may know another way. Returns when the program ends; false without a device, or
    /// once it has gone.
    /// </summary>
    bool PlayOnDevice()
    {
        if (OperatingSystem.IsLinux())
        {
            // Without the system's own library, the drawing library would play to nobody.
            if (!NativeLibrary.TryLoad("libasound.so.2", out nint alsa))
                return false;
            if (NativeLibrary.TryGetExport(alsa, "snd_lib_error_set_handler", out nint hush))
                ((delegate* unmanaged<delegate* unmanaged[Cdecl]<byte*, int, byte*, int, byte*, void>, int>)hush)(&Ignore);
        }
        Raylib.SetTraceLogLevel(TraceLogLevel.Error);
        Raylib.InitAudioDevice();
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        if (!Raylib.IsAudioDeviceReady())
            return false;
        var stream = Raylib.LoadAudioStream(Mixer.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        // A device that was unplugged, or slept with the machine, may never ask again on Windows.
        do _isAsked = false;
        while (!_ends.Wait(_untilNextTry) && _isAsked);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        if (_ends.IsSet)
            return true;
        // What began since it asked last would all be heard at once, and leave no room for music.
        Skip(_untilNextLook);
        _mixer?.IsHeard = false;
        return false;
    }

    /// <summary>Lets all sound fade away. A server that hangs is left alone; the thread ends with the program.</summary>
    public void Dispose()
    {
        _mixer?.IsHushed = true;
        Thread.Sleep(_fading);
        _ends.Set();
        _thread.Join(_longestEnd);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* samples, uint frames)
    {
        _isAsked = true;
        Fill(new Span<float>(samples, (int)frames * 2));
    }

    // Linux's sound library writes a page of complaints where there is no device; one line of ours is enough.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Ignore(byte* file, int line, byte* function, int error, byte* text) { }
}
