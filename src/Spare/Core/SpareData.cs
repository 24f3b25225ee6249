/*
 * Moves typed values into and out of string-keyed dictionaries, through static members added to
 * DictionaryHelper, IParsableJSONListElementMethods and JSONTools. Simple writers go through Add,
 * which leaves out a value equal to its fallback, so a reader must name the same fallback to get
 * it back. Several list writers share AddFilled, and several readers with a ref target share
 * Replace. Turning a single stored value into a type is left to Stored, and dates to Epoch.
 * Writers differ on a key that exists: Add keeps the old value, dict.Add throws, and the indexer
 * overwrites.
 */
using System.Collections;
using System.Globalization;

namespace Zephyrine;

/// <summary>More ways to read and write string-keyed dictionaries. Records do without: their key lists say it all.</summary>
public static class SpareData
{
    /// <summary>
    /// Both names are part of the stored form: ListToDict writes them and ListFromDict looks them
    /// up, so after a change the entries of lists already stored would not be found.
    /// </summary>
    const string CountKey = "Count",
        EntryKey = "Entry";

    extension(DictionaryHelper)
    {
        // With the default fallback, false leaves no key at all unless always is set.
        public static void AddBool(Dict dict, string key, bool value, bool fallback = false, bool always = false) =>
            Add(dict, key, value, fallback, always);

        public static void AddInt64(Dict dict, string key, long value, long fallback = 0, bool always = false) =>
            Add(dict, key, value, fallback, always);

        public static void AddUInt(Dict dict, string key, uint value, uint fallback = 0, bool always = false) =>
            Add(dict, key, value, fallback, always);

        public static void AddULong(Dict dict, string key, ulong value, ulong fallback = 0, bool always = false) =>
            Add(dict, key, value, fallback, always);

        // The comparison with the fallback is exact and knows no tolerance: 0.00001 against 0 is
        // still written.
        public static void AddFloat(Dict dict, string key, float value, float fallback = 0, bool always = false) =>
            Add(dict, key, value, fallback, always);

        public static void AddDouble(Dict dict, string key, double value, double fallback = 0, bool always = false) =>
            Add(dict, key, value, fallback, always);

        // Null equals the default fallback and is left out; with always, the key is stored with
        // null behind it.
        public static void AddString(Dict dict, string key, string? value, string? fallback = null, bool always = false) =>
            Add(dict, key, value, fallback, always);

        /// <summary>Enumerations are stored by name.</summary>
        public static void AddEnum<T>(Dict dict, string key, T value, T fallback = default, bool always = false)
            where T : struct, Enum => Add(dict, key, value.ToString(), fallback.ToString(), always);

        // The fallback stands in for a missing key only; whatever a present key holds, null
        // included, goes to Stored.UInt.
        public static uint ReadUInt(Dict dict, string key, uint fallback = 0) =>
            dict.TryGetValue(key, out object? value) ? Stored.UInt(value) : fallback;

        public static long ReadInt64(Dict dict, string key, long fallback = 0) =>
            dict.TryGetValue(key, out object? value) ? Stored.Int64(value) : fallback;

        public static ulong ReadUInt64(Dict dict, string key, ulong fallback = 0) =>
            dict.TryGetValue(key, out object? value) ? Stored.UInt64(value) : fallback;

        // If AddFloat left out a 5 because its fallback was 5, reading without naming that
        // fallback gives 0.
        public static float ReadFloat(Dict dict, string key, float fallback = 0) =>
            dict.TryGetValue(key, out object? value) ? Stored.Float(value) : fallback;

        public static double ReadDouble(Dict dict, string key, double fallback = 0) =>
            dict.TryGetValue(key, out object? value) ? Stored.Double(value) : fallback;

        /// <summary>Writes a list when it holds something, integers as text.</summary>
        public static void AddIntList(Dict dict, string key, List<int>? list) =>
            AddFilled(dict, key, list?.Select(n => (object?)Stored.TextOf(n)));

        // With always, a null or empty list is stored as an empty list, so that the key is there
        // for the reader.
        public static void AddStringList(Dict dict, string key, List<string>? list, bool always = false)
        {
            if (list is { Count: > 0 })
                AddFilled(dict, key, list.Where(text => text is not null));
            else if (always)
                dict.Add(key, new List<object?>());
        }

        // Unlike AddIntList it stores an empty list too; a null list or a key that exists throws.
        public static void AddEnumList<T>(string key, List<T> list, Dict dict)
            where T : struct, Enum => dict.Add(key, list.ConvertAll(member => (object?)member.ToString()));

        /// <summary>Appends to the list, which is made when missing.</summary>
        public static bool ReadIntList(Dict dict, string key, ref List<int>? list)
        {
            // A missing key leaves the list as it was, even when that is null.
            if (!dict.TryGetValue(key, out object? value))
                return false;
            (list ??= []).AddRange(JSONTools.ReadIntList(value) ?? []);
            return true;
        }

        // Puts a new list in place of the caller's, where ReadIntList appends to it.
        public static bool ReadEnumList<T>(Dict dict, string key, ref List<T>? list)
            where T : struct, Enum => Replace(dict, key, ref list, JSONTools.ReadEnumList<T>);

        // The caller gets the stored list itself and no copy, so changes to it show in dict. A
        // value of another type makes the list null.
        public static bool ReadJSONList(Dict dict, string key, ref List<object?>? list) =>
            Replace(dict, key, ref list, value => value as List<object?>);

        public static bool ReadDictionary(Dict dict, string key, ref Dict? map) => Replace(dict, key, ref map, value => value as Dict);

        public static bool ReadDictionaryStringString(Dict dict, string key, ref Dictionary<string, string>? map) =>
            Replace(dict, key, ref map, value => (value as Dict)?.ToDictionary(entry => entry.Key, entry => Stored.TextOf(entry.Value)));

        // Keys must be whole numbers as text: "7" becomes 7, while "x" makes int.Parse throw
        // before map is replaced.
        public static bool ReadDictionaryIntInt(Dict dict, string key, ref Dictionary<int, int>? map) =>
            Replace(dict, key, ref map, value =>
                (value as Dict)?.ToDictionary(entry => int.Parse(entry.Key, CultureInfo.InvariantCulture), entry => Stored.Int(entry.Value))
            );

        /// <summary>
        /// Stores a list or map of any kind that a record can hold, when it holds something: lists of dates or of lists, maps behind
        /// members of an enumeration.
        /// </summary>
        public static void AddCollection<T>(Dict dict, string key, T? values, DateForm date = default)
            where T : class, ICollection
        {
            // Nothing is stored for an empty collection, so ReadCollection then returns false and
            // the caller keeps its old values. Reading needs the same date form as writing.
            if (values is { Count: > 0 })
                dict.Add(key, Stored.Write(values, date));
        }

        /// <summary>Entries that do not fit are left out, with a warning where a key is no key.</summary>
        public static bool ReadCollection<T>(Dict dict, string key, ref T? values, DateForm date = default)
            where T : class, ICollection => Replace(dict, key, ref values, stored => Stored.Read<T>(stored, date));

        /// <summary>Stores the dictionary itself when it holds something.</summary>
        public static void AddDictionary(Dict dict, string key, Dict? map)
        {
            // Since the map is shared, later changes to it also change what dict holds.
            if (map is { Count: > 0 })
                dict.Add(key, map);
        }

        public static void AddDictionaryStringString(Dict dict, string key, Dictionary<string, string>? map)
        {
            // The entries are copied into a new Dict, so later changes to map do not reach dict.
            if (map is { Count: > 0 })
                dict.Add(key, new Dict(map.Select(entry => KeyValuePair.Create(entry.Key, (object?)entry.Value))));
        }

        // The indexer replaces a value already under the key, and a zero vector is written like
        // any other.
        public static void AddVector2(Dict dict, string key, Vector2 value) => dict[key] = new List<object?> { value.X, value.Y };

        public static void AddVector3(Dict dict, string key, Vector3 value) => dict[key] = new List<object?> { value.X, value.Y, value.Z };

        public static void AddQuaternion(Dict dict, string key, Quaternion value) =>
            dict[key] = new List<object?> { value.X, value.Y, value.Z, value.W };

        public static Vector2 ReadVector2(Dict dict, string key, Vector2 fallback = default) =>
            Stored.Vector2(dict.GetValueOrDefault(key)) ?? fallback;

        public static Vector3 ReadVector3(Dict dict, string key, Vector3 fallback = default) =>
            Stored.Vector3(dict.GetValueOrDefault(key)) ?? fallback;

        // The fallback must be named, because default(Quaternion) is all zeros and so no rotation,
        // unlike Quaternion.Identity.
        public static Quaternion ReadQuaternion(Dict dict, string key, Quaternion fallback) =>
            Stored.Quaternion(dict.GetValueOrDefault(key)) ?? fallback;

        public static void WriteColorAsHexString(Dict dict, string key, Color value) => dict[key] = Stored.Hex(value);

        // Black is also the result when nothing was read, so only found tells a stored black from
        // none.
        public static Color ReadColor(Dict dict, string key, out bool found) =>
            DictionaryHelper.ReadColorFromHexString(dict, key, out found, Color.Black);

        public static Color ReadColorFromHexString(Dict dict, string key, out bool found, Color fallback)
        {
            var color = Stored.Color(dict.GetValueOrDefault(key));
            // This follows what Stored.Color could make of the value, not whether the key exists.
            found = color is not null;
            return color ?? fallback;
        }

        /// <summary>Stores seconds since 1970: of the true moment, or with isLocal of what the clock showed.</summary>
        public static void AddDateTime(string key, DateTime date, Dict dict, bool isLocal = false) =>
            dict.Add(key, isLocal ? Epoch.ClockSeconds(date) : Epoch.Seconds(date));

        public static bool ReadDateTime(Dict dict, string key, ref DateTime date, bool isLocal = false)
        {
            if (!dict.TryGetValue(key, out object? value))
                return false;
            // isLocal must be the same as it was in AddDateTime: clock seconds go back through
            // Epoch.Date, those of the true moment through Epoch.LocalDate.
            date = isLocal ? Epoch.Date(Stored.Double(value)) : Epoch.LocalDate(Stored.Double(value));
            return true;
        }

        /// <summary>Stores the seconds with a letter for the kind of date.</summary>
        public static void AddDateTimeWithKind(string key, DateTime date, Dict dict, DateTimeKind kind = DateTimeKind.Unspecified) =>
            dict.Add(key, Epoch.Kinded(date, kind));

        public static bool ReadDateTimeWithKind(Dict dict, string key, ref DateTime date)
        {
            // Only text is accepted, since the letter for the kind is part of it; a plain number
            // becomes null here. When the result is false, date is untouched.
            if (Epoch.Date(dict.GetValueOrDefault(key) as string) is not { } read)
                return false;
            date = read;
            return true;
        }

        /// <summary>Reads the packed 64-bit dates of old saves.</summary>
        public static bool ReadDateTimeBinary(Dict dict, string key, ref DateTime date)
        {
            if (!dict.TryGetValue(key, out object? value))
                return false;
            // The number is expected as text. Content of another type counts as 0, which
            // FromBinary turns into the first moment of year 1; text that is no number throws.
            date = DateTime.FromBinary(long.Parse(value as string ?? "0", CultureInfo.InvariantCulture));
            return true;
        }

        // Dividing by 1000.0 instead of 1000 keeps the fraction: 1500 becomes 1.5 seconds.
        public static DateTime MillisecondsSinceEpochToDateTimeLocal(long milliseconds) => Epoch.LocalDate(milliseconds / 1000.0);

        /// <summary>Stores what the element writes, when that is something.</summary>
        public static void AddObject(string key, IParsableJSONListElement? element, Dict dict)
        {
            // A null element and one that writes nothing both leave dict unchanged, so an earlier
            // entry stays.
            if (element?.ToDict() is not { Count: > 0 } written)
                return;
            // A second write under the key is reported but still wins.
            if (dict.ContainsKey(key))
                KorvexLog.Error("Utilities", "Key already exists: {0}", key);
            dict[key] = written;
        }

        /// <summary>Fills the element; false when there is no object under the key or the element refuses it.</summary>
        public static bool ReadObject(Dict dict, string key, IParsableJSONListElement? element) =>
            element is not null && dict.GetValueOrDefault(key) is Dict stored && element.FromDict(stored);

        // Null elements are dropped on the way, so later ones move up; a null or empty list leaves
        // no key.
        public static void AddCustomList<T>(string key, List<T>? list, Dict dict)
            where T : IParsableJSONListElement => AddFilled(dict, key, JSONTools.ToDictListToObjectList(list));

        // An empty map is stored too, and a key that exists throws.
        public static void AddStringKeyDictionary<T>(string key, Dictionary<string, T> map, Dict dict)
            where T : IParsableJSONListElement =>
            dict.Add(key, new Dict(map.Select(entry => KeyValuePair.Create(entry.Key, (object?)entry.Value.ToDict()))));

        /// <summary>Adds a new element for every object of the stored map.</summary>
        public static bool ReadStringKeyDictionary<T>(Dict dict, string key, Dictionary<string, T> map)
            where T : IParsableJSONListElement, new()
        {
            if (!dict.TryGetValue(key, out object? value))
                return false;
            // A value that is no map counts as an empty one, and the result is still true.
            foreach (var (name, member) in value as Dict ?? [])
            {
                if (member is not Dict stored)
                    continue;
                // A stored entry with the name of one already in map is reported, and a new
                // element then takes the old one's place.
                if (map.ContainsKey(name))
                    KorvexLog.Error("Utilities", "Key already exists: {0}", name);
                (map[name] = new()).FromDict(stored);
            }
            return true;
        }

        /// <summary>The value in the type asked for, converted where numbers, text and truth values allow it.</summary>
        public static T? TryGetKeyValueOrDefault<T>(Dict? dict, string key, T? fallback = default)
        {
            if (dict is null || !dict.TryGetValue(key, out object? value))
                return fallback;
            // A fitting value is returned without conversion, so lists and maps come back as the
            // same object that dict holds.
            if (value is T fitting)
                return fitting;
            // Where T can be null, a stored null is an answer and beats the fallback. For a type
            // such as int it goes on to ChangeType, which throws InvalidCastException, and so ends
            // in the fallback.
            if (value is null && default(T) is null)
                return default;
            try
            {
                // With int asked for, the text "12" gives 12, while "x" is a FormatException and
                // 3000000000 an OverflowException; both are logged and give the fallback.
                return (T?)Convert.ChangeType(value, typeof(T), CultureInfo.InvariantCulture);
            }
            catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
            {
                KorvexLog.Error(
                    "Utilities",
                    "Invalid Cast Exception: key:({0}) for object: {1} + expectedType: {2}",
                    key,
                    value?.GetType().Name ?? "<null objval>",
                    typeof(T).Name
                );
                return fallback;
            }
        }

        /// <summary>The same keys with equal values, where numbers of different widths and their texts are equal too.</summary>
        public static bool DictionaryEquals(Dict? a, Dict? b)
        {
            // Two nulls are equal, but null and an empty map are not.
            if (a is null || b is null)
                return a == b;
            // With equal counts, finding each key of a in b is enough, as b then has no room for a
            // key of its own.
            if (a.Count != b.Count)
                return false;
            // Conversion is tried only where plain equality fails. A nested List equals only
            // itself, since it has no equality by content and cannot be converted.
            foreach (var (key, value) in a)
                if (!b.TryGetValue(key, out object? other) || !object.Equals(value, other) && !EqualsConverted(value, other))
                    return false;
            return true;
        }
    }

    extension(IParsableJSONListElementMethods)
    {
        public static string ListToJSONString<T>(List<T> list)
            where T : IParsableJSONListElement => Json.Write(IParsableJSONListElementMethods.ListToDict(list));

        // Null also comes back for JSON that is no object, such as a bare list.
        public static List<T>? ListFromJSONString<T>(string text)
            where T : IParsableJSONListElement, new() =>
            Json.Read(text) is Dict dict ? IParsableJSONListElementMethods.ListFromDict<T>(dict) : null;

        /// <summary>{"Count":2,"Entry0":{...},"Entry1":{...}}</summary>
        public static Dict ListToDict<T>(List<T> list)
            where T : IParsableJSONListElement
        {
            // ListFromDict relies on this number to know how many entries to look for.
            var dict = new Dict { [CountKey] = list.Count };
            for (int i = 0; i < list.Count; i++)
                dict[EntryKey + i] = list[i].ToDict();
            return dict;
        }

        /// <summary>Null when the count is negative or an entry is missing or no object.</summary>
        public static List<T>? ListFromDict<T>(Dict dict)
            where T : IParsableJSONListElement, new()
        {
            int count = DictionaryHelper.ReadInt(dict, CountKey);
            if (count < 0)
                return null;
            var list = new List<T>();
            for (int i = 0; i < count; i++)
            {
                // One gap gives up the whole list: a count of 3 with only Entry0 and Entry2 gives
                // null, not two elements.
                if (dict.GetValueOrDefault(EntryKey + i) is not Dict entry)
                    return null;
                var element = new T();
                element.FromDict(entry);
                list.Add(element);
            }
            return list;
        }
    }

    extension(JSONTools)
    {
        public static int ReadInt(object? value) => Stored.Int(value);

        public static uint ReadUInt(object? value) => Stored.UInt(value);

        public static double ReadDouble(object? value) => Stored.Double(value);

        public static float ReadFloat(object? value) => value is uint n ? n : Stored.Float(value);

        public static long ReadInt64(object? value) => Stored.Int64(value);

        public static ulong ReadUInt64(object? value) => Stored.UInt64(value);

        // Only a real truth value counts; the text "true" or the number 1 gives the fallback.
        public static bool ReadBool(object? value, bool fallback = false) => value as bool? ?? fallback;

        // A number is not turned into text but gives the fallback.
        public static string? ReadString(object? value, string? fallback = null) => value as string ?? fallback;

        /// <summary>A list of three numbers, or one to three numbers as text in parentheses.</summary>
        public static Vector3 ReadVector3(object? value)
        {
            if (value is not string text)
                return Stored.Vector3(value) ?? default;
            var parts = text.Replace("(", "").Replace(")", "").Split(',');
            var vector = Vector3.Zero;
            // "(1,2)" gives 1, 2, 0, since a part not given stays zero, as does one that cannot be
            // read. With four parts the loop does not run, and the result is the zero vector.
            for (int i = 0; i < parts.Length && parts.Length <= 3; i++)
                vector[i] = float.TryParse(parts[i], NumberStyles.Float, CultureInfo.InvariantCulture, out float part) ? part : 0;
            return vector;
        }

        // Text is parsed by the invariant culture, so the system's language does not change the
        // result; text that is no date gives the fallback.
        public static DateTime ReadDateTime(object? value, DateTime fallback) =>
            value switch
            {
                null => fallback,
                DateTime date => date,
                _ => DateTime.TryParse(Stored.TextOf(value), CultureInfo.InvariantCulture, out var date) ? date : fallback,
            };

        public static List<object?>? IntListToObjectList(List<int>? list) => list?.ConvertAll(n => (object?)n);

        /// <summary>The map as JSON, such as {"1":10}; nothing for no map.</summary>
        public static string WriteDictionaryIntInt(Dictionary<int, int>? map) =>
            map is null
                ? ""
                : Json.Write(new Dict(map.Select(entry => KeyValuePair.Create(Stored.TextOf(entry.Key), (object?)entry.Value))));

        /// <summary>The member of that name or number; a number need not be a member's.</summary>
        public static T ReadEnumUnsafe<T>(object value)
            where T : struct, Enum => Enum.Parse<T>(Stored.TextOf(value));

        // Null means that Stored.List made no list of the value, which is different from an empty
        // list.
        public static List<int>? ReadIntList(object? value) => Stored.List(value)?.Cast<object?>().Select(Stored.Int).ToList();

        public static List<float>? ReadFloatList(object? value) => Stored.List(value)?.Cast<object?>().Select(Stored.Float).ToList();

        /// <summary>Names that are no members are left out.</summary>
        public static List<T>? ReadEnumList<T>(object? value)
            where T : struct, Enum =>
            Stored.List(value)?.Cast<object?>().Select(item => Stored.Member(typeof(T), item)).OfType<T>().ToList();

        // A null list gives an empty one, for which AddFilled then writes no key.
        public static List<object?> ToDictListToObjectList<T>(List<T>? elements)
            where T : IParsableJSONListElement =>
            [.. (elements ?? []).Where(element => element is not null).Select(element => element.ToDict())];
    }

    static void Add<T>(Dict dict, string key, T value, T fallback, bool always)
    {
        // TryAdd keeps the first value under a key and drops a second one silently, even with
        // always.
        if (always || !EqualityComparer<T>.Default.Equals(value, fallback))
            dict.TryAdd(key, value);
    }

    static void AddFilled(Dict dict, string key, IEnumerable<object?>? items)
    {
        // ToList runs the lazy query once, so the test for emptiness sees what the caller's filter
        // left over and not the length of the source list.
        if (items?.ToList() is { Count: > 0 } list)
            dict.Add(key, list);
    }

    /// <summary>
    /// True says that the key exists, not that its value could be read: read may give null, and
    /// target is then null. A missing key, or an exception from read, leaves target as it was.
    /// </summary>
    static bool Replace<T>(Dict dict, string key, ref T? target, Func<object?, T?> read)
        where T : class
    {
        if (!dict.TryGetValue(key, out object? value))
            return false;
        target = read(value);
        return true;
    }

    /// <summary>
    /// Values of one type were already compared by Equals, so only differing types are tried. The
    /// other direction is used only when the first cannot convert: "x" fails to become the number
    /// 5, then 5 becomes "5", which is not "x", and the result is false.
    /// </summary>
    static bool EqualsConverted(object? a, object? b) =>
        a is IConvertible && b is IConvertible && a.GetType() != b.GetType() && (As(a, b) ?? As(b, a) ?? false);

    static bool? As(object value, object other)
    {
        try
        {
            // The number 5 against the text "5" is converted to text and found equal.
            return object.Equals(Convert.ChangeType(value, other.GetType(), CultureInfo.InvariantCulture), other);
        }
        catch (Exception error) when (error is InvalidCastException or FormatException or OverflowException)
        {
            // Null stands for "cannot be converted", apart from false for "converted but unequal";
            // EqualsConverted needs the difference to know when to try the other way.
            return null;
        }
    }
}
