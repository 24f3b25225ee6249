/*
 * Builds the row for one reward: its look, its name and, below that, either a progress bar or a
 * note. Create asks ProgressOf which of the two it shall be, and null leads to the note.
 */
namespace Zephyrine;

/// <summary>One reward with what it was earned for, and how far the player is with what it belongs to.</summary>
public static class RewardRow
{
    public const float Height = 132;

    public static SceneObject Create(SceneObject parent, RewardData reward, float width)
    {
        var row = Kit.Picture(parent, "Card_Wood", Frame.At(Frame.Top, 0, 0, width, Height), "Row").Object;
        RewardLook.Show(row, reward, Frame.At(Frame.Left, 16, 0, 100, 100));
        // The texts start at 132, right of the icon, and end 24 before the edge: a width of 656
        // leaves 500.
        float room = width - 156;
        Kit.Text(row, RewardLook.TextOf(reward), Frame.At(Frame.TopLeft, 132, -14, room, 46), 36, Kit.Gold, Frame.Left, "Name");
        if (ProgressOf(reward) is var (count, whole))
        {
            var bar = Kit.Bar(row, "Bar_Gold", Frame.At(Frame.BottomLeft, 132, 18, room, 40));
            // The cast keeps the fraction: 3 of 4 gives 0.75, where whole numbers would give 0.
            bar.SetQuietly((float)count / whole);
            Kit.Text(bar.Object, count >= whole ? "收集完成" : $"{count}/{whole}", Frame.Fill(8, 2, 8, 4), 26, Kit.Light, name: "Count");
            return row;
        }
        // The first text that is not empty wins, in this order, with Title as the last resort.
        string note = Array.Find([reward.Note, reward.RewardPeekSummary, reward.RewardPeekTitle, reward.SubNote], text => text.Length > 0) ?? reward.Title;
        Kit.Text(row, note.Trim().ReplaceLineEndings(" "), Frame.At(Frame.BottomLeft, 132, 14, room, 58), 25, Kit.Pale, Frame.Left, "Note").Wraps = true;
        return row;
    }

    /// <summary>
    /// Null means that there is nothing to count, which includes characters without a token price
    /// above zero. Counts stop at the goal: 60 tokens for a price of 50 give 50 of 50, so the bar
    /// is full and not beyond.
    /// </summary>
    static (int Count, int Whole)? ProgressOf(RewardData reward)
    {
        var player = GameProfile.GetActiveUserData();
        return reward.Type switch
        {
            RewardType.TokenCharacter when CharacterManager.GetCharacterDataByCharacterId(reward.SubValue)?.Price is { CostType: CostType.Token, Cost: > 0 and var cost } => (Math.Min(player.GetTokensForCharacter(reward.SubValue), cost), cost),
            RewardType.Totem => (Math.Min(player.TotalTotemsCollectedInaDay, DailyCollectablesManager.TotemsForDay), DailyCollectablesManager.TotemsForDay),
            _ => null,
        };
    }
}
