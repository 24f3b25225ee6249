using Tab = Zephyrine.UGUIChallengeScreen.Tab;

namespace Zephyrine;

/// <summary>What the notice board says to players who may lose their streak today, or who have let their challenges lie for days.</summary>
public static class ChallengeReminders
{
    /// <summary>Below the numbers of all that comes from the configuration.</summary>
    const int StreakID = -21,
        ComebackID = -22;
    const int HoursOfADay = 24;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static DailyChallengeNotifyConfigData Streak => ConfigData.Latest<DailyChallengeNotifyConfigData>();
    static ComebackNotifyConfigData Comeback => ConfigData.Latest<ComebackNotifyConfigData>();

    /// <summary>So many hours before midnight a streak of yesterday is in danger. Once a day is enough.</summary>
    static bool IsStreakAtRisk() =>
        Player.StreakReminderDay != Time.Today
        && Player.CurrentDailyStreak > 0
        && !Player.HasCompletedDailyChallengeToday()
        && Time.LocalNow.TimeOfDay.TotalHours >= HoursOfADay - Streak.DelayInHours;

    static bool IsWeekForgotten() =>
        Player.ComebackReminderDay != Time.Today
        && Player.LastDailyChallengeCompletionDateLocal > DateTime.UnixEpoch
        && (Time.Today - Player.LastDailyChallengeCompletionDateLocal).TotalDays >= Comeback.DelayInDays
        && Player.WeeklyChallengesActive.Exists(static c => !c.Awarded);

    /// <summary>Called when the player has come to the title.</summary>
    public static void Check()
    {
        if (!NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true))
            return;
        Player.CheckForDailyStreakReset();
        Add(StreakID, "每日挑战", Streak.Message, Tab.Daily, IsStreakAtRisk, static () => Player.StreakReminderDay = Time.Today);
        Add(ComebackID, "每周挑战", Comeback.Message, Tab.Weekly, IsWeekForgotten, static () => Player.ComebackReminderDay = Time.Today);
    }

    static void Add(int id, string title, string text, Tab page, Func<bool> isDue, Action answered)
    {
        if (isDue())
            ZPAlertManager.Current.AddAlert(
                new Reminder(id, title, () => text, "去看看", isDue, () => UGUIChallengeScreen.Open(page), answered)
            );
    }
}
