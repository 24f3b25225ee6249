namespace Zephyrine;

/// <summary>
/// Fetches the definitions of the challenges that the configuration announces, the most urgent one first, and those that the
/// player has taken part in elsewhere. What does not come is asked for again when somebody wants to see it.
/// </summary>
public sealed class RegionChallengeDownloadManager : Component
{
    const string LogChannel = nameof(RegionChallengeDownloadManager);
    const int NotFound = 404;

    static readonly PerGame<RegionChallengeDownloadManager> _instance = new(SceneObject.CreateKept<RegionChallengeDownloadManager>);

    readonly List<RegionChallengeDownloadData> _announced = [],
        _waiting = [];
    Steps? _download;

    public static RegionChallengeDownloadManager Instance => _instance.Value;

    static RegionChallengeManager Challenges => WorldInfo.RegionChallengeMgr;
    static RegionChallengePlayerDataManager Player => GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr;

    internal static void InitializeConfig(PromoFile file)
    {
        var announced = Instance._announced;
        announced.Clear();
        file.AddPromoLineHandler<RegionChallengeDownloadConfigData>(line =>
        {
            announced.Add(line.DownloadData);
            return true;
        });
    }

    /// <summary>The configuration is read: its next update of content brings what the challenges need.</summary>
    public void ProcessPromoRegionChallengeConfigs()
    {
        foreach (var entry in _announced)
        {
            if (entry.ChallengeEndDate <= Time.UtcNow)
                continue;
            if (IsTrial || Challenges.GetChallenge(entry.ChallengeGuid) is not { } known || known.Version < entry.ChallengeVersion)
                AddChallengeToDownload(entry);
            foreach (int guid in entry.ChallengeContentRequirements)
                ContentUpdater.SharedInstance.AddGuid(guid);
        }
        CheckForMissingChallenges();
        DownloadRegionChallenges();
    }

    /// <summary>The player has taken part in some on another device.</summary>
    public void OnResolveGameProfileCompleted()
    {
        CheckForMissingChallenges();
        DownloadRegionChallenges();
    }

    void CheckForMissingChallenges()
    {
        // No server knows those that came with the game, and its answer would end them.
        Challenges.FindLostChallenges();
        var version = ApplicationVersionInfo.FromString(GameProfile.BuildVersion);
        foreach (var progress in Player.PlayerProgressData)
        {
            long id = progress.RegionChallengeId;
            bool isMissing = Player.IsOwed(id) && Challenges.GetChallenge(id) is null && !_waiting.Exists(e => e.ChallengeGuid == id);
            if (isMissing && progress.SystemRequirements.IsValid(version))
                AddChallengeToDownload(
                    // One that is over may still be announced, and is found under its version.
                    _announced.Find(e => e.ChallengeGuid == id)
                        ?? new()
                        {
                            ChallengeGuid = id,
                            ChallengeVersion = -1,
                            ChallengeEndDate = progress.RegionChallengeEndDate,
                        }
                );
        }
    }

    void AddChallengeToDownload(RegionChallengeDownloadData entry)
    {
        if (_waiting.Exists(e => e.ChallengeGuid == entry.ChallengeGuid && e.ChallengeVersion >= entry.ChallengeVersion))
            return;
        _waiting.RemoveAll(e => e.ChallengeGuid == entry.ChallengeGuid);
        _waiting.Add(entry);
    }

    /// <summary>Asks for all that waits, once each.</summary>
    public void DownloadRegionChallenges()
    {
        if (
            _waiting.Count > 0
            && _download is not { IsDone: false }
            && GetRegionChallengeUrl(_waiting[0]).Length > 0
            && KorvexNetworkHelper.CheckNetworkStatus()
        )
        {
            _download = Run(Download());
        }
    }

    IEnumerator<Wait> Download()
    {
        // Those that run come first, then those that begin soonest, then those that are over.
        foreach (
            var entry in _waiting.OrderBy(static e => e.ChallengeEndDate <= Time.UtcNow).ThenBy(static e => e.ChallengeStartDate).ToArray()
        )
        {
            using var job = new WebJob(GetRegionChallengeUrl(entry));
            yield return Wait.Until(() => job.IsDone);
            if (job.IsSuccess)
                Accept(entry, job.Text);
            else
                KorvexLog.Warn(LogChannel, "region challenge {0} does not come: {1}", entry.ChallengeGuid, job.Error);
            if (!job.IsSuccess && job.Code != NotFound)
                continue;
            _waiting.Remove(entry);
            // Nobody can ever tell what this one would have paid.
            if (job.Code == NotFound && entry.ChallengeVersion < 0 && entry.ChallengeEndDate < Time.UtcNow)
                Player.Remove(entry.ChallengeGuid);
        }
    }

    /// <summary>Somebody is writing the challenges, and wants to see each change.</summary>
    static bool IsTrial => PlatformGameSettings.RegionChallengeTestURL.Length > 0;

    static void Accept(RegionChallengeDownloadData entry, string text)
    {
        if (RegionChallengeData.Read(text) is { } challenge && challenge.ID == entry.ChallengeGuid)
        {
            TellMistakes(challenge, text);
            Challenges.AddRegionChallengeData(challenge, inReplaceSame: IsTrial);
        }
        else
            KorvexLog.Error(
                LogChannel,
                "what the server has for region challenge {0} is left out: {1}",
                entry.ChallengeGuid,
                Json.Read(text) is not Dict said ? "it is no JSON object"
                    : Stored.TextOf(said.GetValueOrDefault("ID") ?? "") != $"{entry.ChallengeGuid}" ? "its number is another one"
                    : "its dates, goals and rewards do not fit together"
            );
    }

    /// <summary>It can be played all the same.</summary>
    static void TellMistakes(RegionChallengeData challenge, string text)
    {
        string idle = string.Join("\", \"", challenge.FindIdle((Dict)Json.Read(text)!).Distinct());
        KorvexLog.WarnIf(idle.Length > 0, LogChannel, "region challenge {0}: \"{1}\" without effect in this game", challenge.ID, idle);
        foreach (var prize in challenge.TierRewards.SelectMany(static tier => tier.Rewards))
            KorvexLog.WarnIf(
                !RewardLook.Exists(prize),
                LogChannel,
                "region challenge {0}: there is no {1} {2} to win",
                challenge.ID,
                prize.Type,
                RewardLook.IsThing(prize.Type) ? prize.Value : prize.SubValue
            );
    }

    static string GetRegionChallengeUrl(RegionChallengeDownloadData entry)
    {
        string file = entry.ChallengeGuid + ".json";
        return IsTrial
            ? $"{PlatformGameSettings.RegionChallengeTestURL.TrimEnd('/')}/{file}"
            : PlatformGameSettings.BesideBundles(
                RegionChallengeManager.RegionChallengePersistentDataDirectoryName,
                $"{entry.ChallengeGuid}/{entry.ChallengeVersion}/{file}"
            );
    }

    List<int> ContentOf(long id) => _announced.Find(e => e.ChallengeGuid == id)?.ChallengeContentRequirements ?? [];

    /// <summary>All that the runs of a challenge need is on this device.</summary>
    public bool HasChallengeContentDownloaded(long id) => ContentUpdater.SharedInstance.IsAllContentUpdated(ContentOf(id));

    /// <summary>Somebody wants to run for a challenge: what has not come for it is asked for again.</summary>
    public void DownloadContent(long id)
    {
        if (!KorvexNetworkHelper.CheckNetworkStatus())
            return;
        foreach (int guid in ContentOf(id))
            ContentUpdater.SharedInstance.AddGuid(guid);
        ContentUpdater.SharedInstance.StartDownload();
    }
}
