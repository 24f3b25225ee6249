/*
 * Lays a fixed lesson behind the straight road that starts at a root tile. AddTutorialPath walks
 * north to the last tile, then makes the tiles of each step in turn, dresses them with trees and
 * coins and joins each to the one before. AddCoinRow borrows AddCoins from the random road by
 * swapping the shared rules for the length of one call.
 */
using static Zephyrine.PathDirection;
using static Zephyrine.PathType;

namespace Zephyrine;

/// <summary>Scripted stretches of road on which the classic game teaches its moves.</summary>
public static class PathLessons
{
    const ObstacleType Trip = ObstacleType.kObstacleTreeStumble,
        Leap = ObstacleType.kObstacleTreeJump,
        Duck = ObstacleType.kObstacleTreeSlide;

    /// <summary>A piece of a lesson: a number of tiles of one shape in one direction, perhaps with a tree or coins.</summary>
    readonly record struct Step(
        int Count,
        PathType Type,
        PathDirection Way = kPathDirectionNorth,
        ObstacleType Tree = default,
        bool HasCoins = false
    );

    /// <summary>
    /// The lesson number is the index here. A step's way is the side of the previous tile on which
    /// it is joined, so a corner still carries the old direction and the tile after it the new one:
    /// the first lesson enters its first corner northwards and goes on eastwards.
    /// </summary>
    static readonly Step[][] _lessons =
    [
        [
            new(6, kPathStraightVert),
            new(1, kPathTurnB),
            new(6, kPathStraightHorz, kPathDirectionEast),
            new(1, kPathTurnA, kPathDirectionEast),
            new(4, kPathStraightVert, kPathDirectionSouth),
            new(1, kPathTurnD, kPathDirectionSouth),
            new(2, kPathStraightHorz, kPathDirectionEast),
            new(1, kPathTurnC, kPathDirectionEast),
            new(1, kPathStraightVert),
        ],
        [
            new(1, kPathStraightVert, Tree: Trip),
            new(4, kPathStraightVert),
            new(1, kPathStraightVert, Tree: Leap),
            new(4, kPathStraightVert),
            new(1, kPathStraightHoleVert),
            new(1, kPathStraightVert),
        ],
        [
            new(1, kPathStraightVert, Tree: Duck),
            new(5, kPathStraightVert),
            new(1, kPathStraightVert, Tree: Duck),
            new(5, kPathStraightVert),
            new(1, kPathStraightFlameTowerHighVert),
            new(1, kPathStraightVert),
        ],
        [
            new(6, kPathStraightVert),
            new(1, kPathStraightNarrowLongLeftAVert),
            new(2, kPathStraightNarrowLongLeftVert),
            new(1, kPathStraightNarrowLongLeftBVert),
            new(2, kPathStraightVert),
            new(1, kPathStraightNarrowLongRightAVert),
            new(2, kPathStraightNarrowLongRightVert),
            new(1, kPathStraightNarrowLongRightBVert),
            new(1, kPathStraightVert),
            new(1, kPathStraightNarrowLongLeftAVert),
            new(1, kPathStraightNarrowLongLeftVert),
            new(1, kPathStraightNarrowLongLeftBVert),
            new(1, kPathStraightVert),
        ],
        // Enough of the most valuable coins to fill the meter.
        [new(8, kPathStraightVert, HasCoins: true), new(1, kPathStraightVert)],
    ];

    public static void AddTutorialPath(this ZP1_PathElement root, int lesson)
    {
        // A number outside the table adds nothing and leaves the road without an end mark.
        if (lesson < 0 || lesson >= _lessons.Length)
            return;
        var last = root;
        while (last.GetPath(kPathDirectionNorth) is { } next)
        {
            // Checks the tiles after the root, not the root itself, and gives up before anything
            // is added.
            if (next.Type != kPathStraightVert)
            {
                Log.Error("ERROR: This is not a straight path, can't extend");
                return;
            }
            last = next;
        }
        foreach (var step in _lessons[lesson])
            for (int i = 0; i < step.Count; i++)
            {
                var tile = ZP1_PathElement.Instantiate(step.Type, PathLevel.kPathLevelSanctor, root.Object.Parent!);
                tile.AddObstacle(step.Tree);
                // On narrow tiles, coins show the side that has ground.
                if (tile.Type.IsNarrow())
                    AddCoinRow(tile, last, new() { sAllowSideCoins = true });
                // Triple coins without doubles give four triples and one plain coin a tile, so
                // eight tiles hold 32 triples and 8 plain coins.
                if (step.HasCoins)
                    AddCoinRow(tile, last, new() { sAllowCenterCoins = true, sAllowTripleCoins = true });
                if (!last.SetPath(tile, step.Way))
                    Log.Error($"lesson {lesson}: {step.Type} does not fit after {last.Type}");
                last = tile;
            }
        // Marks the final tile of the lesson, after all its steps are laid.
        last.IsTutorialEnd = true;
    }

    /// <param name="rules">Which coins there are, and where across the road.</param>
    static void AddCoinRow(ZP1_PathElement tile, ZP1_PathElement before, PathRules rules)
    {
        // AddCoins reads the shared rules, so the usual ones are kept aside and put back before
        // anything else is placed.
        var usual = PathRules.Current;
        rules.sAllowCoins = true;
        // Lesson tiles do not have their distances counted on, so the limits are opened wide: a
        // distance of 0 still exceeds -1, and no run gets too long.
        rules.sMinSpacesBetweenCoinRuns = -1;
        rules.sMaxCoinsPerRun = int.MaxValue;
        PathRules.Current = rules;
        // North is passed whatever the step's way, so steps with coins or narrow tiles must run
        // north, as they do in the table; otherwise left and right would be wrong.
        tile.AddCoins(kPathDirectionNorth, before);
        PathRules.Current = usual;
    }
}
