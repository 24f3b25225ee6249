namespace Engine;

/// <summary>
/// A value between two ends, as a bar and a knob. One that cannot be touched shows progress. Only a new value is reported.
/// </summary>
public class Slider : Control
{
    float _value,
        _min,
        _max = 1;

    [Live]
    public Action<float>? Changed;

    /// <summary>The finger that moved it was lifted.</summary>
    [Live]
    public Action? Finished;

    /// <summary>Covers its parent up to the value.</summary>
    public Area? Bar;

    /// <summary>Stands at the value.</summary>
    public Area? Knob;
    public bool IsUpright,
        IsWhole;

    [Authored]
    public float Min
    {
        get => _min;
        set
        {
            _min = value;
            Show();
        }
    }

    [Authored]
    public float Max
    {
        get => _max;
        set
        {
            _max = value;
            Show();
        }
    }

    [Authored]
    public float Value
    {
        get => _value;
        set
        {
            float old = _value;
            SetQuietly(value);
            if (_value != old)
                Changed?.Invoke(_value);
        }
    }

    /// <summary>How far along it is; a slider without a way is at its start.</summary>
    public float Share => _max > _min ? Math.Clamp((_value - _min) / (_max - _min), 0, 1) : 0;

    /// <summary>Changes the value without a report.</summary>
    public void SetQuietly(float value)
    {
        // Templates set the ends in any order, so an empty way takes every value.
        if (_max > _min)
            value = Math.Clamp(value, _min, _max);
        _value = IsWhole ? MathF.Round(value) : value;
        Show();
    }

    public override bool TakesDrag(Vector2 way) => IsUpright == MathF.Abs(way.Y) > MathF.Abs(way.X);

    protected internal override void Enabled() => Show();

    protected internal override void Pressed(Pointer pointer) => Follow(pointer);

    protected internal override void DragBegan(Pointer pointer) => Follow(pointer);

    protected internal override void Dragged(Pointer pointer) => Follow(pointer);

    protected internal override void DragEnded(Pointer pointer) => Finished?.Invoke();

    protected internal override void Click() => Finished?.Invoke();

    void Follow(Pointer pointer)
    {
        if (Object.Area is not { } area)
            return;
        var at = Object.ToLocal(new(pointer.Position, 0));
        var share = (new Vector2(at.X, at.Y) - area.Box.Min) / area.Box.Size;
        Value = _min + (_max - _min) * Math.Clamp(IsUpright ? share.Y : share.X, 0, 1);
    }

    void Show()
    {
        float share = Share;
        if (Bar.Live() is { } bar)
            bar.AnchorMax = IsUpright ? new(1, share) : new(share, 1);
        if (Knob.Live() is { } knob)
        {
            var at = IsUpright ? new Vector2(0.5f, share) : new Vector2(share, 0.5f);
            knob.Frame = knob.Frame with { AnchorMin = at, AnchorMax = at };
        }
    }
}
