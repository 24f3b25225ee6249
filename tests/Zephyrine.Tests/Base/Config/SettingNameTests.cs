/*
 * Checks what PlatformGameSettings reports about misspelt setting names and about addresses it
 * will not use. Each test subscribes to the journal of a new World before it changes a setting,
 * then calls TellMisspelt and examines the collected texts.
 */
namespace Zephyrine.Tests;

public class SettingNameTests
{
    /// <summary>
    /// A null meaning expects silence. The last two rows share a correctly spelt name, so the value
    /// counts as well: "yes" is reported and "1" is not.
    /// </summary>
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

    /// <summary>
    /// Plain http passes only for the local machine. The last row shows that a host merely
    /// beginning with "localhost" is refused, also with an upper-case scheme.
    /// </summary>
    [Theory]
    [InlineData("https://example.invalid/config.txt", true)]
    [InlineData("http://localhost:8000/config.txt", true)]
    [InlineData("http://127.0.0.1/config.txt", true)]
    [InlineData("/home/me/server/config.txt", true)]
    [InlineData("server/config.txt", true)]
    [InlineData("http://example.invalid/config.txt", false)]
    [InlineData("HTTP://localhost.example.invalid", false)]
    public void An_address_for_which_others_could_answer_is_named_and_not_asked(string address, bool isAsked)
    {
        using var world = new World();
        List<string> told = [];
        world.Journal.Written += (_, text) => told.Add(text);
        world.Settings.Set("ConfigURL", address);
        world.Settings.Set("AssetBundleURL", address);
        PlatformGameSettings.TellMisspelt();
        // Both settings hold the same address, so a refusal is told twice.
        Assert.Equal(isAsked ? 0 : 2, told.Count(text => text.Contains(address)));
        Assert.Equal(isAsked ? address : "", PlatformGameSettings.ConfigURL);
        Assert.Equal(PlatformGameSettings.ConfigURL, PlatformGameSettings.AssetBundleURL);
    }
}
