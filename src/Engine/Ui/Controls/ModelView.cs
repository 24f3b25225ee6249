namespace Engine;

/// <summary>
/// Shows a living model in its rectangle. The model stands far from the game's world, before a camera of its own; a finger
/// turns it.
/// </summary>
public sealed class ModelView : Control
{
    /// <summary>Metres between the models, so that no camera sees another's.</summary>
    const float Apart = 500,
        Below = -5000;

    /// <summary>Points of the picture for each pixel of the window: smooth edges for models.</summary>
    const float Fineness = 1.6f;
    const float DegreesForUnit = 0.6f;

    /// <summary>What is left of a speed after each tick under a resting finger, and the degrees a tick below which it was no flick.</summary>
    const float Rest = 0.8f,
        SlowestFlick = 0.5f;

    static readonly PerGame<HashSet<int>> _taken = new(() => []);

    public Picture? Picture;

    /// <summary>The layer that only these cameras see.</summary>
    public int Layer = 21;

    /// <summary>Metres that the picture shows, and where its middle is above the model's feet.</summary>
    public float Height = 2.4f,
        Middle = 1;

    /// <summary>Degrees that the camera looks down, and degrees a second that the model turns by itself.</summary>
    public float Down = 6,
        Spin;

    /// <summary>The first heading of the model; 180 faces the camera.</summary>
    public float Heading = 180;
    public bool CanTurn = true;

    /// <summary>Brings models of every size to this share of the picture, in its middle; 0 leaves them as they are.</summary>
    public float Share;

    SceneObject? _stand,
        _table;
    Camera? _camera;
    float _speed;
    int _place = -1;

    /// <summary>What it shows now.</summary>
    [Live]
    public SceneObject? Model { get; private set; }

    public override bool TakesPress => false;

    public override bool TakesDrag(Vector2 way) => CanTurn && MathF.Abs(way.X) > MathF.Abs(way.Y);

    /// <summary>Replaces the model by a copy of a template; null shows nothing.</summary>
    public SceneObject? Show(SceneObject? template)
    {
        Model.Live()?.Destroy();
        Model = null;
        if (template.Live() is null)
            return null;
        if (!_stand.IsAlive())
            Build();
        _speed = 0;
        _table!.LocalAngles = new(0, Heading, 0);
        Model = SceneObject.Instantiate(template!, _table);
        (Model.LocalPosition, Model.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        if (Share > 0)
            Fit(Model, Height * Share, new(0, Middle, 0));
        Model.SetLayerBelow(Layer);
        return Model;
    }

    /// <summary>Brings a model to a size, by the longest of its sides, and its middle to a place beside its parent.</summary>
    public static void Fit(SceneObject model, float size, Vector3 middle)
    {
        Vector3 low = new(float.MaxValue),
            high = new(float.MinValue);
        foreach (var part in model.AllBelow<MeshRenderer>())
        {
            if (part.Mesh is not { } mesh)
                continue;
            // A large mesh may have given its triangles away, but for its box.
            Vector3[] corners = mesh.Positions.Length > 0 ? mesh.Positions : [mesh.Min, mesh.Max];
            for (int i = 0; i < corners.Length; i++)
            {
                var carrier = part is SkinnedRenderer figure && mesh.Bones is { } bones ? figure.Bones[bones[i]] : part.Object;
                var at = model.ToLocal(carrier.ToWorld(corners[i]));
                (low, high) = (Vector3.Min(low, at), Vector3.Max(high, at));
            }
        }
        var sides = high - low;
        float longest = MathF.Max(sides.X, MathF.Max(sides.Y, sides.Z));
        if (longest <= 0 || !float.IsFinite(longest))
            return;
        float scale = size / longest;
        model.LocalScale = new(scale);
        model.LocalPosition = middle - Vector3.Transform((low + high) / 2 * scale, model.LocalRotation);
    }

    protected internal override void Enabled()
    {
        if (_stand.Live() is { } stand)
            stand.Active = true;
    }

    protected internal override void Disabled()
    {
        if (_stand.Live() is { } stand)
            stand.Active = false;
    }

    protected internal override void Destroyed()
    {
        _stand.Live()?.Destroy();
        _camera?.Target.Live()?.Unload();
        _taken.Value.Remove(_place);
    }

    /// <summary>After a flick it turns on until somebody touches it.</summary>
    protected internal override void DragEnded(Pointer pointer) => _speed = MathF.Abs(_speed) < SlowestFlick ? 0 : _speed;

    protected internal override void Dragged(Pointer pointer)
    {
        float way = -pointer.Delta.X * DegreesForUnit;
        // The last moment before the finger goes has no way of its own.
        _speed = float.Lerp(_speed, way, 0.5f);
        _table.Live()?.Turn(Vector3.UnitY, way);
    }

    protected internal override void LateUpdate()
    {
        if (_camera.Live() is not { } camera || Object.Area is not { } area)
            return;
        if (CanTurn && Screen.Current.Pointers.IsHeld(Object))
            _speed *= Rest;
        else
            _table.Live()?.Turn(Vector3.UnitY, _speed + Spin * Clock.Step);
        var size = area.Size * Screen.Current.Scale * Fineness;
        int width = Math.Clamp((int)size.X, 16, 2048),
            height = Math.Clamp((int)size.Y, 16, 2048);
        if (camera.Target.Live() is { } target && target.Width == width && target.Height == height)
            return;
        camera.Target.Live()?.Unload();
        camera.Target = new()
        {
            Name = Object.Name,
            Width = width,
            Height = height,
        };
        if (Picture.Live() is { } picture)
            picture.Image = camera.Target;
    }

    void Build()
    {
        const float view = 20;
        for (_place = 0; !_taken.Value.Add(_place); )
            _place++;
        _stand = SceneObject.Create("model of " + Object.Name);
        _stand.Active = IsOn;
        _stand.Position = new(_place * Apart, Below, 0);
        float away = Height / 2 / MathF.Tan(float.DegreesToRadians(view / 2));
        _table = SceneObject.Create("turntable", _stand);
        var eye = SceneObject.Create("camera", _stand);
        eye.LocalAngles = new(Down, 0, 0);
        eye.LocalPosition = new Vector3(0, Middle, 0) - Vector3.Transform(Vector3.UnitZ, eye.LocalRotation) * away;
        // A camera without a target draws on the window, and the true size is only known with the next layout.
        _camera = eye.Add(
            new Camera
            {
                Target = new()
                {
                    Name = Object.Name,
                    Width = 16,
                    Height = 16,
                },
                FieldOfView = view,
                Near = 0.1f,
                Far = away * 3,
                Layers = 1 << Layer,
                Background = Color.Clear,
                IsOutdoors = false,
            }
        );
    }
}
