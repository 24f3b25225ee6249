/*
 * Builds the analytics events for a run's start, deaths and end, and hands them to Reports.Send.
 * It keeps no state: each call reads the stage, the tally and the active player as they are at
 * that moment, so it must come while they still describe the run in question. Start and end each
 * send two events, one of their own and a "PlayMode" one that shares its type, region and
 * character keys. The challenge event is separate and reads the player's stored progress instead
 * of the tally.
 */
namespace Zephyrine;

/// <summary>Tells how runs begin and end.</summary>
static class RunReports
{
    /// <summary>The publisher's number for this kind of game.</summary>
    const string EndlessRun = "2";

    /// <summary>
    /// The region of the run. In a challenge it is not the one that the player has chosen, so it is taken from the stage.
    /// </summary>
    static string? RegionOf(ZPGameRunner game) => ZPWorldInfo.RegionMgr.GetRegionNameByID(game.Stage.GameRegionID, "None");

    /// <summary>
    /// Falls back to the default character's ID when no running character is set, so the reports
    /// carry a number either way.
    /// </summary>
    static int Character => CharacterManager.RunningCharacterData?.CharacterId ?? CharacterManager.DefaultCharacterID;

    public static void SendStart(ZPGameRunner game)
    {
        Reports.Send(
            "StartOfRun",
            ("CharacterId", Character),
            ("Region", RegionOf(game)),
            ("NetworkStatus", KorvexNetworkHelper.CheckNetworkStatus().ToString())
        );
        // Opens the "PlayMode" pair with status "1" and no duration; SendEnd closes it with "2" or
        // "3" under the same key names.
        Reports.Send(
            "PlayMode",
            ("status", "1"),
            ("type", EndlessRun),
            ("duration", 0),
            ("failReason", "0"),
            ("regionId", game.Stage.GameRegionID),
            ("characterId", Character)
        );
    }

    /// <summary>
    /// The figures are the run's totals so far, and resurrections are among them because a run can
    /// go on after a death.
    /// </summary>
    public static void SendDeath(ZPGameRunner game)
    {
        var stats = game.Tally.Stats;
        // Both are null without a runner or a current piece, and the earlier one also when nothing
        // precedes the piece; the fields below then become empty strings, so the event keeps its
        // keys.
        var (piece, before) = (game.Stage.TheRunner?.CurrentTrackPiece, game.Stage.TheRunner?.CurrentTrackPiece?.PreviousTrackPiece);
        Reports.Send(
            "RunnerDeath",
            ("Dist", (int)stats.DistanceTraveled),
            ("Resurrections", stats.ResurrectsThisRun),
            ("Duration", (int)stats.TimeInRun),
            ("TrackID", piece?.Definition.ID.ToString() ?? ""),
            ("Definition", piece?.Definition.DisplayName ?? ""),
            ("Variation", piece?.Variation.PieceName ?? ""),
            ("P_TrackID", before?.Definition.ID.ToString() ?? ""),
            ("P_Definition", before?.Definition.DisplayName ?? ""),
            ("P_Variation", before?.Variation.PieceName ?? "")
        );
    }

    /// <param name="quits">The player gave the run up, and what it brought.</param>
    public static void SendEnd(ZPGameRunner game, bool quits)
    {
        var (stats, player) = (game.Tally.Stats, GameProfile.GetActiveUserData());
        // Hat and pet come from the player's active character, whereas the name and ID sent below
        // come from the running one.
        var (wearer, pace) = (player.GetActiveCharacter(), PictureRate.Instance);
        string cause = (game.Stage.TheRunner?.Dangers.DeathType ?? DeathTypes.None).ToString();
        string? controls = ExtraControls.Current.Name;
        // The name has two parts: with no extra controls a finished run sends "EndOfRun", and with
        // named ones a run given up sends "HarmonyControlsQuitRun".
        Reports.Send(
            (controls is null ? "" : "HarmonyControls") + (quits ? "QuitRun" : "EndOfRun"),
            ("Map", RegionOf(game)),
            ("Dist", (int)stats.DistanceTraveled),
            ("Cause", cause),
            ("DSI", Currencies.DaysSinceInstall),
            ("RunnerName", CharacterManager.RunningCharacterData?.Label ?? "None"),
            ("RAM", $"{KorvexSystemUtilities.GetHardwareMemorySize()} MB"),
            ("RunType", game.Challenge.Played is null ? " " : "GlobalChallenge"),
            ("HatSelected", wearer?.GetAttachmentData(CharacterAttachmentLocation.Head)?.DisplayName),
            ("PetSelected", wearer?.GetPetData(CharacterAttachmentLocation.Root)?.DisplayName),
            ("MinFPS", $"{(int)pace.MinFPS}"),
            ("MaxFPS", $"{(int)pace.MaxFPS}"),
            ("ControlsType", controls),
            ("PerkName1", PotionsManager.Instance.GetLastUsedPotionInSlot(PotionEquipType.Primary)),
            ("PerkName2", PotionsManager.Instance.GetLastUsedPotionInSlot(PotionEquipType.Secondary))
        );
        // A run given up sends status "3" with failReason "2", any other end "2" with "4". The
        // best score is filled in only when this run set it, else it is null.
        Reports.Send(
            "PlayMode",
            ("status", quits ? "3" : "2"),
            ("type", EndlessRun),
            ("duration", (int)stats.TimeInRun),
            ("failReason", quits ? "2" : "4"),
            ("regionId", game.Stage.GameRegionID),
            ("characterId", Character),
            ("score", stats.Score),
            ("longDistance", (int)stats.DistanceTraveled),
            ("coinCountTotal", stats.CoinCountTotal),
            ("gemCountTotal", stats.GemCountTotal),
            ("scrollCountTotal", stats.ScrollCountTotal),
            ("bestHighScore", stats.NewHighScore ? stats.BestHighScore : null),
            ("deathType", cause),
            ("scoreMultiplier", stats.ScoreMultiplier),
            ("resurrectsUseGems", stats.ResurrectsUseGemsThisRun),
            ("resurrectsVideoAd", stats.ResurrectsVideoAdThisRun)
        );
    }

    /// <summary>How far the region's challenge has come with a run that counts for it.</summary>
    public static void SendChallenge(RunChallenge run)
    {
        // StatTotal is the stored progress, so it includes this run only after
        // RunChallenge.Credit. With 500 stored and a run worth 300, it is then 800, or still 500
        // where single runs count.
        if (run.Played is { } challenge)
            Reports.Send(
                "GlobalChallengeEndOfRun",
                [
                    (
                        "StatTotal",
                        GameProfile.GetActiveUserData().RegionChallengePlayerDataMgr.GetRegionChallengeEarnedStatValue(challenge.ID)
                    ),
                    ("StatType", challenge.StatType.ToString()),
                    ("GCID", challenge.ID),
                    .. challenge.Describe(),
                ]
            );
    }
}
