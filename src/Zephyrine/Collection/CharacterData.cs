namespace Zephyrine;

/// <summary>A character that can run: its body and its voice.</summary>
public sealed class CharacterData
{
    public int CharacterId;
    public string DisplayName = "";
    public bool IsFemale;
    /// <summary>The model's template.</summary>
    public SceneObject? GameDataPrefab;
    /// <summary>Lit, unlit and see-through; a missing one leaves the model its own.</summary>
    public Material? DefaultMaterial, SimpleMaterial, TransMaterial;
    /// <summary>Pitch of the voice.</summary>
    public float SoundFrequencyMult = 1;
}
