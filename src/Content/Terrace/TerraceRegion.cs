namespace Content;

/// <summary>The first region: an old stone road high in green mountains, in the light of a late afternoon.</summary>
public static class TerraceRegion
{
    public const string Name = "Terrace";

    public static readonly RegionBundleInfo Info = RegionMaker.Bundle(0, Name, TerraceBase.Info, TerraceGorge.Info, TerraceMine.Info);

    public static readonly Recipe Recipe = new(Info, () => [("Regions/" + Name, Make())]);

    /// <param name="sounds">False leaves out the music, which takes long to make.</param>
    internal static SceneObject Make(bool sounds = true) =>
        RegionMaker.Make(
            Info,
            TerraceHorizon.Make(),
            new() { Sun = new Color(2.76f, 2.05f, 1.08f), SkyLight = new(0.36f, 0.42f, 1.14f) },
            // Low in the left front of a runner who sets out; the horizon has the colour of the air.
            sun: new(0.55f, 0.62f, -0.5f),
            air: new(1, 0.76f, 0.5f),
            EffectLibrary.Stony,
            light: new(1.05f, 1, 0.93f),
            shadow: "9FB4D6",
            glow: "FFA81E",
            sounds ? new() { SecondGameMusic = FestivalMusic.Run() } : null,
            clear: 24
        );
}
