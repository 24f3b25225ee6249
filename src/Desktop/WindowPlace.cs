namespace Desktop;

/// <summary>Where the window stands on its screens and how large it is, as the player and the system change it.</summary>
public sealed class WindowPlace
{
    /// <summary>No title bar is higher, in points of a usual screen.</summary>
    const int TitleBar = 40;

    bool _wasFull;

    /// <summary>The screen that the window fills, and when that was looked up.</summary>
    (Vector2 Corner, int Width, int Height) _screen;
    double _looked;

    /// <summary>The window's own place may lie on a screen that is gone.</summary>
    bool _hasFollowed;

    /// <summary>Where the window stood at the last picture, and how large it was.</summary>
    (Vector2 Corner, int Width, int Height) _last;

    /// <summary>Needs an open window.</summary>
    public WindowPlace(Options options)
    {
        Size = (options.Width, options.Height);
        Fit(leavesRoom: options.IsFull);
        if (options.IsFull)
            Raylib.ToggleBorderlessWindowed();
    }

    public static bool IsFull => Raylib.IsWindowState(ConfigFlags.BorderlessWindowMode);

    public static bool IsMaximised => Raylib.IsWindowMaximized();

    /// <summary>The window's size; while it is full or maximised, the size to which it goes back.</summary>
    public (int Width, int Height) Size { get; private set; }

    /// <summary>Before each picture: a full window fills its screen, and one that was full goes back to its own size.</summary>
    public void Watch()
    {
        if (IsFull)
            Fill();
        else if (_wasFull && IsMaximised)
        {
            Raylib.RestoreWindow();
            Raylib.MaximizeWindow();
        }
        else if (_wasFull)
            Fit();
        else if (!IsMaximised && !Raylib.IsWindowMinimized())
        {
            // On fine screens a window has more points than its size says.
            var scale = Raylib.GetWindowScaleDPI();
            Size = ((int)MathF.Round(Raylib.GetRenderWidth() / scale.X), (int)MathF.Round(Raylib.GetRenderHeight() / scale.Y));
        }
        _wasFull = IsFull;
    }

    /// <summary>Whether the window has moved since the last picture: the player's hand is elsewhere. Windows tells of that itself.</summary>
    public bool IsDragged()
    {
        if (!OperatingSystem.IsLinux())
            return false;
        var before = _last;
        // One that fills the screen, or did so a moment ago, is moved by the system.
        _last = (Raylib.GetWindowPosition(), Raylib.GetScreenWidth(), Raylib.GetScreenHeight());
        return before != _last && Raylib.GetTime() > _looked + 2;
    }

    /// <summary>
    /// Gives the window its own size. One that is too large for its screen is cut and comes to its middle: not every system does so itself,
    /// and no machine has the memory for 16384 points each way.
    /// </summary>
    /// <param name="leavesRoom">Whether a title bar has to fit above the window, too.</param>
    void Fit(bool leavesRoom = false)
    {
        int screen = Raylib.GetCurrentMonitor();
        var scale = Raylib.GetWindowScaleDPI();
        Vector2 all = new(Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen)),
            free = all - new Vector2(0, 2 * TitleBar) * scale,
            size = new Vector2(Size.Width, Size.Height) * scale;
        bool fits = size.X <= all.X && size.Y <= (leavesRoom ? free : all).Y;
        if (!fits)
            size = Vector2.Min(size, free);
        Raylib.SetWindowSize((int)size.X, (int)size.Y);
        if (!fits || _hasFollowed)
        {
            _hasFollowed = false;
            Size = ((int)(size.X / scale.X), (int)(size.Y / scale.Y));
            var corner = Raylib.GetMonitorPosition(screen) + (all - size) / 2;
            Raylib.SetWindowPosition((int)corner.X, (int)corner.Y);
        }
        WindowsSystem.ShowFrame();
    }

    /// <summary>A full window follows its screen when that is unplugged or gets another size.</summary>
    void Fill()
    {
        if (_wasFull && (Raylib.IsWindowMinimized() || Raylib.GetTime() < _looked + 1))
            return;
        _looked = Raylib.GetTime();
        int screen = Raylib.GetCurrentMonitor();
        var before = _screen;
        _screen = (Raylib.GetMonitorPosition(screen), Raylib.GetMonitorWidth(screen), Raylib.GetMonitorHeight(screen));
        if (!_wasFull || _screen == before)
            return;
        _hasFollowed = true;
        Raylib.SetWindowPosition((int)_screen.Corner.X, (int)_screen.Corner.Y);
        Raylib.SetWindowSize(_screen.Width, _screen.Height);
    }
}
