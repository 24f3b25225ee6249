using System.Reflection;
using System.Runtime.CompilerServices;
using Zephyrine.Tests;

namespace Content.Tests;

/// <summary>Things that are added in one place of the content and forgotten in another.</summary>
public class OmissionTests
{
    /// <summary>An obstacle that no region places, a hat's shape without a hat: players would wait for it for ever.</summary>
    [Fact]
    public void Nothing_is_made_in_vain()
    {
        var types = typeof(Recipe).Assembly.GetTypes();
        var used = GameCode.FindUsed([GameCode.Call, GameCode.CallVirtual, GameCode.Point], among: types);
        Assert.Equal(
            "",
            string.Join(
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
            )
        );

        // Whether the compiler wrote the member.
        static bool IsWritten(MemberInfo member) =>
            member.Name.Contains('<') || member.IsDefined(typeof(CompilerGeneratedAttribute), inherit: false);
    }
}
