using System.Text;

namespace Zephyrine;

/// <summary>
/// The files of one save. A save is written whole beside the others before it takes its place, and the one before stays as
/// a spare: whatever moment the game is killed at, the newest whole copy is there to be read.
/// </summary>
public sealed class SaveFiles(string path)
{
    const int MostKeptAside = 9;

    /// <summary>The save itself; for a moment the new one, until it takes that place; the one before.</summary>
    public string Main => path;
    public string Temporary => path + ".new";
    public string Spare => path + ".old";

    /// <summary>The newest first.</summary>
    public string[] Copies => [Temporary, Main, Spare];

    /// <summary>A text beside the save, for support to look at: "1_profile_cloud.txt".</summary>
    public string ForSupport(string tag) => Path.ChangeExtension(path, null) + tag + ".txt";

    /// <summary>Also when it is a link to a place that cannot be reached now.</summary>
    public static bool IsThere(string copy) =>
        File.Exists(copy) || new FileInfo(copy).LinkTarget is not null && !Directory.Exists(Path.GetDirectoryName(SafeFile.TargetOf(copy)));

    /// <summary>Runs on any thread. The text is on the disk when this returns; on an error the old copies stand.</summary>
    public void Write(string text)
    {
        SafeFile.Write(Temporary, Encoding.ASCII.GetBytes(CGZipUtil.GZipCompressString(text)));
        if (File.Exists(Main))
            SafeFile.Move(Main, Spare);
        SafeFile.Move(Temporary, Main);
    }

    /// <summary>Takes a copy that cannot be used out of the way. Support finds it as it was, and once more with the day on which that was noticed.</summary>
    public void PutAside(string copy)
    {
        string backup = PlaceAside(number => ForSupport("_backup" + number));
        SafeFile.Move(copy, backup);
        if (KorvexFileSystem.ReadIfThere(backup) is { } packed)
            KorvexFileSystem.WriteFile(PlaceAside(number => ForSupport("_corrupt" + number)), Dated(packed));
    }

    /// <summary>How support gets a packed save: the moment stands above it.</summary>
    public static string Dated(string packed) => $"{Time.LocalNow:D} - {Time.LocalNow:T}\n{packed}";

    /// <summary>A place for a file that is kept for support. Earlier ones stay where they are; only the last place is given again.</summary>
    /// <param name="name">Makes a path of a number, which is empty for the first place.</param>
    public static string PlaceAside(Func<string, string> name)
    {
        for (int number = 1; ; number++)
            if (name(number == 1 ? "" : $"{number}") is var place && (number == MostKeptAside || !File.Exists(place)))
                return place;
    }
}
