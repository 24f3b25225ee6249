/*
 * Checks rewards outside the ordinary course of a run: character tokens, finds, substitutes for
 * things already owned, and the weekly feature. Configure feeds lines through PromoFile, while
 * OfferForTokens registers characters directly with the shared manager. The player belongs to the
 * World created just before him, so the order of the two fields matters.
 */
namespace Zephyrine.Tests;

/// <summary>What comes to a player beside his runs: finds, features of the week, gifts for coming back, offers.</summary>
public sealed class GiftTests : IDisposable
{
    /// <summary>
    /// A fixed seed makes the draws repeatable.
    /// </summary>
    readonly World _world = new() { Random = new(1) };
    readonly PlayerStats _player = GameProfile.GetActiveUserData();
    public void Dispose() => _world.Dispose();

    /// <summary>
    /// Written out and read back as a real configuration would be; a line that is refused fails the
    /// test here.
    /// </summary>
    static void Configure(params ConfigData[] lines) => Assert.True(new PromoFile().ProcessPromo(string.Join('\n', lines.Select(l => l.Serialize()))));

    static void OfferForTokens(params (int Id, int Tokens)[] characters)
    {
        foreach (var (id, tokens) in characters)
            CharacterManager.SharedInstance.AddOrReplaceBundleInfo(new()
            {
                CharacterID = id, PurchaseCostType = CostType.Token, Price = tokens, UnlockEnabled = true, BundleName = $"Char{id}", BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1, EditorResourceFolderName = $"C{id}",
            });
        // The bundles are registered first, and the character data is then rebuilt from them.
        CharacterManager.SharedInstance.RebuildCharacterDataWithPromoOverrides();
        SceneObject.Create("track").Add<TrackSystem>().Seed = 3;
    }

    /// <summary>Who is almost complete comes often; the cheapest has a start while it has no token at all.</summary>
    [Fact]
    public void Tokens_go_to_those_who_lack_few()
    {
        OfferForTokens((31, 10), (32, 4), (33, 20));
        // Nobody has a token yet. Character 32 is cheapest with 4, so it gets 100 + 3 * 500 =
        // 1600, the others 100.
        Assert.Equal([(31, 100), (32, 100 + 3 * 500), (33, 100)], TokenManager.GetCharacterTokens(_player).Select(t => (t.CharacterId, (int)t.Weight)));
        _player.GiveTokens(RewardType.TokenCharacter, 31, 9, "test");
        _player.GiveTokens(RewardType.TokenCharacter, 32, 4, "test");
        // Character 31 has 9 of 10 and lacks one, which weighs 5000. Character 32 is complete and
        // drops out, and its bonus does not pass to 33.
        Assert.Equal([(31, 5000), (33, 100)], TokenManager.GetCharacterTokens(_player).Select(t => (t.CharacterId, (int)t.Weight)));
        // The dictionary adds tokens that the player does not hold yet: 9 + 1 completes 31, so 33
        // alone remains.
        Assert.Equal([33], TokenManager.GetCharacterTokens(_player, new Dictionary<int, int> { [31] = 1 }).Select(t => t.CharacterId));
    }

    /// <summary>A run never brings more tokens than its player can use.</summary>
    [Fact]
    public void No_find_is_wasted()
    {
        OfferForTokens((31, 3));
        ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken = 0;
        CollectablesManager.Collectables.Add(new() { Id = 1, CategoryId = 5, RarityChance = 10 });
        CollectablesManager.Categories.Add(new() { Id = 5, CollectableIdList = [1], IsActiveCategory = true });
        // Character 31 lacks three tokens. Of five finds, three fill that gap and the other two
        // become artifacts.
        var finds = ProgressRewards.AwardFinds(_player, 0, 5);
        Assert.Equal((3, 2), (_player.GetTokensForCharacter(31), finds.Count(f => f.Type == RewardType.Artifact)));
    }

    [Fact]
    public void What_a_player_has_turns_into_something_else()
    {
        Configure(new DuplicateItemsRewardConfigData { DuplicateItemsList = [new() { ItemType = RewardType.Power, ItemValue = 7, DuplicateItemRewardList = [new() { Type = RewardType.Gems, Value = 4 }, new() { Type = RewardType.Coins, Value = 9 }] }] });
        _player.powersPurchased.Add(7);
        // The player owns power 7, so its two substitutes replace it and carry the 7 in ExtraData.
        // The plain gem keeps 0 there, and the gems add up to 4 + 1 = 5.
        var given = RewardDataManager.AwardRewards([new() { Type = RewardType.Power, Value = 7 }, new() { Type = RewardType.Gems, Value = 1 }], _player, "Test");
        Assert.Equal([(RewardType.Gems, 4, 7), (RewardType.Coins, 9, 7), (RewardType.Gems, 1, 0)], given.Select(r => (r.Type, r.Value, r.ExtraData)));
        Assert.Equal((5, 9), (_player.SpecialCurrencyCount, _player.CoinCount));
    }

    [Fact]
    public void A_feature_is_paid_once_when_its_last_video_is_watched()
    {
        Configure(new WeeklyRewardsConfigData { IsEnabled = true, FeaturedRewardsList = [new() { FeatureIndex = 3, NoOfAdsRequired = 2, RewardList = [new() { Type = RewardType.Coins, Value = 70 }] }] });
        // One video of the two required: claiming now pays nothing.
        WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        WeeklyFeaturedRewardManager.ClaimRewards();
        Assert.Equal(0, _player.CoinCount);
        // The first round reaches two videos and pays 70; the two further rounds must add nothing.
        for (int i = 0; i < 3; i++)
        {
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
            WeeklyFeaturedRewardManager.ClaimRewards();
        }
        Assert.Equal((70, false), (_player.CoinCount, WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable));
        // An end of the week that lies in the past makes the feature available again.
        _player.weeklyFeaturedRewardData.WeekEndDate = Time.LocalNow.AddDays(-1);
        Assert.True(WeeklyFeaturedRewardManager.IsWeeklyFeaturedRewardAvailable);
    }
}
