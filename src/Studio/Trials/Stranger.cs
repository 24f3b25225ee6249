using Zephyrine;

namespace Studio;

/// <summary>
/// Plays runs by itself, as somebody would who sees the game for the first time: it knows only what stands ahead up to the
/// next corner, needs a moment to react, and has nothing but the keys.
/// </summary>
[Order(-30)]
sealed class Stranger : Component
{
    /// <summary>Metres that it sees, and seconds from seeing to pressing.</summary>
    const float Sight = 45,
        Reaction = 0.3f;

    /// <summary>Metres before its corner at which a turn is asked for, and seconds for somebody who may be late.</summary>
    const float TurnAhead = 5.5f,
        SecondsToTurn = 0.8f;

    /// <summary>Heights above the path: what ends below can be jumped, what begins above can be slid under.</summary>
    const float JumpTop = 1.3f,
        SlideBottom = 0.55f;

    /// <summary>The segment of a zip line at whose beginning its cable can be reached.</summary>
    const int CableSegment = 3;
    const float SecondsToSlide = 0.12f,
        SecondsToLean = 0.8f,
        Radius = 0.4f,
        LaneWidth = 0.85f;

    /// <summary>Seconds for which it remembers a thing; the piece may come again later in the run.</summary>
    const float Memory = 2;

    readonly Dictionary<SceneObject, double> _seen = [],
        _ready = [];
    readonly HashSet<SceneObject> _answered = [];
    readonly List<TrackPieceCollisionInfo> _volumes = [];
    Key _held;
    Key _lean;

    /// <summary>The player whose errors it makes; without one it makes none.</summary>
    public Learner? Learner { get; init; }

    /// <summary>The side to which it leans wherever the road leaves the choice.</summary>
    public Key Wish { get; set; }

    /// <summary>Presses nothing, so that the runner meets its end.</summary>
    public bool IsIdle { get; set; }

    static ZPGameRunner? Game => ZPWorldInfo.RunnerGame;

    protected override void Update()
    {
        if (_held != Key.None)
            Input.Current.Release(_held);
        _held = Key.None;
        if (
            IsIdle
            || Game
                is not {
                    InProgress: true,
                    IsPaused: false,
                    IsIntroActive: false,
                    Stage.TheRunner: { IsDead: false, CurrentTrackPiece: { } piece } runner
                }
        )
        {
            return;
        }
        float ahead = -Along(piece, runner);
        Lean(SideOfPath(piece, ahead, runner.CurrentSpeed * SecondsToLean) ?? Wish);
        for (var at = piece; at is not null && ahead < Sight; at = at.GetSelectedNextPiece())
        {
            if (Look(at, ahead, runner))
                return;
            if (at.Definition.IsTurn && at.SelectedPathIdx < 0)
            {
                Turn(at, ahead, Learner is null ? TurnAhead : runner.CurrentSpeed * SecondsToTurn);
                return;
            }
            ahead += at.Length;
        }
    }

    /// <summary>The key towards what is left to walk on, here or soon; null where any place will do.</summary>
    Key? SideOfPath(TrackPiece? piece, float ahead, float sight)
    {
        for (; piece is not null && ahead < sight; piece = piece.GetSelectedNextPiece())
        {
            // Where the road parts, either side will do.
            if (piece.Definition.IsYJunction)
                return ((int)piece.Object.Position.X & 1) == 0 ? Key.A : Key.D;
            // A way down from a narrow path belongs to both sides, and is as wide as the road.
            if (piece.Definition is { IsLedgeLeft: true, IsLedgeRight: true })
            {
                ahead += piece.Length;
                continue;
            }
            if (piece.Definition.IsLedgeCenter)
                return LeanInTime(piece, Key.None);
            if (piece.Definition.IsLedgeLeft)
                return LeanInTime(piece, Key.A);
            if (piece.Definition.IsLedgeRight)
                return LeanInTime(piece, Key.D);
            if (piece.Definition.IsGenericObstacle && piece.GetCollisionInfo(TrackTrigger.Obstacle)?.Object.Get<BoxCollider>() is { } thing)
            {
                Measure(piece, thing, out float left, out float right);
                return LeanInTime(piece, left + right > 0 ? Key.A : Key.D);
            }
            ahead += piece.Length;
        }
        return null;
    }

    /// <summary>Metres of the piece that lie behind the runner.</summary>
    static float Along(TrackPiece piece, ZPRunnerPawn runner)
    {
        var path = piece.GetPath(Math.Max(piece.SelectedPathIdx, 0))!;
        float made = Vector3.Distance(path[runner.CurrentSegment], runner.CurrentPosition);
        for (int i = 0; i < runner.CurrentSegment; i++)
            made += Vector3.Distance(path[i], path[i + 1]);
        return made;
    }

    /// <summary>Answers the nearest thing in the way; true when it pressed a key.</summary>
    bool Look(TrackPiece piece, float ahead, ZPRunnerPawn runner)
    {
        // A cable must be met in the air.
        if (
            piece.Definition.IsZipLine
            && runner.CurrentState != ZPRunnerPawn.StateType.ZipLine
            && !_answered.Contains(piece.Object)
            && ahead + Vector3.Distance(piece.GetMainPath()[0], piece.GetMainPath()[CableSegment]) is > 0 and var cable
            && cable < Flight(runner) / 2
        )
        {
            return Answer(piece.Object, piece, Key.Up);
        }
        _volumes.Clear();
        piece.Object.Collect(_volumes);
        foreach (var info in _volumes)
        {
            bool isGap = info.Trigger is TrackTrigger.MissedTurn or TrackTrigger.Water && !piece.Definition.IsTurn;
            if (!isGap && info.Trigger is not (TrackTrigger.Obstacle or TrackTrigger.Stumble))
                continue;
            if (info.Object.Get<BoxCollider>() is not { IsOn: true } box)
                continue;
            var (near, far, bottom, top) = Measure(piece, box, out float left, out float right);
            float lane = runner.PlayerXOffset * LaneWidth;
            if (right < lane - Radius || left > lane + Radius || ahead + far < 0 || _answered.Contains(info.Object) && ahead + near > -1)
                continue;
            _seen.TryAdd(info.Object, Time.Now);
            if (Time.Now < _seen[info.Object] + Reaction)
                continue;
            float speed = runner.CurrentSpeed,
                distance = ahead + near - Radius;
            if (!isGap && bottom > SlideBottom)
            {
                if (distance > speed * SecondsToSlide + 0.5f)
                    continue;
                return Answer(info.Object, piece, Key.Down);
            }
            if (top > JumpTop && !isGap)
                continue;
            // Jumps so that the middle of the flight lies above the middle of the obstacle.
            if (distance > MathF.Max((Flight(runner) - (far - near)) / 2, 0.3f))
                continue;
            return Answer(info.Object, piece, Key.Up);
        }
        return false;
    }

    /// <summary>Metres of a jump.</summary>
    static float Flight(ZPRunnerPawn runner) =>
        runner.CurrentSpeed * 2 * Math.Clamp(runner.CurrentSpeed, runner.MinJumpVelocity, runner.MaxJumpVelocity) / -ZPGameRunner.Gravity;

    static (float Near, float Far, float Bottom, float Top) Measure(TrackPiece piece, BoxCollider box, out float left, out float right)
    {
        float near = float.MaxValue,
            far = float.MinValue,
            bottom = float.MaxValue,
            top = float.MinValue;
        (left, right) = (near, far);
        for (int corner = 0; corner < 8; corner++)
        {
            var local = box.Center + box.Size / 2 * new Vector3((corner & 1) * 2 - 1, (corner & 2) - 1, (corner & 4) / 2 - 1);
            var at = piece.Object.ToLocal(box.Object.ToWorld(local));
            (near, far) = (MathF.Min(near, -at.Z), MathF.Max(far, -at.Z));
            (bottom, top) = (MathF.Min(bottom, at.Y), MathF.Max(top, at.Y));
            // Pieces run towards their own -z: their right is -x.
            (left, right) = (MathF.Min(left, -at.X), MathF.Max(right, -at.X));
        }
        // Heights count from the path where the thing stands.
        float along = (near + far) / 2,
            ground = 0;
        Vector3 last = default;
        foreach (var point in piece.GetMainPath())
        {
            var at = piece.Object.ToLocal(point);
            if (-last.Z <= along)
                ground = -at.Z > -last.Z ? float.Lerp(last.Y, at.Y, Math.Clamp((along + last.Z) / (last.Z - at.Z), 0, 1)) : at.Y;
            last = at;
        }
        return (near, far, bottom - ground, top - ground);
    }

    void Turn(TrackPiece piece, float ahead, float from)
    {
        float corner = ahead + Vector3.Distance(piece.GetMainPath()[0], piece.GetTurnCenter());
        if (corner > from || _answered.Contains(piece.Object) || piece.Definition.IsYJunction)
            return;
        var kind = piece.Definition;
        Answer(piece.Object, piece, kind.IsTurnLeft && (!kind.IsTurnRight || World.Current.Random.Next(2) == 0) ? Key.Left : Key.Right);
    }

    /// <summary>The key to lean with, when it is time for it; a lean that is held already goes on.</summary>
    Key? LeanInTime(TrackPiece piece, Key side) => side == _lean || IsReady(piece.Object, piece) ? side : null;

    /// <summary>Whether the moment to act has come; a learner who errs lets it pass.</summary>
    bool IsReady(SceneObject thing, TrackPiece piece)
    {
        if (Learner is null)
            return true;
        if (!_ready.TryGetValue(thing, out double at))
        {
            _ready[thing] = at = Time.Now + Learner.GetDelay(piece.Definition);
            Delay(2 * Memory, () => _ready.Remove(thing));
        }
        return Time.Now >= at;
    }

    /// <returns>Whether it pressed a key.</returns>
    bool Answer(SceneObject thing, TrackPiece piece, Key key)
    {
        if (!IsReady(thing, piece))
            return false;
        _answered.Add(thing);
        _seen.Remove(thing);
        Delay(Memory, () => _answered.Remove(thing));
        return Press(key);
    }

    bool Press(Key key)
    {
        Input.Current.Press(_held = key);
        return true;
    }

    void Lean(Key key)
    {
        if (key == _lean)
            return;
        if (_lean != Key.None)
            Input.Current.Release(_lean);
        if (key != Key.None)
            Input.Current.Press(key);
        _lean = key;
    }
}
