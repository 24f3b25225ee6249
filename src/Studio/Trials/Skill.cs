using Zephyrine;

namespace Studio;

/// <summary>How well somebody plays, and for how long each day.</summary>
/// <param name="Misses">The share of what comes that he answers late or not at all, once he knows it and has time for it.</param>
/// <param name="Greed">The share of the time in which he has an eye on coins.</param>
sealed record Skill(string Name, double Misses, double Greed, int Minutes)
{
    public static readonly Skill[] All = [new("child", 0.055, 0.3, 15), new("average", 0.024, 0.5, 25), new("expert", 0.004, 0.6, 50)];

    /// <summary>All players may hold so many threads: they play for long, and others work on the machine, too.</summary>
    public static readonly ParallelOptions Threads = new() { MaxDegreeOfParallelism = 3 };
}

/// <summary>Somebody who errs, and learns from run to run.</summary>
sealed class Learner(Skill skill, int seed)
{
    /// <summary>
    /// So many times more of it goes wrong with what he has met less than a few times, with what comes right behind something else, and
    /// with the pack at his heels.
    /// </summary>
    const double WhileNew = 3,
        InHaste = 4;
    const int TimesNew = 6;

    /// <summary>Seconds after the last thing, and the share of the time that the pack needs to fall back.</summary>
    const double Haste = 0.8,
        Fright = 0.25;

    /// <summary>Seconds by which he is late. At a corner a little does not matter.</summary>
    const double LeastLate = 0.4,
        MostLate = 1.6;

    readonly Random _luck = new(seed);
    readonly Dictionary<string, int> _met = [];
    double _last;

    public Skill Skill => skill;

    /// <summary>Seconds by which he is late for the next thing in his way.</summary>
    public double GetDelay(TrackPieceDefinition kind)
    {
        int met = _met[kind.DisplayName] = _met.GetValueOrDefault(kind.DisplayName) + 1;
        double misses = skill.Misses;
        if (met <= TimesNew)
            misses *= WhileNew;
        if (Time.Now - _last is >= 0 and < Haste || ZPWorldInfo.RunnerGame?.Stage.TheRunner?.Dangers.CalcStumbleKillPercent() < Fright)
            misses *= InHaste;
        _last = Time.Now;
        return _luck.NextDouble() < misses ? double.Lerp(LeastLate, MostLate, _luck.NextDouble()) : 0;
    }
}
