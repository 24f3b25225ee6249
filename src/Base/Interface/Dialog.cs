namespace Zephyrine;

/// <summary>A card over everything else that waits for an answer.</summary>
public abstract class Dialog : Menu
{
    public override Backdrop Backdrop => Backdrop.Dimmed;

    /// <summary>Called once, as soon as the dialog has closed.</summary>
    protected Action? Closed { private get; set; }

    public override void Hide()
    {
        base.Hide();
        var closed = Closed;
        Closed = null;
        closed?.Invoke();
    }

    /// <summary>Closes it.</summary>
    public override void OnBackButtonPressed() => Hide();
}
