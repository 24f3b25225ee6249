namespace Zephyrine;

/// <summary>
/// Each week the player can earn something special with a number of videos. Rewards with dates come at their time; between them the others
/// take turns, a week each.
/// </summary>
public static class WeeklyFeaturedRewardManager
{
    const int DaysInAWeek = 7;

    static WeeklyRewardsConfigData Config => ConfigData.Latest<WeeklyRewardsConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The reward of this week, or null.</summary>
    public static FeaturedRewardConfigData? CurrentRewardData
    {
        get
        {
            if (!Config.IsEnabled)
                return null;
            if (
                Config.FeaturedRewardsList.Find(f => HasDates(f) && f.DateRequirements.IsValid(Time.Today) && Time.Today < EndOf(f)) is
                { } dated
            )
                return dated;
            var others = Config.FeaturedRewardsList.FindAll(f => !HasDates(f));
            // A changed list changes whose turn it is, but the player keeps the reward with which his week has begun.
            var begun = Player.weeklyFeaturedRewardData;
            if (Time.Today < begun.WeekEndDate && others.Find(f => f.FeatureIndex == begun.CurrentFeatureId) is { } own)
                return own;
            return others.Count == 0
                ? null
                : others[ChallengeManager.EndOfWeek.Subtract(DateTime.MinValue).Days / DaysInAWeek % others.Count];
        }
    }

    /// <summary>
    /// The end of a reward. It is offered for the whole day in which this moment lies; if that is midnight, the day before is its last.
    /// </summary>
    static DateTime EndOf(FeaturedRewardConfigData feature) => OwnEndOf(feature) ?? ChallengeManager.EndOfWeek;

    /// <summary>Null for a reward that has no end of its own, and ends with the week.</summary>
    static DateTime? OwnEndOf(FeaturedRewardConfigData feature) =>
        feature.DateRequirements is { DateType: DateEventType.OneShot, EndDate: var end } && KorvexDateTimeHelper.IsDateTimeValid(end)
            ? end
            : null;

    static bool HasDates(FeaturedRewardConfigData feature) =>
        KorvexDateTimeHelper.IsDateTimeValid(feature.DateRequirements.StartDate)
        || KorvexDateTimeHelper.IsDateTimeValid(feature.DateRequirements.EndDate);

    /// <summary>The player's progress with the reward of this week; it starts again with each new one.</summary>
    public static WeeklyFeaturedRewardData Progress
    {
        get
        {
            var progress = Player.weeklyFeaturedRewardData;
            if (CurrentRewardData is not { } feature)
                return progress;
            // A reward's own end may be changed while it runs. The end of a week stays, even if the server's clock is already in the next
            // one.
            bool hasOwnEnd = OwnEndOf(feature) is not null,
                goesOn = progress.CurrentFeatureId == feature.FeatureIndex && (hasOwnEnd || Time.Today < progress.WeekEndDate);
            if (goesOn && (hasOwnEnd ? progress.WeekEndDate == EndOf(feature) : progress.WeekEndDate <= EndOf(feature)))
                return progress;
            if (!goesOn)
                (progress.CurrentFeatureId, progress.NumberOfAdsSeenForCurrentFeature) = (feature.FeatureIndex, 0);
            progress.WeekEndDate = EndOf(feature);
            ZPPersistentData.Instance.SetDelayedSerialize();
            return progress;
        }
    }

    /// <summary>Whether there is a reward that the player has not earned yet.</summary>
    public static bool IsWeeklyFeaturedRewardAvailable =>
        CurrentRewardData is { } feature
        && Progress.NumberOfAdsSeenForCurrentFeature < feature.NoOfAdsRequired
        && GetFeaturedRewardData() is not null;

    /// <summary>Whether little time is left, so that buttons warn.</summary>
    public static bool IsExpiring => (Progress.WeekEndDate - Time.LocalNow).TotalHours < Config.ExpiryNotificationThresholdInHours;

    public static void UpdateAdSeenCountForWeeklyFeaturedRewardData()
    {
        // The last video may end after the week is over: it still pays.
        var progress = Player.weeklyFeaturedRewardData;
        if (
            Time.Today >= progress.WeekEndDate
            && Config.FeaturedRewardsList.Find(f => f.FeatureIndex == progress.CurrentFeatureId) is { } last
            && progress.NumberOfAdsSeenForCurrentFeature == last.NoOfAdsRequired - 1
        )
        {
            Pay(last);
            return;
        }
        if (!IsWeeklyFeaturedRewardAvailable)
            return;
        Progress.NumberOfAdsSeenForCurrentFeature++;
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    // The reward

    static bool IsValidReward(RewardData reward) => DuplicateItemManager.IsNewTo(Player, reward);

    /// <summary>The parts of the reward that the player lacks, or the alternative when he has all of them.</summary>
    public static List<RewardData> GetFeaturedWeeklyRewardsToAward() => CurrentRewardData is { } feature ? RewardsOf(feature) : [];

    static List<RewardData> RewardsOf(FeaturedRewardConfigData feature) =>
        feature.RewardList.FindAll(IsValidReward) is { Count: > 0 } featured
            ? featured
            : feature.AlternateRewardList.FindAll(IsValidReward);

    /// <summary>The thing that the offer shows.</summary>
    public static RewardData? GetFeaturedRewardData() => GetFeaturedWeeklyRewardsToAward().FirstOrDefault();

    /// <summary>Whether this very thing can be earned with videos now.</summary>
    public static bool Earns(RewardType type, int id) =>
        IsWeeklyFeaturedRewardAvailable
        && GetFeaturedRewardData() is { } gift
        && (gift.Type, gift.Value) == (type, id)
        && AdManager.IsAdAvailable(AdType.Video);

    /// <summary>The character that can be earned; -1 when it is something else.</summary>
    public static int GetFeaturedCharaterId() =>
        CurrentRewardData?.RewardList is [{ Type: RewardType.Character } character, ..] ? character.Value : CharacterData.InvalidID;

    /// <summary>
    /// Gives the reward when all videos are watched, also if the game was closed before it was given. Else it does nothing.
    /// </summary>
    public static void ClaimRewards(Action? finished = null)
    {
        if (
            CurrentRewardData is { NoOfAdsRequired: > 0 } feature
            && !Progress.IsPaid
            && Progress.NumberOfAdsSeenForCurrentFeature >= feature.NoOfAdsRequired
        )
            Pay(feature, finished);
    }

    static void Pay(FeaturedRewardConfigData feature, Action? finished = null)
    {
        var rewards = RewardsOf(feature);
        Player.weeklyFeaturedRewardData.MarkPaid();
        RewardDataManager.AwardAndShow(feature.FeaturedRewardTitle, rewards, "WeeklyFeaturedReward", finished);
        var characters = CharacterManager.SharedInstance;
        if (rewards is [{ Type: RewardType.Character } first, ..])
        {
            characters.SetCharacterDisplayOrderForFeaturedCharacterOverride(feature.DisplayPositon - 1, first.Value);
            if (rewards[^1] is { Type: RewardType.Character } outfit)
                characters.Costumes.SetCurrentCharacterCostume(first.Value, outfit.Value);
        }
    }
}
