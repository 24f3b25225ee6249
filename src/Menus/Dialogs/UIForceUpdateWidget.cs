/*
 * Turns the dialog into a dead end: the back button is restricted, and whichever button is
 * pressed, the choice is reported and Leave sends the player to the store.
 */
namespace Zephyrine;

/// <summary>Lets nobody go on without a newer version of the game.</summary>
public sealed class UIForceUpdateWidget : UIDialogWidget
{
    public sealed class UIForceUpdateConfiguration : UIDialogConfiguration
    {
        public override void Open(IDialogs ui) => Open<UIForceUpdateWidget>(ui);
    }

    protected override void Build(SceneObject page) => RestrictBackButton = true;

    public override void ProcessButtonClick(DialogChoice choice)
    {
        Reports.Send("DialogClose", ("Title", Request.TitleText), ("Source", choice.ToString()));
        Leave();
    }

    public static void Leave()
    {
        KorvexLog.Error("UISystem", "Sending player to app store and exiting application due to forced update!");
        // The store page is opened before the game quits, while it can still ask for that.
        Links.Open(PlatformGameSettings.AppStoreURL);
        World.Current.Quit();
    }
}
