namespace Zephyrine;

/// <summary>Moves the classic runner along the road: its pace, its lane, and the jumps, slides and turns that the player wants.</summary>
public sealed class ClassicSteering(ZP1_GameController run)
{
    const float SideDamping = 10,
        TurnRadius = 10,
        HighGround = 7.5f,
        NarrowLane = 6;

    /// <summary>High roads are narrower. With a much smaller radius, a runner at the edge would miss the corner.</summary>
    const float HighTurnRadius = 9;

    /// <summary>In a lesson the runner stays slower than this share of its best.</summary>
    const float LessonPace = 0.65f,
        Boosting = 150,
        CaughtUp = 0.85f;

    /// <summary>The push forward up to each share of the greatest speed, usually and after a revival.</summary>
    static readonly (float Share, float Usual, float Revived)[] _push =
    [
        (0.5f, 30, 30),
        (0.65f, 10, 10),
        (0.85f, 1.5f, 7.5f),
        (float.MaxValue, 0.5f, 2.5f),
    ];

    ZP1_CharacterPlayer Runner => run.GamePlayer;
    ZP1_TouchInput Wish => run.GameInput;

    public void Step()
    {
        if (Runner.IsDead)
            return;
        if (run.NearestElement is { } tile)
        {
            run.LastLevel = tile.Level;
            KeepLane(tile);
            Accelerate();
        }
        if (Wish.ShouldJump && Runner.Jump())
        {
            Wish.ShouldJump = false;
            // The beasts leap where the runner did.
            foreach (var enemy in run.Enemies)
                enemy.Jump(Vector2.Distance(enemy.GetPosition2D(), Runner.GetPosition2D()) / MathF.Max(1, Runner.GetRunVelocity()));
        }
        if (Wish.ShouldSlide && Runner.Slide())
            Wish.ShouldSlide = false;
        Turn();
    }

    void KeepLane(ZP1_PathElement tile)
    {
        var right = Runner.Right;
        Runner.ApplyForce(right * -Vector3.Dot(Runner.Velocity, right) * SideDamping);
        bool rushes = Runner.HasBoost && Runner.GroundHeight > HighGround;
        if (rushes)
            Runner.PlayerXOffset = Math.Clamp(Runner.PlayerXOffset, -NarrowLane, NarrowLane);
        if (Runner.IsFalling)
            return;
        float aside = Vector3.Dot(Runner.Position - tile.Position, right),
            away = -Runner.PlayerXOffset - aside;
        float share = Time.Delta * 50 * (Wish.Sensitivity * 1.75f + 0.25f) * 0.1f;
        Runner.Position += right * away * (rushes && MathF.Abs(aside) > NarrowLane ? 1 : share);
    }

    void Accelerate()
    {
        float speed = Runner.GetRunVelocity(),
            most = Runner.GetMaxRunVelocity(),
            ratio = speed / most;
        bool slowsDown = Runner.HasBoost && Runner.BoostDistanceLeft <= ZP1_CharacterPlayer.kPlayerBoostSlowdownDistance;
        // A boost is slowed down also in jumps: a runner who keeps jumping would else come out of its protection at its full speed.
        bool brakes = slowsDown && speed > Runner.VelocityBeforeBoost;
        if (!brakes && (Runner.IsJumping || Runner.IsSliding || speed >= most))
            return;
        bool isRevived = Runner.DeathRunVelocity > 0;
        if (isRevived && speed >= CaughtUp * Runner.DeathRunVelocity)
            Runner.DeathRunVelocity = 0;
        if (run.IsTutorialMode && ratio >= LessonPace)
            return;
        int row = 0;
        while (ratio >= _push[row].Share)
            row++;
        float push = isRevived ? _push[row].Revived : _push[row].Usual;
        if (Runner.HasBoost && !slowsDown)
            push = Boosting;
        else if (brakes)
            push = -Boosting;
        Runner.ApplyForce(Runner.Forward * push);
    }

    void Turn()
    {
        float radius = Runner.GroundHeight > HighGround ? HighTurnRadius : TurnRadius;
        // The last corner is still near, but a new wish is meant for the next one.
        if (
            run.PathRoot!.GetPathElementIfPointOverTurn(Runner.GetPosition2D(), radius) is not { } corner
            || corner == run.LastTurnPathPiece
        )
            return;
        var origin = PathShapes.GetOpposite(Runner.Facing);
        bool left = corner.CanTurnLeft(origin),
            right = corner.CanTurnRight(origin);
        int side = Wish.TakeTurn(left, right);
        // A boost is too fast to steer: the runner takes any open way.
        if (side == 0 && Runner.HasBoost && (left || right))
            side = left && (!right || World.Current.Random.Next(2) == 0) ? -1 : 1;
        if (side == 0)
            return;
        if (side < 0)
            Runner.TurnLeft();
        else
            Runner.TurnRight();
        Wish.JustTurned = true;
        Wish.TimeSinceLastTurn = 0;
        run.LastTurnPathPiece = corner;
    }
}
