using Zephyrine;

namespace Studio;

/// <summary>What stands before a player whose run pauses or has ended; the panels after a run each some moments after the one before was left.</summary>
static class AfterRunViews
{
    public static IEnumerable<View> All =>
        [
            new("after-score", content => Show(content, 1.5f)),
            new("after-goals", content => Show(content, 4)),
            new("after-chest", content => Show(content, 4, 1)),
            new("after-rewards", content => Show(content, 4, 1.5f, 6, 1)),
            new("after-rank", content => Show(content, 4, 1.5f, 6, 1, 1.6f)),
            new("after-numbers", content => Show(content, 4, 1.5f, 6, 1, 5, 1)),
            new("after-runner", content => Show(
                    content,
                    static () =>
                    {
                        var runner = CharacterManager.GetCharacterDataList().First(static c => c.Price?.GetCostType() == CostType.Token);
                        GameProfile.GetActiveUserData().CharacterTokens[runner.CharacterId] = runner.Price!.GetCost();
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
            .. from page in Enumerable.Range(0, 7) select new View("pause-" + page, content => MenuViews.Show(
                    content,
                    static () => MenuViews.Ui.PushMenu("PauseMenu"),
                    () =>
                    {
                        for (int i = 0; i < page; i++)
                            MenuViews.Press("Next");
                    },
                    static () =>
                    {
                        MenuViews.Progress();
                        var run = ZPWorldInfo.RunnerGame!.Tally.Stats;
                        run.Score = 28_450;
                        run.CoinCountTotal = 186;
                        run.DistanceTraveled = 1_821;
                    }
                )),
        ];

    /// <param name="seconds">Until the first tap, the next one, and so on.</param>
    static IEnumerator<Wait> Show(string content, params float[] seconds) => Show(content, static () => Open(), seconds);

    static IEnumerator<Wait> Show(string content, Action open, params float[] seconds)
    {
        for (var steps = MenuViews.Show(content, open, before: MenuViews.Progress); steps.MoveNext(); )
            yield return steps.Current;
        for (int i = 0; i < seconds.Length; i++)
        {
            yield return Wait.Seconds(seconds[i]);
            if (i == seconds.Length - 1)
                yield break;
            var ui = World.Current.Find<ZPUIManager>()!;
            if (ui.ActiveDialog is { } dialog)
                dialog.OnBackButtonPressed();
            else
                MenuViews.Press("Anywhere");
        }
    }

    /// <summary>A runner falls, and is bought back.</summary>
    static IEnumerator<Wait> Return(string content)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        MenuViews.Collect();
        ZPMenu.StartGame();
        yield return Wait.Until(static () => World.Current.Find<ZPUIManager>()!.ActiveMenu is UGUISaveMeScreen);
        yield return Wait.Seconds(1);
        MenuViews.Press("PayGems");
        yield return Wait.Seconds(1.5f);
    }

    /// <param name="opened">A feature that the run has opened.</param>
    static void Open(FTUEModule opened = FTUEModule.Undefined, bool beatsFriend = false)
    {
        var player = GameProfile.GetActiveUserData();
        player.objectivesActive[0].EarnedStatValue = player.objectivesActive[0].StatValue;
        var run = ZPWorldInfo.RunnerGame!.Tally.LastGameStats;
        run.DeathType = DeathTypes.Eaten;
        run.Score = 128_450;
        run.CoinCountTotal = 386;
        run.DistanceTraveled = 4_821;
        run.GemCountTotal = 3;
        run.BestHighScore = 21_000;
        GameProfile.SharedInstance.UpdateStatsForSession(
            run.Score,
            run.CoinCountTotal,
            run.GemCountTotal,
            0,
            (int)run.DistanceTraveled,
            false,
            0
        );
        if (beatsFriend)
            ChallengeManager.AddFriendChallenge(player, "石头", 99_280, 1);
        if (beatsFriend)
            player.FriendChallengesActive[0].EarnedStatValue = run.Score;
        PostGameInfo.Settle(player, 0);
        FTUEManager.ActiveFTUEModuleTrigger = opened;
        MenuViews.Ui.PushMenu("FE_PostGame");
    }
}
