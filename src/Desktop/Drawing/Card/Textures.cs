using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Desktop;

/// <summary>The game's pictures on the graphics card. All stand with their first row at v = 0.</summary>
public sealed class Textures : IDisposable
{
    readonly CardStore<Texture, CardTexture> _textures = new(static t => new(Read(t, SKAlphaType.Unpremul))),
        _flat;
    readonly CardStore<RenderTarget, CardTarget> _targets = new(static t => new(t.Width, t.Height));

    /// <summary>A readied picture on its way to the card.</summary>
    (Texture Texture, CardTexture Copy)? _coming;

    public Textures() => _flat = new(TakeReadied);

    /// <summary>Points from which on a picture is readied before anybody asks for it.</summary>
    const int Large = 512 * 512;

    /// <summary>Points from which on it fills a window, which asks for it at once or never.</summary>
    const int Window = 1600 * 900;

    /// <summary>What the interface's large pictures hold for the card, made beside the game.</summary>
    static readonly ConditionalWeakTable<Texture, CardPicture> _ready = [];

    /// <summary>Readied pictures that have not been asked for yet.</summary>
    static readonly ConcurrentQueue<WeakReference<Texture>> _early = [];

    /// <summary>Readies the large pictures among the things of a bundle. Any thread may call this.</summary>
    public static void Ready(IReadOnlyList<Thing> things)
    {
        // What lies on things in the world gets other colours than a picture of the interface.
        var inWorld = things.OfType<Material>().Select(static material => material.Texture).ToHashSet();
        Parallel.ForEach(things.OfType<Texture>().Where(t => t.Width * t.Height >= Large && !inWorld.Contains(t)), static texture =>
        {
            if (CardPicture.Of(texture, SKAlphaType.Premul) is not { } picture)
                return;
            _ready.AddOrUpdate(texture, picture);
            if (texture.Width * texture.Height < Window)
                _early.Enqueue(new(texture));
        });
    }

    /// <summary>Brings a part of a readied picture to the card before it is needed: a whole one would hold the game up.</summary>
    public void BringNext()
    {
        while (_coming is null && _early.TryDequeue(out var held))
            if (held.TryGetTarget(out var texture) && !texture.IsDestroyed && _ready.TryGetValue(texture, out var picture))
                _coming = (texture, new(picture));
        if (_coming is { } coming && !coming.Copy.BringPart())
            _flat.Of(coming.Texture);
    }

    CardTexture TakeReadied(Texture texture)
    {
        var copy = _coming is { } coming && ReferenceEquals(coming.Texture, texture) ? coming.Copy : null;
        if (copy is not null)
            _coming = null;
        else
            copy = new(_ready.TryGetValue(texture, out var picture) ? picture : Read(texture, SKAlphaType.Premul));
        _ready.Remove(texture);
        return copy;
    }

    public int Count => _textures.Count + _flat.Count + _targets.Count;

    /// <summary>The card's number of a picture.</summary>
    public uint Of(Texture texture) => _textures.Of(texture).Whole;

    /// <summary>As <see cref="Of(Texture)"/>, with colours weakened by their opacity, so that soft edges show no dark rim.</summary>
    public uint ForInterface(Texture texture) => _flat.Of(texture).Whole;

    public uint Of(RenderTarget target) => _targets.Of(target).Texture;

    /// <summary>Where a camera draws that has a target.</summary>
    public CardTarget Open(RenderTarget target) => _targets.Of(target);

    public void Sweep()
    {
        _textures.Sweep();
        _flat.Sweep();
        _targets.Sweep();
    }

    public void Dispose()
    {
        _coming?.Copy.Dispose();
        _textures.Dispose();
        _flat.Dispose();
        _targets.Dispose();
    }

    static CardPicture Read(Texture texture, SKAlphaType alpha)
    {
        if (CardPicture.Of(texture, alpha) is { } picture)
            return picture;
        Log.Error($"picture '{texture}' cannot be read: it stays white");
        return new([255, 255, 255, 255], 1, 1);
    }
}

/// <summary>One picture on the graphics card, smooth at every size. It may come there in parts.</summary>
public sealed class CardTexture : IDisposable
{
    /// <summary>Points that a picture of the game has time for.</summary>
    const int Part = 1 << 17;

    readonly uint _id;
    IEnumerator<int>? _parts;

    public CardTexture(CardPicture picture)
    {
        // Mixing two sizes of a picture costs a processor too much.
        _id = Gl.MakeTexture(picture, Gl.IsSoftware ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR);
        _parts = Bring(picture);
    }

    /// <summary>The card's number of it, once all of it is there.</summary>
    public uint Whole
    {
        get
        {
            while (BringPart()) { }
            return _id;
        }
    }

    /// <summary>False when all of it has come.</summary>
    public bool BringPart()
    {
        if (_parts is null)
            return false;
        if (!_parts.MoveNext())
            _parts = null;
        return _parts is not null;
    }

    IEnumerator<int> Bring(CardPicture picture)
    {
        int first = 0,
            brought = 0;
        var (width, height) = (picture.Width, picture.Height);
        for (int size = 0; size < picture.Sizes; size++)
        {
            int most = Math.Max(1, Part / width);
            for (int row = 0; row < height; row += most)
            {
                int rows = Math.Min(most, height - row);
                Gl.Fill(_id, size, row, width, rows, picture.Pixels.Slice(first + row * width, rows * width));
                brought += rows * width;
                if (brought < Part)
                    continue;
                yield return brought;
                brought = 0;
            }
            first += width * height;
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        picture.Dispose();
    }

    public void Dispose() => Rlgl.UnloadTexture(_id);
}
