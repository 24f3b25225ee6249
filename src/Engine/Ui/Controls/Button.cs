namespace Engine;

/// <summary>Calls back when it is clicked. It shrinks under the finger and springs back.</summary>
public class Button : Control
{
    const float PressedScale = 0.92f, SecondsDown = 0.06f, SecondsBack = 0.28f;

    /// <summary>Add, remove or replace listeners freely, even while it is clicked.</summary>
    [Live] public Action? Clicked;
    /// <summary>Painted in the colours below.</summary>
    public Widget? Face;
    public Color NormalTint = Color.White, DisabledTint = new(0.62f, 0.6f, 0.58f);
    public bool Shrinks = true;

    Tween? _tween;
    float _scale = 1;
    Vector3 _rest;
    bool _looksLocked;

    protected internal override void LateUpdate()
    {
        if (_looksLocked == !IsInteractable) return;
        _looksLocked = !IsInteractable;
        if (Face.Live() is { } face) face.Tint = IsInteractable ? NormalTint : DisabledTint;
    }

    protected internal override void Pressed(Pointer pointer) => Spring(PressedScale, SecondsDown, Ease.OutQuad);
    protected internal override void Released(Pointer pointer) => Spring(1, SecondsBack, Ease.OutBack);

    protected internal override void Click()
    {
        Screen.Current.Pointers.Announce();
        Press();
    }

    /// <summary>Answers as to a click, without a finger.</summary>
    public void Press()
    {
        if (Clicked is not { } clicked) return;
        foreach (var listener in Delegate.EnumerateInvocationList(clicked))
            try { listener(); }
            catch (Exception fault) { Log.Fault(fault, $"the button '{Object.Name}'"); }
    }

    void Spring(float scale, float seconds, Ease ease)
    {
        if (!Shrinks) return;
        // The scale that the object had before its first press is the one that it returns to.
        if (_tween is not { IsLive: true } && _scale > 0.999f) _rest = Object.LocalScale;
        _tween?.Kill();
        _tween = Tween.To(this, _scale, scale, seconds, s => Object.LocalScale = _rest * (_scale = s)).With(ease);
    }
}
