namespace Zephyrine;

/// <summary>
/// Sounds with an object each, by the name of their kind. There is one of every kind: asking for it again gives the same
/// one, even while it plays.
/// </summary>
public sealed class SoundSystem : Component
{
    const string LogChannel = "Game",
        ListPath = "Pool";

    readonly List<ItemSound> _itemPool = [];
    readonly List<SceneObject> _templates = [];

    /// <summary>Names of the templates below <see cref="PrefabFolderPath"/>; the text "Pool" adds more.</summary>
    public List<string> PoolItemPrefabNames = [];
    public string PrefabFolderPath = "";

    protected override void Created()
    {
        foreach (string name in (string[])[.. PoolItemPrefabNames, .. ReadPrefabsFromText()])
            if (name.Length > 0 && Resources.Load<SceneObject>(PrefabFolderPath + name) is { } template)
                _templates.Add(template);
        PoolItemPrefabNames = [.. _templates.Select(t => t.Name)];
    }

    /// <summary>The names of the text "Pool", last line first, without empty lines and those that begin with "_".</summary>
    public static List<string> ReadPrefabsFromText()
    {
        if (Resources.Load<TextAsset>(ListPath) is { } list)
            return [.. list.Text.Split('\n').Reverse().Where(line => line.Length > 0 && line[0] != '_')];
        KorvexLog.Warn(LogChannel, "Failed to load the Pools text file.");
        return [];
    }

    public ItemSound? RetrieveSound(string soundType)
    {
        var sound = _itemPool.Find(s => s.Object.Name == soundType) ?? Make(soundType);
        if (sound is null)
            KorvexLog.Log(LogChannel, "SoundSystem: Failed to find pool item when retrieving sound of type: {0}", soundType);
        sound?.SoundAllocated();
        return sound;
    }

    public ItemSound? PlaySound(string soundType, float volume, float fadeTime)
    {
        var sound = RetrieveSound(soundType);
        if (sound is null)
            KorvexLog.Log(LogChannel, "SoundSystem: Failed to find sound component when retrieving sound of type: {0}", soundType);
        sound?.StartSoundFadeIn(fadeTime > 0 ? 0 : volume, volume, fadeTime);
        sound?.PlaySound();
        return sound;
    }

    /// <summary>Destroys all sounds; they are made anew when they are asked for.</summary>
    public void ResetSystem()
    {
        foreach (var sound in _itemPool)
            sound.Object.DestroyNow();
        _itemPool.Clear();
    }

    ItemSound? Make(string soundType)
    {
        if (_templates.Find(t => t.Get<ItemSound>()?.SoundTypeName == soundType) is not { } template)
            return null;
        var made = SceneObject.Instantiate(template, Object);
        made.Name = template.Name;
        var sound = made.Get<ItemSound>()!;
        _itemPool.Add(sound);
        return sound;
    }
}
