/*
 * Grows the road from a tile to a given depth. AddRandomPath walks the open sides, keeps
 * neighbours that exist and has GetRandomPathElementForSide make the missing ones. That method
 * gets a wish from WishFor, the fitting shapes from Collect and perhaps a tree from PickTree, then
 * adds coins, powers and a net. Each tile carries counters of its distance to the last turn,
 * obstacle and coins, which UpdatePathDescription continues from the parent and the next wish
 * reads. The shared PathRules.Current steers all these choices.
 */
using static Zephyrine.PathDirection;
using static Zephyrine.PathType;

namespace Zephyrine;

/// <summary>Lets the classic road grow: each open side gets a tile, drawn among those that fit and are allowed just now.</summary>
public static class PathGrowth
{
    /// <summary>
    /// Tiles between an obstacle and a change of level. Up to a higher one they are as many as two leaps at full speed: who asks for a second
    /// leap in the air leaps again as soon as he lands, and would fly against the step.
    /// </summary>
    const int BeforeStepDown = 3,
        BeforeStepUp = 6;

    /// <summary>
    /// The shapes for the tile before and after a step, by direction of travel. The pieces are
    /// fixed to the world, so going south swaps the pair used going north.
    /// </summary>
    static readonly Dictionary<PathDirection, (PathType Before, PathType After)> _caps = new()
    {
        [kPathDirectionNorth] = (kPathSingleLevelStepDownCapAVert, kPathSingleLevelStepDownCapBVert),
        [kPathDirectionEast] = (kPathSingleLevelStepDownCapAHorz, kPathSingleLevelStepDownCapBHorz),
        [kPathDirectionSouth] = (kPathSingleLevelStepDownCapBVert, kPathSingleLevelStepDownCapAVert),
        [kPathDirectionWest] = (kPathSingleLevelStepDownCapBHorz, kPathSingleLevelStepDownCapAHorz),
    };

    static bool HalfTheTime() => World.Current.Random.Next(2) == 0;

    /// <summary>
    /// The origin is the side the road comes from and is left out, so that the road does not grow
    /// back. The depth must not be negative, as each call takes one away and only zero ends the
    /// recursion.
    /// </summary>
    public static void AddRandomPath(this ZP1_PathElement tile, int depth, PathDirection origin)
    {
        if (depth == 0)
            return;
        foreach (var side in PathShapes.Sides)
        {
            if (side == origin || !tile.Type.IsOpen(side))
                continue;
            // Existing tiles are walked through unchanged. When the runner moves on one tile and
            // asks for the same depth, only the far ends are drawn anew.
            var next = tile.GetPath(side);
            if (next is null)
            {
                next = GetRandomPathElementForSide(tile, side);
                if (!tile.SetPath(next, side))
                    continue;
            }
            next!.AddRandomPath(depth - 1, PathShapes.GetOpposite(side));
        }
    }

    /// <summary>What may stand on the next tile, decided step by step before it is drawn.</summary>
    record struct Wish(bool Turns, bool Obstacles, bool AfterClear, bool IsSideBranch, PathLevel Level, bool ChangesLevel);

    static ZP1_PathElement? GetRandomPathElementForSide(ZP1_PathElement parent, PathDirection side)
    {
        var (rules, random) = (PathRules.Current, World.Current.Random);
        var from = parent.Level;
        // Must come before Collect and run once for each new tile, because it may reshape the
        // parent, whose type Collect then reads.
        var wish = WishFor(parent, side);
        Span<PathType> candidates = stackalloc PathType[(int)kPathStraightFlameTowerHighVert];
        int count = Collect(parent, side, wish, candidates);
        if (count == 0)
        {
            Log.Error($"No piece fits.  This is bad! {parent.Type} to {side}");
            return null;
        }
        var type = candidates[random.Next(count)];
        // The tree is drawn apart from the shape and stands only on a plain tile, so a hole or
        // narrow piece does not get a second obstacle.
        var tree = wish.Obstacles && type.IsPlain() && HalfTheTime() ? PickTree(wish, rules) : ObstacleType.kObstacleNone;

        if (parent.Type.IsSingleHole())
        {
            // On the cliff the hole type is forced, so a single hole there is always lengthened to
            // two tiles.
            if (wish.Level == PathLevel.kPathLevelCliff)
                type = parent.Type;
            if (type.IsSingleHole())
            {
                // Two holes in a row become one long hole, whose A piece lies south or west.
                bool ahead = side is kPathDirectionNorth or kPathDirectionEast;
                // Relies on the enum listing the A and B pieces directly after their single hole.
                // Going north the parent becomes A and the new tile B; going south it is the other
                // way round.
                var (a, b) = (type + 1, type + 2);
                parent.SetPathType(ahead ? a : b, wish.Level);
                type = ahead ? b : a;
            }
        }
        bool stepsOnCap =
            (from, wish.Level)
            is
                (PathLevel.kPathLevelCliff, PathLevel.kPathLevelSanctor)
                or
                (PathLevel.kPathLevelSanctor, PathLevel.kPathLevelCliff)
                or
                (PathLevel.kPathLevelPlank, PathLevel.kPathLevelSanctor);
        // The cap replaces the drawn shape. From Sanctor down to plank the new tile keeps its
        // shape and only the parent is capped; from plank to Sanctor only the new tile is.
        if (wish.ChangesLevel && stepsOnCap)
            type = _caps[side].After;

        var made = ZP1_PathElement.Instantiate(type, wish.Level, parent.Object.Parent!);
        // The tree has to stand before coins are placed, because their height and permission
        // depend on the obstacle.
        made.AddObstacle(tree);
        if (!wish.IsSideBranch)
        {
            made.AddCoins(side, parent);
            made.AddBonusItems(parent);
        }
        parent.AddSafteyNet(made, PathShapes.GetOpposite(side));
        // Comes last, since it counts the coins, powers and skipped draws that the calls above
        // have just noted on the tile.
        made.UpdatePathDescription(parent);
        return made;
    }

    static Wish WishFor(ZP1_PathElement parent, PathDirection side)
    {
        var rules = PathRules.Current;
        bool turns = rules.sAllowTurns && parent.SpacesSinceLastTurn >= rules.sMinSpaceBetweenTurns;
        // A parent one tile past a turn allows no obstacle. Together with the corner rule below,
        // this keeps the first two tiles after a corner clear.
        bool obstacles = parent.BackToBackObstacleCount < rules.sMaxBackToBackObstacles && parent.SpacesSinceLastTurn != 1;
        // Closer than the usual distance, an obstacle may only stand right behind the last one: one jump clears both, while a runner in the
        // air could not react to one a little farther on.
        if (parent.SpacesSinceLastObstacle < rules.sMinSpaceBetweenObstacles)
            obstacles &= parent.HasObstacles && World.Current.Random.Next(1000) < rules.sDoubleObstaclePercent * 1000;
        // No obstacle right behind a corner, where it cannot be seen before the turn.
        obstacles &= !parent.Type.IsTurn();
        bool clear = !parent.HasObstacles;
        if (!clear)
        {
            obstacles &= parent.Obstacles is not (ObstacleType.kObstacleTreeSlide or ObstacleType.kObstacleFlameTower);
            turns &= rules.sAllowTurnAfterObstacles;
        }
        var wish = new Wish(turns, obstacles, clear, parent.Type.IsJunction(), rules.sPathLevel, false);
        var quiet = new Wish(false, false, false, false, rules.sPathLevel, false);
        // There are three cases: the parent is already at the wanted level, the step can be made
        // now, or the road stays quietly at the parent's level until it can. With a higher level
        // wanted and four clear tiles behind, the road waits; at six it steps up.
        if (parent.Level == rules.sPathLevel)
        {
            if (parent.Obstacles == ObstacleType.kObstacleLevelChange)
                wish = quiet;
        }
        else if (
            parent.Type.IsPlain()
            && clear
            && parent.SpacesSinceLastTurn >= 3
            && parent.SpacesSinceLastObstacle >= (rules.sPathLevel.Height() > parent.Level.Height() ? BeforeStepUp : BeforeStepDown)
        )
        {
            wish = quiet with { ChangesLevel = true };
            // The parent is already part of the road, so its shape is changed in place to meet the
            // step.
            if (parent.Level != PathLevel.kPathLevelPlank)
                parent.SetPathType(_caps[side].Before, parent.Level);
        }
        // The level changes only where the last tile has no obstacle.
        else
            wish = quiet with { Level = parent.Level };
        // Fast turn sections drop obstacles but keep the decision on turns. Clearing the side
        // branch mark lets tiles behind a junction get coins there.
        return rules.sIsFastTurnSection ? wish with { Obstacles = false, AfterClear = false, IsSideBranch = false } : wish;
    }

    static int Collect(ZP1_PathElement parent, PathDirection side, in Wish wish, Span<PathType> candidates)
    {
        var rules = PathRules.Current;
        int count = 0;
        for (var type = kPathStraightVert; type <= kPathStraightFlameTowerHighVert; type++)
        {
            // The pieces of a long hole are not drawn; they arise only when two single holes meet.
            if (type.IsHole() && !type.IsSingleHole())
                continue;
            if (!parent.DoesPieceTypeFitOnSide(type, side, checkPieceTypes: true) || type.IsTurn() && !wish.Turns)
                continue;
            // Without side paths, a straight tile refuses the two junctions named for its
            // direction; other junctions still pass this test.
            if (
                !rules.sAllowSidePaths
                && (
                    parent.Type == kPathStraightVert && type is kPathTLeft or kPathTRight
                    || parent.Type == kPathStraightHorz && type is kPathTUp or kPathTDown
                )
            )
            {
                continue;
            }
            // A piece that continues the parent's obstacle is allowed whatever the wish, so that a
            // narrow stretch begun earlier can go on. Other obstacles toss a coin for each shape:
            // next to three plain candidates, one hole is drawn with a chance of 1/2 times 1/4, or
            // one in eight.
            bool allowed =
                !type.IsObstacle()
                || PathShapes.Continues(type, parent.Type)
                || wish.Obstacles
                    && (
                        type.IsFlameTower()
                            ? rules.sAllowFlameTowers && wish.Level != PathLevel.kPathLevelCliff && wish.AfterClear && HalfTheTime()
                        : type.IsHole() ? rules.sAllowPathHoles && HalfTheTime()
                        : wish.Level == PathLevel.kPathLevelSanctor
                            && rules.sAllowPathNarrows
                            && parent.SpacesSinceLastTurn >= 2
                            && HalfTheTime()
                    );
            if (allowed)
                candidates[count++] = type;
        }
        return count;
    }

    /// <summary>
    /// Draws evenly among the permitted trees. Stumbles and jumps need the Sanctor level, slides
    /// need a clear tile before them, and a plank gets none.
    /// </summary>
    static ObstacleType PickTree(in Wish wish, PathRules rules)
    {
        Span<ObstacleType> trees = stackalloc ObstacleType[3];
        int count = 0;
        bool onSanctor = wish.Level == PathLevel.kPathLevelSanctor;
        if (onSanctor && rules.sAllowTreeStumble)
            trees[count++] = ObstacleType.kObstacleTreeStumble;
        if (onSanctor && rules.sAllowTreeJump)
            trees[count++] = ObstacleType.kObstacleTreeJump;
        if (wish.Level != PathLevel.kPathLevelPlank && rules.sAllowTreeSlide && wish.AfterClear)
            trees[count++] = ObstacleType.kObstacleTreeSlide;
        return count == 0 ? ObstacleType.kObstacleNone : trees[World.Current.Random.Next(count)];
    }

    /// <summary>Counts on from the last tile.</summary>
    public static void UpdatePathDescription(this ZP1_PathElement tile, ZP1_PathElement parent)
    {
        // Tree slides and flame towers count like corners here, which also holds back the next
        // turn and power.
        tile.SpacesSinceLastTurn =
            tile.Type.IsTurn() || tile.Obstacles is ObstacleType.kObstacleTreeSlide or ObstacleType.kObstacleFlameTower
                ? 0
                : parent.SpacesSinceLastTurn + 1;
        tile.SpacesSinceLastObstacle = tile.HasObstacles ? 0 : parent.SpacesSinceLastObstacle + 1;
        tile.BackToBackObstacleCount = tile.HasObstacles ? parent.BackToBackObstacleCount + 1 : 0;
        tile.CoinRunCount = tile.HasCoins ? parent.CoinRunCount + 1 : 0;
        // With three coin tiles to a run and a distance of 7 before it, the first two tiles keep 7
        // and the third sets 0. The next tile, without coins, then has 1.
        tile.SpacesSinceLastCoinRun =
            !tile.HasCoins ? parent.SpacesSinceLastCoinRun + 1
            : tile.CoinRunCount < PathRules.Current.sMaxCoinsPerRun ? parent.SpacesSinceLastCoinRun
            : 0;
        tile.SpacesSinceLastBonusItem = tile.HasBonusItems || tile.SkippedBonusItems ? 0 : parent.SpacesSinceLastBonusItem + 1;
        // Must follow the counting above, which it overrides: powers and steps keep later turns
        // and obstacles at their distance.
        if (tile.HasBonusItems || tile.Type.IsStepDown() || parent.Type.IsStepDown())
            (tile.SpacesSinceLastTurn, tile.SpacesSinceLastObstacle) = (0, 0);
    }
}
