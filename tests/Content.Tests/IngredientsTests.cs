/*
 * Tests which numbers in compiled code influence the digest that Ingredients.DigestOf gives for
 * the maker of a bundle. ProgramCopy loads the game's assemblies again in a context of their own,
 * with one bit of one number flipped, and the digest computed inside that copy is compared with
 * the one from an unchanged copy. One test does this with the small class Mill, whose numbers
 * stand in various kinds of code, the other with real methods and all recipes of AllBundles.
 */
using System.Collections;
using System.Reflection;
using System.Runtime.Loader;
using Zephyrine;
using Zephyrine.Tests;

namespace Content.Tests;

/// <summary>Which bundles a change of the code reaches. The program is loaded once more beside itself, with another number in one place.</summary>
public class IngredientsTests
{
    /// <summary>Keeps a number in each kind of place where code may have one.</summary>
    public static class Mill
    {
        /// <summary>
        /// Each number in Mill has to be a float that occurs nowhere else in the assembly, because
        /// Find searches the whole file for its bytes and takes the first match. The integers in
        /// the test below compile to other instructions and are not mistaken for them.
        /// </summary>
        static readonly float _used = 1001,
            _unused = 1002;

        public static readonly Func<IEnumerable<(string, Thing)>> Make = Give(1003);

        static Func<IEnumerable<(string, Thing)>> Give(float held) =>
            () => Turn(held, new Wheel()).Select(static name => (name, (Thing)new Sway()));

        static IEnumerable<string> Turn(float held, Part part)
        {
            yield return $"{held * _used * 1004} {part.Turn()} {Weigh<Stone>()} {New<Bucket>().Size}";
        }

        static float Weigh<T>()
            where T : struct, IHeavy => default(T).Weight;

        static T New<T>()
            where T : new() => new();

        static float Rest() => _unused * 1005;

        interface IHeavy
        {
            float Weight { get; }
        }

        readonly struct Stone : IHeavy
        {
            public float Weight => 1006;
        }

        abstract class Part
        {
            public abstract float Turn();

            public virtual float Stop() => 0;
        }

        sealed class Wheel : Part
        {
            public override float Turn() => 1007;

            public override float Stop() => Rest() * 1008;
        }

        sealed class Bucket
        {
            public float Size = 1009;
        }

        sealed class Sway : Component
        {
            protected override void Update() => Object.LocalPosition = new(1010);
        }
    }

    [Fact]
    public void A_bundle_is_made_from_all_numbers_that_its_maker_can_reach_and_from_no_others()
    {
        string before = Digest(new());
        int[] reached =
        [
            .. Enumerable.Range(1001, 10).Where(number => Digest(new(typeof(Mill).Assembly, code => Find(code, number))) != before),
        ];
        // 1002 and 1005 are used only in Rest, which only Wheel.Stop calls; 1008 stands in Stop
        // itself, and nothing calls Stop. 1010 is in Sway.Update, which making the component does
        // not call. 1003 arrives as a captured value, 1006 and 1009 through type arguments, and
        // 1007 through an override.
        Assert.Equal([1001, 1003, 1004, 1006, 1007, 1009], reached);

        static string Digest(ProgramCopy program) => program.DigestOf(program.Get(typeof(Mill), nameof(Mill.Make)));

        // IndexOf finds the load instruction and + 1 steps to the lowest byte of the float behind
        // it; flipping the last bit there turns 1001 into about 1001.00006.
        static int Find(byte[] code, float number) => code.AsSpan().IndexOf([LoadNumber, .. BitConverter.GetBytes(number)]) + 1;
    }

    [Fact]
    public void A_change_reaches_the_bundles_in_which_it_may_be_seen_and_no_others()
    {
        (string Type, string Method, string Bundles)[] changes =
        [
            ("Content.HatShapes, Content", "Paper", "Hats hat_paper paper_hat"),
            ("Content.FrostObstacles, Content", "Shields", "zonefrostbase"),
            (
                "Zephyrine.TrackRules, Road",
                "Fault",
                "zonefrostbase zonefrostpiste zonefrostsled zonelagoonbase zonelagooncornice zonelagoonflume zoneterracebase zoneterracegorge zoneterracemine"
            ),
            ("Zephyrine.HatSway, Player", "LateUpdate", ""),
        ];
        var before = Digests(new());
        foreach (var (type, method, bundles) in changes)
        {
            var changed = Type.GetType(type)!.GetMethod(method, GameCode.Own)!;
            byte[] body = changed.GetMethodBody()!.GetILAsByteArray()!;
            // Finds the method's whole IL in the file, then the first byte in it that equals
            // LoadNumber, and steps to the byte behind. A method listed in changes therefore needs
            // a float constant.
            var after = Digests(new(changed.Module.Assembly, code => code.AsSpan().IndexOf(body) + Array.IndexOf(body, LoadNumber) + 1));
            // The configuration names what is in all the others, so it follows nearly each change.
            Assert.Equal(
                bundles,
                string.Join(
                    ' ',
                    before
                        .Except(after)
                        .Select(static bundle => Path.GetFileName(bundle.Key))
                        .Where(static name => name != "Configuration")
                        .Order()
                )
            );
        }

        // The recipes are of types that belong to the copy, which the runtime holds to be
        // different from the types of the same name here, so a cast to those would fail; dynamic
        // reads their members by name.
        static Dictionary<string, string> Digests(ProgramCopy program) =>
            ((IEnumerable)program.Get(typeof(AllBundles), nameof(AllBundles.All)))
                .Cast<dynamic>()
                .AsParallel()
                .ToDictionary(static recipe => (string)recipe.File, recipe => program.DigestOf((object)recipe.Make));
    }

    /// <summary>The instruction before a number in compiled code.</summary>
    const byte LoadNumber = 0x22;

    /// <summary>The program once more, beside itself.</summary>
    /// <param name="changed">Where another number stands.</param>
    /// <param name="find">Its place in the file.</param>
    sealed class ProgramCopy(Assembly? changed = null, Func<byte[], int>? find = null) : AssemblyLoadContext(isCollectible: true)
    {
        static readonly string[] _names =
        [
            .. GameTypes
                .Floors.Append(typeof(World).Assembly)
                .Append(typeof(Recipe).Assembly)
                .Append(typeof(ProgramCopy).Assembly)
                .Select(static assembly => assembly.GetName().Name!),
        ];

        protected override Assembly? Load(AssemblyName name)
        {
            // On null the runtime turns to the default context, so the framework and other
            // libraries are shared and only the assemblies in _names exist twice.
            if (!_names.Contains(name.Name))
                return null;
            byte[] code = File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, name.Name + ".dll"));
            if (name.Name == changed?.GetName().Name)
                code[find!(code)] ^= 1;
            return LoadFromStream(new MemoryStream(code));
        }

        public object Get(Type type, string field) => Find(type).GetField(field)!.GetValue(null)!;

        /// <summary>
        /// Runs the copy's own Ingredients by reflection, because the maker and its types come from
        /// the copy too.
        /// </summary>
        public string DigestOf(object maker) =>
            (string)Find(typeof(Ingredients)).GetMethod(nameof(Ingredients.DigestOf))!.Invoke(null, [maker])!;

        Type Find(Type type) => LoadFromAssemblyName(type.Assembly.GetName()).GetType(type.FullName!)!;
    }
}
