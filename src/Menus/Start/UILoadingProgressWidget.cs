namespace Zephyrine;

/// <summary>Tells with a bar and a few words how far something has come. Each is hidden until it has something to tell.</summary>
public sealed class UILoadingProgressWidget : Component
{
    Slider _bar = null!;
    Label _label = null!;

    /// <param name="frame">That of the bar; the words stand above it.</param>
    public static UILoadingProgressWidget Create(SceneObject parent, Frame frame)
    {
        var node = Kit.Node(parent, "Progress", frame);
        var made = node.Add(
            new UILoadingProgressWidget
            {
                _bar = Kit.Bar(node, "Bar_Gold", Frame.Fill()),
                _label = Kit.Text(node, "", Frame.At(Frame.Top, 0, 56, 600, 50), 36, Kit.Light),
            }
        );
        made.Reset();
        return made;
    }

    public void Reset()
    {
        _bar.Value = 0;
        _label.Text = "";
        _bar.Object.Active = _label.Object.Active = false;
    }

    public void UpdateProgressBarValue(float value)
    {
        _bar.Object.Active = true;
        _bar.Value = value;
    }

    public void UpdateProgressBarText(string text)
    {
        _label.Object.Active = true;
        _label.Text = text;
    }
}
