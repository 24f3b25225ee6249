namespace Zephyrine;

/// <summary>Corrects a player who was just read: for the calendar, and for what he has earned since.</summary>
public static class PlayerChecks
{
    public static void CheckAfterLoading(this PlayerStats player)
    {
        ObjectivesManager.ResolveObjectiveConflicts(player);
        player.VerifyLevelRewards();
        player.CheckForDailyStreakReset();
    }

    /// <summary>Tells the player about powers that he got after the first so many.</summary>
    public static void SendAlertForRetroActivePowers(this PlayerStats player, int inPowersPurchasedStartingCount)
    {
        var titles = player
            .powersPurchased.Skip(inPowersPurchasedStartingCount)
            .Select(PowerStore.PowerFromID)
            .OfType<BasePower>()
            .Where(p => p.Unlock != UnlockType.Default)
            .Select(p => p.Title)
            .ToList();
        if (titles.Count == 0)
            return;
        PlayerServices.Current.Alerts.GivePower(
            "Powers Unlocked!",
            Strings.Say(
                "You've acquired the\nfollowing new powerups:\n{0}.\nTry changing your powerup\nto score even higher!",
                string.Join('\n', titles)
            ),
            "Change!",
            "Not Now"
        );
    }
}
