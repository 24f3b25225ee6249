/*
 * Measures how labels wrap, shrink, draw and rewrite their text. Each test creates a World first,
 * then mostly reads the label's printed size or the painted corners. The size tests rely on the
 * built-in letter widths, at size 20 that is 10 units for a Latin letter, 20 for a Chinese one and
 * 24 for a line, while the line break test swaps in its own face before painting.
 */
using System.Text;

namespace Engine.Tests;

public class LabelTests
{
    static Label Make(float width, float height, Label label)
    {
        var node = SceneObject.Create("label", Canvas.Create("canvas").Object);
        node.Add(new Area { Frame = Frame.Sized(width, height) });
        return node.Add(label);
    }

    // Plain letters are half as wide as high, Chinese ones as wide.
    [Theory]
    [InlineData("Loading", 1000, 1000, 70, 24)]
    [InlineData("a long line of words", 100, 1000, 70, 72)]
    [InlineData("跑得越远,能量槽越快充满", 100, 1000, 90, 72)]
    [InlineData("跑得越远远,能量", 100, 1000, 80, 48)]
    [InlineData("one\n\ntwo", 500, 500, 30, 72)]
    [InlineData("", 500, 500, 0, 24)]
    public void Labels_break_Latin_and_Chinese_lines_where_readers_expect(
        string text,
        float width,
        float height,
        float printedWidth,
        float printedHeight
    )
    {
        using var world = new World();
        var label = Make(
            width,
            height,
            new()
            {
                Text = text,
                Size = 20,
                Wraps = true,
            }
        );
        // Words wrap whole: "a long" (60), "line of" (70) and "words" (50) give 70 by 72. A comma
        // may not open a line, so in the fourth case the fifth letter moves down with it and
        // leaves 80 above. Empty text still takes one line of 24.
        Assert.Equal(printedWidth, label.Printed.X, 0.01f);
        Assert.Equal(printedHeight, label.Printed.Y, 0.01f);
    }

    /// <summary>
    /// Eleven letters at five per line would leave one over, so the lines become 5, 3 and 3 and the
    /// last ends at 60. A paragraph that is itself one letter, as after the break in the fourth
    /// case, may stand alone.
    /// </summary>
    [Theory]
    [InlineData("跑得越远能量槽越快充满", 100, 60)]
    [InlineData("跑得越远能量槽越快充满了", 100, 60)]
    [InlineData("跑得越远能量槽越快充满了吗", 100, 60)]
    [InlineData("跑得越远能\n能", 100, 100)]
    [InlineData("跑得越远能量槽越快充满\n能量", 100, 60)]
    [InlineData("跑得越远能 1,2\n能量", 80, 60)]
    public void A_label_never_leaves_a_single_Chinese_letter_on_the_last_line_of_a_paragraph(string text, float widest, float last)
    {
        using var world = new World();
        var label = Make(
            100,
            1000,
            new()
            {
                Text = text,
                Size = 20,
                Wraps = true,
                Align = Frame.TopLeft,
            }
        );
        Assert.Equal(widest, label.Printed.X, 0.01f);
        // The index just past the first paragraph gives the end of its last line, measured from
        // the left edge of the box.
        Assert.Equal(last, label.PlaceOf(text.Split('\n')[0].Length).Middle.X - label.Box.Min.X, 0.01f);
    }

    [Theory]
    [InlineData("1,234,567,890", false)]
    [InlineData("跑得越远,能量槽越快充满。每日挑战已完成!", true)]
    [InlineData("unbreakablelongword", true)]
    public void The_text_of_a_label_shrinks_until_it_fits_its_box(string text, bool wraps)
    {
        using var world = new World();
        var label = Make(
            90,
            60,
            new()
            {
                Text = text,
                Size = 40,
                Wraps = wraps,
            }
        );
        // The lower bounds catch a label that shrinks to nothing. At size 40 the unwrapped number
        // would need 13 * 20 = 260 units, far over 90.
        Assert.InRange(label.Printed.X, 1, 90.01f);
        Assert.InRange(label.Printed.Y, 1, 62);
    }

    [Fact]
    public void A_label_draws_no_letters_for_line_breaks()
    {
        using var world = new World();
        Screen.Current.Letters = new Boxes();
        Make(
            500,
            500,
            new()
            {
                Text = "one\r\n\ntwo",
                Size = 20,
                Wraps = true,
            }
        );
        // Six visible letters take two triangles of three corners each. Since Boxes returns a
        // shape for "\r" and "\n" too, the label itself has to skip them.
        Assert.Equal(6 * 6, Screen.Current.Paint().Corners.Length);
    }

    /// <summary>A face that has a shape for everything.</summary>
    sealed class Boxes : ILetters
    {
        readonly TextAsset _page = new();
        public float Ascent => 1;
        public float Descent => 0;
        public float Reach => 0.1f;

        public float Advance(Rune letter) => 1;

        public Letter Draw(Rune letter) => new(_page, new(0, 0, 1, 1), new(0, 0, 1, 1));
    }

    [Fact]
    public void A_label_with_a_running_number_leaves_no_garbage()
    {
        using var world = new World();
        var label = Make(300, 60, new() { Size = 40, EvenDigits = true });
        int score = 0;
        Assert.Equal(
            0,
            Garbage.Of(() =>
            {
                // It begins anew, so that the number never grows longer.
                score = 0;
                for (int i = 0; i < 1000; i++)
                {
                    // Painting is measured along with writing, so neither may allocate. The last
                    // value is 1000 * 1260, whatever number of times the action runs.
                    label.Write(score += 1260, "#,##0");
                    Screen.Current.Paint();
                }
            })
        );
        Assert.Equal("1,260,000", label.Text);
    }
}
