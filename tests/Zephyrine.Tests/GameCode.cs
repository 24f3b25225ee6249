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
        CallVirtual = 0x6F;

    /// <summary>The tokens of all fields and methods that stand behind one of these instructions.</summary>
    /// <param name="except">Classes whose own code does not count.</param>
    public static HashSet<int> FindUsed(ReadOnlySpan<byte> instructions, Func<Type, bool>? except = null)
    {
        HashSet<int> used = [];
        foreach (var type in typeof(ConfigData).Assembly.GetTypes().Where(type => except?.Invoke(type) != true))
        foreach (var method in (MethodBase[])[.. type.GetMethods(Own), .. type.GetConstructors(Own)])
        {
            if (method.GetMethodBody()?.GetILAsByteArray() is not { } code)
                continue;
            for (int i = 0; i + 4 < code.Length; i++)
                if (instructions.Contains(code[i]))
                    used.Add(BinaryPrimitives.ReadInt32LittleEndian(code.AsSpan(i + 1)));
        }
        return used;
    }
}
