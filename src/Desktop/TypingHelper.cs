using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Whoever writes Chinese has a helper that takes all letters to itself. In a run they steer, and its list of words would lie over the road.
/// </summary>
static unsafe partial class TypingHelper
{
    const int KeyPress = 2,
        KeyRelease = 3,
        FocusIn = 9;

    static nint _display,
        _window;
    static delegate* unmanaged[Cdecl]<nint, nint, ClickLog.WireEvent*, int> _focused;

    /// <summary>Needs an open window that has not been shown yet. On Windows, the system can be told.</summary>
    public static void Open()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            if (ClickLog.GetDisplay() is not (not 0 and var display))
                return;
            RemoveFilter(display, 0, &Leave, 0);
            _focused = ClickLog.SetReader(display, FocusIn, &Read);
            _display = display;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException) { }
    }

    /// <summary>
    /// Called once for each picture. Only the newest filter of a window is asked about a key, and the helper adds its own again and again.
    /// </summary>
    public static void Let(bool types)
    {
        WindowsSystem.LetType(types);
        if (_window == 0)
            return;
        RemoveFilter(_display, _window, &Leave, 0);
        if (!types)
            AddFilter(_display, _window, KeyPress, KeyRelease, &Leave, 0);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Read(nint display, nint target, ClickLog.WireEvent* wire)
    {
        _window = (nint)wire->Window;
        return _focused(display, target, wire);
    }

    /// <summary>Leaves a key to the game.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Leave(nint display, nint window, nint happened, nint nothing) => 0;

    [LibraryImport("libX11.so.6", EntryPoint = "_XRegisterFilterByType")]
    private static partial void AddFilter(
        nint display,
        nint window,
        int first,
        int last,
        delegate* unmanaged[Cdecl]<nint, nint, nint, nint, int> filter,
        nint data
    );

    [LibraryImport("libX11.so.6", EntryPoint = "_XUnregisterFilter")]
    private static partial void RemoveFilter(
        nint display,
        nint window,
        delegate* unmanaged[Cdecl]<nint, nint, nint, nint, int> filter,
        nint data
    );
}
