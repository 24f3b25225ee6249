/*
 * Shows a slider while something loads and, on request, covers its parent behind it. Create builds
 * the bar and hides it at once. Initialize shows it empty, OnLoadingProgress moves it, and
 * completion, failure or Reset hides bar and cover together.
 */
namespace Zephyrine;

/// <summary>Shows the progress of a load. Hidden while nothing is loading.</summary>
public sealed class UGUILoadingBarController : Component
{
    static readonly Color _covered = Color.Hex("1A1C24B0");

    Slider _bar = null!;
    SceneObject? _background;

    public static UGUILoadingBarController Create(SceneObject parent, Frame frame)
    {
        var bar = Kit.Bar(parent, "Bar_Green", frame, name: "Loading");
        var made = bar.Object.Add(new UGUILoadingBarController { _bar = bar });
        made.Reset();
        return made;
    }

    public void Reset()
    {
        _bar.Value = 0;
        Hide();
    }

    /// <summary>Begins a load.</summary>
    /// <param name="inShowBackground">Covers the place on which the bar stands.</param>
    public void Initialize(bool inShowBackground = false)
    {
        _bar.Value = 0;
        Object.Active = true;
        if (!inShowBackground)
            return;
        // The cover is made at the first load that asks for it, then reused; a destroyed one is
        // built anew.
        if (!_background.IsAlive())
        {
            _background = Kit.Node(Object.Parent!, "Covered", Frame.Fill());
            _background.Add(new Shade { Tint = _covered });
        }
        _background!.Active = true;
        // The bar must stand before the background.
        _background.SiblingIndex = Object.SiblingIndex = int.MaxValue;
    }

    void Hide()
    {
        Object.Active = false;
        // There is no cover until a load has asked for one, and Create already gets here through
        // Reset.
        if (_background.Live() is { } background)
            background.Active = false;
    }

    public void OnLoadingProgress(float progress) => _bar.Value = progress;

    public void OnLoadingCompleted()
    {
        _bar.Value = 1;
        Hide();
    }

    public void OnLoadingFailed() => Hide();
}
