using System.Reflection;
using System.Runtime.CompilerServices;

namespace Zephyrine.Tests;

public sealed class DrawnTests
{
    /// <summary>
    /// What a page tells is compared with what it told before. An object whose inside has changed would still be the same one, and the page
    /// would show its old words.
    /// </summary>
    [Fact]
    public void Menu_pages_decide_by_plain_values_whether_to_redraw()
    {
        var objects = FindTold(GameCode.Types).Where(static type => !IsValue(type)).ToArray();
        Assert.True(
            objects.Length == 0,
            $"These are told by Draw or Show, and hold something that is no value: {string.Join(", ", objects.AsEnumerable())}. "
                + "Tell the texts, numbers and sprites that are seen of it; a list belongs into a tuple, not into a record."
        );
    }

    /// <summary>A page that tells things through a helper for all types.</summary>
    static class Helped
    {
        public static void Tell(SceneObject page) => Help(page, new List<int>());

        static void Help<T>(SceneObject page, T told) => page.Show((1, told), static (_, _) => { });
    }

    [Fact]
    public void What_a_page_tells_through_a_helper_is_found_too() => Assert.Contains(typeof(List<int>), FindTold([typeof(Helped)]));

    /// <summary>All types that are told by these classes.</summary>
    static HashSet<Type> FindTold(IEnumerable<Type> types)
    {
        MemberInfo[] called = [.. GameCode.Read([GameCode.Call, GameCode.CallVirtual, GameCode.Create], types)];
        Queue<Type> told = new(
            from member in called
            where member is MethodInfo { IsGenericMethod: true } && member.DeclaringType == typeof(Drawn)
            select ((MethodInfo)member).GetGenericArguments()[0]
        );
        HashSet<Type> all = [];
        // What a helper is told for any type is told for each type with which the game calls it.
        while (told.TryDequeue(out var type))
            if (all.Add(type))
                foreach (var parameter in ParametersIn(type))
                foreach (var argument in called.Select(member => ArgumentFor(parameter, member)).OfType<Type>().Distinct())
                    told.Enqueue(argument);
        return all;
    }

    static IEnumerable<Type> ParametersIn(Type type) =>
        type.IsGenericParameter ? [type]
        : type.IsArray ? ParametersIn(type.GetElementType()!)
        : type.GetGenericArguments().SelectMany(ParametersIn);

    /// <summary>What stands for a type parameter where a member is called; null when the member does not have it.</summary>
    static Type? ArgumentFor(Type parameter, MemberInfo called) =>
        parameter.DeclaringMethod is { } helper
            ? called is MethodInfo { IsGenericMethod: true } method && method.GetGenericMethodDefinition() == helper
                ? method.GetGenericArguments()[parameter.GenericParameterPosition]
                : null
            : called.DeclaringType is { IsGenericType: true } owner && owner.GetGenericTypeDefinition() == parameter.DeclaringType
                ? owner.GetGenericArguments()[parameter.GenericParameterPosition]
                : null;

    /// <summary>Records compare lists by where they lie: they would be drawn anew each second.</summary>
    static bool IsValue(Type type) =>
        type.IsGenericParameter || type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Sprite) ? true
        : type.IsArray ? IsValue(type.GetElementType()!)
        : type.IsValueType
            && Array.TrueForAll(type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic), field =>
                (!field.FieldType.IsArray || type.IsAssignableTo(typeof(ITuple))) && IsValue(field.FieldType)
            );

    /// <summary>Nobody loses the button under his finger because a page looked whether anything is new.</summary>
    [Fact]
    public void A_part_of_a_page_is_redrawn_only_when_its_values_have_changed()
    {
        using World world = new();
        (int Stars, string[] Days) told = (1, ["a"]);
        int drawings = 0;
        var part = Canvas.Create("page").Object;
        part.Draw(() => (told.Stars, told.Days.ToArray()), (node, _) => SceneObject.Create($"{++drawings}", node));
        Assert.Equal("1", Wait());
        told.Days[0] = "b";
        Assert.Equal("2", Wait());
        part.Active = false;
        told.Stars = 5;
        Assert.Equal("2", Wait());
        part.Active = true;
        Assert.Equal("3", Drawn());

        string Wait()
        {
            for (int i = 0; i < 130; i++)
                world.Tick();
            return Drawn();
        }

        string Drawn() => string.Join(' ', part.Children.Select(static child => child.Name));
    }

    [Fact]
    public void A_part_of_a_page_that_shows_lists_and_letters_in_turn_redraws_each_time()
    {
        using World world = new();
        var part = Canvas.Create("page").Object;
        List<string> drawn = [];
        foreach (var told in (object[])[1, 1, "letter", 1])
            if (told is int count)
                part.Show(count, (_, _) => drawn.Add("list"));
            else
                part.Show((string)told, (_, _) => drawn.Add("letter"));
        Assert.Equal(["list", "letter", "list"], drawn);
    }
}
