/*
 * Sends reports on a run's start, on a death and on its end. Figures are read from the tally, the
 * stage and the profile at the moment of the call, so the tally must still hold the run in
 * question. SendEnd also renews the player's metrics through LogRank.
 */
namespace Zephyrine;

/// <summary>Tells how runs begin and end.</summary>
static class RunReports
{
    static string Region => ZPWorldInfo.RegionMgr.GetActiveRegionName();

    public static void SendStart() => Reports.Send("StartOfRun", ("CharacterId", CharacterManager.RunningCharacterData?.CharacterId), ("Region", Region),
        ("NetworkStatus", KorvexNetworkHelper.CheckNetworkStatus().ToString()));

    public static void SendDeath(ZPGameRunner game)
    {
        var stats = game.Tally.Stats;
        // Without a runner both are null, and on a piece with none before it only the second is;
        // the fields of a missing piece go out as empty text.
        var (piece, before) = (game.Stage.TheRunner?.CurrentTrackPiece, game.Stage.TheRunner?.CurrentTrackPiece?.PreviousTrackPiece);
        // The casts cut off fractions: a distance of 812.9 is reported as 812.
        Reports.Send("RunnerDeath", ("Dist", (int)stats.DistanceTraveled), ("Resurrections", stats.ResurrectsThisRun), ("Duration", (int)stats.TimeInRun),
            ("TrackID", piece?.Definition.ID.ToString() ?? ""), ("Definition", piece?.Definition.DisplayName ?? ""), ("Variation", piece?.Variation.PieceName ?? ""),
            ("P_TrackID", before?.Definition.ID.ToString() ?? ""), ("P_Definition", before?.Definition.DisplayName ?? ""), ("P_Variation", before?.Variation.PieceName ?? ""));
    }

    /// <param name="quits">The player gave the run up, and what it brought.</param>
    public static void SendEnd(ZPGameRunner game, bool quits)
    {
        var (stats, player) = (game.Tally.Stats, GameProfile.GetActiveUserData());
        // Hat and pet are looked up from the profile's active character, the name from the running
        // one.
        var wearer = player.GetActiveCharacter();
        // Both event names carry the same fields. A missing wearer leads to a lookup with
        // InvalidId, and a lookup that finds nothing gives empty text.
        Reports.Send(quits ? "QuitRun" : "EndOfRun", ("Map", Region), ("Dist", (int)stats.DistanceTraveled), ("Cause", (game.Stage.TheRunner?.Dangers.DeathType ?? DeathTypes.None).ToString()),
            ("DSI", Currencies.DaysSinceInstall), ("RunnerName", CharacterManager.RunningCharacterData?.Label ?? "None"), ("RAM", $"{KorvexSystemUtilities.GetHardwareMemorySize()} MB"), ("RunType", game.Challenge.Played is null ? " " : "GlobalChallenge"),
            ("HatSelected", AttachmentManager.GetCharacterAttachmentData(wearer?.GetCurrentAttachmentId(CharacterAttachmentLocation.Head) ?? CharacterAttachmentData.InvalidId)?.DisplayName ?? ""),
            ("PetSelected", PetManager.GetCharacterPetData(wearer?.GetCurrentPetId(CharacterAttachmentLocation.Root) ?? CharacterPetData.InvalidId)?.DisplayName ?? ""));
        // Comes after the report, which is therefore sent before these metrics are renewed.
        player.LogRank();
    }

    /// <summary>What is true of the player since his last run.</summary>
    public static void LogRank(this PlayerStats player)
    {
        Reports.SetMetric("Rank", player.GetCurrentRank());
        Reports.SetMetric("LifetimeRuns", player.GameStatsMgr.GetCumulativeStat(GameStatsManager.Stats.Type.TotalRuns));
    }
}
