namespace Zephyrine;

/// <summary>What a player's save, characters and purchases can tell beyond what the game asks.</summary>
public static class SparePlayer
{
    /// <summary>How a purchase for money can end.</summary>
    public enum IAPEventType
    {
        Purchase,
        Cancel,
        Failure,
    }

    extension(CharacterData character)
    {
        /// <summary>The number of the character who wears the outfit, or of the character itself.</summary>
        public int BaseID => character.IsOutfit ? character.ParentID : character.CharacterId;
    }

    extension(CharacterManager)
    {
        public static CharacterData? GetCharacterDataByProductId(string product) =>
            CharacterManager.GetCharacterDataList().FirstOrDefault(c => c.ProductId == product);
    }

    extension(Costumes costumes)
    {
        /// <summary>How many outfits of a character the player could take now.</summary>
        public int GetNumUnpurchasedCharacterCostumes(CharacterData character, PlayerStats player) =>
            character.IsOutfit
                ? 0
                : costumes
                    .GetCharacterCostumeIDs(character.CharacterId)
                    .Select(CharacterManager.GetCharacterDataByCharacterId)
                    .Count(c =>
                        c is { IsOutfit: true }
                        && !player.IsCharacterPurchased(c.CharacterId)
                        && (c.IsLimited || player.CanAffordCharacter(c))
                    );

        public bool CharacterHasCostumes(int id) => costumes.GetCharacterCostumeIDs(costumes.GetCostumeRootID(id)).Count > 0;

        /// <summary>The outfit after the current one; after the last comes the first.</summary>
        public int GetNextCharacterCostume(int characterId, bool inSetAsCurrent)
        {
            List<int> outfits = [.. costumes.GetCharacterCostumeIDs(characterId)];
            if (outfits.Count == 0)
                return characterId;
            int next = outfits[(outfits.IndexOf(costumes.GetCurrentCharacterCostume(characterId)) + 1) % outfits.Count];
            if (inSetAsCurrent)
                costumes.SetCurrentCharacterCostume(characterId, next);
            return next;
        }
    }

    extension(GameProfile profile)
    {
        /// <summary>Takes all players of this device back to the start.</summary>
        public void Reset()
        {
            foreach (var player in profile.ProfileData.Players)
                player.Reset();
            profile.ProfileData.MerchandiseNewItemDate = profile.ProfileData.FacebookAlertLastVisitedDateTime =
                KorvexDateTimeHelper.KorvexMinDateTime;
        }

        public bool DidSeeGCTutorial => profile.ProfileData.HasSeenGCTutorial;

        public void VisitedFacebookAlert()
        {
            (profile.ProfileData.NoOfGamesPlayedSinceReset, profile.ProfileData.FacebookAlertLastVisitedDateTime) = (0, Time.UtcNow);
            ZPPersistentData.Instance.SetPendingSerialize();
        }

        /// <summary>Replaces the save on the disk by one that is given as text.</summary>
        public void UpdateJsonString(string updatedJson)
        {
            if (Json.Read(updatedJson) is Dict wrapper && SaveLoad.Load(wrapper) && wrapper[SaveLoad.DataDictKey] is Dict data)
                profile.Keeper?.Write(data);
        }

        /// <summary>The same, and the game goes on with the new save.</summary>
        public void UpdateDeserializeJsonString(string updatedJson)
        {
            profile.UpdateJsonString(updatedJson);
            profile.DeserializeEncryptedData();
        }

        /// <summary>Loads the save on the disk again.</summary>
        public void DeserializeEncryptedData() => profile.LogIn(profile.Account);
    }

    extension(GameProfile)
    {
        /// <summary>Completes an objective, however far the player has come.</summary>
        public static void SetLocalObjectiveAsEarned(PlayerStats inPlayerStats, ObjectiveProtoData inLocalObjective)
        {
            inLocalObjective.StatValue = inLocalObjective.EarnedStatValue;
            if (!inPlayerStats.objectivesEarned.Contains(inLocalObjective.ID))
                inPlayerStats.objectivesEarned.Add(inLocalObjective.ID);
            inPlayerStats.objectivesActive.Remove(inLocalObjective);
        }

        /// <summary>Metres.</summary>
        public static float GetHeadStart() => GameProfile.GetStatValue(StatType.HeadStart, 0);
    }

    extension(GameProfileData profile)
    {
        /// <summary>Marks a purchase as not yet reported to analytics.</summary>
        public void AddProductToPendingListForTelemetry(string productId)
        {
            if (!profile.ContainsInProductListForTelemetry(productId))
                profile.ProductsAwaitingConfirmation_Telemetry.Add(productId);
        }

        public void RemoveProductFromPendingListForTelemetry(string productId) =>
            profile.ProductsAwaitingConfirmation_Telemetry.Remove(productId);

        /// <summary>Whether a purchase has not been reported to analytics yet.</summary>
        public bool ContainsInProductListForTelemetry(string productId) =>
            profile.ProductsAwaitingConfirmation_Telemetry.Contains(productId);
    }

    extension(IAPEventTrackingInfo events)
    {
        public int PurchaseCount => events.Purchases.EventCount;
        public int CancelCount => events.Cancels.EventCount;
        public int FailureCount => events.Failures.EventCount;

        /// <summary>-1 before the first.</summary>
        public int SecondsSinceLastPurchase => events.Purchases.SecondsSinceLastEvent;
        public int SecondsSinceLastCancel => events.Cancels.SecondsSinceLastEvent;
        public int SecondsSinceLastFailure => events.Failures.SecondsSinceLastEvent;

        /// <param name="amount">What was paid; only purchases count it.</param>
        public void RecordIAPEvent(IAPEventType type, int amount)
        {
            if (type == IAPEventType.Purchase)
                events.RecordIAPPurchase(amount);
            else if (type == IAPEventType.Cancel)
                events.RecordIAPCancel();
            else if (type == IAPEventType.Failure)
                events.RecordIAPFailure();
        }
    }

    extension(LocalLeaderboard)
    {
        /// <summary>The player's place on the leaderboard.</summary>
        public static int CurrentUserRank => LocalLeaderboard.ReorderItems().Find(row => row.IsPlayer).Rank;
    }

    extension(PlayerStats player)
    {
        public void GetNumCollectablesFound(out int total, out int numTypes) =>
            (total, numTypes) = (player.CollectablesFound.Sum(f => f.NumFound), player.CollectablesFound.Count);

        /// <summary>Things that the player found, without those of a season.</summary>
        public void GetNumNormalCollectablesFound(out int total, out int numTypes)
        {
            var normal = player.CollectablesFound.FindAll(f =>
                CollectablesManager.GetCollectable(f.CollectableId) is { } c
                && CollectablesManager.GetCollectableCategory(c.CategoryId) is { IsSeasonalCategory: false }
            );
            (total, numTypes) = (normal.Sum(f => f.NumFound), normal.Count);
        }

        public int GetSkinIdOfCharacter(int characterId) => player.GetPlayableCharacter(characterId)?.CurrSkinId ?? 0;

        public bool HasActiveObjectiveOfType(ObjectiveType objType) => player.objectivesActive.Exists(o => o.ObjType == objType);

        /// <summary>Whether the player owns everything that the product contains.</summary>
        public bool IsOwnedByPlayer(ProductData? product) =>
            product switch
            {
                null => true,
                { ProductId: StorePurchases.CoinDoublerProduct } => ArtifactStore.GetArtifactProtoDataFromStatType(StatType.CoinMultiplier)
                    is not { } doubler
                    || player.IsArtifactPurchased(doubler.id),
                { ProductId: StorePurchases.AdRemovalProduct } => player.IsAdRemovalPurchased(),
                { ProductType: DealProductType.ContentPack or DealProductType.Character } => product.Contents.TrueForAll(content =>
                    content.IsAlreadyRewarded(player)
                ),
                _ => true,
            };
    }

    extension<TInfo>(StoreItemData<TInfo> item)
        where TInfo : KorvexAssetBundleInfo, new()
    {
        public bool IsDownloadable => item.BundleInfo.BundleLocation == AssetBundleLocation.Downloadable;
    }

    extension(TutorialCompletionData lessons)
    {
        public void RemoveTutorialCompleted(ZPGameRunnerGameplay kind) => lessons.ZoneTutorialsCompleted.Remove((int)kind);
    }

    extension(RegionTutorialCompletionData lessons)
    {
        public bool HasCompletedTutorial(int zoneId) => lessons.ZoneTutorialsCompleted.Contains(zoneId);

        /// <summary>False for a number that no zone has.</summary>
        public bool AddCompletedZoneId(int zoneId)
        {
            if (zoneId >= 0 && !lessons.HasCompletedTutorial(zoneId))
                lessons.ZoneTutorialsCompleted.Add(zoneId);
            return zoneId >= 0;
        }

        public void RemoveCompletedZoneId(int zoneId) => lessons.ZoneTutorialsCompleted.Remove(zoneId);
    }
}
