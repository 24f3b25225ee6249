namespace Content;

/// <summary>The look of the display in the terraces, and wherever a region has none of its own: carved wood with gold.</summary>
static class TerraceHud
{
    static readonly HUDBundleInfo _info = new() { HUDId = UGUIHUDTheme.DefaultID, BundleName = "HUD_Default", BundleLocation = AssetBundleLocation.Shipped, BundleVersion = 1 };

    public static readonly Recipe Recipe = new(_info, ["Content/Huds", "Content/Icons", "Zephyrine/Ui/Hud", "Engine/Ui", "Engine/Animation"], static () =>
        [("HUDs/Default", HudMaker.Make(_info.HUDId, new(("9A6A42", "4A2E1C"), ("FFE48A", "D98212"), ("9CFFF0", "1290AC")), Color.Hex("6FFFE8"), "Plate_Counter"))]);
}
