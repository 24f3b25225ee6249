/*
 * Checks that what a run earns reaches the save exactly once, however the run ends: by quitting,
 * by a kill at the offer of a revival or by closing the window. Start plays in a World whose data
 * folder is a temporary one, and a second World on the same folder then stands for the next start
 * of the program and reads the save. Keeper.Finish is called before the folder is looked at,
 * unless the World is closed with Quit. The last test uses no save and checks which rights to a
 * region end its shortened preview.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

public sealed class RunResultTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;
    string Save => Path.Combine(_folder, "1_profile.sav");

    /// <summary>
    /// Runs after the test method has returned, when the Worlds it declared with using are already
    /// disposed.
    /// </summary>
    public void Dispose() => Directory.Delete(_folder, true);

    RunKit Start()
    {
        RunKit kit = new(coins: true);
        // The folder has to be set before LogIn, so that the profile works with the save in it.
        kit.World.DataFolder = _folder;
        GameProfile.SharedInstance.LogIn(RecordManager.Instance);
        return kit.Start();
    }

    [Fact]
    public void The_coins_and_score_of_a_run_are_saved_when_it_is_over()
    {
        using var kit = Start();
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal > 0);
        // Asks for a save in the middle of a run and gives it 60 ticks. No file may appear, as the
        // run's earnings are not settled yet.
        ZPPersistentData.Instance.SetPendingSerialize();
        kit.Tick(60);
        GameProfile.SharedInstance.Keeper!.Finish();
        Assert.False(File.Exists(Save));

        // Taken before quitting, as the figures that the save has to match.
        var (coins, score) = (kit.Game.Tally.Stats.CoinCountTotal, kit.Game.Tally.Stats.Score);
        kit.Game.QuitGame(inSave: true);
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        GameProfile.SharedInstance.Keeper!.Finish();

        using World next = new() { DataFolder = _folder };
        // The new World has replaced the one of the run, so this player comes from the save and
        // not from memory.
        var player = GameProfile.GetActiveUserData();
        Assert.Equal(
            (coins, coins, 1, score),
            (
                player.CoinCount,
                player.LifetimeCoins,
                player.GameStatsMgr.GetCumulativeStat(Type.TotalRuns),
                player.GameStatsMgr.GetCumulativeStat(Type.HighScore)
            )
        );
    }

    /// <summary>The program may be killed at that question. A player who goes on has the coins of before once.</summary>
    [Fact]
    public void A_run_is_saved_while_the_player_is_offered_a_revival()
    {
        using var kit = Start();
        GameProfile.GetActiveUserData().objectivesActive =
        [
            new()
            {
                ObjType = ObjectiveType.Runs,
                TimeType = ObjectiveTimeType.OverTime,
                StatValue = 5,
            },
            new()
            {
                ID = 1,
                ObjType = ObjectiveType.CollectCoins,
                TimeType = ObjectiveTimeType.LifeTime,
                StatValue = 100_000,
            },
        ];
        // The run began in Start with other objectives, so the new ones have to be announced to it
        // before coins are collected.
        kit.Game.Goals.Begin(GameProfile.GetActiveUserData());
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal > 0);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        // Saves twice at the same offer: the second save must not add the run's coins, run count
        // or objective progress on top of the first.
        for (int save = 0; save < 2; save++)
        {
            GameProfile.SharedInstance.Serialize();
            AssertKept(kit.Game.Tally.Stats);
        }
        // The run is counted in the save but not yet in the player in memory. Otherwise its coins
        // would come in a second time when the continued run ends.
        Assert.Equal(0, GameProfile.GetActiveUserData().CoinCount);

        kit.Game.ContinueGame();
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
        // Makes the final total differ from the one saved at the offer. With 12 coins then and 5
        // more now, 17 are due, not 29.
        kit.Game.Tally.AddCoinsToScore(5, ignoreMultiplier: true);
        kit.Game.QuitGame(inSave: true);
        kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
        AssertKept(kit.Game.Tally.LastGameStats);

        void AssertKept(GameStats run)
        {
            kit.Tick(2);
            GameProfile.SharedInstance.Keeper!.Finish();
            // The inner World takes the place of the run's one, so the block has to end before
            // Enter below makes the run's World current again and the game can go on.
            using (World next = new() { DataFolder = _folder })
            {
                var player = GameProfile.GetActiveUserData();
                var stats = player.GameStatsMgr;
                Assert.Equal(
                    (run.CoinCountTotal, run.CoinCountTotal, 1, 1, run.CoinCountTotal, run.Score),
                    (
                        player.CoinCount,
                        stats.GetCumulativeStat(Type.TotalCoinsCollected),
                        stats.GetCumulativeStat(Type.TotalRuns),
                        player.objectivesActive[0].EarnedStatValue,
                        player.objectivesActive[1].EarnedStatValue,
                        stats.GetCumulativeStat(Type.HighScore)
                    )
                );
            }
            kit.World.Enter();
        }
    }

    /// <summary>Chests are opened only at the end of a run: the next start opens those of a run that never came to it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Finds_of_a_run_count_once_also_when_the_game_is_killed_at_the_offer_of_a_revival(bool isKilled)
    {
        // Either the program stops at the offer, leaving the finds to the next start, or the run
        // goes on and ends normally. Both ways must lead to the same figures.
        using var kit = Start();
        OfferFinds();
        RegionChallengeData challenge = new()
        {
            ID = 7,
            StartDate = Time.UtcNow,
            EndDate = Time.UtcNow.AddDays(1),
            Scale = [new()],
        };
        ZPWorldInfo.RegionChallengeMgr.ActivateChallenge(challenge);
        GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        kit.Game.Challenge.Begin();
        DailyCollectablesManager.Instance.PrepareForRun();
        foreach (
            var find in (BonusItemType[])
                [BonusItemType.Collectable, BonusItemType.TokenCharacter, .. Enumerable.Repeat(BonusItemType.Totem, 5)]
        )
            kit.Game.Tally.NotifyItemPickedUp(find);
        kit.Runner.Dangers.Kill(DeathTypes.SceneryRock);
        kit.Until(() => kit.Screens.Open.Contains("IG_SaveMe"));
        kit.Tick(2);
        GameProfile.SharedInstance.Keeper!.Finish();
        if (!isKilled)
        {
            kit.Game.ContinueGame();
            kit.Until(() => kit.Game.ActiveGameState == kit.Game.RunningState);
            kit.Game.QuitGame(inSave: true);
            kit.Until(() => kit.Game.ActiveGameState == kit.Game.ReadyState);
            GameProfile.SharedInstance.Keeper!.Finish();
        }
        // The first start may have to open the chests, and then saves. The second shows that
        // chests already opened give nothing more.
        for (int start = 0; start < 2; start++)
        {
            using World next = new() { DataFolder = _folder };
            OfferFinds();
            // Their definitions come late.
            List<CollectableData> collectables = [.. CollectablesManager.Collectables];
            // Start-up is finished and ticked once with no collectables defined. The find must
            // wait for the definitions and not be lost.
            CollectablesManager.Collectables.Clear();
            GameProfile.SharedInstance.FinishInitialization();
            next.Tick();
            CollectablesManager.Collectables.AddRange(collectables);
            next.Tick();
            var player = GameProfile.GetActiveUserData();
            // Five totems count as 5 but complete one group, so the reward is 10 scrolls and not
            // 50.
            Assert.Equal(
                (1, 1, 5, 10, 1),
                (
                    player.GetCollectableFoundData(1)?.NumFound,
                    player.GetTokensForCharacter(31),
                    player.TotalTotemsCollectedInaDay,
                    player.ScrollCount,
                    player.RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(7)?.TotalRuns
                )
            );
            Assert.True(DailyCollectablesManager.Instance.CheckIfTotemBuffActivated());
            GameProfile.SharedInstance.Serialize();
            GameProfile.SharedInstance.Keeper!.Finish();
        }

        // Called again for each World, so the finds in the save meet the same definitions. There
        // is one collectable, one character with tokens and one totem, so a random choice has a
        // single outcome. The collectable and its category must name each other's ids, and the
        // totem's title matches the end of its resource path.
        static void OfferFinds()
        {
            ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken = 1;
            CollectablesManager.Collectables.Add(
                new()
                {
                    Id = 1,
                    CategoryId = 5,
                    RarityChance = 10,
                }
            );
            CollectablesManager.Categories.Add(
                new()
                {
                    Id = 5,
                    CollectableIdList = [1],
                    IsActiveCategory = true,
                }
            );
            CharacterManager.SharedInstance.Put(
                new()
                {
                    BundleInfo =
                    {
                        CharacterID = 31,
                        PurchaseCostType = CostType.Token,
                        Price = 5,
                        UnlockEnabled = true,
                    },
                }
            );
            ConfigData.Latest<ScrollsConfigdata>().IsEnabled = true;
            Resources.Put("Prefabs/DCTotem/A", SceneObject.Create("A"));
            var totems = ConfigData.Latest<DailyCollectablesConfigData>();
            (totems.IsEnabled, totems.ScrollReward) = (true, 10);
            totems.DCGroupList = [new() { buffDuration = 30, DCTotemList = [new() { totemTitle = "A" }] }];
        }
    }

    [Fact]
    public void A_run_is_saved_when_the_window_closes_in_its_middle()
    {
        using var kit = Start();
        kit.Game.Tally.AddGems(2, "PickUp");
        kit.Until(() => kit.Game.Tally.Stats.CoinCountTotal > 0);
        int coins = kit.Game.Tally.Stats.CoinCountTotal;
        // Quit has to save the unfinished run and complete the writing by itself, since nothing
        // waits for the keeper before the next World reads the folder.
        kit.World.Quit();
        using World next = new() { DataFolder = _folder };
        var player = GameProfile.GetActiveUserData();
        Assert.Equal((coins, 2, 1), (player.CoinCount, player.SpecialCurrencyCount, player.GameStatsMgr.GetCumulativeStat(Type.TotalRuns)));
    }

    [Fact]
    public void A_rank_reached_as_the_window_closes_is_announced_once_at_the_next_start()
    {
        using (var kit = Start())
        {
            var player = GameProfile.GetActiveUserData();
            // One objective is earned and the active one has reached its goal of 1, so counting it
            // on closing makes two, which is where rank 2 begins.
            player.objectivesEarned = [1];
            player.objectivesActive =
            [
                new()
                {
                    ID = 2,
                    StatValue = 1,
                    EarnedStatValue = 1,
                },
            ];
            kit.World.Quit();
        }
        // The first start shows the message, and the second expects null: with no dialog open the
        // whole chain of ?. gives null.
        foreach (string? news in (string?[])["已达到等级 2!\n+1,000 金币", null])
        {
            using World next = new() { DataFolder = _folder };
            var ui = SceneObject.Create("interface").Add<ZPUIManager>();
            ui.PushMenu("FE_Title");
            for (int i = 0; i < 3; i++)
                next.Tick();
            Assert.Equal(news, ui.ActiveDialog?.Object.AllBelow<Label>()[1].Text);
            // Saves that the message has been shown, on which the second start depends.
            next.Quit();
        }
    }

    [Theory]
    [InlineData("bought")]
    [InlineData("free days")]
    [InlineData("challenge")]
    public void Only_a_first_look_at_a_region_is_shortened(string right)
    {
        using RunKit kit = new();
        // A challenge in another region opens nothing here.
        Challenge(0);
        var regions = kit.Travel(static region => region.HasFreePreview = true);
        // IsType accepts the exact class only. The free preview is paced by ZPTrackPacing until
        // the player holds a right to region 4.
        Assert.IsType<ZPTrackPacing>(TrackSystem.TrackMgr.Pacing);
        if (right == "bought")
            regions.MarkRegionAsPurchased(4);
        else if (right == "challenge")
            Challenge(4);
        else
        {
            // The offer counts for the region through its product id and its key, both "4", and
            // through an enabled deal that costs nothing.
            StoreItemInfo offer = new(new() { ProductId = "4", ProductType = DealProductType.Region });
            offer.ItemDeals.Add(new() { IsEnabled = true, DealCostType = CostType.Free });
            ZPKorvexStoreManager.Instance.StoreItemsDict["4"] = offer;
        }
        // The right was granted after travelling, so the pacing has to be chosen anew when the run
        // starts.
        kit.Start();
        Assert.IsType<TrackPacing>(TrackSystem.TrackMgr.Pacing);

        static void Challenge(int region) =>
            ZPWorldInfo.RegionChallengeMgr.ActivateChallenge(
                new()
                {
                    Region = region,
                    StartDate = Time.UtcNow,
                    EndDate = Time.UtcNow.AddDays(1),
                    Scale = [new()],
                }
            );
    }
}
