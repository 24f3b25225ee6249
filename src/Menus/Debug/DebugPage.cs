using System.Globalization;

namespace Zephyrine;

/// <summary>A page of the developers' menu, put together from rows that scroll.</summary>
public abstract class DebugPage : Component
{
    const float RowHeight = 66,
        TextSize = 26;

    SceneObject? _list;

    public abstract string Title { get; }

    /// <summary>Makes the rows, whenever the page comes into view: other pages can change what they show.</summary>
    protected abstract void Build();

    protected override void Enabled() => Rebuild();

    protected void Rebuild()
    {
        _list ??= Kit.List(Object, Frame.Fill(16, 16, 16, 16), Layout.Column(6, widens: true), name: "Rows").Content!.Object;
        _list.DestroyChildrenNow();
        Build();
    }

    // Rows

    /// <param name="taken">Units at the end that something else stands on.</param>
    protected SceneObject Row(string text, float height = RowHeight, float taken = 0)
    {
        var row = Kit.Node(_list!, text, Frame.At(Frame.Top, 0, 0, 100, height));
        Kit.Text(row, text, Frame.Fill(0, 0, taken, 0), TextSize, Kit.Quiet, Frame.Left, "Text");
        return row;
    }

    /// <summary>Looks again each second.</summary>
    protected void Fact(string text, Func<object?> value) =>
        Kit.Node(Row(text, RowHeight * 0.6f), "Value", Frame.Fill(200, 0, 0, 0))
            .Draw(
                () => Stored.TextOf(value() ?? "-"),
                static (place, told) => Kit.Text(place, told, Frame.Fill(), TextSize, Kit.Quiet, Frame.Right)
            );

    protected void Switch(string text, bool value, Action<bool> changed) =>
        Kit.Switch(Row(text), Frame.At(Frame.Right, -6, 0, 96, 52), value, changed, text);

    /// <summary>One or more buttons at the end of a row.</summary>
    protected SceneObject Buttons(string text, float width, params ReadOnlySpan<(string Text, Action Clicked)> buttons)
    {
        var row = Row(text, taken: buttons.Length * (width + 6));
        float x = -buttons.Length * (width + 6) + 6 + width;
        foreach (var (name, clicked) in buttons)
        {
            Kit.Button(row, "Button_Wood", Frame.At(Frame.Right, x, 0, width, 60), name, 24, clicked, name);
            x += width + 6;
        }
        return row;
    }

    /// <summary>Leafs through names.</summary>
    protected void Choice(string text, IReadOnlyList<string> names, int chosen, Action<int> choose)
    {
        var row = Row(text, taken: 450);
        var label = Kit.Text(row, names[chosen], Frame.At(Frame.Right, -66, 0, 308, 50), TextSize, Kit.Quiet, name: "Chosen");
        Kit.IconButton(row, "Button_Wood", Frame.At(Frame.Right, -380, 0, 60, 60), "Back", () => Step(-1), "Previous");
        Kit.IconButton(row, "Button_Wood", Frame.At(Frame.Right, 0, 0, 60, 60), "Next", () => Step(1));

        void Step(int way)
        {
            chosen = (chosen + way + names.Count) % names.Count;
            label.Text = names[chosen];
            choose(chosen);
        }
    }

    protected void Choice<T>(string text, T chosen, Action<T> choose)
        where T : struct, Enum
    {
        T[] members = Enum.GetValues<T>();
        Choice(text, Enum.GetNames<T>(), Array.IndexOf(members, chosen), place => choose(members[place]));
    }

    protected void Number(string text, int value, Action<int> changed) =>
        NumberWidget(Row(text), Typing.Integer, value, number => changed((int)number));

    /// <summary>A text that is no number changes nothing, and the last number takes its place in the end.</summary>
    static void NumberWidget(SceneObject row, Typing typing, float value, Action<float> changed)
    {
        var input = Kit.Input(row, Frame.At(Frame.Right, 0, 0, 200, 60), "", TextSize, name: "Number");
        (input.Typing, input.Text) = (typing, Stored.TextOf(value));
        input.Changed = typed =>
        {
            if (!float.TryParse(typed, CultureInfo.InvariantCulture, out float number) || number == value)
                return;
            value = number;
            changed(number);
        };
        input.Ended = _ => input.Text = Stored.TextOf(value);
    }

    /// <summary>A number with a switch that says whether it counts.</summary>
    protected void EnableNumberWidget(string text, bool isOn, float value, Action<bool, float> changed)
    {
        var row = Row(text);
        Kit.Switch(row, Frame.At(Frame.Right, -216, 0, 96, 52), isOn, on => changed(isOn = on, value), text);
        NumberWidget(row, Typing.Decimal, value, number => changed(isOn, value = number));
    }

    /// <summary>A bar with a knob, and the number that it stands for.</summary>
    protected void NamedSliderWidget(string text, float value, float min, float max, Action<float> changed)
    {
        var row = Row(text);
        var shown = Kit.Text(row, Stored.TextOf(value), Frame.At(Frame.Right, 0, 0, 80, 50), TextSize, Kit.Quiet, Frame.Right, "Value");
        Kit.Slider(row, Frame.At(Frame.Right, -100, 0, 260, 32), (value - min) / (max - min), share =>
        {
            float now = MathF.Round(float.Lerp(min, max, share), 2);
            shown.Text = Stored.TextOf(now);
            changed(now);
        });
    }
}
