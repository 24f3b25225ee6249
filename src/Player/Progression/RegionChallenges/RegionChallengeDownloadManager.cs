namespace Zephyrine;

/// <summary>
/// Downloads the definitions of challenges that the configuration announces, the most urgent one first, and of those in which the player
/// has taken part on another device. Missing ones are asked for again when a player opens their page.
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
        file.AddPromoLineHandler<RegionChallengeDownloadConfigData>(line => announced.Add(line.DownloadData));
    }

    /// <summary>The configuration is read: asks for new definitions, and adds the content of the challenges to the next update.</summary>
    public void ProcessPromoRegionChallengeConfigs()
    {
        foreach (var entry in _announced)
        {
            var known = Challenges.GetChallenge(entry.ChallengeGuid);
            // One that was ended early still goes on for whoever hears of it only now.
            if (entry.ChallengeEndDate <= Time.UtcNow && !(known?.EndDate > Time.UtcNow))
                continue;
            if (IsTrial || known is null || known.Version < entry.ChallengeVersion)
                AddChallengeToDownload(entry);
            foreach (int guid in entry.ChallengeContentRequirements)
                ContentUpdater.SharedInstance.AddGuid(guid);
        }
        CheckForMissingChallenges();
        DownloadRegionChallenges();
    }

    /// <summary>A merged save may contain challenges in which the player has taken part on another device.</summary>
    public void OnResolveGameProfileCompleted()
    {
        CheckForMissingChallenges();
        DownloadRegionChallenges();
    }

    void CheckForMissingChallenges()
    {
        // First restore shipped challenges: no server knows them, and its answer would make the game forget them.
        Challenges.FindLostChallenges();
        var version = ApplicationVersionInfo.FromString(GameProfile.BuildVersion);
        foreach (var progress in Player.PlayerProgressData)
        {
            long id = progress.RegionChallengeId;
            bool isMissing = Player.IsOwed(id) && Challenges.GetChallenge(id) is null && !_waiting.Exists(e => e.ChallengeGuid == id);
            if (isMissing && progress.SystemRequirements.IsValid(version))
                AddChallengeToDownload(
                    // The configuration may still announce a finished challenge, with the version under which the server has it.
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

    /// <summary>Asks once for each missing definition.</summary>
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
        // Running challenges first, then those that begin soonest, then finished ones.
        foreach (
            var entry in _waiting.OrderBy(static e => e.ChallengeEndDate <= Time.UtcNow).ThenBy(static e => e.ChallengeStartDate).ToArray()
        )
        {
            using var job = new WebJob(GetRegionChallengeUrl(entry));
            yield return Wait.Until(() => job.IsDone);
            if (job.IsSuccess)
                Accept(entry, job.Text);
            else
                KorvexLog.Warn(LogChannel, "region challenge {0} does not come: {1}", entry.ChallengeGuid, job.Fault);
            if (!job.IsSuccess && job.Code != NotFound)
                continue;
            _waiting.Remove(entry);
            // The server no longer has this finished challenge, so its rewards are unknown: forget it.
            if (job.Code == NotFound && entry.ChallengeVersion < 0 && entry.ChallengeEndDate < Time.UtcNow)
                Player.Remove(entry.ChallengeGuid);
        }
    }

    /// <summary>Whether an author tests challenges, and wants to see each change at once.</summary>
    static bool IsTrial => PlatformGameSettings.RegionChallengeTestURL.Length > 0;

    static void Accept(RegionChallengeDownloadData entry, string text)
    {
        var challenge = Read(entry, text, out var mistakes);
        foreach (string mistake in mistakes)
            KorvexLog.Warn(LogChannel, "region challenge {0}: {1}", entry.ChallengeGuid, mistake);
        if (challenge is not null)
            Challenges.AddRegionChallengeData(challenge, inReplaceSame: IsTrial);
    }

    /// <summary>The challenge that a server has under an announced number; null when it cannot be played.</summary>
    /// <param name="mistakes">Whatever in it has no effect, or keeps players from it.</param>
    public static RegionChallengeData? Read(RegionChallengeDownloadData entry, string text, out List<string> mistakes)
    {
        mistakes = [];
        const string refusal = "what the server has for it is left out: ";
        if (Json.Read(text) is not Dict said)
        {
            mistakes.Add($"{refusal}it is no JSON object, see line {Json.FindFault(text)}");
            return null;
        }
        RegionChallengeData challenge = new();
        challenge.FromDict(said);
        // Such as a date in words, without which the challenge may be none.
        if (challenge.FindIdle(said).Distinct().ToList() is { Count: > 0 } idle)
            mistakes.Add($"\"{string.Join("\", \"", idle)}\" without effect in this game");
        string? reason =
            challenge.ID != entry.ChallengeGuid ? "its number is another one"
            : !challenge.IsConsistent ? "its dates, goals and rewards do not fit together"
            : WorldInfo.RegionMgr is { RegionSelectDisplayOrder: { Count: > 0 } all } && !all.Contains(challenge.Region)
                ? $"there is no region {challenge.Region}"
            : null;
        if (reason is not null)
        {
            mistakes.Add(refusal + reason);
            return null;
        }
        // Authors begin with a copy of one that ships with the game.
        challenge.IsShipped = false;
        if (entry.ChallengeVersion >= 0 && challenge.Version != entry.ChallengeVersion)
            mistakes.Add($"its version is {challenge.Version}, and {entry.ChallengeVersion} is announced: players may keep an older one");
        if (entry.ChallengeVersion >= 0 && challenge.EndDate != entry.ChallengeEndDate)
            mistakes.Add($"it ends at {challenge.EndDate:yyyy-MM-dd HH:mm}, and {entry.ChallengeEndDate:yyyy-MM-dd HH:mm} is announced");
        mistakes.AddRange(RewardLook.FindFaults(challenge.TierRewards.SelectMany(static tier => tier.Rewards)));
        return challenge;
    }

    static string GetRegionChallengeUrl(RegionChallengeDownloadData entry) =>
        IsTrial
            ? $"{PlatformGameSettings.RegionChallengeTestURL.TrimEnd('/')}/{entry.ChallengeGuid}.json"
            : PlatformGameSettings.BesideBundles(RegionChallengeManager.RegionChallengePersistentDataDirectoryName, PathOf(entry));

    /// <summary>Where a server has a definition, below its folder of challenges.</summary>
    public static string PathOf(RegionChallengeDownloadData entry) =>
        $"{entry.ChallengeGuid}/{entry.ChallengeVersion}/{entry.ChallengeGuid}.json";

    List<int> ContentOf(long id) => _announced.Find(e => e.ChallengeGuid == id)?.ChallengeContentRequirements ?? [];

    /// <summary>Whether all content for a challenge's runs is on this device.</summary>
    public bool HasChallengeContentDownloaded(long id) => ContentUpdater.SharedInstance.IsAllContentUpdated(ContentOf(id));

    /// <summary>The player wants to run for a challenge: asks again for content that is missing.</summary>
    public void DownloadContent(long id)
    {
        if (!KorvexNetworkHelper.CheckNetworkStatus())
            return;
        foreach (int guid in ContentOf(id))
            ContentUpdater.SharedInstance.AddGuid(guid);
        ContentUpdater.SharedInstance.StartDownload();
    }
}
