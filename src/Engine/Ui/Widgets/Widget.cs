namespace Engine;

/// <summary>Something that is seen or touched in an object's rectangle.</summary>
public abstract class Widget : Component
{
    public Color Tint = Color.White;

    /// <summary>Stops touches, even when nothing of it can be seen.</summary>
    public bool CatchesTouches = true;

    public Box Box => Object.Area?.Box ?? default;

    /// <summary>Puts its shapes on the sheet, in the object's own space.</summary>
    protected internal abstract void Paint(Sheet sheet);
}
