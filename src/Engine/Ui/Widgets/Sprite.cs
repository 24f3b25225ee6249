namespace Engine;

/// <summary>A piece of a texture, as the interface shows it.</summary>
public sealed class Sprite : Asset
{
    public Texture? Texture;

    /// <summary>Pixels of the texture, from its upper left corner.</summary>
    public int X,
        Y,
        Width,
        Height;

    /// <summary>Pixels that stay unstretched at the edges when the sprite is shown in another size.</summary>
    public int Left,
        Bottom,
        Right,
        Top;

    /// <summary>Pixels for each unit.</summary>
    public float Density = 1;

    /// <summary>The same picture with its colours spread farther, for rectangles nearer to its height.</summary>
    public Sprite? Tall;

    /// <summary>The one of both that a height suits better.</summary>
    public Sprite For(float height) => Tall.Live() is { } tall && height > (Size.Y + tall.Size.Y) / 2 ? tall : this;

    /// <summary>Its own size in units.</summary>
    public Vector2 Size => new Vector2(Width, Height) / Density;
    public bool IsSliced => (Left | Bottom | Right | Top) != 0;

    /// <summary>A whole texture as one sprite.</summary>
    public static Sprite Of(Texture texture) =>
        new()
        {
            Name = texture.Name,
            Texture = texture,
            Width = texture.Width,
            Height = texture.Height,
        };

    /// <summary>Its part of the texture; the first row is at 0.</summary>
    public Box Uv =>
        Texture is null
            ? default
            : new(
                X / (float)Texture.Width,
                Y / (float)Texture.Height,
                (X + Width) / (float)Texture.Width,
                (Y + Height) / (float)Texture.Height
            );
}

/// <summary>Sprites by name that share a texture.</summary>
public sealed class SpriteAtlas : Asset
{
    public List<Sprite> Sprites = [];
    Dictionary<string, Sprite>? _byName;

    /// <summary>The sprite of that name, or null; a ".png" at its end does not matter.</summary>
    public Sprite? Find(string? name)
    {
        if (name is null)
            return null;
        if (_byName is null)
        {
            _byName = new(StringComparer.OrdinalIgnoreCase);
            foreach (var sprite in Sprites)
                _byName.TryAdd(sprite.Name, sprite);
        }
        return _byName.GetValueOrDefault(name)
            ?? (name.EndsWith(".png", StringComparison.OrdinalIgnoreCase) ? _byName.GetValueOrDefault(name[..^4]) : null);
    }
}
