/*
 * Steers a classic run by the tiles ahead: each Update walks from the nearest tile along the path,
 * turns distances into seconds at the present speed and presses a key once its lead is reached.
 * Turns, jumps and slides are taps given through Once, while leaning is a key held from one update
 * to the next.
 */
using Zephyrine;

namespace Studio;

/// <summary>Plays classic runs by itself, with the keys alone and in time for what stands ahead.</summary>
[Order(-60)]
sealed class ClassicPilot : Component
{
    /// <summary>Seconds before the danger at which it jumps, slides, leans and turns.</summary>
    const float JumpLead = 0.1f,
        StepLead = 0.2f,
        TrunkLead = 0.13f,
        SlideLead = 0.2f,
        LeanLead = 0.8f,
        TurnLead = 0.3f;
    const int TilesAhead = 6;

    Key _lean;
    readonly HashSet<int> _answered = [];

    protected override void Update()
    {
        if (
            ZP1_GameController.SharedInstance
            is not { IsGameStarted: true, IsGameOver: false, IsPaused: false, IsIntroScene: false, NearestElement: { } tile } run
        )
            return;
        var runner = run.GamePlayer;
        float speed = runner.GetRunVelocity();
        var origin = PathShapes.GetOpposite(runner.Facing);
        var lean = Key.None;
        for (int i = 0; i < TilesAhead && tile is not null; i++)
        {
            float ahead = Vector3.Dot(tile.Position - runner.Position, runner.Forward),
                seconds = ahead / speed;
            if (tile.Type.IsTurn())
            {
                if (tile != run.LastTurnPathPiece && seconds < TurnLead)
                    Once(tile, tile.CanTurnLeft(origin) ? Key.Left : Key.Right);
                // Distances are taken along the runner's present heading, so what lies beyond a
                // turn can only be judged once he has taken it.
                if (tile != run.LastTurnPathPiece)
                    break;
            }
            // Edge counts from the middle of the tile: with a single hole 20 ahead, the edge is 20
            // - 18 = 2 away, at speed 25 that is 0.08 s, and he jumps.
            if (Edge(tile, origin) is { } edge && ahead + edge > 0 && (ahead + edge) / speed < (tile.Type.IsHole() ? JumpLead : StepLead))
                Once(tile, Key.Up);
            if (seconds > 0 && tile.Obstacles is ObstacleType.kObstacleTreeJump or ObstacleType.kObstacleTreeStumble && seconds < TrunkLead)
                Once(tile, Key.Up);
            if (seconds > 0 && tile.Obstacles is ObstacleType.kObstacleTreeSlide or ObstacleType.kObstacleFlameTower && seconds < SlideLead)
                Once(tile, Key.Down);
            // Seconds may be negative here, so the key stays down past the middle of the tile; the
            // nearest narrow tile decides.
            if (tile.Obstacles == ObstacleType.kObstacleNarrow && seconds < LeanLead && lean == Key.None)
                lean = OpenSide(tile, runner);
            tile = tile.GetPathForward(origin);
        }
        if (lean == _lean)
            return;
        // The old key goes up before the new one goes down, so the two are not held together.
        if (_lean != Key.None)
            Input.Current.Release(_lean);
        if ((_lean = lean) != Key.None)
            Input.Current.Press(lean);
    }

    /// <summary>Where the ground ends before a gap or a step up, from the middle of the tile.</summary>
    static float? Edge(ZP1_PathElement tile, PathDirection origin)
    {
        var next = tile.GetPathForward(origin);
        if (next is not null && next.GetPathHeight() > tile.GetPathHeight())
            return tile.Type.IsStepDown() ? 15 : 30;
        if (!tile.Type.IsHole())
            return null;
        return tile.Type.IsSingleHole() ? -18
            : next is { Obstacles: ObstacleType.kObstacleHole } ? 5
            : null;
    }

    /// <summary>
    /// Probes a point 6 to each side. The first one outside all regions rules its side out and
    /// gives the opposite key; with both inside, he does not lean.
    /// </summary>
    static Key OpenSide(ZP1_PathElement tile, ZP1_CharacterPlayer runner)
    {
        foreach (var (side, key) in ((int, Key)[])[(-1, Key.A), (1, Key.D)])
        {
            var at = tile.Position + runner.Right * side * 6;
            if (tile.IsPointInsideAnyRegion2D(new(at.X, at.Z)))
                continue;
            return key == Key.A ? Key.D : Key.A;
        }
        return Key.None;
    }

    /// <summary>
    /// Update meets the same tile many times, so its index allows it a single tap, whichever key
    /// comes first.
    /// </summary>
    void Once(ZP1_PathElement tile, Key key)
    {
        if (!_answered.Add(tile.TileIndex))
            return;
        Input.Current.Press(key);
        Input.Current.Release(key);
    }
}
