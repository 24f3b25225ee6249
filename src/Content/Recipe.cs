namespace Content;

/// <summary>One content bundle and how its things are made. It is built again when a source changed that they are made from.</summary>
/// <param name="File">The bundle's path below the content folder, without its ending.</param>
public sealed record Recipe(string File, Func<IEnumerable<(string Path, Thing Thing)>> Make)
{
    /// <summary>A bundle that the game loads when it needs it. Its place follows from its record.</summary>
    public Recipe(KorvexAssetBundleInfo info, Func<IEnumerable<(string Path, Thing Thing)>> make)
        : this(
            Path.ChangeExtension($"{KorvexAssetBundleManager.ShippedFolder}/{KorvexAssetBundleManager.ShippedPath(info)}", null),
            make
        ) => Info = info;

    public KorvexAssetBundleInfo? Info { get; }
}
