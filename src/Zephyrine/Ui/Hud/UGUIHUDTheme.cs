namespace Zephyrine;

/// <summary>The look of the display in a region: a record on the main object of a theme's bundle.</summary>
public sealed class UGUIHUDTheme : Component
{
    public const int InvalidID = -1, DefaultID = 0;

    public int ID = InvalidID;
    /// <summary>Sprites of the plate behind score and coins, of the bar that fills, and of the pause button.</summary>
    public string ScoreBGSpriteName = "", PowerBar = "Bar_Magic", PauseButton = "Button_Wood";
    /// <summary>The glow of a full meter.</summary>
    public Color GlowColor = Color.Hex("6FFFE8");
}
