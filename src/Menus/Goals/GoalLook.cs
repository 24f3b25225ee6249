namespace Zephyrine;

/// <summary>All that is seen of a goal.</summary>
/// <param name="Share">Of the way to it.</param>
/// <param name="HasBar">Whether a bar shows that share.</param>
/// <param name="IsBarred">The present run cannot bring it closer.</param>
/// <param name="Prize">The icon of what it pays; empty for nothing.</param>
/// <param name="Keys">Those that a mission pays beside that.</param>
/// <param name="IsTicked">It is done. Missions show that only once they have paid.</param>
public readonly record struct GoalLook(
    string Icon,
    string Title,
    string Text,
    float Share,
    bool HasBar,
    string Progress,
    bool IsBarred,
    string Prize,
    string Amount,
    int Keys,
    bool IsTicked
)
{
    /// <param name="inPlay">Counts what the present run has done.</param>
    public static GoalLook Of(ObjectiveProtoData goal, bool inPlay)
    {
        bool isDone = inPlay ? GoalCard.IsReached(goal) : goal.IsComplete,
            hasBar = GoalTexts.ShouldDisplayProgressBar(goal, inPlay, out float share);
        string text = isDone ? goal.DescriptionEarned : goal.DescriptionPreEarned,
            progress = GoalTexts.GetGoalDescription(goal, inPlay);
        // Most goals of a single run say so themselves.
        if (progress.StartsWith("单局") && text.Contains("单局"))
            progress = "";
        var reward = goal.ObjectiveRewardData;
        bool hasPrize = reward.Type > RewardType.None;
        var mission = goal as MissionData;
        bool isTicked = mission?.Awarded ?? isDone;
        int keys = 0;
        if (mission is not null)
        {
            bool paysKeys = reward.Type == RewardType.MissionKey;
            keys = isTicked ? 0 : mission.KeyRewardCount + (paysKeys ? reward.Value : 0);
            // A mission that has paid shows nothing but its mark.
            hasPrize &= !paysKeys && !isTicked;
        }
        return new(
            GoalKinds.Of(goal).Icon,
            goal.Title,
            text,
            Math.Clamp(share, 0, 1),
            hasBar,
            progress,
            inPlay && !isDone && !GoalManager.CanStatChange(goal),
            hasPrize ? IconOf(reward) : "",
            hasPrize ? AmountOf(reward) : "",
            keys,
            isTicked
        );
    }

    /// <summary>Money is one small coin or gem, not a heap of its size.</summary>
    static string IconOf(RewardData reward) =>
        reward.Type is RewardType.Coins or RewardType.Gems ? RewardLook.Of(reward.Type).Icon : RewardLook.IconOf(reward);

    static string AmountOf(RewardData reward) =>
        reward.Value < 1 || RewardLook.IsThing(reward.Type) ? ""
        : reward.Type == RewardType.ScoreMultiplier ? "+" + reward.Value
        : $"{reward.Value:#,0}";
}
