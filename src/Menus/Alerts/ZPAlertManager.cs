namespace Zephyrine;

/// <summary>All messages that wait for the player, and which of them comes when: one by one on the title, or all on the notice board.</summary>
public sealed class ZPAlertManager : IAlerts
{
    public static ZPAlertManager Current => (ZPAlertManager)PlayerServices.Current.Alerts;

    const string CooldownsKey = "AC",
        SeenKey = "SeenAlertsInNoticeBoard";
    const int GivePowerAlertID = -7;

    /// <summary>By priority, then as they came.</summary>
    readonly List<AlertMessage> _queue = [];

    /// <summary>One between any two messages, and one for each priority, by their names.</summary>
    readonly Dictionary<string, Cooldown> _cooldowns = Enum.GetNames<AlertMessagePriority>()
        .Prepend(PromoConfigData.GlobalCooldown)
        .ToDictionary(static name => name, static _ => new Cooldown());
    readonly HashSet<int> _seen = [];

    /// <summary>What the configuration says now. It is read before the save, whose copies may be older.</summary>
    readonly Dictionary<int, PromoAlert> _configured = [];

    /// <summary>
    /// Welcome screens of the newest configuration. They wait for the player's save, which is read later; null once he has got them.
    /// </summary>
    List<WelcomeScreenConfigData>? _welcomeScreens;
    Cooldown? _oneTimeCooldown;
    bool _areDisabled,
        _endsChain;

    /// <summary>All that wait, the most urgent first.</summary>
    public IReadOnlyList<AlertMessage> Queue => _queue;

    /// <summary>The one that came by itself and is not answered yet.</summary>
    public AlertMessage? ActiveAlert { get; set; }

    /// <summary>The player has answered the last of the messages that came one by one.</summary>
    public event Action? OnAlertsFinishedEvent;

    /// <summary>The notice board opens by itself once after each start.</summary>
    public bool NoticeBoardAutoOpenedOnceOnLaunch { get; set; }

    static PromoConfigData Config => ConfigData.Latest<PromoConfigData>();
    public static bool IsNoticeBoardEnabled => Config.NoticeBoardSystemEnabled;

    /// <summary>The title may show the player's runner in person beside his rank: the device has enough memory for it.</summary>
    public static bool IsCharacterRTEnabled =>
        Config.TitleScreenCharacterRTEnabled
        && KorvexSystemUtilities.GetHardwareMemorySize() / 1024f >= Config.MinRAMToShowCharacterModelInGB;

    // The configuration and the save

    internal void InitializeConfig(PromoFile file)
    {
        file.AddPromoLineHandler<PromoConfigData>(record =>
        {
            foreach (var (name, next) in record.AlertQueueCooldowns)
            {
                if (!_cooldowns.TryGetValue(name, out var running))
                    continue;
                // A cooldown that runs goes on, with the new length.
                if (next.Type == running.Type)
                    next.CooldownStartValue = running.CooldownStartValue;
                _cooldowns[name] = next;
            }
        });
        List<WelcomeScreenConfigData> screens = _welcomeScreens = [];
        file.AddPromoLineHandler<WelcomeScreenConfigData>(screens.Add);
        _configured.Clear();
        Dictionary<int, bool> known = [];
        // As it was before this text: its own lines stand in any order.
        int last = GameProfile.SharedInstance.ProfileData.LastPromoNumber;
        file.AddPromoLineHandler<PromoPopupConfigData>(record =>
        {
            PromoAlert alert = new(record.AlertData);
            // Of several lines with one number, such as one for each language, that for this player counts.
            if (_configured.GetValueOrDefault(alert.ID)?.IsMeant == true && !alert.IsMeant)
                return;
            _configured[alert.ID] = alert;
            known.TryAdd(alert.ID, last >= alert.ID);
            // Each number is told once; while it waits, its newest text counts, also one that takes it back.
            bool waits = _queue.Exists(a => a.ID == alert.ID),
                isKnown = !waits && known[alert.ID];
            if (waits || alert.IsValid() && !isKnown)
            {
                AddAlert(alert);
                // The save learns the number at once: a player who leaves during the start would never hear of the message again.
                var data = GameProfile.SharedInstance.ProfileData;
                data.Promos = (List<object?>)[.. ReadPromos(data), alert.Promo.ToDict()];
            }
            else
                KorvexLog.Log(
                    PromoFile.LogChannel,
                    "Message {0} is not told: {1}",
                    alert.ID,
                    isKnown ? "this player knows all numbers up to " + last : "it is not for him now"
                );
        });
    }

    /// <summary>
    /// Of several welcome screens the player keeps the one that is on, or the next one to come; each new one may be ticked off anew. A text
    /// that has none for today or later takes back the one that he was given.
    /// </summary>
    public void TakeWelcomeScreens(PlayerStats player)
    {
        if (_welcomeScreens is not { } screens)
            return;
        _welcomeScreens = null;
        screens.RemoveAll(static screen => screen.ExpirationDate < Time.LocalNow);
        if (screens.Count == 0)
            player.WelcomeScreenConfig = [];
        foreach (var screen in screens)
        {
            WelcomeScreenConfigData kept = new();
            kept.FromDict(player.WelcomeScreenConfig);
            bool isSame = kept.StartDate == screen.StartDate && kept.ExpirationDate == screen.ExpirationDate;
            bool replaces =
                player.WelcomeScreenConfig.Count == 0
                || kept.ExpirationDate < Time.LocalNow
                || (
                    kept.IsActive(Time.LocalNow)
                        ? screen.IsActive(Time.LocalNow) && screen.StartDate > kept.StartDate
                        : screen.StartDate < kept.StartDate
                );
            if (!isSame && !replaces)
                continue;
            player.WelcomeScreenConfig = screen.ToDict();
            if (!isSame)
                player.WelcomeScreenDontShowAgainDateLocal = player.WelcomeScreenFirstSeen = default;
        }
    }

    public void TakeState(GameProfileData data)
    {
        var cooldowns = data.PromoConfig.GetValueOrDefault(CooldownsKey) as Dict ?? [];
        foreach (var (name, cooldown) in _cooldowns)
        {
            Cooldown saved = new();
            saved.FromDict(cooldowns.GetValueOrDefault(name) as Dict ?? []);
            // The saved start goes on with the length of the configuration. One from a clock that was ahead counts as now.
            if (saved.IsCooldownEnabled() && saved.Type == cooldown.Type)
                cooldown.CooldownStartValue = (int)Math.Min(saved.CooldownStartValue, KorvexDateTimeHelper.GetUnixTime());
        }
        foreach (var id in data.PromoConfig.GetValueOrDefault(SeenKey) as List<object?> ?? [])
            _seen.Add(Stored.Int(id));
        foreach (var entry in ReadPromos(data).OfType<Dict>())
        {
            Alert_ZPCrossPromo promo = new();
            promo.FromDict(entry);
            if (
                !_queue.Append(ActiveAlert).Any(a => a?.ID == promo.ID)
                && (_configured.GetValueOrDefault(promo.ID) ?? new(promo)) is var alert
                && alert.IsWorthKeeping()
            )
                AddAlert(alert);
        }
    }

    /// <summary>Older saves hold the list, and each entry, as a text.</summary>
    static List<object?> ReadPromos(GameProfileData data)
    {
        return [.. (Open(data.Promos) as List<object?> ?? []).Select(Open)];

        static object? Open(object? kept) => kept is string text ? Json.Read(text) : kept;
    }

    public void GiveBackState(GameProfileData data)
    {
        Dict cooldowns = [];
        foreach (var (name, cooldown) in _cooldowns)
            cooldowns[name] = cooldown.ToDict();
        data.PromoConfig = new() { [CooldownsKey] = cooldowns };
        if (_seen.Count > 0)
            data.PromoConfig[SeenKey] = _seen.Select(static id => (object?)id).ToList();
        // A message without an answer is kept: the player may not have had its gift.
        data.Promos = _queue
            .Append(ActiveAlert)
            .OfType<PromoAlert>()
            .Where(static a => a.IsWorthKeeping())
            .OrderBy(static a => a.Promo.StartDate)
            .Select(static a => (object?)a.Promo.ToDict())
            .ToList();
    }

    // The queue

    /// <summary>Of two with the same number the newer one stays, in the place of the older one unless it is more or less urgent.</summary>
    public void AddAlert(AlertMessage alert)
    {
        int old = _queue.FindIndex(a => a.ID == alert.ID);
        if (old >= 0 && _queue[old].Priority == alert.Priority)
        {
            _queue[old] = alert;
            return;
        }
        if (old >= 0)
            _queue.RemoveAt(old);
        _queue.Insert(_queue.FindLastIndex(a => a.Priority <= alert.Priority) + 1, alert);
    }

    public void Inform(int id, string title, string message, string button) =>
        AddAlert(new(id, AlertMessageType.Information, title, message, button) { Priority = AlertMessagePriority.High });

    public void GivePower(string title, string message, string yes, string no) =>
        AddAlert(
            new(GivePowerAlertID, AlertMessageType.GivePower, title, message, yes, no)
            {
                Priority = AlertMessagePriority.High,
                Accepted = static () => UGUIStoreScreen.GoTo(UGUITabType.Powers),
            }
        );

    public List<AlertMessage> AlertsToShowOnNoticeBoard() => _areDisabled ? [] : _queue.FindAll(static a => a.IsActiveAndViewable());

    public void RemoveAlert(AlertMessage alert)
    {
        _queue.Remove(alert);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    /// <summary>Drops messages that call the player to something that he has found by himself.</summary>
    public void RemoveAlertsOfType(AlertMessageType type)
    {
        if (_queue.RemoveAll(alert => alert.Type == type) > 0)
            ZPPersistentData.Instance.SetPendingSerialize();
    }

    public bool HasSeenAlertOnNoticeBoard(AlertMessage alert) => _seen.Contains(alert.ID);

    /// <summary>False when it was marked before.</summary>
    public bool MarkAlertAsSeenOnNoticeBoard(int id)
    {
        ZPPersistentData.Instance.SetPendingSerialize();
        return _seen.Add(id);
    }

    // One by one

    /// <summary>Holds back all messages: the player has to do something else first.</summary>
    public void DisableAlerts() => _areDisabled = true;

    public void EnableAlerts() => _areDisabled = false;

    /// <summary>Keeps all but critical messages back once, whatever the other cooldowns say.</summary>
    public void StartOneTimeCooldown(Cooldown cooldown) => (_oneTimeCooldown = cooldown).StartCooldown();

    /// <summary>The first message that may come now. Critical ones wait only for their own cooldown.</summary>
    public bool ShowAlertMessage(bool inShowCriticalOnly) => Show(inShowCriticalOnly, takesLast: false);

    /// <summary>The same, but of equally urgent ones the latest.</summary>
    public bool ShowAlertMessageOnTitleScreen() => Show(criticalOnly: false, takesLast: true);

    bool Show(bool criticalOnly, bool takesLast)
    {
        if (_areDisabled)
            return false;
        bool isHeldUp = _cooldowns[PromoConfigData.GlobalCooldown].IsCooldownActive() || _oneTimeCooldown?.IsCooldownActive() == true;
        foreach (var priority in Enum.GetValues<AlertMessagePriority>())
        {
            if (priority != AlertMessagePriority.Critical && (criticalOnly || isHeldUp) || _cooldowns[$"{priority}"].IsCooldownActive())
                continue;
            var due = _queue.FindAll(a => a.Priority == priority && a.IsActiveAndViewable());
            if (due.Count == 0)
                continue;
            var alert = due[takesLast ? ^1 : 0];
            RemoveAlert(alert);
            foreach (var (name, cooldown) in _cooldowns)
                if (Config.SyncCooldowns || name is PromoConfigData.GlobalCooldown || name == $"{priority}")
                    cooldown.StartCooldown();
            ActiveAlert = alert;
            alert.Show();
            return true;
        }
        return false;
    }

    /// <summary>The next answer ends the chain: no critical message follows it.</summary>
    public void CancelCriticalChain() => _endsChain = true;

    /// <summary>Called when a message was answered. One critical message may follow another.</summary>
    internal void CompleteAlert(AlertMessage alert)
    {
        bool isChained = !_endsChain && Config.ChainCriticalAlerts && alert.Priority == AlertMessagePriority.Critical;
        _endsChain = false;
        ActiveAlert = null;
        // A player who has answered is not asked again, however the game ends.
        ZPPersistentData.Instance.SetPendingSerialize();
        if (IsNoticeBoardEnabled)
            return;
        // The next message comes after the chest or the menu that this one may have opened.
        WorldInfo.UISystemController?.Wait(() =>
        {
            if (!isChained || !ShowAlertMessage(inShowCriticalOnly: true))
                OnAlertsFinishedEvent?.Invoke();
        });
    }
}
