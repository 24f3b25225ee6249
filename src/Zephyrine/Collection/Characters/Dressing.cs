/*
 * Equips a pet or hat along one path: refuse a negative id or a player without an active
 * character, clear the item's new mark, fill the character's slot, then let Show pass the change
 * on.
 */
using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine;

/// <summary>Puts what the player won on the character that runs.</summary>
public static class Dressing
{
    public static void EquipPet(this PlayerStats player, int petId)
    {
        if (!CanEquip(petId, "Trying to equip invalid pet") || player.GetActiveCharacter() is not { } character) return;
        player.ClearNewPet(petId);
        character.SetCurrentPet(Root, petId);
        Show();
    }

    public static void EquipAttachment(this PlayerStats player, int attachmentId)
    {
        if (!CanEquip(attachmentId, "Trying to equip invalid hat") || player.GetActiveCharacter() is not { } character) return;
        player.ClearNewAttachment(attachmentId);
        // Hair shows below a hat only when the hat leaves room for it.
        if (AttachmentManager.GetCharacterAttachmentData(attachmentId) is { } hat)
        {
            // With room for hair, the slot is filled again, since an earlier hat may have emptied
            // it.
            if (!hat.CanOverlapDefault) character.RemoveCurrentAttachment(Hair);
            else if (player.GetActiveCharacterData()?.HairAttachment is { } hair) character.SetCurrentAttachment(Hair, hair.AttachmentId);
        }
        character.SetCurrentAttachment(Head, attachmentId);
        Show();
    }

    /// <summary>
    /// Tests only the sign, so 0 passes and -1 fails; callers stop on the returned value, not on
    /// the assertion.
    /// </summary>
    static bool CanEquip(int id, string complaint)
    {
        KorvexAssert.Resource(id >= 0, complaint, KorvexAssert.Type.Always);
        return id >= 0;
    }

    /// <summary>
    /// Comes after the slots are set; without a RunnerGame only the stage step is skipped.
    /// </summary>
    static void Show()
    {
        AttachmentManager.SharedInstance.SyncActiveAttachments();
        PetManager.SharedInstance.SyncActivePets();
        ZPWorldInfo.RunnerGame?.Stage.ChangeRunner(CharacterManager.ActiveCharacterData);
        ZPPersistentData.Instance.SetPendingSerialize();
    }
}
