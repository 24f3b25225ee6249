namespace Zephyrine;

/// <summary>A lamp whose light sweeps over the runner as he passes below it.</summary>
public sealed class TrackTriggerLamp : TrackPieceTrigger
{
    public Color Light = Color.White;

    protected override void DoTrigger(float currentSpeed, float relSpeed) =>
        ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Body.PassLamp(Light, Object.Position);
}
