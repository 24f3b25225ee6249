namespace Zephyrine;

/// <summary>The kinds of movement whose tutorial the player has finished.</summary>
public sealed class TutorialCompletionData : Record
{
    static readonly ZPGameRunnerGameplay[] _toComplete =
    [
        ZPGameRunnerGameplay.Run,
        ZPGameRunnerGameplay.Ride,
        ZPGameRunnerGameplay.WaterSlide,
        ZPGameRunnerGameplay.Luge,
    ];

    [Key("ZZTC", Always = true, Merge = Merge.Union)]
    public List<int> ZoneTutorialsCompleted = [];

    public bool HasCompletedTutorial(ZPGameRunnerGameplay kind) => ZoneTutorialsCompleted.Contains((int)kind);

    public bool HasAllZonesTutorialCompleted() => Array.TrueForAll(_toComplete, HasCompletedTutorial);

    public void ClearTutorialData() => ZoneTutorialsCompleted.Clear();

    /// <summary>Older saves kept a list for each region with lessons; three of these regions show which movement was taught.</summary>
    public override bool FromDict(Dict dict)
    {
        bool isWhole = base.FromDict(dict);
        if (dict.GetValueOrDefault("RTC") is not IEnumerable<object?> places)
            return isWhole;
        foreach (var place in places.OfType<Dict>())
        {
            RegionTutorialCompletionData region = new();
            region.FromDict(place);
            if (
                region.RegionId switch
                {
                    0 => ZPGameRunnerGameplay.Run,
                    1 => ZPGameRunnerGameplay.Ride,
                    3 => ZPGameRunnerGameplay.WaterSlide,
                    _ => (ZPGameRunnerGameplay?)null,
                } is
                { } kind
            )
                SetTutorialCompleted(kind);
        }
        return isWhole;
    }

    /// <summary>Marks a tutorial as finished; false when it was already.</summary>
    public bool SetTutorialCompleted(ZPGameRunnerGameplay kind)
    {
        if (HasCompletedTutorial(kind))
            return false;
        ZoneTutorialsCompleted.Add((int)kind);
        return true;
    }
}

/// <summary>The lessons of one region in an older save: the zones that were finished.</summary>
public sealed class RegionTutorialCompletionData : Record
{
    [Key("RID", Always = true)]
    public int RegionId = -1;

    [Key("ZTC", Always = true)]
    public List<int> ZoneTutorialsCompleted = [];
}
