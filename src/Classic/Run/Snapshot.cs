/*
 * Copies the public, writable instance fields of an object that hold primitives, enums or Vector3
 * into a dictionary, and back. Of and Restore share one field list, so both cover the same names;
 * properties, private fields and references must be kept elsewhere.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Zephyrine;

/// <summary>
/// Writes the plain values of an object into a dictionary by their names, and restores them to another object of its kind.
/// </summary>
static class Snapshot
{
    /// <summary>
    /// Reflection runs once for a type; later calls reuse its list.
    /// </summary>
    static readonly ConcurrentDictionary<Type, FieldInfo[]> _fields = new();

    static FieldInfo[] FieldsOf(object thing) =>
        _fields.GetOrAdd(thing.GetType(), static type =>
            [
                .. type.GetFields(BindingFlags.Public | BindingFlags.Instance)
                    .Where(f => !f.IsInitOnly && (f.FieldType.IsPrimitive || f.FieldType.IsEnum || f.FieldType == typeof(Vector3))),
            ]
        );

    /// <summary>
    /// Enums become integers and vectors lists of three numbers, which Restore turns back by the
    /// type of the field.
    /// </summary>
    public static Dict Of(object thing)
    {
        var values = new Dict();
        foreach (var field in FieldsOf(thing))
            values[field.Name] = field.GetValue(thing) switch
            {
                Enum value => Convert.ToInt32(value),
                Vector3 place => Numbers(place),
                var value => value,
            };
        return values;
    }

    /// <summary>Values that the dictionary lacks stay as they are.</summary>
    public static void Restore(object thing, Dict values)
    {
        // Goes by the object's fields, so names that only the dictionary has are ignored.
        foreach (var field in FieldsOf(thing))
        {
            if (!values.TryGetValue(field.Name, out object? value))
                continue;
            object? read = field.FieldType switch
            {
                { IsEnum: true } type => Enum.ToObject(type, Stored.Int(value)),
                var type when type == typeof(bool) => Stored.Bool(value),
                var type when type == typeof(int) => Stored.Int(value),
                var type when type == typeof(float) => Stored.Float(value),
                _ => Stored.Vector3(value),
            };
            // A value read as null leaves the field as it was.
            if (read is not null)
                field.SetValue(thing, read);
        }
    }

    public static List<object?> Numbers(Vector3 place) => [place.X, place.Y, place.Z];
}
