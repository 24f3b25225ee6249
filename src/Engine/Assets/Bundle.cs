using System.IO.Compression;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// Named things in one file: templates, meshes, clips, sounds, texts. The file carries a digest of its content, so a
/// cut, damaged or foreign one is refused whole.
/// </summary>
public sealed class Bundle
{
    const int Head = 8 + SHA256.HashSizeInBytes;

    /// <summary>Bytes that are not worth unpacking at each start: packing must save more than one part in so many.</summary>
    const int LeastGain = 5;

    /// <summary>
    /// Bytes that no bundle reaches, in its file or in memory with all its pictures. One that grows more than so many times has to be small.
    /// </summary>
    public const int Largest = 256 << 20;
    const int Small = 16 << 20,
        MostGrowth = 200;

    static long MostUnpacked(long packed) => Math.Clamp(packed * MostGrowth, Small, Largest);

    static readonly byte[] _packedMark = "ZEPHYR2\n"u8.ToArray(),
        _plainMark = "ZEPHYR2="u8.ToArray();

    /// <summary>
    /// Told of everything in each bundle on the thread that opened it, named or not: a program can ready it before the game asks. It belongs
    /// to the whole program, as bundles are opened before there is a game.
    /// </summary>
    public static event Action<IReadOnlyList<Thing>>? Opened;

    /// <summary>All things of the bundle by their paths, in the order in which they were put in.</summary>
    public OrderedDictionary<string, Thing> Things { get; } = new(StringComparer.OrdinalIgnoreCase);

    /// <summary>The thing that the bundle is about: its first.</summary>
    public Thing? Main => Things.Count > 0 ? Things.GetAt(0).Value : null;

    public void Add(string path, Thing thing) => Things.Add(path, thing);

    public byte[] ToBytes()
    {
        using var body = new MemoryStream();
        byte[] plain = PackWriter.Write(this);
        using (var packed = new BrotliStream(body, CompressionLevel.Fastest, leaveOpen: true))
            packed.Write(plain);
        // Sounds are read from the file while they are heard.
        bool isPacked =
            !Things.Values.Any(static thing => thing is Sound)
            && plain.Length - body.Length > plain.Length / LeastGain
            && plain.Length <= MostUnpacked(body.Length);
        byte[] content = isPacked ? body.ToArray() : plain;
        return [.. isPacked ? _packedMark : _plainMark, .. SHA256.HashData(content), .. content];
    }

    /// <summary>Whether the game still has the classes that a file's things are made of. Only its beginning is read.</summary>
    public static bool IsUpToDate(string file)
    {
        using var stream = File.OpenRead(file);
        var mark = new byte[_plainMark.Length];
        stream.ReadExactly(mark);
        stream.Position = Head;
        using var head = new BinaryReader(
            mark.AsSpan().SequenceEqual(_plainMark) ? stream : new BrotliStream(stream, CompressionMode.Decompress)
        );
        for (int types = head.ReadInt32(); types > 0; types--)
            if (TypeNames.Try(head.ReadString()) is not { } type || TypeNames.Shape(type) != head.ReadInt32())
                return false;
        return true;
    }

    /// <summary>The bundle in a file, or null with the reason. Needs no game, so that other threads can open files beside it.</summary>
    public static Bundle? Open(string name, string file, out string? error)
    {
        try
        {
            using var stream = new FileStream(file, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete, bufferSize: 1 << 17);
            if (stream.Length <= Largest)
                return Open(name, stream, out error);
            error = $"'{name}' is too large for a bundle";
            return null;
        }
        catch (Exception unreadable) when (unreadable is IOException or UnauthorizedAccessException)
        {
            error = unreadable.Message;
            return null;
        }
    }

    /// <summary>The bundle in a file's bytes, or null with the reason.</summary>
    public static Bundle? Open(string name, byte[] bytes, out string? error) => Open(name, new MemoryStream(bytes), out error);

    static Bundle? Open(string name, Stream stream, out string? error)
    {
        error = null;
        Span<byte> head = stackalloc byte[Head];
        bool isWhole = stream.ReadAtLeast(head, Head, throwOnEndOfStream: false) == Head,
            isPlain = head.StartsWith(_plainMark);
        if (!isWhole || !isPlain && !head.StartsWith(_packedMark))
            error = $"'{name}' is no content bundle";
        else if (!SHA256.HashData(stream).AsSpan().SequenceEqual(head[^SHA256.HashSizeInBytes..]))
            error = $"bundle '{name}' is damaged or cut short";
        if (error is not null)
            return null;
        try
        {
            stream.Position = Head;
            long length = stream.Length - Head;
            using var packed = isPlain ? null : new BrotliStream(stream, CompressionMode.Decompress, leaveOpen: true);
            using var plain =
                packed is not null ? new PlainBytes(packed, length * 3, MostUnpacked(length))
                : stream is FileStream file ? new PlainBytes(file)
                : new PlainBytes(stream, length + 1, length);
            var bundle = new Bundle();
            var things = PackReader.Read(plain, bundle);
            Opened?.Invoke(things);
            return bundle;
        }
        // It may come from anywhere, and must not end more than itself.
        catch (Exception fault)
        {
            error = $"bundle '{name}' is of no use to this version of the game: {fault.Message}";
            return null;
        }
    }
}
