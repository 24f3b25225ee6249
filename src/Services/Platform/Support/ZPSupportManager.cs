/*
 * Turns a code typed by the player into an action, and prepares the details by which support
 * recognises him. A typed code is encoded as the configuration's keys are, and the two encoded
 * forms are compared, so nothing is decoded on the way. The type found there picks the action:
 * clearing bundles, a promotion check or a request for reimbursement. The configuration is fetched
 * anew at each use and nothing is kept here between calls.
 */
namespace Zephyrine;

/// <summary>Carries out codes that customer support has given to the player.</summary>
public static class ZPSupportManager
{
    /// <summary>
    /// Despite its name, CloseText labels the left button of the reimbursement dialog, the one that
    /// sends the request.
    /// </summary>
    const string LogChannel = "ZPSupport",
        CloseText = "好的";

    /// <summary>
    /// May be null; the calls through it are then skipped, so an action such as clearing the cache
    /// still happens, but without a message.
    /// </summary>
    static IUISystemController? Ui => WorldInfo.UISystemController;
    static SupportConfigData Config => ConfigData.Latest<SupportConfigData>();

    public static bool IsSupportEnabled => Config.IsSupportEnabled;

    /// <summary>The form in which the configuration holds a code.</summary>
    public static string GetEncodedValue(string code) => Json.Write(Scramble(code).Select(static object? (letter) => (int)letter).ToList());

    /// <summary>Scrambles a code; doing it twice gives the code again.</summary>
    internal static string Scramble(IEnumerable<char> code)
    {
        string key = XLSHelper.BuildSecret("SupportCodeKey");
        // XOR with the same key letter undoes itself, which is why one method serves both
        // directions. The key repeats: with three letters, places 0 to 4 use key letters 0, 1, 2,
        // 0, 1. The length test keeps an empty key from causing a division by zero.
        return string.Concat(code.Select((letter, place) => key.Length > 0 ? (char)(letter ^ key[place % key.Length]) : letter));
    }

    /// <summary>Carries out a typed code; false for an unknown one. What was typed is not logged.</summary>
    public static bool ProcessSupportCode(string code)
    {
        // The match is exact: a trailing space adds a number to the encoded list and a capital
        // letter changes one, so neither finds the code.
        if (!Config.CurrentSupportCodes.TryGetValue(GetEncodedValue(code), out var type))
        {
            KorvexLog.Log(LogChannel, "ProcessSupportCode: Code not found in list");
            return false;
        }
        switch (type)
        {
            case ZPSupportCodeType.ClearCache:
                KorvexAssetBundleManager.ClearLocalCache();
                Ui?.Tell("缓存已清除", "您的本地bundle包缓存已被清除。");
                break;
            case ZPSupportCodeType.ForcePromo:
                Promotion.CheckAtNextStart();
                Ui?.Tell("强力促销", "重新启动应用程序即可完成。");
                break;
            case ZPSupportCodeType.RequestReimbursements:
                RequestReimbursements();
                break;
        }
        // True says that the code was known, not that its action succeeded; a reimbursement
        // refused for its limit ends here too.
        return true;
    }

    /// <summary>The facts about game and device that support needs, as text for a letter.</summary>
    public static string GetSupportEmailBody()
    {
        var player = GameProfile.GetActiveUserData();
        // The blank line before the closing quotes makes the text end with a line break, so
        // whatever follows starts on a new line.
        return $"""
            AppVersion  : {GameProfile.BuildVersion}
            BuildVersion: {GameProfile.VersionCode}
            Player ID   : '{player.GetHash()}'
            ABGroup ID  : '{player.GetABGroupID()}'
            OperatingSys: {Environment.OSVersion.VersionString}
            SystemMemory: {KorvexSystemUtilities.GetHardwareMemorySize()}
            DeviceModel : {DeviceConfigManager.DeviceModel}
            DeviceType  : Desktop
            KeldaVersion  : {KorvexSystemUtilities.KeldaVersion}
            Locale  : {KorvexLocaleInfo.OfDevice.ToJSONString()}

            """;
    }

    /// <summary>Shows the number by which support knows the player, and offers to write there.</summary>
    public static void ShowSupportID()
    {
        string number = GameProfile.GetActiveUserData().GetHash();
        // The pattern rejects both null and an empty address. The letter's body is built inside
        // the callback, not when the dialog opens.
        if (PlatformGameSettings.SupportEmail is not { Length: > 0 } address)
            Ui?.Tell("支持 ID", number);
        else
            Ui?.Ask("支持 ID", number, "返回", "写邮件", () => KorvexSocialManager.SendEmail(address, "SupportID", GetSupportEmailBody()));
    }

    static void RequestReimbursements()
    {
        int most = Config.MaxReimbursements;
        // Zero switches requests off, and a negative number lifts the limit. With a limit of 3,
        // two existing requests still let the dialog open and three do not.
        if (most == 0 || PlatformGameSettings.SupportURL.Length == 0)
            Ui?.Tell("温馨提示", "报销系统已暂时停用.请稍后再试.");
        else if (most > 0 && Reimbursements.Requests.Count >= most)
            Ui?.Tell("温馨提示", "您最近提出了太多的请求。 请稍后再试。");
        else
            Ui?.ShowInputDialog(
                new()
                {
                    TitleText = "要求报销",
                    Messages = ["请提供您丢失的内容的简短描述."],
                    PlaceholderText = "",
                    IsInputArea = true,
                    LeftButtonText = CloseText,
                    RightButtonText = "Cancel",
                    LeftButtonCallbackFunc = Reimbursements.SendReimbursementRequest,
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.RightButton,
                }
            );
    }
}
