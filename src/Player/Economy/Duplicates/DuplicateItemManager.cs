namespace Zephyrine;

/// <summary>What a player gets for a thing that he has already: the configuration names something for it, and otherwise it is some coins.</summary>
public static class DuplicateItemManager
{
    /// <summary>Nobody needs a second one of this kind.</summary>
    public static bool IsUnique(RewardType type) =>
        type
            is RewardType.Artifact
                or RewardType.Region
                or RewardType.Character
                or RewardType.Attachment
                or RewardType.Power
                or RewardType.Pet;

    /// <summary>Of such a thing nobody needs a second one.</summary>
    public static bool IsOwnedByPlayer(PlayerStats player, RewardType type, int id) =>
        type switch
        {
            RewardType.Artifact => player.GetCollectableFoundData(id) is not null,
            RewardType.Region => WorldInfo.RegionMgr.IsRegionPurchased(id),
            RewardType.Character => player.IsCharacterPurchased(id),
            RewardType.Attachment => player.IsAttachmentAvailable(id),
            RewardType.Power => player.IsPowerPurchased(id),
            RewardType.Pet => player.IsPetAvailable(id),
            _ => false,
        };

    /// <summary>There is such a thing, and the player lacks it.</summary>
    public static bool IsNewTo(PlayerStats player, RewardData reward) =>
        RewardLook.Exists(reward) && !IsOwnedByPlayer(player, reward.Type, reward.Value);

    /// <summary>Each of them knows what it stands for.</summary>
    public static List<RewardData> GetReplacementRewardForRewardId(RewardType type, int id)
    {
        var configured = ConfigData
            .Latest<DuplicateItemsRewardConfigData>()
            .DuplicateItemsList.Find(item => item.ItemType == type && item.ItemValue == id)
            ?.DuplicateItemRewardList
            ?? [];
        List<RewardData> replacement =
            configured.Count > 0 ? [.. configured.Select(reward => reward.Copy())] : [RewardData.CreateDefaultCoins()];
        foreach (var reward in replacement)
            PutInPlaceOf(type, id, reward);
        return replacement;
    }

    /// <summary>Tells a reward what the player would have got if he had not had it.</summary>
    public static void PutInPlaceOf(RewardType type, int id, RewardData reward) =>
        (reward.ExtraDataType, reward.ExtraData, reward.AwardedFor, reward.Note) = (
            type,
            id,
            RewardData.Reason.DuplicateItem,
            Strings.Say("You already own") + " " + RewardLook.NameOf(new() { Type = type, Value = id })
        );

    /// <summary>Pays for duplicates that an older save still waits for. They leave the save together with the payment.</summary>
    public static List<RewardData> ProcessRewardsForDuplicateItems(PlayerStats player)
    {
        var waiting = GameProfile.SharedInstance.ProfileData.PendingDuplicatedItemList;
        var owned = waiting.FindAll(item => IsOwnedByPlayer(player, item.ItemType, item.ItemId));
        if (owned.Count == 0)
            return [];
        waiting.Clear();
        ZPPersistentData.Instance.SetPendingSerialize();
        return RewardDataManager.AwardRewards(
            owned.SelectMany(item => GetReplacementRewardForRewardId(item.ItemType, item.ItemId)),
            player,
            "DuplicateItemRewards"
        );
    }
}
