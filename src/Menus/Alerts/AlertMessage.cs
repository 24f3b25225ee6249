namespace Zephyrine;

/// <summary>Something that the game wants to tell the player between runs, with one or two answers.</summary>
public class AlertMessage
{
    /// <summary>Of two with the same number only the newer one waits.</summary>
    public int ID;
    public AlertMessageType Type;
    public string Title = "",
        PositiveButtonText = "",
        NegativeButtonText = "";

    public virtual string Message { get; set; } = "";

    /// <summary>A remote image that goes with it.</summary>
    public string ImageURL = "";
    public AlertMessagePriority Priority = AlertMessagePriority.Normal;

    /// <summary>The first button does not end the message: it stays on the notice board until there is no reason for it any more.</summary>
    public bool DoNotCloseImmediately;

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
        LogOpen();
        UIImageDialogWidget.UIImageDialogConfiguration withPicture = new() { ImageUrl = ImageURL, UseSourceImageSize = true };
        WorldInfo.UISystemController?.ShowDialog(Fill(ImageURL.Length > 0 ? withPicture : new()));
    }

    /// <summary>Texts and buttons of its dialog.</summary>
    protected UIDialogWidget.UIDialogConfiguration Fill(UIDialogWidget.UIDialogConfiguration dialog)
    {
        (dialog.TitleText, dialog.Messages) = (Title, [Message]);
        if (NegativeButtonText.Length > 0)
            (
                dialog.LeftButtonText,
                dialog.LeftCallbackFunc,
                dialog.RightButtonText,
                dialog.RightCallbackFunc,
                dialog.AndroidBackButtonDialogChoice,
                dialog.MarkedChoice
            ) = (NegativeButtonText, OnNegativeButton, PositiveButtonText, OnPositiveButton, WayBack, WayBack);
        else
            (dialog.CenterButtonText, dialog.CenterCallbackFunc, dialog.AndroidBackButtonDialogChoice) = (
                PositiveButtonText,
                OnPositiveButton,
                UIDialogWidget.DialogChoice.CenterButton
            );
        return dialog;
    }

    protected virtual void Accept() => Accepted?.Invoke();

    public void OnPositiveButton()
    {
        LogClose("Yes");
        Accept();
        Manager.CompleteAlert(this, continues: !LeadsAway);
    }

    public void OnNegativeButton()
    {
        LogClose("No");
        Declined?.Invoke();
        Manager.CompleteAlert(this, continues: true);
    }

    protected void LogOpen() => Reports.Send("AlertOpen", ("Title", Title), ("PopupID", ID), ("PopupType", Type.ToString()));

    void LogClose(string answer) =>
        Reports.Send("AlertClosed", ("Title", Title), ("PopupID", ID), ("PopupType", Type.ToString()), ("Accept", answer));
}
