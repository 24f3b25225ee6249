using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine;

/// <summary>Chooses the character that runs, and dresses it in hats and pets.</summary>
public static class Dressing
{
    /// <summary>Lets a character or outfit that the player owns run. If it is not loaded, it takes over as soon as it is.</summary>
    public static void ChooseCharacter(this PlayerStats player, int characterId)
    {
        if (!player.IsCharacterPurchased(characterId))
            return;
        player.activePlayerCharacter = characterId;
        CharacterManager.SharedInstance.LoadRequiredCharacters(characterId, inUnloadOthers: false);
        Show();
    }

    public static void EquipPet(this PlayerStats player, int petId)
    {
        if (!CanEquip(petId, "Trying to equip invalid pet") || player.GetActiveCharacter() is not { } character)
            return;
        player.ClearNewPet(petId);
        character.SetCurrentPet(Root, petId);
        Show();
    }

    public static void EquipAttachment(this PlayerStats player, int attachmentId)
    {
        if (!CanEquip(attachmentId, "Trying to equip invalid hat") || player.GetActiveCharacter() is not { } character)
            return;
        player.ClearNewAttachment(attachmentId);
        // Hair shows below a hat only when the hat leaves room for it.
        if (AttachmentManager.GetCharacterAttachmentData(attachmentId) is { } hat)
        {
            if (!hat.CanOverlapDefault)
                character.RemoveCurrentAttachment(Hair);
            else if (player.GetActiveCharacterData()?.HairAttachment is { } hair)
                character.SetCurrentAttachment(Hair, hair.AttachmentId);
        }
        character.SetCurrentAttachment(Head, attachmentId);
        Show();
    }

    public static void TakeOffPet(this PlayerStats player)
    {
        player.GetActiveCharacter()?.RemoveCurrentPet(Root);
        Show();
    }

    /// <summary>Puts the hat away; the hair that it hid shows again.</summary>
    public static void TakeOffAttachment(this PlayerStats player)
    {
        if (player.GetActiveCharacter() is not { } character)
            return;
        character.RemoveCurrentAttachment(Head);
        if (player.GetActiveCharacterData()?.HairAttachment is { } hair)
            character.SetCurrentAttachment(Hair, hair.AttachmentId);
        Show();
    }

    static bool CanEquip(int id, string complaint)
    {
        KorvexAssert.Resource(id >= 0, complaint, KorvexAssert.Type.Always);
        return id >= 0;
    }

    static void Show()
    {
        AttachmentManager.SharedInstance.SyncActiveAttachments();
        PetManager.SharedInstance.SyncActivePets();
        // Between a fall and a revival the player may win and wear something: the run goes on as it is, and the next one shows it.
        if (CharacterManager.ActiveCharacterData is { IsLoaded: true } character && WorldInfo.TheRun is { IsGameActive: false } game)
            game.ChangeRunner(character);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
