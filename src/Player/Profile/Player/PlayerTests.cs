using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>Who the player is to those who try things out or ask for help.</summary>
public static class PlayerTests
{
    const int Groups = 1000,
        DigitsForGroup = 6;

    /// <summary>0 to 999, the same on one device for good.</summary>
    public static int GetABGroupID(this PlayerStats player)
    {
        if (player.DrawnABGroup == -1)
            player.DrawnABGroup = KorvexEncodingHelper.ConvertHexStringToInt(KorvexSystemUtilities.GetVendorID(), DigitsForGroup) % Groups;
        return player.DrawnABGroup;
    }

    /// <summary>The device's number. The player may have come from another one.</summary>
    public static string GetHash(this PlayerStats player)
    {
        string id = KorvexSystemUtilities.GetVendorID();
        if (player.hashID == id)
            return id;
        bool isFirst = string.IsNullOrEmpty(player.hashID);
        // The numbers themselves would tell who plays.
        if (!isFirst)
            Reports.Send("Migrate");
        player.hashID = id;
        return id;
    }

    /// <summary>Has not finished a run yet.</summary>
    /// <param name="inDisregardTutorial">Without it, players who switched the tutorials off never count as new.</param>
    public static bool IsNewPlayer(this PlayerStats player, bool inDisregardTutorial = false) =>
        (inDisregardTutorial || ZPPersistentData.AreTutorialsOn) && player.GameStatsMgr.GetCumulativeStat(Type.TotalRuns) < 1;
}
