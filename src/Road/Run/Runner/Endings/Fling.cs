namespace Zephyrine;

/// <summary>Something strong throws the runner into the sky, where he becomes a star, and only his hat comes down.</summary>
public sealed class Fling(ZPRunnerPawn runner) : Ending(runner)
{
    const float FlightTime = 0.85f,
        Far = 34,
        High = 27,
        Turns = 2.5f,
        HatOverGround = 0.05f,
        RingPitch = 1.2f;

    readonly List<MeshRenderer> _near = [];
    Vector3 _star;

    public override Shot? Shot => new(new(1.2f, 1.5f, -4.8f), new(0, 2.5f, 3));

    /// <summary>The camera follows the runner into the sky.</summary>
    public override Vector3 CameraAim => Vector3.Lerp(base.CameraAim, Middle, 0.8f);
    public override Vector3 Middle => IsGone ? _star : base.Middle;

    public override void Begin()
    {
        // The obstacle would fade so close to the camera: let it stay solid.
        foreach (var thing in Runner.CurrentTrackPiece?.Object.AllBelow<MeshRenderer>() ?? [])
            if (thing.Shown?.Has("_MeltDistFar") == true)
            {
                thing.Material!.Values.Remove("_MeltDistFar");
                _near.Add(thing);
            }
        if (LoseHat() is { } hat)
        {
            hat.Speed = Vector3.Transform(new(0.4f, 5.5f, 0.6f), Turn);
            hat.Tumble = new(300, 90, 0);
            hat.Ground = Place.Y + HatOverGround;
            hat.Swims = Runner.PreviousState == ZPRunnerPawn.StateType.WaterSlide;
        }
    }

    protected override void Advance(SceneObject model)
    {
        if (IsGone)
            return;
        float way = Seconds / FlightTime;
        model.Position = Ahead(Far * way * way) + new Vector3(0, High * MathF.Sin(way * MathF.PI / 2), 0);
        model.Rotation = Turn * Space.FromAngles(-360 * Turns * way, 0, 0);
        if (way < 1)
            return;
        _star = model.Position;
        Vanish("Twinkle", _star);
        Runner.Audio.Play(Noise.gem, pitch: RingPitch);
    }

    public override void End()
    {
        base.End();
        foreach (var thing in _near)
            if (thing.IsAlive())
                thing.Material = null;
    }
}
