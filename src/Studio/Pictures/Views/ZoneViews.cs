/*
 * Brings a run to chosen moments in the zones beside the road, by laying a short track that leads
 * straight to the zone wanted. All names the views, and Show works in two stages: RunViews.Ready
 * brings up the region's game, then Lead replaces its track, starts the run and waits for the
 * moment. Lead can also be called alone in a game that stands already, while Shine does without it
 * and runs on the track that Ready left.
 */
using Zephyrine;

namespace Studio;

/// <summary>What is met in the zones beside the road. The stranger is led there by the shortest way.</summary>
static class ZoneViews
{
    /// <summary>
    /// Frost and Lagoon are region numbers, beside 0 for the terrace; the others are kinds of
    /// pieces. Plain is also the number of the plain road's zone, which is why Lead compares a zone
    /// with it. Zone 1 is entered by the piece (region, 1, 22), zone 3 by (region, 3, 0).
    /// </summary>
    const int Frost = 1,
        Lagoon = 2,
        Plain = 1,
        Parting = 22,
        Way = 0;

    /// <summary>Where the path along the cliffs changes sides, and where it turns.</summary>
    const int OverToLeft = 6,
        OverToRight = 7,
        HeadlandLeft = 4,
        HeadlandRight = 5;

    static ZPRunnerPawn Runner => ZPWorldInfo.RunnerGame!.Stage.TheRunner!;

    static bool IsLeaving() => Runner.CurrentTrackPiece!.Definition.CategoryType == TrackPieceDefinition.Category.ZoneExitTransition;

    /// <summary>
    /// The times count from different moments. Those of Moments and Lessons start at the entrance,
    /// while the parting, leaving and tunnel views bring a condition of their own and count from
    /// when it comes true.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            .. Moments("cart-in", 0, 3, [-0.3f, -0.15f, 0, 0.05f, 0.1f, 0.2f, 0.4f]),
            .. Moments("board-in", Frost, 2, [-0.3f, 0, 0.1f, 0.3f]),
            .. Moments("sled-in", Frost, 3, [-0.5f, -0.2f, 0, 0.1f, 0.3f, 0.6f, 1.5f, 3, 5, 8, 11, 14]),
            .. Moments("flume-in", Lagoon, 2, [-0.9f, -0.3f, 2, 4, 6, 8, 10, 12, 14, 16]),
            .. Enumerable
                .Range(0, 14)
                .Select(at => new View($"cornice-in+{at:00}s", content =>
                    Show(content, Lagoon, 3, at, teaches: false, course: [OverToRight, HeadlandRight, OverToLeft, HeadlandLeft])
                )),
            .. (((int, string)[])[(0, "terrace"), (Frost, "frost"), (Lagoon, "lagoon")]).SelectMany(r =>
                ((float[])[0, 0.7f, 1.2f, 1.8f]).Select(later => new View($"parting-{r.Item2}-{later:0.0}s", content =>
                    Show(content, r.Item1, Plain, later, false, static () => Runner.CurrentTrackPiece!.Definition.IsYJunction)
                ))
            ),
            .. (
                ((string, int, int, int)[])
                    [
                        ("gorge", 0, 2, 3),
                        ("mine", 0, 3, 2),
                        ("piste", Frost, 2, 2),
                        ("sled", Frost, 3, 2),
                        ("flume", Lagoon, 2, 2),
                        ("cornice", Lagoon, 3, 2),
                    ]
            ).SelectMany(z =>
                ((float[])[0.8f, 1.2f, 1.6f, 2]).Select(later => new View($"leaving-{z.Item1}-{later:0.0}s", content =>
                    Show(content, z.Item2, z.Item3, later, false, IsLeaving, course: [z.Item4])
                ))
            ),
            .. Lessons("teach-cart", 0, 3, [1, 2.4f, 3.6f, 5, 7, 9, 11, 13, 15]),
            .. Lessons("teach-flume", Lagoon, 2, [2, 3.6f, 5, 7, 9, 11, 13, 15]),
            .. Lessons("teach-sled", Frost, 3, [2, 3.6f, 5, 7, 9, 11, 13, 15, 17, 19]),
            .. Lessons("teach-piste", Frost, 2, [2, 3.6f, 5, 7, 9]),
            .. Lessons("teach-cable", 0, 2, [0]),
            .. ((float[])[0, 0.05f, 0.1f, 0.15f, 0.2f, 0.3f, 0.45f, 0.6f, 0.8f, 1]).Select(later => new View(
                $"tunnel-{later:0.00}s",
                content =>
                    Show(content, 0, 3, later, false, () => Runner.CurrentTrackPiece!.Variation.PieceName == "MineTunnel", "MineTunnel")
            )),
            .. (((int, string)[])[(0, "terrace"), (Frost, "frost"), (Lagoon, "lagoon")]).SelectMany(r =>
                ((float[])[0.3f, 1, 2, 3.5f]).Select(later => new View($"light-road-{r.Item2}-{later:0.0}s", content =>
                    Shine(content, r.Item1, later)
                ))
            ),
            new("light-road-cornice", ShineOnCliffs),
        ];

    /// <summary>
    /// The two-part format gives every name a sign: -0.3 makes cart-in-00.30s and 0 makes
    /// cart-in+00.00s.
    /// </summary>
    static IEnumerable<View> Moments(string name, int region, int zone, float[] seconds) =>
        seconds.Select(at => new View($"{name}{at:+00.00;-00.00}s", content => Show(content, region, zone, at, teaches: false)));

    static IEnumerable<View> Lessons(string name, int region, int zone, float[] seconds) =>
        seconds.Select(at => new View($"{name}-{at:00.0}s", content => Show(content, region, zone, at, teaches: true)));

    /// <param name="seconds">Counted from the moment when the runner enters the zone, or from another one.</param>
    /// <param name="piece">A look that comes right after the entrance.</param>
    /// <param name="course">The kinds of pieces that follow it.</param>
    static IEnumerator<Wait> Show(
        string content,
        int region,
        int zone,
        float seconds,
        bool teaches,
        Func<bool>? moment = null,
        string? piece = null,
        int[]? course = null
    )
    {
        // The steps are passed on one by one, so that the caller does the waiting. Ready has to
        // end first, since Lead needs the game and its runner. It is told not to teach even for
        // lessons, because Lead turns the tutorial on itself.
        for (var ready = RunViews.Ready(content, region, teaches: false); ready.MoveNext(); )
            yield return ready.Current;
        for (var way = Lead(region, zone, seconds, teaches, moment, piece, course); way.MoveNext(); )
            yield return way.Current;
    }

    /// <summary>The same in a game whose region stands.</summary>
    internal static IEnumerator<Wait> Lead(
        int region,
        int zone,
        float seconds = 0,
        bool teaches = false,
        Func<bool>? moment = null,
        string? piece = null,
        int[]? course = null
    )
    {
        // Negative times count back from an entrance that is taken to come one second after the
        // runner reaches the zone's first piece. With -0.3 the wait from that piece is 1 - 0.3 =
        // 0.7 s, so times should not go below -1.
        const float before = 1;
        var game = ZPWorldInfo.RunnerGame!;
        var track = game.Stage.TrackMgr;
        if (teaches)
        {
            GameProfile.SharedInstance.ProfileData.ShowTutorial = true;
            GameProfile.SharedInstance.ProfileData.TutorialsCompleted.SetTutorialCompleted(ZPGameRunnerGameplay.Run);
            game.Tutorials.Prepare();
        }
        track.CleanupTrack();
        var section = new TrackSection();
        for (int i = 0; i < (teaches ? 6 : 3); i++)
            section.Pieces.Add(new() { ID = new(region, 1, Plain) });
        // The entrance follows three plain pieces, or six when teaching. A cornice-in view thus
        // queues eight pieces: three plain ones, the entrance, then the kinds 7, 5, 6 and 4.
        section.Pieces.Add(new() { ID = new(region, zone, zone == Plain ? Parting : Way) });
        if (piece is not null)
            section.Pieces.AddRange([
                new() { ID = new(region, zone, Plain), Variation = piece },
                new() { ID = new(region, zone, Plain), Variation = piece },
            ]);
        section.Pieces.AddRange((course ?? []).Select(number => new QueuedTrackPiece { ID = new(region, zone, number) }));
        var root = track.CreateInitialTrack(section)!;
        if (teaches)
        {
            // As the pacing does when it chooses an entrance.
            var end = root;
            while (end.GetNextPieceOnMain() is { } next)
                end = next;
            end.Pacing = track.GetZoneInfo(zone)!.TutorialPacing;
        }
        Runner.PlaceOnTrack(root, 0);
        // Lead may run again in the same game, so an earlier stranger is removed before a new one
        // is made.
        World.Current.Find("stranger")?.Destroy();
        SceneObject.Create("stranger").Add<Stranger>();
        game.StartGame();
        yield return Wait.Until(() => game.ActiveGameState is RunningState);
        if (moment is null)
        {
            // Where a zone changes the way of moving, standing on its piece is not enough: the
            // runner's state must have left Running too. Where the zone is played by running, the
            // state need not change, so the piece alone decides.
            var entrance = () =>
                Runner.CurrentTrackPiece!.GetZoneID() == zone
                && (Runner.CurrentState != ZPRunnerPawn.StateType.Running || track.GetZoneInfo(zone)!.Gameplay == ZPGameRunnerGameplay.Run);
            if (seconds < 0)
            {
                yield return Wait.Until(() => Runner.CurrentTrackPiece!.GetZoneID() == zone);
                yield return Wait.Seconds(before + seconds);
                yield break;
            }
            // A dead runner might never arrive, so death ends the wait as well.
            yield return Wait.Until(() => entrance() || Runner.IsDead);
        }
        else
            yield return Wait.Until(() => moment() || Runner.IsDead);
        if (seconds > 0)
            yield return Wait.Seconds(seconds);
    }

    /// <summary>A runner whom nothing can harm, on the road of light.</summary>
    static IEnumerator<Wait> Shine(string content, int region, float later)
    {
        for (var ready = RunViews.Ready(content, region, teaches: false); ready.MoveNext(); )
            yield return ready.Current;
        SceneObject.Create("stranger").Add<Stranger>();
        ZPWorldInfo.RunnerGame!.StartGame();
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame.ActiveGameState is RunningState);
        // The time in the name counts from the power, not from the start: light-road-frost-3.5s
        // comes 3 + 3.5 = 6.5 s after running begins.
        yield return Wait.Seconds(3);
        Runner.Powers.Invincible(6, inDraw: true);
        yield return Wait.Seconds(later);
    }

    /// <summary>The same where half of the road is missing.</summary>
    static IEnumerator<Wait> ShineOnCliffs(string content)
    {
        // No course is given, so only the plain pieces and the entrance are queued. The power
        // begins 1.5 s after the entrance, and the view is ready one second later.
        for (var way = Show(content, Lagoon, 3, 1.5f, teaches: false); way.MoveNext(); )
            yield return way.Current;
        Runner.Powers.Invincible(6, inDraw: true);
        yield return Wait.Seconds(1);
    }
}
