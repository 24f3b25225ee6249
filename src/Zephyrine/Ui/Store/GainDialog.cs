/*
 * Opens a dialog with one row per reward, each with a picture and a line of text. Tell packs the
 * list into a Gain request, and AddContent reads it back from Request when the card is built. The
 * public TextOf and IconOf turn a single reward into words and a picture name without needing the
 * dialog.
 */
namespace Zephyrine;

/// <summary>Shows what the player has just got, thing by thing.</summary>
public sealed class GainDialog : UIDialogWidget
{
    const float RowHeight = 104, IconSize = 92;

    sealed class Gain : UIDialogConfiguration
    {
        public required List<RewardData> Rewards;

        public override void Open(ZPUIManager ui) => Open<GainDialog>(ui);
    }

    /// <summary>
    /// The back button counts as the middle one, so both close the dialog with the same answer.
    /// With no UI controller nothing is shown.
    /// </summary>
    public static void Tell(List<RewardData> rewards) => WorldInfo.UISystemController?.ShowDialog(new Gain
    {
        Rewards = rewards, TitleText = "恭喜!", CenterButtonText = "好的", AndroidBackButtonDialogChoice = DialogChoice.CenterButton,
    });

    protected override void AddContent(SceneObject card, float width)
    {
        if (Request is not Gain gain) return;
        foreach (var reward in gain.Rewards)
        {
            var row = Kit.Picture(card, "Plate_Well", Frame.At(Frame.Top, 0, 0, width, RowHeight), "Gain").Object;
            var place = Frame.At(Frame.Left, 14, 0, IconSize, IconSize);
            // A portrait address wins over the built-in icon, which stands in when there is none.
            if (PortraitOf(reward) is { Length: > 0 } portrait) RemotePicture.Create(row, place, "Icon").Show(portrait);
            else Kit.Picture(row, IconOf(reward), place, "Icon");
            Kit.Text(row, TextOf(reward), Frame.Fill(IconSize + 30, 8, 20, 8), 36, Kit.Light, Frame.Left);
        }
    }

    /// <summary>
    /// The order of the cases matters. A potion with known data gives its title and amount, such as
    /// "x3"; one without falls through to its note. Coins and gems skip the note and show the
    /// amount, so 1500 reads "1,500" before the name of the type.
    /// </summary>
    public static string TextOf(RewardData reward) => reward.Type switch
    {
        RewardType.Potion when PotionsManager.GetPotionSetDataForPotionType((EPotiontype)reward.SubValue) is { } potion => $"{potion._PotionTitle} x{reward.Value}",
        not (RewardType.Coins or RewardType.Gems) when reward.Note.Length > 0 => reward.Note,
        _ => $"{reward.Value:#,##0} {ZPGlobals.GetZhtFromRewardType(reward.Type)}",
    };

    /// <summary>
    /// For these three types Value is an id and not an amount. An id that finds no data gives null,
    /// and the caller falls back to IconOf.
    /// </summary>
    static string? PortraitOf(RewardData reward) => reward.Type switch
    {
        RewardType.Attachment => AttachmentManager.GetCharacterAttachmentData(reward.Value)?.BuildPortraitURL(),
        RewardType.Pet => PetManager.GetCharacterPetData(reward.Value)?.BuildPortraitURL(),
        RewardType.Character => CharacterManager.GetCharacterDataByCharacterId(reward.Value)?.BuildPortraitURL(),
        _ => null,
    };

    public static string IconOf(RewardData reward) => reward.Type switch
    {
        RewardType.Coins => UIUtilities.GetCoinIconFromAmount(reward.Value),
        RewardType.Gems => UIUtilities.GetGemIconFromAmount(reward.Value),
        RewardType.Potion => PotionsManager.GetPotionIconName((EPotiontype)reward.SubValue),
        RewardType.Attachment => "hat",
        RewardType.Pet => "Heart",
        RewardType.Region => "Icon_MapGeneric",
        _ => UIUtilities.FindBasicSpriteForReward(reward.Type, reward.Value),
    };
}
