using static Zephyrine.ZP1_AudioManager;

namespace Zephyrine;

/// <summary>Brings the classic runner back to running: after a pause by counting down, after a death on a safe tile ahead.</summary>
public sealed class ClassicRevival(ZP1_GameController run)
{
    const int CountFrom = 3,
        TilesToSearch = 10;
    const float Protected = 6,
        LeastWait = 1;

    /// <summary>The number of the countdown, or 0.</summary>
    public int Count => run.IsInCountdown ? Math.Max(1, (int)(CountFrom + 1 - run.TimeSinceCountdownStarted)) : 0;

    public void StartCountdown()
    {
        run.IsPaused = false;
        // The runner is dead or is being carried back: no countdown yet.
        if (run.IsResurrecting || run.GamePlayer.IsDead)
        {
            run.GamePlayer.UnpauseAnimation();
            return;
        }
        (run.State, run.TimeSinceCountdownStarted) = (ClassicState.Countdown, 0.1f);
        Instance?.StopFX();
        Instance?.PlayCoin();
        run.GamePlayer.PauseAnimation();
        // Nets blink before they go: show them, or the runner might stand on air during the countdown.
        PathRules.Current.SafetyNetAlpha = 1;
        run.Chasers.FallBack();
    }

    public void HandleCountDown()
    {
        int before = Count;
        run.TimeSinceCountdownStarted += Time.Delta;
        if (run.TimeSinceCountdownStarted > CountFrom)
        {
            run.State = ClassicState.Running;
            run.GamePlayer.UnpauseAnimation();
        }
        else if (Count < before)
            Instance?.PlayCoin();
    }

    public void HandleResurrecting()
    {
        run.TimeSinceResurrectStart += Time.Delta;
        if (
            run.TimeSinceResurrectStart < LeastWait
            || run.MainCamera.IsFollowingPath
            || run.MainCamera.MainCameraFocusPoint.IsFollowingPath
        )
            return;
        run.State = ClassicState.Running;
        run.Unpause();
    }

    /// <summary>Puts the runner on the next plain tile. False when there is none near.</summary>
    public bool ResurrectPlayer()
    {
        Instance?.StopFX();
        if (FindPlace() is not { } place)
            return false;
        var (tile, origin, passedTurn) = place;
        var (runner, camera) = (run.GamePlayer, run.MainCamera);
        run.PathRoot = tile;
        run.PathRootOrigin = origin;
        run.NearestElement = tile;
        // Lay the road now: until the runner moves on, it would else end in sight.
        tile.AddRandomPath(ZP1_GameController.PathDepth, origin);
        (run.State, run.TimeSinceResurrectStart) = (ClassicState.Resurrecting, 0);
        run.ResurrectionCount++;
        run.GameInput.Reset();
        runner.GroundHeight = tile.GetPathHeight();
        runner.Position = tile.Position with { Y = runner.GroundHeight };
        runner.PreviousLocation = runner.Position;
        runner.Resurrect();
        runner.Face(PathShapes.GetOpposite(origin));
        runner.Velocity = runner.Forward * ZP1_CharacterPlayer.StartRunVelocity;
        runner.SetVisibility(true);
        runner.StartInvcibility(Protected);
        (PathRules.Current.sSafetyNetEnabled, PathRules.Current.SafetyNetAlpha) = (true, 1);
        // The beasts' backs would fill the picture until the camera has followed the runner; the countdown brings them back.
        run.Chasers.Hide();

        var view = ZP1_GameCamera.RunView;
        camera.GroundHeight = runner.GroundHeight;
        var focus = runner.Position + new Vector3(0, view.Focus, 0);
        // Round a corner, the picture would show nothing but river in a slower turn.
        Fly(camera.MainCameraFocusPoint, focus, 0, passedTurn ? 0.7f : 0.1f);
        camera.TargetCameraLocation = focus with { Y = runner.GroundHeight + view.Height } - runner.Forward * view.Distance;
        Fly(camera, camera.TargetCameraLocation, 1, passedTurn ? 3 : 2);
        // The tile's middle lies behind the camera: flying there, it would stand in the runner's back.
        if (Vector3.Dot(camera.TargetCameraLocation - camera.Position, runner.Forward) < 0)
            camera.Reset();
        return true;

        static void Fly(ZP1_MovingObject thing, Vector3 to, float from, float until)
        {
            var start = thing.Position;
            thing.ClearFollowingPath();
            thing.AddFollowingPathNode(0, start, ease: true);
            // The point that the camera looks at moves at once, because the runner has left the river; the camera itself follows later.
            thing.AddFollowingPathNode(from, start, ease: from > 0);
            thing.AddFollowingPathNode(until, to, ease: true);
            thing.StartFollowingPath();
        }
    }

    (ZP1_PathElement Tile, PathDirection Origin, bool PassedTurn)? FindPlace()
    {
        var (tile, origin, passedTurn) = (run.PathRoot, run.PathRootOrigin, false);
        for (int i = 0; i < TilesToSearch && tile is not null; i++)
        {
            if (!tile.HasObstacles && !tile.Type.IsTurn())
                return (tile, origin, passedTurn);
            passedTurn |= tile.Type.IsTurn();
            // Straight on, else to the left, else to the right.
            var left = PathShapes.Clockwise(origin);
            (var next, var way) = (tile.GetPathForward(origin), PathShapes.GetOpposite(origin));
            if (next is null)
                (next, way) = (tile.GetPath(left), left);
            if (next is null)
                (next, way) = (tile.GetPath(PathShapes.GetOpposite(left)), PathShapes.GetOpposite(left));
            (tile, origin) = (next, PathShapes.GetOpposite(way));
        }
        return null;
    }
}
