/*
 * Moves the keyed members of records into dictionaries and back, and also merges, resets and
 * checks them. Of builds one array of members per record type by reflection and caches it, and
 * Record walks that array for each operation. A member pairs a field with the StoredForm that
 * converts its value, and with the values that decide what is left out and what a missing key
 * gives. Members hold no state of a single record, so all records of a type share them.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Globalization;
using System.Reflection;

namespace Engine;

/// <summary>One keyed member of a record type. All is found out once per type; a read costs a look-up and a conversion.</summary>
sealed class RecordMember
{
    /// <summary>
    /// Threads that meet a new type together may each build its array, but only one is kept and
    /// returned.
    /// </summary>
    static readonly ConcurrentDictionary<Type, RecordMember[]> _known = new();

    /// <summary>
    /// For an auto property this is the backing field, so no accessor runs.
    /// </summary>
    readonly FieldInfo _place;
    readonly KeyAttribute _key;
    readonly StoredForm _form;
    /// <summary>
    /// With Default = 5 on a field that starts at 3, _usual is 3 and the other two are 5: a 3 is
    /// written, a 5 is left out and reads back as 5.
    /// </summary>
    readonly object? _missing,
        _omitted,
        _usual;

    RecordMember(FieldInfo place, KeyAttribute key, object model)
    {
        (_place, _key) = (place, key);
        _form = StoredForm.Of(place.FieldType, key.Date);
        _usual = place.GetValue(model);
        _missing = key.HasDefault ? Fit(key.Default) : _usual;
        _omitted = key.HasOmit ? Fit(key.Omit) : _missing;
    }

    public string Name => _key.Name;

    /// <summary>
    /// Throws when two members have the same key, unless each of them is marked IsShared.
    /// </summary>
    public static RecordMember[] Of(Type type) => _known.GetOrAdd(type, static t =>
        {
            object model = Activator.CreateInstance(t, nonPublic: true)!;
            RecordMember[] members = [.. Find(t).Select(found => new RecordMember(found.Place, found.Key, model))];
            // Both would read what one of them wrote.
            foreach (var twins in members.GroupBy(static member => member._key.Name).Where(static group => group.Count() > 1))
                if (!twins.All(static member => member._key.IsShared))
                    throw new InvalidOperationException(
                        $"{t.Name} uses the key '{twins.Key}' for {string.Join(" and ", twins.Select(static member => member._place.Name))}"
                    );
            return members;
        });

    /// <summary>
    /// Goes from the derived type up to Record. Each level must be asked by itself, because
    /// GetFields does not return the private fields of base types.
    /// </summary>
    static IEnumerable<(FieldInfo Place, KeyAttribute Key)> Find(Type? type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (; type is not null && type != typeof(Record); type = type.BaseType)
            foreach (var field in type.GetFields(own))
            {
                // The field behind an auto property is named "<Name>k__BackingField".
                MemberInfo? named = field.Name[0] == '<' ? type.GetProperty(field.Name[1..field.Name.IndexOf('>')], own) : field;
                // "<Hp>k__BackingField" leads to the property Hp. A compiler-made field without
                // such a property gives null and is skipped.
                if (named?.GetCustomAttribute<KeyAttribute>() is { } key)
                    yield return (field, key);
            }
    }

    public void Write(Record record, Dict dict)
    {
        object? value = _place.GetValue(record);
        // Dates are compared with the epoch alone, so Default and Omit do not decide whether a
        // date is written.
        if (!_key.Always && (value is DateTime date ? date <= Epoch.Start : Equals(value, _omitted)))
            return;
        object? stored = value is null ? null : _form.Write(value, record);
        // The stored form is tested, so a list whose entries were all dropped as null counts as
        // empty, too.
        if (!_key.Always && stored is ICollection { Count: 0 })
            return;
        // With a shared key the first member that was not left out wins; later ones do not
        // overwrite it.
        dict.TryAdd(_key.Name, stored);
    }

    public bool Read(Record record, Dict dict)
    {
        if (dict.TryGetValue(_key.Name, out object? stored))
        {
            // The present value goes along so that a nested record is filled in place. Numbers
            // never read as null: "abc" for an int gives 0, not the default, and satisfies
            // Required.
            object? read = _form.Read(stored, _place.GetValue(record), record);
            // Others fall back in silence, but nobody sees why something is black.
            if (read is null && _usual is Color && _key.Warning is not null)
                record.Warn(_key.Warning);
            _place.SetValue(record, read ?? Missing());
            return read is not null || !_key.Required;
        }
        if (_key.Warning is not null)
            record.Warn(_key.Warning);
        // Keep covers only a missing key; a value that is there but unusable was replaced above.
        if (!_key.Keep)
            _place.SetValue(record, Missing());
        return !_key.Required;
    }

    /// <summary>The keys in and below this member that a text sets without an effect.</summary>
    public IEnumerable<string> FindIdle(Record record, object? stored)
    {
        object? value = _place.GetValue(record);
        // An idle member is reported only when its value differs from what a record has anyway.
        if (_key.IsIdle && !Equals(value, _missing) && !Equals(value, _usual) && value is not ICollection { Count: 0 })
            return [Name];
        if (value is IParsableJSONListElement element && stored is Dict said)
            return element is Record inner ? inner.FindIdle(said) : said.Keys.Except(element.ToDict()?.Keys ?? Enumerable.Empty<string>());
        // Unusable entries are dropped on reading, so unequal counts mean that some had no effect,
        // and pairs would no longer match. The whole key is then reported.
        if (Parts(value) is { } parts && Parts(stored) is { } texts)
            return parts.Count != texts.Count
                ? [Name]
                : parts
                    .Cast<object?>()
                    .Zip(texts.Cast<object?>())
                    .SelectMany(static pair => pair is (Record part, Dict text) ? part.FindIdle(text) : []);
        // "abc" for an int reads as 0, whose text is not "abc", so the key is reported; a stored 0
        // is not.
        return stored is null || Understands(stored, record) ? [] : [Name];

        static ICollection? Parts(object? value) => value is IDictionary map ? map.Values : value as IList;
    }

    /// <summary>What is of another kind reads as nothing, 0 or false.</summary>
    bool Understands(object stored, Record record) =>
        _form.Read(stored, null, record) is { } read
        && Stored.TextOf(_form.Write(read, record)) is var text
        && (text is not ("0" or "False") || text == Stored.TextOf(stored));

    public void Join(Record mine, Record theirs)
    {
        if (_key.Merge == Merge.Mine)
            return;
        object? a = _place.GetValue(mine),
            b = _place.GetValue(theirs);
        // When one side is null the other stands, whatever the rule. A collection or record taken
        // over this way is the same object, not a copy.
        if (a is null || b is null)
        {
            _place.SetValue(mine, a ?? b);
            return;
        }
        // A case whose condition fails matches nothing, so this copy's value stays: Max of 5 here
        // and 3 there keeps 5.
        switch (_key.Merge)
        {
            case Merge.Max when Comparer.DefaultInvariant.Compare(b, a) > 0:
            case Merge.Min when Comparer.DefaultInvariant.Compare(b, a) < 0 && b is not DateTime { Ticks: 0 }:
                _place.SetValue(mine, b);
                break;
            case Merge.Or:
                // Goes through long so that bool, integers and enumerations share one path: 5 and
                // 2 give 7, true and false give 1 and so true.
                long bits = Convert.ToInt64(a) | Convert.ToInt64(b);
                _place.SetValue(
                    mine,
                    a is Enum ? Enum.ToObject(a.GetType(), bits) : Convert.ChangeType(bits, a.GetType(), CultureInfo.InvariantCulture)
                );
                break;
            case Merge.Union:
                var list = (IList)a;
                // Looks into the growing list, so [1, 2] and [2, 3, 3] give [1, 2, 3].
                foreach (object? item in (IList)b)
                    if (!list.Contains(item))
                        list.Add(item);
                break;
            case Merge.Deep:
                ((Record)a).MergeWith((Record)b);
                break;
        }
    }

    /// <summary>
    /// Copies the reference only. The source must be a record that nobody else uses, as in Reset,
    /// or both would share collections.
    /// </summary>
    public void CopyFrom(object source, Record target) => _place.SetValue(target, _place.GetValue(source));

    // The model's own collections and nested records must not be shared: what is left out when empty reads back as empty.
    object? Missing() => _missing is null or string or ValueType ? _missing : Activator.CreateInstance(_missing.GetType(), nonPublic: true);

    /// <summary>An attribute can hold only plain constants: 1 for a float, a number for a long.</summary>
    object? Fit(object? constant)
    {
        // ChangeType cannot convert to a nullable type, so the type inside is used: 1 for a float?
        // becomes 1f.
        var type = Nullable.GetUnderlyingType(_place.FieldType) ?? _place.FieldType;
        return constant is null || type.IsInstanceOfType(constant)
            ? constant
            : Convert.ChangeType(constant, type, CultureInfo.InvariantCulture);
    }
}
