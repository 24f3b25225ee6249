namespace Zephyrine;

/// <summary>Numbers with their signs and names on one card, each in a row of its own; the last ones may share one.</summary>
public sealed class NumberCard : Component
{
    const float RowHeight = 66,
        Margin = 22,
        Gap = 22,
        IconSize = 50;

    readonly List<Label> _values = [];

    /// <param name="small">So many of them stand side by side, at the end.</param>
    public static float HeightOf(int numbers, int small = 1) => (numbers - small + 1) * RowHeight + 2 * Margin;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static NumberCard Create(
        SceneObject page,
        float width,
        float top,
        IReadOnlyList<(string Icon, string Name)> numbers,
        int small = 1,
        string name = "Numbers"
    )
    {
        var plate = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, HeightOf(numbers.Count, small)), name);
        plate.CatchesTouches = false;
        var card = plate.Object.Add<NumberCard>();
        int shared = numbers.Count - small;
        for (int i = 0; i < numbers.Count; i++)
        {
            int beside = i < shared ? 1 : small;
            float room = (width - 60 - (beside - 1) * Gap) / beside,
                names = beside == 1 ? 0.56f : 0.4f;
            var row = Kit.Node(
                plate.Object,
                numbers[i].Name,
                Frame.At(
                    Frame.TopLeft,
                    30 + Math.Max(0, i - shared) * (room + Gap),
                    -Margin - Math.Min(i, shared) * RowHeight,
                    room,
                    RowHeight - 4
                )
            );
            Kit.Picture(row, numbers[i].Icon, Frame.At(Frame.Left, 0, 0, IconSize, IconSize), "Icon");
            Kit.Text(row, numbers[i].Name, Frame.At(Frame.Left, IconSize + 14, 0, room * names, 48), 33, Kit.Quiet, Frame.Left);
            card._values.Add(Kit.Text(row, "", Frame.Fill(IconSize + 18 + room * names, 6, 0, 6), 40, Kit.Gold, Frame.Right, "Value"));
        }
        return card;
    }

    public void Write(int row, long value, string unit = "") => _values[row].Text = $"{value:#,##0}{unit}";
}
