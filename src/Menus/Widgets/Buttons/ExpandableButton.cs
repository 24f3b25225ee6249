namespace Zephyrine;

/// <summary>A button that opens a tray of further buttons on its left, so that its neighbours stay in sight. A touch anywhere else closes it.</summary>
public sealed class ExpandableButton : Component
{
    const int Columns = 2;

    /// <summary>Covers the widest window from any of its corners.</summary>
    const float Everywhere = 6000;
    const float CellSize = 132,
        Gap = 14,
        Edge = 14,
        ExpandDuration = 0.22f;

    SceneObject _blocker = null!;
    Mask _mask = null!;
    Group _group = null!;
    MenuButton _button = null!;
    SpriteIterator _icon = null!;
    Tween? _tween;

    /// <summary>Put the buttons of the tray here, at any time.</summary>
    public SceneObject Tray { get; private set; } = null!;
    public bool IsExpanded { get; private set; }

    /// <summary>Raised when the tray has opened or closed.</summary>
    [Live]
    public Action<bool>? Expanded;

    public static ExpandableButton Create(SceneObject parent, Frame frame, string icon, string text)
    {
        var made = Kit.Node(parent, "More", frame).Add<ExpandableButton>();
        made.Build(Frame.Sized(frame.Growth.X, frame.Growth.Y), icon, text);
        return made;
    }

    void Build(Frame whole, string icon, string text)
    {
        _blocker = Kit.Node(Object, "Blocker", Frame.Sized(Everywhere));
        _blocker.Add(new Shade { Tint = Color.Clear });
        _blocker.Add(new Button { Clicked = Hide, Shrinks = false });
        _button = MenuButton.Create(Object, whole, "Main", icon, text, Toggle);
        _icon = _button.Icon.Object.Add(new SpriteIterator { DefaultSprite = _button.Icon.Sprite });
        float width = Columns * (CellSize + Gap) - Gap + 2 * Edge;
        Frame beside = new(Frame.BottomLeft, Frame.BottomLeft, Frame.BottomRight, new(-Gap, 0), new(width, 0));
        var window = Kit.Node(Object, "Window", beside);
        window.Add(new Layout { Align = Frame.Bottom, FitsHeight = true });
        (_mask, _group) = (window.Add<Mask>(), window.Add<Group>());
        Tray = Kit.Picture(window, "Plate_Wood", Frame.At(Frame.Bottom, 0, 0, width, CellSize), "Tray").Object;
        Tray.Add(Layout.Grid(Columns, Gap, Frame.TopLeft, Edge, Edge, fits: true));
        _blocker.Active = window.Active = false;
    }

    /// <summary>A button that leads to a menu, in the tray.</summary>
    public MenuButton AddMenu(string name, string icon, string text, Action clicked) =>
        MenuButton.Create(Tray, Frame.Sized(CellSize), name, icon, text, () =>
        {
            Hide();
            clicked();
        });

    /// <summary>While the tray is closed, its button tells how much is new inside, and the icons of that take turns on it.</summary>
    protected override void Update()
    {
        int news = 0;
        for (int i = 0; i < Tray.Children.Count && !IsExpanded; i++)
            if (Tray.Children[i].Get<MenuButton>() is { IsShown: true } button)
                news += button.News;
        // The icons rest whenever another page has covered this one.
        if (news == _button.News && _icon.IsIterating == news > 0)
            return;
        _button.News = news;
        ShowNewIcons();
    }

    void ShowNewIcons()
    {
        var newer = Tray
            .Children.Select(static child => child.Get<MenuButton>())
            .Where(static button => button is { IsShown: true, News: > 0 });
        _icon.IterateSprites(IsExpanded ? [] : [.. newer.Select(static button => button!.Icon.Sprite)]);
    }

    void Toggle() => Move(!IsExpanded);

    public void Show() => Move(true);

    public void Hide() => Move(false);

    protected override void Disabled()
    {
        if (IsExpanded)
            Move(false, now: true);
    }

    void Move(bool open, bool now = false)
    {
        if (IsExpanded == open)
            return;
        IsExpanded = _blocker.Active = open;
        var window = _mask.Object;
        window.Active = true;
        // Before everything beside it, so that all else is behind the blocker.
        if (open)
            Object.SiblingIndex = int.MaxValue;
        Arranger.ArrangeBelow(window);
        float high = window.Area!.Size.Y;
        _group.IsInteractable = false;
        _tween?.Kill();
        _tween = Tween
            .To(this, open ? high : 0, open ? 0 : high, now ? 0 : ExpandDuration, top => _mask.Top = top)
            .With(Ease.OutSine)
            .OnDone(() =>
            {
                window.Active = _group.IsInteractable = open;
                Expanded?.Invoke(open);
            });
        _mask.Top = open ? high : 0;
    }
}
