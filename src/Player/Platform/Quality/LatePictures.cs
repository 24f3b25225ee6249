namespace Zephyrine;

/// <summary>
/// Takes a machine whose pictures come late to the next lower quality, and remembers that for its graphics card. A quality that the
/// player has chosen himself stays.
/// </summary>
/// <param name="clock">Seconds of real time.</param>
public sealed class LatePictures(Func<double> clock)
{
    /// <summary>Seconds without a picture in time until the quality gives way.</summary>
    public const float Patience = 4;

    /// <summary>"Medium" is made for machines without a graphics card: what is late there has other reasons.</summary>
    const int Least = 2;

    double? _since;

    static string Key => "QualityInTime " + World.Current.GraphicsCard;

    /// <summary>The best level that the graphics card has not been too slow for.</summary>
    public static int HighestInTime => World.Current.Settings.Int(Key, int.MaxValue);

    /// <summary>Once a picture.</summary>
    /// <param name="seconds">How long pictures take just now.</param>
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
