namespace Zephyrine;

/// <summary>The second in which a run ends, played as a joke: it holds the ending that plays.</summary>
public sealed class LastAct(ZPRunnerPawn runner)
{
    /// <summary>Metres around the camera in which things of the track are hidden: they would fill the picture.</summary>
    const float ClearView = 3;

    Ending? _ending;

    /// <summary>Whether an ending is played that the camera should watch.</summary>
    public bool IsOn => _ending?.Shot is not null;
    public Vector3 CameraPlace => _ending!.CameraPlace;
    public Vector3 CameraAim => _ending!.CameraAim;

    /// <summary>The point on which the round wipe closes.</summary>
    public Vector3 Middle => _ending?.Middle ?? runner.Body.HeadPosition;

    public void Begin(Func<ZPRunnerPawn, Ending> ending)
    {
        // The ending of a fall has begun when the ground ended: the death after it must not replace it.
        if (!IsOn)
            Open(ending(runner));
    }

    /// <summary>Plays the ending of a runner who falls without rescue.</summary>
    public void Fall(float dt)
    {
        if (!IsOn)
        {
            Open(runner.CurrentTrackPiece is { WaterLevel: > float.NegativeInfinity } ? new Plunge(runner) : new Fall(runner));
            runner.Body.PlayAnimation(CoreAnims.DeathFall);
        }
        Advance(dt);
    }

    void Open(Ending ending)
    {
        End();
        _ending = ending;
        ending.Begin();
        ShowThings();
    }

    /// <summary>Hides things near the camera: coins over a gap hang just where it stands to watch a fall.</summary>
    void ShowThings()
    {
        foreach (var thing in PickupManager.Instance?.OnTrack ?? [])
            thing.SetVisibility(
                thing.Wish.Owner.Look.IsShown && !(IsOn && Vector3.Distance(thing.Object.Position, CameraPlace) < ClearView)
            );
    }

    public void Advance(float dt)
    {
        if (runner.ModelObject.Live() is { } model)
            _ending?.Advance(model, dt);
    }

    public void End()
    {
        if (_ending is null)
            return;
        _ending.End();
        _ending = null;
        ShowThings();
    }
}
