/*
 * Builds one list with a head and a grid of category buttons for each collection page, and holds
 * the page atlases while the component is enabled. Create makes the list and hangs the component
 * on it. Enabled adds the pages once, then subscribes and asks for the atlases; Disabled gives
 * both back. Refresh recounts everything from the player's data, on enabling, after a page atlas
 * has loaded, or when a caller asks.
 */
namespace Zephyrine;

/// <summary>All pages of the collection in one list. Their pictures are in memory while it is open.</summary>
public sealed class ArtifactBook : Component
{
    const int Columns = 3;
    const float Gap = 12, Width = Columns * ArtifactCategoryButton.Width + (Columns - 1) * Gap;

    /// <summary>A page with what stands over it, and a button for each of its categories that can be seen.</summary>
    sealed record Shown(CollectableCategoryPage Page, SceneObject Head, SceneObject Grid, Slider Progress, Label Count, Label Badge)
    {
        /// <summary>
        /// Keyed by category ID, so that Refresh finds the button it made before instead of adding
        /// a second one.
        /// </summary>
        public Dictionary<int, ArtifactCategoryButton> Buttons { get; } = [];
    }

    readonly List<Shown> _pages = [];
    SceneObject _list = null!;

    public static ArtifactBook Create(SceneObject parent, Frame frame)
    {
        var list = Kit.List(parent, frame, new Layout { Gap = new(0, 14), Top = 4, Bottom = 16 }, name: "Book");
        return list.Object.Add(new ArtifactBook { _list = list.Content!.Object });
    }

    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;

    protected override void Enabled()
    {
        // Without a list there is nowhere to put the pages; Create hands it over in the
        // initializer.
        if (_list is null) return;
        if (_pages.Count == 0)
            foreach (var page in CollectablesManager.Pages) AddPage(page);
        // Subscribed before the loads are asked for, so that one which completes at once is heard,
        // too.
        Atlases.OnLoadingCompleted += OnLoaded;
        foreach (var shown in _pages) Atlases.LoadAtlas(PicturesOf(shown), inIsPage: true);
        Refresh();
    }

    protected override void Disabled()
    {
        Atlases.OnLoadingCompleted -= OnLoaded;
        // Pairs with the loads in Enabled, page by page.
        foreach (var shown in _pages) Atlases.UnloadAtlas(PicturesOf(shown));
    }

    static CollectablesBundleInfo? PicturesOf(Shown shown) => CollectablesManager.GetCollectableCategoryPageBundleInfo(shown.Page.ID);

    void AddPage(CollectableCategoryPage page)
    {
        var head = Kit.Node(_list, "Page", Frame.At(Frame.Top, 0, 0, Width, 50));
        var title = Kit.Text(head, page.DisplayName, Frame.At(Frame.Left, 0, 0, 330, 50), 38, Kit.Light, Frame.Left, "Title");
        var progress = Kit.Bar(head, "Bar_Gold", Frame.At(Frame.Right, 0, 0, 260, 34));
        var count = Kit.Text(progress.Object, "", Frame.Fill(8, 2, 8, 2), 24, Kit.Pale);
        var grid = Kit.Node(_list, $"Page {page.ID}", Frame.At(Frame.Top, 0, 0, Width, 10));
        grid.Add(new Layout { Columns = Columns, Gap = new(Gap, Gap), Align = Frame.TopLeft, FitsHeight = true });
        _pages.Add(new(page, head, grid, progress, count, Kit.Badge(title.Object)));
    }

    void OnLoaded(int id, bool isPage)
    {
        if (isPage) Refresh();
    }

    public void Refresh()
    {
        var player = GameProfile.GetActiveUserData();
        foreach (var shown in _pages)
        {
            int found = 0, all = 0, unsold = 0;
            foreach (var category in shown.Page.Categories)
            {
                int own = player.GetNumUniqueCollectablesFoundInCategory(category.Id);
                // What the player has found stays his, whatever is offered today.
                if (!category.IsActiveCategory && own == 0) continue;
                // A button is made the first time its category can be seen and stays in the grid;
                // later passes only renew its picture.
                if (!shown.Buttons.TryGetValue(category.Id, out var button))
                    shown.Buttons[category.Id] = button = ArtifactCategoryButton.Create(shown.Grid, category, () => UGUIArtifactCategoryScreen.Open(category));
                button.Refresh(Atlases.GetAtlas(PicturesOf(shown)));
                (found, all, unsold) = (found + own, all + category.CollectableIdList.Count, unsold + player.GetNumUnrewardedCollectablesInCategory(category.Id));
            }
            // A page without a single button hides its head as well as its grid.
            shown.Head.Active = shown.Grid.Active = shown.Buttons.Count > 0;
            // Guards the division: with nothing to find, the bar keeps its value.
            if (all > 0) shown.Progress.SetQuietly((float)found / all);
            shown.Count.Text = $"{found}/{all}";
            Kit.SetBadge(shown.Badge, unsold);
        }
    }
}
