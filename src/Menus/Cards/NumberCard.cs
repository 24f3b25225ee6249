using Stat = Zephyrine.GameStatsManager.Stats.Type;

namespace Zephyrine;

/// <summary>A number with its sign and its name.</summary>
/// <param name="Value">Asked anew while the number is shown.</param>
public sealed record Number(string Icon, string Name, Func<long> Value, string Unit = "")
{
    /// <summary>What the player has reached so far.</summary>
    public Number(string icon, string name, Stat record, string unit = "")
        : this(icon, name, () => GameProfile.GetActiveUserData().GameStatsMgr.GetCumulativeStat(record), unit) { }
}

/// <summary>Numbers on one card, each in a row of its own; the last ones may share one.</summary>
public static class NumberCard
{
    const float RowHeight = 66,
        Margin = 22,
        Gap = 22,
        IconSize = 50;

    /// <param name="top">Units below the upper edge of the page, as a negative number.</param>
    /// <param name="small">So many of them stand side by side, at the end.</param>
    public static void Create(SceneObject page, float width, float top, Number[] numbers, int small = 1)
    {
        float height = (numbers.Length - small + 1) * RowHeight + 2 * Margin;
        Kit.Picture(page, "Plate_Parchment", Frame.At(Frame.Top, 0, top, width, height), "Numbers", isSolid: false)
            .Object.Draw(() => Array.ConvertAll(numbers, static number => number.Value()), Draw);

        void Draw(SceneObject card, long[] values)
        {
            int shared = numbers.Length - small;
            foreach (var (i, (icon, name, _, unit)) in numbers.Index())
            {
                int beside = i < shared ? 1 : small;
                float room = (width - 60 - (beside - 1) * Gap) / beside,
                    names = room * (beside == 1 ? 0.56f : 0.4f),
                    left = 30 + Math.Max(0, i - shared) * (room + Gap);
                var place = Frame.At(Frame.TopLeft, left, -Margin - Math.Min(i, shared) * RowHeight, room, RowHeight - 4);
                var row = Kit.Node(card, name, place);
                Kit.Picture(row, icon, Frame.At(Frame.Left, 0, 0, IconSize, IconSize), "Icon");
                Kit.Text(row, name, Frame.At(Frame.Left, IconSize + 14, 0, names, 48), 33, Kit.Quiet, Frame.Left);
                Kit.Text(row, $"{values[i]:#,##0}{unit}", Frame.Fill(IconSize + 18 + names, 6, 0, 6), 40, Kit.Gold, Frame.Right, "Value");
            }
        }
    }
}
