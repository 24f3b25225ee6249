/*
 * Turns the free text with which a bundle load fails into a BundleLoadErrorType. The pipeline
 * passes its own failures on as the constants here, while errors of a download arrive in whatever
 * words the web job gives. TypeOf walks one ordered table of text parts and lets Holds judge each.
 * Nothing here changes after start, so calls need no order.
 */
namespace Zephyrine;

/// <summary>The texts with which bundles fail, and what they tell.</summary>
static class BundleErrors
{
    /// <summary>
    /// Most of these texts are also parts in the table below, so both sides change together.
    /// NotEnoughSpace must equal the status name, because a failed cache write reports
    /// status.ToString().
    /// </summary>
    public const string Unloaded = "UnloadOnLoadComplete",
        NotAvailable = "Bundle not available",
        Silent = "Network reachability time out",
        ShippedCorrupt = "ShippedCorrupt",
        DownloadCorrupt = "DownloadCorrupt",
        NotEnoughSpace = nameof(KorvexFileSystem.Status.NotEnoughSpace);

    // The first line of which a text holds a part decides.
    static readonly (BundleLoadErrorType Type, string[] Parts)[] _kinds =
    [
        (BundleLoadErrorType.BadURL, ["400", "bad request", "403", "forbidden", "unsupported URL", "too many HTTP redirects"]),
        (BundleLoadErrorType.NotFound, ["404", "not found"]),
        (
            BundleLoadErrorType.NetworkUnavailable,
            [
                "No Internet Connection",
                "The Internet connection appears to be offline.",
                "The network connection was lost.",
                "A data connection is not currently allowed.",
                "International roaming is currently off.",
                "A data connection cannot be established since a call is currently active.",
            ]
        ),
        (BundleLoadErrorType.TimeOut, ["408", "timed out"]),
        (BundleLoadErrorType.ReachabilityTimeOut, [Silent]),
        (BundleLoadErrorType.HostNotFound, ["resolve host", "resolve destination host"]),
        (
            BundleLoadErrorType.NoServerConnection,
            ["503", "service unavailable", "Could not connect to the server.", "A server with the specified hostname could not be found."]
        ),
        (BundleLoadErrorType.InvalidCertificate, ["The certificate for this server is invalid."]),
        (BundleLoadErrorType.BundleNotAvailable, [NotAvailable]),
        (BundleLoadErrorType.ShippedCorrupt, [ShippedCorrupt]),
        (BundleLoadErrorType.DownloadCorrupt, [DownloadCorrupt]),
        (BundleLoadErrorType.iOSDomain, ["NSURLErrorDomain error -1012"]),
        (BundleLoadErrorType.NotEnoughSpace, [NotEnoughSpace]),
    ];

    /// <summary>
    /// Case counts: "404 Not Found" becomes NotFound through its leading 404, whereas "Not Found"
    /// alone matches no part and ends as Generic.
    /// </summary>
    public static BundleLoadErrorType TypeOf(string? error)
    {
        if (!string.IsNullOrEmpty(error))
            foreach (var (type, parts) in _kinds)
                if (Array.Exists(parts, part => Holds(error, part)))
                    return type;
        // Also reached by Unloaded, which has no row, and by null or empty text.
        return BundleLoadErrorType.Generic;
    }

    /// <summary>A status of the server counts only where the text begins with it: the same digits may stand within a number of bytes.</summary>
    static bool Holds(string error, string part) =>
        char.IsAsciiDigit(part[0]) ? error.StartsWith(part, StringComparison.Ordinal) : error.Contains(part, StringComparison.Ordinal);
}
