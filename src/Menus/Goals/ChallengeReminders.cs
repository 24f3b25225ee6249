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

    /// <summary>So many hours before midnight a streak of yesterday is in danger.</summary>
    static bool IsStreakAtRisk =>
        Player.CurrentDailyStreak > 0
        && !Player.HasCompletedDailyChallengeToday()
        && Time.LocalNow.TimeOfDay.TotalHours >= HoursOfADay - Streak.DelayInHours;

    static bool IsWeekForgotten =>
        Player.LastDailyChallengeCompletionDateLocal > DateTime.UnixEpoch
        && (Time.Today - Player.LastDailyChallengeCompletionDateLocal).TotalDays >= Comeback.DelayInDays
        && Player.WeeklyChallengesActive.Exists(static c => !c.Awarded);

    /// <summary>Called when the player has come to the title.</summary>
    public static void Check()
    {
        if (!NewDailyChallengeManager.IsDailyChallengesEnabled(checkFTUE: true))
            return;
        Player.CheckForDailyStreakReset();
        Add(
            StreakID,
            "每日挑战",
            Streak.Message,
            UGUIChallengeScreen.Tab.Daily,
            static () => Player.StreakReminderDay != Time.Today && IsStreakAtRisk,
            static () => Player.StreakReminderDay = Time.Today
        );
        Add(
            ComebackID,
            "每周挑战",
            Comeback.Message,
            UGUIChallengeScreen.Tab.Weekly,
            static () => Player.ComebackReminderDay != Time.Today && IsWeekForgotten,
            static () => Player.ComebackReminderDay = Time.Today
        );
    }

    /// <param name="answered">Once a day is enough.</param>
    static void Add(int id, string title, string text, UGUIChallengeScreen.Tab page, Func<bool> isDue, Action answered)
    {
        if (isDue())
            ZPAlertManager.Current.AddAlert(
                new Reminder(isDue)
                {
                    ID = id,
                    Type = AlertMessageType.Information,
                    Title = title,
                    Message = text,
                    PositiveButtonText = "去看看",
                    NegativeButtonText = "关闭",
                    Accepted = answered + (() => UGUIChallengeScreen.Open(page)),
                    Declined = answered,
                }
            );
    }
}
