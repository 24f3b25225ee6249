/*
 * Enciphers a message into a text file and reads it back, from a path or from a text asset.
 * Password and key size are not written by this code, so the reader must pass the same ones as the
 * writer.
 */
namespace Zephyrine;

/// <summary>Enciphered texts in files.</summary>
public static class SpareFiles
{
    extension(KorvexCryptoHelper)
    {
        /// <summary>Writes the enciphered text to a file, and gives it back.</summary>
        public static string EncryptFile(string path, string message, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256)
        {
            // Enciphered before the file is touched, so a failure here leaves an existing file as
            // it was.
            string text = KorvexCryptoHelper.EncryptMessage(message, password, keySize);
            SafeFile.Write(path, text);
            return text;
        }

        // Reads the whole file at once; a missing file throws.
        public static string DecryptFile(string path, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256) =>
            KorvexCryptoHelper.DecryptMessage(File.ReadAllText(path), password, keySize);
        public static string DecryptFile(TextAsset file, string password, KorvexCryptoHelper.AESSize keySize = KorvexCryptoHelper.AESSize.AES256) =>
            KorvexCryptoHelper.DecryptMessage(file.Text, password, keySize);
    }
}
