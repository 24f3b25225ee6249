/*
 * Measures the geometry and poses of the runners, their hats and the pack of beasts. Runner builds
 * a model by bundle name; a test then plays a clip on its AnimationPlayer, samples it and reads
 * bones or, through Heights, the lowest and highest points of the skin. Poses are read only after
 * Play and Sample, in that order. The hat test works without clips: it sends rays through Farthest
 * from inside each hat towards the points of each head.
 */
namespace Content.Tests;

public sealed class FigureTests : IDisposable
{
    readonly World _world = new();

    public void Dispose() => _world.Dispose();

    public static TheoryData<string> Runners => [.. Content.Runners.Recipes.Select(r => r.Info!.BundleName)];

    /// <summary>
    /// The model is the last thing a recipe yields; the test of the endings takes the first
    /// instead. Each call runs Make again, and an unknown name throws.
    /// </summary>
    static SceneObject Runner(string name) =>
        (SceneObject)Content.Runners.Recipes.First(r => r.Info!.BundleName == name).Make().Last().Thing;

    [Theory, MemberData(nameof(Runners))]
    public void Each_runners_feet_touch_the_ground_and_his_slide_is_low_enough_for_a_beam(string name)
    {
        var runner = SceneObject.Instantiate(Runner(name));
        var player = runner.Get<AnimationPlayer>()!;
        foreach (string bone in new[] { "Root", "Pelvis", "Spine1", "Head", "L Hand", "R Hand", "L Clavicle", "R Clavicle" })
            Assert.NotNull(runner.Find("Bone " + bone));

        // The lowest point of the skin must come within 1 cm of the ground in some sample and
        // never sink deeper, yet peak at 5 to 20 cm in another, so that he leaves the ground
        // between steps. Lows of 0.00, 0.04 and 0.12 pass.
        var run = Heights(player, "Run");
        Assert.InRange(run.Min(h => h.Low), -0.01f, 0.01f);
        Assert.InRange(run.Max(h => h.Low), 0.05f, 0.2f);
        Assert.True(Heights(player, "SlideDuckIdle").Max(h => h.High) < 0.8f);
    }

    [Fact]
    public void No_runners_hair_or_head_sticks_out_of_any_hat()
    {
        const float Slip = 0.01f;
        // The placements have to be registered before GetSpecificCharacterAttachmentData is asked
        // below for the scale of a hat on a character.
        Resources.Put(Zephyrine.AttachmentManager.PlacementResource, (Asset)Hats.Placements.Make().Single().Thing);
        var hats = Hats
            .Recipes.Select(r => (Info: (Zephyrine.AttachmentBundleInfo)r.Info!, Model: (SceneObject)r.Make().Last().Thing))
            .Select(h => (h.Info.AttachmentId, h.Info.BundleName, h.Model.AllBelow<MeshRenderer>().First().Mesh!.Positions))
            .ToList();
        var faults = new List<string>();
        // In all his outfits, a runner has one head.
        foreach (
            var info in Content
                .Runners.Recipes.Reverse()
                .Select(r => (Zephyrine.CharacterDataBundleInfo)r.Info!)
                .DistinctBy(i => i.DisplayName)
        )
        {
            var skin = Runner(info.BundleName).Find("Body")!.Get<SkinnedRenderer>()!;
            int bone = Array.FindIndex([.. skin.Bones], b => b.Name == "Bone Head");
            // Each vertex hangs on one bone and its position is in the space of that bone, so the
            // 0.3 is measured from the head bone and not from the ground.
            var head = skin.Mesh!.Positions.Where((p, i) => skin.Mesh.Bones![i] == bone && p.Y > 0.3f).Distinct().ToList();
            foreach (var (id, hat, faces) in hats)
            {
                float scale = Zephyrine.AttachmentManager.GetSpecificCharacterAttachmentData(id, info.CharacterID)!.Scale;
                // Shrinking the head replaces enlarging the hat: at scale 1.25, a point 0.25 m
                // from the axis is held against the unscaled hat at 0.2 m.
                foreach (var point in head.Select(p => p / scale))
                {
                    // Where the wall stands at 0.18, a point at 0.20 is a fault of 0.020 m and one
                    // at 0.185 is within Slip. The rays backwards and to both sides are cast only
                    // if the point already sticks out. A point on the axis itself has NaN as its
                    // direction, which meets no triangle.
                    var aside = point with { Y = 0 };
                    // Only where the hat goes round the whole head: a wreath or horns hide nothing.
                    if (
                        Wall(aside) is var room and > 0.12f
                        && aside.Length() > room + Slip
                        && Wall(-aside) > 0.12f
                        && Wall(new(aside.Z, 0, -aside.X)) > 0.12f
                        && Wall(new(-aside.Z, 0, aside.X)) > 0.12f
                    )
                        faults.Add($"{info.BundleName} in {hat} at {point}: {aside.Length() - room:0.000} m");

                    float Wall(Vector3 way) => Farthest(faces, new(0, point.Y, 0), Vector3.Normalize(way));
                }
            }
        }
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>How far from a point the last triangle stands that a ray meets; 0 where it meets none.</summary>
    static float Farthest(Vector3[] triangles, Vector3 from, Vector3 way)
    {
        float far = 0;
        for (int i = 0; i < triangles.Length; i += 3)
        {
            Vector3 a = triangles[i],
                b = triangles[i + 1] - a,
                c = triangles[i + 2] - a,
                across = Vector3.Cross(way, c);
            // Solves from + t * way = a + u * b + v * c; the hit is inside the triangle if u and v
            // are not negative and add up to at most 1. For a triangle parallel to the ray slant
            // is 0, and the infinite or NaN results fail these comparisons.
            float slant = Vector3.Dot(b, across),
                u = Vector3.Dot(from - a, across) / slant,
                v = Vector3.Dot(way, Vector3.Cross(from - a, b)) / slant;
            // The new value is t, a distance only because the caller passes a way of length 1.
            // Triangles behind the start give a negative t, which loses against 0.
            if (u >= 0 && v >= 0 && u + v <= 1)
                far = MathF.Max(far, Vector3.Dot(c, Vector3.Cross(from - a, b)) / slant);
        }
        return far;
    }

    /// <summary>The rider takes coins with his head, so it has to be at their height.</summary>
    [Fact]
    public void A_runner_in_a_mine_cart_reaches_the_coins_above_the_rails()
    {
        var runner = SceneObject.Instantiate(Runner("Char_Rook"));
        var player = runner.Get<AnimationPlayer>()!;
        player.Play("Cart");
        player.Sample();
        float coins = TerraceMine.Make(bakes: false).Get<Zephyrine.RegionZoneInfo>()!.CoinSettings.HeightAboveGround;
        Assert.InRange(runner.Find("Bone Head")!.Position.Y, coins, coins + 0.5f);
    }

    [Fact]
    public void Every_kind_of_death_has_a_picture_and_words_after_the_run()
    {
        var endings = ((SceneObject)Content.Runners.Recipes[0].Make().First().Thing).Get<Zephyrine.CharacterDeathData>()!;
        foreach (var death in Enum.GetValues<Zephyrine.DeathTypes>().Where(d => d != Zephyrine.DeathTypes.None))
            Assert.True(
                endings.GetRandomMessage(death) is { Length: > 0 } && endings.GetCharacterSpriteFromSpriteAtlas(death) is not null,
                $"{death} has no words or no picture: add them in Endings"
            );
    }

    [Fact]
    public void The_beasts_of_the_pack_hold_a_caught_runner_upright()
    {
        var pack = SceneObject.Instantiate(Izodod.MakePack());
        var player = pack.Get<AnimationPlayer>()!;
        player.Play("Taunt01");
        player["Taunt01"]!.Share = 0.5f;
        player.Sample();
        foreach (string side in new[] { "L", "R" })
        {
            var hand = pack.Find($"Bone_{side}_Hand")!;
            // For an Up of length 1, Y above 0.5 means a lean of less than 60 degrees.
            Assert.True(hand.Up.Y > 0.5f && hand.Position.Y > 1.5f, $"{side}: {hand.Up} at {hand.Position}");
        }
    }

    [Fact]
    public void Looping_animations_end_in_the_pose_in_which_they_begin()
    {
        foreach (
            var clip in Runner("Char_Rook")
                .Get<AnimationPlayer>()!
                .Clips.Concat(Izodod.MakePack().Get<AnimationPlayer>()!.Clips)
                .Where(c => c.Wrap == Wrap.Loop)
        )
        foreach (var track in clip.Tracks)
        {
            Vector4 first = track.Values[0],
                last = track.Values[^1];
            // A quaternion and its negative are the same rotation, so (0, 0, 0, 1) and (0, 0, 0,
            // -1) are 0 apart by their sum, though 2 by their difference. In other channels the 9
            // is far above the limit and hides no jump.
            float apart = MathF.Min((first - last).Length(), track.Channel == Channel.Rotation ? (first + last).Length() : 9);
            Assert.True(apart < 0.03f, $"{clip.Name} jumps at {track.Bone} by {apart}");
        }
    }

    /// <summary>No mouth of the movement before may stay, and a runner who looks ahead has his eyes open.</summary>
    [Theory, InlineData("Char_Rook"), InlineData("Char_Clank")]
    public void Each_animation_of_a_runner_shows_exactly_one_mouth(string name)
    {
        var runner = SceneObject.Instantiate(Runner(name));
        var player = runner.Get<AnimationPlayer>()!;
        var mouths = Enum.GetNames<Mood>().Select(mood => runner.Find($"Bone {mood} mouth")!).ToList();
        foreach (var clip in player.Clips)
        {
            player.Stop();
            player.Play(clip.Name);
            player.Sample();
            // The two counts together demand one mouth at nearly full size and all others at no
            // more than a tenth: scales 1, 0.05 and 0 pass, while 1, 0.5 and 0 fail the second
            // count.
            Assert.True(mouths.Count(m => m.LocalScale.X > 0.9f) == 1 && mouths.Count(m => m.LocalScale.X > 0.1f) == 1, clip.Name);
        }
        player.Play("Idle");
        player.Sample();
        Assert.True(runner.Find("Bone Lids")!.LocalScale.Y < 0.3f);
    }

    static List<(float Low, float High)> Heights(AnimationPlayer player, string clip)
    {
        var skin = player.Object.Below<SkinnedRenderer>()!;
        var found = new List<(float, float)>();
        player.Play(clip);
        // The shares run from 0 to 15/16; the very end of the clip is not sampled.
        for (int i = 0; i < 16; i++)
        {
            player[clip]!.Share = i / 16f;
            player.Sample();
            var heights = skin.Mesh!.Positions.Select((p, k) => skin.Bones[skin.Mesh.Bones![k]].ToWorld(p).Y).ToList();
            found.Add((heights.Min(), heights.Max()));
        }
        return found;
    }
}
