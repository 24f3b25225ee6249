namespace Zephyrine;

/// <summary>Asks players who keep coming back what they think of the game. Without a store that takes reviews nobody is asked.</summary>
public static class KorvexRateAppManager
{
    public const string StringsConfigFilePath = "GameConfig/Strings_Table",
        TitleKey = "ReviewRequestTitle",
        BodyKey = "ReviewRequestBody";
    const string Checks = "ReviewChecks",
        LastAsked = "ReviewAsked",
        Written = "ReviewWritten";

    /// <summary>Good moments that pass by, and hours, until the player is asked again.</summary>
    const int CheckCount = 10,
        HoursBetween = 48;

    /// <summary>A good moment to ask has come. Not all of them are taken.</summary>
    public static void AskForReview()
    {
        // A child is not sent to a store.
        if (PlatformGameSettings.AppStoreURL.Length == 0 || !KorvexPrivacyManager.GetInstance().IsOfAgeToConsent)
            return;
        var settings = World.Current.Settings;
        // Whoever has been to the store for it has done his part.
        if (settings.Int(Written) != 0)
            return;
        int checks = settings.Int(Checks) + 1,
            now = (int)(KorvexDateTimeHelper.GetUnixTime() / 3600);
        bool isDue = checks >= CheckCount && now - settings.Int(LastAsked) >= HoursBetween;
        settings.Set(Checks, isDue ? 0 : checks);
        if (!isDue)
            return;
        settings.Set(LastAsked, now);
        AskForReviewNow();
    }

    public static void AskForReviewNow()
    {
        string? title = null,
            body = null;
        if (
            Resources.Load<StringsTable>(StringsConfigFilePath) is not { } words
            || !words.TryGetValue(TitleKey, out title) & !words.TryGetValue(BodyKey, out body)
        )
        {
            KorvexLog.Warn("UISystem", "ReviewRequestBodyValue and ReviewRequestTitleValue not found");
            return;
        }
        WorldInfo.UISystemController?.Ask(title ?? "", body ?? "", "以后再说", "去评价", static () =>
        {
            if (Links.Open(PlatformGameSettings.AppStoreURL, "Review"))
                World.Current.Settings.Set(Written, 1);
        });
    }
}
