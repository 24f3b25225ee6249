/*
 * Joins two copies of a player's progress with ResolveConflicts, on PlayerStats and on the whole
 * GameProfileData, and reads older save layouts with Read. The merge tests fill _mine and _theirs,
 * merge the second into the first and then look at the first. The flag inFileLocation decides the
 * rule for purse and streak: true for two copies of one device, false for copies of two devices.
 * Several tests merge the same save twice, because a merge that is repeated must add nothing. The
 * tests of older layouts build the JSON by hand and check what Read makes of it.
 */
using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine.Tests;

public sealed class SaveMergeTests : IDisposable
{
    /// <summary>
    /// Field initializers run in the order of the text, so the world exists before either
    /// PlayerStats is made.
    /// </summary>
    readonly World _world = new();
    /// <summary>
    /// Both have the player id 1, so a merge of whole profiles finds them to be the same player.
    /// </summary>
    readonly PlayerStats _mine = new(1),
        _theirs = new(1);

    public void Dispose() => _world.Dispose();

    /// <summary>
    /// With true the higher values win, 250 and 9. With false the own ones stay, 100 and 2, though
    /// the other save has more.
    /// </summary>
    [Theory]
    [InlineData(true, 250, 9)]
    [InlineData(false, 100, 2)]
    public void Merging_saves_takes_the_higher_purse_and_streak_only_between_copies_of_one_device(
        bool inFileLocation,
        int coins,
        int streak
    )
    {
        // The three currencies get the same amounts, so one expected number serves for all of
        // them.
        foreach (var money in (RewardType[])[RewardType.Coins, RewardType.Gems, RewardType.Scroll])
        {
            _mine.AwardCurrency(money, 100, "Test");
            _theirs.AwardCurrency(money, 250, "Test");
        }
        (_mine.CurrentDailyStreak, _theirs.CurrentDailyStreak) = (2, 9);
        // The merge reports true in both cases, also when the own purse and streak are kept.
        Assert.True(_mine.ResolveConflicts(_theirs, inFileLocation));
        Assert.Equal(
            (coins, coins, coins, streak),
            (_mine.CoinCount, _mine.SpecialCurrencyCount, _mine.ScrollCount, _mine.CurrentDailyStreak)
        );
    }

    [Fact]
    public void Merging_two_copies_of_one_device_keeps_progress_in_region_challenges()
    {
        // Only the other copy knows challenge 7, so it has to be added to a list that does not
        // have it yet.
        _theirs.RegionChallengePlayerDataMgr.PlayerProgressData.Add(new() { RegionChallengeId = 7 });
        _mine.ResolveConflicts(_theirs, inFileLocation: true);
        Assert.Equal(7, Assert.Single(_mine.RegionChallengePlayerDataMgr.PlayerProgressData).RegionChallengeId);
    }

    /// <summary>Only one purse counts, so what was bought on the other device is known by its receipts.</summary>
    [Fact]
    public void Merging_saves_adds_all_that_was_paid_for_on_the_other_device_once()
    {
        ConfigData.Latest<PotionsConfigData>().IsEnabled = true;
        // One coin of its own tells the two sources apart: 1 + 2 × 100 = 201 means that the own
        // purse was kept and both payments were added to it.
        _mine.AwardCurrency(RewardType.Coins, 1, "Test");
        for (int payment = 0; payment < 2; payment++)
            Receipt.Write(_theirs, () =>
            {
                // These awards run inside Receipt.Write, which is what makes them known as paid
                // for. Two payments give 200 coins, 20 gems, 10 scrolls and 4 potions.
                _theirs.AwardCurrency(RewardType.Coins, 100, "Test");
                _theirs.AwardCurrency(RewardType.Gems, 10, "Test");
                _theirs.AwardCurrency(RewardType.Scroll, 5, "Test");
                _theirs.UpdatePotionsCountOfType(EPotiontype.Mirage, 2);
            });
        // All but three gems were spent there.
        _theirs.RemoveCurrency(CostType.Special, 17, "Test");
        // The second pass stands for the same save arriving again. If its receipts were not
        // recognised, the coins would come to 401 instead of 201.
        for (int again = 0; again < 2; again++)
            _mine.ResolveConflicts(PlayerRecordTests.Copy(_theirs), inFileLocation: false);
        Assert.Equal(
            (201, 3, 10, 4),
            (_mine.CoinCount, _mine.SpecialCurrencyCount, _mine.ScrollCount, _mine.GetPotionCountOfType(EPotiontype.Mirage))
        );
    }

    [Fact]
    public void Merging_saves_does_not_open_a_refund_again_that_was_paid()
    {
        // The same case is still open here and already awarded there. The awarded state has to
        // win, or the player could be paid a second time.
        GameProfileData mine = new() { Support = { ["x"] = new() } },
            theirs = new() { Support = { ["x"] = new() { Awarded = true } } };
        mine.ResolveConflicts(theirs, inFileLocation: false);
        Assert.True(mine.Support["x"].Awarded);
    }

    [Fact]
    public void Merging_saves_keeps_everything_that_either_of_them_owns()
    {
        // Artifact 7 is a coin multiplier, and the expected list [1, 12] shows that it is not
        // taken over with the other purchases.
        ArtifactStore.Artifacts.Add(new() { id = 7, statType = StatType.CoinMultiplier });
        _mine.artifactsPurchased = [1];
        _theirs.artifactsPurchased = [7, 12, 1];
        _theirs.objectivesEarned = [4, 5];
        // Only the ownership of characters is merged. The power 5 that was chosen there for
        // character 0 does not arrive, as the expected -1 shows.
        _theirs.Characters = [new() { CharacterId = 0, CurrPowerId = 5 }, new() { CharacterId = 3 }];
        _theirs.CharacterAttachments.Add(new() { AttachmentId = 8 });
        _theirs.CharacterPets.Add(new() { PetId = 9 });
        _theirs.RegionTokens[4] = 30;
        // Both saves hold the buff for item 1, with different cost and uses. The merge leaves one
        // buff with the higher value of each, cost 120 and 3 uses, and does not take over the
        // powerup that only the other save has.
        _mine.buffs =
        [
            new()
            {
                buffType = BuffType.Artifact,
                itemID = 1,
                cost = 100,
                usesLeft = 3,
            },
        ];
        _theirs.buffs =
        [
            new()
            {
                buffType = BuffType.Artifact,
                itemID = 1,
                cost = 120,
                usesLeft = 1,
            },
            new() { buffType = BuffType.Powerup, itemID = 2 },
        ];
        _theirs.GameStatsMgr.UpdateStat(3, 1, Type.HighScore, 500);
        _theirs.GameStatsMgr.UpdateStat(3, 1, Type.TotalDistance, 700);
        // The progress of a lifetime goal is worked out again from the merged stats, so it is
        // expected at 700. The target of 9000 is far beyond that, and the goal stays in the active
        // list.
        _mine.objectivesActive = [new() { TimeType = ObjectiveTimeType.LifeTime, StatValue = 9000 }];
        // After two merges the region tokens are still 30 and the distance still 700. A merge that
        // added the values up would show 60 and 1400.
        for (int again = 0; again < 2; again++)
            _mine.ResolveConflicts(PlayerRecordTests.Copy(_theirs), inFileLocation: false);

        Assert.Equal([1, 12], _mine.artifactsPurchased);
        Assert.Equal([4, 5], _mine.objectivesEarned);
        // Character 0 appears once although it stands in the other save as well, and character 3
        // is added behind it.
        Assert.Equal([(0, -1), (3, -1)], _mine.Characters.Select(c => (c.CharacterId, c.CurrPowerId)));
        Assert.Equal([-1, 8], _mine.CharacterAttachments.Select(a => a.AttachmentId));
        Assert.Equal([-1, 9], _mine.CharacterPets.Select(p => p.PetId));
        Assert.Equal(30, _mine.GetTokensForRegion(4));
        Assert.Equal((120, 3), (_mine.buffs.Single().cost, _mine.buffs[0].usesLeft));
        Assert.Equal(
            (500, 700),
            (_mine.GameStatsMgr.GetCumulativeStat(Type.HighScore), Assert.Single(_mine.objectivesActive).EarnedStatValue)
        );
    }

    [Fact]
    public void Merging_saves_does_not_bring_spent_tokens_back()
    {
        (_mine.CharacterTokens, _mine.UsedCharacterTokens) = (new() { [2] = 3 }, new() { [1] = 5 });
        (_theirs.CharacterTokens, _theirs.UsedCharacterTokens) = (
            new()
            {
                [1] = 40,
                [2] = 30,
                [3] = 9,
            },
            new() { [1] = 8, [2] = 6 }
        );
        // A token count is taken over only for a character of whom this save has neither tokens
        // nor used ones. For 1 there are 5 used, so the 40 stay away; for 2 the own 3 remain
        // instead of 30; 3 is unknown here and gets 9.
        _mine.ResolveConflicts(_theirs, inFileLocation: false);
        // Of the used tokens the higher number counts for each character: 8 against 5 for
        // character 1, and 6 for character 2, who has no entry here.
        Assert.Equal(new() { [1] = 8, [2] = 6 }, _mine.UsedCharacterTokens);
        Assert.Equal(new() { [2] = 3, [3] = 9 }, _mine.CharacterTokens);
    }

    [Fact]
    public void Merging_saves_counts_each_find_for_a_goal_once()
    {
        ObjectiveProtoData total = new()
        {
            ObjType = ObjectiveType.CollectablesTotal,
            TimeType = ObjectiveTimeType.OverTime,
            StatValue = 9,
        };
        ObjectiveProtoData kinds = new()
        {
            ObjType = ObjectiveType.CollectablesUnique,
            TimeType = ObjectiveTimeType.OverTime,
            StatValue = 9,
        };
        // The goals are made the current ones before the merge, as finds are counted for goals
        // while the saves are joined.
        GoalManager.FillCurrentGoals(new() { objectivesActive = [total, kinds] });
        // This find has been rewarded once already. The merge raises NumFound to 3 but leaves
        // NumRewarded at 1, so the reward that was given is not forgotten.
        _mine.CollectablesFound =
        [
            new()
            {
                CollectableId = 40,
                NumFound = 1,
                NumRewarded = 1,
            },
        ];
        _theirs.CollectablesFound = [new() { CollectableId = 40, NumFound = 3 }, new() { CollectableId = 41, NumFound = 2 }];
        _mine.ResolveConflicts(_theirs, inFileLocation: false);
        // Find 41 is new to this save and waits in the pending list, while 40 is joined with its
        // entry at once.
        Assert.Equal(
            (3, 1, 41),
            (
                _mine.CollectablesFound.Single().NumFound,
                _mine.CollectablesFound[0].NumRewarded,
                _mine.PendingCollectablesFound.Single().CollectableId
            )
        );
        // Nothing has been counted as a new kind yet: 40 was known before, and 41 is still
        // pending.
        Assert.Equal((2, 0), (total.EarnedStatValue, kinds.EarnedStatValue));

        // Once a collectable is registered, the pending finds are worked off and 41 moves to the
        // found list. Merging the same save again must not queue it a second time.
        CollectablesManager.Collectables.Add(new());
        _mine.ProcessPendingCollectablesFound();
        _mine.ResolveConflicts(_theirs, inFileLocation: false);
        Assert.Equal((2, 0), (_mine.CollectablesFound.Count, _mine.PendingCollectablesFound.Count));
        // The total stays at 2 through the processing and the second merge. Only the goal for
        // different kinds rises, by one for 41.
        Assert.Equal((2, 1), (total.EarnedStatValue, kinds.EarnedStatValue));
    }

    [Fact]
    public void A_find_that_stands_twice_in_a_save_is_joined()
    {
        // Id 7 stands here twice, with 4 and with 1. The entries are joined by the higher number,
        // not by the sum of 5, and the joined one keeps the first place in the list.
        _mine.CollectablesFound =
        [
            new() { CollectableId = 7, NumFound = 4 },
            new() { CollectableId = 9 },
            new() { CollectableId = 7, NumFound = 1 },
        ];
        _mine.CleanUpCollectablesFoundList();
        Assert.Equal([(7, 4), (9, 0)], _mine.CollectablesFound.Select(f => (f.CollectableId, f.NumFound)));
    }

    [Fact]
    public void Merging_saves_decides_field_by_field()
    {
        // The fields are chosen so that one merge shows several rules at once: joined bits, a
        // status that follows from two others, the higher number, and a value that only one side
        // has.
        GameProfileData mine = new()
        {
            LeaderBoardPopupControl = 6,
            CurrentFTUEStatus = FTUEUserStatus.NewUserFTUE,
            DaysPlayed = 3,
            InstallDate = new(2024, 5, 1),
        };
        GameProfileData theirs = new()
        {
            LeaderBoardPopupControl = 1,
            CurrentFTUEStatus = FTUEUserStatus.ExistingUserFTUE,
            DaysPlayed = 9,
            HasSeenMapScreen = true,
            SoundVolume = 0,
            allRmb = 28,
            ZP1Data = "classic",
        };
        mine.Players = [_mine];
        // Player 1 stands second here, so players have to be matched by id and not by place.
        // Player 2 is unknown to the other profile and is added at its end.
        theirs.Players = [new(2), _theirs];
        _theirs.artifactsDiscovered = [3];
        mine.ResolveConflicts(theirs, inFileLocation: false);
        // 7 holds the bits of both 6 and 1. A new and an existing user give a completed one, and 9
        // days are more than 3. The sound volume stays this device's own 0.75 instead of the
        // other's 0, since it is a setting and no progress.
        Assert.Equal(
            (7, FTUEUserStatus.CompletedFTUE, 9, true, 0.75f, 28f, new(2024, 5, 1), "classic"),
            (
                mine.LeaderBoardPopupControl,
                mine.CurrentFTUEStatus,
                mine.DaysPlayed,
                mine.HasSeenMapScreen,
                mine.SoundVolume,
                mine.allRmb,
                mine.InstallDate,
                mine.ZP1Data
            )
        );
        Assert.Equal([1, 2], mine.Players.Select(p => p.playerId));
        // The object in _mine itself was merged into; it was not replaced by the other player's
        // object.
        Assert.Equal([3], _mine.artifactsDiscovered);
    }

    // Older layouts

    static GameProfileData Read(string players, string more = "")
    {
        // The text in more follows the closing bracket of the players, so it has to begin with a
        // comma or be empty.
        GameProfileData data = new();
        // Read gives null on success and a reason on failure, so a layout that is refused stops
        // the test here and not at some later value.
        Assert.Null(data.Read((Dict)Json.Read($$"""{"version":7,"Players":[{{players}}]{{more}}}""")!));
        return data;
    }

    [Fact]
    public void Saves_of_the_layout_before_keep_their_characters_purchases_and_records()
    {
        // Many oddities of old saves stand here together: a negative purse, an id as text and
        // again as number, and characters beside the players instead of inside them. Of those only
        // 2 is taken over, because 3 is not marked as unlocked, -1 is no character and 5 is no
        // record.
        var data = Read(
            """{"v":1,"coinCount":-20,"artifactsPurchased":["3",3,5],"bestScore":900,"lifetimeDistance":1000,"lifetimeDistance_Rook":300,"lifetimeCoins":70,"lpr":"Mine","Characters":[{"Version":1,"CharId":9}]}""",
            ""","Characters":[{"cid":2,"u":true,"pid":4},{"cid":3,"u":false,"pid":4},{"cid":-1,"u":true},5],"Q":2,"CCD":6"""
        );
        var player = data.Players[0];
        Assert.True(data.HasOldPlayers);
        Assert.Equal([(0, -1), (2, 4)], player.Characters.Select(c => (c.CharacterId, c.CurrPowerId)));
        Assert.Equal([3, 5], player.artifactsPurchased);
        // The purse of -20 becomes 0, the quality of 2 becomes 3, and the streak moves from the
        // profile's CCD into the player.
        Assert.Equal(
            (0, 70, "Mine", 3, 6),
            (player.CoinCount, player.LifetimeCoins, player.TakeNameOfLastRegion(), data.Quality, player.CurrentDailyStreak)
        );
        // The distance is split: of 1000 in all, 300 belong to Rook, and the remaining 700 are
        // kept as legacy stats.
        Assert.Equal(
            (900, 1000, 700),
            (
                player.GameStatsMgr.GetCumulativeStat(Type.HighScore),
                player.GameStatsMgr.GetCumulativeStat(Type.TotalDistance),
                player.GameStatsMgr.LegacyStats.GetStat(Type.TotalDistance)
            )
        );
        // Once read, the player is written in the newer layout.
        Assert.Equal(2, player.ToDict()["v"]);
    }

    [Fact]
    public void Weekly_challenges_of_older_saves_are_read_into_the_player()
    {
        // Each challenge lasts seven days and ends the given number of days from now, so -1 is
        // over since yesterday. The space between the last two braces is needed, because two in a
        // row would be taken for the end of an interpolation.
        string Old(string title, string kind, int days) =>
            $$"""{"T":"{{kind}}","SD":"{{DateTime.Now.AddDays(days - 7).ToBinary()}}","ED":"{{DateTime.Now.AddDays(days).ToBinary()}}","Data":{"Title":"{{title}}","DescriptionPre":"Name"} }""";
        var week = Read(
            """{"v":2}""",
            $""","Challenges":[{Old("past", "Weekly", -1)},{Old("Run\nfar", "Weekly", 2)},{Old("day", "Daily", 2)}]"""
        )
            .Players[0]
            .WeeklyChallengesActive;
        // Only the running weekly challenge is left; the past one and the daily one are dropped.
        // Title and description change places, and the line break in the old title becomes a
        // space.
        Assert.Equal(("Name", "Run far"), (Assert.Single(week).Title, week[0].DescriptionPreEarned));
    }

    [Fact]
    public void Player_records_without_a_version_keep_only_some_of_their_fields()
    {
        // Without "v" the coins are not read, but the mission keys are.
        var player = Read("""{"coinCount":50,"MKC":3}""").Players[0];
        Assert.Equal((0, 3, 1), (player.CoinCount, player.MissionKeyCount, player.Characters.Count));
    }

    /// <summary>
    /// A lone Q of 1 stays 1, QS goes before Q where both are present, and -1 means that nothing
    /// was saved.
    /// </summary>
    [Theory]
    [InlineData(""","Q":1""", 1)]
    [InlineData(""","Q":2,"QS":4""", 4)]
    [InlineData("", -1)]
    public void The_quality_setting_of_older_saves_keeps_its_meaning(string saved, int expected) =>
        Assert.Equal(expected, Read("", saved).Quality);
}
