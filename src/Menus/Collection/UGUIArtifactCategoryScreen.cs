namespace Zephyrine;

/// <summary>The things of one category, those that are found and those that are not, and the hat for all of them.</summary>
[Menu("FE_ArtifactCategory")]
public sealed class UGUIArtifactCategoryScreen : ZPMenu
{
    const float Width = 672,
        HeadTop = -ZPMenu.BarHeight - 16,
        HeadHeight = 268;

    static readonly PerGame<CollectableCategory?> _category = new();

    readonly List<ArtifactCard> _cards = [];
    ScrollView _list = null!;
    RemotePicture _hat = null!;
    Label _progress = null!,
        _hatName = null!,
        _state = null!,
        _count = null!;
    Slider _bar = null!;
    DeedButton _collect = null!;

    protected override string Title => "收集册";

    /// <summary>Enter leads back: one press too many must not trade anything.</summary>
    public override Control? Main => QuickAccessBar?.Back;

    protected override FTUEScreen Explains => FTUEScreen.Artifacts;

    static PlayerStats Player => GameProfile.GetActiveUserData();
    static CollectableAtlases Atlases => CollectableAtlases.SharedInstance;
    static CollectablesBundleInfo? Pictures => CollectablesManager.GetCollectableCategoryBundleInfo(_category.Value?.Id ?? -1);

    public static void Open(CollectableCategory category)
    {
        _category.Value = category;
        WorldInfo.UISystemController?.PushMenu("FE_ArtifactCategory");
    }

    protected override void Build(SceneObject page)
    {
        var head = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, HeadTop, Width, HeadHeight), "Head").Object;
        var sky = Kit.Picture(head, "Plate_Sky", Frame.At(Frame.Left, 22, 2, 200, 220)).Object;
        _hat = RemotePicture.Create(sky, Frame.Fill(14, 44, 14, 6), "Hat");
        _hatName = Kit.Text(sky, "", Frame.Below(40, 8, 6), 30, Kit.Gold, name: "HatName");
        const float left = 240,
            room = Width - left - 28;
        _progress = Kit.Text(head, "", Frame.At(Frame.TopLeft, left, -22, room, 50), 38, Kit.Gold, Frame.Left, "Progress");
        _count = Kit.Text(head, "", Frame.At(Frame.TopLeft, left, -76, room, 38), 27, Kit.Quiet, Frame.Left, "Count");
        _bar = Kit.Bar(head, "Bar_Gold", Frame.At(Frame.TopLeft, left, -120, room, 32));
        _state = Kit.Text(head, "", Frame.At(Frame.BottomLeft, left, 40, room, 46), 34, Kit.Quiet, Frame.Left, "State");
        _collect = DeedButton.Create(head, Frame.At(Frame.BottomLeft, left, 24, room, 82), 40, "CollectHat");
        _list = Kit.List(
            page,
            new(
                Frame.BottomLeft,
                Frame.TopRight,
                Frame.Middle,
                new(0, (HeadTop - HeadHeight + 8) / 2),
                new(-24, HeadTop - HeadHeight - 24)
            ),
            new Layout
            {
                Gap = new(0, 12),
                Top = 6,
                Bottom = 10,
            },
            name: "Artifacts"
        );
        page.Add(new EachSecond(Refresh));
    }

    public override void OnActive()
    {
        base.OnActive();
        if (_category.Value is not { } category || _cards.Count > 0)
            return;
        foreach (var thing in category.CollectableList)
            _cards.Add(ArtifactCard.Create(_list.Content!.Object, thing, Width));
        Atlases.OnLoadingCompleted += ShowPictures;
        Atlases.OnLoadingFailed += ShowPictures;
        Atlases.LoadAtlas(Pictures);
        Refresh();
    }

    public override void OnInactive()
    {
        Clear();
        base.OnInactive();
    }

    protected override void Destroyed() => Clear();

    void Clear()
    {
        if (_cards.Count == 0)
            return;
        Atlases.OnLoadingCompleted -= ShowPictures;
        Atlases.OnLoadingFailed -= ShowPictures;
        Atlases.UnloadAtlas(Pictures);
        foreach (var card in _cards)
            card.Object.Destroy();
        _cards.Clear();
    }

    void ShowPictures(int id, bool isPage)
    {
        if (isPage || id != _category.Value?.Id)
            return;
        foreach (var card in _cards)
            card.ShowPicture(Atlases.GetAtlas(Pictures));
    }

    void Refresh()
    {
        if (_category.Value is not { } category)
            return;
        foreach (var card in _cards)
            card.Refresh();
        int found = Player.GetNumUniqueCollectablesFoundInCategory(category.Id),
            all = category.CollectableList.Count;
        QuickAccessBar!.ScreenTitleText.Text = category.DisplayName ?? "";
        _progress.Text = $"{category.DisplayName} 进度";
        _count.Text = $"找到 {found}/{all} 件 {category.DisplayName} 收集物";
        if (all > 0)
            _bar.SetQuietly((float)found / all);
        ShowHat(category, isComplete: all > 0 && found == all);
    }

    void ShowHat(CollectableCategory category, bool isComplete)
    {
        var hat = AttachmentManager.GetCharacterAttachmentData(category.AttachmentId);
        // A hat that only a newer game knows cannot be won here.
        bool hasHat = _hat.Object.Parent!.Active = hat is { AttachmentId: >= 0 };
        bool isOwned = Player.IsAttachmentAvailable(category.AttachmentId);
        _hat.Show(hasHat ? hat!.BuildPortraitURL() : null);
        _hat.Object.Get<Picture>()!.Tint = isOwned ? Color.White : Color.Black.Fade(0.55f);
        _hatName.Text = hat?.DisplayName ?? "";
        bool canCollect = isComplete && !isOwned && hasHat;
        (_collect.Object.Active, _state.Object.Active) = (canCollect, !canCollect);
        // Not every category has a hat.
        _state.Text =
            !hasHat ? ""
            : isOwned ? "已解锁!"
            : "解锁提示! 集齐就送帽子";
        if (canCollect)
            _collect.Offer("Button_Green", "领取帽子", () => CollectHat(category), "hat");
    }

    void CollectHat(CollectableCategory category)
    {
        Player.UnlockAttachment(category.AttachmentId);
        ZPPersistentData.Instance.SetPendingSerialize();
        AudioManager.Instance?.PlayFX(AudioManager.Effects.chestAcceptReward);
        Confetti.Burst(Page);
        Refresh();
    }
}
