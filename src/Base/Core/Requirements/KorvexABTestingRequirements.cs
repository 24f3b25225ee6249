namespace Zephyrine;

/// <summary>Asks for a player who is in a listed group of a listed test.</summary>
public sealed class KorvexABTestingRequirements : Record
{
    /// <summary>The admitted groups of each test.</summary>
    [Key("V")]
    public Dictionary<int, List<int>> TestsGroups = [];

    public bool IsValid(IReadOnlyDictionary<int, int> groups) =>
        TestsGroups.Values.All(static admitted => admitted.Count == 0)
        || groups.Any(entry => TestsGroups.TryGetValue(entry.Key, out var admitted) && admitted.Contains(entry.Value));
}
