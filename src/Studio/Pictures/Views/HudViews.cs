/*
 * Builds the views of the display during a run and of the screens and lessons around it. Most go
 * through RunViews.Do with an action and a time to wait afterwards. HeadStart, Totem and Wear have
 * to change the player before the run begins, so they take RunViews.Ready, prepare the profile and
 * call StartGame themselves. LessonAtCorner starts a run with lessons and waits for a place on the
 * track. The actions reach the running game through Game, Hud and Runner, which are valid only
 * once it is ready.
 */
using Zephyrine;

namespace Studio;

/// <summary>What the display of a run shows for a moment, and the screens around it.</summary>
static class HudViews
{
    /// <summary>
    /// This and the two below are looked up at each use, so they follow the current game. Before
    /// one is ready they may be null, and using them throws; they belong inside the actions and not
    /// in the building of the list.
    /// </summary>
    static ZPGameRunner Game => ZPWorldInfo.RunnerGame!;
    static IUIHUDController Hud => Game.HUDController!;
    static ZPRunnerPawn Runner => Game.Stage.TheRunner!;

    public static IEnumerable<View> All =>
        [
            new("hud-full", content => RunViews.Do(content, () => Runner.Meter.SetPowerPointsToMax(), 0.4f)),
            new("hud-bonus", content => RunViews.Do(content, () => Runner.Meter.AddCoins(100), 0.5f)),
            new("hud-ready", content => RunViews.Do(content, () => Runner.Meter.SetPowerPointsToMax(), 1.5f)),
            new("hud-best", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // These figures go straight to the display and past the tally, so the
                        // run's own counts stay as they were.
                        Hud.SetScore(12_345_678);
                        Hud.SetCoinCount(12_345);
                        Hud.SetGemCount(123);
                        Hud.ShowHighScore("个人最高分!");
                        Hud.ShowMilestoneBanner(12_500);
                    },
                    0.5f
                )),
            new("hud-long", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // Goes through the tally instead, so that the display gets its long
                        // numbers in the way it does in play.
                        Game.Tally.AddScore(8_765_432);
                        Game.Tally.AddCoinsToScore(12_345_678, ignoreMultiplier: true);
                        Game.Tally.AddGems(1_234_567, "picture");
                    },
                    0.5f
                )),
            // Each run reminds of one.
            new("hud-goal", content => RunViews.Do(content, static () => { }, 2)),
            new("hud-goal-reached", content => RunViews.Do(
                    content,
                    () =>
                        Hud.DisplayObjective(
                            new()
                            {
                                Title = "一场马拉松",
                                DescriptionEarned = "已完成: 总共跑出42,195米",
                                StatValue = 1,
                                InGameStatValue = 1,
                            }
                        ),
                    1.5f
                )),
            new("worn-hat", content => Wear(content, 10)),
            new("hud-headstart", content => HeadStart(content, character: 0)),
            new("hud-headstart-free", content => HeadStart(content, character: 80)),
            new("hud-totem", content => Totem(content, found: 3, seconds: 0.8f)),
            new("hud-totem-works", content => Totem(content, found: 5, seconds: 4)),
            new("goals-after-run", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // Cohort and distance are set before the kill, because the run closes with
                        // what they hold then. The 8 seconds after it let the end pass and the
                        // goals come up.
                        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
                        Game.Tally.Stats.DistanceTraveled = 400;
                        Runner.Dangers.Kill(DeathTypes.SceneryRock);
                    },
                    8
                )),
            new("hud-countdown", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // Pausing and resuming in one step leads straight to the countdown, which
                        // is then caught after 0.6 seconds.
                        Game.PauseGame();
                        Game.ResumeGame();
                    },
                    0.6f
                )),
            new("lesson-swipetoturn", LessonAtCorner),
            .. Enum.GetValues<ZP2TutorialTrackPacing.DisplayType>()
                .Where(message =>
                    message is not (ZP2TutorialTrackPacing.DisplayType.None or ZP2TutorialTrackPacing.DisplayType.SwipeToTurn)
                )
                .Select(message => new View("lesson-" + message.ToString().ToLowerInvariant(), content => RunViews.Do(
                        content,
                        () =>
                        {
                            // The messages get a canvas of their own, so the lesson can be shown
                            // in a run that does not teach.
                            var messages = SceneObject.Create("messages", Canvas.Create("messages", 11).Object);
                            messages.Add(new Area { Frame = Frame.Fill() });
                            // The comparison rests on the order of the enum: CustomMessageFadeGrow
                            // and the members after it get a text from here, those before it an
                            // empty one. A new member must be put on the right side.
                            messages
                                .Add<UITutorialController>()
                                .ShowTutorialDisplay(
                                    message,
                                    message >= ZP2TutorialTrackPacing.DisplayType.CustomMessageFadeGrow ? "收集金币,充满能量槽!" : ""
                                );
                        },
                        0.45f
                    ))),
            new("screen-pause", content => RunViews.Do(content, () => Game.PauseGameIfPossible(false), 0.6f)),
            new("screen-revive", content => RunViews.Do(
                    content,
                    () =>
                    {
                        // Gems and a full meter come before the kill, so that the player already
                        // has them when the offer to revive opens.
                        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Gems, 40, "Trial");
                        Runner.Meter.SetPowerPointsToMax();
                        Runner.Dangers.Kill(DeathTypes.SceneryRock);
                    },
                    2.4f
                )),
        ];

    /// <summary>The lesson that leads round a corner makes sense only before one.</summary>
    static IEnumerator<Wait> LessonAtCorner(string content)
    {
        for (var start = RunViews.Start(content, teaches: true); start.MoveNext(); )
            yield return start.Current;
        // Tests the piece after the one underfoot. While there is no current piece or no next one
        // the pattern does not match, and the wait goes on.
        yield return Wait.Until(() => Runner.CurrentTrackPiece?.GetNextPieceOnMain() is { Definition.IsTurn: true });
        yield return Wait.Seconds(0.6f);
    }

    /// <summary>A rich player is offered both dashes.</summary>
    static IEnumerator<Wait> HeadStart(string content, int character)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        // Bought before it is chosen, so that the player owns the character he picks.
        GameProfile.GetActiveUserData().CompleteCharacterPurchase(character, inFromChestUnlock: false);
        GameProfile.GetActiveUserData().ChooseCharacter(character);
        // The body changes some time after the choice. Starting earlier could send the former
        // character off; while CharData is null the wait goes on.
        yield return Wait.Until(() => Runner.Body.CharData?.CharacterId == character);
        GameProfile.GetActiveUserData().AwardCurrency(RewardType.Coins, 99_000, "Trial");
        Game.StartGame();
        // The offer belongs to the run proper, so the 0.65 seconds count from the end of the
        // intro.
        yield return Wait.Until(() => Game.InProgress && !Game.IsIntroActive);
        yield return Wait.Seconds(0.65f);
    }

    static IEnumerator<Wait> Totem(string content, int found, float seconds)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        GameProfile.SharedInstance.ProfileData.FTUECompletionData.FTUEUserCohort = UserCohort.Beginner;
        // Refreshed before the count and the time are written below, so that the refresh cannot
        // undo them.
        DailyCollectablesManager.Instance.RefreshDailyCollectables();
        (GameProfile.GetActiveUserData().TotalTotemsCollectedInaDay, GameProfile.GetActiveUserData().DCTotemBuffActivatedTime) = (
            found,
            Time.LocalNow
        );
        Game.StartGame();
        yield return Wait.Until(() => Game.InProgress && !Game.IsIntroActive);
        // Callers choose the time for what they show: 0.8 seconds for 3 totems found, 4 seconds
        // for 5.
        yield return Wait.Seconds(seconds);
    }

    static IEnumerator<Wait> Wear(string content, int hat)
    {
        for (var ready = RunViews.Ready(content); ready.MoveNext(); )
            yield return ready.Current;
        GameProfile.GetActiveUserData().EquipAttachment(hat);
        // The run starts only when the hat has been loaded, or it might begin without it. Data
        // that is still missing counts as not loaded.
        yield return Wait.Until(() => AttachmentManager.GetCharacterAttachmentData(hat) is { IsLoaded: true });
        Game.StartGame();
        // Counts from StartGame and not from the end of the intro, unlike the waits in HeadStart
        // and Totem.
        yield return Wait.Seconds(3.5f);
    }
}
