/*
 * Feeds configuration lines to PromoFile and checks what ConfigData.Latest then holds, or what the
 * journal was told. The lines have three parts, a number, a name and JSON, parted by semicolons.
 * Configuration and player are reached through static members, so each case runs in a World of its
 * own.
 */
using Engine;

namespace Zephyrine.Tests;

public sealed class LineForceTests : IDisposable
{
    readonly World _game = new();

    public void Dispose() => _game.Dispose();

    /// <summary>A later line that says nothing for this game changes nothing.</summary>
    [Fact]
    public void Earlier_lines_stay_in_force_where_later_ones_say_nothing()
    {
        // The second line of each pair is silent in another way: its key is missing, its list is
        // empty, or it has an empty list and a version bound of 99.0.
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

    /// <summary>However often the game meets it: its log is there to be read.</summary>
    [Fact]
    public void What_is_wrong_or_missing_is_told_once()
    {
        new PromoFile().ProcessPromo(
            """1;ProductData;{"PID":"pack","PT":"ContentPack","IE":true,"CT":"Coin","P":"5","C":[{"CT":"Coins","CV":3}],"Q":{"Coin":5}}"""
        );
        PromoReaders.Finish();
        int told = 0;
        // Listening starts after Finish, so messages from reading do not count. Five rounds of two
        // calls must add up to two messages, not ten.
        _game.Journal.Written += (severity, _) => told += severity >= Severity.Warning ? 1 : 0;
        for (int i = 0; i < 5; i++)
        {
            FeatureManager.IsFeatureEnabled("Unknown");
            ZPKorvexStoreManager.Instance.StoreItemsDict["pack"].GetRewards(GameProfile.GetActiveUserData());
        }
        Assert.Equal(2, told);
    }

    [Theory]
    [InlineData("""52;FeatureCoinSet;{"I":4,"R":7}"""), InlineData("""95;OfferWall;{"OWEDK":true,"WLDK":"none"}""")]
    public void A_line_whose_core_cannot_be_read_fails(string line)
    {
        // The values stay at -1 and false although the lines also hold a readable 4 and true: a
        // line that fails is not taken in part.
        Assert.False(new PromoFile().ProcessPromo(line));
        Assert.Equal(
            (-1, false),
            (ConfigData.Latest<FeaturedCoinSetConfigData>().CoinSetId, ConfigData.Latest<OfferWallConfigData>().IsEnabled)
        );
    }
}
