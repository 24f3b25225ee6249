/*
 * Shows one collectable as a card with picture, title, text and a button that sells spare finds.
 * Create builds the nodes and draws at once; ShowPicture brings the picture later and draws again.
 * Both go through Refresh, which reads the player's record and hands Draw plain values. Sell
 * changes that record without redrawing, so the card shows the new count at the next Refresh.
 */
namespace Zephyrine;

/// <summary>One collectable: a silhouette until it is found; each find can be sold once.</summary>
public sealed class ArtifactCard(CollectableData thing, SceneObject look, DeedButton sell) : Component
{
    const float Height = 168;

    /// <summary>
    /// Null until ShowPicture is called, so the first drawing has no sprite.
    /// </summary>
    Sprite? _picture;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    /// <summary>
    /// Looked up at each use and not held in a field, since the player's data may be replaced while
    /// the card lives.
    /// </summary>
    CollectableFoundData? Found => Player.GetCollectableFoundData(thing.Id);

    public static ArtifactCard Create(SceneObject parent, CollectableData thing, float width)
    {
        var node = Kit.Picture(parent, "Plate_Parchment", Frame.At(Frame.Top, 0, 0, width, Height), $"Artifact {thing.Id}").Object;
        var look = Kit.Node(node, "Look", Frame.Fill());
        var sell = DeedButton.Create(node, Frame.At(Frame.Right, -20, -16, 150, 74), 32, "Sell");
        var card = node.Add(new ArtifactCard(thing, look, sell));
        card.Refresh();
        return card;
    }

    /// <param name="pictures">Null when they cannot be had now.</param>
    public void ShowPicture(SpriteAtlas? pictures)
    {
        _picture = pictures?.Find(thing.IconName) ?? Kit.Sprite("Question");
        Refresh();
    }

    /// <summary>Another copy of the save may bring finds, and know of sold ones.</summary>
    public void Refresh()
    {
        var found = Found;
        // Drawing the card is enough to mark the find as viewed, even from Create, before its
        // picture is there.
        if (found is not null)
            found.FoundState = CollectableFoundData.CollectableFoundState.CollectFound_FoundAndViewed;
        // With 5 found and 2 rewarded, 3 are left to sell. Zero hides both the button and the
        // count.
        int unsold = found is not null && thing.HasReward ? found.NumFound - found.NumRewarded : 0;
        look.Show((_picture, found is not null, unsold), Draw);
        sell.Object.Active = unsold > 0;
        string icon = thing.RewardType == CollectableRewardType.Gems ? "Icon_Gem" : "Icon_Coin";
        sell.Offer("Button_Orange", UGUIScreenHelper.GetDefaultFormattedStatString(thing.RewardAmount), Sell, icon);
    }

    void Draw(SceneObject card, (Sprite? Picture, bool IsFound, int Unsold) told)
    {
        // Text starts at 166, right of the picture, which ends at 148; 186 keeps it clear of the
        // button, 150 wide and 20 from the edge. A card 700 wide leaves 348.
        float room = Object.Area!.Frame.Growth.X - 166 - 186;
        DrawIcon(card, told.Picture, told.IsFound, Frame.At(Frame.Left, 20, 2, 128, 128));
        var (title, text) = told.IsFound ? (thing.Title ?? "", thing.Description ?? "") : ("尚未找到", "打开路上的宝箱找找看");
        var look = told.IsFound ? Kit.Gold : Kit.Pale;
        Kit.Text(card, title, Frame.At(Frame.TopLeft, 166, -22, room, 46), 36, look, Frame.Left, "Title");
        Kit.Text(card, text, Frame.At(Frame.TopLeft, 166, -72, room, 76), 26, Kit.Quiet, Frame.TopLeft, "Description", wraps: true);
        if (told.Unsold > 0)
            Kit.Text(card, $"x {told.Unsold}", Frame.At(Frame.TopRight, -20, -18, 150, 36), 30, Kit.Quiet, name: "Count");
    }

    /// <summary>A picture of what may still have to be found: then it is dark.</summary>
    internal static void DrawIcon(SceneObject card, Sprite? sprite, bool isFound, Frame frame)
    {
        var icon = Kit.Picture(card, "", frame, "Icon", isFound ? Color.White : Color.Black.Fade(0.43f));
        (icon.Sprite, icon.KeepsAspect) = (sprite, true);
    }

    void Sell()
    {
        // Checked again at the press, because the button shows the state of the last Refresh.
        if (Found is not { } found || found.NumRewarded >= found.NumFound)
            return;
        Player.AwardCurrency(thing.RewardType, thing.RewardAmount, "SoldArtifact");
        // One press pays for one copy, so this rises by one and never passes NumFound.
        found.NumRewarded++;
        GoalManager.UpdateStatValueByType(ObjectiveType.SoldArtifacts);
        ZPPersistentData.Instance.SetPendingSerialize();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.cashRegister);
        Reports.Send("RedeemedCollectable", ("id", thing.Id.ToString()));
    }
}
