/*
 * Checks the engine by its public calls: the order of component hooks, copies of templates,
 * bundles, routines, values kept per game, pools and tweens. A test builds scene objects in the
 * current world, moves time on with `Tick` and compares what it finds. For hooks, `Recorder`
 * components write into the one `Diary` of the current world, and `Take` empties it between two
 * steps. Bundles are made with `Bundle.ToBytes` or, where a writer would not produce such content,
 * put together by hand behind a signature and a matching SHA-256 hash, so that the refusal comes
 * from the content and not from the hash.
 */
using System.Numerics;

namespace Engine.Tests;

public class Recorder : Component
{
    public string Id = "";

    [Live]
    public List<string> Heard { get; set; } = [];

    /// <summary>
    /// Looks the diary up in whichever world is current, so a diary must exist there before the
    /// first hook runs; without one this throws.
    /// </summary>
    void Hear(string what) => World.Current.Find<Diary>(inactive: true)!.Lines.Add($"{Id} {what}");

    protected override void Created() => Hear("created");

    protected override void Enabled() => Hear("enabled");

    protected override void Started() => Hear("started");

    protected override void Update() => Hear("update");

    protected override void LateUpdate() => Hear("late");

    protected override void Disabled() => Hear("disabled");

    protected override void Destroyed() => Hear("destroyed");
}

/// <summary>
/// The order moves only the updates: in the first test this component is added second, yet updates
/// before the plain `Recorder`, while created, enabled and started keep the order of adding.
/// </summary>
[Order(-5)]
public class Early : Recorder;

public class Diary : Component
{
    [Live]
    public List<string> Lines = [];

    /// <summary>
    /// Empties the list as it reads it, so an assertion sees only what happened since the one
    /// before; with no entries it returns an empty text.
    /// </summary>
    public string Take()
    {
        string all = string.Join(", ", Lines);
        Lines.Clear();
        return all;
    }
}

/// <summary>
/// Has one field for each kind of value that copying and packing treat differently: plain values,
/// references into the same tree of objects, nested records, a shared asset, a map and an array.
/// </summary>
public class Plain : Component
{
    public List<int> Numbers = [];
    public Vector3 Place;
    public string? Text;
    public Plain? Friend;
    public SceneObject? Node;
    public Inner? Record;
    public TextAsset? Asset;
    public Dictionary<string, Inner> Map = [];
    public Vector3[] Points = [];
}

/// <summary>
/// Can hold itself to any depth, which the test of nested values relies on.
/// </summary>
public class Inner
{
    public int Count;
    public List<Inner> More = [];
}

public class WorldTests
{
    /// <summary>
    /// Must stand before the diary: initializers run from top to bottom, and creating a world makes
    /// it the current one, in which the diary is then created. xUnit makes a new instance of the
    /// class for each test case, so no world or diary is carried over.
    /// </summary>
    readonly World _world = new();
    readonly Diary _diary = SceneObject.Create("diary").Add<Diary>();

    [Fact]
    public void Component_hooks_run_in_their_fixed_order()
    {
        // A template made with the constructor is not live: adding components to it runs no hook,
        // so the diary holds only what `Instantiate` caused.
        var template = new SceneObject("thing");
        template.Add<Recorder>().Id = "a";
        template.Add<Early>().Id = "b";
        var thing = SceneObject.Instantiate(template);
        Assert.Equal("a created, a enabled, b created, b enabled", _diary.Take());
        _world.Tick();
        Assert.Equal("a started, b started, b update, a update, b late, a late", _diary.Take());
        // From here on "b" is left out of both kinds of update, and re-enabling is not tried.
        thing.Get<Early>()!.IsEnabled = false;
        _world.Tick();
        Assert.Equal("b disabled, a update, a late", _diary.Take());
        // Destroying has two stages: the object equals null and is disabled at once, but
        // "destroyed" comes with the next tick. "b" was disabled before, so it is not told so
        // again, though it still hears of its end.
        thing.Destroy();
        Assert.True(thing == null);
        Assert.Equal("a disabled", _diary.Take());
        _world.Tick();
        Assert.Equal("a destroyed, b destroyed", _diary.Take());
    }

    [Fact]
    public void Components_below_an_inactive_object_are_created_when_it_first_becomes_active()
    {
        var parent = SceneObject.Create("parent");
        parent.Active = false;
        var child = SceneObject.Create("child", parent);
        child.Add<Recorder>().Id = "c";
        _world.Tick();
        Assert.Equal("", _diary.Take());
        parent.Active = true;
        Assert.Equal("c created, c enabled", _diary.Take());
        // Switching off and on again repeats enabled but not created. Started has not run yet, as
        // no tick has passed since the first activation, and it comes just once below.
        parent.Active = false;
        parent.Active = true;
        Assert.Equal("c disabled, c enabled", _diary.Take());
        _world.Tick();
        Assert.Equal("c started, c update, c late", _diary.Take());
    }

    [Fact]
    public void A_copied_object_shares_its_templates_assets_and_has_records_of_its_own()
    {
        var template = new SceneObject("t") { LocalPosition = new(1, 2, 3) };
        var child = new SceneObject("c");
        child.SetParent(template, false);
        var asset = new TextAsset { Text = "x" };
        var plain = template.Add<Plain>();
        plain.Numbers.AddRange([1, 2]);
        // Both references point into the template's own tree, so the copy must point to its own
        // child instead, not back to the template's.
        plain.Node = child;
        plain.Friend = child.Add<Plain>();
        plain.Record = new Inner { Count = 3, More = { new Inner { Count = 4 } } };
        plain.Asset = asset;

        var copy = SceneObject.Instantiate(template).Get<Plain>()!;
        // Changes the copy at two depths, in a list and in a record within a record: a shallow
        // copy would let these changes reach the template.
        copy.Numbers.Add(3);
        copy.Record!.More[0].Count = 9;
        Assert.Equal([1, 2], plain.Numbers);
        Assert.Equal(4, plain.Record.More[0].Count);
        Assert.Same(copy.Object.Children[0], copy.Node);
        Assert.Same(copy.Object.Children[0].Get<Plain>(), copy.Friend);
        Assert.Same(asset, copy.Asset);
    }

    [Fact]
    public void Tinting_one_object_leaves_others_with_the_same_material_as_they_were()
    {
        var shared = new Material { Name = "stone", Values = { ["a"] = 1 } };
        var renderer = SceneObject.Create("o").Add(new MeshRenderer { SharedMaterial = shared });
        // `Material` gives the renderer one of its own, which keeps the name; both changes go
        // there, and the shared one still shows white and 1.
        renderer.Material!.Color = Color.Black;
        renderer.Material["a"] = 2;
        Assert.Equal((Color.White, 1), (shared.Color, shared["a"]));
        Assert.Equal("stone", renderer.Shown!.Name);
    }

    /// <summary>Some bytes from a server could unpack to more than the memory holds.</summary>
    [Fact]
    public void A_bundle_that_would_unpack_to_a_giant_size_is_refused()
    {
        using MemoryStream packed = new();
        // Closing the stream writes out the last compressed block, so the bytes may be taken only
        // after this block; `leaveOpen` keeps the memory stream usable until then. What goes in is
        // 64 times 1 MiB of zeros.
        using (System.IO.Compression.BrotliStream zip = new(packed, System.IO.Compression.CompressionLevel.Fastest, leaveOpen: true))
            for (int i = 0; i < 64; i++)
                zip.Write(new byte[1 << 20]);
        byte[] content = packed.ToArray();
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(
            Bundle.Open("bomb", [.. "ZEPHYR2\n"u8, .. System.Security.Cryptography.SHA256.HashData(content), .. content], out string? error)
        );
        Assert.Contains("too large", error);
        // Refusing must cost no more than the 64 MiB that the content unpacks to, so unpacking it
        // all into growing buffers and measuring afterwards would fail here.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 64 << 20);
    }

    /// <summary>Each of them is sound, and all together would end the program.</summary>
    [Theory]
    [InlineData(2, true)]
    [InlineData(30, false)]
    public void A_bundle_of_pictures_is_refused_when_they_need_too_much_memory_together(int count, bool isFit)
    {
        // Uses the longest side that a texture may have, so no picture is too large by itself and
        // only their number decides. The bundle stays small, because a texture brings a single
        // byte as its file: the need has to be reckoned from width and height.
        const int side = Texture.Longest;
        Bundle bundle = new();
        for (int i = 0; i < count; i++)
            bundle.Add(
                $"{i}",
                i % 2 == 0
                    ? new RenderTarget { Width = side, Height = side }
                    : new Texture
                    {
                        Width = side,
                        Height = side,
                        File = [1],
                    }
            );
        Assert.Equal(isFit, Bundle.Open("b", bundle.ToBytes(), out _) is not null);
    }

    [Fact]
    public void A_bundle_of_more_things_than_the_memory_holds_is_refused()
    {
        // Each entry is really there: the name takes 11 bytes and its length one more, which makes
        // 36,000,000 bytes behind the two numbers. A check of the count against the bytes present
        // would thus let it pass, and the need for memory must be judged separately.
        const int count = 3_000_000;
        using MemoryStream content = new();
        using BinaryWriter bytes = new(content);
        // No classes are listed, then comes the number of things, and then a type name for each of
        // them.
        bytes.Write(0);
        bytes.Write(count);
        for (int i = 0; i < count; i++)
            bytes.Write(nameof(SceneObject));
        byte[] all = content.ToArray();
        Assert.Null(Bundle.Open("b", [.. "ZEPHYR2="u8, .. System.Security.Cryptography.SHA256.HashData(all), .. all], out string? error));
        Assert.Contains("memory", error);
    }

    /// <summary>A server could otherwise end the program at every start, as its stack has an end.</summary>
    [Fact]
    public void A_bundle_of_endlessly_nested_values_is_refused()
    {
        Plain owner = new() { Record = new() };
        var inner = owner.Record;
        // `inner.More` is evaluated before the argument assigns the new record to `inner`, so each
        // record lands in the one before it, giving a chain of 301.
        for (int i = 0; i < 300; i++)
            inner.More.Add(inner = new());
        Bundle bundle = new();
        bundle.Add("deep", new SceneObject("").Add(owner).Object);
        Assert.Null(Bundle.Open("b", bundle.ToBytes(), out string? error));
        Assert.Contains("too deep", error);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(-1)]
    public void A_bundle_of_endlessly_nested_objects_is_refused_whether_parents_or_children_come_first(int step)
    {
        // Far more levels than a reader that calls itself for each one could count on having stack
        // for.
        const int levels = 100_000;
        using MemoryStream content = new();
        using BinaryWriter bytes = new(content);
        bytes.Write(0);
        bytes.Write(levels);
        for (int i = 0; i < levels; i++)
            bytes.Write(nameof(SceneObject));
        bytes.Write(0);
        for (int i = 0; i < levels; i++)
        {
            // With step 1 object 0 holds object 1 and so on, and the last one has no child; with
            // step -1 object 1 holds object 0, so children are listed before their parents and
            // object 0 has none.
            int child = i + step;
            bytes.Write("");
            bytes.Write("");
            // Layer, whether it is active, place, and the number of its components.
            bytes.Write(new byte[4 + 1 + 10 * sizeof(float) + 4]);
            // The number of children comes first, then the index of the only child, if there is
            // one.
            bytes.Write(child is >= 0 and < levels ? 1 : 0);
            if (child is >= 0 and < levels)
                bytes.Write(child);
        }
        byte[] all = content.ToArray();
        Assert.Null(Bundle.Open("b", [.. "ZEPHYR2="u8, .. System.Security.Cryptography.SHA256.HashData(all), .. all], out string? error));
        Assert.Contains("too deep", error);
    }

    /// <summary>Who draws and plays it trusts all of it, and would end with the program.</summary>
    [Theory]
    [InlineData("a picture that no memory holds")]
    [InlineData("a picture whose file is larger than it says")]
    [InlineData("a mesh with too few normals")]
    [InlineData("a corner at no place")]
    [InlineData("a figure that lacks a bone")]
    [InlineData("a movement without values")]
    [InlineData("a sound without channels")]
    [InlineData("an unknown kind of loop")]
    [InlineData("a hole in a list")]
    [InlineData("no list")]
    public void A_bundle_with_a_fault_in_it_is_refused(string fault)
    {
        // Its highest bone index is 1, so a figure needs two bones: `Figure(2)` is accepted and
        // `Figure(1)` is not.
        Mesh triangle = new()
        {
            Positions = new Vector3[3],
            Normals = new Vector3[3],
            Colors = new uint[3],
            Bones = [0, 0, 1],
        };
        Thing Figure(int bones) =>
            new SceneObject("figure")
                .Add(
                    new SkinnedRenderer { Mesh = triangle, Bones = [.. Enumerable.Range(0, bones).Select(static _ => new SceneObject(""))] }
                )
                .Object;
        // Builds just the start of a PNG: eight bytes of signature, eight more, then width and
        // height with the highest byte first. The height in the file is side * 256 + 8, so 0 gives
        // 8, as the texture says, and 60 gives 15,368.
        Texture Picture(int side) =>
            new()
            {
                Width = 8,
                Height = 8,
                File = [0x89, .. "PNG\r\n\x1A\n"u8, .. new byte[8], 0, 0, 0, 8, 0, 0, (byte)side, 8],
            };
        Bundle bundle = new();
        // Opens the bundle with flawless relatives of the faulty things first. This shows that the
        // helpers make acceptable content and that the refusal below is due to the one thing added
        // after.
        foreach (var sound in (Thing[])[Figure(2), Picture(0)])
            bundle.Add($"sound {bundle.Things.Count}", sound);
        Assert.NotNull(Bundle.Open("b", bundle.ToBytes(), out _));
        bundle.Add(
            "spoilt",
            fault switch
            {
                "a picture that no memory holds" => new Texture
                {
                    Width = 65536,
                    Height = 65536,
                    Pixels = [],
                },
                "a picture whose file is larger than it says" => Picture(60),
                "a mesh with too few normals" => new Mesh { Positions = new Vector3[3], Colors = new uint[3] },
                "a corner at no place" => new Mesh { Min = new(float.NaN) },
                "a figure that lacks a bone" => Figure(1),
                "a movement without values" => new Clip { Tracks = { new Track { Times = [0] } } },
                "a sound without channels" => new Sound { Channels = 0 },
                "an unknown kind of loop" => new Clip { Wrap = (Wrap)9 },
                "a hole in a list" => new SpriteAtlas { Sprites = { null! } },
                _ => new SpriteAtlas { Sprites = null! },
            }
        );
        Assert.Null(Bundle.Open("b", bundle.ToBytes(), out string? error));
        Assert.Contains("'b'", error);
    }

    [Fact]
    public void A_bundle_that_promises_more_than_it_holds_costs_no_memory()
    {
        // No classes, and as many things as there are numbers.
        byte[] content = [0, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0x7F];
        // The last four bytes are read as 2,147,483,647 with nothing behind them. Room for the
        // things must not be set aside on the word of that number, hence the limit of 1 MiB for
        // the whole call.
        long before = GC.GetAllocatedBytesForCurrentThread();
        Assert.Null(Bundle.Open("b", [.. "ZEPHYR2="u8, .. System.Security.Cryptography.SHA256.HashData(content), .. content], out _));
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, 1 << 20);
    }

    [Fact]
    public void A_bundle_returns_the_objects_that_were_packed_and_is_refused_when_damaged()
    {
        var template = new SceneObject("t") { LocalPosition = new(1, 2, 3), Layer = 5 };
        var child = new SceneObject("c");
        child.SetParent(template, false);
        var plain = template.Add<Plain>();
        plain.Node = child;
        // Not an ASCII character, so the text survives only if it is written and read in a
        // matching encoding.
        plain.Text = "字";
        plain.Points = [Vector3.One, Vector3.UnitX];
        plain.Map["k"] = new Inner { Count = 7 };
        plain.Asset = new TextAsset { Text = "x" };
        plain.Record = new Inner { More = { new Inner { Count = 5 } } };
        var bundle = new Bundle();
        bundle.Add("Things/T", template);
        byte[] bytes = bundle.ToBytes();

        var back = Bundle.Open("b", bytes, out string? error)!;
        Assert.Null(error);
        var read = ((SceneObject)back.Main!).Get<Plain>()!;
        Assert.Equal(new Vector3(1, 2, 3), read.Object.LocalPosition);
        // The reference must lead to the child that was read along with its parent, not to a
        // second object with equal content.
        Assert.Same(read.Object.Children[0], read.Node);
        Assert.Equal("字", read.Text);
        Assert.Equal(plain.Points, read.Points);
        Assert.Equal(7, read.Map["k"].Count);
        Assert.Equal(5, read.Record!.More[0].Count);
        Assert.Equal("x", read.Asset!.Text);

        // Damages one byte at a time, every seventh from the first on. XOR with a value other than
        // zero changes the byte in any case, so each round must be refused and must give a reason.
        for (int i = 0; i < bytes.Length; i += 7)
        {
            byte[] bad = [.. bytes];
            bad[i] ^= 0x41;
            Assert.Null(Bundle.Open("b", bad, out error));
            Assert.NotNull(error);
        }
        // Cutting off the end must be noticed as well, not only changed bytes.
        Assert.Null(Bundle.Open("b", bytes[..^5], out error));
    }

    [Fact]
    public void A_sound_in_several_bundles_is_held_in_memory_once()
    {
        var owner = new SceneObject("place").Add<AudioSource>();
        owner.Clip = new() { Samples = new short[10_000] };
        Bundle bundle = new();
        bundle.Add("Place", owner.Object);
        byte[] bytes = bundle.ToBytes();
        // Opens the same bytes twice, which gives two separate objects whose sounds are then
        // compared.
        ReadOnlyMemory<short>[] samples =
        [
            .. Enumerable
                .Range(0, 2)
                .Select(_ => ((SceneObject)Bundle.Open("b", bytes, out string? _)!.Main!).Get<AudioSource>()!.Clip!.Samples),
        ];
        Assert.Equal(10_000, samples[0].Length);
        // `==` on spans compares where they begin and how long they are, not their content: equal
        // copies in two places would fail.
        Assert.True(samples[0].Span == samples[1].Span);
    }

    [Fact]
    public void A_sound_read_from_a_file_stays_whole_after_the_file_was_replaced()
    {
        string folder = Directory.CreateTempSubdirectory().FullName,
            file = Path.Combine(folder, "sounds");
        // The cast wraps round beyond 32,767, so the values cover the whole range of a short.
        short[] samples = [.. Enumerable.Range(0, 1_000_000).Select(static i => (short)i)];
        var bundle = new Bundle();
        bundle.Add("Long", new Sound { Samples = samples });
        File.WriteAllBytes(file, bundle.ToBytes());

        long before = GC.GetAllocatedBytesForCurrentThread();
        var sound = (Sound)Bundle.Open("sounds", file, out _)!.Main!;
        // The samples take 2,000,000 bytes, but the limit is their count, 1,000,000: opening the
        // file may not copy them onto the managed heap.
        Assert.InRange(GC.GetAllocatedBytesForCurrentThread() - before, 0, samples.Length);
        // Replaces the file by a move rather than writing into it, while the sound is still in
        // use.
        File.WriteAllText(file + ".new", "");
        File.Move(file + ".new", file, overwrite: true);
        // Gives finalizers the chance to release whatever the samples rest on; the sound alone
        // must keep it alive for the comparison that follows.
        GC.Collect();
        GC.WaitForPendingFinalizers();
        Assert.True(sound.Samples.Span.SequenceEqual(samples));
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_routine_runs_up_to_its_first_wait_at_once_and_ends_with_its_object()
    {
        var owner = SceneObject.Create("o").Add<Plain>();
        var seen = new List<string>();
        IEnumerator<Wait> Body(string id)
        {
            try
            {
                seen.Add(id + "0");
                yield return Wait.Frame;
                seen.Add(id + "1");
                yield return Wait.Seconds(0.1f);
                seen.Add(id + "2");
                yield return Wait.EndOfFrame;
                seen.Add(id + "3");
                // Switching off its own object does not cut the routine short at once: it runs on
                // to its next wait, so "a4" is still noted. Then it is disposed, which runs the
                // finally block, and "never" is not reached.
                owner.Object.Active = false;
                seen.Add(id + "4");
                yield return Wait.Frame;
                seen.Add("never");
            }
            finally
            {
                seen.Add(id + "end");
            }
        }
        var steps = owner.Run(Body("a"))!;
        Assert.Equal(["a0"], seen);
        _world.Tick();
        Assert.Equal(["a0", "a1"], seen);
        // Five ticks are less than the 0.1 seconds of the wait, so nothing is added; the ten after
        // them are enough for the rest.
        for (int i = 0; i < 5; i++)
            _world.Tick();
        Assert.Equal(2, seen.Count);
        for (int i = 0; i < 10; i++)
            _world.Tick();
        Assert.Equal(["a0", "a1", "a2", "a3", "a4", "aend"], seen);
        Assert.True(steps.IsDone);
        // On an inactive object no routine is started, and the caller gets null.
        Assert.Null(owner.Run(Body("b")));
    }

    [Fact]
    public void An_error_in_one_delayed_call_does_not_stop_the_next()
    {
        var owner = SceneObject.Create("o").Add<Plain>();
        int calls = 0;
        // The failing call is registered first, so the second one counts only if the error was
        // caught between them; the journal has to show it once.
        owner.Delay(0, () => throw new InvalidOperationException("no"));
        owner.Delay(0, () => calls++);
        _world.Tick();
        Assert.Equal(1, calls);
        Assert.Equal(1, _world.Journal.Errors);
    }

    [Fact]
    public void Two_games_in_one_process_do_not_share_static_state()
    {
        var shared = new PerGame<Plain?>();
        shared.Value = SceneObject.Create("o").Add<Plain>();
        Assert.NotNull(shared.Value);
        // A new world becomes the current one at once, and there the same holder has no value yet.
        // `Enter` below goes back to the first world, where the value is still kept.
        var other = new World();
        Assert.Null(shared.Value);
        _world.Enter();
        shared.Value!.Object.Destroy();
        // `Assert.Null` looks at the bare reference and not at the overloaded comparison, so the
        // holder itself has to return null for a destroyed component.
        Assert.Null(shared.Value);
        other.Dispose();
    }

    [Fact]
    public void A_game_keeps_a_service_whose_making_calls_for_many_new_ones()
    {
        PerGame<object>[] others = [];
        // The function reads the variable when it is called, not now, so it sees the 1000 holders
        // assigned below. `ToList` makes it ask for their values while the service's own is still
        // being made, and the service must then be kept like any other.
        var service = new PerGame<object>(() => others.Select(static other => other.Value).ToList());
        others = [.. Enumerable.Range(0, 1000).Select(static _ => new PerGame<object>(static () => new()))];
        Assert.Same(service.Value, service.Value);
    }

    [Fact]
    public void An_object_pool_takes_each_copy_back_once()
    {
        using var world = new World();
        var pool = new Pool(new("coin"));
        var coin = pool.Spawn()!;
        // The parts of the tuple run from left to right: the first return succeeds, the second
        // finds the coin already back, and the stranger did not come from this pool.
        Assert.Equal((true, false, false), (pool.Despawn(coin), pool.Despawn(coin), pool.Despawn(SceneObject.Create("stranger"))));
        Assert.Equal((1, 0), (pool.Ready.Count, pool.Out.Count));
        Assert.Same(coin, pool.Spawn());
    }

    [Fact]
    public void Destroying_the_children_of_a_destroyed_object_does_not_hang()
    {
        var shelf = SceneObject.Create("shelf");
        SceneObject.Create("book", shelf);
        shelf.Destroy();
        shelf.DestroyChildrenNow();
        // The book is still in the list after the call, so a loop that waits for the list to
        // become empty would go on forever.
        Assert.Single(shelf.Children);
    }

    [Fact]
    public void An_object_pool_forgets_copies_that_were_destroyed_with_their_parent()
    {
        using var world = new World();
        var pool = new Pool(new("spark"), limit: 2);
        for (int i = 0; i < 10; i++)
        {
            var carrier = SceneObject.Create("carrier");
            var spark = pool.Spawn();
            // No copy is handed back and only two may be out, so from the third round on this
            // holds only if the pool stops counting those that went with their carrier. No tick
            // passes in between that could help it.
            Assert.NotNull(spark);
            spark.SetParent(carrier);
            carrier.Destroy();
        }
        Assert.InRange(pool.Out.Count, 0, 2);
    }

    [Theory]
    [InlineData(0.25f), InlineData(0.5f), InlineData(0.75f), InlineData(1)]
    public void A_delayed_tween_starts_at_its_beginning(float delay)
    {
        using var world = new World();
        var shown = new List<float>();
        Tween.To(null, 0, 1, 0.5f, shown.Add).After(delay);
        for (int i = 0; i < 120; i++)
            world.Tick();
        // The values must not fall at any point, as they would if the tween first jumped ahead and
        // then went back to 0. The longest case needs 1.5 seconds, which 120 ticks cover, and it
        // must end on exactly 1.
        Assert.Equal(shown.Order(), shown);
        Assert.Equal(1, shown[^1]);
    }
}
