namespace Zephyrine;

/// <summary>Remembers the last screens and events by name, for whoever looks for the reason of an error. What belongs to them may concern the player, and is forgotten.</summary>
public sealed class ZPCrashlytics
{
    const int MostRemembered = 25;

    readonly Queue<string> _last = new();

    public void LogEvent(string name, Dict facts)
    {
        if (!ZPEventNames.IsInCrashReports(name)) return;
        if (_last.Count == MostRemembered) _last.Dequeue();
        _last.Enqueue(name == ZPEventNames.Screen ? Stored.TextOf(facts["Name"]) : name);
    }

    /// <summary>What happened since the last call, the oldest first.</summary>
    public string Take()
    {
        string trail = string.Join(", ", _last);
        _last.Clear();
        return trail;
    }
}
