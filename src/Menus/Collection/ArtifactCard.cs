namespace Zephyrine;

/// <summary>One collectable: a silhouette until it is found; each find can be sold once.</summary>
public sealed class ArtifactCard : Component
{
    const float Height = 168;

    CollectableData _thing = null!;
    SceneObject _look = null!;
    DeedButton _sell = null!;
    Sprite? _picture;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    CollectableFoundData? Found => Player.GetCollectableFoundData(_thing.Id);

    public static ArtifactCard Create(SceneObject parent, CollectableData thing, float width)
    {
        var node = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, width, Height), $"Artifact {thing.Id}").Object;
        var card = node.Add(
            new ArtifactCard
            {
                _thing = thing,
                _look = Kit.Node(node, "Look", Frame.Fill()),
                _sell = DeedButton.Create(node, Frame.At(Frame.Right, -20, -16, 150, 74), 32, "Sell"),
            }
        );
        card.Refresh();
        return card;
    }

    /// <param name="pictures">Null when they cannot be had now.</param>
    public void ShowPicture(SpriteAtlas? pictures)
    {
        _picture = pictures?.Find(_thing.IconName) ?? Kit.Sprite("Question");
        Refresh();
    }

    /// <summary>Another copy of the save may bring finds, and know of sold ones.</summary>
    public void Refresh()
    {
        var found = Found;
        if (found is not null)
            found.FoundState = CollectableFoundData.CollectableFoundState.CollectFound_FoundAndViewed;
        int unsold = found is not null && _thing.HasReward ? found.NumFound - found.NumRewarded : 0;
        _look.Show((_picture, found is not null, unsold), Draw);
        _sell.Object.Active = unsold > 0;
        if (unsold > 0)
            _sell.Offer(
                "Button_Orange",
                UGUIScreenHelper.GetDefaultFormattedStatString(_thing.RewardAmount),
                Sell,
                _thing.RewardType == CollectableRewardType.Gems ? "Icon_Gem" : "Icon_Coin"
            );
    }

    void Draw(SceneObject card, (Sprite? Picture, bool IsFound, int Unsold) told)
    {
        float room = Object.Area!.Frame.Growth.X - 166 - 186;
        var tint = told.IsFound ? Color.White : Color.Black.Fade(0.43f);
        Kit.Node(card, "Picture", Frame.At(Frame.Left, 20, 2, 128, 128))
            .Add(
                new Picture
                {
                    Sprite = told.Picture,
                    KeepsAspect = true,
                    CatchesTouches = false,
                }
            )
            .Tint = tint;
        var (title, text) = told.IsFound ? (_thing.Title ?? "", _thing.Description ?? "") : ("尚未找到", "打开路上的宝箱找找看");
        var look = told.IsFound ? Kit.Gold : Kit.Pale;
        Kit.Text(card, title, Frame.At(Frame.TopLeft, 166, -22, room, 46), 36, look, Frame.Left, "Title");
        Kit.Text(card, text, Frame.At(Frame.TopLeft, 166, -72, room, 76), 26, Kit.Quiet, Frame.TopLeft, "Description", wraps: true);
        if (told.Unsold > 0)
            Kit.Text(card, $"x {told.Unsold}", Frame.At(Frame.TopRight, -20, -18, 150, 36), 30, Kit.Quiet, name: "Count");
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
