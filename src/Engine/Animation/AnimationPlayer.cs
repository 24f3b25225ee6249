using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// Plays clips by name on the nodes below its object. Several may play at once; each node shares itself among them by
/// layer and weight. What no clip moves stays as it is.
/// </summary>
public sealed class AnimationPlayer : Component
{
    /// <summary>One channel of one node, and what the clips of this tick want of it.</summary>
    struct Joint
    {
        public SceneObject Node;
        public Channel Channel;
        public Vector4 Sum,
            LayerSum;
        public float Taken,
            LayerTaken;
    }

    readonly List<ClipState> _states = [];
    readonly List<Joint> _joints = [];
    readonly List<(ClipState State, float Fade)> _queue = [];
    readonly List<ClipMark> _due = [];
    readonly List<int> _layers = [];
    bool _ready;

    /// <summary>The clips that the player holds from the start, under their own names; the first is its default.</summary>
    public List<Clip> Clips = [];

    /// <summary>Plays the default clip whenever the player is switched on.</summary>
    public bool PlayAutomatically;

    /// <summary>All clips with their states, in the order in which they came.</summary>
    public IReadOnlyList<ClipState> States => Ready();

    /// <summary>The state of a clip, or null when the player does not hold it.</summary>
    public ClipState? this[string name]
    {
        get
        {
            foreach (var state in Ready())
                if (state.Name == name)
                    return state;
            return null;
        }
    }

    public bool IsPlaying() => Ready().Exists(static s => s.IsPlaying);

    public bool IsPlaying(string name) => this[name] is { IsPlaying: true };

    /// <summary>Adds a clip, in place of the one that had the name.</summary>
    public ClipState Add(Clip clip, string? name = null)
    {
        Remove(name ??= clip.Name);
        var state = new ClipState(name, clip);
        _states.Add(state);
        return state;
    }

    public void Remove(string name)
    {
        if (this[name] is not { } state)
            return;
        Stop(name);
        _states.Remove(state);
    }

    /// <summary>Starts a clip at full weight; one that already plays goes on.</summary>
    public bool Play(string name) => CrossFade(name, 0);

    /// <summary>Brings a clip to full weight over some seconds while the others leave.</summary>
    public bool CrossFade(string name, float seconds = 0.3f)
    {
        if (this[name] is not { } state)
            return false;
        _queue.Clear();
        Begin(state, seconds);
        return true;
    }

    /// <summary>Starts a clip when those of its layer that play now have ended; behind a loop it never starts.</summary>
    public void PlayQueued(string name) => CrossFadeQueued(name, 0);

    /// <summary>As <see cref="PlayQueued"/>, faded in so that the fade ends with the old clip.</summary>
    public void CrossFadeQueued(string name, float seconds)
    {
        if (this[name] is { } state)
            _queue.Add((state, seconds));
    }

    /// <summary>Moves the weight of one clip and leaves the others alone; at weight 0 it stops.</summary>
    public void Blend(string name, float weight = 1, float seconds = 0.3f) => this[name]?.FadeTo(weight, seconds);

    /// <summary>Stops one clip, or all with everything queued; the nodes keep their pose.</summary>
    public void Stop(string? name = null)
    {
        foreach (var state in Ready())
            if (name is null || state.Name == name)
                state.Stop();
        for (int i = _queue.Count - 1; i >= 0; i--)
            if (name is null || _queue[i].State.Name == name)
                _queue.RemoveAt(i);
    }

    public void Rewind(string? name = null)
    {
        foreach (var state in Ready())
            if (name is null || state.Name == name)
                state.Time = 0;
    }

    /// <summary>Poses the nodes as the clips stand now.</summary>
    public void Sample()
    {
        _layers.Clear();
        foreach (var state in Ready())
        {
            if (!state.Enabled || state.Weight <= 0)
                continue;
            if (state.Joints is null)
                Bind(state);
            int layer = LayerOf(state),
                place = 0;
            while (place < _layers.Count && _layers[place] > layer)
                place++;
            if (place == _layers.Count || _layers[place] != layer)
                _layers.Insert(place, layer);
        }
        if (_layers.Count == 0)
            return;
        var joints = CollectionsMarshal.AsSpan(_joints);
        foreach (int layer in _layers)
        {
            foreach (var state in _states)
                if (state.Enabled && state.Weight > 0 && LayerOf(state) == layer)
                    Gather(state, joints);
            foreach (ref var joint in joints)
            {
                if (joint.LayerTaken <= 0)
                    continue;
                float share = (1 - joint.Taken) * MathF.Min(1, joint.LayerTaken);
                joint.Sum += Aligned(joint.LayerSum, joint) * (share / joint.LayerTaken);
                joint.Taken += share;
                (joint.LayerSum, joint.LayerTaken) = (default, 0);
            }
        }
        foreach (ref var joint in joints)
        {
            if (joint.Taken > 0 && !joint.Node.IsDestroyed)
                Pose(ref joint);
            (joint.Sum, joint.Taken) = (default, 0);
        }
    }

    protected internal override void Enabled()
    {
        Animations.Current.Players.Add(this);
        if (!PlayAutomatically || Clips.Count == 0)
            return;
        Rewind(Clips[0].Name);
        Play(Clips[0].Name);
    }

    protected internal override void Disabled() => Animations.Current.Players.Remove(this);

    internal void Advance(float seconds)
    {
        StartQueued();
        bool any = false;
        foreach (var state in _states)
        {
            if (!state.Enabled)
                continue;
            any = true;
            float before = state.Time;
            state.Advance(seconds);
            if (state.Clip.Marks.Count > 0 && state.Enabled && state.Time > before)
                Collect(state, before);
        }
        if (!any)
            return;
        Sample();
        if (_due.Count > 0)
            Tell();
    }

    List<ClipState> Ready()
    {
        if (_ready)
            return _states;
        _ready = true;
        foreach (var clip in Clips)
            Add(clip);
        return _states;
    }

    void Begin(ClipState state, float seconds)
    {
        foreach (var other in _states)
        {
            if (other == state || !other.Enabled)
                continue;
            if (seconds > 0)
                other.FadeTo(0, seconds);
            else
                other.Stop();
        }
        if (seconds > 0)
            state.FadeTo(1, seconds);
        else
            state.Start(1);
    }

    void StartQueued()
    {
        while (_queue.Count > 0)
        {
            var (next, fade) = _queue[0];
            foreach (var state in _states)
                if (state.IsPlaying && !state.IsLeaving && state.Layer == next.Layer && state.Rest > fade + 1e-4f)
                    return;
            _queue.RemoveAt(0);
            if (next.Enabled)
                next.Time = 0;
            Begin(next, fade);
        }
    }

    // What has ended gives way to all that still moves.
    static int LayerOf(ClipState state) => state.IsFinished ? int.MinValue : state.Layer;

    void Gather(ClipState state, Span<Joint> joints)
    {
        float time = state.Folded(state.Time);
        var tracks = state.Clip.Tracks;
        for (int i = 0; i < tracks.Count; i++)
        {
            if (state.Joints![i] < 0)
                continue;
            ref var joint = ref joints[state.Joints[i]];
            if (joint.Taken >= 1)
                continue;
            var value = tracks[i].At(time);
            if (joint.Channel == Channel.Rotation && Vector4.Dot(value, joint.LayerSum) < 0)
                value = -value;
            joint.LayerSum += value * state.Weight;
            joint.LayerTaken += state.Weight;
        }
    }

    static Vector4 Aligned(Vector4 value, in Joint joint) =>
        joint.Channel == Channel.Rotation && Vector4.Dot(value, joint.Sum) < 0 ? -value : value;

    static void Pose(ref Joint joint)
    {
        var node = joint.Node;
        var value = joint.Sum;
        if (joint.Taken < 0.9999f)
        {
            // The rest of the weight belongs to the pose that the node already has.
            var now = joint.Channel switch
            {
                Channel.Position => new Vector4(node.LocalPosition, 0),
                Channel.Scale => new Vector4(node.LocalScale, 0),
                _ => node.LocalRotation.AsVector4(),
            };
            value += Aligned(now, joint) * (1 - joint.Taken);
        }
        switch (joint.Channel)
        {
            case Channel.Position:
                node.LocalPosition = value.AsVector3();
                break;
            case Channel.Scale:
                node.LocalScale = value.AsVector3();
                break;
            default:
                node.LocalRotation = Quaternion.Normalize(value.AsQuaternion());
                break;
        }
    }

    void Bind(ClipState state)
    {
        state.Joints = new int[state.Clip.Tracks.Count];
        for (int i = 0; i < state.Joints.Length; i++)
        {
            var track = state.Clip.Tracks[i];
            var node = track.Bone == "" ? Object : Object.Find(track.Bone);
            state.Joints[i] = node is null || track.Times.Length == 0 || !Moves(state, node) ? -1 : JointOf(node, track.Channel);
        }
    }

    static bool Moves(ClipState state, SceneObject node) =>
        state.Roots.Count == 0 || state.Roots.Exists(root => ReferenceEquals(root, node) || node.IsBelow(root));

    int JointOf(SceneObject node, Channel channel)
    {
        int known = _joints.FindIndex(j => ReferenceEquals(j.Node, node) && j.Channel == channel);
        if (known >= 0)
            return known;
        _joints.Add(new() { Node = node, Channel = channel });
        return _joints.Count - 1;
    }

    void Collect(ClipState state, float before)
    {
        // Both ends are computed alike, so that no event falls between two ticks.
        float from = state.Folded(before),
            to = state.Folded(state.Time);
        bool wrapped = state.Wrap == Wrap.Loop && to < from,
            ends = state.IsFinished;
        foreach (var mark in state.Clip.Marks)
            if (wrapped ? mark.Time >= from || mark.Time < to : mark.Time >= from && (mark.Time < to || ends && mark.Time <= to))
                _due.Add(mark);
    }

    void Tell()
    {
        for (int i = 0; i < _due.Count; i++)
        {
            var mark = _due[i];
            for (int k = 0; k < Object.Components.Count; k++)
            {
                var component = Object.Components[k];
                if ((component.Kind.Hooks & Hooks.ClipEvent) == 0)
                    continue;
                try
                {
                    component.ClipEvent(mark.Name, mark.Value);
                }
                catch (Exception error)
                {
                    Log.Fault(error, $"{component.GetType().Name}.ClipEvent '{mark.Name}' on '{Object.Name}'");
                }
            }
        }
        _due.Clear();
    }
}

/// <summary>All players of a game that are switched on.</summary>
sealed class Animations
{
    static readonly PerGame<Animations> _current = new(() => new());

    Animations() => World.Current.AnimationPhase += Advance;

    public static Animations Current => _current.Value;
    public List<AnimationPlayer> Players { get; } = [];

    void Advance()
    {
        float seconds = Time.Delta;
        for (int i = 0; i < Players.Count; i++)
            Players[i].Advance(seconds);
    }
}
