namespace Zephyrine;

/// <summary>What leaderboards and achievements keep of a player. It lies in his save, so that it is as safe as the rest.</summary>
public sealed class GameServicesData : Record
{
    /// <summary>His best results, by the name of the leaderboard.</summary>
    [Key("S")]
    public Dictionary<string, long> Scores = [];

    /// <summary>When he reached each achievement.</summary>
    [Key("A")]
    public Dictionary<string, DateTime> Achievements = [];

    /// <summary>The player wants nothing new to be kept.</summary>
    [Key("O")]
    public bool IsSignedOut;

    /// <summary>The better result and the earlier day stay.</summary>
    public override void MergeWith(Record other)
    {
        var theirs = (GameServicesData)other;
        foreach (var (board, score) in theirs.Scores)
            Scores[board] = Math.Max(score, Scores.GetValueOrDefault(board));
        foreach (var (id, day) in theirs.Achievements)
            if (!Achievements.TryGetValue(id, out var known) || day < known)
                Achievements[id] = day;
    }
}
