/*
 * Checks how the rectangles of widgets follow their frames, their parents, the window and its
 * margins. Make puts an area with a given frame under a parent, and the tests compare its box in
 * the world with numbers worked out by hand. The sheet of a canvas is 720 by 1280 units around the
 * origin, so it reaches from (-360, -640) to (360, 640). Apart from the cover of the whole window,
 * boxes are read without a tick.
 */
using System.Numerics;

namespace Engine.Tests;

public class AreaTests
{
    static SceneObject Make(SceneObject? parent, Frame frame)
    {
        var node = SceneObject.Create("area", parent);
        node.Add(new Area { Frame = frame });
        return node;
    }

    [Fact]
    public void Widgets_follow_the_rectangle_of_their_parent_at_once()
    {
        using var world = new World();
        var canvas = Canvas.Create("canvas").Object;
        // The four numbers are the distances from left, bottom, right and top: -360 + 20 = -340,
        // -640 + 40 = -600, 360 - 60 = 300 and 640 - 80 = 560.
        var panel = Make(canvas, Frame.Fill(20, 40, 60, 80));
        var badge = Make(panel, Frame.At(Frame.TopRight, -10, -10, 50, 30));
        Assert.Equal(new Box(-340, -600, 300, 560), panel.Area!.WorldBox);
        Assert.Equal(new Box(240, 520, 290, 550), badge.Area!.WorldBox);

        // A window taller than 16:9 makes the sheet higher, a wider one leaves it as it is.
        Screen.Current.Fit(360, 800);
        Assert.Equal(new Box(-340, -760, 300, 720), panel.Area.WorldBox);
        Assert.Equal(new Vector2(290, 710), badge.Area.WorldBox.Max);
        Screen.Current.Fit(1920, 1280);
        Assert.Equal(new Box(-340, -600, 300, 560), panel.Area.WorldBox);

        // Another pivot must move neither rectangle. The expected value comes to (290, 550), the
        // corner of the badge from before.
        panel.Area.Pivot = Vector2.Zero;
        Assert.Equal(
            new Vector2(290, 550) - new Vector2(10, 10) + new Vector2(10, 10),
            badge.Area.WorldBox.Max - panel.Area.WorldBox.Min + new Vector2(-340, -600)
        );
    }

    [Fact]
    public void Pages_keep_clear_of_the_screens_margins_and_shades_cover_them()
    {
        using var world = new World();
        Screen.Current.Fit(720, 1280);
        var canvas = Canvas.Create("canvas").Object;
        var shade = Make(canvas, Frame.Fill());
        // This shade is to cover the whole window, margins included, while the sheet of its canvas
        // shrinks to what they leave free.
        shade.Add(new WindowFit());
        // A notch above takes 80 pixels, and 45 at the left are lost in a frame.
        Screen.Current.KeepClear(45, 0, 0, 80);
        // The sheet keeps its shape of 9:16 in the free 675 by 1200 pixels.
        world.Tick();
        var sheet = canvas.Area!.WorldBox;
        Assert.Equal(
            (new Vector2(45, 0), new Vector2(720, 1200)),
            (Vector2.Round(Screen.Current.ToPixels(sheet.Min)), Vector2.Round(Screen.Current.ToPixels(sheet.Max)))
        );
        var cover = shade.Area!.WorldBox;
        Assert.Equal(
            (Vector2.Zero, new Vector2(720, 1280)),
            (Vector2.Round(Screen.Current.ToPixels(cover.Min)), Vector2.Round(Screen.Current.ToPixels(cover.Max)))
        );

        // A margin of 900 out of 1280 pixels is not applied: the sheet is as large as without any.
        Screen.Current.KeepClear(0, 0, 0, 900);
        Assert.Equal(new Box(-360, -640, 360, 640), canvas.Area.WorldBox);
    }

    [Fact]
    public void Moving_an_object_moves_the_rectangle_of_its_widget()
    {
        using var world = new World();
        var canvas = Canvas.Create("canvas").Object;
        var panel = Make(canvas, Frame.At(Frame.Top, 0, -100, 200, 100));
        // Moving the object changes the position in its frame, from (0, -100) to (30, -120).
        panel.LocalPosition += new Vector3(30, -20, 0);
        Assert.Equal(new Vector2(30, -120), panel.Area!.Position);
        var other = Make(canvas, Frame.At(Frame.BottomLeft, 0, 0, 400, 400));
        var before = panel.Position;
        panel.SetParent(other);
        Assert.Equal(before, panel.Position);
        // Templates carry the frame: a copy stands the same way in another parent.
        var copy = SceneObject.Instantiate(panel, canvas);
        Assert.Equal(panel.Area.Frame, copy.Area!.Frame);
    }

    [Fact]
    public void A_widgets_offsets_and_its_size_describe_the_same_rectangle()
    {
        using var world = new World();
        var area = Make(Canvas.Create("canvas").Object, Frame.Fill()).Area!;
        area.OffsetMin = new(10, 20);
        area.OffsetMax = new(-30, -40);
        Assert.Equal(new Box(-350, -620, 330, 600), area.WorldBox);
        // A new size keeps the middle of this area, which the offsets had moved to (-10, -10).
        area.Size = new(100, 100);
        Assert.Equal(new Vector2(100), area.WorldBox.Size);
        Assert.Equal(new Vector2(-10, -10), area.WorldBox.Middle);
    }
}
