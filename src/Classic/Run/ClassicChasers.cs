namespace Zephyrine;

/// <summary>Keeps the beasts behind the classic runner: near after a stumble, far when all goes well.</summary>
public sealed class ClassicChasers(ZP1_GameController run)
{
    const int EnemyCount = 8,
        EnemiesInRun = 3;
    const float EnemySpreadLeftRight = 12,
        EnemySpreadFrontBack = 6,
        SpreadInRun = 16,
        FirstDistance = 7.5f,
        LurkingDistance = 30,
        OutOfSight = 75;

    /// <summary>The beasts are so large that higher leaps would hide the road.</summary>
    const float LeapVelocity = 45;

    /// <summary>Seconds of the last leap: at its end the first beast has the runner in its paw.</summary>
    public const float LeapTime = 0.12f;

    /// <summary>Places in the pack after the first one's, as shares of its spread backwards and to the right.</summary>
    static readonly (float Back, float Right)[] _formation =
    [
        (0.454545f, -0.288889f),
        (0.636364f, 0.422222f),
        (4.545455f, -0.166667f),
        (5.818182f, 0.355556f),
        (7.309091f, -0.466667f),
        (9.599999f, 0.022222f),
        (12.818182f, 0.533333f),
    ];

    /// <summary>
    /// Where the beasts stand around the caught runner: forwards and to the right. The first one holds him; the road has no room for another
    /// beside it.
    /// </summary>
    static readonly (float Ahead, float Right)[] _feast = [(0, 5), (14, -5.5f), (24, 5)];

    float _caughtFor;

    /// <summary>Makes a new pack.</summary>
    public void SetupEnemy()
    {
        foreach (var enemy in run.Enemies)
            enemy.Object.Destroy();
        run.Enemies.Clear();
        run.EnemyFollowDistance = FirstDistance;
        if (ClassicPools.Template("Enemy") is not { } template)
            return;
        for (int i = 0; i < EnemyCount; i++)
            run.Enemies.Add(SceneObject.Instantiate(template, run.Object).Get<ZP1_Enemy>()!);
    }

    /// <summary>
    /// Takes the beasts out of sight, so that the player sees his runner during a countdown. They come back as he runs on.
    /// </summary>
    public void FallBack()
    {
        run.EnemyFollowDistance = OutOfSight;
        Gather();
    }

    public void Hide()
    {
        foreach (var enemy in run.Enemies)
            enemy.Object.Active = false;
    }

    /// <summary>Puts the beasts behind the runner.</summary>
    public void Gather()
    {
        var runner = run.GamePlayer;
        foreach (var enemy in run.Enemies)
        {
            enemy.Object.Active = enemy.IsOverGround = true;
            // The beasts do not fall with a runner: they wait here until he has landed.
            enemy.Position = (runner.Position - runner.Forward * OutOfSight) with { Y = runner.GroundHeight };
        }
        // Before a run the beasts wait in the dark.
        Place(runner, run.IsIntroScene ? LurkingDistance : run.EnemyFollowDistance);
    }

    public void SimulateEnemies()
    {
        var runner = run.GamePlayer;
        for (int i = run.Enemies.Count - 1; i >= EnemiesInRun && !run.IsIntroScene; i--)
        {
            run.Enemies[i].Object.Destroy();
            run.Enemies.RemoveAt(i);
        }
        if (runner is { IsDead: true, DeathType: ZP1_CharacterPlayer.DeathTypes.kDeathTypeEaten })
            Feast(runner);
        else
        {
            _caughtFor = 0;
            Follow(runner);
            Place(runner, run.EnemyFollowDistance);
        }
    }

    /// <summary>The beasts leap at the runner, and turn round to show what they have caught.</summary>
    void Feast(ZP1_CharacterPlayer runner)
    {
        const float reared = 0.22f;
        float left = LeapTime - _caughtFor,
            share = left > Time.Delta ? Time.Delta / left : 1;
        _caughtFor += Time.Delta;
        for (int i = 0; i < Math.Min(run.Enemies.Count, _feast.Length); i++)
        {
            var (enemy, (ahead, right)) = (run.Enemies[i], _feast[i]);
            enemy.GroundHeight = runner.GroundHeight;
            var place = (runner.Position + runner.Forward * ahead + runner.Right * right) with { Y = runner.GroundHeight };
            // Behind the first beast there may be a gap, or the end of the road before a corner.
            enemy.Object.Active = i == 0 || run.PathRoot!.IsRoad(ZP1_MovingObject.Flat(place));
            enemy.Position = Vector3.Lerp(enemy.Position, place, share);
            enemy.Object.Rotation = Quaternion.Slerp(enemy.Object.Rotation, Space.Look(-runner.Forward), share);
            enemy.Play("Taunt", reared);
        }
    }

    void Place(ZP1_CharacterPlayer runner, float distance)
    {
        for (int i = 0; i < run.Enemies.Count; i++)
        {
            var enemy = run.Enemies[i];
            enemy.GroundHeight = runner.GroundHeight;
            if (!runner.Hold)
                enemy.Play("Run");
            if (runner.IsFalling)
                continue;
            var (back, right) = i == 0 ? default : _formation[i - 1];
            // The beasts keep to the middle of the road more than the runner does.
            float aside = right * EnemySpreadLeftRight + (MiddleOfRoad(runner) - Vector3.Dot(runner.Position, runner.Right)) / 2;
            var at =
                runner.Position
                - runner.Forward * (back * (run.IsIntroScene ? EnemySpreadFrontBack : SpreadInRun) + distance)
                + runner.Right * aside;
            enemy.Position = at with { Y = enemy.Position.Y };
            enemy.Object.Rotation = runner.Object.Rotation;
            (enemy.IsOverGround, enemy.JumpVelocity) = (true, LeapVelocity);
        }
    }

    internal static float MiddleOfRoad(ZP1_CharacterPlayer runner) =>
        MathF.Round(Vector3.Dot(runner.Position, runner.Right) / ZP1_PathElement.Grid, MidpointRounding.AwayFromZero)
        * ZP1_PathElement.Grid;

    void Follow(ZP1_CharacterPlayer runner)
    {
        // The nearest distance that leaves the runner's feet in sight: farther back, only the beasts' horns would show. Beyond the picture's
        // edge they jump out of sight, as they would fill the picture while they pass the camera.
        const float near = 27,
            edge = 37,
            afterTurn = 6,
            closing = 100;
        bool ducks = runner.IsSliding && run.MainCamera.NeedsToDuckCamera;
        // When the runner slides or has run into something, the beasts' backs would hide him.
        bool isLeftAlone = ducks || runner.IsDead || runner.StumbleKillTimer >= ZP1_CharacterPlayer.StumbleMemory;
        float wanted = isLeftAlone ? OutOfSight : near + (run.GameInput.JustTurned ? afterTurn : 0);
        float distance = run.EnemyFollowDistance;
        if (distance > edge)
            distance = wanted > edge ? wanted : edge;
        run.EnemyFollowDistance = Space.MoveTowards(distance, wanted, Time.Delta * closing);
    }
}
