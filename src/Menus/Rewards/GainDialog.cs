namespace Zephyrine;

/// <summary>Shows what the player has just got, or what waits for him, thing by thing.</summary>
public sealed class GainDialog : UIDialogWidget
{
    const float IconSize = 92;

    sealed class Gain : UIDialogConfiguration
    {
        public required List<RewardData> Rewards;

        public override void Open(IDialogs ui) => Open<GainDialog>(ui);
    }

    /// <summary>Money flies only when no dialog is open any more. Until then nobody would know that he has got it, unless there is a purse in it.</summary>
    public static bool IsMoneyUnseen =>
        WorldInfo.UISystemController?.ActiveDialog is Dialog dialog && dialog.Object.Below<UICurrencyWidget>() is null;

    public static void Tell(List<RewardData> rewards, string title = "恭喜!", string? text = null) =>
        WorldInfo.UISystemController?.ShowDialog(
            new Gain
            {
                Rewards = rewards,
                TitleText = title,
                Messages = text is null ? [] : [text],
                CenterButtonText = "好的",
                AndroidBackButtonDialogChoice = DialogChoice.CenterButton,
            }
        );

    protected override void AddContent(SceneObject card, float width)
    {
        if (Request is not Gain gain)
            return;
        foreach (var reward in gain.Rewards)
        {
            var row = Kit.Picture(card, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, 104), "Gain").Object;
            RewardLook.Show(row, reward, Frame.At(Frame.Left, 14, 0, IconSize, IconSize));
            // Money in place of what the player had already or cannot get, the hat for a complete set, and tokens need a word.
            string note = reward
                is { ExtraDataType: not RewardType.None }
                    or { AwardedFor: RewardData.Reason.CollectableCategoryComplete }
                    or { AwardedFor: RewardData.Reason.Free, Type: RewardType.Coins }
                ? reward.Note
                : RewardRow.GoalOf(reward);
            bool isExplained = note.Length > 0;
            Kit.Text(row, RewardLook.TextOf(reward), Frame.Fill(IconSize + 30, isExplained ? 42 : 8, 20, 8), 36, Kit.Light, Frame.Left);
            if (isExplained)
                Kit.Text(row, note, Frame.Fill(IconSize + 30, 12, 20, 60), 25, Kit.Pale, Frame.Left, "Note");
        }
    }
}
