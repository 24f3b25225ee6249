namespace Zephyrine;

/// <summary>A small wooden button that opens a menu, and says how much is new behind it.</summary>
public sealed class MenuButton(Button button, float side, string icon, string text) : Component
{
    public const float Size = 116;

    public Picture Icon { get; } = Kit.Picture(button.Object, icon, PlaceIcon(side, 0.12f, 0.57f), "Icon");
    readonly Label _text = Kit.Text(button.Object, text, Frame.Below(side * 0.28f, side * 0.08f, 4), side * 0.225f, Kit.Pale),
        _badge = Kit.Badge(button.Object);
    Label? _note;

    /// <summary>Null when the game has no such menu.</summary>
    public static MenuButton? Create(SceneObject parent, Frame frame, string menu, string icon, string text) =>
        MenuAttribute.All.ContainsKey(menu)
            ? Create(parent, frame, menu, icon, text, () => WorldInfo.UISystemController?.PushMenu(menu))
            : null;

    /// <summary>The same for whatever else a menu leads to.</summary>
    public static MenuButton Create(SceneObject parent, Frame frame, string name, string icon, string text, Action clicked)
    {
        var button = Kit.Button(parent, "Button_Wood", frame, () => Reports.Send("ButtonClicked", ("Source", name)), name);
        button.Clicked += clicked;
        return button.Object.Add(new MenuButton(button, frame.Growth.Y, icon, text));
    }

    public string Text
    {
        set => _text.Text = value;
    }

    /// <summary>A time or a number below the icon, which makes room for it.</summary>
    public string Note
    {
        set
        {
            if (value == (_note?.Text ?? ""))
                return;
            _note ??= Kit.Text(Object, "", Frame.Below(side * 0.2f, side * 0.355f, 2), side * 0.175f, Kit.Gold, name: "Note");
            _note.Text = value;
            Icon.Object.Area!.Frame = value == "" ? PlaceIcon(side, 0.12f, 0.57f) : PlaceIcon(side, 0.235f, 0.42f);
        }
    }

    /// <param name="up">From the middle of the button; like the size a share of its side.</param>
    static Frame PlaceIcon(float side, float up, float size) => Frame.At(Frame.Middle, 0, side * up, side * size, side * size);

    /// <summary>Stands in its badge.</summary>
    public int News
    {
        get;
        set => Kit.SetBadge(_badge, field = value);
    }

    public bool IsShown
    {
        get => Object.Active;
        set => Object.Active = value;
    }

    /// <summary>Whether it answers.</summary>
    public bool IsOpen
    {
        set => button.IsInteractable = value;
    }

    /// <summary>Nothing is left to do behind it.</summary>
    public bool IsDone
    {
        set => button.Face!.Tint = value ? Color.Hex("A0A0A0") : Color.White;
    }
}
