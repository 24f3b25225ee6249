using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Desktop;

/// <summary>The game's pictures on the graphics card. All stand with their first row at v = 0.</summary>
public sealed class Textures : IDisposable
{
    readonly CardStore<Texture, CardTexture> _textures = new(static t => Load(t, SKAlphaType.Unpremul)),
        _flat = new(static t => Load(t, SKAlphaType.Premul));
    readonly CardStore<RenderTarget, CardTarget> _targets = new(static t => new(t.Width, t.Height));

    /// <summary>Points from which on a picture is readied before anybody asks for it.</summary>
    const int Large = 512 * 512;

    /// <summary>What the interface's large pictures hold for the card, made beside the game.</summary>
    static readonly ConditionalWeakTable<Texture, CardPicture> _ready = [];

    /// <summary>Those that have not been asked for yet.</summary>
    static readonly ConcurrentQueue<WeakReference<Texture>> _early = [];

    /// <summary>Readies the large pictures among the things of a bundle. Any thread may call this.</summary>
    public static void Ready(IReadOnlyList<Thing?> things)
    {
        // What lies on things in the world gets other colours than a picture of the interface.
        var inWorld = things.OfType<Material>().Select(static material => material.Texture).ToHashSet();
        Parallel.ForEach(things.OfType<Texture>().Where(t => t.Width * t.Height >= Large && !inWorld.Contains(t)), static texture =>
        {
            if (CardPicture.Of(texture, SKAlphaType.Premul) is not { } picture)
                return;
            _ready.AddOrUpdate(texture, picture);
            _early.Enqueue(new(texture));
        });
    }

    /// <summary>Brings one readied picture to the card before it is needed: all of them at once would hold the game up.</summary>
    public void BringNext()
    {
        while (_early.TryDequeue(out var held))
            if (held.TryGetTarget(out var texture) && _ready.TryGetValue(texture, out _))
            {
                _flat.Of(texture);
                return;
            }
    }

    public int Count => _textures.Count + _flat.Count + _targets.Count;

    /// <summary>The card's number of a picture.</summary>
    public uint Of(Texture texture) => _textures.Of(texture).Id;

    /// <summary>As <see cref="Of(Texture)"/>, with colours weakened by their opacity, so that soft edges show no dark rim.</summary>
    public uint ForInterface(Texture texture) => _flat.Of(texture).Id;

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
        _textures.Dispose();
        _flat.Dispose();
        _targets.Dispose();
    }

    static CardTexture Load(Texture texture, SKAlphaType alpha)
    {
        if (alpha == SKAlphaType.Premul && _ready.TryGetValue(texture, out var ready))
        {
            _ready.Remove(texture);
            return new(ready);
        }
        if (CardPicture.Of(texture, alpha) is { } picture)
            return new(picture);
        Log.Error($"picture '{texture}' cannot be read: it stays white");
        return new(new([255, 255, 255, 255], 1, 1));
    }
}

/// <summary>One picture on the graphics card, smooth at every size.</summary>
public sealed class CardTexture(CardPicture picture) : IDisposable
{
    // Mixing two sizes of a picture costs a processor too much.
    public uint Id { get; } = Gl.Store(picture, Gl.IsSoftware ? Rlgl.TEXTURE_FILTER_LINEAR_MIP_NEAREST : Rlgl.TEXTURE_FILTER_MIP_LINEAR);

    public void Dispose() => Rlgl.UnloadTexture(Id);
}
