/*
 * Checks that a death which changes the runner's look or place leaves no trace after a revival. A
 * small model with a head bone and a hat of its own goes on stage before the run starts; the test
 * then kills, waits for the end, continues and compares.
 */
namespace Zephyrine.Tests;

public class LastActTests
{
    [Theory]
    [InlineData(DeathTypes.Fire)]
    [InlineData(DeathTypes.WaterLeft)]
    [InlineData(DeathTypes.SceneryTree)]
    public void A_revived_runner_is_whole_again(DeathTypes death)
    {
        using var kit = new RunKit();
        var body = new SceneObject("Rook");
        body.Add(new AnimationPlayer { Clips = [new Clip { Name = "Default", Length = 1 }] });
        new SceneObject("Bone Head").SetParent(body, keepWorld: false);
        var own = new SceneObject(Hat.OwnHat);
        own.SetParent(body, keepWorld: false);
        own.Add(new SkinnedRenderer { SharedMaterial = new() });
        kit.Game.Stage.ChangeRunner(new() { BundleInfo = { CharacterID = 0 }, GameDataPrefab = body });
        kit.Start().RunTo(5);
        var model = kit.Runner.ModelObject!;
        var hat = model.Find(Hat.OwnHat)!.Get<SkinnedRenderer>()!;

        kit.Runner.Dangers.Kill(death);
        kit.Tick(60);
        // The hat on the model is hidden in all three deaths, but just the two without fire leave
        // a separate lost hat in the world.
        Assert.False(hat.IsEnabled);
        Assert.NotEqual(death == DeathTypes.Fire, World.Current.Find("Lost hat") is not null);

        kit.Until(() => kit.Game.IsGameOver);
        kit.Game.ContinueGame();
        kit.Until(() => !kit.Game.IsPaused && !kit.Runner.IsDead);
        // Alpha is set to 1 before the comparison, so the colour alone counts here.
        Assert.Equal((true, Color.White, null), (hat.IsEnabled, hat.Shown!.Color with { A = 1 }, World.Current.Find("Lost hat")));
        Assert.True(model.LocalPosition.Length() < 0.01f, model.LocalPosition.ToString());
        Assert.Empty(kit.Complaints);
    }
}
