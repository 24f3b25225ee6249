namespace Zephyrine;

// What only some devices can do, and what a computer answers in their place.

/// <summary>Runs other programs, which no game here may.</summary>
public static class KorvexcliManager
{
    const string Refusal = "Invalid platform.";

    /// <param name="callback">Told the program's result, what it wrote, and what went wrong.</param>
    public static void Runcli(string inFilename, string inArgs, Action<int, string, string>? callback) => callback?.Invoke(-1, "", Refusal);

    public static void RuncliWithInput(string inFilename, string inArgs, string inInput, Action<int, string, string>? callback) =>
        Runcli(inFilename, inArgs, callback);

    public static int RuncliAndWait(string inFilename, string inArgs, Action<int, string, string>? callback)
    {
        Runcli(inFilename, inArgs, callback);
        return -1;
    }
}

/// <summary>Reads the lists of settings that some systems keep.</summary>
public static class KorvexPlistHelper
{
    public static Dict? LoadPlistToDictionary(string inPathToPlist)
    {
        KorvexLog.Error("PlistHelper", "LoadPlistToDictionary_Internal: Platform not supported!");
        return null;
    }
}

/// <summary>Tells where a screen is cut out. A window is whole.</summary>
public static class KorvexOSSafeAreaManager
{
    public static string? RetrieveBounds() => null;
}

/// <summary>Asks a device's owner what the game may use. Here it may what its player may.</summary>
public static class KorvexPermissionsHandler
{
    public static void RequestPermissions() { }
}

/// <summary>Puts pictures among those of the player.</summary>
public static class KorvexImageHelper
{
    sealed class Listeners
    {
        public Action? Succeeded;
        public Action<string>? Failed;
    }

    static readonly PerGame<Listeners> _listeners = new(static () => new());

    public static event Action? OnSaveToGallerySucceededEvent
    {
        add => _listeners.Value.Succeeded += value;
        remove => _listeners.Value.Succeeded -= value;
    }

    public static event Action<string>? OnSaveToGalleryFailedEvent
    {
        add => _listeners.Value.Failed += value;
        remove => _listeners.Value.Failed -= value;
    }

    /// <param name="fileName">Whatever names a folder in it does not count.</param>
    public static void SaveImageToGallery(byte[] imageData, string fileName)
    {
        var status = KorvexFileSystem.WriteFile(Path.Combine(UIShareHelper.PicturesFolder, Path.GetFileName(fileName)), imageData);
        if (status == KorvexFileSystem.Status.Ok)
            _listeners.Value.Succeeded?.Invoke();
        else
            _listeners.Value.Failed?.Invoke(status.ToString());
    }

    public static void CopyImageToGallery(string sourceFile, string fileName)
    {
        try
        {
            SaveImageToGallery(File.ReadAllBytes(sourceFile), fileName);
        }
        catch (Exception error) when (error is IOException or UnauthorizedAccessException)
        {
            _listeners.Value.Failed?.Invoke(error.Message);
        }
    }
}

/// <summary>Lets the player choose one of several texts.</summary>
public static class KorvexOSPickerManager
{
    const float Width = 560,
        RowHeight = 92;
    const int Order = 105;

    static readonly PerGame<Action<string>?> _dismissed = new();

    /// <summary>Told the text that was chosen.</summary>
    public static event Action<string>? PickerDismissedEvent
    {
        add => _dismissed.Value += value;
        remove => _dismissed.Value -= value;
    }

    /// <param name="cancelable">A press beside the list closes it.</param>
    public static void ShowPicker(string[] options, int selected, bool cancelable)
    {
        var sheet = Canvas.Create(nameof(KorvexOSPickerManager), Order).Object;
        var shade = Kit.Cover(sheet, "Shade", new(0, 0, 0, 0.5f));
        if (cancelable)
            shade.Add(new Button { Clicked = sheet.Destroy, Shrinks = false });
        var card = Kit.Picture(sheet, "Plate_Parchment", Frame.Sized(Width, options.Length * RowHeight + 60), "Card").Object;
        for (int i = 0; i < options.Length; i++)
        {
            string option = options[i];
            Kit.Button(
                card,
                i == selected ? "Button_Green" : "Button_Wood",
                Frame.At(Frame.Top, 0, -30 - i * RowHeight, Width - 60, RowHeight - 10),
                option,
                40,
                () =>
                {
                    sheet.Destroy();
                    DismissPicker(option);
                },
                "Option" + i
            );
        }
    }

    public static void DismissPicker(string text) => _dismissed.Value?.Invoke(text);
}
