namespace Zephyrine;

/// <summary>
/// Files outside the packed content. Nothing here throws: each operation answers with a status and logs what went wrong.
/// A write or copy is complete or leaves the old file.
/// </summary>
public static class KorvexFileSystem
{
    const string LogChannel = "KorvexFileSystem";
    const long ReallyFull = 4096;

    public enum Status
    {
        Ok,
        FileNotFound,
        DirectoryNotFound,
        NotEnoughSpace,
        UnauthorizedAccess,
        UnhandledError,
    }

    static readonly PerGame<bool> _verbose = new();

    /// <summary>Whether each operation first writes to the log what it is going to do.</summary>
    public static bool VerboseLogging
    {
        get => _verbose.Value;
        set => _verbose.Value = value;
    }

    /// <summary>The folder of this player's files.</summary>
    public static string GetInternalPersistantDataPath() => World.Current.Folder;

    public static bool FileExists(string path) => File.Exists(path);

    public static bool DirectoryExists(string path) => Directory.Exists(path);

    public static Status WriteFile(string path, string text) => DoFileOp(() => SafeFile.Write(path, text), "Writing file: {0}", path);

    public static Status WriteFile(string path, byte[] bytes) => DoFileOp(() => SafeFile.Write(path, bytes), "Writing file: {0}", path);

    /// <summary>The text is empty unless the answer is Ok.</summary>
    public static Status ReadFile(string path, out string text)
    {
        string read = "";
        var status = DoFileOp(() => read = SafeFile.ReadText(path), "Reading file: {0}", path);
        text = read;
        return status;
    }

    /// <summary>Null when there is no such file, or none that can be read.</summary>
    public static string? ReadIfThere(string path) => FileExists(path) && ReadFile(path, out string text) == Status.Ok ? text : null;

    public static Status ReadFile(string path, out byte[] bytes)
    {
        byte[] read = [];
        var status = DoFileOp(() => read = File.ReadAllBytes(path), "Reading file: {0}", path);
        bytes = read;
        return status;
    }

    public static Status CopyFile(string destination, string source) =>
        DoFileOp(() => SafeFile.Write(destination, File.ReadAllBytes(source)), "Copying file: {0}, To: {1}", source, destination);

    /// <summary>A missing file is deleted already.</summary>
    public static Status DeleteFile(string path) =>
        DoFileOp(
            () =>
            {
                if (File.Exists(path))
                    File.Delete(path);
            },
            "Deleting file: {0}",
            path
        );

    public static Status DeleteDirectory(string path) =>
        DoFileOp(
            () =>
            {
                if (Directory.Exists(path))
                    Directory.Delete(path, recursive: true);
            },
            "Deleting directory: {0}",
            path
        );

    public static Status GetFiles(
        out string[] paths,
        string folder,
        string pattern = "*",
        SearchOption depth = SearchOption.TopDirectoryOnly
    )
    {
        string[] found = [];
        var status = DoFileOp(() => found = Directory.GetFiles(folder, pattern, depth));
        paths = found;
        return status;
    }

    public static Status GetSubdirectoriesNames(out string[] names, string folder)
    {
        string[] found = [];
        var status = DoFileOp(() => found = [.. Directory.GetDirectories(folder).Select(path => Path.GetFileName(path))]);
        names = found;
        return status;
    }

    public static bool CheckFreeSpace(long size)
    {
        KorvexLog.LogIf(VerboseLogging, LogChannel, "Checking for {0} bytes of free space.", size);
        return KorvexSystemUtilities.GetOSFreeStorage() is var free && (free < 0 || free >= size);
    }

    /// <summary>Runs one step on files and tells how it went.</summary>
    /// <param name="plan">What it is going to do, for <see cref="VerboseLogging"/>.</param>
    public static Status DoFileOp(Action body, string? plan = null, params object?[] values)
    {
        if (VerboseLogging && plan is not null)
            KorvexLog.Log(LogChannel, plan, values);
        try
        {
            body();
            return Status.Ok;
        }
        catch (Exception error)
        {
            KorvexLog.Error(LogChannel, "{0}", error);
            return StatusOf(error);
        }
    }

    public static Status StatusOf(Exception error) =>
        error switch
        {
            FileNotFoundException => Status.FileNotFound,
            DirectoryNotFoundException => Status.DirectoryNotFound,
            IOException when IsDiskFull(error) => Status.NotEnoughSpace,
            UnauthorizedAccessException => KorvexSystemUtilities.GetOSFreeStorage() is >= 0 and < ReallyFull
                ? Status.NotEnoughSpace
                : Status.UnauthorizedAccess,
            _ => Status.UnhandledError,
        };

    // The system's own error numbers: Linux and macOS 28 (no space) and 122 (over quota), Windows 39 and 112.
    static bool IsDiskFull(Exception error) => (error.HResult & 0xFFFF) is 28 or 122 or 39 or 112;
}
