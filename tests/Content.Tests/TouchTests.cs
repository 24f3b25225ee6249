/*
 * Presses the parts that screens are built from with a simulated finger and counts the calls of
 * their action. Each case builds one part on a fresh canvas, turns a place relative to the
 * canvas's middle into pixels, and sends touch and lift through the input with world ticks between
 * them.
 */
using System.Numerics;
using Engine;
using Zephyrine;

namespace Content.Tests;

public class TouchTests
{
    /// <summary>
    /// Reaches 90 units from the middle each way. The region is also pressed 95 below it, so that
    /// cell must answer beyond this square.
    /// </summary>
    static readonly Frame _place = Frame.At(Frame.Middle, 0, 0, 180, 180);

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
    public void A_finger_on_any_part_presses_the_whole(string thing, float x, float y)
    {
        using var world = new World();
        foreach (var (path, sprite) in IconLibrary.Recipe.Make())
            Resources.Put(path, sprite);
        var canvas = Canvas.Create("canvas").Object;
        int pressed = 0;
        void Press() => pressed++;
        switch (thing)
        {
            case "region":
                UGUIRegionSelectionCell.Create(canvas, default, Press, thing).Object.Area!.Frame = _place;
                break;
            case "portrait":
                PortraitCard.Create(canvas, "", Press, thing).Object.Area!.Frame = _place;
                break;
            case "slot":
                SlotButton.Create(canvas, _place, "hat", "", Press);
                break;
            default:
                DeedButton.Create(canvas, _place).OfferPrice(CostType.Coin, 500, Press);
                break;
        }
        world.Tick();
        var screen = Screen.Current;
        var point = screen.ToPixels(canvas.Area!.WorldBox.Middle + new Vector2(x, y));
        // Down and up each get a tick of their own, so the world meets the finger in both states.
        Input.Current.Touch(0, point);
        world.Tick();
        Input.Current.Lift(0, point);
        world.Tick();
        // Exactly one: a part lying over another must neither swallow the press nor report it
        // twice.
        Assert.Equal(1, pressed);
    }
}
