namespace Zephyrine;

/// <summary>
/// A hidden way to customer support: a player who holds it for some seconds reads the number that support knows him by, and after some more
/// he can type a code that support has given him.
/// </summary>
public sealed class UGUISupportButton : Control
{
    const string LogChannel = "CustomerSupport";
    const double HiddenSupportButtonPressDurationInSeconds = 3,
        HiddenAdvancedSupportButtonPressDurationInSeconds = 7;

    double _hiddenSupportButtonPressStart;

    protected override void Pressed(Pointer pointer) => _hiddenSupportButtonPressStart = Time.RealNow;

    protected override void Released(Pointer pointer)
    {
        if (!ZPSupportManager.IsSupportEnabled)
            return;
        double held = Time.RealNow - _hiddenSupportButtonPressStart;
        if (held < HiddenSupportButtonPressDurationInSeconds)
        {
            KorvexLog.Log(LogChannel, "OnSupport not pressed long enough");
            return;
        }
        KorvexLog.Log(LogChannel, "OnSupport pressed for {0} seconds", held);
        if (held < HiddenAdvancedSupportButtonPressDurationInSeconds)
            ZPSupportManager.ShowSupportID();
        else if (!KorvexNetworkHelper.CheckNetworkStatus())
            ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        else
            WorldInfo.UISystemController?.ShowInputDialog(
                new()
                {
                    TitleText = "Zephyrine 2 Support",
                    Messages = ["Please Enter Your Support Code"],
                    PlaceholderText = "",
                    LeftButtonText = "OK",
                    RightButtonText = "Cancel",
                    LeftButtonCallbackFunc = OnSupportCodeOK,
                    AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.RightButton,
                }
            );
    }

    static void OnSupportCodeOK(string text)
    {
        if (!ZPSupportManager.ProcessSupportCode(text))
            ErrorHandler.ContinueError(ErrorHandler.SupportGenericInvalidCodeError);
    }
}
