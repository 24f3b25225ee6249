namespace Zephyrine;

/// <summary>All pages of the collection in one list. A press on its title folds a page up; the pictures of those that lie open are in memory.</summary>
public sealed class ArtifactBook : Component
{
    const int Columns = 3,
        MostOpen = 3;
    const float Gap = 12,
        Width = Columns * ArtifactCategoryButton.Width + (Columns - 1) * Gap;

    /// <summary>A page of the collection, with its title and a grid for those of its categories that can be seen.</summary>
    sealed record Shown(CollectableCategoryPage Page, SceneObject Head, SceneObject Grid)
    {
        public CollectablesBundleInfo? Pictures => CollectablesManager.GetCollectableCategoryPageBundleInfo(Page.ID);
        public bool IsOpen => _open.Value.Contains(Page.ID);
    }

    /// <summary>The pages that lie open, the first one opened first. They stay so until the program ends.</summary>
    static readonly PerGame<List<int>> _open = new(static () => []);

    /// <summary>The page that was turned last, where the book opens again.</summary>
    static readonly PerGame<int?> _turned = new();

    readonly List<Shown> _pages = [];

    /// <summary>Pages whose pictures cannot be had now; the next visit asks again.</summary>
    readonly HashSet<int> _bare = [];
    ScrollView _list = null!;

    public static ArtifactBook Create(SceneObject parent, Frame frame)
    {
        var list = Kit.List(parent, frame, Layout.Column(14, top: 16, bottom: 16), name: "Book");
        return list.Object.Add(new ArtifactBook { _list = list });
    }

    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;

    protected override void Created() => Object.Add(new EachSecond(Refresh));

    protected override void Enabled()
    {
        if (_pages.Count == 0)
            foreach (var page in CollectablesManager.Pages)
                AddPage(page);
        _bare.Clear();
        Atlases.OnLoadingCompleted += OnLoaded;
        Atlases.OnLoadingFailed += OnFailed;
        // The configuration may have dropped a page since.
        _open.Value.RemoveAll(id => !_pages.Exists(shown => shown.Page.ID == id));
        if (_open.Value.Count == 0)
            _open.Value.AddRange(_pages.Take(MostOpen).Select(static shown => shown.Page.ID));
        foreach (var shown in _pages.FindAll(static shown => shown.IsOpen))
            Atlases.LoadAtlas(shown.Pictures, inIsPage: true);
        Refresh();
        if (_pages.Find(static shown => shown.Page.ID == _turned.Value) is { } last)
            _list.Centre(last.Head.Area!, now: true);
    }

    protected override void Disabled()
    {
        Atlases.OnLoadingCompleted -= OnLoaded;
        Atlases.OnLoadingFailed -= OnFailed;
        foreach (var shown in _pages.FindAll(static shown => shown.IsOpen))
            Atlases.UnloadAtlas(shown.Pictures);
    }

    void AddPage(CollectableCategoryPage page)
    {
        var list = _list.Content!.Object;
        var head = Kit.Node(list, "Page", Frame.At(Frame.Top, 0, 0, Width, 50));
        head.Add(new Shade { Tint = Color.Clear });
        var grid = Kit.Node(list, $"Page {page.ID}", Frame.At(Frame.Top, 0, 0, Width, 10));
        grid.Add(Layout.Grid(Columns, Gap, Frame.TopLeft, fits: true));
        Shown shown = new(page, head, grid);
        head.Add(new Button { Clicked = () => Turn(shown), Shrinks = false });
        _pages.Add(shown);
    }

    /// <summary>Opens a page or folds it up. Where too many would lie open, the oldest of them goes.</summary>
    void Turn(Shown shown)
    {
        if (shown.IsOpen)
            Fold(shown);
        else
        {
            if (_open.Value.Count >= MostOpen)
                Fold(_pages.Find(static other => other.Page.ID == _open.Value[0])!);
            _open.Value.Add(shown.Page.ID);
            Atlases.LoadAtlas(shown.Pictures, inIsPage: true);
        }
        _turned.Value = shown.Page.ID;
        Refresh();
        _list.Centre(shown.Head.Area!);
    }

    static void Fold(Shown shown)
    {
        _open.Value.Remove(shown.Page.ID);
        Atlases.UnloadAtlas(shown.Pictures);
    }

    void OnLoaded(int id, bool isPage)
    {
        if (isPage)
            Refresh();
    }

    void OnFailed(int id, bool isPage)
    {
        if (isPage && _bare.Add(id))
            Refresh();
    }

    void Refresh()
    {
        foreach (var shown in _pages)
        {
            var categories = TellCategories(shown);
            shown.Head.Active = categories.Length > 0;
            shown.Grid.Active = categories.Length > 0 && shown.IsOpen;
            shown.Head.Show(
                (
                    shown.Page.DisplayName,
                    shown.IsOpen,
                    categories.Sum(static told => told.Found),
                    categories.Sum(static told => told.All),
                    categories.Sum(static told => GameProfile.GetActiveUserData().GetNumUnrewardedCollectablesInCategory(told.ID))
                ),
                DrawHead
            );
            shown.Grid.Show(categories, static (grid, told) => Array.ForEach(told, category => category.Draw(grid)));
        }
    }

    ArtifactCategoryButton[] TellCategories(Shown shown)
    {
        var player = GameProfile.GetActiveUserData();
        var pictures = Atlases.GetAtlas(shown.Pictures);
        var missing = pictures is null && !_bare.Contains(shown.Page.ID) ? null : Kit.Sprite("Question");
        return
        [
            .. from category in shown.Page.Categories
            let found = player.GetNumUniqueCollectablesFoundInCategory(category.Id)
            let news = Math.Max(
                player.GetNumUnrewardedCollectablesInCategory(category.Id),
                player.GetNumUnviewedCollectablesInCategory(category.Id)
            )
            // What the player has found stays his, whatever is offered today.
            where category.IsActiveCategory || found > 0
            select ArtifactCategoryButton.Tell(category, pictures?.Find(category.IconName) ?? missing, found, news),
        ];
    }

    static void DrawHead(SceneObject head, (string Title, bool IsOpen, int Found, int All, int Unsold) told)
    {
        var arrow = Kit.Picture(head, "Next", new(Frame.Left, Frame.Left, Frame.Middle, new(20, 0), new(40)), "Arrow").Object;
        arrow.LocalRotation = Space.FromAngles(0, 0, told.IsOpen ? -90 : 0);
        var title = Kit.Text(head, told.Title, Frame.At(Frame.Left, 52, 0, 278, 50), 38, Kit.Light, Frame.Left, "Title");
        Kit.SetBadge(Kit.Badge(title.Object), told.Unsold);
        Kit.Count(head, Frame.At(Frame.Right, 0, 0, 260, 34), told.Found, told.All, 24, Kit.Pale);
    }
}
