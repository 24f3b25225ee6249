using System.Reflection;

namespace Zephyrine;

/// <summary>The addresses that this installation works with. None is set by default, and the game is whole without them.</summary>
public static class PlatformGameSettings
{
    /// <summary>The names of all of them.</summary>
    public static readonly IReadOnlySet<string> Names = typeof(PlatformGameSettings)
        .GetProperties(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        .Select(static setting => setting.Name)
        .ToHashSet();

    /// <summary>Where newer configuration texts come from.</summary>
    public static string ConfigURL => ReadSafe(nameof(ConfigURL));

    /// <summary>A switch for those who write configurations: every load asks the server for a new text.</summary>
    public static bool PromoTesting => World.Current.Settings.Int(nameof(PromoTesting)) != 0;

    /// <summary>Where newer content comes from; it ends in "/Bundles/".</summary>
    public static string AssetBundleURL => ReadSafe(nameof(AssetBundleURL));

    /// <summary>A file in a folder of the same server that lies beside the content; empty without a server.</summary>
    public static string BesideBundles(string folder, string file) =>
        AssetBundleURL is { Length: > 0 } bundles ? $"{bundles.Replace("/Bundles", "/" + folder).TrimEnd('/')}/{file}" : "";

    /// <summary>A folder of region challenges, in place of the one beside the content.</summary>
    public static string RegionChallengeTestURL => Read(nameof(RegionChallengeTestURL));

    /// <summary>The folder of pictures that mails and gifts name; it ends in "/".</summary>
    public static string ImageURL => Read(nameof(ImageURL));

    /// <summary>The address of the file with news for players of the classic game.</summary>
    public static string ClassicPromoURL => Read(nameof(ClassicPromoURL));

    /// <summary>Whether that file is being tried out.</summary>
    public static bool ClassicPromoTest => World.Current.Settings.Int(nameof(ClassicPromoTest)) != 0;
    public static string AppStoreURL => Read(nameof(AppStoreURL));

    /// <summary>What players say with a shared score, which takes the place of "{0}".</summary>
    public static string TwitterMessage => Read(nameof(TwitterMessage));

    /// <summary>The game's own server.</summary>
    public static string RestURL => Read(nameof(RestURL)).TrimEnd('/');

    /// <summary>The server of the player's account: copies of his save, letters, sign-in calendar, gift codes.</summary>
    public static string PublisherURL => Read(nameof(PublisherURL));

    /// <summary>The address to which the game reports what its players do, once they have agreed.</summary>
    public static string AnalyticsURL => Read(nameof(AnalyticsURL));

    /// <summary>Whether the same goes into a file of this device, too.</summary>
    public static bool EventLog => World.Current.Settings.Int(nameof(EventLog)) != 0;

    /// <summary>The salt of the check values, and in the strict mode the secret that both sides sign with.</summary>
    internal static string PublisherKey => Read(nameof(PublisherKey));

    /// <summary>Whether the game and the publisher's server have to sign all that they send each other.</summary>
    public static bool PublisherStrict => World.Current.Settings.Int(nameof(PublisherStrict)) != 0;

    /// <summary>The page that letters lead to when they name none.</summary>
    public static string PublisherPageURL => Read(nameof(PublisherPageURL));

    /// <summary>The publisher's number for the channel that spreads this copy of the game.</summary>
    public static string PublisherChannel => Read(nameof(PublisherChannel));

    /// <summary>The folder of tables that the publisher may change; without it they lie on the server of the account.</summary>
    public static string PublisherTablesURL => Read(nameof(PublisherTablesURL));

    /// <summary>Where gift codes are turned in, in place of the server of the account; with the key and the number that the game has there.</summary>
    public static string GiftCodeURL => Read(nameof(GiftCodeURL));
    internal static string GiftCodeKey => Read(nameof(GiftCodeKey));
    internal static string GiftCodeGame => Read(nameof(GiftCodeGame));

    /// <summary>The player's name on that server; one name on several devices shares one save.</summary>
    internal static string PublisherUser => Read(nameof(PublisherUser));

    /// <summary>Where customer support takes requests. The key goes along, so that over the web only a safe connection will do.</summary>
    public static string SupportURL =>
        Read(nameof(SupportURL)).TrimEnd('/') is var address && address.StartsWith("http:", StringComparison.OrdinalIgnoreCase)
            ? ""
            : address;

    /// <summary>Where players write to customer support.</summary>
    public static string SupportEmail => Read(nameof(SupportEmail));
    internal static string SupportKey => Read(nameof(SupportKey));

    /// <summary>Key and start of the cipher of records from the earlier edition, 8 letters each. Without it they are plain text.</summary>
    internal static string OldRecordKey => Read(nameof(OldRecordKey));

    /// <summary>Who takes money for things of the store: nobody, or "sandbox" to try it without any money.</summary>
    public static string Payment => Read(nameof(Payment));

    /// <summary>Pages of the game that players are thanked for visiting.</summary>
    public static string TwitterURL => Read(nameof(TwitterURL));
    public static string FacebookURL => Read(nameof(FacebookURL));

    /// <summary>A page that shows what else its makers have made.</summary>
    public static string MoreGamesURL => Read(nameof(MoreGamesURL));

    static string Read(string name) => World.Current.Settings.Text(name);

    static readonly string[] _switches = [nameof(PromoTesting), nameof(ClassicPromoTest), nameof(EventLog), nameof(PublisherStrict)];

    /// <summary>The whole game hangs on what comes from there: an address that anybody on the way could answer for counts as none.</summary>
    static string ReadSafe(string name) => Read(name) is var address && IsTrusted(address) ? address : "";

    /// <summary>Whether a folder is meant, or else the connection itself proves who answers: it is https, or leads to this device.</summary>
    public static bool IsTrusted(string address) =>
        !address.StartsWith("http:", StringComparison.OrdinalIgnoreCase)
        || Uri.TryCreate(address, UriKind.Absolute, out var uri) && uri.IsLoopback;

    /// <summary>A slip of the pen, or an address that does not count, leaves the game without a server, and nobody would know why.</summary>
    public static void TellMisspelt()
    {
        foreach (string name in (string[])[nameof(ConfigURL), nameof(AssetBundleURL)])
            KorvexLog.WarnIf(
                !IsTrusted(Read(name)),
                nameof(PlatformGameSettings),
                "settings.json: '{0}' is not asked. {1} has to begin with https, lead to this machine or be a folder",
                WebJob.Readable(Read(name)),
                name
            );
        KorvexLog.WarnIf(
            Read(nameof(SupportURL)).Length > 0 && SupportURL.Length == 0,
            nameof(PlatformGameSettings),
            "settings.json: '{0}' is not asked. {1} has to begin with https",
            WebJob.Readable(Read(nameof(SupportURL))),
            nameof(SupportURL)
        );
        foreach (string name in World.Current.Settings.Names.Except(Names))
            if (Names.FirstOrDefault(other => AreAlike(name, other)) is { } meant)
                KorvexLog.Warn(nameof(PlatformGameSettings), "settings.json: '{0}' is no setting, '{1}' is", name, meant);
        foreach (string name in _switches)
            if (World.Current.Settings.Int(name) == 0 && Read(name) is not ("" or "0") and var said)
                KorvexLog.Warn(nameof(PlatformGameSettings), "settings.json: '{0}' is 1 or 0, and '{1}' counts as 0", name, said);
    }

    /// <summary>But for two letters that follow each other, whatever their case.</summary>
    static bool AreAlike(string a, string b)
    {
        int first = CountSame(a, b),
            last = CountSame(a.Reverse(), b.Reverse());
        return first + last >= Math.Max(a.Length, b.Length) - 2;

        static int CountSame(IEnumerable<char> a, IEnumerable<char> b) =>
            a.Zip(b).TakeWhile(static pair => char.ToLowerInvariant(pair.First) == char.ToLowerInvariant(pair.Second)).Count();
    }
}
