namespace Zephyrine;

/// <summary>Texts for a goal's progress, and for its condition.</summary>
public static class GoalTexts
{
    static readonly string[] _conditions = ["", ",无须花费金币", ",无须技能加成", ",没有被绊倒过", ",无须复活"];

    /// <summary>A goal for a single run has no progress between runs.</summary>
    static bool CanDisplayStatChange(ObjectiveProtoData goal, bool inPlay) =>
        goal.IsComplete || (inPlay ? GoalManager.CanStatChange(goal) : goal.TimeType != ObjectiveTimeType.PerRun);

    static int GetShownValue(ObjectiveProtoData goal, bool inPlay) =>
        inPlay && GoalManager.CanStatChange(goal) ? Math.Max(goal.InGameStatValue, goal.EarnedStatValue) : goal.EarnedStatValue;

    /// <summary>Whether the goal has progress to show, and its share, up to 1.</summary>
    public static bool ShouldDisplayProgressBar(ObjectiveProtoData goal, bool inPlay, out float ratio)
    {
        bool shows = CanDisplayStatChange(goal, inPlay);
        ratio = shows && goal.StatValue > 0 ? (float)GetShownValue(goal, inPlay) / goal.StatValue : 0;
        return shows;
    }

    /// <summary>An amount with the words for what the goal counts.</summary>
    public static string Describe(ObjectiveProtoData goal, int value) => $"{value:#,##0} {GoalKinds.SuffixOf(goal)}".TrimEnd();

    public static string GetGoalDescription(ObjectiveProtoData goal, bool inPlay)
    {
        bool isBarred = inPlay && !GoalManager.CanStatChange(goal);
        if (CanDisplayStatChange(goal, inPlay) || isBarred && goal.EarnedStatValue > 0)
            return $"{GetShownValue(goal, inPlay):#,##0}/{goal.StatValue:#,##0} {GoalKinds.SuffixOf(goal)}".TrimEnd();
        return isBarred ? "此局未完成" : "单局内" + _conditions[(int)goal.FilterType];
    }
}
