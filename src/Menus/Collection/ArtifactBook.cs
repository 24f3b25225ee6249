namespace Zephyrine;

/// <summary>All pages of the collection in one list. A press on its title folds a page up; the pictures of those that lie open are in memory.</summary>
public sealed class ArtifactBook : Component
{
    const int Columns = 3,
        MostOpen = 3;
    const float Gap = 12,
        Width = Columns * ArtifactCategoryButton.Width + (Columns - 1) * Gap;

    /// <summary>A page with what stands over it, and a button for each of its categories that can be seen.</summary>
    sealed record Shown(
        CollectableCategoryPage Page,
        SceneObject Head,
        SceneObject Arrow,
        SceneObject Grid,
        Slider Progress,
        Label Count,
        Label Badge
    )
    {
        public Dictionary<int, ArtifactCategoryButton> Buttons { get; } = [];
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
        if (_list is null)
            return;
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
        foreach (var shown in _pages.FindAll(IsOpen))
            Atlases.LoadAtlas(PicturesOf(shown), inIsPage: true);
        Refresh();
        if (_pages.Find(static shown => shown.Page.ID == _turned.Value) is { } last)
            _list.Centre(last.Head.Area!, now: true);
    }

    protected override void Disabled()
    {
        Atlases.OnLoadingCompleted -= OnLoaded;
        Atlases.OnLoadingFailed -= OnFailed;
        foreach (var shown in _pages.FindAll(IsOpen))
            Atlases.UnloadAtlas(PicturesOf(shown));
    }

    static bool IsOpen(Shown shown) => _open.Value.Contains(shown.Page.ID);

    /// <summary>Opens a page or folds it up. Where too many would lie open, the oldest of them goes.</summary>
    void Turn(Shown shown)
    {
        if (IsOpen(shown))
            Fold(shown);
        else
        {
            if (_open.Value.Count >= MostOpen)
                Fold(_pages.Find(static other => other.Page.ID == _open.Value[0])!);
            _open.Value.Add(shown.Page.ID);
            Atlases.LoadAtlas(PicturesOf(shown), inIsPage: true);
        }
        _turned.Value = shown.Page.ID;
        Refresh();
        _list.Centre(shown.Head.Area!);
    }

    static void Fold(Shown shown)
    {
        _open.Value.Remove(shown.Page.ID);
        Atlases.UnloadAtlas(PicturesOf(shown));
    }

    static CollectablesBundleInfo? PicturesOf(Shown shown) => CollectablesManager.GetCollectableCategoryPageBundleInfo(shown.Page.ID);

    void AddPage(CollectableCategoryPage page)
    {
        var list = _list.Content!.Object;
        Shown shown = null!;
        var head = Kit.Node(list, "Page", Frame.At(Frame.Top, 0, 0, Width, 50));
        head.Add(new Shade { Tint = Color.Clear });
        head.Add(new Button { Clicked = () => Turn(shown), Shrinks = false });
        var arrow = Kit.Picture(head, "Next", new(Frame.Left, Frame.Left, Frame.Middle, new(20, 0), new(40)), "Arrow").Object;
        var title = Kit.Text(head, page.DisplayName, Frame.At(Frame.Left, 52, 0, 278, 50), 38, Kit.Light, Frame.Left, "Title");
        var progress = Kit.Bar(head, "Bar_Gold", Frame.At(Frame.Right, 0, 0, 260, 34));
        var count = Kit.Text(progress.Object, "", Frame.Fill(8, 2, 8, 2), 24, Kit.Pale);
        var grid = Kit.Node(list, $"Page {page.ID}", Frame.At(Frame.Top, 0, 0, Width, 10));
        grid.Add(Layout.Grid(Columns, Gap, Frame.TopLeft, fits: true));
        _pages.Add(shown = new(page, head, arrow, grid, progress, count, Kit.Badge(title.Object)));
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
        var player = GameProfile.GetActiveUserData();
        foreach (var shown in _pages)
        {
            int found = 0,
                all = 0,
                unsold = 0;
            foreach (var category in shown.Page.Categories)
            {
                int own = player.GetNumUniqueCollectablesFoundInCategory(category.Id);
                // What the player has found stays his, whatever is offered today.
                if (!category.IsActiveCategory && own == 0)
                    continue;
                if (!shown.Buttons.TryGetValue(category.Id, out var button))
                    shown.Buttons[category.Id] = button = ArtifactCategoryButton.Create(shown.Grid, category, () =>
                        UGUIArtifactCategoryScreen.Open(category)
                    );
                button.Refresh(Atlases.GetAtlas(PicturesOf(shown)), isBare: _bare.Contains(shown.Page.ID));
                (found, all, unsold) = (
                    found + own,
                    all + category.CollectableIdList.Count,
                    unsold + player.GetNumUnrewardedCollectablesInCategory(category.Id)
                );
            }
            shown.Head.Active = shown.Buttons.Count > 0;
            shown.Grid.Active = shown.Buttons.Count > 0 && IsOpen(shown);
            shown.Arrow.LocalRotation = Space.FromAngles(0, 0, IsOpen(shown) ? -90 : 0);
            if (all > 0)
                shown.Progress.SetQuietly((float)found / all);
            shown.Count.Text = $"{found}/{all}";
            Kit.SetBadge(shown.Badge, unsold);
        }
    }
}
