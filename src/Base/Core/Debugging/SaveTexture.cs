namespace Zephyrine;

/// <summary>Saves what the cameras see, without the interface, beside the player's files.</summary>
public static class SaveTexture
{
    const string LogChannel = "SaveTexture";

    /// <param name="saved">Told the path.</param>
    /// <param name="camera">The picture shows only what this camera sees.</param>
    public static void TakeScreenShotNow(Action<string>? saved = null, Camera? camera = null)
    {
        if (World.Current.Photograph is not { } photograph)
            return;
        string path = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), $"Picture_{Time.LocalNow:yyyy_MM_dd-HH_mm_ss}.png");
        Component[] hidden = [.. Canvas.All, .. Camera.All.Where(other => camera is not null && other != camera && other.Target is null)];
        foreach (var other in hidden)
            other.IsEnabled = false;
        photograph(new(-Screen.Current.Whole / 2, Screen.Current.Whole / 2), path, isSaved =>
        {
            foreach (var other in hidden)
                if (other.IsAlive())
                    other.IsEnabled = true;
            if (isSaved)
                saved?.Invoke(path);
            else
                KorvexLog.Error(LogChannel, "Save Exception: {0}", path);
        });
    }
}
