using System.Buffers;
using System.Collections.Concurrent;
using System.IO.MemoryMappedFiles;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Security.Cryptography;

namespace Engine;

/// <summary>
/// The plain content of a bundle. It lies outside the heap of the game's objects, which would keep the room for so much long after it
/// is gone: either in memory that is freed at once, or in the bundle's file, of which the system reads what is asked for.
/// </summary>
sealed unsafe class PlainBytes : IDisposable
{
    /// <summary>Copied sounds by the beginning of their digest: several bundles bring the same one.</summary>
    static readonly ConcurrentDictionary<Guid, WeakReference<short[]?>> _copies = [];

    readonly MemoryMappedViewAccessor? _file;
    bool _sounds;
    byte* _first;
    nuint _count;

    /// <summary>The rest of a file, from its current place.</summary>
    public PlainBytes(FileStream stream)
    {
        using var file = MemoryMappedFile.CreateFromFile(
            stream,
            null,
            0,
            MemoryMappedFileAccess.Read,
            HandleInheritability.None,
            leaveOpen: true
        );
        _file = file.CreateViewAccessor(0, stream.Length, MemoryMappedFileAccess.Read);
        _first = (byte*)_file.SafeMemoryMappedViewHandle.DangerousGetHandle() + _file.PointerOffset + stream.Position;
        _count = (nuint)(stream.Length - stream.Position);
    }

    /// <summary>All that a stream still gives.</summary>
    /// <exception cref="InvalidDataException">It gives more than it may.</exception>
    public PlainBytes(Stream stream, long expected, long most)
    {
        nuint room = (nuint)Math.Max(expected, 4096);
        _first = (byte*)NativeMemory.Alloc(room);
        try
        {
            for (int read; (read = stream.Read(new(_first + _count, (int)Math.Min(room - _count, 1 << 20)))) > 0; )
            {
                _count += (nuint)read;
                if (_count > (nuint)most)
                    throw new InvalidDataException("unpacked, it is too large");
                if (_count == room)
                    _first = (byte*)NativeMemory.Realloc(_first, room *= 2);
            }
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    public ReadOnlySpan<byte> All => new(_first, (int)_count);

    /// <summary>Samples among these bytes: read from the file as they sound, if there is one, and else a copy.</summary>
    public ReadOnlyMemory<short> Samples(ReadOnlySpan<byte> among)
    {
        if (_file is null)
            return Copy(among);
        _sounds = true;
        return new InFile(this, (short*)Unsafe.AsPointer(ref MemoryMarshal.GetReference(among)), among.Length / sizeof(short)).Memory;
    }

    static short[] Copy(ReadOnlySpan<byte> among)
    {
        var held = _copies.GetOrAdd(new(SHA256.HashData(among).AsSpan(0, 16)), static _ => new(null));
        lock (held)
        {
            if (!held.TryGetTarget(out var samples))
                held.SetTarget(samples = MemoryMarshal.Cast<byte, short>(among).ToArray());
            return samples;
        }
    }

    /// <summary>A file with sounds stays open for as long as one of them is held.</summary>
    public void Dispose()
    {
        if (_file is null)
            NativeMemory.Free(_first);
        else if (!_sounds)
            _file.Dispose();
    }

    sealed class InFile(PlainBytes owner, short* first, int count) : MemoryManager<short>
    {
        /// <summary>Keeps the file open.</summary>
        public PlainBytes Owner { get; } = owner;

        public override Span<short> GetSpan() => new(first, count);

        public override MemoryHandle Pin(int index = 0) => new(first + index);

        public override void Unpin() { }

        protected override void Dispose(bool disposing) { }
    }
}
