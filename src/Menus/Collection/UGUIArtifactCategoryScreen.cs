/*
 * Shows the things of one category as cards below a head with the progress, and gives out the
 * category's hat once all of them are found. Open stores the category and pushes the menu.
 * OnActive then makes the cards and asks for their atlas, and ShowPictures hands it to them when
 * loading has ended. OnInactive and Destroyed both undo this through Clear. Refresh counts anew
 * what is found and decides whether the button for the hat can be seen.
 */
namespace Zephyrine;

/// <summary>The things of one category, those that are found and those that are not, and the hat for all of them.</summary>
[Menu("FE_ArtifactCategory")]
public sealed class UGUIArtifactCategoryScreen : ZPMenu
{
    /// <summary>
    /// The hat's picture takes the space from 22 to 222, so the texts begin at 240 and have 672 -
    /// 240 - 28 = 404 units of room.
    /// </summary>
    const float Width = 672,
        HeadTop = -ZPMenu.BarHeight - 16,
        HeadHeight = 268,
        Left = 240,
        Room = Width - Left - 28;

    /// <summary>
    /// Static, because Open has to set it before the menu is pushed; OnActive and Refresh make
    /// nothing while it is null.
    /// </summary>
    static readonly PerGame<CollectableCategory?> _category = new();

    /// <summary>
    /// A filled list also tells OnActive that handlers and atlas are already in place.
    /// </summary>
    readonly List<ArtifactCard> _cards = [];
    SceneObject _list = null!,
        _head = null!;
    DeedButton _collect = null!;

    protected override string Title => "收集册";

    /// <summary>Enter leads back: one press too many must not trade anything.</summary>
    public override Control? Main => QuickAccessBar?.Back;

    protected override FTUEScreen Explains => FTUEScreen.Artifacts;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;
    /// <summary>
    /// Worked out anew at each use, with -1 when there is no category. Loading and unloading both
    /// go through it, so the category must stay the same between the two for the same atlas to be
    /// let go.
    /// </summary>
    static CollectablesBundleInfo? Pictures => CollectablesManager.GetCollectableCategoryBundleInfo(_category.Value?.Id ?? -1);

    public static void Open(CollectableCategory category)
    {
        _category.Value = category;
        WorldInfo.UISystemController?.PushMenu("FE_ArtifactCategory");
    }

    protected override void Build(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head").Object;
        // What changes is drawn into a node of its own, beside the button and not around it.
        _head = Kit.Node(head, "Progress", Frame.Fill());
        _collect = DeedButton.Create(head, Frame.At(Frame.BottomLeft, Left, 24, Room, 82), 40, "CollectHat");
        // HeadTop is negative, so subtracting it adds the bar and its gap: the list starts
        // BarHeight + 16 + 268 + 8 units from the top, just under the head.
        var place = Frame.Fill(12, 16, 12, HeadHeight - HeadTop + 8);
        _list = Kit.List(page, place, Layout.Column(12, top: 6, bottom: 10), name: "Artifacts").Content!.Object;
    }

    public override void OnActive()
    {
        base.OnActive();
        // Coming back to a screen that still has its cards must not make them twice or add the
        // handlers a second time.
        if (_category.Value is not { } category || _cards.Count > 0)
            return;
        foreach (var thing in category.CollectableList)
            _cards.Add(ArtifactCard.Create(_list, thing, Width));
        // The handlers are added before the atlas is asked for, so that an answer given during
        // LoadAtlas is not missed. A failed load ends in ShowPictures too, and the cards get
        // whatever GetAtlas returns then.
        Atlases.OnLoadingCompleted += ShowPictures;
        Atlases.OnLoadingFailed += ShowPictures;
        Atlases.LoadAtlas(Pictures);
    }

    public override void OnInactive()
    {
        Clear();
        base.OnInactive();
    }

    /// <summary>
    /// If OnInactive has already cleared the screen, the list is empty and this second call returns
    /// at once.
    /// </summary>
    protected override void Destroyed() => Clear();

    void Clear()
    {
        if (_cards.Count == 0)
            return;
        // Atlases is shared and outlives the screen, so handlers left on it would still be called
        // for cards that are destroyed.
        Atlases.OnLoadingCompleted -= ShowPictures;
        Atlases.OnLoadingFailed -= ShowPictures;
        Atlases.UnloadAtlas(Pictures);
        foreach (var card in _cards)
            card.Object.Destroy();
        _cards.Clear();
    }

    void ShowPictures(int id, bool isPage)
    {
        // The events tell of other atlases as well; only the one with this category's id, and not
        // a page, concerns these cards.
        if (isPage || id != _category.Value?.Id)
            return;
        foreach (var card in _cards)
            card.ShowPicture(Atlases.GetAtlas(Pictures));
    }

    protected override void Refresh()
    {
        if (_category.Value is not { } category)
            return;
        foreach (var card in _cards)
            card.Refresh();
        QuickAccessBar!.ScreenTitleText.Text = category.DisplayName ?? "";
        int found = Player.GetNumUniqueCollectablesFoundInCategory(category.Id),
            all = category.CollectableList.Count;
        // A hat that only a newer game knows cannot be had here.
        var hat = AttachmentManager.GetCharacterAttachmentData(category.AttachmentId) is { AttachmentId: >= 0 } known ? known : null;
        // An empty category has 0 of 0 found, which would pass as complete without the test for
        // all > 0. With 12 of 12 found, a known hat and the hat not yet owned, the button appears.
        bool isOwned = Player.IsAttachmentAvailable(category.AttachmentId),
            canCollect = all > 0 && found == all && !isOwned && hat is not null;
        // DrawHead is static and sees only this tuple, so whatever else the head is to show must
        // be added here.
        _head.Show((category.DisplayName, found, all, hat?.DisplayName, hat?.BuildPortraitURL(), isOwned, canCollect), DrawHead);
        _collect.Object.Active = canCollect;
        if (canCollect)
            _collect.Offer("Button_Green", "领取帽子", () => CollectHat(category), "hat");
    }

    static void DrawHead(
        SceneObject head,
        (string? Category, int Found, int All, string? Hat, string? Portrait, bool IsOwned, bool CanCollect) told
    )
    {
        if (told.Hat is { } hat)
        {
            var sky = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Left, 22, 2, 200, 220)).Object;
            var picture = RemotePicture.Create(sky, Frame.Fill(14, 44, 14, 6), "Hat");
            picture.Show(told.Portrait);
            // Until the hat is owned, its picture is only a dark shape.
            picture.Object.Get<Picture>()!.Tint = told.IsOwned ? Color.White : Color.Black.Fade(0.55f);
            Kit.Text(sky, hat, Frame.Below(40, 8, 6), 30, Kit.Gold);
        }
        Kit.Text(head, $"{told.Category} 进度", Frame.At(Frame.TopLeft, Left, -22, Room, 50), 38, Kit.Gold, Frame.Left);
        string count = $"找到 {told.Found}/{told.All} 件 {told.Category} 收集物";
        Kit.Text(head, count, Frame.At(Frame.TopLeft, Left, -76, Room, 38), 27, Kit.Quiet, Frame.Left, "Count");
        // The cast comes before the division, so 3 of 12 gives 0.25 and not 0; the lower limit of
        // 1 keeps an empty category from dividing 0 by 0.
        Kit.Bar(head, "Bar_Gold", Frame.At(Frame.TopLeft, Left, -120, Room, 32)).SetQuietly((float)told.Found / Math.Max(1, told.All));
        // Not every category has a hat, and for a complete one there is a button.
        string state =
            told.Hat is null || told.CanCollect ? ""
            : told.IsOwned ? "已解锁!"
            : "解锁提示! 集齐就送帽子";
        Kit.Text(head, state, Frame.At(Frame.BottomLeft, Left, 40, Room, 46), 34, Kit.Quiet, Frame.Left, "State");
    }

    /// <summary>
    /// The button is not hidden here: Refresh does that as soon as IsAttachmentAvailable reports
    /// the hat as owned. Marking the data for saving comes after the unlocking, so that the hat is
    /// part of what is saved.
    /// </summary>
    void CollectHat(CollectableCategory category)
    {
        Player.UnlockAttachment(category.AttachmentId);
        ZPPersistentData.Instance.SetPendingSerialize();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestAcceptReward);
        Confetti.Burst(Page);
    }
}
