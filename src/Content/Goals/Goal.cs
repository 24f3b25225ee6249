/*
 * Builds one goal of whichever type a list asks for, so that challenges, missions and objectives
 * fill the same fields in the same way.
 */
namespace Content;

/// <summary>What goals of all lists have in common.</summary>
static class Goal
{
    /// <param name="text">With {0} for the target.</param>
    public static T Of<T>(
        int id,
        int difficulty,
        string title,
        string text,
        ObjectiveType counts,
        ObjectiveTimeType time,
        int target,
        RewardData reward,
        ObjectiveFilterType without = ObjectiveFilterType.None
    )
        where T : ObjectiveProtoData, new()
    {
        // Filled in before the object is made, because both descriptions use it. A literal brace
        // in a list's text would have to be doubled.
        text = string.Format(text, Amounts.Count(target));
        return new()
        {
            ID = id,
            Difficulty = difficulty,
            Title = title,
            DescriptionPreEarned = text,
            DescriptionEarned = "已完成: " + text,
            ObjType = counts,
            TimeType = time,
            FilterType = without,
            StatValue = target,
            ObjectiveRewardData = reward,
        };
    }

    public static RewardData Coins(int count) => new() { Type = RewardType.Coins, Value = count };
}
