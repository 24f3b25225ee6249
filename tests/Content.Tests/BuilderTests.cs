using System.IO.Compression;
using Engine;

namespace Content.Tests;

public sealed class BuilderTests : IDisposable
{
    readonly string _folder = Directory.CreateTempSubdirectory().FullName;

    public void Dispose() => Directory.Delete(_folder, recursive: true);

    [Fact]
    public void Only_changed_bundles_are_built_again()
    {
        string sources = Path.Combine(_folder, "src"), content = Path.Combine(_folder, "content");
        foreach (string folder in new[] { "Engine/Assets", "Engine/Drawing", "Engine/Scene", "A", "B" })
            Directory.CreateDirectory(Path.Combine(sources, folder));
        File.WriteAllText(Path.Combine(sources, "A/a.cs"), "1");
        Recipe Make(string name) => new(name, [name], () => [("Texts/" + name, new TextAsset { Text = name })]);
        int Build(params string[] names) => new Builder(sources, content).Build(names.Select(Make));

        Assert.Equal(2, Build("A", "B"));
        Assert.Equal(0, Build("A", "B"));
        File.WriteAllText(Path.Combine(sources, "A/a.cs"), "2");
        Assert.Equal(1, Build("A", "B"));
        Assert.Equal(0, Build("A"));
        Assert.False(File.Exists(Path.Combine(content, "B" + Builder.Ending)));
        File.WriteAllText(Path.Combine(sources, "Engine/Scene/x.cs"), "new");
        Assert.Equal(1, Build("A"));
    }

    [Fact]
    public void A_bundle_whose_classes_are_gone_is_built_again()
    {
        string sources = AppContext.BaseDirectory, file = Path.Combine(_folder, "A" + Builder.Ending);
        foreach (string folder in new[] { "Engine/Assets", "Engine/Drawing", "Engine/Scene" }) Directory.CreateDirectory(Path.Combine(sources, folder));
        int Build() => new Builder(sources, _folder).Build([new("A", [], () => [("Texts/A", new TextAsset { Text = "A" })])]);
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
}
