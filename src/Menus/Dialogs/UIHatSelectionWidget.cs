/*
 * Gives WornSelectionWidget its answers about hats: which to list, how each is described, and how
 * one is put on the figure. The base class drives it all, from Worn at the start through Tell,
 * ClearNew and TryOn at each choice.
 */
using static Zephyrine.CharacterAttachmentLocation;

namespace Zephyrine;

/// <summary>Chooses the hat of the character that runs.</summary>
public sealed class UIHatSelectionWidget() : WornSelectionWidget("帽子", RewardType.Attachment)
{
    /// <summary>
    /// Union names each hat once and keeps the order: owned 3, 5 and possible 5, 7 give 3, 5, 7.
    /// </summary>
    protected override IEnumerable<int> Choices =>
        Player
            .CharacterAttachments.Select(a => a.AttachmentId)
            .Union(AttachmentManager.SharedInstance.GetPossibleCharacterAttachments(Head, Wearer));
    protected override int Worn =>
        Player.GetActiveCharacter()?.GetCurrentAttachmentId(Head) is { } hat && Player.IsAttachmentAvailable(hat) ? hat : None;

    /// <summary>
    /// Null, for an id without data, keeps the hat out of the list. Way stays null for an owned
    /// hat, and only then can the choice be confirmed.
    /// </summary>
    protected override Item? Tell(int id) =>
        id == None ? new("没有帽子可穿戴", "点击下面的帽子即可戴上帽子", "", false)
        : AttachmentManager.GetCharacterAttachmentData(id) is { } hat
            ? new(
                hat.DisplayName,
                hat.PowerDescription,
                hat.BuildPortraitURL(),
                Player.IsNewAttachment(id),
                Player.IsAttachmentAvailable(id) ? null : WayToHat(id)
            )
        : null;

    string WayToHat(int id) =>
        CollectablesManager.Categories.Find(c => c.IsActiveCategory && c.AttachmentId == id) is { } category
            ? $"集齐“{category.DisplayName}”就能得到"
            : WayTo(id);

    protected override int NextOwned(int id) =>
        Player.GetPrevOrNextAvailableCharacterAttachmentID(id, Head, Wearer, 1, out _, out _, out _, out _);

    protected override void ClearNew(int id) => Player.ClearNewAttachment(id);

    /// <summary>
    /// The id has been through Resolve, so for none the character's own hat arrives here, if it has
    /// one.
    /// </summary>
    protected override void TryOn(Mannequin figure, int id) => figure.Wear(hat: id);

    /// <summary>Without a hat the character's own comes back.</summary>
    protected override int Resolve(int id) =>
        id != None
            ? id
            : CharacterManager.GetCharacterDataByCharacterId(Wearer)?.PersonalAttachments.Find(a => a.AttachLocation == Head)?.AttachmentId
                ?? None;
}
