namespace Zephyrine;

/// <summary>The four ways over the classic grid: north is +z, east +x.</summary>
public enum PathDirection
{
    kPathDirectionNone,
    kPathDirectionNorth,
    kPathDirectionEast,
    kPathDirectionSouth,
    kPathDirectionWest,
}

/// <summary>What the classic road is built on.</summary>
public enum PathLevel
{
    kPathLevelNone,
    kPathLevelPlank,
    kPathLevelSanctor,
    kPathLevelCliff,
}

/// <summary>What stands in the runner's way on a tile.</summary>
public enum ObstacleType
{
    kObstacleNone,
    kObstacleHole,
    kObstacleNarrow,
    kObstacleTreeStumble,
    kObstacleTreeJump,
    kObstacleTreeSlide,
    kObstacleFlameTower,
    kObstacleLevelChange,
}

/// <summary>The shapes of classic tiles. Long ones begin with their A piece going north or east, and end with B.</summary>
public enum PathType
{
    kPathNone,
    kPathStraightVert,
    kPathStraightHorz,
    kPathTurnA,
    kPathTurnB,
    kPathTurnC,
    kPathTurnD,
    kPathTLeft,
    kPathTRight,
    kPathTUp,
    kPathTDown,
    kPathStraightHoleVert,
    kPathStraightHoleLongAVert,
    kPathStraightHoleLongBVert,
    kPathStraightHoleHorz,
    kPathStraightHoleLongAHorz,
    kPathStraightHoleLongBHorz,
    kPathStraightNarrowSmallVert,
    kPathStraightNarrowSmallHorz,
    kPathStraightNarrowLongLeftVert,
    kPathStraightNarrowLongLeftAVert,
    kPathStraightNarrowLongLeftBVert,
    kPathStraightNarrowLongRightVert,
    kPathStraightNarrowLongRightAVert,
    kPathStraightNarrowLongRightBVert,
    kPathStraightNarrowLongUpHorz,
    kPathStraightNarrowLongUpAHorz,
    kPathStraightNarrowLongUpBHorz,
    kPathStraightNarrowLongDownHorz,
    kPathStraightNarrowLongDownAHorz,
    kPathStraightNarrowLongDownBHorz,
    kPathStraightFlameTowerHighHorz,
    kPathStraightFlameTowerHighVert,
    kPathSingleLevelStepDownCapAHorz,
    kPathSingleLevelStepDownCapBHorz,
    kPathSingleLevelStepDownCapAVert,
    kPathSingleLevelStepDownCapBVert,
    kPathSanctor,
    kPathMax,
}
