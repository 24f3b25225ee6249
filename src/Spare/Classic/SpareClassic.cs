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

        /// <summary>Shows or hides all meshes of the thing.</summary>
        public void SetVisibility(bool visible)
        {
            foreach (var part in mover.Object.AllBelow<MeshRenderer>(inactive: true))
                part.IsEnabled = visible;
        }

        /// <summary>The box around the thing's first mesh; only its place if it has none.</summary>
        public (Vector3 Low, Vector3 High) GetWorldSpaceBounds()
        {
            if (mover.Object.Below<MeshRenderer>() is not { Mesh: { } mesh } part)
                return (mover.Position, mover.Position);
            var corners = part.Corners(mesh);
            return (
                corners.Aggregate(Vector3.Min) * ZP1_MovingObject.UnitsPerMetre,
                corners.Aggregate(Vector3.Max) * ZP1_MovingObject.UnitsPerMetre
            );
        }

        public bool DoesSphereIntersectBoundingBox(Vector3 point, float radius)
        {
            var (low, high) = mover.GetWorldSpaceBounds();
            return Vector3.DistanceSquared(point, Vector3.Clamp(point, low, high)) <= radius * radius;
        }

        public void SetMaxVelocityTotal(float speed) => mover.MaxVelocityMagnitudeTotal = speed;

        public void SetMaxVelocityX(float speed) => mover.MaxVelocityMagnitudeX = speed;

        public void SetMaxVelocityY(float speed) => mover.MaxVelocityMagnitudeY = speed;

        public void SetMaxVelocityZ(float speed) => mover.MaxVelocityMagnitudeZ = speed;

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
        public ZP1_PathElement? GetPathBackward(PathDirection origin) => tile.GetPath(origin);

        public bool CanPathExtendOnSide(PathDirection side) => tile.Type.IsOpen(side);

        /// <summary>Whether a tile of that type may follow on that side.</summary>
        public bool WillPieceTypeConnectOnSide(PathType type, PathDirection side) => PathShapes.CanFollow(type, tile.Type, side);

        public bool DoesSidePathHaveObstacles() => PathShapes.Sides.Any(side => tile.GetPath(side) is { HasObstacles: true });

        public bool SideHasCoins(PathDirection side) => tile.GetPath(side) is { HasCoins: true };

        public bool DoesSidePathhaveCoins() => PathShapes.Sides.Any(tile.SideHasCoins);

        public bool IsPointOverTurnArea(Vector2 point, float radius) => tile.Type.IsTurn() && PathSearch.Holds(tile.Middle, radius, point);
    }

    extension(ZP1_PathElement)
    {
        /// <summary>Loads the model of each tile that the road may have, so that none has to be fetched during a run.</summary>
        public static void WarmResources()
        {
            KorvexLog.Log(LogChannel, "WARMING START");
            int count = (
                from type in Enum.GetValues<PathType>()
                from level in Enum.GetValues<PathLevel>()
                from model in PathShapes.Models(type, level)
                where ClassicPools.Template(model) is not null
                select model
            ).Count();
            KorvexLog.Log(LogChannel, "WARMING DONE: {0}", count);
        }
    }

    extension(ZP1_BasePanel panel)
    {
        /// <summary>Comes once more, and still leads back to the same panel as before.</summary>
        public void SlideInDontClearReturn() => panel.SlideIn(panel.ReturnToPanel);

        /// <summary>Shows the panel's content; the panel itself goes on in any case.</summary>
        public void ShowPanel() => panel.Content.Active = true;

        public void HidePanel() => panel.Content.Active = false;

        /// <summary>Fades the panel out, but leaves it where it is.</summary>
        public void FadeOut(float delay, float duration) => panel.Fade(1, 0, delay, duration);

        /// <summary>Lays a colour over all pictures, and lets it change into another one.</summary>
        public void FadeInAfterDelay(Color startColor, Color endColor, float delay, float duration)
        {
            var pictures = panel.Object.AllBelow<Picture>(inactive: true);
            Tween.To(panel, 0, 1, duration, share => pictures.ForEach(p => p.Tint = Color.Lerp(startColor, endColor, share))).After(delay);
        }
    }

    extension(ZP1_AudioManager sounds)
    {
        /// <summary>Silence, also for the main game.</summary>
        public void ResetVolume() => (sounds.SoundVolume, sounds.MusicVolume) = (0, 0);

        /// <summary>Silent until another piece begins.</summary>
        public void StopMusic() => sounds.PauseMusic();
    }

    extension(AwardUI)
    {
        /// <summary>Shows a gift. Kinds that are no gift show nothing.</summary>
        public static void ShowAward(AwardItemType gift, int count)
        {
            if (gift == AwardItemType.kAwardItemCoin)
                AwardUI.ShowAward(NVX_CostType.Coin, count);
            // Gifts are called as the store calls them.
            else if (Enum.TryParse(gift.ToString().Replace("kAward", "kStore"), out StoreItemType item))
                AwardUI.Show(ClassicWares.LookOf(item), count);
        }
    }

    extension(ZP1_RecordManager records)
    {
        /// <summary>A flag of the player's records; 0 if there is none of that number.</summary>
        public int GetRecordFlagValue(RecordFlagType flag) => records.Player.flags.ElementAtOrDefault((int)flag);

        /// <summary>The change is kept when the records are next saved.</summary>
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
                records.GetItem(thing, 1);
            if (gift == AwardItemType.kAwardItemCoin)
                RewardDataManager.AwardRewards(
                    [new() { Type = RewardType.Coins, Value = amount }],
                    GameProfile.GetActiveUserData(),
                    nameof(NVX_Reason.VIDEO_LOOK)
                );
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
