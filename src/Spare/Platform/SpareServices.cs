namespace Zephyrine;

/// <summary>What tools and pages may ask of leaderboards, achievements and customer support beyond what the game needs.</summary>
public static class SpareServices
{
    const string LogChannel = "ZPGameServicesHelper";

    extension(KorvexGameServicesManager)
    {
        public static bool AreLeaderboardsSupported => true;

        /// <summary>Friends are known to the services of phones only.</summary>
        public static bool AreGameChallengesAvailable => false;
        public static bool AreGameChallengesSupported => false;

        /// <summary>The sprite beside the switch that signs a player in.</summary>
        public static string AssignSignInLogo() => "Google_play_icon";

        /// <summary>Tells the names of all achievements; nothing to a player who is signed out.</summary>
        public static void GetAllAchievements()
        {
            if (KorvexGameServicesManager.IsSignedIn)
                KorvexGameServicesManager.GetInstance().GetAllAchievementsSucceeded([.. Achievement.All.Select(static all => all.Id)]);
        }

        /// <summary>Tells the names of the achievements that the player has reached.</summary>
        public static void GetCompletedAchievements()
        {
            if (KorvexGameServicesManager.IsSignedIn)
                KorvexGameServicesManager
                    .GetInstance()
                    .GetAllCompletedAchievementsSucceeded([.. KorvexGameServicesManager.Data.Achievements.Keys]);
        }

        /// <summary>Always fails, before it returns.</summary>
        public static void RetrieveFriendScores(string inLeaderboardID, LeaderboardTimeScope inTimeScope)
        {
            var services = KorvexGameServicesManager.GetInstance();
            services.KorvexGameServices_LogMessage(
                "KorvexGameServices_RetriveFriendScores: LoaderboardID: {0} --- Time scope: {1}",
                inLeaderboardID,
                inTimeScope
            );
            services.ShowRetrieveFriendScoresFailed("KorvexGameServicesManager: Retrieve Friend Scores Failed: " + inLeaderboardID);
        }
    }

    extension(ZPGameServicesHelper)
    {
        /// <summary>Whether players could sign in on this device.</summary>
        public static GameServiceFeatureStatus GetGameServiceStatusForAuthenticate()
        {
            var status = KorvexGameServicesManager.IsGameServiceAvailable
                ? GameServiceFeatureStatus.FeatureAvailable
                : GameServiceFeatureStatus.FeatureNotAvailable;
            KorvexLog.Log(LogChannel, "GetGameServiceStatusForAuthenticate: {0}", status);
            return status;
        }

        public static GameServiceFeatureStatus GetLeaderboardStatus()
        {
            var status = ZPGameServicesHelper.GetGameServiceStatus();
            KorvexLog.Log(LogChannel, "Game services leaderboard status: {0}", status);
            return status;
        }

        /// <summary>Signs the player out where the configuration has taken the feature away.</summary>
        public static void SetGameServicesFeature()
        {
            if (!KorvexGameServicesManager.IsGameServiceAvailable)
                KorvexGameServicesManager.SignOut();
        }

        /// <summary>Dares between friends need a service that knows who is whose friend: the game's own does not.</summary>
        public static GameServiceFeatureStatus GetGameChallengesStatus()
        {
            var status = ZPGameServicesHelper.GetGameServiceStatus() is not GameServiceFeatureStatus.FeatureAvailable and var refusal
                ? refusal
                : GameServiceFeatureStatus.FeatureNotAvailable;
            KorvexLog.Log(LogChannel, "Game services challenge status: {0}", status);
            return status;
        }
    }

    extension(ZPSupportManager)
    {
        /// <summary>The code that <see cref="ZPSupportManager.GetEncodedValue"/> has turned into a text.</summary>
        public static string GetDecodedValue(string encoded)
        {
            var letters = Json.Read(encoded) as List<object?> ?? [];
            KorvexLog.WarnIf(letters.Exists(static letter => letter is not long), "ZPSupport", "GetDecodedValue: Invalid entry in list!");
            return ZPSupportManager.Scramble(letters.Select(static letter => (char)(letter as long? ?? 0)));
        }
    }

    extension(KorvexSocialManager)
    {
        public static void ShareStatusWithLink(string status, string link, string title)
        {
            KorvexLog.Log("Social", "\tURI = {0} Title: {1}", link, title);
            KorvexSocialManager.ShareStatus(status, link);
        }

        /// <summary>A letter in the form in which mail programs of phones take it.</summary>
        public static string GetSendEmailJSONString(
            string recipient,
            string subject,
            string body,
            IReadOnlyCollection<string>? attachments = null
        )
        {
            Dict letter = new()
            {
                ["SendTo"] = recipient,
                ["Subject"] = subject,
                ["Body"] = body,
            };
            if (attachments is { Count: > 0 })
                letter["Attachments"] = attachments.ToList<object?>();
            return Json.Write(letter);
        }
    }
}
