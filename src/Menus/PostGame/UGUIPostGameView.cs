namespace Zephyrine;

/// <summary>One of the panels that follow each other after a run: it flies in from one side and leaves to another.</summary>
public abstract class UGUIPostGameView : Component
{
    public enum Direction
    {
        Left,
        Right,
        Immediate,
    }

    const float TweenPostGameWidgetDuration = 0.333f;

    /// <summary>
    /// Seconds for which a new panel takes no taps: a player who taps on quickly does not mean what has just come under his finger.
    /// </summary>
    const float SecondsToSee = 0.4f;

    Tween? _flight;

    /// <summary>The panel that comes when this one has left.</summary>
    [Live]
    public UGUIPostGameView? NextView;

    /// <summary>Called when this panel has left, and the next one is on its way.</summary>
    [Live]
    public Action<UGUIPostGameView>? LedOn;

    /// <summary>The panel stands in the middle now.</summary>
    [Live]
    public Action<UGUIPostGameView>? FlyinFinished;

    /// <summary>Puts the panel together, once.</summary>
    public abstract void Build();

    public virtual void Appear(Direction from)
    {
        Object.Active = true;
        Fly(from, isLeaving: false, OnFlyinFinished);
    }

    public virtual void Disappear(Direction to) => Fly(to, isLeaving: true, () =>
        {
            Object.Active = false;
            if (NextView.Live() is not { } next)
                return;
            LedOn?.Invoke(next);
            next.Appear(to == Direction.Left ? Direction.Right : Direction.Left);
        });

    protected virtual void OnFlyinFinished() => FlyinFinished?.Invoke(this);

    /// <summary>Shows at once what is still moving; false when nothing was.</summary>
    public virtual bool Hurry()
    {
        if (_flight is not { IsLive: true } flight)
            return false;
        flight.Finish();
        return true;
    }

    void Fly(Direction side, bool isLeaving, Action done)
    {
        _flight?.Kill();
        // While it flies, a touch is meant for the page, which hurries it on.
        var group = Object.GetOrAdd<Group>();
        World.Current.Tweens.Kill(group);
        group.IsInteractable = group.CatchesTouches = side == Direction.Immediate;
        if (side == Direction.Immediate)
        {
            done();
            return;
        }
        float hidden = (Screen.Current.Whole.X + Object.Area!.Size.X) / 2 * (side == Direction.Left ? -1 : 1),
            from = isLeaving ? 0 : hidden;
        Place(from);
        _flight = Tween
            .To(this, from, hidden - from, TweenPostGameWidgetDuration, Place)
            .With(isLeaving ? Ease.InQuad : Ease.OutCubic)
            .OnDone(() =>
            {
                if (!isLeaving)
                    Tween.To(group, 0, 1, SecondsToSee, static _ => { }).OnDone(() => group.IsInteractable = group.CatchesTouches = true);
                done();
            });

        void Place(float x) => Object.Area!.Position = Object.Area.Position with { X = x };
    }
}
