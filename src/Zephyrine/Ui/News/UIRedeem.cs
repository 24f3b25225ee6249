/*
 * Opens an input dialog whose right button hands the typed code to RedeemManager; an empty code is
 * turned away before that.
 */
namespace Zephyrine;

/// <summary>Asks for a gift code and tells what came of it.</summary>
public static class UIRedeem
{
    const string Title = "礼包码", Hint = "输入兑换码";

    public static void Open() => WorldInfo.UISystemController?.Show<UIInputDialogWidget>(dialog => dialog.Show(new UIInputDialogWidget.UIInputDialogConfiguration
    {
        TitleText = Title, PlaceholderText = Hint, LeftButtonText = "取消", RightButtonText = "兑换", RightButtonCallbackFunc = BtnOKClick,
    }), DialogTurn.Now);

    static void BtnOKClick(string code)
    {
        if (code.Length == 0) Tell("请输入兑换码");
        else
        {
            // Only with a server is there a wait worth announcing.
            if (NetRequest.HasServer) UISimpleMessageMgr.ShowMessage("正在兑换,请稍候…");
            RedeemManager.Redeem(code, trouble =>
            {
                // Null means no trouble, and then nothing is told from here.
                if (trouble is not null) Tell(trouble);
            });
        }
    }

    static void Tell(string text) => WorldInfo.UISystemController?.Tell(Title, text);
}
