/*
 * Puts tables on a server folder, starts the game's configuration again and draws from the video
 * boxes to see which table is in force. Every table has a single row, so the amount drawn tells
 * them apart: 1 is the shipped one, the others come from Offer. World and folders last for one
 * test, so a downloaded table survives the repeated starts within it.
 */
namespace Zephyrine.Tests;

/// <summary>A table of the publisher, as it ships and as his server changes it.</summary>
public sealed class ConfigTableTests : IDisposable
{
    readonly World _world;
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    readonly ServerFolder _server = new();

    public ConfigTableTests()
    {
        _world = new() { DataFolder = _folder };
        _server.Begin();
        ConfigData.Latest<PublisherConfigData>().VideoBoxes = [Row(1)];
    }

    public void Dispose()
    {
        _world.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    static ConfigPostBoxVideo Row(int coins) => new() { CostType = "Coin", Count = coins, Weight = 1 };

    /// <summary>The amount that the only row holds after a start.</summary>
    int Start()
    {
        // The load goes on over several ticks; the draw comes after them. A table without a row
        // would give 0.
        ConfigManager.LoadConfig();
        for (int i = 0; i < 4; i++) _world.Tick();
        return ConfigPostBoxVideo.Draw()?.Value ?? 0;
    }

    void Offer(int version, int coins, string? seal = null, string name = ConfigManager.VideoBoxes)
    {
        // The list also names an entry that leads out of the table folder and has no table behind
        // it; a start has to get past it.
        Put("ConfigVersion", $$"""[{"configName":"../settings","confVersion":9},{"configName":"{{name}}","confVersion":{{version}}}]""");
        Put(name, $"[{Json.Write(Row(coins).ToDict())}]\n", seal);
    }

    /// <summary>
    /// A body goes out as seal, three colons, body. Strict games expect a signature over name and
    /// body, others a checksum of the body without its closing line break.
    /// </summary>
    void Put(string table, string body, string? seal = null) => _server.Put($"/config/{ConfigManager.Config_AppVersion}/{table}.txt", $"{seal ?? (PlatformGameSettings.PublisherStrict ? NetRequest.Sign(table, body) : "head" + RecordManager.getCheckSum(body.TrimEnd()))}:::{body}");

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_sound_newer_tables_take_the_place_of_older_ones(bool isStrict)
    {
        _world.Settings.Set("PublisherStrict", isStrict ? 1 : 0);
        Assert.Equal(1, Start());
        Offer(version: 2, coins: 20, seal: "none");
        Assert.Equal(1, Start());
        // The same version as the refused one: a bad seal must not use the number up.
        Offer(version: 2, coins: 20);
        Assert.Equal(20, Start());
        Offer(version: 1, coins: 10);
        Assert.Equal(20, Start());
        Offer(version: 3, coins: 30, seal: NetRequest.Sign("another", ""));
        Assert.Equal(20, Start());
        // What suffered on the disk is as good as none.
        File.AppendAllText(Directory.GetFiles(Path.Combine(_folder, "config"), "*", SearchOption.AllDirectories).Single(), " ");
        // No start lies between the damage and this draw.
        Assert.Equal(1, ConfigPostBoxVideo.Draw()?.Value);
        // Version 2 was stored before, but the damaged table no longer counts, so the same number
        // is accepted again.
        Offer(version: 2, coins: 25);
        Assert.Equal(25, Start());
    }
}
