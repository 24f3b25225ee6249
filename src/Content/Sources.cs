using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using System.Text.RegularExpressions;

namespace Content;

/// <summary>
/// Knows from which source files a bundle is made: that of its maker, those of all types and extensions that it names, of all that these
/// name, and so on. Sources of the game and its engine count when they are named, but not what they name in turn.
/// </summary>
sealed partial class Sources
{
    const string OwnFolder = "Content";

    /// <param name="text">Without comments: they change nothing that is made.</param>
    sealed class Source(string text, bool isOwn)
    {
        public readonly string Digest = Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(text)));

        /// <summary>Types, and extensions with a dot before them, as they stand where they are used.</summary>
        public readonly string[] Declares =
        [
            .. Type().Matches(text).Select(static type => type.Groups["name"].Value),
            .. Extension().Matches(text).Select(static call => "." + call.Groups["name"].Value),
        ];
        public readonly string[] Names = isOwn
            ? [.. Name().Matches(Silence().Replace(text, "")).Where(IsUse).Select(static name => name.Groups["name"].Value).Distinct()]
            : [];

        // "new Wheel(", "Wheel.Size" and "Wheel wheel", but neither "Wheel(" nor "Shape Wheel", which are members.
        static bool IsUse(Match found)
        {
            string before = found.Groups["before"].Value,
                name = found.Groups["name"].Value;
            bool isCall = found.Groups["call"].Success;
            return name[0] == '.' ? isCall
                : isCall ? before == "new"
                : before == "" || _words.Contains(before);
        }
    }

    /// <summary>Words of the language that may stand before a type.</summary>
    static readonly HashSet<string> _words =
    [
        "new",
        "return",
        "is",
        "as",
        "in",
        "out",
        "ref",
        "case",
        "when",
        "not",
        "or",
        "and",
        "where",
        "await",
        "throw",
        "this",
        "else",
        "static",
        "readonly",
        "public",
        "internal",
        "private",
        "protected",
        "const",
        "override",
        "virtual",
        "abstract",
        "sealed",
        "params",
        "using",
        "required",
        "default",
        "yield",
        "init",
        "volatile",
    ];

    readonly ILookup<string, Source> _byName;

    public Sources(string folder)
    {
        string own = Path.Combine(folder, OwnFolder) + Path.DirectorySeparatorChar;
        _byName = Directory
            .EnumerateFiles(folder, "*.cs", SearchOption.AllDirectories)
            .Where(static file => !IsBuilt(file))
            .AsParallel()
            .Select(file => new Source(WithoutComments(File.ReadAllText(file)), file.StartsWith(own)))
            .AsEnumerable()
            .SelectMany(static source => source.Declares, static (source, name) => (source, name))
            .ToLookup(static pair => pair.name, static pair => pair.source);
    }

    static bool IsBuilt(string file) => file.Contains($"{Path.DirectorySeparatorChar}obj{Path.DirectorySeparatorChar}");

    /// <summary>Types that do not stand inside others.</summary>
    [GeneratedRegex(
        @"^(?:(?:public|internal|file|static|sealed|abstract|readonly|partial|unsafe|ref) )*(?:class|struct|interface|enum|record struct|record) (?<name>\w+)",
        RegexOptions.Multiline
    )]
    private static partial Regex Type();

    [GeneratedRegex(@"\bstatic [^=;{}()]*?\b(?<name>\w+)(?:<[^()]*>)?\(this ")]
    private static partial Regex Extension();

    [GeneratedRegex(@"(?<=(?<before>\b\w+)[\]>?)]*\s+)?(?<name>\.?\b[A-Z]\w*\b)(?<call>(?:<[\w, ]+>)?\()?")]
    private static partial Regex Name();

    static string WithoutComments(string text) => TextOrComment().Replace(text, static found => found.Groups["text"].Value);

    // Texts and letters are found first, for "//" stands in addresses, too.
    [GeneratedRegex(""""(?<text>"{3}[\s\S]*?"{3}|@\$?"(?:[^"]|"")*"|"(?:\\.|[^"\\\n])*"|'(?:\\.|[^'\\\n])')|\s*//[^\n]*"""")]
    private static partial Regex TextOrComment();

    // Plain texts without code in them, and namespaces before a type.
    [GeneratedRegex(@"\b(?:Engine|Zephyrine|Content)\.|(?<![$@""])""(?:\\.|[^""\\\n])*""")]
    private static partial Regex Silence();

    /// <summary>Changes with every source that may change what a maker makes.</summary>
    public string DigestOf(Delegate maker)
    {
        var found = new HashSet<Source>();
        var open = new Stack<Source>(MakersOf(maker, []).SelectMany(type => _byName[type]));
        while (open.TryPop(out var source))
            if (found.Add(source))
                foreach (string name in source.Names)
                foreach (var next in _byName[name])
                    open.Push(next);
        return string.Concat(found.Select(static source => source.Digest).Order(StringComparer.Ordinal));
    }

    /// <summary>The types whose code a delegate runs: its own, and those of the delegates that it holds.</summary>
    static IEnumerable<string> MakersOf(object held, HashSet<object> seen)
    {
        if (!seen.Add(held))
            yield break;
        if (held is Delegate { Method.DeclaringType: { } type } maker)
        {
            while (type.DeclaringType is { } outer)
                type = outer;
            yield return type.Name;
            if (maker.Target is { } target)
                foreach (string more in MakersOf(target, seen))
                    yield return more;
        }
        else if (held.GetType().Assembly == typeof(Sources).Assembly)
        {
            foreach (var field in held.GetType().GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic))
                if (!field.FieldType.IsValueType && field.GetValue(held) is { } value)
                    foreach (string more in MakersOf(value, seen))
                        yield return more;
        }
    }
}
