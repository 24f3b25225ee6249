namespace Zephyrine.Tests;

public sealed class DrawnTests
{
    /// <summary>Nobody loses the button under his finger because a page looked whether anything is new.</summary>
    [Fact]
    public void A_part_of_a_page_is_redrawn_only_when_its_values_have_changed()
    {
        using World world = new();
        (int Stars, string[] Days) told = (1, ["a"]);
        int drawings = 0;
        var part = Canvas.Create("page").Object;
        part.Draw(() => (told.Stars, told.Days.ToArray()), (node, _) => SceneObject.Create($"{++drawings}", node));
        Assert.Equal("1", Wait());
        told.Days[0] = "b";
        Assert.Equal("2", Wait());
        part.Active = false;
        told.Stars = 5;
        Assert.Equal("2", Wait());
        part.Active = true;
        Assert.Equal("3", Drawn());

        string Wait()
        {
            for (int i = 0; i < 130; i++)
                world.Tick();
            return Drawn();
        }

        string Drawn() => string.Join(' ', part.Children.Select(static child => child.Name));
    }

    [Fact]
    public void A_part_of_a_page_that_shows_lists_and_letters_in_turn_redraws_each_time()
    {
        using World world = new();
        var part = Canvas.Create("page").Object;
        List<string> drawn = [];
        foreach (var told in (object[])[1, 1, "letter", 1])
            if (told is int count)
                part.Show(count, (_, _) => drawn.Add("list"));
            else
                part.Show((string)told, (_, _) => drawn.Add("letter"));
        Assert.Equal(["list", "letter", "list"], drawn);
    }
}
