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

/// <summary>What levels and tools may ask of the classic game's road, things and records beyond what its runs need.</summary>
public static class SpareClassic
{
    const string LogChannel = "Classic";

    extension(ZP1_MovingObject mover)
    {
        public void SetX(float x) => mover.Position = mover.Position with { X = x };

        public void SetZ(float z) => mover.Position = mover.Position with { Z = z };

        public void SetLocalX(float x) =>
            mover.Object.LocalPosition = mover.Object.LocalPosition with { X = x / ZP1_MovingObject.UnitsPerMetre };

        public void SetLocalY(float y) =>
            mover.Object.LocalPosition = mover.Object.LocalPosition with { Y = y / ZP1_MovingObject.UnitsPerMetre };

        public void SetLocalZ(float z) =>
            mover.Object.LocalPosition = mover.Object.LocalPosition with { Z = z / ZP1_MovingObject.UnitsPerMetre };

        public void SetMaxVelocityUnlimited() =>
            (mover.MaxVelocityMagnitudeTotal, mover.MaxVelocityMagnitudeX, mover.MaxVelocityMagnitudeY, mover.MaxVelocityMagnitudeZ) = (
                ZP1_MovingObject.Unlimited,
                ZP1_MovingObject.Unlimited,
                ZP1_MovingObject.Unlimited,
                ZP1_MovingObject.Unlimited
            );
    }

    extension(ZP1_PathElement tile)
    {
        public bool DoesSidePathHaveObstacles() => PathShapes.Sides.Any(side => tile.GetPath(side) is { HasObstacles: true });

        public bool SideHasCoins(PathDirection side) => tile.GetPath(side) is { HasCoins: true };

        public bool DoesSidePathhaveCoins() => PathShapes.Sides.Any(tile.SideHasCoins);

        public bool IsPointOverTurnArea(Vector2 point, float radius) => tile.Type.IsTurn() && PathSearch.Holds(tile.Middle, radius, point);
    }

    extension(ZP1_RecordManager records)
    {
        /// <summary>0 for a flag that there is not.</summary>
        public int GetRecordFlagValue(RecordFlagType flag) => records.Player.flags.ElementAtOrDefault((int)flag);

        /// <summary>It lasts from the next saving of the records on.</summary>
        public void SetRecordFlagValue(RecordFlagType flag, int value)
        {
            if ((int)flag >= 0 && (int)flag < records.Player.flags.Count)
                records.Player.flags[(int)flag] = value;
        }

        public bool HasPlayerUpgradeAnything() => records.Player.storeItemLevel.Exists(static level => level > 0);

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

        public static void DeletePlaceholderFile() => KorvexFileSystem.DeleteFile(ZP1_RecordManager.PlaceholderPath);
    }

    extension(ZP1_RecordManager)
    {
        /// <summary>Deletes the records that the player has brought along from the earlier edition.</summary>
        public static void RemoveAllProgress()
        {
            KorvexFileSystem.DeleteFile(OldEdition.FilePath);
            KorvexLog.Log(LogChannel, "PROGRESS REMOVED");
        }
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
