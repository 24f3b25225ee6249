using System.Buffers.Binary;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// The cipher of shipped configuration and of configuration texts from a server. The passphrase is the build setting
/// ConfigPassphrase, which the content tool shares. A text that does not decipher gives an empty text, a list gives none.
/// </summary>
public static class XLSHelper
{
    const string LogChannel = "XLSHelper";
    const int ShortestText = 40,
        SizeLength = 4,
        MostTexts = 255;

    static readonly byte[] _key = GenerateKey();

    public static string Encrypt(string message)
    {
        if (message.Length == 0)
            return Refuse("Message to encrypt is not set") ?? "";
        return KorvexCryptoHelper.Encrypt(message, _key);
    }

    public static string Decrypt(string text)
    {
        if (text.Length == 0)
            return Refuse("Message to decrypt is not set") ?? "";
        if (text.Length < ShortestText)
            return Refuse($"Message to decrypt must be at least {ShortestText} bytes") ?? "";
        try
        {
            return KorvexCryptoHelper.Decrypt(text, _key);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return Refuse($"Message does not decipher, it is damaged or made with another passphrase: {error.Message}") ?? "";
        }
    }

    /// <summary>
    /// Several texts in one: their number, then byte 0 of each record, byte 1 of each, and so on. A record is the length of
    /// the enciphered text and the text; shorter ones are filled up with noise.
    /// </summary>
    public static string EncryptList(IReadOnlyList<string> messages)
    {
        if (messages.Count > MostTexts)
            throw new ArgumentException($"A list holds {MostTexts} texts at most, not {messages.Count}");
        if (messages.Count == 0)
            return Refuse("Messages to encrypt is empty") ?? "";
        KorvexLog.ErrorIf(messages.Contains(""), LogChannel, "Message in to encrypt list is empty");
        var records = messages.Where(message => message.Length > 0).Select(message => Encoding.UTF8.GetBytes(Encrypt(message))).ToList();
        if (records.Count == 0)
            return Refuse("All messages to encrypt are empty") ?? "";
        int longest = SizeLength + records.Max(record => record.Length);
        var all = RandomNumberGenerator.GetBytes(1 + records.Count * longest);
        all[0] = (byte)records.Count;
        Span<byte> size = stackalloc byte[SizeLength];
        for (int j = 0; j < records.Count; j++)
        {
            BinaryPrimitives.WriteInt32BigEndian(size, records[j].Length);
            for (int k = 0; k < SizeLength + records[j].Length; k++)
                all[1 + j + records.Count * k] = k < SizeLength ? size[k] : records[j][k - SizeLength];
        }
        return Convert.ToBase64String(all);
    }

    public static List<string>? DecryptList(string text)
    {
        if (text.Length == 0)
            return Refuse<List<string>>("Message to decrypt is not set");
        var all = new byte[text.Length];
        if (!Convert.TryFromBase64String(text, all, out int length) || length == 0)
            return Refuse<List<string>>("List to decrypt is no Base64");
        int count = all[0];
        var messages = new List<string>(count);
        Span<byte> size = stackalloc byte[SizeLength];
        for (int j = 0; j < count; j++)
        {
            if (1 + j + count * (SizeLength - 1) >= length)
                return Refuse<List<string>>("List to decrypt is cut short");
            for (int k = 0; k < SizeLength; k++)
                size[k] = all[1 + j + count * k];
            int bytes = BinaryPrimitives.ReadInt32BigEndian(size);
            if (bytes <= 0 || 1L + j + (long)count * (SizeLength + bytes - 1L) >= length)
                return Refuse<List<string>>("List to decrypt is cut short");
            var record = new byte[bytes];
            for (int k = 0; k < bytes; k++)
                record[k] = all[1 + j + count * (SizeLength + k)];
            messages.Add(Decrypt(Encoding.UTF8.GetString(record)));
        }
        return messages;
    }

    static byte[] GenerateKey()
    {
        return SHA512.HashData(Encoding.UTF8.GetBytes(BuildSecret("ConfigPassphrase")))[18..34];
    }

    /// <summary>What the game was built with; empty when nothing was set.</summary>
    internal static string BuildSecret(string name) =>
        typeof(XLSHelper).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(setting => setting.Key == name).Value ?? "";

    static string? Refuse(string reason) => Refuse<string>(reason);

    static T? Refuse<T>(string reason)
        where T : class
    {
        KorvexLog.Error(LogChannel, reason);
        return null;
    }
}
