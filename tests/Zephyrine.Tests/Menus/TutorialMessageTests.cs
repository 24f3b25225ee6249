/*
 * Checks how long messages of lessons stand, how they come back after a pause and when a new run
 * clears them. UITutorialController keeps one child object for a message, named after its
 * DisplayType, so the tests find messages by name and read whether they are active. The first test
 * ticks a bare World; the others start a run with RunKit, two of them going through the HUD, whose
 * InitializeForRun decides whether there is a controller.
 */
using static Zephyrine.ZP2TutorialTrackPacing;

namespace Zephyrine.Tests;

public class TutorialMessageTests
{
    [Fact]
    public void Messages_of_lessons_end_in_their_own_time_however_often_they_come()
    {
        using var world = new World();
        var messages = Canvas.Create("messages").Object.Add<UITutorialController>();
        // Lists the active messages in the order of the children, not of the calls, and gives an
        // empty text when none is active.
        string Shown() => string.Join(", ", messages.Object.Children.Where(c => c.Active).Select(c => c.Name));
        // Sixty ticks make a second, and a broken tick is rounded up.
        void Wait(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
                world.Tick();
        }
        // The fading group sits on the object of the label, so a message can be active and yet
        // have strength 0.
        float Strength(DisplayType type) => messages.Object.Find(type.ToString())!.Below<Label>()!.Object.Get<Group>()!.Alpha;

        messages.ShowTutorialDisplay(DisplayType.SwipeUpInstruction, "");
        Wait(1);
        messages.ShowTutorialDisplay(DisplayType.SwipeToTurn, "");
        // None neither adds a message nor ends the two that stand.
        messages.ShowTutorialDisplay(DisplayType.None, "");
        Assert.Equal("SwipeUpInstruction, SwipeToTurn", Shown());
        // Only the latest message goes; the earlier one keeps its own time.
        messages.HideCurrentTutorial();
        Assert.Equal("SwipeUpInstruction", Shown());

        // A message that is called for again stands as long as the first time.
        messages.ShowTutorialDisplay(DisplayType.SwipeUpInstruction, "Hop!");
        // The message first came a second before this call, so without a fresh start its time
        // would be 2.1 seconds here. It is invisible 1.6 seconds after a call and inactive after
        // 2.1, as the next two waits show.
        Wait(1.1f);
        Assert.Equal(
            ("SwipeUpInstruction", 1, "Hop!"),
            (Shown(), Strength(DisplayType.SwipeUpInstruction), messages.Object.Find("SwipeUpInstruction")!.Below<Label>()!.Text)
        );
        Wait(0.5f);
        Assert.Equal(0, Strength(DisplayType.SwipeUpInstruction));
        Wait(0.5f);
        Assert.Equal("", Shown());

        // A warning of the road can be read.
        messages.ShowTutorialDisplay(DisplayType.TiltLeft, "Lean!");
        Wait(1);
        // This message has several labels, so the right one is found by its words.
        var warning = messages.Object.Find("TiltLeft")!.AllBelow<Label>().Find(static label => label.Text == "Lean!")!;
        Assert.Equal(1, warning.Object.Get<Group>()!.Alpha);
        Wait(2);

        // Only the last shows how to lean.
        messages.ShowTutorialDisplay(DisplayType.TiltInstruction, "");
        messages.ShowTutorialDisplay(DisplayType.TiltLeft, "");
        Assert.Single(messages.Object.AllBelow<Label>(), label => label.Object.Name == "Mouse");
        foreach (var type in Enum.GetValues<DisplayType>())
            messages.ShowTutorialDisplay(type, "");
        // Long enough for the slowest message, even when they were called for together.
        Wait(3.1f);
        Assert.Equal("", Shown());
    }

    [Fact]
    public void The_message_of_a_lesson_is_shown_again_after_the_countdown_of_a_pause()
    {
        using var kit = new RunKit().Start();
        var messages = Canvas.Create("messages").Object.Add<UITutorialController>();
        messages.ShowTutorialDisplay(DisplayType.SwipeUpInstruction, "Hop!");
        var words = messages.Object.Find(nameof(DisplayType.SwipeUpInstruction))!;
        kit.Game.PauseGameIfPossible(inSystemPause: false);
        // Far longer than a message stands, so the pause must not use up its time.
        kit.Tick(600);
        kit.Game.ResumeGame();
        kit.Tick(60);
        // Hiding during the countdown takes the message away only until the game runs again.
        messages.HideCurrentTutorial();
        Assert.False(words.Active);
        kit.Until(() => !kit.Game.IsPaused);
        Assert.Equal((true, "Hop!"), (words.Active, words.Below<Label>()!.Text));
        // The message makes room at once for the next one.
        messages.ShowTutorialDisplay(DisplayType.SwipeDownInstruction, "");
        Assert.False(words.Active);
    }

    /// <summary>The region has taught all its lessons, but the player has not met each of its dangers.</summary>
    [Fact]
    public void New_players_see_warnings_of_dangers_also_outside_of_lessons()
    {
        using var kit = new RunKit().Start();
        UGUIHUDController display = new();
        display.CreateHUD();
        display.InitializeForRun();
        Assert.NotNull(display.TutorialUIController);
        // The count of runs is added to, and InitializeForRun reads it anew, so the same display
        // loses its controller.
        GameProfile.GetActiveUserData().GameStatsMgr.UpdateStat(0, 0, GameStatsManager.Stats.Type.TotalRuns, 12);
        display.InitializeForRun();
        Assert.Null(display.TutorialUIController);
    }

    /// <summary>An arrow from the old run would point the wrong way round the new one's first corner.</summary>
    [Fact]
    public void Messages_of_lessons_end_with_their_run()
    {
        using var kit = new RunKit().Start();
        UGUIHUDController display = new();
        display.CreateHUD();
        display.InitializeForRun();
        display.ShowTutorialDisplay(DisplayType.SwipeToTurn, "");
        display.ShowTutorialDisplay(DisplayType.SwipeRight, "");
        Assert.Equal(2, display.TutorialUIController!.Object.Children.Count(static message => message.Active));
        display.InitializeForRun();
        // The controller is read again from the display, as a new run may bring another one.
        Assert.DoesNotContain(display.TutorialUIController!.Object.Children, static message => message.Active);
    }
}
