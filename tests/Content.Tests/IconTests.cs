/*
 * Makes the sheet of IconLibrary and checks that names are unique, that the rectangles of the
 * sprites neither overlap nor touch the border, and that the icon GoalLook names for each
 * ObjectiveType can be found on it.
 */
using Zephyrine;

namespace Content.Tests;

public class IconTests
{
    [Fact]
    public void Each_icon_has_its_own_name_and_its_own_place_on_the_sheet()
    {
        using var world = new World();
        var atlas = (SpriteAtlas)IconLibrary.Recipe.Make().Single().Thing;
        var twice = atlas.Sprites.CountBy(static s => s.Name.ToLowerInvariant()).Where(static name => name.Value > 1);
        Assert.True(!twice.Any(), $"Several icons share a name, and only one of them is found: {string.Join(' ', twice)}");
        // Tall variants take up room on the sheet too. Sprites with the same texture and corner
        // count as one place, so icons that share a picture are not reported as overlapping.
        var places = atlas
            .Sprites.Concat(atlas.Sprites.Select(s => s.Tall).OfType<Sprite>())
            .DistinctBy(s => (s.Texture, s.X, s.Y))
            .ToList();
        Assert.All(places, a =>
        {
            Assert.True(a.X > 0 && a.Y > 0 && a.X + a.Width < a.Texture!.Width && a.Y + a.Height < a.Texture.Height, a.Name);
            // Rectangles that merely touch pass: one that starts at 10 and is 20 wide ends where
            // its neighbour at 30 begins.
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

    [Fact]
    public void Each_kind_of_goal_has_an_icon()
    {
        using Zephyrine.Tests.RunKit kit = new();
        var atlas = (SpriteAtlas)IconLibrary.Recipe.Make().Single().Thing;
        var missing = Enum.GetValues<ObjectiveType>()
            .Select(static type => GoalLook.Of(new() { ObjType = type }, inPlay: false).Icon)
            .Where(icon => atlas.Find(icon) is null);
        Assert.True(!missing.Any(), $"GoalKinds names icons that IconLibrary does not draw: {string.Join(' ', missing)}");
    }
}
