namespace Zephyrine;

/// <summary>What has happened to a daily challenge.</summary>
public enum ChallengeStatus
{
    New,
    Seen,
    Skipped,
    Completed,
    Awarded,
}

/// <summary>A daily challenge: an objective that pays stars and can be skipped for a price.</summary>
public sealed class NewChallengeData : ObjectiveProtoData
{
    [Key("KRC")]
    public int StarRewardCount = 1;

    [Key("ObjectiveStatus")]
    public ChallengeStatus Status;

    [Key("A")]
    public bool Awarded;

    [Key("S")]
    public bool Skipped;

    [Key("SCDK", Keep = true)]
    public CostData SkipCost = new() { Cost = CostType.None, Value = -1 };
    public bool Seen,
        Completed;

    public NewChallengeData() => ObjectiveRewardData = new() { Type = RewardType.Coins };

    public override bool FromDict(Dict dict)
    {
        base.FromDict(dict);
        // Older records contain only the single marks.
        if (Status == ChallengeStatus.New)
            Status =
                Awarded ? ChallengeStatus.Awarded
                : Skipped ? ChallengeStatus.Skipped
                : Completed ? ChallengeStatus.Completed
                : Seen ? ChallengeStatus.Seen
                : ChallengeStatus.New;
        return true;
    }
}
