using System.Buffers.Binary;
using System.Reflection;

namespace Zephyrine.Tests;

/// <summary>Reads the game's compiled code, to tell what it never does.</summary>
static class GameCode
{
    public const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    public const byte Load = 0x7B,
        LoadAddress = 0x7C,
        Store = 0x7D,
        Call = 0x28,
        /// <summary>Hands a method on. Its first byte, 0xFE, says nothing.</summary>
        Point = 0x06,
        CallVirtual = 0x6F,
        Create = 0x73;

    /// <summary>All types that players get.</summary>
    public static IEnumerable<Type> Types =>
        GameTypes.Floors.Where(static floor => floor.GetName().Name != "Spare").SelectMany(static floor => floor.GetTypes());

    /// <summary>What a member is called in the code of all floors: its number counts in its own floor only.</summary>
    public static (Module Floor, int Number) IdOf(MemberInfo member) => (member.Module, member.MetadataToken);

    /// <summary>All fields and methods that stand behind one of these instructions.</summary>
    /// <param name="except">Classes whose own code does not count.</param>
    /// <param name="among">Those whose code is read; all of the game without.</param>
    public static HashSet<(Module Floor, int Number)> FindUsed(
        byte[] instructions,
        Func<Type, bool>? except = null,
        IEnumerable<Type>? among = null
    ) => [.. Read(instructions, (among ?? Types).Where(type => except?.Invoke(type) != true)).Select(IdOf)];

    /// <summary>The same with their type arguments, each at least once.</summary>
    public static IEnumerable<MemberInfo> Read(byte[] instructions, IEnumerable<Type> types)
    {
        HashSet<(Module Floor, int Number)> seen = [];
        foreach (var type in types)
        foreach (var method in (MethodBase[])[.. type.GetMethods(Own), .. type.GetConstructors(Own)])
        {
            if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
                continue;
            for (int i = 0; i + 4 < code.Length; i++)
            {
                int name = BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i + 1));
                // Where a method or its class has type parameters, the same number stands for other types.
                bool isNew = instructions.Contains(code[i]) && (method.ContainsGenericParameters || seen.Add((type.Module, name)));
                if (isNew && Find(method, name) is { } member)
                    yield return member;
            }
        }
    }

    /// <summary>The member that a method calls by this number; null for bytes that only look like one.</summary>
    static MemberInfo? Find(MethodBase method, int name)
    {
        // Fields, methods, members of other floors, and methods with type arguments.
        if ((name >> 24) is not (0x04 or 0x06 or 0x0A or 0x2B))
            return null;
        try
        {
            return method.Module.ResolveMember(
                name,
                method.DeclaringType!.GetGenericArguments(),
                method.IsGenericMethod ? method.GetGenericArguments() : null
            );
        }
        catch (Exception fault) when (fault is ArgumentException or BadImageFormatException)
        {
            return null;
        }
    }
}
