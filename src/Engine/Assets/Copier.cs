/*
 * Makes deep copies of scene trees, plain records and assets by walking their authored members
 * through Member. A tree is copied in two passes: Twin builds the bare objects and components,
 * then CopyMembers fills the components in, so that a reference to something later in the tree
 * already finds its copy. Both passes share the twins map, which leads from an original to its
 * copy by identity. Value decides for a single value whether it is shared, looked up or copied.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.CompilerServices;

namespace Engine;

/// <summary>
/// Copies object trees: references inside the tree lead to the copies, assets and other templates stay shared, plain
/// records and collections are copied deeply.
/// </summary>
public static class Copier
{
    public static SceneObject Copy(SceneObject source)
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = Twin(source, twins);
        // The map is walked as a snapshot, because CopyMembers adds records and collections to it
        // and a dictionary must not grow while it is enumerated. Scene objects are passed over:
        // Twin has already set their values.
        foreach (var (original, twin) in twins.ToArray())
            if (original is Component)
                CopyMembers(original, twin, twins);
        return copy;
    }

    /// <summary>A deep copy of a plain record or an asset; the things it refers to stay the same.</summary>
    public static T Copy<T>(T record)
        where T : class
    {
        var twins = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        if (record is not Asset)
            return (T)Value(record, twins)!;
        // Value hands back any Thing without a twin as it is, so the outermost asset has to be
        // made and filled here.
        var copy = Activator.CreateInstance(record.GetType())!;
        CopyMembers(record, copy, twins);
        return (T)copy;
    }

    static SceneObject Twin(SceneObject source, Dictionary<object, object> twins)
    {
        var twin = new SceneObject(source.Name)
        {
            Tag = source.Tag,
            Layer = source.Layer,
            Active = source.Active,
            LocalPosition = source.LocalPosition,
            LocalRotation = source.LocalRotation,
            LocalScale = source.LocalScale,
        };
        twins[source] = twin;
        foreach (var component in source.Components)
            twins[component] = twin.Add(component.GetType());
        foreach (var child in source.Children)
            Twin(child, twins).SetParent(twin, keepWorld: false);
        return twin;
    }

    static void CopyMembers(object source, object target, Dictionary<object, object> twins)
    {
        foreach (var member in Member.Of(source.GetType()))
            member.Set(target, Value(member.Get(source), twins));
    }

    static object? Value(object? value, Dictionary<object, object> twins)
    {
        switch (value)
        {
            case null or string or Type or Delegate:
                return value;
            case Thing thing:
                return twins.GetValueOrDefault(thing, thing);
        }
        var type = value.GetType();
        if (type.IsPrimitive || type.IsEnum || IsPlainValue(type))
            return value;
        if (twins.TryGetValue(value, out var known))
            return known;
        if (value is Array array)
        {
            var copy = (Array)array.Clone();
            // The copy enters the map before its elements are copied, so an array that holds
            // itself ends at the lookup above instead of going round for ever.
            twins[value] = copy;
            if (!IsPlainValue(type.GetElementType()!))
                for (int i = 0; i < copy.Length; i++)
                    copy.SetValue(Value(copy.GetValue(i), twins), i);
            return copy;
        }
        if (value is IDictionary map)
        {
            var copy = (IDictionary)Activator.CreateInstance(type)!;
            twins[value] = copy;
            foreach (DictionaryEntry entry in map)
                copy.Add(Value(entry.Key, twins)!, Value(entry.Value, twins));
            return copy;
        }
        if (value is IList list)
        {
            var copy = (IList)Activator.CreateInstance(type)!;
            twins[value] = copy;
            foreach (var item in list)
                copy.Add(Value(item, twins));
            return copy;
        }
        // A class without a public parameterless constructor cannot be made anew, so original and
        // copy share the instance.
        if (!type.IsValueType && type.GetConstructor(Type.EmptyTypes) is null)
            return value;
        var record = RuntimeHelpers.GetUninitializedObject(type);
        if (!type.IsValueType)
            record = Activator.CreateInstance(type)!;
        twins[value] = record;
        CopyMembers(value, record, twins);
        return record;
    }

    /// <summary>
    /// Keeps the answer for a type, as the test walks fields by reflection. Vector3 is three floats
    /// and so plain; a struct with a string is not. Primitives are tested first because an int has
    /// a field of type int itself, and the walk would not end.
    /// </summary>
    static readonly System.Collections.Concurrent.ConcurrentDictionary<Type, bool> _plain = new();

    /// <summary>Whether values of this type hold no references, so that copying the bits copies all.</summary>
    internal static bool IsPlainValue(Type type) =>
        _plain.GetOrAdd(type, static t =>
            t.IsPrimitive
            || t.IsEnum
            || t.IsValueType
                && Array.TrueForAll(t.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), static field =>
                    IsPlainValue(field.FieldType)
                )
        );
}
