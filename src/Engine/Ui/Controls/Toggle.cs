namespace Engine;

/// <summary>A switch with two positions. Only a new value is reported.</summary>
public class Toggle : Control
{
    bool _value;

    [Live]
    public Action<bool>? Changed;

    /// <summary>Shown while it is on, and while it is off.</summary>
    public SceneObject? OnMark,
        OffMark;

    [Authored]
    public bool Value
    {
        get => _value;
        set
        {
            if (_value == value)
                return;
            SetQuietly(value);
            Changed?.Invoke(value);
        }
    }

    /// <summary>Changes the value without a report.</summary>
    public void SetQuietly(bool value)
    {
        _value = value;
        Show();
    }

    protected internal override void Enabled() => Show();

    protected internal override void Click()
    {
        Value = !Value;
        Screen.Current.Pointers.Announce();
    }

    void Show()
    {
        if (OnMark.Live() is { } on)
            on.Active = _value;
        if (OffMark.Live() is { } off)
            off.Active = !_value;
    }
}
