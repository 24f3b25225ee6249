namespace Zephyrine;

/// <summary>One category in the collection: its picture, how much of it is found, and what is left to sell.</summary>
public sealed class ArtifactCategoryButton : Component
{
    public const float Width = 206,
        Height = 236;

    CollectableCategory _category = null!;
    Picture _icon = null!;
    Slider _progress = null!;
    Label _count = null!,
        _badge = null!;

    public static ArtifactCategoryButton Create(SceneObject parent, CollectableCategory category, Action pressed)
    {
        var node = Kit.Button(
            parent,
            "Card_Wood",
            Frame.At(Frame.Top, 0, 0, Width, Height),
            clicked: pressed,
            name: $"Category {category.Id}"
        ).Object;
        // The configuration may move and size a picture.
        var (moved, scale) = CollectablesManager.GetOffsetPosForCollectableCategoryId(category.Id);
        var icon = Kit.Node(node, "Icon", Frame.At(Frame.Top, moved.X, moved.Y - 12, 118 * scale.X, 118 * scale.Y))
            .Add(new Picture { KeepsAspect = true, CatchesTouches = false });
        Kit.Text(node, category.DisplayName ?? "", Frame.Below(40, 58, 8), 30, Kit.Pale);
        var progress = Kit.Bar(node, "Bar_Gold", Frame.Below(34, 20, 20));
        return node.Add(
            new ArtifactCategoryButton
            {
                _category = category,
                _icon = icon,
                _progress = progress,
                _count = Kit.Text(progress.Object, "", Frame.Fill(8, 2, 8, 2), 24, Kit.Pale),
                _badge = Kit.Badge(node),
            }
        );
    }

    /// <param name="pictures">Null while they are on their way.</param>
    /// <param name="isBare">They will not come now.</param>
    public void Refresh(SpriteAtlas? pictures, bool isBare)
    {
        var player = GameProfile.GetActiveUserData();
        int found = player.GetNumUniqueCollectablesFoundInCategory(_category.Id),
            all = _category.CollectableIdList.Count;
        _icon.Sprite = pictures is null && !isBare ? null : pictures?.Find(_category.IconName) ?? Kit.Sprite("Question");
        _icon.Tint = found > 0 ? Color.White : Color.Black.Fade(0.43f);
        _progress.SetQuietly(all > 0 ? (float)found / all : 1);
        _count.Text = $"{found}/{all}";
        Kit.SetBadge(
            _badge,
            Math.Max(player.GetNumUnrewardedCollectablesInCategory(_category.Id), player.GetNumUnviewedCollectablesInCategory(_category.Id))
        );
    }
}
