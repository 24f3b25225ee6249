using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>An X server may end while somebody plays. Its library then ends the program at once: this lets the game save before.</summary>
static unsafe partial class LostDisplay
{
    static Action? _last;

    /// <param name="last">What is done before the program ends.</param>
    public static void Watch(Action last)
    {
        if (!OperatingSystem.IsLinux())
            return;
        _last = last;
        try
        {
            Listen(&Lose);
        }
        catch (Exception missing) when (missing is DllNotFoundException or EntryPointNotFoundException) { }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static int Lose(nint display)
    {
        Console.Error.WriteLine("The display has gone: the game saves and ends.");
        _last?.Invoke();
        Environment.Exit(1);
        return 0;
    }

    [LibraryImport("libX11.so.6", EntryPoint = "XSetIOErrorHandler")]
    private static partial nint Listen(delegate* unmanaged[Cdecl]<nint, int> lost);
}
