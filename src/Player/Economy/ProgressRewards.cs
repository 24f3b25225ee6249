namespace Zephyrine;

/// <summary>What the chests of a run, completed objectives and a new rank pay.</summary>
public static class ProgressRewards
{
    /// <summary>Titles that are listed one by one; more are only counted.</summary>
    const int MaxObjectiveLines = 2;
    const int CoinsPerRank = 1000,
        GemsPerRank = 2;

    /// <summary>
    /// Opens the chests that lay on the road: each holds a collectable of the region or tokens of a character, and the last collectable
    /// of a category brings its hat. Tokens that lay there openly come with them.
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
            // Each chest takes two numbers, so that recorded tracks go on as they did.
            _ = random.Value;
            // Nobody finds more tokens than he can use.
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
        // Tokens and things come mixed, as they lay on the road.
        for (int last = finds.Count - 1; last > 0; last--)
        {
            int other = random.Range(0, finds.Count - 1);
            (finds[last], finds[other]) = (finds[other], finds[last]);
        }
        return RewardDataManager.AwardRewards(finds, player, "PostGameEndOfRunRewards", inPostGameReward: true);
    }

    /// <summary>Pays what the objectives and the rank that they brought are worth. Amounts of a kind are one reward; things go to their places unsaid.</summary>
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

    /// <summary>A find, or for a new player's first objective the power that waits for it.</summary>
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
        // Whoever has the power already had it for something else.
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

    /// <summary>The power that waits for an objective of new players; -1 when there is none.</summary>
    public static int GetPowerIDUnlockedByObjective(int objectiveId) =>
        PowerStore.Powers.Find(p => p.Unlock == UnlockType.FTUEObjective && p.UnlockValue == objectiveId)?.PowerID ?? -1;

    /// <summary>A power where one waits for the rank, else coins and gems by turns.</summary>
    public static (RewardType Type, int Value) GetRewardForLevel(int rank) =>
        PowerStore.Powers.Find(p => p.Unlock == UnlockType.Level && p.UnlockValue == rank) is { } power ? (RewardType.Power, power.PowerID)
        : rank % 2 == 0 ? (RewardType.Coins, (rank - 1) * CoinsPerRank)
        : (RewardType.Gems, (rank - 1) * GemsPerRank);
}
