/*
 * Builds the text assets that carry the game's wording in Chinese. The pairs of key and text lie
 * in tables by subject, with one group put together from parts each time it is read. Make strings
 * them all together, adds the words of ConsentWords, passes both halves of each pair through
 * Escape and writes one line per pair. MakeRequests stands apart: it fills a StringsTable under
 * the keys of KorvexRateAppManager, and its words do not go into the asset of Make. Nothing here
 * changes after loading, so the two can be called in any order.
 */
namespace Content;

/// <summary>
/// The words that the game knows by a name or by their English text, in the player's language. {0} stands for whatever the
/// game puts there.
/// </summary>
public static class GameWords
{
    /// <summary>
    /// A key is written out exactly as it stands, capitals and punctuation included, so "OK", "Ok",
    /// "OK!" and "Ok!" need an entry each although they share one text. Don't fold keys that differ
    /// only in their capitals: "START" becomes 开始挑战 but "Start" becomes 开始. The first pair ends up
    /// as the line OK = "好的". A changed letter in a key makes it another key, while the text on the
    /// right can be reworded freely.
    /// </summary>
    static readonly (string Key, string Text)[] _buttons =
    [
        ("OK", "好的"),
        ("Ok", "好的"),
        ("OK!", "好的"),
        ("Ok!", "好的"),
        ("Okay", "好的"),
        ("Yes", "是"),
        ("No", "否"),
        ("Close", "关闭"),
        ("Cancel", "取消"),
        ("Back", "返回"),
        ("Dismiss", "知道了"),
        ("Skip", "跳过"),
        ("Save Me", "救我"),
        ("Previous", "上一页"),
        ("Next", "下一页"),
        ("CONTINUE", "继续"),
        ("Continue", "继续"),
        ("START", "开始挑战"),
        ("Start", "开始"),
        ("NORMAL", "普通奔跑"),
        ("CHALLENGE", "参加挑战"),
        ("Claim", "领取"),
        ("Convert", "兑换"),
        ("Collect", "收集"),
        ("Free", "免费"),
        ("FREE", "免费"),
        ("BONUS", "奖励"),
        ("Update", "更新"),
        ("Buy!", "购买"),
        ("Update Now", "立即更新"),
        ("Change!", "去换上"),
        ("Not Now", "以后再说"),
        ("Later", "以后"),
        ("No Thanks", "不用了"),
        ("See Deal!", "去看看"),
        ("Thanks!", "知道了"),
        ("Enjoy!", "收下"),
        ("Skip All Tutorials", "跳过所有教程"),
        ("Loading...", "加载中……"),
        ("Enter text...", "请输入……"),
        ("Retry", "重试"),
        ("Ready", "准备好了"),
        ("on", "开"),
        ("Low", "低"),
        ("Medium", "中"),
        ("High", "高"),
        ("Best", "最佳"),
        ("RESET TO CURRENT", "还原"),
        ("APPLY CHANGES", "应用"),
    ];

    /// <summary>
    /// One and many have separate keys with the same text, since the Chinese noun does not change:
    /// "{0} Gem" and "{0} Gems" both give "{0} 钻石", which is "3 钻石" for 3. A bare word and the same
    /// word with a number are separate entries too; none is built from another here. A placeholder
    /// may move to where Chinese wants it, as in "Map Token For {0}", where the name comes first.
    /// The word FREE is dropped where it stands before a thing, but {0} and {1} keep their numbers.
    /// </summary>
    static readonly (string Key, string Text)[] _things =
    [
        ("Coin", "金币"),
        ("Coins", "金币"),
        ("Gem", "钻石"),
        ("Gems", "钻石"),
        ("Token", "碎片"),
        ("Tokens", "碎片"),
        ("Chest", "宝箱"),
        ("Power", "技能"),
        ("Pet", "宠物"),
        ("Hat", "帽子"),
        ("{0} Coin", "{0} 金币"),
        ("{0} Coins", "{0} 金币"),
        ("{0} Gem", "{0} 钻石"),
        ("{0} Gems", "{0} 钻石"),
        ("FREE {0}", "{0}"),
        ("{0} FREE {1}", "{0} {1}"),
        ("Artifact: {0}", "收集物：{0}"),
        ("Map: {0}", "地图：{0}"),
        ("Character: {0}", "角色：{0}"),
        ("Hat: {0}", "帽子：{0}"),
        ("Power: {0}", "技能：{0}"),
        ("Pet: {0}", "宠物：{0}"),
        ("Random Artifact", "随机收集物"),
        ("Unique Artifact From Category: {0}", "“{0}”里的新收集物"),
        ("Map Token For {0}", "{0}地图碎片"),
        ("Character Token For {0}", "{0}角色碎片"),
        ("Random Character Token", "随机角色碎片"),
        ("Random Character Tokens", "随机角色碎片"),
        ("Daily Quest Key", "任务钥匙"),
        ("Daily Quest Keys", "任务钥匙"),
        ("Daily Quest Chest", "任务宝箱"),
        ("Starter Pack", "新手礼包"),
        ("Coin Doubler", "双倍金币"),
        ("Handful of Coins", "一把金币"),
        ("Bag of Coins", "一袋金币"),
        ("Pile of Coins", "一堆金币"),
        ("Mountain of Coins", "金山"),
        ("Handful of Gems", "一把钻石"),
        ("Bag of Gems", "一袋钻石"),
        ("Chest of Gems", "一箱钻石"),
        ("Pile of Gems", "一堆钻石"),
        ("Totems", "图腾"),
        ("Hats", "帽子"),
        ("Pets", "宠物"),
        ("Artifacts", "收集物"),
        ("Perks", "药水"),
        ("Character Tokens", "角色碎片"),
        ("Longest Streak", "最长连胜"),
        ("TOP RUNNERS", "排行榜"),
        ("Graphics Screen", "画面细节"),
        ("Credits Screen", "制作人员"),
        ("Daily Quests", "任务"),
    ];

    /// <summary>
    /// The number in a placeholder says which value of the key it takes, not its place in the
    /// sentence. So a text may turn the order round: "{0} -&gt; {1}" with A and B reads "B：A". It
    /// may also leave one out: the {1} straight after "run" or "key" has no counterpart in the
    /// Chinese, and the congratulation for all tokens uses {1} without {0}. Never renumber what
    /// remains, or the wrong value appears. Spacing such as "unlock!Collecting" belongs to the key,
    /// and one key is itself Chinese.
    /// </summary>
    static readonly (string Key, string Text)[] _goals =
    [
        ("Module Locked!", "尚未解锁！"),
        ("Unlock objectives to level up faster! {0} more run{1} to unlock!", "再跑{0}局，就有等级任务，升级更快。"),
        ("Objectives unlock in just {0} more run{1}! Adventure awaits!", "还差{0}局，等级任务就来了。"),
        ("Challenges offer big rewards! {0} run{1} are left to unlock them!", "再跑{0}局，就能参加挑战，完成有奖。"),
        ("Rewards are almost here! {0} run{1} to unlock challenges!", "还差{0}局，每日挑战就来了。"),
        ("{0} run{1} to unlock!Collecting Totems gives you boosts & new runners!", "再跑{0}局，路上就有图腾，\n能换加成和新角色。"),
        ("Just {0} run{1} to unlock Totems! Boosts & runners await!", "还差{0}局，图腾就来了。"),
        ("Only {0} run{1} to unlock Perks! Spend Perks to boost your run!", "再跑{0}局，就能带着药水上路。"),
        ("Powerful Perks are almost here! Just {0} run{1} left!", "还差{0}局，药水就来了。"),
        ("{0} -> {1}", "{1}：{0}"),
        ("Challenge", "挑战"),
        ("Weekly Challenge", "每周挑战"),
        ("Daily Challenge Rewards", "每日挑战奖励"),
        ("Mega Chest", "连胜大奖"),
        ("Daily Challenges", "每日挑战"),
        ("Today", "今天"),
        ("Day {0}", "第{0}天"),
        ("Day {0}!", "第{0}天！"),
        ("Day 5+", "第5天起"),
        ("Day\n{0}", "第\n{0}天"),
        ("Ad\n{0}", "第\n{0}段"),
        ("EXPIRES IN", "还剩"),
        ("{0} Left", "还剩 {0}"),
        ("{0} Run Left", "还剩 {0} 局"),
        ("{0} Runs Left", "还剩 {0} 局"),
        ("{0} Power", "{0}技能"),
        ("Expired", "已到期"),
        ("Timed Out", "时间到"),
        ("0 Min", "0分钟"),
        ("Collect all {0} tokens to unlock {1}!", "集齐{0}个碎片，解锁{1}。"),
        ("Congratulations, you collected all {0} tokens to unlock {1}!", "碎片集齐了，可以解锁{1}了！"),
        ("You need {0} more key{1} to open the daily quest chest!", "还差{0}把钥匙，就能打开任务宝箱。"),
        ("You have enough keys to open the daily quest chest!", "钥匙够了，去打开任务宝箱吧！"),
        ("Global Challenge", "全球挑战"),
        ("个黄金挑战完成", "次全球挑战"),
        ("You Finished In The {0}", "您已经完成了 {0}"),
        ("Thanks For Playing", "感谢参与"),
        ("Tried to cheat :-)", "作弊被抓到了"),
        ("Global Challenge Reward!", "全球挑战奖励！"),
        ("Global Challenge Participation Reward!", "全球挑战参与奖励！"),
        ("Global Challenge Tier {0} Reward!", "全球挑战第{0}级奖励！"),
        ("You need to update the app to play this challenge.", "请先更新游戏，再来参加这个挑战。"),
    ];

    /// <summary>
    /// Some placeholders carry a number format, which the text has to repeat to show the number in
    /// the same way. By the rules of .NET, {0:0.##} shows at most two decimals, so 12.5 stays 12.5
    /// and 30 stays 30, and {0:#,0} groups thousands, so 1500 becomes 1,500 in the invariant
    /// culture. Line breaks need not match between key and text: "{0}%\nOff" turns into "-{0}%" on
    /// a single line, and the message about new powerups has four breaks in its key but two in its
    /// text.
    /// </summary>
    static readonly (string Key, string Text)[] _offers =
    [
        ("NEW REWARDS!", "新奖励！"),
        ("Rewards from your previous Watch Ads have been added to your Inventory.", "上次看广告的奖励，已经放进你的行囊。"),
        ("New Deal Available!", "新特惠！"),
        ("Check out the store to see your new deal!", "商店里给你留了一样，去看看。"),
        ("{0:0.##}% OFF !!!", "立减 {0:0.##}%！"),
        ("{0}%\nOff", "-{0}%"),
        ("{0}\nValue", "{0}\n超值"),
        ("Boost", "加成"),
        ("Rewarded Boost!", "金币加成！"),
        ("Congratulations!", "恭喜！"),
        ("You get a Rewarded Boost!\nCoins you collect will be multiplied temporarily!", "金币加成到手！\n接下来一阵子，金币成倍涨。"),
        ("Add more Coins", "添些金币"),
        ("Add more Gems", "添些钻石"),
        ("Offerwall Rewards", "任务墙奖励"),
        ("OfferWall Reward", "任务墙奖励"),
        ("Item unlocked", "新到手"),
        ("图腾设置完成", "终于攒齐了！"),
        ("卷轴设置完成", "碎片集齐了！"),
        ("Items Unlocked", "新到手"),
        ("Chest Contains:", "宝箱里有："),
        ("Tap To Open!", "点击打开"),
        ("Duplicate Items Found", "已有的，折成奖励"),
        ("You already own", "你已经有了"),
        ("our gift to you for coming back! tap on the icons for more information", "路上给你留了几样东西。点一下，看看是什么。"),
        ("FREE Coins!", "送你金币！"),
        ("You've been gifted {0:#,0} coins!", "{0:#,0} 枚金币，已经放进钱袋。"),
        ("Added {0} coins!", "{0} 枚金币，已经放进钱袋。"),
        ("Powers Unlocked!", "新技能！"),
        ("Make better with Gems", "用钻石加强"),
        (
            "You've acquired the\nfollowing new powerups:\n{0}.\nTry changing your powerup\nto score even higher!",
            "你得到了新技能：\n{0}。\n换上它，得分更高！"
        ),
    ];

    /// <summary>What a boost of the coins is worth, for a video or for nothing, and how long it lasts.</summary>
    static IEnumerable<(string Key, string Text)> Boosts =>
        from offer in ((string, string)[])
            [
                ("Free! Multiply the number of coins you collect for", "免费！"),
                ("Watch a short video to multiply the number of coins you collect for", "看一段广告，"),
            ]
        from unit in ((string, string)[])[("run!", "局"), ("runs!", "局"), ("minute!", "分钟"), ("minutes!", "分钟")]
        select ($"{offer.Item1} {{0}} {unit.Item1}", $"{offer.Item2}接下来{{0}}{unit.Item2}，金币成倍涨！");

    /// <summary>
    /// Whole English sentences and bare names such as CS_VideoReward_ERROR_1 stand side by side
    /// here, and both are treated alike: the left side is only a key, the right side is what is
    /// shown. Inside a sentence even the two spaces after "files." count as part of the key. Where
    /// a message has an error code or a reason in it, the text keeps that placeholder, since
    /// otherwise the player could not pass the detail on to support.
    /// </summary>
    static readonly (string Key, string Text)[] _notices =
    [
        ("Update Required", "该更新了"),
        ("An update is required to continue to play Zephyrine 2.", "更新之后，才能接着跑。"),
        ("Connection Lost", "连接丢失"),
        ("Please check your internet connection (Error code: {0})", "请检查网络连接（错误码：{0}）"),
        ("No network connection", "没有网络连接"),
        ("Request Failed", "请求失败"),
        ("Unable to perform request at this time please try again later", "没能办成，请稍后再试。"),
        ("File Access Problem", "文件访问出错"),
        (
            "Caution, unable to write files.  This means your game progress can't be saved!\nReason: {0}",
            "警告,无法写入文件.这意味着您的游戏进度将无法保存!\n原因:{0}"
        ),
        ("CS_VideoReward_ERROR_1", "没有网络，请连接后再试。"),
        ("CS_VideoReward_ERROR_2", "稍后再试!"),
        (
            "Your progress will be lost!\nAre you sure you want to restart the run with the tutorial turned off?",
            "您的进度将会丢失！\n您确定要关闭教程，重新开始奔跑吗？"
        ),
        ("Unapplied Visual Quality Changes", "更改尚未应用"),
        ("Would you like to apply remaining visual quality settings before closing?", "离开之前要应用新的画面设置吗？"),
        ("Please Wait", "请稍候"),
        ("Changing Visual Quality...", "正在更改视觉质量……"),
        ("{0}\n\nError Code: {1}", "{0}\n\n错误码：{1}"),
        ("Please Enter Your Support Code", "请输入客服代码"),
        ("Support Request", "客服请求"),
        ("Zephyrine 2 Support", "Zephyrine 2 客服"),
        ("Reimbursements applied. Thank you for contacting Korvex Support!", "补偿已经发放。谢谢你告诉我们。"),
    ];

    /// <summary>Texts that the game knows by a name only.</summary>
    static readonly (string Key, string Text)[] _named =
    [
        ("NoNetwork", "没有网络连接，请稍后再试。"),
        ("UI_time_day", "{0}天"),
        ("DataBackupTip", "备份好了。"),
        ("UI_Email", "邮箱"),
        ("UI_noMail", "没有信"),
        ("UI_Sender", "寄自："),
        ("UI_System", "石门驿站"),
        ("UI_User", "玩家"),
        ("UI_Receive", "领取"),
        ("UI_Received", "已领取"),
        ("UI_Expired", "已过期"),
        ("UI_MailJumpUrl", "查看"),
        ("UI_MailJumpUrlWithBonus", "领取并查看"),
        ("UI_AddQQGroup", "加入群聊"),
        ("UI_FreePlayerLotteryButton_2", "好的"),
        ("UI_DialogScreen_yes", "好的"),
        ("CS_gift_buy_Price", "¥{0} 购买"),
        ("UI_LoginFinalReward_Failed", "领取失败"),
        ("UI_RankScreen_NetWork_Error", "暂时连不上服务器，请稍后再试。"),
        ("UI_ACITVITYTASK_TIME", "活动时间："),
        ("RedeemWaiting", "正在兑换，请稍候……"),
        ("RedeemSucess", "兑换成功！"),
        ("RedeemErrorUnkonwError", "暂时无法兑换，请稍后再试。"),
        ("RedeemErrorStatus1", "暂时兑换不了，请稍后再试。"),
        ("RedeemErrorStatus2", "兑换码不对，或者已经用过了。"),
        ("RedeemErrorStatus3", "这个兑换码里没有礼物。"),
        ("UI_Banding_Warning_Title", "备份失败"),
        ("UI_Banding_Failed_Text_EX", "服务器没有接受这份进度。\n进度仍保存在这台设备上，请联系客服。"),
        ("UI_Banding_SureButton", "知道了"),
        ("UI_Banding_LevelUp_Tip_Text_Title", "温馨提示"),
        ("UI_SHIMING_TITLE", "实名认证"),
        ("UI_NVX_CHILD_MANAGE_Tip_Text_Title", "家长守护"),
        ("UI_SHIMING_YESBTN_REST", "休息一下"),
        ("UI_SHIMING_YESBTN_OK", "知道了"),
        ("UI_SHIMING_YESBTN_SHIMINGANDGET", "实名并领取"),
        ("UI_SHIMING_POLICY_MINORS_PLAYTIMELIMIT", "今天的游戏时间已经用完了。\n好好休息，明天再来奔跑吧！"),
        ("UI_SHIMING_POLICY_NO_AUTH_PLAYTIMELIMIT", "未实名的游戏时间已经用完。\n完成实名认证后可以继续游戏。"),
        ("UI_SHIMING_POLICY_NO_AUTH_PAYMENTLIMIT", "完成实名认证后才能购买商品。"),
        ("UI_SHIMING_MINORS_CURFEWLIMIT", "现在不是未成年人的游戏时间。\n早点休息，我们改天见！"),
        ("UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_8", "未满8周岁的玩家不能购买商品。"),
        ("UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_16", "8至15周岁的玩家，单次最多50元，\n每月最多200元。"),
        ("UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT_18", "16至17周岁的玩家，单次最多100元，\n每月最多400元。"),
        ("UI_SHIMING_POLICY_MINORS_PAYMENTLIMIT", "已达到未成年人的消费上限。"),
        ("UI_NVX_CHILD_MANAGE_PAY_TIME_LIMIT_Tip_Text", "家长设定的游戏时间已经用完了。"),
        ("UI_NVX_CHILD_MANAGE_PAYMENT_LIMIT_Tip_Text", "已达到家长设定的消费上限。"),
    ];

    /// <summary>The words that ask for a review.</summary>
    public static StringsTable MakeRequests() =>
        new()
        {
            StringMap =
            [
                new() { Key = KorvexRateAppManager.TitleKey, Value = "喜欢《Zephyrine 2》吗？" },
                new() { Key = KorvexRateAppManager.BodyKey, Value = "去商店写几句吧，一分钟就好。" },
            ],
        };

    /// <summary>
    /// The cast gives the list a type, without which Select could not be called on it. Entries come
    /// out table by table in the order named here, with those of ConsentWords last; a key that
    /// occurs twice would be written twice, as nothing is merged or sorted. Boosts adds eight
    /// entries, two offers times four units, among them "Free! Multiply the number of coins you
    /// collect for {0} run!" with the text "免费！接下来{0}局，金币成倍涨！". Lines are parted by a newline, with
    /// none after the last. A new table must be added to this list, or its words are not written.
    /// </summary>
    public static TextAsset Make() =>
        new()
        {
            Text = string.Join(
                '\n',
                (
                    (IEnumerable<(string Key, string Text)>)
                        [.. _buttons, .. _things, .. _goals, .. _offers, .. Boosts, .. _notices, .. _named, .. ConsentWords.InGame]
                ).Select(static word => $"{Escape(word.Key)} = \"{Escape(word.Text)}\"")
            ),
        };

    /// <summary>
    /// Every entry has to stay on one line, because Make parts entries by newlines. A real line
    /// break is therefore written as two characters, a backslash and an n: the key "Day", break,
    /// "{0}" leaves as Day\n{0}. Keys go through this as well as texts, since several of them
    /// contain breaks. All other characters pass unchanged.
    /// </summary>
    static string Escape(string text) => text.Replace("\n", "\\n");
}
