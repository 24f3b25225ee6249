namespace Zephyrine;

/// <summary>
/// Lowers the quality by a level when frames come late for some time, and remembers that for the graphics card. A quality that the player
/// has chosen himself stays.
/// </summary>
/// <param name="clock">Seconds of real time.</param>
public sealed class LatePictures(Func<double> clock)
{
    /// <summary>Seconds of late frames until the quality is lowered.</summary>
    public const float Patience = 4;

    /// <summary>"Low". Below it runners have no shadow, and nobody could tell where a jump ends.</summary>
    const int Least = 1;

    /// <summary>A level that has been too slow so often is not tried again.</summary>
    const int MostMisses = 2;

    double? _since;

    static string Key => "QualityInTime " + World.Current.GraphicsCard;

    /// <summary>The best level that was not too slow for this graphics card.</summary>
    public static int HighestInTime => World.Current.Settings.Int(Key, int.MaxValue);

    /// <summary>How often a level has been too slow.</summary>
    static string Misses(int level) => $"{Key} {level}";

    /// <summary>
    /// Each start tries one level more than the last one ended with, as other programs may have kept the machine busy then; but none that has
    /// been too slow twice.
    /// </summary>
    public static void TryHigher()
    {
        var settings = World.Current.Settings;
        if (settings.Has(Key) && settings.Int(Misses(HighestInTime + 1)) < MostMisses)
            settings.Set(Key, HighestInTime + 1);
    }

    /// <summary>Call it once a frame.</summary>
    /// <param name="seconds">The present time for a frame.</param>
    public void Judge(float seconds)
    {
        float limit = Surroundings.Current.LatePicture;
        int level = ZPQualitySettingsManager.CurrentQualitySettingsLevel;
        if (limit == 0 || seconds <= limit || level <= Least || GameProfile.SharedInstance.ProfileData.Quality >= 0)
        {
            _since = null;
            return;
        }
        _since ??= clock();
        if (clock() - _since < Patience)
            return;
        _since = null;
        World.Current.Settings.Set(Key, level - 1);
        World.Current.Settings.Set(Misses(level), World.Current.Settings.Int(Misses(level)) + 1);
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(level - 1);
    }
}
