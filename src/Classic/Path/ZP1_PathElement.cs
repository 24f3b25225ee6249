using static Zephyrine.PathDirection;
using static Zephyrine.PathType;

namespace Zephyrine;

/// <summary>Where a run of coins lies across a tile.</summary>
public enum CoinRunLocation
{
    kCoinRunNone,
    kCoinRunCenter,
    kCoinRunLeft,
    kCoinRunRight,
}

/// <summary>
/// One square of the classic road, linked with its neighbours. Its "origin" is the side through which the runner enters.
/// </summary>
public sealed class ZP1_PathElement : Component
{
    /// <summary>Length of a side.</summary>
    public const float Grid = 60;
    const string Template = "Path/PathElement";

    /// <summary>
    /// Plants change along the road: it leads some tiles far past shores of one kind. Each kind has several; every other one has trees.
    /// </summary>
    const int ShoreKinds = 4,
        ShoresOfKind = 4,
        TilesOfKind = 9;

    [Live]
    public PathType Type;

    [Live]
    public PathLevel Level;

    [Live]
    public ObstacleType Obstacles;

    [Live]
    public bool HasCoins,
        HasBonusItems,
        SkippedBonusItems;

    /// <summary>The tile has an obstacle that a lesson still has to explain.</summary>
    [Live]
    public bool IsTutorialObstacle;

    [Live]
    public bool IsTutorialEnd;

    /// <summary>It was decided whether a sight stands beside it.</summary>
    [Live]
    internal bool IsFurnished;

    [Live]
    public CoinRunLocation CoinLocationStart,
        CoinLocationEnd;

    /// <summary>The coins on this tile float over an obstacle.</summary>
    [Live]
    public bool IsCoinRunInAir;

    [Live]
    public int TileIndex;

    // Tiles since the last one of each kind, along the way the road grew.
    [Live]
    public int SpacesSinceLastBonusItem,
        SpacesSinceLastTurn,
        SpacesSinceLastObstacle,
        SpacesSinceLastCoinRun,
        CoinRunCount;

    /// <summary>Obstacles in a row up to this tile, without a free one between.</summary>
    [Live]
    public int BackToBackObstacleCount;

    readonly ZP1_PathElement?[] _neighbours = new ZP1_PathElement?[5];
    readonly List<ZP1_Region2D> _regions = [];
    readonly List<ZP1_Obstacle> _obstacles = [];

    [Live]
    public SceneObject? Model { get; private set; }
    SceneObject? _shore;

    /// <summary>Trees stand on its shore.</summary>
    [Live]
    internal bool HasTrees { get; private set; }

    /// <summary>The net under a gap, which carries the runner while he is invincible.</summary>
    [Live]
    public SceneObject? SafteyNet { get; private set; }
    public List<ZP1_BonusItem> Items { get; } = [];
    public List<ZP1_Obstacle> Dangers => _obstacles;
    public bool HasObstacles => Obstacles != ObstacleType.kObstacleNone;

    public Vector3 Position
    {
        get => Object.Position * ZP1_MovingObject.UnitsPerMetre;
        set => Object.Position = value / ZP1_MovingObject.UnitsPerMetre;
    }
    public Vector2 Middle => ZP1_MovingObject.Flat(Position);

    public float GetPathHeight() => Level.Height();

    // Making and ending

    public static ZP1_PathElement Instantiate(PathType type, PathLevel level, SceneObject world)
    {
        var tile = ClassicPools.Spawn(Template, world)!.Get<ZP1_PathElement>()!;
        tile.Renew();
        tile.TileIndex = ++PathRules.Current.sCount;
        tile.Object.Name = "ZP1_PathElement: " + tile.TileIndex;
        tile.SetPathType(type, level);
        tile.GrowShore();
        return tile;
    }

    void Renew()
    {
        Obstacles = default;
        HasCoins = HasBonusItems = SkippedBonusItems = IsTutorialObstacle = IsTutorialEnd = IsCoinRunInAir = IsFurnished = false;
        (CoinLocationStart, CoinLocationEnd) = (default, default);
        SpacesSinceLastBonusItem = SpacesSinceLastTurn = SpacesSinceLastObstacle = SpacesSinceLastCoinRun = 0;
        CoinRunCount = BackToBackObstacleCount = 0;
    }

    public void SetPathType(PathType type, PathLevel level)
    {
        (Type, Level) = (type, level);
        RemoveAllSubObjects();
        if (type.IsObstacle())
            Obstacles = type.ObstacleOf();
        IsTutorialObstacle |= type.IsObstacle() || type.IsTurn();
        if (PickModel() is { } name)
            Show(name);
    }

    /// <summary>Plain road has variants: one tile in twenty bears towers, four in ten are worn.</summary>
    string? PickModel()
    {
        var models = PathShapes.Models(Type, Level);
        var random = World.Current.Random;
        if (models.Length < 6)
            return models.Length == 0 ? null : models[random.Next(models.Length)];
        if (!PathRules.Current.sAllowVariations)
            return models[0];
        return random.Next(20) == 0 ? models[5] : models[Math.Max(0, random.Next(10) - 5)];
    }

    void Show(string name)
    {
        if (Model.IsAlive())
            ClassicPools.Return(Model!);
        Model = ClassicPools.Spawn(name, Object);
        _regions.Clear();
        _obstacles.Clear();
        if (Model is null)
            return;
        // Most plain tiles share one model: turning every other one round hides that.
        Model.LocalAngles = new(0, Type.IsPlain() ? Shuffled % 2 * 180 : 0, 0);
        Model.Collect(_regions, inactive: true);
        Model.Collect(_obstacles, inactive: true);
        // Obstacles that were broken when the model was last used stand again.
        foreach (var obstacle in _obstacles)
            obstacle.Object.Active = true;
    }

    /// <summary>A random number made from the tile's index, because the road's own random numbers must not be used up for looks.</summary>
    int Shuffled => Shuffle(TileIndex);

    static int Shuffle(int number) => (int)((uint)number * 2654435761u >> 20);

    /// <summary>Lets plants stand along the road; the eye needs room at corners.</summary>
    void GrowShore()
    {
        HasTrees = false;
        if (Type.IsTurn() || Type == kPathSanctor)
            return;
        int pick = Shuffled;
        // No trees before the gate: the camera flies through there.
        if (!PathRules.Current.sAllowVariations)
            pick |= 1;
        HasTrees = pick % 2 == 0;
        int shore = Shuffle(TileIndex / TilesOfKind) % ShoreKinds * ShoresOfKind + pick % ShoresOfKind;
        _shore = ClassicPools.Spawn($"Shores/{(Type.IsOpen(kPathDirectionNorth) ? "Vert" : "Horz")}{shore}", Object);
        if (_shore is not null)
            _shore.LocalAngles = new(0, pick / ShoresOfKind % 2 * 180, 0);
    }

    public void ClearShore()
    {
        if (_shore.IsAlive())
            ClassicPools.Return(_shore!);
        _shore = null;
    }

    /// <summary>Lays a tree across plain road.</summary>
    public void AddObstacle(ObstacleType type)
    {
        if (HasObstacles || !Type.IsPlain() || type is < ObstacleType.kObstacleTreeStumble or > ObstacleType.kObstacleTreeSlide)
            return;
        bool upright = Type == kPathStraightVert,
            first = World.Current.Random.Next(2) == 0;
        string axis = upright ? "Vert" : "Horz",
            side = upright
                ? first
                    ? "Right"
                    : "Left"
                : first
                    ? "Down"
                    : "Up";
        Show(
            type switch
            {
                ObstacleType.kObstacleTreeSlide => Level == PathLevel.kPathLevelSanctor
                    ? "Walls/sanctorStraightTreeSlide" + axis
                    : "Walls/cliffStraightTree" + axis,
                ObstacleType.kObstacleTreeJump => $"Walls/sanctorStraightTreeJump{side}{axis}",
                _ => $"Walls/sanctorStraightTreeTrip{side}{axis}",
            }
        );
        (Obstacles, IsTutorialObstacle) = (type, true);
    }

    public void RemoveAllSubObjects()
    {
        for (int i = Items.Count - 1; i >= 0; i--)
            Items[i].DestroySelf(this);
        (HasCoins, HasBonusItems) = (false, false);
    }

    /// <summary>Gives back the tile with all that it carries.</summary>
    public void DestroySelf()
    {
        RemoveAllSubObjects();
        SetNet(null);
        if (Model.IsAlive())
            ClassicPools.Return(Model!);
        ClearShore();
        Model = null;
        Array.Clear(_neighbours);
        ClassicPools.Return(Object);
    }

    public void SetNet(SceneObject? net)
    {
        if (SafteyNet.IsAlive())
            ClassicPools.Return(SafteyNet!);
        SafteyNet = net;
    }

    // Neighbours

    public ZP1_PathElement? GetPath(PathDirection side) => _neighbours[(int)side];

    public ZP1_PathElement? GetPathForward(PathDirection origin) => GetPath(PathShapes.GetOpposite(origin));

    public bool CanTurnLeft(PathDirection origin) => CanTurn(origin, PathShapes.Clockwise(origin));

    public bool CanTurnRight(PathDirection origin) => CanTurn(origin, PathShapes.GetOpposite(PathShapes.Clockwise(origin)));

    public ZP1_PathElement? GetPathLeft(PathDirection origin) => CanTurnLeft(origin) ? GetPath(PathShapes.Clockwise(origin)) : null;

    public ZP1_PathElement? GetPathRight(PathDirection origin) =>
        CanTurnRight(origin) ? GetPath(PathShapes.GetOpposite(PathShapes.Clockwise(origin))) : null;

    bool CanTurn(PathDirection origin, PathDirection to) => Type.IsTurn() && Type.IsOpen(origin) && Type.IsOpen(to);

    public bool DoesPieceTypeFitOnSide(PathType type, PathDirection side, bool checkPieceTypes) =>
        GetPath(side) is null && Type.IsOpen(side) && (!checkPieceTypes || PathShapes.CanFollow(type, Type, side));

    /// <summary>Puts a tile beside this one and links both.</summary>
    public bool SetPath(ZP1_PathElement? tile, PathDirection side)
    {
        if (tile is null || !DoesPieceTypeFitOnSide(tile.Type, side, checkPieceTypes: false))
            return false;
        tile.Position = Position + PathShapes.Way(side) * Grid;
        Link(tile, side);
        if (Type.IsTurn() && tile.HasObstacles)
            tile.IsTutorialObstacle = false;
        return true;
    }

    internal void Link(ZP1_PathElement tile, PathDirection side)
    {
        _neighbours[(int)side] = tile;
        tile._neighbours[(int)PathShapes.GetOpposite(side)] = this;
    }

    /// <summary>Ends all tiles that are linked to this one, but for those beyond one side.</summary>
    public void Prune(PathDirection kept)
    {
        foreach (var side in PathShapes.Sides)
        {
            if (side == kept || GetPath(side) is not { } next)
                continue;
            next.Prune(PathShapes.GetOpposite(side));
            next.DestroySelf();
            _neighbours[(int)side] = null;
        }
    }

    public bool IsPointInsideAnyRegion2D(Vector2 point)
    {
        foreach (var region in _regions)
            if (region.IsPointInside(point))
                return true;
        return false;
    }

    /// <summary>Writes the present rules of the road to the log.</summary>
    public static void DumpStatics()
    {
        var rules = PathRules.Current;
        KorvexLog.Log(
            "Classic",
            "SafteynetEnabled: {0}\nAllowBonusItems: {1}\nAllowVariations: {2}\nAllowTurns: {3}\nAllowHoles: {4}\n",
            rules.sSafetyNetEnabled,
            rules.sAllowBonusItems,
            rules.sAllowVariations,
            rules.sAllowTurns,
            rules.sAllowPathHoles
        );
        KorvexLog.Log(
            "Classic",
            "ProbabilityCoinBonus: {0}\nProbabilityInvincibility: {1}\nProbabilityVacuum: {2}\nProbabilityBoost: {3}\n",
            rules.sProbabilityCoinBonus,
            rules.sProbabilityInvincibility,
            rules.sProbabilityVacuum,
            rules.sProbabilityBoost
        );
    }
}
