/*
 * Keeps one buff as a keyed record, which FromDict fills from a dictionary and ResolveConflicts
 * combines with another record of the same artifact buff.
 */
namespace Zephyrine;

/// <summary>What a buff strengthens.</summary>
public enum BuffType
{
    Powerup,
    Artifact,
    /// <summary>
    /// Equals 2, the number of kinds above it, as long as new kinds go before it.
    /// </summary>
    Total,
}

/// <summary>A bought improvement of a power or artifact that lasts for some uses.</summary>
public sealed class Buff : Record
{
    public const int BaseCost = 120,
        BaseUses = 10;

    [Key("v", Always = true)]
    public int Version { get; private set; } = 1;

    [Key("c", Always = true, Keep = true, Merge = Merge.Max)]
    public int cost = BaseCost;

    [Key("t", Always = true, Default = BuffType.Powerup)]
    public BuffType buffType;

    /// <summary>Of the power or artifact.</summary>
    [Key("id", Always = true, Keep = true)]
    public int itemID = -1;

    [Key("u", Always = true, Keep = true, Merge = Merge.Max)]
    public int usesLeft = BaseUses;

    [Key("StatValueType", Always = true)]
    public StatValueType statValueType;

    [Key("StatValue", Always = true, Default = 0, Merge = Merge.Max)]
    public double statValue = 1;

    /// <summary>
    /// With a "v" of 0 or less this returns true without calling the base, so the fields keep their
    /// present values.
    /// </summary>
    public override bool FromDict(Dict dict) => DictionaryHelper.ReadInt(dict, "v") <= 0 || base.FromDict(dict);

    /// <summary>
    /// Two powerup buffs give false even when item and value type match; false means that nothing
    /// was merged.
    /// </summary>
    public bool ResolveConflicts(Buff other)
    {
        if (
            (buffType, other.buffType) != (BuffType.Artifact, BuffType.Artifact)
            || (itemID, statValueType) != (other.itemID, other.statValueType)
        )
            return false;
        MergeWith(other);
        return true;
    }
}
