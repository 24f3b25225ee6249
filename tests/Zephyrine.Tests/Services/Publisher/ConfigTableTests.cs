/*
 * Checks how tables from the publisher's server replace those that ship with the game, and what
 * the game makes of their content. Offer and Put lay an index of versions and sealed tables on a
 * ServerFolder, and Start loads the configuration as a game start would and draws from the video
 * boxes. Every table of boxes here has a single row, so the amount drawn tells which table is in
 * use. The data folder stays the same between starts, and with it the tables fetched earlier.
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
        // The table as shipped. An amount of 1 later on means that no table of the server is in
        // force.
        ConfigData.Latest<PublisherConfigData>().VideoBoxes = [Row(1)];
    }

    public void Dispose()
    {
        _world.Dispose();
        _server.Dispose();
        Directory.Delete(_folder, true);
    }

    static ConfigPostBoxVideo Row(int coins) =>
        new()
        {
            CostType = "Coin",
            Count = coins,
            Weight = 1,
        };

    /// <summary>The amount that the only row holds after a start.</summary>
    int Start()
    {
        ConfigManager.LoadConfig();
        // The index and the tables it names are fetched while the game ticks, so the draw has to
        // wait.
        for (int i = 0; i < 4; i++)
            _world.Tick();
        return VideoADAwardManager.getRandomPostVideoBox().Value;
    }

    void Offer(int version, int coins, string? seal = null, string name = ConfigManager.VideoBoxes)
    {
        // The index also names something outside the folder for tables. No test serves it, and the
        // expected amounts must come out all the same.
        Put("ConfigVersion", $$"""[{"configName":"../settings","confVersion":9},{"configName":"{{name}}","confVersion":{{version}}}]""");
        Put(name, $"[{Json.Write(Row(coins).ToDict())}]\n", seal);
    }

    /// <summary>
    /// A table is its seal, three colons and the body. In strict mode the seal is a signature over
    /// name and body, otherwise four characters and a checksum of the body without its trailing
    /// whitespace. The mode is read here, so it must be set before a table is put.
    /// </summary>
    void Put(string table, string body, string? seal = null) =>
        _server.Put(
            $"/config/{ConfigManager.Config_AppVersion}/{table}.txt",
            $"{seal ?? (PlatformGameSettings.PublisherStrict ? NetRequest.Sign(table, body) : "head" + RecordManager.getCheckSum(body.TrimEnd()))}:::{body}"
        );

    [Fact]
    public void A_character_bought_through_the_publisher_is_handed_over()
    {
        var characters = CharacterManager.SharedInstance;
        CharacterDataBundleInfo hero = new()
        {
            CharacterID = 7,
            UnlockEnabled = true,
            BundleName = "C7",
            BundleVersion = 1,
            EditorResourceFolderName = "C7",
        };
        hero.BundleLocation = AssetBundleLocation.Shipped;
        Assert.True(characters.AddOrReplaceBundleInfo(hero));
        characters.RebuildCharacterDataWithPromoOverrides();
        Put("ConfigVersion", """[{"configName":"ConfigCharacterDataBundleInfo","confVersion":1}]""");
        // The table only adds the product to characters the game knows. Character 8 is unknown to
        // it, and must not keep "hero" from unlocking character 7.
        Put("ConfigCharacterDataBundleInfo", """[{"CharacterID":7,"ProductID":"hero"},{"CharacterID":8,"ProductID":"hero"}]""");
        Start();
        var till = ZPKeldaStoreManager.Instance;
        Assert.Equal((true, false), (till.HandlePurchaseSuccess("hero"), till.HandlePurchaseSuccess("villain")));
        Assert.Equal(
            (true, 1),
            (GameProfile.GetActiveUserData().IsCharacterPurchased(7), GameProfile.GetActiveUserData().iapPurchaseCount)
        );
    }

    /// <summary>Later boxes of a day hold less.</summary>
    [Fact]
    public void Video_boxes_are_never_empty_without_a_configured_table()
    {
        ConfigData.Latest<PublisherConfigData>().VideoBoxes = [];
        // The first draw of a day and the second have different ranges, so the order of these two
        // lines matters.
        Assert.InRange(VideoADAwardManager.getRandomPostVideoBox().Value, 5000, 50_000);
        Assert.InRange(VideoADAwardManager.getRandomPostVideoBox().Value, 1000, 10_000);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Only_valid_newer_tables_of_the_publisher_replace_older_ones(bool isStrict)
    {
        _world.Settings.Set("PublisherStrict", isStrict ? 1 : 0);
        Assert.Equal(1, Start());
        Offer(version: 2, coins: 20, seal: "none");
        Assert.Equal(1, Start());
        Offer(version: 2, coins: 20);
        Assert.Equal(20, Start());
        // Version 1 is sealed properly but older than the 2 in use, so 20 stays. The next one is
        // newer, but its seal was made for another name and body.
        Offer(version: 1, coins: 10);
        Assert.Equal(20, Start());
        Offer(version: 3, coins: 30, seal: NetRequest.Sign("another", ""));
        Assert.Equal(20, Start());
        // What suffered on the disk is as good as none.
        File.AppendAllText(Directory.GetFiles(Path.Combine(_folder, "config"), "*", SearchOption.AllDirectories).Single(), " ");
        Assert.Equal(1, VideoADAwardManager.getRandomPostVideoBox().Value);
        // Version 2 had been in use before, yet it is taken again, because the damaged copy no
        // longer counts as a version to beat.
        Offer(version: 2, coins: 25);
        Assert.Equal(25, Start());
    }
}
