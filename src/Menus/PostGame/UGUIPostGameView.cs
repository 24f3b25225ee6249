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

    /// <summary>The page whose panel it is.</summary>
    internal UGUIPostGameScreen Page = null!;

    /// <summary>The panel that comes when this one has left.</summary>
    internal UGUIPostGameView? NextView;

    protected static GameStats LastRun => ZPWorldInfo.RunnerGame?.Tally.LastGameStats ?? new();

    /// <summary>The region challenge for which the run counted, if it did for one.</summary>
    protected static RunChallenge? Challenge => ZPWorldInfo.RunnerGame?.Challenge;

    protected bool IsFlying => _flight is { IsLive: true };

    public virtual void Appear(Direction from)
    {
        Object.Active = true;
        Fly(from, isLeaving: false, OnFlyinFinished);
    }

    public virtual void Disappear(Direction to) => Fly(to, isLeaving: true, () =>
        {
            Object.Active = false;
            if (NextView.Live() is { } next)
                Page.Turn(next, to == Direction.Left ? Direction.Right : Direction.Left);
        });

    protected virtual void OnFlyinFinished() => Page.ShowWayOn(this);

    /// <summary>Shows at once what is still moving; false when nothing was.</summary>
    public virtual bool Hurry()
    {
        bool isFlying = IsFlying;
        _flight?.Finish();
        return isFlying;
    }

    void Fly(Direction side, bool isLeaving, Action done)
    {
        _flight?.Kill();
        // While it flies, a touch is meant for the page, which hurries it on.
        var group = Object.GetOrAdd<Group>();
        World.Current.Tweens.Kill(group);
        group.IsInteractable = group.CatchesTouches = false;
        float hidden = (Screen.Current.Whole.X + Object.Area!.Size.X) / 2 * (side == Direction.Left ? -1 : 1),
            from = isLeaving ? 0 : hidden;
        Place(from);
        _flight = Tween
            .To(this, from, hidden - from, side == Direction.Immediate ? 0 : TweenPostGameWidgetDuration, Place)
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
