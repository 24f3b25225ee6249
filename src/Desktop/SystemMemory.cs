using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;

namespace Desktop;

/// <summary>How the C library of Linux keeps the memory of all that isn't an object of the game: the driver's pictures and programs, files being unpacked.</summary>
static unsafe class SystemMemory
{
    /// <summary>
    /// Usually each thread has a store of memory of its own, and what one gave back helps no other. The many threads of a driver without a
    /// graphics card would keep much. It has to be said before there are such threads.
    /// </summary>
    [ModuleInitializer]
    internal static void Share()
    {
        const int stores = -8,
            most = 2;
        if (Find("mallopt") is var set and not 0)
            ((delegate* unmanaged<int, int, int>)set)(stores, most);
    }

    /// <summary>Gives back to the system what nobody uses any more.</summary>
    public static void Return()
    {
        if (Find("malloc_trim") is var trim and not 0)
            ((delegate* unmanaged<nint, int>)trim)(0);
    }

    /// <summary>A function of the system's C library; 0 where it has none of that name.</summary>
    static nint Find(string name) =>
        OperatingSystem.IsLinux() && NativeLibrary.TryLoad("libc.so.6", out nint c) && NativeLibrary.TryGetExport(c, name, out nint found)
            ? found
            : 0;
}
