namespace Engine;

/// <summary>Fades or locks a whole branch of widgets.</summary>
public sealed class Group : Component
{
    public float Alpha = 1;

    /// <summary>Whether controls below answer; locked ones still stop a touch.</summary>
    public bool IsInteractable = true;

    /// <summary>False lets touches through to what is behind.</summary>
    public bool CatchesTouches = true;
}
