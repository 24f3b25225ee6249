/*
 * Plays scripted runs and stops each at a given moment: a number of seconds after a known state,
 * or after a condition on the runner first holds. The routines are iterators nested in one
 * another: Ready brings the game to its ready state, Start adds the stranger and begins a run, and
 * Play, Until and Do build on Start, while Elsewhere goes to another region first. Each outer
 * routine passes on the waits of the inner one until that ends, then adds its own. They share the
 * current world, game and profile, so Game and Runner may be used only after a routine has waited
 * for the game to exist.
 */
using Zephyrine;

namespace Studio;

/// <summary>Moments of real runs in the first region, played by the stranger.</summary>
static class RunViews
{
    /// <summary>
    /// These are constants because they serve as default values of parameters. Frost and Lagoon are
    /// region numbers; 0 is the first region, for which Ready travels nowhere. Another seed changes
    /// the course of the runs, and with it when the awaited moments come.
    /// </summary>
    const int Seed = 5,
        Frost = 1,
        Lagoon = 2;

    /// <summary>
    /// Both are looked up at every use instead of being kept, so a condition that is tested again
    /// and again sees the current game and runner. The exclamation marks check nothing: reading
    /// Runner while there is no game throws.
    /// </summary>
    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;
    static ZPRunnerPawn Runner => Game.Stage.TheRunner!;

    /// <summary>
    /// The time in a name usually equals the last wait, rounded by its format, so two times in one
    /// row must not round alike or they would share a name. The zip line is an exception:
    /// run-zipline-0.6s waits 0.4 + 0.6 = 1 second after the piece is reached. Lessons are taken
    /// every second second, from teach-02s to teach-48s. In run-as-3 the hat is 3 * 2 % 13 = 6 and
    /// the pet 3 % 6 = 3; run-as-0 has neither, and run-as-6 has hat 12 but no pet.
    /// </summary>
    public static IEnumerable<View> All =>
        [
            new("run-ready", content => Ready(content)),
            .. ((float[])[0.1f, 1.5f, 3, 4.5f, 6, 7.5f, 8.2f]).Select(seconds => new View($"arrival-{seconds:0.0}s", content =>
                Arrival(content, seconds)
            )),
            .. ((float[])[0.05f, 0.4f, 0.8f, 1.1f, 1.4f, 1.7f]).Select(seconds => new View($"setoff-{seconds:0.00}s", content =>
                Play(content, seconds)
            )),
            new("run-start", content => Play(content, 1.2f)),
            .. ((int[])[5, 12, 20, 30, 45, 60]).Select(seconds => new View($"run-{seconds}s", content => Play(content, seconds))),
            .. Enumerable.Range(1, 24).Select(i => new View($"teach-{i * 2:00}s", content => Play(content, i * 2, teaches: true))),
            new("teach-skip", content => SkipLessons(content, asks: false)),
            new("teach-skipping", content => SkipLessons(content, asks: true)),
            .. ((float[])[0.1f, 0.25f, 0.4f, 0.55f]).Select(later => new View($"run-jump-{later:0.00}s", content =>
                Until(content, () => Runner.Actions.IsJumping, later)
            )),
            new("run-slide", content => Until(content, () => Runner.Actions.IsDucking, 0.25f)),
            .. ((float[])[0, 0.1f, 0.2f, 0.35f, 0.6f]).Select(later => new View($"turn-{later:0.00}s", content =>
                Until(content, () => Runner.Actions.IsFastTurn && Runner.CurrentTrackPiece!.SelectedPathIdx >= 0, later)
            )),
            .. ((float[])[0, 0.6f, 1.2f, 1.8f, 2.4f, 3]).Select(later => new View($"run-zipline-{later:0.0}s", content =>
                Until(content, () => Runner.CurrentTrackPiece!.Definition.IsZipLine, 0.4f + later)
            )),
            .. ((float[])[0.5f, 3, 6, 9]).Select(later => new View($"run-gorge-{later:0.0}s", content =>
                Until(
                    content,
                    () => Runner.CurrentTrackPiece!.GetZoneID() == 2 && !Runner.CurrentTrackPiece.Definition.IsZoneTransition,
                    later
                )
            )),
            .. ((float[])[0, 1, 3, 8, 14, 22, 30, 40]).Select(seconds => new View($"run-frost-{seconds:00}s", content =>
                Elsewhere(content, seconds)
            )),
            .. ((float[])[0, 1, 3, 8, 14, 22, 30, 40]).Select(seconds => new View($"run-lagoon-{seconds:00}s", content =>
                Elsewhere(content, seconds, region: Lagoon)
            )),
            .. ((float[])[0.2f, 0.6f, 1.2f, 2, 3, 4.5f, 6, 8, 10, 12]).Select(later => new View($"run-flume-{later:00.0}s", content =>
                Elsewhere(content, later, () => Runner.CurrentState == ZPRunnerPawn.StateType.WaterSlide, Lagoon)
            )),
            .. ((float[])[0.1f, 0.4f, 0.8f, 1.2f]).Select(later => new View($"run-flume-dive-{later:0.0}s", content =>
                Elsewhere(
                    content,
                    later,
                    () => Runner is { CurrentState: ZPRunnerPawn.StateType.WaterSlide, Actions.IsDucking: true },
                    Lagoon
                )
            )),
            .. ((float[])[0.1f, 0.3f, 0.45f, 0.6f, 0.8f, 1.1f]).Select(later => new View($"run-plunge-{later:0.00}s", content =>
                Plunge(content, later)
            )),
            new("storm", content =>
                Elsewhere(content, 0.1f, () =>
                    TrackSystem.Instance!.SkyBox!.Below<HalloweenFlash>() is { CurrentState: HalloweenFlash.State.RampUp }
                )
            ),
            .. ((float[])[0.3f, 0.8f, 1.6f, 3, 5, 7, 9, 11]).Select(later => new View($"run-piste-{later:00.0}s", content =>
                Elsewhere(content, later, () => Runner.CurrentState == ZPRunnerPawn.StateType.DownHillSlide)
            )),
            .. ((float[])[0.15f, 0.3f]).Select(later => new View($"run-piste-jump-{later:0.00}s", content =>
                Elsewhere(content, later, () => Runner is { CurrentState: ZPRunnerPawn.StateType.DownHillSlide, Actions.IsJumping: true })
            )),
            .. ((float[])[0.2f, 0.8f, 2, 4, 6, 8, 10]).Select(later => new View($"run-mine-{later:00.0}s", content =>
                Until(content, () => Runner.CurrentState == ZPRunnerPawn.StateType.Riding, later)
            )),
            .. ((float[])[0.3f, 2, 4, 6, 8]).Select(seconds => new View($"arrival-frost-{seconds:0.0}s", content =>
                Arrival(content, seconds, region: 1)
            )),
            .. ((float[])[0.3f, 2, 4, 6, 8]).Select(seconds => new View($"arrival-lagoon-{seconds:0.0}s", content =>
                Arrival(content, seconds, Lagoon)
            )),
            new("run-far", content => Do(content, () => Game.Tally.Stats.DistanceTraveled = 1500, 0.6f)),
            new("run-coins", content => Until(content, () => CountCoinsAhead() > 5)),
            new("run-taking-coins", content => Until(content, () => Game.Tally.Stats.CoinCountTotal > 6)),
            new("run-totem", content => Totem(content, ahead: true)),
            new("run-totem-found", content => Totem(content, ahead: false)),
            new("run-finds", content => Do(content, LayFinds, 0.3f)),
            .. ((BonusItemType[])[BonusItemType.Boost, BonusItemType.Bolt, BonusItemType.Shield, BonusItemType.Vacuum]).Select(
                power => new View("run-" + power.ToString().ToLowerInvariant(), content =>
                    Do(content, () => Runner.Meter.PickupItem(power), 1.2f)
                )
            ),
            .. ((float[])[1, 2.2f, 2.4f, 2.6f, 2.8f, 3, 3.2f, 3.4f, 3.6f, 3.8f, 4.1f]).Select(later => new View(
                $"unharmed-{later:0.0}s",
                content =>
                    Do(
                        content,
                        () =>
                        {
                            // The moments run from 1 to 4.1, just past the 4 given here, and lie
                            // 0.2 apart between 2.2 and 3.8 to follow the change towards the end.
                            // Both calls are made in the same step, so the material and the
                            // protection begin together.
                            Runner.Powers.Invincible(4, inDraw: true);
                            Runner.Body.SetPlayerMaterial(inTransparent: true);
                        },
                        later
                    )
            )),
            .. ((float[])[0.1f, 0.3f, 0.7f, 1.6f, 3]).Select(later => new View($"dash-{later:0.0}s", content =>
                Do(content, () => Runner.Meter.PickupItem(BonusItemType.Boost), later)
            )),
            .. ((float[])[0.1f, 0.3f, 0.6f, 1, 2, 5]).Select(later => new View($"chased-{later:0.0}s", content =>
                Do(content, () => Runner.Dangers.Stumble(0, false), later)
            )),
            .. ((float[])[0.05f, 0.2f, 0.4f, 0.7f, 1.1f]).Select(later => new View($"caught-{later:0.00}s", content =>
                Do(content, () => Runner.Dangers.Kill(DeathTypes.Eaten), later)
            )),
            .. ((DeathTypes[])[DeathTypes.SceneryRock, DeathTypes.SceneryTree, DeathTypes.Fire, DeathTypes.WaterLeft]).Select(
                death => new View("death-" + death.ToString().ToLowerInvariant(), content => Die(content, death, 0.2f))
            ),
            .. Enumerable.Range(0, 7).Select(i => new View("run-as-" + i, content => As(content, i, hat: i * 2 % 13, pet: i % 6))),
            .. ((int[])[5, 21]).Select(i => new View("cheer-as-" + i, content => Cheer(content, i))),
            .. ((float[])[0.1f, 0.25f, 0.4f, 0.6f, 0.8f]).Select(later => new View($"missed-turn-{later:0.00}s", content =>
                MissTurn(content, later)
            )),
            new("death-fall", content => MissTurn(content, 0.35f)),
        ];

    /// <summary>Coins on the runner's piece that lie well before him.</summary>
    static int CountCoinsAhead() =>
        CoinManager.Instance!.OnTrack.Count(i =>
            i.Wish.Owner == Runner.CurrentTrackPiece && Vector3.Dot(i.Object.Position - Runner.CurrentPosition, Runner.CurrentDirection) > 3
        );

    /// <summary>The first totem of a day, before the runner or just taken.</summary>
    static IEnumerator<Wait> Totem(string content, bool ahead)
    {
        // Built on Ready and not on Start, because the cohort below has to be set before the run
        // begins.
        for (var ready = Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
        SceneObject.Create("stranger").Add<Stranger>();
        Game.StartGame();
        // With ahead, this waits for a totem on the track less than 9 units from the runner;
        // without it, for the count of totems taken in this run to rise above 0. Death ends the
        // wait in both cases, so a run that fails early still comes to an end, though without its
        // totem.
        yield return Wait.Until(() =>
            Runner.IsDead
            || (
                ahead
                    ? PickupManager.Instance!.OnTrack.Any(i =>
                        i.Wish.ItemType == BonusItemType.Totem && Vector3.Distance(i.Object.Position, Runner.CurrentPosition) < 9
                    )
                    : DailyCollectablesManager.Instance.TotemsCollectedInaRun > 0
            )
        );
        // A totem ahead is shown at once, since half a second more could carry the runner past it;
        // a taken one is given that time after the pickup.
        yield return Wait.Seconds(ahead ? 0 : 0.5f);
    }

    /// <summary>Every kind of find at once, three in a row.</summary>
    static void LayFinds()
    {
        BonusItemType[] kinds =
        [
            BonusItemType.Vacuum,
            BonusItemType.Shield,
            BonusItemType.Boost,
            BonusItemType.Gem,
            BonusItemType.MegaCoin,
            BonusItemType.Bolt,
            BonusItemType.Collectable,
            BonusItemType.TokenCharacter,
            BonusItemType.TokenRegion,
        ];
        // Places the finds row by row. The order of the array decides the place, and a tenth kind
        // would open a fourth row.
        for (int i = 0; i < kinds.Length; i++)
        {
            // The whole-number division gives the row and the remainder the column, so i / 3 must
            // be worked out before the multiplication. For i = 4 that is 8 + 1 * 2.5 = 10.5 ahead
            // and 1 * 1.5 - 1.5 = 0 to the side, the middle of the second row; i = 8 lies 13 ahead
            // and 1.5 to the right.
            var place = Runner.CurrentPosition + Runner.CurrentDirection * (8 + i / 3 * 2.5f) + Runner.Object.Right * (i % 3 * 1.5f - 1.5f);
            float height = BonusItemProtoData.SharedInstance.BonusItemPlacementHeight;
            PickupManager.Instance!.Ask(
                new(place + new Vector3(0, height, 0), Runner.Object.Rotation, kinds[i], Runner.CurrentTrackPiece!, height, Time.Now)
            );
        }
    }

    /// <summary>In another region than the first.</summary>
    static IEnumerator<Wait> Elsewhere(string content, float seconds, Func<bool>? moment = null, int region = Frost)
    {
        // The named argument and the region number choose the overload of Ready that travels.
        for (var ready = Ready(content, region, teaches: false); ready.MoveNext(); )
            yield return ready.Current;
        // With 0 seconds no run is started, so run-frost-00s shows the region with the runner
        // still waiting.
        if (seconds > 0)
        {
            SceneObject.Create("stranger").Add<Stranger>();
            Game.StartGame();
        }
        // Without a moment, the time counts from the start of the game, and at least half a second
        // passes even for 0. With a moment, it counts from when that first holds or the runner
        // dies, so run-flume-00.6s ends 0.6 seconds after the water slide begins.
        if (moment is null)
            yield return Wait.Seconds(MathF.Max(seconds, 0.5f));
        else
        {
            yield return Wait.Until(() => moment() || Runner.IsDead);
            yield return Wait.Seconds(seconds);
        }
    }

    /// <summary>Off the road and into the lagoon.</summary>
    static IEnumerator<Wait> Plunge(string content, float later)
    {
        // Runs in the lagoon up to a piece where a turn is required and the road does not fork.
        // The 0.1 must stay above 0, or Elsewhere would start no run and the condition could not
        // come about.
        for (
            var run = Elsewhere(
                content,
                0.1f,
                () => Runner.CurrentTrackPiece!.Definition is { IsMandatoryTurn: true, IsYJunction: false },
                Lagoon
            );
            run.MoveNext();

        )
            yield return run.Current;
        // The stranger is found by the name under which Elsewhere created it, so the two strings
        // must agree. Idle, it misses the turn, and the runner leaves the road.
        World.Current.Find("stranger")!.Get<Stranger>()!.IsIdle = true;
        // Death is among the conditions because Elsewhere also returns when the runner dies before
        // the corner; the wait then ends at once.
        yield return Wait.Until(() => Runner.OffTrack || Runner.IsFalling || Runner.IsDead);
        yield return Wait.Seconds(later);
    }

    internal static IEnumerator<Wait> Ready(string content, bool teaches = false, int seed = Seed)
    {
        // The world's random source is seeded before the game begins, so that whatever is drawn
        // from it during the start repeats as well. The same seed goes to Begin.
        World.Current.Random = new(seed);
        GameStart.Begin(content, seed);
        UIWelcomeScreen.Skip();
        GameProfile.SharedInstance.ProfileData.ShowTutorial = teaches;
        // The pattern is simply false while there is no game yet, so this may be tested from the
        // first frame on, where Game's members could not be read.
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState });
        yield return Wait.Seconds(0.5f);
    }

    /// <summary>The same in another region.</summary>
    internal static IEnumerator<Wait> Ready(string content, int region, bool teaches, int seed = Seed)
    {
        for (var ready = Ready(content, teaches, seed); ready.MoveNext(); )
            yield return ready.Current;
        // Region 0 is where the game already stands, so there is nothing to load.
        if (region == 0)
            yield break;
        for (var journey = Travel(region); journey.MoveNext(); )
            yield return journey.Current;
    }

    /// <summary>Whether a run can start in a region, whose number stays the same while it is loaded anew.</summary>
    internal static bool IsAt(int region) =>
        Game is { ActiveGameState: ReadyState, Stage: { IsChangingRegion: false, GameRegionID: var here } } && here == region;

    /// <summary>Goes to a region, from anywhere in the game.</summary>
    internal static IEnumerator<Wait> Travel(int region)
    {
        // In a preview of a region that the player does not own, the run never leaves its road.
        ZPWorldInfo.RegionMgr.UnlockRegion(region);
        Game.Stage.LoadRegion(region, RegionLoadType.None);
        // Waits for the whole of IsAt and not for the number alone: the game must be ready and the
        // change of region over as well.
        yield return Wait.Until(() => IsAt(region));
        // The title greets its player, who could not start before he has answered.
        yield return Wait.Seconds(0.5f);
        // Closes one dialog after another, as there may be several. The half second after each
        // gives the next one time to appear before the loop looks again; it ends once none is
        // active.
        while (WorldInfo.UISystemController?.ActiveDialog is { } greeting)
        {
            greeting.OnBackButtonPressed();
            yield return Wait.Seconds(0.5f);
        }
    }

    static IEnumerator<Wait> Arrival(string content, float seconds, int region = 0)
    {
        // Does not use Ready, which returns only after the ready state and would be too late for
        // the flight in the first region.
        GameStart.Begin(content, Seed);
        // Another region is loaded with its full intro once the first is ready. Waiting for the
        // new region number before looking for the fly-in state keeps the seconds from being
        // counted from an earlier flight.
        if (region > 0)
        {
            yield return Wait.Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: ReadyState });
            Game.Stage.LoadRegion(region, RegionLoadType.FullIntro);
            yield return Wait.Until(() => Game.Stage.GameRegionID == region);
        }
        yield return Wait.Until(() => ZPWorldInfo.RunnerGame is { ActiveGameState: FlyInState });
        yield return Wait.Seconds(seconds);
    }

    /// <summary>Another character in a hat and with a pet; 0 is none.</summary>
    static IEnumerator<Wait> As(string content, int character, int hat, int pet)
    {
        for (var ready = Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        var player = GameProfile.GetActiveUserData();
        // The character is made the player's own before being chosen, and both happen before the
        // wait for the body below.
        player.CompleteCharacterPurchase(character, inFromChestUnlock: false);
        player.ChooseCharacter(character);
        if (hat > 0)
            player.EquipAttachment(hat);
        if (pet > 0)
            player.EquipPet(pet);
        // The body may still carry other data, or none, for a while after the choice. Starting
        // before it matches would show the run with the wrong character.
        yield return Wait.Until(() => Runner.Body.CharData?.CharacterId == character);
        SceneObject.Create("stranger").Add<Stranger>();
        Game.StartGame();
        yield return Wait.Until(() => Game.ActiveGameState is RunningState);
        yield return Wait.Seconds(5);
    }

    /// <summary>Runs well up to the first piece that can end it in this way, and does nothing there.</summary>
    static IEnumerator<Wait> Die(string content, DeathTypes death, float later)
    {
        for (var start = Start(content); start.MoveNext(); )
            yield return start.Current;
        // Every condition must hold in the same test: no power that could save the runner, no turn
        // to take, nothing harmful on his own piece, and the wanted cause on the next. The
        // stranger is thus stopped one piece early, and the first thing the runner meets is the
        // one asked for.
        yield return Wait.Until(() =>
            !Runner.Powers.IsAnyPowerActive()
            && !Runner.CurrentTrackPiece!.Definition.IsMandatoryTurn
            && Threat(Runner.CurrentTrackPiece) == DeathTypes.None
            && Threat(Runner.CurrentTrackPiece.GetNextPieceOnMain()) == death
        );
        World.Current.Find("stranger")!.Get<Stranger>()!.IsIdle = true;
        yield return Wait.Until(() => Runner.IsDead);
        yield return Wait.Seconds(later);

        // An obstacle comes first, and water is looked at only if the piece has no obstacle
        // information. A missing piece, or one with neither, gives None, so a road that is not yet
        // laid ahead cannot match a cause of death.
        static DeathTypes Threat(TrackPiece? piece) =>
            (piece?.GetCollisionInfo(TrackTrigger.Obstacle) ?? piece?.GetCollisionInfo(TrackTrigger.Water))?.DeathType ?? DeathTypes.None;
    }

    static IEnumerator<Wait> MissTurn(string content, float later)
    {
        for (var start = Start(content); start.MoveNext(); )
            yield return start.Current;
        // Only a corner can be missed: where the road parts, it carries the runner round.
        yield return Wait.Until(() =>
            Runner.CurrentTrackPiece is { Definition.IsMandatoryTurn: true } piece && !piece.Object.Name.Contains("Parting")
        );
        // Stopped while the runner is on the corner piece, so the turn is not made. The time then
        // counts from when he leaves the track or falls, not from the corner.
        World.Current.Find("stranger")!.Get<Stranger>()!.IsIdle = true;
        yield return Wait.Until(() => Runner.OffTrack || Runner.IsFalling);
        yield return Wait.Seconds(later);
    }

    static IEnumerator<Wait> Cheer(string content, int character)
    {
        // As returns 5 seconds into the run, with neither hat nor pet, so the gesture is seen on a
        // runner in full stride.
        for (var run = As(content, character, hat: 0, pet: 0); run.MoveNext(); )
            yield return run.Current;
        Runner.Actions.Celebrate();
        yield return Wait.Seconds(0.7f);
    }

    internal static IEnumerator<Wait> Start(string content, bool teaches = false)
    {
        for (var ready = Ready(content, teaches); ready.MoveNext(); )
            yield return ready.Current;
        // The stranger joins before the game starts, so it is there from the first step. Returning
        // only in the running state gives Play, Until and the others one common zero for their
        // times.
        SceneObject.Create("stranger").Add<Stranger>();
        Game.StartGame();
        yield return Wait.Until(() => Game.ActiveGameState is RunningState);
    }

    /// <summary>Ends the lessons. A player who has run before is asked first whether he wants them again.</summary>
    static IEnumerator<Wait> SkipLessons(string content, bool asks)
    {
        for (var ready = Ready(content, teaches: true); ready.MoveNext(); )
            yield return ready.Current;
        // Counted before the game starts, so that the start already finds a player with one
        // earlier run.
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 1);
        Game.StartGame();
        yield return Wait.Seconds(3);
        // Both views wait the same 3 seconds; teach-skip stops here with the button still
        // unpressed, and teach-skipping goes on to press it.
        if (!asks)
            yield break;
        // Other pages have a button of that name, too.
        ((UGUIHUDController)Game.HUDController!).HUD!.TutorialSkip.Object.Below<Button>()!.Press();
        yield return Wait.RealSeconds(0.5f);
    }

    static IEnumerator<Wait> Play(string content, float seconds, bool teaches = false)
    {
        for (var start = Start(content, teaches); start.MoveNext(); )
            yield return start.Current;
        yield return Wait.Seconds(seconds);
    }

    static IEnumerator<Wait> Until(string content, Func<bool> moment, float later = 0)
    {
        for (var start = Start(content); start.MoveNext(); )
            yield return start.Current;
        // The moment is not looked for in the first 3 seconds, so one that comes and goes in that
        // time is passed over and the next one is taken. Death ends the search, after which the
        // view still waits its later seconds.
        yield return Wait.Seconds(3);
        yield return Wait.Until(() => moment() || Runner.IsDead);
        yield return Wait.Seconds(later);
    }

    internal static IEnumerator<Wait> Do(string content, Action act, float later)
    {
        for (var play = Play(content, 5); play.MoveNext(); )
            yield return play.Current;
        // Acts once, 5 seconds into the run, and outside any wait, so act can count on a runner on
        // the track. The dash-0.3s view, for instance, picks up its boost at 5 seconds and ends at
        // 5.3.
        act();
        yield return Wait.Seconds(later);
    }
}
