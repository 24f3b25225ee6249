using System.Reflection;

namespace Zephyrine;

/// <summary>Copies an object together with all that it refers to.</summary>
public static class ObjectCopier
{
    const BindingFlags OwnFields = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly MethodInfo _shallow = typeof(object).GetMethod(
        nameof(MemberwiseClone),
        BindingFlags.Instance | BindingFlags.NonPublic
    )!;

    /// <summary>An object that the source holds in two places is copied once, and the copy holds it in both.</summary>
    /// <exception cref="ArgumentException">The thing belongs to a running game, or holds a listener or a handle of the system.</exception>
    public static T? Clone<T>(T? source) => (T?)Copy(source, new(ReferenceEqualityComparer.Instance));

    static object? Copy(object? source, Dictionary<object, object> made)
    {
        if (source is null or string or Type || source.GetType().IsPrimitive || source.GetType().IsEnum)
            return source;
        if (made.TryGetValue(source, out object? known))
            return known;
        if (source is Thing or Delegate or System.Reflection.Pointer or System.Runtime.InteropServices.SafeHandle)
            throw new ArgumentException("The type must be serializable.", nameof(source));
        object copy = made[source] = _shallow.Invoke(source, null)!;
        if (copy is Array array)
            CopyItems(array, made);
        for (var type = copy.GetType(); type is not null; type = type.BaseType)
            foreach (var field in type.GetFields(OwnFields))
                if (!field.FieldType.IsPrimitive)
                    field.SetValue(copy, Copy(field.GetValue(copy), made));
        return copy;
    }

    static void CopyItems(Array array, Dictionary<object, object> made)
    {
        if (array.GetType().GetElementType()!.IsPrimitive)
            return;
        var place = new int[array.Rank];
        for (int i = 0; i < array.Length; i++)
        {
            for (int axis = array.Rank - 1, rest = i; axis >= 0; rest /= array.GetLength(axis), axis--)
                place[axis] = rest % array.GetLength(axis);
            array.SetValue(Copy(array.GetValue(place), made), place);
        }
    }
}
