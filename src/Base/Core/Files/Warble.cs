namespace Zephyrine;

/// <summary>
/// Scrambles bytes against casual reading and editing, with two check values of four bytes: one that was changed anywhere gives
/// nothing back. It is no secret: who has the game has the seed.
/// </summary>
public sealed class Warble
{
    const int CheckLength = 4,
        PeriodA = 7,
        PeriodB = 5;
    const byte Mask = 0x1F,
        Addend = 0x3B;

    readonly byte[] _prs = new byte[256];

    public Warble(int seed)
    {
        // A generator of our own: the files must outlive any change of the system's.
        uint state = (uint)seed * 2654435761 | 1;
        for (int i = 0; i < _prs.Length; i++)
        {
            state ^= state << 13;
            state ^= state >> 17;
            state ^= state << 5;
            _prs[i] = (byte)(state >> 11);
        }
    }

    public byte[] BlabidyJibber(byte[] bytes) => Jibber(Willy(Blabidy(Jibber(bytes, alt: false))), alt: true);

    /// <summary>Null for anything that was not written with this seed, or was changed since.</summary>
    public byte[]? BlopJabber(byte[] bytes) => Jabber(bytes, alt: true) is { } moved ? Jabber(Blabidy(Wonka(moved)), alt: false) : null;

    /// <summary>Its own inverse.</summary>
    byte[] Blabidy(byte[] bytes)
    {
        var result = new byte[bytes.Length];
        for (int i = 0; i < bytes.Length; i++)
            result[i] = (byte)(bytes[i] ^ _prs[i & 255]);
        return result;
    }

    byte[] Jibber(byte[] bytes, bool alt) => [.. bytes, .. alt ? Honkus(bytes) : Bonkus(bytes)];

    byte[]? Jabber(byte[] bytes, bool alt)
    {
        if (bytes.Length < CheckLength)
            return null;
        byte[] rest = bytes[..^CheckLength];
        return bytes.AsSpan(rest.Length).SequenceEqual(alt ? Honkus(rest) : Bonkus(rest)) ? rest : null;
    }

    byte[] Bonkus(byte[] bytes)
    {
        byte a = _prs[11],
            b = _prs[83],
            c = _prs[149],
            d = _prs[211];
        for (int i = 0; i < bytes.Length; i++)
        {
            byte x = bytes[i];
            a += (byte)((x & Mask) + Addend);
            b += i % PeriodA == 0 ? (byte)(x ^ a) : x;
            c += (byte)(x ^ _prs[a]);
            d += (byte)(x + (c ^ b));
        }
        return [a, b, c, d];
    }

    byte[] Honkus(byte[] bytes)
    {
        byte a = _prs[29],
            b = _prs[61],
            c = _prs[127],
            d = _prs[239];
        for (int i = 0; i < bytes.Length; i++)
        {
            byte x = bytes[i];
            d += x;
            if (i % PeriodB == 0)
                b += (byte)(x ^ d);
            c += (byte)((x ^ a) + _prs[(byte)~b]);
        }
        return [d, b, a, c];
    }

    /// <summary>Replaces each byte by its place in a list, whose front it then takes.</summary>
    static byte[] Willy(byte[] bytes) => MoveToFront(bytes, static (list, x) => (byte)Array.IndexOf(list, x));

    static byte[] Wonka(byte[] places) => MoveToFront(places, static (_, place) => place, gives: true);

    static byte[] MoveToFront(byte[] bytes, Func<byte[], byte, byte> placeOf, bool gives = false)
    {
        byte[] list = [.. Enumerable.Range(0, 256).Select(i => (byte)i)],
            result = new byte[bytes.Length];
        for (int i = 0; i < bytes.Length; i++)
        {
            byte place = placeOf(list, bytes[i]),
                value = list[place];
            result[i] = gives ? value : place;
            Array.Copy(list, 0, list, 1, place);
            list[0] = value;
        }
        return result;
    }
}
