using System.Reflection;

namespace Zephyrine;

/// <summary>The types of all floors. Records of configuration lines and menus are found among them by their attributes.</summary>
public static class GameTypes
{
    /// <summary>An assembly with records or menus of its own is added before the first game begins.</summary>
    public static List<Assembly> Floors { get; } = [typeof(GameTypes).Assembly];

    public static IEnumerable<Type> All => Floors.SelectMany(static floor => floor.GetTypes());
}
