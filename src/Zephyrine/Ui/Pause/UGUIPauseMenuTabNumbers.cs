/*
 * Lays out a multiplier and a column of named numbers for a pause tab. InitializePauseTab makes
 * one row for each entry of Numbers and keeps its value label; UpdatePauseItem then writes the
 * values into those labels by index.
 */
namespace Zephyrine;

/// <summary>Numbers with their names.</summary>
public abstract class UGUIPauseMenuTabNumbers : UGUIPauseMenuTabBase
{
    const float RowHeight = 62, Gap = 6;

    readonly List<Label> _values = [];
    Label _multiplier = null!;

    protected abstract (string Name, long Value)[] Numbers { get; }

    /// <summary>Below the multiplier and all numbers.</summary>
    protected float Bottom => 60 + _values.Count * (RowHeight + Gap);

    public override void InitializePauseTab()
    {
        _multiplier = Kit.Text(Object, "", Frame.At(Frame.Top, 0, -4, Width, 46), 36, Kit.Light, name: "Multiplier");
        foreach (var (name, _) in Numbers)
        {
            // Bottom moves on by 68 with each label added below, so the rows start at -56, -124,
            // -192 and so on.
            var row = Kit.Picture(Object, "Card_Wood", Frame.At(Frame.Top, 0, -Bottom + 4, Width, RowHeight), name);
            row.CatchesTouches = false;
            Kit.Text(row.Object, name, Frame.At(Frame.Left, 26, 0, 330, 46), 32, Kit.Pale, Frame.Left);
            _values.Add(Kit.Text(row.Object, "", Frame.At(Frame.Right, -26, 0, 240, 50), 38, Kit.Gold, Frame.Right, "Value"));
        }
    }

    public override void UpdatePauseItem()
    {
        _multiplier.Text = $"跑分倍数: {Stats.ScoreMultiplier}x";
        // Numbers must keep its count and order after the build, since an extra entry would have
        // no label and throw.
        foreach (var (i, (_, value)) in Numbers.Index()) _values[i].Write(value, "#,##0");
    }
}
