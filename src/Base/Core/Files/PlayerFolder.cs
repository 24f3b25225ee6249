namespace Zephyrine;

/// <summary>
/// Where one running program keeps the player's files. They belong to the first one that comes. A second window, or one that may not write
/// there, works on copies that end with it: so whatever it does costs the first one nothing.
/// </summary>
public sealed class PlayerFolder : IDisposable
{
    const string ClaimName = "game.lock",
        OwnName = "Zephyrine2";

    /// <summary>One of these tells that the game lives in a folder.</summary>
    static readonly string[] _marks = [ClaimName, "*_profile.sav*", "settings.json", "OldRecords.dat"];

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

    static bool IsForeign(string folder) =>
        Directory.Exists(folder)
        && Directory.EnumerateFileSystemEntries(folder).Any()
        && Array.TrueForAll(_marks, mark => !Directory.EnumerateFiles(folder, mark).Any());

    /// <summary>Whoever holds this file open may write beside it. Null when another one does, or nobody can.</summary>
    public static FileStream? Claim(string path)
    {
        try
        {
            Directory.CreateDirectory(Path.GetDirectoryName(path)!);
            return new(path, FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None, 1);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    static string Copy(string folder)
    {
        string copies = Directory.CreateTempSubdirectory("zephyrine-").FullName;
        // Downloads may be large, and can be had again.
        foreach (string file in PlayerFiles.In(folder).Where(static file => new FileInfo(file).Length <= SafeFile.LargestText))
            try
            {
                string copy = Path.Combine(copies, Path.GetRelativePath(folder, file));
                Directory.CreateDirectory(Path.GetDirectoryName(copy)!);
                File.Copy(file, copy);
            }
            catch (Exception error) when (error is IOException or UnauthorizedAccessException) { } // It went meanwhile, or does not open.
        return copies;
    }

    public void Dispose()
    {
        _claim?.Dispose();
        if (IsGuest)
            Directory.Delete(Folder, recursive: true);
    }
}
