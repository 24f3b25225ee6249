namespace Zephyrine;

/// <summary>Leads the player out of the game to a page of the web, or to his mail program.</summary>
public static class Links
{
    const string LogChannel = "Links";

    static readonly PerGame<string?> _pauseCause = new();

    /// <summary>The link that has led the player out of the game; empty when he left by himself.</summary>
    public static string PauseCause
    {
        get => _pauseCause.Value ?? "";
        set => _pauseCause.Value = value;
    }

    /// <summary>Addresses come from downloaded texts too, so that only pages of the web are opened.</summary>
    /// <param name="cause">Told with the pause that may follow.</param>
    public static bool Open(string address, string cause = "")
    {
        if (
            !Uri.TryCreate(address, UriKind.Absolute, out var page)
            || page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp
        )
        {
            KorvexLog.Warn(LogChannel, "not a page of the web: {0}", address);
            return false;
        }
        return Leave(page, cause);
    }

    /// <summary>Begins a letter, which the player sends himself. Only the game's own texts and addresses may come here.</summary>
    public static bool Write(string recipient, string subject, string body)
    {
        string letter =
            $"mailto:{Uri.EscapeDataString(recipient).Replace("%40", "@")}?subject={Uri.EscapeDataString(subject)}&body={Uri.EscapeDataString(body)}";
        if (Uri.TryCreate(letter, UriKind.Absolute, out var address))
            return Leave(address, "Email");
        KorvexLog.Warn(LogChannel, "no address to write to: {0}", recipient);
        return false;
    }

    static bool Leave(Uri address, string cause)
    {
        PauseCause = cause;
        World.Current.Browse?.Invoke(address);
        return World.Current.Browse is not null;
    }
}
