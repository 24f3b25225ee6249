using Status = Zephyrine.KorvexFileSystem.Status;

namespace Zephyrine;

/// <summary>
/// Brings a configuration text into the game: a new one from the server, the last good one from there or the one that ships
/// with the game, whichever comes first and works.
/// </summary>
public sealed class PromoLoader : Component
{
    public const string ShippedConfigFileName = "gameConfig.txt",
        RequestFileName = "PromoRequest.txt";
    const string LogChannel = PromoFile.LogChannel;

    /// <summary>Seconds for a whole download: a slow server is waited for, but not for ever.</summary>
    const float LongestDownload = 60;

    /// <summary>Seconds until it has to begin, when a player waits for his game and knows it from earlier starts.</summary>
    const float LongestSilence = 3;

    /// <summary>Bytes: some of its lines go into the save, which has to stay readable.</summary>
    const long Largest = 1 << 20;

    readonly PromoFile _file = new();

    /// <summary>Asked before a text that came late takes the place of the one in force: a run keeps its rules to the end.</summary>
    public static Func<bool> MayChangeRules = static () => true;

    /// <summary>Told when a whole text has been read.</summary>
    public static Action Finished { internal get; set; } = static () => { };

    /// <summary>The one that is in force.</summary>
    string _text = "";
    bool _hasBegun,
        _mayAsk,
        _isProven,
        _hasEnded;
    Steps? _load;

    /// <summary>A text is on its way, or waits for the end of a run.</summary>
    public bool IsLoading => _load is { IsDone: false };

    public bool HasPromoText => _text.Length > 0;

    /// <summary>In this run of the game, a text from the server has worked.</summary>
    public bool HasDownloadedPromoText { get; private set; }

    /// <summary>In this run of the game, the shipped text was needed.</summary>
    public bool LoadedShippedPromoText { get; private set; }

    internal static string Folder => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), "Promo");
    public static string CacheFilePath => Path.Combine(Folder, "cachefile");
    public static string ErrorFilePath => Path.Combine(Folder, "errorfile");

    /// <summary>The last text from the server that was given up because no title stood with it, as it was received.</summary>
    public static string LostFilePath => Path.Combine(Folder, "lostfile");

    bool IsFromServer => HasPromoText && _text != ShippedConfigManager.LoadConfigFile(ShippedConfigFileName);

    protected override void Created() => ErrorHandler.Ended += OnEnded;

    /// <summary>Nobody can play, and the text from the server may be the reason.</summary>
    void OnEnded()
    {
        _hasEnded = true;
        if (!StartAnew())
            PromoHistory.GoBack();
    }

    /// <summary>Begins the game once more without the text from the server, if there is one in force and no title has been seen with it.</summary>
    public bool StartAnew()
    {
        if (_isProven || !IsFromServer)
            return false;
        World.Current.Quit(restarts: true);
        return true;
    }

    public void Prove()
    {
        _isProven = true;
        PromoHistory.Prove();
    }

    /// <summary>Nobody can play with the text in force: until the next start the shipped one takes its place, and goes with the content on this device.</summary>
    public void FallBack()
    {
        PromoHistory.GoBack();
        if (IsFromServer)
            LoadShipped();
    }

    /// <param name="inForceDownload">Asks the server although there is a text from there.</param>
    /// <param name="inOnLoadStart">A download begins.</param>
    /// <param name="inOnLoadComplete">The game is configured. After a fatal error nothing is called.</param>
    public void LoadPromo(
        string inDownloadUrl,
        bool inForceDownload,
        Action? inOnLoadStart,
        Action<float>? inOnLoadProgress,
        Action? inOnLoadComplete
    ) => _load = Run(Load(inDownloadUrl, inForceDownload, inOnLoadStart, inOnLoadProgress, inOnLoadComplete));

    IEnumerator<Wait> Load(string url, bool forceDownload, Action? started, Action<float>? progressed, Action? completed)
    {
        bool isOnline = url.Length > 0 && KorvexNetworkHelper.CheckNetworkStatus(),
            isInForce = HasPromoText;
        if (!_hasBegun)
            (_hasBegun, _mayAsk) = (true, PromoHistory.Begin(isOnline));
        if (isOnline && _mayAsk && (forceDownload || !File.Exists(CacheFilePath)))
        {
            started?.Invoke();
            string received = "",
                error = "Bad request config";
            if (BuildRequest(url) is { Length: > 0 } request)
            {
                bool canDoWithout = !isInForce && !Installation.Current.IsNew;
                using var job = new WebJob(request, begin: canDoWithout ? LongestSilence : 0, longest: LongestDownload, largest: Largest);
                while (!job.IsDone)
                {
                    progressed?.Invoke(job.Progress);
                    yield return Wait.Frame;
                }
                (received, error) = job.IsSuccess ? (job.Text, "Parse failed") : ("", job.Fault!);
                // Nobody looks for characters while they are made anew.
                yield return Wait.Until(MayChangeRules);
            }
            if (Decipher(received) is not { Length: > 0 } text)
                KorvexLog.Warn(LogChannel, "DownloadPromoText error: {0}", error);
            else if (Process(text, ErrorHandler.PromoDataInvalidDownloadedPromoError))
            {
                HasDownloadedPromoText = true;
                if (!_hasEnded)
                    Keep(received);
                completed?.Invoke();
                yield break;
            }
            else
                HasDownloadedPromoText = isInForce = false;
        }
        // Nothing new has come, and menus show what would be made anew.
        if (isInForce)
        {
            completed?.Invoke();
            yield break;
        }
        // What an older version kept may not suit this one, and there is no server to ask for a better text.
        if (!isOnline && Installation.Current.IsNew)
            KorvexFileSystem.DeleteFile(CacheFilePath);
        if (
            KorvexFileSystem.ReadIfThere(CacheFilePath) is { } kept
            && Decipher(kept) is { Length: > 0 } older
            && Process(older, ErrorHandler.PromoDataInvalidCachedPromoError)
        )
            completed?.Invoke();
        else if (LoadShipped())
            completed?.Invoke();
    }

    /// <summary>Without a copy, the next start asks again or goes back to an older text; the player may make room for it.</summary>
    static void Keep(string received)
    {
        var status = PromoHistory.Keep(received);
        if (status == Status.Ok)
            return;
        ErrorHandler.ContinueError(
            status == Status.NotEnoughSpace ? ErrorHandler.PromoFileNotEnoughSpaceError : ErrorHandler.PromoFileUnhandledWriteError
        );
    }

    bool LoadShipped()
    {
        string text = ShippedConfigManager.LoadConfigFile(ShippedConfigFileName);
        if (text.Length == 0)
        {
            KorvexAssert.Code("Shipped promo file read should not be able to fail", KorvexAssert.Type.Always);
            // Otherwise the reason is being shown already.
            if (!ShippedConfigManager.ErrorOccurred)
                ErrorHandler.FatalError(ErrorHandler.PromoFileUnhandledReadError);
            return false;
        }
        // An empty copy stands for a text that has been given up twice: it has time until the next one is due.
        LoadedShippedPromoText = KorvexFileSystem.ReadIfThere(CacheFilePath) != "";
        return Process(text, ErrorHandler.PromoDataInvalidShippedPromoError);
    }

    /// <summary>The address to ask; empty when the template for it is no use.</summary>
    static string BuildRequest(string url)
    {
        if (
            Json.Read(ShippedConfigManager.LoadConfigFile(RequestFileName)) is not Dict template
            || template.GetValueOrDefault("h") is not Dict
        )
            return "";
        var version = ApplicationVersionInfo.FromString(Installation.BuildVersion) ?? new(0);
        return (template.GetValueOrDefault("u") as string ?? "")
            .Replace("%1", url)
            .Replace("%2", new ApplicationVersionInfo(version.Major, version.Minor).ToString());
    }

    static string Decipher(string text) => text.Length == 0 ? "" : XLSHelper.Decrypt(text);

    /// <summary>Reads the text that is in force once more.</summary>
    public void ProcessAgain()
    {
        if (HasPromoText)
            Process(_text, ErrorHandler.PromoDataInvalidCachedPromoError);
    }

    /// <summary>A text that does not work is put aside for those who look for the reason, and the next one has its turn.</summary>
    bool Process(string text, int error)
    {
        try
        {
            if (_file.ProcessPromo(text))
            {
                _text = text;
                Finished();
                KorvexLog.Log(LogChannel, "Promo file successfully processed");
                return true;
            }
        }
        catch (Exception fault)
        {
            KorvexLog.Error(LogChannel, "The game cannot work with the promo file: {0}", fault);
        }
        KorvexFileSystem.WriteFile(ErrorFilePath, text);
        if (error == ErrorHandler.PromoDataInvalidShippedPromoError)
            ErrorHandler.FatalError(error);
        else
            ErrorHandler.ContinueError(error);
        return false;
    }
}
