/*
 * Maps each supported objective type to one function that counts it in the current run, one that
 * counts it in the player's saved statistics, and the words and icon shown with it. GoalManager
 * finds the entry through Of and calls InRun or Lifetime, where a null function means that this
 * source cannot count the goal. GoalTexts takes its wording from SuffixOf, and
 * ObjectiveProtoData.FromDict calls FindFault to report goals whose time type needs a function
 * that the table lacks. The functions keep no counts of their own, but read the run, the player or
 * the game's managers at each call.
 */
using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>
/// The source of each kind of goal: what it counts in a run and in the player's statistics, and the words behind the number. Things that
/// happen outside runs are reported to <see cref="GoalManager.UpdateStatValueByType"/>.
/// </summary>
static class GoalKinds
{
    /// <param name="Suffix">The words behind the number.</param>
    public readonly record struct Kind(
        Func<GameStats, ObjectiveProtoData, int>? InRun,
        Func<PlayerStats, ObjectiveProtoData, int>? Lifetime,
        string Suffix,
        string Icon = "Trophy"
    );

    /// <summary>
    /// Null matters here: GoalManager turns a missing InRun into -1 and, for lifetime goals, adds
    /// the run's value only where InRun exists. SoldArtifacts has neither function, so it can only
    /// grow by amounts passed to UpdateStatValueByType. Entries are set by index, so a repeated key
    /// would replace the earlier entry without an error.
    /// </summary>
    static readonly Dictionary<ObjectiveType, Kind> _kinds = new()
    {
        [ObjectiveType.CollectCoins] = new((run, _) => run.CoinCountTotal, Total(Stat.TotalCoinsCollected), "枚金币", "Icon_Chal_Collect"),
        [ObjectiveType.Distance] = new((run, _) => (int)run.DistanceTraveled, Distance, "米", "running_man"),
        [ObjectiveType.Runs] = new(
            null,
            (player, goal) => player.GameStatsMgr.GetCumulativeRegionStat(goal.ObjectiveRegionId, Stat.TotalRuns),
            "次奔跑",
            "running_man"
        ),
        [ObjectiveType.Score] = new((run, _) => run.Score, Total(Stat.HighScore), "点", "powerup_score_bonus"),
        [ObjectiveType.CollectPowerups] = new((run, _) => run.PowerupsCollectedThisRun, null, "个技能", "Magnet"),
        [ObjectiveType.CollectSpecialCurrency] = new((run, _) => run.GemCountTotal, Total(Stat.TotalGemsCollected), "个钻石", "Icon_Gem"),
        [ObjectiveType.HeadStarts] = new(
            (run, _) => run.HeadStartsThisRun + run.MegaHeadStartsThisRun,
            (player, _) =>
                player.GameStatsMgr.GetCumulativeStat(Stat.TotalHeadStartsUsed)
                + player.GameStatsMgr.GetCumulativeStat(Stat.TotalMegaHeadStartsUsed),
            "次暴走"
        ),
        [ObjectiveType.Resurrects] = new((run, _) => run.ResurrectsThisRun, null, "次复活", "Heart"),
        [ObjectiveType.UnlockPowerups] = new(null, (player, _) => player.powersPurchased.Count, "个技能解锁", "Bolt"),
        [ObjectiveType.UnlockArtifacts] = new(null, (player, _) => player.artifactsPurchased.Count, "级", "Person"),
        [ObjectiveType.UnlockCharacters] = new(
            null,
            (player, _) => CharacterManager.GetCharacterDataList().Count(c => player.IsCharacterPurchased(c.CharacterId)),
            "位角色"
        ),
        [ObjectiveType.UnlockCostumes] = new(null, (player, _) => player.GetTotalUnlockedOutfitsLifetime(), "件服装解锁"),
        [ObjectiveType.SoldArtifacts] = new(null, null, "件收集物兑换"),
        [ObjectiveType.UsedPowerMeter] = new((run, _) => run.PowerMetersUsedThisRun, null, "个技能已使用", "BoltBadge"),
        [ObjectiveType.DailyChallengesTotal] = new(
            null,
            (player, goal) => player.HasCompletedDailyChallengeToday() ? DaysInARow(player, goal) : 0,
            "每日挑战",
            "Star"
        ),
        [ObjectiveType.DailyChallengesConsecutive] = new(null, DaysInARow, "连续每日挑战"),
        [ObjectiveType.WeeklyChallengesTotal] = new(
            null,
            (player, _) => player.WeeklyChallengesActive.Exists(c => c.IsComplete) ? 1 : 0,
            "每周挑战",
            "Calendar"
        ),
        [ObjectiveType.WeeklyChallengesAllTotal] = new(
            null,
            (player, _) => player.WeeklyChallengesActive.TrueForAll(c => c.IsComplete) ? 1 : 0,
            "每周挑战集"
        ),
        [ObjectiveType.CollectablesTotal] = new(
            null,
            (player, _) => player.CollectablesFound.Sum(f => f.NumFound),
            "个收集物",
            "General_Relic"
        ),
        [ObjectiveType.CollectablesUnique] = new(null, (player, _) => player.CollectablesFound.Count, "个收集物"),
        [ObjectiveType.NumHats] = new(null, (player, _) => player.GetNumAttachmentsUnlocked(), "顶帽子解锁", "hat"),
        [ObjectiveType.RegionChallenges] = new(null, (player, _) => player.RegionChallengesCompeted, "个黄金挑战完成"),
        [ObjectiveType.Zone_Exit] = new((run, goal) => run.ZoneExitCounts.GetValueOrDefault(goal.ObjectiveZoneId), null, ""),
        [ObjectiveType.UnlockRegions] = new(null, (_, _) => WorldInfo.RegionMgr.GetPurchasedRegionCount(), "张地图解锁"),
        [ObjectiveType.RegionChallengesTopTierCompleted] = new(null, (player, _) => player.RegionChallengesTopTier, "次获得的最高奖项"),
        [ObjectiveType.CollectablesUniqueCat] = new(
            null,
            (player, goal) => player.GetNumUniqueCollectablesFoundInCategory(goal.CostumeOrCollectableCatId),
            ""
        ),
        [ObjectiveType.CollectCharacterTokens] = new(null, (player, _) => player.GetLifetimeCharacterTokens(), "个碎片"),
        [ObjectiveType.CollectRegionTokens] = new(null, (player, _) => player.GetLifetimeRegionTokens(), "个碎片"),
        [ObjectiveType.CollectTokens] = new(null, (player, _) => player.GetLifetimeTokens(), "个碎片", "Token"),
        [ObjectiveType.CollectTokensSet] = new(null, (player, _) => player.CompletedTokenSetCount(), "个碎片"),
        [ObjectiveType.CollectCharacterTokensSet] = new(null, (player, _) => player.CompletedTokenSetCount(), "套碎片"),
        [ObjectiveType.Stumbles] = new((run, _) => run.StumblesThisRun, Total(Stat.TotalStumbles), "次绊倒", "New"),
        [ObjectiveType.Jumps] = new((run, _) => run.JumpsThisRun, null, "次跳跃", "arrowUp"),
        [ObjectiveType.Ducks] = new((run, _) => run.DucksThisRun, null, "次滑动", "arrowDown"),
    };

    /// <summary>
    /// Includes types whose functions are both null, so being listed does not mean that a run or
    /// the statistics can count the type.
    /// </summary>
    public static IEnumerable<ObjectiveType> All => _kinds.Keys;

    /// <summary>
    /// Stands in for types without an entry. The default of the struct would not do, because it
    /// leaves Suffix and Icon null instead of "" and "Trophy".
    /// </summary>
    static readonly Kind _unknown = new(null, null, "");

    /// <summary>
    /// Does not throw for a type without an entry; callers then see null functions, just as for a
    /// known type that nothing counts.
    /// </summary>
    public static Kind Of(ObjectiveProtoData goal) => _kinds.GetValueOrDefault(goal.ObjType, _unknown);

    /// <summary>Why a goal cannot be reached by any player; null when it can.</summary>
    public static string? FindFault(ObjectiveProtoData goal)
    {
        var kind = Of(goal);
        // The missing entry is tested first, because the fallback has two null functions and would
        // otherwise be reported as a gap in one of them. Other time types need only an entry,
        // since their progress is added to the earned value. CollectPowerups, for example, passes
        // with PerRun but fails with LifeTime.
        string? missing =
            !_kinds.ContainsKey(goal.ObjType) ? "nothing counts it"
            : goal.TimeType == ObjectiveTimeType.PerRun && kind.InRun is null ? "runs do not count it"
            : goal.TimeType == ObjectiveTimeType.LifeTime && kind.Lifetime is null ? "there is no count of a player's whole life"
            : null;
        // FromDict only warns with this text and still returns true, so a faulty goal is loaded
        // all the same.
        return missing is null
            ? null
            : $"goal {goal.ID} '{goal.Title}' asks for {goal.ObjType}, but {missing}: add that to {nameof(GoalKinds)}";
    }

    /// <summary>The words behind the number. Goals for a certain power, zone or category name it.</summary>
    public static string SuffixOf(ObjectiveProtoData goal) =>
        goal.ObjType switch
        {
            ObjectiveType.UsedPowerMeter when PowerStore.PowerFromID(goal.ObjectivePowerId) is { } power => $"{power.Title} 技能已使用个",
            ObjectiveType.Zone_Exit when NameOfZone(goal) is { Length: > 0 } zone => $"{zone} 幸存下来",
            ObjectiveType.CollectablesUniqueCat
                when CollectablesManager.GetCollectableCategory(goal.CostumeOrCollectableCatId) is { } category =>
                $"\"{category.DisplayName}\" 收集物",
            _ => Strings.Say(Of(goal).Suffix),
        };

    /// <summary>
    /// Gives null when the region or zone is not found. SuffixOf treats null and an empty name
    /// alike, and falls back to the table's suffix.
    /// </summary>
    static string? NameOfZone(ObjectiveProtoData goal)
    {
        // A null region ends the whole chain early, so it takes the same way out as a zone that is
        // null.
        if (
            WorldInfo.RegionMgr.GetRegionBundleInfoByID(goal.ObjectiveRegionId)?.ZoneBundles.Find(z => z.ZoneID == goal.ObjectiveZoneId)
            is not { } zone
        )
            return null;
        // An empty display name falls back to the plain name with only its first letter in upper
        // case, so "RUINS" becomes "Ruins". The length check protects plain[0]; if both names are
        // empty, the result is empty too.
        string name = zone is { DisplayName: "", Name: { Length: > 0 } plain }
            ? char.ToUpperInvariant(plain[0]) + plain[1..].ToLowerInvariant()
            : zone.DisplayName;
        // Drops one final lower-case "s", so "Ruins" is shown as "Ruin".
        return name.EndsWith('s') ? name[..^1] : name;
    }

    /// <summary>
    /// Builds the function once for the table, but the statistic is read at each call. The goal is
    /// ignored, so its region or character does not narrow the number.
    /// </summary>
    static Func<PlayerStats, ObjectiveProtoData, int> Total(Stat stat) => (player, _) => player.GameStatsMgr.GetCumulativeStat(stat);

    /// <summary>
    /// The unused goal parameter lets the method itself serve as a Lifetime function.
    /// </summary>
    static int DaysInARow(PlayerStats player, ObjectiveProtoData goal)
    {
        // Must come before the read, so that a reset made here shows in the returned value. Asking
        // for the count is therefore not a plain read.
        player.CheckForDailyStreakReset();
        return player.CurrentDailyStreak;
    }

    /// <summary>The distance of one character, in one outfit or all of them, or of all characters.</summary>
    static int Distance(PlayerStats player, ObjectiveProtoData goal)
    {
        // This field holds a collectable category for other kinds of goal, but here it is a
        // character or outfit; -1 means all characters.
        int id = goal.CostumeOrCollectableCatId;
        if (id == ObjectiveProtoData.InvalidId)
            return player.GameStatsMgr.GetCumulativeStat(Stat.TotalDistance);
        // With UseAsCharacter, the id's own distance is joined by that of each entry that names it
        // as parent: 100 for the character and 40 and 60 for two outfits give 200, against 100
        // without the flag. An entry that named itself as parent would count twice.
        return !goal.UseAsCharacter
            ? Of(id)
            : Of(id) + CharacterManager.GetCharacterDataList().Where(c => c.ParentID == id).Sum(c => Of(c.CharacterId));

        // Hides the outer Of within this method, so Of takes a character id here and not a goal.
        int Of(int character) => player.GameStatsMgr.GetStatForCharacter(character, Stat.TotalDistance);
    }
}
