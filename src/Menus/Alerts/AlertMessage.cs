namespace Zephyrine;

/// <summary>Something that the game wants to tell the player between runs, with one or two answers.</summary>
/// <param name="id">Of two with the same number only the newer one waits.</param>
/// <param name="no">Empty for a single button.</param>
public class AlertMessage(int id = 0, AlertMessageType type = default, string title = "", string text = "", string yes = "", string no = "")
{
    public int ID = id;
    public AlertMessageType Type = type;
    public string Title = title,
        PositiveButtonText = yes,
        NegativeButtonText = no;

    public virtual string Message => text;

    /// <summary>A remote image that goes with it.</summary>
    public string ImageURL = "";
    public AlertMessagePriority Priority = AlertMessagePriority.Normal;

    /// <summary>The first button does not end the message: it stays on the notice board until there is no reason for it any more.</summary>
    public bool DoNotCloseImmediately;

    /// <summary>It waits on the notice board, which does not open by itself for such a message alone.</summary>
    public bool IsQuiet;

    /// <summary>What the first button does.</summary>
    public Action? Accepted;

    /// <summary>What the other one does beside closing.</summary>
    public Action? Declined;

    static ZPAlertManager Manager => ZPAlertManager.Current;

    /// <summary>What the key that leads back answers where there are two buttons, and Enter unless the player marks the other one.</summary>
    protected virtual UIDialogWidget.DialogChoice WayBack => UIDialogWidget.DialogChoice.LeftButton;

    /// <summary>The first button leads to another screen, where the player is left in peace.</summary>
    protected virtual bool LeadsAway => Accepted is not null;

    public virtual bool IsActiveAndViewable() => true;

    /// <summary>Shows the message as a dialog.</summary>
    public virtual void Show()
    {
        Reports.Send("AlertOpen", ("Title", Title), ("PopupID", ID), ("PopupType", Type.ToString()));
        var dialog = MakeDialog();
        dialog.TitleText = Title;
        dialog.Messages.Insert(0, Message);
        (dialog.LeftButtonText, dialog.LeftCallbackFunc) = (NegativeButtonText, OnNegativeButton);
        if (NegativeButtonText.Length > 0)
            (dialog.RightButtonText, dialog.RightCallbackFunc, dialog.MarkedChoice) = (PositiveButtonText, OnPositiveButton, WayBack);
        else
            (dialog.CenterButtonText, dialog.CenterCallbackFunc) = (PositiveButtonText, OnPositiveButton);
        dialog.AndroidBackButtonDialogChoice = dialog.MarkedChoice ?? UIDialogWidget.DialogChoice.CenterButton;
        WorldInfo.UISystemController?.ShowDialog(dialog);
    }

    /// <summary>The kind of its dialog, before that has its texts and buttons.</summary>
    protected virtual UIDialogWidget.UIDialogConfiguration MakeDialog() =>
        ImageURL.Length == 0
            ? new()
            : new UIImageDialogWidget.UIImageDialogConfiguration { ImageUrl = ImageURL, UseSourceImageSize = true };

    protected virtual void Accept() => Accepted?.Invoke();

    public void OnPositiveButton()
    {
        LogClose("Yes");
        if (LeadsAway)
            Manager.CancelCriticalChain();
        Accept();
        Manager.CompleteAlert(this);
    }

    public void OnNegativeButton()
    {
        LogClose("No");
        Declined?.Invoke();
        Manager.CompleteAlert(this);
    }

    void LogClose(string answer) =>
        Reports.Send("AlertClosed", ("Title", Title), ("PopupID", ID), ("PopupType", Type.ToString()), ("Accept", answer));
}
