/*
 * Turns the bundle manager's load events into analytics reports. Begin subscribes, and from then
 * on starts and completions go straight to Reports.Send, while failures pass through OnFailed,
 * which first decides by type whether they count.
 */
namespace Zephyrine;

/// <summary>Reports how content arrives, and why it did not.</summary>
public static class BundleReports
{
    /// <summary>
    /// Nothing here unsubscribes, so call it once for each manager: a second call would send each
    /// report twice.
    /// </summary>
    public static void Begin()
    {
        var manager = KorvexAssetBundleManager.GetAssetBundleManager();
        manager.OnBundleLoadStartEvent += static name => Reports.Send("BundleLoadStarted", ("Name", name));
        manager.OnBundleLoadCompletedEvent += static name => Reports.Send("BundleLoadCompleted", ("Name", name));
        manager.OnBundleLoadFailedEvent += OnFailed;
    }

    /// <summary>Being offline is no failure worth a report.</summary>
    static void OnFailed(string name, string error, string? url, bool isShipped)
    {
        var type = KorvexAssetBundleManager.BundleErrorToType(error);
        // Only the types listed here are sent; a type added to the enum later stays unreported
        // until it is named here.
        if (
            type
            is not (
                BundleLoadErrorType.Generic
                or BundleLoadErrorType.NotFound
                or BundleLoadErrorType.BadURL
                or BundleLoadErrorType.BundleNotAvailable
                or BundleLoadErrorType.ShippedCorrupt
                or BundleLoadErrorType.DownloadCorrupt
            )
        )
            return;
        Reports.Send(
            "BundleLoadFailed",
            [
                ("Name", name),
                ("Error", type.ToString()),
                ("IsShipped", isShipped.ToString()),
                ("Reason", ZPAnalyticsHelper.SanitizeEventAttributeLength(error)),
                .. BundleAddress.Describe(url),
            ]
        );
    }
}
