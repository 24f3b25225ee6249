/*
 * Builds each flock as one skinned mesh. Cranes and Gulls go through Make and circle as a layer of
 * the sky, while Crossers sends a wedge of cranes along a straight path in a clip of four seconds.
 * Both ways call Grow for each bird, which appends corners, bones and wing tracks to lists that
 * the whole flock shares. A corner names its bone by the index in that list, so the two lists must
 * grow in step. Only when the last bird has grown does ToMesh turn the corners into a mesh, which
 * the renderer gets together with the same list of bones.
 */
namespace Content;

/// <summary>Birds that circle far around the runner, some strokes of the wings, then a long glide; and those that cross the first flight.</summary>
static class Flocks
{
    /// <summary>Metres of a near bird for each of a far one, those between two in a row, and seconds that they take across the picture.</summary>
    const float NearSize = 0.25f,
        NearApart = 1.9f,
        Crossing = 4;

    /// <summary>
    /// Far is the radius of the circle for the first bird of a row. Apart is the way from one bird
    /// to the next along it, 9 / 260 radians or about 2 degrees.
    /// </summary>
    const float Far = 260,
        Apart = 9,
        Size = 1.6f,
        Haze = 0.12f;
    /// <summary>
    /// Four strokes of 0.62 s fill 2.48 s of the cycle and the glide has the other 1.72 s. The
    /// strokes must take less than Cycle, because Beat divides by what they leave.
    /// </summary>
    const float Cycle = 4.2f,
        Stroke = 0.62f,
        DegreesPerSecond = 1.6f;
    /// <summary>
    /// Must be whole: only then does the last stroke end at 24 degrees, where the glide begins, and
    /// the wings do not jump.
    /// </summary>
    const int Strokes = 4;

    /// <summary>What a bird looks like from afar. Beak and feet are counted in metres from its middle.</summary>
    sealed record Plumage(string Wing, string Edge, string Tip, string Head, float Beak, float Feet, float Span);

    static readonly Plumage _crane = new("FFFAF0", "E6E0DC", "3A3440", "D8452E", 3.4f, -2.6f, 8),
        _gull = new("FFFFFF", "BCCBD6", "26323E", "FFB02A", 1.7f, -1.5f, 7);

    public static SceneObject Cranes(int order) => Make(order, _crane, (-14, 8.5f, 5), (110, 6, 3), (215, 10, 4), (290, 5, 2));

    /// <summary>
    /// These 24 birds need 72 bones, three for each. A corner keeps its bone in a byte, so one
    /// flock has room for 85 birds.
    /// </summary>
    public static SceneObject Gulls(int order) =>
        Make(order, _gull, (-9, 6, 4), (12, 10, 3), (84, 8, 4), (102, 5, 2), (172, 9, 5), (262, 7, 3), (281, 11, 3));

    /// <summary>A wedge of birds that flies past before a camera, and the feathers that it loses.</summary>
    public static SceneObject Crossers()
    {
        const int count = 7;
        var flock = new SceneObject("Flock");
        var clip = new Clip { Name = "Cross", Length = Crossing };
        var corners = new List<(Vector3 At, Color Color, byte Bone)>();
        var bones = new List<SceneObject>();
        var wedge = new SceneObject("Wedge");
        wedge.SetParent(flock, keepWorld: false);
        // The way is about 23 m long, which makes a little under 6 m a second over the four
        // seconds.
        Vector3 from = new(-8, -1.5f, 12),
            to = new(11, 3.4f, 24);
        // The track finds the wedge by its name, so the two must stay the same.
        clip.Tracks.Add(
            new()
            {
                Bone = wedge.Name,
                Channel = Channel.Position,
                Times = [0, Crossing],
                Values = [new(from, 0), new(to, 0)],
            }
        );
        // The wedge waits where the first key puts it. Its path is straight, so one rotation lasts
        // for the whole flight and needs no track.
        wedge.LocalPosition = from;
        wedge.LocalRotation = Space.Look(to - from);
        for (int i = 0; i < count; i++)
        {
            // Bird 0 leads with rank 0; after it odd numbers go to the right and even ones to the
            // left. So 1 and 2 share rank 1, and 5 and 6 end the wedge at rank 3, 5.7 m behind the
            // leader.
            int rank = (i + 1) / 2,
                side = i % 2 == 0 ? -1 : 1;
            var bird = new SceneObject("Crosser" + i)
            {
                LocalScale = new(NearSize),
                LocalPosition = new Vector3(side * rank * 0.9f, 0.25f * (i % 3), -rank) * NearApart,
                LocalAngles = new(0, 0, -12),
            };
            bird.SetParent(wedge, keepWorld: false);
            // Each bird is 0.17 s further in its beat than the one before, so that the wings do
            // not move as one.
            Grow(bird, _crane, i * 0.17f, corners, bones, clip);
        }
        // The place of this node decides whether the figure counts as seen.
        var skin = new SceneObject("Skin") { LocalPosition = new(0, 0, -NearApart) };
        skin.SetParent(wedge, keepWorld: false);
        skin.Add(
            new SkinnedRenderer
            {
                Mesh = ToMesh(corners),
                Bones = bones,
                CastsShadow = false,
                SharedMaterial = new() { Name = "Birds", DoubleSided = true },
            }
        );
        flock.Add(new AnimationPlayer { Clips = [clip], PlayAutomatically = true });
        // Three feathers a second for four seconds come to the 12 that Most allows. They live up
        // to 2.5 s, so the last can outlast the flight.
        EffectMaker
            .Part(
                new()
                {
                    Loops = false,
                    Duration = Crossing,
                    Rate = 3,
                    Most = 12,
                    Mesh = EffectMaker.Leaf,
                    Colors = [Color.White],
                    Emitter = Emitter.Ball,
                    EmitterSize = new(2),
                    Life = new(1.5f, 2.5f),
                    StartSpeed = 0.3f,
                    StartSize = new(0.05f, 0.09f),
                    Gravity = 0.08f,
                    Drag = 0.5f,
                    Spin = new(-200, 200),
                }
            )
            .SetParent(wedge, keepWorld: false);
        return flock.Passing();
    }

    /// <summary>Gives a bone the body of a bird, and two more their beating wings.</summary>
    static void Grow(
        SceneObject bird,
        Plumage plumage,
        float phase,
        List<(Vector3, Color, byte)> corners,
        List<SceneObject> bones,
        Clip clip
    )
    {
        // The index is the length of the list before the bone joins it, so the corners must be
        // made before the Add. The same holds for each wing below.
        corners.AddRange(Body(plumage, (byte)bones.Count));
        bones.Add(bird);
        foreach (int side in (int[])[-1, 1])
        {
            // The track finds the wing by this name, which holds the name of the bird; two birds
            // of one name in a flock would share wing names.
            var wing = new SceneObject($"{bird.Name} {(side < 0 ? "L" : "R")}") { LocalPosition = new(side * 0.2f, 0, 0) };
            wing.SetParent(bird, keepWorld: false);
            corners.AddRange(Wing(plumage, side, (byte)bones.Count));
            bones.Add(wing);
            clip.Tracks.Add(Beat(wing.Name, side, phase));
        }
    }

    /// <param name="flocks">Where each is at first, in degrees to the right of the start and above the horizon.</param>
    static SceneObject Make(int order, Plumage plumage, params ReadOnlySpan<(float To, float Rise, int Count)> flocks)
    {
        var birds = new SceneObject("Birds");
        var clip = new Clip
        {
            Name = "Fly",
            Length = Cycle,
            Wrap = Wrap.Loop,
        };
        var carver = new Carver(4);
        var bones = new List<SceneObject>();
        var corners = new List<(Vector3 At, Color Color, byte Bone)>();
        foreach (var (to, rise, count) in flocks)
            for (int i = 0; i < count; i++)
            {
                // The list grows by three with each bird, so the names run Bird0, Bird3, Bird6 and
                // none comes twice.
                var bird = new SceneObject("Bird" + bones.Count) { LocalScale = new(Size) };
                bird.SetParent(birds, keepWorld: false);
                // Heads along the circle, one behind the other in a slanted line, and leans into it: so the wings show.
                float way = float.DegreesToRadians(to + 180 - i * float.RadiansToDegrees(Apart / Far) + carver.Between(-0.5f, 0.5f));
                // A flock at 0 degrees has way = 180 and starts near z = -260. Each further bird
                // flies 4.5 m farther out and 1.5 m higher, which slants the line.
                bird.LocalPosition =
                    new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * (Far + i * Apart * 0.5f)
                    + new Vector3(0, Far * MathF.Tan(float.DegreesToRadians(rise)) + i * 1.5f, 0);
                // Way + 90 points along the circle towards growing angles. Birds further back in
                // the row have smaller angles, so they follow the first.
                bird.LocalAngles = new(0, float.RadiansToDegrees(way) + 90, -carver.Between(34f, 46f));
                float phase = carver.Between(0f, Cycle);
                Grow(bird, plumage, phase, corners, bones, clip);
            }
        var skin = new SceneObject("Skin");
        skin.SetParent(birds, keepWorld: false);
        skin.Add(
            new SkinnedRenderer
            {
                Mesh = ToMesh(corners),
                Bones = bones,
                CastsShadow = false,
                SharedMaterial = new()
                {
                    Name = "Sky",
                    Shader = "Sky",
                    RenderQueue = order,
                    DoubleSided = true,
                },
            }
        );
        birds.Add(new AnimationPlayer { Clips = [clip], PlayAutomatically = true });
        // No track moves the birds themselves: the layer turns the whole flock. At 260 m, 1.6
        // degrees a second are about 7 m a second, and the sense of the turn must match the
        // heading that the birds got above.
        birds.Add(new SkyLayer { TurnPerMetre = 0.004f, TurnPerSecond = DegreesPerSecond });
        return birds;
    }

    /// <summary>
    /// Three triangles, all in the plane x = 0: the body has no thickness and shows only from the
    /// side. Corners are counted from the bone, with the beak towards +Z.
    /// </summary>
    static IEnumerable<(Vector3, Color, byte)> Body(Plumage plumage, byte bone)
    {
        Color white = Color.Hex(plumage.Wing),
            shade = Color.Hex("D8D2D0"),
            head = Color.Hex(plumage.Head);
        Vector3 back = new(0, 0.35f, 0),
            belly = new(0, -0.4f, 0.1f),
            beak = new(0, 0.1f, plumage.Beak),
            feet = new(0, 0, plumage.Feet);
        return
        [
            (back, white, bone),
            (beak, white, bone),
            (belly, shade, bone),
            (back, white, bone),
            (belly, shade, bone),
            (feet, shade, bone),
            (new(0, 0.3f, plumage.Beak - 0.9f), head, bone),
            (beak, head, bone),
            (new(0, 0, plumage.Beak - 0.9f), head, bone),
        ];
    }

    static IEnumerable<(Vector3, Color, byte)> Wing(Plumage plumage, int side, byte bone)
    {
        Color white = Color.Hex(plumage.Wing),
            shade = Color.Hex(plumage.Edge),
            tip = Color.Hex(plumage.Tip);
        // Span is not the width from tip to tip. The end lies at 0.62 of it from the wing's root,
        // so a crane with Span 8 reaches 4.96 m plus the 0.2 m of the root to each side, before
        // scaling.
        Vector3 root = new(0, 0, 0.55f),
            back = new(0, 0, -0.6f),
            bend = new(side * plumage.Span * 0.27f, 0, 0.75f),
            inner = new(side * plumage.Span * 0.27f, 0, -0.05f),
            end = new(side * plumage.Span * 0.62f, 0, -1.1f);
        // Side mirrors the corners but not their order, so the two wings wind opposite ways; the
        // materials are double-sided, which keeps both visible.
        return
        [
            (root, white, bone),
            (bend, white, bone),
            (inner, shade, bone),
            (root, white, bone),
            (inner, shade, bone),
            (back, shade, bone),
            (bend, tip, bone),
            (end, tip, bone),
            (inner, tip, bone),
        ];
    }

    static Track Beat(string wing, int side, float phase)
    {
        // One key falls about every 0.12 s, some five to a stroke. Far fewer would flatten the
        // beat.
        const int frames = 34;
        float At(float time)
        {
            // Wrapping makes the first and last key show the same pose, so a looping clip closes
            // without a jerk whatever the phase.
            time = Space.Repeat(time + phase, Cycle);
            // Strokes swing between 24 and -28 degrees. The glide sinks from 24 to 10 at its
            // middle and returns to 24, where the next stroke starts.
            return time < Stroke * Strokes
                ? 26 * MathF.Cos(time / Stroke * MathF.Tau) - 2
                : 24 - 14 * MathF.Sin((time - Stroke * Strokes) / (Cycle - Stroke * Strokes) * MathF.PI);
        }
        return new()
        {
            Bone = wing,
            Channel = Channel.Rotation,
            Times = [.. Enumerable.Range(0, frames + 1).Select(f => f * Cycle / frames)],
            Values = [.. Enumerable.Range(0, frames + 1).Select(f => Space.FromAngles(0, 0, side * At(f * Cycle / frames)).AsVector4())],
        };
    }

    /// <summary>
    /// Three corners in a row make a triangle and no index is shared, so the order of the list must
    /// be kept. All arrays come from that list and match entry by entry.
    /// </summary>
    static Mesh ToMesh(List<(Vector3 At, Color Color, byte Bone)> corners)
    {
        var mesh = new Mesh
        {
            Name = "birds",
            Positions = [.. corners.Select(c => c.At)],
            Normals = [.. corners.Select(_ => Vector3.UnitY)],
            Colors = [.. corners.Select(c => c.Color.Fade(0.5f).Packed)],
            Uvs = [.. corners.Select(_ => new Vector2(0, Haze))],
            Bones = [.. corners.Select(c => c.Bone)],
        };
        mesh.Measure();
        return mesh;
    }
}
