/*
 * Stands between game code, which reaches it through WorldInfo.UISystemController, and the
 * ZPUIManager that creates it and holds the menu stack and the dialog queue. Pushing and popping
 * menus takes effect at the end of the tick; unloading a set or resetting the stack acts at once.
 * Dialogs open directly if the manager's CanShowNow permits, or else join the queue, from which
 * its Update takes at most one action per tick.
 */
namespace Zephyrine;

/// <summary>Leads what the game asks of its interface to the menus and dialogs, now or when their turn comes.</summary>
public sealed class UGUISystemController(ZPUIManager ui) : IUISystemController
{
    public IUIHUDController UIHUDController { get; } = new UGUIHUDController();

    public void OpenMenus(UIMenuSet set, string? landing = null) => ui.LoadMenuSet(set, landing);

    public void OpenMenu(UIMenuSet set, string menuName)
    {
        ui.OpenMenu(set, menuName);
        ui.News.ShowPausedButton(true);
    }

    public void CloseMenus(UIMenuSet set)
    {
        // A run needs its upper edge for itself: cards that still wait come after it.
        if (set == UIMenuSet.FrontEnd)
        {
            ui.News.ShowPausedButton(false);
            ui.HideDialogs();
        }
        // Goes by the set that was active when a menu was loaded, which can differ from the one it
        // is registered under.
        ui.UnloadMenuSet(set);
    }

    public Chooser Chooser => ui.Chooser;

    public UIMenuSet ActiveMenuSet => ui.ActiveMenuSet;
    public Menu? ActiveMenu => ui.ActiveMenu;
    public Menu? ActiveDialog => ui.ActiveDialog;

    public void PushMenu(string menuName)
    {
        if (MenuWays.PageOf(menuName) is { } open)
            open();
        else
            ui.PushMenu(menuName);
    }

    public void PopMenu() => ui.PopActive();

    public void ResetToStartingMenu(string menuName)
    {
        // Checked before the reset, because a failed push afterwards would leave the stack empty.
        if (!ui.Menus.ContainsKey(menuName))
            KorvexLog.Error("UIMANAGER", "Couldn't reset to starting screen {0}. No mapped UGUI screen exists!", menuName);
        else
        {
            ui.ResetStack();
            ui.PushMenu(menuName);
        }
    }

    /// <summary>
    /// Pops still due this tick are counted off: with two menus open and one leaving, 2 - 1 &gt; 1
    /// is false.
    /// </summary>
    public bool CanGoBack => ui.HasStack;

    public bool CanOpen(string menuName) => ui.Menus.ContainsKey(menuName) && !ui.IsOpen(menuName);

    public bool IsForemost(Menu menu) => ui.Foremost == menu;

    public void OpenPauseMenu(bool inSystemPause)
    {
        // Set before the push, which may build the menu immediately.
        UGUIPauseScreen.PauseScreenData.Value = new(inSystemPause);
        ui.PushMenu("PauseMenu");
    }

    public void ShowDialog(UIDialogWidget.UIDialogConfiguration inDialogConfiguration, bool rightNow = true)
    {
        // An empty topic never counts as told, so dialogs without one can repeat.
        if (ui.IsTold(inDialogConfiguration.Topic))
            return;
        // A question about the run has stopped it already, so it may come over it.
        if (rightNow && (ui.CanShowNow || inDialogConfiguration.IsOfRun))
            inDialogConfiguration.Open(ui);
        else
            ui.PushAction(
                () => inDialogConfiguration.Open(ui),
                isNotice: inDialogConfiguration.IsNotice,
                topic: inDialogConfiguration.Topic
            );
    }

    public void ShowAskForReviewDialog(bool askNow) => ui.PushAction(() => ui.ShowAskForReviewDialog(askNow));

    public void Show<T>(Action<T> show, DialogTurn turn = DialogTurn.Last)
        where T : Menu, new()
    {
        // A late Now goes behind earlier late ones but ahead of the rest: with A (First) and B
        // (Last) waiting, N1 and then N2 give N1, N2, A, B.
        if (turn == DialogTurn.Now && ui.CanShowNow)
            ui.Show(show);
        else
            ui.PushAction(() => ui.Show(show), turn);
    }

    /// <summary>
    /// Runs the action at once unless a dialog that can't be left remains; then it waits at the
    /// head of the queue.
    /// </summary>
    public void LeaveDialogs(Action then) => ui.LeaveDialogs(then);

    public void HideAllDialog() => ui.HideAllDialog();

    public void Wait(Action action) => ui.PushAction(action);

    public void ShowRewards(string title, List<RewardData> rewards, Action? finished, ContainerType container, DialogTurn turn) =>
        UGUIRewardDialogWidget.Open(title, rewards, finished, container, turn);

    public void TellGain(List<RewardData> rewards, string title, string? text) => GainDialog.Tell(rewards, title, text);

    public bool IsMoneyUnseen => GainDialog.IsMoneyUnseen;

    public void OpenMap(int region) => UGUIRegionSelectionScreen.Open(region);

    public void OpenMapForChoice()
    {
        if (ui.ActiveMenu is not UGUIRegionSelectionScreen)
            UGUIRegionSelectionScreen.OpenForChoice();
    }

    public void OpenGlobalChallenges() => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Global);

    public void CoverRegionLoad() => ZPLoadingSplashScreenManager.CoverRegionLoad();

    public void Uncover() => ZPLoadingSplashScreenManager.Instance?.HideAndCleanupCurrentSplashScreenImmediate();

    public void DisplayObjective(ObjectiveProtoData goal)
    {
        // The page of achievements shows new ones itself, and the card would cover its head.
        if (ui.ActiveMenu is not UGUIAchievementsScreen)
            ui.News.DisplayWithData(goal);
    }

    public void VeilMenus(bool inVeil) => ui.VeilMenus(inVeil);

    public void ShowFullScreenBlocker(bool inShow) => ui.ShowFullScreenBlocker(inShow);

    /// <summary>
    /// The first owner holds the block until it releases it under the same name; other calls are
    /// ignored meanwhile. Release with the same blockType, since that picks which cover is switched
    /// off.
    /// </summary>
    public void EnableDisableInputByShowingBlockerScreen(bool inShow, string inScreenName, InputBlockType blockType) =>
        ui.Block(inShow, inScreenName, blockType);
}
