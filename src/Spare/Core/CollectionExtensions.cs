/*
 * Builds new dictionaries from old ones through one loop in ConvertAll, to which the key, value
 * and clone variants pass the unchanged half as an identity function, and tests lists and values
 * for membership.
 */
namespace Zephyrine;

/// <summary>Maps made from other maps, and questions to lists.</summary>
public static class CollectionExtensions
{
    /// <summary>When two keys become one, the later entry wins.</summary>
    public static Dictionary<KOut, VOut> ConvertAll<K, V, KOut, VOut>(this Dictionary<K, V> map, Func<K, KOut> ofKey, Func<V, VOut> ofValue)
        where K : notnull
        where KOut : notnull
    {
        // The result compares keys by the default comparer of KOut, whatever comparer the source
        // map uses.
        var made = new Dictionary<KOut, VOut>(map.Count);
        foreach (var (key, value) in map)
            made[ofKey(key)] = ofValue(value);
        return made;
    }

    public static Dictionary<KOut, V> ConvertAllKeys<K, V, KOut>(this Dictionary<K, V> map, Func<K, KOut> ofKey)
        where K : notnull
        where KOut : notnull => map.ConvertAll(ofKey, value => value);

    public static Dictionary<K, VOut> ConvertAllValues<K, V, VOut>(this Dictionary<K, V> map, Func<V, VOut> ofValue)
        where K : notnull => map.ConvertAll(key => key, ofValue);

    /// <summary>
    /// Only the values are cloned, as deep as their own Clone goes; the keys are shared, and a null
    /// value throws.
    /// </summary>
    public static Dictionary<K, V> DeepCopyCloneable<K, V>(this Dictionary<K, V> map)
        where K : notnull
        where V : ICloneable => map.ConvertAllValues(value => (V)value.Clone());

    /// <summary>Types that derive from it do not count.</summary>
    public static bool ContainsAnObjectOfExactlyType<T>(this IEnumerable<object?> list) => list.Any(item => item?.GetType() == typeof(T));

    public static bool IsAnyOf<T>(this T value, params T[] values) => values.Contains(value);
}
