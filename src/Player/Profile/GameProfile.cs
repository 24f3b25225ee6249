namespace Zephyrine;

/// <summary>The save of this device and its player. All parts of the game get the player here.</summary>
public sealed class GameProfile : Component
{
    public const string LogChannel = "GameProfile",
        BuildVersion = Installation.BuildVersion,
        VersionCode = "4641";

    /// <summary>The character that each player gets beside the first one.</summary>
    const int GiftCharacter = 1;
    const int FirstProbability = 10,
        FirstSpecialProbability = 100;

    /// <summary>Challenges of earlier versions cannot be continued.</summary>
    static readonly ApplicationVersionInfo _challengesRenewed = new(1, 46);

    static readonly PerGame<GameProfile> _instance = new(() =>
    {
        var profile = SceneObject.CreateKept<GameProfile>();
        profile.Object.GetOrAdd<ZPPersistentData>();
        return profile;
    });

    /// <summary>Made, with the save read, when it is first asked for.</summary>
    public static GameProfile SharedInstance => _instance.Value;

    static readonly PerGame<DateTime> _localServerTime = new();

    /// <summary>The last time that a server has told, as local time.</summary>
    public static DateTime LocalServerTime
    {
        get => _localServerTime.Value;
        set => _localServerTime.Value = value;
    }

    /// <summary>The device's time, but never earlier than what a server has told, so that turning the clock back gains nothing.</summary>
    public static DateTime GetLocalServerTime() => Time.LocalNow is var now && now > LocalServerTime ? now : LocalServerTime;

    public static PlayerStats GetActiveUserData() => SharedInstance.GetUserData();

    /// <summary>Finds the player's account; set by the start of the game.</summary>
    public static Func<IPlayerAccount> FindAccount { private get; set; } = null!;

    /// <summary>Lets upper floors share the save, once all that its content depends on is loaded; set by the start of the game.</summary>
    public static Action<GameProfile>? Shared { private get; set; }

    PlayerStats? _player;

    /// <summary>Powers that the player had when his save was read; he may have got others for his rank since.</summary>
    int _powersRead;

    event Action<GameProfileData>? Loaded,
        Saving;

    public GameProfileData ProfileData { get; private set; } = new();
    public IPlayerAccount Account { get; private set; } = null!;
    public Installation Installation => Installation.Current;

    /// <summary>Writes the save; null in a game that saves nothing.</summary>
    public SaveKeeper? Keeper { get; private set; }

    /// <summary>Off while the player chooses between this save and the server's.</summary>
    public bool SaveEnabled { get; set; } = true;

    /// <summary>
    /// Called before each save. If a run may still go on after a fall, it counts that run, and returns an action that takes this back; else
    /// null.
    /// </summary>
    public Func<Action?>? CountOpenRun { get; set; }

    /// <summary>The last run beat the stored best score.</summary>
    public bool IsBestScoreRecord { get; internal set; }

    /// <summary>For the displays of coins and gems.</summary>
    public event Action<CurrencyChange>? CurrencyChanged;

    internal void Show(CurrencyChange change) => CurrencyChanged?.Invoke(change);

    /// <summary>A save was written, or failed.</summary>
    public event Action<KorvexFileSystem.Status>? Saved;

    /// <summary>Listens to <see cref="Saved"/> without the results of earlier saves, which may still be on their way.</summary>
    public void HearOfNextSaves(Action<KorvexFileSystem.Status> saved)
    {
        Keeper?.Finish();
        World.Current.Post(() => Saved += saved);
    }

    protected override void Created()
    {
        _instance.Value = this;
        LogIn(FindAccount());
    }

    protected override void Destroyed() => Keeper?.Dispose();

    // Players

    /// <summary>The player of the account; made new when the save does not contain him.</summary>
    public PlayerStats GetUserData()
    {
        int id = PlayerStats.IdOf(Account.UserId);
        if (_player?.playerId == id)
            return _player;
        return _player = ProfileData.FindPlayerStats(id) ?? CreatePlayerStats(id);
    }

    public PlayerStats CreatePlayerStats(int inPlayerID)
    {
        if (ProfileData.FindPlayerStats(inPlayerID) is { } known)
        {
            KorvexLog.Error(LogChannel, "PlayerStats with ID {0} already exists", inPlayerID);
            return known;
        }
        PlayerStats player = new(inPlayerID);
        ProfileData.Players.Add(player);
        return player;
    }

    // The save

    /// <summary>Whether what the player gets now will last.</summary>
    public Prospect Prospect =>
        Keeper is { Prospect: Prospect.Lost } ? Prospect.Lost
        : !SaveEnabled ? Prospect.Open
        : Keeper?.Prospect ?? Prospect.Kept;

    /// <summary>
    /// Ask before the player gives something up for good, such as money or a code, in exchange for something that must last. If the disk
    /// was full this also tries to save again, because he may have made room.
    /// </summary>
    public bool WillKeep()
    {
        var now = Prospect;
        if (now == Prospect.Delayed)
            Serialize();
        return now == Prospect.Kept;
    }

    /// <summary>Loads the save of an account and plays on with it.</summary>
    public void LogIn(IPlayerAccount account)
    {
        Keeper?.Dispose();
        Account = account;
        Keeper = World.Current.DataFolder is { } folder ? new(folder, account, status => Saved?.Invoke(status)) : null;
        try
        {
            Take(Keeper?.Read());
        }
        catch (Exception fault)
        {
            KorvexLog.Error(LogChannel, "the save is of no use to this game: {0}", fault);
            Keeper?.Refuse();
            Take(null);
        }
        Loaded?.Invoke(ProfileData);
    }

    void Take(GameProfileData? save)
    {
        ProfileData = save ?? new();
        DatesAhead.Mend(ProfileData);
        _player = null;
        if (ProfileData.CollectableProbabilities.Count == 0)
            ProfileData.CollectableProbabilities.Add(FirstProbability);
        if (ProfileData.CollectableSpecialProbabilities.Count == 0)
            ProfileData.CollectableSpecialProbabilities.Add(FirstSpecialProbability);
        if (Installation.LastVersion?.LessThan(_challengesRenewed) == true)
            ForgetOldChallenges();
        _powersRead = GetUserData().powersPurchased.Count;
        GetUserData().CheckAfterLoading();
        // The first conversion is by far the slowest: do it now, not in the first frames.
        ProfileData.ToDict();
    }

    void ForgetOldChallenges()
    {
        foreach (var player in ProfileData.Players)
        {
            player.MissionsActive = [];
            player.NewChallengeActive = [];
            player.ActiveDailyChallenegIds = [];
            player.UsedNewChallenges = [];
        }
    }

    /// <summary>
    /// For parts of the game that keep their state in the save: they take it now and whenever a save is read, and give it back before each
    /// write.
    /// </summary>
    public void Share(Action<GameProfileData> take, Action<GameProfileData> giveBack)
    {
        Loaded += take;
        Saving += giveBack;
        take(ProfileData);
    }

    /// <summary>Writes the save in the background.</summary>
    public void Serialize()
    {
        KorvexLog.LogIf(!SaveEnabled, LogChannel, "WriteProfileDataToLocalFilesystem - Saving is currently disabled");
        if (!SaveEnabled || Keeper is null)
            return;
        Saving?.Invoke(ProfileData);
        var takeBack = CountOpenRun?.Invoke();
        try
        {
            Keeper.Write(ProfileData.ToDict());
        }
        finally
        {
            takeBack?.Invoke();
        }
    }

    /// <summary>The save in the form that the account's server keeps.</summary>
    public string GetCloudString()
    {
        Saving?.Invoke(ProfileData);
        return SaveLoad.Wrap(Json.Write(ProfileData.ToCloudDict()));
    }

    /// <summary>Merges the server's copy into this save.</summary>
    public void JoinWithCloud(GameProfileData copy)
    {
        Saving?.Invoke(ProfileData);
        if (copy.FindPlayerStats(GetUserData().playerId) is { } twin)
            ProfileData.CloudHighScoreBackup = new(ProfileData.CloudHighScoreBackup)
            {
                [GetUserData().activePlayerCharacter.ToString()] = twin.GameStatsMgr.GetCumulativeStat(
                    GameStatsManager.Stats.Type.HighScore
                ),
            };
        ProfileData.ResolveConflicts(copy, inFileLocation: false);
        DatesAhead.Mend(ProfileData);
        Loaded?.Invoke(ProfileData);
        // The copy may have completed some objectives: new ones take their places.
        GoalManager.FillCurrentGoals(GetUserData());
        LogRank(GetUserData());
    }

    /// <summary>
    /// Replaces this save by the server's copy, together with the parts that only this device has; the game has to restart with it. False
    /// when the copy cannot be read.
    /// </summary>
    /// <param name="written">Called once, with the result of the write.</param>
    public bool ReplaceBy(string copyText, Action<KorvexFileSystem.Status> written)
    {
        if (Keeper is null || SaveReader.ReadText(copyText, fromCloud: true, out _) is not { } copy)
            return false;
        Saving?.Invoke(ProfileData);
        var device = ProfileData.ToDict();
        GameProfileData mine = new();
        mine.Read(device);
        copy.ResolveConflicts(mine, inFileLocation: false);
        HearOfNextSaves(Once);
        Keeper.Replace(copy.ToDictOn(device));
        return true;

        void Once(KorvexFileSystem.Status status)
        {
            Saved -= Once;
            written(status);
        }
    }

    // The start

    /// <summary>Finishes the start when all is loaded: regions take their state, the day counts, and gifts are given.</summary>
    public void FinishInitialization()
    {
        UpdateDaysPlayed();
        RegionCustomer.Connect(this);
        Share(CharacterManager.SharedInstance.TakeSave, CharacterManager.SharedInstance.GiveBackPrices);
        Shared?.Invoke(this);
        Share(PlayerServices.Current.Alerts.TakeState, PlayerServices.Current.Alerts.GiveBackState);
        var player = GetUserData();
        player.SendAlertForRetroActivePowers(_powersRead);
        ObjectivesManager.FillActiveObjectives(player);
        WorldInfo.RegionChallengeMgr.Refresh();
        if (CharacterManager.GetCharacterDataByCharacterId(GiftCharacter) is not null)
            player.CompleteCharacterPurchase(GiftCharacter, inFromChestUnlock: false);
        player.FetchUnlockedPets();
        player.GiveFreePotionsOnFirstLaunch();
        player.GiveAwayScrollsOnFirstLaunch();
        ChallengeManager.UpdateExpiredChallenges(player);
        GoalManager.FillCurrentGoals(player);
        RunFinds.AwardLost(player);
        ABTests.LogUserABTests();
        LogRank(player);
        Reports.Send("Initialize");
        if (ProfileData.HasOldPlayers)
            Serialize();
    }

    /// <summary>Call it now and then, because the game may stay open for days.</summary>
    public void BeginDay()
    {
        if (ProfileData.LastDayPlayed < Time.Today)
            UpdateDaysPlayed();
    }

    void UpdateDaysPlayed()
    {
        var data = ProfileData;
        if (data.InstallDate == default)
            data.InstallDate = Time.Today;
        data.DaysSinceInstall = Math.Max(0, (int)(Time.LocalNow - data.InstallDate).TotalDays);
        if (data.LastDayPlayed < Time.Today)
        {
            data.LastDayPlayed = Time.Today;
            data.DaysPlayed++;
        }
        data.TrackManifestData |=
            Installation.Status == InstallStatus.NewInstall || !ConfigData.Latest<AnalyticsManifestCaptureConfigData>().NewInstallsOnly;
        Reports.SetMetric("DaysSinceInstall", data.DaysSinceInstall);
        Reports.SetMetric("DaysPlayed", data.DaysPlayed);
    }

    /// <summary>Sends the player's rank to reports.</summary>
    public static void LogRank(PlayerStats player)
    {
        Reports.SetMetric("Rank", player.GetCurrentRank());
        Reports.SetMetric("LifetimeRuns", player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns));
    }
}
