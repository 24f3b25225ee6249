/*
 * Builds still scenes as sequences of waits, to be stepped through by whoever takes the picture.
 * Each public method calls Begin for the surroundings and the camera, puts its models down and
 * ends with a wait of 0.2 seconds. Pose places a figure and freezes it within a clip; the figure
 * it returns can then carry a hat or a pet, or be hung on another figure. These methods are
 * iterators, so nothing is mounted or built before the first step.
 */
namespace Studio;

/// <summary>Figures and finds side by side, each in the middle of something it can do.</summary>
static class Parade
{
    static readonly string[] _deeds = ["Idle", "Run", "Jump", "JumpAlt", "SlideDuckIdle", "Celebrate", "Stumble", "DeathFall", "JumpAlt1"];
    /// <summary>
    /// Finds goes by the position in this list: the first nine hover at 0.7 and the rest stand on
    /// the ground. A new find that should hover belongs before Chest.
    /// </summary>
    static readonly string[] _finds = ["Coin1", "Coin2", "Coin3", "Gem", "Magnet", "Shield", "Boost", "Bolt", "MegaCoin", "Chest", "Relic"];

    /// <summary>The names of all that players can wear, lead or be.</summary>
    static string[] All(string content, string kind) =>
        [
            .. Directory
                .EnumerateFiles(content, kind + "*.kelda3d", SearchOption.AllDirectories)
                .Select(file => Path.GetFileNameWithoutExtension(file)[kind.Length..])
                .Order(),
        ];

    public static IEnumerator<Wait> Runner(string content)
    {
        Begin(content, new(0, 3.6f, -5.4f), 20);
        // Three to a row: entry 4 stands at x = 1 * 1.5 - 1.5 = 0 and z = 1 * 2.1. A heading of
        // 180 faces the camera, so the first row turns 20 degrees to one side and the others 20 to
        // the other.
        for (int i = 0; i < _deeds.Length; i++)
            Pose("Models/Rook", new(i % 3 * 1.5f - 1.5f, 0, i / 3 * 2.1f), i < 3 ? 200 : 160, _deeds[i], 0.4f);
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>Faces from near, in the light of a menu.</summary>
    public static IEnumerator<Wait> Faces(string content)
    {
        Begin(content, new(0, 1.12f, -1.75f), 4);
        Pose("Models/Rook", new(-0.42f, 0, 0.1f), 168, "Idle", 0.1f);
        Pose("Models/Rook", new(0.42f, 0, 0.25f), 185, "Idle", 0.335f);
        Pose("Models/Izodods", new(0, -0.1f, 3), 180, "Idle01", 0.4f);
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>All characters, as the run shows them from behind or as a menu shows them.</summary>
    public static IEnumerator<Wait> Runners(string content, float heading, string clip)
    {
        Begin(content, new(0, 3.9f, -4.2f), 32);
        string[] runners = All(content, "char_");
        for (int i = 0; i < runners.Length; i++)
        {
            Workbench.Mount(content, "char_" + runners[i]);
            // Four to a row, with x at -1.28, -0.43, 0.42 and 1.27. The share grows by 0.1 with
            // each runner, so neighbours are not frozen in the same stance.
            Pose("Models/" + runners[i], new(i % 4 * 0.85f - 1.28f, 0, i / 4 * 1.5f), heading, clip, 0.3f + i * 0.1f);
        }
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>Every hat on somebody's head.</summary>
    public static IEnumerator<Wait> Hats(string content, float heading)
    {
        Begin(content, new(0, 3.6f, -3.9f), 31);
        string[] hats = All(content, "hat_"),
            runners = All(content, "char_");
        for (int i = 0; i < hats.Length; i++)
        {
            // Wearers take turns: with 5 runners, hat 7 goes to runner 2. Where there are hats
            // there must be at least one char_ file, or the remainder divides by zero.
            string wearer = runners[i % runners.Length];
            Workbench.Mount(content, "hat_" + hats[i], "char_" + wearer);
            var figure = Pose("Models/" + wearer, new(i % 4 * 0.8f - 1.2f, 0, i / 4 * 1.35f), heading, "Idle", 0.3f);
            // As a child of the head bone, the hat follows the stance that Pose has set.
            SceneObject.Instantiate(Resources.Load<SceneObject>("Hats/Models/Hat_" + hats[i])!, figure.Find("Bone Head"));
        }
        yield return Wait.Seconds(0.2f);
    }

    /// <summary>Every pet beside its runner.</summary>
    public static IEnumerator<Wait> Pets(string content, float heading)
    {
        Begin(content, new(0, 3.1f, -3.9f), 28);
        string[] pets = All(content, "pet_");
        for (int i = 0; i < pets.Length; i++)
        {
            Workbench.Mount(content, "pet_" + pets[i]);
            var figure = Pose("Models/Rook", new(i % 2 * 1.9f - 1.1f, 0, i / 2 * 1.5f), heading, "Run", 0.3f);
            // The pet has an animation player of its own, which Pose does not reach, so it is
            // started and frozen here.
            var pet = SceneObject
                .Instantiate(Resources.Load<SceneObject>("Pets/Models/Pet_" + pets[i])!, figure.Find("Bone Root"))
                .Get<AnimationPlayer>()!;
            pet.Play("Run");
            (pet["Run"]!.Share, pet["Run"]!.Speed) = (0.45f, 0);
        }
        yield return Wait.Seconds(0.2f);
    }

    public static IEnumerator<Wait> Chase(string content)
    {
        Begin(content, new(0, 1.9f, -4.6f), 8);
        Pose("Models/Rook", new(-0.75f, 0, -0.8f), 172, "Run", 0.35f);
        Pose("Models/Izodods", new(0, 0, 2.2f), 180, "Run01", 0.7f);
        yield return Wait.Seconds(0.2f);
    }

    public static IEnumerator<Wait> Caught(string content)
    {
        Begin(content, new(0, 2.6f, -6.4f), 6);
        var hand = Pose("Models/Izodods", default, 0, "Taunt01", 0.45f).Find("Bone_L_Hand")!;
        var catch_ = Pose("Models/Rook", default, 0, "DeathFall", 0.4f);
        // The parent comes first, because the local place and rotation set next count from the
        // hand. They replace the place and heading given to Pose.
        catch_.SetParent(hand, keepWorld: false);
        (catch_.LocalPosition, catch_.LocalRotation) = (new(-0.4f, -0.5f, 0), Quaternion.Identity);
        yield return Wait.Seconds(0.2f);
    }

    public static IEnumerator<Wait> Finds(string content)
    {
        Begin(content, new(0, 3.2f, -3.6f), 26);
        for (int i = 0; i < _finds.Length; i++)
            Workbench.Put("Models/" + _finds[i], new(i % 3 * 1.35f - 1.35f, i < 9 ? 0.7f : 0, i / 3 * 1.5f)).LocalAngles = new(0, 165, 0);
        yield return Wait.Seconds(0.2f);
    }

    static void Begin(string content, Vector3 eye, float down)
    {
        Workbench.Mount(content, "ZoneTerraceBase", "RegionTerrace");
        Vistas.Surround("Terrace");
        var camera = SceneObject.Create("camera").Add(new Camera { Background = Color.Black });
        (camera.Object.Position, camera.Object.LocalAngles) = (eye, new(down, 0, 0));
        Vistas.Pave("Terrace");
    }

    /// <summary>
    /// Speed 0 holds the clip at the given share, so the stance does not depend on when the picture
    /// is taken. The model needs an animation player that knows the clip.
    /// </summary>
    static SceneObject Pose(string model, Vector3 place, float heading, string clip, float share)
    {
        var figure = Workbench.Put(model, place);
        figure.LocalAngles = new(0, heading, 0);
        var player = figure.Get<AnimationPlayer>()!;
        player.Play(clip);
        (player[clip]!.Share, player[clip]!.Speed) = (share, 0);
        return figure;
    }
}
