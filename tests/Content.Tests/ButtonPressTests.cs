/*
 * Checks that a tap on a card or button reaches its callback, and that a tap cannot pay a price
 * which has just appeared. Each test opens a World, lets Canvas() load the icons and make a
 * canvas, puts one widget on it and ticks once. Press then sends a finger down and up through
 * Input.Current, with a tick after both, and the test reads what the callback counted.
 */
using Zephyrine;

namespace Content.Tests;

public class ButtonPressTests
{
    static readonly Frame _place = Frame.Sized(180);

    /// <summary>What screens are put together from, and where a finger would press it.</summary>
    public static readonly TheoryData<string, float, float> Things = new()
    {
        { "region", 0, 0 },
        { "region", 0, -95 },
        { "portrait", 0, 40 },
        { "portrait", 0, -60 },
        { "slot", 0, 30 },
        { "slot", 0, -70 },
        { "deed", 0, 0 },
        { "deed", -60, 0 },
    };

    [Theory, MemberData(nameof(Things))]
    public void A_click_on_any_part_of_a_card_or_button_presses_it(string thing, float x, float y)
    {
        using var world = new World();
        var canvas = Canvas();
        int pressed = 0;
        void Count() => pressed++;
        switch (thing)
        {
            case "region":
                var region = UGUIRegionSelectionCell.Create(canvas, default, Count, thing);
                region.Object.Area!.Frame = _place;
                region.Show(new(null, thing, IsShown: false, IsOpen: true));
                break;
            case "portrait":
                PortraitCard.Create(canvas, "", Count, thing).Object.Area!.Frame = _place;
                break;
            case "slot":
                SlotButton.Create(canvas, _place, "hat", "", Count);
                break;
            default:
                DeedButton.Create(canvas, _place).OfferPrice(CostType.Coin, 500, Count);
                break;
        }
        world.Tick();
        Press(world, canvas, new(x, y));
        // Exactly one: a callback that ran on the touch and again on the lift would give 2.
        Assert.Equal(1, pressed);
    }

    /// <summary>What is free may cost something the next time.</summary>
    [Fact]
    public void A_click_on_a_button_pays_only_after_its_price_could_be_read()
    {
        using var world = new World();
        var canvas = Canvas();
        var deed = DeedButton.Create(canvas, _place);
        int paid = 0;
        deed.Offer("Button_Blue", "换", () => deed.Offer("Button_Orange", "换 2", () => paid += 2));
        world.Tick();
        // The first tap takes the free offer, which puts the price of 2 in its place. A tap 25
        // ticks later pays nothing, one after 60 more pays 2. The last pays again after just 25,
        // as the same offer still stands.
        foreach (var (wait, sum) in ((int, int)[])[(0, 0), (25, 0), (60, 2), (25, 4)])
        {
            for (int i = 0; i < wait; i++)
                world.Tick();
            Press(world, canvas, default);
            Assert.Equal(sum, paid);
        }
    }

    static SceneObject Canvas()
    {
        foreach (var (path, sprite) in IconLibrary.Recipe.Make())
            Resources.Put(path, sprite);
        return Engine.Canvas.Create("canvas").Object;
    }

    static void Press(World world, SceneObject canvas, Vector2 place)
    {
        // The place is an offset from the middle of the canvas, so it is turned into screen pixels
        // before it goes to Input.
        var point = Screen.Current.ToPixels(canvas.Area!.WorldBox.Middle + place);
        Input.Current.Touch(0, point);
        world.Tick();
        Input.Current.Lift(0, point);
        world.Tick();
    }
}
