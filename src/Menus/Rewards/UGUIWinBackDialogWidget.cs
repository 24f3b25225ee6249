/*
 * Build lays out the card, and ShowDilaog refills its row of gifts at each showing. Greet awards
 * the rewards, uses up the player's ShowWBRewardsOnLaunch flag and opens the dialog if
 * WinBackManager has rewards to show; the public Open goes straight to the dialog and checks
 * nothing. The OK button and the way back both end in OnBackButtonPressed, which hides the dialog
 * and then has the flat rewards removed.
 */
namespace Zephyrine;

/// <summary>Greets a player who was away, and shows what he gets for coming back.</summary>
public sealed class UGUIWinBackDialogWidget : Dialog
{
    /// <summary>
    /// The row's scale rests on these: (640 - 40) / ((176 + 16) * count). Three gifts take 576 and
    /// keep the scale 1; four take 768 and shrink to about 0.78.
    /// </summary>
    const float Width = 640,
        CellWidth = 176,
        CellHeight = 210;

    Label _text = null!;
    SceneObject _gifts = null!;

    protected override void Build(SceneObject page)
    {
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Middle, 0, 20, Width, 620), "Card").Object;
        Kit.Text(card, "欢迎回来!", Frame.Above(84, -24, 30), 64, Kit.Gold, name: "Title");
        _gifts = Kit.Row(card, "Gifts", Frame.Above(CellHeight, -124, 20), 16);
        _text = Kit.Text(card, "", Frame.Above(96, -352, 44), 30, Kit.Quiet, name: "Text", wraps: true);
        Main = Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 36, 320, 104), "好的", 52, OnBackButtonPressed, "OK");
    }

    public static void Open() => Open(DialogTurn.Last);

    static void Open(DialogTurn turn) =>
        WorldInfo.UISystemController?.Show<UGUIWinBackDialogWidget>(static dialog => dialog.ShowDilaog(), turn);

    /// <summary>Gifts for having been away are given, and shown once by themselves: true when they are.</summary>
    public static bool Greet()
    {
        WinBackManager.AwardWinBackRewards();
        var player = GameProfile.GetActiveUserData();
        if (!player.ShowWBRewardsOnLaunch)
            return false;
        // The flag is cleared before the rewards are counted, so an empty list uses up the
        // greeting too.
        player.ShowWBRewardsOnLaunch = false;
        if (WinBackManager.GetRewards().Count == 0)
            return false;
        UIWelcomeScreen.Skip();
        Open(DialogTurn.Greeting);
        return true;
    }

    public void ShowDilaog()
    {
        // CreateGift only adds cells, and the scale below counts the children of the row, so the
        // cells of the last showing must be gone first.
        _gifts.DestroyChildrenNow();
        WinBackManager.GetRewards().ForEach(CreateGift);
        // However many there are, they stand in one row.
        _gifts.LocalScale = new(MathF.Min(1, (Width - 40) / ((CellWidth + 16) * Math.Max(1, _gifts.Children.Count))));
        _text.Text = "our gift to you for coming back! tap on the icons for more information";
        Show();
    }

    /// <summary>
    /// A tap writes the gift's description over the greeting in _text. A reward type that is not
    /// listed is taken for a potion, whose icon is found by potionId.
    /// </summary>
    void CreateGift(WBRewardsData gift)
    {
        var data = gift.rewardConfigData;
        var place = Frame.Sized(CellWidth, CellHeight);
        var cell = Kit.Button(_gifts, "Card_Gold", place, () => _text.Text = data.rewardDescription, gift.rewardType.ToString()).Object;
        string icon = gift.rewardType switch
        {
            WinBackRewardType.ScrollMultiplier => "Scroll_Icon",
            WinBackRewardType.TokenCollector => "Token",
            WinBackRewardType.NoAds => "no_ads_icon",
            _ => PotionsManager.GetPotionIconName((EPotiontype)data.potionId),
        };
        Kit.Picture(cell, icon, Frame.At(Frame.Top, 0, -14, 118, 118), "Icon").CatchesTouches = false;
        string count = $"x{data.rewardValue:#,0}";
        var value = Kit.Text(cell, count, Frame.Below(52, 14, 12), gift.isFlatReward ? 42 : 30, Kit.Light, name: "Value");
        // A flat gift has no end to count to, so it stops here without a timer.
        if (gift.isFlatReward)
            return;
        var timer = value.Object.Add(new UGUIDigitalCountdownTimer { ExpiredText = "Expired" });
        timer.StartCountdownTimer(WinBackManager.GetEnd(gift), DateTimeKind.Local, WinBackManager.RemoveExpired);
    }

    public override void OnBackButtonPressed()
    {
        Hide();
        WinBackManager.RemoveFlatRewards();
    }
}
