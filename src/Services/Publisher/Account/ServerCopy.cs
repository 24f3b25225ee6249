namespace Zephyrine;

/// <summary>
/// What this device knows about the copy of the save on the account's server.
/// <para>
/// Each save of this device gets the next number, and is uploaded with that and with the number of the copy on which it is based. So a copy
/// with another number was uploaded by another device, and is not replaced before the player has chosen.
/// </para>
/// </summary>
public sealed class ServerCopy(string userId)
{
    public enum Kind
    {
        /// <summary>The server has not answered yet, or it is not known whether the last upload has arrived.</summary>
        Unknown,

        /// <summary>The server has no copy that could be lost.</summary>
        None,

        /// <summary>The save of this device is based on the copy.</summary>
        Ours,

        /// <summary>
        /// Another device has played on, or this device has lost something that the copy still contains: the player chooses.
        /// </summary>
        Anothers,

        /// <summary>Only a newer version of the game can read the copy.</summary>
        NewerGames,

        /// <summary>The copy is from the earlier edition, and could not be saved on this device yet.</summary>
        EarlierEditions,
    }

    const string LogChannel = "RecordManager",
        VersionKey = "NVX_VID",
        KnownVersionKey = "NVX_KNOWN_VID",
        SentKey = "NVX_SENT",
        SentAtKey = "NVX_SENT_AT",
        BehindKey = "NVX_SPARE",
        FollowedAtKey = "NVX_FOLLOWED_AT";

    bool _isSaveRead;

    public Kind Is { get; private set; }

    /// <summary>The save in the copy; empty when there is none.</summary>
    public string Text { get; private set; } = "";
    public int Version { get; private set; }

    /// <summary>Whether a save of this device may replace the copy without losing anything of value.</summary>
    public bool MayBeReplaced => _isSaveRead && Is is not (Kind.Anothers or Kind.NewerGames);

    static Settings Settings => World.Current.Settings;

    /// <summary>The number of this device's save; 0 before the first.</summary>
    public int CurrentVID
    {
        get => Settings.Int(VersionKey + userId);
        private set => Settings.Set(VersionKey + userId, value);
    }

    /// <summary>The number of the copy on which this save is based.</summary>
    int KnownVID
    {
        get => Settings.Int(KnownVersionKey + userId);
        set => Settings.Set(KnownVersionKey + userId, value);
    }

    /// <summary>
    /// If a later save of this device was lost: the second in which the present one was written; else 0. A copy that was uploaded after it
    /// contains what was lost.
    /// </summary>
    int BehindSince
    {
        get => Settings.Int(BehindKey + userId);
        set => Settings.Set(BehindKey + userId, value);
    }

    static string Describe(string packed, int version) => $"{version} {SaveLoad.checkState(packed)}";

    /// <summary>Takes the copy that the server has sent.</summary>
    public void Take(string packed, int version)
    {
        // The player is choosing: his question must not change.
        if (Is == Kind.Anothers)
            return;
        // The copy is this device's own: the game had ended before the server confirmed the upload.
        if (Settings.Text(SentKey + userId) == Describe(packed, version))
            KnownVID = Math.Max(KnownVID, version);
        (Text, Version) = (Unpack(packed), version);
        if (Text.Length == 0 || OldEdition.IsOne(Text))
        {
            // A copy of the earlier edition must be saved on this device before anything replaces it.
            Is = Text.Length == 0 || OldEdition.Keep(Text) ? Kind.None : Kind.EarlierEditions;
            (KnownVID, Text) = (version, "");
        }
        else if (_isSaveRead)
            Is = Compare(out _);
    }

    static string Unpack(string packed)
    {
        try
        {
            return CGZipUtil.GZipDecompressString(packed);
        }
        catch (Exception damage) when (damage is FormatException or InvalidDataException or IOException)
        {
            KorvexLog.Error(LogChannel, "the server's copy is damaged, the next one replaces it: {0}", damage.Message);
            return "";
        }
    }

    /// <summary>It is not known what the server has until the copy is downloaded again.</summary>
    public void BeUnknown()
    {
        if (Is is Kind.None or Kind.Ours)
            Is = Kind.Unknown;
    }

    /// <param name="written">When the present save was written; null for a new one.</param>
    /// <param name="isSpare">A later save was damaged.</param>
    /// <param name="isCopy">The save is this copy.</param>
    /// <returns>The copy, if this device itself has made it later than the save.</returns>
    public GameProfileData? FindLaterSave(DateTime? written, bool isSpare, bool isCopy)
    {
        _isSaveRead = true;
        if (isCopy)
        {
            Follow(Version, Version);
            return null;
        }
        // A save may also have been uploaded shortly before the game ended, and never written to the disk.
        if (written is { } time && (isSpare || Settings.Int(SentAtKey + userId) > Second(time) + 1))
        {
            BehindSince = Second(time);
            Settings.Save();
        }
        // A new save is not based on the server's copy. Neither is one from before the player's choice, whose result was lost.
        if (written is { } old ? isSpare && Second(old) <= Settings.Int(FollowedAtKey + userId) : Is != Kind.None)
        {
            Settings.Delete(SentKey + userId);
            Settings.Delete(KnownVersionKey + userId);
            Settings.Save();
        }
        GameProfileData? own = null;
        if (Text.Length > 0)
            Is = Compare(out own);
        return own is not null && written is { } last && Second(own.SavedAt) > Second(last) + 1 ? own : null;
    }

    static int Second(DateTime time) => (int)Math.Min(Epoch.Seconds(time), int.MaxValue - 1);

    /// <param name="own">The copy, if only this device can have made it.</param>
    Kind Compare(out GameProfileData? own)
    {
        own = null;
        bool isKnown = Version <= KnownVID;
        if (isKnown && BehindSince == 0)
            return Kind.Ours;
        if (SaveReader.ReadText(Text, fromCloud: true, out var fault) is not { } save)
        {
            SaveReader.ReportFailure("CLOUD_" + fault!.Text);
            if (fault.Condition == SaveCondition.Newer)
                return Kind.NewerGames;
            GameProfile.SharedInstance.Keeper?.KeepForSupport(Text);
            KnownVID = Version;
            return Kind.None;
        }
        // The copy was written in the same second as this save, so it is the same.
        if (isKnown && Second(save.SavedAt) <= BehindSince + 1)
            return Kind.Ours;
        if (NetRequest.HasServer)
            return Kind.Anothers;
        own = save;
        Follow(Version, Version);
        return Kind.Ours;
    }

    /// <summary>Bases the save of this device on a copy.</summary>
    /// <param name="current">The save's new number.</param>
    public void Follow(int known, int current)
    {
        Is = Kind.Ours;
        KnownVID = known;
        CurrentVID = current;
        BehindSince = 0;
        Settings.Set(FollowedAtKey + userId, Second(Time.UtcNow));
        Settings.Save();
    }

    /// <summary>Lets the next upload replace this copy, whichever device it comes from.</summary>
    public void Outnumber(int version) => KnownVID = Math.Max(KnownVID, version);

    public void SaveWritten() => CurrentVID++;

    /// <summary>Call it before an upload. Returns the save's number, and that of the copy on which it is based.</summary>
    public (int Version, int Known) Send(string packed)
    {
        int known = KnownVID,
            version = CurrentVID = Math.Max(CurrentVID, known + 1);
        BehindSince = 0;
        Settings.Set(SentKey + userId, Describe(packed, version));
        Settings.Set(SentAtKey + userId, Second(Time.UtcNow));
        Settings.Save();
        return (version, known);
    }

    /// <summary>The server has confirmed an upload. If the game ends before that is saved, the copy shows it.</summary>
    public void Arrived(int version) => (Is, KnownVID) = (Kind.Ours, version);
}
