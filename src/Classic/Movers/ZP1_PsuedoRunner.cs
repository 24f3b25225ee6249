namespace Zephyrine;

/// <summary>An invisible runner: while the menu rests it walks along the road, and the camera follows it through the jungle.</summary>
[Order(-10)]
public sealed class ZP1_PsuedoRunner : ZP1_MovingObject
{
    /// <summary>Seconds before it sets out, and seconds for each tile.</summary>
    const float Patience = 14,
        NodeToNodeTime = 1.3f;

    /// <summary>Tiles from the gate at which it starts, because the gate is too narrow for the camera behind it.</summary>
    const int TilesFromGate = 3,
        PathDepth = 10;

    [Live]
    public ZP1_PathElement? OnPath,
        NextPath;

    /// <summary>The side of the tile on which the next one lies.</summary>
    [Live]
    public PathDirection Direction;

    [Live]
    public float TimeSinceLastNode,
        CalculatedVelocity;
    float _rested;

    public bool IsUnderWay => OnPath is not null;

    protected override void Update()
    {
        var run = ZP1_GameController.SharedInstance!;
        if (
            run.IsGameStarted
            || !run.IsIntroScene
            || run.MainCamera.ShowMainMenuAfterFollow
            || OnPath is not null && OnPath != run.PathRoot
        )
        {
            OnPath = null;
            NextPath = null;
            _rested = 0;
            return;
        }
        if (OnPath is null)
        {
            if ((_rested += Time.Delta) < Patience)
                return;
            _rested = float.MinValue;
            ClassicInterface.Instance?.Cut(SnapToFirstPathElemeent);
            return;
        }
        if (NextPath is null)
            return;
        var before = Position;
        TimeSinceLastNode += Time.Delta;
        if (TimeSinceLastNode >= NodeToNodeTime)
        {
            TimeSinceLastNode -= NodeToNodeTime;
            Arrive(run, NextPath);
        }
        if (NextPath is not null)
            Position = Vector3.Lerp(OnPath.Position, NextPath.Position, TimeSinceLastNode / NodeToNodeTime) with { Y = 0 };
        CalculatedVelocity = Vector3.Distance(Position, before) / Time.Delta;
    }

    void SnapToFirstPathElemeent()
    {
        if (ZP1_GameController.SharedInstance is not { IsGameStarted: false, IsIntroScene: true } run)
            return;
        var tile = run.PathRoot;
        for (int i = 0; i < TilesFromGate; i++)
            tile = tile?.GetPath(PathDirection.kPathDirectionNorth);
        if (tile is null)
            return;
        // The road for the menu has no dangers.
        var rules = PathRules.Current;
        (rules.sAllowTurns, rules.sMinSpaceBetweenTurns) = (true, 5);
        Direction = PathDirection.kPathDirectionNorth;
        TimeSinceLastNode = 0;
        Arrive(run, tile);
        Position = tile.Position;
        run.MainCamera.SnapBehind(this);
    }

    /// <summary>Removes the road behind and lets more grow ahead.</summary>
    void Arrive(ZP1_GameController run, ZP1_PathElement tile)
    {
        run.PathRoot!.Prune(Direction);
        (OnPath, run.PathRoot, run.PathRootOrigin) = (tile, tile, PathShapes.GetOpposite(Direction));
        tile.AddRandomPath(PathDepth, run.PathRootOrigin);
        NextPath = PicknNextPathElement(tile);
        Object.Forward = PathShapes.Way(Direction);
    }

    /// <summary>Any neighbouring tile but the last one.</summary>
    ZP1_PathElement? PicknNextPathElement(ZP1_PathElement tile)
    {
        int first = World.Current.Random.Next(PathShapes.Sides.Length);
        var back = PathShapes.GetOpposite(Direction);
        for (int i = 0; i < PathShapes.Sides.Length; i++)
        {
            var side = PathShapes.Sides[(first + i) % PathShapes.Sides.Length];
            if (side == back || tile.GetPath(side) is not { } next)
                continue;
            Direction = side;
            return next;
        }
        return null;
    }
}
