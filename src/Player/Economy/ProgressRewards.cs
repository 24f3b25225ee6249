namespace Zephyrine;

/// <summary>The rewards for the chests of a run, for completed objectives and for a new rank.</summary>
public static class ProgressRewards
{
    /// <summary>Objectives whose titles are listed; of more, only the number is shown.</summary>
    const int MaxObjectiveLines = 2;
    const int CoinsPerRank = 1000,
        GemsPerRank = 2;

    /// <summary>
    /// Opens the chests of a run: each contains a collectable of the region or tokens of a character, and the last collectable of a
    /// category brings its hat. Tokens that the runner found outside chests are added.
    /// </summary>
    public static List<RewardData> AwardFinds(PlayerStats player, int region, int chests, int characterTokens = 0, int regionTokens = 0)
    {
        float shareOfThings = ConfigData.Latest<ChestDropRateConfigData>().EndGameChestArtifactVsToken;
        var random = RandomStream.OfTrack;
        List<RewardData> finds = [];
        Dictionary<int, int> tokens = [];
        for (int i = 0; i < chests; i++)
        {
            float draw = random.Value;
            // Each chest takes two random numbers, so that the order of draws, and with it recorded tracks, stays the same.
            _ = random.Value;
            // The player gets no more tokens than he can use.
            if (draw < shareOfThings || TokenManager.DetermineCharacterToken(player, 1, tokens) is not { } token)
                continue;
            tokens[token.SubValue] = tokens.GetValueOrDefault(token.SubValue) + 1;
            finds.Add(token);
        }
        finds.AddRange(
            player
                .AwardCollectables(region, chests - finds.Count, inWasCollectedInGame: true)
                .Select(id => new RewardData
                {
                    Type = RewardType.Artifact,
                    Value = id,
                    AwardedFor = RewardData.Reason.Pickup,
                })
        );
        for (int i = 0; i < characterTokens && TokenManager.DetermineCharacterToken(player, 1, tokens) is { } token; i++)
        {
            tokens[token.SubValue] = tokens.GetValueOrDefault(token.SubValue) + 1;
            finds.Add(token);
        }
        if (regionTokens > 0 && TokenManager.DetermineRegionToken(player, regionTokens) is { } shards)
            finds.Add(shards);
        // Mix tokens and collectables.
        for (int last = finds.Count - 1; last > 0; last--)
        {
            int other = random.Range(0, finds.Count - 1);
            (finds[last], finds[other]) = (finds[other], finds[last]);
        }
        return RewardDataManager.AwardRewards(finds, player, "PostGameEndOfRunRewards", inPostGameReward: true);
    }

    /// <summary>
    /// Gives the rewards for completed objectives and for the new rank. Amounts of one kind are returned as one reward; things are given
    /// without being listed.
    /// </summary>
    public static List<RewardData> AwardObjectives(PlayerStats player, List<ObjectiveProtoData> completed, int rankBefore)
    {
        List<RewardData> rewards = [];
        foreach (var objective in completed)
            AwardThing(player, objective);
        foreach (
            var kind in completed
                .Where(o =>
                    o.ObjectiveRewardData is { Type: RewardType.Coins or RewardType.Gems or RewardType.ScoreMultiplier, Value: > 0 }
                )
                .GroupBy(o => o.ObjectiveRewardData.Type)
        )
        {
            var reward = RewardDataManager.AwardRewards(
                [
                    new()
                    {
                        Type = kind.Key,
                        Value = kind.Sum(o => o.ObjectiveRewardData.Value),
                        AwardedFor = RewardData.Reason.Objective,
                    },
                ],
                player,
                "Objective",
                inPostGameReward: true
            )[0];
            reward.SubNote = Summarise([.. kind.Select(o => o.Title)]);
            if (kind.Key == RewardType.ScoreMultiplier)
                reward.SubNote += $"\n当前得分倍数为 x{GameProfile.GetScoreMultiplier()}\n";
            rewards.Add(reward);
        }
        int rank = player.GetCurrentRank();
        if (rank <= rankBefore)
            return rewards;
        player.RankNews = rank;
        if (AwardRank(player, rank) is { } ofRank)
            rewards.Add(ofRank);
        return rewards;
    }

    /// <summary>Gives a collectable, or the power that belongs to a new player's first objective.</summary>
    static void AwardThing(PlayerStats player, ObjectiveProtoData objective)
    {
        var (type, id) = (objective.ObjectiveRewardData.Type, objective.ObjectiveRewardData.Value);
        if (type == RewardType.Artifact)
            player.FoundCollectable(id);
        else if (type == RewardType.Power)
        {
            bool isFirst =
                objective.ID == 0 && GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort == UserCohort.NewPlayer;
            if (isFirst && !player.IsPowerPurchased(id) && GetPowerIDUnlockedByObjective(objective.ID) == id)
                player.AddPowerupToStats(id);
        }
        else
            KorvexAssert.Code(
                type is RewardType.Coins or RewardType.Gems or RewardType.ScoreMultiplier,
                "RewardType not handled from completed objective",
                KorvexAssert.Type.Always
            );
    }

    static string Summarise(List<string> titles) =>
        titles.Count > MaxObjectiveLines
            ? $"已完成 {titles[0]}\n和 {titles.Count - 1} 更多等级任务!"
            : string.Join('\n', titles.Select(title => "已完成 " + title));

    static RewardData? AwardRank(PlayerStats player, int rank)
    {
        var (type, value) = GetRewardForLevel(rank);
        // The player already has this power from elsewhere.
        if (type == RewardType.Power && player.IsPowerPurchased(value))
            return null;
        var reward = RewardDataManager.AwardRewards(
            [
                new()
                {
                    Type = type,
                    Value = value,
                    AwardedFor = RewardData.Reason.Level,
                },
            ],
            player,
            "LevelUp",
            inPostGameReward: true
        )[0];
        (reward.Title, reward.Note) = ("恭喜您!", $"已达到等级 {rank}!");
        if (type == RewardType.Power)
            reward.SubNote = $"解锁{PowerStore.PowerFromID(value)?.Title}!";
        return reward;
    }

    /// <summary>The power that belongs to an objective of new players; -1 when there is none.</summary>
    public static int GetPowerIDUnlockedByObjective(int objectiveId) =>
        PowerStore.Powers.Find(p => p.Unlock == UnlockType.FTUEObjective && p.UnlockValue == objectiveId)?.PowerID ?? -1;

    /// <summary>The reward for a rank: a power if one belongs to it, else coins and gems in turn.</summary>
    public static (RewardType Type, int Value) GetRewardForLevel(int rank) =>
        PowerStore.Powers.Find(p => p.Unlock == UnlockType.Level && p.UnlockValue == rank) is { } power ? (RewardType.Power, power.PowerID)
        : rank % 2 == 0 ? (RewardType.Coins, (rank - 1) * CoinsPerRank)
        : (RewardType.Gems, (rank - 1) * GemsPerRank);
}
