using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>
/// Hears each press and release of the left mouse button as the system tells it, and each notch of the wheel. The drawing library only knows
/// how the button stands once a picture, and so forgets a click that is over sooner; of all notches it keeps the last.
/// </summary>
static unsafe partial class ClickLog
{
    const int ButtonPress = 4,
        ButtonRelease = 5,
        LeftButton = 1,
        WheelUp = 4,
        WheelDown = 5;

    /// <summary>Which end of a click, and where: pixels from the upper left corner.</summary>
    public readonly record struct Entry(bool IsDown, Vector2 Position);

    /// <summary>A button event as it crosses the wire.</summary>
    [StructLayout(LayoutKind.Explicit, Size = 32)]
    struct WireEvent
    {
        [FieldOffset(0)]
        public byte Type;

        [FieldOffset(1)]
        public byte Button;

        [FieldOffset(24)]
        public short X;

        [FieldOffset(26)]
        public short Y;
    }

    static readonly Queue<Entry> _entries = new();
    static float _notches;
    static delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> _pressed,
        _released;

    /// <summary>Whether clicks are heard. Otherwise the state of the button has to be asked for.</summary>
    public static bool IsOpen { get; set; }

    /// <summary>Needs an open window. On Windows, the window itself tells of clicks.</summary>
    public static void Open()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            if (GetDisplay() is not (not 0 and var display))
                return;
            _released = SetReader(display, ButtonRelease, &Read);
            _pressed = SetReader(display, ButtonPress, &Read);
            IsOpen = true;
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException) { }
    }

    public static void Add(bool isDown, Vector2 position) => _entries.Enqueue(new(isDown, position));

    public static void Roll(float notches) => _notches += notches;

    public static bool TryTake(out Entry entry) => _entries.TryDequeue(out entry);

    /// <summary>
    /// Notches since the last call; away from the player is positive. A touchpad turns a flick of two fingers into many at once. Null where
    /// only the drawing library knows of them.
    /// </summary>
    public static float? TakeNotches()
    {
        if (!IsOpen)
            return null;
        float notches = _notches;
        _notches = 0;
        return notches;
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(System.Runtime.CompilerServices.CallConvCdecl)])]
    static int Read(nint display, nint target, WireEvent* wire)
    {
        // The highest bit marks events that another program sent.
        bool isDown = (wire->Type & 0x7F) == ButtonPress;
        if (wire->Button == LeftButton)
            Add(isDown, new(wire->X, wire->Y));
        else if (isDown && wire->Button is WheelUp or WheelDown)
            _notches += wire->Button == WheelUp ? 1 : -1;
        return (isDown ? _pressed : _released)(display, target, wire);
    }

    [LibraryImport("libGL.so.1", EntryPoint = "glXGetCurrentDisplay")]
    internal static partial nint GetDisplay();

    [LibraryImport("libX11.so.6", EntryPoint = "XESetWireToEvent")]
    private static partial delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> SetReader(
        nint display,
        int type,
        delegate* unmanaged[Cdecl]<nint, nint, WireEvent*, int> reader
    );
}
