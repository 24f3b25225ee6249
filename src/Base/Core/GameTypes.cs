using System.Reflection;

namespace Zephyrine;

/// <summary>The types of all floors, for whoever finds some by what they are, such as the records of configuration lines.</summary>
public static class GameTypes
{
    /// <summary>Whoever brings records or menus of his own adds his assembly before the first game begins.</summary>
    public static List<Assembly> Floors { get; } = [typeof(GameTypes).Assembly];

    public static IEnumerable<Type> All => Floors.SelectMany(static floor => floor.GetTypes());
}
