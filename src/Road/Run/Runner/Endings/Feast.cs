/*
 * Carries the hat in an arc from the runner to the beast's hat place, between 0.2 and 0.6 seconds.
 * Without a living beast nothing happens, and the runner keeps his hat. After landing, the hat is
 * still placed every frame, so it follows the beast.
 */
namespace Zephyrine;

/// <summary>The pack has caught the runner, and one of the beasts now wears his hat.</summary>
public sealed class Feast(ZPRunnerPawn runner) : Ending(runner)
{
    /// <summary>Where a beast of the pack wears a hat.</summary>
    public const string BeastsHat = "Hat of a beast";
    const float HatLeaves = 0.2f,
        HatArrives = 0.6f,
        HatArc = 0.8f,
        HatOnBeast = 1.45f;

    readonly SceneObject? _beast = runner.TheGame.Stage.TheChaser?.ModelObject.Live()?.Find(BeastsHat);
    Vector3 _from;

    protected override void Advance(SceneObject model)
    {
        if (_beast.Live() is not { } beast || Seconds < HatLeaves)
            return;
        // LostHat is switched off because the hat's path is set here.
        if (SecondsBefore < HatLeaves && LoseHat() is { } lost)
            (lost.IsEnabled, _from) = (false, lost.Object.Position);
        if (Hat.Live() is not { } hat)
            return;
        // At 0.4 seconds this is 0.5, where the arc peaks at 0.8.
        float way = MathF.Min(1, (Seconds - HatLeaves) / (HatArrives - HatLeaves));
        if (SecondsBefore < HatArrives && way >= 1)
            Runner.Audio.Play(Noise.hatLands);
        hat.Object.Place(
            Vector3.Lerp(_from, beast.Position, way) + new Vector3(0, HatArc * 4 * way * (1 - way), 0),
            beast.Rotation * Space.FromAngles(0, 360 * way, 0)
        );
        hat.Object.LocalScale = new(Space.Lerp(1, HatOnBeast, way));
    }
}
