/*
 * Drives a slider and shows its object only during a load. Initialize empties and shows it,
 * progress moves it, and completion, failure or Reset hides it. Progress alone does not bring the
 * bar up, so Initialize has to come first.
 */
namespace Zephyrine;

/// <summary>Shows how far something has come that is being loaded. Hidden while nothing is.</summary>
public sealed class UGUILoadingBarController : Component
{
    Slider _bar = null!;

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
        Object.Active = false;
    }

    /// <summary>A load begins.</summary>
    public void Initialize()
    {
        _bar.Value = 0;
        Object.Active = true;
    }

    /// <summary>
    /// Taken as it comes, as a share of the whole: 1 is full.
    /// </summary>
    public void OnLoadingProgress(float progress) => _bar.Value = progress;

    public void OnLoadingCompleted()
    {
        _bar.Value = 1;
        Object.Active = false;
    }

    public void OnLoadingFailed() => Object.Active = false;
}
