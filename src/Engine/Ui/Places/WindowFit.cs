namespace Engine;

/// <summary>Lets a rectangle reach beyond the interface's upright sheet: what covers the game over the whole window, what is to be read as far as it can be seen.</summary>
public sealed class WindowFit : Arranger
{
    /// <summary>In units, for what is to be read: a wider window leaves room on both sides.</summary>
    public float MostWidth = float.MaxValue;

    public override void Arrange()
    {
        if (Object.Area is not { } area)
            return;
        var screen = Screen.Current;
        var frame =
            MostWidth < float.MaxValue
                ? Frame.Sized(MathF.Min(screen.Room.X, MostWidth), screen.Room.Y)
                : Frame.At(Frame.Middle, -screen.Middle.X, -screen.Middle.Y, screen.Whole.X, screen.Whole.Y);
        if (area.Frame != frame)
            area.Frame = frame;
    }

    protected internal override void Enabled()
    {
        base.Enabled();
        Arrange();
    }
}
