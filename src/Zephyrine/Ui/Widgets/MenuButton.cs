namespace Zephyrine;

/// <summary>A small wooden button that opens a menu.</summary>
public static class MenuButton
{
    public const float Size = 116;

    /// <summary>Null when the game has no such menu.</summary>
    public static Label? Create(SceneObject parent, Frame frame, string menu, string icon, string text) =>
        MenuAttribute.All.ContainsKey(menu)
            ? Create(parent, frame, menu, icon, text, () => WorldInfo.UISystemController?.PushMenu(menu))
            : null;

    /// <summary>The same for whatever else a menu leads to.</summary>
    public static Label Create(SceneObject parent, Frame frame, string name, string icon, string text, Action clicked)
    {
        var button = Kit.Button(parent, "Button_Wood", frame, clicked: () => Reports.Send("ButtonClicked", ("Source", name)), name: name);
        button.Clicked += clicked;
        float side = frame.Growth.Y;
        Kit.Picture(button.Object, icon, Frame.At(Frame.Middle, 0, side * 0.12f, side * 0.57f, side * 0.57f), "Icon");
        Kit.Text(button.Object, text, Frame.Below(side * 0.28f, side * 0.08f, 4), side * 0.225f, Kit.Pale);
        return Kit.Badge(button.Object);
    }
}
