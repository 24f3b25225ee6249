namespace Zephyrine;

/// <summary>
/// Remembers the names of the last screens and events, for error reports. Their details may concern the player, and are not kept.
/// </summary>
public sealed class ZPCrashlytics
{
    /// <summary>The number of screens that are kept, and of other events: neither pushes the other out.</summary>
    const int MostRemembered = 25;

    readonly record struct Step(string Name, bool IsScreen);

    readonly List<Step> _last = [];

    public void LogEvent(string name, Dict facts)
    {
        if (!ZPEventNames.IsInCrashReports(name))
            return;
        bool isScreen = name == ZPEventNames.Screen;
        lock (_last)
        {
            if (_last.Count(step => step.IsScreen == isScreen) == MostRemembered)
                _last.RemoveAt(_last.FindIndex(step => step.IsScreen == isScreen));
            _last.Add(new(isScreen ? Stored.TextOf(facts["Name"]) : name, isScreen));
        }
    }

    /// <summary>What happened since the last call, the oldest first; then it is forgotten.</summary>
    public string Take()
    {
        lock (_last)
        {
            string trail = string.Join(", ", _last.Select(static step => step.Name));
            _last.Clear();
            return trail;
        }
    }
}
