using Manager = Zephyrine.KorvexAssetBundleManager;

namespace Zephyrine.Tests;

/// <summary>A game with a cache, a folder of shipped files and a folder that plays the server.</summary>
public abstract class BundleKit : IDisposable
{
    protected readonly World Game = new();
    protected readonly string Folder = Directory.CreateTempSubdirectory().FullName;
    protected readonly List<string> Answers = [];

    protected BundleKit()
    {
        Game.DataFolder = Folder;
        Manager.ShippedRootPath = Path.Combine(Folder, "shipped");
        Manager.OnlineRootPath = Path.Combine(Folder, "server");
        Manager.ReadyToProcess = true;
    }

    public void Dispose()
    {
        Game.Dispose();
        Directory.Delete(Folder, true);
    }

    protected static HUDBundleInfo Hud(string name = "Wood", int version = 3) => new() { BundleName = name, BundleVersion = version };

    /// <summary>Where the file of a HUD lies below "Bundles" (the cache), "server" or "shipped".</summary>
    protected string At(string place, KorvexAssetBundleInfo info) =>
        Path.Combine(Folder, place, place == "shipped" ? "" : "Android", "20_03", info.GetPartialPath(), info.FileName.ToLowerInvariant());

    protected static byte[] Pack(string content) => Pack(new TextAsset { Text = content });

    protected static Texture Picture(string name) =>
        new()
        {
            Name = name,
            Width = 1,
            Height = 1,
            Pixels = [0],
        };

    protected static byte[] Pack(Thing content)
    {
        var bundle = new Bundle();
        bundle.Add("content", content);
        return bundle.ToBytes();
    }

    /// <summary>Puts a file in its place; its text tells where it came from.</summary>
    protected void Put(string place, KorvexAssetBundleInfo info, bool damaged = false) =>
        Put(place, info, damaged ? Pack(place)[..^5] : Pack(place));

    protected void Put(string place, KorvexAssetBundleInfo info, byte[] bytes)
    {
        string file = At(place, info);
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        File.WriteAllBytes(file, bytes);
    }

    protected void Load(KorvexAssetBundleInfo info, bool priority = false) =>
        Manager.LoadAssetBundle(info, Completed, Failed, priority: priority);

    protected void Fetch(KorvexAssetBundleInfo info) => Manager.DownloadAssetBundle(info, Completed, Failed);

    void Completed(string name) => Answers.Add(Manager.GetAssetBundleMainAsset(name) is TextAsset text ? text.Text : "fetched");

    void Failed(string name, string error, string? url, bool isShipped) => Answers.Add(error);

    /// <summary>Runs until that many answers came, and a little on, in case there are more.</summary>
    protected string Await(int answers = 1)
    {
        for (int i = 0; Answers.Count < answers; i++)
        {
            Assert.True(i < 5000, "no answer came");
            World.Current.Tick();
        }
        for (int i = 0; i < 5; i++)
            World.Current.Tick();
        string all = string.Join(", ", Answers);
        Answers.Clear();
        return all;
    }
}
