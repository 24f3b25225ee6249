namespace Zephyrine;

/// <summary>The row of buttons that leads from one menu to the others.</summary>
public sealed class UIMenuDirectoryWidget : Component
{
    const float ButtonSize = 116, Gap = 16;

    static readonly (string Menu, string Icon, string Text)[] _ways =
    [
        ("FE_Store", "Shop", "商店"), ("FE_CharacterSelect", "Person", "角色"), ("FE_RegionSelect", "Icon_MapGeneric", "地图"),
        ("FE_Challenges", "Calendar", "挑战"), ("FE_Settings", "Gear", "设置"),
    ];

    /// <param name="frame">Its width holds all buttons.</param>
    public static UIMenuDirectoryWidget Create(SceneObject parent, Frame frame)
    {
        var row = Kit.Node(parent, "Directory", frame);
        row.Add(new Layout { Columns = 0, Gap = new(Gap, 0), Align = Frame.Middle });
        foreach (var (menu, icon, text) in _ways)
        {
            if (!MenuAttribute.All.ContainsKey(menu)) continue;
            var button = Kit.Button(row, "Button_Wood", Frame.At(Frame.Middle, 0, 0, ButtonSize, ButtonSize), clicked: () => WorldInfo.UISystemController?.PushMenu(menu), name: menu).Object;
            Kit.Picture(button, icon, Frame.At(Frame.Middle, 0, 14, 66, 66), "Icon").CatchesTouches = false;
            Kit.Text(button, text, Frame.Below(32, 9, 4), 26, Kit.Pale);
        }
        return row.Add<UIMenuDirectoryWidget>();
    }
}
