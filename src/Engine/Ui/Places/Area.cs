namespace Engine;

/// <summary>
/// The rectangle of an object in the interface. It follows its parent's rectangle at once; moving the object by hand moves
/// the rectangle.
/// </summary>
public sealed class Area : Component
{
    Frame _frame = Frame.At(Engine.Frame.Middle, 0, 0, 100, 100);
    Vector2 _size = new(100),
        _anchor,
        _placedPivot = Engine.Frame.Middle;

    [Authored]
    public Frame Frame
    {
        get => _frame;
        set
        {
            _frame = value;
            Place();
        }
    }

    public Vector2 AnchorMin
    {
        get => _frame.AnchorMin;
        set => Frame = _frame with { AnchorMin = value };
    }
    public Vector2 AnchorMax
    {
        get => _frame.AnchorMax;
        set => Frame = _frame with { AnchorMax = value };
    }
    public Vector2 Pivot
    {
        get => _frame.Pivot;
        set => Frame = _frame with { Pivot = value };
    }

    /// <summary>From the anchors to the pivot.</summary>
    public Vector2 Position
    {
        get => _frame.Position;
        set => Frame = _frame with { Position = value };
    }

    /// <summary>What the size exceeds the room between the anchors by.</summary>
    public Vector2 Growth
    {
        get => _frame.Growth;
        set => Frame = _frame with { Growth = value };
    }

    /// <summary>Setting it keeps the anchors and the pivot where they are.</summary>
    public Vector2 Size
    {
        get => _size;
        set => Growth = _frame.Growth + value - _size;
    }

    /// <summary>From the lower left anchor to the lower left corner.</summary>
    public Vector2 OffsetMin
    {
        get => _frame.Position - _frame.Growth * _frame.Pivot;
        set => Frame = Between(value, OffsetMax);
    }

    /// <summary>From the upper right anchor to the upper right corner.</summary>
    public Vector2 OffsetMax
    {
        get => _frame.Position + _frame.Growth * (Vector2.One - _frame.Pivot);
        set => Frame = Between(OffsetMin, value);
    }

    /// <summary>The rectangle in the object's own space, which begins at the pivot.</summary>
    public Box Box => new(-_size * _frame.Pivot, _size * (Vector2.One - _frame.Pivot));

    /// <summary>The upright rectangle around this one in the interface's space.</summary>
    public Box WorldBox
    {
        get
        {
            var box = Box;
            Vector2 a = ToWorld(box.Min),
                b = ToWorld(box.Max),
                c = ToWorld(new(box.Min.X, box.Max.Y)),
                d = ToWorld(new(box.Max.X, box.Min.Y));
            return new(Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d)), Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d)));
        }
    }

    /// <summary>What has no size yet holds nothing.</summary>
    public bool Holds(Vector2 world)
    {
        if (!Matrix4x4.Invert(Object.Matrix, out var inverse))
            return false;
        var local = Vector3.Transform(new(world, Object.Position.Z), inverse);
        return Box.Holds(new Vector2(local.X, local.Y));
    }

    /// <summary>Stands where the frame says, and lets the children follow when the size changed.</summary>
    internal void Place()
    {
        if (Object is null)
            return;
        var (old, pivot) = (_size, _frame.Pivot);
        var parent = Object.Parent?.Area;
        var room = parent?.Box ?? default;
        Vector2 low = room.At(_frame.AnchorMin),
            high = room.At(_frame.AnchorMax);
        _size = high - low + _frame.Growth;
        _anchor = low + (high - low) * pivot;
        Object.PutAt(_anchor + _frame.Position);
        // A child's place counts from the pivot, so a changed one moves it as a changed size does.
        if (old == _size && _placedPivot == pivot)
            return;
        _placedPivot = pivot;
        for (int i = 0; i < Object.Children.Count; i++)
            Object.Children[i].Area?.Place();
    }

    /// <summary>The object was moved by hand.</summary>
    internal void Follow(Vector3 local) => _frame = _frame with { Position = new Vector2(local.X, local.Y) - _anchor };

    Frame Between(Vector2 low, Vector2 high) => _frame with { Position = low + (high - low) * _frame.Pivot, Growth = high - low };

    Vector2 ToWorld(Vector2 local)
    {
        var world = Object.ToWorld(new(local, 0));
        return new(world.X, world.Y);
    }
}
