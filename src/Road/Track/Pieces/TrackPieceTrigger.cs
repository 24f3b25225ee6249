namespace Zephyrine;

/// <summary>Something on a piece that happens once, when the runner has come within a distance of the piece.</summary>
public abstract class TrackPieceTrigger : Component
{
    /// <summary>Metres before the start of the piece; negative ones lie behind its start.</summary>
    public float TriggerDistance;

    float _distanceToTrigger;
    bool _triggered;

    [Live]
    public bool IsDisabled { get; private set; }

    public void Initialize(float distanceFromRoot)
    {
        _triggered = IsDisabled = false;
        _distanceToTrigger = distanceFromRoot - TriggerDistance;
    }

    /// <param name="currentSpeed">The runner's speed as a multiple of the base speed.</param>
    /// <param name="relSpeed">The runner's speed as a share of its greatest.</param>
    /// <param name="deadPath">On a branch that the runner did not take.</param>
    public void CheckTrigger(float distanceToPiece, float currentSpeed, float relSpeed, bool deadPath)
    {
        float before = _distanceToTrigger;
        _distanceToTrigger = distanceToPiece - TriggerDistance;
        if (deadPath)
        {
            if (IsDisabled)
                return;
            IsDisabled = true;
            OnDisableTrigger();
        }
        else if (before > 0 && _distanceToTrigger <= 0 && !_triggered)
        {
            DoTrigger(currentSpeed, relSpeed);
            _triggered = true;
        }
    }

    protected abstract void DoTrigger(float currentSpeed, float relSpeed);

    /// <summary>The effect of the trigger lasts until another one changes it.</summary>
    protected virtual bool Lasts => false;

    /// <summary>The runner was carried past the trigger: it only does what lasts, so that the world is as if he had run there.</summary>
    public void Skip()
    {
        if (Lasts)
            DoTrigger(0, 0);
    }

    protected virtual void OnDisableTrigger() { }

    /// <summary>The piece that this trigger lies on; its absence is a fault of the content.</summary>
    protected TrackPiece? FindPiece()
    {
        var piece = Object.Above<TrackPiece>();
        KorvexAssert.Resource(
            piece is not null,
            $"Unable to find TrackPiece associate with TrackPieceTrigger:{GetType().Name}",
            KorvexAssert.Type.Always
        );
        return piece;
    }
}
