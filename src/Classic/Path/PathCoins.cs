/*
 * Decorates tiles while the road grows or a lesson is laid. AddCoins asks Choose for a pattern
 * that joins the parent's last coin, then places five coins with heights that depend on jumps.
 * Road growth calls AddCoins before AddBonusItems, since a tile with coins gets no power, and
 * AddSafteyNet after both. The distance counters are read from the parent, because the new tile's
 * own are counted only after these calls.
 */
using static Zephyrine.CoinRunLocation;
using static Zephyrine.PathDirection;
using static Zephyrine.PathType;

namespace Zephyrine;

/// <summary>Puts coins, powers and safety nets on new tiles of the classic road. A run of coins goes on from tile to tile.</summary>
public static class PathCoins
{
    /// <summary>
    /// The arrays of sideways distances and heights are indexed by coin, so each needs this many
    /// entries.
    /// </summary>
    const int CoinsPerTile = 5;
    const float CoinSpacing = 12.5f,
        CliffShare = 0.8f;
    const int TilesAfterTurn = 3;

    /// <summary>Where a run starts and ends across the road, and each coin's distance to the runner's left.</summary>
    static readonly (CoinRunLocation Start, CoinRunLocation End, float[] Aside)[] _patterns =
    [
        (kCoinRunCenter, kCoinRunCenter, [0, 0, 0, 0, 0]),
        (kCoinRunLeft, kCoinRunLeft, [7, 7, 7, 7, 7]),
        (kCoinRunRight, kCoinRunRight, [-7, -7, -7, -7, -7]),
        (kCoinRunCenter, kCoinRunLeft, [0, 1.4f, 2.8f, 4.2f, 6.6f]),
        (kCoinRunRight, kCoinRunCenter, [-6.6f, -4.2f, -2.8f, -1.4f, 0]),
        (kCoinRunCenter, kCoinRunRight, [0, -1.4f, -2.8f, -4.2f, -6.6f]),
        (kCoinRunLeft, kCoinRunCenter, [6.6f, 4.2f, 2.8f, 1.4f, 0]),
    ];

    /// <summary>Heights of the coins over the tile's ground.</summary>
    static readonly float[] _onGround = [3, 3, 3, 3, 3],
        _inAir = [18, 20, 20, 20, 18],
        _comingDown = [15, 11, 6, 3, 3];

    /// <summary>
    /// The side is the direction in which the runner enters the tile, not the edge he comes from.
    /// </summary>
    public static void AddCoins(this ZP1_PathElement tile, PathDirection side, ZP1_PathElement parent)
    {
        var rules = PathRules.Current;
        // The distance must be greater than the minimum, not equal to it. Within a run the parent
        // hands on its old distance until the run is full, so the same test lets the run continue.
        if (
            tile.HasCoins
            || !rules.sAllowCoins
            || parent.CoinRunCount >= rules.sMaxCoinsPerRun
            || parent.SpacesSinceLastCoinRun <= rules.sMinSpacesBetweenCoinRuns
        )
            return;
        bool passes = tile.Obstacles is ObstacleType.kObstacleNone or ObstacleType.kObstacleNarrow or ObstacleType.kObstacleTreeSlide;
        // Obstacles that call for a leap need permission for jump coins; changes of level and
        // junctions get no coins in any case.
        if (!passes && !rules.sAllowJumpCoins || tile.Obstacles == ObstacleType.kObstacleLevelChange || tile.Type.IsJunction())
            return;
        if (Choose(tile, side, parent) is not { } pattern)
            return;
        // At a flame tower chance decides whether the coins hang in the air or keep the lower
        // heights; at the other obstacles that call for a leap they hang in the air.
        tile.IsCoinRunInAir = !passes && (tile.Obstacles != ObstacleType.kObstacleFlameTower || World.Current.Random.Next(2) == 0);
        // After a tile with coins in the air, whose last one hangs at 18, the row sinks through
        // 15, 11 and 6 to 3 instead of dropping at once.
        var heights =
            tile.IsCoinRunInAir ? _inAir
            : parent.IsCoinRunInAir ? _comingDown
            : _onGround;
        tile.CoinLocationStart = pattern.Start;
        tile.CoinLocationEnd = pattern.End;
        tile.HasCoins = true;
        float width = tile.Level == PathLevel.kPathLevelCliff ? CliffShare : 1;
        for (int i = 0; i < CoinsPerTile; i++)
        {
            // A coin that cannot be made leaves a gap in the row; the tile still counts as having
            // coins.
            if (ZP1_BonusItem.Instantiate(CoinAt(i, rules), tile) is not { } coin)
                continue;
            // The five coins lie at -25, -12.5, 0, 12.5 and 25 along the road, so the third is
            // level with the middle of the tile. On the cliff a sideways distance of 7 shrinks to
            // 5.6.
            coin.Position =
                tile.Position
                + Along(tile.Type, side, (i - 2) * CoinSpacing, pattern.Aside[i] * width)
                + new Vector3(0, tile.GetPathHeight() + heights[i], 0);
        }
    }

    /// <summary>The first two coins of a tile are worth less than the next two.</summary>
    static ClassicItem CoinAt(int place, PathRules rules) =>
        (rules.sAllowDoubleCoins, rules.sAllowTripleCoins) switch
        {
            _ when place == CoinsPerTile - 1 => ClassicItem.kBonusItemCoin,
            (true, true) => place < 2 ? ClassicItem.kBonusItemCoinDouble : ClassicItem.kBonusItemCoinTriple,
            (true, false) => place < 2 ? ClassicItem.kBonusItemCoin : ClassicItem.kBonusItemCoinDouble,
            (false, true) => ClassicItem.kBonusItemCoinTriple,
            _ => ClassicItem.kBonusItemCoin,
        };

    /// <summary>
    /// A place on the tile for a runner who enters it in a direction: so far before or behind its middle, and to the left.
    /// </summary>
    static Vector3 Along(PathType type, PathDirection way, float ahead, float left)
    {
        var forward = PathShapes.Way(way);
        // Up to the middle of a corner the straight rule holds. Beyond it the sideways distance is
        // dropped, which costs nothing because Choose gives corners the centre pattern alone.
        // Entering northwards a corner open to south and east, the coin at 25 lies 25 to the east.
        if (!type.IsTurn() || ahead <= 0)
            return forward * ahead + PathShapes.Way(PathShapes.GetOpposite(PathShapes.Clockwise(way))) * left;
        // Behind the middle of a corner, follow its other arm.
        foreach (var side in PathShapes.Sides)
            if (type.IsOpen(side) && side != PathShapes.GetOpposite(way))
                return PathShapes.Way(side) * ahead;
        return default;
    }

    /// <summary>
    /// Picks evenly among the patterns that are allowed and start where the parent's coins ended;
    /// null means that the tile gets no coins.
    /// </summary>
    static (CoinRunLocation Start, CoinRunLocation End, float[] Aside)? Choose(
        ZP1_PathElement tile,
        PathDirection side,
        ZP1_PathElement parent
    )
    {
        var rules = PathRules.Current;
        // A corner can carry on a run in the centre but cannot begin one, since a parent without
        // coins has no centre end.
        if (tile.Type.IsTurn())
            return parent.CoinLocationEnd == kCoinRunCenter ? _patterns[0] : null;
        bool centre = rules.sAllowCenterCoins,
            left = rules.sAllowSideCoins,
            right = left,
            slant = rules.sAllowSlantCoins;
        if (tile.Obstacles == ObstacleType.kObstacleNarrow)
        {
            (centre, slant) = (false, false);
            // This test and the ranges below compare enum values, so they depend on the order in
            // which the narrow shapes are declared.
            if (tile.Type < kPathStraightNarrowLongLeftVert)
                return null;
            // Whether the tile has ground on its west or north side, seen along the road.
            bool opensLeft =
                tile.Type is <= kPathStraightNarrowLongLeftBVert or >= kPathStraightNarrowLongUpHorz and <= kPathStraightNarrowLongUpBHorz;
            // Left and right swap for a runner going south or west: ground on the west side is on
            // his left going north, but on his right going south.
            if (side is kPathDirectionSouth or kPathDirectionWest)
                opensLeft = !opensLeft;
            (left, right) = (left && opensLeft, right && !opensLeft);
        }
        Span<int> allowed = stackalloc int[_patterns.Length];
        int count = 0;
        for (int i = 0; i < _patterns.Length; i++)
        {
            var (start, end, _) = _patterns[i];
            bool may =
                start != end ? slant
                : start == kCoinRunCenter ? centre
                : start == kCoinRunLeft ? left
                : right;
            // With everything allowed, a parent that ended on the left leaves two patterns, left
            // to left and left to centre, while a parent without coins leaves all seven.
            if (may && (parent.CoinLocationEnd == kCoinRunNone || parent.CoinLocationEnd == start))
                allowed[count++] = i;
        }
        return count == 0 ? null : _patterns[allowed[World.Current.Random.Next(count)]];
    }

    public static void AddBonusItems(this ZP1_PathElement tile, ZP1_PathElement parent)
    {
        var rules = PathRules.Current;
        // Tree slides, flame towers, steps and earlier powers also reset the turn count, so the
        // three tiles of distance hold after them as well.
        if (
            !rules.sAllowBonusItems
            || parent.SpacesSinceLastBonusItem <= rules.sMinSpacesBetweenBonusItems
            || parent.SpacesSinceLastTurn < TilesAfterTurn
        )
            return;
        if (parent.Obstacles == ObstacleType.kObstacleTreeSlide || tile.Obstacles == ObstacleType.kObstacleTreeSlide)
            return;
        if (tile.HasCoins || tile.HasBonusItems || tile.Type.IsTurn() || parent.GetPathHeight() < tile.GetPathHeight())
            return;
        Span<ClassicItem> powers = stackalloc ClassicItem[4];
        int count = 0;
        // A probability here is a switch: any value above zero enters the power in an even draw.
        // With two powers entered, each comes up on a quarter of the tiles that get this far.
        if (rules.sProbabilityCoinBonus > 0)
            powers[count++] = ClassicItem.kBonusItemCoinBonus;
        if (rules.sProbabilityInvincibility > 0)
            powers[count++] = ClassicItem.kBonusItemInvincibility;
        if (rules.sProbabilityVacuum > 0)
            powers[count++] = ClassicItem.kBonusItemVacuum;
        if (rules.sProbabilityBoost > 0)
            powers[count++] = ClassicItem.kBonusItemBoost;
        var random = World.Current.Random;
        if (count == 0 || random.Next(2) == 0 || ZP1_BonusItem.Instantiate(powers[random.Next(count)], tile) is not { } item)
        {
            // A lost draw is remembered so that the distance count starts again, as after a real
            // item; otherwise the next tile would draw at once.
            tile.SkippedBonusItems = true;
            return;
        }
        const float high = 20,
            overTower = 5;
        // The height is measured from the parent's ground, which the test above keeps from being
        // lower than this tile's.
        item.Position =
            tile.Position
            + new Vector3(0, parent.GetPathHeight() + high + (tile.Obstacles == ObstacleType.kObstacleFlameTower ? overTower : 0), 0);
        tile.HasBonusItems = true;
    }

    /// <summary>Spans a net under a tile where one could fall before the next.</summary>
    public static void AddSafteyNet(this ZP1_PathElement tile, ZP1_PathElement next, PathDirection origin)
    {
        tile.SetNet(null);
        bool isGap = tile.Obstacles is ObstacleType.kObstacleHole or ObstacleType.kObstacleNarrow or ObstacleType.kObstacleLevelChange;
        // A tile without a gap of its own still needs a net when the next one changes level,
        // except on the cliff.
        if (!isGap && (next.Obstacles != ObstacleType.kObstacleLevelChange || tile.Level == PathLevel.kPathLevelCliff))
            return;
        if (ClassicPools.Spawn("Path/safetyNet", tile.Object) is not { } net)
            return;
        const float under = -1,
            slope = 14.4f,
            rising = 6.5f,
            falling = -8.5f;
        // The height difference sets both the offset and the tilt: level ground gives -1 and no
        // tilt, a rise 6.5 and a fall -8.5, tilted by 14.4 degrees in opposite senses. The sum is
        // divided by ten because the local position is in metres.
        float rise = next.GetPathHeight() - tile.GetPathHeight();
        var way = PathShapes.Way(PathShapes.GetOpposite(origin));
        net.LocalPosition =
            new Vector3(
                0,
                tile.GetPathHeight()
                    + (
                        rise > 0 ? rising
                        : rise < 0 ? falling
                        : under
                    ),
                0
            ) / ZP1_MovingObject.UnitsPerMetre;
        net.LocalRotation = Space.Look(way) * Space.FromAngles(-MathF.Sign(rise) * slope, 0, 0);
        net.Active = false;
        tile.SetNet(net);
    }
}
