/*
 * Build lays out the card once with one button per limit, and ShowDialog fills in what changes:
 * the minutes played and the marked button. A button leads to AskForWord, whose password goes with
 * the limit to PlayTime.SetLimit. PlayTime holds and saves the limit, so this dialog keeps no copy
 * and reads it again at each ShowDialog.
 */
namespace Zephyrine;

/// <summary>Shows parents how long this device was played today, and lets them set a limit.</summary>
public sealed class ParentsDialog : Dialog
{
    const float Width = 620,
        Height = 720;

    /// <summary>Limits in minutes a day; 0 for none.</summary>
    static readonly int[] _choices = [0, 30, 60, 90, 120, 180];

    /// <summary>
    /// Same order as _choices, because ShowDialog pairs the two by index.
    /// </summary>
    readonly List<Picture> _plates = [];
    Label _played = null!;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(card, "家长守护", Frame.Above(84, -28, 90), 62, Kit.Gold, name: "Title");
        _played = Kit.Text(card, "", Frame.Above(52, -128, 40), 38, Kit.Quiet, name: "Played");
        Kit.Text(card, "每天最多可以玩:", Frame.Above(48, -196, 40), 32, Kit.Quiet, name: "Question");
        var choices = Kit.Grid(card, "Choices", Frame.Above(210, -256, 40), 3, 14);
        foreach (int minutes in _choices)
        {
            string text = minutes == 0 ? "不限" : $"{minutes}分钟";
            var choice = Kit.Button(choices, "Button_Wood", Frame.Sized(168, 92), text, 36, () => AskForWord(minutes), $"Limit{minutes}");
            _plates.Add((Picture)choice.Face!);
        }
        var hint = Kit.Text(
            card,
            "时间用完后，今天不能再开跑。\n更改时需要家长密码。",
            Frame.Above(84, -486, 50),
            28,
            Kit.Quiet,
            name: "Hint"
        );
        hint.Wraps = true;
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 34, 300, 98), "好的", 44, OnBackButtonPressed, "Close");
    }

    public void ShowDialog()
    {
        // The lines below need _played and _plates, which Build fills.
        Show();
        _played.Text = $"今天已经玩了{PlayTime.Instance.SecondsPlayed / 60}分钟";
        // PlayTime counts in seconds: 5400 marks the 90 button. No limit is -1, which gives 0 and
        // so marks the first button.
        int limit = Math.Max(0, PlayTime.Instance.DayLimit / 60);
        for (int i = 0; i < _choices.Length; i++)
            Kit.SetChosen(_plates[i], _choices[i] == limit);
    }

    /// <summary>Parents choose a password with the first limit; each later change asks for it.</summary>
    void AskForWord(int minutes)
    {
        bool isKnown = PlayTime.Instance.HasWord;
        UIInputDialogWidget.UIInputDialogConfiguration question = new()
        {
            TitleText = "家长密码",
            PlaceholderText = isKnown ? "输入密码" : "设定一个密码",
            IsSecret = true,
            LeftButtonText = "取消",
            RightButtonText = "确定",
            Messages = isKnown ? [] : [$"请设定至少{PlayTime.ShortestWord}位的密码。\n以后更改时间要用到，请不要告诉孩子。"],
            RightButtonCallbackFunc = word =>
            {
                // No limit must be passed as -1, since a DayLimit of 0 would leave no seconds and
                // stop every run. 30 minutes become 1800.
                bool isSet = PlayTime.Instance.SetLimit(minutes == 0 ? -1 : minutes * 60, word);
                if (!isSet)
                    UISimpleMessageMgr.ShowMessage(isKnown ? "密码不正确" : $"密码至少{PlayTime.ShortestWord}位");
                // Runs after a refusal too, where the mark stays on the old limit.
                ShowDialog();
            },
        };
        WorldInfo.UISystemController?.Show<UIInputDialogWidget>(dialog => dialog.Show(question), DialogTurn.Now);
    }
}
