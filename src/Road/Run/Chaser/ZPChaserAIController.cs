using static Zephyrine.ZPRunnerPawn;

namespace Zephyrine;

/// <summary>Decides how close the pack comes, and when it has the runner.</summary>
public sealed class ZPChaserAIController : AIController
{
    /// <summary>Metres behind the runner: right after a stumble, and when all is quiet.</summary>
    const float Closest = 2.5f,
        Farthest = 10;

    /// <summary>How the distance follows from the time since the last stumble.</summary>
    const float DistancePerCalm = 46,
        DistanceAtOnce = -23;
    const float MoreWhileSliding = 1,
        MoreAfterTurn = 5,
        MoreOffItsFeet = 5;

    [Live]
    public ZPChaserPawn? MyPawn { get; private set; }
    static ZPRunnerPawn? Runner => ZPWorldInfo.RunnerGame?.Stage.TheRunner.Live();

    public override void AttachToPawn(Pawn? newControlledPawn)
    {
        base.AttachToPawn(newControlledPawn);
        MyPawn = newControlledPawn as ZPChaserPawn;
    }

    public override void DetachFromPawn()
    {
        MyPawn = null;
        base.DetachFromPawn();
    }

    /// <summary>Once a frame of a run.</summary>
    public void Process()
    {
        if (MyPawn.Live() is not { } pack || Runner is not { } runner)
            return;
        pack.TargetFollowDistance = FollowDistance(runner);
        bool follows = ShouldFollowRunner(pack, runner);
        // The pack stops where the runner falls: the road has ended for it, too.
        if (follows && !runner.OffTrack && runner.Dangers.Footing != Footing.Gone)
        {
            pack.Object.Rotation = runner.Object.Rotation;
            pack.TargetPosition = runner.CurrentPosition;
            pack.CurrentDirection = runner.Object.Forward;
        }
        pack.CurrentSpeed = follows ? runner.CurrentSpeed : 0;
        if (runner is { IsDead: true, Dangers.DeathType: DeathTypes.Eaten })
            pack.GrabRunner(runner);
    }

    public static float FollowDistance(ZPRunnerPawn runner)
    {
        if (runner is { IsDead: true, Dangers.DeathType: DeathTypes.Eaten })
            return 0;
        float distance = Math.Clamp(DistancePerCalm * runner.Dangers.CalcStumbleKillPercent() + DistanceAtOnce, Closest, Farthest);
        if (runner.Actions.IsDucking)
            distance += MoreWhileSliding;
        if (runner.Actions.JustTurned)
            distance += MoreAfterTurn;
        return runner.CurrentState is StateType.Running or StateType.Luge ? distance : distance + MoreOffItsFeet;
    }

    static bool ShouldFollowRunner(ZPChaserPawn pack, ZPRunnerPawn runner) =>
        !pack.TauntActive
        && !(
            runner.IsDead && runner.Dangers.DeathType is DeathTypes.MineDuck or DeathTypes.MineLedge or DeathTypes.Mine or DeathTypes.Wheel
        );

    /// <summary>The pack leaps the obstacles that the runner leaps.</summary>
    public void OnRunnerJump()
    {
        if (
            Runner?.CurrentTrackPiece is { } piece
            && (piece.Definition.IsObstacle || piece.GetNextPieceOnMain() is { Definition.IsObstacle: true })
        )
            MyPawn?.Jump();
    }
}
