namespace Zephyrine;

/// <summary>Numbers on cards, below what multiplies the score.</summary>
public abstract class UGUIPauseMenuTabNumbers : UGUIPauseMenuTabBase
{
    const float Gap = 12;

    /// <summary>Units below the upper edge where the cards end.</summary>
    protected float Bottom { get; private set; } = 58;

    public override void InitializePauseTab() =>
        Kit.Node(Object, "Multiplier", Frame.At(Frame.Top, 0, -4, Width, 46))
            .Draw(
                static () => Stats.ScoreMultiplier,
                static (place, multiplier) => Kit.Text(place, $"跑分倍数: {multiplier}x", Frame.Fill(), 36, Kit.Light)
            );

    /// <param name="small">So many of them stand side by side, at the end.</param>
    protected void Add(int small, params (string Icon, string Name, Func<long> Value)[] numbers)
    {
        float height = NumberCard.HeightOf(numbers.Length, small);
        Kit.Node(Object, "Card", Frame.At(Frame.Top, 0, -Bottom, Width, height))
            .Draw(
                () => Array.ConvertAll(numbers, static number => number.Value()),
                (place, values) =>
                {
                    var card = NumberCard.Create(place, Width, 0, [.. numbers.Select(static n => (n.Icon, n.Name))], small);
                    foreach (var (i, value) in values.Index())
                        card.Write(i, value);
                }
            );
        Bottom += height + Gap;
    }
}
