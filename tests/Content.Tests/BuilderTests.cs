/*
 * Checks when Builder makes a bundle anew and what ServerConfiguration finds when built content is
 * compared with a release. The tests work on real files in a temporary folder. xUnit makes a new
 * instance for each case, so each has a folder of its own, which Dispose deletes with all that is
 * in it.
 */
using System.IO.Compression;
using Zephyrine;

namespace Content.Tests;

public sealed class BuilderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    /// <summary>What was noted beside a bundle: all code, what it was made from, and for texts the game.</summary>
    [Theory]
    [InlineData(new int[0], 0)]
    [InlineData(new[] { 0 }, 0)]
    [InlineData(new[] { 0, 1 }, 1)]
    [InlineData(new[] { 0, 2 }, 1)]
    public void A_content_bundle_is_built_anew_when_what_it_is_made_from_changed(int[] changed, int built)
    {
        string note = Path.Combine(_folder, "Mill" + Builder.Ending + ".from");
        Recipe mill = new("Mill", static () => [("Texts/Mill", new TextAsset())]);
        int Build(Recipe recipe) => new Builder(_folder).Build([recipe]);
        Assert.Equal(1, Build(mill));
        string[] from = File.ReadAllLines(note);
        File.WriteAllLines(note, from.Select((line, i) => changed.Contains(i) ? "other" : line));
        Assert.Equal(built, Build(mill));
        Assert.Equal(from, File.ReadAllLines(note));

        // A build whose recipes no longer include Mill also removes its note.
        Build(new("Other", static () => []));
        Assert.False(File.Exists(note));
    }

    [Fact]
    public void A_content_bundle_is_built_anew_when_a_class_in_it_no_longer_exists()
    {
        string file = Path.Combine(_folder, "A" + Builder.Ending);
        int Build() => new Builder(_folder).Build([new("A", static () => [("Texts/A", new TextAsset { Text = "A" })])]);
        Build();
        // Nothing has changed yet, so the build at the end can only be due to the bytes replaced
        // below.
        Assert.Equal(0, Build());
        byte[] old = File.ReadAllBytes(file);
        using var types = new MemoryStream();
        // Both writers are closed before ToArray, because Brotli writes its last bytes only then.
        using (var packed = new BrotliStream(types, CompressionMode.Compress))
        using (var head = new BinaryWriter(packed))
        {
            // A list of one entry, naming a class that does not exist.
            head.Write(1);
            head.Write("ClassOfYesterday");
        }
        File.WriteAllBytes(file, [.. old[..40], .. types.ToArray()]);
        Assert.Equal(1, Build());
    }

    [Fact]
    public void The_server_tool_names_changed_lists_that_only_a_release_brings()
    {
        (string Name, string Data)[] files;
        // The files are read into an array while the world exists; the releases below need only
        // that array.
        using (new World())
            files = [.. ShippedConfiguration.Files()];
        Release(static file => file);
        Assert.Empty(ServerConfiguration.FindKeptLists(_folder));
        // The server brings the first one.
        Release(static file => file.Name is PromoLoader.ShippedConfigFileName or MissionsManager.FileName ? (file.Name, "[]") : file);
        // Both lists were emptied, yet exactly one is named, the missions, since the other needs
        // no release.
        Assert.Contains(MissionsManager.FileName, Assert.Single(ServerConfiguration.FindKeptLists(_folder)));

        // Packs all files, after the change, into the one configuration bundle in the test's
        // folder, in place of that of the call before.
        void Release(Func<(string Name, string Data), (string, string)> change)
        {
            TextAsset packed = new() { Text = ShippedConfigManager.Pack(files.Select(change)) };
            new Builder(_folder).Build(
                [new(ShippedConfigManager.BundleName, () => [(ShippedConfigManager.ResourcePath, packed)])],
                all: true
            );
        }
    }

    /// <summary>Players have the first bundle, and an older form of the second with the same version number.</summary>
    [Fact]
    public void A_server_configuration_offers_new_bundles_and_names_changed_ones_without_a_new_version()
    {
        Recipe[] hats =
        [
            .. new[] { "Same", "Changed", "New" }.Select(static name => new Recipe(
                new AttachmentBundleInfo { BundleName = name, BundleLocation = AssetBundleLocation.Shipped },
                static () => []
            )),
        ];
        Put("built", "new", "new", "new");
        // Two texts for three hats: Zip stops at the shorter, so "New" has no released file, while
        // "Changed" has one with other content.
        Put("released", "new", "old");
        ServerConfiguration.NoteFiles(hats, Path.Combine(_folder, "built"));
        // LetFetch is given only the released folder, so NoteFiles must have noted the built files
        // in the recipes before. It returns the changed bundle, whose location stays Shipped; only
        // the new one becomes Downloadable.
        Assert.Equal([hats[1].Info!], ServerConfiguration.LetFetch(hats, Path.Combine(_folder, "released")));
        Assert.Equal(
            [AssetBundleLocation.Shipped, AssetBundleLocation.Shipped, AssetBundleLocation.Downloadable],
            hats.Select(static hat => hat.Info!.BundleLocation)
        );

        void Put(string content, params string[] texts)
        {
            foreach (var (hat, text) in hats.Zip(texts))
            {
                string file = Path.Combine(_folder, content, hat.File + Builder.Ending);
                // The folders do not exist yet, and WriteAllText does not make them.
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, text);
            }
        }
    }
}
