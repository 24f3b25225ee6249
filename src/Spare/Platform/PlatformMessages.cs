namespace Zephyrine;

/// <summary>
/// A phone's service tells what it has done by messages: a name and a text. Listeners hear of each as an event with a name of its own
/// and what belongs to it.
/// </summary>
public abstract class PlatformMessages
{
    /// <summary>Told the name of each event, and what belongs to it.</summary>
    public event Action<string, object?[]>? Told;

    /// <summary>The service has sent a message.</summary>
    public abstract void Receive(string message, string text = "");

    protected void Tell(string name, params object?[] facts) => Told?.Invoke(name, facts);

    /// <summary>A missing text is an empty one.</summary>
    protected static string Text(Dict told, string key) => told.GetValueOrDefault(key) as string ?? "";

    /// <summary>A record that cannot be read has no values.</summary>
    protected internal static T Make<T>(object? stored)
        where T : Record, new()
    {
        T record = new();
        if (stored is Dict dict)
            record.FromDict(dict);
        return record;
    }
}
