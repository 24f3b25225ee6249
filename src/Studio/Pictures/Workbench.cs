namespace Studio;

/// <summary>Content by itself, without a game around it.</summary>
static class Workbench
{
    /// <summary>Makes findable what is in some bundles, beside the things that nearly every view needs.</summary>
    public static void Mount(string contentFolder, params ReadOnlySpan<string> more)
    {
        // The figures carry components of the game, which nothing here has called on yet.
        System.Runtime.CompilerServices.RuntimeHelpers.RunModuleConstructor(typeof(Zephyrine.BodyWeight).Module.ModuleHandle);
        foreach (string name in (string[])["Models", "Interface", "char_rook", .. more])
        {
            string file = Directory.GetFiles(
                contentFolder,
                name + ".kelda3d",
                new EnumerationOptions { RecurseSubdirectories = true, MatchCasing = MatchCasing.CaseInsensitive }
            )[0];
            if (Bundle.Open(name, file, out string? error) is not { } bundle)
                throw new InvalidDataException(error);
            Resources.Mount(bundle);
        }
    }

    public static SceneObject Put(string name, Vector3 place) =>
        SceneObject.Instantiate(Resources.Load<SceneObject>(name)!, place, Quaternion.Identity);
}
