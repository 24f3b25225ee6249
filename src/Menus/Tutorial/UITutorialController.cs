using static Zephyrine.ZP2TutorialTrackPacing;

namespace Zephyrine;

/// <summary>Tells the player in a few words and pictures what to do next.</summary>
public sealed class UITutorialController : Component
{
    readonly Dictionary<DisplayType, UITutorialItem> _items = [];
    readonly ZPGameRunner? _game = ZPWorldInfo.RunnerGame;
    UITutorialItem? _current;
    string _text = "";

    /// <summary>What the player was reading when he held his run, and reads again when it goes on.</summary>
    UITutorialItem? _held;

    protected override void Created()
    {
        if (_game is not null)
        {
            _game.GamePaused += Hold;
            _game.GameResumed += GoOn;
        }
        // Arrows that fly by pass below the words of others.
        foreach (var (type, script) in TutorialScript.All.OrderBy(s => s.Value.Steps.Any(step => step.Part == TutorialPart.Words)))
            _items[type] = UITutorialItem.Create(Object, type.ToString(), script);
    }

    /// <summary>The message before ends in its own time, but only the last shows how to lean.</summary>
    public void ShowTutorialDisplay(DisplayType type, string text)
    {
        if (!_items.TryGetValue(type, out var item))
            return;
        // A held message would come late now, and may be in the way of the next one.
        if (_held != item)
            _held?.Disable();
        (_current, _text, _held) = (item, text, null);
        if (item.Device is not null)
            foreach (var other in _items.Values)
                other.Device?.Active = other == item;
        item.Show(text);
    }

    void Hold() => _held = _game is { Stage.TheRunner.IsDead: false } && _current is { Object.Active: true } ? _current : null;

    /// <summary>Shows the message again that the countdown has hidden: the danger of which it speaks is still ahead.</summary>
    void GoOn()
    {
        if (_held is not { } item)
            return;
        _current = item;
        item.Show(_text);
    }

    protected override void Destroyed()
    {
        if (_game is null)
            return;
        _game.GamePaused -= Hold;
        _game.GameResumed -= GoOn;
    }

    public void HideCurrentTutorial()
    {
        _current?.Disable();
        _current = null;
    }
}
