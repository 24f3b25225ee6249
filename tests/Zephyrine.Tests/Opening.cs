using System.Runtime.CompilerServices;

namespace Zephyrine.Tests;

/// <summary>Opens the house of the game as a program does that can reach every device.</summary>
static class Opening
{
    [ModuleInitializer]
    internal static void Open() => HeadphoneInput.Open();
}
