namespace Zephyrine;

/// <summary>
/// A challenge in one region for a limited time, with rules of its own. A number that runs count leads the player from tier to tier, and
/// each tier has a reward. Players know it as a global challenge.
/// </summary>
public sealed class RegionChallengeData : Record
{
    public const int InvalidID = -1;
    public const string LogChannel = "RegionChallengeData";
    const string LegacyRegionKey = "R",
        RegionKey = "CR",
        RequirementsKey = "SR",
        DefaultNag = "不要错过最新的全球挑战, {0}";
    const string DefaultDaily = "不要失去你的进度！继续玩{0}以赢得最高奖金！",
        DefaultEndsIn = "仅剩 {0} 即可完成 {1}！!",
        DefaultNewChallenge = "玩新的{0}就有机会赢得最高奖金！";

    /// <summary>Older versions of the game cannot play any challenge.</summary>
    static readonly ApplicationVersionInfo _minRequiredVersion = new(1, 28);

    /// <summary>The colours of the challenge's screens and banners.</summary>
    public sealed class UIColorData : Record
    {
        [Key("GT", Always = true, Warning = "Failed to read color! Gradient Top Color")]
        public Color GradientTop = Color.Black;

        [Key("GB", Always = true, Warning = "Failed to read color! Gradient Bottom Color")]
        public Color GradientBottom = Color.Black;

        [Key("TI", Always = true, Warning = "Failed to read color! Title Inside")]
        public Color TitleInside = Color.Black;

        [Key("TO", Always = true, Warning = "Failed to read color! Title Outline")]
        public Color TitleOutline = Color.Black;

        [Key("TT", Always = true, Warning = "Failed to read color! Tier Title")]
        public Color TierTitle = Color.Black;

        [Key("TB", Always = true, Warning = "Failed to read color! Tier Background")]
        public Color TierBackground = Color.Black;

        [Key("TTA", Always = true, Warning = "Failed to read color! Tick and Tier Arm")]
        public Color TickAndTierArm = Color.Black;

        [Key("BG", Always = true, Warning = "Failed to read color! HUD Banner")]
        public Color GoalBanner = Color.Black;

        [Key("BM", Always = true, Warning = "Failed to read color! Coming Soon Banner")]
        public Color MenuBanner = Color.Black;
    }

    [Key("ID", Always = true, Default = 0, Warning = "RegionChallenge does NOT contain an ID!!!")]
    public long ID = InvalidID;

    /// <summary>A higher version replaces the same challenge.</summary>
    [Key("V", Always = true, Warning = "RegionChallenge does NOT contain a version number!!!")]
    public int Version;

    [Key(RegionKey, Always = true, Warning = "RegionChallenge does NOT contain the Region!!!")]
    public int Region;

    [Key("T", Always = true, Warning = "RegionChallenge does NOT contain the Title!!!")]
    public string Title = "";

    [Key("S", Always = true, Warning = "RegionChallenge does NOT contain the Subtitle!!!")]
    public string Subtitle = "";

    [Key("DK", Always = true)]
    public DateTimeKind DateKind = DateTimeKind.Utc;

    // All dates are true moments in UTC, whatever clock the challenge names.
    [Key("SD", Always = true, Date = DateForm.LocalSeconds, Warning = "RegionChallenge does NOT contain a start date!")]
    public DateTime StartDate;

    [Key("PTD", Always = true, Date = DateForm.LocalSeconds, Warning = "RegionChallenge does NOT contain a timer date!")]
    public DateTime PreviewTimerDate;

    /// <summary>Exactly at this moment the challenge is still open, and also over.</summary>
    [Key("ED", Always = true, Date = DateForm.LocalSeconds, Warning = "RegionChallenge does NOT contain an end date!")]
    public DateTime EndDate;

    /// <summary>Whether the best run counts, or all runs together.</summary>
    [Key("ODTT", Always = true, Warning = "RegionChallenge does NOT contain time type")]
    public ObjectiveTimeType TimeType = ObjectiveTimeType.OverTime;

    [Key("ODFT", Always = true, Warning = "RegionChallenge does NOT contain filter type")]
    public ObjectiveFilterType FilterType;

    [Key("ODT", Always = true, Warning = "RegionChallenge does NOT contain challenge type")]
    public ObjectiveType StatType = ObjectiveType.Score;

    /// <summary>The rewards of each tier; the first tier is for taking part.</summary>
    [Key("TR", Always = true)]
    public List<RewardSet> TierRewards = [];

    [Key("STT", Always = true, Warning = "RegionChallenge does NOT contain start tier title")]
    public string StartTierTitle = "";

    [Key("STD", Always = true, Warning = "RegionChallenge does NOT contain start tier description")]
    public string StartTierDescription = "";

    /// <summary>The goals, which may change while the challenge runs.</summary>
    [Key("SO", Always = true)]
    public List<RegionChallengeScale> Scale = [];

    /// <summary>Whether each tier is paid right after the run that reached it; otherwise only the highest one is, at the end.</summary>
    [Key("IR")]
    public bool InstantRewards;

    /// <summary>Whether the goals grow with the player's multiplier.</summary>
    [Key("GROWS")]
    public bool GrowsWithMultiplier;

    [Key("UI", Always = true)]
    public UIColorData UIColors = new();

    [Key("GRS", Always = true)]
    public GameRunnerSettings GameSettings = new();

    [Key(RequirementsKey, Always = true)]
    public KorvexSystemRequirements SystemRequirements = new();

    /// <summary>The pacing of its runs; if empty, the region's own is used.</summary>
    [Key("P", Always = true, Warning = "RegionChallenge does NOT contain the Pacing!!!")]
    public Dict RawPacing = [];

    // The challenge's own text for the reminder; if empty, the game's is used.
    [Key("LNMD")]
    public string LocNotMsgDaily = "";

    [Key("LNME")]
    public string LocNotMsgEndsIn = "";

    [Key("LNMF")]
    public string LocNotMsgFallingBehind = "";

    [Key("LNMC")]
    public string LocNotMsgCollectReward = "";

    [Key("LNMN")]
    public string LocNotMsgNewChallenge = "";

    [Key("LNMNPR")]
    public string LocNotMsgNonPlayerReminder = "";

    /// <summary>Seconds until a reminder, for players who have taken part and for others.</summary>
    [Key("LNCRP")]
    public int LocNotCfgSecondsToRemindPlayer = 86400;

    [Key("LNCRNP")]
    public int LocNotCfgSecondsToRemindNonPlayer = 86400;

    [Key("LNCAE")]
    public int LocNotCfgRewardSecondsAfterEnd = 60;

    /// <summary>Seconds before the end at which its button begins to pulse.</summary>
    [Key("LNCBE")]
    public int LocNotCfgSecondsBeforeEnd = 172800;

    /// <summary>The reminder for players who have not taken part; {0} is the time that is left.</summary>
    [Key("PMPN")]
    public string PopMsgPlayNag = DefaultNag;

    [Key("PCSN")]
    public int PopCfgSecondsToNag = 86400;

    /// <summary>Whether the challenge came with the game. Announced ones go before it.</summary>
    [Key("OWN")]
    public bool IsShipped;

    bool _meetsSystem;

    /// <summary>The tiers at present, lowest first; the first one is for taking part.</summary>
    public List<RegionChallengeTier> CurrentTiers { get; private set; } = [];

    /// <summary>The tier for taking part.</summary>
    public RegionChallengeTier StartTier => new() { TierTitle = StartTierTitle };

    public int TopTier => CurrentTiers.Count - 1;
    public bool IsPerRun => TimeType == ObjectiveTimeType.PerRun;

    /// <summary>What the challenge counts, in the form of a goal.</summary>
    public ObjectiveProtoData ObjectiveData =>
        field ??= new()
        {
            Title = Title,
            TimeType = TimeType,
            FilterType = FilterType,
            ObjType = StatType,
        };
    public bool FullRequirementsMet => _meetsSystem && RegionRequirementsMet;
    public bool RegionRequirementsMet => WorldInfo.RegionMgr.MeetsDeviceRequirements(Region);

    public bool IsActive(DateTime time) => StartDate <= time && time <= EndDate;

    public bool IsCompleted(DateTime time) => EndDate <= time;

    public bool IsStartingInFuture(DateTime time) => StartDate > time;

    /// <summary>Reads a challenge; null when the text is none, or when a player could not reach its end.</summary>
    public static RegionChallengeData? Read(string text)
    {
        if (Json.Read(text) is not Dict dict)
            return null;
        RegionChallengeData challenge = new();
        challenge.FromDict(dict);
        return challenge.IsConsistent ? challenge : null;
    }

    public override bool FromDict(Dict dict)
    {
        // Older definitions name their region.
        if (dict.GetValueOrDefault(LegacyRegionKey) is string { Length: > 0 } name)
            dict = new(dict) { [RegionKey] = WorldInfo.RegionMgr.GetRegionIDByName(name) };
        base.FromDict(dict);
        if (SystemRequirements.MinAppVersion is not { } least || least.LessThan(_minRequiredVersion))
            SystemRequirements.MinAppVersion = _minRequiredVersion;
        _meetsSystem =
            dict.ContainsKey(RequirementsKey) && SystemRequirements.IsValid(ApplicationVersionInfo.FromString(GameProfile.BuildVersion));
        return true;
    }

    public override IEnumerable<string> FindIdle(Dict dict) => base.FindIdle(dict).Where(static key => key != LegacyRegionKey);

    /// <summary>Whether each scale has a higher goal for each tier, and each tier has a reward.</summary>
    internal bool IsConsistent =>
        ID > 0
        && StartDate < EndDate
        && TimeType != ObjectiveTimeType.LifeTime
        && GoalManager.DoesGoalProgressInGame(ObjectiveData)
        && Scale.Count > 0
        && Scale.TrueForAll(s =>
            s.GoalTiers.Count > 0 && s.GoalTiers.Count == TierRewards.Count - 1 && s.GoalTiers[0].TierGoalStatValue > 0
        )
        && Scale.Zip(Scale.Skip(1)).All(pair => pair.First.ChallengeTimeInSeconds < pair.Second.ChallengeTimeInSeconds);

    /// <summary>Updates the tiers, and returns how long they stay the same.</summary>
    public TimeSpan RefreshTiers()
    {
        CurrentTiers = RegionChallengeScaleUpdater.CalcTiersAtTime(Time.UtcNow, this);
        return RegionChallengeScaleUpdater.UpdateRate
            - TimeSpan.FromTicks(Math.Max(0, (Time.UtcNow - StartDate).Ticks) % RegionChallengeScaleUpdater.UpdateRate.Ticks);
    }

    /// <summary>The highest tier for a value, or -1.</summary>
    public int GetHighestTier(int value)
    {
        int tier = TopTier;
        while (tier >= 0 && CurrentTiers[tier].TierGoalStatValue > value)
            tier--;
        return tier;
    }

    /// <summary>The reward that the player would get for a tier now, or null.</summary>
    public RewardData? GetReward(int tier) =>
        tier >= 0 && tier < TierRewards.Count ? TierRewards[tier].GetUnobtainedReward(GameProfile.GetActiveUserData()) : null;

    /// <summary>The reward that a tier has already given the player, or would give him now.</summary>
    public RewardData? GetShownReward(int tier) =>
        GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(ID)?.GetPaidReward(tier) is { } paid
        && TierRewards.ElementAtOrDefault(tier)?.Rewards.ElementAtOrDefault(paid) is { } reward
            ? reward
            : GetReward(tier);

    /// <summary>The facts about the challenge for reports.</summary>
    public (string Name, object? Value)[] Describe() =>
        [
            ("GCName", Title),
            ("GCType", $"{StatType} {TimeType} {FilterType}"),
            ("GCRegion", WorldInfo.RegionMgr.GetRegionNameByID(Region, "")),
            (
                "GCMilestone",
                GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengePlayerProgress(ID)?.LastTierCompleted ?? -1
            ),
            ("GCReward", GetReward(TierRewards.Count - 1) is { } reward ? RewardLook.NameOf(reward) : " "),
        ];

    public TimeSpan TimeLeft => EndDate - Time.UtcNow;

    internal string DaysLeft =>
        Math.Round(TimeLeft.TotalDays) switch
        {
            > 1 and var days => $"仅剩 {days} 天!",
            1 => "仅剩 1 天!",
            _ => "剩余时间不足一天!",
        };

    public string GetDailyLocMsgWithChallName() => Say(LocNotMsgDaily, DefaultDaily, Title);

    public string GetEndsInLocMsgWithChallNameAndTime(string inTime) => Say(LocNotMsgEndsIn, DefaultEndsIn, inTime, Title);

    public string GetNewMsgWithChallName() => Say(LocNotMsgNewChallenge, DefaultNewChallenge, Title);

    public string GetNonPlayerNagWithTimeRemaining() => Say(PopMsgPlayNag, DefaultNag, DaysLeft);

    /// <summary>Fills a text. It may come from a server, so unknown words in braces must not cause an error.</summary>
    internal static string Say(string own, string usual, string first, string second = "") =>
        (own.Length > 0 ? own : usual).Replace("{0}", first).Replace("{1}", second);

    protected override void Warn(string text) => KorvexLog.Warn(LogChannel, text);
}
