namespace Zephyrine;

/// <summary>Tells how content arrives, and what kept it away.</summary>
public static class BundleReports
{
    const int LongestText = 100, PartsOfType = 4;
    const string Root = "Bundles", NoBundle = "Invalid Bundle Path";

    public static void Begin()
    {
        var manager = KorvexAssetBundleManager.GetAssetBundleManager();
        manager.OnBundleLoadStartEvent += static name => Reports.Send("BundleLoadStarted", ("Name", name));
        manager.OnBundleLoadCompletedEvent += static name => Reports.Send("BundleLoadCompleted", ("Name", name));
        manager.OnBundleLoadFailedEvent += OnFailed;
    }

    /// <summary>A network that is down is nobody's fault.</summary>
    static void OnFailed(string name, string error, string? url, bool isShipped)
    {
        var type = KorvexAssetBundleManager.BundleErrorToType(error);
        if (type is not (BundleLoadErrorType.Generic or BundleLoadErrorType.NotFound or BundleLoadErrorType.BadURL or BundleLoadErrorType.BundleNotAvailable
            or BundleLoadErrorType.ShippedCorrupt or BundleLoadErrorType.DownloadCorrupt)) return;
        Reports.Send("BundleLoadFailed", [("Name", name), ("Error", type.ToString()), ("IsShipped", isShipped.ToString()), ("Reason", Cut(error)), .. Describe(url)]);
    }

    /// <summary>The parts of an address, so that a long one is not cut: what lies before the folder of all bundles, their edition, and the way below it.</summary>
    public static IEnumerable<(string, object?)> Describe(string? url)
    {
        // A file tells how the player's folders are named.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.IsFile) yield break;
        yield return ("UrlHost", $"{address.Scheme}://{address.Host}");
        string folder = Path.GetDirectoryName(address.LocalPath)?.Replace('\\', '/') ?? "";
        string[] parts = folder.Split('/');
        int root = Array.IndexOf(parts, Root), rest = root + PartsOfType;
        bool isBundle = root >= 0 && rest < parts.Length;
        yield return ("UrlBundleRootPath", isBundle ? string.Join('/', parts[..root]) : NoBundle);
        yield return ("UrlBundleTypePath", isBundle ? string.Join('/', parts[root..rest]) : NoBundle);
        yield return ("UrlBundlePath", isBundle ? string.Join('/', parts[rest..]) : Cut(folder));
    }

    static string Cut(string text) => text.Length > LongestText ? text[..LongestText] : text;
}
