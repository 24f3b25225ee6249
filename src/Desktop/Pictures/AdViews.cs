/*
 * Lists views by name, each made from a content string and run as a series of waits. The card
 * views share one routine and differ only in how many sponsors are passed over and how long it
 * waits at the end. The others open a menu screen through MenuViews.Show and hand it a change to
 * the profile or the weekly reward.
 */
using Zephyrine;

namespace Desktop;

/// <summary>What the sponsors have to say, and the places that ask for them.</summary>
static class AdViews
{
    const int Cards = 5;

    public static IEnumerable<View> All =>
    [
        .. from card in Enumerable.Range(0, Cards) select new View("ad-card-" + card, content => Card(content, card, 7)),
        new("ad-card-early", content => Card(content, 1, 1.2f)),
        new("ad-card-end", content => Card(content, 1, 10.4f)),
        new("ad-watched-days", content => MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("UGUIWatchAdsScreen"), static () => { }, static () =>
        {
            SocialWatchAdsManager.CanShow();
            GameProfile.SharedInstance.ProfileData.NoOfAdsWatched = 1;
        })),
        new("ad-watched-week", content => MenuViews.Show(content, static () => MenuViews.Ui.PushMenu("UGUIWeeklyRewardsAdScreen"), static () => { }, static () =>
        {
            WeeklyFeaturedRewardManager.UpdateAdSeenCountForWeeklyFeaturedRewardData();
        })),
    ];

    /// <summary>They take turns: so many are asked for one after the other.</summary>
    static IEnumerator<Wait> Card(string content, int number, float seconds)
    {
        for (var steps = MenuViews.Show(content, () =>
        {
            for (int i = 0; i < number; i++) Sponsor.Next();
            PlayerServices.Current.Videos.Watch("picture", static _ => { });
        }); steps.MoveNext();) yield return steps.Current;
        // The sleep follows each resumed frame, so these 60 frames take about 0.3 seconds or more
        // before the last wait begins.
        for (int i = 0; i < 60; i++, Thread.Sleep(5)) yield return Wait.Frame;
        yield return Wait.RealSeconds(seconds);
    }
}
