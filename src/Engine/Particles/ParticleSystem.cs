namespace Engine;

/// <summary>A number drawn anew for each particle, from the lower to the higher end.</summary>
public readonly record struct Range(float Low, float High)
{
    public static implicit operator Range(float always) => new(always, always);
}

/// <summary>Particles that leave all at once, some seconds after the start.</summary>
public readonly record struct Burst(float After, int Count);

/// <summary>Where particles start and which way they fly, around the system's own forward axis.</summary>
public enum Emitter
{
    /// <summary>From the middle, forward, up to <see cref="ParticleSystem.Spread"/> degrees aside.</summary>
    Cone,

    /// <summary>From anywhere in a ball, outwards.</summary>
    Ball,

    /// <summary>From anywhere in a box, forward.</summary>
    Box,

    /// <summary>From a circle across the forward axis, outwards.</summary>
    Ring,
}

/// <summary>How a particle without a mesh looks.</summary>
public enum Spark
{
    Soft,
    Star,
    Ring,
}

/// <summary>
/// Many small things that fly, turn, change and vanish: dust, leaves, sparks. It moves with the game's ticks and makes no
/// garbage.
/// </summary>
public sealed class ParticleSystem : Component
{
    // Emission
    public bool PlaysOnStart = true,
        Loops = true;

    /// <summary>Switches new particles off without stopping the system.</summary>
    public bool Emits = true;
    public float Duration = 5,
        StartDelay;

    /// <summary>Particles a second.</summary>
    public float Rate = 10;
    public List<Burst> Bursts = [];

    /// <summary>The most that fly at once.</summary>
    public int Most = 100;

    // Start
    public Emitter Emitter;

    /// <summary>Half the sides of the box, or the radius in x.</summary>
    public Vector3 EmitterSize = new(0.1f);

    /// <summary>Degrees off the forward axis.</summary>
    public float Spread = 25;
    public Range Life = 1,
        StartSpeed = 1,
        StartSize = 0.1f;

    /// <summary>Degrees a second.</summary>
    public Range Spin = 0;

    // Flight
    /// <summary>Share of the earth's pull; below 0 things rise.</summary>
    public float Gravity;

    /// <summary>Share of the speed that is lost in a second.</summary>
    public float Drag;

    /// <summary>Metres a second that the air carries particles along, in gusts.</summary>
    public Vector3 Wind;

    /// <summary>Particles stay where they were born when the system moves on.</summary>
    public bool StaysBehind = true;

    // Look: values at equal steps of the life
    public float[] SizeOverLife = [1];
    public Color[] Colors = [Color.White];

    /// <summary>What flies; null is a spark.</summary>
    public Mesh? Mesh;
    public Spark Spark;

    /// <summary>Sparks add their light instead of covering what is behind.</summary>
    public bool Shines;

    /// <summary>Sparks lie along their flight, longer by this many metres for each metre a second.</summary>
    public float Stretch;

    /// <summary>One of the things in flight; its place is the world's, or the system's own where it does not stay behind.</summary>
    public struct Particle
    {
        public Vector3 Position,
            Velocity,
            Axis;
        public float Age,
            Life,
            Size,
            Angle,
            Spin;
    }

    static readonly PerGame<Crowd> _crowd = new(() => new());

    Particle[] _flying = [];
    float _time,
        _due;
    uint _chance;
    bool _emitting;

    /// <summary>All systems of the running game that may have something to show.</summary>
    public static IReadOnlyList<ParticleSystem> All => _crowd.Value.Systems;

    public int Count { get; private set; }
    public ReadOnlySpan<Particle> Flying => _flying.AsSpan(0, Count);
    public bool IsPaused { get; private set; }

    /// <summary>Still sends out particles, or some still fly.</summary>
    public bool IsPlaying => !IsPaused && (_emitting || Count > 0);

    protected internal override void Enabled()
    {
        _crowd.Value.Systems.Add(this);
        if (PlaysOnStart)
            Play(withChildren: false);
    }

    protected internal override void Disabled()
    {
        _crowd.Value.Systems.Remove(this);
        Stop(clears: true, withChildren: false);
    }

    /// <summary>Starts from the beginning, or goes on after a pause.</summary>
    public void Play(bool withChildren = true)
    {
        if (withChildren)
            Tell(static s => s.Play(false));
        if (!_emitting && !(IsPaused && Count > 0))
            Restart();
        IsPaused = false;
    }

    public void Pause(bool withChildren = true)
    {
        if (withChildren)
            Tell(static s => s.Pause(false));
        IsPaused = true;
    }

    /// <summary>Sends out no more; what flies ends its life, unless it is cleared away.</summary>
    public void Stop(bool clears = false, bool withChildren = true)
    {
        if (withChildren)
            Tell(clears ? static s => s.Stop(true, false) : static s => s.Stop(false, false));
        (_emitting, IsPaused) = (false, false);
        if (clears)
            Count = 0;
    }

    public void Clear(bool withChildren = true)
    {
        if (withChildren)
            Tell(static s => s.Clear(false));
        Count = 0;
    }

    /// <summary>Moves on by some seconds at once; also while the game's time stands still.</summary>
    /// <param name="restarts">Begins anew and then pauses there, to show a moment of the effect.</param>
    public void Simulate(float seconds, bool withChildren = true, bool restarts = true)
    {
        if (withChildren)
            foreach (var child in Object.AllBelow<ParticleSystem>())
                if (!ReferenceEquals(child, this))
                    child.Simulate(seconds, false, restarts);
        if (restarts)
        {
            Count = 0;
            Restart();
            IsPaused = true;
        }
        for (; seconds > 1e-5f; seconds -= Clock.Step)
            Step(MathF.Min(seconds, Clock.Step));
    }

    /// <summary>Sends out some at once, whether the system plays or not.</summary>
    public void Burst(int count)
    {
        Prepare();
        for (int i = 0; i < count; i++)
            Emit(0);
    }

    void Tell(Action<ParticleSystem> call)
    {
        foreach (var child in Object.AllBelow<ParticleSystem>())
            if (!ReferenceEquals(child, this))
                call(child);
    }

    void Prepare()
    {
        if (_flying.Length < Most)
            Array.Resize(ref _flying, Most);
        if (_chance == 0)
            _chance = (uint)Serial * 2654435761u | 1;
    }

    void Restart()
    {
        Prepare();
        _time = -StartDelay;
        _due = 0;
        _emitting = true;
    }

    internal void Step(float seconds)
    {
        Fly(seconds);
        if (!_emitting)
            return;
        float before = _time;
        _time += seconds;
        if (_time <= 0)
            return;
        if (Emits)
            for (_due += Rate * seconds; _due >= 1; )
                Emit(--_due / Rate);
        Fire(before, MathF.Min(_time, Duration));
        if (_time < Duration)
            return;
        if (Loops)
            Fire(0, _time -= Duration);
        else
            _emitting = false;
    }

    void Fire(float from, float to)
    {
        if (!Emits)
            return;
        foreach (var burst in Bursts)
            if (burst.After >= from && burst.After < to)
                for (int i = 0; i < burst.Count; i++)
                    Emit(0);
    }

    void Fly(float seconds)
    {
        float kept = MathF.Pow(MathF.Max(0, 1 - Drag), seconds);
        var pull = new Vector3(0, -9.81f * Gravity * seconds, 0);
        float gust = 0.7f + 0.3f * MathF.Sin(_time * 2.3f);
        for (int i = 0; i < Count; i++)
        {
            ref var one = ref _flying[i];
            one.Age += seconds;
            if (one.Age >= one.Life)
            {
                one = _flying[--Count];
                i--;
                continue;
            }
            one.Velocity = one.Velocity * kept + pull;
            one.Position += (one.Velocity + Wind * gust) * seconds;
            one.Angle += one.Spin * seconds;
        }
    }

    void Emit(float age)
    {
        if (Count >= _flying.Length || Count >= Most)
            return;
        var (from, way) = Aim();
        ref var one = ref _flying[Count++];
        one = new()
        {
            Axis = Space.Unit(Anywhere() + new Vector3(0, 0.1f, 0)),
            Age = age,
            Life = Draw(Life),
            Size = Draw(StartSize),
            Angle = Draw(new(0, 360)),
            Spin = Draw(Spin),
            Position = from,
            Velocity = way * Draw(StartSpeed),
        };
        if (!StaysBehind)
            return;
        one.Position = Object.ToWorld(from);
        one.Velocity = Vector3.Transform(one.Velocity, Object.Rotation) * Object.Scale.X;
        one.Size *= Object.Scale.X;
    }

    /// <summary>A place and a way in the system's own space.</summary>
    (Vector3 From, Vector3 Way) Aim()
    {
        var point = Anywhere();
        switch (Emitter)
        {
            case Emitter.Ball:
                return (point * EmitterSize.X, Space.Unit(point));
            case Emitter.Box:
                return (new Vector3(Draw(new(-1, 1)), Draw(new(-1, 1)), Draw(new(-1, 1))) * EmitterSize, Vector3.UnitZ);
            case Emitter.Ring:
                var side = Space.Unit(new(point.X, point.Y, 0));
                return (side * EmitterSize.X, side);
        }
        float turn = Draw(new(0, MathF.Tau)),
            aside = float.DegreesToRadians(Spread) * MathF.Sqrt(Draw(new(0, 1)));
        return (Vector3.Zero, new(MathF.Cos(turn) * MathF.Sin(aside), MathF.Sin(turn) * MathF.Sin(aside), MathF.Cos(aside)));
    }

    /// <summary>A point in a ball of radius 1.</summary>
    Vector3 Anywhere()
    {
        float height = Draw(new(-1, 1)),
            turn = Draw(new(0, MathF.Tau)),
            flat = MathF.Sqrt(1 - height * height);
        return new Vector3(flat * MathF.Cos(turn), height, flat * MathF.Sin(turn)) * MathF.Cbrt(Draw(new(0, 1)));
    }

    float Draw(Range range)
    {
        _chance ^= _chance << 13;
        _chance ^= _chance >> 17;
        _chance ^= _chance << 5;
        return range.Low + (range.High - range.Low) * (_chance >> 8) / (1 << 24);
    }

    /// <summary>Moves every system of a game once a tick.</summary>
    sealed class Crowd
    {
        public readonly List<ParticleSystem> Systems = [];

        public Crowd() => World.Current.AnimationPhase += Move;

        void Move()
        {
            float seconds = World.Current.Clock.Delta;
            if (seconds <= 0)
                return;
            foreach (var system in Systems)
                if (!system.IsPaused && system.IsEnabled)
                    system.Step(seconds);
        }
    }
}
