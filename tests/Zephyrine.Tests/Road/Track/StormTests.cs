/*
 * Checks when HalloweenFlash strikes during a run, a pause and after a reset. Watch ticks the
 * game, notes the time whenever the flash enters RampUp and keeps the brightest value seen; its
 * results add up over the calls.
 */
namespace Zephyrine.Tests;

public class StormTests
{
    [Fact]
    public void Lightning_strikes_twice_at_most_and_never_while_the_game_is_paused()
    {
        using var kit = new RunKit(TrackKit.Straight(100)).Start();
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(2);
        // Equal minima and maxima leave no spread, and a chance of 1 makes each strike a double
        // one.
        var storm = SceneObject
            .Create("storm")
            .Add(
                new HalloweenFlash
                {
                    MinFrequency = 2,
                    MaxFrequency = 2,
                    Ramp = 0.1f,
                    MinIntensity = 0.5f,
                    MaxIntensity = 0.5f,
                    DoubleStrikeChance = 1,
                }
            );
        var strikes = new List<double>();
        var before = HalloweenFlash.State.Idle;
        float brightest = 0;
        void Watch(float seconds)
        {
            for (int i = 0; i < seconds * 60; i++)
            {
                kit.Tick();
                // Only the change into RampUp counts, as the state lasts for several ticks.
                if (storm.CurrentState == HalloweenFlash.State.RampUp && before != HalloweenFlash.State.RampUp)
                    strikes.Add(Time.RealNow);
                before = storm.CurrentState;
                brightest = MathF.Max(brightest, Surroundings.Current.Flash);
            }
        }

        Watch(4);
        Assert.Equal(2, strikes.Count);
        Assert.InRange(strikes[1] - strikes[0], 0.15, 0.3);
        // The peak may fall between two ticks, so a little less than 0.5 is accepted.
        Assert.InRange(brightest, 0.4f, 0.5f);
        ZPWorldInfo.RunnerGame!.PauseGame();
        Watch(5);
        // The count has not moved during the pause, and no light is left standing.
        Assert.Equal(2, strikes.Count);
        Assert.Equal(0, Surroundings.Current.Flash);

        // A player who gives up his run sees the storm again over the title.
        ZPWorldInfo.RunnerGame!.ResetGame();
        Watch(5);
        Assert.True(strikes.Count > 2);
    }
}
