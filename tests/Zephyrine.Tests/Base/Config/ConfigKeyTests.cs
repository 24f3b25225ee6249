/*
 * Compares the keys declared on configuration records with the members that the game's code loads
 * or calls, so that IsIdle is set exactly where nothing reads the key. FindRecords collects the
 * records by reflection, and the query turns each mismatch into one line of the failure text.
 */
using System.Reflection;

namespace Zephyrine.Tests;

/// <summary>The author of a configuration line hears of every key that changes nothing.</summary>
public class ConfigKeyTests
{
    [Fact]
    public void Each_configuration_key_without_effect_is_marked_as_idle()
    {
        // Only instructions that read or call are searched, so a field that is merely written
        // counts as unread.
        var read = GameCode.FindUsed([GameCode.Load, GameCode.LoadAddress, GameCode.Call, GameCode.CallVirtual]);
        // Equal values are the fault: marked idle and read, or unmarked and unread. For a
        // property, its getter is looked up.
        string faults = string.Join(
            '\n',
            from record in FindRecords()
            from member in record.GetMembers(GameCode.Own)
            where
                member.GetCustomAttribute<KeyAttribute>() is { } key
                && key.IsIdle == read.Contains(GameCode.IdOf(member is PropertyInfo property ? property.GetMethod! : member))
            let change = member.GetCustomAttribute<KeyAttribute>()!.IsIdle
                ? "has an effect: remove IsIdle from its key"
                : "has none: let the game read it, or write IsIdle = true beside its key"
            select $"{record.Name}.{member.Name} {change}"
        );
        Assert.True(faults == "", faults);
    }

    /// <summary>All records that a configuration line can hold.</summary>
    static HashSet<Type> FindRecords()
    {
        HashSet<Type> found = [];
        foreach (var type in GameCode.Types)
            if (type.IsSubclassOf(typeof(ConfigData)) && !type.IsAbstract && !LineAttribute.Of(type).IsUnread)
                Add(type);
        return found;

        void Add(Type type)
        {
            // A list of records leads to the record inside it.
            if (type.IsGenericType)
                Array.ForEach(type.GetGenericArguments(), Add);
            if (!type.IsSubclassOf(typeof(Record)) || !GameTypes.Floors.Contains(type.Assembly))
                return;
            if (type.BaseType is { } parent)
                Add(parent);
            // A record that was found before ends the descent, which also stops records that refer
            // to each other.
            if (type.IsGenericType || !found.Add(type))
                return;
            foreach (var field in type.GetFields(GameCode.Own))
                Add(field.FieldType);
        }
    }
}
