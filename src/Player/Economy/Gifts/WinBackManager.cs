namespace Zephyrine;

/// <summary>
/// Welcomes players who were away for days: some things at once, others for a while. The save holds what still runs; what has run out
/// counts no more, also before it is cleared away.
/// </summary>
public static class WinBackManager
{
    static WinbackConfigData Config => ConfigData.Latest<WinbackConfigData>();
    static PlayerStats Player => GameProfile.GetActiveUserData();

    static bool IsOn => Config.IsEnabled && FTUEManager.HasCompletedAllFTUEModules();

    /// <summary>What an update means for the player's gifts counts once in a start.</summary>
    static readonly PerGame<bool> _hasSeenUpdate = new(static () => false);

    /// <summary>The player is here: gifts for his absence are given once, and those that still run take effect.</summary>
    public static void AwardWinBackRewards()
    {
        var (player, lastVisit) = (Player, Player.LastLaunchTime);
        // Whoever plays while there are no gifts has not been away when they come again.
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
        (player.WBRewardsGiven, player.ShowWBRewardsOnLaunch, player.AntiCheatCounter) = (true, true, Config.ACCounter);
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
                    WinBackRewardType.ScrollMultiplier => ScrollsManager.IsScrollsEnabled(CheckFTUE: true),
                    _ => true,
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

    /// <summary>Only whole minutes count.</summary>
    public static DateTime GetEnd(WBRewardsData reward) =>
        reward.rewardActivatedTime.AddMinutes((int)reward.rewardConfigData.rewardDuration);

    /// <summary>A clock that was turned back ends it, too.</summary>
    public static bool IsRunning(WBRewardsData reward) =>
        !reward.isFlatReward && reward.rewardActivatedTime <= Time.LocalNow && Time.LocalNow < GetEnd(reward);

    /// <summary>The one that runs longest, or null.</summary>
    public static WBRewardsData? GetHighestTimedReward() => IsOn ? Player.WBRewardsAvailable.Where(IsRunning).MaxBy(GetEnd) : null;

    /// <summary>The player has seen what he got at once.</summary>
    public static void RemoveFlatRewards()
    {
        if (Player.WBRewardsAvailable.RemoveAll(reward => reward.isFlatReward) > 0)
            ZPPersistentData.Instance.SetDelayedSerialize();
    }

    /// <summary>Forgets those whose time has run out.</summary>
    public static void RemoveExpired()
    {
        if (Player.WBRewardsAvailable.RemoveAll(reward => !reward.isFlatReward && !IsRunning(reward)) > 0)
            ZPPersistentData.Instance.SetDelayedSerialize();
    }

    // What runs for a while

    static WBRewardsData? Find(WinBackRewardType type) =>
        Player.WBRewardsAvailable.Find(reward => reward.rewardType == type && IsRunning(reward));

    static int GetMore(WinBackRewardType type, int amount) =>
        Find(type) is { } reward ? (int)MathF.Ceiling(reward.rewardConfigData.increment * (float)amount / 100) : 0;

    static int GetMoreTokens(int amount) => GetMore(WinBackRewardType.TokenCollector, amount);

    static bool KeepsAdsAway() => Find(WinBackRewardType.NoAds) is not null;

    /// <summary>What comes on top of a gain of scrolls.</summary>
    public static int GetMoreScrolls(int amount) => GetMore(WinBackRewardType.ScrollMultiplier, amount);
}
