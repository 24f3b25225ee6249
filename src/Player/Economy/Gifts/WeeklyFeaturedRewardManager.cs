namespace Zephyrine;

/// <summary>
/// Each week something special can be earned with a number of watched videos. Features with dates come at their time; between them the
/// others take turns, a week each.
/// </summary>
public static class WeeklyFeaturedRewardManager
{
    const int DaysInAWeek = 7;

    static WeeklyRewardsConfigData Config => ConfigData.Latest<WeeklyRewardsConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>What can be earned this week, or null.</summary>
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
            // Another list changes whose turn it is, but not in the middle of a week.
            var begun = Player.weeklyFeaturedRewardData;
            if (Time.Today < begun.WeekEndDate && others.Find(f => f.FeatureIndex == begun.CurrentFeatureId) is { } own)
                return own;
            return others.Count == 0
                ? null
                : others[ChallengeManager.EndOfWeek.Subtract(DateTime.MinValue).Days / DaysInAWeek % others.Count];
        }
    }

    /// <summary>On the day of this moment the feature runs to midnight; one that ends at midnight has had its last day before.</summary>
    static DateTime EndOf(FeaturedRewardConfigData feature) => OwnEndOf(feature) ?? ChallengeManager.EndOfWeek;

    /// <summary>Null for a feature that comes again or has no dates: it is new each week.</summary>
    static DateTime? OwnEndOf(FeaturedRewardConfigData feature) =>
        feature.DateRequirements is { DateType: DateEventType.OneShot, EndDate: var end } && KorvexDateTimeHelper.IsDateTimeValid(end)
            ? end
            : null;

    static bool HasDates(FeaturedRewardConfigData feature) =>
        KorvexDateTimeHelper.IsDateTimeValid(feature.DateRequirements.StartDate)
        || KorvexDateTimeHelper.IsDateTimeValid(feature.DateRequirements.EndDate);

    /// <summary>How far the player is with the feature of this week; a new one begins without videos.</summary>
    public static WeeklyFeaturedRewardData Progress
    {
        get
        {
            var progress = Player.weeklyFeaturedRewardData;
            if (CurrentRewardData is not { } feature)
                return progress;
            // The end of a feature may be put off while it runs. That of a week is not, though the server's clock may be in the next one.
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

    /// <summary>There is something to earn, and the player has not earned it.</summary>
    public static bool IsWeeklyFeaturedRewardAvailable =>
        CurrentRewardData is { } feature
        && Progress.NumberOfAdsSeenForCurrentFeature < feature.NoOfAdsRequired
        && GetFeaturedRewardData() is not null;

    /// <summary>It is time to hurry.</summary>
    public static bool IsExpiring => (Progress.WeekEndDate - Time.LocalNow).TotalHours < Config.ExpiryNotificationThresholdInHours;

    public static void UpdateAdSeenCountForWeeklyFeaturedRewardData()
    {
        // The last video may last beyond the end of the week, and pays all the same.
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

    /// <summary>What the player lacks of the feature; when he has all of it, the other reward.</summary>
    public static List<RewardData> GetFeaturedWeeklyRewardsToAward() => CurrentRewardData is { } feature ? RewardsOf(feature) : [];

    static List<RewardData> RewardsOf(FeaturedRewardConfigData feature) =>
        feature.RewardList.FindAll(IsValidReward) is { Count: > 0 } featured
            ? featured
            : feature.AlternateRewardList.FindAll(IsValidReward);

    /// <summary>What the offer shows.</summary>
    public static RewardData? GetFeaturedRewardData() => GetFeaturedWeeklyRewardsToAward().FirstOrDefault();

    /// <summary>Videos earn this very thing now.</summary>
    public static bool Earns(RewardType type, int id) =>
        IsWeeklyFeaturedRewardAvailable
        && GetFeaturedRewardData() is { } gift
        && (gift.Type, gift.Value) == (type, id)
        && AdManager.IsAdAvailable(AdType.Video);

    /// <summary>-1 when it is no character.</summary>
    public static int GetFeaturedCharaterId() =>
        CurrentRewardData?.RewardList is [{ Type: RewardType.Character } character, ..] ? character.Value : CharacterData.InvalidID;

    /// <summary>Pays once the last video is watched, also when the game was closed between the two. Does nothing at other times.</summary>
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
