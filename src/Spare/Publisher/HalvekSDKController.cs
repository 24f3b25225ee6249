/*
 * Turns the named messages of the shell into events for the game. Receive looks a message up in
 * two tables of plain renamings and hands the rest to Read, which takes the text apart case by
 * case. Nearly all paths end in Tell, which raises Told with an event name and its facts; what
 * concerns a player's real name or playing time goes through Learn into the report of
 * RealNameVerificationManager, sometimes with an event after it. Only the list of subscribers is
 * state here, kept per game, and nothing is queued: an event raised before anybody subscribes is
 * lost.
 */
namespace Zephyrine;

/// <summary>
/// What the publisher's shell on telephones tells the game: each message has a name and one text. Listeners hear of the event that it
/// stands for, with what the text holds. Some messages end the game instead.
/// </summary>
public static class HalvekSDKController
{
    const string LogChannel = "HalvekSDKController",
        NameEnd = "@$@";

    /// <summary>The least status of a name that was verified.</summary>
    const int Verified = 2;

    /// <summary>Views of the shell in which players take part in something, and those of them that hold a bag of awards.</summary>
    static readonly string[] _views =

        [
            "tencent_awards_bag",
            "sim_type_bag",
            "baibao_box_draw",
            "baozhu_draw",
            "group_buying",
            "discount_buying",
            "updatewelfare",
            "yyb_lucky_draw_awards",
            "report_aq",
        ],
        _bags = ["tencent_awards_bag", "yyb_lucky_draw_awards"];

    /// <summary>Messages whose event takes the text as it is.</summary>
    static readonly Dictionary<string, string> _texts = new()
    {
        ["OnSdkInitializeCompleted"] = "OnSDKInitSucceedEvent",
        ["OnUserLoginSuccess"] = "OnUserLoginSuccessEvent",
        ["OnUberLoginOut"] = "UberLoginOutEvent",
        ["OnJingPingLoginSuccess"] = "JingPingLoginSuccessEvent",
        ["OnJingPingLoginFaile"] = "JingPingLoginFaileEvent",
        ["OnJingPingDifAccount"] = "JingPingDifAccount",
        ["OnUpdateSnsStatus"] = "UpdateSnsBindStatus",
        ["OnGetUserInfoSuccess"] = "GetUserInfoSuccessEvent",
        ["OnRedeemFail"] = "RedeemFailedEvent",
        ["intetLoadSuccess"] = "intetLoadSuccessEvent",
        ["OnGetShareTexureSuccess"] = "GetShareTextureSuccessEvent",
        ["OnGetShareTexureFaile"] = "GetShareTextureFaileEvent",
        ["OnGetShareConfig"] = "GetShareConfigEvent",
        ["OnSnsInviterInfo"] = "GetSnsInviterInfo",
        ["OnGetFrindsRankSuccess"] = "GetFrindsRankSuccessEvent",
        ["OnGetFrindsRankFailed"] = "GetFrindsRankFailedEvent",
        ["OnGetNearbyFriend"] = "GetNearbyFriendEvent",
        ["OnGetRecordSuccess"] = "GetGameDataRecordSuccessEvent",
        ["OnGetRecordFailed"] = "GetGameDataRecordFailedEvent",
        ["OnSubmitRecordSuccess"] = "SubmitGameDataRecordsuccessEvent",
        ["OnSubmitRecordFailed"] = "SubmitGameDataRecordFailedEvent",
        ["OnGetNoticeContentSucceeded"] = "GetNoticeSuccessEvent",
        ["OnGetActivityInfoSucceeded"] = "GetActivitySuccessEvent",
        ["OnGetSDKActivityInfo"] = "GetActivityListEvent",
        ["OnShowBigPackage"] = "ShowBigPackageEvent",
        ["OnBaiBaoBoxAward"] = "BaiBaoBoxAwardEvent",
        ["OnBaiBaoBoxReturn"] = "BaiBaoBoxReturnEvent",
        ["OnTADownloadSdkUserTaskCompleted"] = "OnTADownloadSDKTaskCompletedEvent",
        ["onDowloadStart"] = "DownloadStartEvent",
        ["onDowloadFinished"] = "DowloadFinisheEvent",
        ["onInstallStart"] = "InstallStartEvent",
        ["onInstallFinished"] = "InstallFinishedEvent",
        ["onDownloadProgress"] = "DownloadProgressEvent",
    };

    /// <summary>Messages that say nothing but their name.</summary>
    static readonly Dictionary<string, string> _calls = new()
    {
        ["UserLogOut"] = "OnUserLogoutEvent",
        ["onVivoLogin"] = "VivoLoginEvent",
        ["Login360Success"] = "Login360SuccessEvent",
        ["Login360Failed"] = "Login360FailedEvent",
        ["OnInitTADownloadSdkFinished"] = "OnInitTADownloadSDKSucceedEvent",
        ["OnPauseGame"] = "onPauseGame",
    };

    /// <summary>
    /// Null until the first listener subscribes, which is why Tell invokes it conditionally.
    /// </summary>
    static readonly PerGame<Action<string, object[]>?> _told = new();

    /// <summary>Told the name of each event, and what belongs to it.</summary>
    public static event Action<string, object[]> Told
    {
        add => _told.Value += value;
        remove => _told.Value -= value;
    }

    /// <summary>The shell has sent a message. One that cannot be read is dropped.</summary>
    public static void Receive(string message, string text = "")
    {
        // The tables come first, so a message listed in one of them never reaches a case in Read.
        // An empty text is still passed on as a fact here.
        if (_texts.TryGetValue(message, out string? told))
            Tell(told, text);
        else if (_calls.TryGetValue(message, out string? called))
            Tell(called);
        else
            Read(message, text);
    }

    /// <summary>
    /// Listeners get the facts by position and boxed, so their order and types are part of each
    /// event's contract. Without facts the array is empty, not null.
    /// </summary>
    static void Tell(string name, params object[] facts) => _told.Value?.Invoke(name, facts);

    static void Read(string message, string text)
    {
        // There is no default case: an unknown message, or one whose "when" condition fails, falls
        // through without an event or a log entry.
        switch (message)
        {
            case "OnRedeemSuccess":
                Tell("RedeemSuccessEvent", text.Trim());
                break;
            case "OnShareSuccess" or "OnShareFaile":
                // Cutting off "On" gives the stem of both events: "OnShareSuccess" becomes
                // "ShareSuccessEvent" and then "ShareSuccessHandleEvent", with the same text.
                string outcome = message[2..];
                Tell(outcome + "Event", text);
                Tell(outcome + "HandleEvent", text);
                break;
            case "OnScreenShotListen" when text.Length > 0:
                Tell("ScreenShotListenEvent", text);
                break;
            case "lsSDKWillReadyAd":
                // Split yields at least one part even for an empty text, so ready[0] exists.
                // "1#abc" tells true and "abc"; "0" tells false and an empty string.
                var ready = text.Split('#');
                Tell("lsSDKWillReadyAdEvent", ready[0] == "1", ready.ElementAtOrDefault(1) ?? "");
                break;
            case "onBBSNoticeCount" when int.TryParse(text, out int count):
                Tell("BBSNoticeCountEvent", count);
                break;
            case "reportuserGameDataSuccess" or "reportuserGameDataFaile":
                // The text is ignored; the fact is the name of the bag. Here and in the next case
                // the position in _bags matters, so reordering that array would swap the two.
                Tell(message + "Event", _bags[0]);
                break;
            case "reportuserGameDataSuccessLuck" or "reportuserGameDataFaileLuck":
                // Dropping the four letters of "Luck" leads to the same event name as the case
                // above, so listeners can tell the two apart only by the bag.
                Tell(message[..^4] + "Event", _bags[1]);
                break;
            case "GetShiMingTypeCallBack" when text.Length > 0:
                Learn(report =>
                {
                    // A number that stands for no member becomes None. Without a "#" the
                    // description is overwritten with an empty string.
                    report.Limit = Member(Part(text, '#', 0), ShiMingListenerType.None);
                    report.Description = Part(text, '#', 1);
                });
                break;
            case "OfficialGetRemianTimeCallBack":
                Learn(report =>
                {
                    report.RemainingPlayTime = Stored.Int(Part(text, '#', 0));
                    // The status is replaced only when the shell sent one: "1200" leaves the old
                    // one, while "1200#" empties it.
                    if (text.Contains('#'))
                        report.LimitStatus = Part(text, '#', 1);
                });
                break;
            // The player's age may stand behind the status.
            case "GetShiMingMessageCallBack":
                Learn(report =>
                {
                    report.Status = Stored.Int(Part(text, '|', 0));
                    if (text.Contains('|'))
                        report.Age = Stored.Int(Part(text, '|', 1));
                });
                // The threshold agrees with Verified: "2|17" stores status 2 and age 17 and tells
                // true, "1" leaves the age alone and tells false.
                Tell("ShiMingStateEvent", Stored.Int(Part(text, '|', 0)) > 1);
                break;
            case "GetChannelLoginShiMingTypeCallBack" when text.Length > 0:
                Learn(report =>
                {
                    report.Channel = Member(text, ChannelLoginShiMingListenerType.None);
                    // The message carries no status of its own; its arrival with any text counts
                    // as verified, even if the channel is read as None.
                    report.Status = Verified;
                });
                Tell("ShiMingStateEvent", true);
                break;
            case "CloseRealNameVerification":
                // For any text but "1" the status is assigned to itself and so stays as it was,
                // and no event follows.
                Learn(report => report.Status = text == "1" ? Verified : report.Status);
                if (text == "1")
                    Tell("ShiMingStateEvent", true);
                break;
            // Mode and days stand together: half a message changes neither.
            case "showParentalControlPanel":
                // Without a "|" the days count as 0, so "1" is read as mode 1 and 0 days. "1|"
                // fails, because its second part is empty, and the report is left untouched.
                if (
                    !int.TryParse(Part(text, '|', 0), out int mode)
                    || !int.TryParse(text.Contains('|') ? Part(text, '|', 1) : "0", out int days)
                )
                {
                    Log.Error($"20240703 [showParentalControlPanel] \"{text}\" is not a mode and a number of days");
                    break;
                }
                Learn(report =>
                {
                    // Once both numbers are read, each is checked for itself: "2|7" keeps the old
                    // reminder setting but sets the interval to 7, and "1|-1" changes only the
                    // reminder.
                    if (mode is 0 or 1)
                        report.RemindsParents = mode == 1;
                    if (days >= 0)
                        report.ParentInterval = days;
                });
                break;
            case "MSQVSDKLogOut":
                RecordManager.Instance.MSQVSDKLogOut();
                break;
            case "quit" or "RealPersonAuthenticationCallBack":
                World.Current.Quit();
                break;
            case "OnVideoResult":
                ReadVideo(text);
                break;
            case "OnShowActivityViewSucess" or "OnShowActivityViewFaile":
                ReadView(text, isSuccess: message == "OnShowActivityViewSucess");
                break;
        }
    }

    /// <summary>
    /// Each case passes a change rather than a whole report, so fields that its message does not
    /// mention keep their values.
    /// </summary>
    static void Learn(Action<RealNameReport> told) => RealNameVerificationManager.Instance.Learn(told);

    /// <summary>Empty for a part that is missing.</summary>
    static string Part(string text, char mark, int place) => text.Split(mark).ElementAtOrDefault(place) ?? "";

    /// <summary>
    /// TryParse accepts any number that fits the enum's underlying type, whether or not a member
    /// has it, so IsDefined must follow. It takes exact member names as well as numbers.
    /// </summary>
    static T Member<T>(string number, T none)
        where T : struct, Enum => Enum.TryParse(number, out T member) && Enum.IsDefined(member) ? member : none;

    /// <summary>The event, and after a "|" what the shell knows of the video. The place is that of the video that the game has asked for.</summary>
    static void ReadVideo(string text)
    {
        // Empty when no placement is active; the events below are raised all the same. What
        // follows the "|" is not passed on.
        string place = AdPlacementManager.Active?.Place ?? "";
        switch (Part(text, '|', 0))
        {
            case "rewardVideoAdDidLoad":
                Tell("WindMillVideoAdLoadedEvent", place);
                break;
            case "rewardVideoAd":
                Tell("WindMillVideoAdSuccessEvent", place);
                break;
            case "rewardVideoAdDidClose":
                Tell("WindMillVideoAdDismissedEvent", place);
                break;
            case "rewardVideoAdDidLoadFailed":
                // The second fact tells the failures apart: -1 when loading failed, -2 for a plain
                // "failed".
                Tell("WindMillVideoAdFailEvent", place, -1);
                break;
            case "failed":
                Tell("WindMillVideoAdFailEvent", place, -2);
                break;
            // Known but without an event; listing them keeps them from being logged as unhandled
            // below.
            case "rewardVideoAdDidPlayFinish" or "rewardVideoAdDidClick":
                break;
            default:
                KorvexLog.Error(LogChannel, "20240626 未实现处理 {0}", text);
                break;
        }
    }

    /// <summary>"view@$@text".</summary>
    static void ReadView(string text, bool isSuccess)
    {
        // Needs at least two parts; a third and later ones are dropped. The view is matched
        // without regard to case, but known holds the spelling from _views, so the exact
        // comparisons below work and listeners always get that spelling.
        if (
            text.Split(NameEnd) is not [var name, var said, ..]
            || Array.Find(_views, view => view.Equals(name, StringComparison.OrdinalIgnoreCase)) is not { } known
        )
            return;
        // Only the bags and "report_aq" raise an event; the other views are recognised and then
        // passed over. For "report_aq" a failure replaces the shell's text with "error", so one
        // event serves both outcomes.
        if (_bags.Contains(known))
            Tell(isSuccess ? "ShowActivityViewEventSuccess" : "ShowActivityViewEventFaile", said, known);
        else if (known == "report_aq")
            Tell("QuestionResultEvent", isSuccess ? said : "error");
    }
}
