namespace Engine;

/// <summary>How a date stands in a dictionary.</summary>
public enum DateForm
{
    /// <summary>Seconds since 1970 of the true moment, read as local time; <see cref="Record.DatesAreLocal"/> makes it LocalSeconds.</summary>
    Seconds,

    /// <summary>Seconds since 1970 of what the clock showed, in no time zone.</summary>
    LocalSeconds,

    /// <summary>Text of the seconds and the letter of the date's own kind.</summary>
    Kinded,

    /// <summary>The same text, of a date that is always in UTC.</summary>
    KindedUtc,
}

/// <summary>What becomes of a value when another copy of its record is merged in.</summary>
public enum Merge
{
    /// <summary>This copy's value stays.</summary>
    Mine,

    /// <summary>The larger number or the later date.</summary>
    Max,

    /// <summary>The smaller number or the earlier date; a date that was never set does not count.</summary>
    Min,

    /// <summary>True when either is; numbers and enumerations join their bits.</summary>
    Or,

    /// <summary>List entries that only the other copy has are appended.</summary>
    Union,

    /// <summary>The nested records merge.</summary>
    Deep,
}

/// <summary>
/// Stores a field or auto property of a <see cref="Record"/> under a key. A value equal to the default, an empty
/// collection and an unset date are left out of the text; a missing key gives the value of a new record.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class KeyAttribute(string name) : Attribute
{
    object? _default,
        _omit;

    public string Name => name;

    /// <summary>Written whatever the value.</summary>
    public bool Always { get; set; }

    /// <summary>The value for a missing key, where a new record holds another one.</summary>
    public object? Default
    {
        get => _default;
        set
        {
            _default = value;
            HasDefault = true;
        }
    }

    /// <summary>The value that is left out of the text, where it is not the default.</summary>
    public object? Omit
    {
        get => _omit;
        set
        {
            _omit = value;
            HasOmit = true;
        }
    }

    /// <summary>A missing key leaves the value as it is.</summary>
    public bool Keep { get; set; }

    /// <summary>Without this key the record is of no use, and reading it fails.</summary>
    public bool Required { get; set; }

    /// <summary>Logged when the key is missing.</summary>
    public string? Warning { get; set; }

    /// <summary>The value is kept and handed on, but nothing in this game depends on it.</summary>
    public bool IsIdle { get; set; }

    /// <summary>Another member stands under the same key and is read from it, too. The first one is written.</summary>
    public bool IsShared { get; set; }

    public DateForm Date { get; set; }
    public Merge Merge { get; set; }

    internal bool HasDefault { get; private set; }
    internal bool HasOmit { get; private set; }
}
