namespace Zephyrine;

/// <summary>Tells the player of new deals, each as often as it asks for.</summary>
public static class DealPrompts
{
    /// <summary>The first sight of a deal that the configuration has just brought.</summary>
    public static void TellOfNewDeals()
    {
        var arrived = ZPKorvexStoreManager.Instance.TakeNewDeals();
        if (arrived.Count > 0) Tell(deal => arrived.Contains(deal));
    }

    /// <summary>Between two runs, one at a time: the next run brings the next. False when there was none.</summary>
    public static bool ProcessDealAvailablePrompt() => Tell(static _ => true);

    static bool Tell(Func<DealData, bool> choice)
    {
        foreach (var item in ZPKorvexStoreManager.Instance.GetDealStoreItems())
            if (item.GetActiveDeal() is { ShouldShowPrompt: true } deal && choice(deal) && deal.HasShownPromptCount < deal.CanShowPromptCount && Time.LocalNow > deal.PromptShowAgainTime
                && GameProfile.GetActiveUserData() is var player && !item.IsOwned(player) && !item.HasNothingNew(player))
            {
                Tell(deal);
                return true;
            }
        return false;
    }

    static void Tell(DealData deal)
    {
        if (WorldInfo.UISystemController is not { } ui) return;
        deal.HasShownPromptCount++;
        deal.PromptShowAgainTime = Time.LocalNow.AddSeconds(deal.PromptIntervalInSeconds);
        ZPPersistentData.Instance.SetPendingSerialize();
        string picture = deal.ProductType == DealProductType.Character && int.TryParse(deal.ProductId, out int id) && CharacterManager.GetCharacterDataByCharacterId(id) is { } character
            ? character.BuildPortraitURL() : deal.PromptImageUrl ?? "";
        ui.ShowDialog(new UIImageDialogWidget.UIImageDialogConfiguration
        {
            ImageUrl = picture, UseSourceImageSize = picture.Length > 0,
            TitleText = Or(deal.PromptTitle, "New Deal Available!"), Messages = [Or(deal.PromptDescription, "Check out the store to see your new deal!")],
            LeftButtonText = Or(deal.PromptNegativeButton, "No Thanks"), RightButtonText = Or(deal.PromptPositiveButton, "See Deal!"), RightCallbackFunc = static () => UGUIStoreScreen.GoTo(UGUITabType.Deals),
        }, rightNow: false);
    }

    static string Or(string? text, string usual) => string.IsNullOrEmpty(text) ? usual : text;
}
