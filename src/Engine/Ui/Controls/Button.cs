namespace Engine;

/// <summary>Calls back when it is clicked. It shrinks under the finger and springs back.</summary>
public class Button : Control
{
    const float PressedScale = 0.92f,
        HoveredScale = 1.03f,
        SecondsDown = 0.06f,
        SecondsBack = 0.28f,
        SecondsToRead = 0.8f;

    /// <summary>Add, remove or replace listeners freely, even while it is clicked.</summary>
    [Live]
    public Action? Clicked;

    /// <summary>Painted in the colours below.</summary>
    public Widget? Face;
    public Color NormalTint = Color.White,
        DisabledTint = new(0.62f, 0.6f, 0.58f);
    public bool Shrinks = true;

    /// <summary>What shrinks, when it is not the button's own object.</summary>
    public SceneObject? Body;

    Tween? _tween;
    float _scale = 1;
    Vector3 _rest;
    bool _looksLocked,
        _isHovered;
    double _free;

    /// <summary>A button that begins locked looks so from its first picture on.</summary>
    protected internal override void Started() => LateUpdate();

    protected internal override void LateUpdate()
    {
        if (_looksLocked == !IsInteractable)
            return;
        _looksLocked = !IsInteractable;
        if (Face.Live() is { } face)
            face.Tint = IsInteractable ? NormalTint : DisabledTint;
    }

    protected internal override void Pressed(Pointer pointer) => Spring(PressedScale, SecondsDown, Ease.OutQuad);

    protected internal override void Released(Pointer pointer) => Rest(SecondsBack);

    protected internal override void Entered()
    {
        _isHovered = CanAnswer;
        Rest(SecondsDown);
    }

    protected internal override void Left()
    {
        _isHovered = false;
        Rest(SecondsDown);
    }

    protected internal override void Enabled()
    {
        // A page that ends all its tweens may have left the button half pressed.
        _tween?.Kill();
        _isHovered = false;
        if (_scale != 1)
            (Body.Live() ?? Object).LocalScale = _rest * (_scale = 1);
    }

    protected internal override void Click()
    {
        // The button has to be back in its place first: the second press of a double click is not meant for what the first one brought.
        if (Shrinks && Time.RealNow < _free)
            return;
        _free = Time.RealNow + SecondsBack;
        Press();
        Screen.Current.Pointers.Announce();
    }

    /// <summary>
    /// The button does something else from now on. A click that comes before its new text can have been read was meant for the old one.
    /// </summary>
    public void Renew() => _free = Time.RealNow + SecondsToRead;

    /// <summary>Answers as to a click, without a finger.</summary>
    public void Press()
    {
        if (Clicked is not { } clicked)
            return;
        foreach (var listener in Delegate.EnumerateInvocationList(clicked))
            try
            {
                listener();
            }
            catch (Exception fault)
            {
                Log.Fault(fault, $"the button '{Object.Name}'");
            }
    }

    void Rest(float seconds) => Spring(_isHovered ? HoveredScale : 1, seconds, Ease.OutBack);

    void Spring(float scale, float seconds, Ease ease)
    {
        if (!Shrinks || scale == _scale && _tween is not { IsLive: true })
            return;
        var body = Body.Live() ?? Object;
        // The scale that it had before the first press is the one that it returns to.
        if (_scale == 1)
            _rest = body.LocalScale;
        _tween?.Kill();
        _tween = Tween
            .To(this, _scale, scale, seconds, s => body.LocalScale = _rest * (_scale = s))
            .With(ease)
            .OnDone(() => _scale = scale);
    }
}
