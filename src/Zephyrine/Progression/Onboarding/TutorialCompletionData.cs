/*
 * Keeps finished tutorials as a list of numbers, to which SetTutorialCompleted adds a kind only
 * once.
 */
namespace Zephyrine;

/// <summary>The kinds of play whose tutorial is done.</summary>
public sealed class TutorialCompletionData : Record
{
    /// <summary>
    /// HasAllZonesTutorialCompleted asks for these four; other kinds can be recorded without
    /// affecting it.
    /// </summary>
    static readonly ZPGameRunnerGameplay[] _toComplete = [ZPGameRunnerGameplay.Run, ZPGameRunnerGameplay.Ride, ZPGameRunnerGameplay.WaterSlide, ZPGameRunnerGameplay.Luge];

    /// <summary>
    /// Holds enum values as numbers, so renumbering ZPGameRunnerGameplay would change what existing
    /// saves mean.
    /// </summary>
    [Key("ZZTC", Always = true, Merge = Merge.Union)] public List<int> ZoneTutorialsCompleted = [];

    public bool HasCompletedTutorial(ZPGameRunnerGameplay kind) => ZoneTutorialsCompleted.Contains((int)kind);
    public bool HasAllZonesTutorialCompleted() => Array.TrueForAll(_toComplete, HasCompletedTutorial);
    public void ClearTutorialData() => ZoneTutorialsCompleted.Clear();

    /// <summary>False when it was done before.</summary>
    public bool SetTutorialCompleted(ZPGameRunnerGameplay kind)
    {
        if (HasCompletedTutorial(kind)) return false;
        ZoneTutorialsCompleted.Add((int)kind);
        return true;
    }
}
