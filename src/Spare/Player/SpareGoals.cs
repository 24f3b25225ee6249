namespace Zephyrine;

/// <summary>What tools and tests do to the goals of a player, and ask of them.</summary>
public static class SpareGoals
{
    const string TooMany = "There are more active missions than are allowed! Leaving for now until they are completed and refilled.";

    /// <summary>Which challenges of a list are meant; several at once all have to hold.</summary>
    [Flags]
    public enum Filter
    {
        All = 0,
        Active = 1,
        Awarded = 2,
        Completed = 4,
        NotAwarded = 8,
    }

    extension(ObjectiveProtoData objective)
    {
        /// <summary>The name of the goal's achievement, if any number of the goal equals the given one.</summary>
        public string? GetAchievementID(int genericId) =>
            objective.ToDict().Values.Any(value => value is int number && number == genericId) ? objective.GooglePlayGameID : null;
    }

    extension(ObjectivesManager)
    {
        public static bool DisplaysProgression(int id) => ObjectivesManager.FindObjectiveByID(id)?.DisplayProgression == true;
    }

    // A placeholder keeps a place until the next day fills it

    extension(MissionsManager)
    {
        public static void ForceMissionsAsAwarded(PlayerStats player) =>
            player.MissionsActive.ForEach(static mission => mission.Awarded = true);

        public static void AddDefaultAwardedMissionToActiveMissions(PlayerStats player) =>
            player.MissionsActive.Add(new() { Awarded = true });

        /// <summary>Removes missions that can no longer be played.</summary>
        public static void ValidateActiveMissions(PlayerStats player)
        {
            int most = ConfigData.Latest<MissionsConfigData>().MaxMissionCount;
            KorvexLog.WarnIf(player.MissionsActive.Count > most, "MissionManager", TooMany);
            player.MissionsActive = player.MissionsActive.ConvertAll(static mission =>
                mission.IsPlayable ? mission : new() { Awarded = true }
            );
        }
    }

    extension(NewDailyChallengeManager)
    {
        /// <summary>Whether all challenges of the day are completed and paid.</summary>
        public static bool AreChallengesComplete(PlayerStats player) =>
            player.NewChallengeActive.Count > 0
            && player.NewChallengeActive.TrueForAll(static c => c is { Awarded: true, ID: not ObjectiveProtoData.InvalidId });

        public static void ForceChallengesAsAwarded(PlayerStats player) =>
            player.NewChallengeActive.ForEach(static challenge => (challenge.Awarded, challenge.Status) = (true, ChallengeStatus.Awarded));

        public static void AddDefaultAwardedChallengesToActiveChallenges(PlayerStats player)
        {
            player.NewChallengeActive.Add(new() { Awarded = true, Status = ChallengeStatus.Awarded });
            player.ActiveDailyChallenegIds.Add(ObjectiveProtoData.InvalidId);
        }

        /// <summary>Removes challenges that can no longer be played.</summary>
        public static void ValidateActiveChallenges(PlayerStats player)
        {
            KorvexLog.WarnIf(
                player.NewChallengeActive.Count > NewDailyChallengeManager.MaxChallengesCount,
                nameof(NewDailyChallengeManager),
                TooMany
            );
            player.NewChallengeActive = player.NewChallengeActive.ConvertAll(static challenge =>
                challenge.IsPlayable ? challenge : new() { Awarded = true }
            );
        }

        /// <summary>A pool from which challenges are missing takes those of the shipped list, and keeps what was done with the old ones.</summary>
        public static void MigrateChallengeDataToNewSystemOnce()
        {
            var player = GameProfile.GetActiveUserData();
            if (player.UsedNewChallenges.Count >= NewDailyChallengeManager.Challenges.Count)
                return;
            player.UsedNewChallenges = NewDailyChallengeManager.Challenges.ConvertAll(shipped =>
            {
                var fresh = (NewChallengeData)shipped.Copy();
                if (player.UsedNewChallenges.Find(c => c.ID == fresh.ID) is { } known)
                    (fresh.Awarded, fresh.Completed, fresh.Skipped, fresh.Seen, fresh.Status) = (
                        known.Awarded,
                        known.Completed,
                        known.Skipped,
                        known.Seen,
                        known.Awarded || known.Completed ? ChallengeStatus.Awarded
                        : known.Skipped ? ChallengeStatus.Skipped
                        : ChallengeStatus.New
                    );
                return fresh;
            });
        }

        /// <summary>The first challenge that the player has not looked at.</summary>
        public static NewChallengeData? newChallenge() =>
            NewDailyChallengeManager.Challenges.Find(static challenge => challenge.Status == ChallengeStatus.New);
    }

    extension(ChallengeManager)
    {
        /// <summary>The single challenge of a day, by turns; null where none are shipped.</summary>
        public static ChallengeProtoData? FindNewDailyChallenge() =>
            ChallengeManager.DailyChallenges is { Count: > 0 } all
                ? all[(int)(Time.Today - DateTime.UnixEpoch).TotalDays % all.Count]
                : null;

        public static List<ChallengeProtoData> GetChallenges(IEnumerable<ChallengeProtoData> inChallenges, Filter filter, DateTime time)
        {
            return
            [
                .. inChallenges.Where(challenge =>
                    Allows(Filter.Active, challenge.StartDate <= time && time <= challenge.EndDate)
                    && Allows(Filter.Awarded, challenge.Awarded)
                    && Allows(Filter.Completed, challenge.IsComplete)
                    && Allows(Filter.NotAwarded, !challenge.Awarded)
                ),
            ];

            bool Allows(Filter asked, bool holds) => holds || !filter.HasFlag(asked);
        }

        public static void RemoveFriendChallenges(PlayerStats player) => player.FriendChallengesActive.Clear();
    }
}
