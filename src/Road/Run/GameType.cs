namespace Zephyrine;

/// <summary>How a loaded region is presented.</summary>
public enum RegionLoadType
{
    None,

    /// <summary>The camera flies in, and the title follows.</summary>
    FullIntro,
    TitleScreen,
    FrontEnd,
}

/// <summary>A kind of run: where, by which pacing and rules.</summary>
public sealed class GameType
{
    public int Region;

    /// <summary>Null takes the usual rules.</summary>
    public GameRunnerSettings? Settings;

    /// <summary>The template below "Track/"; without one the pacing is made from the text, or from the dictionary.</summary>
    public string PacingPrefabName = "";
    public string PacingData = "";
    public Dict? RawPacingData;
    public RegionLoadType LoadType = RegionLoadType.FullIntro;

    /// <summary>The pacing made of it for the run.</summary>
    public TrackPacing? Pacing;
}
