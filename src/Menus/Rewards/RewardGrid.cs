namespace Zephyrine;

/// <summary>All rewards at once, below what they were earned for: one or two are large, and many grow smaller until each of them is seen.</summary>
/// <param name="top">Units that it leaves free above it, as <paramref name="bottom"/> does below.</param>
public sealed class RewardGrid(ScrollView list, float top, float bottom) : Component
{
    const float Width = 664,
        Gap = 14,
        HeadingHeight = 54;

    /// <summary>Side by side at their usual size.</summary>
    const int Columns = 3;

    /// <summary>Smaller cells could not be read: the player scrolls.</summary>
    const float LeastScale = 0.45f;

    float _scale = 1;

    public static RewardGrid Create(SceneObject page, float top, float bottom)
    {
        var list = Kit.List(page, Frame.Sized(Width, 0), Layout.Column(Gap), name: "Rewards");
        return list.Object.Add(new RewardGrid(list, top, bottom));
    }

    /// <summary>Whether there are so few rewards that they would be lost without a light behind them.</summary>
    public bool IsSparse => _scale > 1;

    float Room => Object.Parent!.Area!.Size.Y - top - bottom;

    /// <param name="pressed">What a press on one leads to, or null.</param>
    public List<RewardCell> Show(List<RewardSection> sections, Func<RewardData, Action?> pressed)
    {
        int columns = Enumerable.Range(Columns, Columns).MaxBy(count => ScaleOf(sections, count));
        _scale = sections.Sum(static s => s.Rewards.Count) switch
        {
            1 => 1.6f,
            2 => 1.4f,
            _ => MathF.Max(LeastScale, ScaleOf(sections, columns)),
        };
        var content = list.Content!.Object;
        content.DestroyChildrenNow();
        List<RewardCell> cells = [];
        foreach (var beside in Pack(sections, columns))
        {
            var line = Kit.Node(content, "Line", Frame.At(Frame.Top, 0, 0, Width / _scale, 0));
            line.Add(Rows(0));
            foreach (var section in beside)
            {
                float width = Math.Min(columns, section.Rewards.Count) * (RewardCell.Width + Gap) - Gap;
                var block = Kit.Node(line, "Section", Frame.At(Frame.Top, 0, 0, width, 0));
                block.Add(Rows(1));
                if (sections.Count > 1)
                    Kit.Text(block, section.Heading, Frame.At(Frame.Top, 0, 0, width, HeadingHeight), 44, Kit.Gold, name: "Heading");
                var place = Kit.Node(block, "Cells", Frame.At(Frame.Top, 0, 0, width, 0));
                place.Add(Rows(columns));
                cells.AddRange(section.Rewards.Select(reward => RewardCell.Create(place, reward, pressed(reward))));
            }
        }
        Fit();
        return cells;

        static Layout Rows(int columns) => Layout.Grid(columns, Gap, Frame.Top, fits: true);
    }

    /// <summary>How large the cells can be when so many of them stand side by side and all are to be seen.</summary>
    float ScaleOf(List<RewardSection> sections, int columns)
    {
        float heading = sections.Count > 1 ? HeadingHeight + Gap : 0,
            height = Pack(sections, columns)
                .Sum(line => heading + (line.Max(static s => s.Rewards.Count) + columns - 1) / columns * (RewardCell.Height + Gap));
        return MathF.Min(Room / height, (float)Columns / columns);
    }

    /// <summary>Small sections stand beside each other.</summary>
    static List<List<RewardSection>> Pack(List<RewardSection> sections, int columns)
    {
        List<List<RewardSection>> lines = [];
        int free = 0;
        foreach (var section in sections)
        {
            if (section.Rewards.Count > free)
            {
                lines.Add([]);
                free = columns;
            }
            lines[^1].Add(section);
            free -= section.Rewards.Count;
        }
        return lines;
    }

    /// <summary>Follows the cells as they appear, if even the smallest ones are too many.</summary>
    public void Follow(RewardCell cell) => list.Show(cell.Object.Area!);

    protected override void Created() => Object.Add(new EachSecond(Fit));

    /// <summary>The grid takes the room that the window leaves; if it needs less, it stands in the middle.</summary>
    public void Fit()
    {
        Object.LocalScale = new(_scale);
        list.View.Size = new Vector2(Width, Room) / _scale;
        Arranger.ArrangeBelow(Object);
        list.View.Position = new(0, (bottom - top) / 2 - MathF.Max(0, Room - list.Content!.Size.Y * _scale) / 2);
    }
}
