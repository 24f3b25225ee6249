namespace Zephyrine;

/// <summary>Teaches the classic game's moves on scripted stretches of road, one after the other, until the last words have faded.</summary>
public sealed class ClassicLessons(ZP1_GameController run)
{
    const string Key = "ZP Tutorial",
        On = "On",
        Off = "Off";
    const float HintRadius = 120,
        FadeInFrom = 1,
        FarewellSeconds = 3;

    /// <summary>
    /// How near an obstacle is when its words appear; 0 does not wait. A player who obeys at once must succeed: turns and sides can be
    /// chosen early, but a leap or a slide is over after a second.
    /// </summary>
    const float Early = 350,
        InTime = 140;

    static readonly (string Text, float From)[] _sections =
    [
        ("左右滑动或按方向键，转过弯去", Early),
        ("向上滑动或按上键，跳过障碍", InTime),
        ("向下滑动或按下键，从下面滑过", InTime),
        ("指向一侧或按 A、D 键，靠边奔跑", Early),
        ("收集金币，填满能量槽", 0),
        ("你学会了！一直跑下去吧", 0),
    ];

    public static bool IsWanted
    {
        get => World.Current.Settings.Text(Key, On) == On;
        set
        {
            World.Current.Settings.Set(Key, value ? On : Off);
            World.Current.Settings.Save();
        }
    }

    /// <summary>The words on the board, and how strongly they show.</summary>
    public string Text => _sections[run.TutorialID].Text;
    public float Alpha { get; private set; }

    /// <summary>The runner has missed something: the lesson comes once more.</summary>
    public bool IsRepeated { private get; set; }

    /// <summary>Whoever has missed a corner is put back on the road close to it, not at the gate.</summary>
    public bool BeginsAtCorner => IsRepeated && run.TutorialID == 0;

    /// <summary>Points the way before an obstacle.</summary>
    public event Action<PathDirection>? Hinted;

    /// <summary>The words of the section show again.</summary>
    public void Begin() => (Alpha, run.TimeSinceTutorialSectionEnded) = (0, 0);

    public void Reset() => (run.TutorialID, run.IsTutorialMode, IsRepeated, Alpha) = (0, false, false, 0);

    /// <summary>The next lesson begins where the last one ended.</summary>
    public void Advance()
    {
        if (run.PathRoot is not { IsTutorialEnd: true } root)
            return;
        root.IsTutorialEnd = IsRepeated = false;
        // After the last lesson, the farewell praises the player.
        if (run.TutorialID < _sections.Length - 2)
        {
            run.Announce("做得好！");
            ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.scoreBlast, 0.3f);
        }
        run.TutorialID = Math.Min(run.TutorialID + 1, _sections.Length - 1);
        (Alpha, run.TimeSinceTutorialSectionEnded) = (0, 0);
        root.AddTutorialPath(run.TutorialID);
    }

    public void Step()
    {
        if (run.IsTutorialMode || run.ShowTutorialGuides)
            Hint();
        if (!run.IsTutorialMode || run.IsIntroScene)
            return;
        float time = run.TimeSinceTutorialSectionEnded += Time.Delta;
        // The words of a lesson stay until it is done; only the farewell fades by itself.
        bool isOver = run.TutorialID == _sections.Length - 1 && time > FarewellSeconds;
        if (time > FadeInFrom && (Alpha > 0 || IsTime()))
            Alpha = Math.Clamp(Alpha + (isOver ? -2 : 4) * Time.Delta, 0, 1);
        if (!isOver || Alpha > 0)
            return;
        // The lessons are over: the rest is a usual run.
        Reset();
        IsWanted = false;
        run.DistanceTraveled = run.DistanceTraveledSinceLastLevelChange = run.DistanceTraveledSinceLastTurnSection = 0;
        run.MaxDistanceWithoutCoins = 0;
        run.DidStumble = false;
        var runner = run.GamePlayer;
        ZP1_RecordManager.Instance.Player.lifetimeCoins += runner.CoinCountTotal;
        ZP1_RecordManager.Instance.AddCoins(runner.CoinCountTotal);
        runner.Score = runner.AccumulatedScore = runner.CoinCountTotal = 0;
        runner.BonusLevel = 1;
        runner.BonusLevelMax = 1;
        runner.CoinCountForBonus = 0;
        // The saved run no longer holds the coins that the purse has.
        ZP1_SavedGame.SaveBeside(run);
    }

    bool IsTime() => _sections[run.TutorialID].From is var radius && (radius == 0 || Next(radius) is not null);

    ZP1_PathElement? Next(float radius) => run.PathRoot!.GetPathElementIfPointOverTutorialObstacle(run.GamePlayer.GetPosition2D(), radius);

    void Hint()
    {
        if (Next(HintRadius) is not { IsTutorialObstacle: true } tile)
            return;
        tile.IsTutorialObstacle = false;
        var origin = run.PathRootOrigin;
        if (tile.GetPathLeft(origin) is { HasObstacles: false })
            Show(PathDirection.kPathDirectionWest);
        if (tile.GetPathRight(origin) is { HasObstacles: false })
            Show(PathDirection.kPathDirectionEast);
        if (!tile.HasObstacles || tile.Obstacles == ObstacleType.kObstacleNarrow)
            return;
        Show(
            tile.Obstacles is ObstacleType.kObstacleTreeSlide or ObstacleType.kObstacleFlameTower
                ? PathDirection.kPathDirectionSouth
                : PathDirection.kPathDirectionNorth
        );
    }

    void Show(PathDirection way)
    {
        Hinted?.Invoke(way);
        ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.swish);
    }
}
