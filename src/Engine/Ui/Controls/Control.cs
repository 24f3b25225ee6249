namespace Engine;

/// <summary>
/// Something that answers to fingers on the widgets of its object and below it. A press goes to the nearest control above
/// the touched widget that takes presses, a drag to the nearest that takes its direction.
/// </summary>
public abstract class Control : Component
{
    public bool IsInteractable = true;

    /// <summary>It leads away from its page: after the way back, keys begin anew, not at this control.</summary>
    public bool IsWayOut;

    /// <summary>What of it stays in front of the mark that keys put on it.</summary>
    public SceneObject? Front;

    public virtual bool TakesPress => true;

    public virtual bool TakesDrag(Vector2 way) => false;

    /// <summary>Whether it and every group above let it answer.</summary>
    public bool CanAnswer
    {
        get
        {
            if (!IsInteractable || !IsOn)
                return false;
            for (var node = Object; node is not null; node = node.Parent)
                if (node.Get<Group>() is { IsInteractable: false })
                    return false;
            return true;
        }
    }

    protected internal virtual void Pressed(Pointer pointer) { }

    /// <summary>The finger was lifted, slid away or began a drag; a click follows only after a lift on the same control.</summary>
    protected internal virtual void Released(Pointer pointer) { }

    protected internal virtual void Click() { }

    protected internal virtual void DragBegan(Pointer pointer) { }

    protected internal virtual void Dragged(Pointer pointer) { }

    protected internal virtual void DragEnded(Pointer pointer) { }

    /// <summary>The mouse came over it or something below it, and went.</summary>
    protected internal virtual void Entered() { }

    protected internal virtual void Left() { }

    /// <summary>Another place was touched, or another control chosen.</summary>
    protected internal virtual void Deselected() { }
}
