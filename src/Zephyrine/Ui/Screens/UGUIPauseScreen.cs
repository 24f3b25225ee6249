/*
 * Lays out the pause card with its three buttons and the goal list that OnActive fills each time
 * the page is shown. Resume and the back button share one handler, which closes the page and lets
 * the run go on, while Quit ends the run and opens the title among the front-end menus.
 */
namespace Zephyrine;

/// <summary>A run stands still.</summary>
[Menu("PauseMenu", UIMenuSet.InGame)]
public sealed class UGUIPauseScreen : ZPMenu
{
    GoalList _goals = null!;

    protected override void Build(SceneObject page)
    {
        _goals = GoalList.Create(page, top: 150);
        var card = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Bottom, 0, 60, 560, 440)).Object;
        Kit.Text(card, "暂停", Frame.At(Frame.Top, 0, -34, 480, 90), 72, Kit.Gold);
        Kit.Button(card, "Button_Green", Frame.At(Frame.Bottom, 0, 160, 440, 110), "继续", "Play", 52, OnBackButtonPressed, "Resume");
        Kit.Button(card, "Button_Wood", Frame.At(Frame.Bottom, -113, 40, 214, 90), "退出", size: 40, clicked: Quit, name: "Quit");
        Kit.Button(card, "Button_Orange", Frame.At(Frame.Bottom, 113, 40, 214, 90), "药水", "Mirage", 40, () => UGUIPotionsDialogWidget.Open(), "Potions");
    }

    public override void OnActive()
    {
        base.OnActive();
        _goals.ShowRun();
    }

    public override void OnBackButtonPressed()
    {
        WorldInfo.UISystemController?.PopMenu();
        ZPWorldInfo.RunnerGame?.ResumeGame();
    }

    static void Quit()
    {
        // The save-me page passes true here when a fallen runner gives up; leaving from the pause
        // is the other case.
        ZPWorldInfo.RunnerGame?.QuitGame(inSave: false);
        WorldInfo.UISystemController?.OpenMenu(UIMenuSet.FrontEnd, "FE_Title");
    }
}
