namespace Zephyrine;

/// <summary>
/// The copy of the save that an account's server keeps, as far as this device knows it.
/// <para>
/// Each save that is written here gets the next number, and is sent with it and with that of the copy from which it has grown. So a copy
/// with another number was sent by another device, and nothing of this one takes its place before the player has chosen.
/// </para>
/// </summary>
public sealed class ServerCopy(string userId)
{
    public enum Kind
    {
        /// <summary>The server has not told yet, or nobody heard whether it took the last save.</summary>
        Unknown,

        /// <summary>There is none that could be lost.</summary>
        None,

        /// <summary>The save of this device has grown from it.</summary>
        Ours,

        /// <summary>Another device has played on, or this one has lost what the copy still holds: the player chooses.</summary>
        Anothers,

        /// <summary>Only a newer game can read it.</summary>
        NewerGames,

        /// <summary>It is of the earlier edition, and this device could not put it aside yet.</summary>
        EarlierEditions,
    }

    const string LogChannel = "RecordManager",
        VersionKey = "NVX_VID",
        KnownVersionKey = "NVX_KNOWN_VID",
        SentKey = "NVX_SENT",
        SentAtKey = "NVX_SENT_AT",
        BehindKey = "NVX_SPARE";

    bool _isSaveRead;

    public Kind Is { get; private set; }

    /// <summary>The save in it; empty for none.</summary>
    public string Text { get; private set; } = "";
    public int Version { get; private set; }

    /// <summary>Nothing of worth is lost when a save of this device takes its place.</summary>
    public bool MayBeReplaced => _isSaveRead && Is is not (Kind.Anothers or Kind.NewerGames);

    static Settings Settings => World.Current.Settings;

    /// <summary>The number of the save on this device; 0 until it has saved.</summary>
    public int CurrentVID
    {
        get => Settings.Int(VersionKey + userId);
        private set => Settings.Set(VersionKey + userId, value);
    }

    /// <summary>The number of the copy from which this save has grown.</summary>
    int KnownVID
    {
        get => Settings.Int(KnownVersionKey + userId);
        set => Settings.Set(KnownVersionKey + userId, value);
    }

    /// <summary>
    /// The second in which the save was written that this device fell back on, as a later one was damaged or never written; else 0. A copy
    /// that was sent after it holds what was lost.
    /// </summary>
    int BehindSince
    {
        get => Settings.Int(BehindKey + userId);
        set => Settings.Set(BehindKey + userId, value);
    }

    static string Describe(string packed, int version) => $"{version} {SaveLoad.checkState(packed)}";

    /// <summary>The server has shown what it keeps.</summary>
    public void Take(string packed, int version)
    {
        // Until the player has chosen, his question stays the same.
        if (Is == Kind.Anothers)
            return;
        // The game had ended before it heard that its own copy arrived: no other device has played on.
        if (Settings.Text(SentKey + userId) == Describe(packed, version))
            KnownVID = Math.Max(KnownVID, version);
        (Text, Version) = (Unpack(packed), version);
        if (Text.Length == 0 || OldEdition.IsOne(Text))
        {
            // What came from the earlier edition has to be safe here before anything takes its place.
            Is = Text.Length == 0 || OldEdition.Keep(Text) ? Kind.None : Kind.EarlierEditions;
            (KnownVID, Text) = (version, "");
        }
        else if (_isSaveRead)
            Is = Compare();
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

    /// <summary>Until it was seen again nobody knows what the server has.</summary>
    public void BeUnknown()
    {
        if (Is is Kind.None or Kind.Ours)
            Is = Kind.Unknown;
    }

    /// <param name="written">When the save was written that the game goes on from; null for a new one.</param>
    /// <param name="isSpare">It took the place of a later one that was damaged.</param>
    /// <param name="isCopy">It is this copy.</param>
    public void SaveRead(DateTime? written, bool isSpare, bool isCopy)
    {
        _isSaveRead = true;
        if (isCopy)
        {
            Follow(Version, Version);
            return;
        }
        // The game may also have ended after a save was sent, and before that was written here.
        if (written is { } time && (isSpare || Settings.Int(SentAtKey + userId) > Second(time) + 1))
        {
            BehindSince = Second(time);
            Settings.Save();
        }
        // Where a save was lost, and the server was silent or has one for a newer game, the one that begins now has not grown from it.
        if (written is null && Is != Kind.None)
        {
            Settings.Delete(SentKey + userId);
            Settings.Delete(KnownVersionKey + userId);
            Settings.Save();
        }
        if (Text.Length > 0)
            Is = Compare();
    }

    static int Second(DateTime time) => (int)Math.Min(Epoch.Seconds(time), int.MaxValue - 1);

    Kind Compare()
    {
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
        // What is written and sent in one moment is one save.
        if (isKnown && Second(save.SavedAt) <= BehindSince + 1)
            return Kind.Ours;
        // The settings were lost, and with them what they knew of the copy. Where no server is, nobody else has made it.
        if (CurrentVID > 0 || NetRequest.HasServer)
            return Kind.Anothers;
        Follow(Version, Version);
        return Kind.Ours;
    }

    /// <summary>The save of this device now stands on a copy.</summary>
    /// <param name="current">The number that it gets by that.</param>
    public void Follow(int known, int current)
    {
        (Is, KnownVID, CurrentVID, BehindSince) = (Kind.Ours, known, current, 0);
        Settings.Save();
    }

    /// <summary>The next save that is sent takes the place of this copy, whoever has made it.</summary>
    public void Outnumber(int version) => KnownVID = Math.Max(KnownVID, version);

    public void SaveWritten() => CurrentVID++;

    /// <summary>A save is about to be sent. Returns its number, and that of the copy from which it has grown.</summary>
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

    /// <summary>The server has taken it.</summary>
    public void Arrived(int version)
    {
        (Is, KnownVID) = (Kind.Ours, version);
        Settings.Save();
    }
}
