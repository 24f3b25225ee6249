using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>What the game itself has to tell Windows, and to hear from it.</summary>
static unsafe partial class WindowsSystem
{
    const int Terminal = -1,
        WindowProcedure = -4,
        UsualTyping = 0x10;
    const uint EndSession = 0x0016,
        LeftDown = 0x0201,
        LeftUp = 0x0202,
        Error = 0x10,
        NeedsScreen = 2;

    static nint _window,
        _library;
    static Action? _last;
    static bool _types = true;

    /// <summary>A program with a window of its own only hears from the terminal that started it when it asks for that.</summary>
    public static void JoinTerminal()
    {
        if (OperatingSystem.IsWindows())
            AttachConsole(Terminal);
    }

    /// <summary>Needs an open window.</summary>
    /// <param name="last">What is done before the program ends because its user logs off.</param>
    public static void Settle(Action last)
    {
        if (!OperatingSystem.IsWindows())
            return;
        (_window, _last) = ((nint)Raylib.GetWindowHandle(), last);
        _library = SetWindowLongPtr(_window, WindowProcedure, (nint)(delegate* unmanaged<nint, uint, nint, nint, nint>)&Hear);
        ClickLog.IsOpen = true;
    }

    /// <summary>Whoever writes Chinese has a helper that takes all letters to itself. In a run they steer.</summary>
    public static void LetType(bool types)
    {
        if (_window == 0 || types == _types)
            return;
        _types = types;
        ImmAssociateContextEx(_window, 0, types ? UsualTyping : 0);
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
        // Windows ends the program as soon as this returns.
        if (message == EndSession && first != 0)
        {
            _last?.Invoke();
            Environment.Exit(0);
        }
        return CallWindowProc(_library, window, message, first, second);
    }

    [LibraryImport("kernel32")]
    private static partial int AttachConsole(int process);

    [LibraryImport("kernel32")]
    private static partial uint SetThreadExecutionState(uint needs);

    [LibraryImport("user32", EntryPoint = "SetWindowLongPtrW")]
    private static partial nint SetWindowLongPtr(nint window, int what, nint value);

    [LibraryImport("user32", EntryPoint = "CallWindowProcW")]
    private static partial nint CallWindowProc(nint procedure, nint window, uint message, nint first, nint second);

    [LibraryImport("user32", EntryPoint = "MessageBoxW", StringMarshalling = StringMarshalling.Utf16)]
    private static partial int MessageBox(nint window, string text, string title, uint kind);

    [LibraryImport("imm32")]
    private static partial int ImmAssociateContextEx(nint window, nint context, int options);
}
