namespace Zephyrine;

/// <summary>Where a picture may come from.</summary>
public enum PictureSource
{
    /// <summary>From the player's files, or else from the server.</summary>
    Any,

    /// <summary>Only from the player's files.</summary>
    Local,

    /// <summary>From the server, whatever is kept.</summary>
    Remote,

    /// <summary>From the folder that came with the game.</summary>
    Shipped,
}

/// <summary>
/// Single picture files from one folder of a server, such as mails bring them. Each is fetched once and kept among the player's
/// files; only a whole picture is ever kept. The server is asked for one after the other, in the order of the requests.
/// </summary>
public sealed class ImageCache : Component
{
    const string LogChannel = "WebTexture",
        Folder = "Textures/500",
        ServerFolder = "500/";

    sealed class Entry
    {
        public Texture? Picture;
        public Action<string, Texture>? Completed;
        public Action<string, string>? Failed;
        public Action<string, float>? Progressed;
    }

    static readonly PerGame<ImageCache> _shared = new(SceneObject.CreateKept<ImageCache>);

    readonly Dictionary<string, Entry> _entries = [];
    readonly LinkedList<(string Name, string Path, Entry Entry)> _missing = [];

    /// <summary>The picture that the server is being asked for.</summary>
    (string Name, Entry Entry, WebJob Job)? _asked;

    /// <summary>Told of every picture, after those who asked for it.</summary>
    public event Action<string>? OnTextureLoadCompletedEvent;
    public event Action<string, string>? OnTextureLoadFailedEvent;
    public event Action<string, float>? OnTextureLoadProgressEvent;

    /// <summary>The folder of pictures that came with the game; empty for none.</summary>
    public string ShippedRootPath = "";

    public static ImageCache Instance => _shared.Value;

    static string CacheFolder => Path.GetFullPath(Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), Folder));

    /// <summary>Asks for a picture. Everybody who asks gets one answer, at once when it is here.</summary>
    /// <param name="name">Its path below the server's folder.</param>
    /// <param name="progress">0 to 1 of its download.</param>
    /// <param name="isFirst">It is fetched before all that wait.</param>
    public static void Load(
        string name,
        Action<string, Texture> completed,
        Action<string, string>? failed = null,
        Action<string, float>? progress = null,
        PictureSource source = PictureSource.Any,
        bool isFirst = false
    ) => _shared.Value.Request(name, completed, failed, progress, source, isFirst);

    /// <summary>A picture that is here, or null.</summary>
    public static Texture? GetWebTexture(string name) => _shared.Value._entries.GetValueOrDefault(name)?.Picture;

    /// <summary>Forgets a picture for all who asked. Things that still show it keep it.</summary>
    public static void Unload(string name) => _shared.Value._entries.Remove(name);

    public static void UnloadAllWebTextures() => _shared.Value._entries.Clear();

    /// <summary>Deletes all that was kept.</summary>
    public static void ClearLocalCache() => KorvexFileSystem.DeleteDirectory(CacheFolder);

    /// <summary>Deletes what was kept of one picture; false when there was nothing.</summary>
    public static bool RemoveLocalCacheTexture(string name)
    {
        if (Inside(CacheFolder, name) is not { } path || Copies(path).FirstOrDefault(File.Exists) is not { } copy)
            return false;
        return KorvexFileSystem.DeleteFile(copy) == KorvexFileSystem.Status.Ok;
    }

    /// <summary>Null for a name that leads out of the folder: it comes from a server.</summary>
    static string? Inside(string folder, string name)
    {
        string path = Path.GetFullPath(Path.Combine(folder, name));
        return name.Length > 0 && path.StartsWith(folder + Path.DirectorySeparatorChar, StringComparison.Ordinal) ? path : null;
    }

    /// <summary>Older copies may bear the name in small letters.</summary>
    static IEnumerable<string> Copies(string path) =>
        [path, Path.Combine(Path.GetDirectoryName(path)!, Path.GetFileName(path).ToLowerInvariant())];

    protected override void Update()
    {
        if (_asked is { } asked)
            Tell(asked.Name, asked.Entry, asked.Job.Progress);
    }

    void Request(
        string name,
        Action<string, Texture> completed,
        Action<string, string>? failed,
        Action<string, float>? progress,
        PictureSource source,
        bool isFirst
    )
    {
        if (Inside(CacheFolder, name) is not { } path)
        {
            failed?.Invoke(name, "The name leads out of the folder");
            return;
        }
        if (_entries.TryGetValue(name, out var known) && known.Picture is { } picture && source != PictureSource.Remote)
        {
            progress?.Invoke(name, 1);
            completed(name, picture);
            return;
        }
        bool isNew = known is null or { Picture: not null };
        var entry = isNew ? _entries[name] = new() : known!;
        entry.Completed += completed;
        entry.Failed += failed;
        entry.Progressed += progress;
        if (isNew)
            Fetch(name, path, entry, source, isFirst);
        else if (
            isFirst
            && _missing.FirstOrDefault(waiting => waiting.Entry == entry) is { Entry: not null } waiting
            && _missing.Remove(waiting)
        )
            _missing.AddFirst(waiting);
    }

    void Fetch(string name, string path, Entry entry, PictureSource source, bool isFirst)
    {
        string? kept =
            source == PictureSource.Shipped
                ? Inside(Path.GetFullPath(Path.Combine(ShippedRootPath, ServerFolder.TrimEnd('/'))), name)
                : path;
        if (source != PictureSource.Remote && kept is not null)
            foreach (string copy in Copies(kept))
            {
                if (!File.Exists(copy))
                    continue;
                if (KorvexResourceHelper.LoadTextureFromFile(copy) is { File: { } bytes })
                {
                    Complete(name, entry, bytes);
                    return;
                }
                if (source != PictureSource.Shipped)
                    KorvexFileSystem.DeleteFile(copy);
            }
        if (source is PictureSource.Local or PictureSource.Shipped)
        {
            Fail(name, entry, "Failed to start load.");
            return;
        }
        if (PlatformGameSettings.ImageURL.Length == 0)
        {
            Fail(name, entry, "No server is set");
            return;
        }
        if (isFirst)
            _missing.AddFirst((name, path, entry));
        else
            _missing.AddLast((name, path, entry));
        AskForNext();
    }

    void AskForNext()
    {
        if (_asked is not null || _missing.First is not { Value: var (name, path, entry) })
            return;
        _missing.RemoveFirst();
        if (!IsWanted())
        {
            AskForNext();
            return;
        }
        string url = PlatformGameSettings.ImageURL + ServerFolder + name;
        _asked = (name, entry, new(url, timeout: KorvexWebRequest.WebRequestTimeout, done: Take));

        // The picture may have been unloaded while it was fetched.
        bool IsWanted() => _entries.GetValueOrDefault(name) == entry;

        void Take(WebJob answer)
        {
            _asked = null;
            AskForNext();
            if (!IsWanted())
                return;
            if (answer.IsSuccess && KorvexResourceHelper.IsPicture(answer.Bytes))
            {
                // A picture that cannot be kept only has to be fetched again.
                KorvexFileSystem.WriteFile(path, answer.Bytes);
                Complete(name, entry, answer.Bytes);
                return;
            }
            Fail(name, entry, answer.Error ?? "The file is no picture");
        }
    }

    void Fail(string name, Entry entry, string error)
    {
        KorvexLog.Warn(LogChannel, "Failed to load picture {0}: {1}", name, error);
        _entries.Remove(name);
        entry.Failed?.Invoke(name, error);
        OnTextureLoadFailedEvent?.Invoke(name, error);
    }

    void Complete(string name, Entry entry, byte[] bytes)
    {
        entry.Picture = new() { Name = name, File = bytes };
        Tell(name, entry, 1);
        entry.Completed?.Invoke(name, entry.Picture);
        entry.Completed = null;
        entry.Failed = null;
        entry.Progressed = null;
        OnTextureLoadCompletedEvent?.Invoke(name);
    }

    void Tell(string name, Entry entry, float progress)
    {
        entry.Progressed?.Invoke(name, progress);
        OnTextureLoadProgressEvent?.Invoke(name, progress);
    }
}
