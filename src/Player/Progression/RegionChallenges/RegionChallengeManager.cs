using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Zephyrine;

/// <summary>
/// The region challenges that this device knows, each in a file of its own, until they are over and all players here have their rewards.
/// One of them may be active: then runs count for it.
/// </summary>
public sealed class RegionChallengeManager
{
    public const string RegionChallengePersistentDataDirectoryName = "GlobalChallenges",
        RegionChallengeDataFileExtensionNoDot = "json";
    const string LogChannel = nameof(RegionChallengeManager);

    readonly List<RegionChallengeData> _challenges = [];

    public IReadOnlyList<RegionChallengeData> Challenges => _challenges;
    public RegionChallengeData? ActiveChallenge { get; private set; }

    /// <summary>A new challenge has arrived, or a new version of one.</summary>
    public event Action? OnChallengeAdded;

    static string Folder => Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), RegionChallengePersistentDataDirectoryName);

    static string PathOf(long id) => Path.Combine(Folder, $"{id}.{RegionChallengeDataFileExtensionNoDot}");

    static RegionChallengePlayerDataManager Player => GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr;

    // What is known

    public void LoadAllRegionChallengeDefinitionsFromLocalFiles()
    {
        if (
            KorvexFileSystem.DirectoryExists(Folder)
            && KorvexFileSystem.GetFiles(out var paths, Folder, "*." + RegionChallengeDataFileExtensionNoDot, SearchOption.AllDirectories)
                == KorvexFileSystem.Status.Ok
        )
            foreach (string path in paths.Order(StringComparer.Ordinal))
            {
                if (KorvexFileSystem.ReadFile(path, out string text) != KorvexFileSystem.Status.Ok)
                    continue;
                if (RegionChallengeData.Read(text) is { } challenge)
                    Put(challenge);
                else
                {
                    KorvexLog.Warn(LogChannel, "{0} is no region challenge: the game goes on without it", path);
                    // Somebody may have mistyped in it: when it is announced again, the game writes a file of this name.
                    if (Path.GetDirectoryName(path) == Folder)
                        KorvexFileSystem.DoFileOp(() => SafeFile.Move(path, SaveFiles.PlaceAside(number => path + ".damaged" + number)));
                }
            }
    }

    /// <summary>Adds the challenges of the shipped calendar, and removes those that are over.</summary>
    public void Refresh()
    {
        foreach (var challenge in RegionChallengeCalendar.GetDue(Time.UtcNow))
            AddRegionChallengeData(challenge);
        FindLostChallenges();
        // An announced challenge may have begun. Files are also read before the characters are known, so offers of characters are set here.
        _challenges.ForEach(ProcessCharacterRewardData);
        RemoveExpiredChallenges();
    }

    /// <summary>Restores shipped challenges in which the player has taken part, but whose file was lost or is on another device.</summary>
    public void FindLostChallenges()
    {
        foreach (var progress in Player.PlayerProgressData.ToArray())
            if (
                GetChallenge(progress.RegionChallengeId) is null
                && RegionChallengeCalendar.At(progress.RegionChallengeEndDate) is { } lost
                && lost.ID == progress.RegionChallengeId
            )
            {
                AddRegionChallengeData(lost);
            }
    }

    /// <summary>Adds a new challenge, or a newer version of a known one.</summary>
    /// <param name="inReplaceSame">Replaces also the same version.</param>
    public void AddRegionChallengeData(RegionChallengeData challenge, bool inReplaceSame = false)
    {
        if (!Put(challenge, inReplaceSame))
            return;
        ProcessCharacterRewardData(challenge);
        // If the file cannot be written, the challenge is lost at the end of the program, and is downloaded again.
        KorvexFileSystem.WriteFile(PathOf(challenge.ID), Json.Write(challenge.ToDict()));
        OnChallengeAdded?.Invoke();
    }

    bool Put(RegionChallengeData challenge, bool replaceSame = false)
    {
        int index = GetRegionChallengeIndex(challenge.ID);
        if (
            index >= 0
            && _challenges[index].Version is var known
            && (known > challenge.Version || known == challenge.Version && !replaceSame)
        )
            return false;
        if (index >= 0)
            _challenges[index] = challenge;
        else
            _challenges.Add(challenge);
        if (ActiveChallenge?.ID == challenge.ID)
            ActiveChallenge = challenge;
        challenge.RefreshTiers();
        return true;
    }

    /// <summary>Offers a character that is a reward only while the challenge runs.</summary>
    static void ProcessCharacterRewardData(RegionChallengeData challenge)
    {
        for (int tier = 0; tier < challenge.TierRewards.Count; tier++)
        {
            if (challenge.GetReward(tier) is not { Type: RewardType.Character } reward)
                continue;
            var character = CharacterManager.GetCharacterDataByCharacterId(reward.Value);
            if (character?.Price is not { } price)
                KorvexLog.Error(LogChannel, "Character is null or does not contain unlock info. CharacterId={0}", reward.Value);
            // A sale of the character goes on as it was announced.
            else if (!character.IsOnSale)
            {
                (price.IsAvailable, price.IsLimited) = (challenge.IsActive(Time.UtcNow), true);
                (price.LimitedStartDate, price.LimitedTimerDate, price.LimitedEndDate) = (
                    challenge.StartDate.ToLocalTime(),
                    challenge.StartDate.ToLocalTime(),
                    challenge.EndDate.ToLocalTime()
                );
            }
        }
    }

    public void RemoveExpiredChallenges()
    {
        var players = GameProfile.SharedInstance.ProfileData.Players;
        foreach (var player in players)
            player.RegionChallengePlayerDataMgr.PlayerProgressData.RemoveAll(static p => p.Has(Flags.ForceRemove));
        foreach (var challenge in _challenges.ToArray())
        {
            if (
                challenge.ID == ActiveChallenge?.ID
                || !challenge.IsCompleted(Time.UtcNow)
                || players.Exists(p => p.RegionChallengePlayerDataMgr.IsOwed(challenge.ID))
            )
                continue;
            foreach (var player in players)
                player.RegionChallengePlayerDataMgr.Remove(challenge.ID);
            _challenges.Remove(challenge);
            KorvexFileSystem.DeleteFile(PathOf(challenge.ID));
        }
    }

    // Looking them up. One that has paid the player is left out, even if the clock is set back.

    public int GetRegionChallengeIndex(long id) => _challenges.FindIndex(c => c.ID == id);

    public RegionChallengeData? GetChallenge(long id) => _challenges.Find(c => c.ID == id);

    /// <summary>A shipped challenge does not know that the configuration may have closed its region.</summary>
    static bool IsOffered(RegionChallengeData challenge) =>
        !Player.IsSettled(challenge.ID)
        && (!challenge.IsShipped || WorldInfo.RegionMgr.GetRegionDisplayInfoByID(challenge.Region) is not null);

    /// <summary>The challenge that is open now.</summary>
    public RegionChallengeData? GetFeatureChallenge() =>
        _challenges.Where(static c => c.IsActive(Time.UtcNow) && IsOffered(c)).MinBy(static c => (c.IsShipped, c.StartDate));

    /// <summary>The challenge that begins next.</summary>
    public RegionChallengeData? GetNextFeatureChallenge() =>
        _challenges.Where(static c => c.IsStartingInFuture(Time.UtcNow) && IsOffered(c)).MinBy(static c => (c.StartDate, c.IsShipped));

    /// <summary>A challenge that is over, and whose reward the player has not seen.</summary>
    public RegionChallengeData? GetUnRewardedChallenge() => _challenges.Find(static c => c.IsCompleted(Time.UtcNow) && Player.IsOwed(c.ID));

    // Playing

    /// <summary>Makes runs count for a challenge; false when it is not open.</summary>
    public bool ActivateChallenge(RegionChallengeData challenge)
    {
        DeactivateChallenge();
        if (!challenge.IsActive(Time.UtcNow))
        {
            KorvexLog.Warn(LogChannel, "Trying to activate a invalid challenge. {0}", challenge.ID);
            return false;
        }
        Player.AddRegionChallengePlayerProgressRecord(challenge);
        challenge.RefreshTiers();
        ActiveChallenge = challenge;
        return true;
    }

    public void DeactivateChallenge() => ActiveChallenge = null;
}
