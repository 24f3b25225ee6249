namespace Zephyrine;

/// <summary>Trial versions kept the files of their players in folders of their own. They go when a released version starts.</summary>
public static class BetaSettings
{
    const string LogChannel = "BetaSettings",
        RootFolder = "Beta";

    /// <summary>One folder that cannot be deleted keeps no other from going.</summary>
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
