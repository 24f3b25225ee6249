/*
 * Shows the purse and up to three ways to more coins, with a way back below. Build draws the ways
 * from two flags, so DrawWays lays the rows out anew when a video or the gift codes become
 * available or go.
 */
namespace Zephyrine;

/// <summary>The ways to more classic coins: running, a video, a gift code.</summary>
public sealed class VCGUI : ZP1_BasePanel
{
    const float RowHeight = 118;

    protected override void Build(SceneObject content)
    {
        var card = Card(content, "金币", 750);
        Kit.Picture(card, "Plate_Well", Frame.At(Frame.Top, 0, -122, 300, 74), "Purse")
            .Object.Draw(
                static () => ZP1_RecordManager.Instance.Player.coinCount,
                static (purse, coins) =>
                {
                    Kit.Picture(purse, "Icon_Coin", Frame.At(Frame.Left, 14, 0, 60, 60));
                    Kit.Text(purse, $"{coins:#,0}", Frame.Fill(80, 4, 24, 4), 46, Kit.Gold, Frame.Right);
                }
            );
        Kit.Node(card, "Ways", Frame.Fill()).Draw(static () => (FreeCoins.AreOffered, HasCodes), DrawWays);
        var back = Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, 0, 28, 360, 104), "返回", "Back", 48, ReturnMenu, "Back");
        back.Clicked += static () => Reports.Send("CoinStroe", ("back", ""));
    }

    static void DrawWays(SceneObject ways, (bool HasVideo, bool HasCodes) told)
    {
        var place = Frame.At(Frame.Right, -14, 2, 190, 84);
        Row(0, "running_man", "每跑一局，捡到的金币都归你");
        // Without a video the row stays, but its text asks the player to come back later and its
        // button is closed.
        string offer = told.HasVideo
            ? AdManager_Reward.Invite("看一段广告")
            : AdManager_Reward.Invite("过两分钟再来看广告", "过两分钟再来领取");
        var video = Row(1, "store_coins_medium", offer);
        Kit.Button(video, "Button_Blue", place, $"+{FreeCoins.Amount}", "Video", 38, FreeCoins.Watch, "Watch").IsInteractable =
            told.HasVideo;
        // This row is the last, so leaving it out opens no gap.
        if (told.HasCodes)
            Kit.Button(Row(2, "Gift", "输入兑换码"), "Button_Green", place, "兑换", 38, UIRedeem.Open, "Redeem");

        SceneObject Row(int number, string icon, string text)
        {
            // Rows follow every 118 + 8 = 126 units, so their tops lie 214, 340 and 466 below the
            // card's middle line of reference at the top.
            var place = Frame.At(Frame.Top, 0, -214 - number * (RowHeight + 8), 560, RowHeight);
            var row = Kit.Picture(ways, "Plate_Parchment", place, icon).Object;
            Kit.Picture(row, icon, Frame.At(Frame.Left, 14, 2, 84, 84));
            // Row 0 has no button and lets its text run wide; the others keep 216 units free for a
            // button that takes 190 + 14.
            Kit.Text(row, text, Frame.Fill(112, 14, number == 0 ? 20 : 216, 14), 32, Kit.Quiet, Frame.Left, wraps: true);
            return row;
        }
    }

    public override void SlideIn(ZP1_BasePanel? returnTo)
    {
        base.SlideIn(returnTo);
        if (HasCodes)
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.wooosh, 0.5f);
    }
}
