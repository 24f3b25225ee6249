namespace Zephyrine;

/// <summary>Sets of menus: those around the runs, and those within one.</summary>
public enum UIMenuSet
{
    FrontEnd,
    InGame,
}

/// <summary>What can still be touched while input is blocked: dialogs, or nothing.</summary>
public enum InputBlockType
{
    BlockBackgroundInput,
    BlockAllInput,
}

/// <summary>Opens menus and dialogs for all parts of the game.</summary>
public interface IUISystemController
{
    IUIHUDController? UIHUDController { get; }

    /// <summary>Loads a set of menus, and opens one of them if it is named.</summary>
    void OpenMenus(UIMenuSet set, string? landing = null) { }
    void OpenMenu(UIMenuSet set, string menuName);

    void CloseMenus(UIMenuSet set);

    /// <summary>The set that is open.</summary>
    UIMenuSet ActiveMenuSet => UIMenuSet.FrontEnd;

    /// <summary>The foremost menu, which a dialog may cover.</summary>
    Menu? ActiveMenu => null;
    Menu? ActiveDialog => null;

    /// <summary>Opens a menu above the present one.</summary>
    void PushMenu(string menuName);

    /// <summary>Returns to the menu below.</summary>
    void PopMenu() { }

    /// <summary>Closes all and opens one menu; does nothing if that does not exist.</summary>
    void ResetToStartingMenu(string menuName) => PushMenu(menuName);

    /// <summary>Whether there is a menu below the one that is open.</summary>
    bool CanGoBack => false;

    /// <summary>Whether a menu exists and is not open yet.</summary>
    bool CanOpen(string menuName) => false;

    /// <summary>Whether nothing is open above a menu.</summary>
    bool IsForemost(Menu menu) => false;

    /// <param name="inSystemPause">The system paused the game, not the player.</param>
    void OpenPauseMenu(bool inSystemPause);

    /// <summary>
    /// Shows a message with its buttons, in the kind of dialog that the request needs. It does not replace one that the player is reading.
    /// </summary>
    void ShowDialog(UIDialogWidget.UIDialogConfiguration inDialogConfiguration, bool rightNow = true) { }

    /// <summary>Shows a message with one button.</summary>
    /// <param name="read">Called when the player has pressed the button.</param>
    /// <param name="content">Draws what stands below the text.</param>
    /// <param name="topic">While a dialog about it is open or waits, no other comes.</param>
    void Tell(
        string title,
        string text,
        string button = "好的",
        Action? read = null,
        bool rightNow = true,
        Action<SceneObject, float>? content = null,
        string topic = ""
    ) =>
        ShowDialog(
            new()
            {
                TitleText = title,
                Messages = [text],
                Content = content,
                CenterButtonText = button,
                CenterCallbackFunc = read,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
                Topic = topic,
            },
            rightNow
        );

    /// <summary>Asks the player to agree. Going back means no.</summary>
    /// <param name="isOfRun">The question is about the paused run, and goes with it.</param>
    void Ask(string title, string text, string no, string yes, Action agreed, Action? declined = null, bool isOfRun = false) =>
        ShowDialog(
            new()
            {
                TitleText = title,
                Messages = [text],
                LeftButtonText = no,
                LeftCallbackFunc = declined,
                RightButtonText = yes,
                RightCallbackFunc = agreed,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.LeftButton,
                IsOfRun = isOfRun,
            }
        );

    /// <summary>Asks the player for a review, if it is time.</summary>
    /// <param name="askNow">Asks whether it is time or not.</param>
    void ShowAskForReviewDialog(bool askNow = false) { }

    void ShowImageDialog(UIImageDialogWidget.UIImageDialogConfiguration configuration) => ShowDialog(configuration, rightNow: false);
    void ShowScrollableMessageDialog(UGUIScrollableMessageDialog.UIScrollableDialogConfiguration configuration) =>
        ShowDialog(configuration, rightNow: false);
    void ShowInputDialog(UIInputDialogWidget.UIInputDialogConfiguration configuration) =>
        Show<UIInputDialogWidget>(dialog => dialog.Show(configuration));

    /// <summary>Explains something, over whatever is open: after the player has left the page it would be of no use.</summary>
    void ShowFtueDialog(UGUIFtueDialogWidget.UGUIFTUEDialogConfiguration configuration) =>
        Show<UGUIFtueDialogWidget>(dialog => dialog.Show(configuration), DialogTurn.Now);

    /// <summary>Shows a dialog of any kind.</summary>
    void Show<T>(Action<T> show, DialogTurn turn = DialogTurn.Last)
        where T : Menu, new() { }

    /// <summary>
    /// Closes the dialogs and then runs an action, such as opening another page. It waits for dialogs that the player must answer.
    /// </summary>
    void LeaveDialogs(Action then) => then();

    /// <summary>Closes the dialogs that can be closed, and drops notices that still wait.</summary>
    void HideAllDialog() { }

    /// <summary>Runs an action when no dialog is open and all earlier ones have had their turn.</summary>
    void Wait(Action action) => World.Current.Post(action);

    /// <summary>Shows rewards that the player has already received, coming out of a chest or another container.</summary>
    /// <param name="finished">Called when the player has seen all of it.</param>
    void ShowRewards(
        string title,
        List<RewardData> rewards,
        Action? finished = null,
        ContainerType container = ContainerType.Chest,
        DialogTurn turn = DialogTurn.Now
    ) => finished?.Invoke();

    /// <summary>Shows a list of what the player has just received.</summary>
    void TellGain(List<RewardData> rewards, string title = "恭喜!", string? text = null) { }

    /// <summary>
    /// Whether coins that the player gets now would not be seen: they fly to the counter only when no dialog is open, unless the dialog
    /// shows a counter itself.
    /// </summary>
    bool IsMoneyUnseen => false;

    void OpenMap(int region) { }

    /// <summary>Opens the map for a player who may not run in his present region any more.</summary>
    void OpenMapForChoice() { }

    /// <summary>Opens the page of the region challenges.</summary>
    void OpenGlobalChallenges() { }

    /// <summary>Covers the window until the next region is loaded.</summary>
    void CoverRegionLoad() { }

    /// <summary>Removes the cover at once.</summary>
    void Uncover() { }

    /// <summary>Shows that a goal was reached, over whatever is open.</summary>
    void DisplayObjective(ObjectiveProtoData goal) { }

    /// <summary>Hides the menus while a picture covers the game, or shows them again.</summary>
    void VeilMenus(bool inVeil) { }

    /// <summary>Keeps touches from the menus.</summary>
    void ShowFullScreenBlocker(bool inShow) { }

    /// <summary>Blocks touches and the back key. Only the screen that has blocked them can end it.</summary>
    void EnableDisableInputByShowingBlockerScreen(bool inShow, string inScreenName, InputBlockType blockType) { }
}
