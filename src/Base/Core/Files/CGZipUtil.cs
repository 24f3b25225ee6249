using System.IO.Compression;
using System.Text;

namespace Zephyrine;

/// <summary>Packs texts for files and servers: UTF-8, compressed, in letters that every channel lets pass.</summary>
public static class CGZipUtil
{
    /// <summary>Bytes: a small text could unpack to more than the memory holds.</summary>
    public const int LargestText = 64 << 20;

    public static string GZipCompressString(string text)
    {
        if (text.Length == 0)
            return "";
        using var packed = new MemoryStream();
        using (var zip = new GZipStream(packed, CompressionLevel.Fastest, leaveOpen: true))
            zip.Write(Encoding.UTF8.GetBytes(text));
        return Convert.ToBase64String(packed.GetBuffer(), 0, (int)packed.Length);
    }

    /// <summary>Throws when the text was not packed here or has suffered.</summary>
    public static string GZipDecompressString(string packed)
    {
        if (packed.Length == 0)
            return "";
        using var zip = new GZipStream(new MemoryStream(Convert.FromBase64String(packed)), CompressionMode.Decompress);
        using var text = new MemoryStream();
        var part = new byte[81920];
        for (int read; (read = zip.Read(part)) > 0; text.Write(part, 0, read))
            if (text.Length > LargestText)
                throw new InvalidDataException("The unpacked text is too large");
        return Encoding.UTF8.GetString(text.GetBuffer(), 0, (int)text.Length);
    }
}
