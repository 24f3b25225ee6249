namespace Zephyrine;

/// <summary>Menus that belong together: those around the runs, and those within one.</summary>
public enum UIMenuSet
{
    FrontEnd,
    InGame,
}

/// <summary>When a dialog comes: over whatever is open, or before or after all that wait.</summary>
public enum DialogTurn
{
    /// <summary>Where that cannot be, it comes before all that wait, in the order in which they were called for.</summary>
    Now,
    First,
    Last,

    /// <summary>As the last, but only on the title: who was quicker hears it when he is back there, not over another menu.</summary>
    Greeting,
}

/// <summary>What a block of the player's touches leaves usable: the dialogs, or nothing.</summary>
public enum InputBlockType
{
    BlockBackgroundInput,
    BlockAllInput,
}

/// <summary>The way to the interface for all who need a menu or a dialog.</summary>
public interface IUISystemController
{
    IUIHUDController? UIHUDController { get; }

    /// <summary>Loads a whole set of menus, and pushes one of them when it is named.</summary>
    void OpenMenus(UIMenuSet set, string? landing = null) { }
    void OpenMenu(UIMenuSet set, string menuName);

    void CloseMenus(UIMenuSet set);

    /// <summary>The set that is open.</summary>
    UIMenuSet ActiveMenuSet => UIMenuSet.FrontEnd;

    /// <summary>The foremost menu, which a dialog may cover.</summary>
    Menu? ActiveMenu => null;
    Menu? ActiveDialog => null;

    /// <summary>Puts a menu above the one that is open.</summary>
    void PushMenu(string menuName);

    /// <summary>Goes back to the menu below.</summary>
    void PopMenu() { }

    /// <summary>Closes all that is open and pushes one menu; one that does not exist changes nothing.</summary>
    void ResetToStartingMenu(string menuName) => PushMenu(menuName);

    /// <summary>Whether there is a menu below the one that is open.</summary>
    bool CanGoBack => false;

    /// <summary>Whether a menu exists and is not open yet.</summary>
    bool CanOpen(string menuName) => false;

    /// <summary>Whether nothing stands over a menu.</summary>
    bool IsForemost(Menu menu) => false;

    /// <param name="inSystemPause">The system paused the game, not the player.</param>
    void OpenPauseMenu(bool inSystemPause);

    /// <summary>Shows a text with its buttons, each kind in its own dialog; one that is being read is not replaced.</summary>
    void ShowDialog(UIDialogWidget.UIDialogConfiguration inDialogConfiguration, bool rightNow = true) { }

    /// <summary>Tells the player something; one button goes on.</summary>
    /// <param name="read">Called when he has pressed it.</param>
    void Tell(string title, string text, string button = "好的", Action? read = null, bool rightNow = true) =>
        ShowDialog(
            new()
            {
                TitleText = title,
                Messages = [text],
                CenterButtonText = button,
                CenterCallbackFunc = read,
                AndroidBackButtonDialogChoice = UIDialogWidget.DialogChoice.CenterButton,
            },
            rightNow
        );

    /// <summary>Asks the player for a yes. Going back is a no.</summary>
    /// <param name="isOfRun">It is about the run that stands still, and over with it.</param>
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

    /// <summary>Asks the player for a review.</summary>
    /// <param name="askNow">Whether or not it is time.</param>
    void ShowAskForReviewDialog(bool askNow = false)
    {
        if (askNow)
            KorvexRateAppManager.AskForReviewNow();
        else
            KorvexRateAppManager.AskForReview();
    }

    void ShowImageDialog(UIImageDialogWidget.UIImageDialogConfiguration configuration) => ShowDialog(configuration, rightNow: false);
    void ShowScrollableMessageDialog(UGUIScrollableMessageDialog.UIScrollableDialogConfiguration configuration) =>
        ShowDialog(configuration, rightNow: false);
    void ShowInputDialog(UIInputDialogWidget.UIInputDialogConfiguration configuration) =>
        Show<UIInputDialogWidget>(dialog => dialog.Show(configuration));

    /// <summary>Explains something over whatever is open: nobody reads it when he is done.</summary>
    void ShowFtueDialog(UGUIFtueDialogWidget.UGUIFTUEDialogConfiguration configuration) =>
        Show<UGUIFtueDialogWidget>(dialog => dialog.Show(configuration), DialogTurn.Now);

    /// <summary>Shows a dialog of any kind.</summary>
    void Show<T>(Action<T> show, DialogTurn turn = DialogTurn.Last)
        where T : Menu, new() { }

    /// <summary>Closes the dialogs before something else is led to, which waits until the player has seen what he has to see.</summary>
    void LeaveDialogs(Action then) => then();

    /// <summary>Closes the dialogs that can be left, and drops notices that still wait.</summary>
    void HideAllDialog() { }

    /// <summary>Runs something as soon as no dialog is open and all that waited before has come.</summary>
    void Wait(Action action) => World.Current.Post(action);

    /// <summary>Shows rewards that the player has got already, out of a chest or another container.</summary>
    /// <param name="finished">Called when he has seen it all.</param>
    void ShowRewards(
        string title,
        List<RewardData> rewards,
        Action? finished = null,
        ContainerType container = ContainerType.Chest,
        DialogTurn turn = DialogTurn.Now
    ) => finished?.Invoke();

    /// <summary>Names what the player has just got, thing by thing.</summary>
    void TellGain(List<RewardData> rewards, string title = "恭喜!", string? text = null) { }

    /// <summary>Money flies only when no dialog is open any more. Until then nobody would know that he has got it, unless there is a purse in it.</summary>
    bool IsMoneyUnseen => false;

    /// <summary>Opens the map at a region.</summary>
    void OpenMap(int region) { }

    /// <summary>Opens the map for a player who may not run on where he is.</summary>
    void OpenMapForChoice() { }

    /// <summary>Opens the challenges of regions.</summary>
    void OpenGlobalChallenges() { }

    /// <summary>Whether the player is asked for his headphones before a run; he may start it from there.</summary>
    bool AsksForHeadphones(Action start) => false;

    /// <summary>Covers the window until the region that is about to be loaded stands.</summary>
    void CoverRegionLoad() { }

    /// <summary>Takes away what covers the window, at once.</summary>
    void Uncover() { }

    /// <summary>Tells of something reached, over whatever is open.</summary>
    void DisplayObjective(ObjectiveProtoData goal) { }

    /// <summary>Takes the menus out of sight while a picture stands in for the game, or brings them back.</summary>
    void VeilMenus(bool inVeil) { }

    /// <summary>Keeps touches from the menus.</summary>
    void ShowFullScreenBlocker(bool inShow) { }

    /// <summary>A block of touches and of the way back that only the screen which took it can end.</summary>
    void EnableDisableInputByShowingBlockerScreen(bool inShow, string inScreenName, InputBlockType blockType) { }
}
