namespace Zephyrine;

/// <summary>The air of a region: it hides far things, and clears or thickens while the camera flies in.</summary>
public sealed class RegionVertexFog : Component
{
    /// <summary>How much of the road tells how deep the view has to be clear.</summary>
    const int PiecesAhead = 4;

    /// <summary>Metres a second by which the clear height follows the road, and from which on it is another road.</summary>
    const float ClearingSpeed = 8,
        Leap = 30;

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
        // What lies deep is hidden from a runner on the height, but not the road that leads him down.
        if (ZPWorldInfo.RunnerGame?.Stage.TheRunner is { } runner)
        {
            float ground = runner.CurrentPosition.Y,
                last = Surroundings.Current.GroundHeight;
            var piece = TrackSystem.Instance?.Creator.GetReferenceTrackPiece();
            for (int i = 0; i < PiecesAhead && piece is not null; i++, piece = piece.GetSelectedNextPiece())
                if (piece.GetMainPath() is [.., var end])
                    ground = MathF.Min(ground, end.Y);
            Surroundings.Current.GroundHeight =
                MathF.Abs(ground - last) > Leap ? ground : Space.MoveTowards(last, ground, ClearingSpeed * Time.Delta);
        }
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
