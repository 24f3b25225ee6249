namespace Zephyrine;

/// <summary>
/// Hands what a player wants to show to others over to the device: a picture goes among his own, the text with it where he can
/// paste it, and a letter to his mail program. Whoever has done it says what has become of it, and all listeners hear.
/// </summary>
public sealed class KorvexSocialManager
{
    const string LogChannel = "Social";

    static readonly PerGame<KorvexSocialManager> _instance = new(static () => new());

    public event Action<string>? OnShareSucceededEvent,
        OnShareCancelledEvent,
        OnShareFailedEvent;

    /// <summary>No mail program tells what has become of a letter.</summary>
    public event Action? OnEmailSentEvent,
        OnEmailSavedEvent,
        OnEmailCancelledEvent;
    public event Action<string>? OnEmailFailedEvent;

    public static KorvexSocialManager GetInstance() => _instance.Value;

    public static bool IsSocialSharingSupported => World.Current.Photograph is not null;

    /// <summary>Puts the text with its link where the player can paste it.</summary>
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

    /// <param name="part">What of the window the picture shows.</param>
    /// <param name="shared">Told once whether it is done.</param>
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

    /// <summary>False when there is no way to send it now; the player has been told.</summary>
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
