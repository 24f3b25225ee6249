namespace Zephyrine;

/// <summary>Tells reports where a bundle was looked for.</summary>
public static class BundleAddress
{
    const int PartsOfType = 4;
    const string Root = "Bundles",
        NoBundle = "Invalid Bundle Path";

    /// <summary>The parts of an address, so that a long one is not cut: what lies before the folder of all bundles, their edition, and the way below it.</summary>
    public static IEnumerable<(string, object?)> Describe(string? url)
    {
        // A file tells how the player's folders are named.
        if (!Uri.TryCreate(url, UriKind.Absolute, out var address) || address.IsFile)
            yield break;
        yield return ("UrlHost", $"{address.Scheme}://{address.Host}");
        string folder = Path.GetDirectoryName(address.LocalPath)?.Replace('\\', '/') ?? "";
        string[] parts = folder.Split('/');
        int root = Array.IndexOf(parts, Root),
            rest = root + PartsOfType;
        bool isBundle = root >= 0 && rest < parts.Length;
        yield return ("UrlBundleRootPath", isBundle ? string.Join('/', parts[..root]) : NoBundle);
        yield return ("UrlBundleTypePath", isBundle ? string.Join('/', parts[root..rest]) : NoBundle);
        yield return ("UrlBundlePath", isBundle ? string.Join('/', parts[rest..]) : ZPAnalyticsHelper.SanitizeEventAttributeLength(folder));
    }
}
