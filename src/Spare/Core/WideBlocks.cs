/*
 * Enciphers texts under a password in blocks of 256 bits, or hands them to the 128-bit overloads
 * when AES128 is the block size. EncryptMessage draws a new vector and returns it in front of the
 * cipher text; DecryptMessage cuts the two apart again. WideCipher fills its substitution tables
 * once for the type and its round keys once per instance, and afterwards only reads them. Encrypt
 * and Decrypt chain the blocks, and leave the work on a single block to EncryptBlock and
 * DecryptBlock, which undo each other.
 */
using System.Security.Cryptography;
using System.Text;

namespace Zephyrine;

/// <summary>Enciphered texts with a choice of the cipher's blocks: of 128 bits, as everywhere else, or of 256.</summary>
public static class WideBlocks
{
    extension(KorvexCryptoHelper)
    {
        public static string EncryptMessage(
            string message,
            string password,
            KorvexCryptoHelper.AESSize blockSize,
            KorvexCryptoHelper.AESSize keySize
        )
        {
            // Any size but AES128 leads to 32-byte blocks. The text does not tell which was used,
            // so DecryptMessage must be given the same one.
            if (blockSize == KorvexCryptoHelper.AESSize.AES128)
                return KorvexCryptoHelper.EncryptMessage(message, password, keySize);
            var vector = RandomNumberGenerator.GetBytes(WideCipher.BlockSize);
            var cipher = new WideCipher(KorvexCryptoHelper.PasswordToKey(password, keySize));
            // Encoded apart, so that the vector fills the first 44 characters whatever the
            // message. An empty message still makes one block, and so 44 + 44 = 88 characters.
            return Convert.ToBase64String(vector) + Convert.ToBase64String(cipher.Encrypt(Encoding.UTF8.GetBytes(message), vector));
        }

        public static string DecryptMessage(
            string text,
            string password,
            KorvexCryptoHelper.AESSize blockSize,
            KorvexCryptoHelper.AESSize keySize
        )
        {
            if (blockSize == KorvexCryptoHelper.AESSize.AES128)
                return KorvexCryptoHelper.DecryptMessage(text, password, keySize);
            // Base64 turns 32 bytes into 11 groups of 4 characters, the last one padded. The
            // number must change along with BlockSize.
            const int vectorText = 44;
            if (text.Length < vectorText)
                throw new CryptographicException("The text is shorter than its vector");
            var cipher = new WideCipher(KorvexCryptoHelper.PasswordToKey(password, keySize));
            return Encoding.UTF8.GetString(
                cipher.Decrypt(Convert.FromBase64String(text[vectorText..]), Convert.FromBase64String(text[..vectorText]))
            );
        }
    }
}

/// <summary>The cipher behind AES with blocks of 256 bits, chained, and filled up as AES texts are.</summary>
public sealed class WideCipher
{
    public const int BlockSize = 32;
    const int Columns = BlockSize / 4,
        Rounds = 14;

    /// <summary>By how many columns each row of a block turns.</summary>
    static readonly int[] _turns = [0, 1, 3, 4];
    static readonly byte[] _box = new byte[256],
        _unbox = new byte[256];

    /// <summary>
    /// One round key for the start and one per round: 32 * 15 = 480 bytes.
    /// </summary>
    readonly byte[] _keys = new byte[BlockSize * (Rounds + 1)];

    static WideCipher()
    {
        // Every number but 0 is a power of 3 in the cipher's field; walking backwards beside them gives their inverses.
        byte power = 1,
            inverse = 1;
        do
        {
            // Three times a value is the value plus its double, and adding is XOR here.
            power ^= Twice(power);
            // These steps divide by 3. In the first pass 1 becomes 0x03, 0x0F, 0xFF and, as the
            // high bit is set, 0xF6; 3 times 0xF6 is 1 in the field.
            inverse ^= (byte)(inverse << 1);
            inverse ^= (byte)(inverse << 2);
            inverse ^= (byte)(inverse << 4);
            if ((inverse & 0x80) != 0)
                inverse ^= 0x09;
            Pair(power, inverse);
        } while (power != 1);
        // The loop never reaches 0, which has no inverse, so it is entered by hand: _box[0] is
        // 0x63 and _unbox[0x63] is 0.
        Pair(0, 0);

        // XORs 0x63 with the inverse and its rotations by 1 to 4 bits. For 1 that is 0x63 ^ 0x1F =
        // 0x7C. Writing both tables together keeps each the reverse of the other.
        static void Pair(byte value, byte inverse)
        {
            byte mixed = 0x63;
            for (int i = 0; i < 5; i++)
                mixed ^= byte.RotateLeft(inverse, i);
            (_box[value], _unbox[mixed]) = (mixed, value);
        }
    }

    /// <param name="key">16 or 32 bytes.</param>
    public WideCipher(byte[] key)
    {
        key.CopyTo(_keys, 0);
        byte constant = 1;
        Span<byte> word = stackalloc byte[4];
        for (int at = key.Length; at < _keys.Length; at += 4)
        {
            _keys.AsSpan(at - 4, 4).CopyTo(word);
            // The first word of each key length is rotated, substituted and given a constant that
            // doubles each time. A 16-byte key comes here 29 times, so the constant passes 0x80
            // and goes on with 0x1B.
            if (at % key.Length == 0)
            {
                (word[0], word[1], word[2], word[3]) = ((byte)(_box[word[1]] ^ constant), _box[word[2]], _box[word[3]], _box[word[0]]);
                constant = Twice(constant);
            }
            else if (key.Length > 24 && at % key.Length == 16)
                for (int i = 0; i < 4; i++)
                    word[i] = _box[word[i]];
            for (int i = 0; i < 4; i++)
                _keys[at + i] = (byte)(_keys[at - key.Length + i] ^ word[i]);
        }
    }

    public byte[] Encrypt(byte[] text, byte[] vector)
    {
        // Between 1 and 32 bytes are added, each holding their count: 5 bytes get 27, and 32 bytes
        // get 32 more, so Decrypt can rely on a fill.
        int fill = BlockSize - text.Length % BlockSize;
        byte[] made = [.. text, .. Enumerable.Repeat((byte)fill, fill)];
        ReadOnlySpan<byte> before = vector;
        for (int at = 0; at < made.Length; at += BlockSize)
        {
            var block = made.AsSpan(at, BlockSize);
            Add(block, before);
            EncryptBlock(block);
            // The block is enciphered in place by now, so the next one is chained to cipher text.
            before = block;
        }
        return made;
    }

    public byte[] Decrypt(byte[] cipher, byte[] vector)
    {
        if (cipher.Length == 0 || cipher.Length % BlockSize != 0 || vector.Length != BlockSize)
            throw new CryptographicException("The text is no whole number of blocks");
        // Works on a copy because each step needs the previous block still enciphered.
        var made = (byte[])cipher.Clone();
        for (int at = 0; at < made.Length; at += BlockSize)
        {
            var block = made.AsSpan(at, BlockSize);
            DecryptBlock(block);
            Add(block, at == 0 ? vector : cipher.AsSpan(at - BlockSize, BlockSize));
        }
        int fill = made[^1];
        // The last byte tells the fill's length; it must be 1 to 32, and all bytes of the fill
        // must repeat it.
        if (fill is 0 or > BlockSize || made.AsSpan(made.Length - fill).ContainsAnyExcept((byte)fill))
            throw new CryptographicException("Padding is invalid: is the password right?");
        return made[..^fill];
    }

    void EncryptBlock(Span<byte> block)
    {
        Span<byte> turned = stackalloc byte[BlockSize];
        Add(block, _keys.AsSpan(0, BlockSize));
        for (int round = 1; round <= Rounds; round++)
        {
            // Substitutes and turns the rows in one step; byte i lies in row i % 4. Byte 30, in
            // row 2, comes from (30 + 12) % 32 = 10. A second buffer keeps unread bytes from being
            // overwritten.
            for (int i = 0; i < BlockSize; i++)
                turned[i] = _box[block[(i + 4 * _turns[i % 4]) % BlockSize]];
            if (round < Rounds)
                Mix(turned, 2, 3, 1, 1);
            turned.CopyTo(block);
            Add(block, _keys.AsSpan(round * BlockSize, BlockSize));
        }
    }

    void DecryptBlock(Span<byte> block)
    {
        Span<byte> mixed = stackalloc byte[BlockSize];
        for (int round = Rounds; round > 0; round--)
        {
            Add(block, _keys.AsSpan(round * BlockSize, BlockSize));
            block.CopyTo(mixed);
            // The last round of EncryptBlock does not mix, so the first one here must not unmix.
            // These factors undo 2, 3, 1, 1.
            if (round < Rounds)
                Mix(mixed, 14, 11, 13, 9);
            for (int i = 0; i < BlockSize; i++)
                block[(i + 4 * _turns[i % 4]) % BlockSize] = _unbox[mixed[i]];
        }
        Add(block, _keys.AsSpan(0, BlockSize));
    }

    /// <summary>Multiplies each column with four factors that move on by one from row to row.</summary>
    static void Mix(Span<byte> block, params ReadOnlySpan<byte> factors)
    {
        Span<byte> column = stackalloc byte[4];
        for (int start = 0; start < Columns * 4; start += 4)
        {
            // Copied because all four sums need the old column while the block is overwritten.
            block.Slice(start, 4).CopyTo(column);
            for (int row = 0; row < 4; row++)
            {
                byte sum = 0;
                for (int i = 0; i < 4; i++)
                    sum ^= Times(column[(row + i) % 4], factors[i]);
                block[start + row] = sum;
            }
        }
    }

    static void Add(Span<byte> block, ReadOnlySpan<byte> other)
    {
        for (int i = 0; i < BlockSize; i++)
            block[i] ^= other[i];
    }

    /// <summary>
    /// Doubles within the field: a bit pushed out at the top is replaced by 0x1B, so 0x80 becomes
    /// 0x1B.
    /// </summary>
    static byte Twice(byte value) => (byte)(value << 1 ^ ((value & 0x80) != 0 ? 0x1B : 0));

    /// <summary>
    /// Adds up the doublings that the factor's bits select: 13 is 8 + 4 + 1.
    /// </summary>
    static byte Times(byte value, byte factor)
    {
        byte sum = 0;
        for (; factor != 0; factor >>= 1, value = Twice(value))
            if ((factor & 1) != 0)
                sum ^= value;
        return sum;
    }
}
