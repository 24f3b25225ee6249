using System.Globalization;

namespace Zephyrine;

/// <summary>Where the game tells what its players do. Analytics and crash reports listen, when there are any.</summary>
public sealed class Reports
{
    static readonly PerGame<Reports> _current = new(() => new());

    public static Reports Current => _current.Value;

    /// <summary>Something happened: its name, one of <c>ZPEventNames</c>, and what belongs to it.</summary>
    public event Action<string, Dict>? Event;

    /// <summary>What is now true of the player.</summary>
    public event Action<string, string>? Property;

    /// <summary>Money came or went.</summary>
    public event Action<MoneyFlow>? Money;

    /// <param name="facts">One that is null does not hold here, and is left out.</param>
    public static void Send(string name, params ReadOnlySpan<(string Name, object? Value)> facts)
    {
        if (Current.Event is not { } listeners)
            return;
        Dict told = [];
        foreach (var (fact, value) in facts)
            if (value is not null)
                told[fact] = value;
        listeners(name, told);
    }

    public static void Book(MoneyFlow flow) => Current.Money?.Invoke(flow);

    public static void SetMetric(string name, int value)
    {
        if (Current.Property is { } listeners)
            listeners(name, value.ToString(CultureInfo.InvariantCulture));
    }

    public static void SetAttribute(string name, string value) => Current.Property?.Invoke(name, value);
}
