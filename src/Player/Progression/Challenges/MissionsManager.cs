namespace Zephyrine;

/// <summary>
/// Small tasks that each pay a key; a number of keys opens a chest. Each day new tasks replace the completed ones; the others stay.
/// </summary>
public static class MissionsManager
{
    public const string FileName = "Missions.txt";
    const string LogChannel = "MissionManager",
        ChestTitle = "Daily Quest Chest";

    /// <summary>What the chest contains beside a collectable: the least and the most, in steps of the last number.</summary>
    static readonly (RewardType Type, int Least, int Most, int Step)[] _chest =
    [
        (RewardType.Coins, 1500, 2500, 100),
        (RewardType.Gems, 4, 6, 1),
    ];

    static readonly PerGame<List<MissionData>> _missions = new(() => []);

    /// <summary>In the order of the shipped list.</summary>
    public static List<MissionData> Missions => _missions.Value;

    static MissionsConfigData Config => ConfigData.Latest<MissionsConfigData>();

    public static void LoadFile() => _missions.Value = ShippedList.Load<MissionData>(FileName, LogChannel);

    /// <summary>New players get missions together with the daily challenges.</summary>
    public static bool IsOpen => Missions.Count > 0 && NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true);

    public static List<MissionData> GetNonAwardedMissions(PlayerStats player, bool inRequireComplete) =>
        IsOpen ? player.MissionsActive.FindAll(m => !m.Awarded && m.IsComplete == inRequireComplete) : [];

    /// <summary>The missions, open ones first.</summary>
    public static List<MissionData> GetSortedMissionsList(PlayerStats player) =>
        [.. player.MissionsActive.Where(m => m.ID != ObjectiveProtoData.InvalidId).OrderBy(m => m.Awarded)];

    /// <summary>Whether all missions of today are done.</summary>
    public static bool AreMissionsComplete(PlayerStats player) =>
        player.MissionsActive.Count > 0
        && player.MissionsActive.TrueForAll(static m => m is { Awarded: true, ID: not ObjectiveProtoData.InvalidId });

    public static bool CanMissionsRefill(PlayerStats player) => player.LastMissionUpdateDateLocal < Time.Today;

    /// <summary>On a new day, replaces missions that were paid or that can no longer be done.</summary>
    /// <param name="force">Does so also before the day is over.</param>
    public static void RefillAwardedActiveMissions(PlayerStats player, bool force = false)
    {
        if (!IsOpen || !force && !CanMissionsRefill(player))
            return;
        var kept = player.MissionsActive.FindAll(m => !m.Awarded && m.ID != ObjectiveProtoData.InvalidId && m.IsPlayable);
        var unused = Missions.Where(m => m.IsPlayable && !player.MissionsActive.Exists(old => old.ID == m.ID)).ToArray();
        World.Current.Random.Shuffle(unused);
        player.MissionsActive = [.. kept.Concat(unused.Select(m => (MissionData)m.Copy())).Take(Config.MaxMissionCount)];
        // Not midnight, as for the daily challenges.
        player.LastMissionUpdateDateLocal = Time.Today.AddHours(8);
        GoalManager.FillCurrentGoals(player);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Gives the keys for missions that a run has completed.</summary>
    public static List<RewardData> AwardMissions(PlayerStats player, List<MissionData> completed)
    {
        List<RewardData> earned = [];
        foreach (var mission in completed)
        {
            var own = RewardDataManager.Unpack(mission.ObjectiveRewardData);
            int keys = mission.KeyRewardCount + own.Where(r => r.Type == RewardType.MissionKey).Sum(r => r.Value);
            List<RewardData> rewards =
            [
                .. own.Where(r =>
                    r.Type > RewardType.None && r.Type != RewardType.MissionKey && (RewardLook.IsThing(r.Type) || r.Value > 0)
                ),
            ];
            if (keys > 0)
                rewards.Insert(0, new() { Type = RewardType.MissionKey, Value = keys });
            foreach (var reward in rewards)
                (reward.Note, reward.AwardedFor) = ($"{mission.Title}\n{mission.DescriptionPreEarned}", RewardData.Reason.Mission);
            earned.AddRange(rewards);
            mission.Awarded = true;
            Reports.Send("Missions_Complete", ("MissionCompletedID", mission.ID));
        }
        return RewardDataManager.AwardRewards(earned, player, "MissonsCompletedReward", inPostGameReward: true);
    }

    // The chest

    public static int KeysRequired => Math.Max(1, Config.KeysRequiredToUnlockChest);

    public static int GetChestCount(PlayerStats player) => player.MissionKeyCount / KeysRequired;

    /// <summary>Takes the keys and gives the contents of the chest, in one save; false without enough keys.</summary>
    public static bool OpenChest(PlayerStats player)
    {
        if (player.MissionKeyCount < KeysRequired)
            return false;
        player.MissionKeyCount -= KeysRequired;
        Reports.Send("Missions_ChestOpen", ("MissionKeysLeft", player.MissionKeyCount));
        RewardDataManager.AwardAndShow(
            ChestTitle,
            [
                .. _chest.Select(c => new RewardData { Type = c.Type, Value = Draw(c.Least, c.Most, c.Step) }),
                new() { Type = RewardType.ArtifactRandom },
            ],
            "Mission",
            container: ContainerType.ChestGold
        );
        return true;
    }

    static int Draw(int least, int most, int step) => World.Current.Random.Next(least / step, most / step + 1) * step;
}
