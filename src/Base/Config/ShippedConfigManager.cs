namespace Zephyrine;

/// <summary>The configuration files that ship with the game. They lie enciphered in one text among the resources, and everybody reads them by name.</summary>
public static class ShippedConfigManager
{
    public const string BundleName = "Configuration",
        ResourcePath = "GameConfig/config";
    const string NameKey = "name",
        DataKey = "data";

    sealed class State
    {
        public int ErrorCode;
        public readonly Dictionary<string, string> Files = [];
    }

    static readonly PerGame<State> _state = new(() => new());

    public static bool ErrorOccurred => _state.Value.ErrorCode > 0;

    /// <summary>Raises the error of the unpacking, if there was one. From then on all files are missing.</summary>
    public static void CheckForErrors()
    {
        if (ErrorOccurred)
            ErrorHandler.FatalError(_state.Value.ErrorCode);
    }

    /// <summary>Replaces all files by those that this version ships.</summary>
    public static void UnpackConfigFiles()
    {
        _state.Value.Files.Clear();
        _state.Value.ErrorCode =
            Resources.Load<TextAsset>(ResourcePath) is not { Text.Length: > 0 } packed ? ErrorHandler.ShippedConfigLoadFailedError
            : XLSHelper.DecryptList(packed.Text) is not { } files ? ErrorHandler.ShippedConfigParseFailedError
            : files.TrueForAll(Unpack) ? 0
            : ErrorHandler.ShippedConfigCorruptError;
    }

    /// <summary>The content of a file; empty when there is none.</summary>
    public static string LoadConfigFile(string fileName) => ErrorOccurred ? "" : _state.Value.Files.GetValueOrDefault(fileName, "");

    /// <summary>The text for <see cref="ResourcePath"/>.</summary>
    public static string Pack(IEnumerable<(string Name, string Data)> files) =>
        XLSHelper.EncryptList([.. files.Select(file => Json.Write(new Dict { [NameKey] = file.Name, [DataKey] = file.Data }))]);

    static bool Unpack(string file)
    {
        if (
            Json.Read(file) is not Dict entry
            || entry.GetValueOrDefault(NameKey) is not string name
            || entry.GetValueOrDefault(DataKey) is not string data
        )
            return false;
        _state.Value.Files[name] = data;
        return true;
    }
}
