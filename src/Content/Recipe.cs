using Engine;

namespace Content;

/// <summary>
/// One content bundle: how its things are made, and the folders of source files that they depend on. It is built again
/// only when one of those files changed.
/// </summary>
/// <param name="File">The bundle's path below the content folder, without its ending.</param>
/// <param name="Sources">Folders or files below src/, beside the engine's asset types, that all depend on.</param>
public sealed record Recipe(string File, string[] Sources, Func<IEnumerable<(string Path, Thing Thing)>> Make)
{
    /// <summary>A bundle that the game loads when it needs it. Its place follows from its record.</summary>
    public Recipe(KorvexAssetBundleInfo info, string[] sources, Func<IEnumerable<(string Path, Thing Thing)>> make)
        : this(Path.ChangeExtension($"{KorvexAssetBundleManager.ShippedFolder}/{KorvexAssetBundleManager.ShippedPath(info)}", null), sources, make) => Info = info;

    public KorvexAssetBundleInfo? Info { get; }
}
