namespace Engine.Tests;

public sealed class SettingsTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, true);

    [Fact]
    public void Values_last_from_game_to_game()
    {
        using (var first = new World { DataFolder = _folder })
        {
            first.Settings.Set("volume", 0.75f);
            first.Settings.Set("build", "1.100");
            first.Settings.Set("runs", 3);
            first.Settings.Set("gone", 1);
            first.Settings.Delete("gone");
            first.Settings.Save();
        }
        using var second = new World { DataFolder = _folder };
        Assert.Equal(
            (0.75f, "1.100", 3, false),
            (second.Settings.Float("volume"), second.Settings.Text("build"), second.Settings.Int("runs"), second.Settings.Has("gone"))
        );
    }

    [Fact]
    public void A_damaged_file_is_kept_and_does_not_stop_the_game()
    {
        File.WriteAllText(Path.Combine(_folder, "settings.json"), "{\"runs\":3");
        using var world = new World { DataFolder = _folder };
        Assert.Equal(7, world.Settings.Int("runs", 7));
        world.Settings.Save();
        Assert.Equal("{\"runs\":3", File.ReadAllText(Path.Combine(_folder, "settings.json.damaged")));
    }
}
