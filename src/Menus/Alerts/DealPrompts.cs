namespace Zephyrine;

/// <summary>Tells the player of new deals among the messages to him, each as often as it asks for.</summary>
public static class DealPrompts
{
    /// <summary>Numbers of these messages: a later message takes the place of one that still waits.</summary>
    const int AlertID = -3,
        LastChanceID = -11;

    /// <summary>Characters whose last chance the player has heard of since the start.</summary>
    static readonly PerGame<HashSet<int>> _lastChances = new(static () => []);

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>Called when the configuration may have brought new deals.</summary>
    public static void TellOfNewDeals()
    {
        var arrived = ZPKorvexStoreManager.Instance.TakeNewDeals();
        if (arrived.Count > 0)
            Tell(
                ZPKorvexStoreManager.Instance.StoreItemsDict.Values.Where(item =>
                    StoreLists.IsDealStoreItemInfoValid(item, inIgnoreShowcaseCheck: true) is { } deal
                    && arrived.Contains((deal.ProductId, deal.DealId))
                )
            );
    }

    /// <summary>Called after a run: deals may have begun, and those that were told of before may be due again.</summary>
    public static void ProcessDealAvailablePrompt()
    {
        var store = ZPKorvexStoreManager.Instance;
        Tell(store.GetDealStoreItems().Append(store.GetShowcaseDealStoreItem()).OfType<StoreItemInfo>());
    }

    static void Tell(IEnumerable<StoreItemInfo> items)
    {
        foreach (var item in items)
        {
            if (item.GetActiveDeal() is not { } deal || !IsDue(item, deal.DealId))
                continue;
            Tell(item, deal);
            return;
        }
    }

    /// <param name="id">Of the deal, which is another object whenever the save was joined with the server's copy.</param>
    static bool IsDue(StoreItemInfo item, int id) =>
        item.GetActiveDeal() is { } deal
        && deal.DealId == id
        && item.IsWorthOffering(Player)
        && !deal.ShouldDisableFromLimiter()
        && deal.ShouldShowPrompt
        && deal.HasShownPromptCount < deal.CanShowPromptCount
        && Time.LocalNow > deal.PromptShowAgainTime;

    static void Tell(StoreItemInfo item, DealData deal)
    {
        bool isCharacter = int.TryParse(deal.ProductId, out int id) && deal.ProductType == DealProductType.Character;
        var character = isCharacter ? CharacterManager.GetCharacterDataByCharacterId(id) : null;
        ZPAlertManager.Current.AddAlert(
            new Reminder(
                AlertID,
                Or(deal.PromptTitle, "New Deal Available!"),
                () => Or(deal.PromptDescription, "Check out the store to see your new deal!"),
                Or(deal.PromptPositiveButton, "See Deal!"),
                () => IsDue(item, deal.DealId),
                () => UGUIStoreScreen.GoTo(PageOf(item, deal)),
                () => MarkDealPromptAsSeen(item, deal.DealId)
            )
            {
                Type = AlertMessageType.NewDeal,
                Priority = AlertMessagePriority.Critical,
                ImageURL = character?.BuildPortraitURL() ?? deal.PromptImageUrl ?? "",
                NegativeButtonText = Or(deal.PromptNegativeButton, "No Thanks"),
            }
        );
    }

    /// <summary>The page of the store that shows the deal.</summary>
    static UGUITabType PageOf(StoreItemInfo item, DealData deal) =>
        deal.DealType switch
        {
            DealDataType.Showcase => UGUITabType.Deals,
            DealDataType.Normal when item.ProductData.ProductType is DealProductType.Product or DealProductType.Chest =>
                UGUITabType.Currency,
            _ => deal.DontShowOnDealScreen ? UGUITabType.Currency : UGUITabType.Deals,
        };

    /// <summary>A character that the player does not have will soon be gone, or dearer: so many hours before as its deal says.</summary>
    public static void TellOfLastChance()
    {
        if (CharacterManager.GetCharacterDataList().Where(IsEnding).MinBy(TimeLeft) is not { } character)
            return;
        ZPAlertManager.Current.AddAlert(
            new Reminder(
                LastChanceID,
                "最后机会",
                () =>
                    $"{character.Label}的{(character.IsOnSale ? "特惠" : "限时供应")}只剩{KorvexDateTimeHelper.GetCountDownString(TimeLeft(character))}了。",
                "去看看",
                () => IsEnding(character),
                () => UGUICharacterScreen.Open(character.CharacterId),
                () => _lastChances.Value.Add(character.CharacterId)
            )
            {
                ImageURL = character.BuildPortraitURL(),
            }
        );

        static TimeSpan TimeLeft(CharacterData character) =>
            character.IsOnSale
                ? character.GetSaleTimeRemainingOnItem(isTimerCheck: false)
                : character.GetLimitedTimeRemainingOnItem(isTimerCheck: false);

        static bool IsEnding(CharacterData character) =>
            character is { IsAvailable: true, Price.NumHoursExipireNotification: > 0 and var hours }
            && !_lastChances.Value.Contains(character.CharacterId)
            && !Player.IsCharacterPurchased(character.CharacterId)
            && TimeLeft(character) is { Ticks: > 0 } left
            && left.TotalHours <= hours;
    }

    static void MarkDealPromptAsSeen(StoreItemInfo item, int id)
    {
        if (item.ItemDeals.Find(deal => deal.DealId == id) is not { } deal)
            return;
        deal.HasShownPromptCount++;
        deal.PromptShowAgainTime = Time.LocalNow.AddSeconds(deal.PromptIntervalInSeconds);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    static string Or(string? text, string usual) => string.IsNullOrEmpty(text) ? usual : text;
}
