/*
 * Holds the story as a fixed table of letters and turns each row into a mail with an id, a start
 * time and one gift. All walks the table in order: the place of a row decides its id, and its
 * Number decides when it comes. Texts lean on these values, so they change together: the letter of
 * day 18 speaks of eighteen days, that of day 28 announces something for two days later, and that
 * of day 16 speaks of two pairs of wings and brings two.
 */
using static Content.RewardLines;

namespace Content;

/// <summary>
/// Letters of the first month, one every second or third day: the other runners write, and the gatekeeper tells of an egg that he has
/// found. Each brings something of its own.
/// </summary>
static class StoryLetters
{
    /// <summary>
    /// In seconds, the unit in which All gives StartTime.
    /// </summary>
    const int Day = 86400;
    /// <summary>
    /// Numbers of artifacts, passed as the last argument of Line where a ZP2_Artifact is given; the
    /// letter's text describes the same thing, so change both.
    /// </summary>
    const int CopperPan = 6,
        Footprint = 22;

    /// <param name="Number">Of the day on which it comes; the first day is 1.</param>
    readonly record struct Story(int Number, string Title, string Text, MailAttachment Gift);

    /// <summary>The saves of players know them by their places: new ones go to the end.</summary>
    static readonly Story[] _all =
    [
        new(
            2,
            "阿梅: 四拍子",
            "昨天你跑过石桥的时候，我正在桥下调弦。你的脚步声刚好是四拍!\n\n我写了一小段曲子，就叫《跑桥》。带上这瓶药水:世界一慢，你自己就听见了。\n\n阿梅",
            Line("ZP2_Potion", 1, (int)EPotiontype.TimeWarp)
        ),
        new(
            4,
            "守门人: 捡到一颗蛋",
            "今早扫石阶，扫出一颗蛋。比南瓜大，还是温的。\n\n我问了一圈，谁都说不是自己的。先放在灶台边上吧。你在路上要是看见哪头异兽低着头找东西，告诉我一声。\n\n找蛋的时候翻出几把钥匙，任务宝箱用得上，你拿去。\n\n守门人",
            Line("ZP2_MissionKey", 3)
        ),
        new(
            6,
            "布朗: 老矿工的规矩",
            "下矿之前先敲三下支架，上路之前先看三步以外。\n\n塌方我跑赢过七次，不是因为腿快，是因为我从不看脚下。给你一点矿里挖出来的东西，亮晶晶的，别舍不得花。\n\n布朗",
            Line("Special", 5)
        ),
        new(
            9,
            "守门人: 蛋动了一下",
            "昨晚下雨，我给蛋盖了条毯子。半夜它自己翻了个身!\n\n波婆婆说，听见讲故事它会长得快一点。我不会讲故事，就把你每天跑了多远念给它听。所以，请你跑远一点。\n\n捡到蛋的地方还有这块石头，你看像不像一只脚印?\n\n守门人",
            Line("ZP2_Artifact", 1, Footprint)
        ),
        new(
            11,
            "波婆婆: 别饿着肚子跑",
            "集市上的人说，有个跑者每天从摊子前面一晃而过，包子都来不及递。\n\n包子寄不了，路上会凉。锅寄给你，以后自己蒸。先敲一敲，响声清亮的才是好锅。\n\n波婆婆",
            Line("ZP2_Artifact", 1, CopperPan)
        ),
        new(
            13,
            "小狐: 谁也没看见我",
            "我在你前面跑了整整一天，你居然没发现!\n\n秘诀是帽子。戴上它，连过几处绊脚石，浑身就有用不完的力气。别告诉别人是我给的。\n\n小狐",
            Line("Attachment", 1, Hats.Ranger)
        ),
        new(
            16,
            "守门人: 壳上有一条缝",
            "不是我弄的!它自己裂的，从里面。\n\n把耳朵贴上去，听得见呼噜呼噜的声音。昨晚有头老异兽在石门外坐了一整夜，天亮才走。它没有吼，我也没有赶它。\n\n这两对翅膀你带着。万一它明天不只是坐着。\n\n守门人",
            Line("ZP2_Potion", 2, (int)EPotiontype.PhoenixWings)
        ),
        new(
            18,
            "铁丁: 咔嗒。咔嗒。",
            "你好。我数过了:你上路已经十八天。我的发条也上了十八次。\n\n结论:你和我一样可靠。这是我能想到的最高的称赞。\n\n随信附上备用零件。金色的那种，你们叫它金币。\n\n铁丁",
            Line("Coin", 1800)
        ),
        new(
            20,
            "守门人: 它认得你的脚步",
            "你每天从石门前面跑过去，蛋就跟着摇，一次也没有错过。别人跑过去，它动都不动。\n\n我把这几张旧卷轴垫在它下面，现在太小了，垫不住。给你吧，上面的字还看得清。\n\n守门人",
            Line("ZP2_Scroll", 15)
        ),
        new(
            22,
            "云岚: 风里有你的名字",
            "站在最高的檐角上，什么都能听见。今天风里有人在说一个跑者，说他从不回头。\n\n我猜是你。其实可以回一次头:追你的那些家伙，眼神早就变了。\n\n云岚",
            Line("Special", 8)
        ),
        new(
            24,
            "守门人: 壳破了!",
            "今天清早，灶台边上只剩半个蛋壳。\n\n别担心，我找到它了:它正坐在石门上，朝你每天跑来的方向看。它不肯下来，也不肯吃东西，除了你掉在路上的金币。\n\n我看，它等的不是我。带它走吧。\n\n守门人",
            Line("Pet", 1, Pets.Cub)
        ),
        new(
            26,
            "洛克: 给后来的人",
            "我刚上路的时候，以为跑得最远的人最厉害。后来才知道，最厉害的是第二天还来的人。\n\n听说你身边多了个小家伙。它要是咬你的鞋带，别生气，那是在说早上好。\n\n洛克",
            Line("ZP2_Potion", 3, (int)EPotiontype.Multimeter)
        ),
        new(
            28,
            "阿梅: 曲子写完了",
            "还记得《跑桥》吗?最后一段我一直写不出来。昨天你带着小家伙跑过去，它在桥头叫了一声，正好是我缺的那个音。\n\n谢谢你们。守门人说后天石门边有件事，要我保密。那我就只说这么多。\n\n阿梅",
            Line("Special", 6)
        ),
        new(
            30,
            "守门人: 石门上的名字",
            "石门背面刻着所有在这条路上跑满一个月的人。一百年了，只有五个名字。\n\n今天早上我刻上了第六个。小家伙一直在旁边看着，还踩了一脚，所以你的名字旁边有个爪印。\n\n按老规矩，这顶王冠归你。路还长，明天见!\n\n守门人",
            Line("Attachment", 1, Hats.Crown)
        ),
    ];

    /// <summary>The numbers of letters go down from here.</summary>
    const int FirstId = -5;

    /// <summary>
    /// Builds new messages each time it is enumerated; the ids stay the same as long as the order
    /// of the table does.
    /// </summary>
    public static IEnumerable<MailMessage> All =>
        _all.Select(
            static (story, place) =>
            {
                // The first letter gets −5 and the fourteenth, at place 13, gets −18. A row put in
                // between would shift the ids of all rows after it. Further letters go on from
                // −19, so that number and those below must stay free.
                var letter = Letter(FirstId - place, story.Title, story.Text, story.Gift);
                // An offset from the first day, not a date: day 1 would be 0, day 2 is 86400 and
                // day 30 is 29 × 86400 = 2505600.
                letter.StartTime = (story.Number - 1) * Day;
                return letter;
            }
        );
}
