/*
 * Opens an input dialog for a gift code and hands the entry to RedeemManager, whose callback takes
 * the fade away, shows the reply and hides the dialog on success.
 */
namespace Zephyrine;

/// <summary>Asks for a gift code. The code stays there to be mended until the server has taken it.</summary>
public static class UIRedeem
{
    public static void Open() =>
        WorldInfo.UISystemController?.Show<UIInputDialogWidget>(
            static dialog =>
                dialog.Show(
                    new UIInputDialogWidget.UIInputDialogConfiguration
                    {
                        TitleText = "兑换码",
                        PlaceholderText = "输入兑换码",
                        LeftButtonText = "取消",
                        RightButtonText = "兑换",
                        RightButtonCallbackFunc = code => BtnOKClick(dialog, code),
                        IsAutoClose = false,
                    }
                ),
            DialogTurn.Now
        );

    static void BtnOKClick(UIInputDialogWidget dialog, string code)
    {
        // An empty code goes no further than a message. A press while the fade is shown is
        // dropped, so it cannot start a second request.
        if (code.Length == 0)
            UISimpleMessageMgr.ShowMessage("请输入兑换码");
        else if (!UIChangeSceneFade.IsShown)
        {
            UIChangeSceneFade.Show(Strings.Txt("RedeemWaiting"));
            RedeemManager.Redeem(code, (isRedeemed, told) =>
            {
                // Done for either result, as a fade left standing would block later tries.
                UIChangeSceneFade.Close();
                UISimpleMessageMgr.ShowMessage(told);
                if (isRedeemed)
                    dialog.Hide();
            });
        }
    }
}
