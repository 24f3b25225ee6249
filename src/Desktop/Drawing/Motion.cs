namespace Desktop;

/// <summary>Where things stand between the last two ticks, so that motion is smooth at every rate of pictures.</summary>
public sealed class Motion
{
    /// <summary>Whatever goes farther within a tick has jumped, and is shown where it arrived.</summary>
    const float Jump = 3;

    readonly Dictionary<SceneObject, Matrix4x4> _before = new(ReferenceEqualityComparer.Instance);

    /// <summary>How much of the way since the tick before is shown; 1 is the last tick itself.</summary>
    public float Share { get; set; } = 1;

    /// <summary>Keeps the places of all that is drawn; called before each tick.</summary>
    public void Remember()
    {
        _before.Clear();
        foreach (var camera in Camera.All) Keep(camera.Object);
        foreach (var renderer in MeshRenderer.All)
        {
            Keep(renderer.Object);
            if (renderer is not SkinnedRenderer figure) continue;
            foreach (var bone in figure.Bones) Keep(bone);
        }

        void Keep(SceneObject thing) => _before[thing] = thing.Matrix;
    }

    public Matrix4x4 Of(SceneObject thing)
    {
        ref readonly var now = ref thing.Matrix;
        if (Share >= 1 || !_before.TryGetValue(thing, out var before) || (before.Translation - now.Translation).LengthSquared() > Jump * Jump) return now;
        return Matrix4x4.Lerp(before, now, Share);
    }
}
