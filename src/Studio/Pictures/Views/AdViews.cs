/*
 * Brings up sponsors' cards, rewards for watching, region offers, store tabs, boosts and a banner,
 * each as a view. Short entries hand MenuViews.Show an opening action, often with a following and
 * a preparing one. Banner, AfterRun, FreeRunsUsed and Card first pass on all steps of such a Show
 * and then lead further by presses, waits or calls into the game. What they prepare lies in state
 * that the whole game shares, such as the profile, the latest configs, RewardedAdManager and
 * Sponsor, so it has to be set before the screen or run that reads it begins.
 */
using Zephyrine;

namespace Studio;

/// <summary>What the sponsors have to say, and the places that ask for them.</summary>
static class AdViews
{
    /// <summary>
    /// Gives the views ad-card-0 to ad-card-4. Each number is also how many turns Card skips, so
    /// the last one skips four.
    /// </summary>
    const int Cards = 5;

    /// <summary>
    /// Card 1 is taken at three moments: after 1.2 seconds, after 7 like all the others, and after
    /// 10.4.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            .. from card in Enumerable.Range(0, Cards) select new View("ad-card-" + card, content => Card(content, card, 7)),
            new("ad-card-early", content => Card(content, 1, 1.2f)),
            new("ad-card-end", content => Card(content, 1, 10.4f)),
            new("ad-watched-days", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("UGUIWatchAdsScreen"),
                    static () => { },
                    static () =>
                    {
                        // The answer is dropped, so only what the call does on its way counts
                        // here.
                        SocialWatchAdsManager.CanShow();
                        // Written after CanShow, so that this count is the last word of the
                        // preparation.
                        GameProfile.SharedInstance.ProfileData.NoOfAdsWatched = 1;
                    }
                )),
            new("ad-watched-done", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("UGUIWatchAdsScreen"),
                    static () => { },
                    static () =>
                    {
                        // Called first, with its answer dropped; the pet to unlock is read from
                        // the manager's active reward only afterwards.
                        SocialWatchAdsManager.CanShow();
                        // The reward's value serves as the pet's id, so the player owns just the
                        // pet that this reward names.
                        GameProfile.GetActiveUserData().UnlockPet(SocialWatchAdsManager.ActiveWatchAdRewardData.Value);
                        // The finished state has two halves: the pet in the user's data and this
                        // mark in the profile. Setting one does not set the other here.
                        GameProfile.SharedInstance.ProfileData.WatchAdsRewardDone = true;
                    }
                )),
            new("ad-watched-week", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("UGUIWeeklyRewardsAdScreen"),
                    static () => { },
                    static () =>
                    {
                        // Unlike the two views above, this one writes nothing into the profile
                        // itself, but has the weekly manager update its own count, once.
                        WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
                    }
                )),
            new("ad-map-offer", content =>
                MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_RegionSelect"),
                    static () => MenuViews.Press("Region 1"),
                    MenuViews.Collect
                )
            ),
            new("ad-map-open", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_RegionSelect"),
                    static () => MenuViews.Press("Region 1"),
                    static () =>
                    {
                        // The same preparation as in ad-map-offer, which stops after this step.
                        MenuViews.Collect();
                        // The only difference from ad-map-offer: the same screen and the same
                        // press follow, but with the reward already begun.
                        RewardedAdManager.Begin();
                    }
                )),
            new("ad-map-after-run", AfterRun),
            new("ad-map-used", FreeRunsUsed),
            new("ad-store", content =>
                MenuViews.Show(content, static () => UGUIStoreScreen.GoTo(UGUITabType.Deals), before: MenuViews.Collect)
            ),
            new("ad-store-potion", content => MenuViews.Show(
                    content,
                    static () => UGUIStoreScreen.GoTo(UGUITabType.Perks),
                    before: static () =>
                    {
                        // The Deals and Powers tabs are prepared with Collect alone; this tab is
                        // shown with Progress as well.
                        MenuViews.Progress();
                        MenuViews.Collect();
                    }
                )),
            new("ad-store-power", content =>
                MenuViews.Show(
                    content,
                    static () => UGUIStoreScreen.GoTo(UGUITabType.Powers),
                    static () => MenuViews.Press("Deed"),
                    MenuViews.Collect
                )
            ),
            new("ad-goals", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("FE_Challenges"),
                    before: static () =>
                    {
                        // No following action is given here, so all that the picture needs is
                        // prepared before the screen opens.
                        MenuViews.Collect();
                        MenuViews.Progress();
                        // Marks the introduction as completed for the whole profile, not just for
                        // the active user.
                        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEProgress = FTUEProgress.Completed;
                        // Only the third goal is to be skipped for an ad; the others keep their
                        // own kind of cost. There must be at least three active goals, or the
                        // index throws.
                        GameProfile.GetActiveUserData().NewChallengeActive[2].SkipCost.Cost = CostType.Ad;
                    }
                )),
            new("map-sale", content => MenuViews.Show(
                    content,
                    static () => UIMapLTODialogWidget.Open(),
                    static () => { },
                    static () =>
                    {
                        // What follows works on region 1 throughout: its price is set first, and
                        // then the offer that lowers it is processed.
                        MenuViews.Collect();
                        (ZPWorldInfo.RegionMgr.DisplayData[1].PurchaseCostType, ZPWorldInfo.RegionMgr.DisplayData[1].Price) = (
                            CostType.Special,
                            120
                        );
                        // Called after the price is set, so that the offer meets a region that
                        // costs 120 and not what the content says.
                        ZPWorldInfo.RegionMgr.ProcessRegionLTO(
                            new()
                            {
                                isLTOEnabled = true,
                                MapOffersList =
                                [
                                    new()
                                    {
                                        // Must name the region whose price was set above. The
                                        // offer starts at the moment this runs and lasts 30 hours,
                                        // so it is current whenever the picture is taken.
                                        RegionId = 1,
                                        RequiredLevel = 1,
                                        MaxRequiredGems = 100,
                                        discountPercent = 25,
                                        startDate = Time.LocalNow,
                                        endDate = Time.LocalNow.AddHours(30),
                                    },
                                ],
                            }
                        );
                    }
                )),
            new("ad-boost", content =>
                MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_RewardedAd"), before: () => Boost(false))
            ),
            new("ad-boosted", content =>
                MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_RewardedAd"), before: () => Boost(true))
            ),
            new("ad-banner", Banner),
            new("ad-title", content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    static () => World.Current.Find<ZPUIManager>()!.ActiveDialog?.OnBackButtonPressed(),
                    static () =>
                    {
                        // After the title has opened, the following action closes a dialog if one
                        // is active and does nothing otherwise, so that the title itself is seen.
                        MenuViews.Collect();
                        // Gives the active user a past of runs before the title opens.
                        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 12);
                    }
                )),
            new("ad-review", content => MenuViews.Show(content, static () => MenuViews.Ui.ShowAskForReviewDialog(askNow: true))),
            new("ad-activity", content =>
                MenuViews.Show(content, static () =>
                    KorvexOSActivityViewManager.ShowActivityView("Please Wait", "Changing Visual Quality...", static () => { })
                )
            ),
        ];

    /// <summary>
    /// Sets the reward to a boost of two in either case; the flag only decides whether it has
    /// begun. So ad-boost shows the offer, and ad-boosted the same boost under way.
    /// </summary>
    static void Boost(bool isRunning)
    {
        // The change is made to the latest config in place, and lasts as long as the game uses
        // that config.
        var config = ConfigData.Latest<RewardedAdConfigData>();
        (config.AdRewardType, config.RewardedMultiplier) = (RewardedAdConfigData.RewardType.Boost, 2);
        // Begin comes after the reward's kind and multiplier are set, so that it starts with
        // these.
        if (isRunning)
            RewardedAdManager.Begin();
    }

    /// <summary>A run with all that advertising can put beside it.</summary>
    static IEnumerator<Wait> Banner(string content)
    {
        // An IEnumerator cannot be used in foreach, so its steps are driven by hand: MoveNext
        // advances them and each wait is passed on. What stands below runs only when the menus are
        // done.
        for (var steps = MenuViews.Show(content, static () => { }); steps.MoveNext(); )
            yield return steps.Current;
        // Service, banners and interval are all set before StartGame, so that the run finds them
        // from its first moment.
        ConfigData.Latest<AdServiceConfigData>().AdServiceInfo.ActiveService = AdService.AppLovin;
        (ConfigData.Latest<BannerAdConfigData>().BannerAdsEnabled, ConfigData.Latest<BannerAdConfigData>().RunInterval) = (true, 1);
        // Puts the running boost beside the banner, as in ad-boosted.
        Boost(isRunning: true);
        // Must come before the start, or the run could begin as a tutorial.
        ZPPersistentData.SetShowTutorial(false);
        ZPWorldInfo.RunnerGame!.StartGame();
        // The run goes on by itself meanwhile; the picture shows it after 5.5 seconds.
        yield return Wait.Seconds(5.5f);
    }

    /// <summary>The last panel after a run, with the way to a region that he has not bought.</summary>
    static IEnumerator<Wait> AfterRun(string content)
    {
        // Drives the inner steps to their end, as in Banner; only then is there a panel to tap.
        for (
            var steps = MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("FE_PostGame"), before: MenuViews.Collect);
            steps.MoveNext();

        )
            yield return steps.Current;
        // Six taps with 0.7 seconds after each, 4.2 in all. The pause after the last one lets its
        // panel settle before the picture.
        for (int i = 0; i < 6; i++)
        {
            // Taps without asking whether a dialog is open, so the number of taps must fit the
            // panels that this run brings.
            MenuViews.Press("Anywhere");
            yield return Wait.Seconds(0.7f);
        }
    }

    /// <summary>The player has run all his free runs in a region, and wants another one.</summary>
    static IEnumerator<Wait> FreeRunsUsed(string content)
    {
        // Nothing is opened here: the steps are needed for a game that is ready, with the reward
        // begun before.
        for (
            var steps = MenuViews.Show(
                content,
                static () => { },
                before: static () =>
                {
                    MenuViews.Collect();
                    RewardedAdManager.Begin();
                }
            );
            steps.MoveNext();

        )
            yield return steps.Current;
        // The region must be the one whose runs are counted below.
        ZPWorldInfo.RunnerGame!.Stage.LoadRegion(1, RegionLoadType.TitleScreen);
        // Both conditions are needed, since a ready state alone could still be that of the region
        // before. A missing game counts as not ready.
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState, Stage.GameRegionID: 1 });
        // Counts runs without running them. Their number must keep up with the free runs that a
        // region grants, or the offer below comes too early.
        for (int i = 0; i < 3; i++)
            RewardedAdManager.CountRun(1);
        // Has to follow the counting, as it is the player without free runs who is asked.
        RewardedMapDialog.Offer();
        yield return Wait.Seconds(1);
    }

    /// <summary>One of the sponsors' cards. They take turns, so the ones before it are shown first.</summary>
    static IEnumerator<Wait> Card(string content, int number, float seconds)
    {
        // The turns are skipped in the preparing action, before Watch takes the next card: for
        // number 3 there are three calls of Next, for 0 none. The result of watching is ignored.
        for (
            var steps = MenuViews.Show(
                content,
                static () => PlayerServices.Current.Videos.Watch("picture", static _ => { }),
                before: () =>
                {
                    for (int i = 0; i < number; i++)
                        Sponsor.Next();
                }
            );
            steps.MoveNext();

        )
            yield return steps.Current;
        // These frames come on top of `seconds`: ad-card-early is taken 60 frames and 1.2 seconds
        // after the card was asked for.
        for (int i = 0; i < 60; i++)
            yield return Wait.Frame;
        // Counted in real seconds, unlike the other pauses of this class.
        yield return Wait.RealSeconds(seconds);
    }
}
