namespace Zephyrine;

/// <summary>One category in the collection: its picture, how much of it is found, and what is left to sell.</summary>
/// <param name="Icon">Null while it is on its way.</param>
public readonly record struct ArtifactCategoryButton(int ID, string Title, Sprite? Icon, Frame IconPlace, int Found, int All, int News)
{
    public const float Width = 206,
        Height = 236;

    public static ArtifactCategoryButton Tell(CollectableCategory category, Sprite? icon, int found, int news)
    {
        // The configuration may move and size a picture.
        var (moved, scale) = CollectablesManager.GetOffsetPosForCollectableCategoryId(category.Id);
        var place = Frame.At(Frame.Top, moved.X, moved.Y - 12, 118 * scale.X, 118 * scale.Y);
        return new(category.Id, category.DisplayName ?? "", icon, place, found, category.CollectableIdList.Count, news);
    }

    public void Draw(SceneObject grid)
    {
        int id = ID;
        var (place, name) = (Frame.At(Frame.Top, 0, 0, Width, Height), $"Category {id}");
        var card = Kit.Button(grid, "Card_Wood", place, clicked: Open, name: name).Object;
        ArtifactCard.DrawIcon(card, Icon, Found > 0, IconPlace);
        Kit.Text(card, Title, Frame.Below(40, 58, 8), 30, Kit.Pale);
        Kit.Count(card, Frame.Below(34, 20, 20), Found, All, 24, Kit.Pale);
        Kit.SetBadge(Kit.Badge(card), News);

        void Open()
        {
            if (CollectablesManager.GetCollectableCategory(id) is { } category)
                UGUIArtifactCategoryScreen.Open(category);
        }
    }
}
