namespace Zephyrine;

/// <summary>What several screens tell about a character.</summary>
public static class UICharacterHelper
{
    /// <summary>As a prize, an outfit is named first and then who wears it; empty for a character that nobody knows.</summary>
    /// <param name="inSingleName">Names the outfit alone.</param>
    /// <param name="inNewLineForOutfit">Otherwise both names stand on one line.</param>
    public static string GetRewardName(int inCharacterId, bool inSingleName = false, bool inNewLineForOutfit = true) =>
        CharacterManager.GetCharacterDataByCharacterId(inCharacterId)?.BundleInfo is not { } info ? ""
        : info.CostumeName.Length == 0 ? info.DisplayName
        : inSingleName ? info.CostumeName
        : info.CostumeName + (inNewLineForOutfit ? '\n' : ' ') + info.DisplayName;

    /// <summary>The character can wear a hat that the player has, or that he can get for a collection.</summary>
    public static bool CanShowHatButton(int inCharacterId) =>
        GameProfile.GetActiveUserData().IsAnyAttachmentAvailable(CharacterAttachmentLocation.Head, inCharacterId)
        || AttachmentManager
            .SharedInstance.GetPossibleCharacterAttachments(CharacterAttachmentLocation.Head, inCharacterId)
            .Exists(hat => CollectablesManager.AttachmentUnlockIsAvailable(hat, inCharacterId));
}
