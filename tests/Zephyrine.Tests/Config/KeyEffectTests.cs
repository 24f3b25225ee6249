/*
 * Compares what the keys of configuration records claim with what the compiled game does.
 * FindRecords collects the record types by reflection, FindReads collects the tokens that method
 * bodies load or call, and the test reports each key whose IsIdle mark disagrees. Both sides come
 * from the assembly of ConfigData, because a metadata token has a meaning in its own module alone.
 */
using System.Buffers.Binary;
using System.Reflection;

namespace Zephyrine.Tests;

/// <summary>Whoever writes a configuration line hears of every key that changes nothing.</summary>
public class KeyEffectTests
{
    const BindingFlags Own =
        BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
    /// <summary>
    /// One-byte CIL instructions; a metadata token of four bytes follows each.
    /// </summary>
    const byte Load = 0x7B,
        LoadAddress = 0x7C,
        Call = 0x28,
        CallVirtual = 0x6F;

    [Fact]
    public void A_key_that_nothing_reads_says_so()
    {
        var read = FindReads();
        // A fault is an idle key that is read, or a key not marked idle that nothing reads. A
        // property counts as read through its getter, a field through its own token.
        string faults = string.Join(
            '\n',
            from record in FindRecords()
            from member in record.GetMembers(Own)
            where
                member.GetCustomAttribute<KeyAttribute>() is { } key
                && key.IsIdle == read.Contains(member is PropertyInfo property ? property.GetMethod!.MetadataToken : member.MetadataToken)
            select $"{record.Name}.{member.Name} {(member.GetCustomAttribute<KeyAttribute>()!.IsIdle ? "has an effect" : "has none")}"
        );
        Assert.True(faults == "", faults);
    }

    /// <summary>All records that a configuration line can hold.</summary>
    static HashSet<Type> FindRecords()
    {
        HashSet<Type> found = [];
        foreach (var type in typeof(ConfigData).Assembly.GetTypes())
            if (type.IsSubclassOf(typeof(ConfigData)) && !type.IsAbstract && !LineAttribute.Of(type).IsUnread)
                Add(type);
        return found;

        void Add(Type type)
        {
            // A list of records is no record itself, so its type arguments are followed first.
            if (type.IsGenericType)
                Array.ForEach(type.GetGenericArguments(), Add);
            if (!type.IsSubclassOf(typeof(Record)) || type.Assembly != typeof(ConfigData).Assembly)
                return;
            // GetMembers returns declared members only, so keys of a base record need an entry of
            // their own.
            if (type.BaseType is { } parent)
                Add(parent);
            // A type that was found before ends the descent, also where records refer to each
            // other.
            if (type.IsGenericType || !found.Add(type))
                return;
            foreach (var field in type.GetFields(Own))
                Add(field.FieldType);
        }
    }

    /// <summary>The tokens of fields and getters that the game's code uses.</summary>
    static HashSet<int> FindReads()
    {
        HashSet<int> read = [];
        foreach (var type in typeof(ConfigData).Assembly.GetTypes())
        foreach (var method in (MethodBase[])[.. type.GetMethods(Own), .. type.GetConstructors(Own)])
        {
            // Abstract methods have no body.
            if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
                continue;
            // The scan tries every byte instead of decoding instructions, so the set may also hold
            // numbers that are no tokens. The bound leaves room for the four bytes after the
            // instruction.
            for (int i = 0; i + 4 < code.Length; i++)
                if (code[i] is Load or LoadAddress or Call or CallVirtual)
                    read.Add(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i + 1)));
        }
        return read;
    }
}
