/*
 * Builds the strip above a page and switches its help button on and off. Build has to run once
 * before anything else, because it makes the parts that OfferHelp and the public properties hand
 * out. Title and help button share one strip, so OfferHelp changes both together.
 */
namespace Zephyrine;

/// <summary>The bar above a page: the way back, its title, coins and gems.</summary>
public sealed class QuickAccessBarWidget : Component
{
    /// <summary>The plank reaches over the widest window.</summary>
    const float Beyond = 20_000;
    const float TitleWidth = 272,
        HelpSize = 56;

    Button _help = null!;
    Label _news = null!;

    public Label ScreenTitleText { get; private set; } = null!;
    public UICurrencyWidget Coins { get; private set; } = null!;
    public UICurrencyWidget Gems { get; private set; } = null!;
    public Button Back { get; private set; } = null!;

    public void Build(string title, Action back)
    {
        Kit.Picture(Object, "Plate_Bar", new(Frame.TopLeft, Frame.TopRight, Frame.Top, new(0, 26), new(Beyond, ZPMenu.BarHeight)));
        var bar = Kit.Node(Object, "Row", Frame.Above(ZPMenu.BarHeight, 26));
        Back = Kit.IconButton(bar, "Button_Wood", Frame.At(Frame.BottomLeft, 20, 18, 72, 72), "Back", back);
        Back.IsWayOut = true;
        ScreenTitleText = Kit.Text(bar, title, Frame.At(Frame.BottomLeft, 104, 14, TitleWidth, 80), 54, Kit.Gold, name: "Title");
        // The button takes the right end of the title's strip: 104 + 272 - 56 = 320, so it spans
        // 320 to 376.
        var place = Frame.At(Frame.BottomLeft, 104 + TitleWidth - HelpSize, 26, HelpSize, HelpSize);
        _help = Kit.IconButton(bar, "Button_Wood", place, "Question", name: "Help");
        _news = Kit.Badge(_help.Object);
        _news.Object.Parent!.LocalScale = new(0.7f);
        // Comes after title, button and badge exist, since it touches all three; the bar starts
        // without help.
        OfferHelp(null);
        Coins = UICurrencyWidget.Create(bar, MoneyType.Coins, Frame.At(Frame.BottomRight, -168, 30, 156, 48));
        Gems = UICurrencyWidget.Create(bar, MoneyType.Gems, Frame.At(Frame.BottomRight, -16, 30, 140, 48));
    }

    /// <param name="help">Null when there is nothing to explain.</param>
    /// <param name="isNew">The player has not read it yet.</param>
    public void OfferHelp(Action? help, bool isNew = false)
    {
        Kit.SetBadge(_news, isNew ? 1 : 0);
        (_help.Object.Active, _help.Clicked) = (help is not null, help);
        // With help the title shrinks to 272 - 62 = 210 and ends at 314, 6 short of the button;
        // without it the full 272 return.
        ScreenTitleText.Object.Area!.Size = new(TitleWidth - (help is null ? 0 : HelpSize + 6), 80);
    }
}
