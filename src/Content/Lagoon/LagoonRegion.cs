/*
 * Puts the lagoon together as a region: its bundle, its light and air, its horizon and its music.
 * Info describes the bundle from its three parts, Recipe pairs it with the asset path, and Make
 * hands everything to RegionMaker to get the scene object.
 */
namespace Content;

/// <summary>The third region: drowned temple gardens in a turquoise lagoon, on a bright late afternoon.</summary>
public static class LagoonRegion
{
    public const string Name = "Lagoon";
    public const int ID = 2;

    /// <summary>
    /// Must stay above Recipe: static fields are set in the order they are written, and Recipe
    /// reads this one at once.
    /// </summary>
    public static readonly RegionBundleInfo Info = RegionMaker.Bundle(ID, Name, LagoonBase.Info, LagoonFlume.Info, LagoonCornice.Info);

    /// <summary>
    /// The lambda puts off Make, music included, until the recipe asks for its assets.
    /// </summary>
    public static readonly Recipe Recipe = new(Info, () => [("Regions/" + Name, Make())]);

    /// <param name="sounds">False leaves out the music, which takes long to make.</param>
    internal static SceneObject Make(bool sounds = true) =>
        RegionMaker.Make(
            Info,
            LagoonHorizon.Make(),
            new()
            {
                Sun = new Color(2.9f, 2.2f, 1.35f),
                SkyLight = new(0.3f, 0.5f, 0.66f),
                GroundLight = new(0.14f, 0.33f, 0.36f),
                MiddleSky = new(0.24f, 0.66f, 0.86f),
                HighSky = new(0.01f, 0.22f, 0.6f),
                DeepAir = new(0.03f, 0.5f, 0.56f),
            },
            sun: new(0.66f, 0.68f, -0.3f),
            air: new(0.66f, 0.92f, 0.9f),
            EffectLibrary.Sandy,
            light: new(1.05f, 1.02f, 0.96f),
            shadow: "8FC4D8",
            glow: "FFB21E",
            sounds
                ? new()
                {
                    MenuMusic = LagoonMusic.Menu(),
                    GameMusic = LagoonMusic.Run(),
                    SecondGameMusic = ShantyMusic.Run(),
                }
                : null,
            clear: 38,
            lost: 130,
            Flights.OverWater()
        );
}
