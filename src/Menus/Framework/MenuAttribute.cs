using System.Reflection;

namespace Zephyrine;

/// <summary>Gives a menu's class the name by which the game opens it. Nothing else is needed for it to be found.</summary>
/// <param name="set">What a whole opened set loads ahead; a menu can be pushed from anywhere.</param>
[AttributeUsage(AttributeTargets.Class, AllowMultiple = true, Inherited = false)]
public sealed class MenuAttribute(string name, UIMenuSet set = UIMenuSet.FrontEnd) : Attribute
{
    public string Name => name;
    public UIMenuSet Set => set;

    /// <summary>Every menu of the game, by name.</summary>
    public static readonly IReadOnlyDictionary<string, (UIMenuSet Set, Type Type)> All = (
        from type in GameTypes.All
        from menu in type.GetCustomAttributes<MenuAttribute>(inherit: false)
        select (menu, type)
    ).ToDictionary(static m => m.menu.Name, static m => (m.menu.Set, m.type));
}
