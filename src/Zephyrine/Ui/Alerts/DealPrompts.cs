namespace Zephyrine;

/// <summary>Tells the player of new deals among the messages to him, each as often as it asks for.</summary>
public static class DealPrompts
{
    /// <summary>One at a time: a later one takes the place of one that still waits.</summary>
    const int AlertID = -3;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    /// <summary>The first sight of a deal that the configuration has just brought.</summary>
    public static void TellOfNewDeals()
    {
        var arrived = ZPKorvexStoreManager.Instance.TakeNewDeals();
        if (arrived.Count > 0)
            Tell(
                ZPKorvexStoreManager.Instance.StoreItemsDict.Values.Where(item =>
                    StoreLists.IsDealStoreItemInfoValid(item, inIgnoreShowcaseCheck: true) is { } deal && arrived.Contains(deal)
                )
            );
    }

    /// <summary>A run has ended: deals that were told of before may be due again.</summary>
    public static void ProcessDealAvailablePrompt() => Tell(ZPKorvexStoreManager.Instance.GetDealStoreItems());

    static void Tell(IEnumerable<StoreItemInfo> items)
    {
        foreach (var item in items)
        {
            if (item.GetActiveDeal() is not { } deal || !IsDue(item, deal))
                continue;
            Tell(item, deal);
            return;
        }
    }

    static bool IsDue(StoreItemInfo item, DealData deal) =>
        item.GetActiveDeal() == deal
        && item.IsWorthOffering(Player)
        && deal.ShouldShowPrompt
        && deal.HasShownPromptCount < deal.CanShowPromptCount
        && Time.LocalNow > deal.PromptShowAgainTime;

    static void Tell(StoreItemInfo item, DealData deal)
    {
        bool isCharacter = int.TryParse(deal.ProductId, out int id) && deal.ProductType == DealProductType.Character;
        var character = isCharacter ? CharacterManager.GetCharacterDataByCharacterId(id) : null;
        PlayerServices.Current.Alerts.AddAlert(
            new Reminder(() => IsDue(item, deal))
            {
                ID = AlertID,
                Type = AlertMessageType.NewDeal,
                Priority = AlertMessagePriority.Critical,
                ImageURL = character?.BuildPortraitURL() ?? deal.PromptImageUrl ?? "",
                Title = Or(deal.PromptTitle, "New Deal Available!"),
                Message = Or(deal.PromptDescription, "Check out the store to see your new deal!"),
                PositiveButtonText = Or(deal.PromptPositiveButton, "See Deal!"),
                NegativeButtonText = Or(deal.PromptNegativeButton, "No Thanks"),
                Accepted = () =>
                {
                    MarkDealPromptAsSeen(deal);
                    UGUIStoreScreen.GoTo(UGUITabType.Deals);
                },
                Declined = () => MarkDealPromptAsSeen(deal),
            }
        );
    }

    static void MarkDealPromptAsSeen(DealData deal)
    {
        deal.HasShownPromptCount++;
        deal.PromptShowAgainTime = Time.LocalNow.AddSeconds(deal.PromptIntervalInSeconds);
        ZPPersistentData.Instance.SetPendingSerialize();
    }

    static string Or(string? text, string usual) => string.IsNullOrEmpty(text) ? usual : text;
}
