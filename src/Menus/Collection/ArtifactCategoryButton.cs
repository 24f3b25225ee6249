namespace Zephyrine;

/// <summary>One category in the collection: its picture, how much of it is found, and what is left to sell.</summary>
public sealed class ArtifactCategoryButton : Component
{
    public const float Width = 206,
        Height = 236;

    CollectableCategory _category = null!;
    SceneObject _look = null!;

    public static ArtifactCategoryButton Create(SceneObject parent, CollectableCategory category, Action pressed)
    {
        var place = Frame.At(Frame.Top, 0, 0, Width, Height);
        var node = Kit.Button(parent, "Card_Wood", place, pressed, $"Category {category.Id}").Object;
        return node.Add(new ArtifactCategoryButton { _category = category, _look = Kit.Node(node, "Look", Frame.Fill()) });
    }

    /// <param name="pictures">Null while they are on their way.</param>
    /// <param name="isBare">They will not come now.</param>
    public void Refresh(SpriteAtlas? pictures, bool isBare)
    {
        var player = GameProfile.GetActiveUserData();
        _look.Show(
            (
                pictures is null && !isBare ? null : pictures?.Find(_category.IconName) ?? Kit.Sprite("Question"),
                player.GetNumUniqueCollectablesFoundInCategory(_category.Id),
                _category.CollectableIdList.Count,
                Math.Max(
                    player.GetNumUnrewardedCollectablesInCategory(_category.Id),
                    player.GetNumUnviewedCollectablesInCategory(_category.Id)
                )
            ),
            Draw
        );
    }

    void Draw(SceneObject card, (Sprite? Icon, int Found, int All, int News) told)
    {
        // The configuration may move and size a picture.
        var (moved, scale) = CollectablesManager.GetOffsetPosForCollectableCategoryId(_category.Id);
        Kit.Node(card, "Icon", Frame.At(Frame.Top, moved.X, moved.Y - 12, 118 * scale.X, 118 * scale.Y))
            .Add(
                new Picture
                {
                    Sprite = told.Icon,
                    Tint = told.Found > 0 ? Color.White : Color.Black.Fade(0.43f),
                    KeepsAspect = true,
                    CatchesTouches = false,
                }
            );
        Kit.Text(card, _category.DisplayName ?? "", Frame.Below(40, 58, 8), 30, Kit.Pale);
        Kit.Count(card, Frame.Below(34, 20, 20), told.Found, told.All, 24, Kit.Pale);
        var badge = Kit.Badge(card);
        Kit.SetBadge(badge, told.News);
        Object.Get<Button>()!.Front = badge.Object.Parent;
    }
}
