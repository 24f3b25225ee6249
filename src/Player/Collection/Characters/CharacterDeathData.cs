namespace Zephyrine;

/// <summary>How a character looks after each kind of death, and the texts for it.</summary>
public sealed class CharacterDeathData : Component
{
    const string DEFAULT_DEATH_IMAGE = "General_Relic";

    public SpriteAtlas? DeathPortraitSpriteAtlas;
    public List<DeathData> DeathDataList = [];

    internal DeathData? Of(DeathTypes type)
    {
        KorvexLog.WarnIf(type == DeathTypes.None, nameof(CharacterDeathData), "DeathType should never be set to None!");
        return DeathDataList.Find(d => d.DeathType == type);
    }

    /// <summary>Null when there is no text for this death.</summary>
    public string? GetRandomMessage(DeathTypes type) =>
        Of(type)?.MessageChoices is { Count: > 0 } messages ? messages[World.Current.Random.Next(messages.Count)] : null;

    public Sprite? GetCharacterSpriteFromSpriteAtlas(DeathTypes type)
    {
        var death = Of(type);
        return (
            death is { UseDefaultAtlas: true } ? Kit.Sprite(death.SpriteName) : DeathPortraitSpriteAtlas.Live()?.Find(death?.SpriteName)
        ) ?? Kit.Sprite(DEFAULT_DEATH_IMAGE);
    }
}

/// <summary>One kind of death.</summary>
public sealed class DeathData
{
    public DeathTypes DeathType = DeathTypes.None;
    public string SpriteName = "";

    /// <summary>The picture belongs to the atlas that all menus share.</summary>
    public bool UseDefaultAtlas;
    public List<string> MessageChoices = [];
}
