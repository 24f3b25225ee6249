using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>
/// Texts under a key or a password: AES in chained blocks. The result is Base64, first of the random vector, then of the
/// cipher text. What does not decipher raises an error.
/// </summary>
public static class KorvexCryptoHelper
{
    const int VectorLength = 16,
        VectorText = 24;

    /// <summary>Bits of the key.</summary>
    public enum AESSize
    {
        AES128 = 128,
        AES256 = 256,
    }

    public static byte[] PasswordToKey(string password, AESSize keySize) =>
        SHA256.HashData(Encoding.UTF8.GetBytes(password))[..((int)keySize / 8)];

    internal static string Encrypt(string message, byte[] key)
    {
        var vector = RandomNumberGenerator.GetBytes(VectorLength);
        using var aes = Aes.Create();
        aes.Key = key;
        return Convert.ToBase64String(vector) + Convert.ToBase64String(aes.EncryptCbc(Encoding.UTF8.GetBytes(message), vector));
    }

    internal static string Decrypt(string text, byte[] key)
    {
        var vector = Convert.FromBase64String(text[..Math.Min(VectorText, text.Length)]);
        if (vector.Length != VectorLength)
            throw new CryptographicException("The text does not begin with a vector");
        using var aes = Aes.Create();
        aes.Key = key;
        // Without the mark that some editors put before a text: it would become a part of the first line.
        return Encoding.UTF8.GetString(aes.DecryptCbc(Convert.FromBase64String(text[VectorText..]), vector)).TrimStart('\uFEFF');
    }
}
