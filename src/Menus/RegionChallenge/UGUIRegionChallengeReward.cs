namespace Zephyrine;

/// <summary>One reward: its picture, and how much of it.</summary>
public sealed class UGUIRegionChallengeReward : Component
{
    Label _amount = null!;
    Button _button = null!;
    SceneObject _info = null!;
    SceneObject? _picture;
    RewardData? _reward;

    public static UGUIRegionChallengeReward Create(SceneObject parent, Frame frame)
    {
        var node = Kit.Node(parent, "Reward", frame);
        node.Add(new Shade { Tint = Color.Clear });
        var card = node.Add(
            new UGUIRegionChallengeReward { _amount = Kit.Text(node, "", Frame.Below(34, -2), 28, Kit.Light, name: "Amount") }
        );
        card._button = node.Add(new Button { Clicked = card.Explain, Front = card._amount.Object });
        card._info = Kit.Picture(node, "Question", Frame.At(Frame.TopRight, 10, -8, 30, 30), "Info").Object;
        return card;
    }

    /// <summary>Null leaves its place free.</summary>
    public void SetRewardData(RewardData? reward)
    {
        Object.Active = reward is not null;
        _picture?.Destroy();
        _reward = reward;
        if (reward is null)
            return;
        // Some rewards have no explanation.
        _info.Active = _button.IsInteractable = RewardLook.Explain(reward).Length > 0;
        float side = Object.Area!.Size.X - 8;
        _picture = RewardLook.Show(Object, reward, Frame.At(Frame.Top, 0, 0, side, side));
        _picture.SiblingIndex = 0;
        _amount.Text =
            RewardLook.IsThing(reward.Type) || reward.Type == RewardType.Chest
                ? RewardLook.NameOf(reward)
                : UGUIScreenHelper.GetDefaultFormattedStatString(reward.Value);
    }

    void Explain()
    {
        if (_reward is { } reward)
            WorldInfo.UISystemController?.Tell(
                reward.RewardPeekTitle.Length > 0 ? reward.RewardPeekTitle : RewardLook.TextOf(reward),
                RewardLook.Explain(reward),
                "OK"
            );
    }
}
