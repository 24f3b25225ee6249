namespace Content.Tests;

public class IconTests
{
    [Fact]
    public void Every_sprite_has_its_own_name_and_place()
    {
        using var world = new World();
        var atlas = (SpriteAtlas)IconLibrary.Recipe.Make().Single().Thing;
        Assert.Equal(atlas.Sprites.Count, atlas.Sprites.Select(s => s.Name.ToLowerInvariant()).Distinct().Count());
        var places = atlas
            .Sprites.Concat(atlas.Sprites.Select(s => s.Tall).OfType<Sprite>())
            .DistinctBy(s => (s.Texture, s.X, s.Y))
            .ToList();
        Assert.All(places, a =>
        {
            Assert.True(a.X > 0 && a.Y > 0 && a.X + a.Width < a.Texture!.Width && a.Y + a.Height < a.Texture.Height, a.Name);
            Assert.DoesNotContain(places, b =>
                a != b
                && a.Texture == b.Texture
                && a.X < b.X + b.Width
                && b.X < a.X + a.Width
                && a.Y < b.Y + b.Height
                && b.Y < a.Y + a.Height
            );
        });
        Assert.Same(atlas.Find("Icon_Coin"), atlas.Find("icon_coin.png"));
    }
}
