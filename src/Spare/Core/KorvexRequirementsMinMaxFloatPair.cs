namespace Zephyrine;

/// <summary>Bounds of a real number, both belonging to the range. Numbers as near as the tolerance count as equal.</summary>
public sealed class KorvexRequirementsMinMaxFloatPair : IParsableJSONListElement
{
    const float DefaultTolerance = 1e-5f;
    const string MinKey = "Mn",
        MaxKey = "Mx",
        DisableKey = "DV",
        ToleranceKey = "TV";

    /// <summary>A bound equal to the disable value is open.</summary>
    public float DisableValue = -1,
        Min = -1,
        Max = -1;
    public float Tolerance = DefaultTolerance;

    public bool IsEnabled => !Min.AreEqual(DisableValue, Tolerance) || !Max.AreEqual(DisableValue, Tolerance);

    public bool IsValid(float value) =>
        (Min.AreEqual(DisableValue, Tolerance) || value.GreaterThanOrEqual(Min, Tolerance))
        && (Max.AreEqual(DisableValue, Tolerance) || value.LessThanOrEqual(Max, Tolerance));

    /// <summary>Without a disable value nothing says what an open bound is, and all stays as it is.</summary>
    public bool FromDict(Dict dict)
    {
        if (!dict.ContainsKey(DisableKey))
            return false;
        DisableValue = DictionaryHelper.ReadFloat(dict, DisableKey);
        (Min, Max) = (DictionaryHelper.ReadFloat(dict, MinKey, DisableValue), DictionaryHelper.ReadFloat(dict, MaxKey, DisableValue));
        Tolerance = DictionaryHelper.ReadFloat(dict, ToleranceKey, DefaultTolerance);
        return true;
    }

    public Dict ToDict()
    {
        var dict = new Dict();
        if (!IsEnabled)
            return dict;
        DictionaryHelper.AddFloat(dict, MinKey, Min, DisableValue);
        DictionaryHelper.AddFloat(dict, MaxKey, Max, DisableValue);
        (dict[DisableKey], dict[ToleranceKey]) = (DisableValue, Tolerance);
        return dict;
    }
}
