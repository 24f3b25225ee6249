namespace Zephyrine;

/// <summary>
/// Where one running program keeps the player's files. They belong to the first one that comes. A second window, or one that may not write
/// there, works on copies that end with it: so whatever it does costs the first one nothing.
/// </summary>
public sealed class PlayerFolder : IDisposable
{
    const string ClaimName = "game.lock",
        OwnName = "Zephyrine2",
        TemporaryName = "zephyrine-";

    /// <summary>One of these tells that the game lives in a folder; so do settings, if they are its own.</summary>
    static readonly string[] _marks = [ClaimName, "*_profile.sav*", "OldRecords.dat"];

    readonly FileStream? _claim;

    /// <param name="chosen">The player's choice.</param>
    public PlayerFolder(string chosen)
    {
        string own = PlaceIn(chosen);
        _claim = Claim(Path.Combine(own, ClaimName));
        Folder = IsGuest ? Copy(own) : own;
    }

    public string Folder { get; }
    public bool IsGuest => _claim is null;

    /// <summary>Where only other things lie, the game gets a place of its own among them.</summary>
    public static string PlaceIn(string chosen) => IsForeign(chosen) ? Path.Combine(chosen, OwnName) : chosen;

    static bool IsForeign(string folder)
    {
        try
        {
            return Directory.Exists(folder)
                && Directory.EnumerateFileSystemEntries(folder).Any()
                && Array.TrueForAll(_marks, mark => !Directory.EnumerateFiles(folder, mark).Any())
                && !HoldsSettings(Path.Combine(folder, "settings.json"));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException or InvalidDataException)
        {
            return false; // Whoever wants to write there hears of it.
        }
    }

    /// <summary>Many programs have settings of that name. Those of the game may have been written by hand, with a slip.</summary>
    static bool HoldsSettings(string file) =>
        File.Exists(file) && SafeFile.ReadText(file) is var text && PlatformGameSettings.Names.Any(name => text.Contains($"\"{name}\""));

    /// <summary>
    /// The game that holds this file open may write beside it. Null when another game holds it, or the folder cannot be written.
    /// </summary>
    public static FileStream? Claim(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return SafeFile.Insist(() => new FileStream(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1));
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static string Copy(string folder)
    {
        string copies = MakeTemporary();
        foreach (string file in PlayerFiles.In(folder))
            try
            {
                // Downloads may be large, and can be had again.
                if (new FileInfo(file).Length > SafeFile.LargestText)
                    continue;
                string copy = Path.Combine(copies, Path.GetRelativePath(folder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // It went meanwhile, or does not open.
        return copies;
    }

    static string MakeTemporary()
    {
        // What the player's system names may have gone, or belong to another account: then the usual folder holds. If no disk has room, or can be
        // written, there is still the memory.
        string?[] others = [null, "/dev/shm"];
        for (int next = 0; ; next++)
            try
            {
                return Directory.CreateTempSubdirectory(TemporaryName).FullName;
            }
            catch (Exception error) when (next < others.Length && error is IOException or UnauthorizedAccessException)
            {
                foreach (string name in (string[])["TMPDIR", "TMP", "TEMP"])
                    Environment.SetEnvironmentVariable(name, others[next]);
            }
    }

    public void Dispose()
    {
        _claim?.Dispose();
        if (IsGuest)
            Directory.Delete(Folder, recursive: true);
    }
}
