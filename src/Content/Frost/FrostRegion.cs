namespace Content;

/// <summary>The second region: a great wall over frozen mountains, in the last light of a winter's day.</summary>
public static class FrostRegion
{
    public const string Name = "Frost";
    public const int ID = 1;

    public static readonly RegionBundleInfo Info = RegionMaker.Bundle(ID, Name, FrostBase.Info, FrostPiste.Info, FrostSled.Info);

    public static readonly Recipe Recipe = new(Info, () => [("Regions/" + Name, Make())]);

    /// <param name="sounds">False leaves out the music, which takes long to make.</param>
    internal static SceneObject Make(bool sounds = true) =>
        RegionMaker.Make(
            Info,
            FrostHorizon.Make(),
            new()
            {
                Sun = new Color(2.9f, 1.85f, 1.6f),
                SkyLight = new(0.34f, 0.42f, 0.78f),
                GroundLight = new(0.16f, 0.17f, 0.34f),
                MiddleSky = new(0.5f, 0.5f, 0.82f),
                HighSky = new(0.07f, 0.1f, 0.34f),
                DeepAir = new(0.36f, 0.38f, 0.62f),
            },
            sun: new(-0.62f, 0.5f, -0.42f),
            air: new(1, 0.66f, 0.68f),
            EffectLibrary.Snowy,
            light: new(1.04f, 0.96f, 1.02f),
            shadow: "8E9CE0",
            glow: "3CC4FF",
            sounds
                ? new()
                {
                    MenuMusic = FrostMusic.Menu(),
                    GameMusic = FrostMusic.Run(),
                    SecondGameMusic = WaltzMusic.Run(),
                }
                : null
        );
}
