/*
 * Tests the runner against the tile in run.NearestElement and the scenery beside it, and turns
 * contact into ground height, a stumble or a death. FindGround sets the height he stands on, while
 * the collision and scenery checks look for things in his way. Fatal results of these tests go
 * through Crash, which kills the runner and shakes the camera. HandleInvincibility shares the
 * net's state through PathRules.Current, and the runner's own invincibility decides whether nets
 * carry him and obstacles spare him.
 */
using Death = Zephyrine.ZP1_CharacterPlayer.DeathTypes;

namespace Zephyrine;

/// <summary>What the classic runner stands on, falls from and runs into.</summary>
public sealed class ClassicHazards(ZP1_GameController run)
{
    const float LedgeDepth = 6,
        NetHalfWidth = 12,
        BlinkTime = 2.5f,
        BodyMiddle = 3,
        BodyRadius = 1;

    ZP1_CharacterPlayer Runner => run.GamePlayer;

    /// <summary>True while there is ground under the runner; nets carry him only while he is invincible.</summary>
    public bool FindGround(out bool overNet)
    {
        overNet = false;
        if (run.NearestElement is not { } tile)
            return false;
        // The way he came from is the opposite of his facing, so this is the tile ahead; it may be
        // null.
        var next = tile.GetPathForward(PathShapes.GetOpposite(Runner.Facing));
        bool hasNet =
            tile.Obstacles is ObstacleType.kObstacleHole or ObstacleType.kObstacleNarrow or ObstacleType.kObstacleLevelChange
            || next?.Obstacles == ObstacleType.kObstacleLevelChange && tile.Level != PathLevel.kPathLevelCliff;
        var offset = Runner.Position - tile.Position;
        // Set even when the method then returns false, so the caller can tell a fall over a net
        // from one beside it.
        overNet = hasNet && MathF.Abs(Vector3.Dot(offset, Runner.Right)) <= NetHalfWidth;
        bool isCarried = overNet && Runner.HasInvincibility,
            isSolid = tile.IsPointInsideAnyRegion2D(Runner.GetPosition2D());
        if (!isCarried && !isSolid)
            return false;

        float height = tile.GetPathHeight(),
            before = Runner.GroundHeight;
        if (isCarried && next is not null)
        {
            // The share runs from 0 at the tile's near edge to 1 at its far edge: at the middle,
            // with the next tile 10 higher, he is lifted by 5.
            float slope = (Vector3.Dot(offset, Runner.Forward) / ZP1_PathElement.Grid + 0.5f) * (next.GetPathHeight() - height);
            // A net must not lead the runner down into a floor: when his protection ended there, he would stand inside the stone.
            if (slope > 0 || !isSolid)
                height += slope;
        }
        // The old height was kept in before, because the ledge test below needs to know whether
        // the ground has risen.
        Runner.SetGroundHeight(height);
        if (
            (height > before || !Runner.IsOverGround)
            && Runner.Position.Y < height - LedgeDepth
            && Runner is { IsDead: false, HasInvincibility: false }
        )
            Crash(Death.kDeathTypeLedge);
        return true;
    }

    /// <summary>A runner who leaves the road hits the trees and rocks beside it.</summary>
    public void CheckHittingScenery()
    {
        // The sphere is centred above his feet, at body height, so the ground position alone does
        // not decide a hit.
        if (
            ZP1_SceneryManager.Instance?.GetSceneryElementIntersectingSphere(Runner.Position + new Vector3(0, BodyMiddle, 0), BodyRadius)
            is not { } hit
        )
            return;
        Crash(
            hit.Type switch
            {
                SceneryType.kSceneryTypeTree => Death.kDeathTypeTree,
                SceneryType.kSceneryTypeRock or SceneryType.kSceneryTypeCliff => Death.kDeathTypeSceneryRock,
                _ => Death.kDeathTypeUnknown,
            }
        );
    }

    /// <summary>The nets are seen while they carry, and blink before they go.</summary>
    public void HandleInvincibility()
    {
        var rules = PathRules.Current;
        rules.sSafetyNetEnabled = Runner.HasInvincibility;
        // Alpha falls by 2 a second and jumps back to 1 at zero, so a blink lasts half a second,
        // about five in the last 2.5 seconds.
        rules.SafetyNetAlpha =
            !Runner.HasInvincibility || Runner.InvincibilityTimeLeft > BlinkTime ? 1 : rules.SafetyNetAlpha - 2 * Time.Delta;
        if (rules.SafetyNetAlpha <= 0)
            rules.SafetyNetAlpha = 1;
    }

    public void HandleCollisionWithObstacles()
    {
        if (run.NearestElement is not { } tile)
            return;
        foreach (var obstacle in tile.Dangers)
        {
            // Asked again for each obstacle, since the one before may have killed him.
            if (!obstacle.Object.Active || Runner.IsDead)
                continue;
            if (obstacle.MustSlideUnder && (Runner.IsSliding || Runner.HasInvincibility && !obstacle.MustJumpOver))
                run.MainCamera.NeedsToDuckCamera = true;
            // A runner who was already inside the outline was judged when he entered, so a single
            // obstacle does not trip him every frame. Jump height counts from the tile's path, not
            // from zero.
            if (
                obstacle.IsPointInRegion(Runner.GetPreviousPosition2D())
                || obstacle.MustJumpOver && Runner.Position.Y >= obstacle.Height + tile.GetPathHeight()
                || obstacle.MustSlideUnder && Runner.IsSliding
            )
                continue;
            // The whole step is tested, as a fast runner could otherwise pass a thin obstacle
            // between two frames.
            if (obstacle.DoesLineSegementIntersect(Runner.GetPreviousPosition2D(), Runner.GetPosition2D()))
                Hit(obstacle, tile);
        }
    }

    void Hit(ZP1_Obstacle obstacle, ZP1_PathElement tile)
    {
        if (Runner.HasInvincibility)
        {
            if (tile.Obstacles == ObstacleType.kObstacleFlameTower)
                obstacle.Object.Active = false;
        }
        else if (obstacle.DoesKill)
        {
            // An obstacle that must only be jumped, or neither jumped nor slid under, falls to the
            // last case.
            Crash(
                (obstacle.MustJumpOver, obstacle.MustSlideUnder) switch
                {
                    (true, true) => tile.Level == PathLevel.kPathLevelPlank ? Death.kDeathTypeTangle : Death.kDeathTypeBurnt,
                    (false, true) => Death.kDeathTypeSlide,
                    _ => Death.kDeathTypeTree,
                }
            );
        }
        else
        {
            Runner.Stumble();
            run.MainCamera.Shake(1, 1.5f);
            // ClassicAchievements reads this flag for the goals that forbid a stumble.
            run.DidStumble = true;
        }
    }

    void Crash(Death death)
    {
        Runner.Kill(death);
        run.MainCamera.Shake(1, 1);
    }
}
