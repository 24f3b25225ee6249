namespace Zephyrine;

/// <summary>Tells the player of new deals, each as often as it asks for.</summary>
public static class DealPrompts
{
    /// <summary>Between two runs, one at a time: the next run brings the next. False when there was none.</summary>
    public static bool ProcessDealAvailablePrompt()
    {
        foreach (var item in ZPKorvexStoreManager.Instance.GetDealStoreItems())
            if (item.GetActiveDeal() is { ShouldShowPrompt: true } deal && deal.HasShownPromptCount < deal.CanShowPromptCount && Time.LocalNow > deal.PromptShowAgainTime
                && item.GetRewards(GameProfile.GetActiveUserData()).Count > 0)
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
        ui.ShowDialog(new()
        {
            TitleText = Or(deal.PromptTitle, "New Deal Available!"), Messages = [Or(deal.PromptDescription, "Check out the store to see your new deal!")],
            LeftButtonText = Or(deal.PromptNegativeButton, "No Thanks"), RightButtonText = Or(deal.PromptPositiveButton, "See Deal!"), RightCallbackFunc = static () => UGUIStoreScreen.GoTo(UGUITabType.Deals),
        }, rightNow: false);
    }

    static string Or(string? text, string usual) => string.IsNullOrEmpty(text) ? usual : text;
}
