namespace Zephyrine;

/// <summary>Deletes the folders that trial versions of the game made for themselves, when a released version starts.</summary>
public static class BetaSettings
{
    const string LogChannel = "BetaSettings",
        RootFolder = "Beta";

    /// <summary>Goes on with the others when a folder cannot be deleted.</summary>
    public static void DeleteOtherBetas()
    {
        string root = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), RootFolder);
        if (!KorvexFileSystem.DirectoryExists(root))
            return;
        KorvexFileSystem.GetSubdirectoriesNames(out var names, root);
        foreach (string name in names)
        {
            KorvexLog.Log(LogChannel, "Deleting beta folder {0}", name);
            string folder = Path.Combine(root, name);
            PlayerFiles.Delete(folder);
            KorvexFileSystem.DoFileOp(() => PlayerFiles.DeleteEmpty(folder));
        }
    }
}
