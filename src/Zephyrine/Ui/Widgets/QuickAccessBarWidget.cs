/*
 * Lays a plank across the top of a page and on it a row with the back button, the title and two
 * currency counters. Build has to run before ScreenTitleText or Coins is used, as both are null
 * until then. The counters follow the player's balance by themselves.
 */
namespace Zephyrine;

/// <summary>The bar above a page: the way back, its title, coins and gems.</summary>
public sealed class QuickAccessBarWidget : Component
{
    /// <summary>The plank reaches over the widest window.</summary>
    const float Beyond = 4000;

    public Label ScreenTitleText { get; private set; } = null!;
    public UICurrencyWidget Coins { get; private set; } = null!;

    public void Build(string title, Action back)
    {
        Kit.Picture(Object, "Plate_Bar", new(Frame.TopLeft, Frame.TopRight, Frame.Top, new(0, 26), new(Beyond, ZPMenu.BarHeight)));
        var bar = Kit.Node(Object, "Row", Frame.Above(ZPMenu.BarHeight, 26));
        Kit.Button(bar, "Button_Wood", Frame.At(Frame.BottomLeft, 20, 18, 72, 72), icon: "Back", clicked: back, name: "Back");
        ScreenTitleText = Kit.Text(bar, title, Frame.At(Frame.BottomLeft, 104, 14, 282, 80), 54, Kit.Gold, name: "Title");
        Coins = UICurrencyWidget.Create(bar, MoneyType.Coins, Frame.At(Frame.BottomRight, -168, 30, 156, 48));
        // Measured from the right edge, gems take 16 to 156 and coins start at 168, which leaves
        // 12 between them.
        UICurrencyWidget.Create(bar, MoneyType.Gems, Frame.At(Frame.BottomRight, -16, 30, 140, 48));
    }
}
