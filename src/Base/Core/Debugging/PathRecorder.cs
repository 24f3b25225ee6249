namespace Zephyrine;

/// <summary>Draws the way of its object into the world, for those who want to see where a runner has gone.</summary>
public sealed class PathRecorder : Component
{
    /// <summary>Metres between two points, and how many stay.</summary>
    const float Step = 0.5f,
        Radius = 0.05f;
    const int MostPoints = 500;

    /// <summary>The first stretch is blue; then yellow, magenta and cyan follow each other, so that single steps can be told apart.</summary>
    static readonly Color[] _colors = [new(0, 0, 1), new(1, 0.92f, 0.016f), new(1, 0, 1), new(0, 1, 1)];

    /// <summary>Begins the way anew where the object is now.</summary>
    public bool reset;

    readonly Queue<SceneObject> _drawn = new();
    DebugVisualizer _visualizer = null!;
    DebugVisualizer.Context _context = null!;
    Vector3? _last;
    int _drawnSoFar;

    protected override void Created()
    {
        // The recorder is switched on by hand, so it is drawn in any build.
        _visualizer = DebugVisualizer.Instance;
        _visualizer.Object.Active = true;
        _context = _visualizer.GetNewContext();
    }

    protected override void LateUpdate()
    {
        if (reset)
        {
            reset = false;
            _last = null;
            _drawnSoFar = 0;
            _drawn.Clear();
            _context.Clear();
        }
        var now = Object.Position;
        if (_last is { } last && Vector3.Distance(last, now) < Step)
            return;
        var color = _colors[_drawnSoFar == 0 ? 0 : 1 + (_drawnSoFar - 1) % (_colors.Length - 1)];
        _drawnSoFar++;
        _drawn.Enqueue(_last is { } before ? _context.MultiPointLine(Radius, color, before, now) : _context.Point(now, Radius, color));
        _last = now;
        if (_drawn.Count > MostPoints)
            _drawn.Dequeue().Destroy();
    }

    protected override void Destroyed() => _visualizer.DestroyContext(_context);
}
