using System.Reflection;
using System.Runtime.CompilerServices;
using Zephyrine.Tests;

namespace Content.Tests;

/// <summary>Things that are added in one place of the content and forgotten in another.</summary>
public class UnusedContentTests
{
    /// <summary>An obstacle that no region places, a hat's shape without a hat: players would wait for it for ever.</summary>
    [Fact]
    public void Everything_that_the_content_code_makes_is_used_by_the_game()
    {
        var types = typeof(Recipe).Assembly.GetTypes();
        var used = GameCode.FindUsed([GameCode.Call, GameCode.CallVirtual, GameCode.Point], among: types);
        string unused = string.Join(
            ' ',
            from type in types
            from method in type.GetMethods(GameCode.Own)
            where
                !method.IsVirtual
                && !method.IsSpecialName
                && !IsWritten(type)
                && !IsWritten(method)
                && !method.IsDefined(typeof(ModuleInitializerAttribute), inherit: false)
                && !used.Contains(GameCode.IdOf(method))
            select $"{type.Name}.{method.Name}"
        );
        Assert.True(unused == "", $"No player will ever meet these: name them where their like are listed, or delete them: {unused}");

        // Whether the compiler wrote the member.
        static bool IsWritten(MemberInfo member) =>
            member.Name.Contains('<') || member.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false);
    }
}
