/*
 * Turns the things of a bundle into one run of bytes and back. PackWriter numbers the things as it
 * finds them and writes references as numbers; PackReader makes the things empty first and then
 * fills them in the same order. The stream is the types with their shapes, the kinds of the
 * things, the named paths, then the bodies, with no lengths or member names between members, so
 * each write needs its matching read at the same place. PlainValue moves values without references
 * as raw bytes for both sides, and TypeNames turns types into names and back.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;
using System.Text;

namespace Engine;

/// <summary>Writes the things of a bundle, and all that they refer to, as one stream of bytes.</summary>
sealed class PackWriter
{
    readonly List<Thing> _things = [];
    readonly Dictionary<Thing, int> _numbers = [];
    /// <summary>
    /// Serves as an ordered set of the types whose members were written. They open the stream, so
    /// Bundle.IsUpToDate can compare their shapes without reading the bodies.
    /// </summary>
    readonly OrderedDictionary<Type, int> _types = [];
    readonly MemoryStream _stream = new();
    readonly BinaryWriter _out;

    PackWriter() => _out = new(_stream, Encoding.UTF8);

    public static byte[] Write(Bundle bundle)
    {
        var writer = new PackWriter();
        writer._out.Write(bundle.Things.Count);
        foreach (var (path, thing) in bundle.Things)
        {
            writer._out.Write(path);
            writer._out.Write(writer.Number(thing));
        }
        // Writing a thing may find more of them: the list grows while it is walked.
        for (int i = 0; i < writer._things.Count; i++)
            writer.Body(writer._things[i]);
        return writer.Finish();
    }

    byte[] Finish()
    {
        // Which types and things there are is known only when the last body is written, yet the
        // reader needs them first. So the bodies wait in a stream of their own and are put behind
        // the head here.
        _out.Flush();
        using var whole = new MemoryStream();
        using var head = new BinaryWriter(whole, Encoding.UTF8);
        head.Write(_types.Count);
        foreach (var type in _types.Keys)
        {
            head.Write(TypeNames.Of(type));
            head.Write(TypeNames.Shape(type));
        }
        head.Write(_things.Count);
        foreach (var thing in _things)
            head.Write(TypeNames.Of(thing.GetType()));
        head.Write(_stream.ToArray());
        return whole.ToArray();
    }

    int Number(Thing? thing)
    {
        if (thing is null)
            return -1;
        if (_numbers.TryGetValue(thing, out int known))
            return known;
        // The number is set before the root or the owner is numbered, which ends the recursion. If
        // the first thing met is a component on a child of the root, it gets 0, its object 1 and
        // the root 2.
        _numbers[thing] = known = _things.Count;
        _things.Add(thing);
        // A reference into a tree brings the whole tree.
        if (thing is SceneObject { Parent: not null } node)
            Number(node.Root);
        if (thing is Component { Object: { } owner })
            Number(owner);
        return known;
    }

    void Body(Thing thing)
    {
        if (thing is not SceneObject node)
        {
            Members(thing);
            return;
        }
        // PackReader.Node reads these in the same order and with the same sizes; a change here
        // needs the same change there. A scene object does not go through Members, so it leaves no
        // entry among the types.
        _out.Write(node.Name);
        _out.Write(node.Tag);
        _out.Write(node.Layer);
        _out.Write(node.Active);
        PlainValue.Of(typeof(Vector3)).Write(_out, node.LocalPosition);
        PlainValue.Of(typeof(Quaternion)).Write(_out, node.LocalRotation);
        PlainValue.Of(typeof(Vector3)).Write(_out, node.LocalScale);
        _out.Write(node.Components.Count);
        foreach (var component in node.Components)
            _out.Write(Number(component));
        _out.Write(node.Children.Count);
        foreach (var child in node.Children)
            _out.Write(Number(child));
    }

    void Members(object owner)
    {
        _types.TryAdd(owner.GetType(), 0);
        foreach (var member in Member.Of(owner.GetType()))
            Value(member.Type, member.Get(owner));
    }

    void Value(Type declared, object? value)
    {
        if (typeof(Thing).IsAssignableFrom(declared))
        {
            _out.Write(Number(((Thing?)value).Live()));
            return;
        }
        // Such a value goes out bare: its type is known from the member and it cannot be null. An
        // int? is kept out of this branch because it needs the leading byte to say that it is
        // null.
        if (declared.IsValueType && Nullable.GetUnderlyingType(declared) is null && Copier.IsPlainValue(declared))
        {
            PlainValue.Of(declared).Write(_out, value!);
            return;
        }
        if (value is null)
        {
            _out.Write((byte)0);
            return;
        }
        var type = value.GetType();
        // The leading byte is 0 for null, 1 for the declared type and 2 for another type, whose
        // name follows. An int? that holds 5 is boxed as an int, so it becomes 2, "Int32" and the
        // four bytes of 5.
        _out.Write((byte)(type == declared ? 1 : 2));
        if (type != declared)
            _out.Write(TypeNames.Of(type));
        switch (value)
        {
            case string text:
                _out.Write(text);
                break;
            case ReadOnlyMemory<short> samples:
                PlainValue.Of(typeof(short)).WriteAll(_out, samples.ToArray());
                break;
            case Array array when Copier.IsPlainValue(type.GetElementType()!):
                PlainValue.Of(type.GetElementType()!).WriteAll(_out, array);
                break;
            case Array array:
                _out.Write(array.Length);
                foreach (var item in array)
                    Value(type.GetElementType()!, item);
                break;
            case IDictionary map:
                var (key, held) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
                _out.Write(map.Count);
                foreach (DictionaryEntry entry in map)
                {
                    Value(key, entry.Key);
                    Value(held, entry.Value);
                }
                break;
            case IList list:
                _out.Write(list.Count);
                foreach (var item in list)
                    Value(type.GetGenericArguments()[0], item);
                break;
            default:
                // Things have numbers, but a record is written out where it stands, so one that is
                // held in two places comes back as two.
                if (type.IsValueType && Copier.IsPlainValue(type))
                    PlainValue.Of(type).Write(_out, value);
                else
                    Members(value);
                break;
        }
    }
}

/// <summary>
/// Reads what <see cref="PackWriter"/> wrote. It may come from a server, and who draws and plays it trusts all that is in it: what cannot be
/// right ends the reading, before any memory is taken for it.
/// </summary>
ref struct PackReader
{
    /// <summary>Things within things; nothing of ours comes near it. A bundle from a server could otherwise fill the stack, which ends the program.</summary>
    const int DeepestNesting = 200;

    ReadOnlySpan<byte> _rest;
    PlainBytes _from;
    Thing[] _things;
    int _depth;

    /// <summary>Bytes that this thread had taken before, less those of the file.</summary>
    long _before;

    /// <summary>Fills a bundle, and returns everything in it.</summary>
    public static Thing[] Read(PlainBytes from, Bundle bundle)
    {
        var reader = new PackReader
        {
            _rest = from.All,
            _from = from,
            _things = [],
            _before = GC.GetAllocatedBytesForCurrentThread() - from.All.Length,
        };
        for (int types = reader.Int(); types > 0; types--)
        {
            string name = reader.Text();
            if (TypeNames.Shape(TypeNames.Find(name)) != reader.Int())
                throw new InvalidDataException($"{name} has other fields now");
        }
        // All things are made before any is filled, so a body may refer to a later thing, or two
        // things to each other. A kind's name takes at least one byte, which lets Count hold the
        // number against the bytes that are left.
        reader._things = new Thing[reader.Count()];
        for (int i = 0; i < reader._things.Length; i++)
        {
            string kind = reader.Text();
            reader.CheckRoom();
            reader._things[i] =
                kind == nameof(SceneObject) ? new SceneObject("") : (Thing)Activator.CreateInstance(TypeNames.Find(kind, typeof(Thing)))!;
        }
        for (int named = reader.Int(); named > 0; named--)
        {
            string path = reader.Text();
            bundle.Add(path, reader._things[reader.Int()]);
        }
        // The bodies come in the order of the numbers and carry no marks of their own, so reading
        // one too short or too long would shift those after it.
        foreach (var thing in reader._things)
            if (thing is SceneObject node)
                reader.Node(node);
            else
                reader.Members(thing);
        // Points of all pictures; whoever draws them takes memory for them.
        long pictures = 0;
        foreach (var thing in reader._things)
        {
            // What was whole before it got its parent is only now as deep as it will be.
            if (thing is SceneObject node)
                CheckDepth(node);
            if (thing.FindFault() is { } fault)
                throw new InvalidDataException($"{thing.GetType().Name} '{thing}' {fault}");
            pictures += thing switch
            {
                Texture picture => picture.Width * picture.Height,
                RenderTarget picture => picture.Width * picture.Height,
                _ => 0,
            };
            // Counts four bytes for a point, summed over the pictures so far. One of 8192 by 8192
            // comes to 268,435,456 bytes, which is the whole of Bundle.Largest, so together with
            // the file's own bytes it is refused.
            reader.CheckRoom(pictures * sizeof(uint));
        }
        return reader._things;
    }

    static void CheckDepth(SceneObject node)
    {
        // A node with 200 parents above it passes, and the 201st ends the reading. The count also
        // ends the walk if the parents should form a ring.
        int depth = 0;
        for (var above = node.Parent; above is not null; above = above.Parent)
            if (++depth > DeepestNesting)
                throw TooDeep;
    }

    static InvalidDataException TooDeep => new("its things lie too deep within each other");

    /// <summary>Ends the reading when the file, all that was made of it, and what is to come are more than any bundle of ours.</summary>
    /// <param name="more">Bytes.</param>
    readonly void CheckRoom(long more = 0)
    {
        if (GC.GetAllocatedBytesForCurrentThread() - _before + more > Bundle.Largest)
            throw new InvalidDataException("it is too large for the memory");
    }

    void Node(SceneObject node)
    {
        node.Name = Text();
        node.Tag = Text();
        node.Layer = Int();
        node.Active = Take(1)[0] != 0;
        node.LocalPosition = Place();
        node.LocalRotation = MemoryMarshal.Read<Quaternion>(_turn.Take(ref this));
        node.LocalScale = Place();
        for (int count = Int(); count > 0; count--)
            node.Add((Component)_things[Int()]);
        // By now the node hangs below its parent if that came earlier in the file, so a chain
        // written from the top down is stopped as it grows. One joined from below gets its full
        // depth later, and the last pass in Read catches it.
        CheckDepth(node);
        for (int count = Int(); count > 0; count--)
            ((SceneObject)_things[Int()]).SetParent(node, keepWorld: false);
    }

    static readonly PlainValue _place = PlainValue.Of(typeof(Vector3)),
        _turn = PlainValue.Of(typeof(Quaternion));

    Vector3 Place() => MemoryMarshal.Read<Vector3>(_place.Take(ref this));

    void Members(object owner)
    {
        foreach (var member in Member.Of(owner.GetType()))
        {
            // A reference to a thing of the wrong class arrives here as null too. Clip.Tracks
            // starts as a list, so null is refused for it, while a member that starts as null may
            // stay null. MayHaveHoles costs reflection and is asked only once a hole is found.
            object? value = Value(member.Type);
            // A new owner has something in each place that must not be empty.
            if (value is null ? member.Get(owner) is not null : HasHole(value) && !member.MayHaveHoles)
                throw new InvalidDataException($"{owner.GetType().Name} lacks something in '{member.Name}'");
            member.Set(owner, value);
        }
    }

    /// <summary>
    /// The order of the cases counts: arrays are lists as well, so they are told apart first. An
    /// array of references matches object?[]; one of value types falls to the next case.
    /// </summary>
    static bool HasHole(object value) =>
        value switch
        {
            object?[] items => items.Contains(null),
            Array => false,
            IDictionary map => map.Values.Cast<object?>().Contains(null),
            IList list => list.Contains(null),
            _ => false,
        };

    object? Value(Type declared)
    {
        // Counts how many values lie open within each other, not how many were read: 200 may be
        // open and the 201st throws. After a throw the count stays raised, which does not matter
        // as the reading is over.
        if (++_depth > DeepestNesting)
            throw TooDeep;
        object? value = Read(declared);
        _depth--;
        return value;
    }

    object? Read(Type declared)
    {
        if (typeof(Thing).IsAssignableFrom(declared))
        {
            int number = Int();
            // A number below zero is the writer's null. A thing that does not fit the declared
            // type becomes null as well, and Members then decides whether the place may be empty.
            return number < 0 ? null
                : declared.IsInstanceOfType(_things[number]) ? _things[number]
                : null;
        }
        if (declared.IsValueType && Nullable.GetUnderlyingType(declared) is null && Copier.IsPlainValue(declared))
            return PlainValue.Of(declared).Read(ref this);
        byte form = Take(1)[0];
        if (form == 0)
            return null;
        CheckRoom();
        // A named type has to fit the declared one, or Find throws before anything of it is made.
        var type = form == 1 ? declared : TypeNames.Find(Text(), declared);
        if (type == typeof(string))
            return Text();
        // Without checked, a large count could wrap to a small length: 1,073,741,824 samples of
        // two bytes are 2,147,483,648, one more than an int holds. The overflow ends the reading
        // instead.
        if (type == typeof(ReadOnlyMemory<short>))
            return _from.Samples(Take(checked(Int() * sizeof(short))));
        if (type.IsArray)
        {
            var element = type.GetElementType()!;
            if (Copier.IsPlainValue(element))
                return PlainValue.Of(element).ReadAll(ref this);
            var array = Array.CreateInstance(element, Count());
            for (int i = 0; i < array.Length; i++)
                array.SetValue(Value(element), i);
            return array;
        }
        if (type.IsValueType && Copier.IsPlainValue(type))
            return PlainValue.Of(type).Read(ref this);
        var made = Activator.CreateInstance(type)!;
        if (made is IDictionary map)
        {
            var (key, held) = (type.GetGenericArguments()[0], type.GetGenericArguments()[1]);
            for (int count = Int(); count > 0; count--)
                map.Add(Value(key)!, Value(held));
        }
        else if (made is IList list)
        {
            // The plain count is enough here, since nothing is set aside for it in advance. An
            // item takes at least one byte, so a count that is too high ends in Take when the
            // bytes run out.
            for (int count = Int(); count > 0; count--)
                list.Add(Value(type.GetGenericArguments()[0]));
        }
        else
            Members(made);
        return made;
    }

    public int Int() => BitConverter.ToInt32(Take(4));

    /// <summary>The number of things that follow, each of so many bytes or more.</summary>
    public int Count(int size = 1)
    {
        int count = Int();
        // The product is a long so that it cannot wrap round and pass as small.
        if (count < 0 || (long)count * size > _rest.Length)
            throw new InvalidDataException("it ends too early");
        // An item of one byte in the file can still take a whole reference in an array. With
        // references of eight bytes, 40,000,000 items would need 320,000,000 bytes and are refused
        // before the array is made.
        CheckRoom((long)count * Math.Max(size, IntPtr.Size));
        return count;
    }

    public ReadOnlySpan<byte> Take(int count)
    {
        // Bytes are used up nowhere but here, so this test guards the other reads, also against a
        // negative length. The result is a view of the file's bytes, not a copy.
        if (count < 0 || count > _rest.Length)
            throw new InvalidDataException("it ends too early");
        var taken = _rest[..count];
        _rest = _rest[count..];
        return taken;
    }

    string Text()
    {
        // Undoes the string format of BinaryWriter: a length in groups of seven bits, lowest
        // first, where a byte above 127 says that another follows. The bytes 172 and 2 give 44 + 2
        // * 128 = 300. The length counts UTF-8 bytes, not characters.
        int length = 0,
            shift = 0;
        byte part;
        do
        {
            part = Take(1)[0];
            length |= (part & 127) << shift;
            shift += 7;
        } while (part > 127);
        return Encoding.UTF8.GetString(Take(length));
    }
}

/// <summary>
/// Moves values of one type, without references, as raw bytes. All types share this code: generic code would be compiled for each of them at
/// every start.
/// </summary>
sealed class PlainValue
{
    static readonly ConcurrentDictionary<Type, PlainValue> _known = new();

    readonly Type _type;
    readonly int _size;

    /// <summary>All that an enumeration knows, unless its values are sums.</summary>
    readonly HashSet<int>? _names;

    /// <summary>Numbers, or places made of them.</summary>
    readonly bool _isNumbers;

    PlainValue(Type type)
    {
        _type = type;
        _size = RuntimeHelpers.SizeOf(type.TypeHandle);
        // For Wrap this gives 0, 1 and 2, so a stored 3 is refused in Take. An enumeration that
        // gets no list here is not compared with its names.
        if (type.IsEnum && !type.IsDefined(typeof(FlagsAttribute), false) && Enum.GetValuesAsUnderlyingType(type) is int[] names)
            _names = [.. names];
        _isNumbers = type == typeof(float) || type.Namespace == typeof(Vector3).Namespace;
    }

    public static PlainValue Of(Type type) => _known.GetOrAdd(type, static t => new(t));

    public void Write(BinaryWriter to, object value)
    {
        // The boxed value goes into an array of one, because Bytes can show the memory of an array
        // as raw bytes.
        var alone = Array.CreateInstance(_type, 1);
        alone.SetValue(value, 0);
        to.Write(Bytes(alone));
    }

    public void WriteAll(BinaryWriter to, Array values)
    {
        to.Write(values.Length);
        to.Write(Bytes(values));
    }

    /// <summary>
    /// Box copies the bytes out of the file into a new object of the type, so the result does not
    /// depend on the file's memory. Take has made sure that one whole value is there.
    /// </summary>
    public object? Read(ref PackReader from) => RuntimeHelpers.Box(ref MemoryMarshal.GetReference(Take(ref from)), _type.TypeHandle);

    public Array ReadAll(ref PackReader from)
    {
        // Count holds the number times the size against the bytes that are left, so the
        // multiplication in Take cannot overflow and the array is no larger than what the file has
        // for it.
        int count = from.Count(_size);
        var bytes = Take(ref from, count);
        var values = Array.CreateInstance(_type, count);
        bytes.CopyTo(Bytes(values));
        return values;
    }

    /// <summary>
    /// A view onto the array's own memory: writing sends it out and ReadAll fills it. This holds
    /// for types without references only, which callers ensure with Copier.IsPlainValue.
    /// </summary>
    Span<byte> Bytes(Array values) => MemoryMarshal.CreateSpan(ref MemoryMarshal.GetArrayDataReference(values), values.Length * _size);

    /// <summary>The bytes of so many values, none of which is something that its type cannot be.</summary>
    public ReadOnlySpan<byte> Take(ref PackReader from, int count = 1)
    {
        var bytes = from.Take(count * _size);
        if (_names is not null)
            foreach (int value in MemoryMarshal.Cast<byte, int>(bytes))
                if (!_names.Contains(value))
                    throw new InvalidDataException($"there is no {_type.Name} {value}");
        if (_isNumbers && !AreNumbers(bytes))
            throw new InvalidDataException("one of its numbers is none");
        return bytes;
    }

    /// <summary>Only a number that stands alone may be endless.</summary>
    static bool AreNumbers(ReadOnlySpan<byte> bytes)
    {
        // The cast drops what does not fill a vector of four floats. Five Vector3 are 15 floats:
        // three vectors take 12, and the last 3 are tested one by one.
        var many = MemoryMarshal.Cast<byte, Vector128<float>>(bytes);
        var rest = MemoryMarshal.Cast<byte, float>(bytes)[(many.Length * Vector128<float>.Count)..];
        // Only what is no number, or endless, leaves anything when it is taken from itself.
        var left = Vector128<float>.Zero;
        // A finite number less itself is 0, while infinity or NaN gives NaN, which stays in the
        // sum whatever is added. One comparison after the loop is therefore enough, as NaN equals
        // nothing.
        foreach (var some in many)
            left += some - some;
        bool areNumbers = left == Vector128<float>.Zero;
        foreach (float number in rest)
            areNumbers &= float.IsFinite(number) || bytes.Length == sizeof(float) && !float.IsNaN(number);
        return areNumbers;
    }
}

/// <summary>The classes that content files may name: only the game's own.</summary>
public static class TypeNames
{
    static readonly ConcurrentDictionary<string, Type> _found = new();
    static readonly ConcurrentDictionary<Type, int> _shapes = new();

    /// <summary>
    /// An array of Track is named "Track*", and an int "Int32", which Simple turns back. Types from
    /// other assemblies keep their namespace. The names are stored in files, so a change here makes
    /// older files unreadable.
    /// </summary>
    public static string Of(Type type) =>
        type.IsGenericType ? $"{type.Name}[{string.Join(',', type.GetGenericArguments().Select(Of))}]"
        : type.IsArray ? Of(type.GetElementType()!) + "*"
        : type.Namespace == "System" || type.Assembly == typeof(World).Assembly ? type.Name
        : type.FullName!;

    /// <summary>The class of that name, with or without its namespace.</summary>
    /// <param name="kind">What it has to be.</param>
    public static Type Find(string name, Type? kind = null) =>
        Try(name) is { } type && kind?.IsAssignableFrom(type) != false ? type : throw new InvalidDataException($"there is no class {name}");

    public static Type? Try(string name)
    {
        // Returns null for an unknown name, which Bundle.IsUpToDate takes as out of date; Find
        // throws instead.
        if (_found.TryGetValue(name, out var known))
            return known;
        // Only finds are remembered: an assembly may load later.
        return (Simple(name) ?? Search(name)) is { } type ? _found[name] = type : null;
    }

    static Type? Search(string name)
    {
        foreach (var assembly in AppDomain.CurrentDomain.GetAssemblies())
        {
            // Looks only in the assembly of World and in those that refer to one named "Engine",
            // so a file cannot name a class from elsewhere in the platform. The first match wins,
            // by full or by short name.
            if (assembly.IsDynamic || assembly != typeof(World).Assembly && assembly.GetReferencedAssemblies().All(a => a.Name != "Engine"))
                continue;
            foreach (var type in assembly.GetTypes())
                if (!type.IsAbstract && !type.IsGenericTypeDefinition && (type.FullName == name || type.Name == name))
                    return type;
        }
        return null;
    }

    static Type? Simple(string name) =>
        name switch
        {
            "String" => typeof(string),
            "Int32" => typeof(int),
            "Int64" => typeof(long),
            "Single" => typeof(float),
            "Double" => typeof(double),
            "Boolean" => typeof(bool),
            _ => null,
        };

    /// <summary>A number that changes with the authored fields of a type.</summary>
    public static int Shape(Type type) => _shapes.GetOrAdd(type, static t =>
        {
            // The number is kept in files and compared in later runs, so it is worked out from the
            // characters: string.GetHashCode differs from one run to the next. From 17, a first
            // letter N (78) gives 17 * 31 + 78 = 605, and so on, wrapping on overflow. Order
            // counts, so moving a member changes it too.
            int shape = 17;
            foreach (var member in Member.Of(t))
            foreach (char c in member.Name + ":" + member.Type.Name)
                shape = unchecked(shape * 31 + c);
            return shape;
        });
}
