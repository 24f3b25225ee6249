using System.Collections.Concurrent;
using System.Diagnostics;
using Zephyrine;

namespace Studio;

/// <summary>
/// Lets the stranger run on many tracks at once, without a window, to prove that each of them can be survived and that
/// nothing goes wrong on the way.
/// </summary>
static class Fairness
{
    /// <summary>Metres of track that every run must make, and the seconds of play that it may take.</summary>
    public const float Length = 6000;
    const float LongestRun = 900;

    /// <summary>Metres in a tick beyond which the runner was put somewhere else.</summary>
    const float LongestStep = 3;
    public const string Sounds = "Sounds";

    sealed record Outcome(int Seed, float Metres, string? Fault, Rests Rests, Returns Returns);

    /// <summary>Plays the seeds from 1 on and prints each fault. Returns how many runs were good and how many not.</summary>
    public static (int Good, int Bad) Prove(string contentFolder, int seeds)
    {
        var watch = Stopwatch.StartNew();
        var sounds = OpenSounds(contentFolder);
        var outcomes = new ConcurrentBag<Outcome>();
        long ticks = 0;
        Parallel.For(1, seeds + 1, new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount }, seed =>
        {
            var outcome = Play(contentFolder, sounds, seed, out int played);
            Interlocked.Add(ref ticks, played);
            outcomes.Add(outcome);
            if (outcome.Fault is { } wrong)
                Console.WriteLine($"seed {seed}: {wrong} after {outcome.Metres:0} m");
        });
        int bad = outcomes.Count(o => o.Fault is not null);
        Console.WriteLine(
            FormattableString.Invariant(
                $"fair: {seeds - bad} of {seeds} tracks of {Length / 1000:0} km survived; {ticks / 60} s played in {watch.Elapsed.TotalSeconds:0} s"
            )
        );
        Rests.Tell([.. outcomes.Select(o => o.Rests)]);
        return (seeds - bad, bad + Returns.Tell(outcomes.Select(o => o.Returns)));
    }

    /// <summary>All games side by side may hear the same sounds; everything else is their own.</summary>
    public static Bundle OpenSounds(string contentFolder) =>
        Bundle.Open(Sounds, Path.Combine(contentFolder, Sounds + ".kelda3d"), out string? fault) ?? throw new InvalidDataException(fault);

    static Outcome Play(string contentFolder, Bundle sounds, int seed, out int ticks)
    {
        ticks = 0;
        var rests = new Rests();
        var returns = new Returns();
        using var world = new World { Random = new(seed) };
        string? error = null;
        world.Journal.Written += (severity, text) =>
        {
            if (severity == Severity.Error)
                error ??= text;
        };
        Resources.Mount(sounds);
        GameStart.Begin(contentFolder, seed, except: Sounds);
        // Every tenth one is new to the game; the regions take turns.
        GameProfile.SharedInstance.ProfileData.ShowTutorial = seed % 10 == 1;
        SceneObject.Create("stranger").Add<Stranger>();
        float metres = 0,
            last = -20;
        Vector3? before = null;
        int moving = 0;
        for (; ticks < LongestRun * 60; ticks++)
        {
            world.Tick();
            if (ZPWorldInfo.RunnerGame is not { Stage: { TheRunner: { } runner, GameRegionID: >= 0 } } game)
                continue;
            if (game.ActiveGameState is ReadyState)
            {
                var all = ZPWorldInfo.RegionMgr.RegionSelectDisplayOrder;
                int region = all[seed % all.Count];
                if (game.Stage.GameRegionID == region)
                    game.StartGame();
                else
                {
                    // In a preview of a region that the player does not own, the run never leaves its road.
                    ZPWorldInfo.RegionMgr.UnlockRegion(region);
                    game.Stage.LoadRegion(region, RegionLoadType.None);
                }
            }
            // Along the road: the runner's own count holds the height of his jumps, too.
            if (before is { } place && Vector3.Distance(place, runner.CurrentPosition) is < LongestStep and var step)
                metres += step;
            before = runner.CurrentPosition;
            if (game.ActiveGameState is RunningState)
            {
                rests.Watch(runner);
                returns.Watch(runner, metres);
            }
            if (error is not null)
                return new(seed, metres, error, rests, returns);
            if (runner.IsDead)
                return new(seed, metres, Describe(runner), rests, returns);
            if (metres >= Length)
                return new(seed, metres, null, rests, returns);
            if (game.ActiveGameState is not RunningState || ++moving % 600 != 0)
                continue;
            if (metres < last + 20)
                return new(
                    seed,
                    metres,
                    $"stuck at {runner.Object.Position} on {runner.CurrentTrackPiece?.Variation.PieceName} in {game.ActiveGameState}",
                    rests,
                    returns
                );
            last = metres;
        }
        return new(seed, metres, $"the run takes too long, now in {ZPWorldInfo.RunnerGame?.ActiveGameState}", rests, returns);
    }

    static string Describe(ZPRunnerPawn runner)
    {
        var piece = runner.CurrentTrackPiece;
        return $"{runner.Dangers.DeathType} on {piece?.Variation.PieceName} behind {piece?.PreviousTrackPiece?.Variation.PieceName} at {runner.CurrentSpeed:0.0} m/s, lean {runner.PlayerXOffset:0.0}";
    }
}
