namespace Zephyrine;

/// <summary>Makes the pieces of all screens, so that they look alike.</summary>
public static class Kit
{
    static readonly Color _ink = Color.Hex("40200C"),
        _notChosen = new(0.72f, 0.72f, 0.72f),
        _shadow = Color.Hex("26100A");

    /// <summary>Lettering for titles and numbers, for buttons, for small words on wood, and for quiet text on parchment.</summary>
    public static readonly Lettering Gold = new(Color.Hex("FFF6D0"), Color.Hex("FFC23C"), _ink, 0.105f, _shadow, 0.07f),
        Light = new(Color.Hex("FFFFFF"), Color.Hex("FFF0C0"), _ink, 0.1f, _shadow, 0.06f),
        Pale = new(Color.Hex("FFF8E0"), Color.Hex("F4DCA4"), _ink, 0.1f),
        Quiet = Lettering.Plain(Color.Hex("5A2A0E"));

    /// <summary>Names of missing sprites: each is logged once.</summary>
    static readonly PerGame<HashSet<string>> _missing = new(static () => []);

    /// <summary>A sprite of any atlas that belongs to the interface, or null.</summary>
    public static Sprite? Sprite(string? name)
    {
        foreach (var atlas in Resources.All<SpriteAtlas>("Interface"))
            if (atlas.Find(name) is { } sprite)
                return sprite;
        return null;
    }

    public static SceneObject Node(SceneObject parent, string name, Frame frame)
    {
        var node = SceneObject.Create(name, parent);
        node.Add(new Area { Frame = frame });
        return node;
    }

    /// <summary>A place whose things stand side by side.</summary>
    public static SceneObject Row(SceneObject parent, string name, Frame frame, float gap, Vector2? align = null) =>
        Grid(parent, name, frame, columns: 0, gap, align);

    /// <summary>A place with several rows of so many things.</summary>
    public static SceneObject Grid(SceneObject parent, string name, Frame frame, int columns, float gap, Vector2? align = null)
    {
        var grid = Node(parent, name, frame);
        grid.Add(Layout.Grid(columns, gap, align));
        return grid;
    }

    /// <summary>A picture. Plates stop touches; icons let them through to what they stand on.</summary>
    /// <param name="isSolid">Whether it stops touches, where it differs from others of its kind.</param>
    public static Picture Picture(
        SceneObject parent,
        string sprite,
        Frame frame,
        string? name = null,
        Color? tint = null,
        bool? isSolid = null
    )
    {
        var found = Sprite(sprite);
        // Tests without pictures have no atlas at all, which is no mistake.
        bool isMissed = found is null && sprite.Length > 0 && Resources.All<SpriteAtlas>("Interface").Any();
        if (isMissed && _missing.Value.Add(sprite))
            KorvexLog.Warn("UIMANAGER", "Couldn't find sprite in any atlas:{0}", sprite);
        return Node(parent, name ?? sprite, frame)
            .Add(
                new Picture
                {
                    Sprite = found,
                    Tint = tint ?? Color.White,
                    KeepsAspect = found is { IsSliced: false },
                    CatchesTouches = isSolid ?? found is { IsSliced: true },
                }
            );
    }

    public static Label Text(
        SceneObject parent,
        string text,
        Frame frame,
        float size,
        Lettering look,
        Vector2? align = null,
        string name = "Label",
        bool wraps = false
    ) =>
        Node(parent, name, frame)
            .Add(
                new Label
                {
                    Text = text,
                    Size = size,
                    Look = look,
                    Align = align ?? Frame.Middle,
                    Wraps = wraps,
                }
            );

    /// <summary>Words that wrap and take the height that they need, for a column.</summary>
    public static Label Paragraph(
        SceneObject parent,
        string text,
        float width,
        float size,
        Lettering? look = null,
        Vector2? align = null,
        string name = "Message"
    )
    {
        var label = Text(parent, text, Frame.At(Frame.Top, 0, 0, width, 40), size, look ?? Quiet, align, name, wraps: true);
        label.Object.Add(new TextFit { Width = false, Height = true });
        return label;
    }

    /// <summary>A plate that can be pressed.</summary>
    public static Button Button(SceneObject parent, string plate, Frame frame, Action? clicked = null, string name = "Button")
    {
        var face = Picture(parent, plate, frame, name);
        return face.Object.Add(new Button { Face = face, Clicked = clicked });
    }

    /// <summary>A button with words on it.</summary>
    public static Button Button(
        SceneObject parent,
        string plate,
        Frame frame,
        string text,
        float size,
        Action? clicked = null,
        string name = "Button"
    ) => Button(parent, plate, frame, text, null, size, clicked, name);

    /// <summary>A button with words on it, and an icon before them.</summary>
    public static Button Button(
        SceneObject parent,
        string plate,
        Frame frame,
        string text,
        string? icon,
        float size,
        Action? clicked = null,
        string name = "Button"
    )
    {
        var button = Button(parent, plate, frame, clicked, name);
        var (node, side) = (button.Object, frame.Growth.Y * 0.8f);
        if (icon is not null)
            Picture(node, icon, Frame.At(Frame.Left, 14, 2, side, side), "Icon");
        if (text != "")
            Text(node, text, Frame.Fill(icon is null ? 16 : frame.Growth.Y * 0.9f, 6, 16, 4), size, Light);
        return button;
    }

    /// <summary>A button with an icon in its middle; without a name of its own it is called like the icon.</summary>
    public static Button IconButton(SceneObject parent, string plate, Frame frame, string icon, Action? clicked = null, string? name = null)
    {
        var button = Button(parent, plate, frame, clicked, name ?? icon);
        float side = frame.Growth.Y * 0.72f;
        Picture(button.Object, icon, Frame.At(Frame.Middle, 0, 2, side, side), "Icon");
        return button;
    }

    /// <summary>Colours a plate in a row: the chosen one is green, and brighter for players who see no green.</summary>
    public static void SetChosen(Picture plate, bool isChosen) =>
        (plate.Sprite, plate.Tint) = isChosen ? (Sprite("Button_Green"), Color.White) : (Sprite("Button_Wood"), _notChosen);

    /// <summary>
    /// Shows these children of a row, in this order, and no others. It makes none anew, because the player may be pressing one.
    /// </summary>
    /// <param name="first">Children that always stand before them.</param>
    public static void LineUp(SceneObject row, List<SceneObject> shown, int first = 0)
    {
        for (int i = first; i < row.Children.Count; i++)
            row.Children[i].Active = shown.Contains(row.Children[i]);
        foreach (var child in shown)
            child.SiblingIndex = first++;
    }

    /// <summary>A living model that the player can turn; it is scaled to fill its frame.</summary>
    public static ModelView Model(SceneObject parent, Frame frame, SceneObject? template = null, float share = 0.86f)
    {
        var node = Node(parent, "Model", frame);
        var view = node.Add(new ModelView { Picture = node.Add(new Picture()), Share = share });
        view.Show(template);
        return view;
    }

    /// <summary>A colour over the whole window. Nothing behind it can be touched.</summary>
    public static SceneObject Cover(SceneObject parent, string name, Color tint)
    {
        var cover = Node(parent, name, Frame.Fill());
        cover.Add(new WindowFit());
        cover.Add(new Shade { Tint = tint });
        return cover;
    }

    /// <summary>A red number at the upper right of a button; hidden while it is 0.</summary>
    public static Label Badge(SceneObject button)
    {
        const float side = 54;
        var badge = Picture(button, "Disc", Frame.At(Frame.TopRight, side * 0.3f, side * 0.3f, side, side), "Badge");
        badge.Tint = Color.Hex("E2301C");
        if (button.Get<Control>() is { } control)
            control.Front = badge.Object;
        var label = Text(badge.Object, "", Frame.Fill(4, 4, 4, 4), 28, Light, name: "Count");
        SetBadge(label, 0);
        return label;
    }

    public static void SetBadge(Label badge, int count)
    {
        badge.Text = UIUtilities.FormatBadgeNotifications(count);
        badge.Object.Parent!.Active = count > 0;
    }

    /// <summary>A bar that shows a share.</summary>
    public static Slider Bar(SceneObject parent, string fill, Frame frame, bool isUpright = false, string name = "Bar")
    {
        var node = Picture(parent, "Plate_Groove", frame, name).Object;
        var way = Node(node, "Way", Frame.Fill(4, 4, 4, 4));
        var bar = Picture(way, fill, Frame.Fill(), "Fill");
        bar.CatchesTouches = false;
        return node.Add(
            new Slider
            {
                Bar = bar.Object.Area,
                IsUpright = isUpright,
                IsInteractable = false,
            }
        );
    }

    /// <summary>A bar that also says in numbers how much of something there is.</summary>
    public static void Count(SceneObject parent, Frame frame, int have, int need, float size, Lettering? look = null)
    {
        var bar = Bar(parent, "Bar_Gold", frame);
        bar.SetQuietly(need > 0 ? (float)have / need : 1);
        Text(bar.Object, $"{have}/{need}", Frame.Fill(8, 2, 8, 4), size, look ?? Light, name: "Count");
    }

    /// <summary>A list or row that scrolls; put things into its content.</summary>
    public static ScrollView List(SceneObject parent, Frame frame, Layout layout, bool isHorizontal = false, string name = "List")
    {
        var view = Node(parent, name, frame);
        // An invisible shade, so that the list can also be dragged by the gaps between its entries.
        view.Add(new Shade { Tint = Color.Clear });
        view.Add(new Mask());
        var content = Node(
            view,
            "Content",
            isHorizontal
                ? new(Frame.BottomLeft, Frame.TopLeft, Frame.Left, default, default)
                : new(Frame.TopLeft, Frame.TopRight, Frame.Top, default, default)
        );
        (layout.FitsWidth, layout.FitsHeight) = (isHorizontal, !isHorizontal);
        content.Add(layout);
        return view.Add(
            new ScrollView
            {
                Content = content.Area,
                IsHorizontal = isHorizontal,
                IsVertical = !isHorizontal,
            }
        );
    }

    /// <summary>Lets a card end below what stands in its list.</summary>
    public static void Fit(SceneObject card, ScrollView list, float least, float most)
    {
        Arranger.ArrangeBelow(card);
        var area = card.Area!;
        area.Size = area.Size with { Y = Math.Clamp(area.Size.Y - list.View.Size.Y + list.Content!.Size.Y, least, most) };
        Arranger.ArrangeBelow(card);
    }

    /// <summary>A bar whose knob can be moved.</summary>
    public static Slider Slider(SceneObject parent, Frame frame, float value, Action<float>? changed = null)
    {
        var slider = Bar(parent, "Bar_Gold", frame, name: "Slider");
        float side = frame.Growth.Y * 1.7f;
        slider.Knob = Picture(slider.Object.Find("Way")!, "Knob", Frame.At(Frame.Middle, 0, 0, side, side)).Object.Area;
        slider.Front = slider.Knob!.Object;
        slider.IsInteractable = true;
        slider.Changed = changed;
        slider.SetQuietly(value);
        return slider;
    }

    /// <summary>The button that closes a card, in its corner, but not beyond the edge of a narrow window.</summary>
    public static Button Close(SceneObject card, Action clicked)
    {
        float aside = MathF.Min(14, (Screen.Width - card.Area!.Size.X) / 2 - 8);
        var close = IconButton(card, "Button_Wood", Frame.At(Frame.TopRight, aside, 14, 76, 76), "Close", clicked);
        close.IsWayOut = true;
        return close;
    }

    /// <summary>A switch that is on or off.</summary>
    public static Toggle Switch(SceneObject parent, Frame frame, bool value, Action<bool>? changed = null, string name = "Switch")
    {
        var node = Node(parent, name, frame);
        // An invisible shade, so that the whole frame can be pressed, not only what is painted.
        node.Add(new Shade { Tint = Color.Clear });
        var toggle = node.Add(
            new Toggle
            {
                OnMark = Picture(node, "toggle_on", Frame.Fill()).Object,
                OffMark = Picture(node, "toggle_off", Frame.Fill()).Object,
                Changed = changed,
            }
        );
        toggle.SetQuietly(value);
        return toggle;
    }

    /// <summary>A field for text.</summary>
    public static TextInput Input(
        SceneObject parent,
        Frame frame,
        string placeholder,
        float size = 32,
        bool hasLines = false,
        string name = "Input"
    )
    {
        var node = Picture(parent, "Plate_Well", frame, name).Object;
        node.Add(new Mask());
        var room = Frame.Fill(20, 8, 20, 8);
        var align = hasLines ? Frame.TopLeft : Frame.Left;
        var hint = Text(node, placeholder, room, size, Lettering.Plain(Color.Hex("8FA0A8")), align, "Placeholder");
        var text = Text(node, "", room, size, Lettering.Plain(Color.Hex("FFF6D8")), align);
        (text.Wraps, hint.Wraps) = (hasLines, hasLines);
        var caret = Node(node, "Caret", Frame.At(Frame.Middle, 0, 0, 3, size))
            .Add(new Shade { Tint = Color.Hex("FFC23C"), CatchesTouches = false });
        return node.Add(
            new TextInput
            {
                Label = text,
                Placeholder = hint,
                Caret = caret,
                HasLines = hasLines,
            }
        );
    }

    /// <summary>Lets something grow and shrink back, to draw the player's eyes.</summary>
    public static Tween Swell(SceneObject node, float peak, float seconds) =>
        Tween.To(node, 0, 1, seconds, share => node.LocalScale = new(1 + (peak - 1) * MathF.Sin(share * MathF.PI)));
}
