namespace Zephyrine;

/// <summary>Shows over everything that the game is at work, and keeps presses away until it is done.</summary>
public static class KorvexOSActivityViewManager
{
    const float BackgroundAlpha = 0.35f,
        Width = 560,
        Height = 300;
    const int Order = 105;

    static readonly PerGame<SceneObject?> _shown = new();

    /// <param name="canceled">Called when the player does not want to wait; without it he has to.</param>
    public static void ShowActivityView(string title, string message, Action? canceled = null) =>
        ShowActivityViewWithAlpha(title, message, BackgroundAlpha, canceled);

    /// <param name="alpha">How dark everything behind it becomes.</param>
    public static void ShowActivityViewWithAlpha(string title, string message, float alpha, Action? canceled = null)
    {
        HideActivityView();
        var sheet = Canvas.Create(nameof(KorvexOSActivityViewManager), Order).Object;
        (sheet.IsKept, _shown.Value) = (true, sheet);
        Kit.Cover(sheet, "Shade", new(0, 0, 0, alpha));
        var card = Kit.Picture(sheet, "Plate_Parchment", Frame.Sized(Width, Height), "Card").Object;
        Kit.Text(card, title, Frame.Above(70, -26, 30), 48, Kit.Gold, name: "Title");
        LoadingSpinner.Create(card, Frame.At(Frame.Middle, 0, -4, 92, 92));
        Kit.Text(card, message, Frame.Below(54, 34, 30), 34, Kit.Quiet, name: "Message");
        if (canceled is null)
            return;
        var below = Frame.At(Frame.Middle, 0, -Height / 2 - 80, 260, 96);
        Kit.Button(sheet, "Button_Wood", below, "取消", 44, HideActivityView, "Cancel").Clicked += canceled;
    }

    public static void HideActivityView()
    {
        _shown.Value.Live()?.Destroy();
        _shown.Value = null;
    }
}
