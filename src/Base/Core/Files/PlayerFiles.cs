namespace Zephyrine;

/// <summary>
/// The names under which the game writes into the player's folder. The player may keep other files there, too: code that deletes or copies
/// what belongs to the game asks here, and leaves the rest alone.
/// </summary>
public static class PlayerFiles
{
    const string LogChannel = nameof(PlayerFiles);

    /// <summary>Patterns by the folder that they stand in; those in folders of the game's own stand in folders below, too.</summary>
    static readonly (string Folder, string[] Names)[] _places =
    [
        (
            "",
            [
                "*_profile.sav*",
                "*_profile_corrupt*.txt*",
                "*_profile_backup*.txt*",
                "*_profile_cloud.txt*",
                "*_profile.lock",
                "game.lock",
                "*_backup.json*",
                "settings.json*",
                "log.txt",
                "log-before.txt",
                "window.txt",
                "keldaexceptions*.txt",
                "events.txt",
                "pc.txt*",
                "FirstBundles.txt*",
                "OldRecords.dat*",
                "ZP1_SavedGame.dat*",
                "SpaceHolder.dat*",
                "MeshDump_*.csv",
                "Picture_*.png",
            ]
        ),
        ("Bundles", ["*.kelda3d*"]),
        ("config", ["Config*.txt*"]),
        ("Consent", ["ConsentText.json*"]),
        ("GlobalChallenges", ["*.json*"]),
        ("Promo", ["cachefile*", "errorfile*", "beforefile*", "lostfile*", "startsfile*"]),
        ("Textures/500", ["*"]),
        ("Track/Logs", ["TrackLog*.csv"]),
    ];

    static readonly EnumerationOptions _here = new() { AttributesToSkip = 0 },
        // What lies behind a linked folder is somebody else's.
        _below = new() { AttributesToSkip = FileAttributes.ReparsePoint, RecurseSubdirectories = true };

    /// <summary>The files of the game below a folder.</summary>
    public static List<string> In(string folder) =>
        [
            .. from place in _places
            let path = Path.Combine(folder, place.Folder)
            where Directory.Exists(path)
            from name in place.Names
            from file in Find(path, name, place.Folder == "" ? _here : _below)
            select file,
        ];

    static string[] Find(string folder, string name, EnumerationOptions options)
    {
        try
        {
            return Directory.GetFiles(folder, name, options);
        }
        catch (DirectoryNotFoundException)
        {
            return []; // Another window has deleted it just now.
        }
    }

    /// <summary>Deletes the files of the game, and its folders when nothing else is in them. False when something has to stay for now.</summary>
    /// <param name="kept">Names that are to stay.</param>
    public static bool Delete(string folder, params string[] kept)
    {
        bool isWhole = true;
        foreach (string file in In(folder).Where(file => !kept.Contains(Path.GetFileName(file))))
            isWhole &= Try(() => File.Delete(SafeFile.TargetOf(file)));
        foreach (var (name, _) in _places.Where(static place => place.Folder != ""))
            isWhole &= Try(() => DeleteEmpty(Path.Combine(folder, name.Split('/')[0])));
        return isWhole;
    }

    /// <summary>Deletes a folder and those below, as far as they hold no file.</summary>
    public static void DeleteEmpty(string folder)
    {
        if (!Directory.Exists(folder) || new DirectoryInfo(folder).LinkTarget is not null)
            return;
        foreach (string inner in Directory.GetDirectories(folder))
            DeleteEmpty(inner);
        if (!Directory.EnumerateFileSystemEntries(folder).Any())
            Directory.Delete(folder);
    }

    static bool Try(Action delete)
    {
        try
        {
            delete();
            return true;
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            KorvexLog.Error(LogChannel, "not deleted: {0}", error.Message);
            return false;
        }
    }
}
