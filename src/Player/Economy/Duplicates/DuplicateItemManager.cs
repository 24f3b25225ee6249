namespace Zephyrine;

/// <summary>Replaces things that the player already has: by what the configuration names, else by coins.</summary>
public static class DuplicateItemManager
{
    /// <summary>Whether a player can have only one of each such thing.</summary>
    public static bool IsUnique(RewardType type) =>
        type
            is RewardType.Artifact
                or RewardType.Region
                or RewardType.Character
                or RewardType.Attachment
                or RewardType.Power
                or RewardType.Pet;

    /// <summary>Whether the player already has a thing of which he can have only one.</summary>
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

    /// <summary>Whether it gives the player something: a thing exists and he lacks it.</summary>
    public static bool IsNewTo(PlayerStats player, RewardData reward) =>
        !reward.GivesNothing && RewardLook.Exists(reward) && !IsOwnedByPlayer(player, reward.Type, reward.Value);

    /// <summary>The replacement for a thing. Each part says what it stands for.</summary>
    public static List<RewardData> GetReplacementRewardForRewardId(RewardType type, int id)
    {
        var configured = ConfigData
            .Latest<DuplicateItemsRewardConfigData>()
            .DuplicateItemsList.Find(item => item.ItemType == type && item.ItemValue == id)
            ?.DuplicateItemRewardList.FindAll(static reward => !reward.GivesNothing)
            ?? [];
        List<RewardData> replacement =
            configured.Count > 0 ? [.. configured.Select(reward => reward.Copy())] : [RewardData.CreateDefaultCoins()];
        foreach (var reward in replacement)
            PutInPlaceOf(type, id, reward);
        return replacement;
    }

    /// <summary>Notes on a reward which thing it replaces, because the player already has that one.</summary>
    public static void PutInPlaceOf(RewardType type, int id, RewardData reward) =>
        (reward.ExtraDataType, reward.ExtraData, reward.AwardedFor, reward.Note) = (
            type,
            id,
            RewardData.Reason.DuplicateItem,
            Strings.Say("You already own") + " " + RewardLook.NameOf(new() { Type = type, Value = id })
        );

    /// <summary>Gives the replacements that an older save still lists, and removes them from the list.</summary>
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
