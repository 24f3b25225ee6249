namespace Engine;

/// <summary>
/// Holds widgets. Without another canvas above it, it covers the screen's upright sheet; inside another one it only draws
/// at a place of its own in the order.
/// </summary>
public sealed class Canvas : Component
{
    static readonly PerGame<List<Canvas>> _all = new(() => []);

    /// <summary>Higher ones draw later, in front.</summary>
    public int Order;

    public static List<Canvas> All => _all.Value;

    /// <summary>A canvas with an object of its own in the running game.</summary>
    public static Canvas Create(string name, int order = 0)
    {
        var node = SceneObject.Create(name);
        node.Add<Area>();
        return node.Add(new Canvas { Order = order });
    }

    protected internal override void Enabled()
    {
        _all.Value.Add(this);
        Fit();
    }

    protected internal override void Disabled() => _all.Value.Remove(this);

    internal bool IsRoot => Object.Parent?.Above<Canvas>() is null;

    internal void Fit()
    {
        if (IsRoot && Object.Area is { } area)
            area.Frame = Frame.At(
                Frame.Middle,
                Screen.Current.Middle.X,
                Screen.Current.Middle.Y,
                Screen.Current.Size.X,
                Screen.Current.Size.Y
            );
    }
}
