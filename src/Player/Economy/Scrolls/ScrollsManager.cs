namespace Zephyrine;

/// <summary>Scrolls: the player earns them with the totems of each day, and spends them in a shop of their own.</summary>
public static class ScrollsManager
{
    static ScrollsConfigdata Config => ConfigData.Latest<ScrollsConfigdata>();

    /// <param name="CheckFTUE">New players get scrolls only when they have been shown the totems.</param>
    public static bool IsScrollsEnabled(bool CheckFTUE) =>
        Config.IsEnabled && (!CheckFTUE || FTUEManager.HasCompletedFTUEModule(FTUEModule.DCM));

    /// <summary>Tells the player how to get more scrolls.</summary>
    public static string Advice =>
        DailyCollectablesManager.IsDailyCollectablesEnabled(CheckFTUE: false)
            ? "每天找齐五个图腾，\n就有新卷轴"
            : "一天完成三个挑战，\n就有新卷轴";

    /// <summary>Adds scrolls and returns how many: more than asked while a reward for coming back works.</summary>
    public static int AddScrolls(this PlayerStats player, int count)
    {
        if (count <= 0)
            return count;
        count += WinBackManager.GetMoreScrolls(count);
        player.AwardCurrency(RewardType.Scroll, count, "Add Scrolls_Daily collectables");
        CountInRun(count);
        ZPPersistentData.Instance.SetDelayedSerialize();
        return count;
    }

    public static void RemoveScrolls(this PlayerStats player, int count)
    {
        if (count <= 0)
            return;
        player.RemoveCurrency(CostType.Scroll, count, nameof(RewardData.Reason.AddScrollsDailyCollectables));
        CountInRun(-count);
        ZPPersistentData.Instance.SetDelayedSerialize();
    }

    static void CountInRun(int change)
    {
        if (WorldInfo.TheRun?.Stats is { } stats)
            stats.ScrollCountTotal = Math.Max(0, stats.ScrollCountTotal + change);
    }

    /// <summary>Gives a new player his first scrolls, once. Returns how many.</summary>
    public static int GiveAwayScrollsOnFirstLaunch(this PlayerStats player)
    {
        if (!IsScrollsEnabled(CheckFTUE: true) || player.DefaultScrollsGiven || Config.ScrollsGiveAway <= 0)
            return 0;
        player.DefaultScrollsGiven = true;
        return player.AddScrolls(Config.ScrollsGiveAway);
    }

    // Characters that are paid in scrolls

    /// <summary>The price of a character on the page of today's totems, if it has one there, else its own.</summary>
    public static int GetScrollCostForCharacter(int characterId) =>
        !IsScrollsEnabled(CheckFTUE: false) ? 0
        : CharacterManager.SharedInstance.GetPriorityScrollCostForDCMCharacter(characterId) is >= 1 and var cost ? cost
        : CharacterManager.GetCharacterDataByCharacterId(characterId)?.Price?.ScrollCost ?? 0;

    // The shop

    /// <summary>
    /// The wares for this player. Things that he owns are listed with null as their price; things that do not exist or have no price are
    /// left out.
    /// </summary>
    public static IEnumerable<(ScrollItemConfigData Item, RewardData Reward, int? Price)> GetWares(PlayerStats player) =>
        from item in Config.ScrollItemsList
        let reward = RewardOf(item)
        where reward.Type != RewardType.None && RewardLook.Exists(reward)
        let price = DuplicateItemManager.IsOwnedByPlayer(player, reward.Type, reward.Value) ? (int?)null : PriceOf(item)
        where price is null or > 0
        select (item, reward, price);

    /// <summary>Whether the shop sells the thing at all.</summary>
    public static bool IsSold(RewardType type, int id) =>
        IsScrollsEnabled(CheckFTUE: false)
        && Config.ScrollItemsList.Exists(item => RewardOf(item) is var reward && reward.Type == type && reward.Value == id);

    static int PriceOf(ScrollItemConfigData item) =>
        item is { ItemType: ScrollItemType.Character, Cost: < 1 } ? GetScrollCostForCharacter(item.ItemId) : (int)item.Cost;

    public static RewardData RewardOf(ScrollItemConfigData item)
    {
        int count = Math.Max(1, (int)item.Quantity);
        return item.ItemType switch
        {
            ScrollItemType.Character => new() { Type = RewardType.Character, Value = item.ItemId },
            ScrollItemType.Hat => new() { Type = RewardType.Attachment, Value = item.ItemId },
            ScrollItemType.Pet => new() { Type = RewardType.Pet, Value = item.ItemId },
            ScrollItemType.Potion => new()
            {
                Type = RewardType.Potion,
                Value = count,
                SubValue = item.ItemId,
            },
            ScrollItemType.Coin => new() { Type = RewardType.Coins, Value = count },
            ScrollItemType.Gem => new() { Type = RewardType.Gems, Value = count },
            _ => new() { Type = RewardType.None },
        };
    }

    /// <summary>Buys a thing and returns what the player got; nothing when he has too few scrolls or owns the thing.</summary>
    public static List<RewardData> Purchase(PlayerStats player, ScrollItemConfigData item)
    {
        var ware = GetWares(player).FirstOrDefault(ware => ware.Item == item);
        if (ware.Price is not { } price || !player.CanPay(CostType.Scroll, price))
            return [];
        player.RemoveScrolls(price);
        var bought = RewardDataManager.AwardRewards([ware.Reward], player, "ScrollShop");
        Reports.Send("totems", ("totemsshopunlock", $"{item.ItemType},{item.ItemId},{item.Title}"));
        ZPPersistentData.Instance.SetPendingSerialize();
        return bought;
    }
}
