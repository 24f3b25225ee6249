/*
 * Builds a main button, an unseen blocker around it and a masked window that holds the tray. Show,
 * Hide, Toggle and Disabled all lead to Move, which flips IsExpanded at once and then slides the
 * tray by moving the top of the mask; Expanded is raised when the slide is done. Badge and
 * changing icons belong to the closed state, so Move clears them on opening and brings them back
 * on closing.
 */
namespace Zephyrine;

/// <summary>A button that opens a tray of further buttons above itself. A touch anywhere else closes it.</summary>
public sealed class ExpandableButton : Component
{
    const int Columns = 3;

    /// <summary>Covers the widest window from any of its corners.</summary>
    const float Everywhere = 6000;
    const float CellSize = 132,
        Gap = 14,
        Edge = 20,
        ExpandDuration = 0.22f;

    SceneObject _blocker = null!;
    Mask _mask = null!;
    Label _badge = null!;
    SpriteIterator _icon = null!;
    List<Sprite?> _newIcons = [];
    Tween? _tween;
    /// <summary>
    /// The count last told while the tray was closed; Move writes it back to the badge on closing.
    /// </summary>
    int _news;

    /// <summary>Put the buttons of the tray here, at any time.</summary>
    public SceneObject Tray { get; private set; } = null!;
    public bool IsExpanded { get; private set; }

    /// <summary>Raised when the tray has opened or closed.</summary>
    [Live]
    public Action<bool>? Expanded;

    public static ExpandableButton Create(
        SceneObject parent,
        Frame frame,
        string icon,
        string plate = "Button_Wood",
        string name = "More",
        string text = ""
    )
    {
        var node = Kit.Node(parent, name, frame);
        var made = node.Add<ExpandableButton>();
        // The node already stands where the caller's frame says, so the button inside gets only
        // its size, centred.
        made.Build(Frame.At(Frame.Middle, 0, 0, frame.Growth.X, frame.Growth.Y), icon, plate, text);
        return made;
    }

    void Build(Frame whole, string icon, string plate, string text)
    {
        _blocker = Kit.Node(Object, "Blocker", Frame.At(Frame.Middle, 0, 0, Everywhere, Everywhere));
        _blocker.Add(new Shade { Tint = Color.Clear });
        _blocker.Add(new Button { Clicked = Hide, Shrinks = false });
        if (text.Length > 0)
            _badge = MenuButton.Create(Object, whole, "Main", icon, text, Toggle);
        else
            _badge = Kit.Badge(Kit.Button(Object, plate, whole, icon: icon, clicked: Toggle, name: "Main").Object);
        // Found by name, so either branch above has to yield a child "Main" with an "Icon" in it.
        _icon = Object.Find("Main")!.Find("Icon")!.Add(new SpriteIterator { DefaultSprite = Kit.Sprite(icon) });
        // Three columns make it 3 * (132 + 14) - 14 + 2 * 20 = 464 wide. The height of 0 is a
        // start: the layout fits it to the tray.
        var window = Kit.Node(
            Object,
            "Window",
            new(Frame.TopRight, Frame.TopRight, Frame.BottomRight, new(0, Gap), new(Columns * (CellSize + Gap) - Gap + 2 * Edge, 0))
        );
        window.Add(new Layout { Align = Frame.Bottom, FitsHeight = true });
        _mask = window.Add<Mask>();
        Tray = Kit.Picture(window, "Plate_Wood", Frame.At(Frame.Bottom, 0, 0, window.Area!.Size.X, CellSize), "Tray").Object;
        Tray.Add(
            new Layout
            {
                Columns = Columns,
                Cell = new(CellSize),
                Gap = new(Gap),
                Left = Edge,
                Right = Edge,
                Top = Edge,
                Bottom = Edge,
                Align = Frame.TopLeft,
                FitsHeight = true,
            }
        );
        // Set by hand, because Move(false) returns at once while IsExpanded is still false.
        _blocker.Active = window.Active = false;
    }

    /// <summary>A button that leads to a menu, in the tray. It answers its badge.</summary>
    public Label AddMenu(string name, string icon, string text, Action clicked) =>
        MenuButton.Create(Tray, Frame.At(Frame.Middle, 0, 0, CellSize, CellSize), name, icon, text, () =>
        {
            // Closes first, so IsExpanded is already false when the action runs.
            Hide();
            clicked();
        });

    /// <summary>A button in the tray.</summary>
    public Button Add(string icon, string text, Action clicked)
    {
        var button = Kit.Button(
            Tray,
            "Card_Wood",
            Frame.At(Frame.Middle, 0, 0, CellSize, CellSize),
            clicked: () =>
            {
                Hide();
                clicked();
            },
            name: text
        );
        Kit.Picture(button.Object, icon, Frame.At(Frame.Middle, 0, 14, 72, 72), "Icon");
        Kit.Text(button.Object, text, Frame.Below(34, 12, 6), 26, Kit.Pale);
        return button;
    }

    /// <summary>How much is new in the tray; shown while it is closed.</summary>
    public void ShowBadge(int count)
    {
        Kit.SetBadge(_badge, IsExpanded ? 0 : _news = count);
        ShowNewIcons();
    }

    /// <summary>While the tray is closed, the icons of what is new in it take turns on its button.</summary>
    void ShowNewIcons()
    {
        var icons = Tray
            .Children.Where(static button => button is { Active: true } && button.Find("Badge") is { Active: true })
            .Select(static button => button.Find("Icon")!.Get<Picture>()!.Sprite)
            .ToList();
        // The same icons are left to run on: IterateSprites starts over with the default icon, so
        // calling it at every ShowBadge would keep the turn from getting anywhere.
        if (IsExpanded || icons.Count == 0)
            _icon.ClearAll();
        else if (!_icon.IsIterating || !icons.SequenceEqual(_newIcons))
            _icon.IterateSprites(_newIcons = icons);
    }

    void Toggle()
    {
        if (IsExpanded)
            Hide();
        else
            Show();
    }

    public void Show() => Move(true);

    public void Hide() => Move(false);

    protected override void Disabled()
    {
        // Closes without the slide when the object is switched off with its tray open; the tween
        // then lasts 0 seconds.
        if (IsExpanded)
            Move(false, now: true);
    }

    void Move(bool open, bool now = false)
    {
        // A repeated call in the same direction neither restarts the slide nor raises Expanded
        // again.
        if (IsExpanded == open)
            return;
        IsExpanded = _blocker.Active = open;
        var window = _mask.Object;
        // Needed in both directions: the window has to be there while it slides, and OnDone
        // switches it off after closing.
        window.Active = true;
        // Before everything beside it, so that all else is behind the blocker.
        if (open)
            Object.SiblingIndex = int.MaxValue;
        // The height is read a few lines below, so the layout has to be worked out now, with the
        // buttons that the tray holds at this moment.
        Arranger.ArrangeBelow(window);
        Kit.SetBadge(_badge, open ? 0 : _news);
        ShowNewIcons();
        float high = window.Area!.Size.Y;
        // Two slides must not move the same mask when the direction changes midway.
        _tween?.Kill();
        // With one row of buttons the window is 132 + 2 * 20 = 172 high: opening takes Top from
        // 172, where all is cut off, to 0, and closing takes it back.
        _tween = Tween
            .To(this, open ? high : 0, open ? 0 : high, now ? 0 : ExpandDuration, top => _mask.Top = top)
            .With(Ease.OutSine)
            .OnDone(() =>
            {
                window.Active = open;
                Expanded?.Invoke(open);
            });
        // The first position is set here and not left to the tween's first step, so the tray does
        // not flash up whole on opening.
        _mask.Top = open ? high : 0;
    }
}
