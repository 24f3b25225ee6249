using System.Text;

namespace Engine;

/// <summary>Replaces files so that a kill or a full disk leaves the old content or the new, never a part of it.</summary>
public static class SafeFile
{
    const int NoSpace = 28;

    /// <summary>Bytes of the largest text that a player's file may hold.</summary>
    public const long LargestText = 16 << 20;

    static readonly UTF8Encoding _utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <summary>Where a file really lies, which may be a link into another folder.</summary>
    public static string TargetOf(string path) =>
        new FileInfo(path).LinkTarget is null ? path : File.ResolveLinkTarget(path, returnFinalTarget: true)!.FullName;

    /// <exception cref="InvalidDataException">The file is far too large to be one of the game's. It has not been read.</exception>
    public static string ReadText(string path)
    {
        if (new FileInfo(TargetOf(path)) is { Exists: true, Length: > LargestText })
            throw new InvalidDataException($"'{path}' is too large to be a text of the game");
        return File.ReadAllText(path);
    }

    /// <summary>The text is on the disk when this returns; on an error the old content stands.</summary>
    public static void Write(string path, string text)
    {
        var bytes = _utf8.GetBytes(text);
        if (bytes.Length > LargestText)
            throw new IOException($"'{path}' would be too large to be read again");
        Write(path, bytes);
    }

    /// <summary>The file keeps its rights, and a link its target; a new file is for the player's eyes only.</summary>
    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        string target = TargetOf(path),
            part = target + ".part";
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(target))!);
        try
        {
            using (var stream = new FileStream(part, Options(target)))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            Replace(part, target);
        }
        catch (Exception fault)
        {
            File.Delete(part);
            // The platform reports a file that grows over the account's limit in this way. To the game the disk is full.
            if (fault is ArgumentOutOfRangeException)
                throw new IOException(fault.Message, NoSpace);
            throw;
        }
    }

    static FileStreamOptions Options(string target)
    {
        FileStreamOptions options = new()
        {
            Mode = FileMode.Create,
            Access = FileAccess.Write,
            Share = FileShare.None,
        };
        if (!OperatingSystem.IsWindows())
            options.UnixCreateMode = File.Exists(target) ? File.GetUnixFileMode(target) : UnixFileMode.UserRead | UnixFileMode.UserWrite;
        return options;
    }

    /// <summary>Takes the place of another file. Links on either side stay as they are.</summary>
    public static void Move(string from, string to) => Replace(TargetOf(from), TargetOf(to));

    static void Replace(string from, string to) =>
        Insist(() =>
        {
            File.Move(from, to, overwrite: true);
            return true;
        });

    /// <summary>
    /// On Windows nobody can open or replace a file that another program reads, such as one that looks for viruses. That soon ends: what fails
    /// is tried again for a second.
    /// </summary>
    public static T Insist<T>(Func<T> attempt)
    {
        for (int tries = OperatingSystem.IsWindows() ? 50 : 1; ; tries--)
            try
            {
                return attempt();
            }
            catch (Exception fault)
                when (tries > 1
                    && fault is IOException or UnauthorizedAccessException
                    && fault is not (FileNotFoundException or DirectoryNotFoundException)
                )
            {
                Thread.Sleep(20);
            }
    }
}
