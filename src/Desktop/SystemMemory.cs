using System.Globalization;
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

    /// <summary>Libraries that hardly work any more once a region has been seen. Others are needed for each picture, which would wait for them.</summary>
    static readonly string[] _ofStart = ["/libLLVM", "/libclrjit.", "/libcrypto.", "/libSkiaSharp."];

    /// <summary>
    /// Lets go of what was read from files at the start: most of all the compiler of a driver without a graphics card, which has made the usual
    /// drawing programs by now, and sounds that were heard. What is needed after all comes back from there.
    /// </summary>
    public static void LetGoOfFiles()
    {
        const int notNeeded = 4;
        if (Find("madvise") is not (var advise and not 0))
            return;
        foreach (string line in File.ReadLines("/proc/self/maps"))
        {
            // Nothing was ever written there.
            bool isAsInFile =
                line.Contains(" r-xp ") && _ofStart.Any(line.Contains) || line.Contains(" r--s ") && line.EndsWith(".kelda3d");
            if (!isAsInFile)
                continue;
            nint[] ends = [.. line[..line.IndexOf(' ')].Split('-').Select(static end => nint.Parse(end, NumberStyles.HexNumber))];
            ((delegate* unmanaged<nint, nint, int, int>)advise)(ends[0], ends[1] - ends[0], notNeeded);
        }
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
