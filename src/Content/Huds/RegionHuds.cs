using Colours = Content.HudArt.Colours;

namespace Content;

/// <summary>The looks of the display during a run, one for each region that has its own.</summary>
static class RegionHuds
{
    public const int Frost = 1,
        Lagoon = 2;

    /// <summary>A meter helps: it wears gold, green or blue, and never the red and white of what harms.</summary>
    public static readonly Recipe[] Recipes =
    [
        // Carved wood with gold: in the terraces, and wherever a region has none of its own.
        Theme(UGUIHUDTheme.DefaultID, "Default", new(("9A6A42", "4A2E1C"), ("FFE48A", "D98212"), ("9CFFF0", "1290AC")), "6FFFE8"),
        // Blue stone and silver, filled with the light of the towers.
        Theme(Frost, nameof(Frost), new(("7C8EC0", "2E3866"), ("F6FAFF", "8FA4D0"), ("FFE878", "F0A810")), "FFE070"),
        // White stone with green copper, filled with the sea.
        Theme(Lagoon, nameof(Lagoon), new(("F4ECDD", "B4A9A0"), ("A8F5C8", "1E9A78"), ("8CFFF0", "0E86D0")), "7FFFF0"),
    ];

    static Recipe Theme(int id, string name, Colours colours, string light)
    {
        var info = new HUDBundleInfo
        {
            HUDId = id,
            BundleName = "HUD_" + name,
            BundleLocation = AssetBundleLocation.Shipped,
            BundleVersion = 1,
        };
        return new(info, () => [("HUDs/" + name, HudMaker.Make(id, colours, Color.Hex(light), "Plate_Counter"))]);
    }
}
