/*
 * Checks how the finds of the collection are defined, weighted, drawn and shown. Define sets the
 * configured rates and then sends a small set of finds, categories and a page through Write and
 * back through the parser, so that the tests also cover the text format. Its numbers are chosen
 * together: the expected weights, draws and categories below follow from them, and a change to one
 * find can alter several tests. The definitions are shared state, and calling Define again
 * replaces them while the player's finds remain.
 */
namespace Zephyrine.Tests;

public sealed class CollectableTests : BundleKit
{
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <param name="season">The second category is one of the season.</param>
    static void Define(bool season = false)
    {
        // The key is how often the player has the find already, the value a factor on its rarity.
        // Here an unknown find is a hundred times likelier than one found once.
        ConfigData.Latest<CollectablesDuplicateRarityOverrideConfigData>().NormalDuplicateRarities = new()
        {
            [0] = 100,
            [1] = 1,
            [2] = 0.01f,
        };
        ConfigData.Latest<CollectablesSystemDropRateOverrideConfigData>().SystemDropRates = new()
        {
            [DropRateTypes.Normal] = 30,
            [DropRateTypes.Special] = 60,
        };
        // Find 1 has no chance at all, 2 belongs to region 3, and 3 is alone in the category that
        // is active only in season. Each of them is thus ruled out of a normal draw for a
        // different reason.
        CollectablesManager.ProcessCollectablesDefinitionText(
            CollectablesManager.Write(
                [
                    new() { Id = 0, RarityChance = 5 },
                    new() { Id = 1, RarityChance = 0 },
                    new()
                    {
                        Id = 2,
                        RarityChance = 5,
                        CollectableRegionId = 3,
                    },
                    new()
                    {
                        Id = 3,
                        RarityChance = 5,
                        RarityChanceSpecial = 7,
                    },
                ],
                [
                    new()
                    {
                        Id = 0,
                        Name = "Tea",
                        CollectableIdList = [0, 1, 2],
                        AttachmentId = 4,
                    },
                    new()
                    {
                        Id = 1,
                        CollectableIdList = [3],
                        IsActiveCategory = season,
                        IsSeasonalCategory = season,
                        AttachmentId = 6,
                    },
                ],
                [
                    new()
                    {
                        // No category 8 exists, so reading the page has to drop it and keep the
                        // others in the order 1, 0.
                        ID = 0,
                        DisplayName = "Finds",
                        CategoryIds = [1, 8, 0],
                    },
                ]
            )
        );
    }

    [Fact]
    public void Finds_of_the_collection_are_defined_by_their_bundle()
    {
        Define();
        string text = CollectablesManager.Write(
            CollectablesManager.Collectables,
            CollectablesManager.Categories,
            CollectablesManager.Pages
        );
        // The text is written before the list is emptied. Emptying it makes the wait below depend
        // on the bundle and not on what Define left behind.
        CollectablesManager.Collectables.Clear();
        var info = ConfigData.Latest<CollectablesDefinitionBundleConfigData>().BundleInfo;
        (info.BundleName, info.BundleLocation) = ("collectablesdefinition", AssetBundleLocation.Shipped);
        Put("shipped", info, Pack(new TextAsset { Text = text }));
        CollectablesManager.Initialize();
        for (int i = 0; i < 5000 && CollectablesManager.Collectables.Count == 0; i++)
            Game.Tick();
        // Define gives no find a category id; it is derived from the id lists of the categories.
        // If nothing has come after 5000 ticks, the count of 4 fails here.
        Assert.Equal(
            (4, 1, 0),
            (
                CollectablesManager.Collectables.Count,
                CollectablesManager.GetCollectable(3)!.CategoryId,
                CollectablesManager.GetCollectable(2)!.CategoryId
            )
        );
        Assert.Equal([1, 0], CollectablesManager.Pages.Single().Categories.Select(c => c.Id));
        // Attachment 6 belongs to the category that is not active, so it cannot be unlocked, and
        // the search for the newest category passes over it to 0.
        Assert.Equal(
            (true, false, 0),
            (
                CollectablesManager.AttachmentUnlockIsAvailable(4),
                CollectablesManager.AttachmentUnlockIsAvailable(6),
                CollectablesManager.GetNewestActiveCategoryWithLockedAttachment()!.Id
            )
        );
        // The normal drop rate of 30 arrives as 30 in the profile and as the fraction 0.3 in the
        // chest configuration.
        Assert.Equal(
            (30, 0.3f),
            (
                GameProfile.SharedInstance.ProfileData.CollectableProbabilities.Single(),
                ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken
            )
        );
    }

    /// <summary>
    /// The weight is the rarity times the factor: 5 × 100 = 500 when new, 5 × 1 = 5 after one find.
    /// After two, 5 × 0.01 = 0.05 is raised to 1, so that the find can still come. Nine finds use
    /// the last factor of the table. A rarity of 0 stays 0 and is not raised.
    /// </summary>
    [Theory]
    [InlineData(0, 0, 500)]
    [InlineData(0, 1, 5)]
    [InlineData(0, 2, 1)]
    [InlineData(0, 9, 1)]
    [InlineData(1, 0, 0)]
    public void A_find_that_the_player_has_comes_seldom_again(int id, int found, int weight)
    {
        Define();
        for (int i = 0; i < found; i++)
            Player.FoundCollectable(id);
        Assert.Equal(weight, Player.GetCollectableRarityChance(CollectablesManager.GetCollectable(id)!, isSpecial: false));
    }

    [Fact]
    public void A_drawn_find_fits_the_region_and_the_season_and_is_a_missing_one_where_asked()
    {
        // A fixed seed makes the draws repeatable. Before anything is defined there is nothing to
        // draw, which is answered with -1.
        SceneObject.Create("track").Add<TrackSystem>().Seed = 3;
        Assert.Equal(-1, Player.AwardCollectable(0, inWasCollectedInGame: true));
        Define();
        Assert.Equal([0], Player.AwardCollectables(0, 20, inWasCollectedInGame: true).Distinct());
        // Region 3 adds its own find 2 to find 0, which belongs to no special region. Forty draws
        // give both the chance to appear.
        Assert.Equal([0, 2], Player.AwardCollectables(3, 40, inWasCollectedInGame: true).Distinct().Order());
        // Nobody can go there yet.
        Assert.Equal([0], Player.AwardCollectables(3, 20, inWasCollectedInGame: false).Distinct());
        Player.FoundCollectable(0);
        Player.FoundCollectable(1);
        // With 0 and 1 recorded as found, 2 is the missing one of category 0. Category 1 gives -1
        // although 3 has not been found, as it is not active.
        Assert.Equal(2, Player.GetRandomUniqueCollectableInCategory(0));
        Assert.Equal(-1, Player.GetRandomUniqueCollectableInCategory(1));

        // The second definition turns category 1 into an active one of the season. Find 3 is its
        // only member, so finding it leaves nothing to look for.
        Define(season: true);
        Assert.True(Player.HasUnfoundActiveSeasonalCollectables());
        Player.FoundCollectable(3);
        Assert.False(Player.HasUnfoundActiveSeasonalCollectables());
    }

    [Fact]
    public void Pictures_of_finds_stay_loaded_while_a_page_shows_them()
    {
        var atlases = CollectableAtlases.SharedInstance;
        CollectablesBundleInfo tea =
                new()
                {
                    ID = 2,
                    BundleName = "Tea",
                    BundleLocation = AssetBundleLocation.Shipped,
                    BundleVersion = 1,
                },
            lost =
                new()
                {
                    ID = 5,
                    BundleName = "Lost",
                    BundleLocation = AssetBundleLocation.Shipped,
                    BundleVersion = 1,
                };
        Put("shipped", tea, Pack(new SpriteAtlas { Sprites = [new() { Name = "pot" }] }));
        atlases.OnLoadingCompleted += (id, isPage) => Answers.Add($"{id} {isPage}");
        atlases.OnLoadingFailed += (id, _) => Answers.Add($"no {id}");
        // Each call counts as one user of the atlas, whether it is still loading or already there.
        // The three loads of tea therefore need three unloads: after two the picture can still be
        // found, after the third the atlas is gone.
        atlases.LoadAtlas(tea);
        atlases.LoadAtlas(tea);
        Assert.Equal("2 False", Await());
        atlases.LoadAtlas(tea);
        Assert.Equal("2 False", Await());
        atlases.UnloadAtlas(tea);
        atlases.UnloadAtlas(tea);
        Assert.NotNull(atlases.GetAtlas(tea)!.Find("pot"));
        atlases.UnloadAtlas(tea);
        Assert.Null(atlases.GetAtlas(tea));
        // No bundle was put in place for this one, so the failure is reported. Unloading it
        // afterwards must work without an error, since a page closes in the same way whether or
        // not its pictures came.
        atlases.LoadAtlas(lost, inIsPage: true);
        Assert.Equal("no 5", Await());
        atlases.UnloadAtlas(lost);
    }
}
