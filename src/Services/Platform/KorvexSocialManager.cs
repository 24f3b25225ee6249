namespace Zephyrine;

/// <summary>
/// Shares what the player wants to show: a picture is saved among his own, its text goes to the clipboard, and a letter to his mail
/// program. Events tell how it ended.
/// </summary>
public sealed class KorvexSocialManager
{
    const string LogChannel = "Social";

    static readonly PerGame<KorvexSocialManager> _instance = new(static () => new());

    public event Action<string>? OnShareSucceededEvent,
        OnShareCancelledEvent,
        OnShareFailedEvent;

    /// <summary>The letter was handed to the mail program, which does not say whether it was sent.</summary>
    public event Action? OnEmailSentEvent,
        OnEmailSavedEvent,
        OnEmailCancelledEvent;
    public event Action<string>? OnEmailFailedEvent;

    public static KorvexSocialManager GetInstance() => _instance.Value;

    public static bool IsSocialSharingSupported => World.Current.Photograph is not null;

    /// <summary>Copies the text and its link to the clipboard.</summary>
    public static void ShareStatus(string status, string link)
    {
        KorvexLog.Log(LogChannel, "KorvexSocial: ShareStatus: {0} - {1}", status, link);
        if (World.Current.CopyText is not { } copy)
        {
            GetInstance().OnShareFailed(status);
            return;
        }
        copy($"{status} {link}".Trim());
        GetInstance().OnShareSucceeded(status);
    }

    /// <param name="part">The part of the window that the picture shows.</param>
    /// <param name="shared">Called once, with true when the picture was saved.</param>
    public static void ShareStatusWithImage(string status, Box part, string path, Action<bool> shared) =>
        World.Current.Photograph!(part, path, isSaved =>
        {
            if (isSaved && status.Length > 0)
                World.Current.CopyText?.Invoke(status);
            if (isSaved)
                GetInstance().OnShareSucceeded(path);
            else
                GetInstance().OnShareFailed(path);
            shared(isSaved);
        });

    /// <summary>Opens the player's mail program. False when there is no network, which the player is told.</summary>
    public static bool SendEmail(string recipient, string subject, string body)
    {
        if (KorvexNetworkHelper.CheckNetworkStatus())
            return Links.Write(recipient, subject, body);
        GetInstance().OnEmailFailed("No network connection");
        ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        return false;
    }

    // What has become of it

    public void OnShareSucceeded(string text) => Tell("OnShareSucceeded!", OnShareSucceededEvent, text);

    public void OnShareCancelled(string text) => Tell("OnShareCancelled!", OnShareCancelledEvent, text);

    public void OnShareFailed(string text) => Tell("OnShareFailed!", OnShareFailedEvent, text);

    public void OnEmailSent() => Tell("OnEmailSent!", OnEmailSentEvent);

    public void OnEmailSaved() => Tell("OnEmailSaved!", OnEmailSavedEvent);

    public void OnEmailCancelled() => Tell("OnEmailCancelled!", OnEmailCancelledEvent);

    public void OnEmailFailed(string error) => Tell("OnEmailFailed: " + error, OnEmailFailedEvent, error);

    static void Tell(string outcome, Action<string>? listeners, string text) => Tell(outcome, () => listeners?.Invoke(text));

    static void Tell(string outcome, Action? listeners)
    {
        KorvexLog.Log(LogChannel, "KorvexSocialManager: {0}", outcome);
        listeners?.Invoke();
    }
}
