namespace Desktop;

/// <summary>Where things stand between the last two ticks, so that motion is smooth at every rate of pictures.</summary>
public sealed class Motion
{
    /// <summary>Whatever goes farther within a tick has jumped, and is shown where it arrived.</summary>
    const float Jump = 3;

    /// <summary>Metres that a thing at rest may sway in a tick.</summary>
    const float Still = 0.003f;

    /// <summary>Places that a drawing program knows at once.</summary>
    public const int MostBones = 64;

    readonly Dictionary<SceneObject, Matrix4x4> _before = new(ReferenceEqualityComparer.Instance);
    readonly Vector4[] _rows = new Vector4[MostBones * 3];

    /// <summary>How much of the way since the tick before is shown; 1 is the last tick itself.</summary>
    public float Share { get; set; } = 1;

    /// <summary>Keeps the places of all that is drawn; called before each tick.</summary>
    public void Remember()
    {
        _before.Clear();
        foreach (var camera in Camera.All)
            Keep(camera.Object);
        foreach (var renderer in MeshRenderer.All)
        {
            Keep(renderer.Object);
            if (renderer is not SkinnedRenderer figure)
                continue;
            foreach (var bone in figure.Bones)
                Keep(bone);
        }
        foreach (var system in ParticleSystem.All)
            if (!system.StaysBehind)
                Keep(system.Object);

        void Keep(SceneObject thing) => _before[thing] = thing.Matrix;
    }

    /// <summary>Whether the last tick carried a thing elsewhere.</summary>
    public bool HasMoved(SceneObject thing) =>
        _before.TryGetValue(thing, out var before) && (before.Translation - thing.Matrix.Translation).LengthSquared() > Still * Still;

    public Matrix4x4 Of(SceneObject thing)
    {
        ref readonly var now = ref thing.Matrix;
        if (
            Share >= 1
            || !_before.TryGetValue(thing, out var before)
            || (before.Translation - now.Translation).LengthSquared() > Jump * Jump
        )
            return now;
        return Matrix4x4.Lerp(before, now, Share);
    }

    /// <summary>Tells a program where a thing stands, or each bone of a figure.</summary>
    public void Place(CardProgram program, MeshRenderer renderer)
    {
        if (renderer is not SkinnedRenderer figure)
        {
            Place(program, Of(renderer.Object));
            return;
        }
        int count = Math.Min(figure.Bones.Count, MostBones);
        for (int i = 0; i < count; i++)
            Gather(i, figure.Bones[i]);
        PlaceAll(program, count);
    }

    /// <summary>Where one of several equal things stands; <see cref="PlaceAll"/> tells all of them.</summary>
    public void Gather(int index, SceneObject thing) => Rows(Of(thing), _rows.AsSpan(index * 3));

    public void PlaceAll(CardProgram program, int count) => program.Set("place", _rows.AsSpan(0, count * 3));

    public static void Place(CardProgram program, in Matrix4x4 matrix)
    {
        Span<Vector4> rows = stackalloc Vector4[3];
        Rows(matrix, rows);
        program.Set("place", rows);
    }

    static void Rows(in Matrix4x4 m, Span<Vector4> to)
    {
        to[0] = new(m.M11, m.M21, m.M31, m.M41);
        to[1] = new(m.M12, m.M22, m.M32, m.M42);
        to[2] = new(m.M13, m.M23, m.M33, m.M43);
    }
}
