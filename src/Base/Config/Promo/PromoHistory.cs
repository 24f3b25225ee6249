namespace Zephyrine;

/// <summary>
/// A text from the server is proven once the title stood with it. The one before it stays on this device until then: after a start that did
/// not get so far, whatever the reason, the next one goes back to it.
/// </summary>
static class PromoHistory
{
    /// <summary>Starts in a row without a title, after which even a proven text is given up.</summary>
    const int MostLost = 2;

    /// <summary>The text before one that is not proven yet; empty for the shipped one.</summary>
    static string BeforePath => Path.Combine(PromoLoader.Folder, "beforefile");

    /// <summary>Holds a letter for each start in a row whose title nobody has seen.</summary>
    static string StartsPath => Path.Combine(PromoLoader.Folder, "startsfile");

    /// <summary>Called by each start before it is configured.</summary>
    /// <param name="asks">It would like to ask a server.</param>
    /// <returns>False after a lost start: this one shall not fail for the same reason, and leaves new texts to the next.</returns>
    public static bool Begin(bool asks)
    {
        long lost = File.Exists(StartsPath) ? new FileInfo(StartsPath).Length : 0;
        if (lost > 0)
        {
            bool isUnproven = File.Exists(BeforePath);
            if (isUnproven || lost >= MostLost)
                GoBack();
            KorvexLog.Warn(
                PromoFile.LogChannel,
                "The last start did not reach the title. This one takes {0}, and the next one asks the server again",
                KorvexFileSystem.ReadIfThere(PromoLoader.CacheFilePath) is { Length: > 0 }
                    ? "the last configuration that did"
                    : "the configuration that ships with the game"
            );
        }
        if (asks || File.Exists(PromoLoader.CacheFilePath))
            KorvexFileSystem.DoFileOp(static () =>
            {
                Directory.CreateDirectory(PromoLoader.Folder);
                File.AppendAllText(StartsPath, "x");
            });
        return lost == 0;
    }

    /// <summary>The title stands.</summary>
    public static void Prove()
    {
        foreach (string path in (string[])[StartsPath, BeforePath])
            if (File.Exists(path))
                KorvexFileSystem.DeleteFile(path);
    }

    /// <summary>Keeps a new text, and the last proven one beside it.</summary>
    public static KorvexFileSystem.Status Keep(string received)
    {
        if (!File.Exists(BeforePath))
            KorvexFileSystem.WriteFile(BeforePath, KorvexFileSystem.ReadIfThere(PromoLoader.CacheFilePath) ?? "");
        return KorvexFileSystem.WriteFile(PromoLoader.CacheFilePath, received);
    }

    /// <summary>
    /// Gives up the newest text. The next start asks for another; if the server still has the same one, that has its next turn when a new text
    /// is due again.
    /// </summary>
    public static void GoBack()
    {
        string? given = KorvexFileSystem.ReadIfThere(PromoLoader.CacheFilePath);
        if (!File.Exists(BeforePath))
        {
            KorvexFileSystem.DeleteFile(PromoLoader.CacheFilePath);
            return;
        }
        KorvexFileSystem.DoFileOp(static () => File.Move(BeforePath, PromoLoader.CacheFilePath, overwrite: true));
        if (given is null || given == KorvexFileSystem.ReadIfThere(PromoLoader.LostFilePath))
            return;
        KorvexFileSystem.WriteFile(PromoLoader.LostFilePath, given);
        Promotion.CheckAtNextStart();
    }
}
