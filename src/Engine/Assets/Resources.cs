namespace Engine;

/// <summary>Finds things of all mounted bundles by path, without regard to case or the kind of slash.</summary>
public static class Resources
{
    static readonly PerGame<Dictionary<string, Thing>> _things = new(() => new(StringComparer.OrdinalIgnoreCase));

    /// <summary>The thing at a path, or null when it is absent or of another kind.</summary>
    public static T? Load<T>(string path)
        where T : Thing => _things.Value.GetValueOrDefault(Clean(path)) is T { IsDestroyed: false } found ? found : null;

    /// <summary>All things of a kind in a folder and the folders below it.</summary>
    public static IEnumerable<T> All<T>(string folder = "")
        where T : Thing
    {
        folder = Clean(folder);
        if (folder.Length > 0)
            folder += '/';
        foreach (var (path, thing) in _things.Value)
            if (thing is T { IsDestroyed: false } found && path.StartsWith(folder, StringComparison.OrdinalIgnoreCase))
                yield return found;
    }

    public static void Put(string path, Thing thing) => _things.Value[Clean(path)] = thing;

    /// <summary>For what is large and not needed any more.</summary>
    public static void Forget(string path) => _things.Value.Remove(Clean(path));

    public static void Mount(Bundle bundle)
    {
        foreach (var (path, thing) in bundle.Things)
            Put(path, thing);
    }

    static string Clean(string path) => path.Replace('\\', '/').Trim('/');
}
