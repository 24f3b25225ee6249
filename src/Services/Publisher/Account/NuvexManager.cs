namespace Zephyrine;

/// <summary>
/// The publisher's pages about the player's rights and data, and the channel through which this copy of the game was spread.
/// </summary>
public static class NuvexManager
{
    public const string UserAgreement = "Texts/UserAgreement",
        UserPrivacy = "Texts/UserPrivacy",
        CollectedInfo = "Texts/CollectedInfo",
        SharedInfo = "Texts/SharedInfo",
        AgeTips = "Texts/AgeTips";
    const string UsualChannel = "QV0S0N00005",
        LogChannel = "NuvexManager";

    /// <summary>The number of that channel.</summary>
    public static string getChannelNumber() => PlatformGameSettings.PublisherChannel is { Length: > 0 } channel ? channel : UsualChannel;

    /// <summary>The number by which the server knows a telephone. Other devices have none.</summary>
    public static string getDeviceIMEIMD5() => "null";

    public static void NewShowUserAgreementViewUnify() => ShowPage(UserAgreement);

    /// <summary>Opens the publisher's page about privacy if there is one, else the game's own.</summary>
    public static void ShowUserPrivacyViewUnify()
    {
        if (PrivacyManager.HasPrivacyPolicy && KorvexNetworkHelper.CheckNetworkStatus())
            PrivacyManager.Instance.ShowPrivacyPolicy(KorvexConsentGroup.Unknown);
        else
            ShowPage(UserPrivacy);
    }

    public static void CollectionInfo() => ShowPage(CollectedInfo);

    public static void ThirdpartShare() => ShowPage(SharedInfo);

    public static void ShowAgeTips() => ShowPage(AgeTips);

    /// <param name="closed">Called when the player has closed the page.</param>
    public static void ShowPage(string path, Action? closed = null)
    {
        if (Resources.Load<TextAsset>(path)?.Text.Split('\n', StringSplitOptions.RemoveEmptyEntries) is not [var title, .. var paragraphs])
        {
            KorvexLog.Error(LogChannel, "the page {0} is missing", path);
            closed?.Invoke();
            return;
        }
        WorldInfo.UISystemController?.ShowScrollableMessageDialog(
            new()
            {
                TitleText = title,
                DynamicMessagesList = [.. paragraphs],
                CenterButtonText = "知道了",
                CenterCallbackFunc = closed,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
            }
        );
    }
}
