namespace Zephyrine;

/// <summary>Shows a short line over everything, which goes by itself and does not stop touches.</summary>
public static class UISimpleMessageMgr
{
    const int Order = 110;
    const float ShortTime = 2,
        LongTime = 3.5f,
        FadeTime = 0.25f,
        Width = 620,
        Margin = 26;

    static readonly PerGame<SceneObject?> _shown = new();

    /// <summary>Shows a line in place of the last one.</summary>
    /// <param name="above">Units from the window's lower edge.</param>
    public static void ShowMessage(string message, bool inLong = false, float above = 330)
    {
        _shown.Value?.Destroy();
        var sheet = Canvas.Create(nameof(UISimpleMessageMgr), Order).Object;
        (sheet.IsKept, _shown.Value) = (true, sheet);
        var group = sheet.Add(new Group { Alpha = 0 });
        var plate = Kit.Picture(sheet, "Plate_Well", Frame.At(Frame.Bottom, 0, above, Width, 80), "Message");
        plate.CatchesTouches = false;
        plate.Object.Add(Layout.Column(side: Margin, top: 18, bottom: 18, fits: true));
        Kit.Paragraph(plate.Object, message, Width - 2 * Margin, 32, Kit.Light, name: "Text");
        UIUtilities
            .FadeIn(group, inFadeDuration: FadeTime)
            .OnDone(() => UIUtilities.FadeOut(group, inFadeDuration: FadeTime).After(inLong ? LongTime : ShortTime).OnDone(sheet.Destroy));
    }
}
