namespace Zephyrine;

/// <summary>All that designers set on a pacing, also as a dictionary that a game type or a challenge brings along.</summary>
public sealed class PacingSettings : Record
{
    [Key("SS")]
    public TrackSection? StartingSection;

    [Key("RID", Always = true)]
    public int RegionID = -1;

    /// <summary>Metres in a base zone before the track may leave it.</summary>
    [Key("MDBBZC", Always = true)]
    public float MinDistanceBetweenBaseZoneChange = 350;

    /// <summary>In a fast-turn section turns come this much closer, but no closer than the two distances below.</summary>
    [Key("FTDBP", Always = true)]
    public float FastTurnDistanceBetweenPercent = 0.45f;

    [Key("FTMnDB", Always = true)]
    public float FastTurnMinDistanceBetween = 5;

    [Key("FTMxDB", Always = true)]
    public float FastTurnMaxDistanceBetween = 20;

    [Key("FTMnDBCR", Always = true)]
    public float FastTurnMinDistanceBetweenCoinRuns;

    [Key("FTMxCPR", Always = true)]
    public int FastTurnMaxCoinsPerRun = 250;

    /// <summary>In the order of their distances.</summary>
    [Key("MD")]
    public List<MilestoneData> Milestones = [];

    [Key("ZP")]
    public List<ZonePacingData> ZonePacing = [];

    /// <summary>In the order of their speeds.</summary>
    [Key("RS")]
    public List<RunnerSpeedData> RunnerSpeed = [];

    [Key("RSAR")]
    public List<RunnerSpeedData> RunnerSpeedAfterResurrect = [];

    /// <summary>A run needs all four lists.</summary>
    public bool IsComplete => Milestones.Count > 0 && ZonePacing.Count > 0 && RunnerSpeed.Count > 0 && RunnerSpeedAfterResurrect.Count > 0;

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        return IsComplete;
    }
}

/// <summary>
/// The rules of the track from some distance of the run on. Where a new record and one without a key differ, a
/// dictionary may leave the key out for the second value.
/// </summary>
public sealed class MilestoneData : Record
{
    [Key("D", Always = true)]
    public float Distance;

    [Key("MTPD", Always = true)]
    public int MaxTrackPieceDifficulty = 1;

    [Key("AC", Always = true)]
    public bool AllowCoins = true;

    // From here on 0 keeps the value in force.
    [Key("MDBCR", Always = true)]
    public float MinDistanceBetweenCoinRuns = 80;

    [Key("MCPR", Always = true)]
    public int MaxCoinsPerRun = 25;

    [Key("AT", Always = true)]
    public bool AllowTurns = true;

    [Key("MDBT", Always = true)]
    public float MinDistanceBetweenTurns = 30;

    /// <summary>After this distance a turn is forced.</summary>
    [Key("MxDBT", Always = true)]
    public float MaxDistanceBetweenTurns = 60;

    [Key("AOT", Always = true)]
    public bool AllowOptionalTurns = true;

    [Key("MDBOT", Always = true)]
    public float MinDistanceBetweenOptionalTurns = 30;

    [Key("ATAO", Always = true)]
    public bool AllowTurnAfterObstacle;

    [Key("MDATFO", Always = true)]
    public float MinDistanceAfterTurnForObstacle = 10;

    /// <summary>Metres between two draws whether a fast-turn section begins.</summary>
    [Key("DTFTS", Always = true, Default = 100)]
    public float DistanceToFastTurnSection = 1000;

    /// <summary>Metres between two draws whether it ends.</summary>
    public float MaxDistanceForFastTurnSection = 100;

    [Key("AO", Always = true, Default = true)]
    public bool AllowObstacles;

    /// <summary>Nearer ones need <see cref="DoubleObstaclePercent"/>.</summary>
    [Key("MDBO", Always = true)]
    public float MinDistanceBetweenObstacles = 20;

    /// <summary>After this distance an obstacle is forced.</summary>
    [Key("MxDB", Always = true)]
    public float MaxDistanceBetweenObstacles = 40;

    [Key("MBTBO", Always = true)]
    public int MaxBackToBackObstacles = 1;

    /// <summary>Chance from 0 to 1.</summary>
    [Key("DOP", Always = true)]
    public float DoubleObstaclePercent;
}

/// <summary>The force that pushes the runner while its speed is below a share of its greatest.</summary>
public sealed class RunnerSpeedData : Record
{
    [Key("POMS", Always = true)]
    public float PercentageOfMaxSpeed;

    [Key("FTA", Always = true)]
    public float ForceToAdd;
}

/// <summary>How long the track stays in a zone, and how its pieces are chosen there.</summary>
public sealed class ZonePacingData : Record
{
    [Key("RID", Always = true)]
    public int RegionID = -1;

    [Key("ZID", Always = true)]
    public int ZoneID = -1;

    [Key("ML", Always = true)]
    public float MinLength = 100;

    [Key("P")]
    public List<PieceData> Pieces = [];

    /// <summary>Only the coin runs of the first one count.</summary>
    [Key("M")]
    public List<MilestoneData> Milestones = [];
}

/// <summary>Difficulty and odds of one kind of piece.</summary>
public sealed class PieceData : Record
{
    [Key("ID")]
    public TrackID? ID;

    [Key("D", Always = true, Default = 1)]
    public int Difficulty;

    [Key("SC", Always = true)]
    public float SelectionChance;
}
