namespace Zephyrine;

/// <summary>A small wooden button that opens a menu, and says how much is new behind it.</summary>
public sealed class MenuButton : Component
{
    public const float Size = 116;
    static readonly Color _done = Color.Hex("A0A0A0");

    Label _text = null!,
        _badge = null!;
    Label? _note;
    Button _button = null!;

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
        float side = frame.Growth.Y;
        return button.Object.Add(
            new MenuButton
            {
                _button = button,
                Icon = Kit.Picture(button.Object, icon, Frame.At(Frame.Middle, 0, side * 0.12f, side * 0.57f, side * 0.57f), "Icon"),
                _text = Kit.Text(button.Object, text, Frame.Below(side * 0.28f, side * 0.08f, 4), side * 0.225f, Kit.Pale),
                _badge = Kit.Badge(button.Object),
            }
        );
    }

    public Picture Icon { get; private init; } = null!;

    public string Text
    {
        set => _text.Text = value;
    }

    /// <summary>A time or a number across the icon.</summary>
    public string Note
    {
        set
        {
            float side = Object.Area!.Size.Y;
            _note ??= Kit.Text(Object, "", Frame.Below(side * 0.2f, side * 0.32f, 2), side * 0.17f, Kit.Gold, name: "Note");
            _note.Text = value;
        }
    }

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
        set => _button.IsInteractable = value;
    }

    /// <summary>Nothing is left to do behind it.</summary>
    public bool IsDone
    {
        set => _button.Face!.Tint = value ? _done : Color.White;
    }
}
