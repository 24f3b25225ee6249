/*
 * Runs a progress bar from 0 to 1 along with a load, optionally over a dark cover. `Create` leaves
 * it hidden, `Initialize` shows it at 0, `OnLoadingProgress` moves it, and completion or failure
 * hides bar and cover together.
 */
namespace Zephyrine;

/// <summary>Shows how far something has come that is being loaded. Hidden while nothing is.</summary>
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

    /// <summary>A load begins.</summary>
    /// <param name="inShowBackground">Covers what the bar stands on.</param>
    public void Initialize(bool inShowBackground = false)
    {
        _bar.Value = 0;
        Object.Active = true;
        if (!inShowBackground)
            return;
        // Made at first need and reused while it is alive.
        if (!_background.IsAlive())
        {
            _background = Kit.Node(Object.Parent!, "Covered", Frame.Fill());
            _background.Add(new Shade { Tint = _covered });
        }
        _background!.Active = true;
        // The bar stands before it.
        _background.SiblingIndex = Object.SiblingIndex = int.MaxValue;
    }

    void Hide()
    {
        Object.Active = false;
        // The cover is a sibling of the bar, not its child, so it has to be switched off
        // separately.
        if (_background.Live() is { } background)
            background.Active = false;
    }

    public void OnLoadingProgress(float progress) => _bar.Value = progress;

    public void OnLoadingCompleted()
    {
        _bar.Value = 1;
        Hide();
    }

    /// <summary>
    /// Leaves the value where it stopped; `Initialize` sets it to 0 before the bar is seen again.
    /// </summary>
    public void OnLoadingFailed() => Hide();
}
