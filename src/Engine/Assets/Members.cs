/*
 * Finds by reflection which values of a type are content, and reads or writes them on an instance.
 * Of gives the cached list for a type; Find builds it, with the members of the base class before
 * the type's own. Copier walks that list to copy, PackWriter and PackReader to store and load, and
 * TypeNames.Shape to sum it up. The bytes hold no member names, so writer and reader must meet the
 * members in the same order.
 */
using System.Collections.Concurrent;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// The authored values of a type: its public fields, public auto properties and the properties marked
/// <see cref="AuthoredAttribute"/>. Templates copy and bundles store exactly these.
/// </summary>
public sealed class Member
{
    static readonly ConcurrentDictionary<Type, Member[]> _known = new();

    readonly FieldInfo? _field;
    readonly PropertyInfo? _property;

    Member(string name, Type type, FieldInfo? field, PropertyInfo? property) =>
        (Name, Type, _field, _property) = (name, type, field, property);

    public string Name { get; }
    public Type Type { get; }

    /// <summary>Nothing may stand in the place of something among those that it lists.</summary>
    internal bool MayHaveHoles
    {
        get
        {
            // A list of string? gives true, a list of string false. Arrays keep their element in
            // ElementType, which is null for other types, and collections theirs in
            // GenericTypeArguments.
            NullabilityInfoContext context = new();
            return IsOpen(_field is not null ? context.Create(_field) : context.Create(_property!));

            static bool IsOpen(NullabilityInfo info) =>
                info.GenericTypeArguments.Append(info.ElementType).Any(static held => held?.WriteState == NullabilityState.Nullable);
        }
    }

    public object? Get(object owner) => _field is not null ? _field.GetValue(owner) : _property!.GetValue(owner);

    public void Set(object owner, object? value)
    {
        // The owner may be a boxed struct: the value then lands in that box, so the caller has to
        // go on with the same object.
        if (_field is not null)
            _field.SetValue(owner, value);
        else
            _property!.SetValue(owner, value);
    }

    public static Member[] Of(Type type) => _known.GetOrAdd(type, static t => [.. Find(t)]);

    static IEnumerable<Member> Find(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        if (type.BaseType is { } above && above != typeof(object) && above != typeof(ValueType))
            foreach (var member in Of(above))
                yield return member;
        foreach (var field in type.GetFields(own))
            if (field.IsPublic && !field.IsInitOnly && IsStored(field, field.FieldType))
                yield return new(field.Name, field.FieldType, field, null);
        foreach (var property in type.GetProperties(own))
        {
            if (
                property.SetMethod is not { IsPublic: true }
                || property.GetIndexParameters().Length > 0
                || !IsStored(property, property.PropertyType)
            )
                continue;
            // A marked property goes through its own getter and setter, so their code runs. An
            // automatic one is read and written at its backing field, which works for init setters
            // too.
            if (property.IsDefined(typeof(AuthoredAttribute)))
                yield return new(property.Name, property.PropertyType, null, property);
            else if (type.GetField($"<{property.Name}>k__BackingField", own) is { } backing)
                yield return new(property.Name, property.PropertyType, backing, null);
        }
    }

    static bool IsStored(MemberInfo member, Type type) =>
        !member.IsDefined(typeof(LiveAttribute))
        && !member.IsDefined(typeof(CompilerGeneratedAttribute))
        && !typeof(Delegate).IsAssignableFrom(type)
        && !type.IsPointer
        && !type.IsByRefLike;
}
