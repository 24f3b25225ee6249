using System.Text;

namespace Engine;

/// <summary>Replaces files so that a kill or a full disk leaves the old content or the new, never a part of it.</summary>
public static class SafeFile
{
    const int NoSpace = 28;

    static readonly UTF8Encoding _utf8 = new(encoderShouldEmitUTF8Identifier: false);

    /// <summary>The text is on the disk when this returns; on an error the old content stands.</summary>
    public static void Write(string path, string text) => Write(path, _utf8.GetBytes(text));

    public static void Write(string path, ReadOnlySpan<byte> bytes)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Path.GetFullPath(path))!);
        string part = path + ".part";
        try
        {
            using (var stream = new FileStream(part, FileMode.Create, FileAccess.Write, FileShare.None))
            {
                stream.Write(bytes);
                stream.Flush(flushToDisk: true);
            }
            File.Move(part, path, overwrite: true);
        }
        catch (Exception fault)
        {
            File.Delete(part);
            // So the platform calls a file that grows over the account's limit; for whoever writes it, the disk is full.
            if (fault is ArgumentOutOfRangeException)
                throw new IOException(fault.Message, NoSpace);
            throw;
        }
    }
}
