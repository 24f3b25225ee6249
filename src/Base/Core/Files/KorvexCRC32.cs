/*
 * Folds each byte into a running sum through a table that holds eight bit steps worked out
 * beforehand.
 */
namespace Zephyrine;

/// <summary>The checksum of zlib and PNG.</summary>
public static class KorvexCRC32
{
    static readonly uint[] _table =
    [
        .. Enumerable
            .Range(0, 256)
            .Select(static n =>
            {
                uint entry = (uint)n;
                // Negating the low bit gives a mask of all ones or zeros, which replaces a branch.
                for (int bit = 0; bit < 8; bit++)
                    entry = (entry >> 1) ^ (0xEDB88320 & (uint)-(int)(entry & 1));
                return entry;
            }),
    ];

    public static uint Calculate(ReadOnlySpan<byte> bytes)
    {
        // Starting from all ones lets leading zero bytes count; empty input gives 0.
        uint sum = uint.MaxValue;
        foreach (byte one in bytes)
            sum = _table[(byte)(sum ^ one)] ^ (sum >> 8);
        return ~sum;
    }
}
