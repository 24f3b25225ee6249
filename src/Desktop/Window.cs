using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>The game's window: its loop of ticks and pictures.</summary>
public sealed class Window : IDisposable
{
    /// <summary>After a longer stall than this many ticks, time is dropped instead of caught up.</summary>
    const int MostTicksAtOnce = 4;

    World _world;
    readonly Stage _stage;
    readonly Quality _quality;
    double _owed;

    /// <summary>Opens the window; where there is no display, the program says so and ends.</summary>
    public unsafe Window(World world, Options options)
    {
        _world = world;
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Heard);
        Raylib.SetConfigFlags(ConfigFlags.ResizableWindow | ConfigFlags.HighDpiWindow | ConfigFlags.VSyncHint);
        Raylib.InitWindow(options.Width, options.Height, "Zephyrine 2");
        Raylib.SetTraceLogCallback(null);
        Gl.Load();
        _stage = new();
        _quality = options.Quality ?? (Gl.IsSoftware ? Quality.Medium : Quality.Full);
        Surroundings.Current.Quality = _quality;
        Raylib.SetExitKey(KeyboardKey.Null);
        Raylib.SetWindowMinSize(320, 480);
        Raylib.SetTargetFPS(Math.Max(60, Raylib.GetMonitorRefreshRate(Raylib.GetCurrentMonitor())));
    }

    /// <summary>Runs the game until its window closes or it quits.</summary>
    public void Run()
    {
        while (!_world.IsQuitting)
        {
            if (Raylib.WindowShouldClose()) _world.Quit();
            Watch();
            Devices.Report(Input.Current);
            _owed = Math.Min(_owed + Raylib.GetFrameTime() / Clock.Step, MostTicksAtOnce);
            for (; _owed >= 1; _owed--) _world.Tick();
            Draw();
        }
    }

    /// <summary>Saves one picture of each view, each from a fresh game.</summary>
    public void TakePictures(IEnumerable<View> views, string content, string folder)
    {
        Directory.CreateDirectory(folder);
        foreach (var view in views)
        {
            _world = Start(view, content);
            Draw();
            var picture = Raylib.LoadImageFromScreen();
            Raylib.ExportImage(picture, Path.Combine(folder, view.Name + ".png"));
            Raylib.UnloadImage(picture);
            _world.Dispose();
        }
    }

    /// <summary>Prints how many pictures a second each quality reaches, with a tick for each.</summary>
    public void Measure(View view, string content)
    {
        const double seconds = 3;
        _world = Start(view, content);
        Raylib.SetTargetFPS(0);
        foreach (var (quality, budget) in ((Quality, int)[])[(Quality.Low, 60), (Quality.Medium, 30), (Quality.High, 0), (Quality.Full, 0)])
        {
            Surroundings.Current.Quality = quality;
            for (int i = 0; i < 10; i++) Draw();
            int frames = 0;
            for (double start = Raylib.GetTime(); Raylib.GetTime() < start + seconds; frames++)
            {
                _world.Tick();
                Draw();
            }
            double rate = frames / seconds;
            Console.WriteLine(FormattableString.Invariant($"pictures at quality {quality}: {rate:0.0} a second, budget {budget}, {(rate >= budget ? "ok" : "over")} ({_stage.Triangles} triangles in {_stage.Drawn} draws)"));
        }
    }

    /// <summary>A fresh game that has gone all the steps to a view.</summary>
    World Start(View view, string content)
    {
        var world = new World();
        world.Journal.Written += Program.Print;
        Surroundings.Current.Quality = _quality;
        var steps = SceneObject.Create("view").Add<Photographer>().Run(view.Show(content));
        while (steps is { IsDone: false }) world.Tick();
        return world;
    }

    sealed class Photographer : Component;

    void Watch()
    {
        bool focused = Raylib.IsWindowFocused();
        if (!focused && _world.HasFocus) Input.Current.LetGo();
        _world.SetFocus(focused);
        _world.SetPaused(Raylib.IsWindowMinimized());
    }

    void Draw()
    {
        Raylib.BeginDrawing();
        Raylib.ClearBackground(Raylib_cs.Color.Black);
        _stage.Draw(Raylib.GetRenderWidth(), Raylib.GetRenderHeight());
        Raylib.EndDrawing();
    }

    // The library would go on without a window and crash, so the program has to end inside this call.
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static unsafe void Heard(int level, sbyte* text, sbyte* values)
    {
        if (!new string(text).Contains("Failed to initialize")) return;
        Console.Error.WriteLine("The window cannot open: there is no display, or it has no OpenGL 3.3. On Linux, check the variable DISPLAY.");
        Environment.Exit(1);
    }

    public void Dispose()
    {
        _stage.Dispose();
        Raylib.CloseWindow();
    }
}
