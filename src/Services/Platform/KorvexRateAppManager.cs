namespace Zephyrine;

/// <summary>Asks players who keep coming back what they think of the game, if there is a store for their reviews.</summary>
public static class KorvexRateAppManager
{
    public const string StringsConfigFilePath = "GameConfig/Strings_Table",
        TitleKey = "ReviewRequestTitle",
        BodyKey = "ReviewRequestBody";
    const string Checks = "ReviewChecks",
        LastAsked = "ReviewAsked",
        Written = "ReviewWritten";

    /// <summary>Calls of AskForReview, and hours, until the player is asked again.</summary>
    const int CheckCount = 10,
        HoursBetween = 48;

    /// <summary>Call it at a good moment to ask. Only some of them are used.</summary>
    public static void AskForReview()
    {
        // Children are not sent to a store.
        if (PlatformGameSettings.AppStoreURL.Length == 0 || !KorvexPrivacyManager.GetInstance().IsOfAgeToConsent)
            return;
        var settings = World.Current.Settings;
        // The player has already been to the store for a review.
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
