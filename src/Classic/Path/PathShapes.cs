/*
 * Answers questions about tile shapes from the order and the names of the enum values, so
 * inserting, moving or renaming a shape changes the results here. Range checks sort shapes into
 * kinds, and two tables of bit masks, built once and then only read, say which shape may stand
 * beside which. A tile asks IsOpen and then CanFollow before it takes a neighbour, and ObstacleOf
 * and Models when its shape is set. The searches and the pruning of the road walk over Sides and
 * use GetOpposite to avoid stepping back to where they came from.
 */
using static Zephyrine.PathDirection;
using static Zephyrine.PathType;

namespace Zephyrine;

/// <summary>What the shape of a tile means: where it is open, what stands on it, and which shapes may follow it.</summary>
public static class PathShapes
{
    /// <summary>
    /// kPathDirectionNone is left out, so a search that starts with it as origin skips no side. The
    /// order counts: a search returns the first hit, trying north before east, south and west.
    /// </summary>
    public static readonly PathDirection[] Sides = [kPathDirectionNorth, kPathDirectionEast, kPathDirectionSouth, kPathDirectionWest];

    /// <summary>The open sides of corners and junctions, from TurnA on.</summary>
    static readonly string[] _turns = ["SW", "ES", "NW", "NE", "NSW", "NES", "NEW", "ESW"];

    /// <summary>For each side, the shapes that can stand there beside any other shape.</summary>
    static readonly Dictionary<PathDirection, ulong> _usual = new()
    {
        [kPathDirectionNorth] = Set(1, 3, 4, 7, 8, 10, 11, 12, 17, 20, 23, 32, 35, 36, 37),
        [kPathDirectionEast] = Set(2, 3, 5, 7, 9, 10, 14, 15, 18, 26, 29, 31, 33, 34),
        [kPathDirectionSouth] = Set(1, 5, 6, 7, 8, 9, 11, 13, 17, 21, 24, 32, 35, 36, 37),
        [kPathDirectionWest] = Set(2, 4, 6, 8, 9, 10, 14, 16, 18, 27, 30, 31, 33, 34),
    };

    /// <summary>Shapes that only certain others can follow.</summary>
    static readonly Dictionary<(PathDirection Side, int Shape), ulong> _only = Only(
        (kPathDirectionNorth, [12], [1, 13]),
        (kPathDirectionNorth, [17, 21, 24], [1]),
        (kPathDirectionNorth, [19, 20], [19, 21]),
        (kPathDirectionNorth, [22, 23], [22, 24]),
        (kPathDirectionEast, [15], [2, 16]),
        (kPathDirectionEast, [18, 27, 30], [2]),
        (kPathDirectionEast, [25, 26], [25, 27]),
        (kPathDirectionEast, [28, 29], [28, 30]),
        (kPathDirectionSouth, [13], [1, 12]),
        (kPathDirectionSouth, [17, 20, 23], [1]),
        (kPathDirectionSouth, [19, 21], [19, 20]),
        (kPathDirectionSouth, [22, 24], [22, 23]),
        (kPathDirectionWest, [16], [2, 15]),
        (kPathDirectionWest, [18, 26, 29], [2]),
        (kPathDirectionWest, [25, 27], [25, 26]),
        (kPathDirectionWest, [28, 30], [28, 29])
    );

    /// <summary>
    /// Packs shape numbers into one mask, bit n for shape n: Set(1, 3) gives binary 1010, which is
    /// 10. Numbers must stay below 64, because a ulong shift uses only the low six bits of its
    /// count and 64 would land on bit 0.
    /// </summary>
    static ulong Set(params ReadOnlySpan<int> shapes)
    {
        ulong set = 0;
        foreach (int shape in shapes)
            set |= 1ul << shape;
        return set;
    }

    /// <summary>
    /// Spreads each row into one entry per standing shape, all with the same mask: the row (north,
    /// [19, 20], [19, 21]) makes the keys (north, 19) and (north, 20), both allowing 19 and 21. A
    /// side and shape may appear in one row only, since ToDictionary throws on a repeated key and
    /// the class would then fail to initialize.
    /// </summary>
    static Dictionary<(PathDirection, int), ulong> Only(params (PathDirection Side, int[] Shapes, int[] Followers)[] rows) =>
        rows.SelectMany(r => r.Shapes.Select(s => ((r.Side, s), Set(r.Followers)))).ToDictionary(p => p.Item1, p => p.Item2);

    // Directions

    public static PathDirection GetOpposite(PathDirection side) =>
        side == kPathDirectionNone ? side : (PathDirection)(((int)side + 1) % 4 + 1);

    /// <summary>The next side clockwise: the left hand of a runner who entered through the given one.</summary>
    public static PathDirection Clockwise(PathDirection side) => side == kPathDirectionNone ? side : (PathDirection)((int)side % 4 + 1);

    /// <summary>
    /// SetPath multiplies this unit step by Grid, so a tile to the east lands 60 further along x.
    /// No direction gives a zero step.
    /// </summary>
    public static Vector3 Way(PathDirection side) =>
        side switch
        {
            kPathDirectionNorth => Vector3.UnitZ,
            kPathDirectionEast => Vector3.UnitX,
            kPathDirectionSouth => -Vector3.UnitZ,
            kPathDirectionWest => -Vector3.UnitX,
            _ => default,
        };

    // Shapes

    public static bool IsTurn(this PathType type) => type is >= kPathTurnA and <= kPathTDown;

    /// <summary>
    /// Junctions are the part of the IsTurn range with three open sides, so whoever enters has two
    /// ways out.
    /// </summary>
    public static bool IsJunction(this PathType type) => type is >= kPathTLeft and <= kPathTDown;

    public static bool IsPlain(this PathType type) => type is kPathStraightVert or kPathStraightHorz;

    /// <summary>
    /// Covers single gaps and both pieces of long ones on either axis, which holds only while the
    /// six values stay together in the enum.
    /// </summary>
    public static bool IsHole(this PathType type) => type is >= kPathStraightHoleVert and <= kPathStraightHoleLongBHorz;

    public static bool IsSingleHole(this PathType type) => type is kPathStraightHoleVert or kPathStraightHoleHorz;

    public static bool IsNarrow(this PathType type) => type is >= kPathStraightNarrowSmallVert and <= kPathStraightNarrowLongDownBHorz;

    public static bool IsFlameTower(this PathType type) => type is kPathStraightFlameTowerHighHorz or kPathStraightFlameTowerHighVert;

    public static bool IsStepDown(this PathType type) =>
        type is >= kPathSingleLevelStepDownCapAHorz and <= kPathSingleLevelStepDownCapBVert;

    /// <summary>
    /// Spans holes, narrows, flame towers and step-downs without a break, so ObstacleOf finds a
    /// kind for each of them. Trees are absent because they are laid on plain tiles later and leave
    /// the shape as it is.
    /// </summary>
    public static bool IsObstacle(this PathType type) => type is >= kPathStraightHoleVert and <= kPathSingleLevelStepDownCapBVert;

    /// <summary>
    /// Looked up by enum value, which works because the values run from 0 without gaps or aliases
    /// and GetValues returns them in that order. kPathStraightHorz is 2, so entry 2 is true.
    /// </summary>
    static readonly bool[] _horizontal =
    [
        .. Enum.GetValues<PathType>().Select(static t => t.ToString().EndsWith("Horz", StringComparison.Ordinal)),
    ];

    public static bool IsStraightHorz(this PathType type) => _horizontal[(int)type];

    /// <summary>
    /// Whatever is neither a turn nor named Horz counts as vertical. That includes kPathSanctor,
    /// which is therefore open to north and south.
    /// </summary>
    public static bool IsStraightVert(this PathType type) =>
        type is not (kPathNone or kPathMax) && !type.IsTurn() && !type.IsStraightHorz();

    /// <summary>The obstacle that belongs to the shape itself.</summary>
    public static ObstacleType ObstacleOf(this PathType type) =>
        type.IsHole() ? ObstacleType.kObstacleHole
        : type.IsNarrow() ? ObstacleType.kObstacleNarrow
        : type.IsFlameTower() ? ObstacleType.kObstacleFlameTower
        : type.IsStepDown() ? ObstacleType.kObstacleLevelChange
        : ObstacleType.kObstacleNone;

    /// <summary>Which long narrow a piece belongs to; 0 for all others.</summary>
    static int Family(PathType type) =>
        type is >= kPathStraightNarrowLongLeftVert and <= kPathStraightNarrowLongDownBHorz
            ? (type - kPathStraightNarrowLongLeftVert) / 3 + 1
            : 0;

    /// <summary>Whether a piece goes on with the long narrow that its neighbour is part of.</summary>
    public static bool Continues(PathType type, PathType neighbour) => Family(neighbour) != 0 && Family(type) == Family(neighbour);

    /// <summary>Whether the road goes on over that side of the shape.</summary>
    public static bool IsOpen(this PathType type, PathDirection side)
    {
        // Without this, a turn would read the letter at index -1 and throw, and a horizontal
        // straight would count as open.
        if (side == kPathDirectionNone)
            return false;
        // Side values start at 1, hence the minus one: east is 2 and picks E. TurnA has SW, so it
        // is closed to the east.
        if (type.IsTurn())
            return _turns[type - kPathTurnA].Contains("NESW"[(int)side - 1]);
        // Straights are open at both ends of their axis. kPathNone and kPathMax are on neither
        // axis and stay closed.
        return side is kPathDirectionNorth or kPathDirectionSouth ? type.IsStraightVert() : type.IsStraightHorz();
    }

    /// <summary>Whether a shape can stand on that side of another one.</summary>
    public static bool CanFollow(PathType shape, PathType before, PathDirection side) =>
        side != kPathDirectionNone && (_only.GetValueOrDefault((side, (int)before), _usual[side]) >> (int)shape & 1) != 0;

    /// <summary>
    /// Neighbouring levels lie 15 apart, so a step from cliff to sanctor or from sanctor to plank
    /// is the same drop.
    /// </summary>
    public static float Height(this PathLevel level) =>
        level switch
        {
            PathLevel.kPathLevelPlank => -15,
            PathLevel.kPathLevelCliff => 15,
            _ => 0,
        };

    // Models

    /// <summary>All names of models that a shape may show on a level; none when it cannot stand there.</summary>
    public static string[] Models(PathType type, PathLevel level)
    {
        // The last arm for the sanctor level would otherwise build a model name from these two
        // markers.
        if (type is kPathNone or kPathMax)
            return [];
        string shape = type.ToString()["kPath".Length..],
            axis = type.IsStraightHorz() ? "Horz" : "Vert";
        // Cut only for step-downs, as slicing a shorter name such as TurnA would throw. CapAHorz
        // remains of the first one, and on a cliff a long hole's A piece ends up with the same
        // model name, cliffToSanctorCapAHorz.
        string cap = type.IsStepDown() ? shape["SingleLevelStepDown".Length..] : "";
        bool usual = type.IsPlain() || type.IsTurn();
        // PickModel counts on the order of the six plain sanctor names: the first is the ordinary
        // look and the only one while variations are off, the next four are the rarer ones, and
        // index 5 is the tower. A list of six or more is treated that way, while a shorter one is
        // drawn from evenly. An empty list leaves the tile without a new model.
        return level switch
        {
            PathLevel.kPathLevelPlank => usual || type.IsHole() ? ["Walls/plank" + shape]
            : type.IsFlameTower() ? ["Walls/plankStraightTower" + axis]
            : [],
            PathLevel.kPathLevelCliff => usual ? ["Walls/cliff" + shape]
            : type.IsStepDown() ? ["Walls/cliffToSanctor" + cap]
            : type.IsHole() && !type.IsSingleHole() ? ["Walls/cliffToSanctorCap" + shape["StraightHoleLong".Length..]]
            : [],
            PathLevel.kPathLevelSanctor => type switch
            {
                kPathSanctor => ["Sanctor/sanctor"],
                kPathStraightNarrowSmallVert => ["Walls/sanctorStraightNarrowSmallLeftVert", "Walls/sanctorStraightNarrowSmallRightVert"],
                kPathStraightNarrowSmallHorz => ["Walls/sanctorStraightNarrowSmallDownHorz"],
                _ when type.IsStepDown() => ["Walls/sanctorToPlank" + cap],
                _ when type.IsPlain() =>
                [
                    "Walls/sanctor" + shape,
                    "Walls/sanctor" + shape + "2",
                    "Walls/sanctor" + shape + "3",
                    "Walls/sanctor" + shape + "4",
                    "Walls/sanctor" + shape + "5",
                    "Walls/sanctorStraightTower" + axis,
                ],
                _ => ["Walls/sanctor" + shape],
            },
            _ => [],
        };
    }
}
