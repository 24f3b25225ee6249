namespace Zephyrine;

/// <summary>A surprise potion for a video: always in the store, and from time to time on the notice board.</summary>
public static class PotionGift
{
    /// <summary>Names this place to the advertisements.</summary>
    public const string Location = "WatchAdForPotions",
        Title = "神秘药水";

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static PotionsWatchAdsRewardConfigData Config => ConfigData.Latest<PotionsWatchAdsRewardConfigData>();

    public static string Text => AdManager_Reward.Invite("看一段广告，药水归你", "药水送你，不用看广告");

    /// <summary>Below a minute nobody could keep up with it.</summary>
    static int CooldownMinutes => Math.Max(1, (int)Config.CooldownTimeInMins);

    /// <summary>Not without a single prize: each bottle would be empty.</summary>
    public static bool IsOffered =>
        Config.IsEnabled
        && Config.RewardsAmountData.Exists(static prize =>
            prize.dropProbability > 0
            && Math.Max(prize.minDropAmount, prize.maxDropAmount) > 0
            && PotionsManager.Kinds.Contains(prize.potionToGive)
        )
        && PlayerServices.Current.Videos.IsAvailable(Location);

    /// <summary>The time until the next potion.</summary>
    public static TimeSpan Left
    {
        get
        {
            // The clock was set back: the wait begins anew, and is no longer than any.
            if (Player.PotionsWatchAdLastWatchTime > Time.LocalNow)
                Player.PotionsWatchAdLastWatchTime = Time.LocalNow;
            return Player.PotionsWatchAdLastWatchTime.AddMinutes(CooldownMinutes) - Time.LocalNow;
        }
    }

    static bool IsDue => IsOffered && Left <= TimeSpan.Zero && Player.NextPotionAdPopupTime <= Time.LocalNow;

    /// <param name="earned">Called when the player has his potion.</param>
    public static void Watch(Action? earned = null)
    {
        Reports.Send("Perk_Watchad_Btnclick");
        PlayerServices.Current.Videos.WatchForReward(Location, () => Give(earned));
    }

    static void Give(Action? earned)
    {
        if (OwnedPotions.CalculateProbabilityDropForAdReward() is not { Amount: > 0 } prize || !PotionsManager.Kinds.Contains(prize.Type))
        {
            WorldInfo.UISystemController?.Tell(Title, "瓶子是空的，这次不算。再试一次吧！");
            return;
        }
        Player.PotionsWatchAdLastWatchTime = Time.LocalNow;
        RewardDataManager.AwardAndShow(
            "免费道具",
            [
                new()
                {
                    Type = RewardType.Potion,
                    Value = prize.Amount,
                    SubValue = (int)prize.Type,
                },
            ],
            Location
        );
        earned?.Invoke();
    }

    /// <summary>Called when the title has opened.</summary>
    public static void Remind()
    {
        if (!PotionsManager.IsPotionsEnabled || !IsDue)
            return;
        ZPAlertManager.Current.AddAlert(
            new Reminder(-9, Title, () => Text, AdManager_Reward.Invite(), static () => IsDue, static () => Watch())
            {
                Priority = AlertMessagePriority.Critical,
                NegativeButtonText = "No Thanks",
                Declined = Decline,
                // A video that was broken off can be watched again.
                DoNotCloseImmediately = true,
                IsQuiet = true,
            }
        );
    }

    /// <summary>A player who declines is asked again at the next full turn.</summary>
    public static void Decline()
    {
        var (player, now) = (Player, Time.LocalNow);
        player.PotionsWatchAdsPopupRejected = true;
        bool isFirst = !KorvexDateTimeHelper.IsDateTimeValid(player.NextPotionAdPopupTime);
        int turns = isFirst ? 1 : (int)((now - player.NextPotionAdPopupTime).TotalMinutes / CooldownMinutes) + 1;
        player.NextPotionAdPopupTime = (isFirst ? now : player.NextPotionAdPopupTime).AddMinutes(turns * CooldownMinutes);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
