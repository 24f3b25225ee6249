namespace Zephyrine;

/// <summary>Powers made without the shipped list, and questions to potions that no screen asks.</summary>
public static class SpareItems
{
    const string Swift = "storeItemBoost@2x",
        Lasting = "storeItemVacuum@2x";
    const int Price = 1000;

    /// <summary>For each kind of power, what it is unless the configuration says otherwise.</summary>
    static readonly Dictionary<string, (string Title, string Icon, double Value)> _plain = new()
    {
        ["InstaBoltPower"] = ("Instant Bolt", Swift, 500),
        ["InstaBoostPower"] = ("Instant Boost", Swift, 500),
        ["InstaCoinBonus"] = ("Coin Bonus", Swift, 500),
        ["InstaGemBonus"] = ("Gem Bonus", Swift, 500),
        ["InstaMagnetPower"] = ("Instant Magnet", Lasting, 5),
        ["InstaScoreBonus"] = ("Score Bonus", Swift, 500),
        ["InstaShieldPower"] = ("Shield", Lasting, 5),
    };

    extension(PowerStore)
    {
        /// <summary>A new power of a kind; null for any other name.</summary>
        public static BasePower? PowerFromPowerString(string powerType) =>
            !_plain.TryGetValue(powerType, out var plain)
                ? null
                : new()
                {
                    Type = powerType,
                    Title = plain.Title,
                    IconName = plain.Icon,
                    Duration = plain.Value,
                    Cost = Price,
                };

        /// <summary>The same, found by the item that the power gives.</summary>
        public static BasePower? PowerFromPowerType(BonusItemType type) =>
            _plain.Keys.Select(PowerStore.PowerFromPowerString).FirstOrDefault(power => power!.GetBonusItemTypeForPower() == type);
    }

    extension(PotionsManager)
    {
        /// <summary>The potion that a product of the store brings.</summary>
        public static EPotiontype GetPotionTypeFromStoreInfo(StoreItemInfo? item) =>
            item?.GetContents() is [var first, ..] ? (EPotiontype)first.ContentSubValue : EPotiontype.None;

        public static string GetPotionDescriptionFromStoreInfo(StoreItemInfo? item) =>
            PotionsManager.GetPotionTypeFromStoreInfo(item) is not EPotiontype.None and var type
                ? PotionsManager.GetPotionSetDataForPotionType(type)?._PotionDescription ?? ""
                : "";

        public static bool IsPrimaryPotionType(EPotiontype type) => IsAt(PotionEquipType.Primary, type);

        public static bool IsSecondaryPotionType(EPotiontype type) => IsAt(PotionEquipType.Secondary, type);
    }

    extension(PickupPrefabManager pickups)
    {
        /// <summary>Gives a kind another look, from the next <see cref="PickupPrefabManager.Initialize"/> on; false when nothing changed.</summary>
        public bool UpdatePoolItem(BonusItemType type, string name)
        {
            if (
                name.Length == 0
                || Resources.Load<SceneObject>("Prefabs/Pickups/" + name) is not { } prefab
                || pickups.Pickups.Find(p => p.BonusItem == type) is not { } item
                || item.Prefab == prefab
            )
                return false;
            item.Prefab = prefab;
            return true;
        }
    }

    extension(PotionsManager potions)
    {
        public bool IsPotionActivated(EPotiontype type) => type != EPotiontype.None && type == potions.ActivePotionType;
    }

    static bool IsAt(PotionEquipType slot, EPotiontype type) =>
        GameProfile.GetActiveUserData().GetPotionDataForEquipType(slot) is { } stack && stack.ptype == type;
}
