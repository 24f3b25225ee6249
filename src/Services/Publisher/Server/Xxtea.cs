using System.Buffers.Binary;

namespace Zephyrine;

/// <summary>
/// The cipher that the service for gift codes expects (Corrected Block TEA). What really protects a code is the connection.
/// </summary>
public static class Xxtea
{
    const uint Delta = 0x9E3779B9;
    const int KeyLength = 16;

    /// <param name="key">Only the first 16 bytes are used.</param>
    public static byte[] Encrypt(byte[] plain, byte[] key)
    {
        var k = Words(key.AsSpan(0, Math.Min(key.Length, KeyLength)), KeyLength / 4);
        int last = (plain.Length + 3) / 4;
        // Add the length, because the text may not fill the last word.
        var v = Words(plain, last + 1);
        v[last] = (uint)plain.Length;
        uint sum = 0,
            z = v[last];
        for (int rounds = 6 + 52 / v.Length; rounds > 0; rounds--)
        {
            sum += Delta;
            for (int p = 0; p <= last; p++)
            {
                uint y = v[(p + 1) % v.Length];
                z = v[p] += ((z >> 5 ^ y << 2) + (y >> 3 ^ z << 4)) ^ ((sum ^ y) + (k[p & 3 ^ (int)(sum >> 2 & 3)] ^ z));
            }
        }
        var cipher = new byte[4 * v.Length];
        for (int i = 0; i < v.Length; i++)
            BinaryPrimitives.WriteUInt32LittleEndian(cipher.AsSpan(4 * i), v[i]);
        return cipher;
    }

    static uint[] Words(ReadOnlySpan<byte> bytes, int count)
    {
        var padded = new byte[4 * count];
        bytes.CopyTo(padded);
        var words = new uint[count];
        for (int i = 0; i < count; i++)
            words[i] = BinaryPrimitives.ReadUInt32LittleEndian(padded.AsSpan(4 * i));
        return words;
    }
}
