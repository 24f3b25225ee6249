namespace Zephyrine;

/// <summary>
/// How long a player waits for new content before the game goes on without it. What has not come by then comes beside the game: on a slow
/// line a region takes minutes.
/// </summary>
public sealed class Patience
{
    /// <summary>Seconds in all, and while nothing comes.</summary>
    const float Longest = 30,
        LongestSilence = 3;

    readonly DateTime _end = Time.UtcNow.AddSeconds(Longest);
    DateTime _endOfSilence = Time.UtcNow.AddSeconds(LongestSilence);
    float _come;

    /// <param name="come">How much has come so far, in any measure that grows.</param>
    public bool IsOver(float come)
    {
        if (come > _come)
            (_come, _endOfSilence) = (come, Time.UtcNow.AddSeconds(LongestSilence));
        return Time.UtcNow >= _end || Time.UtcNow >= _endOfSilence;
    }
}
