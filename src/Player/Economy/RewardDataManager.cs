namespace Zephyrine;

/// <summary>Gives rewards to players.</summary>
public static class RewardDataManager
{
    const string LogChannel = nameof(RewardDataManager);
    const int None = -1;

    /// <summary>Chests, or times as VIP: a larger number at once must be a mistake of the server.</summary>
    public const int MostAtOnce = 100;

    /// <summary>Whether any character, or any region, still needs tokens.</summary>
    public static bool AllowCharacterTokens => TokenManager.GetCharacterTokens(GameProfile.GetActiveUserData()).Count > 0;
    public static bool AllowRegionTokens => TokenManager.GetRegionTokens(GameProfile.GetActiveUserData()).Count > 0;

    /// <summary>Gives rewards to the player, saves the game, and shows him what he got.</summary>
    /// <param name="finished">Called when the player has seen all of it.</param>
    public static List<RewardData> AwardAndShow(
        string title,
        IEnumerable<RewardData> rewards,
        string reason,
        Action? finished = null,
        ContainerType container = ContainerType.Chest
    )
    {
        var given = AwardRewards(rewards, GameProfile.GetActiveUserData(), reason);
        ZPPersistentData.Instance.SetPendingSerialize();
        if (WorldInfo.UISystemController is { } ui)
            ui.ShowRewards(title, given, finished, container);
        else
            finished?.Invoke();
        return given;
    }

    /// <summary>
    /// Gives all rewards of a list, opens chests, and returns what the player got, ready to be shown. The caller has to save the game.
    /// </summary>
    /// <param name="inPostGameReward">The displays of coins and gems change only when the results of the run are shown.</param>
    public static List<RewardData> AwardRewards(
        IEnumerable<RewardData> inRewards,
        PlayerStats player,
        string inReason,
        bool inPostGameReward = false
    )
    {
        List<RewardData> given = [.. inRewards.SelectMany(Unpack).Where(IsGift)];
        int tokens = 0;
        // The list grows when a collectable completes its category.
        for (int i = 0; i < given.Count; i++)
        {
            var reward = given[i];
            if (!Grant(player, reward, inReason, inPostGameReward))
            {
                var instead = Replace(player, reward, inReason, inPostGameReward);
                given.RemoveAt(i);
                given.InsertRange(i, instead);
                i += instead.Count - 1;
            }
            else if (reward.Type is RewardType.TokenCharacter or RewardType.TokenRegion)
                tokens++;
            else if (reward.Type == RewardType.Artifact && GetHatOfCompletedCategory(player, reward) is { } hat)
                given.Insert(i + 1, hat);
        }
        // Granting has replaced the texts that say which thing this reward stands for: write them again.
        foreach (var reward in given.Where(static r => r.ExtraDataType != RewardType.None))
            DuplicateItemManager.PutInPlaceOf(reward.ExtraDataType, reward.ExtraData, reward);
        if (tokens > 0)
            Reports.Send("Tokens_Earned", ("Value", tokens), ("Origin", inReason), ("DSI", Currencies.DaysSinceInstall));
        return given;
    }

    /// <summary>A copy of a reward, or the opened content of a chest, which keeps the chest's reason.</summary>
    public static List<RewardData> Unpack(RewardData reward)
    {
        if (reward.Type != RewardType.Chest)
            return [reward.Copy()];
        var content = ChestManager.GetChestResultsFromID(reward.ChestID)?.Rewards.ConvertAll(static r => r.Copy()) ?? [];
        foreach (var r in content)
        {
            r.ExtraDataType = reward.ExtraDataType;
            r.ExtraData = reward.ExtraData;
            r.AwardedFor = reward.AwardedFor;
            r.Note = reward.Note;
        }
        return content;
    }

    /// <summary>False for an amount that would take something from the player. The log names it.</summary>
    static bool IsGift(RewardData reward)
    {
        KorvexLog.WarnIf(reward.GivesNothing, LogChannel, "left out, as amounts begin at 1: {0} {1}", reward.Type, reward.Value);
        return !reward.GivesNothing;
    }

    /// <summary>Gives a replacement for a thing that the player already has, or coins for one that cannot be given.</summary>
    static List<RewardData> Replace(PlayerStats player, RewardData reward, string reason, bool postGame) =>
        DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, reward.Value)
            ?
            [
                .. DuplicateItemManager
                    .GetReplacementRewardForRewardId(reward.Type, reward.Value)
                    .SelectMany(Unpack)
                    .Where(IsGift)
                    .Select(other => Grant(player, other, reason, postGame) ? other : GetFallbackReward(player, other)),
            ]
            : [GetFallbackReward(player, reward)];

    /// <summary>Pays coins for a reward that cannot be given.</summary>
    static RewardData GetFallbackReward(PlayerStats player, RewardData reward)
    {
        var coins = RewardData.CreateDefaultCoins();
        coins.ExtraDataType = reward.ExtraDataType;
        coins.ExtraData = reward.ExtraData;
        coins.Note = "原来那份没有了，换成金币";
        player.AwardCurrency(RewardType.Coins, coins.Value, "FallbackReward");
        return coins;
    }

    /// <summary>Gives one reward; false when that is impossible.</summary>
    static bool Grant(PlayerStats player, RewardData reward, string reason, bool postGame)
    {
        switch (reward.Type)
        {
            case RewardType.Coins or RewardType.Gems:
                reward.Title = reward.Type == RewardType.Coins ? "金币!" : "钻石!";
                player.AwardCurrency(reward.Type, reward.Value, reason, inSerialize: false, postGame);
                return true;
            case RewardType.Scroll:
                reward.Value = player.AddScrolls(reward.Value);
                return true;
            case RewardType.Artifact:
                player.FoundCollectable(reward.Value);
                DescribeFind(player, reward);
                return true;
            // False when the player has the region or it does not exist: he gets a replacement.
            case RewardType.Region:
                return WorldInfo.RegionMgr.GetRegionSaveDataByID(reward.Value)
                        is { Purchased: false, RegionID: not RegionManager.DefaultRegionID }
                    && WorldInfo.RegionMgr.UnlockRegion(reward.Value);
            case RewardType.ArtifactRandom or RewardType.ArtifactUnique:
                (reward.Type, reward.Value) = (RewardType.Artifact, DrawFind(player, reward));
                return reward.Value >= 0 && Grant(player, reward, reason, postGame);
            case RewardType.Power:
                if (player.IsPowerPurchased(reward.Value))
                    return false;
                player.AddPowerupToStats(reward.Value);
                return true;
            case RewardType.Character:
                return GrantCharacter(player, reward, reason);
            case RewardType.Attachment:
                return GrantHat(player, reward);
            case RewardType.Pet:
                return GrantPet(player, reward);
            case RewardType.TokenCharacterRandom or RewardType.TokenRegionRandom:
                var drawn =
                    reward.Type == RewardType.TokenRegionRandom
                        ? TokenManager.DetermineRegionToken(player, reward.Value)
                        : TokenManager.DetermineCharacterToken(player, reward.Value);
                if (drawn is not { } token)
                    return false;
                (reward.Type, reward.SubValue) = (token.Type, token.SubValue);
                return Grant(player, reward, reason, postGame);
            case RewardType.TokenCharacter or RewardType.TokenRegion:
                reward.Title = "碎片!";
                reward.Value = player.GiveTokens(reward.Type, reward.SubValue, reward.Value, LogChannel);
                return true;
            case RewardType.MissionKey:
                reward.Title = "每日任务钥匙!";
                player.MissionKeyCount = int.CreateSaturating((long)player.MissionKeyCount + reward.Value);
                return true;
            case RewardType.ChallengeStar:
                reward.Title = "挑战之星!";
                reward.SubValue = player.ChallengeStarCount;
                player.ChallengeStarCount = int.CreateSaturating((long)player.ChallengeStarCount + reward.Value);
                return true;
            case RewardType.Potion:
                return GrantPotion(player, reward);
            case RewardType.ClassicItem when reward.SubValue is >= 0 and < (int)StoreItemType.kStoreItemCount:
                ZP1_RecordManager.Instance.GetItem((StoreItemType)reward.SubValue, reward.Value);
                return true;
            case RewardType.ClassicVIP:
                GrantVip(player, reward, postGame);
                return true;
            // Already counted where the player has earned them.
            case RewardType.ScoreMultiplier or RewardType.Totem:
                return true;
            default:
                KorvexAssert.Code(
                    $"RewardDataManager.AwardRewards(): {reward.Type} reward type not found in final reward list!  Not supported!",
                    KorvexAssert.Type.Always
                );
                return false;
        }
    }

    // Things of which a player needs only one

    /// <summary>
    /// The thing to give: the one of the reward, or, if the player has it or it no longer exists, the first alternative that he lacks.
    /// </summary>
    static int Choose(PlayerStats player, RewardData reward)
    {
        bool isOwned = IsOwned(reward.Value);
        return !isOwned && CanBeGiven(reward.Value) ? reward.Value
            : reward.FallbackIds.Find(id => !IsOwned(id) && CanBeGiven(id)) is > 0 and var other ? other
            : isOwned ? None
            : reward.Value;

        bool IsOwned(int id) => DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, id);

        bool CanBeGiven(int id) =>
            reward.Type switch
            {
                RewardType.Character => CharacterManager.GetCharacterDataByCharacterId(id) is not null,
                RewardType.Attachment => AttachmentManager.GetCharacterAttachmentData(id) is not null,
                // A character's own pet comes only with the character.
                RewardType.Pet => PetManager.GetBundleInfoFromPetId(id) is { CharacterId: < 0 },
                _ => false,
            };
    }

    /// <summary>What a reward in a chest would be for this player now. Collectables may come again.</summary>
    public static RewardData Foresee(PlayerStats player, RewardData reward)
    {
        int id = reward.Type == RewardType.Artifact ? reward.Value : Choose(player, reward);
        if (id == None)
        {
            var instead = DuplicateItemManager.GetReplacementRewardForRewardId(reward.Type, reward.Value)[0];
            // Nothing was replaced yet, so the reward must not say so.
            instead.ExtraDataType = RewardType.None;
            return instead;
        }
        var foreseen = reward.Copy();
        foreseen.Value = id;
        return foreseen;
    }

    static bool GrantCharacter(PlayerStats player, RewardData reward, string reason)
    {
        int id = Choose(player, reward);
        if (id == None || CharacterManager.GetCharacterDataByCharacterId(id) is not { } character)
            return false;
        reward.Value = id;
        reward.Title = "角色!";
        reward.Note = $"找到 {character.Label}!";
        reward.IconSpriteName = "Portrait_Blank";
        bool isBought = reward.AwardedFor == RewardData.Reason.PurchaseProduct;
        player.CompleteCharacterPurchase(
            id,
            inFromChestUnlock: !isBought,
            inSaveNow: false,
            inSourceForAnalytics: isBought || reward.AwardedFor == RewardData.Reason.Reward ? reason : reward.AwardedFor.ToString()
        );
        return isBought || Told("Character", id);
    }

    static bool GrantHat(PlayerStats player, RewardData reward)
    {
        int id = Choose(player, reward);
        if (id == None || AttachmentManager.GetCharacterAttachmentData(id) is not { } hat)
            return false;
        reward.Value = id;
        if (reward.Note.Length == 0)
            (reward.Title, reward.Note) = ("帽子!", hat.DisplayName);
        player.UnlockAttachment(id);
        return Told("Hat", id);
    }

    static bool GrantPet(PlayerStats player, RewardData reward)
    {
        int id = Choose(player, reward);
        if (id == None || PetManager.GetBundleInfoFromPetId(id) is not { } pet)
            return false;
        reward.Value = id;
        if (reward.Note.Length == 0)
            (reward.Title, reward.Note) = ("宠物!", pet.DisplayName ?? "");
        player.UnlockPet(id);
        return Told("Pet", id);
    }

    static bool Told(string kind, int id)
    {
        Reports.Send("ChestUnlock", (kind, id.ToString()));
        return true;
    }

    static bool GrantPotion(PlayerStats player, RewardData reward)
    {
        var kind = (EPotiontype)reward.SubValue;
        if (PotionCatalogue.NameOf(kind) is not { Length: > 0 } name)
            return false;
        (reward.Title, reward.Note) = ("道具!", $"{name} x{reward.Value:#,0}");
        if (player.potionsAvailable.Find(p => p.ptype == kind) is not { } stock)
            player.potionsAvailable.Add(stock = new() { ptype = kind });
        stock.Add(reward.Value);
        return true;
    }

    static void GrantVip(PlayerStats player, RewardData reward, bool postGame)
    {
        int times = Math.Min(reward.Value, MostAtOnce);
        for (int i = 0; i < times; i++)
            ClassicVip.BuyVip(reward.SubValue);
        int coins = times * ClassicVip.CoinsFor(reward.SubValue);
        player.AwardCurrency(RewardType.Coins, coins, "VIP_EVERYDAY", inSerialize: false, postGame);
    }

    // Collectables

    /// <summary>A collectable for the player; below 0 when there is none.</summary>
    static int DrawFind(PlayerStats player, RewardData reward)
    {
        int find = reward.Type == RewardType.ArtifactUnique ? player.GetRandomUniqueCollectableInCategory(reward.Value) : -1;
        // If no collectable can drop in the region, take one of the first region.
        foreach (int region in (int[])[player.LastPlayedRegion, RegionManager.DefaultRegionID])
            if (find < 0)
                find = player.AwardCollectable(region, inWasCollectedInGame: false);
        return find;
    }

    static void DescribeFind(PlayerStats player, RewardData reward)
    {
        if (
            CollectablesManager.GetCollectable(reward.Value) is not { } found
            || CollectablesManager.GetCollectableCategory(found.CategoryId) is not { } category
        )
            return;
        reward.IconSpriteName = found.IconName ?? "";
        // The prize of a region challenge keeps its own texts.
        if (reward.AwardedFor != RewardData.Reason.GlobalChallenge)
            (reward.Title, reward.SubNote) = ("收集物!", category.AttachUnlockDesc ?? "");
        reward.Note =
            $"已收集 {player.GetNumUniqueCollectablesFoundInCategory(category.Id)}/{category.CollectableIdList.Count} {category.DisplayName} 项!";
    }

    static RewardData? GetHatOfCompletedCategory(PlayerStats player, RewardData find) =>
        CollectablesManager.GetCollectable(find.Value) is { } found
        && CollectablesManager.GetCollectableCategory(found.CategoryId) is { AttachmentId: > 0 } category
        && !player.IsAttachmentAvailable(category.AttachmentId)
        && player.GetNumUniqueCollectablesFoundInCategory(category.Id) >= category.CollectableIdList.Count
            ? new()
            {
                Type = RewardType.Attachment,
                Value = category.AttachmentId,
                Title = "帽子!",
                Note = category.AttachCongratsDesc ?? "",
                AwardedFor = RewardData.Reason.CollectableCategoryComplete,
            }
            : null;
}
