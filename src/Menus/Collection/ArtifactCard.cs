namespace Zephyrine;

/// <summary>One collectable: a silhouette until it is found; each find can be sold once.</summary>
public sealed class ArtifactCard : Component
{
    const float Height = 168;

    CollectableData _thing = null!;
    Picture _picture = null!;
    DeedButton _sell = null!;
    Label _title = null!,
        _text = null!,
        _count = null!;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    CollectableFoundData? Found => Player.GetCollectableFoundData(_thing.Id);

    public static ArtifactCard Create(SceneObject parent, CollectableData thing, float width)
    {
        var node = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, width, Height), $"Artifact {thing.Id}").Object;
        float room = width - 166 - 186;
        var card = node.Add(
            new ArtifactCard
            {
                _thing = thing,
                _picture = Kit.Node(node, "Picture", Frame.At(Frame.Left, 20, 2, 128, 128))
                    .Add(new Picture { KeepsAspect = true, CatchesTouches = false }),
                _title = Kit.Text(node, "", Frame.At(Frame.TopLeft, 166, -22, room, 46), 36, Kit.Pale, Frame.Left, "Title"),
                _text = Kit.Text(node, "", Frame.At(Frame.TopLeft, 166, -72, room, 76), 26, Kit.Quiet, Frame.TopLeft, "Description"),
                _sell = DeedButton.Create(node, Frame.At(Frame.Right, -20, -16, 150, 74), 32, "Sell"),
                _count = Kit.Text(node, "", Frame.At(Frame.TopRight, -20, -18, 150, 36), 30, Kit.Quiet, name: "Count"),
            }
        );
        card._text.Wraps = true;
        card.Refresh();
        return card;
    }

    /// <param name="pictures">Null when they cannot be had now.</param>
    public void ShowPicture(SpriteAtlas? pictures) => _picture.Sprite = pictures?.Find(_thing.IconName) ?? Kit.Sprite("Question");

    /// <summary>Another copy of the save may bring finds, and know of sold ones.</summary>
    public void Refresh()
    {
        var found = Found;
        if (found is not null)
            found.FoundState = CollectableFoundData.CollectableFoundState.CollectFound_FoundAndViewed;
        _picture.Tint = found is null ? Color.Black.Fade(0.43f) : Color.White;
        _title.Look = found is null ? Kit.Pale : Kit.Gold;
        (_title.Text, _text.Text) = found is null ? ("尚未找到", "打开路上的宝箱找找看") : (_thing.Title ?? "", _thing.Description ?? "");
        int unsold = found is not null && _thing.HasReward ? found.NumFound - found.NumRewarded : 0;
        (_sell.Object.Active, _count.Object.Active) = (unsold > 0, unsold > 0);
        if (unsold <= 0)
            return;
        _count.Text = $"x {unsold}";
        _sell.Offer(
            "Button_Orange",
            UGUIScreenHelper.GetDefaultFormattedStatString(_thing.RewardAmount),
            Sell,
            _thing.RewardType == CollectableRewardType.Gems ? "Icon_Gem" : "Icon_Coin"
        );
    }

    void Sell()
    {
        if (Found is not { } found || found.NumRewarded >= found.NumFound)
            return;
        Player.AwardCurrency(_thing.RewardType, _thing.RewardAmount, "SoldArtifact");
        found.NumRewarded++;
        GoalManager.UpdateStatValueByType(ObjectiveType.SoldArtifacts);
        ZPPersistentData.Instance.SetPendingSerialize();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Reports.Send("RedeemedCollectable", ("id", _thing.Id.ToString()));
        Refresh();
    }
}
