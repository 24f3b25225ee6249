namespace Zephyrine;

/// <summary>Numbers on cards, below what multiplies the score.</summary>
public abstract class UGUIPauseMenuTabNumbers : UGUIPauseMenuTabBase
{
    const float Gap = 12;

    readonly List<(NumberCard Card, (string Icon, string Name, Func<long> Value)[] Numbers)> _cards = [];
    Label _multiplier = null!;

    /// <summary>Units below the upper edge where the cards end.</summary>
    protected float Bottom { get; private set; } = 58;

    public override void InitializePauseTab() =>
        _multiplier = Kit.Text(Object, "", Frame.At(Frame.Top, 0, -4, Width, 46), 36, Kit.Light, name: "Multiplier");

    protected void Add(int small, params (string Icon, string Name, Func<long> Value)[] numbers)
    {
        _cards.Add(
            (NumberCard.Create(Object, Width, -Bottom, [.. numbers.Select(static number => (number.Icon, number.Name))], small), numbers)
        );
        Bottom += NumberCard.HeightOf(numbers.Length, small) + Gap;
    }

    public override void UpdatePauseItem()
    {
        _multiplier.Text = $"跑分倍数: {Stats.ScoreMultiplier}x";
        foreach (var (card, numbers) in _cards)
            for (int i = 0; i < numbers.Length; i++)
                card.Write(i, numbers[i].Value());
    }
}
