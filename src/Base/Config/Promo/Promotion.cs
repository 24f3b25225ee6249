using System.Globalization;

namespace Zephyrine;

/// <summary>Decides when the game asks for a new configuration text, and tells everybody when one is in force.</summary>
public sealed class Promotion : Component
{
    const string NextCheckKey = "NPC",
        HoursBetweenChecksKey = "NPB";
    const float FirstSight = 1;
    const double HoursBetweenChecks = 24,
        MostHours = 24 * 365;

    sealed class Listeners
    {
        public Action? Started,
            Completed;
        public Action<float>? Progressed;
    }

    static readonly PerGame<Promotion> _instance = new(SceneObject.CreateKept<Promotion>);
    static readonly PerGame<Listeners> _listeners = new(() => new());

    PromoLoader _loader = null!;

    public static Promotion SharedInstance => _instance.Value;

    /// <summary>The game has been configured once.</summary>
    public bool FirstPromoLoadComplete { get; private set; }
    public bool HasDownloadedPromoText => _loader.HasDownloadedPromoText;
    public bool HasPromoText => _loader.HasPromoText;

    /// <summary>A setting for those who write configurations: every load asks the server for a new text.</summary>
    public static bool Testing => PlatformGameSettings.PromoTesting;

    /// <summary>A download of a new text begins.</summary>
    public static event Action? OnPromoLoadStartEvent
    {
        add => _listeners.Value.Started += value;
        remove => _listeners.Value.Started -= value;
    }

    /// <summary>0 to 1 of that download.</summary>
    public static event Action<float>? OnPromoLoadProgressEvent
    {
        add => _listeners.Value.Progressed += value;
        remove => _listeners.Value.Progressed -= value;
    }

    /// <summary>A text is in force.</summary>
    public static event Action? OnPromoLoadCompletedEvent
    {
        add => _listeners.Value.Completed += value;
        remove => _listeners.Value.Completed -= value;
    }

    protected override void Created() => _loader = Object.Add<PromoLoader>();

    /// <param name="inForce">Configures the game, as each start must. Without it only a running game asks, and only when a new text is due.</param>
    public void LoadPromo(bool inForce)
    {
        if (!inForce && (!FirstPromoLoadComplete || _loader.IsLoading || PlatformGameSettings.ConfigURL.Length == 0))
            return;
        bool isDue = ShouldDownloadPromo();
        if (isDue || inForce)
            _loader.LoadPromo(
                PlatformGameSettings.ConfigURL,
                isDue,
                () => _listeners.Value.Started?.Invoke(),
                progress => _listeners.Value.Progressed?.Invoke(progress),
                OnPromoLoadComplete
            );
    }

    /// <summary>Reads the text that is in force once more.</summary>
    public void ProcessPromo() => _loader.ProcessAgain();

    /// <summary>Nobody can play with the text in force.</summary>
    public void FallBack() => _loader.FallBack();

    /// <summary>The start cannot go on. False when no text from a server can be the reason.</summary>
    public bool StartAnew() => _loader.StartAnew();

    /// <summary>The title stands. The text in force has proven itself as soon as all that is seen there has been drawn.</summary>
    public void SeeTitle() => Delay(FirstSight, Prove);

    /// <summary>The next start may trust the text in force.</summary>
    public void Prove() => _loader.Prove();

    void OnPromoLoadComplete()
    {
        SetNextCheck();
        _listeners.Value.Completed?.Invoke();
        // The start fetches content by itself. What a later text calls for comes beside the menus; without a network there is no such text.
        if (FirstPromoLoadComplete && KorvexNetworkHelper.CheckNetworkStatus())
            ContentUpdater.SharedInstance.StartDownload();
        FirstPromoLoadComplete = true;
    }

    public bool ShouldDownloadPromo()
    {
        if (Testing || Installation.Current.IsNew && !HasDownloadedPromoText)
            return true;
        if (World.Current.Settings.Has(NextCheckKey))
            // A longer wait than usual comes from a clock that was ahead.
            return NextCheck <= Time.LocalNow || NextCheck > Time.LocalNow.AddHours(Wait);
        NextCheck = Time.LocalNow.AddHours(HoursBetweenChecks);
        return false;
    }

    /// <summary>Has the next start ask for a new text, whenever it last did.</summary>
    public static void CheckAtNextStart() => NextCheck = Time.LocalNow.AddHours(-HoursBetweenChecks - 1);

    /// <summary>Hours.</summary>
    static double Wait =>
        double.TryParse(World.Current.Settings.Text(HoursBetweenChecksKey), CultureInfo.InvariantCulture, out double other)
        && other is > 0 and <= MostHours
            ? other
            : HoursBetweenChecks;

    void SetNextCheck()
    {
        if (_loader.LoadedShippedPromoText)
        {
            // A check that is due already stays so, and nothing has to be saved.
            if (!World.Current.Settings.Has(NextCheckKey) || NextCheck > Time.LocalNow)
                NextCheck = Time.LocalNow;
        }
        else if (HasDownloadedPromoText)
            NextCheck = Time.LocalNow.AddHours(Wait);
    }

    /// <summary>A date that cannot be read is over.</summary>
    static DateTime NextCheck
    {
        get => KorvexDateTimeHelper.Unpack(long.TryParse(World.Current.Settings.Text(NextCheckKey), out long packed) ? packed : 0);
        set
        {
            World.Current.Settings.Set(
                NextCheckKey,
                DateTime.SpecifyKind(value, DateTimeKind.Local).ToBinary().ToString(CultureInfo.InvariantCulture)
            );
            World.Current.Settings.Save();
        }
    }
}
