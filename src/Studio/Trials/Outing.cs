using Zephyrine;
using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Studio;

/// <summary>One whole run of somebody who errs.</summary>
/// <param name="End">What ended it; null when his time was up first.</param>
readonly record struct Outing(GameStats Stats, string? End)
{
    /// <summary>Seconds after which a run is given up.</summary>
    public const double Longest = 900;

    /// <summary>The player takes no powers in one of so many runs, as some goals ask for.</summary>
    const int RunsToModesty = 4;

    /// <summary>Begins a game that nobody sees or hears, and comes back with its title.</summary>
    /// <param name="sounds">All games side by side share them.</param>
    public static void Begin(World world, string contentFolder, Bundle sounds)
    {
        Resources.Mount(sounds);
        GameStart.Begin(contentFolder, except: Fairness.Sounds);
        Wait(world, static () => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState } && CollectablesManager.Collectables.Count > 0);
        GameProfile.SharedInstance.ProfileData.ShowTutorial = false;
    }

    public static void Wait(World world, Func<bool> condition)
    {
        while (!condition())
            world.Tick();
    }

    public static void GoTo(World world, int region)
    {
        var stage = ZPWorldInfo.RunnerGame!.Stage;
        if (stage.GameRegionID == region)
            return;
        stage.LoadRegion(region, RegionLoadType.None);
        Wait(world, () => RunViews.IsAt(region));
    }

    /// <param name="seconds">Time that the player has for the run.</param>
    public static Outing Play(World world, Learner learner, double seconds = Longest)
    {
        var game = ZPWorldInfo.RunnerGame!;
        // A chest lets nobody run before it is emptied.
        while (World.Current.Find<ZPUIManager>()?.ActiveDialog is { } dialog)
        {
            dialog.OnBackButtonPressed();
            world.Tick();
        }
        var player = SceneObject.Create("player");
        var stranger = player.Add(new Stranger { Learner = learner });
        bool isModest = GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(Stat.TotalRuns) % RunsToModesty == RunsToModesty - 1;
        player.Add(new Collector(stranger, learner.Skill) { IsModest = isModest });
        game.StartGame();
        for (int i = 0; i < 60 * Math.Min(seconds, Longest) && game.Stage.TheRunner is not { IsDead: true }; i++)
            world.Tick();
        string? end = game.Stage.TheRunner is { IsDead: true } runner ? Name(runner) : null;
        player.Destroy();
        game.QuitGame(inSave: true);
        Wait(world, () => game.ActiveGameState is ReadyState);
        return new(game.Tally.LastGameStats, end);
    }

    /// <summary>What the player would say that he died of.</summary>
    static string Name(ZPRunnerPawn runner) =>
        (runner.Dangers.DeathType, runner.CurrentTrackPiece?.Definition) switch
        {
            (DeathTypes.Eaten, _) => "pack",
            (_, null) => "nothing",
            (_, { IsMandatoryTurn: true }) => "corner",
            (DeathTypes.Ledge or DeathTypes.MineLedge, _) or (_, { IsLedge: true }) => "edge",
            (DeathTypes.Fall or DeathTypes.WaterLeft or DeathTypes.WaterRight, _) => "gap",
            (_, { IsGenericObstacle: true }) => "beside",
            (_, { IsSlideUnder: true, IsJumpOver: false }) => "overhead",
            _ => "underfoot",
        };

    /// <summary>How often each end came to those that had one, the commonest first.</summary>
    public static string Count(IEnumerable<Outing> runs)
    {
        var ends = runs.Select(static run => run.End).OfType<string>().ToList();
        return string.Join(
            ", ",
            ends.CountBy(static end => end)
                .OrderByDescending(static end => end.Value)
                .Select(end => FormattableString.Invariant($"{end.Key} {(double)end.Value / ends.Count:0%}"))
        );
    }
}
