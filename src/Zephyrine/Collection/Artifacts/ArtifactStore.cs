namespace Zephyrine;

/// <summary>All artifacts, and the abilities whose levels they are.</summary>
public static class ArtifactStore
{
    sealed class Catalogue
    {
        public readonly List<ArtifactProtoData> Artifacts = [];
        public readonly Dictionary<int, List<int>> Progressions = [];
    }

    static readonly PerGame<Catalogue> _catalogue = new(() => new());

    public static List<ArtifactProtoData> Artifacts => _catalogue.Value.Artifacts;
    /// <summary>The artifacts of each ability, first level first.</summary>
    public static Dictionary<int, List<int>> Progressions => _catalogue.Value.Progressions;

    public static ArtifactProtoData? GetArtifactProtoData(int artifactID) => artifactID < 0 ? null : Artifacts.Find(a => a.id == artifactID);
    public static ArtifactProtoData? GetArtifactProtoDataFromStatType(StatType statType) => Artifacts.Find(a => a.statType == statType);
    public static List<int>? GetProgressionFromArtifactData(ArtifactProtoData artifact) => Progressions.GetValueOrDefault(artifact.progressionID);

    /// <summary>The level, from 1; -1 for an artifact that stands alone.</summary>
    public static int GetProgressionSequenceIndexFromArtifact(int artifactID) =>
        GetArtifactProtoData(artifactID) is { } artifact && GetProgressionFromArtifactData(artifact)?.IndexOf(artifactID) is >= 0 and var at ? at + 1 : -1;
}
