namespace Zephyrine;

/// <summary>The air of a region: it hides far things, and clears or thickens while the camera flies in.</summary>
public sealed class RegionVertexFog : Component
{
    /// <summary>Also the colour of the sky at the horizon, so that far things melt into it.</summary>
    public Color FogColor = Color.White;

    /// <summary>Metres where the fog begins, and where it hides everything.</summary>
    public float FogStart = 10,
        FogEnd = 70;

    /// <summary>The same at the beginning of the flight.</summary>
    public float FogStartFlyIn = 10,
        FogEndFlyIn = 70;

    /// <summary>Share that the fog hides at most.</summary>
    public float FogMultiplier = 0.75f;

    protected override void Update()
    {
        bool inFlyIn = ZPWorldInfo.RunnerGame.Live() is { } game && game.ActiveGameState == game.FlyInState;
        // What lies deep is hidden from a runner on the height, and clears as he comes down.
        if (ZPWorldInfo.RunnerGame?.Stage.TheRunner is { } runner)
            Surroundings.Current.GroundHeight = runner.CurrentPosition.Y;
        SetFogRenderSettings(inFlyIn ? ZPWorldInfo.RunnerGame!.Stage.TheCamera?.GetFlyInAnimationPercentPlayed() ?? 1 : 1);
    }

    /// <param name="flyInPercentPlayed">Share of the flight that is over; 1 outside one.</param>
    public void SetFogRenderSettings(float flyInPercentPlayed = 1)
    {
        var air = Surroundings.Current;
        float played = Math.Clamp(flyInPercentPlayed, 0, 1);
        air.Horizon = FogColor;
        air.FogStart = float.Lerp(FogStartFlyIn, FogStart, played);
        air.FogEnd = float.Lerp(FogEndFlyIn, FogEnd, played);
        air.FogStrength = FogMultiplier;
    }
}
