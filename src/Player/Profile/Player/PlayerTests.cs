using Type = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>The player's group in tests, and his number for support.</summary>
public static class PlayerTests
{
    const int Groups = 1000,
        DigitsForGroup = 6;

    /// <summary>The player's group, from 0 to 999, made from the number of his first device.</summary>
    public static int GetABGroupID(this PlayerStats player)
    {
        if (player.DrawnABGroup == -1)
            player.DrawnABGroup = KorvexEncodingHelper.ConvertHexStringToInt(KorvexSystemUtilities.GetVendorID(), DigitsForGroup) % Groups;
        return player.DrawnABGroup;
    }

    /// <summary>The number of this device. Reports when the player has come from another one.</summary>
    public static string GetHash(this PlayerStats player)
    {
        string id = KorvexSystemUtilities.GetVendorID();
        if (player.hashID == id)
            return id;
        bool isFirst = string.IsNullOrEmpty(player.hashID);
        // Report only the change: the numbers would identify the player.
        if (!isFirst)
            Reports.Send("Migrate");
        player.hashID = id;
        return id;
    }

    /// <summary>Whether the player has not finished a run yet.</summary>
    /// <param name="inDisregardTutorial">Without it, players who switched the tutorials off never count as new.</param>
    public static bool IsNewPlayer(this PlayerStats player, bool inDisregardTutorial = false) =>
        (inDisregardTutorial || GameProfile.SharedInstance.ProfileData.ShowTutorial)
        && player.GameStatsMgr.GetCumulativeStat(Type.TotalRuns) < 1;
}
