/*
 * Sets up a run and then steers the road's difficulty as it goes on. LoadLevelInformation clears
 * the counters, makes a new PathRules, takes the player's upgrades into it and lays the first
 * tiles. ComputeDistanceTraveled then turns movement into metres and score, and HandlePacing reads
 * those distances to change level, spacing and sections in PathRules.Current. While lessons run,
 * HandlePacing only advances them and leaves the rules alone.
 */
namespace Zephyrine;

/// <summary>How a classic run begins, and how the road grows harder with the distance.</summary>
public sealed class ClassicPacing(ZP1_GameController run)
{
    /// <summary>
    /// Never is a distance too great to reach, which keeps a coin multiplier off.
    /// </summary>
    const float Never = 1e9f,
        PowerRest = 15,
        FastSectionLength = 100;
    /// <summary>
    /// Marks a cell that keeps the value of an earlier row, or of the rules themselves if no
    /// earlier row has set one.
    /// </summary>
    const int Unchanged = -1;

    /// <summary>From a distance on: tiles between turns, between obstacles and between coin runs, and the chance of two obstacles in a row.</summary>
    static readonly (float From, int Turns, int Obstacles, int Coins, float Doubles)[] _bands =
    [
        (0, 12, 6, 12, Unchanged),
        (250, 10, 5, 10, Unchanged),
        (500, 8, 4, 9, 0.05f),
        (1000, 6, Unchanged, 8, Unchanged),
        (1500, 5, 3, 7, 0.1f),
        (2000, 4, Unchanged, 6, 0.15f),
        (3250, 3, Unchanged, 6, 0.175f),
        (4500, 2, 2, 6, 0.2f),
    ];
    /// <summary>
    /// Towers and tree slides share the first distance; narrow paths wait for the second.
    /// </summary>
    const float TowersFrom = 500,
        NarrowsFrom = 1500;

    /// <summary>From a distance on: metres between changes of level on stone and elsewhere, and between sections of quick turns.</summary>
    static readonly (float From, float Sanctor, float Other, float Turns)[] _changes =
    [
        (0, 500, 200, 1000),
        (1000, 450, 250, 850),
        (4500, 375, 300, 750),
    ];

    /// <summary>
    /// The index is the upgrade's level, 0 to 6. Level 0 stands for a power not bought or switched
    /// off, so its entry must exist although the power does not lie on the road.
    /// </summary>
    static readonly float[] _invincibility = [15, 15, 17.5f, 20, 22.5f, 25, 25],
        _magnet = [15, 15, 20, 20, 25, 25, 25],
        _boost = [250, 250, 375, 500, 625, 750, 750];
    static readonly int[] _coinBonus = [50, 50, 75, 100, 125, 150, 150],
        _magnetCoins = [1, 1, 1, 2, 2, 3, 3];
    /// <summary>
    /// Six rows, so the index ends at 5; TakeUpgrades caps the level to fit.
    /// </summary>
    static readonly (float Double, float Triple)[] _coinValue =
    [
        (Never, Never),
        (1500, Never),
        (1000, Never),
        (1000, 3000),
        (1000, 2500),
        (1000, 2000),
    ];

    static Random Random => World.Current.Random;

    /// <summary>What a power does at a level, for the store.</summary>
    public static string Describe(StoreItemType power, int level) =>
        power switch
        {
            StoreItemType.kStoreItemVacuum => $"{_magnet[level]:0.#}秒" + (_magnetCoins[level] > 1 ? $"，金币×{_magnetCoins[level]}" : ""),
            StoreItemType.kStoreItemInvincibility => $"{_invincibility[level]:0.#}秒",
            StoreItemType.kStoreItemBoost => $"{_boost[level]}米",
            StoreItemType.kStoreItemCoinBonus => $"{_coinBonus[level]}枚金币",
            StoreItemType.kStoreItemCoinValue when _coinValue[level] is var (two, three) => three < Never
                ? $"{three:#,0}米起三倍"
                : $"{two:#,0}米起双倍",
            _ => "",
        };

    /// <summary>
    /// The order matters: the tutorial flag decides the rules and the intro, the rules must be
    /// ready before tiles are laid, and the beasts and scenery need the runner and the root in
    /// place.
    /// </summary>
    public void LoadLevelInformation()
    {
        var runner = run.GamePlayer;
        run.DistanceTraveled = run.DistanceTraveledSinceLastLevelChange = run.DistanceTraveledSinceLastTurnSection = 0;
        run.DistanceRemainder = run.MaxDistanceWithoutCoins = 0;
        run.UsedHeadStart = run.DidStumble = run.UsedPowers = run.UsedCheat = run.hasVideoBox = false;
        run.ResurrectionCount = run.ScoreWhenFirstUsedPowers = 0;
        run.NumMagnetBonusesPickedUp = run.NumBoostsPickedUp = run.NumInvisibilityBonusesPickedUp = run.NumMegaCoinsPickedUp = 0;
        // With no nearest tile, ClassicHazards finds neither ground nor obstacles until one is set
        // again.
        run.LastTurnPathPiece = run.NearestElement = null;
        (run.LastLevel, run.MessageBoardLastDistance) = (PathLevel.kPathLevelSanctor, 0);
        run.MainCamera.NeedsToDuckCamera = false;
        run.GameInput.Reset();
        run.IsTutorialMode = ClassicLessons.IsWanted;
        // Only the words and their clock start again; TutorialID stays, so a missed lesson resumes
        // at its own section.
        run.Lessons.Begin();
        run.Chasers.SetupEnemy();

        // A new object drops what the last run changed, such as level and spacing; only sCount is
        // carried over. The spacing of 15 holds until ApplyBand first writes its own.
        var rules = PathRules.Current = new()
        {
            sCount = PathRules.Current.sCount,
            sMinSpacesBetweenCoinRuns = run.IsTutorialMode ? 6 : 15,
        };
        rules.sAllowCenterCoins = rules.sAllowSideCoins = rules.sAllowJumpCoins = true;
        TakeUpgrades(rules);
        // On the very first play the record counts as already announced, so beating a best score
        // of nothing brings no message.
        var records = ZP1_RecordManager.Instance.Player;
        (run.HighScore, run.IsNewHighScore) = (records.bestScore, records.lifetimePlays == 0);

        run.DeleteAnyExistingPath();
        // An ordinary run has the intro; with lessons, only the first one does, and not when it is
        // repeated. TutorialID 2, for example, starts without it.
        run.IsIntroScene = !run.IsTutorialMode || run.TutorialID == 0 && !run.Lessons.BeginsAtCorner;
        runner.Position = run.IsIntroScene ? new(0, 0, -10) : default;
        runner.Face(PathDirection.kPathDirectionNorth);
        runner.Reset();
        runner.SetVisibility(true);
        // Taken straight from the record, without the switched-off test that TakeUpgrades makes
        // for the other items.
        runner.AngelWingsCount = ZP1_RecordManager.Instance.LevelOf(StoreItemType.kStoreItemAngelWings);
        LayFirstTiles(rules);
        // Must follow the runner's placing, as the pack is set relative to his position, and
        // IsIntroScene, which chooses its distance.
        run.Chasers.Gather();
        ZP1_SceneryManager.Instance?.Reset(run.PathRoot!);
    }

    void LayFirstTiles(PathRules rules)
    {
        run.PathRoot = ZP1_PathElement.Instantiate(
            run.IsIntroScene ? PathType.kPathSanctor : PathType.kPathStraightVert,
            PathLevel.kPathLevelSanctor,
            run.Object
        );
        run.PathRoot.Position = default;
        run.PathRootOrigin = PathDirection.kPathDirectionSouth;
        // A repeated corner lesson skips the random road, so the lesson's own path joins the root
        // directly.
        if (!run.Lessons.BeginsAtCorner)
        {
            // Variations are off only for the first stretch and must be on again before the
            // second, since the rules stay in use for the rest of the run.
            rules.sAllowVariations = false;
            run.PathRoot.AddRandomPath(6, run.PathRootOrigin);
            rules.sAllowVariations = true;
            run.PathRoot.AddRandomPath(8, run.PathRootOrigin);
        }
        if (run.IsTutorialMode)
            run.PathRoot.AddTutorialPath(run.TutorialID);
    }

    void TakeUpgrades(PathRules rules)
    {
        const float comes = 0.2f;
        // A power switched off counts as level 0, which gives it no chance on the road. A magnet
        // at level 3 gives a chance of 0.2, 20 seconds and double coins.
        static int Level(StoreItemType type) =>
            ZP1_RecordManager.Instance.IsSwitchedOff(type) ? 0 : ZP1_RecordManager.Instance.LevelOf(type);
        int bonus = Level(StoreItemType.kStoreItemCoinBonus),
            shield = Level(StoreItemType.kStoreItemInvincibility),
            magnet = Level(StoreItemType.kStoreItemVacuum),
            boost = Level(StoreItemType.kStoreItemBoost);
        // A power that the player has never bought does not lie on the road.
        (rules.sProbabilityCoinBonus, rules.sProbabilityInvincibility) = (bonus > 0 ? comes : 0, shield > 0 ? comes : 0);
        (rules.sProbabilityVacuum, rules.sProbabilityBoost) = (magnet > 0 ? comes : 0, boost > 0 ? comes : 0);
        run.CoinBonusValue = _coinBonus[bonus];
        run.InvincibilityDuration = _invincibility[shield];
        run.VacuumDuration = _magnet[magnet];
        run.CoinMagnetMultiplier = _magnetCoins[magnet];
        run.BoostDistance = _boost[boost];
        (run.DistanceToChangeDoubleCoins, run.DistanceToChangeTripleCoins) = _coinValue[
            Math.Min(5, Level(StoreItemType.kStoreItemCoinValue))
        ];
    }

    /// <summary>The distance grows with the square of the speed, whatever the frame rate.</summary>
    public void ComputeDistanceTraveled()
    {
        var runner = run.GamePlayer;
        // A time step of zero would divide by zero below. A fall adds no distance and also halts
        // the lessons' clock.
        if (runner.IsFalling || Time.Delta <= 0)
            return;
        const float frame = 1f / 60,
            perMetre = 20;
        // Speed is scaled to units per sixtieth of a second, so that squaring it does not depend
        // on the real frame time.
        float perFrame = Vector2.Distance(runner.GetPosition2D(), runner.GetPreviousPosition2D()) / Time.Delta * frame;
        // At 2 units per nominal frame, one frame gives 4 / 20 = 0.2 metres. A step twice as long
        // covers 4 units, still counts as 2 per frame, and gives 0.4.
        float metres = Time.Delta / frame * perFrame * perFrame / perMetre;
        run.DistanceTraveled += metres;
        run.DistanceTraveledSinceLastLevelChange += metres;
        run.DistanceTraveledSinceLastTurnSection += metres;
        // Score takes whole metres only and the fraction waits: 0.7 left over plus 0.4 new gives 1
        // point and leaves 0.1.
        int whole = (int)(metres + run.DistanceRemainder);
        run.DistanceRemainder += metres - whole;
        runner.AddScore(whole);
        if (runner.HasBoost)
            runner.BoostDistanceLeft -= metres;
        // Stays 0 until the first coin, then keeps the distance at that moment; later coins do not
        // change it.
        if (run.MaxDistanceWithoutCoins == 0 && runner.CoinCountTotal > 0)
            run.MaxDistanceWithoutCoins = run.DistanceTraveled;
        // Comes last because the end of the lessons sets the distances to 0; metres added
        // afterwards would count towards the real run.
        run.Lessons.Step();
    }

    public void HandlePacing()
    {
        if (run.IsTutorialMode)
        {
            run.Lessons.Advance();
            return;
        }
        var rules = PathRules.Current;
        // Bonus items may appear again only once this rest since the last power is over.
        rules.sAllowBonusItems = run.GamePlayer.TimeSinceLastPowerup >= PowerRest;
        rules.sAllowDoubleCoins = run.DistanceTraveled >= run.DistanceToChangeDoubleCoins;
        rules.sAllowTripleCoins = run.DistanceTraveled >= run.DistanceToChangeTripleCoins;
        ChangeLevel(rules);
        // Must come before ChangeSection, which shortens the turn spacing written here. Without
        // the fresh value, each call would shorten it further.
        ApplyBand(rules);
        ChangeSection(rules);
        // The score must exceed the old best, not just equal it, and the flag lets the message
        // come once in a run.
        if (run.IsNewHighScore || run.GamePlayer.Score <= run.HighScore)
            return;
        run.IsNewHighScore = true;
        run.Announce("新纪录！");
        ZP1_AudioManager.PlayFX(ZP1_AudioManager.Effects.woohoo);
    }

    void ChangeLevel(PathRules rules)
    {
        float limit = rules.sPathLevel == PathLevel.kPathLevelSanctor ? run.DistanceToChangeAtSanctor : run.DistanceToChangeAtOther;
        if (run.DistanceTraveledSinceLastLevelChange <= limit)
            return;
        // Cleared before the draw, so a draw that changes nothing costs another full stretch.
        run.DistanceTraveledSinceLastLevelChange = 0;
        // One time in four the level stays.
        if (Random.Next(4) == 3)
            return;
        // Used where two levels can follow, giving each 3/8 once the limit is passed; plank leads
        // only to sanctor.
        bool first = Random.Next(2) == 0;
        rules.sPathLevel = rules.sPathLevel switch
        {
            PathLevel.kPathLevelPlank => PathLevel.kPathLevelSanctor,
            PathLevel.kPathLevelSanctor => first ? PathLevel.kPathLevelCliff : PathLevel.kPathLevelPlank,
            _ => first ? PathLevel.kPathLevelSanctor : PathLevel.kPathLevelPlank,
        };
    }

    void ApplyBand(PathRules rules)
    {
        rules.sAllowCoins = rules.sAllowTurns = rules.sAllowPathHoles = rules.sAllowTreeStumble = rules.sAllowTreeJump = true;
        rules.sAllowFlameTowers = rules.sAllowTreeSlide = run.DistanceTraveled >= TowersFrom;
        rules.sAllowPathNarrows = run.DistanceTraveled >= NarrowsFrom;
        // Rows must rise by distance, since each one reached overwrites those before it. At 1200
        // metres, turns are 6 and coins 8 from the row of 1000, while obstacles 4 and doubles 0.05
        // remain from the row of 500.
        foreach (var (from, turns, obstacles, coins, doubles) in _bands)
        {
            if (run.DistanceTraveled < from)
                break;
            (rules.sMinSpaceBetweenTurns, rules.sMinSpacesBetweenCoinRuns) = (turns, coins);
            if (obstacles != Unchanged)
                rules.sMinSpaceBetweenObstacles = obstacles;
            if (doubles != Unchanged)
                rules.sDoubleObstaclePercent = doubles;
        }
        // The last row reached wins here too. With distance, sanctor stretches get shorter and the
        // others longer.
        foreach (var (from, sanctor, other, turns) in _changes)
            if (run.DistanceTraveled >= from)
            {
                run.DistanceToChangeAtSanctor = sanctor;
                run.DistanceToChangeAtOther = other;
                run.DistanceToTurnSection = turns;
            }
    }

    void ChangeSection(PathRules rules)
    {
        // A quick section is measured by its own short length, the road between by the distance
        // from the table.
        if (run.DistanceTraveledSinceLastTurnSection > (rules.sIsFastTurnSection ? FastSectionLength : run.DistanceToTurnSection))
        {
            run.DistanceTraveledSinceLastTurnSection = 0;
            // Three times in four the kind of section switches; otherwise the present one lasts
            // for another stretch.
            if (Random.Next(4) < 3)
                rules.sIsFastTurnSection = !rules.sIsFastTurnSection;
        }
        if (!rules.sIsFastTurnSection)
            return;
        // The cast drops the fraction: 12 becomes 7 and 4 becomes 2, while 2 would become 1 and is
        // held at 2.
        rules.sMinSpaceBetweenTurns = Math.Max(2, (int)(rules.sMinSpaceBetweenTurns * 0.65f));
        // Lifts the spacing of coin runs only during quick turns, as ApplyBand writes the usual
        // value again at the next call.
        rules.sMinSpacesBetweenCoinRuns = 0;
    }
}
