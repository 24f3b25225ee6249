using System.Collections.Concurrent;
using System.Diagnostics;
using System.Reflection;
using System.Security.Cryptography;
using System.Text;
using SkiaSharp;

namespace Content;

/// <summary>Builds the bundles whose ingredients or classes changed, side by side on all cores.</summary>
public sealed class Builder(string contentFolder)
{
    public const string Ending = ".kelda3d";

    /// <summary>
    /// Changes with each change of the game's code and of the secrets that are built into it. The game's own records write and encipher the
    /// texts among the content, so bundles with texts depend on all of it.
    /// </summary>
    static readonly string _game = Digest(GameTypes.Floors.Append(typeof(World).Assembly).Select(VersionOf));

    /// <summary>As long as this is the same, nothing has changed from which anything is made.</summary>
    static readonly string _all = Digest([
        _game,
        VersionOf(typeof(Builder).Assembly),
        VersionOf(typeof(SKBitmap).Assembly),
        Words.Typeface,
    ]);

    /// <summary>Returns the number of bundles built; a failed one is named and keeps its old file out of the way.</summary>
    /// <param name="only">Part of the names of the bundles that may be built.</param>
    public int Build(IEnumerable<Recipe> recipes, bool all = false, string only = "")
    {
        Directory.CreateDirectory(contentFolder);
        int built = 0;
        var failures = new ConcurrentQueue<Exception>();
        var wanted = recipes.ToList();
        Parallel.ForEach(wanted.Where(recipe => recipe.File.Contains(only, StringComparison.OrdinalIgnoreCase)), recipe =>
        {
            string file = Path.Combine(contentFolder, recipe.File + Ending),
                note = file + ".from";
            if (!all && File.Exists(file) && File.Exists(note) && IsMadeFrom(recipe, note) && Bundle.IsUpToDate(file))
                return;
            var watch = Stopwatch.StartNew();
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            try
            {
                // Each bundle is made in a game of its own, so recipes cannot disturb each other.
                using var world = new World();
                var bundle = new Bundle();
                var things = recipe.Make().ToList();
                foreach (var (path, thing) in things)
                    bundle.Add(path, thing);
                byte[] bytes = bundle.ToBytes();
                File.Delete(note);
                // Written beside the old bundle and then moved over it: a running game still reads from the old one.
                File.WriteAllBytes(file + ".part", bytes);
                File.Move(file + ".part", file, overwrite: true);
                File.WriteAllLines(note, [_all, Digest(recipe), things.Exists(static made => made.Thing is TextAsset) ? _game : ""]);
                Interlocked.Increment(ref built);
                Console.WriteLine(
                    $"content: {recipe.File}, {bundle.Things.Count} things, {bytes.Length / 1024} KB in {watch.Elapsed.TotalSeconds:0.0} s"
                );
            }
            catch (Exception fault)
            {
                File.Delete(file);
                // Faults that recipes report themselves need no stack trace; each line of the message is one fault.
                string[] causes = fault.GetBaseException() is InvalidDataException complaint
                    ? complaint.Message.Split('\n')
                    : [fault.ToString()];
                foreach (string cause in causes)
                    failures.Enqueue(new InvalidOperationException($"bundle '{recipe.File}' could not be built: {cause}", fault));
            }
        });
        RemoveStrangers(wanted);
        return failures.IsEmpty ? built : throw new AggregateException(failures);
    }

    static bool IsMadeFrom(Recipe recipe, string note)
    {
        if (File.ReadAllLines(note) is not [var all, var digest, var game])
            return false;
        if (all == _all)
            return true;
        if (game != "" && game != _game || digest != Digest(recipe))
            return false;
        File.WriteAllLines(note, [_all, digest, game]);
        return true;
    }

    void RemoveStrangers(List<Recipe> wanted)
    {
        var known = wanted.Select(r => Path.GetFullPath(Path.Combine(contentFolder, r.File + Ending))).ToHashSet();
        foreach (string file in Directory.GetFiles(contentFolder, "*" + Ending, SearchOption.AllDirectories))
        {
            if (known.Contains(Path.GetFullPath(file)))
                continue;
            File.Delete(file);
            File.Delete(file + ".from");
        }
    }

    static string Digest(Recipe recipe) =>
        Digest([recipe.File, Words.Typeface, Ingredients.DigestOf(recipe.Make), Ingredients.DigestOf(new Bundle().ToBytes)]);

    static string VersionOf(Assembly code) => code.ManifestModule.ModuleVersionId.ToString();

    static string Digest(IEnumerable<string> parts) =>
        Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes(string.Join(' ', parts))));
}
