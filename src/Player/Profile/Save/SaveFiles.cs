using System.Text;

namespace Zephyrine;

/// <summary>
/// The files of one save. A new save is written completely beside the others before it replaces the main file, and the last one stays as a
/// spare. So a whole copy is there at any moment at which the game may be killed.
/// </summary>
public sealed class SaveFiles(string path)
{
    const int MostKeptAside = 9;

    /// <summary>The save; the new one while it is being written; the one before.</summary>
    public string Main => path;
    public string Temporary => path + ".new";
    public string Spare => path + ".old";

    /// <summary>All copies, the newest first.</summary>
    public string[] Copies => [Temporary, Main, Spare];

    /// <summary>The path of a text for support, beside the save: "1_profile_cloud.txt".</summary>
    public string ForSupport(string tag) => Path.ChangeExtension(path, null) + tag + ".txt";

    /// <summary>Whether a copy exists. A link to a place that cannot be reached now counts as one.</summary>
    public static bool IsThere(string copy) =>
        File.Exists(copy) || new FileInfo(copy).LinkTarget is not null && !Directory.Exists(Path.GetDirectoryName(SafeFile.TargetOf(copy)));

    /// <summary>Writes a save, on any thread. It is on the disk when this returns; if that fails, the old copies are still there.</summary>
    public void Write(string text)
    {
        if (Encoding.UTF8.GetByteCount(text) > CGZipUtil.LargestText)
            throw new IOException("the save would be too large to be read again");
        SafeFile.Write(Temporary, CGZipUtil.GZipCompressString(text));
        if (File.Exists(Main))
            SafeFile.Move(Main, Spare);
        SafeFile.Move(Temporary, Main);
    }

    /// <summary>Moves a copy that cannot be used out of the way, and leaves a second one with today's date for support.</summary>
    public void PutAside(string copy)
    {
        string backup = PlaceAside(number => ForSupport("_backup" + number));
        SafeFile.Move(copy, backup);
        if (KorvexFileSystem.ReadIfThere(backup) is { } packed)
            KorvexFileSystem.WriteFile(PlaceAside(number => ForSupport("_corrupt" + number)), Dated(packed));
    }

    /// <summary>A packed save in the form for support: the time stands above it.</summary>
    public static string Dated(string packed) => $"{Time.LocalNow:D} - {Time.LocalNow:T}\n{packed}";

    /// <summary>A free path for a file that is kept for support. Only the last possible path is used again.</summary>
    /// <param name="name">Makes a path from a number, which is empty for the first.</param>
    public static string PlaceAside(Func<string, string> name)
    {
        for (int number = 1; ; number++)
            if (name(number == 1 ? "" : $"{number}") is var place && (number == MostKeptAside || !File.Exists(place)))
                return place;
    }
}
