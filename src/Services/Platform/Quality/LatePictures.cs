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

    double? _since;

    static string Key => "QualityInTime " + World.Current.GraphicsCard;

    /// <summary>The best level that was not too slow for this graphics card.</summary>
    public static int HighestInTime => World.Current.Settings.Int(Key, int.MaxValue);

    /// <summary>Each start tries one level more than the last one ended with: other programs may have kept the machine busy then.</summary>
    public static void TryHigher()
    {
        if (World.Current.Settings.Has(Key))
            World.Current.Settings.Set(Key, HighestInTime + 1);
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
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(level - 1);
    }
}
