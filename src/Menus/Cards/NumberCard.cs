namespace Zephyrine;

/// <summary>Numbers with their signs and names on one card, in one column or two.</summary>
public sealed class NumberCard : Component
{
    const float RowHeight = 66,
        Margin = 22,
        Gap = 22,
        IconSize = 50;

    readonly List<Label> _values = [];

    public static float HeightOf(int rows, int columns = 1) => (rows + columns - 1) / columns * RowHeight + 2 * Margin;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    public static NumberCard Create(
        SceneObject page,
        float width,
        float top,
        IReadOnlyList<(string Icon, string Name)> rows,
        int columns = 1,
        string name = "Numbers"
    )
    {
        var plate = Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, HeightOf(rows.Count, columns)), name);
        plate.CatchesTouches = false;
        var card = plate.Object.Add<NumberCard>();
        float room = (width - 60 - (columns - 1) * Gap) / columns,
            names = columns == 1 ? 0.56f : 0.4f;
        for (int i = 0; i < rows.Count; i++)
        {
            var row = Kit.Node(
                plate.Object,
                rows[i].Name,
                Frame.At(Frame.TopLeft, 30 + i % columns * (room + Gap), -Margin - i / columns * RowHeight, room, RowHeight - 4)
            );
            Kit.Picture(row, rows[i].Icon, Frame.At(Frame.Left, 0, 0, IconSize, IconSize), "Icon");
            Kit.Text(row, rows[i].Name, Frame.At(Frame.Left, IconSize + 14, 0, room * names, 48), 33, Kit.Quiet, Frame.Left);
            card._values.Add(Kit.Text(row, "", Frame.Fill(IconSize + 18 + room * names, 6, 0, 6), 40, Kit.Gold, Frame.Right, "Value"));
        }
        return card;
    }

    public void Write(int row, long value, string unit = "") => _values[row].Text = $"{value:#,##0}{unit}";
}
