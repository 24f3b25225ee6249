using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>All special movements of a runner: which one a zone asks for, and the vehicles that go with them.</summary>
public sealed class RunnerMovements
{
    /// <summary>Seconds after which the camera has passed a vehicle that was left.</summary>
    const float LeftFor = 1.5f;

    /// <summary>
    /// Seconds in which the runner steps from the side of the road to a waiting vehicle, and in which his body gets up after a ride.
    /// </summary>
    const float TimeToStepIn = 0.2f,
        TimeToRise = 0.2f;

    readonly ZPRunnerPawn _runner;
    readonly Dictionary<StateType, SpecialMovement> _all;
    readonly Dictionary<int, ZPVehicle> _vehicles = [];

    public RunnerMovements(ZPRunnerPawn runner)
    {
        _runner = runner;
        (ZipLine, WaterSlide) = (new(runner), new(runner));
        SpecialMovement[] all = [ZipLine, new CartRide(runner), WaterSlide, new Luge(runner), new DownHillSlide(runner)];
        _all = all.ToDictionary(m => m.State);
    }

    public ZipLine ZipLine { get; }
    public WaterSlide WaterSlide { get; }

    /// <summary>Null while the runner runs, falls or is dead.</summary>
    public SpecialMovement? Current => _all.GetValueOrDefault(_runner.CurrentState);

    static StateType StateFor(ZPGameRunnerGameplay gameplay) =>
        gameplay switch
        {
            ZPGameRunnerGameplay.Ride => StateType.Riding,
            ZPGameRunnerGameplay.WaterSlide => StateType.WaterSlide,
            ZPGameRunnerGameplay.Luge => StateType.Luge,
            ZPGameRunnerGameplay.DownHillSlide => StateType.DownHillSlide,
            _ => StateType.Running,
        };

    /// <summary>Begins what a zone asks for.</summary>
    public void Enter(RegionZoneInfo zone, StartStateType how)
    {
        if (_all.TryGetValue(StateFor(zone.Gameplay), out var movement) && _runner.CurrentState != movement.State)
            movement.Start(how);
    }

    /// <summary>Goes on after a revival, on the piece where that put the runner.</summary>
    public void Resume(TrackPiece piece)
    {
        if (piece.Definition.IsZipLine)
            ZipLine.Start(StartStateType.Immediate);
        else if (_runner.TrackMgr.GetZoneInfo(piece.GetZoneID()) is { } zone)
            Enter(zone, StartStateType.Immediate);
    }

    public void Leave(RegionZoneInfo zone)
    {
        if (!_all.TryGetValue(StateFor(zone.Gameplay), out var movement))
            return;
        // A sled lies on the side of its channel, all else stands on the road.
        var (place, way) =
            Current is Luge && !_runner.Actions.IsJumping && _runner.ModelObject.Live() is { } sled
                ? (sled.Position, sled.Rotation)
                : (_runner.Object.Position with { Y = _runner.CurrentPosition.Y }, _runner.Object.Rotation);
        movement.Stop();
        // The runner gets off, and a copy of his vehicle stays where he left it.
        if (zone.VehiclePrefab.Live() is { } template && SceneObject.Instantiate(template, place, way).Get<ZPVehicle>() is { } left)
            left.Delay(LeftFor, left.Object.Destroy);
    }

    public void Move(float dt)
    {
        if (Current is { } movement)
            movement.Move(dt);
        // While the runner leaps into a cart, it waits on its rails; when he falls, his vehicle falls with him.
        else if (_runner is { CurrentState: StateType.Running, Actions.IsJumping: true } && ActiveVehicle is { IsShown: true } cart)
            cart.SetPosition(_runner.CurrentPosition);
        if (_toRise > 0 && Current is null && _runner.ModelObject.Live() is { } model)
        {
            _toRise -= dt;
            float left = MathF.Max(0, _toRise / _riseTime);
            (model.LocalPosition, model.LocalRotation) = (_seat * left, Quaternion.Slerp(Quaternion.Identity, _tilt, left));
        }
    }

    /// <summary>
    /// How far the runner can lean here. Vehicles stand in the middle of the road: he is led there before he reaches one.
    /// </summary>
    public float FarthestLean()
    {
        if (
            Current is not null
            || _runner.CurrentTrackPiece is not { Definition.CategoryType: TrackPieceDefinition.Category.ZoneEntranceTransition } piece
            || !_vehicles.ContainsKey(piece.GetZoneID())
            || piece.GetCollisionInfo(TrackTrigger.ZoneStart)?.Object.Get<BoxCollider>() is not { } start
        )
            return float.PositiveInfinity;
        return MathF.Max(0, _runner.Dangers.MetresTo(start)) / (_runner.CurrentSpeed * TimeToStepIn);
    }

    public void OnJump()
    {
        if (ActiveVehicle is { IsShown: true } vehicle)
        {
            vehicle.PlayAnimation(VehicleAnims.Jump);
            vehicle.PlayVehicleSound(ZPVehicle.VehicleSounds.Jump);
        }
        ZipLine.OnJump();
    }

    public void OnLanded()
    {
        VerifyStateOnJumpLand();
        Current?.Land();
        if (ActiveVehicle is not { IsShown: true } vehicle)
            return;
        vehicle.PlayAnimation(VehicleAnims.Default);
        vehicle.PlayVehicleSound(ZPVehicle.VehicleSounds.Land);
    }

    /// <summary>A runner who jumped over the border of two zones begins the movement of the new one when he lands.</summary>
    void VerifyStateOnJumpLand()
    {
        if (_runner.CurrentTrackPiece is not { Definition.CategoryType: not TrackPieceDefinition.Category.ZoneExitTransition } piece)
            return;
        // The runner has landed before the vehicle: he gets in when he reaches it.
        if (piece.GetCollisionInfo(TrackTrigger.ZoneStart)?.Object.Get<BoxCollider>() is { } start && _runner.Dangers.MetresTo(start) > 0)
            return;
        var zone = _runner.TrackMgr.GetZoneInfo(piece.GetZoneID());
        var wanted = zone is null ? StateType.Running : StateFor(zone.Gameplay);
        if (wanted == _runner.CurrentState)
            return;
        if (wanted != StateType.Running)
        {
            // The runner jumped over the volume that announces the zone, so do here what it would have done.
            _runner.Body.SetCurrentAnimMap(zone!.ID);
            _runner.VFX.SetActiveZoneIDForEffectsMapping(zone.ID);
            _all[wanted].Start(wanted == StateType.WaterSlide ? StartStateType.Normal : StartStateType.Immediate);
        }
        else if (Current is not Zephyrine.ZipLine)
            Current?.Stop();
    }

    // Vehicles

    public ZPVehicle? ActiveVehicle { get; private set; }

    /// <summary>Hangs the vehicle of each zone, hidden, on a new body.</summary>
    public void LoadVehicles(SceneObject model)
    {
        (ActiveVehicle, _lastRoll) = (null, 0);
        _vehicles.Clear();
        foreach (var zone in TrackSystem.TrackMgr.AvailableZones)
        {
            if (
                zone.VehiclePrefab.Live() is not { } template
                || SceneObject.Instantiate(template, model).Get<ZPVehicle>() is not { } vehicle
            )
                continue;
            vehicle.AttachTo(model);
            vehicle.Show(false);
            _vehicles[zone.ID] = vehicle;
        }
    }

    public ZPVehicle? SetActiveVehicle(int zoneID)
    {
        ShowVehicle(false);
        ActiveVehicle = _vehicles.GetValueOrDefault(zoneID);
        ShowVehicle(true);
        return ActiveVehicle;
    }

    public void ShowVehicle(bool show) => ActiveVehicle?.Show(show);

    float _lastRoll;

    /// <summary>Tilts the body on the edge of its vehicle.</summary>
    public void RollVehicle(SceneObject model) => ActiveVehicle?.RotateObjectAround(model, _runner.PlayerXOffset, ref _lastRoll);

    Vector3 _seat;
    Quaternion _tilt;
    float _toRise,
        _riseTime;

    /// <summary>The body gets up from how it sat, lay or hung.</summary>
    public void Rise(float seconds = TimeToRise)
    {
        var (seat, tilt) = _runner.ModelObject.Live() is { } model ? (model.LocalPosition, model.LocalRotation) : default;
        ResetBody();
        _seat = seat;
        _tilt = tilt;
        _toRise = _riseTime = seconds;
    }

    /// <summary>The body stands upright on the runner's node again.</summary>
    public void ResetBody()
    {
        _lastRoll = _toRise = 0;
        _runner.VFX.SetAllPowerEffectOffset(0, 0, 0);
        _runner.Body.ResetModelXformAndCollision();
    }

    public void OnVisualQualityUpdate()
    {
        foreach (var vehicle in _vehicles.Values)
            vehicle.OnVisualQualityUpdate();
    }
}
