using static Zephyrine.ZP2TutorialTrackPacing;

namespace Zephyrine;

/// <summary>Tells the player in a few words and pictures what to do next.</summary>
public sealed class UITutorialController : Component
{
    readonly Dictionary<DisplayType, UITutorialItem> _items = [];
    UITutorialItem? _current;

    protected override void Created()
    {
        // Arrows that fly by pass below the words of others.
        foreach (var (type, script) in TutorialScript.All.OrderBy(s => s.Value.Steps.Any(step => step.Part == TutorialPart.Words)))
            _items[type] = UITutorialItem.Create(Object, type.ToString(), script);
    }

    /// <summary>The message before ends in its own time, but only the last shows how to lean.</summary>
    public void ShowTutorialDisplay(DisplayType type, string text)
    {
        if (!_items.TryGetValue(type, out var item))
            return;
        _current = item;
        if (item.Device is not null)
            foreach (var other in _items.Values)
                other.Device?.Active = other == item;
        item.Show(text);
    }

    public void HideCurrentTutorial()
    {
        _current?.Disable();
        _current = null;
    }
}
