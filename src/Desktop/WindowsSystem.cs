using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>What the game itself has to tell Windows, and to hear from it.</summary>
static unsafe partial class WindowsSystem
{
    const int Terminal = -1,
        WindowProcedure = -4,
        DragTimer = 1,
        MillisecondsToTick = 15;
    const uint EndSession = 0x0016,
        TimeUp = 0x0113,
        LeftDown = 0x0201,
        LeftUp = 0x0202,
        Wheel = 0x020A,
        MenuOpens = 0x0211,
        MenuCloses = 0x0212,
        DragBegins = 0x0231,
        DragEnds = 0x0232,
        Error = 0x10,
        NeedsScreen = 2,
        NearestScreen = 2,
        KeepsOrder = 0x14;

    [StructLayout(LayoutKind.Sequential)]
    struct Edges
    {
        public int Left,
            Top,
            Right,
            Bottom;
    }

    [StructLayout(LayoutKind.Sequential)]
    struct ScreenInfo
    {
        public int Size;
        public Edges All,
            Free;
        public uint Kind;
    }

    static nint _window,
        _library;
    static Action? _last,
        _dragged;

    /// <summary>A program with a window of its own only hears from the terminal that started it when it asks for that.</summary>
    public static void JoinTerminal()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(Terminal);
    }

    /// <summary>Needs an open window.</summary>
    /// <param name="last">What is done before the program ends because its user logs off.</param>
    /// <param name="dragged">Called for each tick while the player drags the window or its border, or has its menu open.</param>
    public static void Settle(Action last, Action dragged)
    {
        if (!OperatingSystem.IsWindows())
            return;
        (_window, _last, _dragged) = ((nint)Raylib.GetWindowHandle(), last, dragged);
        _library = SetWindowLongPtr(_window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
        ClickLog.IsOpen = true;
        // No helper for writing Chinese, as on Linux.
        ImmAssociateContextEx(_window, 0, 0);
    }

    /// <summary>Moves the window, and cuts it if it has to, so that its whole frame lies in what the taskbar leaves of its screen.</summary>
    public static void ShowFrame()
    {
        if (!OperatingSystem.IsWindows())
            return;
        nint window = (nint)Raylib.GetWindowHandle();
        var screen = new ScreenInfo { Size = sizeof(ScreenInfo) };
        Edges frame;
        if (GetMonitorInfo(MonitorFromWindow(window, NearestScreen), &screen) == 0 || GetWindowRect(window, &frame) == 0)
            return;
        var free = screen.Free;
        int width = Math.Min(frame.Right - frame.Left, free.Right - free.Left),
            height = Math.Min(frame.Bottom - frame.Top, free.Bottom - free.Top);
        SetWindowPos(
            window,
            0,
            Math.Clamp(frame.Left, free.Left, free.Right - width),
            Math.Clamp(frame.Top, free.Top, free.Bottom - height),
            width,
            height,
            KeepsOrder
        );
    }

    /// <summary>Somebody is there who looks at the screen, though he may not touch a key.</summary>
    public static void KeepScreenOn() => SetThreadExecutionState(NeedsScreen);

    /// <summary>For what is wrong before the game can show it.</summary>
    public static void Complain(string text) => MessageBox(0, text, "Zephyrine 2", Error);

    [UnmanagedCallersOnly]
    static nint Hear(nint window, uint message, nint first, nint second)
    {
        if (message is LeftDown or LeftUp)
            ClickLog.Add(message == LeftDown, new((short)second, (short)(second >> 16)));
        if (message == Wheel)
            ClickLog.Roll((short)(first >> 16) / 120f);
        // Windows ends the program as soon as this returns.
        if (message == EndSession && first != 0)
        {
            _last?.Invoke();
            Environment.Exit(0);
        }
        // Until the player lets go of the window, the system keeps the thread of the game to itself.
        if (message is DragBegins or MenuOpens)
            SetTimer(window, DragTimer, MillisecondsToTick, 0);
        else if (message is DragEnds or MenuCloses)
            KillTimer(window, DragTimer);
        else if (message == TimeUp && first == DragTimer)
            _dragged?.Invoke();
        return CallWindowProc(_library, window, message, first, second);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint needs);

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32")]
    private static partial nint MonitorFromWindow(nint window, uint otherwise);

    [LibraryImport("user32", EntryPoint = "GetMonitorInfoW")]
    private static partial int GetMonitorInfo(nint screen, ScreenInfo* info);

    [LibraryImport("user32")]
    private static partial int GetWindowRect(nint window, Edges* frame);

    [LibraryImport("user32")]
    private static partial int SetWindowPos(nint window, nint after, int left, int top, int width, int height, uint how);

    [LibraryImport("user32")]
    private static partial nint SetTimer(nint window, nint timer, uint milliseconds, nint procedure);

    [LibraryImport("user32")]
    private static partial int KillTimer(nint window, nint timer);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint kind);

    [LibraryImport("imm32")]
    private static partial int ImmAssociateContextEx(nint window, nint context, int options);
}
