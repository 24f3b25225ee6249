using Zephyrine;

namespace Studio;

/// <summary>Plays beside the stranger, for somebody who also wants what lies on the road: leans towards coins, jumps for finds and uses his power.</summary>
[Order(-29)]
sealed class Collector(Stranger stranger, Skill skill) : Component
{
    /// <summary>Metres ahead within which coins draw him, and to the side.</summary>
    const float Sight = 14,
        Reach = 1.6f,
        Middle = 0.25f;

    /// <summary>The player misses one of so many finds.</summary>
    const int Finds = 3;

    /// <summary>Seconds of a stretch of play; in the last part of each, he looks away from coins.</summary>
    const double SecondsOfWhile = 5;
    const int TicksBetweenPowers = 180;

    readonly HashSet<Vector3> _seen = [];
    Key _pressed;

    /// <summary>Takes no powers, as some goals ask for.</summary>
    public bool IsModest { get; init; }

    protected override void Created()
    {
        // The player before may have left the game with a key down.
        foreach (var key in (Key[])[Key.Up, Key.Down, Key.Left, Key.Right, Key.A, Key.D, Key.Space])
            Input.Current.Release(key);
    }

    protected override void Update()
    {
        if (_pressed != Key.None)
            Input.Current.Release(_pressed);
        _pressed = Key.None;
        var lean = Key.None;
        if (ZPWorldInfo.RunnerGame is { InProgress: true, Stage.TheRunner: { IsDead: false } runner })
        {
            if (Time.Now / SecondsOfWhile % 1 < skill.Greed)
                lean = FindCoins(runner);
            if (SeesFind(runner))
                Press(Key.Up);
            else if (!IsModest && Time.Frame % TicksBetweenPowers == 0)
                Press(Key.Space);
        }
        stranger.Wish = lean;
    }

    void Press(Key key) => Input.Current.Press(_pressed = key);

    static Key FindCoins(ZPRunnerPawn runner)
    {
        var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, runner.CurrentDirection));
        float nearest = Sight,
            side = 0;
        foreach (var coin in CoinManager.Instance!.OnTrack)
        {
            if (!coin.Object.Active)
                continue;
            var way = coin.Object.Position - runner.Object.Position;
            float ahead = Vector3.Dot(way, runner.CurrentDirection),
                aside = Vector3.Dot(way, right);
            if (ahead > 0.5f && ahead < nearest && MathF.Abs(aside) < Reach)
                (nearest, side) = (ahead, aside);
        }
        return MathF.Abs(side) < Middle ? Key.None
            : side > 0 ? Key.D
            : Key.A;
    }

    /// <summary>A find hangs where the middle of a jump from here would be.</summary>
    bool SeesFind(ZPRunnerPawn runner)
    {
        float half =
            runner.CurrentSpeed * Math.Clamp(runner.CurrentSpeed, runner.MinJumpVelocity, runner.MaxJumpVelocity) / -ZPGameRunner.Gravity;
        foreach (var find in PickupManager.Instance!.OnTrack)
        {
            var way = find.Object.Position - runner.Object.Position;
            float ahead = Vector3.Dot(way, runner.CurrentDirection);
            // Finds round the corner do not count.
            if (
                !find.Object.Active
                || ahead <= 0
                || ahead > half
                || new Vector2(way.X, way.Z).Length() > ahead + 0.3f
                || !_seen.Add(find.Wish.StartPosition)
            )
                continue;
            if (IsModest && find.BonusType is BonusItemType.Vacuum or BonusItemType.Boost or BonusItemType.Shield or BonusItemType.MegaCoin)
                continue;
            if (World.Current.Random.Next(Finds) > 0)
                return true;
        }
        return false;
    }
}
