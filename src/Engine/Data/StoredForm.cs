/*
 * Chooses and builds the pair of functions that turn values of a type into their stored form and
 * back. Of tries the table of plain types first, then enumerations, dates, types with FromString,
 * elements, maps and lists; the last two wrap the form of their items, so nesting works by
 * recursion. A reader returns null for an unusable value and leaves the answer to its caller: a
 * record member falls back to its default, a list or map drops the entry. The owning record
 * decides how some dates are read and receives warnings.
 */
using System.Collections;

namespace Engine;

/// <summary>How the values of one type stand in a dictionary. Both ways are given the record that they belong to.</summary>
/// <param name="Read">From a stored value and the present one; null when the stored value is unusable.</param>
sealed record StoredForm(Func<object?, object?, Record, object?> Read, Func<object, Record, object?> Write)
{
    /// <summary>
    /// Found by exact type. Entries without a converter pass the object itself, so a Dict or
    /// List&lt;object?&gt; is shared between the record and the dictionary, not copied.
    /// </summary>
    static readonly Dictionary<Type, StoredForm> _plain = new()
    {
        [typeof(bool)] = Plain(v => Stored.Bool(v)),
        [typeof(int)] = Plain(v => Stored.Int(v)),
        [typeof(uint)] = Plain(v => Stored.UInt(v)),
        // Text counts, as it does for small numbers, and so do reals: many servers write each number as one.
        [typeof(long)] = Plain(v =>
            Stored.Int64(
                v is string text && long.TryParse(text, out long number) ? number
                : v is double real ? (long)real
                : v
            )
        ),
        [typeof(ulong)] = Plain(v => Stored.UInt64(v)),
        [typeof(float)] = Plain(v => Stored.Float(v)),
        [typeof(double)] = Plain(v => Stored.Double(v)),
        [typeof(string)] = Plain(v => v as string),
        [typeof(object)] = Plain(v => v),
        [typeof(Dict)] = Plain(v => v as Dict),
        [typeof(List<object?>)] = Plain(v => v as List<object?>),
        [typeof(Color)] = Plain(v => Stored.Color(v), v => Stored.Hex((Color)v)),
        [typeof(Vector2)] = Plain(v => Stored.Vector2(v), v => Numbers(((Vector2)v)[0], ((Vector2)v)[1])),
        [typeof(Vector3)] = Plain(v => Stored.Vector3(v), v => Numbers(((Vector3)v)[0], ((Vector3)v)[1], ((Vector3)v)[2])),
        [typeof(Quaternion)] = Plain(
            v => Stored.Quaternion(v),
            v => Numbers(((Quaternion)v)[0], ((Quaternion)v)[1], ((Quaternion)v)[2], ((Quaternion)v)[3])
        ),
    };

    // Integers in lists and behind integer keys are stored as text.
    static readonly StoredForm _textInt = Plain(v => Stored.Int(v), Stored.TextOf);
    /// <summary>
    /// More lenient than the form of a string member, which accepts only text: in a list, 7 reads
    /// as "7" and null as an empty text, so no entry is dropped.
    /// </summary>
    static readonly StoredForm _text = Plain(v => Stored.TextOf(v));

    /// <summary>
    /// The first match wins, so a type that has FromString and is also an element is stored as
    /// text.
    /// </summary>
    public static StoredForm Of(Type type, DateForm date)
    {
        // A nullable type needs no form of its own: its boxed value has the inner type, and null
        // never reaches Write.
        type = Nullable.GetUnderlyingType(type) ?? type;
        if (_plain.TryGetValue(type, out var plain))
            return plain;
        if (type.IsEnum)
            return Plain(v => Stored.Member(type, v), Stored.TextOf);
        if (type == typeof(DateTime))
            return OfDate(date);
        // The method must be public. It is given null when the stored value is not text, and the
        // type's own text must be what it can read back.
        if (type.GetMethod("FromString", [typeof(string)]) is { IsStatic: true } read)
            return Plain(v => read.Invoke(null, [v as string]), Stored.TextOf);
        if (typeof(IParsableJSONListElement).IsAssignableFrom(type))
            return OfElement(type);
        // Only types that are generic themselves get here with success; an array or a plain class
        // derived from List<int> ends in the exception.
        if (type.IsGenericType && type.GetGenericArguments() is var parts)
        {
            if (typeof(IDictionary).IsAssignableFrom(type))
                return OfMap(type, parts[0], OfItem(parts[1], parts[0] == typeof(int), date));
            if (typeof(IList).IsAssignableFrom(type))
                return OfList(type, OfItem(parts[0], true, date));
        }
        throw new NotSupportedException($"A record cannot store a {type.Name}: give the record its own ToDict and FromDict");
    }

    /// <summary>
    /// A List&lt;int&gt; of 1 and 2 is stored as "1" and "2". Numbers in a map become text only
    /// when its keys are int, too.
    /// </summary>
    static StoredForm OfItem(Type type, bool intAsText, DateForm date) =>
        type == typeof(string) ? _text
        : type == typeof(int) && intAsText ? _textInt
        : Of(type, date);

    /// <summary>
    /// For forms that need neither the present value nor the owner. Without a write function the
    /// value is stored as it is.
    /// </summary>
    static StoredForm Plain(Func<object?, object?> read, Func<object, object?>? write = null) =>
        new((stored, _, _) => read(stored), write is null ? (value, _) => value : (value, _) => write(value));

    static List<object?> Numbers(params ReadOnlySpan<float> numbers)
    {
        var list = new List<object?>(numbers.Length);
        foreach (float number in numbers)
            list.Add(number);
        return list;
    }

    /// <summary>
    /// The owner is asked at each call, not when the form is built, because forms are cached per
    /// type while the answer may differ between records. A member that decides it must be read
    /// before the dates.
    /// </summary>
    static StoredForm OfDate(DateForm form) =>
        form switch
        {
            DateForm.Seconds => new(
                (stored, _, owner) => owner.DatesAreLocal ? Epoch.Date(Stored.Double(stored)) : Epoch.LocalDate(Stored.Double(stored)),
                (date, owner) => owner.DatesAreLocal ? Epoch.ClockSeconds((DateTime)date) : Epoch.Seconds((DateTime)date)
            ),
            DateForm.LocalSeconds => Plain(v => Epoch.Date(Stored.Double(v)), v => Epoch.ClockSeconds((DateTime)v)),
            DateForm.KindedUtc => Plain(v => Epoch.Date(v as string), v => Epoch.Kinded((DateTime)v, DateTimeKind.Utc)),
            _ => Plain(v => Epoch.Date(v as string), v => Epoch.Kinded((DateTime)v, DateTimeKind.Unspecified)),
        };

    static StoredForm OfElement(Type type) =>
        new(
            (stored, present, _) =>
            {
                if (stored is not Dict dict)
                    return null;
                // A member's present element is filled in place, so other references to it see the
                // new values. Lists and maps pass null and get a new element for each entry.
                var element = (IParsableJSONListElement)(present ?? Activator.CreateInstance(type, nonPublic: true)!);
                element.FromDict(dict);
                return element;
            },
            (element, _) => ((IParsableJSONListElement)element).ToDict()
        );

    static StoredForm OfList(Type type, StoredForm item) =>
        new(
            (stored, _, owner) =>
            {
                if (Stored.List(stored) is not { } items)
                    return null;
                // Builds a new list instead of refilling the present one.
                var list = (IList)Activator.CreateInstance(type)!;
                foreach (object? one in items)
                    if (item.Read(one, null, owner) is { } value)
                        list.Add(value);
                return list;
            },
            (list, owner) =>
            {
                var items = new List<object?>(((IList)list).Count);
                // Null entries are skipped, also those whose element gives no dictionary, so
                // positions may shift.
                foreach (object? one in (IList)list)
                    if (one is not null && item.Write(one, owner) is { } value)
                        items.Add(value);
                return items;
            }
        );

    static StoredForm OfMap(Type type, Type keyType, StoredForm item) =>
        new(
            (stored, _, owner) =>
            {
                if (stored is not Dict members)
                    return null;
                var map = (IDictionary)Activator.CreateInstance(type)!;
                foreach (var (name, one) in members)
                {
                    // A bad key is warned about, a bad value is dropped in silence. If two names
                    // give the same key, such as "1" and "01" for int, the later one wins.
                    if (KeyOf(name, keyType) is not { } key)
                        owner.Warn($"'{name}' is no {keyType.Name}: this entry of {owner.GetType().Name} is left out");
                    else if (item.Read(one, null, owner) is { } value)
                        map[key] = value;
                }
                return map;
            },
            (map, owner) =>
            {
                var members = new Dict();
                // The cast to IDictionary matters: only its enumerator yields DictionaryEntry, the
                // generic one gives key-value pairs.
                foreach (DictionaryEntry entry in (IDictionary)map)
                    if (entry.Value is not null)
                        members[Stored.TextOf(entry.Key)] = item.Write(entry.Value, owner);
                return members;
            }
        );

    /// <summary>
    /// Gives null for a name that does not fit the key type. Whatever is neither string nor
    /// enumeration is parsed as int, so maps can have only these three kinds of key.
    /// </summary>
    static object? KeyOf(string name, Type type)
    {
        if (type == typeof(string))
            return name;
        // Unlike Stored.Member, this also accepts a number that no member of the enumeration has.
        if (type.IsEnum)
            return Enum.TryParse(type, name, out object? member) ? member : null;
        return int.TryParse(name, out int number) ? number : null;
    }
}
