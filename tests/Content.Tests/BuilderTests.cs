using System.IO.Compression;
using Zephyrine;

namespace Content.Tests;

public sealed class BuilderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    string Sources => Path.Combine(_folder, "src");

    void Write(string path, string source)
    {
        string file = Path.Combine(Sources, path);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllText(file, source);
    }

    /// <summary>Stands for a class of the content that makes things.</summary>
    static class Mill
    {
        public static readonly Recipe Recipe = new("Mill", static () => [("Texts/Mill", new TextAsset())]);
    }

    [Fact]
    public void A_content_bundle_is_built_anew_when_its_source_files_change()
    {
        string content = Path.Combine(_folder, "content");
        int Build(params Recipe[] recipes) => new Builder(Sources, content).Build(recipes);
        Write(
            "Content/Tests.cs",
            "// Stone is no part of it\npublic class BuilderTests { string _text = \"Stone\"; Wheel _wheel = new Wheel().Turn(); }"
        );
        Write("Content/Deep/Wheel.cs", "sealed class Wheel { Zephyrine.Speed _speed; }");
        Write("Content/Turning.cs", "static class Turning { public static Wheel Turn(this Wheel wheel) => wheel; }");
        Write("Content/Stone.cs", "class Stone { }");
        Write("Zephyrine/Speed.cs", "public enum Speed { Slow } // Crowd");
        Write("Zephyrine/Crowd.cs", "class Crowd { }");

        Assert.Equal(1, Build(Mill.Recipe));
        (string Path, int Built)[] changes =
        [
            ("Content/Stone.cs", 0),
            ("Zephyrine/Crowd.cs", 0),
            ("Content/Deep/Wheel.cs", 1),
            ("Content/Turning.cs", 1),
            ("Zephyrine/Speed.cs", 1),
        ];
        foreach (var (path, built) in changes)
        {
            File.AppendAllText(Path.Combine(Sources, path), "\n");
            Assert.Equal(built, Build(Mill.Recipe));
            Assert.Equal(0, Build(Mill.Recipe));
        }
        // A changed comment changes nothing, but an address is no comment.
        (string Source, int Built)[] wheels =
        [
            ("\"http://one\"; // Round", 1),
            ("\"http://one\"; // Rounder", 0),
            ("\"http://two\"; // Rounder", 1),
        ];
        foreach (var (source, built) in wheels)
        {
            Write("Content/Deep/Wheel.cs", "sealed class Wheel { string _from = " + source + "\n}");
            Assert.Equal(built, Build(Mill.Recipe));
        }
        Build(new Recipe("Other", static () => []));
        Assert.False(File.Exists(Path.Combine(content, "Mill" + Builder.Ending)));
    }

    [Fact]
    public void A_content_bundle_is_built_anew_when_a_class_in_it_no_longer_exists()
    {
        string file = Path.Combine(_folder, "A" + Builder.Ending);
        Directory.CreateDirectory(Sources);
        int Build() => new Builder(Sources, _folder).Build([new("A", static () => [("Texts/A", new TextAsset { Text = "A" })])]);
        Build();
        Assert.Equal(0, Build());
        byte[] old = File.ReadAllBytes(file);
        using var types = new MemoryStream();
        using (var packed = new BrotliStream(types, CompressionMode.Compress))
        using (var head = new BinaryWriter(packed))
        {
            head.Write(1);
            head.Write("ClassOfYesterday");
        }
        File.WriteAllBytes(file, [.. old[..40], .. types.ToArray()]);
        Assert.Equal(1, Build());
    }

    [Fact]
    public void The_server_tool_names_changed_lists_that_only_a_release_brings()
    {
        Directory.CreateDirectory(Sources);
        (string Name, string Data)[] files;
        using (new World())
            files = [.. ShippedConfiguration.Files()];
        Release(static file => file);
        Assert.Empty(ServerConfiguration.FindKeptLists(_folder));
        // The server brings the first one.
        Release(static file => file.Name is PromoLoader.ShippedConfigFileName or MissionsManager.FileName ? (file.Name, "[]") : file);
        Assert.Contains(MissionsManager.FileName, Assert.Single(ServerConfiguration.FindKeptLists(_folder)));

        void Release(Func<(string Name, string Data), (string, string)> change)
        {
            TextAsset packed = new() { Text = ShippedConfigManager.Pack(files.Select(change)) };
            new Builder(Sources, _folder).Build(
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
        Put("released", "new", "old");
        ServerConfiguration.NoteFiles(hats, Path.Combine(_folder, "built"));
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
                Directory.CreateDirectory(Path.GetDirectoryName(file)!);
                File.WriteAllText(file, text);
            }
        }
    }
}
