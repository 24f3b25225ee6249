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

    /// <summary>Days for which a level is not tried that has been too slow twice.</summary>
    const int Rest = 14;

    double? _since;

    static string Key => "QualityInTime " + World.Current.GraphicsCard;

    /// <summary>The best level that was not too slow for this graphics card.</summary>
    public static int HighestInTime => World.Current.Settings.Int(Key, int.MaxValue);

    /// <summary>1 for a level that has been too slow once, later the day on which it last was.</summary>
    static string Missed(int level) => $"{Key} {level}";

    static int Day => (int)(Epoch.Seconds(Time.UtcNow) / TimeSpan.SecondsPerDay);

    /// <summary>
    /// Each start tries one level more than the last one ended with, as other programs may have kept the machine busy then; but one that has
    /// been too slow twice only after some time.
    /// </summary>
    public static void TryHigher()
    {
        var settings = World.Current.Settings;
        if (settings.Has(Key) && Day - settings.Int(Missed(HighestInTime + 1)) >= Rest)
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
        World.Current.Settings.Set(Missed(level), World.Current.Settings.Has(Missed(level)) ? Day : 1);
        ZPQualitySettingsManager.ApplyQualitySettingsLevel(level - 1);
    }
}
