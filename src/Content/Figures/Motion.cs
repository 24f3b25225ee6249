namespace Content;

/// <summary>
/// A clip in the making: key poses at moments of its time, joined by smooth curves. Joints may lag behind the others,
/// loose bones swing after them, and the figure is kept on the ground.
/// </summary>
/// <param name="rate">Poses written down for each second.</param>
public sealed class Motion(string name, float seconds, Wrap wrap = Wrap.Once, float rate = 30)
{
    readonly List<(float Time, Pose Pose, bool Hit)> _keys = [];
    readonly Dictionary<string, float> _lags = [];
    readonly List<(float Time, string Name)> _marks = [];
    bool _free;
    float _wind;

    public string Name => name;

    /// <param name="at">Share of the clip, 0 to 1. A loop ends as it began: its last key needs no copy at 1.</param>
    public Motion Key(float at, Pose pose) => Key(at, pose, hit: false);

    /// <summary>A key that is reached at full speed: a landing, a blow, a stop.</summary>
    public Motion Hit(float at, Pose pose) => Key(at, pose, hit: true);

    Motion Key(float at, Pose pose, bool hit)
    {
        _keys.Add((at * seconds, pose, hit));
        return this;
    }

    /// <summary>Repeats all keys so far in the mirror, half a loop later: one step makes two.</summary>
    public Motion Mirrored()
    {
        foreach (var (time, pose, hit) in _keys.ToArray())
            _keys.Add((time + seconds / 2, pose.Mirror(), hit));
        return this;
    }

    /// <summary>Lets joints follow the others a little later.</summary>
    public Motion Lag(float later, params ReadOnlySpan<string> joints)
    {
        foreach (string joint in joints)
            _lags[joint] = later;
        return this;
    }

    /// <summary>The figure hangs or flies: heights count from the standing pose, not from its lowest point.</summary>
    public Motion Free()
    {
        _free = true;
        return this;
    }

    /// <summary>Lets loose bones flutter and stream out behind, as if carried by this many metres.</summary>
    public Motion Wind(float metres)
    {
        _wind = metres;
        return this;
    }

    public Motion Mark(float at, string operation)
    {
        _marks.Add((at * seconds, operation));
        return this;
    }

    /// <summary>Plays the motion on the figure's bones and writes down where they go.</summary>
    /// <param name="phase">Share of a loop by which this figure is ahead of others.</param>
    public Clip Record(Figure figure, float phase = 0)
    {
        if (figure.Mesh.TriangleCount == 0)
            throw new InvalidOperationException($"{figure.Model.Name} needs its body before its motions");
        var joints = _keys.SelectMany(k => k.Pose.Joints).Distinct().Where(figure.Has).ToList();
        var curves = joints.ToDictionary(j => j, j => Enumerable.Range(0, 9).Select(part => CurveOf(j, part)).ToArray());
        var rest = figure.Bones.Select(b => (b.LocalPosition, b.LocalRotation, b.LocalScale)).ToArray();
        var swings = figure.Loose.Select(l => new Swing(l)).ToArray();
        int frames = Math.Max(1, (int)MathF.Round(seconds * rate));
        var poses = new (Vector3 Position, Quaternion Rotation, Vector3 Scale)[figure.Bones.Count, frames + 1];
        float step = seconds / frames;

        // A loop is run through before it counts, so that what swings has found its rhythm; a single clip begins at rest.
        int early = wrap == Wrap.Loop ? frames * (int)MathF.Ceiling(1.5f / seconds) : (int)rate;
        for (int frame = -early; frame <= frames; frame++)
        {
            float time = wrap == Wrap.Loop ? Space.Repeat(frame + phase * frames, frames) * step : Math.Max(0, frame) * step;
            foreach (string joint in joints)
                Set(
                    figure[joint],
                    rest[figure.Bones.IndexOf(figure[joint])].LocalPosition,
                    curves[joint],
                    time - _lags.GetValueOrDefault(joint)
                );
            if (!_free)
                Ground(figure);
            // Three whole waves in each loop: the flutter has no seam.
            var wind =
                new Vector3(MathF.Sin(time / seconds * 3 * MathF.Tau) * 0.3f, 0.45f + 0.2f * MathF.Cos(time / seconds * 3 * MathF.Tau), -1)
                * _wind;
            foreach (var swing in swings)
                swing.Step(step, wind);
            if (frame < 0)
                continue;
            for (int i = 0; i < figure.Bones.Count; i++)
                poses[i, frame] = (figure.Bones[i].LocalPosition, figure.Bones[i].LocalRotation, figure.Bones[i].LocalScale);
        }
        for (int i = 0; i < rest.Length; i++)
            (figure.Bones[i].LocalPosition, figure.Bones[i].LocalRotation, figure.Bones[i].LocalScale) = rest[i];

        var clip = new Clip
        {
            Name = name,
            Length = seconds,
            Wrap = wrap,
        };
        for (int i = 0; i < figure.Bones.Count; i++)
        {
            string bone = figure.Bones[i].Name;
            int at = i;
            Write(clip, bone, Channel.Rotation, frames, step, f => poses[at, f].Rotation.AsVector4());
            // The root carries the squash, the hips the height and the face the look of every clip, so that none leaves its own behind.
            bool isFace = figure.Mimic.Contains(figure.Bones[i]);
            if (isFace || figure.Bones[i] == figure["Root"])
                Write(clip, bone, Channel.Scale, frames, step, f => new(poses[at, f].Scale, 0));
            if (isFace || figure.Bones[i] == figure["Root"] || figure.Bones[i] == figure["Pelvis"])
                Write(clip, bone, Channel.Position, frames, step, f => new(poses[at, f].Position, 0));
        }
        foreach (var (time, operation) in _marks)
            clip.Mark(time, operation);
        return clip;
    }

    static void Write(Clip clip, string bone, Channel channel, int frames, float step, Func<int, Vector4> value)
    {
        var values = Enumerable.Range(0, frames + 1).Select(value).ToArray();
        bool moves = values.Any(v => (v - values[0]).LengthSquared() > 1e-7f);
        clip.Tracks.Add(
            new()
            {
                Bone = bone,
                Channel = channel,
                Times = moves ? [.. Enumerable.Range(0, frames + 1).Select(f => f * step)] : [0],
                Values = moves ? values : [values[0]],
            }
        );
    }

    void Set(SceneObject bone, Vector3 rest, Engine.Curve[] parts, float time)
    {
        time = wrap == Wrap.Loop ? Space.Repeat(time, seconds) : Math.Clamp(time, 0, seconds);
        Vector3 At(int first) => new(parts[first].At(time), parts[first + 1].At(time), parts[first + 2].At(time));
        bone.LocalRotation = Space.FromAngles(At(0));
        bone.LocalPosition = rest + At(3);
        bone.LocalScale = At(6);
    }

    /// <summary>Raises or lowers the hips until the lowest corner of the figure stands as high as its root says.</summary>
    static void Ground(Figure figure)
    {
        float lowest = float.MaxValue;
        var matrices = figure.Bones.ConvertAll(b => b.Matrix);
        var isLoose = figure.Bones.ConvertAll(b => figure.Loose.Exists(l => l.Bone == b));
        for (int i = 0; i < figure.Mesh.Positions.Length; i++)
            if (!isLoose[figure.Mesh.Bones![i]])
                lowest = MathF.Min(lowest, Vector3.Transform(figure.Mesh.Positions[i], matrices[figure.Mesh.Bones[i]]).Y);
        var (root, hips) = (figure["Root"], figure["Pelvis"]);
        hips.LocalPosition += new Vector3(0, (root.LocalPosition.Y - lowest) / root.LocalScale.Y, 0);
    }

    Engine.Curve CurveOf(string joint, int part)
    {
        var points = _keys.OrderBy(k => k.Time).Select(k => (k.Time, Value: Part(k.Pose[joint], part), k.Hit)).ToList();
        if (wrap == Wrap.Loop)
        {
            // Two more keys on either side let the curve run smoothly over the seam.
            int count = points.Count;
            var (before, after) = (points.TakeLast(2).ToList(), points.Take(2).ToList());
            points =
            [
                .. before.Select(p => (p.Time - seconds, p.Value, p.Hit)),
                .. points,
                .. after.Select(p => (p.Time + seconds, p.Value, p.Hit)),
            ];
        }
        var curve = new Engine.Curve();
        for (int i = 0; i < points.Count; i++)
        {
            float into = i > 0 ? Slope(points[i - 1], points[i]) : 0,
                on = i + 1 < points.Count ? Slope(points[i], points[i + 1]) : 0;
            // Level where the movement turns, else between both slopes: no swing beyond what was posed.
            float slope = into * on <= 0 ? 0 : 2 * into * on / (into + on);
            curve.Keys.Add(new(points[i].Time, points[i].Value, points[i].Hit ? 2 * into : slope, slope));
        }
        return curve;

        static float Slope((float Time, float Value, bool) a, (float Time, float Value, bool) b) =>
            (b.Value - a.Value) / MathF.Max(1e-4f, b.Time - a.Time);
    }

    static float Part(Pose.Joint joint, int part) =>
        part < 3 ? joint.Angles[part]
        : part < 6 ? joint.Shift[part - 3]
        : joint.Stretch[part - 6];

    /// <summary>The weight at the tip of a loose bone, on a spring.</summary>
    sealed class Swing(LooseBone loose)
    {
        Vector3 _tip,
            _speed;
        bool _ready;

        public void Step(float seconds, Vector3 wind)
        {
            var bone = loose.Bone;
            bone.LocalRotation = Quaternion.Identity;
            // Light things fly farther than heavy ones.
            var rest = bone.ToWorld(loose.Tip) + wind * (loose.Limit / 60);
            if (!_ready)
                (_tip, _ready) = (rest, true);
            const int parts = 8;
            float pull = loose.Stiffness * MathF.Tau,
                step = seconds / parts;
            for (int i = 0; i < parts; i++)
            {
                _speed += ((rest - _tip) * pull * pull - _speed * 2 * loose.Damping * pull) * step;
                _tip += _speed * step;
            }
            Vector3 from = Vector3.Normalize(loose.Tip),
                to = Space.Unit(bone.ToLocal(_tip));
            float angle = MathF.Acos(Math.Clamp(Vector3.Dot(from, to), -1, 1));
            if (angle < 1e-3f)
                return;
            float limit = float.DegreesToRadians(loose.Limit);
            bone.LocalRotation = Quaternion.CreateFromAxisAngle(
                Vector3.Normalize(Vector3.Cross(from, to)),
                limit * MathF.Tanh(angle / limit)
            );
        }
    }
}
