namespace Zephyrine;

/// <summary>
/// The look of the display in a region: its power meter and its pause sign, on a canvas of their own. Marks the main object of
/// a theme's bundle.
/// </summary>
public sealed class UGUIHUDTheme : Component
{
    public const int InvalidID = -1,
        DefaultID = 0;

    /// <summary>Units over which the display spreads in a wide window: the road stays free, and all of it within sight.</summary>
    public const float MostWidth = 1300;

    public int ID = InvalidID;

    /// <summary>The plate behind score, coins and uses, from any atlas of the interface.</summary>
    public string ScoreBGSpriteName = "";

    /// <summary>What fills upwards, the light around it, and what floats on its surface.</summary>
    public Picture? PowerProgressBar,
        PowerGlow;
    public Area? PowerSurface;

    /// <summary>Played once whenever the meter has filled.</summary>
    public AnimationPlayer? PowerBarFullAnimation;
    public Picture? PowerIcon,
        PowerCountHolder;
    public Label? PowerCount;

    /// <summary>How many powers the meter has stored, and what fills it then, without a colour of its own.</summary>
    public Label? MultimeterPowerText;
    public Sprite? StoredFill;

    /// <summary>The pause sign, and what shrinks with it under the finger.</summary>
    public SceneObject? PauseButtonMeshObject,
        PauseContainer;
}
