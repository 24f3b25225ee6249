using System.Globalization;

namespace Zephyrine;

/// <summary>
/// The region challenges that ship with the game: one a week, in turn, so that there is always one that runs or is announced.
/// </summary>
public static class RegionChallengeCalendar
{
    public const string FileName = "RegionChallenges.txt";
    const int DaysInAWeek = 7;

    /// <summary>A Monday.</summary>
    static readonly DateTime _firstWeek = new(2024, 1, 1, 0, 0, 0, DateTimeKind.Utc);

    static readonly PerGame<List<RegionChallengeData>> _challenges = new(static () => []);

    public static void LoadFile() => _challenges.Value = ShippedList.Load<RegionChallengeData>(FileName, nameof(RegionChallengeCalendar));

    /// <summary>This week's challenge, unless it is over, and that of the next week.</summary>
    public static IEnumerable<RegionChallengeData> GetDue(DateTime time)
    {
        if (At(time) is { } now && !now.IsCompleted(time))
            yield return now;
        if (At(time.AddDays(DaysInAWeek)) is { } next)
            yield return next;
    }

    /// <summary>The challenge of a week.</summary>
    public static RegionChallengeData? At(DateTime time)
    {
        int week = (int)Math.Floor((time - _firstWeek).TotalDays / DaysInAWeek);
        if (week < 0 || _challenges.Value is not { Count: > 0 } challenges)
            return null;
        RegionChallengeData challenge = new();
        challenge.FromDict(challenges[week % challenges.Count].ToDict());
        challenge.StartDate = challenge.PreviewTimerDate = _firstWeek.AddDays(week * DaysInAWeek);
        // Its last second still belongs to its week.
        challenge.EndDate = challenge.StartDate.AddDays(DaysInAWeek).AddSeconds(-1);
        // The date is the number, so that it is the same on all devices.
        challenge.ID = long.Parse(challenge.StartDate.ToString("yyyyMMdd", CultureInfo.InvariantCulture), CultureInfo.InvariantCulture);
        challenge.IsShipped = true;
        return challenge;
    }
}
