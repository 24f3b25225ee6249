namespace Zephyrine;

/// <summary>One reward: its picture, and how much of it. Pressed, it tells more.</summary>
public static class UGUIRegionChallengeReward
{
    public static void Create(SceneObject parent, Frame frame, RewardData reward)
    {
        var node = Kit.Node(parent, "Reward", frame);
        node.Add(new Shade { Tint = Color.Clear });
        float side = frame.Growth.X - 8;
        RewardLook.Show(node, reward, Frame.At(Frame.Top, 0, 0, side, side));
        string text =
            RewardLook.IsThing(reward.Type) || reward.Type == RewardType.Chest
                ? RewardLook.NameOf(reward)
                : UGUIScreenHelper.GetDefaultFormattedStatString(reward.Value);
        var amount = Kit.Text(node, text, Frame.Below(34, -2), 28, Kit.Light, name: "Amount").Object;
        // Some rewards have no explanation.
        if (RewardLook.Explain(reward).Length == 0)
            return;
        node.Add(new Button { Clicked = () => Explain(reward), Front = amount });
        Kit.Picture(node, "Question", Frame.At(Frame.TopRight, 10, -8, 30, 30), "Info");
    }

    static void Explain(RewardData reward) =>
        WorldInfo.UISystemController?.Tell(
            reward.RewardPeekTitle.Length > 0 ? reward.RewardPeekTitle : RewardLook.TextOf(reward),
            RewardLook.Explain(reward),
            "OK"
        );
}
