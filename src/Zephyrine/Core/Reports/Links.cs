namespace Zephyrine;

/// <summary>Leads the player out of the game to a page of the web.</summary>
public static class Links
{
    const string LogChannel = "Links";

    /// <summary>Addresses come from downloaded texts too, so that only pages of the web are opened.</summary>
    public static bool Open(string address)
    {
        if (!Uri.TryCreate(address, UriKind.Absolute, out var page) || page.Scheme != Uri.UriSchemeHttps && page.Scheme != Uri.UriSchemeHttp)
        {
            KorvexLog.Warn(LogChannel, "not a page of the web: {0}", address);
            return false;
        }
        World.Current.Browse?.Invoke(page);
        return World.Current.Browse is not null;
    }
}
