/*
 * Feeds configuration text to PromoFile and checks which line ConfigData.Latest then gives for
 * each kind, depending on later lines, on dates and on values that cannot be read. Two tests go on
 * to PromoReaders, which hands the configuration to the parts of the game, and check that one
 * fault neither stops the other parts nor floods the log. The World in the field supplies the
 * clock and the journal, and is built anew for each test.
 */
namespace Zephyrine.Tests;

public sealed class ConfigLineTests : IDisposable
{
    readonly World _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>A later line that says nothing for this game changes nothing.</summary>
    [Fact]
    public void A_configuration_line_stays_in_force_where_a_later_one_says_nothing()
    {
        // Each kind comes twice, first with a value and then with an empty one. The last line does
        // hold a key, but none that matters here, and still must not empty the list.
        new PromoFile().ProcessPromo(
            """
            6;CharacterDisplayOrder;{"DO":["2","0"]}
            6;CharacterDisplayOrder;{}
            99;DCMCharacters;{"DCCLK":[{"CIK":4,"CSCK":12.9}]}
            99;DCMCharacters;{"DCCLK":[]}
            40;StreakChests;{"S":[{"B":5,"ID":"Gold"}]}
            40;StreakChests;{"S":[],"MnAV":"99.0"}
            """
        );
        Assert.Equal([2, 0], ConfigData.Latest<CharacterDisplayOrderConfigData>().DisplayOrder);
        Assert.Single(ConfigData.Latest<DCCharacterConfigData>().charScrollCostList);
        Assert.Single(ConfigData.Latest<DailyChallengeStreakChestConfigData>().StreakToChestMap);
    }

    /// <summary>A line for the next feast must not end the present lines before the feast begins.</summary>
    [Fact]
    public void Configuration_lines_with_dates_count_on_their_own_days_only()
    {
        DateTime now = default,
            feast = new(2031, 5, 10),
            end = feast.AddDays(7);
        _game.Clock.Calendar = () => now;
        MerchandiseConfigData shirts = new(),
            coats = new();
        // The shirts have no start date and so hold from the beginning; the coats take over when
        // the feast starts and stay after its end.
        shirts.CurrMerchandiseData.URL = "shirts";
        (coats.CurrMerchandiseData.URL, coats.CurrMerchandiseData.StartDate) = ("coats", feast);
        // Both texts go through the same object, so the second one replaces the lines of the
        // first.
        PromoFile file = new();
        Read(
            new SocialWatchAdsConfigData { RewardTitle = "each week" },
            new SocialWatchAdsConfigData
            {
                RewardTitle = "feast",
                StartDate = feast,
                EndDate = end,
            },
            Gift(2, feast, end),
            Gift(1, feast.AddDays(-9), feast),
            shirts,
            coats
        );
        // Day -4 lies within gift 1, day 2 within the feast, and day 9 after its seven days. Both
        // gifts are over by then, and gift 1, the later line, answers.
        foreach (
            var told in ((int, string, int, string)[])
                [(-4, "each week", 1, "shirts"), (2, "feast", 2, "coats"), (9, "each week", 1, "coats")]
        )
        {
            now = DateTime.SpecifyKind(feast.AddDays(told.Item1), DateTimeKind.Utc);
            Assert.Equal(
                told,
                (
                    told.Item1,
                    ConfigData.Latest<SocialWatchAdsConfigData>().RewardTitle,
                    ConfigData.Latest<CrossPromoConfigData>().featureIndex,
                    ConfigData.Latest<MerchandiseConfigData>().CurrMerchandiseData.URL
                )
            );
        }
        // What a new text does not name any more does not come back.
        now = DateTime.SpecifyKind(feast.AddDays(-4), DateTimeKind.Utc);
        Read(Gift(2, feast, end));
        // Gift 2 has not begun on this day, yet it answers as the only one left. A 1 would mean
        // that a line of the first text had survived.
        Assert.Equal(2, ConfigData.Latest<CrossPromoConfigData>().featureIndex);

        // Sends the records through their own text form, so that writing and reading are tested
        // together.
        void Read(params ConfigData[] lines) => Assert.True(file.ProcessPromo(string.Join('\n', lines.Select(line => line.Serialize()))));

        static CrossPromoConfigData Gift(int number, DateTime from, DateTime to) =>
            new()
            {
                featureIndex = number,
                StartDate = from,
                EndDate = to,
            };
    }

    [Fact]
    public void A_part_of_the_game_that_fails_to_read_the_configuration_keeps_no_other_from_it()
    {
        // The missing table makes the reader of the finds throw, and the reader of the coin sets
        // comes after it.
        ConfigData.Latest<CollectablesSystemDropRateOverrideConfigData>().SystemDropRates = null!;
        var player = GameProfile.GetActiveUserData();
        // No coin set has this number, so it must change if the later reader still runs.
        player.PreferredCoinSetID = 77;
        PromoReaders.Finish();
        // The list of coin sets comes after that of finds, and has no such set.
        Assert.NotEqual(77, player.PreferredCoinSetID);
    }

    /// <summary>However often the game meets a fault, its log has to stay readable.</summary>
    [Fact]
    public void The_log_names_a_configuration_fault_only_once()
    {
        new PromoFile().ProcessPromo(
            """1;ProductData;{"PID":"pack","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Coins","CV":3}],"Q":{"Coin":5}}"""
        );
        PromoReaders.Finish();
        int told = 0;
        // Counting starts after the readers have finished, so that only faults met in the loop are
        // counted.
        _game.Journal.Written += (severity, _) => told += severity >= Severity.Warning ? 1 : 0;
        for (int i = 0; i < 5; i++)
        {
            FeatureManager.IsFeatureEnabled("Unknown");
            ZPKorvexStoreManager.Instance.StoreItemsDict["pack"].GetRewards(GameProfile.GetActiveUserData());
        }
        // Two different faults are met five times each, which makes two messages and not ten.
        Assert.Equal(2, told);
    }

    [Theory]
    [InlineData("""52;FeatureCoinSet;{"I":4,"R":7}"""), InlineData("""95;OfferWall;{"OWEDK":true,"WLDK":"none"}""")]
    public void A_configuration_line_without_a_readable_main_value_changes_nothing(string line)
    {
        // False means that no line of the text could be used. The second case even switches the
        // wall on, but is dropped as a whole.
        Assert.False(new PromoFile().ProcessPromo(line));
        Assert.Equal(
            (-1, false),
            (ConfigData.Latest<FeaturedCoinSetConfigData>().CoinSetId, ConfigData.Latest<OfferWallConfigData>().IsEnabled)
        );
    }
}
