namespace Zephyrine;

/// <summary>
/// Chooses what one remembers of the classic road, so that nothing of it comes back soon. There is one copy of each sight. The dice are their
/// own: the road's random numbers must not be used up for looks.
/// </summary>
sealed class ClassicSights(SceneObject? all, RandomStream dice)
{
    /// <summary>Squares of road from a sight to the next one of its kind: more than 400 m.</summary>
    const int Apart = 68;

    /// <summary>The fewest and most squares from one sight to any other: what stands alone is remembered.</summary>
    const int LeastRest = 3,
        MostRest = 7;

    /// <summary>The share of those of which players tell their friends.</summary>
    const float RareShare = 0.012f;

    int _passed,
        _next;

    public List<ZP1_SceneryElement> All { get; } = all?.AllBelow<ZP1_SceneryElement>(inactive: true) ?? [];

    /// <summary>A new run begins. Nothing is remembered of the last one.</summary>
    public void Begin()
    {
        (_passed, _next) = (0, LeastRest);
        foreach (var sight in All)
            sight.LeftAt = -Apart;
    }

    /// <summary>The eye has come to another square.</summary>
    public void Pass() => _passed++;

    public void Leave(ZP1_SceneryElement element) => element.LeftAt = _passed;

    public bool StandOn((int X, int Z) square)
    {
        foreach (var sight in All)
            if (sight.Quadrant == square)
                return true;
        return false;
    }

    public bool IsDue => _passed >= _next;

    public ZP1_SceneryElement? Choose()
    {
        var sight = Sights.Choose(All, dice, RareShare, IsFree);
        if (sight is not null)
            _next = _passed + dice.Range(LeastRest, MostRest + 1);
        return sight;
    }

    bool IsFree(ZP1_SceneryElement sight, bool rare) => sight.IsRare == rare && sight.Quadrant is null && _passed - sight.LeftAt >= Apart;
}
