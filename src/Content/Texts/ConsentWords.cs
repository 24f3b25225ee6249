/*
 * Keeps the wording of the privacy questions in one table and hands it out in two shapes. Write
 * turns it into JSON with a complete text table for each language, built by Table and keyed by the
 * short row keys. InGame drops those keys and pairs each English sentence with its Chinese one, so
 * there the English sentence itself is the key, and where rows share it only the first row's
 * Chinese is kept. Rewording an English sentence therefore changes a key for InGame but only a
 * value for Write. Both read the same rows and change nothing.
 */
namespace Content;

/// <summary>How the game asks its players about their privacy, in English and Chinese.</summary>
static class ConsentWords
{
    /// <summary>
    /// Goes into the JSON as a number beside the texts. Nothing here derives it from the words, so
    /// editing a row leaves it as it is.
    /// </summary>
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
        ("age.info.served", "One short question before you set off.", "出发之前，先问一个小问题。"),
        ("age.prompt", "Are you {0} or older?", "你满{0}岁了吗？"),
        ("gameservices.title", "Your progress", "你的进度"),
        ("gameservices.info", "Your progress and your best scores are kept on this device.", "你的进度和最高得分保存在这台设备上。"),
        // Fits a notice and, where a configuration asks for it, a yes or no.
        ("gameservices.prompt", "A game service that you sign in to may see them, too.", "你登录的游戏服务也可以看到它们。"),
        ("ads.title", "Videos", "广告"),
        (
            "ads.info",
            "Short videos can bring you rewards. They work just as well without knowing anything about you.",
            "看广告能得奖励。我们不认识你，也照样能看。"
        ),
        ("ads.prompt", "May their makers choose videos to suit you?", "可以按你的喜好挑广告吗？"),
        // The shipped configuration does not ask about these, but that of a server may.
        ("analytics.title", "A better game", "改进游戏"),
        ("analytics.info", "The game can tell its makers how your runs go.", "游戏可以告诉我们你跑得怎么样。"),
        ("analytics.prompt", "May we learn from that?", "可以用来改进游戏吗？"),
        ("support.title", "Help", "帮助"),
        ("support.info", "Whoever looks for our help sends us what his game knows of him.", "向客服求助时，你的编号和进度会一起发给我们。"),
        ("support.prompt", "May we see that when you ask for help?", "求助时，可以让我们看到吗？"),
        ("cloud.title", "Backup", "备份"),
        (
            "cloud.info",
            "A copy of your progress can lie on a server, where your next device finds it.",
            "进度可以在服务器上存一份，换了设备也能接着玩。"
        ),
        ("cloud.prompt", "May the server keep it?", "可以存到服务器上吗？"),
        ("social.title", "Sharing", "分享"),
        (
            "social.info",
            "You can show others how far you have come. Nothing goes out by itself.",
            "你可以告诉别人自己跑了多远。没有你的操作，什么也不会发出去。"
        ),
        ("social.prompt", "Would you like to share?", "要开启分享吗？"),
        ("iap.title", "Purchases", "购买"),
        ("iap.info", "A shop learns what you buy there.", "商店会知道你买了什么。"),
        ("iap.prompt", "You always see the price first.", "付款前，总会先写明价格。"),
        ("confirmation.title", "Your answers", "你的回答"),
        ("underage.title", "Have fun!", "玩得开心！"),
        (
            "underage.inform",
            "All of the game is open to you. Nobody will collect anything about you.",
            "整个游戏都为你开放。没有人会收集你的信息。"
        ),
        ("underage.inform.served", "All of the game is open to you.", "整个游戏都为你开放。"),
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

    /// <summary>
    /// Calls Table once per language with a selector that picks the column, so "eng" and "chi" have
    /// the same set of keys. A third language needs another column in the rows and another entry
    /// here. Placeholders such as the {0} in "age.prompt" are written out unfilled, so each
    /// translation has to carry its own.
    /// </summary>
    public static string Write() =>
        Json.Write(
            new Dict
            {
                ["consent.version"] = Version,
                ["consent.text"] = new Dict { ["eng"] = Table(static word => word.English), ["chi"] = Table(static word => word.Chinese) },
            }
        );

    /// <summary>
    /// Walks all rows and lets the selector decide which column becomes the value; the key never
    /// depends on the language.
    /// </summary>
    static Dict Table(Func<(string Key, string English, string Chinese), string> text)
    {
        Dict table = [];
        // The prefix is added only here, so rows must hold their keys without it. The row "yes"
        // becomes "consent.yes", with "Yes" in the English table and "是" in the Chinese one.
        foreach (var word in _words)
            table["consent." + word.Key] = text(word);
        return table;
    }
}
