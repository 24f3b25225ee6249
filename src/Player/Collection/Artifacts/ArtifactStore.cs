namespace Zephyrine;

/// <summary>All artifacts, and the abilities whose levels they are.</summary>
public static class ArtifactStore
{
    public const string FileName = "Artifacts.txt";
    const string LogChannel = nameof(ArtifactStore);

    /// <summary>What the shipped file holds.</summary>
    sealed class Catalogue : Record
    {
        [Key("list", Required = true)]
        public List<ArtifactProtoData> Artifacts = [];

        [Key("progressions")]
        public Dictionary<int, List<int>> Progressions = [];
    }

    static readonly PerGame<Catalogue> _catalogue = new(() => new());

    public static List<ArtifactProtoData> Artifacts => _catalogue.Value.Artifacts;

    /// <summary>The artifacts of each ability, first level first.</summary>
    public static Dictionary<int, List<int>> Progressions => _catalogue.Value.Progressions;

    public static bool LoadFile() => ProcessFile(ShippedConfigManager.LoadConfigFile(FileName));

    /// <summary>Reads the artifacts. False when the text is empty or damaged: then there are none.</summary>
    public static bool ProcessFile(string text)
    {
        if (text.Length == 0)
        {
            KorvexLog.Error(LogChannel, "No {0} in shipped config data", FileName);
            return false;
        }
        var catalogue = _catalogue.Value = new();
        if (Json.Read(text) is not Dict wrapper || !SaveLoad.Load(wrapper))
        {
            KorvexLog.Log(LogChannel, "ArtifactStore, hashes are different.");
            return false;
        }
        // Older files are a plain list, whose artifacts have no levels.
        object? data = wrapper[SaveLoad.DataDictKey];
        if ((data as Dict ?? (data is List<object?> ? new() { ["list"] = data } : null)) is { } dict && catalogue.FromDict(dict))
            return true;
        KorvexLog.Log(LogChannel, "Artifacts.txt failed to find list from jsonD");
        return false;
    }

    /// <summary>Writes the text for some abilities, each with its levels in their order.</summary>
    public static string Write(IEnumerable<IReadOnlyList<ArtifactProtoData>> abilities)
    {
        Catalogue catalogue = new();
        foreach (var levels in abilities)
        {
            foreach (var level in levels)
                level.progressionID = catalogue.Progressions.Count;
            catalogue.Progressions[catalogue.Progressions.Count] = [.. levels.Select(level => level.id)];
            catalogue.Artifacts.AddRange(levels);
        }
        return Json.Write(SaveLoad.Save(catalogue.ToDict()));
    }

    /// <summary>The character to which an ability belongs, or -1.</summary>
    public static int GetBoundCharacterFromArtifact(int artifactID) =>
        Math.Max(ArtifactProtoData.None, GetArtifactProtoData(artifactID)?.boundCharacterId ?? ArtifactProtoData.None);

    public static ArtifactProtoData? GetArtifactProtoData(int artifactID) =>
        artifactID < 0 ? null : Artifacts.Find(a => a.id == artifactID);

    public static ArtifactProtoData? GetArtifactProtoDataFromStatType(StatType statType) => Artifacts.Find(a => a.statType == statType);

    public static List<int>? GetProgressionFromArtifactData(ArtifactProtoData artifact) =>
        Progressions.GetValueOrDefault(artifact.progressionID);

    /// <summary>The artifact's level in its ability, from 1; -1 when it belongs to none.</summary>
    public static int GetProgressionSequenceIndexFromArtifact(int artifactID) =>
        GetArtifactProtoData(artifactID) is { } artifact && GetProgressionFromArtifactData(artifact)?.IndexOf(artifactID) is >= 0 and var at
            ? at + 1
            : -1;
}
