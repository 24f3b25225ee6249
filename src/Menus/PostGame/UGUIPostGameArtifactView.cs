namespace Zephyrine;

/// <summary>No panel of its own: a chest with all that the run has earned, and the next panel once it is emptied.</summary>
public sealed class UGUIPostGameArtifactView : UGUIPostGameView
{
    public override void Appear(Direction from)
    {
        // If the player runs again while the panel before this one leaves, the chest would come among what that run brings.
        if (ZPWorldInfo.RunnerGame is { IsUnderWay: true })
            return;
        Object.Active = true;
        var info = PostGameInfo.Last;
        var rewards = GetRewards(info);
        UGUIRewardDialogWidget.Open(
            rewards.Count > info.GlobalChallengeRewards.Count ? "任务奖励!" : "Global Challenge Reward!",
            rewards,
            () =>
            {
                // The player has seen what was in the chest. The last purse to ask comes first.
                Page.QuickAccessBar!.Gems.Reveal();
                Page.QuickAccessBar.Coins.Reveal();
                Disappear(Direction.Immediate);
            },
            ChestManager.GetChestContainerType(ChestManager.GetInGameChestBasedOnLevel())
        );
    }

    /// <summary>Taps do not lead on: only the emptied chest does.</summary>
    public override bool Hurry() => true;

    public static List<RewardData> GetRewards(PostGameInfo info) =>
        [
            .. info.ItemsFound,
            .. info.ObjectiveRewards,
            .. info.ChallengeRewards,
            .. info.NewChallengeRewards,
            .. info.MissionRewards,
            .. info.OfferWallRewards,
            .. info.GlobalChallengeRewards,
        ];
}
