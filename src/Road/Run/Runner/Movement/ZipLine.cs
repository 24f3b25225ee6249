using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>Hanging from a cable that runs above the path.</summary>
public sealed class ZipLine(ZPRunnerPawn runner) : SpecialMovement(runner, StateType.ZipLine)
{
    /// <summary>Metres from the path up to the cable.</summary>
    public const float CableHeight = 3.8f;
    const float DegreesOfSwing = 45;

    /// <summary>
    /// Seconds in which the body comes from its leap to hang below the hands, and in which one that swung far aside is upright over the path
    /// again.
    /// </summary>
    const float TimeToHang = 0.15f,
        TimeToDrop = 0.5f;

    /// <summary>Metres a second at which the wheel on the cable sings in its own pitch.</summary>
    const float UsualSpeed = 16;

    /// <summary>Segments in which a late jump still reaches the cable.</summary>
    public const int FirstHang = 3;
    const int LastHang = 5;

    /// <summary>Segments at the end of the piece, behind which the runner must have let go.</summary>
    const int EndSegments = 3;

    SceneObject? _left,
        _right,
        _trolley;

    /// <summary>
    /// Where the runner's body was when he took hold of the cable, seen from the path, and the share of its way to the cable that is made.
    /// </summary>
    Vector3 _from;
    float _share;

    /// <summary>The speed with which the runner lets go: the one that he had before the cable.</summary>
    public float SpeedAfter { get; set; }

    /// <summary>The runner comes to the cable: if he jumps he takes hold of it, else he falls.</summary>
    public void OnStartZipLineHang(TrackPiece piece)
    {
        if (IsActive || Runner.IsDead)
            return;
        if (Runner.Actions.IsJumping || Runner.Powers.IsInvincible())
            Start(StartStateType.Normal);
        else
            Runner.Dangers.LoseGround();
    }

    public void OnJump()
    {
        if (Runner is not { CurrentTrackPiece.Definition.IsZipLine: true, CurrentSegment: >= FirstHang and <= LastHang })
            return;
        Runner.Dangers.FindGround();
        Start(StartStateType.Normal);
    }

    public override bool Start(StartStateType how)
    {
        if (Runner.CurrentState == StateType.DownHillSlide)
            Movements.Current!.Stop(StartStateType.Immediate);
        SpeedAfter = Runner.CurrentSpeed;
        Runner.Actions.StopDucking();
        Runner.SetState(State);
        KeepWeight(false);
        (_from, _share) = (Body.FeetPosition - Runner.CurrentPosition, how == StartStateType.Immediate ? 1 : 0);
        (_left, _right) = (Model?.Find("Bone L Hand"), Model?.Find("Bone R Hand"));
        if (!Runner.Actions.IsJumping)
            Land();
        AudioManager.Instance?.Play(Noise.zipGrab);
        return true;
    }

    public override void Land() => Body.PlayAnimation(CoreAnims.ZiplineIdle);

    public override void Move(float dt)
    {
        if (Model is not { } model)
            return;
        var cable = Runner.CurrentPosition + new Vector3(0, CableHeight, 0);
        if (!_trolley.IsAlive() && Resources.Load<SceneObject>("Effects/Trolley") is { } template)
            _trolley = SceneObject.Instantiate(template, Runner.Object);
        _trolley?.Place(cable, Space.Look(Runner.CurrentDirection) * Space.FromAngles(0, 0, Runner.PlayerXOffset * DegreesOfSwing / 2));
        if (Runner.Actions.IsJumping)
            return;
        AudioManager.Instance?.SingCable(Runner.CurrentSpeed / UsualSpeed);
        _share = MathF.Min(1, _share + dt / TimeToHang);
        model.LocalRotation = Space.FromAngles(0, 0, Runner.PlayerXOffset * DegreesOfSwing * _share);
        var hands = _left.Live() is { } left && _right.Live() is { } right ? (left.Position + right.Position) / 2 : model.Position;
        model.Position = Vector3.Lerp(Runner.CurrentPosition + _from, model.Position + cable - hands, _share);
        Runner.Collision.Center = model.LocalPosition;
    }

    /// <summary>Lets go near the end of a cable whose piece lacks the volume for that.</summary>
    public void OnSegmentChangedEvent(TrackPiece piece)
    {
        if (!IsActive || !piece.Definition.IsZipLine || piece.CurrentSegment <= piece.GetMainPath().Length - EndSegments)
            return;
        KorvexLog.Warn(LogChannel, piece.Object.Name + " is MISSING Stop Zip Line trigger region!! ");
        Stop();
    }

    /// <summary>Drops from the cable, as fast as the runner was before.</summary>
    protected override void End(StartStateType how)
    {
        _trolley.Live()?.Destroy();
        AudioManager.Instance?.SingCable(0);
        AudioManager.Instance?.Play(Noise.zipRelease);
        var feet = Body.FeetPosition;
        KeepWeight(true);
        Runner.SetPlayerVelocity(MathF.Min(SpeedAfter, Runner.GetMaxModifiedSpeed()));
        Runner.DropFrom(Runner.CurrentPosition with { Y = feet.Y });
        if (Model is { } model)
            model.Position = feet;
        Movements.Rise(TimeToDrop);
        Runner.Actions.StartDrop();
    }

    /// <summary>Switches the body's own lean off while its hands hold the cable: each would pull on the other.</summary>
    void KeepWeight(bool keeps)
    {
        if (Model?.Below<BodyWeight>(inactive: true) is { } weight)
            weight.IsEnabled = keeps;
    }

    /// <summary>
    /// How far aside the runner may be on a piece with a cable: he comes to the middle before it, and spreads again behind it.
    /// </summary>
    public static float ShareOfLean(TrackPiece piece, int segment, float distanceOnSegment)
    {
        int last = piece.GetMainPath().Length - 2;
        float Over(float from, float to, float t) => float.Lerp(from, to, Math.Clamp(t, 0, 1));
        return segment == 0 ? Over(1, 0.5f, distanceOnSegment / 2)
            : segment == 1 ? Over(0.5f, 0, distanceOnSegment / 2 + 0.5f)
            : segment == last - 1 ? Over(0, 0.5f, distanceOnSegment)
            : segment == last ? Over(0.5f, 1, distanceOnSegment)
            : 0;
    }
}
