/*
 * Moves the burning runner back along the road in two hops, then leaves smoke and a pair of eyes
 * in his place. Begin hangs the eyes on his head; Advance derives each pose from Seconds, and
 * compares it with SecondsBefore to start a sound or animation in one frame only. After Vanish has
 * set IsGone, only the blinking goes on.
 */
namespace Zephyrine;

/// <summary>The runner is on fire: he hops back onto the road, stands for a moment with dignity, and only his eyes are left.</summary>
public sealed class Burn(ZPRunnerPawn runner) : Ending(runner)
{
    const float HopTime = 0.23f,
        HopsEnd = 2 * HopTime,
        HopHeight = 0.55f,
        WayBack = -1.7f,
        Vanishes = 0.84f,
        BlinkEvery = 0.33f,
        BlinkTime = 0.07f,
        EyesBeforeSmoke = 0.5f;
    static readonly Color _soot = new(0.94f, 0.92f, 0.92f);
    static readonly Vector3 _eyesInHead = new(0, 0.21f, 0.215f);

    SceneObject? _eyes;

    public override Shot? Shot => new(new(1.1f, 1.5f, -5), new(0, 0.75f, -1));
    public override Vector3 Middle => _eyes.Live()?.Position ?? base.Middle;

    public override void Begin() => _eyes = Bring("Eyes", Runner.Body.ModelHead.Live(), _eyesInHead);

    protected override void Advance(SceneObject model)
    {
        // Comes before the check of IsGone, so that the eyes still blink once the runner has
        // vanished.
        if (_eyes.Live() is { } eyes)
            eyes.LocalScale = new(1, Seconds % BlinkEvery > BlinkEvery - BlinkTime ? 0.1f : 1, 1);
        if (IsGone)
            return;
        Runner.Body.SetColor(_soot);
        float way = MathF.Min(1, Seconds / HopsEnd);
        // Without its sign, the sine makes two arcs in 0.46 seconds, each 0.55 high.
        model.Position =
            Ahead(way * WayBack) + new Vector3(0, way < 1 ? HopHeight * MathF.Abs(MathF.Sin(Seconds / HopTime * MathF.PI)) : 0, 0);
        model.LocalRotation = Quaternion.Slerp(model.LocalRotation, Space.FromAngles(0, 180, 0), 0.25f);
        if (SecondsBefore < HopTime && Seconds >= HopTime)
            Runner.Audio.PlayVoiceFX(AudioManager.Effects.gruntTrip);
        if (SecondsBefore < HopsEnd && way >= 1)
        {
            Runner.Audio.PlayVoiceFX(AudioManager.Effects.gruntJump);
            Runner.Body.PlayAnimation(CoreAnims.IdleAlt3);
        }
        if (Seconds < Vanishes)
            return;
        // Off the head, the eyes stay 2.2 metres behind Place, at the height they had.
        if (_eyes.Live() is { } left)
        {
            left.SetParent(null);
            left.Place(Ahead(WayBack - EyesBeforeSmoke) with { Y = left.Position.Y }, Turn * Space.FromAngles(0, 180, 0));
        }
        Vanish("Smoke", model.Position);
        Runner.Audio.Play(Noise.vanish);
    }
}
