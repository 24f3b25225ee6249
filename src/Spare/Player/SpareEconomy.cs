namespace Zephyrine;

/// <summary>What else rewards, totems, scrolls and offer walls can be asked.</summary>
public static class SpareEconomy
{
    extension(RewardDataManager)
    {
        /// <summary>The extra reward when a reward counts several times.</summary>
        public static RewardData MultiplyReward(RewardData? reward, int multiplier)
        {
            KorvexAssert.Resource(
                reward is not null,
                "RewardDataManager.MultiplyReward(): The reward data is null!",
                KorvexAssert.Type.Always
            );
            return reward is null
                ? new()
                : new()
                {
                    Type = reward.Type,
                    SubValue = reward.SubValue,
                    Value = reward.Value * (multiplier - 1),
                };
        }

        /// <summary>
        /// Whether a second one of the reward is of use: amounts and chests can be given several times, but not things that are owned once.
        /// </summary>
        public static bool CanMultiplyReward(RewardData? reward) =>
            reward?.Type
                is < RewardType.Artifact
                    or > RewardType.Pet
                    or RewardType.Chest
                    or RewardType.MissionKey
                    or RewardType.ChallengeStar;

        /// <summary>Gives the content of a chest until the player has got it that many times; a single reward is given once more.</summary>
        /// <param name="currentItems">Gets what came out of the chest.</param>
        public static void AwardMultipliedRewards(
            PlayerStats player,
            RewardData? reward,
            List<RewardData> currentItems,
            bool hasMultipleRewards,
            int multiplyAmount,
            List<RewardData>? chestRewards
        )
        {
            if (chestRewards is not null && hasMultipleRewards)
                for (int i = 1; i < multiplyAmount; i++)
                    currentItems.AddRange(RewardDataManager.AwardRewards(chestRewards, player, "CombinedMultipleChestRewards"));
            else if (reward is not null)
                RewardDataManager.AwardRewards([reward], player, "ChestRewards");
        }

        /// <summary>Makes the reward the first pet that the player lacks; if he has all, it stays what it is.</summary>
        public static void DeterminePets(PlayerStats player, ref RewardData? reward)
        {
            if (
                PetManager.SharedInstance.GetAllDetachedPets().Find(pet => pet.PetId >= 0 && !player.IsPetAvailable(pet.PetId)) is
                { } missing
            )
                reward = new()
                {
                    Type = RewardType.Pet,
                    Value = missing.PetId,
                    Note = "解锁宠物",
                };
        }

        /// <summary>"500 Coins", "1 Gem" or "Shield Power"; empty for other rewards.</summary>
        public static string GetRewardTextFor(RewardType type, int amountOrId) =>
            type switch
            {
                RewardType.Coins or RewardType.Gems => new ContentPackData
                {
                    ContentType = type,
                    ContentValue = amountOrId,
                }.GetRewardString(inForFree: false),
                RewardType.Power => Strings.Say("{0} Power", PowerStore.PowerFromID(amountOrId)?.Title),
                _ => "",
            };

        public static string GetRewardIconFor(RewardType type, int amountOrId) =>
            type switch
            {
                RewardType.Coins => "powerup_coin_bonus",
                RewardType.Gems => "powerup_gem_bonus",
                RewardType.Power => PowerStore.PowerFromID(amountOrId)?.IconName ?? "",
                _ => "",
            };

        public static (RewardType Type, int Value) GetRewardForFTUEObjective(int objectiveId) =>
            ProgressRewards.GetPowerIDUnlockedByObjective(objectiveId) is var power and >= 0
                ? (RewardType.Power, power)
                : (RewardType.Unknown, -1);
    }

    extension(ContentPackData content)
    {
        /// <summary>The text for one reward of a pack.</summary>
        public string GetRewardString(bool inForFree)
        {
            var (value, sub) = (content.ContentValue, content.ContentSubValue);
            bool isOne = value == 1;
            (bool IsCounted, string Text, string? Thing) line = content.ContentType switch
            {
                RewardType.Coins => (true, isOne ? "Coin" : "Coins", null),
                RewardType.Gems => (true, isOne ? "Gem" : "Gems", null),
                RewardType.Artifact => (false, "Artifact: {0}", CollectablesManager.GetCollectable(value)?.Title),
                RewardType.Region => (false, "Map: {0}", RegionName(value)),
                RewardType.Character => (false, "Character: {0}", CharacterName(value)),
                RewardType.Attachment => (false, "Hat: {0}", AttachmentManager.GetCharacterAttachmentData(value)?.DisplayName),
                RewardType.Chest => (false, "Chest", null),
                RewardType.ArtifactRandom => (false, "Random Artifact", null),
                RewardType.Power => (false, "Power: {0}", PowerStore.PowerFromID(value)?.Title),
                RewardType.ArtifactUnique => (
                    false,
                    "Unique Artifact From Category: {0}",
                    CollectablesManager.GetCollectableCategory(value)?.DisplayName
                ),
                RewardType.TokenRegion => (true, "Map Token For {0}", RegionName(sub)),
                RewardType.TokenCharacter => (true, "Character Token For {0}", CharacterName(sub)),
                RewardType.TokenCharacterRandom => (true, isOne ? "Random Character Token" : "Random Character Tokens", null),
                RewardType.MissionKey => (true, isOne ? "Daily Quest Key" : "Daily Quest Keys", null),
                RewardType.Pet => (false, "Pet: {0}", PetManager.GetBundleInfoFromPetId(value)?.DisplayName),
                RewardType.Potion => (false, "{0}", $"{(EPotiontype)sub}({value})"),
                RewardType.Scroll or (>= RewardType.ChallengeStar and <= RewardType.Totem) => (false, "", null),
                _ => (false, "Unsupported Reward Type!", null),
            };
            string name = Strings.Say(line.Text, line.Thing);
            return (line.IsCounted, inForFree) switch
            {
                (true, true) => Strings.Say("{0} FREE {1}", value, name),
                (true, false) => $"{value} {name}",
                (false, true) => Strings.Say("FREE {0}", name),
                _ => name,
            };
        }
    }

    static string RegionName(int id) => ZPWorldInfo.RegionMgr.GetRegionDisplayNameByID(id, "") ?? "";

    static string? CharacterName(int id) => CharacterManager.GetCharacterDataByCharacterId(id)?.DisplayName;

    extension(DuplicateItemManager)
    {
        /// <summary>Whether the character costs real money.</summary>
        public static bool PurchasedCharacter(int characterId) =>
            CharacterManager.GetCharacterDataByCharacterId(characterId)?.BundleInfo.PurchaseCostType == CostType.RealMoney;

        /// <summary>Whether an older save still waits for the rewards of duplicates.</summary>
        public static bool IsDuplicatedItemRewardsPending => GameProfile.SharedInstance.ProfileData.PendingDuplicatedItemList.Count > 0;
    }

    extension(ScrollsManager)
    {
        public static bool CheckIfCharacterIsAvailableInScrollShop(int characterId) =>
            ScrollsManager.IsSold(RewardType.Character, characterId);
    }

    extension(DailyCollectablesManager)
    {
        /// <summary>Whether totems can earn this character now.</summary>
        public static bool CheckIfCharacterIsAvailableInDCMOrder(int characterId) =>
            DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: false)
            && TotemCharacter.GetOffered(GameProfile.GetActiveUserData()) is not null
            && ConfigData.Latest<DCCharacterRewardOrderConfigData>().CharacterPriorityOrder.Contains(characterId);
    }

    extension(OfferWallManager walls)
    {
        public List<WallConfigData> GetActiveOffers(OfferwallReward type) =>
            walls.GetActiveOffers().FindAll(wall => wall.OfferwallRewardType == type);

        /// <summary>The address of the first offer wall for this device; empty without one.</summary>
        public string GetUrlForActiveOfferWall() =>
            walls.GetActiveOffers().FirstOrDefault() is { } wall ? OfferWallManager.AddressOf(wall) : "";

        /// <summary>Forgets one payment, or all of them, so that the server may report them again.</summary>
        public void ClearProcessedList(string? id = null)
        {
            var paid = GameProfile.SharedInstance.ProfileData.ProcessedRevURewardUts;
            if (id is null)
                paid.Clear();
            else
                paid.Remove(id);
        }

        /// <summary>The removal of advertisements has no picture, so it cannot be shown among rewards.</summary>
        public bool IsPossibleToViewInRewardWidget(string productId) => productId != StorePurchases.AdRemovalProduct;
    }
}
