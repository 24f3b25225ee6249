namespace Zephyrine;

/// <summary>Knows all hats and other things that characters wear.</summary>
public static class AttachmentManager
{
    static readonly PerGame<List<CharacterAttachmentData>> _all = new(() => [new()]);

    /// <summary>The first one stands for none.</summary>
    public static List<CharacterAttachmentData> Attachments => _all.Value;

    /// <summary>Also one that only the given character has.</summary>
    public static CharacterAttachmentData? GetCharacterAttachmentData(int id, int characterId = -1) =>
        Attachments.Find(a => a.AttachmentId == id) ?? CharacterManager.GetCharacterDataByCharacterId(characterId)?.PersonalAttachments.Find(a => a.AttachmentId == id);
}
