using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>Tells the system now and then that somebody is there, for as long as the game wants its screen to stay on.</summary>
static partial class ScreenSaver
{
    /// <summary>Seconds between two reminders: no desktop goes dark sooner.</summary>
    const double Span = 25;

    static double _next;
    static bool _isMissing;

    /// <summary>Called once for each picture. Needs an open window.</summary>
    public static void KeepOff()
    {
        if (_isMissing || Raylib.GetTime() < _next)
            return;
        _next = Raylib.GetTime() + Span;
        if (OperatingSystem.IsWindows())
            WindowsSystem.KeepScreenOn();
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            if (ClickLog.GetDisplay() is not 0 and var display)
                Reset(display);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException)
        {
            _isMissing = true;
        }
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XResetScreenSaver")]
    private static partial int Reset(nint display);
}
