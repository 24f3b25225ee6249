namespace Zephyrine;

/// <summary>
/// The configuration files that ship with the game. They lie enciphered in one text among the resources; each start unpacks
/// them into a folder of the player's files, from where everybody reads them by name.
/// </summary>
public static class ShippedConfigManager
{
    public const string BundleName = "Configuration",
        ResourcePath = "GameConfig/config";
    const string LogChannel = "ShippedConfigManager",
        NameKey = "name",
        DataKey = "data";

    sealed class State
    {
        public int ErrorCode;

        /// <summary>What the disk did not take, by path: it is read from here.</summary>
        public readonly Dictionary<string, string> Unwritten = [];
    }

    static readonly PerGame<State> _state = new(() => new());

    static string CacheDirectory => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), "Config");

    public static bool ErrorOccurred => _state.Value.ErrorCode > 0;

    /// <summary>Raises the error of the unpacking, if there was one. From then on all files are missing.</summary>
    public static void CheckForErrors()
    {
        if (ErrorOccurred)
            ErrorHandler.FatalError(_state.Value.ErrorCode);
    }

    /// <summary>Replaces all files by those that this version ships. A full disk or a closed folder keeps nobody from playing.</summary>
    public static void UnpackConfigFiles()
    {
        _state.Value.Unwritten.Clear();
        KorvexFileSystem.DeleteDirectory(CacheDirectory);
        _state.Value.ErrorCode =
            Resources.Load<TextAsset>(ResourcePath) is not { Text.Length: > 0 } packed ? ErrorHandler.ShippedConfigLoadFailedError
            : XLSHelper.DecryptList(packed.Text) is not { } files ? ErrorHandler.ShippedConfigParseFailedError
            : files.Select(Unpack).FirstOrDefault(error => error > 0);
    }

    /// <summary>The content of a file; empty when there is none.</summary>
    public static string LoadConfigFile(string fileName)
    {
        string text = "";
        if (!ErrorOccurred && PathOf(fileName) is { } path && !_state.Value.Unwritten.TryGetValue(path, out text!))
            KorvexFileSystem.ReadFile(path, out text);
        return text;
    }

    /// <summary>The text for <see cref="ResourcePath"/>.</summary>
    public static string Pack(IEnumerable<(string Name, string Data)> files) =>
        XLSHelper.EncryptList([.. files.Select(file => Json.Write(new Dict { [NameKey] = file.Name, [DataKey] = file.Data }))]);

    static int Unpack(string file)
    {
        if (
            Json.Read(file) is not Dict entry
            || entry.GetValueOrDefault(NameKey) is not string name
            || entry.GetValueOrDefault(DataKey) is not string data
            || PathOf(name) is not { } path
        )
            return ErrorHandler.ShippedConfigCorruptError;
        var unwritten = _state.Value.Unwritten;
        // After the first failure the disk is left alone.
        if (unwritten.Count > 0 || KorvexFileSystem.WriteFile(path, data) != KorvexFileSystem.Status.Ok)
            unwritten[path] = data;
        return 0;
    }

    /// <summary>Null for a name that leads out of the folder.</summary>
    static string? PathOf(string name)
    {
        string folder = Path.GetFullPath(CacheDirectory),
            path = Path.GetFullPath(Path.Combine(folder, name));
        if (path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
            return path;
        KorvexLog.Error(LogChannel, "'{0}' is no name for a configuration file", name);
        return null;
    }
}
