namespace Zephyrine;

/// <summary>Tells with a bar and a few words how far something has come. Each is hidden until it has something to tell.</summary>
public sealed class UILoadingProgressWidget(Slider bar, Label label) : Component
{
    /// <param name="frame">That of the bar; the words stand above it.</param>
    public static UILoadingProgressWidget Create(SceneObject parent, Frame frame)
    {
        var node = Kit.Node(parent, "Progress", frame);
        var bar = Kit.Bar(node, "Bar_Gold", Frame.Fill());
        UILoadingProgressWidget made = new(bar, Kit.Text(node, "", Frame.At(Frame.Top, 0, 56, 600, 50), 36, Kit.Light));
        made.Reset();
        return node.Add(made);
    }

    public void Reset()
    {
        bar.Value = 0;
        label.Text = "";
        bar.Object.Active = label.Object.Active = false;
    }

    public void UpdateProgressBarValue(float value)
    {
        bar.Object.Active = true;
        bar.Value = value;
    }

    public void UpdateProgressBarText(string text)
    {
        label.Object.Active = true;
        label.Text = text;
    }
}
