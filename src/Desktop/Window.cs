using System.Reflection;
using System.Runtime.CompilerServices;
using System.Runtime.ExceptionServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The game's window: its loop of ticks and pictures.</summary>
public sealed partial class Window : IDisposable
{
    /// <summary>After a longer stall than this many ticks, time is dropped instead of caught up.</summary>
    const int MostTicksAtOnce = 4;

    /// <summary>Seconds between two pictures of a game that loads: it gets on, and its splash still moves.</summary>
    const double LoadingPicture = 0.03;

    /// <summary>From a region's first picture until all that it needs has been drawn once.</summary>
    const int PicturesToSettle = 170;

    /// <summary>Milliseconds after which the sound has faded away, on its device, too.</summary>
    const int MillisecondsToHush = 50;
    const double ClickSeconds = 0.15;

    /// <summary>Garbage is collected once objects took so many bytes more: every few seconds of a run.</summary>
    const long BytesToCollect = 1 << 20;

    /// <summary>How much longer than its time on the screen a picture may take. No screen needs more than so many a second.</summary>
    const float Lateness = 1.3f;
    const int EnoughPictures = 60;

    /// <summary>Pictures a second for a player who looks at another window. Without a graphics card, more would keep the processor busy.</summary>
    const int PicturesAside = 20;

    /// <summary>Pictures a second that this screen shows, and those that are drawn at present.</summary>
    readonly int _pace;
    int _pictures;

    readonly Quality _quality;
    readonly float _late;
    readonly bool _tellsAll,
        _opensMaximised;
    readonly SheetArtist _artist;
    readonly Beat _beat = new();
    Quality? _asked;
    World _game = null!;
    SoundOutput? _sound;
    volatile bool _isClosed;

    /// <summary>
    /// Whether the player uses keys in menus. It is kept from game to game, as the classic mode and the way back each begin a new one.
    /// </summary>
    bool _walksByKeys;
    int _unsettled;

    /// <summary>Bytes that objects had taken by the last collection of garbage.</summary>
    long _collected;

    /// <summary>When the game was last played, and not loaded.</summary>
    double _ticked;

    /// <summary>When the last picture came.</summary>
    DateTime _shown = DateTime.UtcNow;

    /// <summary>What went wrong while the system held the window.</summary>
    ExceptionDispatchInfo? _fault;

    /// <summary>Runs once the next picture is painted.</summary>
    Action? _wanted;

    /// <summary>Opens the window; where there is no display, the program says so and ends.</summary>
    public unsafe Window(Options options)
    {
        Task.Run(Warm);
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Heard);
        // Without the last flag, the library would hold the program while its window is minimised, before the game hears of it.
        Raylib.SetConfigFlags(
            ConfigFlags.ResizableWindow
                | ConfigFlags.HighDpiWindow
                | ConfigFlags.VSyncHint
                | ConfigFlags.AlwaysRunWindow
                | ConfigFlags.HiddenWindow
        );
        const string helper = "XMODIFIERS";
        string usual = Environment.GetEnvironmentVariable(helper) ?? "";
        // Whoever writes Chinese has a helper that takes all letters to itself. Here they steer, and codes and passwords have no others.
        if (OperatingSystem.IsLinux())
            SetVariable(helper, "@im=none", 1);
        Raylib.InitWindow(options.Width, options.Height, "Zephyrine 2");
        // Browsers that the game opens have theirs.
        if (OperatingSystem.IsLinux())
            SetVariable(helper, usual, 1);
        Raylib.SetTraceLogCallback(null);
        // The library would multiply the mouse's place by a scale that it measured once, on a window that may have been cut or moved since.
        Raylib.SetMouseScale(1, 1);
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(320, 480);
        Place = new(options);
        _opensMaximised = options.IsMaximised;
        int rate = Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor());
        // Only a limit for screens that do not set the pace themselves.
        Raylib.SetTargetFPS(_pictures = _pace = Math.Max(EnoughPictures, rate) + 5);
        Gl.Load();
        ClickLog.Open();
        LostDisplay.Watch(SaveAtLast);
        WindowsSystem.Settle(SaveAtLast, DrawDragged);
        _tellsAll = options.Debug;
        _asked = options.Quality;
        _quality = options.Quality ?? (Gl.IsSoftware ? Quality.Medium : Quality.Full);
        // A quality that was asked for stays, however slow.
        _late = options.Quality is null ? Lateness / (rate > 0 ? Math.Min(rate, EnoughPictures) : EnoughPictures) : 0;
        Stage = new();
        _artist = new(Stage.Textures);
    }

    /// <summary>The program ends at once, and not by the game's own wish.</summary>
    void SaveAtLast()
    {
        _game?.Quit();
        _game?.Dispose();
    }

    /// <summary>Loops for this machine's own processor are compiled when they first run, which would hold the first pictures up.</summary>
    static void Warm()
    {
        foreach (var type in (Type[])[typeof(DistanceField), typeof(Facets)])
        foreach (var method in type.GetMembers(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic).OfType<MethodBase>())
            if ((method.MethodImplementationFlags & MethodImplAttributes.AggressiveOptimization) != 0)
                RuntimeHelpers.PrepareMethod(method.MethodHandle);
    }

    /// <summary>False where the processor draws, too.</summary>
    public static bool HasCard => !Gl.IsSoftware;

    public WindowPlace Place { get; }
    public Stage Stage { get; }
    public int LetterPages => _artist.Letters.Pages;

    void TidyUp()
    {
        // The thread that makes the sound stands still, too: music that is on its way would stutter.
        if (!Mixer.Current.IsHushed)
        {
            Mixer.Current.IsHushed = true;
            Thread.Sleep(MillisecondsToHush);
        }
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        Mixer.Current.IsHushed = false;
        Stage.Sweep();
        SystemMemory.Settle();
        _unsettled = PicturesToSettle;
    }

    /// <summary>Makes this the game that the window shows, and prepares it for this machine.</summary>
    public World Open(World game)
    {
        _game = game;
        game.Enter();
        Input.Current.WalksByKeys = _walksByKeys;
        game.Journal.Written += (severity, text) =>
        {
            try
            {
                if (severity != Severity.Info)
                    Console.Error.WriteLine(text);
                else if (_tellsAll)
                    Console.WriteLine(text);
            }
            catch (IOException) { } // The terminal was closed; the game still saves.
        };
        game.Browse = Browse;
        game.Photograph = Photograph;
        game.CopyText = Raylib.SetClipboardText;
        game.GraphicsCard = Gl.Card;
        (game.TidyUp, game.Decompress) = (TidyUp, CardPicture.Decompress);
        Surroundings.Current.Quality = _quality;
        Surroundings.Current.AskedQuality = _asked;
        Surroundings.Current.LatePicture = _late;
        Screen.Current.Letters = _artist.Letters;
        if (!_artist.Letters.IsComplete)
            Log.Warn("there is no Chinese font, so most texts stay empty: please install one, such as the package fonts-smiley-sans");
        Screen.Current.Fit(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        return game;
    }

    static void Browse(Uri page)
    {
        try
        {
            System
                .Diagnostics.Process.Start(
                    new System.Diagnostics.ProcessStartInfo(page.IsFile ? page.LocalPath : page.AbsoluteUri) { UseShellExecute = true }
                )
                ?.Dispose();
        }
        catch (Exception fault) when (fault is System.ComponentModel.Win32Exception or PlatformNotSupportedException)
        {
            Log.Fault(fault, "the browser");
        }
    }

    void Photograph(Box part, string path, Action<bool> done) =>
        _wanted = () =>
        {
            var picture = Raylib.LoadImageFromScreen();
            Vector2 low = Screen.Current.ToPixels(part.Min),
                high = Screen.Current.ToPixels(part.Max);
            // The game counts from the lower edge, a picture from the upper one.
            Raylib.ImageCrop(ref picture, new(low.X, picture.Height - high.Y, high.X - low.X, high.Y - low.Y));
            byte[] file = Encode(picture);
            Raylib.UnloadImage(picture);
            // Not by the drawing library: on Windows it finds no folder with a Chinese name, and many players there have one.
            done(
                file.Length > 0
                    && Zephyrine.KorvexFileSystem.DoFileOp(() => File.WriteAllBytes(path, file)) == Zephyrine.KorvexFileSystem.Status.Ok
            );
        };

    static unsafe byte[] Encode(Image picture)
    {
        int length;
        fixed (byte* kind = ".png\0"u8)
        {
            var file = Raylib.ExportImageToMemory(picture, (sbyte*)kind, &length);
            byte[] copy = new ReadOnlySpan<byte>(file, length).ToArray();
            Raylib.MemFree(file);
            return copy;
        }
    }

    /// <summary>Runs the game until its window closes or it quits.</summary>
    public void Run()
    {
        _sound ??= new();
        _sound.Source = Mixer.Current;
        // A signal to end the program closes the window, so that the game still saves.
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var ended = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var lostTerminal = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        try
        {
            for (float due = 0; !_game.IsQuitting; )
                due = Step(_sound, due);
        }
        finally
        {
            (_walksByKeys, _asked) = (Input.Current.WalksByKeys, Surroundings.Current.AskedQuality);
            // The game may save even after a fault.
            _game.Quit();
        }
    }

    /// <summary>One picture and the ticks before it. Takes and returns how much of a tick is due.</summary>
    float Step(SoundOutput sound, float due)
    {
        _fault?.Throw();
        if (Raylib.WindowShouldClose() || _isClosed)
            _game.Quit();
        Watch();
        sound.IsSilent = _game.IsPaused;
        Devices.Report(Input.Current);
        if (Screen.Current.StaysOn)
            ScreenSaver.KeepOff();
        if (_game.IsLoading)
        {
            Load();
            return 0;
        }
        float passed = _beat.Count(Raylib.GetFrameTime());
        due = _game.IsPaused ? 0 : MathF.Min(due + passed, MostTicksAtOnce);
        for (; due > 1; due--)
            Tick();
        Stage.Motion.Share = due;
        Draw();
        DeveloperKeys.Count();
        return due;
    }

    /// <summary>A tick whose movement the next picture knows of.</summary>
    public void Tick()
    {
        Stage.Motion.Remember();
        _game.Tick();
        _ticked = Raylib.GetTime();
    }

    /// <summary>For a game that loads: ticks as fast as the machine can until the next picture is due, and draws it.</summary>
    public void Load()
    {
        Hush();
        double end = Raylib.GetTime() + LoadingPicture;
        while (_game is { IsLoading: true, IsQuitting: false } && Raylib.GetTime() < end)
        {
            double began = Raylib.GetTime();
            _game.Tick();
            // The game waits for other threads, which need the processor more.
            if (Raylib.GetTime() - began < 0.0005)
                Thread.Sleep(1);
        }
        Hush();
        Stage.Motion.Share = 1;
        Draw();

        // Long before its end, as memory is tidied up there, but not before the click that began it was heard.
        void Hush() => Mixer.Current.IsHushed = _game.IsLoading && Raylib.GetTime() > _ticked + ClickSeconds;
    }

    public void Draw()
    {
        if (Raylib.IsWindowState(ConfigFlags.HiddenWindow))
        {
            // The first picture takes longest: until it is ready there would be a black window.
            Paint();
            ShowIcon();
            Raylib.ClearWindowState(ConfigFlags.HiddenWindow);
            // Of a hidden window, Windows would not know the size to which it goes back.
            if (_opensMaximised)
                Raylib.MaximizeWindow();
        }
        Paint();
    }

    static unsafe void ShowIcon()
    {
        if (Screen.Current.Icon is not { Pixels: { } points } icon)
            return;
        fixed (uint* first = points)
            Raylib.SetWindowIcon(
                new()
                {
                    Data = first,
                    Width = icon.Width,
                    Height = icon.Height,
                    Mipmaps = 1,
                    Format = PixelFormat.UncompressedR8G8B8A8,
                }
            );
    }

    /// <summary>
    /// The player drags the window or its border, or has its menu open: his run waits, and the picture keeps up. The system calls this from
    /// within the end of another picture, which only returns when he lets go.
    /// </summary>
    void DrawDragged()
    {
        if (_fault is not null || _game is not { IsLoading: false, IsQuitting: false })
            return;
        try
        {
            SetFocus(false);
            Screen.Current.Fit(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
            Tick();
            Raylib.BeginDrawing();
            DrawAll();
            Rlgl.DrawRenderBatchActive();
            Raylib.SwapScreenBuffer();
        }
        catch (Exception fault)
        {
            // It must not pass through the system's call.
            _fault = ExceptionDispatchInfo.Capture(fault);
        }
    }

    void DrawAll()
    {
        int width = Raylib.GetRenderWidth(),
            height = Raylib.GetRenderHeight();
        Stage.Draw(width, height);
        _artist.Draw(Screen.Current, width, height);
        Stage.DrawOver(width, height);
    }

    void Paint()
    {
        Raylib.BeginDrawing();
        if (!Raylib.IsWindowMinimized())
            DrawAll();
        CollectGarbage();
        Raylib.EndDrawing();
        if (_unsettled > 0 && --_unsettled == 0)
        {
            Gl.LetGoOfCompiler();
            // Frees what was only needed to prepare the region. The collection runs beside the game, which does not stop for it.
            GC.Collect(GC.MaxGeneration, GCCollectionMode.Forced, blocking: false);
        }
        var wanted = _wanted;
        _wanted = null;
        wanted?.Invoke();
    }

    /// <summary>
    /// Collects young garbage often: left to itself, the runtime lets it pile up, and then stops the game for 5 to 12 ms. It comes before the
    /// end of the picture, while a driver without a graphics card still paints.
    /// </summary>
    void CollectGarbage()
    {
        if (_game.IsLoading || GC.GetTotalAllocatedBytes() - _collected < BytesToCollect)
            return;
        GC.Collect(1, GCCollectionMode.Forced, blocking: true);
        _collected = GC.GetTotalAllocatedBytes();
    }

    public void Dispose()
    {
        _artist.Dispose();
        Stage.Dispose();
        _sound?.Dispose();
        Raylib.CloseWindow();
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = _isClosed = true;
        // Windows ends the program when this returns, and after some seconds anyway.
        if (OperatingSystem.IsWindows() && signal.Signal != PosixSignal.SIGINT)
            Thread.Sleep(Timeout.Infinite);
    }

    void Watch()
    {
        Screen.Current.Fit(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Place.Watch();
        bool focused = Raylib.IsWindowFocused();
        // Without his controller a run waits, as when the player has left the window. A dialog goes on: it may be a video.
        bool waits = Devices.HasLostController && Zephyrine.WorldInfo.UISystemController is not { ActiveDialog: not null };
        SetFocus(!HasSlept() && focused && !Place.IsDragged() && !waits);
        int pictures = focused || HasCard || _game.IsLoading ? _pace : PicturesAside;
        if (pictures != _pictures)
            Raylib.SetTargetFPS(_pictures = pictures);
        // The library keeps a full window on top of all others, so that none could come before it. Only on Linux the desktop's own bars
        // would cover it otherwise.
        if (WindowPlace.IsFull && focused && OperatingSystem.IsLinux())
            Raylib.SetWindowState(ConfigFlags.TopmostWindow);
        else
            Raylib.ClearWindowState(ConfigFlags.TopmostWindow);
        // As on a phone, a game that nobody sees stands still.
        _game.SetPaused(Raylib.IsWindowMinimized());
    }

    /// <summary>Whether the machine slept since the last picture. The game's own clock may have stood still meanwhile.</summary>
    bool HasSlept()
    {
        var before = _shown;
        return (_shown = DateTime.UtcNow) - before > TimeSpan.FromSeconds(10);
    }

    void SetFocus(bool focused)
    {
        if (!focused && _game.HasFocus)
            Input.Current.LetGo();
        _game.SetFocus(focused);
    }

    /// <summary>The drawing library does not see what .NET sets.</summary>
    [LibraryImport("libc", EntryPoint = "setenv", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int SetVariable(string name, string value, int replaces);

    // The library would go on without a window and crash, so the program has to end inside this call.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void Heard(int level, sbyte* text, sbyte* values)
    {
        string said = new(text);
        // On Windows the library would crash before it says that there is no window.
        const int noOpenGl = 0x10006,
            oldOpenGl = 0x10007,
            noPicture = 0x10009;
        bool isLost = OperatingSystem.IsWindows() && said.StartsWith("GLFW: Error") && *(int*)values is noOpenGl or oldOpenGl or noPicture;
        if (!isLost && !said.Contains("Failed to initialize"))
            return;
        Console.Error.WriteLine(
            "The window cannot open: there is no display, or it has no OpenGL 3.3. On Linux, check the variable DISPLAY."
        );
        if (OperatingSystem.IsWindows())
            WindowsSystem.Complain("窗口无法打开：显卡驱动需要支持 OpenGL 3.3。\n\n请更新显卡驱动后再试。");
        Environment.Exit(1);
    }
}
