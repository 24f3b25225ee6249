/*
 * Has the world's photographer take the scene with the canvases switched off, and finishes in a
 * callback. The canvases stay off until that callback runs, and the caller hears the path only if
 * the picture was saved; with no photographer nothing happens.
 */
namespace Zephyrine;

/// <summary>Saves what the cameras see, without the interface, beside the player's files.</summary>
public static class SaveTexture
{
    const string LogChannel = "SaveTexture";

    /// <param name="saved">Told the path.</param>
    public static void TakeScreenShotNow(Action<string>? saved = null)
    {
        if (World.Current.Photograph is not { } photograph)
            return;
        string path = Path.Combine(KorvexFileSystem.GetInternalPersistantDataPath(), $"Picture_{Time.LocalNow:yyyy_MM_dd-HH_mm_ss}.png");
        // A copy, so that the callback goes through the same canvases even if the set changes
        // meanwhile.
        var hidden = Canvas.All.ToArray();
        foreach (var canvas in hidden)
            canvas.IsEnabled = false;
        photograph(new(-Screen.Current.Whole / 2, Screen.Current.Whole / 2), path, isSaved =>
        {
            foreach (var canvas in hidden)
                if (canvas.IsAlive())
                    canvas.IsEnabled = true;
            if (isSaved)
                saved?.Invoke(path);
            else
                KorvexLog.Error(LogChannel, "Save Exception: {0}", path);
        });
    }
}
