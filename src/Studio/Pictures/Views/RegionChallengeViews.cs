/*
 * Builds the named views of a region challenge, in the menus and in a run. Show and Play are the
 * two paths: both fix the calendar at a chosen moment, have Prepare set up the player's progress,
 * and then act after given delays. Show opens a menu or page, while Play starts the challenge
 * itself and waits for the intro to end. Since the challenge is looked up by the current time, the
 * moment passed in decides which one a view is about. Numbers continues from a finished Play into
 * the panels after the run.
 */
using Zephyrine;
using Flags = Zephyrine.RegionChallengePlayerProgress.Flags;

namespace Studio;

/// <summary>A region challenge from its announcement to its reward.</summary>
static class RegionChallengeViews
{
    /// <summary>In the week of the list's first challenge, and on the first day of the next.</summary>
    static readonly DateTime _open = new(2027, 1, 27, 9, 0, 0, DateTimeKind.Utc),
        _over = _open.AddDays(5);

    /// <summary>In the weeks of the second and the fourth, with other places and rules.</summary>
    static readonly DateTime _far = _open.AddDays(7),
        _single = _open.AddDays(21);

    /// <summary>
    /// Not null-checked, so it is for use once a run has been set up, as in Play.
    /// </summary>
    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;
    static RegionChallengeManager Challenges => ZPWorldInfo.RegionChallengeMgr;

    /// <summary>
    /// The earned value and the moment together choose the state shown. An earned value of 0 leaves
    /// the player without a progress record, as in challenge-new, which also takes back the seen
    /// tutorial.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("challenge-title", content =>
                Show(content, _open, 0, () => MenuViews.Ui.ResetToStartingMenu("FE_Title"), static () => { })
            ),
            new("challenge-new", content =>
                Show(content, _open, 0, RegionChallengeHelper.PushRegionChallengePage, static () =>
                    GameProfile.SharedInstance.ProfileData.HasSeenGCTutorial = false
                )
            ),
            new("challenge-page", content => Show(content, _open, 9500, RegionChallengeHelper.PushRegionChallengePage)),
            new("challenge-far", content => Show(content, _far, 450, RegionChallengeHelper.PushRegionChallengePage)),
            new("challenge-travel", content =>
                Show(content, _far, 450, RegionChallengeHelper.PushRegionChallengePage, seconds: 0.6f, then: Travel, wait: 0.25f)
            ),
            new("challenge-choice", content =>
                Show(
                    content,
                    _open,
                    9500,
                    static () => UGUIChallengeScreen.Open(UGUIChallengeScreen.Tab.Daily),
                    then: static () => MenuViews.Press("Play"),
                    wait: 1
                )
            ),
            // The title opens this page by itself.
            new("challenge-over", content =>
                Show(content, _over, 21_000, static () => MenuViews.Ui.ResetToStartingMenu("FE_Title"), seconds: 2, then: Greet, wait: 2)
            ),
            new("challenge-prize", content =>
                Show(content, _over, 21_000, static () => MenuViews.Ui.ResetToStartingMenu("FE_Title"), seconds: 2, then: Greet, wait: 9)
            ),
            new("challenge-map", content => Show(content, _far, 450, static () => MenuViews.Ui.PushMenu("FE_RegionSelect"))),
            new("challenge-notice", content =>
                Show(
                    content,
                    _open.AddDays(1),
                    0,
                    static () => MenuViews.Ui.ResetToStartingMenu("FE_Title"),
                    then: static () => MenuViews.Press("NoticeBoard"),
                    wait: 1
                )
            ),
            new("challenge-run", content => Play(content, _open, 1500, 4)),
            new("challenge-tier", content => Play(content, _open, 1950, 4)),
            new("challenge-far-run", content => Play(content, _far, 450, 2.5f)),
            new("challenge-pause", content =>
                Play(content, _single, 1700, 6, static () => Game.PauseGameIfPossible(false), 0.6f, static () => MenuViews.Press("Next"))
            ),
            new("challenge-after", content => Play(content, _open, 1950, 9, static () => Game.QuitGame(inSave: true), 5)),
            new("challenge-numbers", Numbers),
        ];

    /// <summary>Sets out just before the picture is taken: the region is there in no time.</summary>
    static void Travel()
    {
        // The click is put off by 1.1 seconds while Show goes on with its own waits. In
        // challenge-travel these are 0.25 seconds and 60 frames, about 1.25 seconds at 60 frames a
        // second, so the click falls just before the end. Changing one of these numbers means
        // checking the others.
        var page = World.Current.Find<UGUIRegionChallengePage>()!;
        page.Delay(1.1f, page.PlayButtonClicked);
    }

    /// <summary>The last panel after a run that counted.</summary>
    static IEnumerator<Wait> Numbers(string content)
    {
        // Quits the run after two seconds and lets Play run to its end, so that LeadOn starts from
        // what follows the run.
        for (var steps = Play(content, _open, 1950, 2, static () => Game.QuitGame(inSave: true), 2); steps.MoveNext(); )
            yield return steps.Current;
        for (var steps = AfterRunViews.LeadOn(); steps.MoveNext(); )
            yield return steps.Current;
    }

    /// <param name="earned">What the player has done for the challenge of that week.</param>
    static IEnumerator<Wait> Show(
        string content,
        DateTime now,
        int earned,
        Action open,
        Action? before = null,
        float seconds = 3,
        Action? then = null,
        float wait = 0
    )
    {
        // Set before anything is opened, and the same moment at every read: time stands still for
        // the calendar, which lets Prepare compare it with _over for equality.
        World.Current.Clock.Calendar = () => now;
        for (var steps = MenuViews.Show(content, open, before: () => Prepare(earned, before)); steps.MoveNext(); )
            yield return steps.Current;
        yield return Wait.Seconds(seconds);
        then?.Invoke();
        yield return Wait.Seconds(wait);
        // Sixty frames more, counted in frames and not in seconds, whether or not there was a
        // second action.
        for (int i = 0; i < 60; i++)
            yield return Wait.Frame;
    }

    /// <summary>Closes the welcome on the title.</summary>
    static void Greet() => World.Current.Find<ZPUIManager>()!.ActiveDialog?.OnBackButtonPressed();

    /// <summary>
    /// Sets up the player, lets the caller change that, and then records what was earned. The
    /// record is skipped when nothing was earned or when no challenge is found for the time.
    /// </summary>
    static void Prepare(int earned, Action? before = null)
    {
        MenuViews.Progress();
        MenuViews.Collect();
        var player = GameProfile.GetActiveUserData();
        player.GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 12);
        GameProfile.SharedInstance.ProfileData.HasSeenGCTutorial = true;
        // Runs after the defaults above so that it can override them, as challenge-new does with
        // the tutorial flag.
        before?.Invoke();
        // At _over the challenge of _open is looked up instead, so the 21,000 of challenge-over go
        // to the challenge that has ended and not to one of the current time.
        if (earned == 0 || RegionChallengeCalendar.At(Time.UtcNow == _over ? _open : Time.UtcNow) is not { } challenge)
            return;
        var progress = player.RegionChallengePlayerDataMgr.AddRegionChallengePlayerProgressRecord(challenge);
        (progress.EarnedStatValue, progress.PaidTiers) = (earned, 1);
        progress.Set(Flags.Participated | Flags.Viewed, true);
        // Comes last, so that the manager refreshes with the record already filled in.
        Challenges.Refresh();
    }

    static IEnumerator<Wait> Play(
        string content,
        DateTime now,
        int earned,
        float seconds,
        Action? then = null,
        float wait = 0.8f,
        Action? last = null
    )
    {
        // The calendar is fixed before the run is made ready, and Prepare comes only after that,
        // unlike in Show, where it is handed over as the step before opening.
        World.Current.Clock.Calendar = () => now;
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        Prepare(earned);
        // What the player has reached long ago would be announced as news of this run.
        KorvexGameServicesManager.SignOut();
        RegionChallengeHelper.PlayChallenge(Challenges.GetFeatureChallenge());
        // The given seconds count from the end of the intro, not from the start of the challenge.
        yield return Wait.Until(static () => Game.InProgress && !Game.IsIntroActive);
        yield return Wait.Seconds(seconds);
        then?.Invoke();
        yield return Wait.Seconds(wait);
        last?.Invoke();
        yield return Wait.Seconds(0.6f);
        // Only views with a second action get the extra frames. So challenge-run ends 4 + 0.8 +
        // 0.6 = 5.4 seconds after the intro, while challenge-pause takes 6 + 0.6 + 0.6 = 7.2
        // seconds and 60 frames.
        for (int i = 0; i < 60 && then is not null; i++)
            yield return Wait.Frame;
    }
}
