using System.Runtime.CompilerServices;

/// <summary>Opens the house of the game before anything in this program uses it.</summary>
static class Opening
{
    [ModuleInitializer]
    internal static void Open() => Zephyrine.House.Open();
}
