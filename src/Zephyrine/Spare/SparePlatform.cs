namespace Zephyrine;

/// <summary>What the device's game services can tell beyond what the game asks.</summary>
public static class SparePlatform
{
    extension(LocalLeaderboard)
    {
        /// <summary>The player's place.</summary>
        public static int CurrentUserRank => LocalLeaderboard.ReorderItems().Find(row => row.IsPlayer).Rank;
    }

    extension(PlatformMessages)
    {
        /// <summary>No phone, no service.</summary>
        public static bool IsGameCenterAvailable => false;
    }
}
