namespace Zephyrine;

/// <summary>Tells the player after a run of what he found, of a new rank, an opened chest or a feature that is his from now on.</summary>
public static class GoalNews
{
    public static void Tell(PostGameInfo info)
    {
        if (info.IsTold || WorldInfo.UISystemController is not { } ui) return;
        info.IsTold = true;
        foreach (var find in info.ItemsFound) Say(find.Title, CollectablesManager.GetCollectable(find.Value) is { Title: { } name } && find.Type == RewardType.Artifact ? name : "", find.Note);
        if (info.ObjectiveRewards.Find(r => r.AwardedFor == RewardData.Reason.Level) is { } rank)
            Say(rank.Title, rank.Note, rank.Type == RewardType.Power ? rank.SubNote : Describe(rank));
        // What challenges paid stands beside them.
        if (info.NewChallengeRewards.FindAll(r => r.Note.Length == 0) is { Count: > 0 } chest) Say("每日挑战!", [.. chest.Select(Describe)]);
        if (FTUEManager.GetFTUEDataForModule(FTUEManager.ActiveFTUEModuleTrigger) is { PrimaryText: { Length: > 0 } text }) Say("新功能!", text);

        void Say(string title, params string[] lines) => ui.ShowDialog(new() { TitleText = title, Messages = [.. lines], CenterButtonText = "好的" }, rightNow: false);
    }

    static string Describe(RewardData reward) => $"{reward.Value} {ZPGlobals.GetZhtFromRewardType(reward.Type)}";
}
