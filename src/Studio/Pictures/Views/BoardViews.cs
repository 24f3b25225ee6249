/*
 * Builds views of leaderboards, achievements, sharing, support and rivals during a run. Each view
 * pairs a name with a function that yields waits, and its steps run only as these are drawn. Most
 * go through MenuViews.Show, which starts the game, prepares the player, opens a menu and then
 * acts on it; the hud views go through RunViews.Do. Hold and Climb first play Show to its end and
 * then add steps of their own. Reach prepares the player and has to run before the menu opens, so
 * it is passed as the before step.
 */
using Zephyrine;

namespace Studio;

/// <summary>Rivals, achievements, sharing and customer support.</summary>
static class BoardViews
{
    /// <summary>
    /// Read anew at each use, because the controller exists only once a game has started.
    /// </summary>
    static IUISystemController Ui => MenuViews.Ui;

    public static IEnumerable<View> All =>
        [
            .. from kind in Enum.GetNames<LeaderboardKind>()
            select new View("board-" + kind.ToLowerInvariant(), content =>
                MenuViews.Show(content, () => Ui.PushMenu("FE_Leaderboard"), () => MenuViews.Press(kind), Reach)
            ),
            new("board-achievements", content => MenuViews.Show(content, () => Ui.PushMenu("FE_Achievements"), before: Reach)),
            new("board-news", content =>
                MenuViews.Show(
                    content,
                    () => Ui.PushMenu("FE_Leaderboard"),
                    () => KorvexGameServicesManager.ReportAchievement(Achievement.All[0])
                )
            ),
            new("board-brag", content => MenuViews.Show(content, Brag, before: Reach)),
            new("board-bragged", content => MenuViews.Show(
                    content,
                    Brag,
                    () =>
                    {
                        // Answers with success at once and takes no picture. It must be in place
                        // before Save is pressed, since the press may ask for it.
                        World.Current.Photograph = static (_, _, done) => done(true);
                        World.Current.Find<ZPUIManager>()!.ActiveDialog!.Object.Find("Save")!.Get<Button>()!.Press();
                    },
                    Reach
                )),
            new("board-climb", content => Climb(content, 0.15f)),
            new("board-climbed", content => Climb(content, 3.5f)),
            new("support-id", content => Hold(content, 3.2f)),
            new("support-code", content => Hold(content, 7.2f)),
            new("support-request", content =>
                MenuViews.Show(
                    content,
                    () => Ui.PushMenu("FE_Settings"),
                    () => ZPSupportManager.ProcessSupportCode("REFUND"),
                    () => World.Current.Settings.Set("SupportURL", "nowhere")
                )
            ),
            new("hud-rival", content => RunViews.Do(content, () => { }, 2)),
            new("hud-rival-passed", content => RunViews.Do(content, () => ZPWorldInfo.RunnerGame!.Tally.AddScore(10_000), 0.3f)),
            new("hud-rival-behind", content => RunViews.Do(content, () => ZPWorldInfo.RunnerGame!.Tally.AddScore(300_000), 2)),
        ];

    /// <summary>A finger rests on the version of the game.</summary>
    static IEnumerator<Wait> Hold(string content, float seconds)
    {
        // C# cannot yield a whole enumerator, so the waits of Show are handed on one by one.
        // Nothing below runs until the menu has opened and settled.
        for (var steps = MenuViews.Show(content, () => Ui.PushMenu("FE_Settings")); steps.MoveNext(); )
            yield return steps.Current;
        World.Current.Settings.Set(KorvexNetworkHelper.OnlineSetting, 1);
        // The touch needs pixels, so the middle of the label's box is converted from world space.
        // The menu must be open by now, or the lookup throws.
        var at = Screen.Current.ToPixels(World.Current.Find<ZPUIManager>()!.ActiveMenu!.Object.Find("Version")!.Area!.WorldBox.Middle);
        Input.Current.Touch(0, at);
        // Counts real seconds, unlike the other waits here. The two callers hold for 3.2 and 7.2
        // seconds to reach different stages.
        yield return Wait.RealSeconds(seconds);
        Input.Current.Lift(0, at);
        yield return Wait.Seconds(0.6f);
    }

    /// <summary>After a run that left some rivals behind.</summary>
    static IEnumerator<Wait> Climb(string content, float seconds)
    {
        for (var steps = MenuViews.Show(content, static () =>
            {
                // The run's figures are written before the menu is pushed, so that they are there
                // when it opens. The score of 128,450 stands far above the old best of 6,000.
                var run = ZPWorldInfo.RunnerGame!.Tally.LastGameStats;
                run.Score = 128_450;
                run.BestHighScore = 6_000;
                run.DistanceTraveled = 4_821;
                run.CoinCountTotal = 386;
                GameProfile.SharedInstance.UpdateStatsForSession(run.Score, run.CoinCountTotal, 0, 0, (int)run.DistanceTraveled, false, 0);
                Ui.PushMenu("FE_PostGame");
            }); steps.MoveNext(); )
            yield return steps.Current;
        // Adds to the 0.8 seconds that Show waits after opening: 0.15 ends about 0.95 seconds
        // after the push, 3.5 about 4.3.
        yield return Wait.Seconds(seconds);
    }

    static void Brag() =>
        UIShareHelper.OnShareButtonClicked(
            new()
            {
                Score = 128_450,
                DistanceTraveled = 4821,
                CoinCountTotal = 386,
            },
            static _ => { }
        );

    /// <summary>A player who has played for a season.</summary>
    static void Reach()
    {
        // Collect goes first and fills the profile; the session recorded last carries the same
        // score, 128,450, that Collect sets as the high score.
        MenuViews.Collect();
        GameProfile.SharedInstance.ProfileData.DaysSinceInstall = 40;
        GameProfile.SharedInstance.UpdateStatsForSession(128_450, 386, 3, 0, 4_821, false, 0);
    }
}
