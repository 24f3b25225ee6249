namespace Zephyrine;

/// <summary>Merges two copies of one player: nothing earned in either is lost, and nothing counts twice.</summary>
public static class PlayerMerge
{
    /// <summary>
    /// Merges another copy into this one; false when it belongs to another player. The other copy must not be used any more.
    /// </summary>
    /// <param name="inFileLocation">The copy comes from this device, so balances and streaks count, too.</param>
    public static bool ResolveConflicts(this PlayerStats player, PlayerStats other, bool inFileLocation)
    {
        KorvexLog.Log(PlayerStats.LogChannel, "*** PlayerStats:ResolveConflicts");
        if (player.playerId != other.playerId)
        {
            KorvexLog.Warn(PlayerStats.LogChannel, "\tMismatched player Ids: {0} vs. {1} : ABORTING!", player.playerId, other.playerId);
            return false;
        }
        if (inFileLocation)
        {
            player.CoinCount = Math.Max(player.CoinCount, other.CoinCount);
            player.SpecialCurrencyCount = Math.Max(player.SpecialCurrencyCount, other.SpecialCurrencyCount);
            player.ScrollCount = Math.Max(player.ScrollCount, other.ScrollCount);
            player.CurrentDailyStreak = Math.Max(player.CurrentDailyStreak, other.CurrentDailyStreak);
            player.LongestDailyStreak = Math.Max(player.LongestDailyStreak, other.LongestDailyStreak);
            if (other.LastDailyChallengeCompletionDateLocal > player.LastDailyChallengeCompletionDateLocal)
                player.LastDailyChallengeCompletionDateLocal = other.LastDailyChallengeCompletionDateLocal;
            player.RegionChallengePlayerDataMgr.MergeWith(other.RegionChallengePlayerDataMgr);
            Receipt.TakeNew(player, other);
        }
        else
            Receipt.Join(player, other);
        player.MergeWith(other);
        player.GameStatsMgr.ResolveConflicts(other.GameStatsMgr);
        Join(
            player.buffs,
            other.buffs,
            theirs => theirs.buffType == BuffType.Artifact,
            b => (b.buffType, b.itemID),
            (mine, theirs) => mine.ResolveConflicts(theirs)
        );
        Join(player.Characters, other.Characters, _ => true, c => c.CharacterId, (_, _) => { });
        Join(player.CharacterAttachments, other.CharacterAttachments, _ => true, a => a.AttachmentId, (_, _) => { });
        Join(player.CharacterPets, other.CharacterPets, _ => true, p => p.PetId, (_, _) => { });
        player.ResolveTokenConflicts(other);
        // Not the coin doubler: it may have been taken back here, and must not return from another copy.
        int doubler = ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier)?.id ?? ArtifactProtoData.None;
        player.artifactsPurchased.AddRange(other.artifactsPurchased.Except(player.artifactsPurchased).Where(id => id != doubler));
        player.MergeFinds(other);
        RegionManager regions = new();
        regions.FromDict(player.Regions);
        regions.FromDict(other.Regions);
        player.Regions = regions.ToDict();

        // Copies of one device are merged during the start, before the definitions of objectives are read, which fills the list later.
        if (!inFileLocation)
        {
            player.objectivesActive.ForEach(objective => GoalManager.UpdateLifetime(player, objective));
            ObjectivesManager.FillActiveObjectives(player);
        }
        player.VerifyLevelRewards();
        return true;
    }

    static void Join<T, TId>(List<T> mine, List<T> others, Predicate<T> counts, Func<T, TId> id, Action<T, T> merge)
    {
        foreach (var theirs in others)
        {
            if (!counts(theirs))
                continue;
            if (mine.Find(m => Equals(id(m), id(theirs))) is { } known)
                merge(known, theirs);
            else
                mine.Add(theirs);
        }
    }

    static void ResolveTokenConflicts(this PlayerStats player, PlayerStats other)
    {
        Tokens(player.CharacterTokens, player.UsedCharacterTokens, other.CharacterTokens, other.UsedCharacterTokens);
        Tokens(player.RegionTokens, player.UsedRegionTokens, other.RegionTokens, other.UsedRegionTokens);

        static void Tokens(
            Dictionary<int, int> held,
            Dictionary<int, int> used,
            Dictionary<int, int> theirHeld,
            Dictionary<int, int> theirUsed
        )
        {
            foreach (var (id, count) in theirUsed)
                if (count >= 1)
                    used[id] = Math.Max(used.GetValueOrDefault(id), count);
            // Tokens that were spent in one copy must not return from the other.
            foreach (var (id, count) in theirHeld)
                if (count >= 1 && !used.ContainsKey(id))
                    held[id] = Math.Max(held.GetValueOrDefault(id), count);
        }
    }
}
