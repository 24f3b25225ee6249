namespace Zephyrine;

/// <summary>All pages of the collection in one list. Their pictures are in memory while it is open.</summary>
public sealed class ArtifactBook : Component
{
    const int Columns = 3;

    readonly List<(CollectableCategoryPage Page, List<ArtifactCategoryButton> Buttons)> _pages = [];
    SceneObject _list = null!;

    public static ArtifactBook Create(SceneObject parent, Frame frame)
    {
        var list = Kit.List(parent, frame, new Layout { Gap = new(0, 14), Top = 4, Bottom = 16 }, name: "Book");
        return list.Object.Add(new ArtifactBook { _list = list.Content!.Object });
    }

    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;

    protected override void Enabled()
    {
        if (_list is null) return;
        if (_pages.Count == 0)
            foreach (var page in CollectablesManager.Pages) AddPage(page);
        Atlases.OnLoadingCompleted += OnLoaded;
        foreach (var (page, _) in _pages) Atlases.LoadAtlas(CollectablesManager.GetCollectableCategoryPageBundleInfo(page.ID), inIsPage: true);
        Refresh();
    }

    protected override void Disabled()
    {
        Atlases.OnLoadingCompleted -= OnLoaded;
        foreach (var (page, _) in _pages) Atlases.UnloadAtlas(CollectablesManager.GetCollectableCategoryPageBundleInfo(page.ID));
    }

    void AddPage(CollectableCategoryPage page)
    {
        float width = Columns * ArtifactCategoryButton.Width + (Columns - 1) * 12;
        Kit.Text(_list, page.DisplayName, Frame.At(Frame.Top, 0, 0, width, 50), 38, Kit.Light, Frame.Left, "Page");
        var grid = Kit.Node(_list, $"Page {page.ID}", Frame.At(Frame.Top, 0, 0, width, 10));
        grid.Add(new Layout { Columns = Columns, Gap = new(12, 12), Align = Frame.TopLeft, FitsHeight = true });
        _pages.Add((page, [.. page.Categories.Where(c => c.IsActiveCategory).Select(category => ArtifactCategoryButton.Create(grid, category, () => UGUIArtifactCategoryScreen.Open(category)))]));
    }

    void OnLoaded(int id, bool isPage)
    {
        if (isPage) Refresh();
    }

    public void Refresh()
    {
        foreach (var (page, buttons) in _pages)
            foreach (var button in buttons) button.Refresh(Atlases.GetAtlas(CollectablesManager.GetCollectableCategoryPageBundleInfo(page.ID)));
    }
}
