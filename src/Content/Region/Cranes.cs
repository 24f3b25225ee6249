/*
 * Builds all flocks as a single skinned mesh, so that many moving birds need only one renderer.
 * Make gives each bird three bones, its body and two wings, and collects the corners from Body and
 * Wing with the index of their bone. Beat adds one track for each wing to a shared looping clip,
 * and ToMesh packs the corners at the end. The order of the bone list and the indices in the
 * corners must agree.
 */
namespace Content;

/// <summary>White cranes that circle far around the runner: some strokes of the wings, then a long glide.</summary>
static class Cranes
{
    const float Far = 260, Apart = 9, Span = 8f, Size = 1.6f, Haze = 0.12f;
    /// <summary>
    /// Four strokes of 0.62 take 2.48 of the 4.2 seconds; the remaining 1.72 are the glide. The
    /// strokes must stay shorter than the cycle.
    /// </summary>
    const float Cycle = 4.2f, Stroke = 0.62f, DegreesPerSecond = 1.6f;
    const int Strokes = 4;

    /// <summary>
    /// Fourteen birds make 42 bones. Bone indices are bytes, so the flocks together may hold at
    /// most 85 birds.
    /// </summary>
    static readonly (float To, float Rise, int Count)[] _flocks = [(-14, 8.5f, 5), (110, 6, 3), (215, 10, 4), (290, 5, 2)];

    public static SceneObject Make(int order)
    {
        var cranes = new SceneObject("Cranes");
        var clip = new Clip { Name = "Fly", Length = Cycle, Wrap = Wrap.Loop };
        var carver = new Carver(4);
        var bones = new List<SceneObject>();
        var corners = new List<(Vector3 At, Color Color, byte Bone)>();
        foreach (var (to, rise, count) in _flocks)
            for (int i = 0; i < count; i++)
            {
                // The bone count gives each bird a name of its own, Crane0, Crane3 and so on. The
                // wings' names build on it, and the tracks refer to wings by name.
                var bird = new SceneObject("Crane" + bones.Count) { LocalScale = new(Size) };
                bird.SetParent(cranes, keepWorld: false);
                // Heads along the circle, one behind the other in a slanted line, and leans into it: so the wings show.
                float way = float.DegreesToRadians(to + 180 - i * float.RadiansToDegrees(Apart / Far) + carver.Between(-0.5f, 0.5f));
                // The rise is an angle seen from the middle: 8.5 degrees at 260 gives a height of
                // about 39. Each following bird is 4.5 farther out and 1.5 higher.
                bird.LocalPosition = new Vector3(MathF.Sin(way), 0, MathF.Cos(way)) * (Far + i * Apart * 0.5f) + new Vector3(0, Far * MathF.Tan(float.DegreesToRadians(rise)) + i * 1.5f, 0);
                bird.LocalAngles = new(0, float.RadiansToDegrees(way) + 90, -carver.Between(34f, 46f));
                float phase = carver.Between(0f, Cycle);
                // The count is the index that the next Add will fill, so the corners must be made
                // before the bone is added. The same holds for the wings.
                corners.AddRange(Body((byte)bones.Count));
                bones.Add(bird);
                foreach (int side in (int[])[-1, 1])
                {
                    var wing = new SceneObject($"{bird.Name} {(side < 0 ? "L" : "R")}") { LocalPosition = new(side * 0.2f, 0, 0) };
                    wing.SetParent(bird, keepWorld: false);
                    corners.AddRange(Wing(side, (byte)bones.Count));
                    bones.Add(wing);
                    // Both wings get the same phase and so beat together, while each bird has its
                    // own.
                    clip.Tracks.Add(Beat(wing.Name, side, phase));
                }
            }
        var skin = new SceneObject("Skin");
        skin.SetParent(cranes, keepWorld: false);
        skin.Add(new SkinnedRenderer { Mesh = ToMesh(corners), Bones = bones, CastsShadow = false, SharedMaterial = new() { Name = "Sky", Shader = "Sky", RenderQueue = order, DoubleSided = true } });
        cranes.Add(new AnimationPlayer { Clips = [clip], PlayAutomatically = true });
        cranes.Add(new SkyLayer { TurnPerMetre = 0.004f, TurnPerSecond = DegreesPerSecond });
        return cranes;
    }

    /// <summary>
    /// Every three corners are a triangle: front of the body, rear of the body, and the red mark at
    /// the head.
    /// </summary>
    static IEnumerable<(Vector3, Color, byte)> Body(byte bone)
    {
        Color white = Color.Hex("FFFAF0"), shade = Color.Hex("D8D2D0"), red = Color.Hex("D8452E");
        Vector3 back = new(0, 0.35f, 0), belly = new(0, -0.4f, 0.1f), beak = new(0, 0.1f, 3.4f), feet = new(0, 0, -2.6f);
        return [(back, white, bone), (beak, white, bone), (belly, shade, bone), (back, white, bone), (belly, shade, bone), (feet, shade, bone), (new(0, 0.3f, 2.5f), red, bone), (beak, red, bone), (new(0, 0, 2.5f), red, bone)];
    }

    /// <summary>
    /// The side mirrors only x, which also reverses the winding of the triangles; the double-sided
    /// material shows both wings. The root lies at the bone's origin, so the wing swings about its
    /// shoulder.
    /// </summary>
    static IEnumerable<(Vector3, Color, byte)> Wing(int side, byte bone)
    {
        Color white = Color.Hex("FFFAF0"), shade = Color.Hex("E6E0DC"), tip = Color.Hex("3A3440");
        Vector3 root = new(0, 0, 0.55f), back = new(0, 0, -0.6f), bend = new(side * Span * 0.27f, 0, 0.75f), inner = new(side * Span * 0.27f, 0, -0.55f), end = new(side * Span * 0.5f, 0, -0.35f);
        return [(root, white, bone), (bend, white, bone), (inner, shade, bone), (root, white, bone), (inner, shade, bone), (back, shade, bone), (bend, tip, bone), (end, tip, bone), (inner, tip, bone)];
    }

    static Track Beat(string wing, int side, float phase)
    {
        const int frames = 34;
        float At(float time)
        {
            time = Space.Repeat(time + phase, Cycle);
            // The strokes swing between 24 and -28 degrees and end at 24. The glide starts there,
            // sinks to 10 halfway and returns to 24, so neither the change nor the loop makes a
            // jump.
            return time < Stroke * Strokes ? 26 * MathF.Cos(time / Stroke * MathF.Tau) - 2 : 24 - 14 * MathF.Sin((time - Stroke * Strokes) / (Cycle - Stroke * Strokes) * MathF.PI);
        }
        // Thirty-five keys include both ends of the cycle, which hold the same angle because At
        // wraps its time.
        return new()
        {
            Bone = wing, Channel = Channel.Rotation, Times = [.. Enumerable.Range(0, frames + 1).Select(f => f * Cycle / frames)],
            Values = [.. Enumerable.Range(0, frames + 1).Select(f => Space.FromAngles(0, 0, side * At(f * Cycle / frames)).AsVector4())],
        };
    }

    static Mesh ToMesh(List<(Vector3 At, Color Color, byte Bone)> corners)
    {
        var mesh = new Mesh
        {
            Name = "cranes", Positions = [.. corners.Select(c => c.At)], Normals = [.. corners.Select(_ => Vector3.UnitY)], Colors = [.. corners.Select(c => c.Color.Fade(0.5f).Packed)],
            Uvs = [.. corners.Select(_ => new Vector2(0, Haze))], Bones = [.. corners.Select(c => c.Bone)],
        };
        mesh.Measure();
        return mesh;
    }
}
