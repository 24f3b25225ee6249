/*
 * Holds an amount and its means of payment, filled by key as a Record.
 */
namespace Zephyrine;

/// <summary>A price.</summary>
public sealed class CostData : Record
{
    /// <summary>
    /// None is named because the enum's zero value is Coin.
    /// </summary>
    [Key("CT", Always = true, Default = CostType.None, Warning = "CostData does NOT contain a CostType")]
    public CostType Cost;

    [Key("V", Always = true, Required = true, Warning = "CostData does NOT contain a Value")]
    public int Value;
}
