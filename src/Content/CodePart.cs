using System.Buffers.Binary;
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Security.Cryptography;

namespace Content;

/// <summary>A method, type or static field of the game, its engine or its content: what it says by itself, and which others it uses.</summary>
sealed class CodePart
{
    const BindingFlags Instance = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    /// <summary>The first byte of instructions that have two.</summary>
    const byte Long = 0xFE;

    static readonly Dictionary<short, OpCode> _steps = typeof(OpCodes)
        .GetFields()
        .Select(static field => (OpCode)field.GetValue(null)!)
        .ToDictionary(static step => step.Value);
    static readonly ConcurrentDictionary<Assembly, bool> _ours = new();
    static readonly ConcurrentDictionary<MemberInfo, CodePart> _known = new();

    readonly object _source;
    readonly MemoryStream _text = new();
    readonly BinaryWriter _writer;

    CodePart(object source)
    {
        _source = source;
        _writer = new(_text);
        if (source is MethodInfo { IsVirtual: true } method)
            CalledAs = PlainName(method);
    }

    public byte[] Digest { get; private set; } = [];

    /// <summary>Each once, in the order in which they are named.</summary>
    public List<CodePart> Uses { get; } = [];

    /// <summary>Methods of a type that run when one is called by the same name.</summary>
    public List<CodePart> Overrides { get; } = [];

    /// <summary>The name by which a virtual method is called.</summary>
    public string? CalledAs { get; }

    /// <summary>A delegate with the numbers, texts and further delegates that were given to it.</summary>
    public static CodePart Holding(Delegate maker) => new(maker);

    static CodePart Of(MemberInfo member) => _known.GetOrAdd(member, static member => new(member));

    /// <summary>Finds out what it says. Several threads may ask.</summary>
    public CodePart Read()
    {
        lock (_text)
        {
            if (Digest.Length > 0)
                return this;
            switch (_source)
            {
                case Delegate maker:
                    Value(maker, new(ReferenceEqualityComparer.Instance));
                    break;
                case Type type:
                    Describe(type);
                    break;
                case FieldInfo { DeclaringType.TypeInitializer: { } initialiser } field:
                    Code(initialiser, field);
                    break;
                // The compiler names lists of plain numbers after what is in them.
                case FieldInfo field when !IsNumbered(field):
                    _writer.Write(field.Name);
                    break;
                case MethodBase method:
                    Code(method);
                    break;
            }
            Digest = SHA256.HashData(_text.GetBuffer().AsSpan(0, (int)_text.Length));
            return this;
        }
    }

    /// <param name="seen">Things may hold each other.</param>
    void Value(object? value, HashSet<object> seen)
    {
        switch (value)
        {
            case Delegate held:
                Name(held.Method);
                Value(held.Target, seen);
                break;
            case null or string or Enum:
            case not null when value.GetType().IsPrimitive:
                _writer.Write($"{value}");
                break;
            case not null when !seen.Add(value):
                break;
            case IEnumerable items:
                foreach (object? item in items)
                    Value(item, seen);
                break;
            default:
                for (var type = value.GetType(); type is not null; type = type.BaseType)
                    foreach (var field in type.GetFields(Instance))
                        Value(field.GetValue(value), seen);
                break;
        }
    }

    void Describe(Type type)
    {
        if (!IsNumbered(type))
            _writer.Write(type.Name);
        if (type.IsEnum)
        {
            foreach (string name in type.GetEnumNames())
                _writer.Write($"{name} {Enum.Format(type, Enum.Parse(type, name), "d")}");
            return;
        }
        if (type.BaseType is { } above)
            Name(above);
        // Whoever takes it as a type argument may make one.
        if (type.GetConstructor(Instance, []) is { } constructor)
            Name(constructor);
        var foreign = type.GetInterfaces()
            .Where(static face => !IsOurs(face))
            .SelectMany(static face => face.GetMethods())
            .Select(PlainName)
            .ToHashSet();
        foreach (var method in type.GetMethods(Instance))
        {
            if (!method.IsVirtual || method.IsAbstract)
                continue;
            var first = method.GetBaseDefinition().DeclaringType!;
            // .NET may call all that it knows. What components do while a game runs changes nothing that is made.
            if (!IsOurs(first) || foreign.Contains(PlainName(method)))
                Use(method);
            else if (first != typeof(Component))
                Overrides.Add(Of(method));
        }
    }

    /// <param name="only">Static fields get their first values one after another: only the code for this one counts.</param>
    void Code(MethodBase method, FieldInfo? only = null)
    {
        byte[] code = method.GetMethodBody()?.GetILAsByteArray() ?? [];
        var typeArguments = method.DeclaringType!.GetGenericArguments();
        var arguments = method.IsGenericMethod ? method.GetGenericArguments() : null;
        for (int i = 0; i < code.Length; )
        {
            var step = _steps[code[i] == Long ? BinaryPrimitives.ReadInt16BigEndian(code.AsSpan(i)) : code[i]];
            _writer.Write(step.Value);
            i += step.Size;
            int number = i + 4 <= code.Length ? BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i)) : 0,
                length = step.OperandType switch
                {
                    OperandType.InlineNone => 0,
                    OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
                    OperandType.InlineVar => 2,
                    OperandType.InlineI8 or OperandType.InlineR => 8,
                    OperandType.InlineSwitch => 4 + 4 * number,
                    _ => 4,
                };
            switch (step.OperandType)
            {
                case OperandType.InlineString:
                    _writer.Write(method.Module.ResolveString(number));
                    break;
                case OperandType.InlineMethod or OperandType.InlineField or OperandType.InlineType or OperandType.InlineTok:
                    var member = method.Module.ResolveMember(number, typeArguments, arguments)!;
                    Name(member);
                    if (only is null || step != OpCodes.Stsfld || Definition(member) is var set && set.DeclaringType != only.DeclaringType)
                        break;
                    if (set == only)
                        return;
                    Forget();
                    break;
                default:
                    _writer.Write(code.AsSpan(i, length));
                    break;
            }
            i += length;
        }
        if (only is not null)
            Forget();

        void Forget()
        {
            _text.SetLength(0);
            Uses.Clear();
        }
    }

    void Name(MemberInfo member)
    {
        if (member is Type type)
        {
            Name(type);
            return;
        }
        Name(member.DeclaringType!);
        if (member is MethodInfo { IsGenericMethod: true } method)
            foreach (var argument in method.GetGenericArguments())
                Name(argument);
        if (member is FieldInfo { IsStatic: false })
            _writer.Write(member.Name);
        else if (IsOurs(member.DeclaringType!))
            Use(Definition(member));
        else
            _writer.Write($"{Definition(member)}");
    }

    void Name(Type type)
    {
        if (type.IsConstructedGenericType)
        {
            Name(type.GetGenericTypeDefinition());
            foreach (var argument in type.GetGenericArguments())
                Name(argument);
        }
        else if (type.HasElementType)
        {
            _writer.Write(type.IsArray ? type.GetArrayRank() : 0);
            Name(type.GetElementType()!);
        }
        else if (!type.IsGenericParameter && IsOurs(type))
            Use(type);
        else
            // With the version of the library: another one may paint otherwise.
            _writer.Write(type.AssemblyQualifiedName ?? type.Name);
    }

    void Use(MemberInfo member)
    {
        var part = Of(member);
        int place = Uses.IndexOf(part);
        if (place < 0)
        {
            place = Uses.Count;
            Uses.Add(part);
        }
        _writer.Write(place);
    }

    /// <summary>The method or field as it is written, without type arguments.</summary>
    static MemberInfo Definition(MemberInfo member) =>
        member.DeclaringType!.IsGenericType || member is MethodInfo { IsGenericMethod: true }
            ? member.Module.ResolveMember(member.MetadataToken)!
            : member;

    /// <summary>Without the interface that an explicit implementation names.</summary>
    static string PlainName(MethodInfo method) => method.Name[(method.Name.LastIndexOf('.') + 1)..];

    /// <summary>The compiler gives numbers to what has no name, and others when a neighbour is added.</summary>
    static bool IsNumbered(MemberInfo member) => member.Name[0] == '<';

    static bool IsOurs(Type type) =>
        !type.HasElementType
        && _ours.GetOrAdd(type.Assembly, static assembly =>
            assembly == typeof(World).Assembly || assembly.GetReferencedAssemblies().Any(static used => used.Name == nameof(Engine))
        );
}
