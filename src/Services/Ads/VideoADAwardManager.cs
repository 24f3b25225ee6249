namespace Zephyrine;

/// <summary>
/// The contents of gift boxes behind videos. The publisher has a table for the first box of a day, one for the second, and one for all
/// later; missing ones are replaced by the game's own.
/// </summary>
public static class VideoADAwardManager
{
    const string OpenedKey = "openedBoxTables",
        OpenedDayKey = "openedBoxTablesDay";

    /// <summary>Coins and the weight of each amount: for the first box of a day, and for all others.</summary>
    internal static readonly ConfigPostBoxVideo[] BoxDatas =
        [Coins(5000, 8), Coins(8000, 6), Coins(15000, 5), Coins(18000, 4), Coins(20000, 3), Coins(30000, 2), Coins(50000, 0.5f)],
        PropModeBoxDatas = [Coins(1000, 3), Coins(5000, 2), Coins(10000, 1)];

    static ConfigPostBoxVideo Coins(int count, float weight) =>
        new()
        {
            CostType = "Coin",
            Count = count,
            Weight = weight,
        };

    /// <summary>Opens the next box of the day.</summary>
    public static RewardData getRandomPostVideoBox()
    {
        var settings = World.Current.Settings;
        int opened = settings.Int(OpenedDayKey) == ServerTimeManager.Today ? settings.Int(OpenedKey) : 0;
        settings.Set(OpenedDayKey, ServerTimeManager.Today);
        settings.Set(OpenedKey, opened + 1);
        return Draw(TableOf(opened)) ?? Draw(opened == 0 ? BoxDatas : PropModeBoxDatas)!;
    }

    /// <summary>The table of a box; a later box without one has that of the first.</summary>
    /// <param name="opened">Boxes that were opened before on that day.</param>
    internal static List<ConfigPostBoxVideo> TableOf(int opened)
    {
        var first = ConfigManager.Datas(ConfigManager.VideoBoxes, ConfigData.Latest<PublisherConfigData>().VideoBoxes);
        return ConfigManager.Datas(ConfigManager.BoxTables[Math.Min(opened, ConfigManager.BoxTables.Length - 1)], first);
    }

    /// <summary>Null when the table gives nothing.</summary>
    internal static RewardData? Draw(IEnumerable<ConfigPostBoxVideo> datas)
    {
        var rows = datas.Where(static row => row.Weight > 0).ToList();
        var drawn = WeightedDraw.Pick(
            rows,
            static row => row.Weight,
            World.Current.Random.NextDouble() * rows.Sum(static row => row.Weight)
        );
        return drawn is null ? null : Goods.Read(drawn.CostType, Math.Max(drawn.Count, drawn.Value), drawn.Param);
    }
}
