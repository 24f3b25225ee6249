/*
 * Collects the loaded textures when the page is built and shows them one at a time with name and
 * size. Build makes the label and the picture before it calls Leaf, which fills them and moves
 * _place.
 */
namespace Zephyrine;

/// <summary>Leafs through all pictures that are loaded just now.</summary>
public sealed class UIDebugTexturesScreen : DebugPage
{
    const float Side = 600;

    List<Texture> _textures = [];
    Picture _shown = null!;
    Label _info = null!;
    int _place;

    public override string Title => "Pictures";

    /// <summary>Those of the interface, and of all that stands in the world.</summary>
    static IEnumerable<Texture?> FindAll() =>
        [
            .. Resources.All<Texture>(),
            .. Resources.All<SpriteAtlas>().SelectMany(static atlas => atlas.Sprites).Select(static sprite => sprite.Texture),
            .. World
                .Current.Roots.SelectMany(static root => root.AllBelow<MeshRenderer>(inactive: true))
                .Select(static renderer => renderer.SharedMaterial?.Texture),
        ];

    protected override void Build()
    {
        // OfType drops the nulls of renderers without a material or texture, and Distinct is
        // needed because many sprites share one atlas texture.
        _textures = [.. FindAll().OfType<Texture>().Distinct().OrderBy(static texture => texture.Name, StringComparer.Ordinal)];
        _info = Kit.Text(Row(""), "", Frame.Fill(), 26, Kit.Quiet, name: "Info");
        var place = Row("", Side);
        _shown = Kit.Node(place, "Picture", Frame.Sized(Side)).Add(new Picture { KeepsAspect = true });
        Buttons("", 150, ("-10", () => Leaf(-10)), ("Previous", () => Leaf(-1)), ("Next", () => Leaf(1)), ("+10", () => Leaf(10)));
        // A step of 0 shows the current place again and brings it back into range if there are
        // fewer pictures now: place 30 of 25 becomes 5.
        Leaf(0);
    }

    void Leaf(int way)
    {
        // With no pictures, the remainder below would divide by zero.
        if (_textures.Count == 0)
            return;
        // The remainder of a negative number is negative in C#, hence the second round: from place
        // 3 of 25, ten back gives -7, then 18.
        _place = ((_place + way) % _textures.Count + _textures.Count) % _textures.Count;
        var texture = _textures[_place];
        _shown.Image = texture;
        _info.Text = $"{_place + 1}/{_textures.Count}  {texture.Name}  {texture.Width} x {texture.Height}";
    }
}
