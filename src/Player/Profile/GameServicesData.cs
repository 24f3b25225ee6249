namespace Zephyrine;

/// <summary>The player's results for leaderboards and achievements, as a part of his save.</summary>
public sealed class GameServicesData : Record
{
    /// <summary>The player's best results, by the name of the leaderboard.</summary>
    [Key("S")]
    public Dictionary<string, long> Scores = [];

    /// <summary>The day on which the player reached each achievement.</summary>
    [Key("A")]
    public Dictionary<string, DateTime> Achievements = [];

    /// <summary>The player has signed out: nothing new is recorded.</summary>
    [Key("O")]
    public bool IsSignedOut;

    /// <summary>Keeps the better result and the earlier day of both.</summary>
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
