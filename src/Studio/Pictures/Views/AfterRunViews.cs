/*
 * Brings up the panels after a run and the pages of a pause, mostly with figures written straight
 * into the game instead of earned. Open fills in the last run, settles it and pushes the panels;
 * Show opens them and then takes turns between waiting and tapping; Numbers lets LeadOn tap on
 * until the last panel. Pause and Return need a run that really starts, so they begin with
 * RunViews.Ready. In all of them the figures must be written before the step that counts or shows
 * them.
 */
using Zephyrine;

namespace Studio;

/// <summary>What stands before a player whose run pauses or has ended; the panels after a run each some moments after the one before was left.</summary>
static class AfterRunViews
{
    /// <summary>
    /// In a list of seconds the last number is the wait before the picture, and each one before it
    /// ends in a tap. The after-rank view thus taps four times and is taken 14.1 seconds after the
    /// menus are done.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("after-score", content => Show(content, 1.5f)),
            new("after-goals", content => Show(content, 4)),
            new("after-chest", content => Show(content, 4, 1)),
            new("after-rewards", content => Show(content, 4, 1.5f, 6, 1)),
            new("after-rank", content => Show(content, 4, 1.5f, 6, 1, 1.6f)),
            new("after-numbers", content => Numbers(content, times: 1)),
            new("after-runner", content => Show(
                    content,
                    static () =>
                    {
                        // Throws if no runner is sold for tokens; runners without a price are
                        // passed over.
                        var runner = CharacterManager.GetCharacterDataList().First(static c => c.Price?.GetCostType() == CostType.Token);
                        // Exactly as many tokens as the runner costs, so that he can just be had.
                        GameProfile.GetActiveUserData().CharacterTokens[runner.CharacterId] = runner.Price!.GetCost();
                        // Comes after the tokens, because Open settles the run for the player as
                        // he is then.
                        Open();
                    },
                    4,
                    1.5f,
                    6,
                    1,
                    5,
                    1,
                    1
                )),
            new("after-feature", content => Show(content, () => Open(FTUEModule.DailyChallenges), 1.5f)),
            new("after-friend", content => Show(content, () => Open(beatsFriend: true), 4)),
            new("after-return", Return),
            new("after-long", content => Show(content, static () => Open(times: Long), 1.5f)),
            new("after-long-numbers", content => Numbers(content, Long)),
            .. from page in Enumerable.Range(0, 8) select new View("pause-" + page, content => Pause(content, page)),
            new("pause-locked", content => Pause(content, page: 1, isNew: true)),
            new("pause-long", content => Pause(content, page: 0, Long)),
            new("pause-long-rank", content => Pause(content, page: 6, Long)),
        ];

    /// <summary>How much more than a usual run the longest ones bring.</summary>
    const int Long = 640;

    /// <param name="seconds">Until the first tap, the next one, and so on.</param>
    static IEnumerator<Wait> Show(string content, params float[] seconds) => Show(content, static () => Open(), seconds);

    /// <summary>
    /// Takes its own opening action, for runs that differ from the usual one.
    /// </summary>
    static IEnumerator<Wait> Show(string content, Action open, params float[] seconds)
    {
        for (var steps = MenuViews.Show(content, open, before: MenuViews.Progress); steps.MoveNext(); )
            yield return steps.Current;
        // For 4, 1.5 it waits 4, taps, waits 1.5 and ends. Without any numbers the steps end as
        // soon as the menus are done.
        for (int i = 0; i < seconds.Length; i++)
        {
            yield return Wait.Seconds(seconds[i]);
            // No tap after the last wait, or the picture would show the panel after the wanted
            // one.
            if (i == seconds.Length - 1)
                yield break;
            // Looked up again for each tap, since a dialog may have come or gone. An active dialog
            // takes the tap as its back button; otherwise the panel below gets it.
            var ui = World.Current.Find<ZPUIManager>()!;
            if (ui.ActiveDialog is { } dialog)
                dialog.OnBackButtonPressed();
            else
                MenuViews.Press("Anywhere");
        }
    }

    /// <summary>
    /// A single wait means that Show itself does not tap, and leaves all tapping to LeadOn.
    /// </summary>
    static IEnumerator<Wait> Numbers(string content, int times)
    {
        for (var steps = Show(content, () => Open(times: times), 2); steps.MoveNext(); )
            yield return steps.Current;
        for (var steps = LeadOn(); steps.MoveNext(); )
            yield return steps.Current;
    }

    /// <summary>Taps until the last panel comes.</summary>
    internal static IEnumerator<Wait> LeadOn()
    {
        // Looks before each tap, so none falls on the last panel once it is on. After 30 taps,
        // some 18 seconds, it goes on with whatever is shown.
        for (int i = 0; i < 30 && World.Current.Find<UGUIPostGameStatsView>() is not { IsOn: true }; i++)
        {
            if (World.Current.Find<ZPUIManager>()!.ActiveDialog is { } dialog)
                dialog.OnBackButtonPressed();
            else
                MenuViews.Press("Anywhere");
            yield return Wait.Seconds(0.6f);
        }
        // Gives the question over the panel time to appear, so that there is something to close.
        yield return Wait.Seconds(2);
        // What the player might do next is asked over it.
        World.Current.Find<ZPUIManager>()!.ActiveDialog?.OnBackButtonPressed();
        yield return Wait.Seconds(0.6f);
    }

    /// <summary>A run that has come far stands still, and its player leafs to one of the pages.</summary>
    static IEnumerator<Wait> Pause(string content, int page, int times = 1, bool isNew = false)
    {
        // Only after these steps is there a game to start.
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        MenuViews.Progress();
        MenuViews.Collect();
        // Set after Progress and Collect, so that they cannot undo it.
        if (isNew)
            GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.NewPlayer;
        var game = ZPWorldInfo.RunnerGame!;
        game.StartGame();
        // Figures written earlier could be lost to the start of the run or its intro.
        yield return Wait.Until(() => game.InProgress && !game.IsIntroActive);
        // With Long the score becomes 28,450 * 640 = 18,208,000, which tests how wide numbers fit.
        // The jumps are not multiplied.
        var run = game.Tally.Stats;
        (run.Score, run.CoinCountTotal, run.DistanceTraveled, run.JumpsThisRun) = (28_450 * times, 186 * times, 1_821 * times, 14);
        // The goals must be counted from the new figures before the pause shows them.
        game.Goals.UpdateAll();
        game.PauseGameIfPossible(false);
        yield return Wait.Seconds(0.8f);
        // Page 0 is the one that the pause opens with, so it needs no press; page 6 needs six.
        for (int i = 0; i < page; i++)
            MenuViews.Press("Next");
        yield return Wait.Seconds(0.8f);
        for (int i = 0; i < 60; i++)
            yield return Wait.Frame;
    }

    /// <summary>A runner falls, and is bought back.</summary>
    static IEnumerator<Wait> Return(string content)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        MenuViews.Collect();
        ZPMenu.StartGame();
        // Nobody steers the runner, so this waits until he has fallen and the offer to save him is
        // the active menu.
        yield return Wait.Until(static () => World.Current.Find<ZPUIManager>()!.ActiveMenu is UGUISaveMeScreen);
        yield return Wait.Seconds(1);
        MenuViews.Press("PayGems");
        yield return Wait.Seconds(1.5f);
    }

    /// <param name="opened">A feature that the run has opened.</param>
    static void Open(FTUEModule opened = FTUEModule.Undefined, bool beatsFriend = false, int times = 1)
    {
        var player = GameProfile.GetActiveUserData();
        // The first goal is met exactly, so each of these runs has a goal to show as done.
        player.objectivesActive[0].EarnedStatValue = player.objectivesActive[0].StatValue;
        var run = ZPWorldInfo.RunnerGame!.Tally.LastGameStats;
        run.DeathType = DeathTypes.Eaten;
        run.Score = 128_450 * times;
        run.CoinCountTotal = 386 * times;
        run.DistanceTraveled = 4_821 * times;
        run.GemCountTotal = 3 * times;
        // Not multiplied, and below even the usual score of 128,450, so the run beats the record.
        run.BestHighScore = 21_000;
        // Gems are the player's as soon as his runner takes them.
        player.AwardCurrency(RewardType.Gems, run.GemCountTotal, "picture");
        // Takes its numbers from the run, so it must follow the lines that fill it in.
        GameProfile.SharedInstance.UpdateStatsForSession(
            run.Score,
            run.CoinCountTotal,
            run.GemCountTotal,
            0,
            (int)run.DistanceTraveled,
            false,
            0
        );
        // The friend's 99,280 lies below the run's 128,450, so he is beaten. The next step takes
        // the challenge at index 0 for his, which holds only if no other one comes before it.
        if (beatsFriend)
            ChallengeManager.AddFriendChallenge(player, "石头", 99_280, 1);
        if (beatsFriend)
            player.FriendChallengesActive[0].EarnedStatValue = run.Score;
        // Settles what has been set above; a goal or challenge changed after this would come too
        // late.
        PostGameInfo.Settle(player, 0);
        // Written even when nothing was opened, so that the panels do not find a feature left from
        // before.
        FTUEManager.ActiveFTUEModuleTrigger = opened;
        MenuViews.Ui.PushMenu("FE_PostGame");
    }
}
