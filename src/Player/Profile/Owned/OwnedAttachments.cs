namespace Zephyrine;

/// <summary>The hats and other things to wear that the player owns. Some come with a character, and only that one can wear them.</summary>
public static class OwnedAttachments
{
    const int None = CharacterAttachmentData.InvalidId;

    public static void UnlockAttachment(this PlayerStats player, int attachmentId)
    {
        if (player.Find(attachmentId) is not null)
            return;
        if (AttachmentManager.GetCharacterAttachmentData(attachmentId) is null)
        {
            KorvexLog.Warn(
                PlayerStats.LogChannel,
                "Cannot unlock attachment with ID {0}.  There is no AttachmentBundleConfigData",
                attachmentId
            );
            return;
        }
        player.CharacterAttachments.Add(new() { AttachmentId = attachmentId });
        GoalManager.UpdateStatValueByType(ObjectiveType.NumHats);
        Reports.Send("UnlockedAttachment", ("Attachment", attachmentId.ToString()));
    }

    /// <summary>Whether the player owns it, or it comes with the character.</summary>
    public static bool IsAttachmentAvailable(this PlayerStats player, int attachmentId, int inCharacterId = None) =>
        player.Find(attachmentId) is not null
        || CharacterManager.GetCharacterDataByCharacterId(inCharacterId)?.IsPersonalAttachment(attachmentId) == true;

    public static bool IsAttachmentPersonal(int attachmentId, CharacterAttachmentLocation location, int characterId) =>
        Personal(characterId, location).Any(a => a.AttachmentId == attachmentId);

    /// <summary>Whether the character has anything to wear at a place.</summary>
    public static bool IsAnyAttachmentAvailable(this PlayerStats player, CharacterAttachmentLocation location, int characterId) =>
        player
            .CharacterAttachments.Select(o => AttachmentManager.GetCharacterAttachmentData(o.AttachmentId))
            .OfType<CharacterAttachmentData>()
            .Any(a => a.AttachmentId != None && a.AttachLocation == location && a.IsValidCharacter(characterId))
        || Personal(characterId, location).Any(a => a.AttachmentId != None && a.IsValidCharacter(characterId));

    /// <summary>All that a character can wear at a place, in the order of the menus.</summary>
    public static List<int> GetAvailableAttachmentList(
        this PlayerStats player,
        CharacterAttachmentLocation location,
        int characterId,
        bool inAddPersonal = false,
        bool inAddInvalidId = false
    )
    {
        List<int> ids = inAddInvalidId ? [None] : [];
        if (inAddPersonal)
            ids.AddRange(Personal(characterId, location).Select(a => a.AttachmentId));
        foreach (var owned in player.CharacterAttachments)
            if (
                AttachmentManager.GetCharacterAttachmentData(owned.AttachmentId) is { } attachment
                && attachment.AttachLocation == location
                && AttachmentManager.IsAttachmentValidForCharacter(owned.AttachmentId, characterId)
            )
                ids.Add(owned.AttachmentId);
        return [.. ids.Distinct()];
    }

    /// <summary>
    /// The attachment some steps after another in that list, which is a ring; -1 when the character cannot wear the other.
    /// </summary>
    public static int GetPrevOrNextAvailableCharacterAttachmentID(
        this PlayerStats player,
        int attachmentId,
        CharacterAttachmentLocation location,
        int characterId,
        int direction,
        out bool isPersonal,
        out int oldIndex,
        out int newIndex,
        out int count
    )
    {
        var ids = player.GetAvailableAttachmentList(location, characterId, inAddPersonal: true, inAddInvalidId: true);
        (isPersonal, oldIndex, newIndex, count) = (false, ids.IndexOf(attachmentId), -1, ids.Count);
        if (oldIndex < 0)
            return None;
        newIndex = oldIndex + direction < 0 ? count - 1 : (oldIndex + direction) % count;
        isPersonal = IsAttachmentPersonal(ids[newIndex], location, characterId);
        return ids[newIndex];
    }

    /// <summary>
    /// The number of attachments that the player owns, with those that come with one character or, without an id, with all of his.
    /// </summary>
    public static int GetNumAttachmentsUnlocked(this PlayerStats player, int characterId = None) =>
        player.CharacterAttachments.Count(a => a.AttachmentId >= 0)
        + (
            characterId == None
                ? player.Characters.Sum(c =>
                    GetNumPersonalAttachmentsUnlocked(CharacterManager.GetCharacterDataByCharacterId(c.CharacterId))
                )
                : GetNumPersonalAttachmentsUnlocked(CharacterManager.GetCharacterDataByCharacterId(characterId))
        );

    /// <summary>Hair is not counted.</summary>
    public static int GetNumPersonalAttachmentsUnlocked(CharacterData? character) =>
        character?.PersonalAttachments.Count(a => a.AttachmentId >= 0 && a.AttachmentId != character.HairAttachment?.AttachmentId) ?? 0;

    // Those that the player has not looked at yet

    public static int GetBadgeCountForAttachments(this PlayerStats player) =>
        player.CharacterAttachments.Count(a =>
            a is { AttachmentId: not None, NewAttachment: true } && AttachmentManager.GetCharacterAttachmentData(a.AttachmentId) is not null
        );

    public static bool IsNewAttachment(this PlayerStats player, int attachmentId) => player.Find(attachmentId) is { NewAttachment: true };

    public static void ClearNewAttachment(this PlayerStats player, int attachmentId)
    {
        if (player.Find(attachmentId) is { } owned)
            owned.NewAttachment = false;
    }

    static AvailableCharacterAttachment? Find(this PlayerStats player, int id) =>
        player.CharacterAttachments.Find(a => a.AttachmentId == id);

    static IEnumerable<CharacterAttachmentData> Personal(int characterId, CharacterAttachmentLocation location) =>
        CharacterManager.GetCharacterDataByCharacterId(characterId)?.PersonalAttachments.Where(a => a.AttachLocation == location) ?? [];
}
