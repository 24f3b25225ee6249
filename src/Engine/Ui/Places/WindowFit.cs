namespace Engine;

/// <summary>Lets a rectangle reach over the whole window, beyond the interface's upright sheet.</summary>
public sealed class WindowFit : Arranger
{
    /// <summary>In units; a wider window leaves room on both sides.</summary>
    public float MostWidth = float.MaxValue;

    public override void Arrange()
    {
        if (Object.Area is not { } area) return;
        var frame = Frame.At(Frame.Middle, 0, 0, MathF.Min(Screen.Current.Whole.X, MostWidth), Screen.Current.Whole.Y);
        if (area.Frame != frame) area.Frame = frame;
    }

    protected internal override void Enabled()
    {
        base.Enabled();
        Arrange();
    }
}
