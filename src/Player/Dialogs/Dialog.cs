namespace Zephyrine;

/// <summary>A card over everything else that waits for an answer.</summary>
public abstract class Dialog : Menu
{
    public override Backdrop Backdrop => Backdrop.Dimmed;

    /// <summary>Closes it.</summary>
    public override void OnBackButtonPressed() => Hide();
}
