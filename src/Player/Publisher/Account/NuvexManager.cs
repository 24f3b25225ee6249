namespace Zephyrine;

/// <summary>What a publisher shows his players about their rights and their data, and where this copy of the game comes from.</summary>
public static class NuvexManager
{
    public const string UserAgreement = "Texts/UserAgreement",
        UserPrivacy = "Texts/UserPrivacy",
        CollectedInfo = "Texts/CollectedInfo",
        SharedInfo = "Texts/SharedInfo",
        AgeTips = "Texts/AgeTips";
    const string UsualChannel = "QV0S0N00005",
        LogChannel = "NuvexManager";

    /// <summary>The number of whoever spreads this copy.</summary>
    public static string getChannelNumber() => PlatformGameSettings.PublisherChannel is { Length: > 0 } channel ? channel : UsualChannel;

    /// <summary>What the publisher's server knows a telephone by. Other devices have no such number.</summary>
    public static string getDeviceIMEIMD5() => "null";

    public static void NewShowUserAgreementViewUnify() => ShowPage(UserAgreement);

    /// <summary>The page of the publisher where there is one, and else that of the game.</summary>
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

    /// <param name="closed">The player has read it.</param>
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
