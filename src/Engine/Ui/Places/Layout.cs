namespace Engine;

/// <summary>Puts the visible children in rows: one column, one row or a grid.</summary>
public sealed class Layout : Arranger
{
    /// <summary>How many stand side by side: 1 makes a column, 0 a single row.</summary>
    public int Columns = 1;

    /// <summary>The size of each child; 0 keeps its own.</summary>
    public Vector2 Cell;
    public Vector2 Gap;
    public float Left,
        Bottom,
        Right,
        Top;

    /// <summary>Where the rows stand in a rectangle that is larger, as shares from the lower left corner.</summary>
    public Vector2 Align = Frame.Top;

    /// <summary>The rectangle takes the size of what it holds.</summary>
    public bool FitsWidth,
        FitsHeight;

    /// <summary>Children in a column take the whole width.</summary>
    public bool Widens;
    public bool IsReversed,
        IncludesHidden;

    /// <summary>Things below each other.</summary>
    /// <param name="side">Room on the left and on the right.</param>
    /// <param name="fits">The rectangle takes the height of what it holds.</param>
    public static Layout Column(float gap = 0, float side = 0, float top = 0, float bottom = 0, bool widens = false, bool fits = false) =>
        new()
        {
            Gap = new(0, gap),
            Left = side,
            Right = side,
            Top = top,
            Bottom = bottom,
            Widens = widens,
            FitsHeight = fits,
        };

    /// <summary>Things side by side, so many in each row; 0 for a single one.</summary>
    /// <param name="side">Room on the left and on the right.</param>
    /// <param name="edge">Room above and below.</param>
    /// <param name="fits">The rectangle takes the height of what it holds.</param>
    public static Layout Grid(int columns, float gap = 0, Vector2? align = null, float side = 0, float edge = 0, bool fits = false) =>
        new()
        {
            Columns = columns,
            Gap = new(gap),
            Align = align ?? Frame.Middle,
            Left = side,
            Right = side,
            Top = edge,
            Bottom = edge,
            FitsHeight = fits,
        };

    public override void Arrange()
    {
        if (Object.Area is not { } area)
            return;
        var children = Object.Children;
        int count = children.Count;
        Vector2 whole = default;
        for (int i = 0; i < count; )
            whole = Join(whole, Measure(area, ref i, out _));
        var size = area.Size;
        if (FitsWidth)
            size.X = whole.X + Left + Right;
        if (FitsHeight)
            size.Y = whole.Y + Top + Bottom;
        if (size != area.Size)
            area.Size = size;

        var room = area.Box.Shrink(Left, Bottom, Right, Top);
        float y = room.Max.Y - (room.Height - whole.Y) * (1 - Align.Y);
        for (int i = 0; i < count; )
        {
            int first = i;
            var row = Measure(area, ref i, out _);
            // What takes no room needs no gap, either.
            if (row == default)
                continue;
            float x = room.Min.X + (room.Width - row.X) * Align.X;
            for (int at = first; at < i; at++)
            {
                if (Child(at) is not { } child)
                    continue;
                var own = SizeOf(child, area);
                if (own != child.Size)
                    child.Size = own;
                // Within its row a child stands in the middle.
                var low = new Vector2(x, y - row.Y + (row.Y - own.Y) / 2);
                var place = low + own * child.Pivot;
                var local = child.Object.LocalPosition;
                if (MathF.Abs(local.X - place.X) + MathF.Abs(local.Y - place.Y) > 0.001f)
                    child.Object.LocalPosition = new(place, local.Z);
                x += own.X + Gap.X;
            }
            y -= row.Y + Gap.Y;
        }
    }

    /// <summary>The size of the row that begins with a child; the number moves on to the next row.</summary>
    Vector2 Measure(Area area, ref int next, out int shown)
    {
        Vector2 row = default;
        shown = 0;
        for (; next < Object.Children.Count && (Columns == 0 || shown < Columns); next++)
        {
            if (Child(next) is not { } child)
                continue;
            var size = SizeOf(child, area);
            row = new(row.X + size.X + (shown++ > 0 ? Gap.X : 0), MathF.Max(row.Y, size.Y));
        }
        return row;
    }

    Vector2 Join(Vector2 whole, Vector2 row) =>
        row == default ? whole : new(MathF.Max(whole.X, row.X), whole.Y + row.Y + (whole.Y > 0 ? Gap.Y : 0));

    Area? Child(int index)
    {
        var child = Object.Children[IsReversed ? Object.Children.Count - 1 - index : index];
        return child.Active || IncludesHidden ? child.Area : null;
    }

    Vector2 SizeOf(Area child, Area area)
    {
        var size = child.Size;
        if (Cell.X > 0)
            size.X = Cell.X;
        else if (Widens && Columns == 1)
            size.X = area.Size.X - Left - Right;
        if (Cell.Y > 0)
            size.Y = Cell.Y;
        return size;
    }
}
