/*
 * Turns settings into keywords and named values on the current Surroundings. Mode and fog only
 * switch keywords, while the flash depends on a keyword and a value together, so the setters of
 * both end in UpdateFlash and may be called in either order. Only the mode is also remembered
 * here, once per game.
 */
namespace Zephyrine;

/// <summary>Tells all drawing programs how the loaded region wants to be drawn, and gives them values by name.</summary>
public static class ZPRenderingManager
{
    public enum ZPRenderingMode
    {
        Normal, Lightmap, LightmapUVs, Unlit, MipMap, VertexLighting,
        CB_Protanopia, CB_Protanomaly, CB_Deuteranopia, CB_Deuteranomaly, CB_Tritanopia, CB_Tritanomaly, CB_Achromatopsia, CB_Achromatomaly,
    }

    /// <summary>Values that every program can read, under these names.</summary>
    public enum GlobalShaderContant { Korvex_FullscreenFlash, Korvex_ProjectedShadowColor }
    public enum ShaderKeyword { KORVEX_FULLSCREENFLASH_ON }

    const string VertexFogOn = "KORVEX_VERTEXFOG_ON", LightmapOff = "KORVEX_LIGHTMAP_OFF", VertexLightingOn = "KORVEX_VERTEXLIGHTING_ON";

    static readonly PerGame<Held> _held = new(() => new());
    sealed class Held { public ZPRenderingMode Mode; }

    public static ZPRenderingMode GetRenderingMode() => _held.Value.Mode;

    public static void SetRenderingMode(ZPRenderingMode inNewMode)
    {
        // Other modes only log a warning; the stored mode and both keywords stay as they were.
        if (inNewMode is not (ZPRenderingMode.Normal or ZPRenderingMode.VertexLighting))
        {
            KorvexLog.Warn(GameController.LogChannel, "No case defined in SetRenderingMode() for render mode:{0}", inNewMode);
            return;
        }
        _held.Value.Mode = inNewMode;
        // Both keywords move together: VertexLighting adds them, Normal removes them.
        Switch(LightmapOff, inNewMode == ZPRenderingMode.VertexLighting);
        Switch(VertexLightingOn, inNewMode == ZPRenderingMode.VertexLighting);
    }

    /// <summary>The loaded region has fog of its own.</summary>
    public static bool RegionVertexFogEnabled { set => Switch(VertexFogOn, value); }

    /// <summary>
    /// Fills all four components, so 0.5 also arrives in X, the one UpdateFlash reads.
    /// </summary>
    public static void SetGlobalShaderConstant(GlobalShaderContant constant, float value) => SetGlobalShaderConstant(constant, new Vector4(value));
    public static void SetGlobalShaderConstant(GlobalShaderContant constant, Vector4 value)
    {
        // The member's name is the key, so renaming a constant changes the name it is stored
        // under.
        Surroundings.Current.Values[constant.ToString()] = value;
        UpdateFlash();
    }

    public static void SetShaderKeywordEnabled(ShaderKeyword inKeyword, bool inEnabled)
    {
        Switch(inKeyword.ToString(), inEnabled);
        UpdateFlash();
    }

    static void UpdateFlash()
    {
        var scene = Surroundings.Current;
        // With the keyword on but no value stored yet, the default vector gives 0.
        scene.Flash = scene.Keywords.Contains(nameof(ShaderKeyword.KORVEX_FULLSCREENFLASH_ON)) ? scene.Values.GetValueOrDefault(nameof(GlobalShaderContant.Korvex_FullscreenFlash)).X : 0;
    }

    static void Switch(string keyword, bool on)
    {
        if (on) Surroundings.Current.Keywords.Add(keyword);
        else Surroundings.Current.Keywords.Remove(keyword);
    }
}
