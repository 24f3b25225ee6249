using static Zephyrine.StoreItemType;

namespace Zephyrine;

/// <summary>Gifts of the classic game.</summary>
public enum AwardItemType
{
    none,
    kAwardItemPlayerChina,
    kAwardItemAngelWings,
    kAwardItemHeadStart,
    kAwardItemHeadStartMega,
    kAwardItemCoin,
    kAwardItemPermaWings,
    kAwardItemPlayerConquistador,
    kAwardItemPlayerFootball,
    kAwardItemPlayerGirl,
    kAwardItemPlayerIndi,
    kAwardItemPlayerBigB,
}

/// <summary>What else the classic game's records can tell and take, and the text by which the earlier edition kept them.</summary>
public static class SpareOldRecords
{
    const string AwardUrl = "/oneaward/getaward",
        LoginUrl = "/oneaward/login";

    extension(ZP1_RecordManager records)
    {
        /// <summary>Levels that the store of the earlier edition had room for.</summary>
        public static int GetStoreItemMaxLevel(StoreItemType item) =>
            item switch
            {
                kStoreItemVacuum or kStoreItemInvincibility or kStoreItemCoinBonus or kStoreItemBoost => 8,
                kStoreItemCoinValue or (>= kStoreItemPowerup6 and <= kStoreItemPowerup10) => 5,
                _ => 0,
            };

        /// <summary>Gives one of a thing, or an amount of the main game's coins; other gifts are none.</summary>
        public void GetAward(AwardItemType gift, int amount)
        {
            StoreItemType? item = gift switch
            {
                AwardItemType.kAwardItemPlayerChina => kStoreItemPlayerChina,
                AwardItemType.kAwardItemAngelWings => kStoreItemAngelWings,
                AwardItemType.kAwardItemHeadStart => kStoreItemHeadStart,
                AwardItemType.kAwardItemHeadStartMega => kStoreItemHeadStartMega,
                _ => null,
            };
            if (item is { } thing)
                records.Player.storeItemLevel[(int)thing]++;
            if (gift == AwardItemType.kAwardItemCoin)
                RewardDataManager.AwardRewards(
                    [new() { Type = RewardType.Coins, Value = amount }],
                    GameProfile.GetActiveUserData(),
                    nameof(NVX_Reason.VIDEO_LOOK)
                );
            records.SaveRecords();
        }

        /// <summary>Tells the server how many gifts the player has had. It has no more to say than that it heard.</summary>
        public static void AskForAward(int awardCount) =>
            NetRequest.Call(AwardUrl, [("awardcount", awardCount.ToString())], static _ => { });

        /// <summary>Tells the server that the player is here on this one of his first days.</summary>
        public static void TellOfLogin() => NetRequest.Call(LoginUrl, [], static _ => { });

        public static void DeletePlaceholderFile() => KorvexFileSystem.DeleteFile(ZP1_RecordManager.PlaceholderPath);
    }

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

    extension(ClassicInterface)
    {
        /// <summary>Lets the player change a text before he sends it to his followers. There is nobody to send it to.</summary>
        public static void ShowTwitter(string message) =>
            WorldInfo.UISystemController?.Show<UIInputDialogWidget>(
                dialog =>
                    dialog.Show(
                        new UIInputDialogWidget.UIInputDialogConfiguration
                        {
                            Text = message,
                            LeftButtonText = "Cancel",
                            RightButtonText = "Tweet!",
                            IsInputArea = true,
                        }
                    ),
                DialogTurn.Now
            );
    }
}
