namespace Zephyrine;

/// <summary>One reward: its picture, and how much of it. Pressed, it tells more.</summary>
public static class UGUIRegionChallengeReward
{
    /// <param name="isFlat">There is no room below the picture: the amount stands beside it, and the reward grows as wide as both.</param>
    public static SceneObject Create(SceneObject parent, Frame frame, RewardData reward, bool isFlat = false)
    {
        const float MostText = 120,
            Gap = 6,
            End = 14;
        var node = Kit.Node(parent, "Reward", frame);
        node.Add(new Shade { Tint = Color.Clear });
        float side = isFlat ? frame.Growth.Y : frame.Growth.X - 8;
        RewardLook.Show(node, reward, Frame.At(isFlat ? Frame.Left : Frame.Top, 0, 0, side, side));
        string text =
            RewardLook.IsThing(reward.Type) || reward.Type == RewardType.Chest
                ? RewardLook.NameOf(reward)
                : UGUIScreenHelper.GetDefaultFormattedStatString(reward.Value);
        var amount = isFlat
            ? Kit.Text(node, text, Frame.At(Frame.Left, side + Gap, 0, MostText, 46), 34, Kit.Light, Frame.Left, "Amount")
            : Kit.Text(node, text, Frame.Below(34, -2), 28, Kit.Light, name: "Amount");
        if (isFlat)
            node.Area!.Size = new(side + Gap + MathF.Min(MostText, amount.NaturalWidth) + End, side);
        // Some rewards have no explanation.
        if (RewardLook.Explain(reward).Length == 0)
            return node;
        node.Add(new Button { Clicked = () => Explain(reward), Front = amount.Object });
        Kit.Picture(node, "Question", Frame.At(Frame.TopRight, 10, -8, 30, 30), "Info");
        return node;
    }

    static void Explain(RewardData reward) =>
        WorldInfo.UISystemController?.Tell(
            reward.RewardPeekTitle.Length > 0 ? reward.RewardPeekTitle : RewardLook.TextOf(reward),
            RewardLook.Explain(reward),
            "OK"
        );
}
