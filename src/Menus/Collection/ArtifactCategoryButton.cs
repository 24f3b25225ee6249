namespace Zephyrine;

/// <summary>One category in the collection: its picture, how much of it is found, and what is left to sell.</summary>
/// <param name="Icon">Null while it is on its way.</param>
public readonly record struct ArtifactCategoryButton(CollectableCategory Category, Sprite? Icon, int Found, int News)
{
    public const float Width = 206,
        Height = 236;

    public void Draw(SceneObject grid)
    {
        var category = Category;
        var (place, name) = (Frame.At(Frame.Top, 0, 0, Width, Height), $"Category {category.Id}");
        var card = Kit.Button(grid, "Card_Wood", place, clicked: () => UGUIArtifactCategoryScreen.Open(category), name: name).Object;
        // The configuration may move and size a picture.
        var (moved, scale) = CollectablesManager.GetOffsetPosForCollectableCategoryId(category.Id);
        ArtifactCard.DrawIcon(card, Icon, Found > 0, Frame.At(Frame.Top, moved.X, moved.Y - 12, 118 * scale.X, 118 * scale.Y));
        Kit.Text(card, category.DisplayName ?? "", Frame.Below(40, 58, 8), 30, Kit.Pale);
        Kit.Count(card, Frame.Below(34, 20, 20), Found, category.CollectableIdList.Count, 24, Kit.Pale);
        Kit.SetBadge(Kit.Badge(card), News);
    }
}
