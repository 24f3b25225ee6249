namespace Zephyrine;

/// <summary>The text and the file by which the earlier edition kept its records.</summary>
public static class SpareOldRecords
{
    extension(OldEdition)
    {
        /// <summary>The player's records, as the earlier edition reads them.</summary>
        public static string GetRecordString()
        {
            var player = GameProfile.GetActiveUserData();
            var own = ZP1_RecordManager.Instance.Describe();
            var achievements = (own.GetValueOrDefault("achievements") as Dict ?? [])
                .Select(static entry =>
                    (object?)
                        new Dict
                        {
                            ["playerId"] = 1,
                            ["achievementId"] = entry.Key,
                            ["percentComplete"] = Stored.TextOf(entry.Value),
                            ["updated"] = false,
                        }
                )
                .ToList();
            var (count, day) = RecordManager.LastBackups;
            return Json.Write(
                new Dict
                {
                    ["uid"] = own["uid"],
                    ["dataVersion"] = own["dataVersion"],
                    ["Consume"] = player.dataMirationOldTotalConsume,
                    ["TodaybackupDataCount"] = count,
                    ["TodaybackupDate"] = day,
                    ["unlockRoles"] = own["unlockRoles"],
                    ["coinCount"] = own["coinCount"],
                    ["PlayerRecords"] = own["PlayerRecords"],
                    ["AchievementRecords"] = achievements,
                }
            );
        }

        /// <summary>Writes them to the place where that edition looks; false when they do not lie there.</summary>
        public static bool SaveOldRecords() =>
            KorvexFileSystem.WriteFile(OldEdition.FilePath, OldEdition.Encipher(OldEdition.GetRecordString()))
            == KorvexFileSystem.Status.Ok;
    }

    extension(RecordManager)
    {
        /// <summary>Puts the earlier edition's text in the place of the save that the server keeps.</summary>
        public static void SubmitOldRecords(bool showTip) =>
            NetRequest.Call(
                RecordManager.URL_SubmitSaveData,
                [("data", CGZipUtil.GZipCompressString(OldEdition.GetRecordString()))],
                _ =>
                {
                    if (showTip)
                        UISimpleMessageMgr.ShowMessage(Strings.Txt("DataBackupTip"));
                },
                checkSum: RecordManager.Platform + GameProfile.BuildVersion
            );
    }
}
