namespace Engine;

/// <summary>Lets a rectangle reach over the whole window, beyond the interface's upright sheet.</summary>
public sealed class WindowFit : Arranger
{
    public override void Arrange()
    {
        if (Object.Area is not { } area) return;
        var frame = Frame.At(Frame.Middle, 0, 0, Screen.Current.Whole.X, Screen.Current.Whole.Y);
        if (area.Frame != frame) area.Frame = frame;
    }

    protected internal override void Enabled()
    {
        base.Enabled();
        Arrange();
    }
}
