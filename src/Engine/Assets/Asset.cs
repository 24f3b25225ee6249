namespace Engine;

/// <summary>Something made once and shared by all who use it: a mesh, a sound, a clip, a text.</summary>
public abstract class Asset : Thing
{
    public string Name { get; set; } = "";

    /// <summary>Frees it while others may still hold it; they see it as missing.</summary>
    public void Unload() => IsDestroyed = true;

    public override string ToString() => Name;
}

/// <summary>A text that ships with the game.</summary>
public sealed class TextAsset : Asset
{
    public string Text = "";
}
