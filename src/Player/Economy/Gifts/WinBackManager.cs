namespace Zephyrine;

/// <summary>
/// Rewards players who come back after days: some things are given at once, others work for a while. The save keeps those that still run.
/// </summary>
public static class WinBackManager
{
    static WinbackConfigData Config => ConfigData.Latest<WinbackConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();

    static bool IsOn => Config.IsEnabled && FTUEManager.HasCompletedAllFTUEModules();

    /// <summary>An update allows the player new rewards, but only once after a start.</summary>
    static readonly PerGame<bool> _hasSeenUpdate = new(static () => false);

    /// <summary>Call it when the player is back: gives the rewards for his absence, once, and applies those that still run.</summary>
    public static void AwardWinBackRewards()
    {
        var (player, lastVisit) = (Player, Player.LastLaunchTime);
        // Note the visit also while the feature is off: when it is switched on, the player has not been away.
        player.LastLaunchTime = Time.LocalNow;
        if (!IsOn)
            return;
        player.AntiCheatCounter = player.AntiCheatCounter < 0 ? Config.ACCounter : Math.Max(0, player.AntiCheatCounter - 1);
        if (!_hasSeenUpdate.Value && GameProfile.SharedInstance.Installation.Status == InstallStatus.NewUpdate)
            player.WBRewardsGiven = false;
        _hasSeenUpdate.Value = true;
        int days = KorvexDateTimeHelper.IsDateTimeValid(lastVisit) ? (Time.LocalNow - lastVisit).Days : 0;
        if (!player.WBRewardsGiven && Config.WinBackDayRewardslist.FindLast(entry => entry.days <= days) is { } earned)
            Give(player, earned.WinBackrewardsList);
        RemoveExpired();
        player.OnCharacterTokensAddedEvent -= GetMoreTokens;
        player.OnCharacterTokensAddedEvent += GetMoreTokens;
        player.OnWinbackNoadsActivatedEvent -= KeepsAdsAway;
        player.OnWinbackNoadsActivatedEvent += KeepsAdsAway;
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    static void Give(PlayerStats player, List<WinBackRewardsConfigData> rewards)
    {
        player.WBRewardsGiven = true;
        player.ShowWBRewardsOnLaunch = true;
        player.AntiCheatCounter = Config.ACCounter;
        player.WBRewardsAvailable =
        [
            .. from reward in rewards
            where
                reward.rewardType switch
                {
                    WinBackRewardType.none => false,
                    WinBackRewardType.Potion => PotionCatalogue.IsPotionsEnabled
                        && reward.rewardValue > 0
                        && PotionCatalogue.Kinds.Contains((EPotiontype)reward.potionId),
                    _ => IsOfUse(reward.rewardType),
                }
            select new WBRewardsData
            {
                rewardType = reward.rewardType,
                rewardConfigData = reward,
                rewardActivatedTime = Time.LocalNow,
                isFlatReward = reward.rewardType == WinBackRewardType.Potion,
            },
        ];
        foreach (var reward in player.WBRewardsAvailable)
            if (reward.isFlatReward)
                player.UpdatePotionsCountOfType((EPotiontype)reward.rewardConfigData.potionId, reward.rewardConfigData.rewardValue);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>More scrolls are worth nothing where there are none.</summary>
    static bool IsOfUse(WinBackRewardType type) =>
        type != WinBackRewardType.ScrollMultiplier || ScrollsManager.IsScrollsEnabled(CheckFTUE: true);

    /// <summary>What the player can use of what he was given.</summary>
    public static List<WBRewardsData> GetRewards() => Player.WBRewardsAvailable.FindAll(static reward => IsOfUse(reward.rewardType));

    /// <summary>The duration counts in whole minutes.</summary>
    public static DateTime GetEnd(WBRewardsData reward) =>
        reward.rewardActivatedTime.AddMinutes((int)reward.rewardConfigData.rewardDuration);

    /// <summary>Whether the reward still works. Turning the clock back ends it.</summary>
    public static bool IsRunning(WBRewardsData reward) =>
        !reward.isFlatReward && reward.rewardActivatedTime <= Time.LocalNow && Time.LocalNow < GetEnd(reward);

    /// <summary>The running reward that ends last, or null.</summary>
    public static WBRewardsData? GetHighestTimedReward() => IsOn ? GetRewards().Where(IsRunning).MaxBy(GetEnd) : null;

    /// <summary>The player has seen the rewards that were given at once.</summary>
    public static void RemoveFlatRewards()
    {
        if (Player.WBRewardsAvailable.RemoveAll(reward => reward.isFlatReward) > 0)
            ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Removes rewards whose time is over.</summary>
    public static void RemoveExpired()
    {
        if (Player.WBRewardsAvailable.RemoveAll(reward => !reward.isFlatReward && !IsRunning(reward)) > 0)
            ZPPersistentData.Instance.SetDelayedSerialize();
    }

    // What runs for a while

    static WBRewardsData? Find(WinBackRewardType type) =>
        Player.WBRewardsAvailable.Find(reward => reward.rewardType == type && IsRunning(reward));

    /// <summary>Never less than nothing, nor more than the player can hold together with the amount itself.</summary>
    static int GetMore(WinBackRewardType type, int amount) =>
        Find(type) is { } reward
            ? (int)Math.Clamp(Math.Ceiling(reward.rewardConfigData.increment * (double)amount / 100), 0, int.MaxValue - (double)amount)
            : 0;

    static int GetMoreTokens(int amount) => GetMore(WinBackRewardType.TokenCollector, amount);

    static bool KeepsAdsAway() => Find(WinBackRewardType.NoAds) is not null;

    /// <summary>The bonus for scrolls that the player gets.</summary>
    public static int GetMoreScrolls(int amount) => GetMore(WinBackRewardType.ScrollMultiplier, amount);
}
