using static Zephyrine.ShiMingListenerType;

namespace Zephyrine;

/// <summary>
/// Keeps to what the publisher's server says of the play of minors and of players whose name nobody has verified. The server counts
/// the time and decides; the game asks it now and then, and tells the player between two runs.
/// </summary>
public sealed class RealNameVerificationManager : Component
{
    const string Url = "/game/realName", ShownKey = "NVX_ParentModeDialogShowDate";
    /// <summary>Coins for a verified name, once.</summary>
    const int Reward = 4000;
    /// <summary>Seconds between two questions.</summary>
    const float Interval = 300, ShortestInterval = 10;
    const string Notice = "温馨提示", Rest = "休息一下", Fine = "知道了", Verify = "实名并领取";

    static readonly PerGame<RealNameVerificationManager> _instance = new(SceneObject.CreateKept<RealNameVerificationManager>);

    public static RealNameVerificationManager Instance => _instance.Value;

    static IUISystemController? Ui => WorldInfo.UISystemController;

    RealNameReport _report = new();
    /// <summary>The player has not been told of the last report.</summary>
    bool _isNew;

    /// <summary>Asks now, and goes on asking while there is a server.</summary>
    public void Ask()
    {
        StopSteps();
        NetRequest.Call(Url, [], data =>
        {
            RealNameReport report = new();
            report.FromDict(data);
            (_report, _isNew) = (report, true);
            CheckShiMing();
            AskAgain();
        }, (_, _) => AskAgain());
    }

    void AskAgain()
    {
        if (NetRequest.HasServer) Run(AskLater());

        IEnumerator<Wait> AskLater()
        {
            // Right after the time is up, the server says so.
            yield return Wait.RealSeconds(_report.RemainingPlayTime > 0 ? Math.Clamp(_report.RemainingPlayTime, ShortestInterval, Interval) : Interval);
            Ask();
        }
    }

    /// <summary>Tells the player what he has to know, unless he runs; the title asks again.</summary>
    public void CheckShiMing()
    {
        if (!_isNew || Ui is null || ZPWorldInfo.RunnerGame is not { IsGameActive: false } && !ClassicInterface.IsBetweenRuns) return;
        _isNew = false;
        if (_report.IsVerified) GetReward();
        if (_report.Limit != None) ShowLimit();
        else if (_report.LimitStatus != "0" && !_report.IsVerified) Ui?.Tell(Notice, $"完成实名认证,就能继续畅玩,还可以领取{Reward}金币!", Verify, OpenVerification);
        else if (_report.IsVerified) RemindParents();
    }

    void ShowLimit()
    {
        var (title, message, button, needsName) = _report.Limit switch
        {
            POLICY_MINORS_PLAYTIMELIMIT => (Notice, "今天的游戏时间已经用完了。\n好好休息,明天再来奔跑吧!", Rest, false),
            POLICY_NO_AUTH_PLAYTIMELIMIT => ("实名认证", "未实名的游戏时间已经用完。\n完成实名认证后可以继续游戏。", Verify, true),
            POLICY_MINORS_PAYMENTLIMIT => (Notice, PaymentLimit(_report.Age), Fine, false),
            POLICY_NO_AUTH_PAYMENTLIMIT => ("实名认证", "完成实名认证后才能购买商品。", Verify, true),
            POLICY_MINORS_CURFEWLIMIT => (Notice, "现在不是未成年人的游戏时间。\n早点休息,我们改天见!", Fine, false),
            POLICY_CHILD_MANAGE_ADULT_PLAY_TIME_LIMIT or POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT => ("家长守护", "家长设定的游戏时间已经用完了。", Fine, false),
            _ => ("家长守护", "已达到家长设定的消费上限。", Fine, false),
        };
        Ui?.Tell(title, _report.Description.Trim() is { Length: > 0 } told ? told : message, button, needsName ? OpenVerification : QuitOrClose);
    }

    static string PaymentLimit(int age) => age switch
    {
        >= 1 and < 8 => "未满8周岁的玩家不能购买商品。",
        >= 8 and < 16 => "8至15周岁的玩家,单次消费不超过50元,每月不超过200元。",
        16 or 17 => "16至17周岁的玩家,单次消费不超过100元,每月不超过400元。",
        _ => "已达到未成年人的消费上限。",
    };

    /// <summary>Who has no time left can only leave.</summary>
    void QuitOrClose()
    {
        if (_report.RemainingPlayTime == 0 || _report.Limit is POLICY_MINORS_PLAYTIMELIMIT or POLICY_CHILD_MANAGE_ADULT_PLAY_TIME_LIMIT or POLICY_CHILD_MANAGE_CHILD_PLAY_TIME_LIMIT) World.Current.Quit();
    }

    /// <summary>The name is verified on a page of the web; the game learns of it from the server.</summary>
    void OpenVerification()
    {
        bool isOpen = Links.Open(_report.VerificationPage);
        Ui?.Tell("实名认证", isOpen ? "请在打开的页面完成认证,\n然后回到这里。" : "认证页面暂时打不开,请稍后再试。", isOpen ? "已完成" : "重试", Ask);
    }

    static void GetReward()
    {
        var player = GameProfile.GetActiveUserData();
        if (player.HasRealNameReward) return;
        player.HasRealNameReward = true;
        Goods.Give([new() { Type = RewardType.Coins, Value = Reward }], "ShiMing");
    }

    // Parents

    void RemindParents()
    {
        int today = DateOnly.FromDateTime(Time.Today).DayNumber;
        if (!_report.RemindsParents || today - World.Current.Settings.Int(ShownKey) <= _report.ParentInterval) return;
        World.Current.Settings.Set(ShownKey, today);
        World.Current.Settings.Save();
        ShowParentModeDialog();
    }

    public void ShowParentModeDialog() => Ui?.ShowDialog(new()
    {
        TitleText = "给家长的温馨提示", Messages = ["在家长守护页面,您可以了解孩子的游戏时间,并设定时长和消费上限。"], LeftButtonText = "去看看", LeftCallbackFunc = () => Links.Open(_report.ParentPage),
        RightButtonText = "返回", AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.RightButton,
    });
}
