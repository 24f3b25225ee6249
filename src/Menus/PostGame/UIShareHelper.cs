namespace Zephyrine;

/// <summary>Lets players show what they have reached: as a picture among their own, and as a text to go with it.</summary>
public static class UIShareHelper
{
    const string LogChannel = nameof(UIShareHelper),
        Feature = "ZPSharing",
        UsualMessage = "我在《Zephyrine 2》里跑出了{0}分，你能超过我吗？";

    /// <summary>Whether a share has begun whose outcome is not known yet.</summary>
    static readonly PerGame<bool> _isUnderWay = new();

    public static bool CanShare => FeatureManager.IsFeatureEnabled(Feature);

    /// <summary>Shows the card of a run, from which the player saves it.</summary>
    /// <param name="finished">Told whether it was saved, when the card closes.</param>
    public static void OnShareButtonClicked(GameStats run, Action<bool> finished)
    {
        if (!CanShare)
            return;
        if (!KorvexPrivacyManager.GetInstance().HasConsent(KorvexConsentGroup.Social))
            ErrorHandler.ContinueError(ErrorHandler.SharingNoConsent);
        else if (!KorvexSocialManager.IsSocialSharingSupported)
            ErrorHandler.ContinueError(ErrorHandler.SharingNotSupported);
        else
        {
            Begin();
            WorldInfo.UISystemController?.Show<ScoreCardDialog>(card => card.Show(run, finished), DialogTurn.Now);
        }
    }

    public static void Begin() => LogAnalyticEvent("Started", isUnderWay: true);

    public static void End(string outcome) => LogAnalyticEvent(outcome, isUnderWay: false);

    /// <summary>Each share has one beginning and one outcome, the first.</summary>
    static void LogAnalyticEvent(string action, bool isUnderWay)
    {
        if (_isUnderWay.Value == isUnderWay)
            return;
        _isUnderWay.Value = isUnderWay;
        Reports.Send("ShareScore", ("Action", action));
    }

    /// <summary>The text may be set from outside: one that cannot take a score is left out.</summary>
    public static string GetFormattedMessage(int score)
    {
        string message = PlatformGameSettings.TwitterMessage is { Length: > 0 } set ? set : UsualMessage;
        try
        {
            return $"{string.Format(System.Globalization.CultureInfo.InvariantCulture, message, score.ToString("#,##0"))} {PlatformGameSettings.AppStoreURL}".TrimEnd();
        }
        catch (FormatException fault)
        {
            KorvexLog.Error(
                LogChannel,
                "Exception:{0} caught in UIShareHelper.GetFormattedMessage when trying to format string:({1})",
                fault.Message,
                message
            );
            return "";
        }
    }

    /// <summary>The player's pictures; not everybody has such a folder.</summary>
    static string? OwnPictures =>
        Environment.GetFolderPath(Environment.SpecialFolder.MyPictures) is var pictures && Directory.Exists(pictures) ? pictures : null;

    /// <summary>The player's pictures, or the game's own files.</summary>
    internal static string PicturesFolder => OwnPictures ?? KorvexFileSystem.GetInternalPersistantDataPath();

    /// <summary>What the player is told of that folder.</summary>
    internal static string PicturesName => OwnPictures is null ? "游戏的存档文件夹" : "你的图片文件夹";

    internal static string GetPathToImage() => Path.Combine(PicturesFolder, $"Zephyrine2-{Time.LocalNow:yyyyMMdd-HHmmss}.png");
}
