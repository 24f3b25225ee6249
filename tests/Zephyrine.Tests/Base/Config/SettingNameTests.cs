namespace Zephyrine.Tests;

public class SettingNameTests
{
    [Theory]
    [InlineData("ConfigUrl", "ConfigURL")]
    [InlineData("AsetBundleURL", "AssetBundleURL")]
    [InlineData("PublihserKey", "PublisherKey")]
    [InlineData("PublisherPageURL", null)]
    [InlineData("MusicVolume", null)]
    [InlineData("PromoTesting", "PromoTesting", "yes")]
    [InlineData("PromoTesting", null, "1")]
    public void The_log_names_misspelt_settings(string written, string? meant, string value = "https://example.invalid")
    {
        using var world = new World();
        List<string> told = [];
        world.Journal.Written += (_, text) => told.Add(text);
        world.Settings.Set(written, value);
        PlatformGameSettings.TellMisspelt();
        if (meant is null)
            Assert.Empty(told);
        else
            Assert.Contains($"'{meant}'", Assert.Single(told));
    }
}
