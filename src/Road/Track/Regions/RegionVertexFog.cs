namespace Zephyrine;

/// <summary>The air of a region: it hides far things, and clears or thickens while the camera flies in.</summary>
public sealed class RegionVertexFog : Component
{
    /// <summary>Pieces of the road ahead whose lowest point must be seen through the fog.</summary>
    const int PiecesAhead = 4;

    /// <summary>
    /// Metres a second by which the clear height follows the road, and metres beyond which it jumps there, because the road is another one.
    /// </summary>
    const float ClearingSpeed = 8,
        Leap = 30;

    /// <summary>Seconds until the air of a zone has taken the place of the region's.</summary>
    const float ZoneChange = 1.4f;

    /// <summary>The last zone with an air of its own, and how much of that air is mixed in.</summary>
    ZoneAir? _zone;
    float _zoneShare;

    /// <summary>Also the colour of the sky at the horizon, so that far things melt into it.</summary>
    public Color FogColor = Color.White;

    /// <summary>Metres where the fog begins, and where it hides everything.</summary>
    public float FogStart = 10,
        FogEnd = 70;

    /// <summary>The same distances at the beginning of the flight.</summary>
    public float FogStartFlyIn = 10,
        FogEndFlyIn = 70;

    /// <summary>Share that the fog hides at most.</summary>
    public float FogMultiplier = 0.75f;

    protected override void Update()
    {
        bool inFlyIn = ZPWorldInfo.RunnerGame.Live() is { } game && game.ActiveGameState == game.FlyInState;
        // Fog hides what lies deep below the runner, but not the road that leads him down.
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
        MixZone();
    }

    void MixZone()
    {
        var creator = TrackSystem.Instance?.Creator;
        var piece = creator?.GetReferenceTrackPiece();
        var here = piece is null or { Definition.CategoryType: TrackPieceDefinition.Category.ZoneExitTransition }
            ? null
            : creator!.GetZoneInfo(piece.GetZoneID())?.Object.Get<ZoneAir>();
        _zone = here ?? _zone.Live();
        if (_zone is null || here is null && _zoneShare == 0)
            return;
        // On the first piece of a track the zone's light is there at once.
        float step = piece?.PreviousTrackPiece is null ? 1 : Time.Delta / ZoneChange;
        _zoneShare = Space.MoveTowards(_zoneShare, here is null ? 0 : 1, step);
        if (Object.Get<RegionInfo>() is { } region)
            Object.Get<RegionSky>()?.Apply(region);
        _zone.Mix(_zoneShare * _zoneShare * (3 - 2 * _zoneShare));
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
