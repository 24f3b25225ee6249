namespace Zephyrine;

/// <summary>
/// Single picture files from one folder of a server, such as mails bring them. Each is fetched once and kept among the player's
/// files; only a whole picture is ever kept. The server is asked for one after the other, in the order of the requests.
/// </summary>
public sealed class ImageCache
{
    const string LogChannel = "WebTexture",
        Folder = "Textures/500",
        ServerFolder = "500/";

    sealed class Entry
    {
        public Texture? Picture;
        public Action<string, Texture>? Completed;
        public Action<string, string>? Failed;
    }

    static readonly PerGame<ImageCache> _shared = new(() => new());

    readonly Dictionary<string, Entry> _entries = [];
    readonly Queue<(string Name, string Path, Entry Entry)> _missing = [];
    bool _isAsking;

    static string CacheFolder => Path.GetFullPath(Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), Folder));

    /// <summary>Asks for a picture. Everybody who asks gets one answer, at once when it is here.</summary>
    /// <param name="name">Its path below the server's folder.</param>
    public static void Load(string name, Action<string, Texture> completed, Action<string, string>? failed = null) =>
        _shared.Value.Request(name, completed, failed);

    /// <summary>Forgets a picture for all who asked. Whoever still shows it keeps it.</summary>
    public static void Unload(string name) => _shared.Value._entries.Remove(name);

    /// <summary>Deletes all that was kept.</summary>
    public static void ClearLocalCache() => KorvexFileSystem.DeleteDirectory(CacheFolder);

    void Request(string name, Action<string, Texture> completed, Action<string, string>? failed)
    {
        // The name comes from a server: it must not lead out of the folder.
        string path = Path.GetFullPath(Path.Combine(CacheFolder, name));
        if (name.Length == 0 || !path.StartsWith(CacheFolder + Path.DirectorySeparatorChar, StringComparison.Ordinal))
        {
            failed?.Invoke(name, "The name leads out of the folder");
            return;
        }
        if (_entries.TryGetValue(name, out var known) && known.Picture is { } picture)
        {
            completed(name, picture);
            return;
        }
        bool isNew = known is null;
        var entry = known ?? (_entries[name] = new());
        entry.Completed += completed;
        entry.Failed += failed;
        if (isNew)
            Fetch(name, path, entry);
    }

    void Fetch(string name, string path, Entry entry)
    {
        // Older copies may bear the name in small letters.
        foreach (string copy in (string[])[path, Path.Combine(CacheFolder, name.ToLowerInvariant())])
        {
            if (!File.Exists(copy))
                continue;
            if (KorvexResourceHelper.LoadTextureFromFile(copy) is { File: { } kept })
            {
                Complete(name, entry, kept);
                return;
            }
            KorvexFileSystem.DeleteFile(copy);
        }
        if (PlatformGameSettings.ImageURL.Length == 0)
        {
            Fail(name, entry, "No server is set");
            return;
        }
        _missing.Enqueue((name, path, entry));
        AskForNext();
    }

    void AskForNext()
    {
        if (_isAsking || !_missing.TryDequeue(out var next))
            return;
        var (name, path, entry) = next;
        if (!IsWanted())
        {
            AskForNext();
            return;
        }
        _isAsking = true;
        _ = new WebJob(PlatformGameSettings.ImageURL + ServerFolder + name, timeout: KorvexWebRequest.WebRequestTimeout, done: job =>
        {
            _isAsking = false;
            AskForNext();
            if (!IsWanted())
                return;
            if (job.IsSuccess && KorvexResourceHelper.IsPicture(job.Bytes))
            {
                // Without a copy it only has to be fetched again.
                KorvexFileSystem.WriteFile(path, job.Bytes);
                Complete(name, entry, job.Bytes);
                return;
            }
            Fail(name, entry, job.Error ?? "The file is no picture");
        });

        // It may have been given back in the meantime.
        bool IsWanted() => _entries.GetValueOrDefault(name) == entry;
    }

    void Fail(string name, Entry entry, string error)
    {
        KorvexLog.Warn(LogChannel, "Failed to load picture {0}: {1}", name, error);
        _entries.Remove(name);
        entry.Failed?.Invoke(name, error);
    }

    static void Complete(string name, Entry entry, byte[] bytes)
    {
        entry.Picture = new() { Name = name, File = bytes };
        entry.Completed?.Invoke(name, entry.Picture);
        (entry.Completed, entry.Failed) = (null, null);
    }
}
