namespace Content;

/// <summary>How the game asks its players about their privacy, in English and Chinese.</summary>
static class ConsentWords
{
    const int Version = 1;

    /// <summary>The same words for the game's own table: its one language is the player's choice, whatever his device speaks.</summary>
    public static IEnumerable<(string Key, string Text)> InGame =>
        _words.Select(static word => (word.English, word.Chinese)).DistinctBy(static word => word.English);

    // Key, English, Chinese. Each thing that is asked about has a title, an explanation and the question itself.
    static readonly (string Key, string English, string Chinese)[] _words =
    [
        ("language.name", "English", "简体中文"),
        ("yes", "Yes", "是"),
        ("no", "No", "否"),
        ("informed", "I understand", "知道了"),
        ("moreinfo", "More info", "了解更多"),
        ("playerprivacy", "Your privacy", "你的隐私"),
        ("age.title", "Hello, runner!", "你好，跑者！"),
        (
            "age.info",
            "One short question before you set off. Your answer stays on this device.",
            "出发之前，先问一个小问题。\n你的回答只留在这台设备上。"
        ),
        ("age.prompt", "Are you {0} or older?", "你满{0}岁了吗？"),
        ("gameservices.title", "Your progress", "你的进度"),
        ("gameservices.info", "Your progress and your best scores are kept on this device.", "你的进度和最高得分保存在这台设备上。"),
        ("gameservices.prompt", "Only a game service that you sign in to sees them, too.", "只有你自己登录的游戏服务才能看到它们。"),
        ("ads.title", "Videos", "广告"),
        (
            "ads.info",
            "Short videos can bring you rewards. They work just as well without knowing anything about you.",
            "看广告能得奖励。我们不认识你，也照样能看。"
        ),
        ("ads.prompt", "May their makers choose videos to suit you?", "可以按你的喜好挑广告吗？"),
        ("confirmation.title", "Your answers", "你的回答"),
        ("underage.title", "Have fun!", "玩得开心！"),
        (
            "underage.inform",
            "All of the game is open to you. Nobody will collect anything about you.",
            "整个游戏都为你开放。没有人会收集你的信息。"
        ),
        ("reconsent.title", "Thank you!", "谢谢！"),
        ("reconsent.info", "You can change your answers in the settings at any time.", "你可以随时在设置中更改回答。"),
        ("restart.title", "Saved", "已保存"),
        (
            "restart.info",
            "Some changes only count from the next start of the game. Close it now?",
            "有些更改在下次启动游戏后才生效。现在关闭游戏吗？"
        ),
        ("restart.close", "Close", "关闭"),
        ("restart.later", "Later", "以后"),
        ("nointernet.title", "No connection", "没有网络"),
        ("nointernet", "Please check your internet connection and try again.", "请检查网络连接，然后再试一次。"),
    ];

    public static string Write() =>
        Json.Write(
            new Dict
            {
                ["consent.version"] = Version,
                ["consent.text"] = new Dict { ["eng"] = Table(static word => word.English), ["chi"] = Table(static word => word.Chinese) },
            }
        );

    static Dict Table(Func<(string Key, string English, string Chinese), string> text)
    {
        Dict table = [];
        foreach (var word in _words)
            table["consent." + word.Key] = text(word);
        return table;
    }
}
