namespace Zephyrine;

/// <summary>A part of the interface that comes and goes as a whole: it fades, and its body grows into place.</summary>
public abstract class BaseWidget : Component
{
    const float SecondsToCome = 0.2f,
        SecondsToGo = 0.12f,
        SmallScale = 0.93f;

    /// <summary>Whether it stays in sight below a menu that covers it.</summary>
    public bool ShowWhenInactive;

    /// <summary>Whether the back key must not close it.</summary>
    public bool RestrictBackButton;

    Tween? _tween;
    Group? _group;
    float _presence;

    /// <summary>False as soon as it begins to close, while it can still be seen.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The part that grows while it opens; null only fades.</summary>
    protected virtual SceneObject? Body => null;

    /// <summary>Called while it opens and closes, to move parts: 0 is away, 1 in place, and a little more for a moment.</summary>
    protected virtual void Arrive(float presence) { }

    public virtual void Show() => Come();

    public virtual void Hide() => Go();

    /// <summary>Called when it becomes the foremost of its kind: newly shown, or back in sight because the one above has closed.</summary>
    public virtual void OnActive() => Come();

    /// <summary>Called when another one opens above it.</summary>
    public virtual void OnInactive()
    {
        if (!ShowWhenInactive)
            Go();
    }

    /// <summary>Closes and destroys it.</summary>
    public void Dismiss()
    {
        Go();
        if (_tween is { IsLive: true } tween)
            tween.OnDone(() => Object.Destroy());
        else
            Object.Destroy();
    }

    void Come()
    {
        if (IsShown || IsDestroyed)
            return;
        IsShown = Object.Active = true;
        // It cannot be pressed before it stands still: a second press on the old page must not hit it.
        Move(1, SecondsToCome, Ease.OutBack).OnDone(() => _group!.IsInteractable = true);
    }

    void Go()
    {
        if (!IsShown || IsDestroyed)
            return;
        IsShown = false;
        if (Object.ActiveInHierarchy)
            Move(0, SecondsToGo, Ease.InQuad).OnDone(() => Object.Active = false);
        else
            (Object.Active, _presence) = (false, 0);
    }

    Tween Move(float presence, float seconds, Ease ease)
    {
        _group ??= Object.GetOrAdd<Group>();
        // A closing page lets touches through to the one that opens.
        (_group.IsInteractable, _group.CatchesTouches) = (false, IsShown);
        _tween?.Kill();
        Set(_presence);
        return _tween = Tween.To(this, _presence, presence, seconds, Set).With(ease);

        void Set(float now)
        {
            _presence = now;
            _group.Alpha = Math.Clamp(now, 0, 1);
            Arrive(now);
            if (Body.Live() is { } body)
                body.LocalScale = new(SmallScale + (1 - SmallScale) * now);
        }
    }
}
