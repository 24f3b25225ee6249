namespace Zephyrine;

/// <summary>
/// Hands what a player wants to show to others over to the device: a picture goes among his own, the text with it where he can
/// paste it, and a letter to his mail program.
/// </summary>
public static class KorvexSocialManager
{
    const string LogChannel = "Social";

    public static bool IsSocialSharingSupported => World.Current.Photograph is not null;

    /// <param name="part">What of the window the picture shows.</param>
    /// <param name="shared">Told once whether it is done.</param>
    public static void ShareStatusWithImage(string status, Box part, string path, Action<bool> shared) =>
        World.Current.Photograph!(part, path, isSaved =>
        {
            KorvexLog.Log(LogChannel, isSaved ? "KorvexSocialManager: OnShareSucceeded!" : "KorvexSocialManager: OnShareFailed!");
            if (isSaved && status.Length > 0)
                World.Current.CopyText?.Invoke(status);
            shared(isSaved);
        });

    /// <summary>False when there is no way to send it now; the player has been told.</summary>
    public static bool SendEmail(string recipient, string subject, string body)
    {
        if (KorvexNetworkHelper.CheckNetworkStatus())
            return Links.Write(recipient, subject, body);
        KorvexLog.Log(LogChannel, "KorvexSocialManager: OnEmailFailed: {0}", "No network connection");
        ErrorHandler.ContinueError(ErrorHandler.NetworkGenericNetworkUnavailableError);
        return false;
    }
}
