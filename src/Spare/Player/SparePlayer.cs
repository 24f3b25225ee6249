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
        /// <summary>The character itself, whatever it wears.</summary>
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

        /// <summary>The one after the current outfit, around the whole list.</summary>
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

        /// <summary>Puts a save that is given as text into the place of the one on the disk.</summary>
        public void UpdateJsonString(string updatedJson)
        {
            if (Json.Read(updatedJson) is Dict wrapper && SaveLoad.Load(wrapper) && wrapper[SaveLoad.DataDictKey] is Dict data)
                profile.Keeper?.Write(data);
        }

        /// <summary>The same, and the game goes on from there.</summary>
        public void UpdateDeserializeJsonString(string updatedJson)
        {
            profile.UpdateJsonString(updatedJson);
            profile.DeserializeEncryptedData();
        }

        /// <summary>Goes on from what is on the disk.</summary>
        public void DeserializeEncryptedData() => profile.LogIn(profile.Account);
    }

    extension(GameProfile)
    {
        /// <summary>Takes an objective for completed, however far the player has come.</summary>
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
        /// <summary>Analytics has not heard of this purchase yet.</summary>
        public void AddProductToPendingListForTelemetry(string productId)
        {
            if (!profile.ContainsInProductListForTelemetry(productId))
                profile.ProductsAwaitingConfirmation_Telemetry.Add(productId);
        }

        public void RemoveProductFromPendingListForTelemetry(string productId) =>
            profile.ProductsAwaitingConfirmation_Telemetry.Remove(productId);

        /// <summary>Whether analytics has yet to hear of the purchase.</summary>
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
        /// <summary>The player's place.</summary>
        public static int CurrentUserRank => LocalLeaderboard.ReorderItems().Find(row => row.IsPlayer).Rank;
    }

    extension(PlayerStats player)
    {
        public void GetNumCollectablesFound(out int total, out int numTypes) =>
            (total, numTypes) = (player.CollectablesFound.Sum(f => f.NumFound), player.CollectablesFound.Count);

        /// <summary>Without those of a season.</summary>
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

        /// <summary>There is nothing left in the product that the player could get.</summary>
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
