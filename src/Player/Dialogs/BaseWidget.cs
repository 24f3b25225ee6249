namespace Zephyrine;

/// <summary>Something of the interface that comes and goes as a whole: it fades, and its body grows into place.</summary>
public abstract class BaseWidget : Component
{
    const float SecondsToCome = 0.2f,
        SecondsToGo = 0.12f,
        SmallScale = 0.93f;

    /// <summary>Stays in sight below a menu that covers it.</summary>
    public bool ShowWhenInactive;

    /// <summary>The key that leads back does not close it.</summary>
    public bool RestrictBackButton;

    Tween? _tween;
    Group? _group;
    float _presence;

    /// <summary>False as soon as it begins to go, while it can still be seen.</summary>
    public bool IsShown { get; private set; }

    /// <summary>What grows as it comes; null only fades.</summary>
    protected virtual SceneObject? Body => null;

    /// <summary>For parts that come from somewhere: 0 is away, 1 in place, and a little more for a moment.</summary>
    protected virtual void Arrive(float presence) { }

    public virtual void Show() => Come();

    public virtual void Hide() => Go();

    /// <summary>It is the foremost of its kind now: shown anew, or back in sight from below another one.</summary>
    public virtual void OnActive() => Come();

    /// <summary>Another one came before it.</summary>
    public virtual void OnInactive()
    {
        if (!ShowWhenInactive)
            Go();
    }

    /// <summary>Goes, and is gone for good.</summary>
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
        // Who presses twice does not mean what comes under his finger.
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
        // What goes lets touches through to what comes.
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
