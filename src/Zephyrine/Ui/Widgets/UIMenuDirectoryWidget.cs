/*
 * Builds one button for each entry of _ways whose menu exists and keeps their badges by menu name.
 * When the row is enabled, the store's badge gets its count of news; the other badges are not
 * touched here.
 */
namespace Zephyrine;

/// <summary>The row of buttons that leads from one menu to the others.</summary>
public sealed class UIMenuDirectoryWidget : Component
{
    const float Gap = 16;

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
        Dictionary<string, Label> badges = [];
        // MenuButton.Create returns null for a menu that the game does not have, which then gets
        // neither a button nor an entry in badges.
        foreach (var (menu, icon, text) in _ways)
            if (MenuButton.Create(row, Frame.At(Frame.Middle, 0, 0, MenuButton.Size, MenuButton.Size), menu, icon, text) is { } badge) badges[menu] = badge;
        return row.Add(new UIMenuDirectoryWidget { _badges = badges });
    }

    Dictionary<string, Label> _badges = null!;

    protected override void Enabled()
    {
        // Looked up with care, as the store's button may not have been made.
        if (_badges.TryGetValue("FE_Store", out var store)) Kit.SetBadge(store, ZPKorvexStoreManager.Instance.CountNews());
    }
}
