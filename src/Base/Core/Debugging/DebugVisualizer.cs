namespace Zephyrine;

/// <summary>
/// Shapes that developers put into the world to see what their code reckons with: points, lines, arrows and boxes. They
/// belong to contexts, so that each part of the game can wipe out its own. Builds for players do not draw them.
/// </summary>
public sealed class DebugVisualizer : Component
{
    const string LogChannel = "DebugVisualizer";

#if DEBUG
    const bool IsDrawn = true;
#else
    const bool IsDrawn = false;
#endif

    static readonly PerGame<DebugVisualizer[]> _instance = new(() => [null!]);

    /// <summary>Made at the first use, and again after its end.</summary>
    public static DebugVisualizer Instance
    {
        get
        {
            if (_instance.Value[0].Live() is { } known)
                return known;
            var carrier = SceneObject.Create(nameof(DebugVisualizer));
            (carrier.IsKept, carrier.Active) = (true, IsDrawn);
            return _instance.Value[0] = carrier.Add<DebugVisualizer>();
        }
    }

    Context? _global;

    /// <summary>For shapes that nobody owns.</summary>
    public Context GlobalContext => _global ??= GetNewContext();

    /// <summary>Removes all shapes of all contexts.</summary>
    public static void DestroySelf() => _instance.Value[0].Live()?.Object.Destroy();

    public Context GetNewContext() => new(SceneObject.Create("Context", Object));

    public void DestroyContext(Context context)
    {
        if (context == _global)
            KorvexLog.Warn(LogChannel, "GlobalContext cannot be destroyed!");
        else
            context.Carrier.Destroy();
    }

    /// <summary>Shapes that come and go together. Each is an object of its own: destroy it to remove it.</summary>
    public sealed class Context
    {
        internal Context(SceneObject carrier) => Carrier = carrier;

        internal SceneObject Carrier { get; }

        public void Clear()
        {
            foreach (var shape in Carrier.Children.ToArray())
                shape.Destroy();
        }

        public SceneObject Point(Vector3 position, float radius, Color color) =>
            Add(nameof(Point), new DebugShape(color).Ball(position, radius));

        /// <summary>A line through points, each shown as a ball.</summary>
        public SceneObject MultiPointLine(float radius, Color color, params ReadOnlySpan<Vector3> points)
        {
            var shape = new DebugShape(color);
            for (int i = 0; i < points.Length; i++)
            {
                shape.Ball(points[i], radius);
                if (i > 0)
                    shape.Line(points[i - 1], points[i]);
            }
            return Add(nameof(MultiPointLine), shape);
        }

        /// <summary>An arrow one metre long with a ball at its start; without a direction only the ball.</summary>
        public SceneObject Ray(
            Vector3 start,
            Vector3 direction,
            Color color,
            float ballRadius = 0.1f,
            float headAngle = 20,
            float headLength = 0.25f
        )
        {
            var shape = new DebugShape(color).Ball(start, ballRadius);
            if (direction.Length() > 1e-5f)
                shape.Arrow(start, Vector3.Normalize(direction), headLength, headAngle);
            return Add(nameof(Ray), shape);
        }

        public SceneObject WireCube(Vector3 center, Vector3 halfExtents, Quaternion rotation, Color color)
        {
            var shape = new DebugShape(color);
            for (int corner = 0; corner < 8; corner++)
            for (int axis = 1; axis < 8; axis *= 2)
                if ((corner & axis) == 0)
                    shape.Line(Corner(corner), Corner(corner | axis));
            return Add(nameof(WireCube), shape);

            Vector3 Corner(int bits) =>
                center + Vector3.Transform(halfExtents * new Vector3((bits & 1) * 2 - 1, (bits & 2) - 1, (bits & 4) / 2 - 1), rotation);
        }

        SceneObject Add(string name, DebugShape shape)
        {
            var item = SceneObject.Create(name, Carrier);
            item.Add(
                new MeshRenderer
                {
                    Mesh = shape.ToMesh(),
                    SharedMaterial = new() { DoubleSided = true },
                    CastsShadow = false,
                }
            );
            return item;
        }
    }
}
