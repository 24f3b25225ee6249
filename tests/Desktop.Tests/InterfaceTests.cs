/*
 * Draws menu contents in the shared window and reads them back from the screen. One test places a
 * picture and a model and samples single pixels to see that neither is mirrored or upside down.
 * The other fills the letter sheets with more characters than they hold and checks that earlier
 * letters can still be drawn. All work runs inside window.Run, on the thread that owns the window.
 */
using System.Numerics;
using Engine;
using Raylib_cs;
using Color = Engine.Color;
using Texture = Engine.Texture;

namespace Desktop.Tests;

[Collection("window")]
public class InterfaceTests(TestWindow window)
{
    static SceneObject Node(SceneObject parent, Frame frame)
    {
        var node = SceneObject.Create("node", parent);
        node.Add(new Area { Frame = frame });
        return node;
    }

    [Fact]
    public void Pictures_and_models_in_menus_are_drawn_upright_in_their_rectangle() =>
        window.Run(
            (window, game) =>
            {
                var canvas = Canvas.Create("canvas").Object;
                uint red = new Color(1, 0, 0).Packed,
                    green = new Color(0, 1, 0).Packed,
                    blue = new Color(0, 0, 1).Packed;
                // Pixels run from the upper left, row by row: red and green above, blue and blue
                // below. Any flip would therefore change the letters read back.
                var texture = new Texture
                {
                    Width = 2,
                    Height = 2,
                    Pixels = [red, green, blue, blue],
                };
                Node(canvas, Frame.At(Frame.TopRight, 0, 0, 200, 200)).Add(new Picture { Image = texture });

                var model = new SceneObject("model");
                // The triangle's right angle is at its lower left, and all of it lies above the
                // middle, so it looks different when mirrored or turned over.
                model.Add(
                    new MeshRenderer
                    {
                        Mesh = new()
                        {
                            Positions = [new(-1, 1, 0), new(-1, 2, 0), new(1, 1, 0)],
                            Normals = [.. Enumerable.Repeat(-Vector3.UnitZ, 3)],
                            Colors = [.. Enumerable.Repeat(new Color(1, 0, 0, 0).Packed, 3)],
                        },
                        SharedMaterial = new() { DoubleSided = true },
                    }
                );
                var view = Node(canvas, Frame.At(Frame.BottomLeft, 0, 0, 360, 360));
                var shown = view.Add(
                    new ModelView
                    {
                        Picture = view.Add(new Picture()),
                        Heading = 0,
                        Height = 4,
                        Middle = 0,
                        Down = 0,
                    }
                );
                shown.Show(model);
                game.Tick();
                window.Draw();

                // Upper left, upper right and lower right of the picture, then a point to the left
                // of it.
                Assert.Equal("RGB-", $"{At(210, 1230)}{At(310, 1230)}{At(310, 1130)}{At(130, 1230)}");
                // With 4 units over a height of 360, one unit is 90. The first point is then near
                // (-0.8, 1.2), inside the triangle; the second is below it and the third beyond
                // its slanting side.
                Assert.Equal("R--", $"{At(-250, 290)}{At(-250, 100)}{At(-110, 290)}");

                // Places in units from the lower edge and the middle.
                char At(float x, float y)
                {
                    // Taking off 640 moves the origin from the lower edge to the middle. ToPixels
                    // counts upwards and image rows count downwards, hence the 480 minus Y below.
                    var pixel = Screen.Current.ToPixels(new(x, y - 640));
                    var picture = Raylib.LoadImageFromScreen();
                    var color = Raylib.GetImageColor(picture, (int)pixel.X, 480 - (int)pixel.Y);
                    Raylib.UnloadImage(picture);
                    return color.R > 150 && color.G < 90 ? 'R'
                        : color.G > 150 && color.R < 90 ? 'G'
                        : color.B > 150 && color.R < 90 ? 'B'
                        : '-';
                }
            }
        );

    [Fact]
    public void Drawn_letters_are_kept_and_make_room_for_new_ones_when_their_sheet_is_full() =>
        window.Run(
            (window, game) =>
            {
                var label = Node(Canvas.Create("canvas").Object, Frame.Fill()).Add(new Label { Size = 30, Wraps = true });
                var letters = Screen.Current.Letters;
                var first = letters.Draw(new('跑'));
                // The second call must give back the same letter, not a new place on the sheet.
                Assert.Equal(first, letters.Draw(new('跑')));
                Assert.Equal(0.5f, first.Box.Middle.X, 0.15f);
                Assert.InRange(first.Box.Middle.Y, 0.2f, 0.5f);
                // More characters than all pages hold.
                for (int from = 0x4E00; from < 0x4E00 + 3000; from += 300)
                {
                    // Ten texts of 300 different characters each, so every drawing asks for
                    // letters that have not been seen before.
                    label.Text = string.Concat(Enumerable.Range(from, 300).Select(c => (char)c));
                    window.Draw();
                }
                Assert.Equal(0, game.Journal.Errors);
                // More than one page must have been opened, yet their number stays bounded.
                Assert.InRange(window.LetterPages, 2, 8);
                var again = letters.Draw(new('跑'));
                // Only the box is compared: the letter may by now lie elsewhere on the sheets.
                Assert.Equal(first.Box, again.Box);
            }
        );
}
