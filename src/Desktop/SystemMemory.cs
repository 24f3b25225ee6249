using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>How the C library of Linux keeps the memory of all that isn't an object of the game: the driver's pictures and programs, files being unpacked.</summary>
static unsafe class SystemMemory
{
    const int Stores = -8,
        OwnPiece = -3,
        Spare = -1,
        Step = -2;

    /// <summary>
    /// Usually each thread has a store of memory of its own, and what one gave back helps no other: the many threads of a driver without a
    /// graphics card would keep much. It has to be said before there are such threads. And what the start needs in large pieces for a moment
    /// would leave gaps in those stores: such a piece comes from the system and goes back there.
    /// </summary>
    [ModuleInitializer]
    internal static void Share()
    {
        Set(Stores, 2);
        Set(OwnPiece, 512 << 10);
    }

    /// <summary>
    /// Gives back to the system what nobody uses any more. From now on somebody plays, and fetching fresh memory there would take too long:
    /// for each picture a driver without a graphics card takes some and returns it, and that has to stay within the program.
    /// </summary>
    public static void Settle()
    {
        if (Find("malloc_trim") is var trim and not 0)
            ((delegate* unmanaged<nint, int>)trim)(0);
        Set(OwnPiece, 4 << 20);
        Set(Spare, 256 << 20);
        Set(Step, 4 << 20);
    }

    static void Set(int what, int value)
    {
        if (Find("mallopt") is var set and not 0)
            ((delegate* unmanaged<int, int, int>)set)(what, value);
    }

    /// <summary>A function of the system's C library; 0 where it has none of that name.</summary>
    internal static nint Find(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint c) && NativeLibrary.TryGetExport(c, name, out nint found)
            ? found
            : 0;
}
