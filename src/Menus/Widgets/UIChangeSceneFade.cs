namespace Zephyrine;

/// <summary>Covers the window with a word while the player has to wait. It takes all touches until the caller closes it.</summary>
public static class UIChangeSceneFade
{
    /// <summary>Over the dialogs, below what is told in passing.</summary>
    const int Order = 100;
    static readonly Color _cover = Color.Hex("101820C0");

    /// <summary>Slow enough that a short wait passes without a flash.</summary>
    static readonly float _secondsToFade = 2 * _cover.A;

    static readonly PerGame<SceneObject?> _shown = new();

    public static bool IsShown => _shown.Value.Live() is not null;

    public static void Show(string tip)
    {
        Close();
        var sheet = _shown.Value = Canvas.Create(nameof(UIChangeSceneFade), Order).Object;
        var group = sheet.Add(new Group { Alpha = 0 });
        Kit.Cover(sheet, "Background", _cover);
        var plate = Kit.Picture(sheet, "Plate_Wood", Frame.Sized(560, 130)).Object;
        Kit.Text(plate, tip, Frame.Fill(30, 12, 30, 8), 44, Kit.Gold, name: "Tip");
        UIUtilities.FadeIn(group, inFadeDuration: _secondsToFade);
    }

    public static void Close()
    {
        _shown.Value.Live()?.Destroy();
        _shown.Value = null;
    }
}
