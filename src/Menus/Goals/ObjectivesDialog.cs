/*
 * Tell marks the introduction as seen, then asks the UI controller to show an Introduction, whose
 * Open names this class as the widget; AddContent fills the card with the player's plate and his
 * goals.
 */
namespace Zephyrine;

/// <summary>Introduces the player's objectives, as soon as he has some.</summary>
public sealed class ObjectivesDialog : UIDialogWidget
{
    sealed class Introduction : UIDialogConfiguration
    {
        public override void Open(IDialogs ui) => Open<ObjectivesDialog>(ui);
    }

    const float PlateHeight = 96;

    static PlayerStats Player => GameProfile.GetActiveUserData();

    public static void Tell()
    {
        GameProfile.SharedInstance.ProfileData.HasSeenFTUEObjectivePopupInPostGame = true;
        ZPPersistentData.Instance.SetDelayedSerialize();
        WorldInfo.UISystemController?.ShowDialog(
            new Introduction
            {
                TitleText = "等级任务",
                Messages = ["完成等级任务就能升级，得分也涨得更快。"],
                CenterButtonText = "好的",
                AndroidBackButtonDialogChoice = DialogChoice.CenterButton,
            }
        );
    }

    protected override void AddContent(SceneObject card, float width)
    {
        PlayerPlate.Create(card, Frame.At(Frame.Top, 0, 0, width, PlateHeight), isButton: false).Refresh("您");
        // Without active objectives only the player's plate appears. Show gets no skip action
        // here, so the cards offer no exchange.
        foreach (var objective in Player.objectivesActive)
            GoalCard.Create(card, width).Show(objective);
    }
}
