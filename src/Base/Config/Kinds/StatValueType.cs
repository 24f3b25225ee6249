namespace Zephyrine;

/// <summary>How an upgrade's amount combines with the value it changes.</summary>
public enum StatValueType
{
    /// <summary>Adds that share of the default.</summary>
    Percent,

    /// <summary>Replaces the value.</summary>
    Absolute,

    /// <summary>Adds the amount.</summary>
    Relative,
}
