namespace Engine;

// Where an object stands. Left-handed world: +x right, +y up, +z forward; a right turn is +90 degrees about y.
public sealed partial class SceneObject
{
    Vector3 _localPosition,
        _localScale = Vector3.One,
        _scale = Vector3.One;
    Quaternion _localRotation = Quaternion.Identity,
        _rotation = Quaternion.Identity;
    Matrix4x4 _matrix = Matrix4x4.Identity;
    bool _moved;

    public Vector3 LocalPosition
    {
        get => _localPosition;
        set
        {
            _localPosition = value;
            Touch();
            Area?.Follow(value);
        }
    }
    public Quaternion LocalRotation
    {
        get => _localRotation;
        set
        {
            _localRotation = value;
            Touch();
        }
    }
    public Vector3 LocalScale
    {
        get => _localScale;
        set
        {
            _localScale = value;
            Touch();
        }
    }

    /// <summary>From this object's space to the world's.</summary>
    public ref readonly Matrix4x4 Matrix
    {
        get
        {
            Settle();
            return ref _matrix;
        }
    }

    public Vector3 Position
    {
        get
        {
            Settle();
            return _matrix.Translation;
        }
        set => LocalPosition = Parent is null ? value : Parent.ToLocal(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Settle();
            return _rotation;
        }
        set => LocalRotation = Parent is null ? value : Quaternion.Inverse(Parent.Rotation) * value;
    }

    /// <summary>The product of all scales above; exact while no turned object is stretched unevenly.</summary>
    public Vector3 Scale
    {
        get
        {
            Settle();
            return _scale;
        }
    }

    /// <summary>Setting it looks along the direction with the world's up; a zero direction changes nothing.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, Rotation);
        set
        {
            if (value.LengthSquared() > 1e-10f)
                Rotation = Space.Look(value);
        }
    }

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Pitch, yaw and roll in degrees; roll is applied first, then pitch, then yaw.</summary>
    public Vector3 LocalAngles
    {
        get => Space.ToAngles(LocalRotation);
        set => LocalRotation = Space.FromAngles(value);
    }
    public Vector3 Angles
    {
        get => Space.ToAngles(Rotation);
        set => Rotation = Space.FromAngles(value);
    }

    public Vector3 ToWorld(Vector3 local) => Vector3.Transform(local, Matrix);

    public Vector3 ToLocal(Vector3 world) => Matrix4x4.Invert(Matrix, out var inverse) ? Vector3.Transform(world, inverse) : Vector3.Zero;

    public void Place(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public void RotateAround(Vector3 point, Vector3 axis, float degrees)
    {
        var turn = Quaternion.CreateFromAxisAngle(Vector3.Normalize(axis), float.DegreesToRadians(degrees));
        Position = point + Vector3.Transform(Position - point, turn);
        Rotation = turn * Rotation;
    }

    /// <summary>Turns about an axis of the object itself.</summary>
    public void Turn(Vector3 localAxis, float degrees) =>
        LocalRotation *= Quaternion.CreateFromAxisAngle(localAxis, float.DegreesToRadians(degrees));

    /// <summary>Where the object's area puts it; the depth stays.</summary>
    internal void PutAt(Vector2 local)
    {
        if (_localPosition.X == local.X && _localPosition.Y == local.Y)
            return;
        _localPosition = new(local, _localPosition.Z);
        Touch();
    }

    void Touch()
    {
        // A moved node's children are all marked already: a child settles only after its parent.
        if (_moved)
            return;
        _moved = true;
        foreach (var child in _children)
            child.Touch();
    }

    void Settle()
    {
        if (!_moved)
            return;
        _matrix = Matrix4x4.CreateFromQuaternion(_localRotation);
        // Hardly any bone is stretched.
        if (_localScale != Vector3.One)
            _matrix = Matrix4x4.CreateScale(_localScale) * _matrix;
        _matrix.Translation = _localPosition;
        _rotation = _localRotation;
        _scale = _localScale;
        if (Parent is not null)
        {
            _matrix *= Parent.Matrix;
            _rotation = Parent._rotation * _localRotation;
            _scale *= Parent._scale;
        }
        _moved = false;
    }
}
