namespace Zephyrine;

/// <summary>Bounds of a number, both belonging to the range. A bound equal to the disable value is open.</summary>
public sealed class KorvexRequirementsMinMaxIntPair : IParsableJSONListElement
{
    const string MinKey = "Mn",
        MaxKey = "Mx",
        DisableKey = "DV";

    public int DisableValue = -1,
        Min = -1,
        Max = -1;

    public bool IsEnabled => Min != DisableValue || Max != DisableValue;

    public bool IsValid(int value) => (Min == DisableValue || value >= Min) && (Max == DisableValue || value <= Max);

    /// <summary>Without a disable value nothing says what an open bound is, and both stay open.</summary>
    public bool FromDict(Dict dict)
    {
        DisableValue = DictionaryHelper.ReadInt(dict, DisableKey, -1);
        bool known = dict.ContainsKey(DisableKey);
        Min = known ? DictionaryHelper.ReadInt(dict, MinKey, DisableValue) : DisableValue;
        Max = known ? DictionaryHelper.ReadInt(dict, MaxKey, DisableValue) : DisableValue;
        return known;
    }

    public Dict ToDict()
    {
        var dict = new Dict();
        DictionaryHelper.AddInt(dict, MinKey, Min, DisableValue);
        DictionaryHelper.AddInt(dict, MaxKey, Max, DisableValue);
        if (IsEnabled)
            dict[DisableKey] = DisableValue;
        return dict;
    }
}
