namespace Zephyrine;

/// <summary>Where the button that sells a consumable stands.</summary>
public enum VerticalPosition
{
    Top,
    Middle,
    Bottom,
}
