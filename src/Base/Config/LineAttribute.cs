namespace Zephyrine;

/// <summary>Names the kind of configuration line that a record is read from.</summary>
/// <param name="index">Written as the first field of the line; a line that is read may carry another one.</param>
/// <param name="errorCode">Shown to the player when a line of this kind fails.</param>
[AttributeUsage(AttributeTargets.Class)]
public sealed class LineAttribute(string keyword, int index, int errorCode) : Attribute
{
    static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, LineAttribute> _known = new();

    public string Keyword => keyword;
    public int Index => index;
    public int ErrorCode => errorCode;

    /// <summary>Lines of this kind are written and known, but this edition has no use for them and skips them.</summary>
    public bool IsUnread { get; init; }

    /// <summary>Another keyword that such lines may bear.</summary>
    public string? OldKeyword { get; init; }

    internal IEnumerable<string> Keywords => OldKeyword is null ? [Keyword] : [Keyword, OldKeyword];

    public static LineAttribute Of(Type record) =>
        _known.GetOrAdd(record, static type =>
            (LineAttribute?)GetCustomAttribute(type, typeof(LineAttribute))
            ?? throw new InvalidOperationException($"{type.Name} names no configuration line")
        );
}
